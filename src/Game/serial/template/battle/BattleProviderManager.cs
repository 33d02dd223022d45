using Serial;

namespace Vorn.Battle;

/// <summary>What the running title puts in place of the shared battle rules.</summary>
public static partial class BattleProviderManager
{
    public static SerialBattleUtilityBase GetSerialBattleUtility() => ProviderManager.Instance.Rules<SerialBattleUtilityBase>();
}
