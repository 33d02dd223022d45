using Vorn.Battle.Function;
using Vorn.Defaine;
using Vorn.Defaine.Master;

namespace Vorn.Battle;

/// <summary>
/// Keeps what conditions do in step with the conditions that everybody has, and tells them what happens.
/// Others mostly change the rows alone; the next <see cref="CheckAddCondition()"/> makes and drops the rest.
/// </summary>
public sealed partial class BattleConditionController
{
    static BattlePlugManager Battle => BattlePlugManager.Instance;
    static BattleStatusControlInfo All => Battle.BattleStatusControl.BattleStatusControlInfo;

    static List<BattleConditionFunction> Functions(BattleUnitData unit) => unit.BattleUnitDataInfo.BattleConditionFunction;

    readonly Stack<List<BattleConditionFunction>> spareLists = [];
    readonly PassingMessage passingMessage = new();

    /// <summary>Everybody begins with the conditions that he has, and with those that belong to him; nobody tells of them.</summary>
    public void Init()
    {
        UI.BattleUIManager.SetEquipChangeListner(ChengeEquipCallback);
        EachUnit(
            static (c, unit) =>
            {
                c.CheckAndControlMagneticForce(unit);
                c.SetStartCondition(unit);
                foreach (var condition in unit.BattleUnitDataInfo.Parameter!.CurrentConditionList.ToArray())
                    c.Add(unit, condition);
            }
        );
        SetEndVisibleDescription();
    }

    /// <summary>Only what lasts longer than a battle stays with the party.</summary>
    public void BattleEndRecoveryCondition()
    {
        foreach (var unit in Battle.GetPlayerUnits())
        foreach (var condition in unit.BattleUnitDataInfo.Parameter!.CurrentConditionList.ToArray())
            if (
                (ConditionUntilType)condition.UntilType
                is not (ConditionUntilType.Continuation or ConditionUntilType.ContinuationAndHitCountForMagic)
            )
                Remove(unit, condition.Id, false);
    }

    /// <summary>Time passes, for everybody who is still there.</summary>
    public void Update()
    {
        if (Battle.BattleEndJugment.resultType != BattleEndJugment.ResultType.None)
            return;
        Each(static f =>
        {
            if (!Systems.ConditionUtility.IsOutBattle(f.BattleUnitData.BattleUnitDataInfo.Parameter!))
                f.UpdateCondition();
        });
        passingMessage.Update();
    }

    /// <summary>Nobody acts at the moment.</summary>
    public void ActEndUpdate() => Each(static f => f.ActEndUpdate());

    /// <summary>A calculation has ended.</summary>
    public void CalcEndUpdate() => Each(static f => f.CalcEndUpdate());

    /// <summary>Every frame, for what is seen.</summary>
    public void EntityUpdate() => Each(static f => f.EntityUpdateBase());

    /// <summary>Somebody has decided.</summary>
    public void ActDecisionUpdate(BattleUnitData attack, AbilityType abilityType) => Each(f => f.ActDecisionUpdate(attack, abilityType));

    /// <summary>One of several acts in a row is over.</summary>
    public void ActEndTargetedUpdate() => Each(static f => f.ActEndTargetedUpdate());

    public void VisibleDescription() => Each(static f => f.VisibleDescription());

    public void SetEndVisibleDescription() => Each(static f => f.SetEndVisibleDescription());

    /// <summary>Signs over the party make room for who was summoned.</summary>
    public void SetEffectViewInPlayer(bool isActive) =>
        Each(f =>
        {
            if (f.BattleUnitData is BattlePlayerData)
                f.SetEffectView(isActive);
        });

    /// <summary>Ends what lasts until this moment of the unit.</summary>
    public void Recovery(BattleUnitData unit, ConditionUntilType untilType)
    {
        var functions = spareLists.TryPop(out var spare) ? spare : [];
        functions.AddRange(Functions(unit));
        foreach (var function in functions)
            function.Recovery(untilType);
        functions.Clear();
        spareLists.Push(functions);
    }

    /// <summary>Somebody has changed his equipment in battle.</summary>
    public void ChengeEquipCallback()
    {
        startConditions.Clear();
        EachUnit(static (c, unit) => c.CheckAndControlMagneticForce(unit));
        Each(static f => f.EquipChangeUpdate());
        Battle.BattleStatusControl.UpdateTempParamter();
    }

    /// <summary>A line that goes by itself, even if its reason is gone before. It waits until nobody acts.</summary>
    public void ShowForAWhile(string key, float seconds = 1) => passingMessage.Show(key, seconds);

    void EachUnit(Action<BattleConditionController, BattleUnitData> ask)
    {
        var all = All;
        for (int i = 0; i < all.BattlePlayerDatasList.Count; i++)
            ask(this, all.BattlePlayerDatasList[i]);
        for (int i = 0; i < all.BattleEnemyDatasList.Count; i++)
            ask(this, all.BattleEnemyDatasList[i]);
    }

    /// <summary>Some conditions bring or end others while they are asked: those that come wait for the next time, those that are gone are left out.</summary>
    void Each(Action<BattleConditionFunction> ask)
    {
        var all = All;
        var functions = spareLists.TryPop(out var spare) ? spare : [];
        foreach (var unit in all.BattlePlayerDatasList)
            functions.AddRange(Functions(unit));
        foreach (var unit in all.BattleEnemyDatasList)
            functions.AddRange(Functions(unit));
        foreach (var function in functions)
            if (Functions(function.BattleUnitData).Contains(function))
                ask(function);
        functions.Clear();
        spareLists.Push(functions);
    }

    sealed class PassingMessage
    {
        string? next;
        float left;

        public void Show(string key, float seconds) => (next, left) = (key, seconds);

        public void Update()
        {
            if (next != null)
                BattleMessage.ShowKey(next);
            next = null;
            if (left <= 0 || (left -= Engine.Clock.Delta) > 0)
                return;
            BattleMessage.Hide();
        }
    }
}
