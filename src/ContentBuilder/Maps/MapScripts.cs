/*
 * Builds the scripts that a map needs and writes each of them as a .json file. Names lists them by
 * table and Write assembles them; both choose through OwnOf and Talkers, so what is listed is also
 * what gets written. ObjectKinds.Write refers to a talk by the same TalkOf name. Within a script,
 * tests of flags lead to labels that pass over whatever does not apply.
 */
using ContentBuilder.Scripts;

namespace ContentBuilder.Maps;

/// <summary>
/// Scripts that follow from a map: its own one, which lets people come and go with the story and begins the scenes there, and one for
/// everybody who has more than one thing to say.
/// </summary>
static class MapScripts
{
    const string Own = "sc_map_";

    /// <summary>The parts of the story in which only some are there.</summary>
    public static IEnumerable<string> TimesOf(MapFile map) => map.Objects.Select(o => o.Times).OfType<string>().Distinct();

    public static string TalkOf(Source map, MapObject o) => $"{map.Name}_{MapFile.NameOf(o)}_talk";

    /// <summary>The map's own script, if it needs one.</summary>
    public static string? OwnOf(MapFile map) => map.Scenes.Count > 0 || TimesOf(map).Any() ? Own + map.Source.Name : null;

    /// <summary>
    /// A "script" word takes the place of the talk, even where there are later texts.
    /// ObjectKinds.Write sets script_id under the same condition; if the two part, an object points
    /// to a talk that is not written.
    /// </summary>
    static IEnumerable<MapObject> Talkers(MapFile map) => map.Objects.Where(o => o.Later.Count > 0 && !o.Words.ContainsKey("script"));

    /// <summary>Their names, each with the table that lists it.</summary>
    public static IEnumerable<(string Table, string Name)> Names(MapFile map)
    {
        if (OwnOf(map) is { } own)
            yield return ("map_script", own);
        foreach (var o in Talkers(map))
            yield return ("script", TalkOf(map.Source, o));
    }

    public static void Write(MapFile map, Names names, Output output)
    {
        if (OwnOf(map) is { } own)
            Write(own, code =>
            {
                // Objects with the same Times share one SetEntities, and the first of them lends
                // its line and its flags to the whole group.
                foreach (var group in map.Objects.Where(o => o.Times != null).GroupBy(o => o.Times!))
                    if (group.First() is var one)
                        During(
                            one.Line,
                            one.Words.GetValueOrDefault(MapFile.From),
                            one.Words.GetValueOrDefault(MapFile.Until),
                            ["SetEntities", group.Key]
                        );
                foreach (var scene in map.Scenes)
                    During(scene.Line, scene.From, scene.Until, ["SysCall", "ChangeStateToEvent"], ["ChangeScript", scene.Script]);

                // The tests name the cases to pass over: from still 0, or until no longer 0. With
                // neither flag there is no test, and the deeds run each time.
                void During(int line, string? from, string? until, params string[][] deeds)
                {
                    string skip = code.NewLabel();
                    if (from != null)
                        code.Reckon(from, "＝", "0", line, skip);
                    if (until != null)
                        code.Reckon(until, "≠", "0", line, skip);
                    foreach (string[] deed in deeds)
                        code.Write(deed, line);
                    code.Mark(skip, line);
                }
            });
        foreach (var o in Talkers(map))
            Write(TalkOf(map.Source, o), code =>
            {
                string end = code.NewLabel();
                // The last flag listed is tested first, and its text jumps to the end. With flags
                // a and b both set, only the text of b is said; with none set, control falls
                // through to the plain text.
                foreach (var (flag, _) in o.Later.Reverse())
                {
                    string next = code.NewLabel();
                    code.Reckon(flag, "＝", "0", o.Line, next);
                    Say(MapFile.KeyOf(map.Source, o, flag));
                    code.Jump(end, o.Line);
                    code.Mark(next, o.Line);
                }
                Say(MapFile.KeyOf(map.Source, o));
                code.Mark(end, o.Line);

                void Say(string key) => code.Write(["Msg", key, "field"], o.Line);
            });

        void Write(string name, Action<Assembler> write)
        {
            var code = new Assembler(map.Source, Runner.Main, names, new Dictionary<string, int>(), output);
            code.Add("Nop", 0);
            write(code);
            code.Finish();
            // Place must end with the name of the map: cutting that off leaves the folder, so the
            // script lands beside its map.
            output.Write($"{map.Source.Place[..^map.Source.Name.Length]}{name}.json", code.Json());
        }
    }
}
