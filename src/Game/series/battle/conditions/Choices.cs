/*
 * Hands a unit's decisions to another ActSelect while a condition lasts. Start installs what the
 * subclass's MakeStrategy returns, and Remove puts the default back. Rampage and sketch also need
 * a monster id from SetMonsterId: rampage reads it in Start, while sketch installs its strategy
 * straight from that call. The confusions add a turning figure and may drop the waiting act at the
 * end.
 */
using Vorn.Data.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Somebody or something else decides, as the condition says.</summary>
public abstract partial class StrategyConditionFunction : SignConditionFunction
{
    /// <summary>
    /// Null leaves the present decider in place, as for an enemy under temptation.
    /// </summary>
    protected abstract ActSelect? MakeStrategy();

    protected override void Start()
    {
        base.Start();
        if (MakeStrategy() is { } strategy)
            SetAct(strategy);
    }

    public override void Remove()
    {
        SetDefaultAct();
        base.Remove();
    }
}

public sealed partial class DanceConditionFuntion : StrategyConditionFunction
{
    /// <summary>
    /// Reads the last used ability when the condition starts, so that must still be the dance
    /// itself. With none it passes 0, which ActSelectDance treats as no known dance.
    /// </summary>
    protected override ActSelect MakeStrategy() => new ActSelectDance(BattleUnitData.BattleUnitDataInfo.LastUseAbility?.Id ?? 0);
}

public sealed partial class SpSwordSkyConditionFunction : StrategyConditionFunction
{
    protected override ActSelect MakeStrategy() => new ActSelectSpSwordSky();
}

public sealed partial class TorvikConditionFunction : StrategyConditionFunction
{
    protected override ActSelect MakeStrategy() => new ActSelectTorvik();
}

/// <summary>Draws a monster, which then acts.</summary>
public sealed partial class SketchConditionFunction : StrategyConditionFunction
{
    protected override ActSelect? MakeStrategy() => null;

    public void SetMonsterId(int monsterId) => SetAct(new ActSelectSketch(monsterId));
}

/// <summary>Rages like a monster, and is hurt like one.</summary>
public sealed partial class RampageConditionFunction : StrategyConditionFunction
{
    int monsterId;

    /// <summary>
    /// Only stores the id, so it has to be called before Start. An id without a monster changes
    /// neither the decider nor the resistances.
    /// </summary>
    public void SetMonsterId(int id) => monsterId = id;

    protected override ActSelect? MakeStrategy()
    {
        if (MasterManager.GetData<Monster>(monsterId) is not { } monster)
            return null;
        // An initial condition of 0 stands for none.
        if (monster.InitialCondition != 0)
            Battle.BattleConditionController.InterruptRemoveCondition(BattleUnitData, monster.InitialCondition);
        // Making the strategy also gives the unit the monster's species and resistances, so
        // MakeStrategy is more than a plain factory here and should not be called just to look at
        // its result.
        Parameter.TemporaryRaceList = [.. GroupMasterUtility.GetSpeciesList(monster.Species)];
        attributeGroupDic = GroupMasterUtility.GetResistanceAttributeDic(monster.ResistanceAttribute);
        resistanceConditionDic = GroupMasterUtility.GetResistanceConditionDic(monster.ResistanceCondition);
        return new ActSelectRampage(monsterId);
    }
}

/// <summary>Confused, as other titles have it: members run riot, monsters turn round.</summary>
public abstract partial class SeriesConfusionConditionFunction : StrategyConditionFunction
{
    protected virtual bool ForgetsItsAct => true;

    protected override void Start()
    {
        base.Start();
        // Remove makes the same test, so what was begun for a member or a monster is undone by its
        // own counterpart.
        if (BattleUnitData is BattlePlayerData)
            StartTurning();
        else
            TurnRound(true);
    }

    protected virtual void StartTurning() => Animation?.StartAnimConfusion(IsFrontCorps);

    protected virtual void EndTurning() => Animation?.EndAnimConfusion();

    public override void Remove()
    {
        base.Remove();
        if (BattleUnitData is BattlePlayerData)
            EndTurning();
        else
            TurnRound(false);
        // Comes last, after the default decider is back, so no act from the time of confusion is
        // left waiting.
        if (ForgetsItsAct)
            BattleUtility.RemoveActReady(BattleUnitData);
    }
}

public sealed partial class SkorvConfusionConditionFunction : SeriesConfusionConditionFunction
{
    /// <summary>
    /// Here the act that is ready survives the end of the confusion.
    /// </summary>
    protected override bool ForgetsItsAct => false;

    protected override ActSelect MakeStrategy() =>
        new SkorvActSelectConfusion(BattleUnitData is BattlePlayerData ? ConfusionActionType.Member : ConfusionActionType.Monster);
}

public sealed partial class TemptationConditionFunction : SeriesConfusionConditionFunction
{
    /// <summary>
    /// Enemies get no strategy: they are turned round but go on deciding as before.
    /// </summary>
    protected override ActSelect? MakeStrategy() =>
        BattleUnitData is BattlePlayerData ? new TiroActSelectConfusion(ConfusionActionType.Member) : null;
}

public sealed partial class TiroConfusionConditionFunction : SeriesConfusionConditionFunction
{
    protected override ActSelect? MakeStrategy() =>
        BattleUnitData is BattlePlayerData ? new TiroActSelectConfusion(ConfusionActionType.Member) : null;

    protected override void StartTurning() => BattleUnitData.SetIdleAnimState(IdleAnimState.CorpsConfusionSpin);

    /// <summary>
    /// Sets the spin again at each update, so it returns if something else has changed the idle
    /// state meanwhile.
    /// </summary>
    protected override void Update() => StartTurning();

    protected override void EndTurning() => BattleUnitData.SetIdleAnimState(IdleAnimState.Idle);
}
