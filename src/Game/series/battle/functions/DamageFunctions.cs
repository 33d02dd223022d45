/*
 * Reckons and applies blows, spells, drains and throws. In each class Calc stores its outcome in
 * calcResult by way of the controller from Ask, and UpdateParameter later spends that same
 * outcome, so Calc has to come first. AbsorptionFunction builds on MagicFunction and shares its
 * choice between HP and MP.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>A blow with one of the user's parameters so many times as strong.</summary>
public sealed class ParameterFixedCoefficientPhysicalFunction : FunctionBase
{
    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        // Only the increase is added: 40 with a Value2 of 3 needs 80 more to reach 120. The same
        // amount is taken off after GetFightStatus, so the raised parameter counts for this one
        // reckoning and must not outlast it.
        int own = BattleUtility.GetParameterValue(attack, Value1),
            more = own * Value2 - own;
        BattleUtility.ChangeTemporaryParameter(attack, Value1, more);
        var controller = Ask(ability, item);
        controller.SetCalcInfo(new() { baseHitRate = ability?.AccuracyRate ?? item?.Item?.AccuracyRate ?? 0 });
        calcResult = controller.GetFightStatus();
        BattleUtility.ChangeTemporaryParameter(attack, Value1, -more);
    }

    public override void UpdateParameter()
    {
        target.CurrentHP -= calcResult.GetValue(false);
        // An entry for a condition keeps it away whatever value the entry has, since only the key
        // is looked up.
        var resistances = target.ConfirmedResistanceCondtionList();
        target.CurrentConditionList.AddRange(calcResult.GetConditions().Where(c => !resistances.ContainsKey(c.Id)));
    }
}

/// <summary>A spell that harms or heals HP, or MP.</summary>
public class MagicFunction : FunctionBase
{
    protected const int ofMp = 2;

    protected ParameterType Kind => Value1 == ofMp ? ParameterType.MP : ParameterType.HP;

    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        calcResult = Ask(ability, item).GetMagicStatus(Value2);
        ShowMp();
    }

    protected void ShowMp()
    {
        // Only a Hit is renamed. A Recovery has to keep its type, because UpdateParameter tells
        // healing from harm by it.
        if (calcResult.GetHitType() == HitType.Hit && Value1 == ofMp)
            SetHitType(HitType.MPHit);
    }

    public override void UpdateParameter()
    {
        int value = calcResult.GetValue(false);
        BattleUtility.ChangeTemporaryParameter(target, Kind, calcResult.GetHitType() == HitType.Recovery ? value : -value);
    }
}

/// <summary>Drinks HP, or MP, up to what the target has.</summary>
public sealed class AbsorptionFunction : MagicFunction
{
    protected override void Calc(Ability? ability, OwnedItemData? item)
    {
        calcResult = Ask(ability, item).GetMagicStatus(0);
        int value = calcResult.GetValue(false),
            there = Value1 == ofMp ? target.CurrentMP : target.CurrentHP;
        // A drain of 100 from a target with 30 becomes 30. The assignment inside the call lowers
        // value too, so the user's percentage below is reckoned from 30.
        if (there < value)
            calcResult.SetStatus(value = there, calcResult.GetHitType(), calcResult.GetHitCount());
        attackCalcResult = new CalcResult();
        attackCalcResult.SetStatus((int)(Value2 / 100f * value), HitType.Recovery);
    }

    public override void UpdateParameter()
    {
        int value = calcResult.GetValue(false);
        BattleUtility.ChangeTemporaryParameter(target, Kind, -value);
        BattleUtility.ChangeTemporaryParameter(attack, Kind, value);
    }
}

/// <summary>Throws a thing; the named one if the act has none.</summary>
public sealed class ThrowItemFunction : FunctionBase
{
    /// <summary>
    /// The item of the act comes first. Without one, a single item is made from the content in
    /// Value1, and if there is no such content Ask receives null.
    /// </summary>
    protected override void Calc(Ability? ability, OwnedItemData? item) =>
        calcResult = Ask(
                ability,
                item ?? (MasterManager.GetData<Content>(Value1) is { } content ? new OwnedItemClient().CreateOwnedItem(content, 1) : null)
            )
            .GetThrowStatus();

    public override void UpdateParameter()
    {
        target.CurrentHP -= calcResult.GetValue(false);
        target.CurrentConditionList.AddRange(calcResult.GetConditions());
    }
}
