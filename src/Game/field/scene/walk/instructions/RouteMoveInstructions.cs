/*
 * Holds the base of all route instructions and those that wait, animate, show or hide.
 * PreExecuteSetup resets the clock when an instruction's turn comes, Execute is polled until it
 * has begun, and Update until it is done. Progress is kept in the instruction itself, while its
 * data is just read.
 */
using Engine;
using Vorn.Entity;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// <summary>Something to do that takes some frames.</summary>
public abstract class RouteMoveInstructionBase(RouteMoveInstructionData data)
{
    protected readonly RouteMoveInstructionData data = data;
    protected float elapsedSec;

    /// <summary>Its turn has come.</summary>
    public virtual void PreExecuteSetup() => elapsedSec = 0;

    /// <summary>Once a frame, until it has begun.</summary>
    public abstract bool Execute(FieldNonPlayer npc);

    /// <summary>Then once a frame, until it is done.</summary>
    public virtual bool Update(FieldNonPlayer npc) => true;

    /// <summary>
    /// Compares before it adds, so a delay of 0 passes on the first call. Once passed it stays
    /// true, as the clock is not reset here.
    /// </summary>
    protected bool HasWaited()
    {
        if (elapsedSec >= data.delay_sec)
            return true;
        elapsedSec += Clock.Delta;
        return false;
    }
}

public sealed class DelayInstruction(RouteMoveInstructionData data) : RouteMoveInstructionBase(data)
{
    /// <summary>
    /// Adds before it compares: with .05 to wait and frames of .02 it is done in the third call,
    /// where HasWaited needs a fourth.
    /// </summary>
    public override bool Execute(FieldNonPlayer npc) => (elapsedSec += Clock.Delta) >= data.delay_sec;
}

/// <summary>So many times, or on and on under what follows.</summary>
public sealed class PlayAnimationInstruction(RouteMoveInstructionData data) : RouteMoveInstructionBase(data)
{
    int curLoopCnt;

    public override void PreExecuteSetup()
    {
        base.PreExecuteSetup();
        curLoopCnt = 0;
    }

    public override bool Execute(FieldNonPlayer npc)
    {
        if (!HasWaited())
            return false;
        npc.PlayAnimation(data.animation_key, data.loop_cnt < 1 ? AnimationPlayMode.Loop : AnimationPlayMode.One, data.speed_scale);
        return true;
    }

    public override bool Update(FieldNonPlayer npc)
    {
        // An endless animation is done at once, so the next instruction begins while it still
        // plays.
        if (data.loop_cnt < 1)
            return true;
        if (npc.IsPlayingAnim)
            return false;
        // Execute has started the first showing, so this counts finished ones: with loop_cnt 3 it
        // restarts after the first and second and ends after the third.
        if (++curLoopCnt >= data.loop_cnt)
            return true;
        npc.PlayAnimation(data.animation_key, AnimationPlayMode.One, data.speed_scale);
        return false;
    }
}

/// <summary>Stands still in one picture of an animation.</summary>
public sealed class CueAnimationInstruction(RouteMoveInstructionData data) : RouteMoveInstructionBase(data)
{
    public override bool Execute(FieldNonPlayer npc)
    {
        npc.CueAnimation(data.animation_key, data.frame);
        return true;
    }
}

/// <summary>Appears as soon as nobody stands in his place.</summary>
public sealed class ShowInstruction(RouteMoveInstructionData data) : RouteMoveInstructionBase(data)
{
    public override bool Execute(FieldNonPlayer npc)
    {
        // While the place is taken this is asked again in the next frame, without a second delay.
        if (!HasWaited() || npc.IsTaken(npc.Node.WorldPlace))
            return false;
        npc.Show(data.duration);
        return true;
    }

    /// <summary>
    /// Waits for the fade to reach exactly 1; HideInstruction waits for exactly 0.
    /// </summary>
    public override bool Update(FieldNonPlayer npc) => npc.FadeAlpha == 1;
}

public sealed class HideInstruction(RouteMoveInstructionData data) : RouteMoveInstructionBase(data)
{
    public override bool Execute(FieldNonPlayer npc)
    {
        if (!HasWaited())
            return false;
        npc.Hide(data.duration);
        return true;
    }

    public override bool Update(FieldNonPlayer npc) => npc.FadeAlpha == 0;
}
