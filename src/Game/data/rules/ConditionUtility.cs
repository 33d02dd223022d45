/*
 * Answers what a unit's conditions mean in a fight: whether it has fallen or escaped, can be
 * attacked, or is barred from an ability or command. Small tests on one condition are combined
 * into tests on a unit, and these into tests on a group. UpdateDying changes the condition list to
 * match the HP, so it has to run after the HP has changed.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Condition;
using Vorn.Defaine.Master;

namespace Vorn.Systems;

/// <summary>What conditions mean for a unit: whether it still fights, can be attacked, counts as fallen.</summary>
public static partial class ConditionUtility
{
    /// <summary>No night's rest takes these: the last one tells of a monster that is still in the basket.</summary>
    public static bool OutlastsSleep(int condition) =>
        condition is Rows.Condition.up_there or Rows.Condition.backstage or Rows.Condition.cooped;

    /// <summary>
    /// Reads the confirmed conditions, whereas IsEscapeByUnit reads the current list.
    /// </summary>
    public static bool IsOutBattle(CharacterParameterBase unit) => unit.ConfirmedConditionList().Exists(c => Is(c, ConditionType.Escape));

    public static bool IsGameOverByUnit(CharacterParameterBase unit) => unit.CurrentConditionList.Exists(c => c.GameOverTarget == 1);

    /// <summary>
    /// The count is tested because All is true for an empty group, which must not count as beaten.
    /// </summary>
    public static bool IsGameOverByUnits(params IReadOnlyCollection<CharacterParameterBase> units) =>
        units.Count > 0 && units.All(IsGameOverByUnit);

    public static bool IsEscapeByUnit(CharacterParameterBase unit) => IsHavingCondition(unit, ConditionType.Escape);

    public static bool IsBattleEndByUnit(CharacterParameterBase unit) => IsGameOverByUnit(unit) || IsEscapeByUnit(unit);

    /// <summary>
    /// Unlike IsGameOverByUnits, this is true for an empty group.
    /// </summary>
    public static bool IsBattleEndByUnits(params IReadOnlyCollection<CharacterParameterBase> units) => units.All(IsBattleEndByUnit);

    /// <summary>Asked many times in each frame of a fight.</summary>
    public static bool IsHavingCondition(CharacterParameterBase unit, ConditionType type)
    {
        // A plain loop needs no delegate to capture the type, which Exists would create at each
        // call.
        foreach (var condition in unit.CurrentConditionList)
            if (Is(condition, type))
                return true;
        return false;
    }

    public static bool HasTargetCondition(CharacterParameterBase? unit, ConditionType type) =>
        unit != null && IsHavingCondition(unit, type);

    public static bool IsAttackTargetByUnit(CharacterParameterBase unit) => unit.CurrentConditionList.TrueForAll(MayBeAttacked);

    public static bool IsAttackTargetByUnit(CharacterParameterBase? user, CharacterParameterBase target, Ability? ability)
    {
        var conditions = target.CurrentConditionList;
        if (conditions.Count == 0)
            return true;
        // Between players these two abilities also reach a hidden target. Only Hide is excused;
        // another condition that forbids attacks still does.
        if (
            user is PlayerCharacterParameter
            && target is PlayerCharacterParameter
            && ability?.Id is Rows.Ability.dither or Rows.Ability.encore
        )
            return conditions.TrueForAll(c => Is(c, ConditionType.Hide) || MayBeAttacked(c));
        // Comes before the general test, so nothing else the jumping target carries can prevent
        // the hit.
        if (ability?.Id == Rows.Ability.reaches_jumping && IsHavingCondition(target, ConditionType.Jump))
            return true;
        // Between units of the same side a reflected ability lands on the opposite side, so one
        // attackable unit there is enough. This applies only if that side has units and each
        // carries a condition; otherwise the target itself is judged.
        if (
            user != null
            && ability?.InvalidReflection == 0
            && IsHavingCondition(target, ConditionType.Reflex)
            && SideHitByReflection(user, target) is { Count: > 0 } side
            && side.All(u => u.CurrentConditionList.Count > 0)
        )
            return side.Any(IsAttackTargetByUnit);
        return IsAttackTargetByUnit(target);
    }

    /// <summary>What friends throw at each other bounces to the other side.</summary>
    static IReadOnlyCollection<CharacterParameterBase>? SideHitByReflection(CharacterParameterBase user, CharacterParameterBase target) =>
        (user, target) switch
        {
            (EnemyCharacterParameter, EnemyCharacterParameter) => IFight.Current?.Players,
            (PlayerCharacterParameter, PlayerCharacterParameter) => IFight.Current?.Enemies,
            _ => null,
        };

    /// <summary>Whether no condition of the unit forbids the ability or the command.</summary>
    public static bool IsSelectable(CharacterParameterBase parameter, Ability? ability, Command? command)
    {
        // A missing ability or command forbids nothing, and a command's group 0 is skipped without
        // a lookup.
        return !Forbids(ability?.ConditionGroupId) && !(command?.ConditionGroupId is not 0 and var group && Forbids(group));
        bool Forbids(int? groupId) =>
            groupId is { } id
            && GroupMasterUtility.GetConditions(id) is { Count: > 0 } group
            && parameter.CurrentConditionList.Exists(c => group.Contains(c.Id));
    }

    /// <summary>A unit with little HP left is dying; a fallen one keeps its conditions.</summary>
    public static void UpdateDying(CharacterParameterBase parameter)
    {
        // At 0 HP the list is left alone, unless the current fight has the NotUnableFight flag;
        // then the unit is treated as dying.
        if (parameter.CurrentHP <= 0 && IFight.Current?.IsMatchBattleFlagTypes(BattleFlagType.NotUnableFight) != true)
            return;
        if (First(ConditionType.Dying) is not { } dying)
            return;
        // The cast prevents integer division. With a constant of 8 and 80 maximum HP, 10 HP is
        // exactly an eighth and counts as dying, while 11 HP removes the condition.
        if ((float)parameter.CurrentHP / parameter.ConfirmedMaxHp() > 1f / GameConstantIntUtility.GetValue1ByKey("RATE_HAVE_NEAR_DEATH"))
            parameter.CurrentConditionList.Remove(dying);
        else if (!parameter.CurrentConditionList.Contains(dying))
            parameter.CurrentConditionList.Add(dying);
    }

    /// <summary>The looks that a condition gives to a monster, 0 for none.</summary>
    public static int GetMonsterAssetIdFromCondition(ConditionType type) =>
        ConditionDefine.MonsterAssetKeyFromCondition.TryGetValue(type, out string? key) ? GameConstantIntUtility.GetValue1ByKey(key) : 0;

    /// <summary>
    /// Compares the kind, not the row, so different condition rows of one kind are treated alike.
    /// </summary>
    static bool Is(Condition condition, ConditionType type) => condition.ConditionType == (int)type;

    static bool MayBeAttacked(Condition condition) => condition.AttackTarget == (int)AttackTargetType.Non;
}
