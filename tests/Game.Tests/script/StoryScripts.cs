using Vorn.Interpreter.Instructions;

namespace Vorn.Tests;

/// <summary>
/// All scenes as a search sees them: what each can do to the story and where it can lead, whatever is answered. Of the story it knows only
/// the facts (flags and counters) that change where one can go; the others change what is said. Every fact is a letter of a text.
/// </summary>
sealed class StoryScripts
{
    /// <summary>Where a scene has got to, and what it has done. Vehicles are cells, -1 when it moves none.</summary>
    internal readonly record struct Moment(
        string Script,
        int At,
        string Facts,
        string Parts,
        bool MovesPlayer = false,
        int Ferry = -1,
        int Balloon = -1,
        bool IsAloft = false,
        (string Script, int At, string Locals)? Caller = null
    );

    /// <summary>How it can end. Without a map one stays on this one, or comes to it once more; "Next" begins on the other.</summary>
    internal readonly record struct Outcome(Moment End, int Map = 0, int Entry = 0, string Next = "", bool ComesAgain = false);

    internal const int Ferry = 2,
        Balloon = 6;
    const int player = -1001,
        locals = 8;
    const string flags = "ScenarioFlag1",
        counters = "ScenarioVariable",
        local = "ScriptLocalVariable",
        answer = "MessageSelection",
        picked = "ItemSelection";

    readonly Dictionary<string, Format.Mnemonic[]> scripts = [];
    readonly List<(string Store, int Index)> facts = [];
    readonly Dictionary<(string, string, string), HashSet<Outcome>> played = [];

    /// <summary>Parts of maps with ways out, or with whoever begins a scene that matters.</summary>
    readonly HashSet<string> livelyParts = [];

    internal StoryScripts(params string[] folders)
    {
        foreach (string file in folders.SelectMany(f => Directory.GetFiles(f, "*.json", SearchOption.AllDirectories)))
            if (File.ReadAllText(file) is var text && text.StartsWith("{\"SystemFlag\"", StringComparison.Ordinal))
                scripts[$"{Path.GetFileName(Path.GetDirectoryName(file))}/{Path.GetFileNameWithoutExtension(file)}"] = Format
                    .Parse(text)
                    .Mnemonics;
    }

    /// <summary>The scenes with which maps begin.</summary>
    internal IEnumerable<string> Openings =>
        from script in scripts
        where IsOpening(script.Key)
        from code in script.Value
        where code.mnemonic == "ChangeScript"
        select Beside(script.Key, code.operands.sValues![0]);

    /// <summary>Each scene that was played, and each part of a map that came ("town/from_dusk"), with the story by then.</summary>
    internal HashSet<(string Name, string Facts)> Met { get; } = [];

    internal string Nothing => new('\0', facts.Count);

    internal bool Has(string state, int flag) => facts.IndexOf((flags, flag)) is >= 0 and var place && state[place] != 0;

    internal string Remember(string state, int flag) => With(state, facts.IndexOf((flags, flag)), 1);

    /// <summary>The story as if this had never been; the flag or the counter.</summary>
    internal string Forget(string state, int index, bool isCounter = false) =>
        With(state, facts.IndexOf((isCounter ? counters : flags, index)), 0);

    internal IEnumerable<int> FlagsOf(string state) =>
        facts.Where((f, i) => f.Store == flags && state[i] != 0).Select(f => f.Index).Order();

    /// <summary>A script of these maps, else one that plays everywhere.</summary>
    internal string? Find(string group, string? name) =>
        name is null or "" ? null
        : scripts.ContainsKey($"{group}/{name}") ? $"{group}/{name}"
        : scripts.ContainsKey($"map_script/{name}") ? $"map_script/{name}"
        : null;

    static string GroupOf(string script) => script[..script.IndexOf('/')];

    string? Beside(string script, string? name) => Find(GroupOf(script), name);

    static bool IsOpening(string script) => script.Contains("/sc_map_", StringComparison.Ordinal);

