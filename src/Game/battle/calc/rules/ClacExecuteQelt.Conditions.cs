/*
 * Adjusts attack, defence, accuracy, avoidance and the multiplier by the conditions on user and
 * target, and by gear that may stop a blow outright. Physical blows and spells mostly have
 * separate rules, told apart by IsPhysical. A rule that stops the act doesn't end it but leaves a
 * mark in SpCalcTypeValue, which Thwarted turns into a result. That field holds one value, so a
 * later mark replaces an earlier one.
 */
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle.Calc;

// What the conditions of both change, and what the target wears against blows and spells.
partial class ClacExecuteQelt
{
    /// <summary>Acts of this kind pass whatever halves the others.</summary>
    const ForAiType unhalved = (ForAiType)4;

    /// <summary>Shields that stop blows, with their chance.</summary>
    static readonly (int Content, int Rate)[] blocking =
    [
        (Rows.Content.second_cloak, 32),
        (Rows.Content.toll_bar, 24),
        (Rows.Content.oyster_knife, 24),
        (Rows.Content.left_regards, 24),
    ];

    static void SmallOnesStrike(Blow blow, Sum sum)
    {
        // The attack is replaced, not scaled, so whatever was reckoned before is lost. Coins keep
        // their strength.
        if (blow.IsPhysical && !blow.IsCoins && (blow.UserHas(ConditionType.Frog) || blow.UserHas(ConditionType.Child)))
            sum.Attack = 3;
    }

    static void SmallOnesAreStruck(Blow blow, Sum sum)
    {
        if (!blow.IsPhysical)
            return;
        if (blow.TargetHas(ConditionType.Frog))
            sum.Defense = sum.Avoidance = sum.ShieldAvoidance = 0;
        // Coming after the frog's rule, this leaves a target that is both with an avoidance of 0,
        // as twice 0 is 0. For a child alone 45 becomes 90, and 60 stops at 99.
        if (blow.TargetHas(ConditionType.Child))
            (sum.Defense, sum.Avoidance) = (0, Math.Min(sum.Avoidance * 2, 99));
    }

    static void Blindness(Blow blow, Sum sum)
    {
        // Misses compares a draw with this accuracy, so 80 falls to 20. The ability toss and
        // weapons of the one flag group keep theirs.
        if (
            blow.IsPhysical
            && blow.UserHas(ConditionType.Blind)
            && blow.AbilityId != Rows.Ability.toss
            && blow.WeaponKey.content_flag_group_id != (int)ContentFlagType.NoCollectionBlindAccuracy
        )
            sum.Accuracy /= 4;
    }

    static void Helplessness(Blow blow, Sum sum)
    {
        // Misses asks for a draw below these values, so at 0 neither the target nor its shields
        // can make the blow fail.
        if (blow.IsPhysical && blow.IsTargetHelpless)
            sum.Avoidance = sum.ShieldAvoidance = 0;
    }

    static void BlockingGear(Blow blow, Sum sum)
    {
        if (!blow.IsPhysical || blow.IsTargetHelpless || sum.IsMustHit)
            return;
        if (blow.SystemType != AbilitySystemType.Attack || blow.AiType != ForAiType.Physical)
            return;
        // Each worn piece has its own draw, and nothing is drawn for one that isn't worn. The loop
        // goes on after a success, so a second piece still uses up its draw.
        foreach (var (content, rate) in blocking)
            if (blow.TargetWears(content) && blow.Draw(100) <= rate)
                (sum.SpCalcTypeValue, sum.IsDefend) = (SpCalcType.Miss, true);
    }

    static void Rage(Blow blow, Sum sum)
    {
        if (blow.IsPhysical && blow.UserHas(ConditionType.Bersak))
            sum.Attack = sum.Attack * 3 / 2;
    }

    static void Proteus(Blow blow, Sum sum)
    {
        // The multiplier is halved and not the attack; together with Defending a quarter is left.
        if (blow.IsPhysical && blow.AiType != unhalved && blow.TargetHas(ConditionType.Proteus))
            sum.Multiply /= 2;
    }

    static void SpellsOnFrogs(Blow blow, Sum sum)
    {
        if (!blow.IsPhysical && blow.TargetHas(ConditionType.Frog))
            sum.Defense = 0;
    }

