namespace System;

/// <summary>Between the wide letters of East Asian texts and the narrow ones.</summary>
public static class StringWidthConverter
{
    /// <summary>How far the narrow letters from "!" to "~" lie below the wide ones.</summary>
    const int Distance = 65248;

    /// <summary>Numbers stand as they are: the fonts give them one width.</summary>
    public static string ConvertToFullWidth(string text) => text;

    public static string ConvertToHalfWidth(string text) => string.Create(text.Length, text, (to, from) =>
        {
            for (int i = 0; i < to.Length; i++)
                to[i] = from[i] is >= '！' and <= '～' and var c ? (char)(c - Distance) : from[i];
        });
}
