using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Management;
using Vorn.Systems;

namespace Serial.Qelt.Management;

/// <summary>Who may use or wear a thing.</summary>
public sealed class ItemFilterData : Template.Management.ItemFilterData, IQeltProvider
{
    /// <summary>Items that are for some alone, by character status.</summary>
    static readonly Dictionary<int, int[]> usageRestrictions = new() { [58] = [13] };

    public override bool IsCharacterUsageRestrictions(OwnedCharacterData user, OwnedItemData targetItem) =>
        targetItem.TypeId is (int)ContentType.Weapon or (int)ContentType.Armor
            ? EquipUtility.CanEquipped(targetItem, user.JobId)
                || ProviderManager.Instance.JobInfomationProvider.CanEquipped(user, targetItem.ContentId)
            : targetItem.Item is null
                || !usageRestrictions.TryGetValue(targetItem.ItemId, out int[]? users)
                || users.Contains(user.characterStatusId);
}

/// <summary>Things that teach are for who can still learn from them.</summary>
public sealed class UseItemData : Template.Management.UseItemData, IQeltProvider
{
    public override bool IsUseLearningAbility(int contentId, int targetCharacterId) =>
        MasterManager.GetData<Content>(contentId) is { TypeId: (int)ContentType.Item } content
        && MasterManager.GetData<Item>(content.TypeValue) is { } item
        && MasterManager.GetData<FunctionGroup>(item.MenuFunctionGroupId) is { } group
        && MasterManager.GetData<Ability>(group.Function1Value2) is { } ability
        && UserDataManager.Instance.OwnedCharacterList.Find(c => c.IsEnableCorps && c.Id == targetCharacterId) is { } target
        && !target.OwnedAbilityList.Exists(a => a.Ability.Id == ability.Id);
}
