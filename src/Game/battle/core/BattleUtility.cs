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

    /// <summary>A unit with little HP left is dying; a fallen one keeps its conditions.</summary>
    public static void IfNeededDying(CharacterParameterBase parameter)
    {
        if (parameter.CurrentHP <= 0 && Current?.IsMatchBattleFlagTypes(BattleFlagType.NotUnableFight) != true) return;
        if (ConditionUtility.First(ConditionType.Dying) is not { } dying) return;
        if ((float)parameter.CurrentHP / parameter.ConfirmedMaxHp() > 1f / GameConstantIntUtility.GetValue1ByKey("RATE_HAVE_NEAR_DEATH")) parameter.CurrentConditionList.Remove(dying);
        else if (!parameter.CurrentConditionList.Contains(dying)) parameter.CurrentConditionList.Add(dying);
    }

    public static int GetMaxHpMpParameterValue(CharacterParameterBase parameter, ParameterType parameterType)
    {
        if (parameterType is not (ParameterType.DamageDiemeter or ParameterType.AbilityDefenseRate or ParameterType.EvasionCount) && parameter.Confirmed(parameterType) is { } value) return value;
        Log.Error("パラメータ操作　から定義されているパラメータが存在しませんでした。プログラムの処理を確認。");
        return 0;
    }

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
