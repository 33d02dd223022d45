using Vorn.Data;
namespace Vorn.Battle;

partial class BattleUtility
{
    /// <summary>The unit is gone, or its conditions keep every act from it.</summary>
    public static bool IsNotTargeting(BattleUnitData unit) => unit.IsRemove;

    /// <summary>One of those who can be meant; null when there is none.</summary>
    public static BattleUnitData? GetRandomAttackTargetDecision(IEnumerable<BattleUnitData> units) =>
        BattleActData.IsTargetUnits(units) is { Count: > 0 } reachable ? reachable[Systems.CommonUtility.GetRand(reachable.Count)] : null;

    /// <summary>What monsters do beside plain blows stays as it was decided.</summary>
    public static bool IsDontOverrideActionType(BattleActData act) => act.AttackUnitData is not BattlePlayerData && act.Ability?.TypeId != (int)Defaine.Master.AbilityType.Fight;

    /// <summary>Healing harms the target: the undead, unless monsters heal each other.</summary>
    public static bool IsReverseRecovery(CharacterParameterBase? attacker, CharacterParameterBase? target) =>
        attacker != null && target != null && (attacker, target) is not (EnemyCharacterParameter, EnemyCharacterParameter) && target.IsUndead();

    /// <summary>Who has these parameters in the present battle.</summary>
    public static BattleUnitData? GetUnitData(CharacterParameterBase? parameter)
    {
        if (parameter is null || BattlePlugManager.Instance.BattleStatusControl?.BattleStatusControlInfo is not { } all) return null;
        foreach (var unit in all.BattlePlayerDatasList) if (unit.BattleUnitDataInfo.Parameter == parameter) return unit;
        foreach (var unit in all.BattleEnemyDatasList) if (unit.BattleUnitDataInfo.Parameter == parameter) return unit;
        return null;
    }
}
