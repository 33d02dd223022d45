using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;

namespace Vorn.Battle;

// How fast a battle goes, and how long everybody waits for his turn.
partial class BattleUtility
{
    const float ProgressCycleBaseCoefficient = 16,
        ProgressCycleHeistCoefficient = 13,
        ProgressCycleSlowCoefficient = 32,
        ProgressCycleVitalityCorrectionValue = 20,
        ProgressCycleEnemyBaseCoefficient = 3,
        ProgressCycleEnemyCorrectionValue = 20;

    /// <summary>Seconds of battle that this frame brings.</summary>
    public static float GetTime() => Clock.Delta * BattlePlugManager.Instance.ATBSpeed;

    /// <summary>Of haste and slowness the first counts.</summary>
    public static float GetProgressCycleCoefficient(List<Condition> conditions) =>
        Has(conditions, ConditionType.Heist) ? ProgressCycleHeistCoefficient
        : Has(conditions, ConditionType.Slow) ? ProgressCycleSlowCoefficient
        : ProgressCycleBaseCoefficient;

    static bool Has(List<Condition> conditions, ConditionType type)
    {
        foreach (var condition in conditions)
            if (condition.ConditionType == (int)type)
                return true;
        return false;
    }

    /// <summary>How long a unit waits: the tough think longer, and the strong among the monsters.</summary>
    public static float CalcATBProgressCycleForVital(BattleUnitData? unit, bool useCoefficient)
    {
        if (unit?.BattleUnitDataInfo.Parameter is not { } parameter)
            return 0;
        float coefficient = useCoefficient ? GetProgressCycleCoefficient(parameter.CurrentConditionList) : 1;
        return unit.GetOwnedCharacterData() != null
                ? coefficient * (ProgressCycleVitalityCorrectionValue + parameter.ConfirmedVitality()) / ProgressCycleBaseCoefficient
            : unit.GetMonster() is { } monster
                ? coefficient * (ProgressCycleEnemyCorrectionValue + monster.Lv) / ProgressCycleEnemyBaseCoefficient
            : 0;
    }

    /// <summary>How much of a condition's time this frame takes.</summary>
    public static float GetConditionDurationTime(BattleUnitData unit, Condition condition) => GetTime();

    public static float GetBattleSpeedByConfigValue(int value) =>
        value switch
        {
            0 => 0.5f,
            1 => 0.75f,
            3 => 1.5f,
            4 => 2,
            _ => 1,
        };

    public static ATBBattleType GetBattleModeByConfigValue(int value) => value == 1 ? ATBBattleType.Active : ATBBattleType.Wait;
}
