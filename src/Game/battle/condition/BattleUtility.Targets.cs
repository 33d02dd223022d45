using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle;

// Who can be hit, and who is.
partial class BattleUtility
{
    static readonly float[] defaultTargetRates = [50, 25, 12.5f, 12.5f, 12.5f];

    /// <summary>The unit is gone, or its conditions keep every act from it.</summary>
    public static bool IsNotTargeting(BattleUnitData? unit) =>
        unit != null && (unit.IsRemove || IsNotTargeting(unit.BattleUnitDataInfo.Parameter, true));

    /// <summary>Stone may be left out of account: some acts turn it back.</summary>
    public static bool IsNotTargeting(CharacterParameterBase? parameter, bool isCheckMineralization) =>
        GetUnitData(parameter) is not { IsRemove: false }
        || parameter!.CurrentConditionList.Exists(isCheckMineralization ? KeepsActsAway : KeepsActsAwayButStone);

    static bool KeepsActsAway(Condition c) => c.AttackTarget == (int)AttackTargetType.NotTarget;

    static bool KeepsActsAwayButStone(Condition c) => KeepsActsAway(c) && c.Id != Rows.Condition.monument;

    /// <summary>The unit is gone, or out of everybody's reach.</summary>
    public static bool IsExclusionTarget(BattleUnitData? unit) =>
        unit != null
        && (unit.IsRemove || unit.BattleUnitDataInfo.Parameter?.ConfirmedConditionList().Exists(c => c.TargetType == 1) == true);

    /// <summary>One of those who can be meant; null when there is none.</summary>
    public static BattleUnitData? GetRandomAttackTargetDecision(IEnumerable<BattleUnitData> units) =>
        BattleActData.IsTargetUnits(units) is { Count: > 0 } reachable ? reachable[CommonUtility.GetRand(reachable.Count)] : null;

    /// <summary>The first monster that nothing hides.</summary>
    public static BattleEnemyData? RandomEnemyTarget(IEnumerable<BattleEnemyData> units) =>
        units.Where(u => ConditionUtility.IsAttackTargetByUnit(u.BattleUnitDataInfo.Parameter!)).MinBy(u => u.UniqueId);

    /// <summary>Which member a monster goes for: those in front more often.</summary>
    public static int RandomPlayerTarget(int partySize)
    {
        Span<float> rates = stackalloc float[defaultTargetRates.Length];
        bool isGiven = false;
        for (int i = 0; i < rates.Length; i++)
            isGiven |= (rates[i] = GameConstantIntUtility.GetValue1ByKey($"ENEMY_TARGET_RATE_{i + 1}")) != 0;
        if (!isGiven)
            defaultTargetRates.CopyTo(rates);
        return CommonUtility.GetRandWeight(rates[..Math.Min(partySize, rates.Length)]);
    }

    /// <summary>How many of these characters can be reached.</summary>
    public static int GetTargetSum(IReadOnlyCollection<int> characterIds) =>
        UserDataManager.Instance.OwnedCharacterList.Count(c =>
            characterIds.Contains(c.Id) && ConditionUtility.IsAttackTargetByUnit(c.Parameter)
        );

    /// <summary>Healing harms the target: the undead, unless monsters heal each other.</summary>
    public static bool IsReverseRecovery(CharacterParameterBase? attacker, CharacterParameterBase? target)
    {
        if (attacker is null || target is null || (attacker, target) is (EnemyCharacterParameter, EnemyCharacterParameter))
            return false;
        return target.IsUndead()
            && (BattlePlugManager.Instance.isBattle || BattleProviderManager.GetSerialBattleUtility().IsHealingAlwaysReversedForUndead);
    }
}
