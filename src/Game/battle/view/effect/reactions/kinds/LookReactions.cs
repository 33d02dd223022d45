/*
 * Changes how figures and backgrounds look while an effect plays. Most reactions here set shader
 * values at the start, drive them in the updates by parcent or by a curve read at time, and write
 * fixed resting values at the end instead of what was there before. Cutting, raster and offset
 * pass through the figure or the background controller, and the mask also moves the node itself.
 * The last two change no material; they use a hook that gets the figure and hand it on to
 * ReactionActionInterface.
 */
using System.Numerics;
using Engine;

namespace Vorn.Battle.Effect;

/// <summary>Negative colours.</summary>
sealed partial class EffectReactionNegativePositive : EffectReaction
{
    static readonly Prop weight = "_NegaposiWeight";

    /// <summary>
    /// Grows with parcent: a weight of .8 is .4 halfway.
    /// </summary>
    protected override void UpdateReaction(Material material, float parcent, float time) =>
        material[weight] = effectProperty.backGroundProperty.NegaPosiWeight * parcent;

    protected override void EndReaction(Material material) => material[weight] = 0;
}

/// <summary>Another way to lie over what is behind, from now on.</summary>
sealed partial class EffectReactionBlendMode : EffectReaction
{
    static readonly Prop source = "_SrcBlend",
        destination = "_DstBlend";

    /// <summary>
    /// There is no end step to undo this, so the mode outlasts the reaction.
    /// </summary>
    protected override void StartReaction(Material material) =>
        (material[source], material[destination]) = (effectProperty.shaderProperty.SrcBlend, effectProperty.shaderProperty.DstBlend);
}

/// <summary>The picture's dots grow.</summary>
sealed partial class EffectReactionDotSize : EffectReaction
{
    static readonly Prop mainTex = "_MainTex",
        width = "_MosaicWidth",
        height = "_MosaicHeight",
        block = "_MosaicBlock";

    /// <summary>
    /// The block value at which the reaction starts and to which it returns; 0 without a picture.
    /// </summary>
    static int Longer(Material material) => material.Texture(mainTex) is { } picture ? Math.Max(picture.Width, picture.Height) : 0;

    protected override void StartReaction(Material material)
    {
        if (material.Texture(mainTex) is { } picture)
            (material[width], material[height], material[block]) = (picture.Width, picture.Height, Longer(material));
    }

    /// <summary>
    /// Runs from the longer side to DotSize: for a picture of 512 by 256 and a DotSize of 32, half
    /// of the way is 512 + .5 * (32 - 512) = 272. Fractions are cut off.
    /// </summary>
    protected override void UpdateReaction(Material material, float parcent, float time) =>
        material[block] = (int)(Longer(material) + parcent * (effectProperty.backGroundProperty.DotSize - Longer(material)));

    protected override void EndReaction(Material material) => material[block] = Longer(material);
}

/// <summary>Cut across; both halves slide apart.</summary>
sealed partial class EffectReactionCutting : EffectReaction
{
    protected override void UpdateReaction(Material material, float parcent, float time) =>
        Cut(effectProperty.shaderProperty.CuttingRange * parcent);

    protected override void EndReaction(Material material) => Cut(0);

    /// <summary>
    /// Does not use the material of the caller but reaches all that the target type names. Other
    /// target types are left alone.
    /// </summary>
    void Cut(float range)
    {
        float height = effectProperty.shaderProperty.CuttingHeight;
        switch (effectProperty.targetType)
        {
            case TargetType.Entity:
                foreach (var figure in entityMeshRenderers)
                    figure.Cutting(range, height);
                break;
            case TargetType.Attacker:
                attackRenderer?.Cutting(range, height);
                break;
            case TargetType.Background:
                battleBackgroundController?.SetCuttining(range, height);
                break;
        }
    }
}

/// <summary>A wave runs through the picture.</summary>
sealed partial class EffectReactionRasterBackGround : EffectReaction
{
    protected override void StartReaction(Material material)
    {
        // Begins at full strength; from the first update on parcent decides.
        Wave(1);
        if (effectProperty.targetType == TargetType.Background)
            battleBackgroundController?.UseRasterAnimation();
    }

