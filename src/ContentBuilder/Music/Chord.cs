namespace ContentBuilder.Music;

/// <summary>A chord name such as Bm7, Gm6 or E/D, as pitch classes: root, third, fifth, colour.</summary>
sealed record Chord(string Name, int Root, int[] Tones, int Bass)
{
    static readonly (string Suffix, int[] Steps)[] Kinds =
    [
        ("maj9", [0, 4, 7, 11, 2]),
        ("maj7", [0, 4, 7, 11]),
        ("m7b5", [0, 3, 6, 10]),
        ("add9", [0, 4, 7, 2]),
        ("madd9", [0, 3, 7, 2]),
        ("7sus4", [0, 5, 7, 10]),
        ("sus4", [0, 5, 7]),
        ("sus2", [0, 2, 7]),
        ("dim", [0, 3, 6]),
        ("m9", [0, 3, 7, 10, 2]),
        ("m7", [0, 3, 7, 10]),
        ("m6", [0, 3, 7, 9]),
        ("m", [0, 3, 7]),
        ("7", [0, 4, 7, 10]),
        ("6", [0, 4, 7, 9]),
        ("", [0, 4, 7]),
    ];

    public static Chord Parse(string name)
    {
        var halves = name.Split('/');
        var (root, used) = PitchClass(halves[0]);
        var kind = Kinds.FirstOrDefault(k => k.Suffix == halves[0][used..]);
        if (kind.Steps is null)
            throw new FormatException($"unknown chord '{name}'");
        var bass = halves.Length > 1 ? PitchClass(halves[1]).Value : root;
        return new Chord(name, root, [.. kind.Steps.Select(s => (root + s) % 12)], bass);
    }

    /// <summary>Reads a letter and its sharps or flats; answers the pitch class and the characters used.</summary>
    public static (int Value, int Used) PitchClass(string text)
    {
        var step = "c d ef g a b".IndexOf(char.ToLowerInvariant(text[0]));
        if (step < 0 || text[0] == ' ')
            throw new FormatException($"no note name in '{text}'");
        var used = 1;
        for (; used < text.Length && text[used] is '#' or 'b'; used++)
            step += text[used] == '#' ? 1 : -1;
        return ((step + 12) % 12, used);
    }

    /// <summary>
    /// Places the chord in a close position at or above <paramref name="low"/>, so that the voices move as little
    /// as possible from the chord before, and no two of them move in parallel fifths or octaves.
    /// </summary>
    public int[] Voice(int low, int voices, int[]? before)
    {
        // With fewer voices than tones the fifth goes first, then the root: the bass has it.
        var tones = Tones.ToList();
        if (tones.Count > voices)
            tones.RemoveAt(2);
        if (tones.Count > voices)
            tones.RemoveAt(0);
        tones = tones.Take(voices).ToList();

        int[]? best = null;
        var bestCost = double.MaxValue;
        for (var floor = low; floor < low + 12; floor++)
        {
            var placed = tones.Select(t => floor + ((t - floor) % 12 + 12) % 12).Order().ToList();
            while (placed.Count < voices)
                placed.Add(placed[placed.Count - tones.Count] + 12);
            var cost = before is null ? Math.Abs(placed[0] - low - 3) : Movement(before, placed) + 0.15 * Math.Abs(placed[0] - low - 3);
            // A semitone at the bottom of a chord growls.
            if (placed[1] - placed[0] == 1)
                cost += 4;
            if (cost < bestCost)
                (best, bestCost) = ([.. placed], cost);
        }
        return best!;
    }

    static double Movement(int[] before, List<int> now)
    {
        double cost = 0;
        for (var i = 0; i < now.Count; i++)
        {
            cost += Math.Abs(now[i] - before[i]);
            for (var j = 0; j < i; j++)
            {
                var interval = (now[i] - now[j]) % 12;
                if (interval is 0 or 7 && (before[i] - before[j]) % 12 == interval && now[i] != before[i])
                    cost += 3;
            }
        }
        return cost;
    }
}
