namespace Engine;

/// <summary>The build check of everything that designers write as text: templates, scenes and controllers.</summary>
public static class TemplateCheck
{
    /// <summary>
    /// Reads all such files of the asset tree and tells what is wrong, as "address:line: problem". The game adds rules of its own,
    /// which get each template and name what they miss.
    /// </summary>
    public static List<string> Run(params ReadOnlySpan<Func<Template, IEnumerable<string>>> rules)
    {
        var problems = new List<string>();
        var sink = Log.Sink;
        Log.Sink = static _ => { }; // everything is in the list
        try
        {
            foreach (string path in Directory.EnumerateFiles(Assets.Folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            {
                string address = Path.GetRelativePath(Assets.Folder, path).Replace('\\', '/');
                if (address.EndsWith(".anim"))
                    problems.AddRange(Assets.Get<Controller>(address)!.Problems);
                if (!address.EndsWith(".tree") && !address.EndsWith(".scene"))
                    continue;
                var template = address.EndsWith(".tree")
                    ? Assets.Get<Template>(address)!
                    : new Template(address, File.ReadAllText(path), TemplateLibrary.Shared);
                problems.AddRange(template.Problems);
                foreach (var rule in rules)
                    problems.AddRange(rule(template).Select(p => $"{address}: {p}"));
            }
        }
        finally
        {
            Log.Sink = sink;
        }
        return problems;
    }
}