    protected override void UpdateReaction(Material material, float parcent, float time) => Wave(parcent);

    /// <summary>
    /// A new status takes the place of wave, so nothing of the last strength remains.
    /// </summary>
    protected override void EndReaction(Material material) => Put(new());

    /// <summary>
    /// Filled again at each update, so that the settings keep their full amplitude and no new
    /// object is needed each time.
    /// </summary>
    readonly RasterStatus wave = new();

    void Wave(float parcent)
    {
        // Only the amplitude follows parcent: .2 becomes .1 halfway, while frequency and speed
        // stay whole.
        var whole = effectProperty.rasterStatus;
        (wave.frequency, wave.speed, wave.amplitude) = (whole.frequency, whole.speed, whole.amplitude * parcent);
        Put(wave);
    }

    void Put(RasterStatus status)
    {
        switch (effectProperty.targetType)
        {
            case TargetType.Entity:
                foreach (var figure in entityMeshRenderers)
                    figure.RasterStatus = status;
                break;
            case TargetType.Attacker:
                attackRenderer?.RasterStatus = status;
                break;
            case TargetType.Background:
                battleBackgroundController?.SetRasterStatus(status);
                break;
        }
    }
}

/// <summary>One colour of the picture takes another, as soon as nobody else has changed one.</summary>
sealed partial class EffectReactionOverrideColor : EffectReaction
{
    static readonly Prop isOverridden = "_Override1",
        color = "_OverrideColor1";
    /// <summary>
    /// True once this reaction itself has taken the override; only then may it colour and later
    /// clear it.
    /// </summary>
    bool isPlay;

    protected override void StartReaction(Material material)
    {
        // Somebody else holds the override. Taking it now would replace his colour, and the end
        // step here would switch it off for him.
        if (material[isOverridden] == 1)
            return;
        isPlay = true;
        ReactionProvider.SetOverrideColorShader(effectProperty, material);
    }

    protected override void UpdateReaction(Material material, float parcent, float time)
    {
        // Tries again at each update until the override is free; the tint follows with the update
        // after that.
        if (!isPlay)
        {
            StartReaction(material);
            return;
        }
        // The tint is weighted by its own alpha: red 1 and green .5 at an alpha of .5 become .5
        // and .25.
        var (r, g, b, a) = effectProperty.shaderProperty.TintColor.At(time);
        material.Set(color, new Color(r * a, g * a, b * a));
    }

    protected override void EndReaction(Material material)
    {
        if (isPlay)
            ReactionProvider.StopOverrideColorShader(material);
    }
}

/// <summary>One colour of the picture can be looked through.</summary>
sealed partial class EffectReactionHollowColor : EffectReaction
{
    static readonly Prop isHollow = "_HollowColor",
        keyword = "HOLLOW_COLOR",
        color = "_TargetHollowColor";

    protected override void StartReaction(Material material)
    {
        // The value and the shader keyword are switched together, here and at the end.
        material[isHollow] = material[keyword] = 1;
        material.Set(color, effectProperty.shaderProperty.HollowColor);
    }

    protected override void EndReaction(Material material) => material[isHollow] = material[keyword] = 0;
}

/// <summary>Upside down for a while.</summary>
sealed partial class EffectReactionAddCharaReverse : EffectReaction
{
    static readonly Prop keyword = "IS_REVERSE_Y",
        isReversed = "_UseReverseY";
    /// <summary>
    /// Two clocks of Clock.Delta; the active one stands still until the delay is over.
    /// </summary>
    float currentActiveTime,
        currentDelayTime;

    protected override void StartReaction(Material material) => material[keyword] = 1;

    protected override void UpdateReaction(Material material, float parcent, float time)
    {
        // An update that just reaches delayTime already counts as active.
        if ((currentDelayTime += Clock.Delta) < effectProperty.charaReverseProperty.delayTime)
            return;
        // Compared before the time is added, so the first update after the delay is upside down
        // for any activeTime above 0.
        material[isReversed] = currentActiveTime < effectProperty.charaReverseProperty.activeTime ? 1 : 0;
        currentActiveTime += Clock.Delta;
    }

