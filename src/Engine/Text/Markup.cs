namespace Engine;

/// <summary>The colours that a text names: &lt;color=#RRGGBB&gt; and &lt;/color&gt;, one in another.</summary>
sealed class Markup
{
    const string Begin = "<color=",
        End = "</color>";
    readonly List<uint> colors = [];

    /// <summary>0 for the text's own colour.</summary>
    internal uint Color => colors.Count > 0 ? colors[^1] : 0;

    internal void Clear() => colors.Clear();

    /// <summary>The length of the tag that begins here; 0 when there is none, and the characters are a text like any other.</summary>
    internal int Read(ReadOnlySpan<char> text)
    {
        if (text.StartsWith(End, StringComparison.OrdinalIgnoreCase) && colors.Count > 0)
        {
            colors.RemoveAt(colors.Count - 1);
            return End.Length;
        }
        if (!text.StartsWith(Begin, StringComparison.OrdinalIgnoreCase))
            return 0;
        int close = text.IndexOf('>');
        if (close < 0 || !Engine.Color.TryParse(text[Begin.Length..close].Trim('"').ToString(), out var color))
            return 0;
        colors.Add(color.Packed);
        return close + 1;
    }
}
