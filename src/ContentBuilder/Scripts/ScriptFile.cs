/*
 * Reads a scene into a tree of lines by their indent and turns that tree into instructions.
 * ScriptFile builds the tree, then walks it once to collect the texts that players read and to
 * give their lines a key. SceneWriter walks the same tree afterwards and puts those keys into the
 * messages and questions, so the file must be complete before it starts. Both try a line as speech
 * before they look for "ask", and must agree on what is spoken, or a message would have an empty
 * key.
 */
using System.Text.RegularExpressions;

namespace ContentBuilder.Scripts;

/// <summary>A line of a script with the deeper lines below it.</summary>
sealed record ScriptLine(int Number, int Indent, string Text, List<ScriptLine> Below)
{
    /// <summary>The key of the text that is spoken or chosen here.</summary>
    public string Key { get; set; } = "";
}

/// <summary>Something that players read, as it stands in a script or a map.</summary>
sealed record SpokenText(Source Source, int Line, string Key, string Speaker, string Text);

/// <summary>A scene as its writer sees it: one line a beat, deeper lines belong to the one above them.</summary>
sealed partial class ScriptFile
{
    /// <summary>"Bram: Sit down." or "Bram (top): Sit down."; without a name nobody is seen speaking.</summary>
    [GeneratedRegex(@"^(?<who>[\p{L}][\p{L}\w' -]{0,30}?)?(?: ?\((?<how>\w+)\))?: (?<text>.+)$")]
    private static partial Regex Talk();

    const string On = "map ";

    public Source Source { get; }

    /// <summary>"map saltmouth": where it plays, and whose figures it knows.</summary>
    public string? Map { get; }
    public List<ScriptLine> Lines { get; } = [];

    /// <summary>What is said; <see cref="MessageConverter"/> puts it into the languages.</summary>
    public List<SpokenText> Texts { get; } = [];

    public ScriptFile(Source source)
    {
        Source = source;
        // The chain of lines that the next one could belong to, the deepest on top.
        var open = new Stack<ScriptLine>();
        string[] written = source.Lines;
        for (int i = 0; i < written.Length; i++)
        {
            string text = written[i].Trim();
            // A remark needs a blank on both sides: "Bram: Sit. # softly" becomes "Bram: Sit.",
            // but "room #3" stays whole.
            if (text.IndexOf(" # ", StringComparison.Ordinal) is > 0 and var remark)
                text = text[..remark].TrimEnd();
            if (text is "" or "#" || text.StartsWith("# "))
                continue;
            // Counts only before the first line of the scene; later on "map ..." is an instruction
            // like others.
            if (Lines.Count == 0 && text.StartsWith(On, StringComparison.Ordinal))
            {
                Map = text[On.Length..];
                continue;
            }
            // The indent is counted in characters, so a tab is worth one blank.
            var line = new ScriptLine(i + 1, written[i].Length - written[i].TrimStart().Length, text, []);
            // Lines as deep or deeper can't be the parent. With indents 0, 4, 2 the third line
            // removes the second and becomes its sibling below the first.
            while (open.Count > 0 && open.Peek().Indent >= line.Indent)
                open.Pop();
            (open.Count > 0 ? open.Peek().Below : Lines).Add(line);
            open.Push(line);
        }
        // Only now, because a spoken line takes in the text of the lines below it.
        Find(Lines);
    }

    /// <summary>The parts of a spoken line; its deeper lines go on with it.</summary>
    public static (string Speaker, string How, string Text)? Spoken(ScriptLine line) =>
        Talk().Match(line.Text) is { Success: true } m
            ? (
                m.Groups["who"].Value,
                m.Groups["how"].Value,
                string.Join("\\n", line.Below.Select(l => l.Text).Prepend(m.Groups["text"].Value))
            )
            : null;

    /// <summary>
    /// Gives keys in the order of the walk. What stands below a spoken line is part of its text and
    /// isn't searched again.
    /// </summary>
    void Find(List<ScriptLine> lines)
    {
        foreach (var line in lines)
        {
            if (Spoken(line) is { } spoken)
                Add(line, spoken.Speaker, spoken.Text);
            else
            {
                // All answers get their keys before anything that follows from them: with two
                // answers and a reply below the first, the answers are 1 and 2 and the reply is 3.
                if (line.Text.Split(' ')[0] == "ask")
                    foreach (var choice in line.Below)
                        Add(choice, "", choice.Text);
                // Answers themselves are skipped here, since they have their key already and one
                // like "Yes: go" must not count as speech.
                foreach (var choice in line.Text.Split(' ')[0] == "ask" ? line.Below : [line])
                    Find(choice.Below);
            }
        }
    }

