using System.Net;
using System.Text;

namespace Vorn.Systems.Network;

/// <summary>A page of the web as plain text. Only its words are taken: nothing in it is run, loaded or followed.</summary>
public sealed class NoticePage : VornRequestBase
{
    const int kLongest = 20_000;

    static readonly string[] s_unseen = ["head", "script", "style", "template", "noscript"],
        s_lines = ["br", "p", "div", "li", "tr", "h1", "h2", "h3", "h4", "h5", "h6", "section", "article"];

    public string Text { get; private set; } = "";

    protected override void Take(string text) => Text = TextOf(text);

    public static string TextOf(string page)
    {
        var text = new StringBuilder();
        for (int at = 0; at < page.Length && text.Length < kLongest; )
        {
            int tag = page.IndexOf('<', at);
            Add(text, WebUtility.HtmlDecode(page[at..(tag < 0 ? page.Length : tag)]));
            at = tag < 0 ? page.Length : Skip(page, tag, text);
        }
        return text.ToString().Trim();
    }

    /// <summary>To what follows the tag, or all that belongs to it when it is nothing to be read.</summary>
    static int Skip(string page, int tag, StringBuilder text)
    {
        if (page.AsSpan(tag).StartsWith("<!--"))
            return After(page, "-->", tag);
        int end = tag + 1;
        while (end < page.Length && (char.IsAsciiLetterOrDigit(page[end]) || page[end] == '/'))
            end++;
        string name = page[(tag + 1)..end].Trim('/').ToLowerInvariant();
        if (Array.IndexOf(s_unseen, name) >= 0 && page[tag + 1] != '/')
            return After(page, ">", page.IndexOf("</" + name, end, StringComparison.OrdinalIgnoreCase));
        if (Array.IndexOf(s_lines, name) >= 0 && text is not [] and not [.., '\n', '\n'])
            text.Append('\n');
        return After(page, ">", end);
    }

    static int After(string page, string what, int from) =>
        from >= 0 && page.IndexOf(what, from, StringComparison.Ordinal) is >= 0 and var found ? found + what.Length : page.Length;

    /// <summary>Any number of blanks is one.</summary>
    static void Add(StringBuilder text, string words)
    {
        foreach (char c in words)
            if (!char.IsWhiteSpace(c) && !char.IsControl(c))
                text.Append(c);
            else if (text.Length > 0 && text[^1] is not (' ' or '\n'))
                text.Append(' ');
    }
}
