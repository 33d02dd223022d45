/*
 * Plans the work that turns scripts and maps into assets. Each script is parsed by ScriptFile,
 * written as instructions by SceneWriter through an Assembler, searched for loops and then put out
 * as JSON. The names from tables and flag sheets are built once, at first use, and shared by the
 * work on scripts and maps. Resident scripts and the talk of maps are planned after the scripts.
 */
using ContentBuilder.Maps;
using ContentBuilder.Tables;

namespace ContentBuilder.Scripts;

/// <summary>Scenes, battles and the minds of monsters. Scripts in the folder of a map know its figures by name.</summary>
sealed class ScriptConverter : IConverter
{
    /// <summary>The asset group of scripts that think for monsters.</summary>
    const string Minds = "monster_ai";

    public IEnumerable<Work> Plan(Sources sources)
    {
        Source[] tables = sources.Take("master/*.csv"),
            scripts = sources.Take(".script");
        Source[] allMaps = sources.Take(".map"),
            flags = sources.Take("story/flags*.csv");
        var maps = allMaps.ToLookup(m => m.Folder);
        // Faults met here go to an Output of their own, or each would be told again by the scripts
        // that share the names. The flag sheets are checked against the real output in the work
        // below.
        var names = new Lazy<Names>(() => new(TableConverter.Read(tables, new Output(""), scripts, maps: allMaps), flags, new Output("")));
        if (flags.Length > 0)
            yield return new(flags[0].Path, flags, output => _ = new Names(new TableSet(output), flags, output));
        foreach (var script in scripts)
            yield return new(script.Path, [script, .. tables, .. flags, .. maps[script.Folder]], output =>
            {
                var file = new ScriptFile(script);
                // Without a "map" line all maps of the folder count. A figure that has id 3 on one
                // map and 5 on another is then left out below, because its name would be
                // ambiguous.
                MapFile[] here =
                [
                    .. maps[script.Folder].Where(m => file.Map is null || m.Name == file.Map).Select(m => new MapFile(m, new(""))),
                ];
                if (file.Map != null && here.Length == 0)
                    output.Blame(
                        script,
                        1,
                        $"there is no map '{file.Map}' beside this script{Near.Hint(file.Map, maps[script.Folder].Select(m => m.Name))}"
                    );
                // Who is another one on each map is only known to scripts that tell where they play.
                var figures = here.SelectMany(m => m.Objects)
                    .Where(o => o.Name != "")
                    .GroupBy(o => o.Name)
                    .Where(f => f.DistinctBy(o => o.Id).Count() == 1)
                    .ToDictionary(f => f.Key, f => f.First().Id);
                var runner = script.Folder.EndsWith("/" + Minds) ? Runner.Ai : Runner.Main;
                var code = new Assembler(script, runner, names.Value, figures, output);
                code.AddPlaces(here.SelectMany(m => m.Objects).Where(o => o.Kind == MapFile.Mark));
                new SceneWriter(file, code, output).Write();
                // Needs the finished code, so it has to follow Write.
                foreach (var (line, text) in Loops.Find(code.Codes))
                    output.Blame(script, line, text);
                output.Write(script.Place + ".json", code.Json());
            });
        foreach (var work in ResidentScripts.Plan(sources))
            yield return work;
        foreach (var map in allMaps)
            yield return new($"{map.Path}, talk", [map, .. tables, .. flags], output =>
                MapScripts.Write(new(map, new("")), names.Value, output)
            );
    }
}
