/*
 * Plans a job for each font and, if there is a table of font slots, one for each language that
 * packs its fonts into a bundle. Both kinds of job take their bytes from the same lazy values, so
 * a font is converted at most once for a plan, and only when a job asks for it.
 */
using Vorn.Data.Parameters;
using Vorn.Management;

namespace ContentBuilder.Fonts;

/// <summary>Makes font files of letters that are written down as dots. Each language has a bundle of those that its texts are set in.</summary>
sealed class FontConverter : IConverter
{
    public IEnumerable<Work> Plan(Sources sources)
    {
        Source[] drawn = sources.Take(".font"),
            fonts = [.. drawn, .. sources.Take(".dots")];
        // Names must differ across both kinds of source, or ToDictionary throws.
        var files = fonts.ToDictionary(
            f => f.Name,
            f => new Lazy<byte[]>(() => TrueType.Write(drawn.Contains(f) ? DrawnLetters.Read(f) : PackedLetters.Read(f)))
        );
        foreach (var font in fonts)
            yield return new(font.Path, [font], output => output.Write(font.Place + ".ttf", files[font.Name].Value));
        if (sources.Take(FontSlots.Address).FirstOrDefault() is not { } table)
            yield break;
        // Depends on all fonts, because only the running job reads from the table which ones it
        // needs.
        foreach (var language in Enum.GetValues<Language>())
            yield return new($"the fonts of {language}", [table, .. fonts], output =>
            {
                var names = new FontSlots(table.Text).Bundle(language).ToArray();
                foreach (string name in names.Where(n => !files.ContainsKey(n)))
                    output.Blame(table, 1, $"there is no font '{name}'{Near.Hint(name, files.Keys)}");
                output.Write(
                    FontBundle.AddressOf(language),
                    FontBundle.Pack(names.Where(files.ContainsKey).Select(n => (n, files[n].Value)))
                );
            });
    }
}
