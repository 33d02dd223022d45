namespace Engine;

/// <summary>What kind a character is, as far as setting texts depends on it.</summary>
static class Letters
{
    /// <summary>Letters that have room of their own around them whatever stands beside: ideographs, kana, hangul, their punctuation.</summary>
    internal static bool IsWide(char c) =>
        c >= 0x1100
        && (
            c < 0x1200
            || c
                is >= '\u2E80'
                    and < '\uA4D0'
                    or >= '\uA960'
                    and < '\uA980'
                    or >= '\uAC00'
                    and < '\uD800'
                    or >= '\uF900'
                    and < '\uFB00'
                    or >= '\uFE30'
                    and < '\uFE70'
                    or >= '\uFF00'
                    and < '\uFFEF'
        );

    /// <summary>Hangul is wide, but parts its words by spaces.</summary>
    internal static bool IsHangul(char c) =>
        c is >= '\u1100' and < '\u1200' or >= '\u3130' and < '\u3190' or >= '\uA960' and < '\uA980' or >= '\uAC00' and < '\uD800';

    internal static bool IsThai(char c) => c is >= '\u0E00' and < '\u0E80';

    /// <summary>Punctuation that all scripts use: it is as wide as its neighbours.</summary>
    internal static bool IsShared(char c) => c is >= '\u2010' and < '\u2070' or '·' or '×' or '★' or '☆' or >= '\u2190' and < '\u2200';

    internal static bool IsSpacedByInk(char c) => c < 0x0590 || IsThai(c) || IsHangul(c) || c is >= '\u1E00' and < '\u2E80';

    internal static bool IsMark(char c) =>
        c is >= '\u0300' and < '\u0370' or >= '\u3099' and <= '\u309A' or >= '\uFE00' and < '\uFE10' or '\u200D'
        || IsThai(c) && c is '\u0E31' or >= '\u0E34' and <= '\u0E3A' or >= '\u0E47' and <= '\u0E4E'
        || char.IsLowSurrogate(c);
}
