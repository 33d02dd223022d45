using System.Globalization;
using System.Text.Json.Nodes;
using ContentBuilder.Maps;

namespace ContentBuilder.Scripts;

/// <summary>One instruction as the game reads it.</summary>
sealed record Code(string Name, int Line, Runner Runner)
{
    public List<int> Ints { get; } = [];
    public List<double> Reals { get; } = [];
    public List<string> Texts { get; } = [];

    /// <summary>Places among the whole numbers that wait for the address of a label. A jump goes on one behind its target; figures begin just there.</summary>
    public List<(int Place, string Label, bool IsJump)> Labels { get; } = [];
}

/// <summary>
/// Writes a list of instructions. It begins with a "Nop", since a script that follows another one starts behind its first instruction, and ends with an "Exit".
/// </summary>
sealed class Assembler(Source source, Runner runner, Names names, IReadOnlyDictionary<string, int> figures, Output output)
{
    readonly List<Code> codes = [];
    readonly Dictionary<string, int> labels = [];
    readonly List<(string Label, Runner Runner, int Line, string[] Steps, HashSet<string> Outside)> tracks = [];
    readonly List<string> locals = [];

    /// <summary>Switches of a whole scene, and whether it turned them on.</summary>
    readonly Dictionary<string, bool> options = new()
    {
        ["SkipInitialize"] = false,
        ["KeepPlayerPuppet"] = false,
        ["KeepBadStatusVisual"] = false,
        ["RidingVehicle"] = false,
    };
    readonly JsonArray animations = [];
    readonly Dictionary<string, string[]> places = [];

    /// <summary>Members of the party between StepOut and StepIn: they are meant, not somebody of that name on the map.</summary>
    HashSet<string> outside = [];
    const string LampName = "by_lamp_";
    int made;

    /// <summary>
    /// What is more than one instruction. Members of the party walk unseen with the player: they step out beside him, and in again. The
    /// camera returns to him at the end of a scene.
    /// </summary>
    static IEnumerable<string> Steps(string step) =>
        Words(step) switch
        {
            ["StepOut"] => ["SetPos 0 0 kind=1 who=player"],
            ["StepIn"] => [.. Steps("Return"), "Hide"],
            ["Return"] => [$"MoveTo x entity {Names.Player} speed=2", $"MoveTo y entity {Names.Player} speed=2"],
            _ => [step],
        };

    public IReadOnlyList<Code> Codes => codes;

    public Code Add(string name, int line, Runner? by = null)
    {
        var code = new Code(name, line, by ?? runner);
        codes.Add(code);
        return code;
    }

    public string NewLabel() => $"~{++made}";

    public void Mark(string label, int line)
    {
        if (!labels.TryAdd(label, codes.Count))
            output.Blame(source, line, $"the label '{label}' stands already above");
    }

    public void Jump(string label, int line) => Refer(Add(runner == Runner.Ai ? "JumpBattleAI" : "Jump", line), label);

    static void Refer(Code code, string label, bool isJump = true)
    {
        code.Labels.Add((code.Ints.Count, label, isJump));
        code.Ints.Add(0);
    }

    /// <summary>Their names stand for their cells.</summary>
    public void AddPlaces(IEnumerable<MapObject> marks)
    {
        foreach (var mark in marks)
            places[mark.Name] = [$"{mark.X}", $"{mark.Y}"];
    }

    public void AddLocals(IEnumerable<string> more) => locals.AddRange(more);

    public void SetOptions(IEnumerable<string> chosen, int line)
    {
        foreach (string name in chosen)
            if (options.ContainsKey(name))
                options[name] = true;
            else
                output.Blame(source, line, $"there is no option '{name}'{Near.Hint(name, options.Keys)}");
    }

    public void AddAnimation(string[] words, int line)
    {
        if (SceneAnimation.Read(words) is { } animation)
            animations.Add(animation);
        else
            output.Blame(source, line, "an animation has a name, seconds, 'once', 'loop', 'back' or 'step', and sprites");
    }

    /// <summary>What a name or "store index" stands for.</summary>
    public (string Store, int Index) Variable(string word, int line)
    {
        if (locals.IndexOf(word) is >= 0 and var local)
            return ("ScriptLocalVariable", local);
        if (names.Variable(word) is { } known)
            return known;
        output.Blame(source, line, $"there is no flag or variable '{word}'{Near.Hint(word, names.Variables.Concat(locals))}");
        return ("ScriptLocalVariable", 0);
    }

    /// <summary>A calculation or a comparison of a variable with a number or another variable. A comparison jumps when it holds.</summary>
    public void Reckon(string left, string sign, string right, int line, string? label = null)
    {
        var (store, index) = Variable(left, line);
        var code = Add(label is null ? "Calc" : "Branch", line);
        if (label is null)
            Warn(store, index, line);
        bool isNumber = int.TryParse(right, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number);
        if (left == "chosen" && names.Row("content", right) is { } thing)
            (isNumber, number) = (true, thing);
        var other = isNumber ? ("imm", number) : Variable(right, line);
        code.Texts.AddRange([store, sign, other.Item1]);
        code.Ints.AddRange([index, other.Item2]);
        if (label != null)
            Refer(code, label);
    }

