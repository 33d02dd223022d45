/*
 * Gives a set of battle conditions their own behaviour on top of the shared condition classes.
 * Those with an empty body add nothing to what they inherit. The others hook into the life of a
 * condition: Start applies it, Update and EntityUpdate react while it lasts, ActEndUpdate follows
 * an act and Remove takes changes back. They work on the unit's parameters, its figure, its owned
 * character data, or on parameterGroupDic, a table of values keyed by ParameterType.
 */
using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;

namespace Vorn.Battle;

// Other titles of the series know these; this one's table does not name them.
public sealed partial class OverlayMarkConditionFunction : SignConditionFunction;

public sealed partial class DefensiveLightConditionFunction : SignConditionFunction;

public sealed partial class BlackBeltConditionFunction : BattleConditionFunction;

public sealed partial class TipsForKnightsConditionFunction : BattleConditionFunction;

public sealed partial class NotTargetingConditionFunction : BattleConditionFunction;

public sealed partial class SnipersEyeConditionFunction : BattleConditionFunction;

public sealed partial class SalmonConditionFunction : BattleConditionFunction;

public sealed partial class RestrictedBattleConditionFunction : BattleConditionFunction;

public sealed partial class CombatIneffectiveConditionFunction : BattleConditionFunction;

public sealed partial class DaskSummonerConditionFunction : BattleConditionFunction;

public sealed partial class KnightDefendConditionFunction : DefendConditionFunction;

/// <summary>Nothing hurts him, and then he may act again.</summary>
public sealed partial class NoDamageConditionFunction : BattleConditionFunction
{
    public override void Remove() => BattleUnitData.SetActNotPossible(false);
}

/// <summary>A spirit without strength.</summary>
public sealed partial class GhostConditionFunction : SignConditionFunction
{
    protected override void Start()
    {
        base.Start();
        // Comes after the inherited start, so zero is what remains whatever that start does to the
        // HP.
        Parameter.CurrentHP = 0;
    }
}

/// <summary>Only his outline is seen.</summary>
public sealed partial class VanishConditionFunction : SignConditionFunction
{
    static readonly Prop hollowOut = "_HollowOut";

    /// <summary>
    /// The shader value is 1 while he is hidden and 0 again on removal; a unit without a figure is
    /// passed over.
    /// </summary>
    protected override void Start() => Figure?.characterSR.SetFloat(hollowOut, 1);

    public override void Remove()
    {
        Figure?.characterSR.SetFloat(hollowOut, 0);
        base.Remove();
    }
}

/// <summary>Spells last longer the better one knows them.</summary>
public sealed partial class DaskAuraCondtionFunction : AuraConditionFunction
{
    /// <summary>
    /// Set in the constructor, so the value stands before Start can run.
    /// </summary>
    public DaskAuraCondtionFunction() => calculationFixedValue = 12;
}

public sealed partial class DaskProteusCondtionFunction : ProteusConditionFunction
{
    public DaskProteusCondtionFunction() => calculationFixedValue = 12;
}

public sealed partial class DaskHeistConditionFunction : HeistConditionFunction
{
    public DaskHeistConditionFunction() => calculationFixedValue = 24;
}

/// <summary>Strikes better the longer he has been at it.</summary>
public sealed partial class DaskWarriorConditionFunction : BattleConditionFunction
{
    protected override void Start()
    {
        // A unit without an owned character has no job level and keeps its table unchanged.
        if (BattleUnitData.GetOwnedCharacterData() is not { } owner)
            return;
        // A copy is changed, so the dictionary that was there before stays as it was for whoever
        // else holds it. An entry for the critical rate is overwritten, the others are kept. Job
        // levels 1 to 30 give 10, 31 to 70 give 15, 71 to 99 give 20; level 0 or 100 gives 0.
        parameterGroupDic = new Dictionary<int, int>(parameterGroupDic)
        {
            [(int)ParameterType.CriticalRate] = BattleUtility.GetJobLevel(owner) switch
            {
                < 1 or > 99 => 0,
                <= 30 => 10,
                <= 70 => 15,
                _ => 20,
            },
        };
    }
}

/// <summary>Twice as hard to hurt when he is dying.</summary>
public sealed partial class DaskVikingConditionFunction : SignConditionFunction
{
    /// <summary>
    /// The dying state that was last acted on. It begins as false, so a unit in good health causes
    /// no work at the start.
    /// </summary>
    bool isTrigger;

    protected override void Start() => Update();

    protected override void Update()
    {
        bool isDying = BattleUnitData.HasCondition(ConditionType.Dying);
        // Only a change goes further, which keeps the effect and the recalculation from running at
        // every update.
        if (isDying == isTrigger)
            return;
        isTrigger = isDying;
        if (isDying)
            InitConditionEffect();
        if (Parameter is not PlayerCharacterParameter p)
            return;
        // The bonus is the confirmed value less its temporary share, so 50 confirmed with 10
        // temporary gives 40 more. Without the subtraction, temporary bonuses would be doubled
        // too. On recovery both entries become 0.
        parameterGroupDic = new Dictionary<int, int>
        {
            [(int)ParameterType.Defense] = isDying ? p.ConfirmedDefense() - p.TemporaryDefense : 0,
            [(int)ParameterType.AbilityDefense] = isDying ? p.ConfirmedAbilityDefense() - p.TemporaryAbilityDefense : 0,
        };
        Battle.BattleStatusControl.UpdateTempParamter();
    }

    protected override void EntityUpdate() => Update();
}

/// <summary>Gathers strength until he does something else.</summary>
public sealed partial class DaskAccumulateConditionFunction : BattleConditionFunction
{
    const int gathered = 30;

    protected override void Update()
    {
        // && binds before ||, so this returns when there is no act, or when the act is neither a
        // Change ability nor the use of an item. Without an ability, only the use of an item gets
        // past.
        if (
            Battle.BattleActExection.GetActData(BattleUnitData) is not { } act
            || act.Ability?.TypeId != (int)AbilityType.Change && act.CurrentUseType != BattleActData.UseType.Item
        )
            return;
        DropRow();
        // The gathered condition goes together with this one; if the master data lacks it, nothing
        // more is removed.
        if (MasterManager.GetData<Condition>(gathered) is { } other)
            Parameter.CurrentConditionList.Remove(other);
    }
}

/// <summary>Keeps a monster that it knows.</summary>
public sealed partial class CaptureConditionFunction : BattleConditionFunction
{
    protected override void Start()
    {
        // Only an empty slot, id 0, is filled, so a monster already kept is not replaced. The
        // first targeted unit counts; without a target, or if it is no monster, the slot stays 0.
        if (BattleUnitData.GetOwnedCharacterData() is { OwnedMonsterId: 0 } owner)
            owner.OwnedMonsterId = BattleUnitData.BattleUnitDataInfo.TargetedUnitDatas?.FirstOrDefault()?.GetMonster()?.Id ?? 0;
    }

    public override void Remove()
    {
        if (BattleUnitData.GetOwnedCharacterData() is { } owner)
            owner.OwnedMonsterId = 0;
    }
}

/// <summary>The battle ends as soon as nobody acts.</summary>
public sealed partial class DiveConditionFunction : SignConditionFunction
{
    public override void ActEndUpdate() => Battle.BattleEndJugment.Force();
}

/// <summary>Silence over the whole battle, of which only its name is asked.</summary>
public sealed partial class MuteFieldConditionFunction : BattleFieldConditionFunction
{
    /// <summary>
    /// Both overrides are empty so that the inherited start and removal do not run.
    /// </summary>
    protected override void Start() { }

    public override void Remove() { }
}
