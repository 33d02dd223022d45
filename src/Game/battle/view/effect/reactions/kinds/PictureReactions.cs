/*
 * Changes what is drawn: fading images behind a mover, a second texture, poses, replaced sprites
 * and dice. The classes are independent of one another and take their settings from
 * effectProperty. Those that concern the one who acts go through attackRenderer or
 * reactionActionInterface and do nothing to him when these are null. The afterimages are the only
 * part that keeps a changing list between frames; the pose and the direct sprite undo their change
 * at the end, while the second texture has no step that removes it.
 */
using System.Numerics;
using Engine;

namespace Vorn.Battle.Effect;

/// <summary>Whoever moves leaves images of himself behind, which fade.</summary>
sealed partial class EffectReactionAfterimage : EffectReaction
{
    const float behind = 1;

    /// <summary>Oldest first, with the seconds that each has left before it fades, and until it is gone.</summary>
    readonly LiveList<SpriteView> afterImages = new();
    /// <summary>
    /// Runs parallel to afterImages: index i means the same image in both, so they must be added
    /// to, removed from and cleared together.
    /// </summary>
    readonly List<(float Life, float Fade)> times = [];
    /// <summary>
    /// Where the latest image was left, not where the figure is now. The distance to the next image
    /// is measured from here.
    /// </summary>
    Vector3 currentPosition;
    partial Node? parent { get; set; }

    /// <summary>The first of several.</summary>
    partial EntityMeshRenderer? figure { get; set; }

    AfeterImageProperty Settings => effectProperty.afterImageProperty;

    protected override void StartReactionTransform(Node transform)
    {
        // Once a figure is chosen, later targets are ignored until EndReactionTransform sets it to
        // null.
        if (figure != null || transform.Get<EntityMeshRenderer>() is not { } first)
            return;
        figure = first;
        parent = new Node("AfterimageParent", effectTransform);
        Leave(first);
    }

    void Leave(EntityMeshRenderer from)
    {
        // Noted even if no image can be made, so that the next attempt waits for the full distance
        // again.
        currentPosition = from.Node.WorldPlace;
        if (parent is not { } below || from.Sprite is not { } picture)
            return;
        var image = new Node("Afterimage", below).Add<SpriteView>();
        image.Sprite = new(picture.Texture, picture.Area, new(.5f, 0)); // figures stand on the middle of their lower edge
        // Divided by the parent's scale so that the image ends up as large as the figure: a world
        // scale of 2 below a parent of .5 needs 4.
        image.Node.Scale = from.Node.WorldScale / below.WorldScale;
        image.Node.WorldPlace = currentPosition + new Vector3(0, 0, behind);
        image.Color = Color.White.WithAlpha(Settings.defalutAlpha);
        afterImages.Add(image);
        times.Add((Settings.lifeTime, Settings.fadeTime));
    }

    protected override void UpdateReactionTransform(Node transform, float parcent, float time)
    {
        // Lets only the followed figure through; otherwise further targets would age the images
        // several times in a frame.
        if (figure is not { } moving || transform != moving.Node)
            return;
        // Taken before a new image may be added, so the loop below leaves that one alone until the
        // next frame.
        int count = afterImages.Count;
        // size limits the images that exist at once, not in total: when one has faded away,
        // another may follow while duration lasts.
        if (
            count < Settings.size
            && time < Settings.duration
            && Vector3.Distance(currentPosition, moving.Node.WorldPlace) >= Settings.distance
        )
            Leave(moving);
        // Goes backwards because RemoveAt shifts the later entries, which have been dealt with by
        // then.
        for (int i = count - 1; i >= 0; i--)
        {
            var (life, fade) = times[i];
            if (life > 0)
                life -= Clock.Delta;
            else
                fade -= Clock.Delta;
            times[i] = (life, fade);
            if (life > 0)
                continue;
            // With a fadeTime of .5 and a starting alpha of .8, .25 seconds left give .4. A
            // fadeTime of 0 never gets to the division, as the image is removed at once.
            if (fade > 0)
            {
                afterImages[i]?.Color = Color.White.WithAlpha(fade / Settings.fadeTime * Settings.defalutAlpha);
                continue;
            }
            afterImages[i]?.Node.Destroy();
            afterImages.RemoveAt(i);
            times.RemoveAt(i);
        }
    }

    protected override void EndReactionTransform(Node target)
    {
        // The images hang below this node, so the lists only need to be emptied afterwards.
        parent?.Destroy();
        afterImages.Clear();
        times.Clear();
        figure = null;
    }
}