    public void Set(string name, bool on, int line)
    {
        var (store, index) = Variable(name, line);
        Warn(store, index, line);
        var code = Add(on ? "SetFlag" : "ResetFlag", line);
        code.Texts.Add(store);
        code.Ints.Add(index);
    }

    /// <summary>Some flags and variables belong to the game itself.</summary>
    void Warn(string store, int index, int line)
    {
        if (Reserved.Owner(store, index) is { } owner)
            output.Blame(source, line, $"{store} {index} belongs to {owner}", fails: false);
    }

    /// <summary>Figures that act side by side, each with steps parted by ", ".</summary>
    public void Act(IReadOnlyList<(string Who, string[] Steps, int Line)> figures, bool goesOn, ref int busy)
    {
        foreach (var (who, steps, line) in figures)
            if (steps.Contains("StepOut"))
                WhoSitsAtTheLamp(who, "Hide", line, ref busy);
        foreach (var (who, steps, line) in figures)
        {
            string label = NewLabel();
            if (steps.Contains("StepOut"))
                outside.Add(who);
            tracks.Add((label, Runner.Puppet, line, steps, [.. outside]));
            var set = Add("SetPuppet", line);
            set.Ints.AddRange([busy++, Figure(who, line)]);
            Refer(set, label, isJump: false);
            if (steps.Contains("StepIn"))
                outside.Remove(who);
        }
        Add("ExecPuppet", figures[0].Line).Ints.Add(goesOn ? 1 : 0);
        if (!goesOn)
            busy = 0;
        foreach (var (who, steps, line) in figures)
            if (steps.Contains("StepIn"))
                WhoSitsAtTheLamp(who, "Show", line, ref busy);
    }

    /// <summary>Whoever stays with the lamp of this map comes to a scene from there, and goes back afterwards.</summary>
    void WhoSitsAtTheLamp(string member, string step, int line, ref int busy)
    {
        if (!figures.ContainsKey(LampName + member))
            return;
        string elsewhere = NewLabel();
        Reckon($"stays_{member}", "＝", "0", line, elsewhere);
        Act([(LampName + member, [step], line)], busy > 0, ref busy);
        Mark(elsewhere, line);
    }

    /// <summary>Who should be seen at a text: whoever speaks, if he stands here ("Hester Pell" is called "pell" on the map), and the player while nobody does.</summary>
    public int Speaker(string name)
    {
        if (name == "")
            return Names.Player;
        string word = name.Split(' ')[^1].ToLowerInvariant();
        return !outside.Contains(word) && figures.TryGetValue(word, out int id) ? id : names.Figure(word) ?? 0;
    }

    int Figure(string word, int line)
    {
        if (int.TryParse(word, CultureInfo.InvariantCulture, out int id) || !outside.Contains(word) && figures.TryGetValue(word, out id))
            return id;
        if (names.Figure(word) is { } known)
            return known;
        output.Blame(source, line, $"nobody is called '{word}' here{Near.Hint(word, figures.Keys.Concat(names.Figures))}");
        return 0;
    }

    /// <summary>An instruction by its name, with operands in order or as "name=value".</summary>
    public void Write(string[] words, int line, Runner? other = null)
    {
        var by = other ?? runner;
        if (Instruction.Find(by, words[0]) is not { } instruction)
        {
            output.Blame(source, line, $"there is no instruction '{words[0]}'{Near.Hint(words[0], Instruction.Names(by))}");
            return;
        }
        var given = new Dictionary<Operand, string>();
        var open = new Queue<Operand>(instruction.Operands.Where(o => o.IsRequired).Concat(instruction.Operands.Where(o => !o.IsRequired)));
        foreach (string word in by == Runner.Puppet ? words[1..].SelectMany(w => places.GetValueOrDefault(w) ?? [w]) : words[1..])
        {
            int equals = word.StartsWith('"') ? -1 : word.IndexOf('=');
            var operand =
                equals < 0
                    ? open.FirstOrDefault(o => !given.ContainsKey(o))
                    : instruction.Operands.FirstOrDefault(o => o.Name == word[..equals]);
            if (operand is null)
                output.Blame(
                    source,
                    line,
                    equals < 0
                        ? $"'{words[0]}' has {instruction.Operands.Length} operands"
                        : $"'{words[0]}' has no operand '{word[..equals]}'{Near.Hint(word[..equals], instruction.Operands.Select(o => o.Name))}"
                );
            else
                given[operand] = equals < 0 ? word : word[(equals + 1)..];
        }
        var code = Add(instruction.Name, line, by);
        foreach (var operand in instruction.Operands)
        {
            if (given.TryGetValue(operand, out string? value) || (value = operand.Rest) != null)
                foreach (string one in operand.IsList ? value.Split(',', StringSplitOptions.RemoveEmptyEntries) : [value])
                    Put(code, operand, one.Trim('"'), line);
            else if (operand.IsRequired)
                output.Blame(source, line, $"'{words[0]}' needs '{operand.Name}'");
        }
        if (
            instruction.Name is "SetFlag" or "ResetFlag" or "FlipFlag" or "Calc" or "SetRandomValue"
            && code is { Texts: [var store, ..], Ints: [var index, ..] }
        )
            Warn(store, index, line);
    }

