/*
 * Packs the scripts that lie directly in one folder into a single package.json, which lists every
 * script under its own name and again under each further name that a sheet gives it.
 */
using System.Text.Json.Nodes;

namespace ContentBuilder.Scripts;

/// <summary>Scripts of "story/map_script" play on every map. The sheet names.csv beside them gives some of them further names.</summary>
static class ResidentScripts
{
    const string Folder = "story/map_script",
        Names = "names.csv";

    public static IEnumerable<Work> Plan(Sources sources)
    {
        // The folder must be equal, so scripts in deeper folders stay out, while the pattern for
        // sheets also takes those below.
        Source[] scripts = [.. sources.Take(".script").Where(s => s.Folder == $"{Sources.Content}/{Folder}")],
            names = sources.Take($"{Folder}/*.csv");
        if (scripts.Length > 0)
            yield return new(scripts[0].Folder, [.. scripts, .. names], output =>
                output.Write($"{Folder}/package.json", Package(scripts, names, output))
            );
    }

    static string Package(Source[] scripts, Source[] names, Output output)
    {
        // Each script comes first as its own asset; the rows of the sheets are added behind.
        var all = scripts.Select(s => (s.Name, Asset: s.Name)).ToList();
        // Holds file names only, so a further name can't point to another further name.
        string[] known = [.. scripts.Select(s => s.Name)];
        foreach (var row in names.SelectMany(n => new Sheet(n, ',', output).Rows))
            if (known.Contains(row["script"]))
                all.Add((row["name"], row["script"]));
            else
                output.Blame(row.Sheet.Source, row.Line, $"there is no script '{row["script"]}'{Near.Hint(row["script"], known)}");
        return new JsonObject
        {
            ["name"] = "map_script",
            ["asset_group_name"] = "map_script",
            ["map"] = new JsonArray(
                new JsonObject
                {
                    ["name"] = "Resident",
                    ["script"] = new JsonArray([.. all.Select(s => new JsonObject { ["name"] = s.Name, ["asset"] = s.Asset })]),
                }
            ),
        }.ToJsonString();
    }
}
