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

    /// <summary>The picture is dim only with a gray text.</summary>
    public void SetTextColor(Color color)
    {
        text.Color = color;
        icon?.Color = color == TextColors.Gray ? color : Color.White;
    }
}
