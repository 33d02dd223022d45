using Engine;
namespace Vorn.Systems;

/// <summary>Shows an element with what it is given, or hides it when that is nothing.</summary>
public static class SafeSetFunction
{
    public static void SafeTextSetOrInactive(this Label? label, string? message)
    {
        label?.Node.Active = !string.IsNullOrEmpty(message);
        if (!string.IsNullOrEmpty(message)) label?.Text = message;
    }

    public static void SafeSpriteSetOrInactive(this Picture? picture, Sprite? sprite)
    {
        picture?.Node.Active = sprite is not null;
        if (sprite is not null) picture?.Sprite = sprite;
    }
}
