using System.Text;

namespace Engine;

/// <summary>A file of the asset tree, as the readers get it.</summary>
public sealed record AssetFile(string Address, byte[] Bytes)
{
    /// <summary>The last part of the address without its ending.</summary>
    public string Name => Path.GetFileNameWithoutExtension(Address);
    public string Text => TextAsset.Decode(Bytes);
}

/// <summary>A file that is used as it is: its bytes, and the same as text.</summary>
public sealed class TextAsset(string name, byte[] bytes)
{
    public TextAsset(string name, string text)
        : this(name, Encoding.UTF8.GetBytes(text)) { }

    public string Name { get; } = name;
    public byte[] Bytes { get; } = bytes;
    public string Text => field ??= Decode(Bytes);

    internal static string Decode(ReadOnlySpan<byte> bytes) =>
        Encoding.UTF8.GetString(bytes.StartsWith(Encoding.UTF8.Preamble) ? bytes[3..] : bytes);
}
