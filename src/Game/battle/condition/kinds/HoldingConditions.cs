/*
 * Holds units still. Hold and Release set and lift the block on acts and the stopped animation as
 * a pair, and isHolding lets each condition do so only once. The usual Start holds, shows the sign
 * and drops a prepared act; the usual Remove releases, takes the sign away and stands the bearer
 * idle. Derived kinds add their own pose, shaking or place around these steps.
 */
using Vorn.Management;

namespace Vorn.Battle;

/// <summary>Keeps its bearer from acting and moving.</summary>
public abstract partial class HoldingConditionFunction : SignConditionFunction
{
    /// <summary>
    /// Guards against uneven pairs: a second Hold or a Release without a Hold does nothing.
    /// </summary>
    bool isHolding;

    protected void Hold()
    {
        if (isHolding)
            return;
        isHolding = true;
        BattleUnitData.SetActNotPossible(true);
        Animation?.SetIsStop(true);
    }

    protected void Release()
    {
        if (!isHolding)
            return;
        isHolding = false;
        BattleUnitData.SetActNotPossible(false);
        Animation?.SetIsStop(false);
    }

    protected override void Start()
    {
        Hold();
        base.Start();
        // Without this an act prepared before the hold would still stand ready.
        BattleUtility.RemoveActReady(BattleUnitData);
    }

    public override void Remove()
    {
        Release();
        base.Remove();
        StandIdle();
    }
}

/// <summary>Time stands still for him.</summary>
public sealed partial class StopConditionFunction : HoldingConditionFunction
{
    protected override void Start()
    {
        // The figure itself is halted as well, not only its animation; Remove sets it going before
        // the base takes over.
        Figure?.isPlay = false;
        base.Start();
    }

    public override void Remove()
    {
        Figure?.isPlay = true;
        base.Remove();
    }
}

/// <summary>Whoever wakes by himself begins to wait anew; whoever is woken goes on.</summary>
public partial class SleepConditionFunction : HoldingConditionFunction
{
    protected override void Start()
    {
        // Already held here, before the pose; the Hold in the base Start then returns at once.
        Hold();
        Pose(SpriteEntityState.Dying);
        base.Start();
    }

    /// <summary>
    /// Paralysis inherits this, so its natural end empties the gauge too.
    /// </summary>
    protected override void NaturalRecovery() => EmptyGauge();
}

/// <summary>Twitches and can do nothing else.</summary>
public sealed partial class ParalysisConditionFunction : SleepConditionFunction
{
    protected override void Start()
    {
        base.Start();
        // Only members shake, and Remove asks the same question before it stops them.
        if (BattleUnitData is BattlePlayerData)
            Figure?.EntityShake.Play(
                BattleConstants.ParalysisTime,
                BattleConstants.ParalysisWidth,
                BattleConstants.ParalysisCooltime,
                BattleConstants.ParalysisCount
            );
    }

    public override void Remove()
    {
        if (BattleUnitData is BattlePlayerData)
            Figure?.EntityShake.Stop();
        base.Remove();
    }
}

/// <summary>His armour holds him.</summary>
public sealed partial class MagneticForceConditionFunction : HoldingConditionFunction
{
    protected override void Start()
    {
        // Only X is set back to his place in the corps; Y and Z stay as they are.
        if (BattleUnitData is BattlePlayerData { corpsIndex: var index })
            Figure?.Node.Place = Figure.Node.Place with
            {
                X = BattleUtility.GetPositionPlayer(BattleUtility.GetCorpsId(BattleUnitData), index).X, // he may float
            };
        BattleUnitData.SetStandingState(StandingState.Idle);
        Animation?.AnimDying(true);
        // The base Start isn't called, so an act already prepared is kept and the effect has to be
        // created here. Remove likewise skips the base and destroys the effect itself.
        Hold();
        InitConditionEffect();
    }

    public override void Remove()
    {
        Release();
        Animation?.AnimDying(false);
        DestroyEffect();
    }
}
