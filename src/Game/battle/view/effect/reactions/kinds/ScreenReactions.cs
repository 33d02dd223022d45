/*
 * Passes single orders from an effect to the camera shaker, the battle ground and the audio
 * manager, keeping no state of its own. A shake is started, given its strength on each update and
 * stopped at the end.
 */
using Engine;
using Vorn.Management;
using Vorn.Systems.Camera;

namespace Vorn.Battle.Effect;

/// <summary>The whole picture shakes.</summary>
sealed partial class EffectReactionShake : EffectReaction
{
    protected override void StartReactionTransform(Node transform) =>
        Shaker.Bind(s => s.Play(effectProperty.cameraProperty.shakerType, effectProperty.cameraProperty.Duration));

    protected override void UpdateReactionTransform(Node transform, float parcent, float time)
    {
        // Strength follows parcent, so the shake swells and fades with the reaction; availability
        // is checked first because Instance is used without a null test.
        if (Shaker.IsAvailable)
            Shaker.Instance!.SetMagnitude(parcent);
    }

    protected override void EndReactionTransform(Node target) => Shaker.Bind(s => s.Stop());
}

/// <summary>No matter what shakes it, the picture stands still.</summary>
sealed partial class EffectReactionShakeStop : EffectReaction
{
    /// <summary>
    /// Stops the same Shaker that EffectReactionShake plays, so it cuts short a shake begun by
    /// another reaction.
    /// </summary>
    protected override void StartReactionTransform(Node transform) => Shaker.Bind(s => s.Stop());
}

/// <summary>The ground shows another of its pictures.</summary>
sealed partial class EffectReactionSwitchBgSprite : EffectReaction
{
    protected override void StartReactionTransform(Node transform) =>
        reactionActionInterface?.SwitchBackGroundSprite(battleBackgroundController, effectProperty.switchSpriteIndex);
}

/// <summary>A sound.</summary>
sealed partial class EffectReactionPlaySe : EffectReaction
{
    protected override void StartReactionTransform(Node transform) => AudioManager.Bind(a => a.PlaySe(effectProperty.changeSeId));
}
