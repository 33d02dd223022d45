/*
 * Packs fonts into an enciphered zip and reads them back. Pack and FontBundle.Open are each
 * other's reverse and have to change together. FontLoader registers Open as the reader of .bundle
 * files, loads the archive of a language through Assets and gathers its fonts in CacheFontList;
 * the bundles stay in a static table that all loaders share.
 */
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
        // Closed before ToArray, since a zip gets its directory only when the archive is disposed.
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, file) in fonts)
            {
                var entry = archive.CreateEntry(name);
                // Has to be set before the entry is opened, and cannot lie before 1980, where the
                // dates of a zip begin; this one is in 1990.
                entry.LastWriteTime = DateTimeOffset.UnixEpoch.AddYears(20); // the same bytes at every build
                using var stream = entry.Open();
                stream.Write(file);
            }
        return RijndaelUtil.Encrypt(packed.ToArray());
    }

    internal static FontBundle Open(AssetFile file)
    {
        using var archive = new ZipArchive(new MemoryStream(RijndaelUtil.Decrypt(file.Bytes)));
        // File names must differ within an archive, or ToDictionary throws.
        return new(archive.Entries.ToDictionary(e => e.Name, e => new Font(e.Name, Read(e))));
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
            // Kept only when loading succeeded, so a language that failed is tried again at the
            // next call.
            read[language] = bundle = loading.Result ?? throw new InvalidDataException($"The fonts of {language} cannot be read");
            Assets.Release(loading.Address);
        }
        // Of fonts with the same name the one added first stays.
        foreach (var (name, font) in bundle.Fonts)
            CacheFontList.TryAdd(name, font);
    }
}
