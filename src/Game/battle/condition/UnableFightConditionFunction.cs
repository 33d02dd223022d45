/*
 * Puts a unit out of the fight: Start empties its HP and blocks its acts, and Remove lifts the
 * block and lets it stand up again.
 */
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
namespace Vorn.Battle;

/// <summary>Down, until somebody helps him up.</summary>
public sealed partial class UnableFightConditionFunction : BattleConditionFunction
{
    protected override void Start()
    {
        Parameter.CurrentHP = 0;
        BattleUnitData.SetActNotPossible(true);
        BattleUnitData.BattleUnitDataInfo.BattleTempParameter.Clear();
        // Only an enemy with a monster master is passed on to the experience and item plugs.
        if (BattleUnitData is BattleEnemyData { MonsterMaster: { } monster } enemy)
        {
            Battle.BattleAddExpPlug?.SetExpditionMonsters(monster, enemy.stealGil, enemy.lostGil);
            Battle.BattleItemDropPlug?.SetLotMonster(monster);
        }
        Animation?.ResetIsStop();
        Animation?.SetIsDown(true);
    }

    /// <summary>With a last spark, but for those who need none.</summary>
    public override void Remove()
    {
        BattleUnitData.SetActNotPossible(false);
        Animation?.SetIsDown(false);
        // Start left 0 HP, so he gets 1 unless something has healed him before; a zombie stays at
        // 0.
        if (Parameter.CurrentHP == 0 && !BattleUnitData.HasCondition(ConditionType.Zombie)) Parameter.CurrentHP = 1;
        BattleUnitData.SetIsWithdrawaled(false);
    }
}
