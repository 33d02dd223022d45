using System.Text.RegularExpressions;

namespace Engine;

/// <summary>A line of a template file: how deep it stands, and its words. Quotes hold words together.</summary>
readonly record struct TemplateLine(int Indent, string[] Words, int Number);

/// <summary>The shapes that lines and words of template files can have.</summary>
static partial class TemplateText
{
    internal static TemplateLine[] Read(string text)
    {
        var lines = new List<TemplateLine>();
        int number = 0;
        foreach (var l in text.AsSpan().EnumerateLines())
        {
            number++;
            if (Cut(l.ToString()) is { Length: > 0 } words)
                lines.Add(new(l.Length - l.TrimStart().Length, words, number));
        }
        return [.. lines];
    }

    /// <summary>A comment begins with a lonely #; colours keep theirs.</summary>
    static string[] Cut(string line) => Word().Matches(line).Select(m => m.Value).TakeWhile(w => w != "#").ToArray();

    /// <summary>Size=44</summary>
    internal static bool IsSetting(string word, out string member, out string value)
    {
        int cut = word.IndexOf('=');
        bool is_ = cut > 0 && !word.AsSpan(0, cut).ContainsAny('"', '>', ':') && (char.IsLetter(word[0]) || word[0] == '_');
        (member, value) = is_ ? (word[..cut], Plain(word[(cut + 1)..])) : ("", "");
        return is_;
    }

    /// <summary>Clicked>Open(3)</summary>
    internal static bool IsLink(string word, out string what, out string operation, out string arguments)
    {
        if (!word.Contains('>'))
        {
            what = operation = arguments = "";
            return false;
        }
        var m = Link().Match(word);
        (what, operation, arguments) = (m.Groups[1].Value, m.Groups[2].Value, m.Groups[3].Value);
        return m.Success;
    }

    /// <summary>Picture:menu/frame</summary>
    internal static (string Name, string Main) Split(string word) =>
        word.IndexOf(':') is > 0 and var i ? (word[..i], Plain(word[(i + 1)..])) : (word, "");

    /// <summary>Without its quotes; inside them \n begins a new line.</summary>
    internal static string Plain(string word) => word.StartsWith('"') ? word.Trim('"').Replace("\\n", "\n") : word;

    /// <summary>From the generator's list of a class: members, and events, which end in >.</summary>
    internal static IEnumerable<string> Names(string all, bool events) =>
        all.Split(' ', StringSplitOptions.RemoveEmptyEntries).Where(n => n.EndsWith('>') == events).Select(n => n.TrimEnd('>'));

    [GeneratedRegex("""(?:[^\s"]|"[^"]*")+""")]
    private static partial Regex Word();

    [GeneratedRegex("""^(\w+)>(\w+)(?:\((.*)\))?$""")]
    private static partial Regex Link();
}