    void Add(ScriptLine line, string speaker, string text)
    {
        // The number is the text's position in the script, so a new text in the middle moves the
        // keys of those after it.
        line.Key = KeyOf(Source, $"{Texts.Count + 1}");
        Texts.Add(new(Source, line.Number, line.Key, speaker, text));
    }

    /// <summary>maps/town/ferry.script gives TOWN_FERRY_1.</summary>
    public static string KeyOf(Source source, string end)
    {
        string[] place = source.Place.Split('/');
        // Takes at most the last two parts of the place; a script that lies directly in the
        // content folder has only one, and intro.script gives INTRO_1.
        return string.Join('_', [.. place[^Math.Min(2, place.Length)..], end]).ToUpperInvariant().Replace(' ', '_').Replace('-', '_');
    }
}

/// <summary>Turns the lines of a scene into instructions.</summary>
sealed partial class SceneWriter(ScriptFile file, Assembler code, Output output)
{
    /// <summary>
    /// "=" is the comparison here. As an assignment it becomes "←", which Write puts in itself.
    /// </summary>
    static readonly Dictionary<string, string> signs = new()
    {
        ["="] = "＝",
        ["!="] = "≠",
        [">"] = "＞",
        [">="] = "≧",
        ["<"] = "＜",
        ["<="] = "≦",
        ["+="] = "＋",
        ["-="] = "－",
        ["*="] = "×",
        ["/="] = "÷",
        ["%="] = "％",
    };
    /// <summary>
    /// Needed because a condition is written as a jump past its lines when it does not hold.
    /// </summary>
    static readonly Dictionary<string, string> opposites = new()
    {
        ["="] = "!=",
        ["!="] = "=",
        [">"] = "<=",
        ["<="] = ">",
        ["<"] = ">=",
        [">="] = "<",
    };
    static readonly string[] places = ["top", "middle", "bottom", "free"];
    const int Free = 3,
        Rather = 4; // above; then below: "talk top" gives way where it would hide who speaks

    /// <summary>
    /// Single blanks must part the three pieces, as in "gold -= 5"; the right side is a name or a
    /// number.
    /// </summary>
    [GeneratedRegex(@"^(\w+) ([-+*/%]?=) (\w+|-\d+)$")]
    private static partial Regex Sum();

    /// <summary>
    /// Choose reads the groups by number: 1 is "not", 2 the variable, 3 the sign, 4 the value. The
    /// last two are missing in "if paid".
    /// </summary>
    [GeneratedRegex(@"^if (not )?(\w+)(?: (=|!=|<=?|>=?) (\w+|-\d+))?$")]
    private static partial Regex If();

    int usualPlace = Free; // of texts: where they hide nobody, until "talk top" or the like
    int busy; // tracks on which figures still act

    public void Write()
    {
        code.Add("Nop", 0);
        Write(file.Lines);
        code.Finish();
    }

    /// <summary>
    /// The first case that fits wins. Speech, labels, "if" and "ask" use the lines below them and
    /// leave early; whatever gets past them must have none.
    /// </summary>
    void Write(List<ScriptLine> lines)
    {
        for (int i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            string[] words = Assembler.Words(line.Text);
            // Only resets the tracks; the line itself still goes on to the end of the chain as an
            // instruction.
            if (words[0] == "FinishPuppet")
                busy = 0;
            if (line.Text.StartsWith('@') || line.Text.StartsWith("~@"))
            {
                // Act may take several lines and returns the last one, from which the loop goes
                // on.
                i = Act(lines, i);
                continue;
            }
            if (ScriptFile.Spoken(line) is { } spoken)
            {
                Say(line, spoken.Speaker, spoken.How);
                continue;
            }
            if (words is [[.. var label, ':']])
            {
                code.Mark(label, line.Number);
                Write(line.Below);
                continue;
            }
            if (If().Match(line.Text) is { Success: true } test)
            {
                // Only an "else" right after, at the same depth, belongs to the condition. Moving
                // i past it keeps it from being written as an instruction.
                var otherwise = i + 1 < lines.Count && lines[i + 1].Text == "else" ? lines[++i] : null;
                Choose(line, test, otherwise);
                continue;
            }
            if (words[0] == "ask")
            {
                Ask(line, words);
                continue;
            }
            if (line.Below.Count > 0)
                output.Blame(file.Source, line.Below[0].Number, "this line is too deep: nothing can stand below the line above it");
            if (Sum().Match(line.Text) is { Success: true } sum)
                code.Reckon(
                    sum.Groups[1].Value,
                    sum.Groups[2].Value == "=" ? "←" : signs[sum.Groups[2].Value],
                    sum.Groups[3].Value,
                    line.Number
                );
            else if (words is ["goto", var to])
                code.Jump(to, line.Number);
            else if (words is ["set" or "clear", var flag])
                code.Set(flag, words[0] == "set", line.Number);
            else if (words is ["talk", var place] && Array.IndexOf(places, place) is >= 0 and var usual)
                usualPlace = place switch
                {
                    "top" => Rather,
                    "bottom" => Rather + 1,
                    _ => usual,
                };
            else if (words is ["local", .. var names])
                code.AddLocals(names);
            else if (words is ["option", .. var options])
                code.SetOptions(options, line.Number);
            else if (words is ["animation", .. var animation])
                code.AddAnimation(animation, line.Number);
            else
                code.Write(words, line.Number);
        }
    }

