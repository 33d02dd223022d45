/*
 * Checks and carries out the use of an owned item on members. IsUseFunction only asks: it finds
 * the item, its function group and the member, then the type of the first function chooses the
 * check. UseFunction branches on the same types, but changes the members and takes one item away
 * at the end. Types without a branch of their own go through MenuFunction.Run, on a copy when
 * asking and on the member himself when using.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Management;

/// <summary>Things from the menu, used on members. Their menu functions tell what they do.</summary>
public static class ItemUse
{
    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>Whether it would do anything for this member.</summary>
    public static bool IsUseFunction(this OwnedItemClient client, int contentId, int targetId)
    {
        // An item with Count 0 is as good as not owned, and a member without IsEnableCorps is not
        // found. Either way the answer is false.
        if (
            Data.SearchOwnedItem(contentId) is not { Count: not 0 } item
            || OwnedItemClient.MenuFunctions(item) is not { } group
            || Data.OwnedCharacterList.Find(c => c.Id == targetId && c.IsEnableCorps) is not { } target
        )
            return false;
        return (FunctionType)group.Function1Id switch
        {
            FunctionType.PersistenceParameterFixed or FunctionType.PersistenceParameterRange => client.IsPersistenceParameter(
                target,
                group
            ),
            FunctionType.LearningAbility => client.IsUseLearningAbility(contentId, targetId),
            _ => IsUseRecoveryParameter(new(target), item, group),
        };
    }

    /// <summary>Whether anything that it restores is missing. The target is a copy, since its first function is tried out.</summary>
    static bool IsUseRecoveryParameter(OwnedCharacterData targetCharacter, OwnedItemData targetItem, FunctionGroup group)
    {
        if (group.First.Function is null)
            return false;
        bool first = !MenuFunction.IsFull(group.First, targetCharacter.Parameter);
        // A full first function is no refusal while the second has something to restore: HP 120 of
        // 120 with MP 10 of 50 goes on to the trial. IsFull is false for types other than
        // Recovery, so they go on too.
        if (!first && (group.Second.Function is null || MenuFunction.IsFull(group.Second, targetCharacter.Parameter)))
            return false;
        if (MenuFunction.GetList(group.Id, false) is not [var function, ..])
            return false;
        // The calc info lies with the shared provider, so it is set to one target before the
        // reckoning.
        BattleControllerManagement.currentProvider.SetCalcInfo(new() { targetSum = 1 });
        return MenuFunction.Run(function, targetCharacter.Parameter, targetCharacter.Parameter, null, targetItem, false);
    }

    /// <summary>Uses one on these members. When one of them does not exist, nothing happens.</summary>
    public static void UseFunction(this OwnedItemClient client, int contentId, params int[] targetIds)
    {
        if (targetIds.Length == 0 || Data.SearchOwnedItem(contentId) is not { Count: not 0 } item)
            return;
        // All ids are looked up before anything changes, so one unknown id leaves the members and
        // the item as they were.
        var targets = new List<OwnedCharacterData>();
        foreach (int id in targetIds)
        {
            if (Data.OwnedCharacterList.Find(c => c.Id == id) is not { } target)
            {
                Log.Error($"OwnedCharacterClient UseAbility Error : targetId not found  = {id}");
                return;
            }
            targets.Add(target);
        }
        var members = new OwnedCharacterClient();
        switch (OwnedItemClient.MenuFunctions(item))
        {
            case { Function1Id: (int)FunctionType.PersistenceParameterFixed or (int)FunctionType.PersistenceParameterRange } group:
                client.PersistenceParameterExecute(group, targets);
                break;
            case { Function1Id: (int)FunctionType.LearningAbility } group:
                foreach (var target in targets)
                    if (SystemConfig.Instance.AbilityConsumptionType == NumericalDisplayType.FrequencySystem)
                        members.SetSlotAbility(target.Id, group.Function1Value2);
                    else
                        members.AddAbility(target.Id, group.Function1Value2);
                break;
            default:
                var functions = MenuFunction.GetList(item.MenuFunctionGroupId, false);
                // Returning here skips RemoveOwnedItem, so an item without functions is not used
                // up.
                if (functions.Count == 0)
                    return;
                foreach (var target in targets)
                {
                    BattleControllerManagement.currentProvider.SetCalcInfo(new() { targetSum = 1 });
                    // Fetched again for each member, because a function keeps its result between
                    // MainCalc and UpdateParameter. A miss does not stop the others and still
                    // costs the item.
                    foreach (var function in MenuFunction.GetList(item.MenuFunctionGroupId, false))
                        MenuFunction.Run(function, target.Parameter, target.Parameter, null, item, true);
                }
                break;
        }
        // One item goes, however many members it was used on: three ids still take 1.
        client.RemoveOwnedItem(contentId, 1);
    }
}
