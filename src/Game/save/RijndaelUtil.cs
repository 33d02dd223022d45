using Engine;
namespace Systems.Encryption;

/// <summary>The cipher of saved games and of packed fonts.</summary>
public static class RijndaelUtil
{
    public const string Password = "q7Hn2ZkXw4Tb9LmR6sVd1YcPf8GjU3Ea", Salt = "Kt5Wz8Rb3NqXm1Jv6Dh9Lc2Fy7Ps4GuA";
    public const int IterationCount = 10;

    static readonly Cipher own = new(Password, Salt, IterationCount);

    public static byte[] Encrypt(ReadOnlySpan<byte> data) => own.Encrypt(data);
    /// <summary>Up to 31 zeros may follow what was enciphered.</summary>
    public static byte[] Decrypt(ReadOnlySpan<byte> data) => own.Decrypt(data);
}
