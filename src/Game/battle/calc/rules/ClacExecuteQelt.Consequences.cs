/*
 * Carries an act's effect past the struck target: to the user who drinks or breathes, to the whole
 * party, to the speed of the fight, or to a fallen target. Most rules first check a trait and the
 * HitType settled so far, so they need the hit to be decided. Lasting changes to characters and
 * fight are made only outside a trial.
 */
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle.Calc;

// What a few keys do to the user and to others.
partial class ClacExecuteQelt
{
    /// <summary>Nobody gains by drinking from himself.</summary>
    static void FromHimself(Blow blow, Sum sum)
    {
        if (blow.Traits.Drinks && blow.IsToHimself)
            sum.Damage = sum.SubValue = 0;
    }

    static void Drunk(Blow blow, Sum sum)
    {
        bool isMp = blow.Traits.DrinksMp;
        // The hit must be of the kind that is drunk, so a miss gives the user nothing.
        if (!blow.Traits.Drinks || sum.HitType != (isMp ? HitType.MPHit : HitType.Hit))
            return;
        (sum.SubHitType, sum.SubValue) = (isMp ? HitType.MpAbs : HitType.HpAbs, sum.Damage);
        // Only for HP does an empty drink become Zero; for MP it stays MPHit.
        if (!isMp && sum.Damage == 0)
            sum.HitType = HitType.Zero;
    }

    static void Speed(Blow blow, Sum sum)
    {
        if (blow.Traits.ChangesSpeed && !blow.IsTrial)
            (blow.Fight.ATBSpeed, blow.Fight.isSpeed) = (0.5f, true);
    }

    /// <summary>Breath of an element that the target drinks does the breather good.</summary>
    static void FriendlyBreath(Blow blow, Sum sum)
    {
        if (!blow.Traits.IsBreath || blow.IsTrial)
            return;
        var (user, resistances) = (blow.User, blow.Target.ConfirmedResistanceAttributeList());
        // It is the user's own active elements that are held against the target's resistances. One
        // absorbed element is enough, and the user then gains the full amount.
        if (
            user
                .BaseActiveAttributeList.Concat(user.TemporaryActiveAttributeList)
                .Any(a => resistances.GetValueOrDefault(a) == (int)ResistanceAttributeType.Absorption)
        )
            BattleUtility.ChangeTemporaryParameter(user, ParameterType.HP, sum.Damage);
    }

    /// <summary>A quarter for everybody in the party.</summary>
    static void Silph(Blow blow, Sum sum)
    {
        if (!blow.Traits.HealsPartyByQuarter || sum.HitType != HitType.Hit || blow.IsTrial)
            return;
        // An amount of 200 gives each member 50. Members with a condition that forbids recovery
        // are passed over.
        foreach (var unit in blow.Fight.GetPlayerUnits())
            if (unit.BattleUnitDataInfo.Parameter is { } member && !member.CurrentConditionList.Exists(c => c.RecoveryInvalid == 1))
                BattleUtility.ChangeTemporaryParameter(member, ParameterType.HP, sum.Damage / 4);
    }

    static void RaisedByElements(Blow blow, Sum sum)
    {
        if (!blow.Traits.RaisesByElements || sum.HitType != HitType.Recovery)
            return;
        // The wearer's miss is settled in a trial too; only the raising waits for a real act.
        if (blow.TargetWears(Rows.Content.dead_letters))
            (sum.Damage, sum.HitType) = (0, HitType.Miss);
        else if (!blow.IsTrial)
            blow.Target.CurrentConditionList.RemoveAll(c => c.ConditionType == (int)ConditionType.UnableFight);
    }
}
