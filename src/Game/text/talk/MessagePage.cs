using System.Text;
using System.Text.RegularExpressions;
using Engine;
using Vorn.Data.Parameters;
using Vorn.Management;
using Vorn.Systems.Message;

namespace Vorn.Message;

/// <summary>A page stops before this character: for so many seconds, or until a key is pressed.</summary>
public readonly record struct StopData(int StartIndex, float? Time);

/// <summary>A key word of a page: its colour as RRGGBB, or none, and the sound that comes with it, or 0.</summary>
public readonly record struct EmphasisData(int StartIndex, int EndIndex, string Color, int SeId);

/// <summary>What a window shows at a time. All places are counted in its own text.</summary>
public sealed partial record MessagePage(string Text, IReadOnlyList<StopData> Stops, IReadOnlyList<EmphasisData> Emphases)
{
    public static readonly MessagePage Empty = new("", [], []);

    /// <summary>Its first characters with the colours of its key words.</summary>
    public string Shown(int length)
    {
        var shown = new StringBuilder(Text, 0, length, Text.Length + 64);
        for (int i = Emphases.Count - 1; i >= 0; i--)
            if (Emphases[i] is { Color: not "" } word && word.StartIndex < length)
                shown.Insert(Math.Min(word.EndIndex, length), "</color>").Insert(word.StartIndex, $"<color=#{Lit(word.Color)}>");
        return shown.ToString();
    }

    /// <summary>Pure red is hard to read on the night ground, and green between the pale blue words of the player's own.</summary>
    static string Lit(string color) =>
        color switch
        {
            "FF0000" => "FF6666",
            "00FF00" => "B8F050",
            _ => color,
        };

    /// <summary>Cuts a message into pages for a text element and a number of lines. There is always one.</summary>
    public static List<MessagePage> Make(IEnumerable<BaseContent> content, Label target, Language language, int newLineCount)
    {
        var pages = new List<MessagePage>();
        var all = new Section();
        foreach (var part in content)
        {
            if (part is NewPageContent)
            {
                all.Break(pages, target, language, newLineCount);
                all = new();
            }
            else
                all.Add(part);
        }
        all.Break(pages, target, language, newLineCount);
        return pages;
    }

    /// <summary>The text up to a page that the writer asked for.</summary>
    sealed class Section
    {
        readonly StringBuilder text = new();
        readonly List<StopData> stops = [];
        readonly List<EmphasisData> emphases = [];

        internal void Add(BaseContent part)
        {
            if (part is WaitContent wait)
                stops.Add(new(text.Length, wait.Time));
            else if (part is PressWaitContent)
                stops.Add(new(text.Length, null));
            int first = text.Length;
            text.Append(Icon().Replace(part.ContentText, ""));
            if (part is EmphasisContent word)
                emphases.Add(new(first, text.Length, word.TextColor, word.SeIndex));
        }

        internal void Break(List<MessagePage> pages, Label target, Language language, int newLineCount)
        {
            string message = text.ToString().TrimEnd('\n');
            var phrases = emphases.ConvertAll(e => (e.StartIndex, e.EndIndex));
            int at = 0;
            do
            {
                var filled = MessageWindowUtility.ConvertLineTextList(
                    message,
                    target,
                    language,
                    at,
                    message.Length,
                    phrases,
                    isFilled: true
                );
                int first = at,
                    end = at = MessageWindowUtility.EndOfPage(message, filled, newLineCount, language);
                while (at < message.Length && message[at] is ' ' or '\n' or '\u200B')
                    at++;
                pages.Add(
                    Page(message, MessageWindowUtility.ConvertLineTextList(message, target, language, first, end, phrases), first, end, at)
                );
            } while (at < message.Length);
        }

        /// <summary>Spaces at the ends of lines are left out, so that centred lines stand in the middle.</summary>
        MessagePage Page(string message, List<(int First, int End)> lines, int first, int end, int next)
        {
            var page = new StringBuilder();
            var begins = new List<int>();
            foreach (var line in lines)
            {
                if (begins.Count > 0)
                    page.Append('\n');
                begins.Add(page.Length);
                page.Append(message[line.First..Math.Min(line.End, end)].TrimEnd(' ', '　'));
            }
            int Place(int character)
            {
                int i = lines.FindLastIndex(l => l.First <= character);
                return i < 0 ? 0 : Math.Min(begins[i] + character - lines[i].First, i + 1 < begins.Count ? begins[i + 1] - 1 : page.Length);
            }
            bool isLast = next == message.Length;
            return new(
                page.ToString(),
                [
                    .. from s in stops
                    where (s.StartIndex > first || first == 0) && (s.StartIndex <= next || isLast)
                    let stop = s with
                    {
                        StartIndex = Place(s.StartIndex),
                    }
                    where isLast || stop.Time != null || stop.StartIndex < page.Length // the page waits for a key there anyway
                    select stop,
                ],
                [
                    .. from e in emphases
                    where e.StartIndex < end && e.EndIndex > first
                    select e with
                    {
                        StartIndex = Place(Math.Max(e.StartIndex, first)),
                        EndIndex = Place(Math.Min(e.EndIndex, end)),
                        SeId = e.StartIndex >= first ? e.SeId : 0,
                    },
                ]
            );
        }
    }

    [GeneratedRegex("<[^<>]*>")]
    private static partial Regex Icon();
}
