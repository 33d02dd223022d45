namespace ContentBuilder;

/// <summary>Lists that belong to the builder itself.</summary>
static class Embedded
{
    public static string[] Lines(string name)
    {
        using var text = new StreamReader(typeof(Embedded).Assembly.GetManifestResourceStream(name)!);
        return text.ReadToEnd().Split('\n');
    }
}
