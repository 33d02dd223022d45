using System.Globalization;
using Vorn.Data.Parameters;
using static Vorn.Management.FontManager;

namespace Vorn.Management;

/// <summary>Which font a text of a slot has in a language, and how far apart its lines are: content/misc/font_slots.txt.</summary>
public sealed class FontSlots
{
    public const string Address = "misc/font_slots.txt";

    readonly record struct Row(int First, int Last, Language[] Languages, string Font, float LineSpace);

    readonly List<Row> rows = [];
    readonly Dictionary<Language, (string Characters, string Font)> signs = [];

    public FontSlots(string text)
    {
        foreach (
            string line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Where(l => l[0] != '#')
        )
        {
            if (line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var slots, .. var languages, var font, var space])
                throw new FormatException($"'{line}' lacks a font or its line spacing");
            if (!char.IsAsciiDigit(slots[0]))
            {
                signs[Enum.Parse<Language>(font, ignoreCase: true)] = (slots, space);
                continue;
            }
            var range = slots.Split('-');
            rows.Add(
                new(
                    int.Parse(range[0]),
                    int.Parse(range[^1]),
                    Array.ConvertAll(languages, l => Enum.Parse<Language>(l, ignoreCase: true)),
                    font,
                    float.Parse(space, CultureInfo.InvariantCulture)
                )
            );
        }
    }

    /// <summary>No name for a slot with the built-in letters.</summary>
    public (string? Font, float LineSpace) Find(FontType slot, Language language)
    {
        int number = (int)slot + 1;
        return rows.Find(r => number >= r.First && number <= r.Last && r.Languages.Contains(language)) is { Font: not null } row
            ? (row.Font, row.LineSpace)
            : (null, 1);
    }

    /// <summary>Punctuation that a language takes from another font.</summary>
    public (string Characters, string Font)? Signs(Language language) => signs.TryGetValue(language, out var found) ? found : null;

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

    IEnumerable<string> Fonts(Language language) => rows.Where(r => r.Languages.Contains(language)).Select(r => r.Font).Distinct();
}
