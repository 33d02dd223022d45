/*
 * Defines conditions that change a unit's posture, and what some of them bring with them. The
 * empty classes rely on the inherited behaviour alone. The rest extend Start: one drops a prepared
 * act, and three treat enemies, told by the type BattleEnemyData, differently from other units, by
 * adding UnableFight or by ordering an escape.
 */
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;

namespace Vorn.Battle;

// Other looks that the series knows.
public sealed partial class KappaConditionFunction : PostureConditionFunction;

public sealed partial class MadouConditionFunction : PostureConditionFunction;

public sealed partial class TranceConditionFunction : PostureConditionFunction;

public sealed partial class DisguiseSoldierConditionFunction : PostureConditionFunction;

public sealed partial class DisguiseMerchantConditionFunction : PostureConditionFunction;

/// <summary>Loses what he was about to do with his clothes.</summary>
public sealed partial class NakedConditionFunction : PostureConditionFunction
{
    protected override void Start()
    {
        base.Start();
        BattleUtility.RemoveActReady(BattleUnitData);
    }
}

/// <summary>Small monsters count as beaten.</summary>
public sealed partial class SkorvChildConditionFunction : ChildConditionFunction
{
    protected override void Start()
    {
        base.Start();
        if (BattleUnitData is BattleEnemyData)
            Battle.BattleConditionController.InterruptAddCondition(BattleUnitData, ConditionType.UnableFight);
    }
}

/// <summary>So do monsters that hop.</summary>
public sealed partial class DaskFrogConditionFunction : FrogConditionFunction
{
    protected override void Start()
    {
        // Enemies skip the inherited start and are only marked as unable to fight; anyone else
        // goes through the usual change.
        if (BattleUnitData is BattleEnemyData)
            Battle.BattleConditionController.InterruptAddCondition(BattleUnitData, ConditionType.UnableFight);
        else
            base.Start();
    }
}

/// <summary>Or they hop away.</summary>
public sealed partial class SkorvFrogConditionFunction : FrogConditionFunction
{
    const int leaves = 2;

    protected override void Start()
    {
        base.Start();
        if (BattleUnitData is not BattleEnemyData)
            return;
        // Keeps Escape abilities whose function group has 2 as the first value of its first
        // function. An ability without a group compares null with 2 and drops out.
        Ability[] ways =
        [
            .. MasterManager
                .GetList<Ability>()
                .Where(a =>
                    a.TypeId == (int)AbilityType.Escape
                    && MasterManager.GetData<FunctionGroup>(a.BattleFunctionGroupId)?.Function1Value1 == leaves
                ),
        ];
        // Without a fitting ability no act is set, and the enemy just stays changed.
        if (ways.Length > 0)
            Battle.BattleActExection.SetBattleActData(
                new BattleActData(BattleUnitData, [BattleUnitData], null, ways, BattleActData.ActType.Final)
            );
    }
}