    static void Shell(Blow blow, Sum sum)
    {
        if (blow.IsPhysical || !blow.Harms || blow.Ability.Traits.KnowsNoLimit || blow.AiType == unhalved)
            return;
        // The && binds first: Shell always counts, ShellDying only while no limitation condition
        // is found. Having both still halves once, so an accuracy of 90 becomes 45.
        if (blow.TargetHas(ConditionType.Shell) || blow.TargetHas(ConditionType.ShellDying) && !IsShellLimited(blow))
            (sum.Accuracy, sum.Multiply) = (sum.Accuracy / 2, sum.Multiply / 2);
    }

    /// <summary>
    /// A target without a unit in the fight gives null, which counts as not limited.
    /// </summary>
    static bool IsShellLimited(Blow blow) =>
        blow.Fight.GetUnit(blow.Target)
            ?.BattleUnitDataInfo.BattleConditionFunction.Exists(f => f.ConditionType == ConditionType.ShellDying && f.IsLimitationCondition)
        == true;

    static void ElementalPower(Blow blow, Sum sum)
    {
        if (blow.IsPhysical || !blow.UserHas(ConditionType.ElementalPower))
            return;
        bool isThing = blow.Item != null && (blow.Item.Item?.AttributeId > 0 || blow.Traits.IsElemental);
        // The element may come from the thing, the ability or the weapon's key. IsElementRaised
        // makes ElementGear stand back, so an attack of 40 ends at 60 and isn't raised again; that
        // needs this rule to run first.
        if (isThing || blow.Ability?.AttributeId > 0 || new KeyTraits(blow.WeaponKey.weapon_prog).IsElemental)
            (sum.Attack, sum.IsElementRaised) = (sum.Attack * 3 / 2, true);
    }

    static void SpellsOnSleepers(Blow blow, Sum sum)
    {
        if (!blow.IsPhysical && (blow.TargetHas(ConditionType.Sleep) || blow.TargetHas(ConditionType.Paralysis)))
            sum.Avoidance = sum.ShieldAvoidance = 0;
    }

    static void MirrorTray(Blow blow, Sum sum)
    {
        if (blow.IsPhysical || !blow.IsInBattle || !blow.Harms || blow.Ability.Traits.OnlyLooks)
            return;
        // The wearer must be able to act, and a spell he casts on himself is let through.
        if (blow.TargetWears(Rows.Content.mirror_tray) && !blow.IsTargetHelpless && blow.Draw(100) <= 32 && blow.User != blow.Target)
            (sum.SpCalcTypeValue, sum.IsDefend) = (SpCalcType.Miss, true);
    }

    static void Defending(Blow blow, Sum sum)
    {
        if (blow.IsPhysical && !blow.Traits.IsMonsterAct && blow.TargetHas(ConditionType.Defend))
            sum.Multiply /= 2;
    }

    static void SilencedSongs(Blow blow, Sum sum)
    {
        if (
            new KeyTraits(blow.WeaponKey.weapon_prog).IsSong
            && blow.Fight.BattleFieldConditionController.currentfieldConditionList.Contains(FieldConditionType.Mute)
        )
            sum.SpCalcTypeValue = SpCalcType.Miss;
    }

    /// <summary>Some can't be struck, and no frog can do what monsters do.</summary>
    static void Untouchables(Blow blow, Sum sum)
    {
        // For acts of monsters only the user's being a frog is asked; the target's
        // PhysicalInvalidation has no say there.
        bool isVain = blow.Traits.IsMonsterAct
            ? blow.UserHas(ConditionType.Frog)
            : blow.IsPhysical && blow.TargetHas(ConditionType.PhysicalInvalidation);
        if (isVain)
            sum.SpCalcTypeValue = SpCalcType.ZeroDamage;
    }

    /// <summary>Who has fallen stands up again, but not as himself.</summary>
    static void Raising(Blow blow, Sum sum)
    {
        if (!blow.Ability.Traits.RaisesZombies)
            return;
        // Set in a trial too, and also when the target resists, as the checks below guard only the
        // removal.
        sum.MissType = CalcResult.MissType.NonView;
        if (
            !blow.IsTrial
            && ConditionUtility.First(ConditionType.Zombie) is { } zombie
            && !blow.Target.ConfirmedResistanceCondtionList().ContainsKey(zombie.Id)
            && ConditionUtility.First(ConditionType.UnableFight) is { } fallen
        )
            blow.Target.CurrentConditionList.Remove(fallen);
    }
}
