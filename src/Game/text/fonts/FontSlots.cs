using System.Globalization;
using Vorn.Data.Parameters;
using static Vorn.Management.FontManager;

namespace Vorn.Management;

/// <summary>Which fonts a text of a slot has in a language, and how far apart its lines are: content/misc/font_slots.txt.</summary>
public sealed class FontSlots
{
    public const string Address = "misc/font_slots.txt";

    /// <summary>Behind the name of a font: with thicker strokes.</summary>
    public const char Thicker = '+';

    readonly record struct Row(int First, int Last, Language[] Languages, string[] Fonts, float LineSpace);

    readonly List<Row> rows = [];
    readonly List<(Language[] Languages, string Characters, string Font)> signs = [];

    public FontSlots(string text)
    {
        foreach (
            string line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Where(l => l[0] != '#')
        )
        {
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var languages = words.Skip(1).TakeWhile(w => Enum.TryParse<Language>(w, ignoreCase: true, out _)).ToArray();
            string[] rest = words[(1 + languages.Length)..];
            if (languages.Length == 0 || rest.Length == 0)
                throw new FormatException($"'{line}' lacks a language or a font");
            var spoken = Array.ConvertAll(languages, l => Enum.Parse<Language>(l, ignoreCase: true));
            if (!char.IsAsciiDigit(line[0]))
            {
                signs.Add((spoken, words[0], rest[0]));
                continue;
            }
            var range = words[0].Split('-');
            bool hasSpace = float.TryParse(rest[^1], CultureInfo.InvariantCulture, out float lineSpace);
            rows.Add(new(int.Parse(range[0]), int.Parse(range[^1]), spoken, hasSpace ? rest[..^1] : rest, hasSpace ? lineSpace : 1));
        }
    }

    /// <summary>The fonts in order: what the first lacks comes from the next. None for a slot with the built-in letters.</summary>
    public (string[] Fonts, float LineSpace) Find(FontType slot, Language language)
    {
        int number = (int)slot + 1;
        return rows.Find(r => number >= r.First && number <= r.Last && r.Languages.Contains(language)) is { Fonts: not null } row
            ? (row.Fonts, row.LineSpace)
            : ([], 1);
    }

    /// <summary>Characters that a language takes from other fonts.</summary>
    public IEnumerable<(string Characters, string Font)> Signs(Language language) =>
        signs.Where(s => s.Languages.Contains(language)).Select(static s => (s.Characters, s.Font));

    /// <summary>What the bundle of a language holds: its fonts, but for those of the bundles that are always read.</summary>
    public IEnumerable<string> Bundle(Language language) =>
        Fonts(language)
            .Except(
                language switch
                {
                    Language.Ja => [],
                    Language.En => Fonts(Language.Ja),
                    _ => Fonts(Language.Ja).Concat(Fonts(Language.En)),
                }
            );

    IEnumerable<string> Fonts(Language language) =>
        rows.Where(r => r.Languages.Contains(language)).SelectMany(r => r.Fonts).Select(f => f.TrimEnd(Thicker)).Distinct();
}
