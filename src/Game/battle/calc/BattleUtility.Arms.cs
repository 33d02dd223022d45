using Vorn.Battle.Calc;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;

namespace Vorn.Battle;

// Which hand strikes, and what equipment says about it.
partial class BattleUtility
{
    /// <summary>The weapon of a unit's better hand, or the other one.</summary>
    public enum WeaponType
    {
        Main,
        Sub,
    }

    const int weapon = 1,
        emptyHand = 2;
    static readonly int[] dancerGear = [Rows.Content.paper_flower, Rows.Content.sail_dress, Rows.Content.ankle_bells];
    static readonly int[] struckTwice =
    [
        Rows.Ability.fight,
        Rows.Ability.bump_into,
        Rows.Ability.stay_there,
        Rows.Ability.take_aim,
        Rows.Ability.sword_dance,
        Rows.Ability.come_by,
    ];

    /// <summary>1 for the right hand, 2 for the left, 0 for none.</summary>
    public static int GetDominationAttack(BattleUnitData? unit, WeaponType weaponType)
    {
        if (unit is not BattlePlayerData { ownedCharacterData: { } owner })
            return 1;
        Weapon? right = InHand(owner, EquipSlotType.Slot1),
            left = InHand(owner, EquipSlotType.Slot2);
        switch (right?.TypeId, left?.TypeId)
        {
            case (null, null):
                return 1;
            case (weapon, null or emptyHand) or (not null, null):
                return 1;
            case (null or emptyHand, weapon) or (null, not null):
                return 2;
        }
        if (BattlePlugManager.Instance.BattleActExection.inStagingBattleActData?.baseActData?.CurrentActType == BattleActData.ActType.Two)
            weaponType = WeaponType.Sub;
        return owner.GetDominantArmType() switch
        {
            1 or 3 => weaponType == WeaponType.Main ? 1 : 2,
            2 => weaponType == WeaponType.Main ? 2 : 1,
            _ => 0,
        };
    }

    static Weapon? InHand(OwnedCharacterData owner, EquipSlotType hand) => owner.EquipmentData.GetValueOrDefault(hand)?.Weapon;

    /// <summary>The hand that a member prefers, or the other one.</summary>
    public static EquipSlotType GetHand(OwnedCharacterData owner, bool isDominantArm) =>
        isDominantArm == (owner.GetDominantArm() != EquipSlotType.Slot2) ? EquipSlotType.Slot1 : EquipSlotType.Slot2;

    /// <summary>What an act of that hand strikes with.</summary>
    public static Weapon? GetStrikingWeapon(OwnedCharacterData? owner, bool isDominantArm) =>
        owner is null ? null : InHand(owner, GetHand(owner, isDominantArm));

    /// <summary>What a member wears and the hand that strikes now; nothing while nobody acts.</summary>
    public static Dictionary<EquipSlotType, OwnedItemData>? GetExcludeSubWeaponEquipData(OwnedCharacterData? owner)
    {
        if (owner is null || BattlePlugManager.Instance.BattleActExection.inStagingBattleActData is not { } act)
            return null;
        var hand = GetHand(owner, ActFunctionProvider.IsDominantArm(act));
        return owner
            .EquipmentData.Where(e => e.Key is EquipSlotType.Slot3 or EquipSlotType.Slot4 or EquipSlotType.Slot5 || e.Key == hand)
            .ToDictionary();
    }

    /// <summary>Some equipment strikes twice where others strike once.</summary>
    public static bool IsTwoAttackDamage(BattleActData act) =>
        act.AttackUnitData is BattlePlayerData { ownedCharacterData: { } owner }
        && act.Ability is { } ability
        && struckTwice.Contains(ability.Id)
        && GetExcludeSubWeaponEquipData(owner)?.Values.Any(i => i.ContentId == Rows.Content.pair_of_oars) == true;

    /// <summary>It does good to whoever it hits.</summary>
    public static bool HealsByBlow(Weapon? held) =>
        held != null && new KeyTraits(CalcMaster.GetWeaponProg(held.Id)?.weapon_prog).HealsByBlow;

    /// <summary>A second weapon would strike whoever the first has fed.</summary>
    public static bool HealsByBlow(OwnedCharacterData? owner) =>
        owner?.EquipmentData.Values.Where(static i => i.Weapon?.TypeId == weapon).ToList() is { Count: > 0 } held
        && held.TrueForAll(static i => HealsByBlow(i.Weapon));

    /// <summary>How often charms and thefts of this member succeed.</summary>
    public static int GetReplaceEquipmentPercent(OwnedCharacterData? owner, Ability? ability, string? prog, int defaultValue) =>
        owner is null || ability is null
            ? defaultValue
            : (prog, ability.Id) switch
            {
                ("COQUETTISH_GLANCE", _) or ("STEAL_B", 41) when Wears(owner, dancerGear) => 100,
                ("STEAL", 11) when Wears(owner, Rows.Content.odd_glove) => 80,
                ("STEAL", 28) when Wears(owner, Rows.Content.goose_bonnet) => 75,
                _ => defaultValue,
            };

    static bool Wears(OwnedCharacterData owner, params int[] contents) =>
        owner.EquipmentData.Values.Any(i => contents.Contains(i.ContentId));
}
