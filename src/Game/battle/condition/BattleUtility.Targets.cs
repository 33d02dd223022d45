using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.Systems;
namespace Vorn.Battle;

// Who is who, who suffers from what, and who can be hit.
partial class BattleUtility
{
    const int mineralization = 11;
    static readonly ConditionType[] changableConditionPriority = [ConditionType.Zombie, ConditionType.Frog, ConditionType.Child, ConditionType.Pig, ConditionType.Aging];
    static readonly float[] defaultTargetRates = [50, 25, 12.5f, 12.5f, 12.5f];

    /// <summary>The unit is gone, or its conditions keep every act from it.</summary>
    public static bool IsNotTargeting(BattleUnitData? unit) => unit != null && (unit.IsRemove || IsNotTargeting(unit.BattleUnitDataInfo.Parameter, true));
    /// <summary>Stone may be left out of account: some acts turn it back.</summary>
    public static bool IsNotTargeting(CharacterParameterBase? parameter, bool isCheckMineralization) => GetUnitData(parameter) is not { IsRemove: false }
        || parameter!.CurrentConditionList.Exists(c => c.AttackTarget == (int)AttackTargetType.NotTarget && (isCheckMineralization || c.Id != mineralization));
    /// <summary>The unit is gone, or out of everybody's reach.</summary>
    public static bool IsExclusionTarget(BattleUnitData? unit) => unit != null && (unit.IsRemove || unit.BattleUnitDataInfo.Parameter?.ConfirmedConditionList().Exists(c => c.TargetType == 1) == true);

    /// <summary>Which member a monster goes for: those in front more often.</summary>
    public static int RandomPlayerTarget(int partySize)
    {
        Span<float> rates = stackalloc float[defaultTargetRates.Length];
        bool isGiven = false;
        for (int i = 0; i < rates.Length; i++) isGiven |= (rates[i] = GameConstantIntUtility.GetValue1ByKey($"ENEMY_TARGET_RATE_{i + 1}")) != 0;
        if (!isGiven) defaultTargetRates.CopyTo(rates);
        return CommonUtility.GetRandWeight(rates[..Math.Min(partySize, rates.Length)]);
    }

    /// <summary>One of those who can be meant; null when there is none.</summary>
    public static BattleUnitData? GetRandomAttackTargetDecision(IEnumerable<BattleUnitData> units) =>
        BattleActData.IsTargetUnits(units) is { Count: > 0 } reachable ? reachable[Systems.CommonUtility.GetRand(reachable.Count)] : null;

    /// <summary>What monsters do beside plain blows stays as it was decided.</summary>
    public static bool IsDontOverrideActionType(BattleActData act) => act.AttackUnitData is not BattlePlayerData && act.Ability?.TypeId != (int)Defaine.Master.AbilityType.Fight;

    /// <summary>Healing harms the target: the undead, unless monsters heal each other.</summary>
    public static bool IsReverseRecovery(CharacterParameterBase? attacker, CharacterParameterBase? target) =>
        attacker != null && target != null && (attacker, target) is not (EnemyCharacterParameter, EnemyCharacterParameter) && target.IsUndead();

    /// <summary>Conditions from equipment count as well.</summary>
    public static bool CheckHaveConditions(BattleUnitData? unit, ConditionType type) => unit?.BattleUnitDataInfo.Parameter?.ConfirmedConditionList().Exists(c => c.ConditionType == (int)type) == true;
    public static bool CheckEnableFieldCondition(FieldConditionType type) => BattlePlugManager.Instance.BattleFieldConditionController?.currentfieldConditionList.Contains(type) == true;
    /// <summary>The condition that decides what the unit looks like.</summary>
    public static ConditionType ReselectChangableCondition(List<Condition> conditions, ConditionType otherwise)
    {
        foreach (var type in changableConditionPriority) if (conditions.Exists(c => c.ConditionType == (int)type)) return type;
        return otherwise;
    }

    public static CorpsId GetCorpsId(BattleUnitData? unit) => unit switch
    {
        BattlePlayerData { corps: { } place } => place.Id,
        BattleEnemyData enemy => BattleProviderManager.GetSerialBattleUtility().GetCorpsIdEnemy(enemy.UniqueId),
        _ => CorpsId.Front,
    };
    public static CorpsId GetChangeCorpsId(CorpsId id) => id == CorpsId.Front ? CorpsId.Back : CorpsId.Front;

    /// <summary>Who has these parameters in the present battle.</summary>
    public static BattleUnitData? GetUnitData(CharacterParameterBase? parameter)
    {
        if (parameter is null || BattlePlugManager.Instance.BattleStatusControl?.BattleStatusControlInfo is not { } all) return null;
        foreach (var unit in all.BattlePlayerDatasList) if (unit.BattleUnitDataInfo.Parameter == parameter) return unit;
        foreach (var unit in all.BattleEnemyDatasList) if (unit.BattleUnitDataInfo.Parameter == parameter) return unit;
        return null;
    }
}
