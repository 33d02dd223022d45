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
