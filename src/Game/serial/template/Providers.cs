/*
 * Holds the default answers to questions a title may settle its own way: parameters, jobs,
 * equipment, abilities, commands and prices. The methods are virtual and the classes hold no
 * fields, so no call depends on an earlier one and a title changes a rule by overriding it. Most
 * defaults are constants or empty bodies; a few hand back their argument, two read the equipment
 * entry of a parameter table, and one multiplies a price. A method that returns nothing has no
 * effect until it is overridden.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
namespace Serial.Template.Management;

/// <summary>Switches and small tables that shape the shared rules.</summary>
public class SystemConfigDataBase
{
    public virtual int GetMemberMaxCount() => 4;
    public virtual NumericalDisplayType GetNumericalDisplayType() => NumericalDisplayType.QuantitySystem;
    /// <summary>
    /// The list is built anew on each call, so a caller that adds to it does not change what the
    /// next caller gets.
    /// </summary>
    public virtual List<EquipSlotType> GetBattleChanegEquipSlot() => [];
    public virtual IEnumerable<SkillLevelTarget> GetSkillLevelTargetCategory() => [];
    public virtual bool IsTransferSkillLevel() => false;
    public virtual bool IsAbilityGroupCheck() => false;
    public virtual bool IsAddMagicFromHistry() => false;
    public virtual bool IsShopToSelectAbilityTarget() => false;
    public virtual bool IsVisibleAbilityDefencePercent() => false;
    public virtual bool IsVisibleEvasionRatePercent() => true;
    public virtual bool IsDisplayPhantomBeastInBattleMagic() => false;
    public virtual bool CanEquipTwoHandedShields() => true;
    public virtual bool CanClickEquipItem() => true;
    public virtual bool IsVisibleItemEquipmentDetail() => false;
}

/// <summary>What a member's job and abilities make of its parameters.</summary>
public class ParameterProviderBase
{
    public virtual int GetOffensivePower(OwnedCharacterData data) => 0;
    public virtual int GetDefensePower(OwnedCharacterData data) => 0;
    public virtual int GetAccuracyRate(OwnedCharacterData data) => 0;
    public virtual int GetEvasionRate(OwnedCharacterData data) => 0;
    public virtual int GetMagicDefense(OwnedCharacterData data) => 0;
    public virtual int GetMagicEvasionRate(OwnedCharacterData data) => 0;
    public virtual int GetCriticalRate(OwnedCharacterData data) => 0;
    /// <summary>
    /// The category makes no difference here: 0 comes back for each one, and only an override can
    /// tell them apart.
    /// </summary>
    public virtual int GetDamageDiemeter(OwnedCharacterData data, SkillLevelTarget skillLevelTarget) => 0;
    public virtual int GetDefenseCount(OwnedCharacterData data) => 0;
    public virtual int GetMagicDefenseCount(OwnedCharacterData data) => 0;
    public virtual int GetEvasionCount(OwnedCharacterData data) => 0;
    /// <summary>
    /// Reads Strength from the Equipment entry alone and ignores the member. The table must hold
    /// that entry, since the indexer throws on a missing key instead of giving 0.
    /// </summary>
    public virtual int GetWeaponOffensivePower(IReadOnlyDictionary<ParameterBase.Type, ParameterBase> parameters, OwnedCharacterData data) => parameters[ParameterBase.Type.Equipment].Strength;
    /// <summary>
    /// Works as GetWeaponOffensivePower does, but takes Defense; the Equipment entry is just as
    /// necessary.
    /// </summary>
    public virtual int GetArmorDefence(IReadOnlyDictionary<ParameterBase.Type, ParameterBase> parameters, OwnedCharacterData data) => parameters[ParameterBase.Type.Equipment].Defense;
    public virtual bool IsUndead(OwnedCharacterData data) => false;
    public virtual bool IsDisplayAllZeroParameterWeaponContent(int contentId) => false;
    public virtual bool IsDisplayAllZeroParameterArmorContent(int contentId) => false;
}

public class JobInfomationProvider
{
    public virtual int GetInitialLevel() => 1;
    public virtual bool IsJobMaster(OwnedCharacterData targetData, int jobId) => false;
    /// <summary>
    /// The member stays as it is, and UpdateAbilityParameter, UpdateMaxHP and UpdateMaxMP are not
    /// called from here. An override that needs them has to call them itself.
    /// </summary>
    public virtual void ChangeCommand(OwnedCharacterData targetData, int nextJobId) { }
    public virtual void ChangeParameter(OwnedCharacterData targetData, int nextJobId) { }
    public virtual void UpdateAbilityParameter(OwnedCharacterData targetData) { }
    public virtual void UpdateMaxHP(OwnedCharacterData targetData) { }
    public virtual void UpdateMaxMP(OwnedCharacterData targetData) { }
    public virtual void SetSkillLevel(OwnedCharacterData target) { }
    /// <summary>
    /// Refuses whatever content is asked about, so a title without an override lets nobody pass
    /// this check.
    /// </summary>
    public virtual bool CanEquipped(OwnedCharacterData target, int contentId) => false;
}

public class WeaponProvider { public virtual int AddAttack(int id) => 0; }

public class PassiveAbilityProvider
{
    public virtual int GetValue(OwnedCharacterData targetData, ParameterType type) => 0;
    public virtual int GetAbilityEvasionRateNaturalValue(int abilityId) => 0;
}

/// <summary>What equipment and support abilities change in battle.</summary>
public class PassiveContentProvider { public virtual int GetMPDiameter(OwnedCharacterData targetData, int baseValue) => baseValue; }

public class MagicStoneProvider { public virtual int GetLearnigValueMax() => 0; }

public class EquipmentAbilityProvider
{
    /// <summary>
    /// Nothing ties this to RemoveAbility. What an override grants here stays with the member
    /// unless RemoveAbility is overridden to take it back.
    /// </summary>
    public virtual void AddAbility(OwnedCharacterData targetCharacterData, OwnedItemData targetItemData) { }
    public virtual void RemoveAbility(OwnedCharacterData targetCharacterData, OwnedItemData targetItemData) { }
    /// <summary>
    /// 1 is the neutral factor: a value of 30 multiplied by it stays 30, where 0 would wipe it out.
    /// </summary>
    public virtual int GetTwoHandedMagnification() => 1;
    public virtual bool IsStrongestEquipAfterChangeEquip(int contentId) => false;
    public virtual bool IsHaveBothHandsAbility(OwnedCharacterData characterData) => false;
    public virtual bool IsBothHandsWeaponByWeaponId(int weaponId) => false;
}

public class EquipmentItemProvider
{
    public virtual bool IsOneHandEquipBow(Weapon weapon) => false;
    public virtual bool CanTwoHandEquip(int contentId) => false;
    public virtual bool CanMagicSword(int contentId) => false;
}

public class UseItemProvider { public virtual bool IsUseLearningAbility(int contentId, int targetCharacterId) => false; }

public class AbilityFilterProvider
{
    /// <summary>
    /// Hands back the very sequence it was given, neither filtered nor copied. A lazy source
    /// therefore stays lazy and runs when the caller walks it.
    /// </summary>
    public virtual IEnumerable<OwnedAbility> GetAbilityList(IEnumerable<OwnedAbility> source) => source;
    public virtual bool IsInvalidContentIdInBattle(int contentId) => false;
}

/// <summary>
/// The answer is true for each pair of user and item, unlike IsInvalidContentIdInBattle, which
/// defaults to false.
/// </summary>
public class ItemFilterProvider { public virtual bool IsCharacterUsageRestrictions(OwnedCharacterData user, OwnedItemData targetItem) => true; }

public class MagicSwordProvider { public virtual void UpdateOwnedData(int contentId) { } }

public class CommandProvider { public virtual bool HasCommand(OwnedCharacterData characterData, Command target) => true; }

public class CommandAvailableProvider
{
    /// <summary>
    /// Neither the members nor the items are looked at, so a command counts as available even when
    /// both are empty.
    /// </summary>
    public virtual bool IsAvailable(OwnedCharacterData targetData, Command command, IEnumerable<OwnedCharacterData> members, IEnumerable<OwnedItemData> items) => true;
}

public class CommandSortProvider
{
    public virtual void SortBattleCommand(OwnedCharacterData characterData) { }
    /// <summary>
    /// Returns the caller's own list in its present order. An override that sorts in place changes
    /// that list for its other holders too. The overload that takes a character is separate, and
    /// overriding one leaves the other as it is.
    /// </summary>
    public virtual List<Command> SortBattleCommand(int jobId, List<Command> commandList) => commandList;
}

public class InitialPossessionAbilityProvider { public virtual void UpdateAbilityData(OwnedCharacterData target) { } }

public class NameReplaceProvider
{
    /// <summary>
    /// Does not go through UpdateMemberNameTag, so overriding only that one leaves this call
    /// without effect.
    /// </summary>
    public virtual void UpdateAllMemberNameTag() { }
    public virtual void UpdateMemberNameTag(int characterId) { }
}

/// <summary>
/// Gives the full price without a discount: 3 pieces at 50 make 150, and a count of 0 makes 0. The
/// product is an int, so a large price times a large count can exceed its range.
/// </summary>
public class ShopDiscountProvider { public virtual int GetDiscountPrice(int itemPrice, int count) => itemPrice * count; }
