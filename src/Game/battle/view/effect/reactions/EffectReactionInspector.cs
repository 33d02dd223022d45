/*
 * Times one reaction and drives it. Init creates the reaction for currentType and binds it to the
 * stage; EffectUpdate then waits out the delay, starts it once, and passes it strength and
 * progress in each frame until its time is up, when End undoes it. EffectLateUpdate repeats the
 * current values after the parts have moved. Until Init has run, updates do nothing.
 */
using Engine;

namespace Vorn.Battle.Effect;

/// <summary>A reaction that an effect brings along: what happens, to whom, and when.</summary>
public sealed partial class EffectReactionInspector : Component, IRepeatable
{
    public ReactitonType currentType;
    public EffectProperty effectProperty = new();

    EffectReaction? currentReaction;
    /// <summary>
    /// Seconds within the current run; with inversePlay it counts down from the full length to 0.
    /// </summary>
    float playTime;
    bool isStart,
        isEnd,
        isFirst;

    /// <summary>Runs backwards, to undo an effect that stayed.</summary>
    public bool inversePlay { get; set; }

    /// <param name="isUpdateCopied">Images of a figure change with it.</param>
    public void Init(EffectStage stage, bool isReverse, bool isUpdateCopied)
    {
        isFirst = stage.isFirst;
        currentReaction = ReactionProvider.Create(currentType);
        currentReaction.Bind(effectProperty, Node, stage, isReverse, isUpdateCopied);
        // Bind has taken its copy of the settings by now, but the delay is read from this object,
        // so the change still counts.
        if (effectProperty.offUseDelayTime)
            effectProperty.delayTime = 0;
    }

    public void SetTargetEntity(LiveList<EntityMeshRenderer> targetEntity) => currentReaction?.SetTargetMeshRenderers(targetEntity);

    /// <summary>
    /// Progress for the fade curve: 0.5 s of 2 s gives 0.25, 2.1 s is held at 1, and a length of 0
    /// gives 1 at once.
    /// </summary>
    float Time => effectProperty.playTime > 0 ? Math.Min(playTime / effectProperty.playTime, 1) : 1;
    bool IsSkipped => effectProperty.isUnique && !isFirst;

    /// <param name="nowTime">Seconds since the effect began.</param>
    public void EffectUpdate(float nowTime)
    {
        if (IsSkipped)
        {
            // Marked as begun and over, so that IsPlay does not hold up the effect and teardown
            // undoes nothing.
            isStart = isEnd = true;
            return;
        }
        if (isEnd || currentReaction is not { } reaction || nowTime < effectProperty.delayTime)
            return;
        if (!isStart)
        {
            playTime = inversePlay ? effectProperty.playTime : 0;
            reaction.Start();
            isStart = true;
        }
        if (!effectProperty.offUsePlayTime)
            playTime += inversePlay ? -Clock.Delta : Clock.Delta;
        // Runs before the check for the end, so a forward run that oversteps its length still
        // shows progress 1 once before it is undone.
        reaction.Update(effectProperty.fade.At(Time), Time);
        // With offUsePlayTime the clock stands still and the reaction is updated until somebody
        // calls End.
        if (effectProperty.offUsePlayTime || !(inversePlay ? playTime <= 0 : playTime > effectProperty.playTime))
            return;
        if (effectProperty.isRepert)
        {
            // A repeat only resets the clock; the reaction is neither ended nor started again, so
            // what it saved at its start remains.
            playTime = inversePlay ? effectProperty.playTime : 0;
            return;
        }
        End();
        isEnd = true;
    }

    /// <summary>After all parts of the effect have moved.</summary>
    public void EffectLateUpdate(float nowTime)
    {
        if (!IsSkipped && !isEnd && nowTime >= effectProperty.delayTime)
            currentReaction?.LateUpdate(effectProperty.fade.At(Time), Time);
    }

    /// <summary>The effect waits for it.</summary>
    public bool IsPlay() => !isStart || !effectProperty.offUsePlayTime && !isEnd;

    /// <summary>Undoes what it changed.</summary>
    public void End()
    {
        if (!effectProperty.isNotReset)
            currentReaction?.End();
    }

    protected override void OnTeardown()
    {
        // Undoes a reaction that is cut off midway; one that ran out has already been through End.
        if (isStart && !isEnd)
            End();
    }
}
