using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Management;

// Using things from the menu. Their menu functions tell what they do.
partial class OwnedItemClient
{
    const int always = 100;

    static readonly MasterIndex<ParameterGroup, int> parameterGroups = new(r => r.GroupId);

    internal static FunctionGroup? MenuFunctions(OwnedItemData item) => MasterManager.GetData<FunctionGroup>(item.MenuFunctionGroupId);

    /// <summary>Whether the list lets the player pick it.</summary>
    public bool CanClickEquipItem(OwnedItemData? data)
    {
        if (data is null || !SystemConfig.Instance.CanClickEquipItem() && data.Item is null)
            return false;
        return data.Weapon is not { ThrowFlag: not 0 } thrown
            || EquipUtility.CanEquippedOneInAllJob(thrown)
            || SystemConfig.Instance.IsVisibleItemEquipmentDetail();
    }

    /// <summary>Whether it can be used without choosing somebody. What teaches an ability can as long as there is somebody to learn it.</summary>
    public bool IsUseNonTargetFunction(OwnedItemData? data)
    {
        if (data is null || data.Item != null && data.MenuFunctionGroupId == 0 || Data.CurrentlyInvalidContentIds.Contains(data.ContentId))
            return false;
        if (MenuFunctions(data)?.First is not { FunctionId: (int)FunctionType.LearningAbility, Value1: var learner, Value2: var ability })
            return true;
        if (learner == 0)
            return FindMagic(ability) is { } magic && !Data.OwnedMagicList.Contains(magic.Id);
        return Data.OwnedCharacterList.Exists(c => c.characterStatusId == learner && c.IsEnableCorps && Data.IsExistCharacterInCorps(c.Id))
            && Data.OwnedCharacterList.Find(c => c.characterStatusId == learner && c.IsEnableCorps)!
                .OwnedAbilityList.TrueForAll(a => a.Ability.Id != ability);
    }

    static Content? FindMagic(int abilityId) =>
        MasterManager.GetList<Content>().FirstOrDefault(c => c.TypeId == (int)ContentType.Ability && c.TypeValue == abilityId);

    /// <summary>Uses a thing that has no target, and tells whether that was possible. One that runs a script is the caller's to go on with.</summary>
    public void UseNontargetFunction(int contentId, Action<bool>? callback)
    {
        var item = Data.SearchOwnedItem(contentId);
        bool isUsable = item is { Count: not 0 };
        if (isUsable)
        {
            if (MenuFunctions(item!)?.First is { FunctionId: (int)FunctionType.LearningAbility } use)
                Teach(use.Value1, use.Value2);
            // its place in the menus waits for the next one
            if (item!.Item?.DestroyRate == always && --item.Count < 1)
                Data.NormalOwnedItems.Remove(contentId);
        }
        callback?.Invoke(isUsable);
    }

    void Teach(int learner, int abilityId)
    {
        var magic = FindMagic(abilityId);
        if (learner != 0)
            new OwnedCharacterClient().AddAbility(Data.OwnedCharacterList.Find(c => c.characterStatusId == learner)?.Id ?? 0, abilityId);
        else if (magic != null)
            AddAbility(magic.Id);
        if (magic != null && MessageManager.IsAvailable)
            MessageManager.Instance!.SetValue(ContentReplaceText.ReplaceMagicName, ContentUtitlity.Text(magic.MesIdName));
    }

    public bool IsUseLearningAbility(int contentId, int targetId) =>
        ProviderManager.Instance.UseItemProvider.IsUseLearningAbility(contentId, targetId);

    /// <summary>Whether a value that the functions raise for good can still rise.</summary>
    public bool IsPersistenceParameter(OwnedCharacterData targetCharacter, FunctionGroup group) =>
        new[] { group.First, group.Second, group.Third }.Any(use =>
            use.Function is { } function && IsPersistenceParameter(targetCharacter, function, use.Value1)
        );

    static bool IsPersistenceParameter(OwnedCharacterData target, Function function, int groupId) =>
        function.TypeId == (int)FunctionType.PersistenceParameterFixed
        && parameterGroups[groupId]
            .Any(row => GetKind(row) is { } kind && ParameterUtility.GetNaturalValue(target, kind) != ParameterUtility.GetMaxValue(kind));

    static ParameterType? GetKind(ParameterGroup row) => (ParameterType?)MasterManager.GetData<Parameter>(row.ParameterId)?.ParameterTypeId;

    /// <summary>Changes the members for good.</summary>
    public void PersistenceParameterExecute(FunctionGroup group, IReadOnlyCollection<OwnedCharacterData> targets)
    {
        foreach (var row in parameterGroups[group.Function1Value1])
            if (GetKind(row) is { } kind)
                foreach (var target in targets)
                    new OwnedCharacterClient().AddParameter(
                        target.Id,
                        kind,
                        row.VerticalId switch
                        {
                            1 => row.Value,
                            2 => -row.Value,
                            _ => 0,
                        }
                    );
    }
}
