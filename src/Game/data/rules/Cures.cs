using Vorn.Data.Master;
using Vorn.Defaine.Master;

namespace Vorn.Systems;

/// <summary>Which thing helps against a condition.</summary>
public static class Cures
{
    /// <summary>The first of the table that can be used outside of fights; null when only time or a bed helps.</summary>
    public static Item? Of(Condition condition)
    {
        foreach (var item in MasterManager.GetList<Item>())
            if (
                MasterManager.GetData<FunctionGroup>(item.MenuFunctionGroupId) is { } does
                && (Ends(does.First, condition) || Ends(does.Second, condition))
            )
                return item;
        return null;
    }

    static bool Ends(FunctionUse use, Condition condition) =>
        (FunctionType)(use.Function?.TypeId ?? 0) switch
        {
            FunctionType.RecoveryCondition => use.Value1 == condition.Id,
            FunctionType.RecoveryConditionMulti => GroupMasterUtility.GetConditions(use.Value1).Contains(condition.Id),
            _ => false,
        };
}
