/*
 * Works out attack, accuracy and extra HP and MP from what a character wears. ParameterProvider
 * looks up the weapon in each hand, turns it into an attack and joins the two. WeaponData gives
 * only the change that escapes make to the same two weapons, and PassiveAbilityData only the gain
 * over the natural maximum. The escape counts live in UserDataManager and the harrowsteel rules in
 * the serial battle utility, so a new rule for either weapon concerns both ParameterProvider and
 * WeaponData.
 */
using Vorn.Battle;
using Vorn.Battle.Calc;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;

namespace Serial.Qelt.Management;

/// <summary>The attack of weapons in the hands, of which two remember every escape; and what equipment makes of its wearer.</summary>
public sealed class ParameterProvider : Template.Management.ParameterProviderBase, IQeltProvider
{
    const int weapon = 1,
        notAWeapon = 2;

    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>One weapon counts by itself, two together. Whatever else is in the hands counts as all equipment does.</summary>
    public override int GetWeaponOffensivePower(IReadOnlyDictionary<ParameterBase.Type, ParameterBase> parameters, OwnedCharacterData data)
    {
        Weapon? right = Held(data, EquipSlotType.Slot1),
            left = Held(data, EquipSlotType.Slot2);
        // The order of the arms matters: an empty right slot goes to the left weapon whatever its
        // type, before the fourth arm is tried. That one is left with a right hand of type 2, or
        // with two empty slots, which give 0.
        return (right?.TypeId, left?.TypeId) switch
        {
            (weapon, null or notAWeapon) => GetWeaponAttack(right),
            (null, not null) or (notAWeapon, weapon) => GetWeaponAttack(left),
            (weapon, weapon) => GetWeaponAttack(right) + GetWeaponAttack(left),
            (null or notAWeapon, null or notAWeapon) => GetWeaponAttack(right),
            _ => parameters[ParameterBase.Type.Equipment].Attack,
        };
    }

    static Weapon? Held(OwnedCharacterData member, EquipSlotType hand) =>
        member.EquipmentData.TryGetValue(hand, out var item) ? item.Weapon : null;

    /// <summary>
    /// Seven escapes add 3 to the knife, and the sum stops at half of MAX_ATTACK. Harrowsteel with
    /// 12 escapes and a remedies value of 4 loses 8, but never falls below 0 or rises above the
    /// attack in its master row.
    /// </summary>
    static int GetWeaponAttack(Weapon? weapon) =>
        weapon?.Id switch
        {
            null => 0,
            Rows.Weapon.farewell_knife => Math.Min(
                weapon.Attack + Data.EscapeCount / 2,
                GameConstantIntUtility.GetValue1ByKey("MAX_ATTACK") / 2
            ),
            Rows.Weapon.harrowsteel when BattleProviderManager.GetSerialBattleUtility() is var rules => Math.Min(
                Math.Max(weapon.Attack - Data.HarrowsteelEscapeCount + rules.GetHarrowsteelRemediesValue(), 0),
                rules.GetStandardHarrowsteelAttackValue()
            ),
            _ => weapon.Attack,
        };

    /// <summary>How often in a hundred blows the weapons in hand reach somebody who stands still, as fights reckon it; of two the less sure one.</summary>
    public override int GetAccuracyRate(OwnedCharacterData data) =>
        Math.Min(GetAccuracy(Held(data, EquipSlotType.Slot1)), GetAccuracy(Held(data, EquipSlotType.Slot2)));

    /// <summary>
    /// Only weapons reckoned by the Accuracy5 formula carry their rate in data_a. An empty hand or
    /// another formula gives 100, so it never lowers the minimum of the two hands.
    /// </summary>
    static int GetAccuracy(Weapon? weapon) =>
        weapon is not null
        && CalcMaster.GetWeaponProg(weapon.Id) is { } how
        && CalcMaster.GetProgList(how.weapon_prog).Accuracy == CalcMaster.GetCalc("Accuracy5")
            ? how.data_a
            : 100;

    public override bool IsDisplayAllZeroParameterWeaponContent(int contentId) => contentId == Rows.Content.nought_bow;

    public override bool IsUndead(OwnedCharacterData data) => data.EquipmentData.Values.Any(i => i.ContentId == Rows.Content.dead_letters);
}

/// <summary>The same two weapons, as lists show them.</summary>
public sealed class WeaponData : Template.Management.WeaponData, IQeltProvider
{
    /// <summary>
    /// Bounds the halved count, so it is reached at 254 escapes.
    /// </summary>
    const int MaxEscapeCount = 127;

    /// <summary>
    /// Returns a difference and not an attack: remedies of 3 against 5 escapes give -2, and spare
    /// remedies give 0.
    /// </summary>
    public override int AddAttack(int id) =>
        id switch
        {
            Rows.Weapon.harrowsteel => Math.Min(
                BattleProviderManager.GetSerialBattleUtility().GetHarrowsteelRemediesValue()
                    - UserDataManager.Instance.HarrowsteelEscapeCount,
                0
            ),
            Rows.Weapon.farewell_knife => Math.Min(UserDataManager.Instance.EscapeCount / 2, MaxEscapeCount),
            _ => 0,
        };

    public override bool HealsByBlow(Weapon weapon) => BattleUtility.HealsByBlow(weapon);
}

/// <summary>Abilities that give more HP and MP. Several multiply, each time without the fraction.</summary>
public sealed class PassiveAbilityData : Template.Management.PassiveAbilityData, IQeltProvider
{
    static readonly Dictionary<int, int> hpPercent =
            new()
            {
                [Rows.Content.breakfast] = 110,
                [Rows.Content.elevenses] = 120,
                [Rows.Content.hot_dinner] = 130,
            },
        mpPercent = new() { [Rows.Content.spare_wick] = 110, [Rows.Content.spare_ink] = 130 };

    public override int GetValue(OwnedCharacterData? targetData, ParameterType type) =>
        targetData is null
            ? 0
            : type switch
            {
                ParameterType.HP => More(targetData, targetData.Parameter.NaturalMaxHp(), hpPercent),
                ParameterType.MP => More(targetData, targetData.Parameter.NaturalMaxMp(), mpPercent),
                _ => 0,
            };

    /// <summary>
    /// Returns the gain alone. Since each step drops its fraction, order can matter: 9 with 110 and
    /// then 120 percent becomes 9 and 10, the other way round 10 and 11. Abilities without an entry
    /// count as 100 percent.
    /// </summary>
    static int More(OwnedCharacterData member, int natural, Dictionary<int, int> percent)
    {
        int value = natural;
        foreach (int ability in member.EquipmentAbilitys)
            value = value * percent.GetValueOrDefault(ability, 100) / 100;
        return value - natural;
    }
}
