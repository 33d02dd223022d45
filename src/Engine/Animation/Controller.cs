using System.Globalization;
namespace Engine;

/// <summary>A controller file: its parameters in their order, then one line for each state, layer by layer.</summary>
public sealed class Controller : IAsset
{
    internal enum Kind : byte { Trigger, Bool, Float }
    internal readonly record struct Parameter(string Name, Kind Kind, float Rest);
    internal readonly record struct Condition(int Parameter, bool Wanted);
    internal sealed record Track(string Target, string Member, string Keys);
    internal sealed record Event(float Time, string Operation, string Arguments);
    internal sealed record State(string Name, int Hash, int Path, float Length, bool Loops, bool InPhase, Condition[] On, string[] From, string Then, Track[] Tracks, Event[] Events);
    internal sealed record Layer(string Name, List<State> States);

    internal readonly List<Parameter> Parameters = [];
    internal readonly List<Layer> Layers = [];
    public string Name { get; }
    /// <summary>What the build check reports for this file.</summary>
    public List<string> Problems { get; } = [];

    public Controller(string name, string text)
    {
        Name = name;
        var layer = new Layer("Base", []);
        int number = 0;
        foreach (var l in text.Split('\n'))
        {
            number++;
            var w = l.Split(' ', StringSplitOptions.RemoveEmptyEntries).TakeWhile(x => x[0] != '#').Select(x => x.Trim()).Where(x => x != "").ToArray();
            if (w.Length == 0) continue;
            try
            {
                if (w[0] is "triggers" or "bools" or "floats") AddParameters(w);
                else if (w[0] == "layer") layer = new(w[1], []);
                else
                {
                    if (!Layers.Contains(layer)) Layers.Add(layer);
                    layer.States.Add(Read(w, layer.Name));
                }
            }
            catch (Exception e) when (e is FormatException or IndexOutOfRangeException) { Problems.Add($"{name}:{number}: {e.Message}"); }
        }
    }

    internal int Find(string parameter) => Parameters.FindIndex(p => p.Name == parameter);
    static float Number(string s) => float.Parse(s, CultureInfo.InvariantCulture);

    void AddParameters(string[] w)
    {
        var kind = w[0] switch { "triggers" => Kind.Trigger, "bools" => Kind.Bool, _ => Kind.Float };
        foreach (string p in w.Skip(1))
            Parameters.Add(p.Split('=') is [var name, var rest] ? new(name, kind, rest is "on" ? 1 : rest is "off" ? 0 : Number(rest)) : new(p, kind, 0));
    }

    State Read(string[] w, string layer)
    {
        var on = new List<Condition>();
        var from = new List<string>();
        var tracks = new List<Track>();
        var events = new List<Event>();
        string then = "", list = "";
        bool loops = false, inPhase = false;
        foreach (string x in w.Skip(2))
        {
            if (x is "on" or "from" or "then") list = x;
            else if (x == "loop") loops = true;
            else if (x == "sync") inPhase = true;
            else if (x.IndexOf('>') is > 0 and var cut)
            {
                var (operation, arguments) = x[(cut + 1)..].TrimEnd(')').Split('(', 2) is [var o, var a] ? (o, a) : (x[(cut + 1)..], "");
                events.Add(new(Number(x[..cut]), operation, arguments.Trim('"')));
            }
            else if (x.IndexOf('=') is > 0 and var equal)
            {
                int dot = x.LastIndexOf('.', equal);
                tracks.Add(new(dot < 0 ? "" : x[..dot], x[(dot + 1)..equal], x[(equal + 1)..]));
            }
            else if (list == "on") on.Add(Find(x.TrimStart('!')) is >= 0 and var p ? new(p, x[0] != '!') : throw new FormatException($"no parameter '{x}'"));
            else if (list == "from") from.Add(x);
            else if (list == "then") then = x;
            else throw new FormatException($"'{x}' is no part of a state");
        }
        return new(w[0], Animator.Hash(w[0]), Animator.Hash($"{layer}.{w[0]}"), Math.Max(Number(w[1]), 1e-4f), loops, inPhase, [.. on], [.. from], then, [.. tracks], [.. events]);
    }
}
