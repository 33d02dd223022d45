using System.Security.Cryptography;
using System.Text;
using Engine;

namespace Vorn.Management.Cloud;

/// <summary>Tells which of the copies in a folder is the whole one. Each copy has a name of its own, which begins the names of its files.</summary>
[JsonRecord]
public sealed partial class CloudCatalog
{
    public const string FileName = "CloudCatalog.catalog";
    public const int CurrentVersion = 1;

    public int Version { get; set; }

    /// <summary>Was replaced, and is about to be removed.</summary>
    public string Old { get; set; } = "";

    /// <summary>The whole one; empty before the first copy.</summary>
    public string Current { get; set; } = "";

    /// <summary>Is being written.</summary>
    public string Saving { get; set; } = "";

    /// <summary>How many files the whole one has.</summary>
    public int SplitFileCount { get; set; }

    /// <summary>Others may write into the folder, and files are removed by these names: a <see cref="FormatException"/> for any but our own.</summary>
    public static CloudCatalog Read(byte[]? file)
    {
        if (file is null || Json.Read<CloudCatalog>(Encoding.UTF8.GetString(file)) is not { Version: > 0 } catalog)
            return new() { Version = CurrentVersion };
        foreach (string name in (string[])[catalog.Old, catalog.Current, catalog.Saving])
            if (name != "" && !IsHash(name))
                throw new FormatException($"'{name}' is no copy of a log");
        return catalog;
    }

    static bool IsHash(string name) => name.Length == SHA1.HashSizeInBytes * 2 && name.All(char.IsAsciiHexDigitLower);

    public byte[] ToFile() => Encoding.UTF8.GetBytes(Json.Write(this));

    /// <summary>All of a new copy is there.</summary>
    public void SaveEndState(int files) => (Old, Current, Saving, SplitFileCount) = (Current, Saving, "", files);

    public static string CreateHash(string text) => Convert.ToHexStringLower(SHA1.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>The first file has a name without a number.</summary>
    public static IEnumerable<string> FilesOf(string hash, int count) =>
        Enumerable.Range(1, Math.Max(1, count)).Select(i => $"{hash}_SaveData{(i == 1 ? "" : i)}.sav");
}
