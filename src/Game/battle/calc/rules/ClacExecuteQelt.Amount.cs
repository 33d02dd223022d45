/*
 * Works on an amount already reckoned: turns its sign, caps it, multiplies it, lets the user drink
 * it or a guard swallow it. The rules return nothing; they read the Blow and write into the shared
 * Sum, so a rule sees whatever ran before it left there. What goes beyond Sum, to the field or the
 * staged act, is written only when the blow is no trial.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle.Calc;

// What changes the amount once attack and defence have made one.
partial class ClacExecuteQelt
{
    static void Signs(Blow blow, Sum sum)
    {
        // Two reversals cancel out: 120 becomes -120 when just one flag is set, and stays 120 when
        // both are.
        if (sum.IsReversedForUndead != sum.IsReversedByResistance)
            sum.Damage = -sum.Damage;
    }

    static void NoMoreMpThanThere(Blow blow, Sum sum)
    {
        if (blow.Traits.DrinksMp)
            sum.Damage = Math.Min(sum.Damage, blow.Target.CurrentMP);
    }

    /// <summary>What the target loses the user gains.</summary>
    static void Absorbed(Blow blow, Sum sum)
    {
        if (!sum.IsAbsorbed)
            return;
        if (sum.HitType == HitType.MPHit)
        {
            // A drain of MP ignores the amount so far, so the sign has to be worked out again
            // here. The division drops the rest: 35 MP give 8, and 3 MP give 0.
            int quarter = blow.Target.CurrentMP / 4;
            sum.Damage = sum.IsReversedForUndead != sum.IsReversedByResistance ? -quarter : quarter;
        }
        (sum.SubValue, sum.SubHitType) = (sum.Damage, sum.HitType == HitType.MPHit ? HitType.MpAbs : HitType.HpAbs);
    }

    static void ZombieBreath(Blow blow, Sum sum)
    {
        if (blow.Traits.InfectsTheFallen && sum.HitType == HitType.Hit)
            sum.HitType = HitType.ZombieBreath;
    }

    /// <summary>A guard over the party takes the blows of monsters.</summary>
    static void Golem(Blow blow, Sum sum)
    {
        var field = blow.Fight.BattleFieldConditionController;
        if (
            blow.Traits.IsMonsterAct
            || !field.currentfieldConditionList.Contains(FieldConditionType.Golem)
            || field.battleFieldConditionFunction.GetValueOrDefault(FieldConditionType.Golem)?.targets.Contains(blow.Target) != true
        )
            return;
        if (blow.User is EnemyCharacterParameter && blow.AiType == ForAiType.Physical && blow.SystemType == AbilitySystemType.Attack)
        {
            if (!blow.IsTrial)
            {
                // The guard is charged with the amount, so this must come before Damage is set to
                // 0.
                field.CalcUpdate(sum.Damage, blow.Target);
                blow.StagedAct?.isGolemHit = true;
            }
            sum.Conditions.Clear();
            sum.Damage = 0;
        }
        else if (blow.Traits.IsGuard)
            sum.Damage = 0;
    }

    static void LongSpears(Blow blow, Sum sum)
    {
        if (
            blow.AbilityId == Rows.Ability.come_by
            && blow.User is PlayerCharacterParameter
            && blow.Weapon is { CategoryType: (int)WeaponCategory.Spear, Id: not Rows.Weapon.short_spear }
        )
            sum.Damage *= 2;
    }

    static void Magnified(Blow blow, Sum sum)
    {
        // The cast cuts towards zero: 33 magnified by 1.5 gives 49.
        if (sum.Magnification != 1)
            sum.Damage = (int)(sum.Magnification * sum.Damage);
    }

    /// <summary>Some abilities don't go with every weapon, or do more than strike.</summary>
    static void WeaponActs(Blow blow, Sum sum)
    {
        var held = new KeyTraits(blow.WeaponKey.weapon_prog);
        // TakesShare is enough by itself; bubbles count only together with the net_harp.
        bool isTooMuch = held.TakesShare || held.IsBubbles && blow.Weapon.Id == Rows.Weapon.net_harp;
        switch (blow.AbilityId)
        {
            // The guard holds for both abilities. When it fails, stay_there goes on to its own
            // case below, and take_aim is left as it is.
            case Rows.Ability.stay_there or Rows.Ability.take_aim when isTooMuch:
            case Rows.Ability.bump_into when blow.IsMagicWeapon:
                sum.HitType = HitType.Miss;
                break;
            case Rows.Ability.stay_there:
                if (blow.IsLucky(60))
                {
                    sum.Damage /= 2;
                    sum.AddFirst(ConditionType.Paralysis);
                }
                if (blow.IsMagicWeapon && !blow.IsTrial)
                    blow.StagedAct?.isMagicAttack = true;
                break;
            case Rows.Ability.blinding_blow when blow.IsLucky(50):
                sum.AddFirst(ConditionType.Blind);
                break;
        }
    }
}
