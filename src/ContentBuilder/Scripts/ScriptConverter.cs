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
        Source[] tables = sources.Take("master/*.csv"), scripts = sources.Take(".script");
        var flags = sources.Take("story/flags.csv").FirstOrDefault();
        var maps = sources.Take(".map").ToLookup(m => m.Folder);
        var names = new Lazy<Names>(() => new(TableConverter.Read(tables, new Output(""), scripts), flags, new Output("")));
        if (flags != null) yield return new(flags.Path, [flags], output => _ = new Names(new TableSet(output), flags, output));
        foreach (var script in scripts)
            yield return new(script.Path, [script, .. tables, .. flags is null ? Array.Empty<Source>() : [flags], .. maps[script.Folder]], output =>
            {
                var figures = maps[script.Folder].SelectMany(m => MapFile.FiguresOf(m)).GroupBy(f => f.Name).ToDictionary(f => f.Key, f => f.First().Id);
                var runner = script.Folder.EndsWith("/" + Minds) ? Runner.Ai : Runner.Main;
                var code = new Assembler(script, runner, names.Value, figures, output);
                new SceneWriter(new(script), code, output).Write();
                foreach (var (line, text) in Loops.Find(code.Codes)) output.Blame(script, line, text);
                output.Write(script.Place + ".json", code.Json());
            });
    }
}
