using System.Numerics;

namespace Engine;

/// <summary>Many sprites on one texture, by name. It hands out copies, which may be destroyed.</summary>
public sealed class SpriteAtlas : Mortal, IHasParts
{
    readonly OrderedMap<string, Sprite> sprites = [];

    internal SpriteAtlas(string name, Texture texture) => (Name, Texture) = (name, texture);

    public string Name { get; }
    public Texture Texture { get; }
    public IReadOnlyCollection<string> Names => sprites.Keys;

    /// <summary>A copy named name + "(Clone)"; null when there is none of this name.</summary>
    public Sprite? Find(string name) => sprites.GetValueOrDefault(name)?.Copy();

    /// <summary>Copies of all, in the order of the file.</summary>
    public Sprite[] All => [.. sprites.Values.Select(s => s.Copy())];

    object? IHasParts.Part(string name) =>
        sprites.TryGetValue(name, out var sprite) ? new Sprite(Texture, sprite.Area, sprite.Pivot, name) { Border = sprite.Border } : null;

    internal override void Bury() => Texture.Destroy();

    internal sealed record Decoded(PictureFile Page, List<(string Name, Area Area, Vector2 Pivot, Edges Border)> Sprites) : ILasting;

    /// <summary>
    /// page FILE.png, then a sprite a line: name x y width height pivotX pivotY [left bottom right top]. Pixels are counted from the bottom
    /// left.
    /// </summary>
    internal static Decoded Decode(AssetFile file)
    {
        PictureFile? page = null;
        List<(string, Area, Vector2, Edges)> sprites = [];
        int number = 0;
        foreach (string line in file.Text.Split('\n'))
        {
            number++;
            var words = line.Split((char[])[' ', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;
            if (words[0] == "page" && words.Length == 2)
            {
                page = PictureFile.Read(
                    file.Name,
                    File.ReadAllBytes(Path.Combine(Assets.Folder, Path.GetDirectoryName(file.Address) ?? "", words[1]))
                );
                continue;
            }
            if (
                PictureFile.Numbers(string.Join(' ', words[1..])) is not [var x, var y, var w, var h, var px, var py, .. var edges]
                || edges.Length is not (0 or 4)
            )
                throw new NotSupportedException($"line {number} is no sprite");
            sprites.Add((words[0], new(x, y, w, h), new(px, py), edges is [var l, var b, var r, var t] ? new(l, b, r, t) : default));
        }
        return new(page ?? throw new NotSupportedException("it names no page"), sprites);
    }

    internal static SpriteAtlas Finish(AssetFile file, Decoded decoded)
    {
        var atlas = new SpriteAtlas(file.Name, decoded.Page.ToTexture());
        atlas.Texture.Send();
        foreach (var (name, area, pivot, border) in decoded.Sprites)
            atlas.sprites[name] = new(atlas.Texture, area, pivot, name) { Border = border };
        return atlas;
    }
}
