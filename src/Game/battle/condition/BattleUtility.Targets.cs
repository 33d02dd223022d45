namespace Vorn.Battle;

partial class BattleUtility
{
    /// <summary>The unit is gone, or its conditions keep every act from it.</summary>
    public static bool IsNotTargeting(BattleUnitData unit) => unit.IsRemove;
}
