/*
 * Turns the results already in ICalcResultDic into a drain of HP or MP. PrevCalc has to run first,
 * because it notes what each target had, and both the limit in HitCalc and the restoring in
 * UpdateParameter rest on that. HitCalc rewrites the results of the targets and splits the sum
 * into equal shares, which UpdateParameter pays out from gains.
 */
using Engine;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Function;

/// <summary>What an earlier function took from the targets goes to the user, or to his whole side. From the undead he gets less than nothing.</summary>
public sealed class BattleFunction13 : BattleBasicFunction
{
    /// <summary>What each target had before the act.</summary>
    readonly Dictionary<BattleUnitData, int> targetPrevCurrent = [];
    readonly OrderedMap<BattleUnitData, int> gains = [];

    // Eight ways to drink, in the order of their numbers.
    bool IsMp => Value1 % 2 == 0;
    /// <summary>
    /// Kinds 3, 4, 7 and 8 feed the whole side: 3 gives (3 - 1) / 2 = 1, which is odd, while 5
    /// gives 2, which is even, and feeds the actor alone.
    /// </summary>
    bool IsForAll => (Value1 - 1) / 2 % 2 == 1;
    bool IsLimited => Value1 <= 4;

    int Current(BattleUnitData unit) => IsMp ? unit.BattleUnitDataInfo.Parameter!.CurrentMP : unit.BattleUnitDataInfo.Parameter!.CurrentHP;

    void Change(BattleUnitData unit, int amount) =>
        BattleUtility.ChangeTemporaryParameter(unit.BattleUnitDataInfo.Parameter!, IsMp ? ParameterType.MP : ParameterType.HP, amount);

    bool IsReverse(BattleUnitData target) =>
        BattleUtility.IsReverseRecovery(Actor?.BattleUnitDataInfo.Parameter, target.BattleUnitDataInfo.Parameter);

    static bool IsUnharmed(BattleUnitData unit) => BattleUtility.CheckHaveConditions(unit, ConditionType.NoDamage);

    public override void FixedTarget() { }

    public override void PrevCalc()
    {
        foreach (var target in Targets)
            targetPrevCurrent[target] = Current(target);
    }

    public override void HitCalc()
    {
        var ability = battleActData.Ability;
        // An ability must have the AI type in Value3, while an act without an ability passes. With
        // no result for the first target there is nothing to drain.
        if (
            ability != null && AbilityUtility.GetForAiType(ability) != Value3
            || Actor is not { } actor
            || FirstTarget is null
            || !ICalcResultDic.ContainsKey(FirstTarget)
        )
            return;
        List<BattleUnitData> party = [.. IsForAll ? GetAllRangeFriend(actor) : [], actor];
        var values = GetAbsorptionValues(party);
        foreach (var (unit, result) in ICalcResultDic)
        {
            // Results of another type, such as a miss, keep the amount and type they came with.
            if (result.GetHitType() != (IsMp ? HitType.MPHit : HitType.Hit))
                continue;
            if (IsUnharmed(unit))
                result.SetStatus(0, HitType.Zero);
            else
                result.SetStatus(
                    values.GetValueOrDefault(unit),
                    values.GetValueOrDefault(unit) == 0 ? HitType.Zero : result.GetHitType(),
                    result.GetHitCount()
                );
        }
        if (ICalcResultDic.Values.All(r => r.GetHitType() == HitType.Miss))
            return;
        // The division drops the remainder, so 100 among three gives 33 each. Reversed targets
        // count as negative, so the share can fall below zero and is then taken from the party.
        // The actor is in the party, so the count is at least 1.
        int share = values.Values.Sum() / party.Count;
        foreach (var unit in party)
        {
            var gain = new CalcResult();
            gain.SetStatus(share, IsMp ? HitType.MPRecovery : HitType.Recovery);
            ICalcAttackDic[unit] = gain;
            gains[unit] = share;
        }
    }

    Dictionary<BattleUnitData, int> GetAbsorptionValues(List<BattleUnitData> party)
    {
        var values = new Dictionary<BattleUnitData, int>();
        int pool = party.Sum(Current);
        foreach (var target in Targets)
        {
            if (!ICalcResultDic.TryGetValue(target, out var result))
                continue;
            int value = result.GetValue(false);
            bool isReverse = IsReverse(target);
            // A target that had 80 yields at most 80, even from a blow of 120. With a reversed
            // target it is the party that pays, so the limit is what its members have together.
            if (IsLimited)
                value = Math.Min(value, isReverse ? pool : targetPrevCurrent[target]);
            values[target] = isReverse ? -value : value;
        }
        return values;
    }

    static IEnumerable<BattleUnitData> GetAllRangeFriend(BattleUnitData actor) =>
        (actor is BattlePlayerData ? (BattleUnitData[])Battle.GetPlayerUnits() : Battle.GetEnemyUnits()).Where(u =>
            u != actor
            && !BattleUtility.IsNotTargeting(u.BattleUnitDataInfo.Parameter, true)
            && !u.BattleUnitDataInfo.Parameter!.ConfirmedConditionList().Exists(c => c.RecoveryInvalid == 1)
        );

    public override void UpdateParameter()
    {
        foreach (var target in Targets)
        {
            if (!IsReverse(target) || !ICalcResultDic.TryGetValue(target, out var result) || IsMiss(target))
                continue;
            // What the target lost since PrevCalc is put back before the change below. HitCalc
            // made the amount negative, so a result of -50 then adds 50.
            if (IsMp)
                target.BattleUnitDataInfo.Parameter!.CurrentMP = targetPrevCurrent[target];
            else
                target.BattleUnitDataInfo.Parameter!.CurrentHP = targetPrevCurrent[target];
            Change(target, -result.GetValue(false));
        }
        foreach (var (unit, share) in gains)
            if (!IsUnharmed(unit))
                Change(unit, share);
    }
}
