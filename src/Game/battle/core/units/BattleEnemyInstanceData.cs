/*
 * Turns the places of a monster party into an array of monsters with screen positions, built once
 * in the constructor. A position is the party's coordinates for that place plus a shift from
 * GetPosUniqueAdjust.
 */
using System.Numerics;
using Vorn.Data.Master;

namespace Vorn.Battle;

/// <summary>A monster of a party, by its place there (1 to 9), and where it stands on the screen.</summary>
public readonly record struct MonsterData(int UniqueId, Monster Monster, Vector2 Pos);

/// <summary>The monsters of one battle.</summary>
public sealed partial class BattleEnemyInstanceData
{
    const int movePostion = 35,
        slots = 9;

    readonly MonsterData[] monsterDatas;

    public MonsterParty monsterParty { get; }

    public BattleEnemyInstanceData(MonsterParty party)
    {
        monsterParty = party;
        // Empty places drop out but the others keep their number: monsters in 1 and 4 give two
        // entries with UniqueId 1 and 4, so an index here is not a place.
        monsterDatas =
        [
            .. Enumerable
                .Range(1, slots)
                .Select(i => (Slot: i, Monster: MasterManager.GetData<Monster>(party.MonsterAt(i))))
                .Where(m => m.Monster != null)
                .Select(m => new MonsterData(m.Slot, m.Monster!, GetEnemyPos(m.Slot))),
        ];
    }

    public MonsterData[] GetMonsterDatum() => monsterDatas;

    public int GetBackgroundId() => monsterParty.BattleBackgroundAssetId;

    public Vector2 GetEnemyPos(int uniqueId) =>
        uniqueId is < 1 or > slots
            ? default
            : new Vector2(monsterParty.MonsterXPositionAt(uniqueId), monsterParty.MonsterYPositionAt(uniqueId))
                + GetPosUniqueAdjust(uniqueId);

    /// <summary>Places stand in three slanting columns of three.</summary>
    public static Vector2 GetPosUniqueAdjust(int uniqueId)
    {
        if (uniqueId is < 1 or > slots)
            return default;
        int column = (uniqueId - 1) / 3,
            row = (uniqueId - 1) % 3;
        // Place 1 (column 0, row 0) shifts by (43, 35), place 5 by (0, 0), place 9 by (-43, -35).
        return new((1 - column) * movePostion + (1 - row) * 8, (1 - row) * movePostion);
    }
}
