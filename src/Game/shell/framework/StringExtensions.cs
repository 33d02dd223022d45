namespace System;

/// <summary>Widths of texts in the old measure, in which a half-wide letter counts 1 and a full-wide one 2.</summary>
public static partial class StringExtensions
{
    public static bool IsChar2Byte(char c) => (int)c is not (<= 128 or (>= 63728 and <= 63731) or (>= 65377 and <= 65439));

    public static int GetByteCount(this string s)
    {
        int count = 0;
        foreach (char c in s)
            count += IsChar2Byte(c) ? 2 : 1;
        return count;
    }

    /// <summary>The longest beginning that is not wider than this.</summary>
    public static string SubstringInByte(this string s, int byteCount)
    {
        int length = 0;
        while (length < s.Length && (byteCount -= IsChar2Byte(s[length]) ? 2 : 1) >= 0)
            length++;
        return s[..length];
    }

    /// <summary>The text itself as long as it fits.</summary>
    public static string SafeSubstringInByte(this string s, int byteCount) =>
        s.GetByteCount() <= byteCount ? s : s.SubstringInByte(byteCount);
}
