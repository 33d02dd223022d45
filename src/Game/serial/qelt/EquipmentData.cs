/*
 * Answers which weapons can be held in both hands or take a spell, and which abilities change what
 * can be worn. WeaponGroups looks both kinds of weapon up in one master table, and the provider
 * classes ask it either by weapon id or by content id. MagicSwordData also adds the sword form of
 * a spell to the user's magic when the spell itself is reported.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Management;

namespace Serial.Qelt.Management;

/// <summary>Weapons that a table puts together.</summary>
static class WeaponGroups
{
    /// <summary>
    /// These must agree with the GroupId values in the table of weapon groups.
    /// </summary>
    public const int MagicSword = 1,
        BothHands = 2;

    /// <summary>
    /// One row stands for one weapon in one group, so a weapon may be in both; that a row exists is
    /// the whole answer.
    /// </summary>
    static readonly MasterIndex<WeaponGroup, (int, int)> groups = new(r => (r.GroupId, r.WeaponId));

    public static bool Has(int group, int weaponId) => groups.First((group, weaponId)) != null;

    /// <summary>
    /// A content id is not a weapon id: the content row is read first and its TypeValue is the
    /// weapon. Contents that are missing or no weapon give false, so an armour whose TypeValue
    /// equals a weapon's id isn't taken for it.
    /// </summary>
    public static bool HasContent(int group, int contentId) =>
        MasterManager.GetData<Content>(contentId) is { TypeId: (int)ContentType.Weapon } content && Has(group, content.TypeValue);
}

/// <summary>Some weapons strike harder in both hands, for who has learned it.</summary>
public sealed class EquipmentAbilityData : Template.Management.EquipmentAbilityData, IQeltProvider
{
    /// <summary>Whoever sets or loses these abilities can wear other things than before.</summary>
    static readonly int[] SettingEquipmentContentId =
    [
        Rows.Content.shield_pass,
        Rows.Content.armour_pass,
        Rows.Content.dance_pass,
        Rows.Content.sword_pass,
        Rows.Content.spear_pass,
        Rows.Content.blade_pass,
        Rows.Content.axe_pass,
        Rows.Content.bow_pass,
        Rows.Content.whip_pass,
        Rows.Content.harp_pass,
        Rows.Content.both_hands,
        Rows.Content.one_each,
        Rows.Content.rod_pass,
    ];

    public override int GetTwoHandedMagnification() => 2;

    /// <summary>
    /// Besides the passes, both_hands and one_each count here, though they open no kind of
    /// equipment in JobInfomationData. A new pass has to be entered in both places.
    /// </summary>
    public override bool IsChangeEquipmentAfterChangeAbility(int contentId) => SettingEquipmentContentId.Contains(contentId);

    public override bool IsHaveBothHandsAbility(OwnedCharacterData characterData) =>
        characterData.OwnedAbilityList.Exists(a => a.Ability.Id == Rows.Ability.both_hands);

    /// <summary>
    /// Takes the id of a weapon, while CanTwoHandEquip below takes that of a content; both end at
    /// the same group.
    /// </summary>
    public override bool IsBothHandsWeaponByWeaponId(int weaponId) => WeaponGroups.Has(WeaponGroups.BothHands, weaponId);
}

public sealed class EquipmentItemData : Template.Management.EquipmentItemData, IQeltProvider
{
    /// <summary>
    /// Id and category must both fit; no weapon at all gives false.
    /// </summary>
    public override bool IsOneHandEquipBow(Weapon? weapon) =>
        weapon is { Id: Rows.Weapon.magic_bow, CategoryType: (int)WeaponCategory.Bow };

    public override bool CanMagicSword(int contentId) => WeaponGroups.HasContent(WeaponGroups.MagicSword, contentId);

    public override bool CanTwoHandEquip(int contentId) => WeaponGroups.HasContent(WeaponGroups.BothHands, contentId);
}

/// <summary>Many a spell can also be cast on a weapon: that comes with it.</summary>
public sealed class MagicSwordData : Template.Management.MagicSwordData, IQeltProvider
{
    /// <summary>
    /// From the content of a spell to the content of its form for weapons. Each spell has one form,
    /// and spells that aren't listed have none.
    /// </summary>
    static readonly Dictionary<int, int> magicSwordIdList = new()
    {
        [Rows.Content.kindling] = Rows.Content.hot_iron,
        [Rows.Content.cold_snap] = Rows.Content.cold_iron,
        [Rows.Content.rumble] = Rows.Content.live_iron,
        [Rows.Content.bad_oyster] = Rows.Content.green_copper,
        [Rows.Content.muffle] = Rows.Content.felt,
        [Rows.Content.long_sermon] = Rows.Content.dull_lead,
        [Rows.Content.barn_fire] = Rows.Content.hot_steel,
        [Rows.Content.hard_frost] = Rows.Content.cold_steel,
        [Rows.Content.thunderhead] = Rows.Content.live_steel,
        [Rows.Content.tithe] = Rows.Content.thirsty_tin,
        [Rows.Content.monument] = Rows.Content.gravestone,
        [Rows.Content.landslip] = Rows.Content.heavy_clay,
        [Rows.Content.great_fire] = Rows.Content.hot_bronze,
        [Rows.Content.white_winter] = Rows.Content.cold_bronze,
        [Rows.Content.steeplebolt] = Rows.Content.live_bronze,
        [Rows.Content.first_light] = Rows.Content.sunday_gold,
        [Rows.Content.full_stop] = Rows.Content.last_stroke,
        [Rows.Content.refill] = Rows.Content.silver_straw,
    };

    public override void UpdateOwnedData(int contentId)
    {
        // AddOnce is used because the same spell may be reported again. The spell itself isn't
        // added here, only what comes with it.
        if (magicSwordIdList.TryGetValue(contentId, out int magic))
            UserDataManager.Instance.OwnedMagicList.AddOnce(magic);
    }

    public override bool IsUseMagicSwordWeapon(Weapon? weapon) => weapon != null && WeaponGroups.Has(WeaponGroups.MagicSword, weapon.Id);
}
