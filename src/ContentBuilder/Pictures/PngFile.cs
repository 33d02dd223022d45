/*
 * Builds a PNG in memory: signature, header, notes, packed pixels, end. Write puts the parts in
 * this order, and Add wraps each of them as a chunk with its length and checksum.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace ContentBuilder.Pictures;

/// <summary>Writes PNG files, with notes for the game: "pivot", "border", "filter", "wrap".</summary>
static class PngFile
{
    /// <summary>
    /// The CRC-32 of each single byte, looked up by Add. The shift binds tighter than ^; 128
    /// becomes 1 after seven rounds and 0xedb88320 after the eighth.
    /// </summary>
    static readonly uint[] table =
    [
        .. Enumerable
            .Range(0, 256)
            .Select(n =>
            {
                uint c = (uint)n;
                for (int k = 0; k < 8; k++)
                    c = (c & 1) != 0 ? 0xedb88320 ^ c >> 1 : c >> 1;
                return c;
            }),
    ];

    /// <param name="pixels">Red, green, blue, alpha, row by row from the top.</param>
    public static byte[] Write(int width, int height, byte[] pixels, params ReadOnlySpan<(string Name, string Text)> notes)
    {
        var file = new MemoryStream();
        file.Write([137, 80, 78, 71, 13, 10, 26, 10]);
        var head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, width);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), height);
        (head[8], head[9]) = (8, 6); // eight bits each of red, green, blue, alpha
        Add(file, "IHDR", head);
        // A note with empty text is left out. The zero byte ends the name, so a name must not
        // contain one.
        foreach (var (name, text) in notes)
            if (text != "")
                Add(file, "tEXt", Encoding.Latin1.GetBytes($"{name}\0{text}"));

        var packed = new MemoryStream();
        // Has to be disposed before packed is read, as the stream writes its end only then.
        using (var zip = new ZLibStream(packed, CompressionLevel.Optimal, leaveOpen: true))
            for (int y = 0; y < height; y++)
            {
                // Each row starts with its filter type; 0 means the bytes follow unchanged.
                zip.WriteByte(0);
                zip.Write(pixels, y * width * 4, width * 4);
            }
        Add(file, "IDAT", packed.ToArray());
        Add(file, "IEND", []);
        return file.ToArray();
    }

    static void Add(MemoryStream file, string kind, byte[] data)
    {
        Span<byte> number = stackalloc byte[4];
        // The length counts data alone, while the checksum covers kind as well.
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        byte[] chunk = [.. Encoding.ASCII.GetBytes(kind), .. data];
        file.Write(chunk);
        uint sum = uint.MaxValue;
        foreach (byte b in chunk)
            sum = table[(byte)(sum ^ b)] ^ sum >> 8;
        BinaryPrimitives.WriteUInt32BigEndian(number, ~sum);
        file.Write(number);
    }
}
