using Engine;
using Vorn.Data.Master;

namespace Vorn.Battle;

/// <summary>Whoever carries a flame lights the edges of the party that faces it.</summary>
static class FireLight
{
    const float strength = .85f;
    static readonly Prop warmth = "_Warmth";

    /// <summary>Once a frame: flames go out.</summary>
    public static void Update(BattlePlayerData[] party, BattleEnemyData[] enemies)
    {
        bool burns = false;
        int flame = MasterManager.GetData<Monster>(Rows.Monster.wickling)?.ResistanceAttribute ?? 0; // all of its kind carry one
        foreach (var enemy in enemies)
            burns |= enemy.MonsterMaster?.ResistanceAttribute == flame && !BattleUtility.IsNotTargeting(enemy);
        foreach (var member in party)
            member.BattleUnitDataInfo.BattleSpriteEntity?.characterSR.SetFloat(warmth, burns ? strength : 0);
    }
}
