using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>Changes something in everybody who can still fight.</summary>
public abstract class FixedBaseParameterFunction : FunctionBase
{
    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        (this.ability, this.item) = (ability, item);
        calcResult = Ask(ability, item).GetAddConditionStatus(0);
    }
}

// How the target takes elements and conditions.

/// <summary>How it takes one element.</summary>
public sealed class ChangeResistanceAttributeFunction : FixedBaseParameterFunction
{
    public override void UpdateParameter() => target.TemporaryResistanceAttributeList[Value1] = Value2;
}

/// <summary>How it takes one condition.</summary>
public sealed class ChangeResistanceConditionFunction : FixedBaseParameterFunction
{
    public override void UpdateParameter() => target.TemporaryResistanceCondtionList[Value1] = Value2;
}

/// <summary>How it takes the elements of a group.</summary>
public sealed class MultiChangeResistanceAttributeFunction : FixedBaseParameterFunction
{
    static readonly MasterIndex<AttributeGroup, int> groups = new(r => r.GroupId);

    public override void UpdateParameter()
    {
        foreach (var row in groups[Value1])
            target.TemporaryResistanceAttributeList[row.AttributeId] = row.TypeId;
    }
}

/// <summary>Wards off all conditions of a group.</summary>
public sealed class MultiChangeResistanceConditionFunction : FixedBaseParameterFunction
{
    public override void UpdateParameter()
    {
        foreach (int id in GroupMasterUtility.GetConditions(Value1))
            target.TemporaryResistanceCondtionList[id] = (int)ResistanceConditionType.Resist;
    }
}

/// <summary>How easily it flees.</summary>
public sealed class FearFunction : FixedBaseParameterFunction
{
    public override void UpdateParameter() => target.TemporaryFear += Value1;
}

// What the target can do.

/// <summary>One parameter by a fixed amount.</summary>
public sealed class PersistanceParameterFixedFunction : FixedBaseParameterFunction
{
    public override void UpdateParameter() => BattleUtility.ChangeParameterForBattle(target, Value1, Value2);
}

/// <summary>One parameter by an amount within limits.</summary>
public sealed class PersistanceParameterRangeFunction : FixedBaseParameterFunction
{
    public override void UpdateParameter() =>
        BattleUtility.ChangeParameterForBattle(target, Value1, CommonUtility.GetRandPlus(Value2, Value3));
}

/// <summary>The same, for this battle.</summary>
public sealed class TempParameterRangeFunction : FixedBaseParameterFunction
{
    public override void UpdateParameter() =>
        BattleUtility.ChangeParameterForBattle(target, Value1, CommonUtility.GetRandPlus(Value2, Value3));
}

/// <summary>All parameters of a group, for this battle and without fail.</summary>
public sealed class TempParameterFixedFunction : FixedBaseParameterFunction
{
    protected override void Calc(Ability? ability, OwnedItemData? item) =>
        calcResult = BattleControllerManagement.currentProvider.GetFixedStatus(HitType.Hit);

    public override void UpdateParameter()
    {
        foreach (var (parameter, amount) in GroupMasterUtility.GetParameterDic(Value1, target))
            BattleUtility.ChangeParameterForBattle(target, parameter, amount);
    }
}

/// <summary>All parameters of a group, up or down.</summary>
public class MultiPersistanceParameterFixedFunction : FixedBaseParameterFunction
{
    const int down = 2;
    static readonly MasterIndex<ParameterGroup, int> groups = new(r => r.GroupId);

    protected virtual int Amount(ParameterGroup row) => row.Value;

    public override void UpdateParameter()
    {
        foreach (var row in groups[Value1])
            BattleUtility.ChangeParameterForBattle(target, row.ParameterId, row.VerticalId == down ? -Amount(row) : Amount(row));
    }
}

/// <summary>The same by whole multiples of what the target has.</summary>
public sealed class MultiPersistanceParameterRangeFunction : MultiPersistanceParameterFixedFunction
{
    protected override int Amount(ParameterGroup row) => BattleUtility.GetParameterValue(target, row.ParameterId) * (row.Value / 100);
}
