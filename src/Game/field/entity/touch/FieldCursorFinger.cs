/*
 * Marks the place of a touch with two parts: a finger, and a pool of rings below it that has its
 * own animator. Show places both, picks the rings by direction and starts them; StopAnimation lets
 * them run out, and Hide removes them at once. The cursor passes Init and UpdateEntity on to the
 * pool. The pool plays whatever key PreSettingAnimation chose last, so that call has to come
 * before its PlayAnimation.
 */
using System.Numerics;
using Engine;
using Vorn.Map;

namespace Vorn.Entity.Field;

/// <summary>The place that the player has touched to go there: a finger that points at it, over a sign that shows from where the way comes.</summary>
public sealed partial class FieldCursorFinger : FieldEntity
{
    const string down = "FieldCursorDown";
    const float poolStart = 8 / 15f,
        stopSeconds = .2f,
        cursorDepth = -20;

    partial SpriteView? fingerSpriteRenderer { get; set; }
    partial Animator? animator { get; set; }
    partial FieldGuideLinePoolEntity? poolEntity { get; set; }

    protected override void GatherVisuals(LiveList<Renderer> into) => into.Add(fingerSpriteRenderer);

    public void Init() => poolEntity?.Init();

    public void Show(Vector3 position, Vector2 direction, bool isShowFinger)
    {
        // The finger goes to a fixed depth, and the pool is moved back by the difference to lie at
        // the touched depth: for a Z of 5 it gets 25, and -20 + 25 is 5.
        Node.Place = position with { Z = cursorDepth };
        poolEntity?.Node.Place = new(0, 0, position.Z - cursorDepth);
        poolEntity?.PreSettingAnimation(direction);
        PlayAnimation(isShowFinger);
    }

    public void PlayAnimation(bool isShowFinger)
    {
        Node.Active = true;
        fingerSpriteRenderer?.Node.Active = isShowFinger;
        // Cleared before Play, because StopAnimation leaves it true.
        animator?.Set("isLoopEnd", false);
        animator?.Play(down);
        animator?.Refresh();
        // Makes the pool visible again after a Hide by StopAnimation or Hide.
        poolEntity?.Show(0);
        poolEntity?.PlayAnimation(poolStart);
    }

    /// <summary>The player is there.</summary>
    public void StopAnimation()
    {
        // The finger is not switched off here; its animator only learns that the loop may end. The
        // pool changes its key but goes on from the phase it had, so the rings don't jump, and is
        // gone after stopSeconds.
        animator?.Set("isLoopEnd", true);
        if (poolEntity is not { } pool)
            return;
        pool.PreSettingAnimation(default);
        pool.PlayAnimation(pool.GetCurrentPlayingAnimationNormalizedTime());
        pool.Hide(stopSeconds);
    }

    public void Hide()
    {
        Node.Active = false;
        // IsShow asks the finger's node, so that is switched off as well.
        fingerSpriteRenderer?.Node.Active = false;
        poolEntity?.Hide(0);
    }

    /// <summary>
    /// Also false while the cursor is shown without its finger.
    /// </summary>
    public bool IsShow => fingerSpriteRenderer is { Node.Active: true };

    public bool IsPlayDown() => animator?.Now.Is(down) == true;

    public float GetAnimationNormalizedTime()
    {
        if (animator is null)
            return 0;
        float time = animator.Now.Time;
        // Counts up during the down movement and backwards in any other: .25 gives .75 there.
        return IsPlayDown() ? time : 1 - time;
    }

    public override void UpdateEntity()
    {
        base.UpdateEntity();
        poolEntity?.UpdateEntity();
    }
}

/// <summary>Rings on the ground, or half of them towards one side.</summary>
public sealed partial class FieldGuideLinePoolEntity : FieldEntity
{
    static readonly Prop stencilRef = "_StencilRef";

    /// <summary>
    /// Empty until PreSettingAnimation has been called.
    /// </summary>
    string poolAnimKey = "";
    partial SpriteView? poolSpriteRenderer { get; set; }
    partial Animator? poolAnimator { get; set; }

    protected override void GatherVisuals(LiveList<Renderer> into) => into.Add(poolSpriteRenderer);

    public void Init()
    {
        if (poolSpriteRenderer?.Material is { } material)
            (material.Queue, material[stencilRef]) = (MapConstants.RenderQueue.Pool, 2);
    }

    /// <summary>Open towards the side from which the player comes; whole for any other way.</summary>
    public void PreSettingAnimation(Vector2 direction)
    {
        int side = MapUtility.TransformDirectionToInt(direction);
        bool isStraight =
            side
            is MapConstants.DirectionBitUp
                or MapConstants.DirectionBitRight
                or MapConstants.DirectionBitDown
                or MapConstants.DirectionBitLeft;
        poolAnimKey = isStraight ? "Loop" : "Loop2";
        // For any other way the node keeps its former turn and scale.
        if (!isStraight || poolAnimator?.Node is not { } node)
            return;
        node.Turn = node.Turn with { Z = direction.X != 0 ? 270 : 0 };
        // Abs drops an earlier flip and keeps the size. To the right (1, 0) is a turn of 270 with
        // Y positive, to the left the same turn with Y negative; up and down differ likewise at a
        // turn of 0.
        node.Scale = node.Scale with { Y = MathF.Abs(node.Scale.Y) * (direction.X + direction.Y > 0 ? 1 : -1) };
    }

    public void PlayAnimation(float normalizedTime)
    {
        poolAnimator?.Play(poolAnimKey, normalizedTime);
        poolAnimator?.Refresh();
    }

    /// <summary>
    /// The time goes on counting over the loops, so 2.3 becomes .3; without an animator it is 0.
    /// </summary>
    public float GetCurrentPlayingAnimationNormalizedTime() => poolAnimator?.Now.Time % 1 ?? 0;

    public override void UpdateEntity()
    {
        UpdateFades();
        base.UpdateEntity();
    }
}

/// <summary>Where the player has just touched.</summary>
public sealed partial class FieldTapAnimation : FieldEntity
{
    public partial Animator? TapAnimator { get; set; }
}
