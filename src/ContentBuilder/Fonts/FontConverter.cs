using Vorn.Data.Parameters;
using Vorn.Management;

namespace ContentBuilder.Fonts;

/// <summary>Fonts come from the system's packages. A .font file names the package and the font file in it. Each language has a bundle of those that its texts are set in.</summary>
sealed class FontConverter : IConverter
{
    static readonly string[] folders =
    [
        "/usr/share/fonts",
        "/usr/local/share/fonts",
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".fonts"),
        Environment.GetFolderPath(Environment.SpecialFolder.Fonts),
    ];

    public IEnumerable<Work> Plan(Sources sources)
    {
        Source[] fonts = [.. sources.Take(".font")];
        foreach (var source in fonts)
            yield return new(source.Path, [source], output =>
                output.Write(source.Place + Path.GetExtension(Find(source)), File.ReadAllBytes(Find(source)))
            );
        if (sources.Take(FontSlots.Address).FirstOrDefault() is not { } table)
            yield break;
        foreach (var language in Enum.GetValues<Language>())
            yield return new($"the fonts of {language}", [table, .. fonts], output =>
            {
                var names = new FontSlots(table.Text).Bundle(language);
                foreach (string name in names.Where(n => !fonts.Any(f => f.Name == n)))
                    output.Blame(table, 1, $"there is no font '{name}'{Near.Hint(name, fonts.Select(f => f.Name))}");
                output.Write(
                    FontBundle.AddressOf(language),
                    FontBundle.Pack(fonts.Where(f => names.Contains(f.Name)).Select(f => (f.Name, File.ReadAllBytes(Find(f)), Redrawn(f))))
                );
            });
    }

    /// <summary>Below may stand letters that are drawn anew.</summary>
    static string Redrawn(Source source) => string.Join('\n', source.Lines.Skip(1).Where(l => l != "" && l[0] != '#'));

    static string Find(Source source)
    {
        if (source.Lines[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries) is not [var package, var file])
            throw new ProblemException(source.Path, 1, "write the package and the file in it, like: fonts-unifont unifont.otf");
        return folders
            .Where(Directory.Exists)
            .SelectMany(f => Directory.EnumerateFiles(f, file, SearchOption.AllDirectories))
            .Order(StringComparer.Ordinal)
            .FirstOrDefault()
            ?? throw new ProblemException(source.Path, 1, $"there is no {file} on this system; install the package {package}");
    }
}
