using System.Buffers;

namespace Engine;

/// <summary>Between which characters a line may end.</summary>
static class LineBreaks
{
    static readonly SearchValues<char> neverFirst = SearchValues.Create(
        "、。，．・：；？！゛゜ヽヾゝゞ々ー）］｝〕〉》」』】〙〗〟’”»%％‰℃°…‥—―,.!?:;)]}"
            + "ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶㇰㇱㇲㇳㇴㇵㇶㇷㇸㇹㇺㇻㇼㇽㇾㇿ"
    );
    static readonly SearchValues<char> neverLast = SearchValues.Create("（［｛〔〈《「『【〘〖〝‘“«([{¥￥$＄£￡€");
    const string ThaiLeadingVowels = "เแโใไ",
        ThaiEndings = "ะำๆฯ์",
        ThaiFollowers = "ะาำๅๆฯ";

    internal static bool IsSpace(char c) => c is ' ' or '\t' or '\u3000';

    /// <summary>
    /// Words in marked texts are parted by U+200B where nothing else shows it, as in Thai and Chinese; otherwise Thai breaks between
    /// syllables, ideographs anywhere.
    /// </summary>
    internal static bool Allows(char before, char after, bool isMarked)
    {
        if (IsSpace(after) || Letters.IsMark(after))
            return false;
        if (IsSpace(before))
            return true;
        if (Letters.IsThai(before) && Letters.IsThai(after))
            return !isMarked && AllowsThai(before, after);
        if (!IsIdeographic(before) && !IsIdeographic(after))
            return false;
        return !neverFirst.Contains(after)
            && !neverLast.Contains(before)
            && !(isMarked && char.IsLetterOrDigit(before) && char.IsLetterOrDigit(after));
    }

    static bool IsIdeographic(char c) => Letters.IsWide(c) && !Letters.IsHangul(c);

    static bool AllowsThai(char before, char after) =>
        !ThaiLeadingVowels.Contains(before)
        && !ThaiFollowers.Contains(after)
        && (ThaiLeadingVowels.Contains(after) || ThaiEndings.Contains(before));
}
