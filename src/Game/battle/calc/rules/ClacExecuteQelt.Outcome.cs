/*
 * Settles whether the act succeeds and applies what depends on that. Thwarted reads the mark that
 * elements, gear and conditions left in SpCalcTypeValue and ends the act for three of its values;
 * Reversed, Drinking and BladesBring act on others. Misses and Voided both fail through Fail. The
 * last rules look at the HitType reached, so they belong after it is settled: they change a
 * monster's values, turn useless healing into a miss, or hide the number.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Calc;

// Whether it hits, and what else that brings.
partial class ClacExecuteQelt
{
    static void Thwarted(Blow blow, Sum sum)
    {
        switch (sum.SpCalcTypeValue)
        {
            case SpCalcType.ZeroDamage:
                // Called before End puts the amount to 0, so that a guard over the party is still
                // charged with the blow.
                Golem(blow, sum);
                sum.End(0, HitType.Zero, sum.MissType);
                break;
            case SpCalcType.Dead:
                // The HitType is kept here, as the condition and not a number carries the effect.
                sum.AddById(Rows.Condition.spent);
                sum.End(0, sum.HitType, sum.MissType);
                break;
            case SpCalcType.Miss:
                sum.End(0, HitType.Miss, sum.MissType);
                break;
        }
    }

    static void Reversed(Blow blow, Sum sum)
    {
        // For a Zombie the resistance doesn't reverse. Signs compares the two flags, so only the
        // one for the undead then decides the sign.
        if (sum.SpCalcTypeValue == SpCalcType.Critical)
            sum.HitType = HitType.Critical;
        else if (sum.SpCalcTypeValue == SpCalcType.DamageReverse)
            sum.IsReversedByResistance = !blow.TargetHas(ConditionType.Zombie);
    }

    static void Drinking(Blow blow, Sum sum)
    {
        bool isMp = sum.SpCalcTypeValue == SpCalcType.AbsorptionMp;
        if (!isMp && sum.SpCalcTypeValue != SpCalcType.Absorption)
            return;
        (sum.IsAbsorbed, sum.IsReversedForUndead, sum.HitType) = (true, blow.Target.IsUndead(), isMp ? HitType.MPHit : HitType.Hit);
        // Both values go, so that drinking from oneself neither harms nor heals.
        if (blow.IsToHimself)
            sum.Damage = sum.SubValue = 0;
        // An MP drain is confirmed at once, since Absorbed takes its amount from the target's MP.
        // The |= keeps a confirmation made earlier.
        sum.IsConfirmed |= isMp || blow.IsToHimself;
    }

    static void BladesBring(Blow blow, Sum sum)
    {
        switch (sum.SpCalcTypeValue)
        {
            case SpCalcType.Poison:
                sum.AddFirst(ConditionType.Poison);
                break;
            case SpCalcType.Silence:
                sum.AddById(Rows.Condition.muffled_by_a_blade);
                break;
            case SpCalcType.Sleep:
                sum.AddFirst(ConditionType.Sleep);
                break;
            // Must stand before the general case, which would otherwise take enemies too and give
            // them the members' condition.
            case SpCalcType.Mineralization when blow.Target is EnemyCharacterParameter:
                sum.AddById(Rows.Condition.monument_of_a_monster);
                break;
            case SpCalcType.Mineralization:
                sum.AddFirst(ConditionType.Mineralization);
                break;
        }
    }

    /// <summary>Up to three throws: for the user, the target, and the target's shields.</summary>
    static void Misses(Blow blow, Sum sum)
    {
        // The throws stop at the first failure. With accuracy 80, avoidance 10 and shields 5, a
        // first draw of 81 misses and 80 goes on; then 9 misses and 10 goes on; then 4 misses and
        // 5 hits. From MustHitAccuracy up nothing is drawn.
        if (
            sum.Accuracy < MustHitAccuracy
            && sum.NeedsRoll
            && (blow.Draw(100) > sum.Accuracy || blow.Draw(100) < sum.Avoidance || blow.Draw(100) < sum.ShieldAvoidance)
        )
            Fail(blow, sum);
    }

    /// <summary>The target's conditions may void the act.</summary>
    static void Voided(Blow blow, Sum sum)
    {
        // Matches a missing unit as well as an empty list, so voiding holds at least one function
        // below.
        if (
            blow.Fight.GetUnit(blow.Target)?.BattleUnitDataInfo.BattleConditionFunction.FindAll(f => f.IsInvalidAbility(blow.Ability, true))
            is not { Count: > 0 } voiding
        )
            return;
        // The mark for a blink is set only if nothing but blinks voided the act.
        if (!blow.IsTrial && voiding.TrueForAll(f => f is BlinkConditionFunction))
            blow.StagedAct?.isHitBlink = true;
        Fail(blow, sum);
    }

    static void Fail(Blow blow, Sum sum) =>
        sum.End(0, HitType.Miss, blow.AbilityId == Rows.Ability.salvage ? CalcResult.MissType.NonView : sum.MissType, sum.Multiply);

    static void Stones(Blow blow, Sum sum)
    {
        // Enemies fall at once; for others the condition from BladesBring is all that happens.
        if (sum.SpCalcTypeValue == SpCalcType.Mineralization && blow.Target is EnemyCharacterParameter && !blow.IsTrial)
            blow.Target.CurrentHP = 0;
    }

    /// <summary>Misquoted monsters are not what they were.</summary>
    static void GuardOff(Blow blow, Sum sum)
    {
        if (sum.HitType != HitType.Hit || !blow.Traits.Misquotes || blow.IsTrial)
            return;
        var (target, by) = (blow.Target, blow.Key.DataC);
        // DataB is compared as a whole, not bit by bit: 10 would match neither 8 nor 2. DataC
        // gives the amount up to 16; from 32 on the target's own values are halved instead.
        switch (blow.Key.DataB)
        {
            case 2:
                Change(ParameterType.Attack, -by);
                break;
            case 4:
                Suffer(ConditionType.AttackUp);
                Change(ParameterType.Attack, by);
                break;
            case 8:
                Suffer(ConditionType.LevelDown);
                Change(ParameterType.Level, -by);
                break;
            case 16:
                Suffer(ConditionType.LevelUp);
                Change(ParameterType.Level, by);
                break;
            case 32:
                // The two conditions are added together or not at all, but the halving below
                // happens either way: a defence of 50 loses 25.
                if (
                    ConditionUtility.First(ConditionType.DefenseDown) != null
                    && ConditionUtility.First(ConditionType.MagicDefenceDown) != null
                )
                {
                    Suffer(ConditionType.DefenseDown);
                    Suffer(ConditionType.MagicDefenceDown);
                }
                Change(ParameterType.Defense, -(target.ConfirmedDefense() / 2));
                Change(ParameterType.AbilityDefense, -(target.ConfirmedAbilityDefense() / 2));
                break;
            case 64 or 128:
                Suffer(ConditionType.LevelDown);
                Change(ParameterType.Level, -(target.ConfirmedLevel() / 2));
                break;
        }
        void Change(ParameterType type, int value) => BattleUtility.ChangeParameterForBattle(target, type, value);
        void Suffer(ConditionType type)
        {
            // Without such a condition in the data nothing is added, and the change of the value
            // still follows.
            if (ConditionUtility.First(type) is { } condition)
                target.CurrentConditionList.Add(condition);
        }
    }

    /// <summary>Outside battle nothing is healed that is whole.</summary>
    static void SpareTheHealthy(Blow blow, Sum sum)
    {
        if (blow.IsInBattle)
            return;
        var target = blow.Target;
        // Missing MP counts as a gain only if the act also restores MP. With full HP, a heal that
        // brings MPRecovery as its second effect is not wasted on someone short of MP.
        bool needsMp = target.CurrentMP < target.ConfirmedMaxMp(),
            needsHp = target.CurrentHP < target.ConfirmedMaxHp(),
            gains = needsHp || needsMp && sum.SubHitType == HitType.MPRecovery;
        bool isWasted = sum.HitType switch
        {
            HitType.MPRecovery => !needsMp,
            HitType.Recovery => blow.Item?.ContentId != Rows.Content.name_tag
                && (!gains || ConditionUtility.IsHavingCondition(target, ConditionType.Zombie)),
            _ => false,
        };
        if (isWasted)
            sum.HitType = HitType.Miss;
    }

    /// <summary>Some acts show no number.</summary>
    static void Unseen(Blow blow, Sum sum)
    {
        // Acts that heal all are judged by the undead target alone; ShowsNoNumber isn't asked for
        // them.
        bool isUnseen = blow.Traits.HealsAll
            ? blow.Target.IsUndead() && !blow.IsForMany
            : sum.HitType == HitType.Hit && blow.Traits.ShowsNoNumber;
        if (isUnseen)
            sum.MissType = CalcResult.MissType.NonView;
    }
}
