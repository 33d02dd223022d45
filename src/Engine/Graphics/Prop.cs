namespace Engine;

/// <summary>The name of a shader value as a number. Keep it in a static field; a plain text works too and costs one lookup.</summary>
public readonly record struct Prop(int Id)
{
    static readonly Dictionary<string, int> ids = [];
    static readonly List<string> names = [];

    public static implicit operator Prop(string name)
    {
        lock (ids)
        {
            if (ids.TryGetValue(name, out int id))
                return new(id);
            names.Add(name);
            return new(ids[name] = names.Count - 1);
        }
    }

    public override string ToString() => names[Id];
}
