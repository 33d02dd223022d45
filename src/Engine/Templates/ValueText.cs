/*
 * Turns the text of a setting into an object of the type that its member has. Read tries the types
 * in turn, then passes other value types to Numbers and the rest to Asset, which looks in the
 * library of the builder's template. Null means failure in these three; enums and assets also tell
 * the builder what was wrong. NewMaterial works from a whole record: it makes the object first and
 * has the builder put the settings on it.
 */
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Reads the text of a value as whatever its member holds.</summary>
static class ValueText
{
    /// <summary>Null when the text is no such value; the builder then knows why.</summary>
    internal static object? Read(Type t, string s, TemplateBuilder? builder)
    {
        if (t == typeof(string))
            return s;
        if (t == typeof(float))
            return float.TryParse(s, CultureInfo.InvariantCulture, out float f) ? f : null;
        if (t == typeof(int))
            return int.TryParse(s, CultureInfo.InvariantCulture, out int i) ? i : null;
        if (t == typeof(bool))
            return s is "on" or "true" ? true
                : s is "off" or "false" ? false
                : null;
        if (t.IsEnum)
        {
            // Case counts. Numbers and names joined by commas pass too, as Enum.TryParse takes
            // them.
            if (Enum.TryParse(t, s, out object? e))
                return e;
            builder?.Blame($"'{s}' is no {t.Name}{NearName.Hint(s, Enum.GetNames(t))}");
            return null;
        }
        if (t.IsPrimitive)
            try
            {
                // 300 for a byte overflows and ends as null, just like text that is no number.
                return Convert.ChangeType(s, t, CultureInfo.InvariantCulture);
            }
            catch (Exception e) when (e is FormatException or OverflowException)
            {
                return null;
            }
        if (t == typeof(Color))
            return Color.TryParse(s, out var c) ? c : null;
        if (t == typeof(LayerMask))
            return LayerMask.TryParse(s, out var mask) ? mask
                : int.TryParse(s, out int bits) ? new LayerMask(bits)
                : null;
        if (t == typeof(Curve))
            return Curve.TryParse(s, out var curve) ? curve : null;
        if (t == typeof(Gradient))
            return Gradient.TryParse(s, out var gradient) ? gradient : null;
        if (t == typeof(Timeline))
            return s switch
            {
                "Real" => Clock.Real,
                "Scene" => Clock.Scene,
                "Fixed" => Clock.Fixed,
                "Game" => Clock.Game,
                _ => null,
            };
        // Value types with a form of their own must be tested above, since whatever arrives here
        // is read as numbers.
        if (t.IsValueType)
            return Numbers(t, s);
        return Asset(t, s, builder);
    }

    /// <summary>One number stands for all; a third or fourth that is missing is 0.</summary>
    static object? Numbers(Type t, string s)
    {
        // NaN marks what is no number, so 1,x and 1,,2 are refused as a whole. Contains finds it
        // because it compares with Equals; == would not.
        var n = Array.ConvertAll(s.Split(','), x => float.TryParse(x, CultureInfo.InvariantCulture, out float f) ? f : float.NaN);
        if (n.Length > 4 || n.Contains(float.NaN))
            return null;
        float At(int i) =>
            n.Length == 1 ? n[0]
            : i < n.Length ? n[i]
            : 0;
        if (t == typeof(Vector2))
            return n.Length <= 2 ? new Vector2(At(0), At(1)) : null;
        if (t == typeof(Vector3))
            return n.Length <= 3 ? new Vector3(At(0), At(1), At(2)) : null;
        if (t == typeof(Vector4))
            return new Vector4(At(0), At(1), At(2), At(3));
        // One number is a turn about z here: 90 means (0, 0, 90), where a Vector3 would get (90,
        // 90, 90).
        if (t == typeof(Quaternion))
            return Angles.ToRotation(n.Length == 1 ? new(0, 0, n[0]) : new(At(0), At(1), At(2)));
        if (t == typeof(Edges))
            return n.Length is 1 or 4 ? new Edges(At(0), At(1), At(2), At(3)) : null;
        return t == typeof(Area) && n.Length == 4 ? new Area(At(0), At(1), At(2), At(3)) : null;
    }

    static object? Asset(Type t, string name, TemplateBuilder? builder)
    {
        if (builder is null)
            return null;
        var library = builder.Template.Library;
        // Templates go through Find and not Locate, as a library may have them from given texts
        // instead of the asset tree.
        if (t == typeof(Template))
            return library.Find(name, builder.Template.Folder) ?? Missing();
        string? address = library.Locate(t, name, builder.Template.Folder);
        if (address is null)
            return Missing();
        object? asset = Assets.Get(t, address, builder.Template.Name);
        // The clone can take settings without changing the material that Assets.Get returned.
        return asset is Material m ? m.Clone() : asset;

        object? Missing()
        {
            builder.Blame($"there is no {t.Name} '{name}'{NearName.Hint(name, library.Names)}");
            return null;
        }
    }

    /// <summary>Material: Shader=Sprites/Default _Alpha=.5</summary>
    internal static Material NewMaterial(List<TemplateSetting> settings, TemplateBuilder builder)
    {
        // A material is made from its shader, so that setting is looked for first, wherever it
        // stands in the record, and the loop leaves it out.
        var material = new Material(Shader.Named(settings.Find(s => s.Member == "Shader").Value.Text ?? "Sprites/Default"));
        foreach (var s in settings)
            if (s.Member != "Shader")
                builder.Put((ISettings)(object)material, s);
        return material;
    }
}
