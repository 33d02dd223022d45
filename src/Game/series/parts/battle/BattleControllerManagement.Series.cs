/*
 * Gives read access to currentProvider, the same provider that BattleUtility.SetCalcInfo fills.
 */
namespace Vorn.Systems;

partial class BattleControllerManagement
{
    public static ICalcControllerProvider GetCurrentProvider() => currentProvider;
}
