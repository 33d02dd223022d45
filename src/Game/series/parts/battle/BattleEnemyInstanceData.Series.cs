/*
 * Reads out the monsters and music of a monster party; indexes run from 0 to GetMonsterLength() -
 * 1.
 */
namespace Vorn.Battle;

partial class BattleEnemyInstanceData
{
    public int GetMonsterLength() => monsterDatas.Length;

    public MonsterData GetMonsterData(int index) => monsterDatas[index];

    public int GetBgmId() => monsterParty.BattleBgmAssetId;
}
