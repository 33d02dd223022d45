using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>Enciphers with Rijndael in blocks of 256 bits, chained and filled up with zeros; key and first vector come out of a pass phrase.</summary>
public sealed class Cipher
{
    const int Block = Rijndael.Block;
    readonly Rijndael rijndael;
    readonly byte[] vector;

    public Cipher(string passPhrase, string salt, int rounds)
    {
        byte[] secret = Rfc2898DeriveBytes.Pbkdf2(
            Encoding.UTF8.GetBytes(passPhrase),
            Encoding.UTF8.GetBytes(salt),
            rounds,
            HashAlgorithmName.SHA1,
            Block * 2
        );
        rijndael = new(secret.AsSpan(0, Block));
        vector = secret[Block..];
    }

    public byte[] Encrypt(ReadOnlySpan<byte> data)
    {
        var result = new byte[(data.Length + Block - 1) / Block * Block];
        data.CopyTo(result);
        var before = Words(vector);
        for (int at = 0; at < result.Length; at += Block)
        {
            var block = Words(result.AsSpan(at, Block));
            for (int i = 0; i < block.Length; i++)
                block[i] ^= before[i];
            rijndael.Encrypt(block);
            before = block;
        }
        return result;
    }

    /// <summary>The zeros at the end stay. A length that is no multiple of a block is an error.</summary>
    public byte[] Decrypt(ReadOnlySpan<byte> data)
    {
        if (data.Length % Block != 0)
            throw new CryptographicException($"{data.Length} bytes are no whole number of blocks");
        var result = data.ToArray();
        for (int at = 0; at < result.Length; at += Block)
        {
            var block = Words(result.AsSpan(at, Block));
            var before = MemoryMarshal.Cast<byte, uint>(at == 0 ? vector : data.Slice(at - Block, Block));
            rijndael.Decrypt(block);
            for (int i = 0; i < block.Length; i++)
                block[i] ^= before[i];
        }
        return result;
    }

    static Span<uint> Words(Span<byte> bytes) => MemoryMarshal.Cast<byte, uint>(bytes);
}
