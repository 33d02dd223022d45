/*
 * Gathers bytes in a growing list; the methods that add return the same instance, so calls can be
 * chained.
 */
namespace ContentBuilder.Fonts;

/// <summary>Numbers as font files have them, highest byte first.</summary>
sealed class BigEndian
{
    readonly List<byte> all = [];

    public int Length => all.Count;

    public byte[] ToArray() => [.. all];

    public BigEndian Add(params ReadOnlySpan<byte> bytes)
    {
        all.AddRange(bytes);
        return this;
    }

    public BigEndian U16(params ReadOnlySpan<int> values)
    {
        foreach (int value in values)
            Add((byte)(value >> 8), (byte)value);
        return this;
    }

    /// <summary>
    /// Written as two halves, the high one first: 0x00010002 becomes 00 01 00 02.
    /// </summary>
    public BigEndian U32(params ReadOnlySpan<uint> values)
    {
        foreach (uint value in values)
            U16((int)(value >> 16), (int)(value & 0xffff));
        return this;
    }

    /// <summary>
    /// Fills up with zeros to a multiple of four: length 5 becomes 8, and 8 stays.
    /// </summary>
    public BigEndian Pad()
    {
        while (all.Count % 4 != 0)
            all.Add(0);
        return this;
    }
}