    void Put(Code code, Operand operand, string word, int line)
    {
        switch (operand.Kind)
        {
            case OperandKind.Label:
                Refer(code, word);
                break;
            case OperandKind.Real:
                if (!double.TryParse(word, CultureInfo.InvariantCulture, out double real))
                    output.Blame(source, line, $"{operand.Name} '{word}' is no number");
                code.Reals.Add(real);
                break;
            case OperandKind.Text:
                code.Texts.Add(operand.Name == "call" ? SystemCalls.Key(word) ?? Unknown(operand, word, SystemCalls.Names, line) : word);
                break;
            default:
                code.Ints.Add(Number(operand, word, line));
                break;
        }
    }

    int Number(Operand operand, string word, int line)
    {
        if (operand.Target == "entity")
            return Figure(word, line);
        if (operand.Target == "flag" && word != operand.Rest)
            return Flag(operand, word, line);
        if (int.TryParse(word, CultureInfo.InvariantCulture, out int number))
        {
            if (names.Wrong(operand.Target, number) is { } why)
                output.Blame(source, line, $"{operand.Name} {number}: {why}");
            return number;
        }
        if (Array.IndexOf(operand.Words, word) is >= 0 and var place)
            return place;
        if (operand.Target != "" && names.Row(operand.Target, word) is { } row)
            return row;
        Unknown(operand, word, operand.Words.Concat(operand.Target == "" ? [] : names.Rows(operand.Target)), line);
        return 0;
    }

    /// <summary>As tables count them, through all stores.</summary>
    int Flag(Operand operand, string word, int line)
    {
        const string store = "ScenarioFlag";
        if (names.Variable(word) is { } known && known.Store.StartsWith(store, StringComparison.Ordinal))
            return (int.Parse(known.Store[store.Length..], CultureInfo.InvariantCulture) - 1) * 256 + known.Index;
        Unknown(operand, word, names.Variables, line);
        return 0;
    }

    string Unknown(Operand operand, string word, IEnumerable<string> known, int line)
    {
        output.Blame(source, line, $"{operand.Name} '{word}' is unknown{Near.Hint(word, known)}");
        return word;
    }

    /// <summary>Nobody moves and nobody else comes to the front: the leader may look as he does on the map, ill or a frog.</summary>
    bool IsOnlyTalk =>
        runner == Runner.Main
        && tracks.Count == 0
        && !codes.Exists(c => c.Name.StartsWith("ChangeScript") || c.Texts.Exists(t => t.StartsWith("ChangePlayableCharacter")));

    /// <summary>Adds what figures do, and puts the addresses where labels stood.</summary>
    public void Finish()
    {
        options["KeepBadStatusVisual"] |= IsOnlyTalk;
        Add("Exit", 0);
        foreach (var (label, by, line, steps, walking) in tracks)
        {
            outside = walking;
            Mark(label, line);
            Add("Nop", line, by);
            foreach (string step in steps.SelectMany(Steps))
                Write(Words(step), line, by);
            Add("Exit", line, by);
        }
        foreach (var code in codes)
        foreach (var (place, label, isJump) in code.Labels)
            if (labels.TryGetValue(label, out int address))
                code.Ints[place] = isJump ? address - 1 : address;
            else
                output.Blame(source, code.Line, $"there is no label '{label}'{Near.Hint(label, labels.Keys)}");
    }

    /// <summary>Blanks part words, but not between quotes.</summary>
    public static string[] Words(string text) =>
        [.. System.Text.RegularExpressions.Regex.Matches(text, "[^\\s\"]*\"[^\"]*\"|\\S+").Select(m => m.Value)];

    public string Json()
    {
        static JsonArray List<T>(IEnumerable<T> values) => new([.. values.Select(v => JsonValue.Create(v))]);
        return new JsonObject
        {
            ["SystemFlag"] = new JsonObject(options.Select(o => KeyValuePair.Create<string, JsonNode?>(o.Key, o.Value ? 1 : 0))),
            ["Segments"] = new JsonArray(
                new JsonObject
                {
                    ["Label"] = "Main",
                    ["EntryPoint"] = 0,
                    ["Count"] = codes.Count,
                }
            ),
            ["ScriptLocal"] = List(locals),
            ["ScriptLocalValue"] = List(locals.Select(_ => 0)),
            ["Mnemonics"] = new JsonArray([
                .. codes.Select(c => new JsonObject
                {
                    ["label"] = $"{c.Line}",
                    ["mnemonic"] = c.Name,
                    ["operands"] = new JsonObject
                    {
                        ["iValues"] = List(c.Ints),
                        ["rValues"] = List(c.Reals),
                        ["sValues"] = List(c.Texts),
                    },
                    ["type"] = (int)c.Runner,
                }),
            ]),
            ["Animations"] = animations.DeepClone(),
        }.ToJsonString(new() { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping });
    }
}