    /// <summary>
    /// Needed for an effect that ends while the figure is still turned.
    /// </summary>
    protected override void EndReaction(Material material) => material[isReversed] = 0;
}

/// <summary>The figure goes, or comes, dot by dot.</summary>
partial class EffectReactionDissolve : EffectReaction
{
    static readonly Prop isDissolving = "_IsDissovle",
        keyword = "IS_DISSOVLE",
        alpha = "_Alpha",
        color = "_DissovleColor";
    /// <summary>
    /// Open to the wall variant, which copies how this mask lies.
    /// </summary>
    protected static readonly Prop mask = "_DissovleTex";

    protected override void StartReaction(Material material)
    {
        Begin(material, color);
        // Without a texture the mask that the material already has does the work.
        if (effectProperty.dissolveProperty.texture is { } texture)
            material.Set(mask, texture);
    }

    /// <summary>
    /// Shared by both kinds of dissolving: the switches are the same, and only the colour property
    /// differs. The colour starts as white with an alpha of 0.
    /// </summary>
    protected static void Begin(Material material, Prop color)
    {
        material[isDissolving] = material[keyword] = 1;
        material.Set(color, Color.White with { A = 0 });
    }

    /// <summary>
    /// Follows the curve at time and leaves parcent aside, so the curve alone decides whether the
    /// figure goes or comes.
    /// </summary>
    protected override void UpdateReaction(Material material, float parcent, float time) =>
        material[alpha] = effectProperty.dissolveProperty.alpha.At(time);

    /// <summary>Whole again, and ready to dissolve by its own mask.</summary>
    protected override void EndReaction(Material material) => material[alpha] = 1;

    /// <summary>
    /// Only a mask that the start has replaced needs to be set again.
    /// </summary>
    protected override void EndReactionTransform(Node target)
    {
        if (effectProperty.dissolveProperty.texture != null)
            target.Get<EntityMeshRenderer>()?.SetDisovleType(EntityMeshRenderer.DissovleTexType.Down);
    }
}

/// <summary>The same by a second mask that lies as the first one does.</summary>
sealed partial class EffectReactionWallDissolve : EffectReactionDissolve
{
    static readonly Prop wallMask = "_WallDissovleTex",
        wallAlpha = "_WallAlpha",
        wallColor = "_WallDissovleColor";

    /// <summary>
    /// Does not call the base, which would write the first mask and its colour.
    /// </summary>
    protected override void StartReaction(Material material)
    {
        Begin(material, wallColor);
        if (effectProperty.wallDissolveProperty.texture is not { } texture)
            return;
        // Offset and size are taken over from the first mask, so that both cover the picture
        // alike.
        material.SetPart(wallMask, material.Part(mask));
        material.Set(wallMask, texture);
    }

    protected override void UpdateReaction(Material material, float parcent, float time) =>
        material[wallAlpha] = effectProperty.wallDissolveProperty.alpha.At(time);

    protected override void EndReaction(Material material) => material[wallAlpha] = 1;
}

/// <summary>The picture slides through its own frame.</summary>
sealed partial class EffectReactionOffset : EffectReaction
{
    static readonly Prop mainTex = "_MainTex";

    protected override void UpdateReactionTransform(Node transform, float parcent, float time) =>
        Slide(transform, new(effectProperty.shaderProperty.OffsetCurveX.At(time), effectProperty.shaderProperty.OffsetCurveY.At(time)));

    /// <summary>
    /// No offset at all: the picture fills its frame again.
    /// </summary>
    protected override void EndReactionTransform(Node target) => Slide(target, default);

    void Slide(Node target, Vector2 way)
    {
        // A figure keeps its own offset. For a background the last two numbers are the size, which
        // stays whole at 1 while the first two slide.
        if (target.Get<EntityMeshRenderer>() is { } figure)
            figure.TextureOffset = way;
        else if (effectProperty.targetType == TargetType.Background)
            battleBackgroundController?.GetMaterial().SetPart(mainTex, new(way.X, way.Y, 1, 1));
    }
}

