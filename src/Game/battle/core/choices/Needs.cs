using Vorn.Battle.Function;
using Vorn.Data;
using Vorn.Defaine.Master;
using Vorn.Systems;
using static Vorn.Battle.BattleActData;

namespace Vorn.Battle;

/// <summary>Who in the party has use for an act that is meant for friends.</summary>
public static class Needs
{
    static CharacterParameterBase Of(BattleUnitData unit) => unit.BattleUnitDataInfo.Parameter!;

    public static double Health(BattleUnitData member) => Math.Max(0, (double)Of(member).CurrentHP / Of(member).ConfirmedMaxHp());

    /// <summary>What the act would do to its first target.</summary>
    public static HitType HitOf(BattleActData act)
    {
        if (act.GetAttackParameter() is not { } user || act.TargetUnitDatas is not [{ BattleUnitDataInfo.Parameter: { } target }, ..])
            return HitType.Non;
        var ability = act.Ability ?? act.Item?.Ability; // weapons do what is in them
        int group = ability?.BattleFunctionGroupId ?? act.Item?.BattleFunctionGroupId ?? 0;
        if (group == 0 || ParameterActFunctionManagment.GetBattleFunctions(group, act.CurrentTargetType) is not [var function, ..])
            return HitType.Non;
        var controller = BattleControllerManagement.currentProvider;
        var info = new CalcInfo { targetSum = 1 };
        controller.SetCalcInfo(info with { isHitTypeOnly = true });
        try
        {
            function.MainCalc(user, target, ability, act.Item);
        }
        finally
        {
            controller.SetCalcInfo(info);
        }
        return function.GetCalcResult().GetHitType();
    }

    /// <param name="part">He has less than this part of what it gives back.</param>
    public static bool Helps(BattleActData act, BattleUnitData member, double part = 1)
    {
        if (TargetFunction.CheckToReflectAct(act, member))
            return false; // it would go on to a monster
        var before = act.TargetUnitDatas;
        act.TargetUnitDatas = [member];
        var hit = HitOf(act);
        act.TargetUnitDatas = before;
        return hit switch
        {
            HitType.Recovery => Of(member).CurrentHP < part * Of(member).ConfirmedMaxHp(),
            HitType.MPRecovery => Of(member).CurrentMP < part * Of(member).ConfirmedMaxMp(),
            _ => hit is not (HitType.Non or HitType.Miss or HitType.Zero),
        };
    }

    /// <summary>How much the member still has of what the act gives back.</summary>
    public static double Left(BattleActData act, BattleUnitData member) =>
        HitOf(act) == HitType.MPRecovery ? Magic(member) : Health(member);

    static double Magic(BattleUnitData member) => (double)Of(member).CurrentMP / Of(member).ConfirmedMaxMp();

    /// <summary>A friend has decided to look after him.</summary>
    public static bool IsHelpComing(BattleUnitData member, Predicate<BattleActData> how)
    {
        var battle = BattlePlugManager.Instance;
        var decided = (battle.BattleProgress as BattleProgressATB)?.GetChantingActDataList() ?? [];
        foreach (var friend in battle.GetPlayerUnits())
            if (battle.BattleActExection.IsStackActNormal(friend) && battle.BattleActExection.GetActData(friend) is { } act)
                decided.Add(act);
        return decided.Exists(a => a.TargetUnitDatas.Contains(member) && how(a));
    }

    public static bool IsRecovery(BattleActData act) =>
        (act.CurrentUseType == UseType.Item ? act.Item?.SystemType : (AbilitySystemType?)act.Ability?.SystemId)
        == AbilitySystemType.Recovery;
}
