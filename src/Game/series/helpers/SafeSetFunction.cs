using Engine;

namespace Vorn.Systems;

/// <summary>For screens whose template may lack an element: what is missing or gone is passed over.</summary>
public static class SafeSetFunction
{
    public static void SafeActiveSet(this Node? node, bool active) => node?.Active = active;

    public static void SafeActiveSet(this Component? component, bool active) => component?.Node.Active = active;

    public static void SafeTextSet(this Label? label, string text) => label?.Text = text;

    public static void SafeSpriteSet(this Picture? picture, Sprite? sprite) => picture?.Sprite = sprite;

    public static void SafeSpriteSet(this SpriteView? view, Sprite? sprite) => view?.Sprite = sprite;

    /// <summary>Of a picture or a text.</summary>
    public static void SafeColorSet(this Graphic? element, Color color) => element?.Color = color;

    /// <summary>Without a text there is no label.</summary>
    public static void SafeTextSetOrInactive(this Label? label, string? message)
    {
        label?.Node.Active = !string.IsNullOrEmpty(message);
        if (!string.IsNullOrEmpty(message))
            label?.Text = message;
    }

    /// <summary>Without a sprite there is no picture.</summary>
    public static void SafeSpriteSetOrInactive(this Picture? picture, Sprite? sprite)
    {
        picture?.Node.Active = sprite is not null;
        if (sprite is not null)
            picture?.Sprite = sprite;
    }
}
