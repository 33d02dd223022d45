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

    public override bool IsCharacterUsageRestrictions(OwnedCharacterData user, OwnedItemData targetItem)
    {
        if (targetItem.TypeId is (int)ContentType.Weapon or (int)ContentType.Armor)
            return EquipUtility.CanEquipped(targetItem, user.JobId)
                || ProviderManager.Instance.JobInfomationProvider.CanEquipped(user, targetItem.ContentId);
        if (targetItem.Item is null || !usageRestrictions.TryGetValue(targetItem.ItemId, out int[]? users))
            return true;
        return users.Contains(user.characterStatusId);
    }
}

/// <summary>Things that teach are for who can still learn from them.</summary>
public sealed class UseItemData : Template.Management.UseItemData, IQeltProvider
{
    public override bool IsUseLearningAbility(int contentId, int targetCharacterId)
    {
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
