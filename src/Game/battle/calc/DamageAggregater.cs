/*
 * Keeps running tallies of the HP and MP each member has lost, and apart from that corrects
 * healing results for undead targets. UpdateHp and UpdateMp compare a unit's present value with
 * the one seen last, and Clear forgets both tallies. CheckUndead uses none of this state: it
 * changes the given result in place and hands the same one back.
 */
using Vorn.Battle.Calc;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Remembers what each member has lost in a battle, and turns healing round for the undead.</summary>
public sealed partial class DamageAggregater
{
    static readonly int[] notReverseRecoveryAbilityIdList = [Rows.Ability.kind_word, Rows.Ability.kind_word_of_a_monster];

    readonly Dictionary<int, (int Last, int Lost)> hp = [],
        mp = [];

    static readonly Kept<DamageAggregater> own = new(static () => new());
    public static DamageAggregater Instance => own.Value;

    public void Initialize() => Clear();

    public void Clear()
    {
        hp.Clear();
        mp.Clear();
    }

    /// <summary>
    /// A unit without a parameter counts as having 0 HP, so a member last seen with 80 is booked as
    /// losing 80.
    /// </summary>
    public void UpdateHp(BattleUnitData unit) => Update(hp, unit, unit.BattleUnitDataInfo.Parameter?.CurrentHP ?? 0);

    public void UpdateMp(BattleUnitData unit) => Update(mp, unit, unit.BattleUnitDataInfo.Parameter?.CurrentMP ?? 0);

    /// <summary>What comes back makes up for nothing.</summary>
    static void Update(Dictionary<int, (int Last, int Lost)> losses, BattleUnitData unit, int now)
    {
        if (unit is not BattlePlayerData { ownedCharacterData: { } owner })
            return;
        // The first sight of a member takes now as the last value and so books no loss. HP seen as
        // 100, 70, 90 and 50 make losses of 0, 30, 30 and 70: the rise takes nothing off, but the
        // next fall is measured from it.
        var (last, lost) = losses.TryGetValue(owner.characterStatusId, out var known) ? known : (now, 0);
        losses[owner.characterStatusId] = (now, lost + Math.Max(0, last - now));
    }

    /// <summary>Healing harms the undead; the spell that kills others heals them fully.</summary>
    public static ICalcResult CheckUndead(
        ICalcResult result,
        CharacterParameterBase? attacker,
        CharacterParameterBase? target,
        Ability? ability,
        bool isUndeadHeal
    )
    {
        int value = result.GetValue(result.IsValueOverFlow());
        result.SetStatus(value, result.GetHitType(), result.GetHitCount(), null, result.IsValueOverFlow());
        if (result.GetHitType() != HitType.Recovery)
            return result;
        if (isUndeadHeal)
        {
            // The larger of the constant and the target's own maximum is given with the overflow
            // flag, so that the amount isn't cut to what battles show.
            if (target != null && IsUndeadRecovery(target, ability))
                result.SetStatus(
                    Math.Max(GameConstantIntUtility.GetValue1ByKey("MAX_HP"), target.ConfirmedMaxHp()),
                    HitType.Recovery,
                    0,
                    null,
                    true
                );
            return result;
        }
        if (!BattlePlugManager.Instance.isBattle || !BattleUtility.IsReverseRecovery(attacker, target))
            return result;
        if (notReverseRecoveryAbilityIdList.Contains(ability?.Id ?? -1) || result.GetIsNotReverseUndeadDamage())
            return result;
        // A healing of 120 becomes -120 and stays a Recovery, so only the sign tells harm from
        // healing; 0 becomes HitType.Zero.
        if (result.GetValue(result.IsValueOverFlow()) is not 0 and var healing)
            result.SetStatus(-healing, HitType.Recovery, result.GetHitCount(), null, result.IsValueOverFlow());
        else
            result.SetStatus(0, HitType.Zero, 0, null, result.IsValueOverFlow());
        return result;
    }

    public static bool IsUndeadRecovery(CharacterParameterBase target, Ability? ability) =>
        target.IsUndead()
        && ability switch
        {
            null => false,
            { Traits.Kills: true } or { Id: Rows.Ability.every_fifth } => true,
            { Traits.GivesCondition: true, Id: Rows.Ability.raises_undead } => target is PlayerCharacterParameter,
            _ => false,
        };
}
