/*
 * Tells whether a member may use or wear an item, and whether an item can still teach him
 * something. Wearing is allowed by the job or, failing that, by an ability in a free slot, which
 * the job provider checks. Teaching follows the master data from content to item to function group
 * to ability.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Management;
using Vorn.Systems;

namespace Serial.Qelt.Management;

/// <summary>Who may wear a thing; everybody may use one.</summary>
public sealed class ItemFilterData : Template.Management.ItemFilterData, IQeltProvider
{
    /// <summary>
    /// True means allowed, whatever the name suggests: anything but weapons and armour passes at
    /// once.
    /// </summary>
    public override bool IsCharacterUsageRestrictions(OwnedCharacterData user, OwnedItemData targetItem) =>
        targetItem.TypeId is not ((int)ContentType.Weapon or (int)ContentType.Armor)
        || EquipUtility.CanEquipped(targetItem, user.JobId)
        || ProviderManager.Instance.JobInfomationProvider.CanEquipped(user, targetItem.ContentId);
}

/// <summary>Things that teach are for who can still learn from them.</summary>
public sealed class UseItemData : Template.Management.UseItemData, IQeltProvider
{
    public override bool IsUseLearningAbility(int contentId, int targetCharacterId)
    {
        // False if the item teaches nothing, the member isn't in the corps, or he has the ability
        // already.
        if (TaughtBy(contentId) is not { } ability)
            return false;
        var target = UserDataManager.Instance.OwnedCharacterList.Find(c => c.IsEnableCorps && c.Id == targetCharacterId);
        return target != null && !target.OwnedAbilityList.Exists(a => a.Ability.Id == ability.Id);
    }

    static Ability? TaughtBy(int contentId)
    {
        if (MasterManager.GetData<Content>(contentId) is not { TypeId: (int)ContentType.Item, TypeValue: var id })
            return null;
        var use = MasterManager.GetData<FunctionGroup>(MasterManager.GetData<Item>(id)?.MenuFunctionGroupId ?? 0);
        return use is null ? null : MasterManager.GetData<Ability>(use.Function1Value2);
    }
}
