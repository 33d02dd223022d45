using System.Reflection;
using Engine;

namespace Systems.Encryption;

/// <summary>The cipher of saved games and of packed fonts.</summary>
public static class RijndaelUtil
{
    public static readonly string Password = Setting("SavePassPhrase"),
        Salt = Setting("SaveSalt");
    public const int IterationCount = 10;

    static readonly Cipher own = new(Password, Salt, IterationCount);

    public static byte[] Encrypt(ReadOnlySpan<byte> data) => own.Encrypt(data);

    /// <summary>Up to 31 zeros may follow what was enciphered.</summary>
    public static byte[] Decrypt(ReadOnlySpan<byte> data) => own.Decrypt(data);

    /// <summary>From the project file, where a build can give its own.</summary>
    static string Setting(string name) =>
        typeof(RijndaelUtil).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().First(a => a.Key == name).Value!;
}
