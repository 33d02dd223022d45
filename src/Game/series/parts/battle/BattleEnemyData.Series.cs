/*
 * Tracks the gil an enemy still has: with Gill 100 and 80 lost, adding 50 caps the loss at 100 and
 * leaves 0.
 */
namespace Vorn.Battle;

partial class BattleEnemyData
{
    public int GetHaveGil() => Math.Max(0, (MonsterMaster?.Gill ?? 0) - lostGil);

    public void AddLostGil(int amount) => lostGil = Math.Min(lostGil + amount, MonsterMaster?.Gill ?? 0);
}
