/*
 * Exchanges the picture of a background by its index in a list, and lets go of the picture on
 * teardown.
 */
using Engine;

namespace Vorn.Battle;

/// <summary>A background with several pictures, which acts can exchange.</summary>
public sealed partial class BackgroundSpriteSwitcher : Component
{
    partial SpriteView? spriteRenderer { get; set; }
    readonly LiveList<Sprite> switchSprites = new();

    public void SwitchSprite(int spriteIndex)
    {
        // Without a view or a picture at that index, the old picture stays.
        if (spriteRenderer is { } view && switchSprites[spriteIndex] is { } sprite)
            view.Sprite = sprite;
    }

    protected override void OnTeardown()
    {
        if (spriteRenderer is { } view)
            view.Sprite = null;
    }
}
