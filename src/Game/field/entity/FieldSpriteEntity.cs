/*
 * Draws a field figure and chooses its animation from the way it moves. InitAssetStructure has to
 * run first: it makes the animator that holds sprite lists, time and play mode, and until then
 * nothing can play. Begin starts a walk for a step through PlayMovingAnim, LookAt sets a standing
 * pose through CueAnimation, and UpdateEntity drives the animator and halts it after the walk. The
 * flags preMoving and keepMovingIfStop, shared by these methods, decide whether that halt takes
 * place.
 */
using System.Numerics;
using Common;
using Engine;
using Vorn.Map;
using static Vorn.Entity.Field.FieldEntityConstants;

namespace Vorn.Entity.Field;

/// <summary>An entity with an animated sprite, which walks while it moves.</summary>
public partial class FieldSpriteEntity : FieldEntity, IBuildingEntity
{
    const string idle = "Idle";
    static readonly Prop useSilhouette = "_UseSilhouette",
        scopeTex = "_ScopeTex",
        focusX = "_RelativeForcusPostionX",
        focusY = "_RelativeForcusPostionY";

    public partial SpriteView? SpriteRenderer { get; set; }

    /// <summary>Sprites, animations and shadow that it has at present.</summary>
    public FieldEntityAssetStructure? AssetStructure { get; set; }
    /// <summary>
    /// Null until InitAssetStructure, and another object after each change of look, so a kept
    /// reference goes stale.
    /// </summary>
    public SpriteAnimVornFieldEntity? SpriteAnimVornField { get; private set; }

    protected override void GatherVisuals(LiveList<Renderer> into) => into.Add(SpriteRenderer);

    public virtual void InitAssetStructure(FieldEntityAssetStructure? assetStructure)
    {
        AssetStructure = assetStructure;
        SpriteAnimVornField = new();
        // Comes before the sprites are set up, because Init empties the lists and the set-up needs
        // the renderer for its blend mode.
        SpriteAnimVornField.Init(SpriteRenderer);
        if (assetStructure?.SpriteAnimStructure is { } animations)
            SpriteAnimVornField.SetupSpritesAnim(animations);
        if (assetStructure?.ShadowInfo is { } shadow)
            SwitchShadow(shadow);
    }

    /// <summary>Gives it another look; the animation goes on.</summary>
    public void SetAssetStructure(FieldEntityAssetStructure assetStructure)
    {
        // Taken before InitAssetStructure puts a new animator in its place; key, time and play
        // state are read from it below, and only then are its lists emptied.
        var old = SpriteAnimVornField;
        InitAssetStructure(assetStructure);
        if (old is null)
            return;
        SpriteAnimVornField!.OverrideOldData(old, GetMovingAnimName(GetNormalizedDirectionVector()));
        old.ClearSprite();
    }

    /// <summary>A loop goes on when the movement ends.</summary>
    public override void PlayAnimation(string animName, AnimationPlayMode? mode = null, float? timeScale = null, bool? flip = null)
    {
        // Throws for an unknown name, so the flag below is then left as it was. Only a loop asked
        // for by the caller sets it, not one that comes from the animation's own mode.
        SpriteAnimVornField?.Play(animName, mode, timeScale, flip);
        if (mode == AnimationPlayMode.Loop)
            keepMovingIfStop = true;
    }

    public void PlayAnimation(string animName, AnimationPlayMode? mode, float? timeScale, bool? flip, Easing.Fuction? easing) =>
        SpriteAnimVornField?.Play(animName, mode, timeScale, flip, easing);

    public override void CueAnimation(string animKey, float frame)
    {
        // An unknown key is passed over here without an exception. Stop works only on a playing
        // animation, hence the start just before it; a negative frame means the end, 1, which is
        // the last sprite.
        SpriteAnimVornField?.Play(animKey);
        SpriteAnimVornField?.Stop(frame < 0 ? 1 : frame);
        preMoving = false;
    }

    public override int GetAnimLoopCount() => SpriteAnimVornField?.loopCount ?? 0;

    public override bool IsPlayingAnim => SpriteAnimVornField is { IsPlay: true };

    public override string GetCurrentAnimKey() => SpriteAnimVornField?.SelectedKey ?? "";

    public bool ContainsAnimationKey(string key) => SpriteAnimVornField?.ContainsKey(key) == true;

    public LiveList<Sprite>? GetAnimationKeyFrameSpriteList(string key) => SpriteAnimVornField?.GetAnimationKeyFrameSpriteList(key);

    /// <summary>
    /// Throws for a key that the look lacks, but gives One when there is no animator.
    /// </summary>
    public AnimationPlayMode GetAnimationPlayMode(string key) => SpriteAnimVornField?.GetAnimationPlayMode(key) ?? default;

    public void SetAnimIntermediateOffset(Vector3 v) => SpriteAnimVornField?.IntermediateOffset = v;

    public Vector3 GetAnimIntermediateOffset() => SpriteAnimVornField?.IntermediateOffset ?? default;

    /// <summary>
    /// Empties the lists only; the sprite shown last stays in the view.
    /// </summary>
    public void ClearSprite() => SpriteAnimVornField?.ClearSprite();

    public void SetSprite(Sprite? sprite) => SpriteRenderer?.Sprite = sprite;

    public void SetShader(Shader shader) => SpriteRenderer?.Material.Use(shader);

