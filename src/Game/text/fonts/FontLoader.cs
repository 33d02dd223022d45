using System.IO.Compression;
using Engine;
using Systems.Encryption;
using Vorn.Data.Parameters;
namespace Vorn.Management;

/// <summary>The fonts of a language: an archive of font files, enciphered.</summary>
public sealed record FontBundle(IReadOnlyDictionary<string, Font> Fonts)
{
    public static string AddressOf(Language language) => $"font_{language.ToString().ToLowerInvariant()}.bundle";

    public static byte[] Pack(IEnumerable<(string Name, byte[] File)> fonts)
    {
        using var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, file) in fonts)
            {
                using var entry = archive.CreateEntry(name).Open();
                entry.Write(file);
            }
        return RijndaelUtil.Encrypt(packed.ToArray());
    }

    internal static FontBundle Open(AssetFile file)
    {
        using var archive = new ZipArchive(new MemoryStream(RijndaelUtil.Decrypt(file.Bytes)));
        return new(archive.Entries.ToDictionary(e => e.Name, e =>
        {
            var font = new byte[e.Length];
            using var packed = e.Open();
            packed.ReadExactly(font);
            return new Font(e.Name, font);
        }));
    }
}

/// <summary>Reads bundles and keeps their fonts by name. What was read once is there for the whole run, so that letters change at once.</summary>
public sealed class FontLoader
{
    static readonly Dictionary<Language, FontBundle> read = [];

    static FontLoader() => Assets.AddReader(FontBundle.Open, ".bundle");

    public Dictionary<string, Font> CacheFontList { get; } = [];

    public async Task LoadTask(Language language)
    {
        if (!read.TryGetValue(language, out var bundle))
        {
            var loading = Assets.Load<FontBundle>(FontBundle.AddressOf(language));
            await Wait.Until(() => loading.IsDone);
            read[language] = bundle = loading.Result ?? throw new InvalidDataException($"The fonts of {language} cannot be read");
            Assets.Release(loading.Address);
        }
        foreach (var (name, font) in bundle.Fonts) CacheFontList.TryAdd(name, font);
    }
}
