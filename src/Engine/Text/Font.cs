using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>One or more font files in order: every letter comes from the first one that has it. What none has comes from <see cref="Default"/>.</summary>
public sealed class Font : IAsset
{
    const byte Unknown = 0,
        Nowhere = 255;

    readonly FontFace[] faces;
    readonly byte[] places = new byte[char.MaxValue + 1]; // which face has a character, counted from 1

    /// <summary>Reads a font file. Fonts that are made of dots are noticed: their letters stay sharp at every size.</summary>
    public Font(string name, byte[] file)
        : this(name, [new FontFace(name, file)]) { }

    Font(string name, FontFace[] faces) => (Name, this.faces) = (name, faces);

    public string Name { get; }

    /// <summary>From line to line, in parts of the size.</summary>
    public float LineHeight => First?.LineHeight ?? 1;

    /// <summary>The font of labels that name none. Unless another is chosen, or after null was, all of the asset group "font", in order.</summary>
    [AllowNull]
    public static Font Default
    {
        get => field ?? (ofAssets ??= OfAssets());
        set;
    }

    static Font? ofAssets; // takes long to read, and is the same for every run

    static Font OfAssets()
    {
        var all = Assets.Table.Keys("font").Select(key => Assets.Get<Font>(Assets.Resolve("font/" + key))).OfType<Font>().ToArray();
        if (all.Length == 0)
            Log.Error("There are no fonts: texts cannot be seen");
        return new("default", [.. all.SelectMany(f => f.faces)]);
    }

    /// <summary>The same letters with thicker strokes.</summary>
    public Font Bold => field ??= new(Name + " bold", Array.ConvertAll(faces, f => f.Bold));

    /// <summary>This font, with the letters that it lacks from others.</summary>
    public Font Or(params ReadOnlySpan<Font> others)
    {
        List<FontFace> all = [.. faces];
        foreach (var font in others)
            all.AddRange(font.faces.Except(all));
        return new(Name, [.. all]);
    }

    /// <summary>This font with some characters of another one in place of its own.</summary>
    public Font With(Font other, string characters)
    {
        var font = new Font(Name, [.. faces.Union(other.faces)]);
        places.CopyTo(font.places, 0); // what was taken from others before
        font.places.AsSpan().Replace(Nowhere, Unknown);
        foreach (char c in characters)
            if (Array.IndexOf(font.faces, other.FaceOf(c)) is >= 0 and var at)
                font.places[c] = (byte)(at + 1);
        return font;
    }

    /// <summary>Whether any of its files draws this character.</summary>
    public bool Has(int character) => Find(character) >= 0;

    internal FontFace? First =>
        faces.Length > 0 ? faces[0]
        : this == Default ? null
        : Default.First;

    internal FontFace? FaceOf(char character)
    {
        ref byte place = ref places[character];
        if (place == Unknown)
            place = Find(character) is >= 0 and var found ? (byte)(found + 1) : Nowhere;
        return place != Nowhere ? faces[place - 1]
            : this == Default ? First
            : Default.FaceOf(character);
    }

    internal FontFace? FaceOf(int character) =>
        character <= char.MaxValue ? FaceOf((char)character)
        : Find(character) is >= 0 and var found ? faces[found]
        : this == Default ? First
        : Default.FaceOf(character);

    int Find(int character) => Array.FindIndex(faces, f => f.Has(character));

    [ModuleInitializer]
    internal static void AddReader() => Assets.AddReader(file => new Font(file.Name, file.Bytes), ".ttf", ".otf");
}