    /// <summary>The game carries out `Msg` in script/Messages.cs.</summary>
    void Say(ScriptLine line, string speaker, string how)
    {
        // A place in brackets is taken exactly, so "(top)" is 0, while "talk top" has set
        // usualPlace to 4, the one that gives way.
        int place = how == "" ? usualPlace : Array.IndexOf(places, how);
        if (place < 0)
            output.Blame(file.Source, line.Number, $"a text can stand at the {string.Join(", ", places)}, not '{how}'");
        var message = code.Add("Msg", line.Number);
        message.Texts.Add(line.Key);
        message.Ints.AddRange([0, place, 0, code.Speaker(speaker)]);
        message.Reals.Add(0);
    }

    /// <summary>The lines below are the answers; below each stands what follows from it.</summary>
    void Ask(ScriptLine line, string[] words)
    {
        if (line.Below.Count is 0 or > 6)
            output.Blame(file.Source, line.Number, $"there can be one to six answers, not {line.Below.Count}");
        var select = code.Add("Select", line.Number);
        // There are always six texts; slots without an answer stay empty.
        select.Texts.AddRange(Enumerable.Range(0, 6).Select(n => line.Below.ElementAtOrDefault(n)?.Key ?? ""));
        bool leavesIt = line.Below.Count > 1 && line.Below[^1].Below is [.., { Text: "Nop" or "Exit" }]; // who goes back means that
        // Writers count answers from 1 and the instruction from 0: "ask 2" gives 1, a plain "ask"
        // gives 0.
        select.Ints.AddRange([0, leavesIt ? 1 : 0, words is [_, var first] && int.TryParse(first, out int number) ? number - 1 : 0]);
        string end = code.NewLabel();
        for (int n = 0; n < line.Below.Count; n++)
        {
            string next = code.NewLabel();
            // Each answer is tested in turn. If the second is chosen, "answer" is 1: the first
            // test jumps to its next label, the second doesn't, so its lines run and then jump to
            // the end.
            code.Reckon("answer", "≠", $"{n}", line.Below[n].Number, next);
            Write(line.Below[n].Below);
            code.Jump(end, line.Below[n].Number);
            code.Mark(next, line.Number);
        }
        code.Mark(end, line.Number);
    }

    void Choose(ScriptLine line, Match test, ScriptLine? otherwise)
    {
        // A bare "if paid" means "paid != 0".
        string sign = test.Groups[3].Success ? test.Groups[3].Value : "!=",
            value = test.Groups[4].Success ? test.Groups[4].Value : "0";
        string skip = code.NewLabel(),
            end = code.NewLabel();
        // Jumps when the lines are not to run: "if gold >= 5" skips on "<". With "not" the sign
        // stays as written, because the two reversals cancel out.
        code.Reckon(test.Groups[2].Value, signs[test.Groups[1].Success ? sign : opposites[sign]], value, line.Number, skip);
        Write(line.Below);
        // Keeps the lines of the "if" from running on into those of the "else".
        if (otherwise != null)
            code.Jump(end, otherwise.Number);
        code.Mark(skip, line.Number);
        if (otherwise != null)
            Write(otherwise.Below);
        code.Mark(end, line.Number);
    }

    /// <summary>
    /// "@bram Move west 3, LookAt south"; lines that begin with "&amp;" happen at the same time. With "~" before it the scene goes on
    /// meanwhile.
    /// </summary>
    int Act(List<ScriptLine> lines, int first)
    {
        int last = first;
        while (last + 1 < lines.Count && lines[last + 1].Text.StartsWith('&'))
            last++;
        var figures = lines[first..(last + 1)].ConvertAll(l => (l, words: l.Text.TrimStart('~', '&', ' ', '@').Split(' ', 2)));
        foreach (var (line, words) in figures)
            if (words.Length < 2)
                output.Blame(file.Source, line.Number, $"what does '{words[0]}' do?");
        code.Act(figures.ConvertAll(f => (f.words[0], f.words[^1].Split(", "), f.l.Number)), lines[first].Text[0] == '~', ref busy);
        return last;
    }
}
