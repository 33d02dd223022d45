namespace Engine;

/// <summary>A program for the graphics card with the values that it reads. A broken one draws in magenta.</summary>
public sealed class Shader : IAsset
{
    static readonly Dictionary<string, Shader> all = [];

    readonly ShaderText? text;
    readonly ShaderValue[] values = [];
    readonly short[] byProp = []; // 0: not there
    readonly Dictionary<uint, ShaderProgram> programs = []; // by the switches that are on

    readonly string? address; // in the asset tree

    /// <summary>From the text of a shader file; see content/SHADERS.md. Files that it includes are looked for beside it.</summary>
    internal Shader(string name, string? source, string? address = null)
    {
        (Name, this.address) = (name, address);
        if (source != null)
            try
            {
                text = new(name, source, file => Embedded(file) ?? Read(file));
                Name = text.Name ?? name;
                Queue = text.Queue;
                values = [.. text.Values];
                byProp = new short[values.Length == 0 ? 0 : values.Max(v => v.Name.Id) + 1];
                for (int i = 0; i < values.Length; i++)
                    byProp[values[i].Name.Id] = (short)(i + 1);
                Textures = [.. values.Where(v => v.Kind == ValueKind.Texture)];
                Rest = new float[text.Size];
                foreach (var v in values)
                    v.Rest.CopyTo(Rest, v.Place);
                Settings =
                [
                    Setting(text.Blend, 0),
                    Setting(text.Blend, 1),
                    Setting(text.Depth, 0),
                    Setting(text.Depth, 1),
                    Setting(text.Stencil, 0),
                    Setting(text.Stencil, 1),
                ];
            }
            catch (Exception e) when (e is FormatException or OverflowException or IndexOutOfRangeException)
            {
                text = null;
                Log.Error($"The shader {Name} is broken: {e.Message}");
            }
        Plain = new(this);
    }

    public string Name { get; }

    /// <summary>When it draws among others, unless a material says otherwise.</summary>
    public int Queue { get; } = 3000;

    /// <summary>
    /// Time as shaders see it, in seconds; what moves by itself moves with it. It follows the scaled clock unless the game sets it each
    /// frame.
    /// </summary>
    public static double? Time { get; set; }

    /// <summary>
    /// By its name, or the last part of it: one of the engine's own, or a file of the asset tree. One that is missing is logged and draws
    /// in magenta.
    /// </summary>
    public static Shader Named(string name)
    {
        if (all.TryGetValue(name, out var known))
            return known;
        if (Embedded(name + ".shader") is { } own)
            return all[name] = new(name, own);
        string last = name[(name.LastIndexOf('/') + 1)..],
            address = $"shaders/{last}.shader";
        if (!Assets.Exists(address))
            foreach (string group in Assets.Table.Groups)
                if (Assets.Table.Find(group, last) is { } other && other.EndsWith(".shader"))
                    address = other;
        return all[name] = Assets.Get<Shader>(address) ?? new(name, null);
    }

    /// <summary>Names of what can be switched on and off; each choice is a program of its own.</summary>
    public IEnumerable<string> Switches => values.Where(v => v.Kind == ValueKind.Switch).Select(v => v.Name.ToString());

    internal Material Plain { get; }
    internal float[] Rest { get; } = new float[4];
    internal ShaderValue[] Textures { get; } = [];

    /// <summary>Blend factors, depth writing and test, stencil number and use: fixed numbers, or places of values.</summary>
    internal (int Fixed, int Place)[] Settings { get; } = [(5, -1), (10, -1), (0, -1), (4, -1), (0, -1), (0, -1)];

    internal ref readonly ShaderValue Find(Prop p)
    {
        int i = p.Id < byProp.Length ? byProp[p.Id] : 0;
        return ref i == 0 ? ref nothing : ref values[i - 1];
    }

    static readonly ShaderValue nothing;
    internal ReadOnlySpan<ShaderValue> Values => values;

    /// <summary>Makes the program for these switches now: the card takes longer for it than a frame has.</summary>
    public void Prepare(params ReadOnlySpan<Prop> on)
    {
        uint switches = 0;
        foreach (var name in on)
            if (Find(name) is { Kind: ValueKind.Switch } v)
                switches |= 1u << v.Number;
        if (Card.Gl != null)
            Program(switches);
    }

    internal ShaderProgram Program(uint switches)
    {
        if (programs.TryGetValue(switches, out var program))
            return program;
        return programs[switches] = ShaderProgram.Make(Name, text, switches);
    }

    (int Fixed, int Place) Setting(string[] words, int i)
    {
        if (i >= words.Length)
            return (0, -1);
        if (int.TryParse(words[i], out int number))
            return (number, -1);
        if (words[i] is "test" or "mark")
            return (words[i] == "test" ? (int)StencilUse.Test : (int)StencilUse.Mark, -1);
        return Find(words[i]) is { Kind: ValueKind.Float or ValueKind.Int or ValueKind.Bool } v
            ? (0, v.Place)
            : throw new FormatException($"'{words[i]}' is no number that it declares");
    }

    /// <summary>Programs belong to a host, and shaders of the asset tree may be others there.</summary>
    internal static void Forget()
    {
        foreach (var s in all.Values)
            s.programs.Clear();
        foreach (string name in all.Keys.ToArray())
            if (Embedded(name + ".shader") is null)
                all.Remove(name);
    }

    internal static string? Embedded(string file)
    {
        using var stream = typeof(Shader).Assembly.GetManifestResourceStream(file);
        return stream is null ? null : new StreamReader(stream).ReadToEnd();
    }

    /// <summary>From its folder, or the nearest one above that has the file.</summary>
    string? Read(string file)
    {
        for (string? folder = address; !string.IsNullOrEmpty(folder); )
        {
            folder = Path.GetDirectoryName(folder) ?? "";
            string path = Path.Combine(Assets.Folder, folder, file);
            if (File.Exists(path))
                return File.ReadAllText(path);
        }
        return null;
    }

    /// <summary>While developing: a file of the asset tree has this text from now on, and all that draws with it shows that.</summary>
    internal static void Renew(string address, string source)
    {
        string path = Path.Combine(Assets.Folder, address);
        if (!File.Exists(path))
            return;
        File.WriteAllText(path, source);
        foreach (var old in all.Values.Distinct().ToArray())
        {
            if (old.address is null || old.address != address && old.text?.Includes(address) != true)
                continue;
            var now = new Shader(
                Path.GetFileNameWithoutExtension(old.address),
                File.ReadAllText(Path.Combine(Assets.Folder, old.address)),
                old.address
            );
            Assets.Put(old.address, now);
            foreach (var (name, shader) in all.ToArray())
                if (shader == old)
                    all[name] = now;
            foreach (var root in World.Roots())
            {
                foreach (var r in root.Gather<Renderer>(asleep: true))
                    if (r.Look.Shader == old)
                        r.Material.Use(now);
                foreach (var g in root.Gather<Graphic>(asleep: true))
                    if (g.Material?.Shader == old)
                        g.Material.Use(now);
            }
            Log.Info($"{old.address} is shown as it was saved");
        }
    }
}
