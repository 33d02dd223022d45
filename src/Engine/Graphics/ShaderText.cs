using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>What a value of a shader is; textures carry the part of them that is shown, switches choose between programs.</summary>
enum ValueKind : byte
{
    /// <summary>
    /// Declare's mark for a type it does not know, which it answers with an exception.
    /// </summary>
    None,
    Float,
    Int,
    Bool,
    Vec2,
    Vec3,
    Vec4,
    Texture,
    /// <summary>
    /// Takes no floats: its Place is 0 and its Rest is empty.
    /// </summary>
    Switch,
}

/// <summary>A value that a shader declares: where it lies in a material's run of floats, and for textures and switches also its number.</summary>
readonly record struct ShaderValue(Prop Name, ValueKind Kind, int Place, int Number, float[] Rest, Texture? Missing = null);

/// <summary>
/// A shader file taken apart. It is GLSL with values declared as uniforms that have rest values, and with these lines:
/// #pragma name, queue, blend, depth, stencil, switches, vertex, pixel; #include "file". See content/SHADERS.md.
/// </summary>
sealed class ShaderText
{
    /// <summary>
    /// shared goes into both programs, except where Write leaves it out of the vertex one; names
    /// holds the definitions made by Declare.
    /// </summary>
    readonly StringBuilder shared = new(),
        vertex = new(),
        pixel = new(),
        names = new();
    /// <summary>
    /// The index of a file is its source number in the #line directives, so a message starting with
    /// "1:12" is about files[1].
    /// </summary>
    readonly List<string> files = [];
    StringBuilder part;
    /// <summary>
    /// used is the next free float of the run; textures and switches count separately, and each
    /// gives the next Number of its kind.
    /// </summary>
    int used,
        textures,
        switches;

    internal List<ShaderValue> Values { get; } = [];
    internal string? Name { get; private set; }
    internal int Queue { get; private set; } = 3000;
    internal string[] Blend { get; private set; } = ["5", "10"];
    internal string[] Depth { get; private set; } = ["0", "4"];
    internal string[] Stencil { get; private set; } = [];

    /// <summary>Floats in a run, always whole groups of four.</summary>
    internal int Size => Math.Max(4, used + 3 & ~3);

    internal ShaderText(string name, string text, Func<string, string?> include)
    {
        part = shared;
        Read(name, text, include);
    }

    void Read(string name, string text, Func<string, string?> include)
    {
        int file = files.Count,
            number = 0;
        // Listed before its lines are read, so files that include each other do not recurse
        // forever.
        files.Add(name);
        part.Append($"#line 1 {file}\n");
        foreach (var whole in text.AsSpan().EnumerateLines())
        {
            number++;
            string line = whole.Trim().ToString();
            if (line.StartsWith("#pragma "))
                Setting(line.Split((char[])[' ', '\t'], StringSplitOptions.RemoveEmptyEntries), number, file);
            else if (line.StartsWith("#include"))
            {
                string other = line[8..].Trim(' ', '"', ';');
                if (include(other) is not { } found)
                    throw new FormatException($"{name}:{number}: there is no '{other}'");
                // Only the file name counts, not the folder: "a/noise.glsl" and "b/noise.glsl" are
                // the same, and the second is not read.
                if (!files.Exists(f => Path.GetFileName(f) == Path.GetFileName(other)))
                    Read(other, found, include);
                // The included text has changed the card's count of lines and files, so this sets
                // it back to the line after the include.
                part.Append($"#line {number + 1} {file}\n");
            }
            else if (line.StartsWith("uniform "))
            {
                try
                {
                    Declare(line);
                }
                catch (FormatException e)
                {
                    // Declare and its helpers do not know where they are, so the file and line are
                    // added here.
                    throw new FormatException($"{name}:{number}: {e.Message}");
                }
                // An empty line replaces the declaration and keeps the line numbers in step.
                part.Append('\n');
            }
            else
                part.Append(whole).Append('\n');
        }
    }

    void Setting(string[] words, int line, int file)
    {
        var rest = words[2..];
        switch (words[1])
        {
            case "name":
                Name = rest[0];
                break;
            case "queue":
                Queue = int.Parse(rest[0], CultureInfo.InvariantCulture);
                break;
            case "blend":
                Blend = rest;
                break;
            case "depth":
                Depth = rest;
                break;
            case "stencil":
                Stencil = rest;
                break;
            case "switches":
                // Number is the switch's bit in the mask given to Write: the second switch has
                // number 1 and is on when the mask contains 2.
                foreach (string s in rest)
                    Values.Add(new(s, ValueKind.Switch, 0, switches++, []));
                break;
            case "vertex" or "pixel":
                part = words[1] == "vertex" ? vertex : pixel;
                part.Append($"#line {line} {file}\n");
                break;
            default:
                throw new FormatException($"{files[file]}:{line}: nobody knows '#pragma {words[1]}'");
        }
        part.Append('\n');
    }

