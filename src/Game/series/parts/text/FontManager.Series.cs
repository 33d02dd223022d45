/*
 * Tests text against what the font can show, character by character; an empty string passes.
 */
using System.Text;

namespace Vorn.Management;

partial class FontManager
{
    public static bool EnableString(string text) => text.All(EnableCharacter);

    /// <summary>Stars in place of what cannot be shown.</summary>
    public static string ReplaceInvalidCharacter(string text)
    {
        var all = new StringBuilder(text.Length);
        // A surrogate pair gives one character: its low half is skipped and its high half is
        // judged alone.
        foreach (char c in text)
            if (!char.IsLowSurrogate(c))
                all.Append(EnableCharacter(c) ? c : '*');
        return all.ToString();
    }
}
