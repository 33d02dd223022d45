/*
 * Tints materials by setting shader properties: a colour, its weight, and whether it is added or
 * multiplied. TintReaction holds the setters that most classes here share, and a weight of 0 takes
 * the tint out without clearing the colour. The start hooks choose mode and colour, the update
 * hooks drive the weight from time or parcent, and the end hooks take back part of it. White-out
 * and change of ground also darken the ground's own material, while the unique steps are picked by
 * a name in effectProperty and may act on the battle instead of a colour.
 */
using Engine;

namespace Vorn.Battle.Effect;

/// <summary>A light that pulses. What a condition had tinted before comes back.</summary>
sealed partial class EffectReactionDamageColor : EffectReaction
{
    /// <summary>Higher figures shine less: each blow would light up half of the screen.</summary>
    const float GlaringHeight = 100;
    /// <summary>
    /// Read by StartReaction, so SaveTempShaderProperty has to set it first; until then the light
    /// is at full strength.
    /// </summary>
    float share = 1;

    protected override void SaveTempShaderProperty(EntityMeshRenderer figure)
    {
        ReactionProvider.SaveTempShaderProperty(figure);
        // A height of 400 gives .25, and heights up to 100 give 1. The inner Max keeps a height of
        // 0 from dividing by zero.
        share = Math.Min(1, GlaringHeight / Math.Max(1, figure.Height));
    }

    protected override void StartReaction(Material material) => ReactionProvider.SetDamageColorShader(effectProperty, material, share);

    protected override void EndReaction(Material material) => ReactionProvider.StopDamageColorShader(material);

    protected override void ReturnTempShaderProperty(EntityMeshRenderer figure) => ReactionProvider.ReturnTempShaderProperty(figure);
}

/// <summary>Reactions that tint the whole picture.</summary>
abstract partial class TintReaction : EffectReaction
{
    /// <summary>
    /// The mode has two names, a value and a keyword, which Adds always writes together so that
    /// they cannot disagree.
    /// </summary>
    static readonly Prop isAddition = "_IsAddition",
        additionKeyword = "IS_ADDITION",
        tintColor = "_TintColor",
        tintColorWeight = "_TintColorWeight";

    /// <summary>The colour is light that is added; otherwise it multiplies.</summary>
    protected static void Adds(Material material, bool value) => material[isAddition] = material[additionKeyword] = value ? 1 : 0;

    protected static void Tint(Material material, Color color) => material.Set(tintColor, color);

    protected static void Weigh(Material material, float weight) => material[tintColorWeight] = weight;
}

/// <summary>A colour multiplies the picture, and may mirror it.</summary>
sealed partial class EffectReactionMultiplicationColor : TintReaction
{
    static readonly Prop flipX = "_FlipX";

    protected override void StartReaction(Material material)
    {
        Adds(material, false);
        material[flipX] = effectProperty.shaderProperty.isFlipX ? 1 : 0;
    }

    protected override void UpdateReaction(Material material, float parcent, float time)
    {
        Tint(material, effectProperty.shaderProperty.TintColor.At(time));
        Weigh(material, parcent);
        // Written again on each update, so that another reaction ending on the same material,
        // which sets it to 0, does not undo the mirroring for good.
        material[flipX] = effectProperty.shaderProperty.isFlipX ? 1 : 0;
    }

    protected override void EndReaction(Material material)
    {
        Weigh(material, 0);
        material[flipX] = 0;
    }
}

/// <summary>Light is added to the picture.</summary>
sealed partial class EffectReactionAddColor : TintReaction
{
    protected override void StartReaction(Material material) => Adds(material, true);

    protected override void UpdateReaction(Material material, float parcent, float time)
    {
        var (r, g, b, a) = effectProperty.shaderProperty.TintColor.At(time);
        // Alpha is worked into the colour beforehand and then passed as 0: (1, .5, 0) at alpha .5
        // becomes (.5, .25, 0), so a transparent colour adds little light.
        Tint(material, new(r * a, g * a, b * a, 0));
        Weigh(material, parcent);
    }

    protected override void EndReaction(Material material) => Weigh(material, 0);
}

/// <summary>A figure turns white before a ground that may get dark.</summary>
sealed partial class EffectReactionEntityWhiteOut : TintReaction
{
    protected override void StartReaction(Material material)
    {
        if (battleBackgroundController?.GetMaterial() is { } ground)
        {
            // The ground keeps this fixed darkness until EndReaction; only the figure's weight
            // changes with time.
            Weigh(ground, effectProperty.backGroundDarknessRatio);
            Tint(ground, Color.Black);
        }
        Adds(material, true);
        Tint(material, Color.White with { A = 0 });
    }

    /// <summary>
    /// The setting's own isReverse runs the white-out backwards, from white to normal: at a time of
    /// .25 the weight is .75.
    /// </summary>
    protected override void UpdateReaction(Material material, float parcent, float time) =>
        Weigh(material, effectProperty.isReverse ? 1 - time : time);

    protected override void EndReaction(Material material)
    {
        // A forward run leaves the additive mode but keeps its last weight and colour; the ground
        // is cleared in both directions.
        if (!effectProperty.isReverse)
            Adds(material, false);
        if (battleBackgroundController?.GetMaterial() is { } ground)
            Weigh(ground, 0);
    }
}

/// <summary>Another ground; on wish it comes while everything is dark: a third of the time to darken, a third dark, a third to clear.</summary>
sealed partial class EffectReactionChangeBg : TintReaction
{
    const int effectGrounds = 2; // the category that grounds of effects are loaded in
    /// <summary>
    /// Keeps the fade from changing the ground again on each update after the first third.
    /// </summary>
    bool hasChanged;