/// <summary>A second picture slides over figures and ground, and stays.</summary>
sealed partial class EffectReactionMultiSprite : EffectReaction
{
    protected override void StartReaction(Material material)
    {
        var over = effectProperty.multiSpriteProperty;
        // Figures and ground get the texture through their own methods, apart from the material
        // that is set up below.
        foreach (var figure in entityMeshRenderers)
            figure.SetMultiSprite(over.Texture);
        battleBackgroundController?.SetMultiSprite(over.Texture);
        material.Set("_SubTex", over.Texture);
        material["_IsMultiTexture"] = material["IS_MULTI_TEXTURE"] = 1;
        // Otherwise _RepeatTime keeps whatever value the material had.
        if (over.useRepeatTime)
            material["_RepeatTime"] = over.repeatTime;
        material["_Overlapped"] = over.Overlapped;
        (material["_ScrollX"], material["_ScrollY"]) = (over.ScrollSpeed.X, over.ScrollSpeed.Y);
        (material["_Frequency"], material["_Speed"], material["_AmplitudeX"], material["_AmplitudeY"]) = (
            over.rasterStatus.frequency,
            over.rasterStatus.speed,
            over.rasterStatus.amplitude.X,
            over.rasterStatus.amplitude.Y
        );
        material["_IsAdditionMultiSprie"] = material["IS_ADDITION_MULTI"] = over.ColorType == ColorType.Additional ? 1 : 0;
    }

    protected override void UpdateReaction(Material material, float parcent, float time)
    {
        var (r, g, b, a) = effectProperty.multiSpriteProperty.Color;
        // Alpha is scaled together with the colour, so at a parcent of 0 all four channels are 0,
        // and at .5 they are half.
        material.Set("_MultiTintColor", new Color(r * parcent, g * parcent, b * parcent, a * parcent));
    }
}

/// <summary>Who acts takes another pose.</summary>
sealed partial class EffectReactionSprite : EffectReaction
{
    protected override void StartReactionTransform(Node transform) =>
        reactionActionInterface?.ChangeAnimation(
            CharacterMotionStructure.MotionDics[effectProperty.motion],
            effectProperty.isSpriteReverse,
            effectProperty.isUpdateSpriteImmidiately
        );

    protected override void EndReactionTransform(Node target) =>
        reactionActionInterface?.ChangeAnimation(
            CharacterMotionStructure.MotionDics[BattleProviderManager.GetSerialBattleUtility().RestingPose],
            false,
            false
        );
}

/// <summary>Who acts shows another picture.</summary>
sealed partial class EffectReactionDirectSprite : EffectReaction
{
    partial Sprite? baseSprite { get; set; }

    /// <summary>
    /// Remembered at set-up, before StartReactionTransform replaces the picture; read any later, it
    /// would bring back the wrong one.
    /// </summary>
    protected override void InitSetting() => baseSprite = attackRenderer?.Sprite;

    protected override void StartReactionTransform(Node transform) => attackRenderer?.Sprite = effectProperty.changeSprite;

    protected override void EndReactionTransform(Node target) => attackRenderer?.Sprite = baseSprite;
}

/// <summary>A monster shows its other side while the reaction is strong.</summary>
sealed partial class EffectReactionEnemyChangeSprite : EffectReaction
{
    /// <summary>
    /// Decided anew on each update, so the monster turns back when parcent falls to .5 or below.
    /// </summary>
    protected override void UpdateReactionTransform(Node transform, float parcent, float time) =>
        reactionActionInterface?.EnemyChangeSprite(parcent > .5f);
}

/// <summary>A die of the effect shows what the act has thrown; a die that nobody threw shows anything.</summary>
sealed partial class EffectReactionDice : EffectReaction
{
    protected override void StartReactionTransform(Node transform)
    {
        if (transform.Get<Particles>() is not { } die)
            return;
        var thrown = reactionActionInterface?.GetDiceValue() ?? [];
        // dicePosition counts from 0 but faces count from 1: with throws of 4 and 2, position 1
        // shows face 2, which is diceSprites[1]. A position beyond the throws gets a random face.
        int face = effectProperty.dicePosition < thrown.Count ? thrown[effectProperty.dicePosition] : ReactionProvider.Looks.Int(1, 7);
        // The frames have to go so that the single picture set next is the one that shows.
        die.Frames.Clear();
        die.Sprite = effectProperty.diceSprites[face - 1];
    }
}

/// <summary>What flies looks like who acts, in his present pose.</summary>
sealed partial class EffectReactionAlwaysUpdatingSprite : EffectReaction
{
    protected override void UpdateReactionTransform(Node transform, float parcent, float time)
    {
        // Repeated on each update, since the attacker's sprite may change while the part is
        // flying.
        if (effectProperty.targetObject?.Get<Particles>() is { } pictures)
            pictures.Sprite = attackRenderer?.Sprite;
    }
}
