/*
 * Opens the menu for a member through ActUtility.AskPlayer and submits each act that comes back
 * through DecisionDelegate. Leaving this choice removes the member from the battle's progress.
 */
using Vorn.Data.Master;
using Vorn.UI;

namespace Vorn.Battle;

/// <summary>The player decides with the battle's menus.</summary>
public class ActSelectPlayer : ActSelect
{
    /// <summary>
    /// Kept so that the frame-by-frame asking passes the same delegate instead of creating a new
    /// one each time.
    /// </summary>
    Action<List<BattleActData>>? decided;

    /// <summary>In each frame until he has decided.</summary>
    public override void ActSelectNormal() => ActUtility.AskPlayer(BattleUnitData, decided ??= DecisionDelegate);

    /// <summary>Several acts follow each other without a pause.</summary>
    public void DecisionDelegate(List<BattleActData> battleActData)
    {
        BattlePlugManager.Instance.BattleActExection.SetChainActDatas(battleActData);
        // Walks over a copy, so a change to the list while an act is being submitted can't break
        // the loop.
        foreach (var act in battleActData.ToArray())
        {
            // Two acts both become chained FastMagic; a single one keeps its type.
            if (battleActData.Count > 1)
            {
                act.isChainAct = true;
                act.ChangeActType(BattleActData.ActType.FastMagic);
            }
            SetActData(act);
        }
    }

    public override void Exit()
    {
        if (BattleUnitData is BattlePlayerData member)
            BattlePlugManager.Instance.BattleProgress.Remove(member);
    }

    public override void ActSelectReceivedDamage(BattleUnitData[] target, BattleUnitData? users, Ability? ability, Item? item) =>
        SetActData(ActUtility.GetBlackBeltCounterAct(users, BattleUnitData));

    public override void RecoveryConditionNextAct()
    {
        if (BattleUIManager.GetSelectedTarget() == BattleUnitData)
            base.RecoveryConditionNextAct();
    }

    public override bool IsCounterAction() => true;
}