    protected override void StartReaction(Material material)
    {
        // Without a fade the whole reaction is this one change, and the other hooks do nothing.
        if (!effectProperty.isFade)
        {
            Change();
            return;
        }
        if (battleBackgroundController?.GetMaterial() is { } ground)
        {
            Weigh(ground, effectProperty.backGroundDarknessRatio);
            Tint(ground, Color.Black);
        }
        Tint(material, Color.Black);
    }

    protected override void UpdateReaction(Material material, float parcent, float time)
    {
        if (!effectProperty.isFade)
            return;
        // Stretches time to 0 to 3, one unit for each third. Time .2 gives .6 and a weight of .6,
        // .5 gives 1.5 and full weight, .9 gives 2.7 and a weight of .3.
        float progress = 3 * time;
        // The change comes in the first update that also sets full weight, so the swap is hidden;
        // the test is >= because updates seldom hit a third exactly.
        if (progress >= 1 && !hasChanged)
            Change();
        Weigh(
            material,
            progress < 1 ? progress
                : progress > 2 ? 3 - progress
                : 1
        );
    }

    protected override void EndReaction(Material material)
    {
        // Asks the controller for the material again, as the ground has been changed since
        // StartReaction.
        if (effectProperty.isFade && battleBackgroundController?.GetMaterial() is { } ground)
            Weigh(ground, 0);
    }

    void Change()
    {
        hasChanged = true;
        reactionActionInterface?.ChangeBackGround(battleBackgroundController, effectProperty.changeBgId, effectGrounds);
    }
}

/// <summary>Steps that only a few effects need, by their names.</summary>
sealed partial class EffectReactionUnique : TintReaction
{
    /// <summary>
    /// Clock time at which QELT_LAST began; the other names do not use it.
    /// </summary>
    double start;

    protected override void StartReaction(Material material)
    {
        // A name that is not listed does nothing at the start; PRAV_LAST, for one, only acts in
        // UpdateReaction.
        switch (effectProperty.uniqueName)
        {
            case "CHANGE_TARGET":
                reactionActionInterface?.ChangeTargetUnit();
                break;
            case "DAMAGE_CALC":
                reactionActionInterface?.ExecuteCalc();
                break;
            case "ANIMATION_STOP":
                reactionActionInterface?.SetIsStop(true);
                break;
            case "ANIMATION_STOP_FALSE":
                reactionActionInterface?.SetIsStop(false);
                break;
            case "REVERSE_ONLY_PLAY" when effectProperty.isNotDestoryEffect:
                Drop(isWorld: false);
                break;
            case "QELT_LAST":
                Adds(material, true);
                start = Clock.FixedTime;
                break;
        }
    }

    protected override void UpdateReaction(Material material, float parcent, float time)
    {
        if (effectProperty.uniqueName == "QELT_LAST")
            ChangeColours(material, (float)(start - Clock.FixedTime));
        else if (effectProperty.uniqueName == "PRAV_LAST" && battleBackgroundController?.BackgroundAnimController is { } ground)
            foreach (var animator in ground.BackgroundAnimators)
                animator.Set("speed", parcent);
    }

    protected override void EndReaction(Material material)
    {
        if (effectProperty.uniqueName != "QELT_LAST")
            return;
        Tint(material, Color.White with { A = 0 });
        Weigh(material, 0);
    }

    protected override void EndReactionTransform(Node target)
    {
        // The counterpart of the step in StartReaction: an effect that does not stay drops its
        // world parts, and only at its end.
        if (effectProperty is { uniqueName: "REVERSE_ONLY_PLAY", isNotDestoryEffect: false })
            Drop(isWorld: true);
    }

    /// <summary>An effect that stays keeps what belongs to the whole screen; the one that undoes it takes that away.</summary>
    void Drop(bool isWorld)
    {
        if (effectTransform is { } effect)
            foreach (var part in effect.Gather<EffectPositionInfo>(asleep: true))
                if (part.usageType == UsageType.World == isWorld)
                    part.Node.Destroy();
    }

    /// <summary>All colours, slowly, while the ground slides.</summary>
    void ChangeColours(Material material, float time)
    {
        // Strength of one colour channel for a hue that wraps at 1. Hue 0 gives 1, a third gives 0
        // and .5 gives 0; shifted by thirds for green and blue, hue 0 is red and .5 is cyan.
        static float Share(float hue) => Math.Clamp(MathF.Abs((hue - MathF.Floor(hue)) * 6 - 3) - 1, 0, 1);
        // Swings between 1 and 0 and back in 40 seconds: red at the start, cyan after 10 seconds,
        // red again after 20.
        float hue = .5f * MathF.Cos(MathF.PI * time / 20) + .5f;
        Tint(material, new(Share(hue), Share(hue - 1 / 3f), Share(hue - 2 / 3f)));
        // Starts at 0, so the tint does not jump in, and never passes .5; the peak comes after
        // about 16 seconds.
        Weigh(material, .5f * Math.Min(MathF.Abs(MathF.Sin(time / 10)), 1));
        if (battleBackgroundController?.BackgroundAnimController is not { } ground)
            return;
        foreach (var animator in ground.BackgroundAnimators)
            if (animator.Node.Get<MeshView>() is { } picture)
                (picture.Material["_UVScrollX"], picture.Material["_UVScrollY"]) = (
                    .1f * MathF.Cos(.5f * time),
                    -.01f * MathF.Cos(time / 1.5f)
                );
    }
}
