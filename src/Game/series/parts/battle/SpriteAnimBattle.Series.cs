/*
 * Exposes the animation time and the current sprite's name, and resets the shadow adjustment to
 * its default value.
 */
namespace Vorn.Battle;

partial class SpriteAnimBattle
{
    /// <summary>Seconds since the pose began.</summary>
    public float Time
    {
        get => nowAnimTime;
        set => nowAnimTime = value;
    }

    /// <summary>
    /// Gives an empty string when the key has no sprite list or the entry is null.
    /// </summary>
    public string GetCurrentSpriteName() => GetAnimationKeyFrameSpriteList(SelectedKey)?[GetSpriteIndex()]?.Name ?? "";

    public void ResetShadowAdjustPosition() => SetShadowAdjustPosition(default);
}
