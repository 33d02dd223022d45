using Vorn.Data;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Decides whether a battle has ended, and how. What is decided stays until the battle is cleared.</summary>
public sealed partial class BattleEndJugment
{
    public enum ResultType
    {
        None,
        Win,
        Lose,
        Escape,
        Forced,
        Restart,
        ForcedOnSave,
    }

    /// <summary>Two sides that can't hurt each other part after so many acts; a party that hurts nobody, and may leave, does so after more.</summary>
    const int fruitlessActs = 100,
        patience = 200;

    int health,
        actsUntilThen,
        enemyHealth,
        actsUntilHurt;

    bool isForce,
        isForceOnSave,
        isEnabled = true;

    public ResultType resultType { get; private set; }

    static BattlePlugManager Battle => BattlePlugManager.Instance;

    public void Execute()
    {
        if (!isEnabled || resultType != ResultType.None)
            return;
        if (isForce)
            resultType = ResultType.Forced;
        else if (isForceOnSave)
            resultType = ResultType.ForcedOnSave;
        else
        {
            // Who falls together with the last enemy has lost, and who leaves him has escaped.
            var party = Battle.GetPlayerUnits();
            if (AreOut(Battle.GetEnemyUnits()))
                resultType = ResultType.Win;
            if (party.Length > 0 && All(party, IsLost))
                resultType = ResultType.Lose;
            else if (AreOut(party))
                resultType = ResultType.Escape;
            else if (resultType == ResultType.None && IsFruitless())
                resultType = Battle.escapeType == MonsterPartyNotEscapeType.Non ? ResultType.Escape : ResultType.Forced;
            if (resultType != ResultType.None && Battle.IsMatchBattleFlagTypes(BattleFlagType.LoseEvent))
                resultType = ResultType.Forced;
            Battle.EventCommand.resultType = resultType;
        }
    }

    /// <summary>For a long time nobody has lost or gained any HP, or no enemy has lost any.</summary>
    bool IsFruitless()
    {
        int now = HealthOf(Battle.GetEnemyUnits()),
            acts = BattleActLog.battleActLogDataList.Count;
        if (now < enemyHealth)
            actsUntilHurt = acts;
        enemyHealth = now;
        now += HealthOf(Battle.GetPlayerUnits());
        if (now != health)
            (health, actsUntilThen) = (now, acts);
        return acts - actsUntilThen >= fruitlessActs
            || Battle.escapeType == MonsterPartyNotEscapeType.Non && acts - actsUntilHurt >= patience;
    }

    static int HealthOf(BattleUnitData[] units)
    {
        int sum = 0;
        foreach (var unit in units)
            sum += unit.BattleUnitDataInfo.Parameter?.CurrentHP ?? 0;
        return sum;
    }

    /// <summary>Nobody of them can go on.</summary>
    public static bool AreOut(BattleUnitData[] units) => All(units, ConditionUtility.IsBattleEndByUnit);

    /// <summary>Whoever is only kept on his feet by somebody else can't turn the battle any more.</summary>
    static bool IsLost(CharacterParameterBase unit) =>
        ConditionUtility.IsGameOverByUnit(unit) || unit.CurrentHP <= 0 && ConditionUtility.IsHavingCondition(unit, ConditionType.Zombie);

    static bool All(BattleUnitData[] units, Predicate<CharacterParameterBase> isSo)
    {
        foreach (var unit in units)
            if (unit.BattleUnitDataInfo.Parameter is { } parameter && !isSo(parameter))
                return false;
        return true;
    }

    public ResultType GetEndJugment() => resultType;

    public bool IsTargetResultType(ResultType type) => resultType == type;

    /// <summary>The battle ends at the next judgment, without or with what came of it.</summary>
    public void Force() => isForce = true;

    public void ForceOnSave() => isForceOnSave = true;

    public void SetEnabled(bool value) => isEnabled = value;

    public bool GetEnabled() => isEnabled;

    /// <summary>The battle begins anew, and how it does.</summary>
    public void RestartBattle() => resultType = ResultType.Restart;

    public void DefaultBattle() => resultType = ResultType.None;
}
