using Vorn.Data.Master;
using Vorn.Defaine.Master;
namespace Vorn.Battle;

/// <summary>Whom acts are meant for when nobody has said so.</summary>
public static partial class ActUtility
{
    public static bool IsFight(Ability? ability) => (AbilityType?)ability?.TypeId is AbilityType.Fight or AbilityType.MagicFight;

    /// <summary>The usual targets of the act's ability or item.</summary>
    public static BattleUnitData[] GetDefaultTarget(BattleActData act, bool isDefaultTarget, bool isRandom) =>
        act.Ability is { } ability && act.GetAttackData() is { } user ? GetDefaultTarget(ability, user, act.TargetUnitDatas, isDefaultTarget, isRandom) : act.TargetUnitDatas;

    /// <summary>So far by side alone: friends of whom it helps, enemies of whom it harms, all or one of them.</summary>
    public static BattleUnitData[] GetDefaultTarget(Ability ability, BattleUnitData attack, BattleUnitData[] targets, bool isDefaultTarget, bool isRandom)
    {
        if (!isDefaultTarget && targets.Length > 0) return targets;
        var range = (AbilityRangeType)ability.RengeId;
        if (range == AbilityRangeType.Self) return [attack];
        bool helps = BattleActData.CheckSupportAbilitySystemType((AbilitySystemType)ability.SystemId);
        BattleUnitData[] side = helps == attack is BattlePlayerData ? BattlePlugManager.Instance.GetPlayerUnits() : BattlePlugManager.Instance.GetEnemyUnits();
        return range is AbilityRangeType.AllMember or AbilityRangeType.AllEnemy or AbilityRangeType.OneSideAll ? [.. BattleActData.IsTargetUnits(side)]
            : BattleUtility.GetRandomAttackTargetDecision(side) is { } one ? [one] : [];
    }
}
