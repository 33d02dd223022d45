using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using Vorn.Systems;
using Rule = System.Action<Vorn.Battle.Calc.Blow, Vorn.Battle.Calc.Sum>;

namespace Vorn.Battle.Calc;

/// <summary>
/// Reckons one act of this title on one target. It is a row of rules: each changes the sum a little, or ends it, and those after it go on from there. So a new rule is a
/// method and a line in this row, and where the line stands matters.
/// </summary>
public static partial class ClacExecuteQelt
{
    public enum SpCalcType
    {
        None,
        ZeroDamage,
        Critical,
        DamageReverse,
        Absorption,
        AbsorptionMp,
        Dead,
        Poison,
        Silence,
        Sleep,
        Mineralization,
        Miss,
    }

    /// <summary>From here on an act never misses by chance.</summary>
    const int MustHitAccuracy = 128;

    static readonly int[] unseen = [Rows.Ability.unseen_act, Rows.Ability.unseen_act_of_a_monster];

    static readonly Rule[] rules =
    [
        // What the key says.
        StagedActs,
        UnknownKeys,
        OddLamp,
        SilencedHarps,
        NameTag,
        EmptyKeys,
        Formulas,
        SureForMembers,
        Shields,
        OwnAccuracy,
        Steps,
        FallingUndead,
        // Who strikes whom.
        SmallOnesStrike,
        SmallOnesAreStruck,
        Blindness,
        Helplessness,
        BlockingGear,
        Rage,
        Proteus,
        DisorderlyShots,
        // Who casts what on whom.
        SpellsOnFrogs,
        Shell,
        ElementalPower,
        SpellsOnSleepers,
        MirrorTray,
        // What both have learned, hold and wear.
        WeakCategories,
        Coins,
        OnHimself,
        BareHands,
        CriticalBlows,
        GoodMeasure,
        CaughtBlades,
        Throws,
        BothHands,
        TakenAim,
        SavedStrength,
        ContentFlags,
        Defending,
        Species,
        Spreading,
        SureGear,
        CrateStraps,
        SwordDance,
        ElementGear,
        SilencedSongs,
        InRows,
        SpellsOnBlades,
        Elements,
        Untouchables,
        Bubbles,
        SameLevel,
        SureHits,
        Raising,
        // What was decided, and the dice.
        Thwarted,
        Reversed,
        Drinking,
        BladesBring,
        Misses,
        Voided,
        Stones,
        GuardOff,
        // How much it is.
        Amount,
        Signs,
        NoMoreMpThanThere,
        Absorbed,
        ZombieBreath,
        Golem,
        LongSpears,
        Magnified,
        WeaponActs,
        // How it is shown.
        SpareTheHealthy,
        Unseen,
    ];

    /// <summary>What a few keys do to others than the target, whatever came of it.</summary>
    static readonly Rule[] consequences = [FromHimself, Drunk, Speed, FriendlyBreath, Silph, RaisedByElements];

    /// <summary>What the key of the ability, item or weapon says: all damage and healing.</summary>
    public static ICalcResult Reckon(
        CharacterParameterBase user,
        CharacterParameterBase target,
        Ability? ability,
        OwnedItemData? item,
        CalcInfo info
    )
    {
        var weapon = BattleUtility.GetStrikingWeapon((user as PlayerCharacterParameter)?.parent, info.isDominantArm);
        var blow = new Blow(BattlePlugManager.Instance, user, target, ability, item, Engine.Chance.Play, weapon)
        {
            IsForMany = info.targetSum > 1,
            IsTrial = info.isHitTypeOnly,
            UserRow = info.userCorpsId,
            TargetRow = info.targetCorpsId,
        };
        var sum = MainExecution(blow);
        var result = new CalcResult();
        result.SetStatus(sum.Damage, sum.HitType, 0, sum.Conditions, blow.Traits.MayOverflow);
        result.SetSubStatus(sum.SubValue, sum.SubHitType);
        result.SetMissType(sum.MissType);
        result.SetSpCalcType((int)sum.SpCalcTypeValue);
        result.SetIsSpecies(sum.IsSpecies);
        result.SetIsProgCritical(sum.IsProgCritical);
        result.SetIsDefend(sum.IsDefend);
        result.SetIsNotReverseUndeadDamage(sum.IsNotReverseUndeadDamage);
        return result;
    }

    public static Sum MainExecution(Blow blow)
    {
        var sum = new Sum();
        foreach (var rule in rules)
        {
            Follow(rule, blow, sum);
            if (sum.IsOver)
                break;
        }
        if (!sum.IsOver)
            sum.HitCount = sum.Multiply;
        foreach (var rule in consequences)
            Follow(rule, blow, sum);
        return sum;
    }

    static void Follow(Rule rule, Blow blow, Sum sum)
    {
        rule(blow, sum);
        blow.Fight.RuleFollowed?.Invoke(rule.Method.Name, sum);
    }

    // The two rules between which all others change something.

    /// <summary>The key names five formulas; what they are stands in <see cref="CalcMaster"/>.</summary>
    static void Formulas(Blow blow, Sum sum)
    {
        var (prog, status) = (CalcMaster.GetProgList(blow.Key.Prog), new CalcStatus(blow));
        sum.Attack = prog.Attack(status);
        sum.IsProgCritical = status.isCritical;
        sum.Defense = prog.Defense(status);
        sum.Accuracy = prog.Accuracy(status);
        sum.Avoidance = prog.Avoidance(status);
        sum.Multiply = prog.Multiply(status);
    }

    /// <summary>What the target loses, or gains.</summary>
    static void Amount(Blow blow, Sum sum)
    {
        if (sum.IsConfirmed)
        {
            if (blow.Traits.ShowsZero && sum.Damage == 0)
                sum.HitType = HitType.Zero;
            return;
        }
        sum.Damage = Math.Max(0, sum.Attack - sum.Defense) * sum.Multiply;
        bool isNothing = blow.Traits.KillsAllButSafe
            ? blow.Target.IsAnzen()
            : sum.Damage == 0
                && (sum.Attack, sum.Defense) != (0, 0)
                && !sum.IsAbsorbed
                && blow.SystemType is AbilitySystemType.Recovery or AbilitySystemType.Attack;
        if (isNothing)
            sum.HitType = HitType.Zero;
        if (unseen.Contains(blow.AbilityId))
            sum.MissType = CalcResult.MissType.NonView;
    }
}