    /// <summary>
    /// Sideways is tested first. (0, 1) gives WalkB, while (0, -1) and no direction at all both
    /// give Default.
    /// </summary>
    public virtual string GetMovingAnimName(Vector2 direction) =>
        To4Direction(direction) switch
        {
            { X: > 0 } => AnimAssetData.CommonAnimWalkR,
            { X: < 0 } => AnimAssetData.CommonAnimWalkL,
            { Y: > 0 } => AnimAssetData.CommonAnimWalkB,
            _ => AnimAssetData.CommonAnimDefault,
        };

    /// <summary>Only who is slow moves its feet more slowly.</summary>
    public static float GetAnimTimeScale(FieldSpriteSpeedID? speedId) => Math.Max(1, GetFieldSpriteMoveSecondsPerCell(speedId, 1) / .48f);

    /// <summary>Starts a walking animation, or goes on with it at another speed.</summary>
    public void PlayMovingAnim(string animName, FieldSpriteSpeedID? speedId = null)
    {
        if (animName == "" || SpriteAnimVornField is not { } anim)
            return;
        // A usual step of .24 seconds gives .5, raised to 1; a Quarter step of .96 gives 2, so the
        // frames take twice as long.
        float scale = GetAnimTimeScale(speedId);
        // Also true for the animation that the named one leads on to. Playing it anew at each step
        // would throw it back to its first frame or push it on to its follower.
        bool goesOn = anim.IsPlay && anim.SameAnimation(animName);
        if (goesOn)
            anim.SetTimeScale(scale);
        else
        {
            anim.PlayByPlayMode(animName, scale);
            // Otherwise UpdateEntity could take the new animation for the rest of a former walk
            // and stop it.
            preMoving = false;
            if (keepMovingIfStop)
                anim.ChangePlayMode(AnimationPlayMode.Loop);
        }
        OnMovingAnim(animName, scale, goesOn);
    }

    /// <summary>The walking animation was started, or only got another speed.</summary>
    protected virtual void OnMovingAnim(string animName, float timeScale, bool goesOn) { }

    protected override void Begin(Stride stride)
    {
        base.Begin(stride);
        string animName = stride.Animation;
        var step = Rounded(DestPosition - StartPosition);
        // Without a step there is nothing to play, unless the figure treads on the spot.
        if (step == default && !keepMovingIfStop)
            return;
        autoMoveAnimName = animName;
        // A named animation leaves the direction alone, so a figure can be moved without turning.
        // With false, LookAt doesn't cue a standing pose just before the walk starts.
        if (animName == "" && step != default)
            LookAt(step, false);
        PlayMovingAnim(animName != "" ? animName : GetMovingAnimName(GetNormalizedDirectionVector()), stride.Speed);
    }

    /// <summary>Standing still in the new direction, if wished.</summary>
    public override void LookAt(Vector2 direction, bool changeAnimDefault)
    {
        base.LookAt(direction, changeAnimDefault);
        if (!changeAnimDefault || SpriteAnimVornField is not { } anim)
            return;
        string key = GetMovingAnimName(GetNormalizedDirectionVector());
        // A walk already running in this direction is not cut short by the pose.
        if (!anim.SameAnimation(key))
            CueAnimation(key, -1);
    }

    public override void UpdateEntity()
    {
        if (SpriteAnimVornField is { } anim)
        {
            anim.UpdateAnim();
            // Both updates can be called in turn, since each returns at once in the play modes of
            // the other. A figure that stands counts as a finished step, 1.
            anim.UpdateLinkToMove(IsMovingDestPosition ? MoveRatio : 1);
            if (preMoving && !IsMoving && !keepMovingIfStop)
                anim.Stop(1);
        }
        UpdateFades();
        base.UpdateEntity();
    }

    // Whoever waited for a former fade is not called for this one.
    public override void Show(float duration)
    {
        // Cleared before the fade starts, so a caller sets its callback after this call. A
        // duration of 0 leaves the callback in place.
        if (duration > 0)
            FadeInFinishedCallback = null;
        base.Show(duration);
    }

    public override void Hide(float duration)
    {
        if (duration > 0)
            FadeOutFinishedCallback = null;
        base.Hide(duration);
    }

    /// <summary>Seen only within a mask around some point; null for all of it.</summary>
    public override void SetMask(Sprite? maskSprite)
    {
        SetVisuals(useSilhouette, maskSprite is null ? 0 : 1);
        SetVisuals(scopeTex, maskSprite?.Texture);
    }

    public override void ReflectRelativePosition(Vector2 relativePosition)
    {
        SetVisuals(focusX, relativePosition.X);
        SetVisuals(focusY, relativePosition.Y);
    }

    /// <summary>In the view from above, some have an animation of their own that shows how far it is.</summary>
    public void PlayTransformBirdAnim()
    {
        // Asked first because PlayAnimation throws for an unknown name. In this mode the clock
        // doesn't advance the frames; UpdateLinkToMove does.
        if (ContainsAnimationKey(idle))
            PlayAnimation(idle, AnimationPlayMode.LinkToMovement);
    }

    /// <summary>
    /// Goes by the selected name alone, so it stays true after the animation has stopped.
    /// </summary>
    public bool IsPlayTransforBirdAnim() => GetCurrentAnimKey() == idle;

    public void UpdateTransformBirdAnim(float normalized) => SpriteAnimVornField?.UpdateLinkToMove(normalized);
}
