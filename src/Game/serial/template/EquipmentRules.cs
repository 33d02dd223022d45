using Vorn.Data.Master;
using Vorn.Data.User;

namespace Serial.Template.Management;

/// <summary>What equipment teaches its wearer, and what abilities mean for equipment.</summary>
public partial class EquipmentAbilityData
{
    public virtual void AddAbility(OwnedCharacterData targetCharacterData, OwnedItemData targetItemData) { }

    public virtual void RemoveAbility(OwnedCharacterData targetCharacterData, OwnedItemData targetItemData) { }

    /// <summary>So many times stronger is a weapon in both hands.</summary>
    public virtual int GetTwoHandedMagnification() => 1;

    public virtual bool IsStrongestEquipAfterChangeEquip(int contentId) => false;

    /// <summary>Who gives the ability up may have to take something off.</summary>
    public virtual bool IsChangeEquipmentAfterChangeAbility(int contentId) => false;

    public virtual bool IsHaveBothHandsAbility(OwnedCharacterData characterData) => false;

    public virtual bool IsBothHandsWeaponByWeaponId(int weaponId) => false;
}

/// <summary>What can be done with a weapon.</summary>
public class EquipmentItemData
{
    public virtual bool IsOneHandEquipBow(Weapon? weapon) => false;

    public virtual bool CanMagicSword(int contentId) => false;

    public virtual bool CanTwoHandEquip(int contentId) => false;
}

/// <summary>Spells that are cast on a weapon.</summary>
public class MagicSwordData
{
    /// <summary>The party has got a new spell.</summary>
    public virtual void UpdateOwnedData(int contentId) { }

    public virtual bool IsUseMagicSwordWeapon(Weapon? weapon) => false;
}

public class WeaponData
{
    /// <summary>What a weapon's own history adds to its attack.</summary>
    public virtual int AddAttack(int id) => 0;

    /// <summary>It does good to whoever it hits.</summary>
    public virtual bool HealsByBlow(Weapon weapon) => false;
}
