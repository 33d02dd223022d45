namespace ContentBuilder.Fonts;

/// <summary>Fonts come from the system's packages. A .font file names the package and the font file in it.</summary>
sealed class FontConverter : IConverter
{
    static readonly string[] folders = ["/usr/share/fonts", "/usr/local/share/fonts", Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".fonts"),
        Environment.GetFolderPath(Environment.SpecialFolder.Fonts)];

    public IEnumerable<Work> Plan(Sources sources) => sources.Take(".font").Select(source => new Work(source.Path, [source], output =>
    {
        if (source.Text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries) is not [var package, var file]) throw new ProblemException(source.Path, 1, "write the package and the file in it, like: fonts-unifont unifont.otf");
        output.Write(source.Place + Path.GetExtension(file), File.ReadAllBytes(Find(file) ?? throw new ProblemException(source.Path, 1, $"there is no {file} on this system; install the package {package}")));
    }));

    static string? Find(string file) => folders.Where(Directory.Exists).SelectMany(f => Directory.EnumerateFiles(f, file, SearchOption.AllDirectories)).Order(StringComparer.Ordinal).FirstOrDefault();
}
