using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.UI;
using ActType = Vorn.Battle.BattleActData.ActType;

namespace Vorn.Battle;

/// <summary>What happens while a battle is fought: who is ready decides, what is decided waits its turn, and one act after the other is carried out.</summary>
public sealed class BattlePlayController
{
    static BattlePlugManager Battle => BattlePlugManager.Instance;

    public void Init()
    {
        if (Battle.InstantiateManager?.GetMonsterParty()?.Id == Rows.MonsterParty.teachers)
            Battle.BattleActExection.SetIsTargetAbilityCounter(false);
    }

    public void BattleMainUpdate()
    {
        ActReadyCheck();
        SetActExectionDatas();
        ActExecturenUpdate();
        Battle.BattleProgress.UpdateAlways();
        Battle.BattleProgress.Update();
    }

    public static bool IsBattleResult() => !Battle.BattleEndJugment.IsTargetResultType(BattleEndJugment.ResultType.None);

    /// <summary>Whoever withdrew counts as fallen.</summary>
    public static void CheckInBattleResultProcess()
    {
        foreach (var player in Battle.GetPlayerUnits())
            if (player is { IsWithdrawaled: true, BattleUnitDataInfo.Parameter: { } parameter })
                BattleUtility.AddCondition(parameter, ConditionType.UnableFight, false);
    }

    void ActReadyCheck()
    {
        if (!BattleUtility.IsStagingEnd())
            return;
        var (progress, execution) = (Battle.BattleProgress, Battle.BattleActExection);
        var units = Battle.GetUnits();
        if (!Array.Exists(units, u => u.IsActable()))
        {
            progress.NotActProgressTurn();
            return;
        }
        foreach (var unit in units)
            if (progress.IsActSelectCheck(unit) && !execution.IsStackAct(unit))
                unit.BattleUnitDataInfo.ActSelectController?.ActSelectNormal();
    }

    static bool IsNothingStaged => !Battle.BattleActExection.GetStatingAct() && BattleUtility.IsStagingEnd();

    /// <summary>What was decided and is prepared by now may happen: it waits for its turn in the queue of <see cref="BattleActExection"/>.</summary>
    static void SetActExectionDatas()
    {
        if (IsNothingStaged && Battle.BattleProgress.GetStackBattleActDatas() is { } acts)
            Battle.BattleActExection.SetBattleActData(acts);
    }

    /// <summary>Nothing is carried out while somebody is on his way.</summary>
    void ActExecturenUpdate()
    {
        foreach (var unit in Battle.GetUnits())
            if (unit.GetAnimStateController()?.GetStandingState() is not (null or StandingState.Idle))
                return;
        UpdateUnitDirection();
        Battle.BattleActExection.UpdateExection();
    }

    /// <summary>Every frame: between acts all that is shown is brought up to date, and the battle may have ended.</summary>
    public void UpdateStatusInPlayController()
    {
        if (!IsNothingStaged)
            return;
        UpdateStatus();
        Battle.BattleEndJugment.Execute();
    }

    public void UpdateStatus()
    {
        UpdateUnitDirection();
        if (BattleUIManager.IsAvailable)
        {
            Battle.BattleStatusControl.Update();
            if (BattleUIManager.GetSelectedTarget() is { } chosen && BattleUtility.IsNotFight(chosen))
                BattleUIManager.ForceExit();
            Battle.BattleProgress.UpdateUI();
        }
        Battle.BattleConditionController.CheckAddCondition();
        Battle.BattleConditionController.ActEndUpdate();
    }

    public bool IsUpdateViewUpdate() => Battle.BattleActExection.IsUpdateUI() && BattleUtility.IsStagingEnd();

    static void UpdateUnitDirection()
    {
        foreach (var unit in Battle.GetUnits())
        {
            if (
                unit.currentDirection == BattleUnitData.SideAttackDirection.NoSideAttack
                || unit.currentDirection == unit.waitUpdateDirection
            )
                continue;
            unit.BattleUnitDataInfo.BattleSpriteEntity?.Node.Scale *= new System.Numerics.Vector3(-1, 1, 1);
            unit.SetInitDirection(unit.waitUpdateDirection);
        }
    }

    /// <summary>Every decided act comes here. One that can't be understood is dropped, and its unit is asked again.</summary>
    public void ActDecisionDelegate(BattleActData act)
    {
        try
        {
            Decide(act);
        }
        catch (Exception e)
        {
            LogManager.Instance.LogError(
                LogManager.Tag.General,
                $"An act was dropped ({act.Ability?.Id}, {act.TargetUnitDatas.Length} targets): {e}"
            );
        }
    }

    /// <summary>The act waits in line; <see cref="BattleActExection"/> begins it when its turn comes (InitPrepareState).</summary>
    static void Decide(BattleActData act)
    {
        if (Array.Exists(act.TargetUnitDatas, t => t.IsRemove) && act.Ability?.Id != Rows.Ability.cast_off)
        {
            Log.Warn($"The target of ability {act.Ability?.Id} has left the battle");
            return;
        }
        if (act.Ability is { BattleFunctionGroupId: 0 })
            BecomeItemUse(act);
        if (act.AttackUnitData is { } user)
            Battle.BattleConditionController.ActDecisionUpdate(user, (AbilityType?)act.Ability?.TypeId ?? AbilityType.Other);
        if (!AvoidDuplicate(act))
            return;
        act.SetFirstSelectedTargetUnitDatas();
        foreach (var item in act.itemList)
            item.Count--;
        act.IsUsedItem = act.itemList.Count > 0;
        switch (act.CurrentActType)
        {
            case ActType.Normal or ActType.NotDelete or ActType.FastMagic:
                Battle.BattleProgress.SetActData(act); // is prepared first
                break;
            case ActType.Interrupt or ActType.OverWriting or ActType.Event or ActType.Final or ActType.Loop:
                Battle.BattleActExection.SetBattleActData(act);
                break;
        }
    }

    /// <summary>The command leads to things, which have functions of their own.</summary>
    static void BecomeItemUse(BattleActData act)
    {
        act.abilityList.Clear();
        act.ChangeUseType(BattleActData.UseType.Item);
        switch ((AbilityType?)MasterManager.GetData<Ability>(act.Command?.AbilityId ?? 0)?.TypeId)
        {
            case AbilityType.Formulation:
                act.isFormulation = true;
                break;
            case AbilityType.Drinking:
                break;
            default:
                act.ClearCommand();
                break;
        }
    }

    /// <summary>Some abilities can't wait in line twice: another takes the place of the second, or none (false).</summary>
    static bool AvoidDuplicate(BattleActData act)
    {
        int id = act.Ability?.Id ?? 0;
        if (
            Array.Find(BattleExtraDesc.Current.no_duplication_ability_list, e => e.ability_id == id) is not { } rule
            || !Battle.BattleActExection.IsStackActByAbilityId(id, out _)
        )
            return true;
        if (MasterManager.GetData<Ability>(rule.change_ability_id) is not { } other)
            return false;
        act.SetChangeAbility(other, true);
        act.ChangeTargetUnits(ActUtility.GetDefaultTarget(act, true, true));
        return true;
    }
}
