using Vorn.Data.Master;
using Vorn.Defaine.Master;
using Vorn.Interpreter;

namespace Vorn.Battle.Function;

/// <summary>Monsters that come in the middle of a battle.</summary>
static class EnemyArrivals
{
    static BattlePlugManager Battle => BattlePlugManager.Instance;

    /// <summary>It stands at its place, turned like the others, with what belongs to it from the start.</summary>
    public static BattleEnemyData? Create(MonsterData place)
    {
        if (Battle.InstantiateManager is not { } figures)
            return null;
        var figure = figures.CreateEnemy(place.Monster, Battle.EnemyTransform);
        var enemy = Battle.BattleStatusControl.CreateBattleEnemyData(figure, place);
        if (Battle.BattlePopPlug.fixedPreeMptiveState == BattlePopPlug.PreeMptiveState.BackAttack)
            figure.characterSR.SetBackAttack();
        Battle.BattleConditionController.SetStartCondition(enemy);
        return enemy;
    }

    /// <summary>In the middle of an act, on the place of somebody who leaves for it.</summary>
    /// <param name="hp">Those that it has; its own when there are none.</param>
    public static BattleEnemyData? TakePlace(int uniqueId, Monster monster, int? hp = null)
    {
        Battle.BattleStatusControl.BattleStatusControlInfo.RemoveEnemyData(uniqueId);
        if (
            Create(new(uniqueId, monster, Battle.InstantiateManager?.battleEnemyInstanceData?.GetEnemyPos(uniqueId) ?? default))
            is not { } enemy
        )
            return null;
        if (hp is { } left)
            enemy.BattleUnitDataInfo.Parameter!.CurrentHP = left;
        if (monster.InTypeId == (int)MonsterInType.SideConcurrent)
            (enemy.GetAnimStateController()?.GetAnimator() as BattleEnemyAnimatorBase)?.SetInTypeId((int)MonsterInType.Dissolve);
        enemy.SetStandingState(StandingState.InBattle);
        Think(isAnew: false);
        return enemy;
    }

    /// <summary>Whoever is new begins to think; all anew when everybody has become somebody else.</summary>
    public static void Think(bool isAnew)
    {
        if (Integrator.Instance is not { } scripts)
            return;
        if (isAnew)
            scripts.PurgeBattleAI();
        scripts.BattleAICoreEntry();
        scripts.ExecuteBattleAICores();
    }
}
