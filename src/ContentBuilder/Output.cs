namespace ContentBuilder;

/// <summary>Takes what a job makes.</summary>
public sealed class Output(string folder)
{
    internal readonly List<string> Addresses = [];
    internal readonly List<Problem> Problems = [];

    /// <summary>The address is the path in the asset tree. A file that is there with the same bytes stays untouched.</summary>
    public void Write(string address, ReadOnlySpan<byte> bytes)
    {
        Addresses.Add(address);
        string path = Path.Combine(folder, address);
        if (File.Exists(path) && new FileInfo(path).Length == bytes.Length && bytes.SequenceEqual(File.ReadAllBytes(path)))
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
    }

    /// <summary>Gives a part of an asset a key of its own.</summary>
    public void Name(string address, string part) => Addresses.Add($"{address}{Engine.Assets.PartSign}{part}");

    public void Write(string address, string text) => Write(address, System.Text.Encoding.UTF8.GetBytes(text));

    /// <summary>Tells of a mistake and lets the job go on.</summary>
    public void Blame(Source source, int line, string text, bool fails = true) => Problems.Add(new(source.Path, line, text, fails));
}
