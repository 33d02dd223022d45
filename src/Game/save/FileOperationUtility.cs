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

    const string folder = "Save/";
    const int handleDiskFull = unchecked((int)0x80070027),
        diskFull = unchecked((int)0x80070070),
        noSpaceLeft = 28;

    /// <summary>Takes the old file's place only when all of it is written.</summary>
    public static ResultCode FileWrite(string name, string text)
    {
        byte[] data = Encoding.UTF8.GetBytes(text);
        if (Engine.Files.FreeMiB * 1024 < data.Length / 1024m)
            return ResultCode.Storage;
        try
        {
            Engine.Files.Write(
                folder + ConvertSha256(name),
                [.. Encoding.UTF8.Preamble, .. Encoding.ASCII.GetBytes(Encrypt(data)), (byte)'\n']
            );
            return ResultCode.Success;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{name} could not be written: {e.Message}");
            return e.HResult is handleDiskFull or diskFull or noSpaceLeft ? ResultCode.Storage : ResultCode.Unknown;
        }
    }

    /// <summary>Empty when there is no such file, or when it can't be read.</summary>
    public static string FileRead(string name)
    {
        try
        {
            return Engine.Files.Read(folder + ConvertSha256(name)) is { } file ? Decrypt(Encoding.UTF8.GetString(file)) : "";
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
            Engine.Files.Delete(folder + ConvertSha256(name));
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
        return reader.ReadToEnd();
    }

    /// <summary>The name on the disk.</summary>
    public static string ConvertSha256(string name) =>
        Convert.ToBase64String(SHA256.HashData(Encoding.UTF8.GetBytes(name))).Replace('/', '=');
}
