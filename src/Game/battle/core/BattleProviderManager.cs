namespace Vorn.Battle;

/// <summary>What the running title puts in place of the shared battle rules.</summary>
public static partial class BattleProviderManager
{
    static SerialBattleUtilityBase utility = new();

    public static SerialBattleUtilityBase GetSerialBattleUtility() => utility;
    public static void SetupProvider(SerialBattleUtilityBase provider) => utility = provider;
}
