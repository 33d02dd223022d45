/*
 * Opens, runs and closes the target choice that plain commands, items and abilities share. Each
 * user sets the command data first and then calls OpenTargets with what to do on choice and on
 * cancel; UpdateTargets drives the choice and marks the units meant, and CloseTargets undoes it
 * all on leaving.
 */
using Vorn.Battle;
using Vorn.Data.Master;
using static Vorn.Battle.BattleActData;

namespace Vorn.UI.KeyInput;

// Whom the member means.
partial class BattleInfomationController
{
    void OpenTargets(Action<BattleUnitData[], TargetType> chosen, Action cancelled)
    {
        targetSelectController.SetTargetData(Member, playerInfoController.PlayerList, enemyInfoController.EnemyList, isBackAttack);
        targetInfomationController.ShowWindow(false);
        targetSelectController.OnTargetSelect = chosen;
        targetSelectController.OnCancel = cancelled;
        targetSelectController.OnUnavailableAbility = GiveUp;
    }

    /// <summary>
    /// Without its callbacks a late choice can't reach a command that has ended.
    /// OnUnavailableAbility stays until BeginCommand clears it.
    /// </summary>
    void CloseTargets()
    {
        (targetSelectController.OnTargetSelect, targetSelectController.OnCancel) = (null, null);
        targetSelectController.SetActiveCursor(false);
        targetSelectController.DisableClickFilter();
        targetInfomationController.ShowWindow(false);
        ShowTargets([], []);
    }

    /// <summary>Something has happened to the member, so that he can't do this any more.</summary>
    void GiveUp()
    {
        abilityController.Close();
        targetSelectController.UnavailableAbilityInit();
        stateMachine.Change(State.CommandSelect);
    }

    void BeginTargets()
    {
        targetSelectController.SetCommandData(Command, (Ability?)null);
        // A member whose blow heals is better aimed at a friend: the living one with the least
        // health is proposed.
        if (Command.Id == Rows.Command.fight && BattleUtility.HealsByBlow(Member.ownedCharacterData))
            targetSelectController.MeanFriends(targets.Where(static m => Needs.Health(m) > 0).MinBy(Needs.Health));
        OpenTargets(
            (units, type) =>
            {
                selectedBattleActData.Add(
                    CreateBattleActData(units, MasterManager.GetData<Ability>(Command.AbilityId) is { } ability ? [ability] : [], type)
                );
                CommandDone(selectedBattleActData);
            },
            () => stateMachine.Change(State.CommandSelect)
        );
    }

    void UpdateTargets()
    {
        // When the condition check holds during the choice, the member is asked again from his
        // commands, with the same callback. Fight and prod go on regardless.
        if (
            stateMachine.Current == State.TargetSelect
            && commandSelectController.CheckManipulateInvalidConditon(manipulateInvalidConditionList)
            && Command.Id is not (Rows.Command.fight or Rows.Command.prod)
        )
        {
            targetSelectController.SetStateNone();
            SetCommandSelected(Member, targets, onCommandDone!, isBackAttack);
            return;
        }
        targetSelectController.UpdateController();
        // The update may have left the state, and CloseTargets has then cleared the marks; drawing
        // them again would leave them standing.
        if (stateMachine.Current is State.TargetSelect or State.AbilityTargetSelect or State.UseItemTargetSelect)
            ShowTargets(targetSelectController.GetPlayerTarget(), targetSelectController.GetEnemyTarget());
    }

    void EndTargets() => CloseTargets();
}
