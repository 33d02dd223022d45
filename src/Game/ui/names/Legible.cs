using System.Globalization;
using Engine;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>What the player writes is read in every list and talk: only what can be seen there is taken.</summary>
static class Legible
{
    /// <summary>Letters by their kind, but nothing is drawn for them.</summary>
    const string blankLetters = "\u034F\u115F\u1160\u2800\u3164\uFFA0";

    /// <summary>The text without signs that nobody could read.</summary>
    public static string Letters(string text) => text.All(IsLegible) ? text : string.Concat(text.Where(IsLegible));

    /// <summary>The same as a name; empty when nothing of it can be seen.</summary>
    public static string Name(string text)
    {
        string name = Letters(text).Trim();
        return name.All(static c => char.GetUnicodeCategory(c) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpaceSeparator)
            ? ""
            : name;
    }

    static bool IsLegible(char c) =>
        char.GetUnicodeCategory(c) != UnicodeCategory.Format
        && !blankLetters.Contains(c)
        && FontManager.EnableCharacter(c)
        && Font.Default.Has(c);
}
