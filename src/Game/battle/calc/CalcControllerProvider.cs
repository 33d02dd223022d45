/*
 * Answers what an act does to its target, once SetStatus has named user, target, ability and item.
 * Conditions are reckoned here: ids are looked up, tried against the target, and those it takes go
 * into a fresh CalcResult. Kinds of reckoning that this title lacks run through Unexpected, which
 * logs and hands back a miss. The CalcInfo lies beside this state, and SetStatus leaves it as it
 * was.
 */
using Vorn.Battle;
using Vorn.Battle.Calc;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;

namespace Vorn.Systems;

/// <summary>The calculation of this title: whatever harms or heals goes by a key (<see cref="ClacExecuteQelt"/>), and everything else but conditions misses.</summary>
public sealed partial class CalcControllerProvider : ICalcControllerProvider
{
    /// <summary>
    /// Both are null until SetStatus has run, and the condition questions read target, so SetStatus
    /// has to come first.
    /// </summary>
    CharacterParameterBase attack = null!,
        target = null!;
    Ability? ability;
    OwnedItemData? item;
    CalcInfo calcInfo = new();

    public void SetStatus(
        CharacterParameterBase? attackParameter,
        CharacterParameterBase targetParameter,
        Ability? ability,
        OwnedItemData? item
    )
    {
        // If no body is given for this partial method the call vanishes, and an act without an
        // attacker then counts the target as its own user.
        FindAttacker(ref attackParameter);
        (attack, target, this.ability, this.item) = (attackParameter ?? targetParameter, targetParameter, ability, item);
    }

    /// <summary>Other titles know who acts when nobody is named.</summary>
    partial void FindAttacker(ref CharacterParameterBase? attacker);

    public void SetCalcInfo(CalcInfo calcInfo) => this.calcInfo = calcInfo;

    public CalcInfo GetCalcInfo() => calcInfo;

    // Other titles of the series reckon these.
    public ICalcResult GetFightStatus() => Unexpected();

    public ICalcResult GetFixedRecoveryStatus(int denominator) => Unexpected();

    public ICalcResult GetRecoveryCondition(int conditionId) => Unexpected();

    public ICalcResult GetFixedBaseValueMagicStatus(int baseValue) => Unexpected();

    public ICalcResult GetFixedResultValueRecoveryStatus(int baseValue) => Unexpected();

    public ICalcResult GetStealStatus() => Unexpected();

    /// <summary>
    /// A miss instead of an exception lets the caller go on with an amount of 0.
    /// </summary>
    ICalcResult Unexpected()
    {
        Engine.Log.Info("This title doesn't reckon like that: the act misses");
        return GetFixedStatus(HitType.Miss);
    }

    public ICalcResult GetFixedStatus(HitType hitType) => Result(0, hitType);

    /// <summary>
    /// Each answer needs its own CalcResult, because SetStatus there appends conditions to those
    /// already held.
    /// </summary>
    static CalcResult Result(int value, HitType hitType, IEnumerable<Condition?>? conditions = null)
    {
        var result = new CalcResult();
        result.SetStatus(value, hitType, 0, conditions);
        return result;
    }

    /// <summary>Without a condition: whether the target can be changed at all.</summary>
    public ICalcResult GetAddConditionStatus(int conditionId) =>
        conditionId == 0
            ? GetFixedStatus(ConditionUtility.IsHavingCondition(target, ConditionType.UnableFight) ? HitType.Miss : HitType.Hit)
        : MasterManager.GetData<Condition>(conditionId) is { } condition && Takes(condition) ? Result(0, HitType.Hit, [condition])
        : Result(0, HitType.Miss);

    /// <summary>
    /// Unknown ids and conditions the target doesn't take drop out, and one that remains is enough
    /// for a hit. An empty list misses, whereas the single id 0 asks about UnableFight.
    /// </summary>
    public ICalcResult GetAddConditionStatus(IReadOnlyList<int> conditionIds)
    {
        List<Condition> taken = [.. conditionIds.Select(MasterManager.GetData<Condition>).OfType<Condition>().Where(Takes)];
        return taken.Count > 0 ? Result(0, HitType.Hit, taken) : Result(0, HitType.Miss);
    }

    bool Takes(Condition condition) => Susceptibility.Takes(BattlePlugManager.Instance, target, ability, condition);
}
