/*
 * Encrypts and decrypts one block of eight uints in place, with a key of 32 bytes. The static
 * constructor fills lookup tables that all instances share, and each instance expands its key once
 * into two schedules, one for each direction. Both directions go through Run, which differs only
 * in the tables, the schedule, the order of round keys and the column shifts it is given. The
 * schedules do not change after construction.
 */
using System.Runtime.InteropServices;
using static System.Numerics.BitOperations;

namespace Engine;

/// <summary>
/// Rijndael with blocks and keys of 256 bits, which the platform does not have: there, all blocks have 128. A block is eight columns of
/// four bytes, the first one lowest.
/// </summary>
sealed class Rijndael
{
    internal const int Block = 32;
    const int Columns = 8,
        Rounds = 14;

    static readonly byte[] box = new byte[256],
        unbox = new byte[256];
    static readonly uint[] mix = new uint[256],
        unmix = new uint[256]; // box and the mixing of a column in one step, for the first row; the others are the same, turned

    /// <summary>
    /// Eight words for each of the 14 rounds and eight more for the start: 120.
    /// </summary>
    readonly uint[] keys = new uint[Columns * (Rounds + 1)],
        backKeys = new uint[Columns * (Rounds + 1)];

    static Rijndael()
    {
        for (byte p = 1, q = 1, i = 0; i < 255; i++) // p walks all numbers but 0, q their inverses
        {
            p ^= Twice(p);
            // Line above multiplies p by 3, and 0xF6 is the inverse of 3 in this field, so p times
            // q stays 1.
            q = Times(q, 0xF6);
            Enter(p, (byte)(q ^ Turn(q, 1) ^ Turn(q, 2) ^ Turn(q, 3) ^ Turn(q, 4) ^ 0x63));
        }
        // Zero has no inverse, so the walk never reaches it.
        Enter(0, 0x63);

        static void Enter(byte from, byte to)
        {
            (box[from], unbox[to]) = (to, from);
            mix[from] = Column(Twice(to), to, to, (byte)(Twice(to) ^ to));
            unmix[to] = Column(Times(from, 14), Times(from, 9), Times(from, 13), Times(from, 11));
        }
        static byte Turn(byte b, int by) => (byte)(b << by | b >> 8 - by);
        static uint Column(byte a, byte b, byte c, byte d) => (uint)(a | b << 8 | c << 16 | d << 24);
        static byte Times(byte a, int b)
        {
            byte sum = 0;
            for (; b > 0; b >>= 1, a = Twice(a))
                if ((b & 1) != 0)
                    sum ^= a;
            return sum;
        }
    }

    /// <summary>
    /// Doubles in the field of 256 elements: a bit pushed out at the top is folded back as 0x1B, so
    /// 0x80 gives 0x1B.
    /// </summary>
    static byte Twice(byte b) => (byte)(b << 1 ^ (b >> 7) * 0x1B);

    /// <summary>
    /// A key under 32 bytes throws; bytes beyond that are ignored.
    /// </summary>
    internal Rijndael(ReadOnlySpan<byte> key)
    {
        MemoryMarshal.Cast<byte, uint>(key[..Block]).CopyTo(keys);
        byte round = 1;
        for (int i = Columns; i < keys.Length; i++)
        {
            uint last = keys[i - 1];
            if (i % Columns == 0)
            {
                last = Boxed(RotateRight(last, 8)) ^ round;
                round = Twice(round);
            }
            else if (i % Columns == 4)
                last = Boxed(last);
            keys[i] = keys[i - Columns] ^ last;
        }
        // Run mixes columns before it adds the key, so the inner round keys must be unmixed for
        // decryption. Boxed cancels the unboxing built into unmix. The first and last eight words
        // meet no mixing and stay as they are.
        for (int i = 0; i < keys.Length; i++)
            backKeys[i] = i < Columns || i >= Columns * Rounds ? keys[i] : Unmixed(Boxed(keys[i]));
    }

    static uint Boxed(uint c) =>
        box[(byte)c] | (uint)box[(byte)(c >> 8)] << 8 | (uint)box[(byte)(c >> 16)] << 16 | (uint)box[c >> 24] << 24;

    static uint Unmixed(uint c) =>
        unmix[(byte)c] ^ RotateLeft(unmix[(byte)(c >> 8)], 8) ^ RotateLeft(unmix[(byte)(c >> 16)], 16) ^ RotateLeft(unmix[c >> 24], 24);

    /// <summary>Rows are shifted by 0, 1, 3 and 4 columns.</summary>
    internal void Encrypt(Span<uint> block) => Run(block, keys, 0, 1, mix, box, 1, 3, 4);

    /// <summary>
    /// Starts at word 112 and goes back to 0; shifts 7, 5 and 4 undo 1, 3 and 4 modulo 8.
    /// </summary>
    internal void Decrypt(Span<uint> block) => Run(block, backKeys, Columns * Rounds, -1, unmix, unbox, 7, 5, 4);

    static void Run(Span<uint> block, uint[] keys, int key, int direction, uint[] mix, byte[] box, int second, int third, int fourth)
    {
        // Each new column reads four old ones, so results can't go straight into block.
        Span<uint> next = stackalloc uint[Columns];
        for (int c = 0; c < Columns; c++)
            block[c] ^= keys[key + c];
        for (int round = 1; round < Rounds; round++)
        {
            key += Columns * direction;
            for (int c = 0; c < Columns; c++)
                next[c] =
                    keys[key + c]
                    ^ mix[(byte)block[c]]
                    ^ RotateLeft(mix[(byte)(block[c + second & 7] >> 8)], 8)
                    ^ RotateLeft(mix[(byte)(block[c + third & 7] >> 16)], 16)
                    ^ RotateLeft(mix[block[c + fourth & 7] >> 24], 24);
            next.CopyTo(block);
        }
        // The last round has no mixing, hence the plain box.
        key += Columns * direction;
        for (int c = 0; c < Columns; c++)
            next[c] =
                keys[key + c]
                ^ (
                    box[(byte)block[c]]
                    | (uint)box[(byte)(block[c + second & 7] >> 8)] << 8
                    | (uint)box[(byte)(block[c + third & 7] >> 16)] << 16
                    | (uint)box[block[c + fourth & 7] >> 24] << 24
                );
        next.CopyTo(block);
    }
}
