using Engine;

namespace Vorn.UI;

/// <summary>A name with the small picture that its tag stands for; without one the name begins at the edge.</summary>
public sealed partial class IconTextView : Component
{
    string? shown;

    partial Picture? icon { get; set; }
    partial Label text { get; set; }

    /// <summary>The same text again costs nothing.</summary>
    public void SetIconText(string value)
    {
        if (value == shown)
            return;
        shown = value;
        string tag = IconTextUtility.Parse(value);
        text.Text = tag == "" ? value : value.Replace(tag, "");
        if (icon is not { } picture)
            return;
        picture.Sprite =
            tag.Length > 2 && UIResourceLoader.Instance.CommonIconList.TryGetValue(tag[1..^1], out string? name)
                ? UIResourceLoader.Get<SpriteAtlas>(UIResourceLoader.GroupName.Icons, "ContentIconAtlas")?.Find(name)
                : null;
        picture.Node.Active = picture.Sprite is not null;
    }

    /// <summary>Takes letters of this size, with a picture that suits them, and tells how wide it is then.</summary>
    public float Fit(float size)
    {
        const int picturePixels = 16;
        const float gap = 4;
        float left = 0;
        if (icon is { Node.Active: true } picture)
        {
            picture.PixelSize = Math.Max(1, MathF.Floor(size / 12)); // pictures below each other leave air
            picture.Box.Size = new(picturePixels * picture.PixelSize);
            left = picturePixels * picture.PixelSize + gap;
        }
        text.Size = size;
        text.Box.Offset = text.Box.Offset with { X = left };
        return left + text.FullWidth;
    }

    /// <summary>Breaks what is wider than this into lines, and tells how many there are. Its place in the stack has to be its own.</summary>
    public int Wrap(float room)
    {
        text.Wraps = false;
        bool isLong = text.FullWidth > room;
        text.Wraps = isLong;
        var lines = text.Lay(text.Text, new(room, float.PositiveInfinity));
        text.Node.Get<LayoutElement>()?.Preferred = new(isLong ? lines.Size.X : -1, -1);
        return lines.Lines.Count;
    }

    /// <summary>The picture is dim only with a gray text.</summary>
    public void SetTextColor(Color color)
    {
        text.Color = color;
        icon?.Color = color == TextColors.Gray ? color : Color.White;
    }
}
