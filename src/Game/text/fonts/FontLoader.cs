using System.IO.Compression;
using System.Text;
using Engine;
using Systems.Encryption;
using Vorn.Data.Parameters;

namespace Vorn.Management;

/// <summary>The fonts of a language: an archive of font files, enciphered.</summary>
public sealed record FontBundle(IReadOnlyDictionary<string, Font> Fonts)
{
    const string Redrawn = ".letters"; // beside a font: those that are drawn anew, a line each

    public static string AddressOf(Language language) => $"font_{language.ToString().ToLowerInvariant()}.bundle";

    public static byte[] Pack(IEnumerable<(string Name, byte[] File, string Redrawn)> fonts)
    {
        using var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, file, redrawn) in fonts)
            {
                Add(archive, name, file);
                if (redrawn != "")
                    Add(archive, name + Redrawn, Encoding.UTF8.GetBytes(redrawn));
            }
        return RijndaelUtil.Encrypt(packed.ToArray());
    }

    static void Add(ZipArchive archive, string name, byte[] bytes)
    {
        using var entry = archive.CreateEntry(name).Open();
        entry.Write(bytes);
    }

    internal static FontBundle Open(AssetFile file)
    {
        using var archive = new ZipArchive(new MemoryStream(RijndaelUtil.Decrypt(file.Bytes)));
        return new(
            archive
                .Entries.Where(e => !e.Name.EndsWith(Redrawn))
                .ToDictionary(
                    e => e.Name,
                    e =>
                    {
                        var font = new Font(e.Name, Read(e));
                        if (archive.GetEntry(e.Name + Redrawn) is { } letters)
                            foreach (string line in Encoding.UTF8.GetString(Read(letters)).Split('\n'))
                                font.Redraw(line[0], line[2..].Split(' '));
                        return font;
                    }
                )
        );
    }

    static byte[] Read(ZipArchiveEntry entry)
    {
        var bytes = new byte[entry.Length];
        using var packed = entry.Open();
        packed.ReadExactly(bytes);
        return bytes;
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
        foreach (var (name, font) in bundle.Fonts)
            CacheFontList.TryAdd(name, font);
    }
}
