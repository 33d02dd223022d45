using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>A condition that makes its bearer's gauge fill faster or slower, by so many percent.</summary>
public interface IATBSpeedDiameter
{
    int GetSpeedDiameter();
}

/// <summary>Faster than the others, and what has befallen him is over sooner.</summary>
public partial class HeistConditionFunction : SignConditionFunction, IATBSpeedDiameter
{
    public int GetSpeedDiameter() => Condition.RateValue1;

    protected override void Start()
    {
        if (!BattleUnitData.HasCondition(ConditionType.UnableFight))
            base.Start();
        BattleUnitData.SetTimeMagnification(2);
    }

    public override void Remove()
    {
        base.Remove();
        BattleUnitData.SetTimeMagnification(1);
    }
}

/// <summary>Slower than the others, and suffers longer.</summary>
public sealed partial class SlowConditionFunction : SignConditionFunction, IATBSpeedDiameter
{
    public int GetSpeedDiameter() => -Condition.RateValue1;

    protected override void Start()
    {
        base.Start();
        BattleUnitData.SetTimeMagnification(0.5f);
    }

    public override void Remove()
    {
        base.Remove();
        BattleUnitData.SetTimeMagnification(1);
    }
}

/// <summary>Acts while time stands still for all others.</summary>
public sealed partial class QuickConditionFunction : SignConditionFunction
{
    bool isOver;

    protected override void Start()
    {
        base.Start();
        BattleUnitData.BattleUnitDataInfo.ActSelectController?.SetAct(new ActSelectQuick(), true);
        Battle.BattleFieldConditionController.Add(FieldConditionType.Quick, new FieldConditionData());
        Battle
            .BattleFieldConditionController.battleFieldConditionFunction.GetValueOrDefault(FieldConditionType.Quick)
            ?.SetParameter(Parameter, null);
    }

    /// <summary>While he sleeps, rages or is confused all others would wait for nothing.</summary>
    protected override void Update()
    {
        if (!BattleUnitData.IsActable() || BattleUnitData.BattleUnitDataInfo.ActSelectController?.GetAct() is not ActSelectQuick)
            DropRow();
    }

    protected override void NaturalRecovery() => ExitQuick();

    public override void Remove()
    {
        ExitQuick();
        base.Remove();
    }

    void ExitQuick()
    {
        if (isOver)
            return;
        isOver = true;
        Battle.BattleFieldConditionController.Remove(FieldConditionType.Quick);
        SetDefaultAct();
        BattleUnitData.SetSelectedCount(0);
    }
}
