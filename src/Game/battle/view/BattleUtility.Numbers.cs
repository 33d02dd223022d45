namespace Vorn.Battle;

// What is seen over units.
partial class BattleUtility
{
    /// <summary>Nothing over units that don't show what they suffer.</summary>
    public static ViewDamageEntity? CreateDamageView(BattleUnitData unit, int damage, bool isRecovery, bool isMiss) => null;
    public static HitCountEntity? CreateHitCount(BattleSpriteEntity? attacker, BattleSpriteEntity? target, int hitCount) => null;
    /// <summary>The unit has faded away.</summary>
    public static bool IsShaderAlphaZero(BattleSpriteEntity figure) => false;
}