    /// <summary>Finds the facts that matter for this flag: those that decide which deed comes next.</summary>
    /// <param name="parts">All parts of maps: the scripts there, and whether there are ways out.</param>
    internal void LearnFacts(int goal, IEnumerable<int> others, IReadOnlyCollection<(string Part, bool HasExit, string[] Scripts)> parts)
    {
        facts.AddRange(others.Append(goal).Distinct().Select(f => (flags, f)));
        for (int before = -1; before < facts.Count + livelyParts.Count; )
        {
            before = facts.Count + livelyParts.Count;
            foreach (var (part, hasExit, own) in parts)
                if (hasExit || own.Any(s => Deeds(s, 1).Count > 1))
                    livelyParts.Add(part);
            foreach (var (name, script) in scripts)
                for (int at = 0; at < script.Length; at++)
                    if (
                        script[at] is { mnemonic: "Branch", operands: { iValues: [var index, _, var to], sValues: [var store, ..] } }
                        && store is not (local or answer or picked)
                        && !facts.Contains((store, index))
                        && !Deeds(name, at + 1).SetEquals(Deeds(name, to + 1))
                    )
                        facts.Add(
                            store is flags or counters ? (store, index) : throw new NotSupportedException($"{name} depends on {store}")
                        );
        }
    }

    /// <summary>What can happen first from here on that matters; the end of the scene is always among it.</summary>
    HashSet<string> Deeds(string script, int at)
    {
        HashSet<string> deeds = ["end"];
        var seen = new HashSet<(string, int)>();
        var open = new Stack<(string, int)>([(script, at)]);
        while (open.TryPop(out var place))
            if (seen.Add(place))
            {
                var code = scripts[place.Item1][place.Item2];
                var (numbers, texts) = (code.operands.iValues!, code.operands.sValues!);
                if (
                    code.mnemonic is "ChangeMap" or "SetVehicle" or "OnTheVehicle" or "SetTimer"
                    || code.mnemonic is "SetFlag" or "ResetFlag" or "Calc" && facts.Contains((texts[0], numbers[0]))
                    || code.mnemonic == "SetEntities" && livelyParts.Contains(texts[0])
                    || code.mnemonic == "ChangeScript" && IsOpening(place.Item1)
                )
                    deeds.Add($"{code.mnemonic} {string.Join(' ', numbers)} {string.Join(' ', texts)}");
                else
                    foreach (var next in After(place.Item1, place.Item2))
                        open.Push(next);
            }
        return deeds;
    }

    /// <summary>What can follow an instruction. Fights are won: whoever loses one begins again where he saved.</summary>
    IEnumerable<(string Script, int At)> After(string script, int at)
    {
        var code = scripts[script][at];
        int[] numbers = code.operands.iValues!;
        return code.mnemonic switch
        {
            "Exit" or "GoToTitle" => [],
            "Jump" => [(script, numbers[0] + 1)],
            "Branch" => [(script, at + 1), (script, numbers[2] + 1)],
            "BranchByPlayerDirection" => numbers.Select(to => (script, to + 1)),
            "ChangeScript" when numbers[0] != 0 => [(Beside(script, code.operands.sValues![0])!, 1), (script, at + 1)],
            "ChangeScript" or "Encount" or "EncountBoss" => Beside(script, code.operands.sValues!.FirstOrDefault()) is { } next
                ? [(next, 1)]
                : [],
            _ when code.mnemonic.StartsWith("Branch", StringComparison.Ordinal) => throw new NotSupportedException(
                $"{script}: '{code.mnemonic}'"
            ),
            _ => [(script, at + 1)],
        };
    }

    /// <summary>
    /// Scenes that can be left before a fight: where one is then, the flag that this sets, and those that are set once the fight was won.
    /// </summary>
    internal IEnumerable<(string Script, int Map, int Told, int[] Later)> BeforeFights()
    {
        foreach (var (name, script) in scripts)
            for (int at = 1; at < script.Length; at++)
                if (
                    script[at] is { mnemonic: "SetEventSkipMode", operands.iValues: [var map, not 0, var told] }
                    && Scene(name, at + 1).Where(IsFight).ToArray() is { Length: > 0 } fights
                )
                    yield return (
                        name,
                        map,
                        told,
                        [
                            .. fights
                                .Select(f => Beside(name, f.operands.sValues![0]))
                                .OfType<string>()
                                .SelectMany(next => Scene(next, 1))
                                .Where(c => c.mnemonic == "SetFlag" && c.operands.sValues![0] == flags)
                                .Select(c => c.operands.iValues![0])
                                .Distinct(),
                        ]
                    );
    }