    /// <summary>uniform vec4 _Color = vec4(1, .5, 0, 1);  One number stands for all.</summary>
    void Declare(string line)
    {
        string head = line.Split("//")[0].TrimEnd(' ', ';'),
            value = "";
        if (head.IndexOf('=') is > 0 and var cut)
            (head, value) = (head[..cut], head[(cut + 1)..].Trim());
        // Splitting at brackets makes an array's length the fourth word: "uniform float _W[8]"
        // gives uniform, float, _W, 8.
        var words = head.Split((char[])[' ', '[', ']'], StringSplitOptions.RemoveEmptyEntries);
        var kind = words is [_, var type, _, ..]
            ? type switch
            {
                "float" => ValueKind.Float,
                "int" => ValueKind.Int,
                "bool" => ValueKind.Bool,
                "sampler2D" => ValueKind.Texture,
                "vec2" => ValueKind.Vec2,
                "vec3" => ValueKind.Vec3,
                "vec4" => ValueKind.Vec4,
                _ => ValueKind.None,
            }
            : ValueKind.None;
        if (kind == ValueKind.None)
            throw new FormatException($"'{line}' declares no value");
        string name = words[2];
        // The first declaration wins; the type and rest value of a later one are not looked at.
        if (Values.Exists(v => v.Name == name))
            return; // shared by several files
        int width = kind switch
        {
            ValueKind.Vec2 => 2,
            ValueKind.Vec3 => 3,
            ValueKind.Vec4 or ValueKind.Texture => 4,
            _ => 1,
        };
        int count = words.Length > 3 ? int.Parse(words[3], CultureInfo.InvariantCulture) : 1;
        // A vec2 starts at an even place, vec3 and vec4 at a multiple of four. After a float at 0,
        // a vec2 goes to 2 and a following vec3 to 4; the next float fills place 7. Access relies
        // on this.
        while (used % (width == 3 ? 4 : width) != 0)
            used++; // no vector lies across two groups of four
        var rest = new float[width * count];
        // A texture rests at (0, 0, 1, 1), and its value names a built-in texture instead of
        // numbers. Others without a value rest at zero.
        if (kind == ValueKind.Texture)
            (rest[2], rest[3]) = (1, 1);
        else if (value != "")
            Numbers(value, rest);
        Values.Add(kind == ValueKind.Texture ? new(name, kind, used, textures++, rest, Stand(value)) : new(name, kind, used, 0, rest));
        // Arrays are read as name(i), not name[i], and i counts floats, also in an array of
        // vectors.
        names.Append(
            kind == ValueKind.Texture ? $"uniform sampler2D {name};\n#define {name}Part {Access(ValueKind.Vec4, used)}\n"
            : count > 1 ? $"#define {name}(i) g_value({used} + i)\n"
            : $"#define {name} {Access(kind, used)}\n"
        );
        used += rest.Length;
    }

    static Texture Stand(string name) =>
        name switch
        {
            "" or "black" => Texture.Black,
            "white" => Texture.White,
            "gray" => Texture.Gray,
            "bump" => Texture.Bump,
            _ => throw new FormatException($"'{name}' is no built-in texture"),
        };

    static void Numbers(string text, float[] into)
    {
        // Without a parenthesis IndexOf gives -1, so the text is taken from its start.
        var parts = text[(text.IndexOf('(') + 1)..].Split((char[])[',', ' ', ')', '{', '}'], StringSplitOptions.RemoveEmptyEntries);
        for (int i = 0; i < into.Length; i++)
        {
            // When numbers run out the last one repeats: "vec3(1, 2)" gives 1, 2, 2.
            string part = parts[parts.Length == 1 ? 0 : Math.Min(i, parts.Length - 1)];
            into[i] = part switch
            {
                "true" => 1,
                "false" => 0,
                _ => float.Parse(part.TrimEnd('f'), CultureInfo.InvariantCulture),
            };
        }
    }

    static string Access(ValueKind kind, int place)
    {
        // Place 6 lies in group 1 at letter z, so a float there becomes g_values(1).z and a vec2
        // g_values(1).zw.
        string group = $"g_values({place / 4})",
            letter = "xyzw"[(place % 4)..][..1];
        return kind switch
        {
            ValueKind.Int => $"int({group}.{letter})",
            ValueKind.Bool => $"({group}.{letter} != 0.)",
            ValueKind.Vec2 => $"{group}.{(place % 4 == 0 ? "xy" : "zw")}",
            ValueKind.Vec3 => $"{group}.xyz",
            ValueKind.Vec4 => group,
            _ => $"{group}.{letter}",
        };
    }

    /// <summary>The whole text of one of the two programs, for a choice of switches.</summary>
    internal string Write(bool isVertex, uint chosen)
    {
        var own = isVertex ? vertex : pixel;
        // GLSL wants #version before all else, and the switches must be defined before the text
        // that tests them.
        var s = new StringBuilder("#version 330 core\n").Append(isVertex ? "#define VERTEX\n" : "#define PIXEL\n");
        foreach (var v in Values)
            if (v.Kind == ValueKind.Switch && (chosen >> v.Number & 1) != 0)
                s.Append($"#define {v.Name} 1\n");
        s.Append(Shader.Embedded("frame")).Append(names);
        // A shader without a vertex part gets an empty vertex(), and its shared text then reaches
        // only the pixel program.
        if (isVertex && own.Length == 0)
            s.Append("void vertex() { }\n");
        else
            s.Append(shared);
        return s.Append(own).Append(isVertex ? Shader.Embedded("vertex") : Shader.Embedded("pixel")).ToString();
    }

    internal bool Includes(string address) => files.Exists(f => Path.GetFileName(f) == Path.GetFileName(address));

    /// <summary>Files in the card's messages are numbers: "0:12(3): error".</summary>
    internal string Explain(string message) =>
        string.Join(
            "; ",
            message
                .Split('\n')
                .Where(m => m.Contains("error", StringComparison.OrdinalIgnoreCase))
                .Take(3)
                .Select(m =>
                    m.IndexOf(':') is > 0 and var cut && int.TryParse(m.AsSpan(0, cut), out int file) && file < files.Count
                        ? files[file] + m[cut..]
                        : m
                )
        );
}
