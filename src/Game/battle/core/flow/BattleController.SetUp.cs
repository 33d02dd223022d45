/*
 * Takes a battle from its loaded parties to the moment the units can be seen. StartInit settles
 * the auto mode and either records the state of things in start or, on a restart, puts part of it
 * back. StartCreateObj then builds the ground and the units, connects the controllers and has
 * InitBattleFormation place everybody, but leaves units and UI hidden. StartInBattle shows them
 * and chooses the music. IsRestart decides in several places which steps a repeated fight leaves
 * out.
 */
using Vorn.Battle.Function;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.InGame.Effects;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Systems;
using Vorn.Systems.Camera;
using Vorn.UI;

namespace Vorn.Battle;

// From the loaded parties to the first sight of them.
partial class BattleController
{
    const int dissolvingBoss = 6;

    /// <summary>How things were when the battle began; a restart comes back to that.</summary>
    (int Party, int Ground, int Gil, double PlayTime, float TimerSeconds, int WonderWand, int MagicLamps) start;

    /// <summary>
    /// Restart calls RestartBattle on the same object before it starts the new fight, and the
    /// set-up steps learn from here that they are in a repeated one.
    /// </summary>
    static bool IsRestart => Battle.BattleEndJugment.IsTargetResultType(BattleEndJugment.ResultType.Restart);

    void StartInit()
    {
        // Auto is carried over only if the player's settings keep it and neither flag forbids it;
        // one of the three conditions is enough to turn it off.
        if (
            !UserDataManager.Instance.Config.IsKeepAutoBattle
            || Battle.IsMatchBattleFlagTypes(BattleFlagType.EventBattle)
            || Battle.IsMatchBattleFlagTypes(BattleFlagType.OffAutoBattle)
        )
            BattleUIManager.SetIsAuto(false);
        else
            BattleUIManager.TakeUpAuto();
        BattleUIManager.ResetButtons();
        BattleUIManager.goToTitleAction = () => Exit(assetUnload: true);
        var (data, story) = (UserDataManager.Instance, DataStorage.Instance);
        if (!IsRestart)
        {
            // Without an InstantiateManager both ids are 0, and the timer counts only while it is
            // displayed. Restart uses the two ids to load the same fight again.
            start = (
                Battle.InstantiateManager?.GetMonsterParty()?.Id ?? 0,
                Battle.InstantiateManager?.GetBackGroundId() ?? 0,
                data.OwendGil,
                data.PlayTime,
                TimerInstanceManager.Instance.GrobalTimer is { IsDisplayUI: true } timer ? timer.Timer.ElapsedSeconds : 0,
                data.WonderWandIndex,
                story.Get(DataStorage.Category.kScenarioVariable, 0)
            );
            // Leaving here keeps the first record: a restart never writes start again, so a second
            // one still goes back to the very beginning.
            return;
        }
        // Only these two values are put back at this point. Gil, play time and the timer follow at
        // the end of Restart, when the new fight is running.
        data.WonderWandIndex = start.WonderWand;
        if (story.Get(DataStorage.Category.kScenarioVariable, 0) != start.MagicLamps)
            story.Set(DataStorage.Category.kScenarioVariable, 0, start.MagicLamps);
    }

    void StartCreateObj()
    {
        var ground = effectController.BattleBackgroundController;
        // The background has to be there before CheckAnimationParent is called on its controller.
        if (Battle.InstantiateManager is { } instances)
        {
            instances.InstantiateBackGround(instances.GetBackGroundId());
            Battle.BattleOption.SetNowBackGroundAssetId(instances.GetBackGroundId());
        }
        ground?.CheckAnimationParent();
        var items = UserDataManager.Instance.GetAllOwnedItemsClone();
        BattleUIManager.SetItemData(items);
        Battle.FixedStatusInfo.SetItemData(items);
        // Has to come before InitBattleFormation, which works on the units made here.
        CreateUnits();
        Battle.BattleStatusControl.BattleStatusControlInfo.SetActDecisionDelegate(battlePlayController.ActDecisionDelegate);
        var progress = Battle.BattleProgress;
        Battle.BattleActExection.SetDelegates(
            progress.ActExectionEndDelegate,
            progress.ActFailEndDelegate,
            battlePlayController.UpdateStatus
        );
        Shaker.Instance?.Setup(SetCameraOffset);
        InitBattleFormation();
        // Everything is placed by now but stays out of sight until StartInBattle switches the
        // sprites on again.
        SetEnableUnit(false);
        BattleUIManager.Show(false);
        DamageAggregater.Instance.Initialize();
        ActPreparation.Rehearse();
        // A repeated fight has no encounter effect that could start it; Restart sets isBattleStart
        // itself after a short wait.
        if (!IsRestart)
            EncountEffectManager.Instance?.BattleReady(this);
        ground?.SetEnableAnimationParent(false);
    }

