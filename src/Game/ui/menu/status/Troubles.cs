/*
 * Turns a member's current conditions into lines of text, each with the name of an item that cures
 * it where one is found. Of filters and words the lines, RemedyFor searches the item table, and
 * Cures compares an item's menu function with the condition.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>What is the matter with somebody, and what is good for it.</summary>
static class Troubles
{
    /// <summary>
    /// Distinct compares finished lines, so two conditions merge only if both name and remedy
    /// agree. The result is lazy: the conditions are read when the caller enumerates it.
    /// </summary>
    public static IEnumerable<string> Of(OwnedCharacterData member) =>
        member
            .Parameter.CurrentConditionList.Where(static c => c is { IconId: not 0, SystemType: (int)ConditionSystemType.Default })
            .Select(static c => (Name: ContentUtitlity.WithoutIcon(MenuText.Named(c.MesIdName)), Remedy: RemedyFor(c)))
            .Where(static t => t.Name != "")
            .Select(static t => t.Remedy == "" ? t.Name : $"{t.Name}: {t.Remedy}")
            .Distinct();

    static string RemedyFor(Condition trouble)
    {
        // The first match in table order wins, however many items would help.
        var remedy = MasterManager
            .GetList<Item>()
            .FirstOrDefault(i => MasterManager.GetData<FunctionGroup>(i.MenuFunctionGroupId)?.Second is { } use && Cures(use, trouble));
        return ContentUtitlity.WithoutIcon(MenuText.Named(ContentUtitlity.GetContentByItem(remedy)?.MesIdName));
    }

    static bool Cures(FunctionUse use, Condition trouble) =>
        (FunctionType)use.FunctionId switch
        {
            FunctionType.RecoveryCondition => use.Value1 == trouble.Id,
            FunctionType.RecoveryConditionMulti => GroupMasterUtility.GetConditionMasters(use.Value1).Contains(trouble),
            _ => false,
        };
}
