namespace Vorn.Battle;

// What a unit's figure tells.
partial class BattleUtility
{
    /// <summary>The unit has faded away.</summary>
    public static bool IsShaderAlphaZero(BattleSpriteEntity figure) => IsShaderAlphaZero(figure.characterSR);

    /// <summary>A weapon in each hand.</summary>
    public static bool IsTwoSwords(BattleUnitData? unit) =>
        unit?.BattleUnitDataInfo.BattleSpriteEntity
            is BattlePlayerEntity { battleWeaponRight.Weapon: { TypeId: not 2 }, battleWeaponLeft.Weapon: { TypeId: not 2 } };
}
