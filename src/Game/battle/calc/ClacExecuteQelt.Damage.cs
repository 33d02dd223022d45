/*
 * Turns the attack, defense and multiply that the earlier rules left in the shared fields into the
 * final damage and hit type. FinishDamage leads: Strike makes the raw amount unless it is already
 * confirmed, then come the sign, the limit by MP, absorption, the guard over the party, the
 * magnification and the weapon rules. Each step works on the damage left by the one before, so
 * their order is part of the result.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle.Calc;

// From attack and defence to the amount that is shown.
partial class ClacExecuteQelt
{
    void FinishDamage()
    {
        // A confirmed amount was settled elsewhere and must not be reckoned again from attack and
        // defense.
        if (isConfirmed)
        {
            if (data.Prog == "MARGIN_DAMAGE" && damage == 0)
                hitType = HitType.Zero;
        }
        else
            Strike();
        // Two reversals cancel each other: 50 becomes -50 when one of them holds and stays 50 when
        // both do.
        if (isReversedForUndead != isReversedByResistance)
            damage = -damage;
        if (data.Prog == "ASPIL")
            damage = Math.Min(damage, target.CurrentMP);
        if (isAbsorbed)
            Absorb();
        if (data.Prog == "ZOMBIE_BREATH" && hitType == HitType.Hit)
            hitType = HitType.ZombieBreath;
        // The guard is charged here with the amount before the spear's doubling and the
        // magnification. If it takes the blow, the 0 it leaves survives both.
        GolemCalc();
        if (
            AbilityId == Rows.Ability.come_by
            && user is PlayerCharacterParameter
            && weapon is { CategoryType: (int)WeaponCategory.Spear, Id: not Rows.Weapon.short_spear }
        )
            damage *= 2;
        // The cast cuts towards zero, so 75 at 0.5 gives 37.
        if (damageMagnification != 1)
            damage = (int)(damageMagnification * damage);
        WeaponRules();
    }

    void Strike()
    {
        // Defence above attack gives 0 and doesn't heal. Attack 40, defense 15 and multiply 6 give
        // 150.
        damage = Math.Max(0, attack - defense) * multiply;
        // Attack and defense both at 0 mean an act without numbers, which keeps its hit type. An
        // absorbing act keeps it too.
        if (
            damage == 0
            && (attack != 0 || defense != 0)
            && data.Prog != "DESION"
            && !isAbsorbed
            && SystemType is AbilitySystemType.Recovery or AbilitySystemType.Attack
        )
            hitType = HitType.Zero;
        else if (data.Prog == "DESION" && target.IsAnzen())
            hitType = HitType.Zero;
        if (unseen.Contains(AbilityId))
            missType = CalcResult.MissType.NonView;
    }

    /// <summary>What the target loses the user gains.</summary>
    void Absorb()
    {
        if (hitType == HitType.MPHit)
        {
            // The quarter replaces the damage reckoned so far, so the sign has to be applied anew:
            // 90 MP give 22, or -22 when one reversal holds.
            int quarter = target.CurrentMP / 4;
            damage = subValue = isReversedForUndead != isReversedByResistance ? -quarter : quarter;
            subHitType = HitType.MpAbs;
        }
        else
            (subValue, subHitType) = (damage, HitType.HpAbs);
    }

    /// <summary>Some abilities don't go with every weapon, or do more than strike.</summary>
    void WeaponRules()
    {
        // GRAVITON is too much with any weapon, AQ_BREATH just with net_harp, because && binds
        // tighter than ||.
        bool isTooMuch = weaponProg.weapon_prog == "GRAVITON" || weaponProg.weapon_prog == "AQ_BREATH" && weapon.Id == Rows.Weapon.net_harp;
        switch (AbilityId)
        {
            // The guarded case must stand before the plain one, which would otherwise catch these
            // weapons as well.
            case Rows.Ability.stay_there when isTooMuch:
                hitType = HitType.Miss;
                break;
            case Rows.Ability.stay_there:
                if (CommonUtility.GetBoolRand(60, 100))
                {
                    damage /= 2;
                    AddFirst(ConditionType.Paralysis);
                }
                // Told to the staged act whether or not the paralysis came about.
                if (rules.IsMagicAttackWeapon(weaponProg))
                    StagedAct?.isMagicAttack = true;
                break;
            case Rows.Ability.bump_into when rules.IsMagicAttackWeapon(weaponProg):
                hitType = HitType.Miss;
                break;
            case Rows.Ability.take_aim when isTooMuch:
                hitType = HitType.Miss;
                break;
            case Rows.Ability.blinding_blow when CommonUtility.GetBoolRand(50, 100):
                AddFirst(ConditionType.Blind);
                break;
        }
    }

    /// <summary>A guard over the party takes the blows of monsters.</summary>
    void GolemCalc()
    {
        var field = BattlePlugManager.Instance.BattleFieldConditionController;
        // A missing function counts like a target outside the guard, since null is not true
        // either.
        if (
            data.Prog == "MON_ATTACK"
            || !field.currentfieldConditionList.Contains(FieldConditionType.Golem)
            || field.battleFieldConditionFunction.GetValueOrDefault(FieldConditionType.Golem)?.targets.Contains(target) != true
        )
            return;
        if (user is EnemyCharacterParameter && AiType == ForAiType.Physical && SystemType == AbilitySystemType.Attack)
        {
            // Must come before damage is set to 0, or the guard would lose nothing.
            field.CalcUpdate(damage);
            conditions.Clear();
            StagedAct?.isGolemHit = true;
            damage = 0;
        }
        else if (data.Prog == "GOLEM")
            damage = 0;
    }
}
