namespace Engine;

/// <summary>One line of a controller: when it is entered, what its clip shows and calls, and what follows.</summary>
sealed class State
{
    readonly record struct Condition(int Parameter, bool Wanted);

    /// <summary>A call at a part of the clip.</summary>
    internal readonly record struct Cue(float Time, string Operation, TemplateValue Arguments);

    readonly List<Condition> on = [];
    readonly List<string> from = [];
    readonly string then = "";

    internal string Name { get; }
    internal int Hash { get; }
    internal int Path { get; }
    internal float Length { get; }
    internal bool Loops { get; }

    /// <summary>Plays as if it had begun with the clock.</summary>
    internal bool InPhase { get; }

    /// <summary>The float parameter that it runs as fast as; -1 for none.</summary>
    internal int Pace { get; } = -1;
    internal State? Then { get; private set; }
    internal List<Track> Tracks { get; } = [];
    internal List<Cue> Cues { get; } = [];

    internal State(Controller file, string[] words, string layer)
    {
        Name = words[0];
        Hash = Animator.Hash(Name);
        Path = Animator.Hash($"{layer}.{Name}");
        Length =
            words.Length > 1
                ? Math.Max(Controller.Number(words[1]), 1e-4f)
                : throw new FormatException($"the state '{Name}' has no length");
        string list = "";
        foreach (string w in words.Skip(2))
        {
            if (w is "on" or "from" or "then" or "pace")
                list = w;
            else if (w == "loop")
                Loops = true;
            else if (w == "sync")
                InPhase = true;
            else if (
                w.IndexOf('>') is > 0 and var cut
                && float.TryParse(w.AsSpan(0, cut), System.Globalization.CultureInfo.InvariantCulture, out float time)
            )
            {
                var call = w[(cut + 1)..].Split('(', 2);
                Cues.Add(new(time, call[0], new() { Text = call.Length > 1 ? TemplateText.Plain(call[1][..^1]) : "" }));
            }
            else if (w.IndexOf('=') is > 0 and var equal)
                Tracks.Add(new(file, w[..equal], w[(equal + 1)..]));
            else if (list == "on")
                on.Add(new(ParameterOf(file, w.TrimStart('!')), w[0] != '!'));
            else if (list == "pace")
                Pace = ParameterOf(file, w);
            else if (list == "from")
                from.Add(w);
            else if (list == "then")
                then = w;
            else
                throw new FormatException($"'{w}' is no word of a state");
        }
        Cues.Sort((a, b) => a.Time.CompareTo(b.Time));
    }

    static int ParameterOf(Controller file, string name) =>
        file.Find(name) is >= 0 and var i
            ? i
            : throw new FormatException($"there is no parameter '{name}'{NearName.Hint(name, file.Parameters.Select(p => p.Name))}");

    /// <summary>Finds the states that it names among those of its layer; gives the name of one that is missing.</summary>
    internal string? Link(List<State> states)
    {
        Then = states.Find(s => s.Name == then);
        return then != "" && Then is null ? then : from.Find(f => !states.Exists(s => s.Name == f));
    }

    /// <summary>Whether the parameters lead here from a state.</summary>
    internal bool IsWanted(State now, float[] values)
    {
        if (on.Count == 0 || from.Count > 0 && !from.Contains(now.Name))
            return false;
        foreach (var c in on)
            if (values[c.Parameter] > 0 != c.Wanted)
                return false;
        return true;
    }

    /// <summary>Takes its triggers back.</summary>
    internal void Use(Controller file, float[] values)
    {
        foreach (var c in on)
            if (file.Parameters[c.Parameter].Kind == Controller.Kind.Trigger)
                values[c.Parameter] = 0;
    }
}
