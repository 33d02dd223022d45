using System.Globalization;

namespace Engine;

/// <summary>
/// A controller file: its parameters in their order, then one line for each state, layer by layer. The format is told in
/// content/TEMPLATES.md.
/// </summary>
public sealed class Controller : IAsset
{
    internal enum Kind : byte
    {
        Trigger,
        Bool,
        Float,
    }

    internal readonly record struct Parameter(string Name, int Hash, Kind Kind, float Rest);

    internal sealed record Layer(string Name, List<State> States);

    internal readonly List<Parameter> Parameters = [];
    internal readonly List<Layer> Layers = [];
    internal readonly List<string> Targets = []; // nodes that tracks move, as paths from the animator's own

    public string Name => Path.GetFileNameWithoutExtension(Address);
    internal string Address { get; }

    /// <summary>What is wrong with the file, line by line; empty for a good one.</summary>
    public IReadOnlyList<string> Problems => problems;
    readonly List<string> problems = [];

    public Controller(string address, string text)
    {
        Address = address;
        var layer = new Layer("Base", []);
        var states = new List<(State State, Layer Layer, int Line)>();
        foreach (var line in TemplateText.Read(text))
            try
            {
                var w = line.Words;
                if (w[0] is "triggers" or "bools" or "floats")
                    AddParameters(w);
                else if (w[0] == "layer")
                    layer = new(w.Length > 1 ? w[1] : throw new FormatException("a layer needs a name"), []);
                else
                {
                    var state = new State(this, w, layer.Name);
                    if (!Layers.Contains(layer))
                        Layers.Add(layer);
                    layer.States.Add(state);
                    states.Add((state, layer, line.Number));
                }
            }
            catch (FormatException e)
            {
                problems.Add($"{address}:{line.Number}: {e.Message}");
            }
        foreach (var (state, own, number) in states)
            if (state.Link(own.States) is { } wrong)
                problems.Add($"{address}:{number}: there is no state '{wrong}'{NearName.Hint(wrong, own.States.Select(s => s.Name))}");
        foreach (string problem in problems)
            Log.Warn(problem);
    }

    /// <summary>In any layer, by its short name or as "layer.state".</summary>
    public bool HasState(string name) =>
        Animator.Hash(name) is var hash && Layers.Exists(l => l.States.Exists(s => s.Hash == hash || s.Path == hash));

    /// <summary>A parameter by name, by the hash of its name, or by its place in the file; -1 when there is none.</summary>
    internal int Find(string parameter) => Parameters.FindIndex(p => p.Name == parameter);

    internal int Find(int key)
    {
        if ((uint)key < (uint)Parameters.Count)
            return key;
        for (int i = 0; i < Parameters.Count; i++)
            if (Parameters[i].Hash == key)
                return i;
        return -1;
    }

    internal int TargetOf(string path)
    {
        if (Targets.IndexOf(path) is >= 0 and var known)
            return known;
        Targets.Add(path);
        return Targets.Count - 1;
    }

    internal static float Number(string s) =>
        float.TryParse(s, CultureInfo.InvariantCulture, out float f) ? f : throw new FormatException($"'{s}' is no number");

    void AddParameters(string[] words)
    {
        var kind = words[0] switch
        {
            "triggers" => Kind.Trigger,
            "bools" => Kind.Bool,
            _ => Kind.Float,
        };
        foreach (string word in words.Skip(1))
        {
            var (name, rest) = word.Split('=', 2) is [var n, var r]
                ? (
                    n,
                    r switch
                    {
                        "on" => 1,
                        "off" => 0,
                        _ => Number(r),
                    }
                )
                : (word, 0);
            Parameters.Add(new(name, Animator.Hash(name), kind, rest));
        }
    }
}
