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
            picture.PixelSize = MathF.Round(size / 12);
            picture.Box.Size = new(picturePixels * picture.PixelSize);
            left = picturePixels * picture.PixelSize + gap;
        }
        text.Size = size;
        text.Box.Offset = text.Box.Offset with { X = left };
        return left + text.FullWidth;
    }

    /// <summary>The picture is dim only with a gray text.</summary>
    public void SetTextColor(Color color)
    {
        text.Color = color;
        icon?.Color = color == TextColors.Gray ? color : Color.White;
    }
}
