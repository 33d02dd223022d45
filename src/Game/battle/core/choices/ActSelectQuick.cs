/*
 * Lets a member act twice, with acts from the menu or, in automatic battle, from an ActSelectAuto
 * of its own. Both ways lead through DecisionDelegate, which marks the acts. SelectedCount tells
 * when the two are used up, and Exit then takes the member out of the battle's progress.
 */
using Vorn.Defaine.Master;
using Vorn.Systems;
using Vorn.UI;
using static Vorn.Battle.BattleActData;

namespace Vorn.Battle;

/// <summary>Acts twice while time stands still for all others.</summary>
public sealed class ActSelectQuick : ActSelect
{
    bool isAutoMode;
    ActSelectAuto? actSelectAuto;

    public override void ActSelectNormal()
    {
        CheckAutoMode();
        if (!isAutoMode)
            ActUtility.AskPlayer(BattleUnitData, DecisionDelegate);
    }

    /// <summary>The member may have begun to act by himself meanwhile.</summary>
    public void CheckAutoMode()
    {
        if (BattleUIManager.IsAuto() != isAutoMode)
        {
            // Automatic mode starts out false, so actSelectAuto has been created and initialised
            // before any code relies on it.
            isAutoMode = !isAutoMode;
            actSelectAuto = new();
            actSelectAuto.Init(BattleUnitData, BattleStatusControlInfo);
        }
        if (!isAutoMode || !TakesOver() || HasActedTwice)
            return;
        actSelectAuto!.CreateActDataAuto();
        DecisionDelegate(actSelectAuto.AutoBattleDatum);
    }

    bool HasActedTwice => BattleUnitData.SelectedCount > 1;

    public void DecisionDelegate(List<BattleActData> acts)
    {
        foreach (var act in acts.ToArray())
        {
            // Jumps and accumulating acts stay unmarked, as they run beyond one turn.
            if (!IsNotCountAct(act))
                act.isQuick = true;
            if (acts.Count > 1)
                act.isChainAct = true;
            if (!isAutoMode)
                SetActData(act);
            // Runs after SetActData and changes the same object: one act becomes Quick, two or
            // more become FastMagic.
            act.ChangeActType(acts.Count > 1 ? ActType.FastMagic : ActType.Quick);
        }
    }

    /// <summary>What takes more than one turn.</summary>
    public static bool IsNotCountAct(BattleActData act) =>
        (AbilityType?)act.Ability?.TypeId is AbilityType.JumpUp or AbilityType.Accumulate;

    public override void Exit()
    {
        var battle = BattlePlugManager.Instance;
        bool isOver =
            ConditionUtility.IsBattleEndByUnits([.. battle.GetEnemyUnits().Select(u => u.BattleUnitDataInfo.Parameter!)])
            && battle.EventCommand.InBattleActionIsOver();
        // With one act done and the battle going on, the member stays in the progress for the
        // second.
        if ((isOver || HasActedTwice) && BattleUnitData is BattlePlayerData member)
            battle.BattleProgress.Remove(member);
    }
}
