using Vorn.Data;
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
            if (AreOut(Battle.GetEnemyUnits()))
                resultType = ResultType.Win;
            var party = Parameters(Battle.GetPlayerUnits());
            if (party.Count > 0 && party.TrueForAll(ConditionUtility.IsGameOverByUnit))
                resultType = ResultType.Lose;
            else if (party.TrueForAll(ConditionUtility.IsBattleEndByUnit))
                resultType = ResultType.Escape;
            if (resultType != ResultType.None && Battle.IsMatchBattleFlagTypes(BattleFlagType.LoseEvent))
                resultType = ResultType.Forced;
            Battle.EventCommand.resultType = resultType;
        }
    }

    /// <summary>Nobody of them can go on.</summary>
    public static bool AreOut(BattleUnitData[] units) => Parameters(units).TrueForAll(ConditionUtility.IsBattleEndByUnit);

    static List<CharacterParameterBase> Parameters(BattleUnitData[] units) =>
        [.. units.Select(u => u.BattleUnitDataInfo.Parameter).OfType<CharacterParameterBase>()];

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
