/*
 * Answers what a character's learned abilities, worn equipment and conditions change in a battle:
 * the cost of abilities, the odds of first strikes and back attacks, conditions held from the
 * start, and who chooses the next act. The answers come from the arguments and the current battle,
 * and nothing is kept between calls. SerialBattleUtility asks GetMPDiameter before it lets a
 * character use an ability.
 */
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using static Vorn.Battle.BattlePopPlug;

namespace Serial.Qelt.Management;

/// <summary>Support abilities and equipment in battles of this title.</summary>
public sealed class PassiveContentProvider : Vorn.Management.PassiveContentProvider, IQeltProvider
{
    /// <summary>
    /// Looks among learned abilities by ability id; equipment is matched by content id instead.
    /// </summary>
    static bool Has(OwnedCharacterData member, int ability) => member.OwnedAbilityList.Exists(a => a.Ability.Id == ability);

    /// <summary>What costs anything costs at least 1.</summary>
    public override int GetMPDiameter(OwnedCharacterData? targetData, int baseValue) =>
        baseValue == 0
        || BattleUtility.Current is null
        || targetData?.EquipmentData.Values.Any(i => i.ContentId == Rows.Content.candle_hat) != true
            ? baseValue
            : Math.Max(baseValue / 2, 1);

    /// <summary>
    /// One member with the ability is enough, and more of them don't add up. Each ability touches
    /// only its own state: 10 becomes 30 for a first strike, 0 for a back attack.
    /// </summary>
    public override int GetPreeMptiveWeight(
        IReadOnlyCollection<OwnedCharacterData> targetDatum,
        PreeMptiveState preeMptiveState,
        int baseValue
    ) =>
        preeMptiveState switch
        {
            PreeMptiveState.PreeMptive when targetDatum.Any(m => Has(m, Rows.Ability.first_word)) => 3 * baseValue,
            PreeMptiveState.BackAttack when targetDatum.Any(m => Has(m, Rows.Ability.side_eye)) => 0,
            _ => baseValue,
        };

    /// <summary>
    /// Yields condition ids in the order of the table, or an empty array.
    /// </summary>
    public override int[] GetPassiveCondiiton(OwnedCharacterData targetData) =>
        [
            .. new[]
            {
                (Rows.Ability.wax_seal, Rows.Condition.wax_seal),
                (Rows.Ability.dinner_rush, Rows.Condition.simmering),
                (Rows.Ability.lee_side, Rows.Condition.lee_side),
            }
                .Where(c => Has(targetData, c.Item1))
                .Select(c => c.Item2),
        ];

    public override CounterActAction? GetActSelectByPassive(OwnedCharacterData targetData) =>
        Has(targetData, Rows.Ability.shove_back) ? new ActSelectPlayerInCounter() : null;

    /// <summary>
    /// The order is the priority: a confused zombie acts as a zombie. Without a battle, or with
    /// either side empty, there is nobody to choose for and the answer is null.
    /// </summary>
    public override ActSelect? GetActSelectByCondition(BattleUnitData targetData) =>
        BattleUtility.Current is not { Players.Count: > 0, Enemies.Count: > 0 } battle ? null
        : targetData.HasCondition(ConditionType.Zombie) ? new ActSelectZombie()
        : targetData.IsConfusion() ? new QeltActSelectConfusion(ConfusionActionType.Member)
        : targetData.HasCondition(ConditionType.Bersak) ? new ActSelectBersak()
        : battle.IsUser(FieldConditionType.Quick, targetData) ? new ActSelectQuick()
        : null;
}
