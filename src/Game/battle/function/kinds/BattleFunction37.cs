/*
 * Replaces the enemy party with the one given by Value1 and runs the change as a small state
 * machine. HitCalc starts the loading; after that IsFunctionEnd does the work, polled until it
 * returns true. Init waits for the assets and calls Enter, Flash shows old and new units in turn,
 * and Leave removes the old ones.
 */
using Engine;
using Vorn.Defaine.Master;

namespace Vorn.Battle.Function;

/// <summary>All monsters become others: both are seen by turns for a moment, then the old ones are gone.</summary>
public sealed class BattleFunction37 : BattleBaseFunction, IViewEntityFunction
{
    enum ChangeMonsterPartyState
    {
        Init,
        Flash,
        End,
    }

    ChangeMonsterPartyState state;
    BattleEnemyData[] beforeUnits = [],
        afterUnits = [];
    float time;

    /// <summary>What the one who does it had left.</summary>
    int tempHp;

    /// <summary>
    /// Read before the change, since Leave gives it to the new units when the old ones are already
    /// removed; no actor gives 0.
    /// </summary>
    public override void PrevCalc() => tempHp = Actor?.BattleUnitDataInfo.Parameter?.CurrentHP ?? 0;

    public override void HitCalc()
    {
        Battle.InstantiateManager?.SetMonstarParty(Value1);
        Battle.InstantiateManager?.LoadEnemyAssets();
    }

    public override void UpdateParameter() { }

    public void ViewEntity() { }

    public bool IsFunctionEnd()
    {
        // The call that enters doesn't flash yet, while the one that leaves already reports the
        // end.
        if (state == ChangeMonsterPartyState.Init && Battle.InstantiateManager?.UpdateLoad() != false)
            Enter();
        else if (state == ChangeMonsterPartyState.Flash && Flash())
            Leave();
        return state == ChangeMonsterPartyState.End;
    }

    void Enter()
    {
        state = ChangeMonsterPartyState.Flash;
        // Must be taken before the clearing below, as Leave needs the old units for removal and
        // rewards.
        beforeUnits = Battle.GetEnemyUnits();
        Battle.BattleStatusControl.BattleStatusControlInfo.ClearEnemyNotAddDustEnemy();
        foreach (var place in Battle.InstantiateManager?.battleEnemyInstanceData?.GetMonsterDatum() ?? [])
            EnemyArrivals.Create(place);
        EnemyArrivals.Think(isAnew: true);
        afterUnits = Battle.GetEnemyUnits();
        Battle.BattleActExection.RunViewUpdate();
    }

    /// <summary>The new ones first.</summary>
    bool Flash()
    {
        time += Clock.Delta;
        // With a flash time of 0.2, say, the new units have the first 0.1 of each round and the
        // old ones the rest.
        bool isOld = time % BattleConstants.ChangeMonsterPartyFlashTime > BattleConstants.ChangeMonsterPartyFlashTime / 2;
        Show(beforeUnits, isOld);
        Show(afterUnits, !isOld);
        return time > BattleConstants.ChangeMonsterPartyMaxTime;
    }

    static void Show(BattleEnemyData[] units, bool isShown)
    {
        foreach (var unit in units)
            unit.BattleUnitDataInfo.BattleSpriteEntity?.Node.Active = isShown;
    }

    void Leave()
    {
        state = ChangeMonsterPartyState.End;
        // Time can run out while the old units are shown, which would leave the new ones hidden.
        Show(afterUnits, true);
        foreach (var enemy in beforeUnits)
        {
            Battle.BattleStatusControl.BattleStatusControlInfo.RemoveEnemyData(enemy);
            // The unit is removed either way; experience and drops need this flag and a monster
            // row.
            if (!Battle.IsMatchBattleFlagTypes(BattleFlagType.UnableFightTreatment) || enemy.MonsterMaster is not { } monster)
                continue;
            Battle.BattleAddExpPlug.SetExpditionMonsters(monster, enemy.stealGil, enemy.lostGil);
            Battle.BattleItemDropPlug.SetLotMonster(monster);
        }
        if (Value2 == 1)
            foreach (var enemy in afterUnits)
                enemy.BattleUnitDataInfo.Parameter!.CurrentHP = tempHp;
    }
}
