using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Engine;
using Systems.Encryption;

namespace Systems.Files;

/// <summary>Saved games as files: texts, packed and enciphered, under names that tell nothing.</summary>
public static class FileOperationUtility
{
    public enum ResultCode
    {
        Unknown = -1,
        Success = 1,
        Storage = 500,
    }

    /// <summary>The old file when another takes its place.</summary>
    public enum Former
    {
        Goes,
        Stays,

        /// <summary>It is put aside, for whoever may still be able to read it.</summary>
        IsDamaged,
    }

    public const string Folder = "Save";

    /// <summary>Behind the name of a file: the one before it, and one that could not be read when another took its place.</summary>
    const string former = ".old",
        damaged = ".damaged";

    /// <summary>Many times what a saved game has; whatever unpacks to more is none.</summary>
    const int mostLetters = 16 << 20;
    const int handleDiskFull = unchecked((int)0x80070027),
        diskFull = unchecked((int)0x80070070),
        noSpaceLeft = 28;

    /// <summary>Takes the old file's place only when all of it is written.</summary>
    /// <param name="keep">What happens to the old one.</param>
    public static ResultCode FileWrite(string name, string text, Former keep = Former.Goes)
    {
        byte[] data = Encoding.UTF8.GetBytes(text);
        if (Engine.Files.FreeMiB * 1024 < data.Length / 1024m)
            return ResultCode.Storage;
        try
        {
            string path = PathOf(name);
            Engine.Files.Write(
                path,
                ToFile(Encrypt(data)),
                keep switch
                {
                    Former.Stays => path + former,
                    Former.IsDamaged => path + damaged,
                    _ => null,
                }
            );
            return ResultCode.Success;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{name} could not be written: {e.Message}");
            return e.HResult is handleDiskFull or diskFull or noSpaceLeft ? ResultCode.Storage : ResultCode.Unknown;
        }
    }

    /// <summary>Below the private folder.</summary>
    public static string PathOf(string name, string folder = Folder) => $"{folder}/{ConvertSha256(name)}";

    /// <summary>A file as it lies on the disk, for a copy elsewhere; empty when there is none.</summary>
    public static string RawRead(string name) =>
        Engine.Files.Read(PathOf(name)) is { } file ? Encoding.UTF8.GetString(file).Trim('\uFEFF', '\n') : "";

    /// <summary>Such a copy as a file of another folder, with the present file as the one before it.</summary>
    public static void RawWrite(string name, string otherFolder, string text)
    {
        string path = PathOf(name, otherFolder);
        Engine.Files.Write(path, ToFile(text));
        if (Exists(name))
            Engine.Files.Copy(PathOf(name), path + former);
    }

    static byte[] ToFile(string text) => [.. Encoding.UTF8.Preamble, .. Encoding.ASCII.GetBytes(text), (byte)'\n'];

    public static bool Exists(string name) => Engine.Files.Exists(PathOf(name));

    /// <summary>Empty when there is no such file, or when it can't be read.</summary>
    /// <param name="isFormer">The one before it, if that was kept.</param>
    public static string FileRead(string name, bool isFormer = false)
    {
        try
        {
            return Engine.Files.Read(PathOf(name) + (isFormer ? former : "")) is { } file ? Decrypt(Encoding.UTF8.GetString(file)) : "";
        }
        catch (Exception e)
            when (e
                    is IOException
                        or UnauthorizedAccessException
                        or FormatException
                        or InvalidDataException
                        or ArgumentException
                        or CryptographicException
            )
        {
            Log.Error($"{name} ({ConvertSha256(name)}) can't be read: {e.Message}");
            return "";
        }
    }

    public static bool FileDelete(string name)
    {
        try
        {
            Engine.Files.Delete(PathOf(name) + former);
            Engine.Files.Delete(PathOf(name));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{name} could not be removed: {e.Message}");
            return false;
        }
    }

    public static string Encrypt(byte[] data)
    {
        using var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            deflate.Write(data);
        return Convert.ToBase64String(RijndaelUtil.Encrypt(packed.ToArray()));
    }

    /// <summary>Line ends in the text and a mark before it don't matter.</summary>
    public static string Decrypt(string text)
    {
        using var inflate = new DeflateStream(
            new MemoryStream(RijndaelUtil.Decrypt(Convert.FromBase64String(text.TrimStart('\uFEFF')))),
            CompressionMode.Decompress
        );
        using var reader = new StreamReader(inflate, Encoding.UTF8);
        var letters = new StringBuilder();
        var part = new char[1 << 14];
        while (reader.Read(part) is > 0 and var count)
            if (letters.Append(part, 0, count).Length > mostLetters)
                throw new InvalidDataException("it is too long");
        return letters.ToString();
    }

    /// <summary>The name on the disk.</summary>
    public static string ConvertSha256(string name) =>
        Convert.ToBase64String(SHA256.HashData(Encoding.UTF8.GetBytes(name))).Replace('/', '=');
}
