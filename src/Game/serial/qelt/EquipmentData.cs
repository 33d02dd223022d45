using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Management;
using Vorn.Systems;

namespace Serial.Qelt.Management;

/// <summary>Weapons that a table puts together.</summary>
static class WeaponGroups
{
    public const int MagicSword = 1,
        BothHands = 2;

    static readonly MasterIndex<WeaponGroup, (int, int)> groups = new(r => (r.GroupId, r.WeaponId));

    public static bool Has(int group, int weaponId) => groups.First((group, weaponId)) != null;

    public static bool HasContent(int group, int contentId) =>
        MasterManager.GetData<Content>(contentId) is { TypeId: (int)ContentType.Weapon } content && Has(group, content.TypeValue);
}

/// <summary>Some weapons strike harder in both hands, for who has learned it.</summary>
public sealed class EquipmentAbilityData : Template.Management.EquipmentAbilityData, IQeltProvider
{
    const int BothHandsAbilityId = 68;

    /// <summary>Whoever sets or loses these abilities can wear other things than before.</summary>
    static readonly int[] SettingEquipmentContentId = [317, 318, 319, 320, 321, 322, 323, 324, 325, 326, 334, 335, 348];

    public override int GetTwoHandedMagnification() => 2;

    public override bool IsChangeEquipmentAfterChangeAbility(int contentId) => SettingEquipmentContentId.Contains(contentId);

    public override bool IsHaveBothHandsAbility(OwnedCharacterData characterData) =>
        characterData.OwnedAbilityList.Exists(a => a.Ability.Id == BothHandsAbilityId);

    public override bool IsBothHandsWeaponByWeaponId(int weaponId) => WeaponGroups.Has(WeaponGroups.BothHands, weaponId);
}

public sealed class EquipmentItemData : Template.Management.EquipmentItemData, IQeltProvider
{
    const int MagicBlockBowWeaponId = 92;

    public override bool IsOneHandEquipBow(Weapon? weapon) =>
        weapon is { Id: MagicBlockBowWeaponId, CategoryType: (int)WeaponCategory.Bow };

    public override bool CanMagicSword(int contentId) => WeaponGroups.HasContent(WeaponGroups.MagicSword, contentId);

    public override bool CanTwoHandEquip(int contentId) => WeaponGroups.HasContent(WeaponGroups.BothHands, contentId);
}

/// <summary>Many a spell can also be cast on a weapon: that comes with it.</summary>
public sealed class MagicSwordData : Template.Management.MagicSwordData, IQeltProvider
{
    static readonly Dictionary<int, int> magicSwordIdList = new()
    {
        [392] = 356,
        [393] = 357,
        [394] = 358,
        [395] = 359,
        [377] = 360,
        [396] = 361,
        [398] = 362,
        [399] = 363,
        [400] = 364,
        [401] = 365,
        [402] = 366,
        [403] = 367,
        [404] = 368,
        [405] = 369,
        [406] = 370,
        [390] = 371,
        [407] = 372,
        [409] = 373,
    };

    public override void UpdateOwnedData(int contentId)
    {
        if (magicSwordIdList.TryGetValue(contentId, out int magic))
            UserDataManager.Instance.OwnedMagicList.AddOnce(magic);
    }

    public override bool IsUseMagicSwordWeapon(Weapon? weapon) => weapon != null && WeaponGroups.Has(WeaponGroups.MagicSword, weapon.Id);
}