    static bool IsFight(Format.Mnemonic code) => code.mnemonic is "Encount" or "EncountBoss";

    /// <summary>All that can come from here on, up to a fight or another map.</summary>
    IEnumerable<Format.Mnemonic> Scene(string script, int at)
    {
        var seen = new HashSet<(string, int)>();
        var open = new Stack<(string Script, int At)>([(script, at)]);
        while (open.TryPop(out var place))
            if (seen.Add(place))
            {
                var code = scripts[place.Script][place.At];
                yield return code;
                if (!IsFight(code) && code.mnemonic != "ChangeMap")
                    foreach (var next in After(place.Script, place.At))
                        open.Push(next);
            }
    }

    /// <summary>All ways in which the scene can end.</summary>
    internal IReadOnlyCollection<Outcome> Play(string script, string state, string parts)
    {
        if (played.TryGetValue((script, state, parts), out var outcomes))
            return outcomes;
        outcomes = [];
        string fresh = new('\0', locals);
        var seen = new HashSet<Moment>();
        var open = new Stack<Moment>([new(script, 1, state + fresh, parts)]);
        while (open.TryPop(out var now))
        {
            if (!seen.Add(now))
                continue;
            var code = scripts[now.Script][now.At];
            var (numbers, texts) = (code.operands.iValues!, code.operands.sValues!);
            int fact = texts.Length > 0 && numbers.Length > 0 ? Place(texts[0], numbers[0]) : -1;
            if (now.At == 1)
                Met.Add((now.Script, now.Facts[..^locals]));
            if (code.mnemonic == "SetEntities")
                Met.Add(($"{GroupOf(now.Script)}/{texts[0]}", now.Facts[..^locals]));
            switch (code.mnemonic)
            {
                case "Branch" when fact >= 0:
                    bool holds = Internal.Main.OperationMain(now.Facts[fact], numbers[1], texts[1]) == 1;
                    open.Push(now with { At = holds ? numbers[2] + 1 : now.At + 1 });
                    continue;
                case "SetFlag" or "ResetFlag" when fact >= 0:
                    now = now with { Facts = With(now.Facts, fact, code.mnemonic == "SetFlag" ? 1 : 0) };
                    break;
                case "Calc" when fact >= 0:
                    now = now with { Facts = With(now.Facts, fact, Internal.Main.OperationMain(now.Facts[fact], numbers[1], texts[1])) };
                    break;
                case "SetEntities" when livelyParts.Contains(texts[0]) && !now.Parts.Split(' ').Contains(texts[0]):
                    now = now with { Parts = $"{now.Parts} {texts[0]}" };
                    break;
                case "SetVehicle" when numbers[0] is Ferry or Balloon:
                    int cell = StoryGround.CellOnLand(numbers[2], numbers[3]);
                    now = numbers[0] == Ferry ? now with { Ferry = cell } : now with { Balloon = cell };
                    break;
                case "OnTheVehicle":
                    now = now with { IsAloft = true };
                    break;
                case "SetPuppet" when numbers[1] == player:
                    now = now with { MovesPlayer = now.MovesPlayer || Walks(now.Script, numbers[2]) };
                    break;
                case "AutoSave": // whoever loses the fight that follows
                    outcomes.Add(new(End(now) with { Parts = "" }, ComesAgain: true));
                    break;
                case "SetTimer": // it may be over at once
                    open.Push(now with { Script = Beside(now.Script, texts[0])!, At = 1 });
                    break;
                case "SetEventSkipMode" when numbers[1] != 0: // whoever leaves the scene here
                    int told = numbers.Length > 2 ? Place(flags, numbers[2]) : -1;
                    outcomes.Add(new(End(now with { Facts = With(now.Facts, told, 1) }), numbers[0], 1, texts[0]));
                    break;
                case "ChangeMap":
                    outcomes.Add(new(End(now), numbers[0], numbers[1], texts.FirstOrDefault() ?? ""));
                    continue;
            }
            if (code.mnemonic == "ChangeScript" && numbers[0] != 0)
            {
                open.Push(
                    now with
                    {
                        Script = Beside(now.Script, texts[0])!,
                        At = 1,
                        Facts = now.Facts[..^locals] + fresh,
                        Caller = (now.Script, now.At + 1, now.Facts[^locals..]),
                    }
                );
                continue;
            }
            bool goesOn = false;
            foreach (var (next, at) in After(now.Script, now.At))
            {
                goesOn = true;
                open.Push(now with { Script = next, At = at, Facts = next == now.Script ? now.Facts : now.Facts[..^locals] + fresh });
            }
            if (!goesOn && now.Caller is { } back)
                open.Push(now with { Script = back.Script, At = back.At, Facts = now.Facts[..^locals] + back.Locals, Caller = null });
            else if (!goesOn)
                outcomes.Add(new(End(now)));
        }
        return played[(script, state, parts)] = outcomes;
    }

