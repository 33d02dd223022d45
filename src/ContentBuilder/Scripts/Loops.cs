namespace ContentBuilder.Scripts;

/// <summary>Finds ways round in which no instruction takes time: the game would stand still.</summary>
static class Loops
{
    /// <summary>Instructions that are over at once, for certain.</summary>
    static readonly HashSet<string> quick =
    [
        "Nop",
        "Jump",
        "Call",
        "Return",
        "Calc",
        "Branch",
        "SetFlag",
        "ResetFlag",
        "FlipFlag",
        "SetRandomValue",
        "JumpBattleAI",
        "StartTable",
        "EndTable",
        "VariableAssign",
        "ValueCalc",
        "ModeSet",
        "ModeSetOnTurn",
        "ModeCount",
    ];

    public static IEnumerable<(int Line, string Text)> Find(IReadOnlyList<Code> codes)
    {
        var state = new byte[codes.Count + 1]; // 1 on the way, 2 done
        var found = new List<(int, string)>();
        for (int start = 0; start < codes.Count; start++)
            Walk(start);
        return found;

        void Walk(int at)
        {
            if (at >= codes.Count || state[at] != 0 || !(quick.Contains(codes[at].Name) || codes[at].Name.StartsWith("Is")))
                return;
            state[at] = 1;
            var code = codes[at];
            IEnumerable<int> next = code.Labels.Where(l => l.IsJump).Select(l => code.Ints[l.Place] + 1);
            if (code.Name is not ("Jump" or "JumpBattleAI" or "Return"))
                next = next.Append(at + 1);
            foreach (int to in next)
                if (to >= 0 && to < codes.Count && state[to] == 1)
                    found.Add((code.Line, "this goes round without a pause; a loop needs an instruction that takes time, like 'Blank'"));
                else
                    Walk(to);
            state[at] = 2;
        }
    }
}
