/*
 * Turns the counts of a trial into text for the menu: first the share of each chosen ability, then
 * the script line by line, coloured by what happened there. Write joins instructions to written
 * lines through their labels, and Line picks colour and remark for one of them. Nothing is kept
 * between calls. Source and trial must come from the same program, as trial.Lines[i] is read as
 * the record of source.Program[i].
 */
using System.Text;
using Vorn.Debugs;

namespace Vorn.Battle.AI;

/// <summary>Writes a script down again with what came of each line: which decided, which tests held, and where nobody ever came.</summary>
static class BattleAiLogController
{
    const int longest = 76;
    const string decided = "#ffe27a",
        passed = "#e8e8e8",
        unseen = "#6f7a96",
        sign = "#43deff",
        fault = "#ff7a5c";

    public static string Write(ScriptSource source, MindTrial trial)
    {
        var text = new StringBuilder();
        foreach (var (id, count) in trial.Abilities)
            text.Append($"{Share(count, trial.Abilities.Values.Sum()), 5}  {RowNames.Ability(id, source.NameOf(id))}\n");
        if (trial.Abilities.Count == 0)
            text.Append("It does nothing.\n");
        text.Append($"\n<color={sign}>{source.Name}</color>\n");
        // A label holds the number of the written line, counted from 1, and several instructions
        // may share one. A label that is no number becomes 0, which no written line has. Lines
        // without instructions find an empty group and stay unseen.
        var lines = source
            .Program.Select((m, i) => (Line: int.TryParse(m.label, out int line) ? line : 0, What: trial.Lines[i], m.mnemonic))
            .ToLookup(l => l.Line);
        // Without the written script the instructions stand in for its lines, numbered from 0 like
        // their addresses.
        if (source.Lines.Length == 0)
            for (int i = 0; i < source.Program.Length; i++)
                Line(text, i, source.Program[i].mnemonic, [(source.Program[i].mnemonic, trial.Lines[i])], trial.Turns);
        for (int i = 0; i < source.Lines.Length; i++)
            Line(text, i + 1, source.Lines[i], [.. lines[i + 1].Select(l => (l.mnemonic, l.What))], trial.Turns);
        return text.ToString();
    }

    static void Line(StringBuilder text, int number, string written, (string Mnemonic, MindTrial.Line What)[] instructions, int turns)
    {
        // A passed instruction colours the line only while it is unseen; a decision or a fault
        // replaces colour and remark, so among those the last one wins.
        string color = unseen,
            told = "";
        foreach (var (mnemonic, what) in instructions)
        {
            if (what.Passed > 0 && color == unseen)
                color = passed;
            if (what.Decided > 0)
                (color, told) = (decided, $"{Share(what.Decided, turns)}");
            else if (what.Fault != "")
                (color, told) = (fault, what.Fault);
            else if (what.Passed > 0 && IsTest(mnemonic))
                told = Answer(what);
        }
        text.Append($"<color={color}>{number, 3}  {Fold(written)}</color>");
        if (told != "")
            text.Append($"   <color={sign}>{told}</color>");
        text.Append('\n');
    }

    /// <summary>How a test came out, and what it looked at.</summary>
    static string Answer(MindTrial.Line test)
    {
        // A jump counts as yes: 15 jumps in 60 passes give "yes in 25 %". Line asks only for tests
        // that were passed, so the divisor is not 0.
        string answer = $"yes in {Share(test.Jumped, test.Passed)}";
        if (test.Jumped == 0)
            answer = "no";
        else if (test.Jumped == test.Passed)
            answer = "yes";
        return test.Seen == "" ? answer : $"{answer}, {test.Seen}";
    }

    /// <summary>A long remark goes on below: in one line it would make all the rest small.</summary>
    static string Fold(string written)
    {
        if (written.Length <= longest)
            return written;
        var text = new StringBuilder();
        int width = 0;
        foreach (string word in written.Split(' '))
        {
            // Each word counts with its space. At width 70 a word of 7 letters makes 78, so it
            // goes below and the width starts again at 8.
            width += word.Length + 1;
            if (width > longest)
                (width, _) = (word.Length + 1, text.Append("\n        "));
            text.Append(word).Append(' ');
        }
        return text.ToString();
    }

    static bool IsTest(string mnemonic) => mnemonic.StartsWith("Is") || mnemonic.EndsWith("Jump");

    static string Share(int count, int all) => $"{100.0 * count / all:0.#} %";
}
