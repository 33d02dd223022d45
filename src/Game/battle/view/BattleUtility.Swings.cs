namespace Vorn.Battle;

// An attack of many hits swings the arm a few times only.
partial class BattleUtility
{
    public static int[] GetSwingThresholdValue(BattleUnitData? unit) =>
        IsTwoSwords(unit) ? BattleConstants.SwingThresholdValueTwoSwords : BattleConstants.SwingThresholdValue;

    public static int GetSwingTimes(int hitCount, BattleUnitData? unit) => GetSwingTimes(hitCount, GetSwingThresholdValue(unit));

    public static int GetSwingTimes(int hitCount, int[] thresholds) =>
        Array.FindIndex(thresholds, t => t >= hitCount) is >= 0 and var at ? at + 1 : thresholds.Length + 1;
}
