/*
 * Turns one action between two units into a value, a hit type and conditions. SetStatus stores
 * attacker, target, ability and item, and the getters then work on that stored state, so it must
 * run before them and again for each new pair. Misses, fixed values and support effects are
 * answered here; everything else goes to the title's Provider.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>The formulas of a title that reckons blows, magic and healing each by itself. This one has none: it goes by keys.</summary>
public abstract class BattleCalculationProvider
{
    public abstract BattleFightStatus PhysicalExecution(CharacterParameterBase user, CharacterParameterBase target, Ability? ability);
    public abstract int MagicExecution(CharacterParameterBase user, CharacterParameterBase target, Ability? ability);
    public abstract int RecoveryExection(CharacterParameterBase user, CharacterParameterBase target, int baseValue, int rank);
    public abstract BattleDamageCalculation.HitType AddConditionExection(
        CharacterParameterBase user,
        CharacterParameterBase target,
        int accuracyRate,
        int attribute
    );
    public abstract BattleFightStatus UniqueExection(
        CharacterParameterBase user,
        CharacterParameterBase target,
        string command,
        int value1,
        int value2
    );
}

/// <summary>What such formulas say.</summary>
public sealed record BattleFightStatus(
    int Value,
    BattleDamageCalculation.HitType HitType,
    int HitCount = 0,
    params ConditionType[] ConditionTypes
);

/// <summary>Asks those formulas, and answers what goes without saying itself.</summary>
public sealed class BattleDamageCalculation
{
    public enum HitType
    {
        /// <summary>
        /// Nothing decided yet; GetMagicStatus turns it into Hit. Being -1, it leaves 0 to Hit,
        /// which is thus the default of this enum.
        /// </summary>
        Non = -1,
        Hit,
        Critical,
        Miss,
        Zero,
    }

    const int element = 9,
        onlyRace = 5;

    CharacterParameterBase attacker = null!,
        target = null!;
    Ability? ability;
    OwnedItemData? item;

    static readonly Kept<BattleDamageCalculation> own = new(static () => new());
    public static BattleDamageCalculation Instance => own.Value;

    /// <summary>The running title's, if it has any.</summary>
    public BattleCalculationProvider? Provider { get; set; }

    /// <summary>
    /// Throws only when a formula is really needed, so misses and fixed recovery work without a
    /// provider.
    /// </summary>
    BattleCalculationProvider Formulas => Provider ?? throw new InvalidOperationException("This title has no formulas of this kind");
    static BattleFightStatus Missed => new(0, HitType.Miss);

    static bool IsUnable(CharacterParameterBase unit) => ConditionUtility.IsHavingCondition(unit, ConditionType.UnableFight);

    /// <summary>
    /// No ability counts as support too. Takes relies on this: past the check, ability cannot be
    /// null.
    /// </summary>
    bool IsSupport => ability is null or { SystemId: (int)AbilitySystemType.Support };
    /// <summary>
    /// The ability's value wins over the item's, even when it is 0; the item is read only if there
    /// is no ability.
    /// </summary>
    int StandardValue => ability?.StandardValue ?? item?.Item?.StandardValue ?? 0;

    /// <summary>
    /// An ability given here goes before the item's own, which only fills the gap.
    /// </summary>
    public void SetStatus(
        CharacterParameterBase attackParameter,
        CharacterParameterBase targetParameter,
        Ability? ability,
        OwnedItemData? item
    ) => (attacker, target, this.ability, this.item) = (attackParameter, targetParameter, ability ?? item?.Ability, item);

    /// <summary>
    /// Looks at whether the attacker can fight, while magic and recovery look at the target.
    /// </summary>
    public BattleFightStatus GetFightStatus(HitType decisionHitType) =>
        IsUnable(attacker) || decisionHitType == HitType.Miss ? Missed : Formulas.PhysicalExecution(attacker, target, ability);

    /// <summary>
    /// The &amp;&amp; binds first: an ability with attribute 9 misses whoever lacks race 5, and any
    /// ability misses a target unable to fight. The formula gives only the amount; the hit type
    /// comes from the caller.
    /// </summary>
    public BattleFightStatus GetMagicStatus(HitType decisionHitType) =>
        ability?.AttributeId == element && !target.ConfirmedRaceList().Contains(onlyRace) || IsUnable(target)
            ? Missed
            : new(Formulas.MagicExecution(attacker, target, ability), decisionHitType == HitType.Non ? HitType.Hit : decisionHitType);

    public BattleFightStatus GetFixedRecoveryStatus() => IsUnable(target) ? Missed : new(StandardValue, HitType.Hit);

    public BattleFightStatus GetRecoveryStatus() =>
        IsUnable(target) ? Missed : new(Formulas.RecoveryExection(attacker, target, StandardValue, ability?.AbilityLv ?? 0), HitType.Hit);

    public BattleFightStatus GetAddConditionStatus() => new(0, Takes());

    public BattleFightStatus GetAddConditionStatus(int[] conditionIds)
    {
        if (IsUnable(target))
            return Missed;
        // Ids without a row drop out first. Takes then runs anew for each condition left, so one
        // may land and the next fail; one that lands is enough for a Hit.
        ConditionType[] taken =
        [
            .. conditionIds
                .Select(MasterManager.GetData<Condition>)
                .OfType<Condition>()
                .Where(_ => Takes() == HitType.Hit)
                .Select(c => (ConditionType)c.ConditionType),
        ];
        return new(0, taken.Length > 0 ? HitType.Hit : HitType.Miss, 0, taken);
    }

    HitType Takes() =>
        IsSupport ? HitType.Hit : Formulas.AddConditionExection(attacker, target, ability!.AddingHitRate, ability.AttributeId);

    public BattleFightStatus GetFixedStatus(HitType hitType) => new(0, hitType);

    /// <summary>
    /// The attribute goes in as value1, or 0 without an ability.
    /// </summary>
    public BattleFightStatus GetUniqueStatus() =>
        Formulas.UniqueExection(attacker, target, item is { Count: > 0 } ? "" : ability?.ProcessProg ?? "", ability?.AttributeId ?? 0, 0);
}
