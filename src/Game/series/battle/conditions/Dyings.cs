/*
 * Conditions around dying and turning to stone. ProteusDyingConditionFunction only names the
 * ability for its base, while the other two act in ActEndUpdate: reraise hands over a final act
 * that revives the unit, and mineralization takes an enemy's last HP.
 */
using Vorn.Data.Master;
using Vorn.Defaine;

namespace Vorn.Battle;

/// <summary>Wards himself when he is dying.</summary>
public sealed partial class ProteusDyingConditionFunction : DyingActConditionFunction
{
    protected override int AbilityId => 243;
}

/// <summary>Gets up again, once.</summary>
public sealed partial class ReraiseConditionFunction : BattleConditionFunction
{
    const int revives = 290;
    /// <summary>
    /// Set before the revive act is handed over, so a further ActEndUpdate cannot hand over a
    /// second one.
    /// </summary>
    bool execReraise;

    public override void ActEndUpdate()
    {
        if (
            execReraise
            || !BattleUnitData.HasCondition(ConditionType.UnableFight)
            || MasterManager.GetData<Ability>(revives) is not { } ability
        )
            return;
        execReraise = true;
        Battle.BattleStatusControl.BattleStatusControlInfo.ActDecision(
            new(null, [BattleUnitData], null, [ability], BattleActData.ActType.Final)
        );
        // Uses up the condition itself once the act is decided.
        BattleUtility.RemoveAllConditions(BattleUnitData, ConditionType);
    }
}

/// <summary>Of stone, whoever it is; monsters fall with it.</summary>
public sealed partial class MineralizationConditionFunction : HoldingConditionFunction
{
    protected override void InitConditionEffect() => LoadConditionEffect();

    protected override void Start()
    {
        base.Start();
        SetStone(1);
        // The slow form has nothing left to do once the unit is stone.
        BattleUtility.RemoveAllConditions(BattleUnitData, ConditionType.SlowlyMineralization);
    }

    public override void Remove()
    {
        base.Remove();
        SetStone(0);
    }

    public override void ActEndUpdate()
    {
        // Members keep their HP and stay as stone until Remove.
        if (BattleUnitData is BattleEnemyData)
            Parameter.CurrentHP = 0;
    }
}
