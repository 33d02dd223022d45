using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
namespace Vorn.Battle;

/// <summary>Small rules that battles and menus share.</summary>
public static partial class BattleUtility
{
    /// <summary>The battle that runs; it puts itself here.</summary>
    public static ICurrentBattle? Current { get; set; }

    /// <summary>Whether no condition of the unit forbids the ability or the command.</summary>
    public static bool IsSelectableCommand(CharacterParameterBase parameter, Ability? ability, Command? command)
    {
        return !Forbids(ability?.ConditionGroupId) && !(command?.ConditionGroupId is not 0 and var group && Forbids(group));
        bool Forbids(int? groupId) => groupId is { } id && GroupMasterUtility.GetConditions(id) is { Count: > 0 } group && parameter.CurrentConditionList.Exists(c => group.Contains(c.Id));
    }

    /// <summary>How many of these characters can be reached.</summary>
    public static int GetTargetSum(IReadOnlyCollection<int> characterIds) =>
        UserDataManager.Instance.OwnedCharacterList.Count(c => characterIds.Contains(c.Id) && ConditionUtility.IsAttackTargetByUnit(c.Parameter));
}