    void CreateUnits()
    {
        if (Battle.InstantiateManager is not { } instances)
            return;
        var units = Battle.BattleStatusControl;
        var party = instances.battlePlayerInstanceData;
        // A slot gives a unit if it has a character, if a colosseum fight has chosen just that
        // character, and if the owned data is found. The slot number is passed on, not a running
        // count: with slots 0 and 2 filled, the units get 0 and 2.
        for (int i = 0; i < party.corpsList.Count; i++)
            if (
                party.corpsList[i] is { CharacterId: > 0 } corps
                && (Battle.ColosseumBetItemId == 0 || corps.CharacterId == ColosseumWindowClient.Get(ColosseumWindowClient.kCharacter))
                && party.GetOwnedCharacterData(corps) is { } member
            )
                units.CreateBattlePlayerData(
                    instances.CreatePlayer(member.characterStatusId, member.JobId, i, playerPartyTransform),
                    member,
                    corps,
                    i
                );
        foreach (var enemy in instances.battleEnemyInstanceData?.GetMonsterDatum() ?? [])
            units.CreateBattleEnemyData(instances.CreateEnemy(enemy.Monster, enemyPartyTransform), enemy);
        // Both sides must be complete before the controllers are initialised from here on.
        units.Init();
        if (isArBattle)
            Refresh();
        Battle.BattleProgress.Init();
        Battle.BattleConditionController.Init();
        battlePlayController.Init();
        Battle.EventCommand.PlayerTransform = playerPartyTransform;
        Battle.EventCommand.EnemyTransform = enemyPartyTransform;
        Battle.EventCommand.Init();
        foreach (var player in Battle.GetPlayerUnits())
        {
            // The remembered targets belong to commands of an earlier fight and must not point
            // into this one.
            var memory = player.ownedCharacterData!.BattleCommandHistory;
            memory.CommandTargetState.Clear();
            memory.CommandTargetPlayerId.Clear();
            memory.CommandTargetEnemyId.Clear();
        }
    }

    /// <summary>Against the monsters of the library everybody is at his best.</summary>
    static void Refresh()
    {
        var erased = GroupMasterUtility.GetConditions(GameConstantIntUtility.GetValue1ByKey("AR_BATTLE_ERASE_CONDITION_GROUP"));
        foreach (var parameter in Battle.GetPlayerUnits().Select(p => p.BattleUnitDataInfo.Parameter!))
        {
            // Besides the listed conditions UnableFight goes as well, so a fallen member does not
            // begin with full HP and still count as beaten.
            parameter.CurrentConditionList.RemoveAll(c => erased.Contains(c.Id) || c.ConditionType == (int)ConditionType.UnableFight);
            (parameter.CurrentHP, parameter.CurrentMP) = (parameter.ConfirmedMaxHp(), parameter.ConfirmedMaxMp());
        }
    }

    static void SetEnableUnit(bool isEnabled)
    {
        foreach (var unit in Battle.GetUnits())
            unit.BattleUnitDataInfo.BattleSpriteEntity?.Node.Active = isEnabled;
    }

    void StartInBattle()
    {
        SetEnableUnit(true);
        foreach (var unit in Battle.GetUnits())
        {
            // Only a party member who cannot fight enters in the Emergence state; for enemies that
            // test is not made.
            unit.SetStandingState(
                unit is BattlePlayerData && BattleUtility.IsNotFight(unit) ? StandingState.Emergence : StandingState.InBattle
            );
            // Animation is held until the states are set and the music is chosen, then a second
            // loop lets all units start together.
            unit.BattleUnitDataInfo.BattleSpriteEntity?.isPlay = false;
        }
        // A party with music of its own plays it on the secondary channel. A missing party or an
        // id of 0 resumes the primary one instead.
        if (Battle.InstantiateManager?.GetMonsterParty()?.BattleBgmAssetId is > 0 and var music)
            AudioManager.Instance?.PlayBgm(music, BgmChannel.Secondary);
        else
            AudioManager.Instance?.Resume(BgmChannel.Primary, .2f);
        foreach (var unit in Battle.GetUnits())
            unit.BattleUnitDataInfo.BattleSpriteEntity?.isPlay = true;
        // With a dissolving boss the UI stays hidden until UpdatePreeMptiveMes shows it.
        if (!HasDissolvingBoss)
            BattleUIManager.Show(true);
        if (isArBattle)
            Battle.BattleEndJugment.SetEnabled(true);
        effectController.BattleBackgroundController?.SetEnableAnimationParent(true);
    }

    /// <summary>While a boss comes out of nothing there is nothing else to see.</summary>
    static bool HasDissolvingBoss => Array.Exists(Battle.GetEnemyUnits(), e => e.MonsterMaster?.InTypeId == dissolvingBoss);
}