/// <summary>Somebody slides away; what has left his first place is not seen any more.</summary>
sealed partial class EffectReactionCaracterMask : EffectReaction
{
    static readonly Prop keyword = "MASK_TEXTURE",
        right = "_MaskRight",
        left = "_MaskLeft",
        up = "_MaskUp",
        down = "_MaskDown";
    /// <summary>
    /// World places without depth, and the size of the figure; together they tell how much of the
    /// picture has left its first place.
    /// </summary>
    Vector2 defalutPosition,
        currenPosition,
        meshSize;
    Vector3 rest;
    float currentScrollTime;

    CharacterMaskProperty Settings => effectProperty.characterMaskProperty;

    protected override void StartReaction(Material material) => material[keyword] = 1;

    protected override void StartReactionTransform(Node transform)
    {
        // The local place is kept for the end, because the updates write world places with a depth
        // of 0.
        rest = transform.Place;
        defalutPosition = currenPosition = new(transform.WorldPlace.X, transform.WorldPlace.Y);
        meshSize = transform.Get<EntityMeshRenderer>()?.bounds ?? default;
    }

    protected override void UpdateReactionTransform(Node transform, float parcent, float time)
    {
        currentScrollTime += Clock.Delta;
        // Counts by its own clock: .5 of a scrollTime of 2 is a part of .25. A scrollTime of 0 or
        // less means the end at once and avoids the division.
        float part = Settings.scrollTime <= 0 ? 1 : Math.Min(currentScrollTime / Settings.scrollTime, 1);
        // endPosition is a distance from the first place, not a point in the world.
        currenPosition = defalutPosition + Settings.endPosition * new Vector2(Settings.x.At(part), Settings.y.At(part));
        transform.WorldPlace = new(currenPosition, 0);
    }

    protected override void UpdateReaction(Material material, float parcent, float time)
    {
        // The share of the picture left when b lies beyond a: with a size of 4 and a distance of 1
        // it is (4 - 1) / 4 = .75, and 1 if b is not beyond. It is not held at 0, so a distance of
        // 5 gives -.25.
        static float Rate(float a, float b, float size) => a >= b || b - a + size == 0 ? 1 : (size - (b - a)) / size;
        var (was, now) = (defalutPosition, currenPosition);
        (material[right], material[left]) = (
            Rate(was.X + Settings.maskRight, now.X, meshSize.X),
            Rate(Settings.maskLeft + now.X, was.X, meshSize.X)
        );
        (material[up], material[down]) = (
            Rate(Settings.maskUp + was.Y, now.Y, meshSize.Y),
            Rate(Settings.maskDown + now.Y, was.Y, meshSize.Y)
        );
    }

    /// <summary>
    /// The resting values differ by side: right and up rest at 1, left and down at 0.
    /// </summary>
    protected override void EndReaction(Material material) =>
        (material[keyword], material[right], material[left], material[up], material[down]) = (0, 1, 0, 1, 0);

    protected override void EndReactionTransform(Node target) => target.Place = rest;
}

/// <summary>What conditions make of the figure shows anew.</summary>
sealed partial class EffectReactionPreset : EffectReaction
{
    /// <summary>
    /// Nothing is saved here: the hook is used because it gets the figure, and the base is not
    /// called. Without an interface nothing happens.
    /// </summary>
    protected override void SaveTempShaderProperty(EntityMeshRenderer figure) => reactionActionInterface?.ConditionAction(figure);
}

/// <summary>Signs of conditions come or go.</summary>
sealed partial class EffectReactionConditionEffectView : EffectReaction
{
    /// <summary>
    /// The same hook again, here with both switches taken from the settings; there is no end step
    /// that would take them back.
    /// </summary>
    protected override void SaveTempShaderProperty(EntityMeshRenderer figure) =>
        reactionActionInterface?.SetConditionEffectView(
            figure,
            effectProperty.conditionEffectViewProperty.isActiveEffectView,
            effectProperty.conditionEffectViewProperty.isStopDamageTimer
        );
}
