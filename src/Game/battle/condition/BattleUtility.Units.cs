using Vorn.Data;
using Vorn.Defaine.User;
using Vorn.Management;

namespace Vorn.Battle;

/// <summary>On which side somebody fights.</summary>
public enum UnitType
{
    Player,
    Enemy,
}

// Who is who.
partial class BattleUtility
{
    public static UnitType GetUnitType(BattleUnitData? unit) => unit is BattlePlayerData ? UnitType.Player : UnitType.Enemy;

    public static bool IsNotFight(BattleUnitData unit) => !unit.IsActable();

    public static CorpsId GetCorpsId(BattleUnitData? unit) =>
        unit switch
        {
            BattlePlayerData { corps: { } place } => place.Id,
            BattleEnemyData enemy => BattleProviderManager.GetSerialBattleUtility().GetCorpsIdEnemy(enemy.UniqueId),
            _ => CorpsId.Front,
        };

    public static CorpsId GetChangeCorpsId(CorpsId id) => id == CorpsId.Front ? CorpsId.Back : CorpsId.Front;

    /// <summary>The character of a member, the place of a monster.</summary>
    public static int GetCharacterId(CharacterParameterBase? parameter) =>
        GetUnitData(parameter) switch
        {
            BattlePlayerData member => member.ownedCharacterData?.characterStatusId ?? 0,
            BattleEnemyData enemy => enemy.UniqueId,
            _ => 0,
        };

    /// <summary>Who has these parameters in the present battle.</summary>
    public static BattleUnitData? GetUnitData(CharacterParameterBase? parameter) =>
        parameter is null ? null : BattlePlugManager.Instance.GetUnit(parameter);

    /// <summary>What the unit's figure does now.</summary>
    public static SpriteEntityState GetAnimState(BattleUnitData unit) =>
        unit.GetAnimStateController()?.GetAnimator()?.GetState() ?? SpriteEntityState.Default;
}
