/*
 * Turns a function group from the master data into battle functions that the menu can run one
 * after another. GetList builds them in the order First, Second, Third; Run reckons one and
 * applies it if that is wanted. IsFull reads the master rows and the member's values directly,
 * without building a function.
 */
using Vorn.Battle;
using Vorn.Battle.Function;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;

namespace Vorn.Systems;

/// <summary>What abilities and items do when they are used from the menu.</summary>
static class MenuFunction
{
    /// <summary>The functions of a group. The third always restores HP.</summary>
    public static List<IBattleFunction> GetList(int groupId, bool isAll)
    {
        if (MasterManager.GetData<FunctionGroup>(groupId) is not { } group)
            return [];
        var range = isAll ? BattleActData.TargetType.AllMember : BattleActData.TargetType.SingleMember;
        (FunctionUse Use, FunctionType? Type)[] uses =
        [
            (group.First, Type(group.First)),
            (group.Second, Type(group.Second)),
            (group.Third, Type(group.Third) is null ? null : FunctionType.ResultValueFixedHPRecovery),
        ];
        // Uses without a type drop out here, so the list can be shorter than three or empty. A
        // group with only First and Third gives two functions, in that order.
        return
        [
            .. uses.Where(u => u.Type != null)
                .Select(u =>
                    ParameterActFunctionManagment.GetFunctionBaseCalc(u.Type!.Value, u.Use.Value1, u.Use.Value2, u.Use.Value3, range)
                ),
        ];
    }

    /// <summary>Whether it works, and if so lets it happen when that is wanted.</summary>
    public static bool Run(
        IBattleFunction function,
        CharacterParameterBase user,
        CharacterParameterBase target,
        Ability? ability,
        OwnedItemData? item,
        bool isMeant
    )
    {
        // MainCalc has to come first, since GetCalcResult reads what it has reckoned.
        function.MainCalc(user, target, ability, item);
        if (function.GetCalcResult().GetHitType() == HitType.Miss)
            return false;
        // Without isMeant only UpdateParameter is left out. MainCalc has been given the target all
        // the same, so a trial is handed a copy by ItemUse.
        if (isMeant)
            function.UpdateParameter();
        return true;
    }

    /// <summary>
    /// A missing row and TypeId 0 both become null, so callers test for one thing only.
    /// </summary>
    static FunctionType? Type(FunctionUse use) => use.Function is { TypeId: not 0 } function ? (FunctionType)function.TypeId : null;

    /// <summary>Whether the function restores something of which nothing is missing.</summary>
    public static bool IsFull(FunctionUse use, PlayerCharacterParameter target) =>
        Type(use) == FunctionType.Recovery
        && (ParameterType?)MasterManager.GetData<Parameter>(use.Value2)?.ParameterTypeId switch
        {
            ParameterType.HP => target.CurrentHP == target.ConfirmedMaxHp(),
            ParameterType.MP => target.CurrentMP == target.ConfirmedMaxMp(),
            ParameterType.MagicCount => target.CurrentMpCountList.All(c => c.Value == target.ConfirmedMaxMpCount(c.Key)),
            _ => false,
        };
}
