/*
 * Turns a marked message into an ordered list of contents, from which pages or bare text are
 * built. Parse walks the matches of one regex, keeps the text between them and lets Read make a
 * piece of each mark. Read also gets the pieces made so far, because a Korean particle depends on
 * the text before it.
 */
using System.Text.RegularExpressions;
using Vorn.Defaine.Audio;

namespace Vorn.Systems.Message;

/// <summary>Cuts a message with its marks into pieces. What is no known mark stays in the text as written.</summary>
public static partial class MessageParser
{
    public static List<BaseContent> Parse(string message)
    {
        message = message.Replace("\r\n", "\n").Replace("<P>\n", "<P>");
        var pieces = new List<BaseContent>();
        int at = 0;
        foreach (Match mark in Mark().Matches(message))
        {
            if (mark.Index > at)
                pieces.Add(new TextContent(message[at..mark.Index]));
            pieces.Add(Read(mark, pieces));
            at = mark.Index + mark.Length;
        }
        // An empty message still gives one empty piece, so that pieces[^1] below has something to
        // look at.
        if (at < message.Length || pieces.Count == 0)
            pieces.Add(new TextContent(message[at..]));
        // A page break at the very end would add an empty page. A message of just "<P>" leaves an
        // empty list.
        if (pieces[^1] is NewPageContent)
            pieces.RemoveAt(pieces.Count - 1);
        return pieces;
    }

    /// <summary>The bare text: marks gone, particles chosen, key words kept.</summary>
    public static string ParseMacro(string message) =>
        message.Contains('<') ? string.Concat(Parse(message).Select(p => p.ContentText)) : message;

    static BaseContent Read(Match mark, List<BaseContent> before)
    {
        if (mark.Groups["color"] is { Success: true, Value: var color })
            return new EmphasisContent(
                mark.Groups["word"].Value,
                color[1] switch
                {
                    '3' => "FF0000",
                    '2' => "00FF00",
                    _ => "",
                },
                color.EndsWith('K') ? SystemSeDefine.Word : 0
            );
        if (mark.Groups["particle"] is { Success: true, Value: var particle })
        {
            string text = before.OfType<TextContent>().LastOrDefault()?.Text ?? "";
            return new TextContent(Particle(particle, mark.Groups["a"].Value, mark.Groups["b"].Value, text));
        }
        // <CT> is the one mark left for the last arm, so a mark newly added to the regex needs its
        // own arm here.
        return mark.Value.ToUpperInvariant() switch
        {
            "<WAIT>" => new WaitContent(1),
            "<P>" => new NewPageContent(),
            "<PRESS>" => new PressWaitContent(),
            "<AUTO_P>" => new AutoPageContent(),
            _ => new CenterContent(),
        };
    }

    /// <summary>
    /// Korean particles follow the sound before them: "josa" takes the first after a closing consonant, "josaRO" after a vowel or an L.
    /// </summary>
    public static string Particle(string kind, string first, string second, string before)
    {
        // Hangul syllables stand in blocks of 28 from '가', so the remainder tells the closing
        // consonant: 나 gives 0 for none, 길 gives 8 for L, 강 gives 21. Empty text gives -16, which
        // counts as a consonant other than L.
        int closing = (before.Replace("'", "") is [.., var last] ? last - '가' : -'가') % 28;
        return kind switch
        {
            "josa" => closing == 0 ? second : first,
            "josaRO" => closing is 0 or 8 ? first : second,
            _ => "",
        };
    }

    [GeneratedRegex(
        @"<(?:WAIT|PRESS|AUTO_P|P|CT)>|<(?<color>C[1-9]K?)>(?<word>[\s\S]*?)<C0>|<(?<particle>josa(?:RO)?)\((?<a>[^<>]*?),(?<b>[^<>]*?)\)>",
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant
    )]
    private static partial Regex Mark();
}