    /// <summary>The flags that end the time of things which are there for a part of the story, by the name of the part.</summary>
    internal Dictionary<string, int> EndsOfParts()
    {
        Dictionary<string, int> ends = [];
        foreach (var script in scripts.Values)
            for (int i = 1; i < script.Length; i++)
                if (
                    script[i] is { mnemonic: "SetEntities", operands.sValues: [var part, ..] }
                    && script[i - 1] is { mnemonic: "Branch", operands: { iValues: [var flag, ..], sValues: [flags, "≠", ..] } }
                )
                    ends[part] = flag;
        return ends;
    }

    /// <summary>
    /// Whether it fights or gives something, sets the flag with which its time is over, and would do it again, as long as nobody leaves the
    /// map.
    /// </summary>
    internal bool ActsTwice(string script, int over) =>
        Ways(script, " ")
            .Any(way =>
                way is { Acts: true, Stays: true } && way.Known.Contains($" {over}+ ") && Ways(script, way.Known).Any(again => again.Acts)
            );

    /// <summary>All ways through a scene. What it has asked or set is known from there on: " 12+ 13- ".</summary>
    IEnumerable<(string Known, bool Acts, bool Stays)> Ways(string first, string start)
    {
        var seen = new HashSet<(string, int, string, bool)>();
        var open = new Stack<(string Script, int At, string Known, bool Acts)>([(first, 1, start, false)]);
        while (open.TryPop(out var now))
        {
            if (!seen.Add(now))
                continue;
            var (script, at, known, acts) = now;
            var code = scripts[script][at];
            var (numbers, texts) = (code.operands.iValues!, code.operands.sValues!);
            acts |= code.mnemonic is "GetItem" or "Encount" or "EncountBoss";
            if (code.mnemonic == "ChangeMap")
            {
                yield return (known, acts, false);
                continue;
            }
            if (code.mnemonic == "Branch" && texts[0] == flags)
            {
                foreach (bool isSet in new[] { true, false })
                    if (!known.Contains($" {numbers[0]}{(isSet ? '-' : '+')} "))
                    {
                        bool holds = Internal.Main.OperationMain(isSet ? 1 : 0, numbers[1], texts[1]) == 1;
                        open.Push((script, holds ? numbers[2] + 1 : at + 1, Know(known, numbers[0], isSet), acts));
                    }
                continue;
            }
            if (code.mnemonic is "SetFlag" or "ResetFlag" && texts[0] == flags)
                known = Know(known, numbers[0], code.mnemonic == "SetFlag");
            if (code.mnemonic == "Encount" && numbers.ElementAtOrDefault(5) is not 0 and var told)
                known = Know(known, told, true);
            var after = After(script, at).ToArray();
            if (after.Length == 0)
                yield return (known, acts, true);
            foreach (var (next, to) in after)
                open.Push((next, to, known, acts));
        }
    }

    static string Know(string known, int flag, bool isSet) =>
        $"{known.Replace($" {flag}+ ", " ").Replace($" {flag}- ", " ")}{flag}{(isSet ? '+' : '-')} ";

    static Moment End(Moment now) => now with { Script = "", At = 0, Facts = now.Facts[..^locals], Caller = null };

    int Place(string store, int index) => store == local ? facts.Count + index : facts.IndexOf((store, index));

    static string With(string state, int place, int value) =>
        place < 0 || state[place] == value ? state : $"{state[..place]}{(char)value}{state[(place + 1)..]}";

    bool Walks(string script, int at) =>
        scripts[script].Skip(at).TakeWhile(c => c.mnemonic != "Exit").Any(c => c.mnemonic is "Move" or "MoveTo" or "Route" or "SetPos");
}
