namespace Vorn.Battle;

// What a unit's figure tells.
partial class BattleUtility
{
    /// <summary>The unit has faded away.</summary>
    public static bool IsShaderAlphaZero(BattleSpriteEntity figure) => false;
    /// <summary>A weapon in each hand.</summary>
    public static bool IsTwoSwords(BattleUnitData? unit) => false;
}
