/*
 * Ends the battles from which the player returns to the field, and registers the states for this
 * along with those of a defeat. A win goes from WinWait through WinResult to WinFadeOut, an escape
 * from Escape to EscapeFadeOut, and ForcedOnSave saves and joins the way of a win; the fade then
 * leads to End. StartWinResult does the counting, sharing and saving at once on entry, and
 * UpdateWinResult only waits for the page to close. The battle's flags and isArBattle decide which
 * of these steps are left out, and nowTime is shared by the waits.
 */
using System.Fade;
using Engine;
using Serial;
using Vorn.Camera;
using Vorn.Data;
using Vorn.Defaine.Master;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;
using PreeMptiveState = Vorn.Battle.BattlePopPlug.PreeMptiveState;

namespace Vorn.Battle;

// The ways out that lead back to the field: won, left, or ended by the story.
partial class BattleController
{
    const float fallingTime = .7f,
        fadeTime = .5f,
        arResultTime = 3;
    const int winsForRelief = 5;

    float escapedMessageViewTime;

    /// <summary>
    /// These flags have the same effect on fanfare, win pose and result page, but not on saving.
    /// NoResultNoSave stops after the victory is counted, NoExp still saves the parameters, and
    /// NoFanfareNoResult goes through all the gains and only leaves out the page.
    /// </summary>
    static bool IsNoResult => Has(BattleFlagType.NoResultNoSave) || Has(BattleFlagType.NoFanfareNoResult) || Has(BattleFlagType.NoExp);

    static bool Has(BattleFlagType flag) => Battle.IsMatchBattleFlagTypes(flag);

    void AddEndStates()
    {
        stateMachine.Add(BattleState.WinWait, null, () =>
        {
            if (IsQuiet())
                StateChange(BattleState.WinResult);
        });
        stateMachine.Add(BattleState.WinResult, StartWinResult, UpdateWinResult);
        stateMachine.Add(BattleState.Escape, StartEscape, UpdateEscape);
        stateMachine.Add(BattleState.ForcedOnSave, StartForcedOnSave);
        stateMachine.Add(BattleState.WinFadeOut, StartWinFadeOut);
        // Starts like the end of a win, but the saving is left to EndEscapeFadeOut, as an escape
        // has no result state that could have done it.
        stateMachine.Add(BattleState.EscapeFadeOut, StartWinFadeOut, null, EndEscapeFadeOut);
        AddDefeatStates();
    }

    /// <summary>The last enemy has gone, and a moment more.</summary>
    bool IsQuiet()
    {
        // No time passes while an enemy is still going down. After that the sum has to pass 0.7:
        // at 0.25 s a frame this happens on the third frame, with 0.75.
        if (Array.Exists(Battle.GetEnemyUnits(), static e => BattleUtility.GetAnimState(e) == SpriteEntityState.DownStart))
            return false;
        nowTime += Clock.Delta;
        if (nowTime <= fallingTime)
            return false;
        // The next state counts with the same field and must begin at zero.
        nowTime = 0;
        return true;
    }

    void StartWinResult()
    {
        // Stands before the gains are read by SaveGil and ShareGains.
        Battle.BattleItemDropPlug.LotGilIndividualDropItem();
        // The woodwind flag is asked first, so it brings its short fanfare even where the other
        // flags would have silenced the usual one.
        if (Has(BattleFlagType.FanfareWoodwind))
            PlayFanfare("BGM_BATTLE_WIN_MINI");
        else if (!Has(BattleFlagType.NoFanfare) && !IsNoResult)
            PlayFanfare("BGM_BATTLE_WIN");
        if (!IsNoResult && !Has(BattleFlagType.FinalBattle))
            foreach (var player in Battle.GetPlayerUnits())
                player.GetAnimStateController()?.AnimWin(true);
        // Such a fight changes nothing lasting but the conditions: no victory is counted, and
        // neither parameters nor Gil are saved.
        if (isArBattle)
        {
            SaveRecoveryCondition();
            return;
        }

        CountVictory();
        if (Has(BattleFlagType.NoResultNoSave))
            return;
        SaveParameter();
        if (Has(BattleFlagType.NoExp))
        {
            SaveRecoveryCondition();
            return;
        }
        SaveGil(true);

        // Called even if no page follows, because this is also where the members receive their
        // gains.
        var result = ShareGains();
        BattleUIManager.Show(false, null);
        new OwnedCharacterClient().UpdateOwnedMagicFromHisotry();
        SaveRecoveryCondition();
        // Comes after the saving steps, so that the victory is kept with its gains, and before the
        // page, on which the player may stay for any length of time.
        KeepVictory();
        if (IsNoResult)
            return;
        if (TimerInstanceManager.Instance.GrobalTimer is { IsDisplayUI: true })
            TimerInstanceManager.Instance.SuspendGrobalTimer();
        ResultUIManager.Instance?.Show(result, isReverse: Opening == PreeMptiveState.BackAttack);
    }

    /// <summary>Whoever is shut down on the page of results has won all the same.</summary>
    static void KeepVictory()
    {
        Integrator.Instance?.TellFight();
        // A script that is already reserved begins the next scene for the save slots; without one
        // the scene is ended.
        if (Integrator.Instance?.ReservedScript is { Length: > 0 } next)
            SaveSlotManager.Instance.BeginScene(next);
        else
            SaveSlotManager.EndScene();
    }

    void CountVictory()
    {
        int killed = CountDefeated(Battle.GetEnemyUnits());
        if (Battle.GetDustEnemyUnits() is { Length: > 0 } removed)
            CountDefeated(removed);
        PictureBookSaveManager.Instance.Save();
        AchievementManager.Instance.SetProgress(AchievementManager.Type.MonsterSubjugationCount, killed, 0, isAdditional: true);
        var data = UserDataManager.Instance;
        data.WinCount++;
        // WinCount has gone up by now in any case. At the highest attack value the relief count
        // stands still, so such wins do not bring the next relief nearer.
        if (BattleProviderManager.GetSerialBattleUtility().IsMaxHarrowsteelAttackValue())
            return;
        data.HarrowsteelReliefCount++;
        // The message comes on every fifth counted win: a count of 4 that becomes 5 gives one, the
        // next follows at 10.
        if (data.HarrowsteelReliefCount % winsForRelief == 0)
            Battle.Log("The sword of those who never flee has regained 1");
    }

    /// <summary>The members get what they have earned, and the screen that tells of it what to say.</summary>
    static BattleResultData ShareGains()
    {
        var gains = Battle.BattleAddExpPlug;
        var learned = new BattleSkillUpInformation(
            BattleActLog.battleActLogDataList,
            BattleUtility.CalcAverageMonsterRank([.. Battle.GetEnemyUnits().Select(e => e.MonsterMaster!)]),
            gains.GetAp(),
            gains.GetMagicValue()
        );
        return new BattleResultProvider().Genelate(
            [.. Battle.GetPlayerUnits().Select(p => p.ownedCharacterData!)],
            gains.GetExp(),
            gains.GetGil(true),
            Battle.BattleItemDropPlug.dropItemList,
            learned
        );
    }

    static void PlayFanfare(string key) =>
        AudioManager.Bind(audio =>
        {
            audio.Suspend(BgmChannel.Primary);
            audio.PlayBgm(GameConstantIntUtility.GetValue1ByKey(key), BgmChannel.Secondary);
        });

    /// <summary>The beaten go into the book of monsters.</summary>
    static int CountDefeated(BattleEnemyData[] enemies)
    {
        // The list is counted twice: once with false for the special encounter flags, once with
        // true for the book. CheckHuntCount takes the latter by reference and may change it, so
        // the groups are formed only afterwards.
        var all = enemies.Select(e => (e.MonsterMaster!, e.BattleUnitDataInfo.Parameter)).ToList();
        var counts = PictureBookUtility.GetDefeatCounts(all, true);
        ProviderManager.Instance.SpcialFlagProvider.SetSpecialEncountFlag([.. PictureBookUtility.GetDefeatCounts(all, false).Keys]);
        ProviderManager.Instance.LibraryProvider.CheckHuntCount(ref counts, enemies);
        var groups = PictureBookUtility.GetGroupCounts(counts);
        int killed = groups.Values.Sum();
        var book = PictureBookSaveManager.Instance;
        // Asked before the counts are entered, as the comparison below depends on it: the notice
        // is given only by the victory that brings the book into being.
        bool isFirst = !book.IsExists();
        book.AddTotalSubjugationCount(killed);
        book.UpdateDefeatCount(groups);
        if (isFirst && book.IsExists())
            BadgeNotice.TellOfSightings();
        UserDataManager.Instance.MonstersKilledCount += killed;
        return killed;
    }

    void UpdateWinResult()
    {
        if (isArBattle)
        {
            WaitForInput(arResultTime, BattleState.WinFadeOut);
            return;
        }
        // Without a ResultUIManager the comparison with null is true, so a missing page counts as
        // finished and the state cannot hang.
        if (IsNoResult || ResultUIManager.Instance?.IsFinish() != false)
            StateChange(BattleState.WinFadeOut);
    }

    /// <summary>The first key after this time leads on.</summary>
    void WaitForInput(float seconds, BattleState next)
    {
        BattleUIManager.TellOver();
        // This runs once a frame. IsDetection keeps it from starting a second detection while the
        // first still waits for a key.
        if ((nowTime += Clock.Delta) < seconds || DetectionScriptInputClient.Instance.IsDetection)
            return;
        DetectionScriptInputClient.Instance.Start(() =>
        {
            // Stopped before the state changes, so that a later wait finds IsDetection false and
            // can start its own.
            DetectionScriptInputClient.Instance.Stop();
            StateChange(next);
        });
    }

    void StartEscape()
    {
        escapedMessageViewTime = Misc.MiscAssetDescAccessor.Desc?.escaped_message_view_time ?? 2;
        var data = UserDataManager.Instance;
        data.EscapeCount++;
        // EscapeCount rises with every escape, but this one only while the attack value is above
        // zero, where there is still something to lose.
        if (!BattleProviderManager.GetSerialBattleUtility().IsZeroHarrowsteelAttackValue())
            data.HarrowsteelEscapeCount++;
        if (isArBattle)
            BattleUIManager.SetIsAEscape(true);
        BattleUIManager.ForceExit();
    }

    void UpdateEscape()
    {
        const string message = "BATTLE_RESULT_ESCAPE";
        // A time of 0 marks the first frame, so the message is set once. If the key has no text
        // nothing is shown, but the wait is just as long.
        if (nowTime == 0 && MessageManager.Instance?.GetMessageConclusionIdByKey(message) is { Length: > 0 })
        {
            BattleUtility.SetCommandMessageAtKey(message);
            BattleUIManager.SetActiveCommadnMessage(true);
        }
        if ((nowTime += Clock.Delta) >= escapedMessageViewTime)
            StateChange(BattleState.EscapeFadeOut);
    }

    void StartForcedOnSave()
    {
        if (!isArBattle)
        {
            SaveParameter();
            SaveRecoveryCondition();
            // With false nothing won is paid out; only the Gil lost during the fight is taken off.
            SaveGil(false);
        }
        StateChange(BattleState.WinFadeOut);
    }

    void StartWinFadeOut() =>
        FadeOut(
            fadeTime,
            () =>
            {
                // Everything in here happens behind the covered screen, so neither the returning
                // UI nor the closing page is seen.
                StateChange(BattleState.End);
                BattleUIManager.Show(true, null);
                ResultUIManager.Instance?.Close();
                if (!isArBattle)
                    FrontRenderTarget.PopMainGameArea();
            },
            Has(BattleFlagType.WhiteFade) ? Color.White : null
        );

    static void FadeOut(float seconds, Action covered, Color? color = null)
    {
        AudioManager.Instance?.Stop(BgmChannel.Secondary, seconds);
        // The callback is set before the fade begins, so it is in place whenever the fade ends.
        // The secondary music takes the same time to stop.
        FadeManager.Instance!.FadeOutFinishedCallback = covered;
        FadeManager.Instance.FadeOut(seconds, color);
    }

    void EndEscapeFadeOut()
    {
        if (!isArBattle)
        {
            SaveParameter();
            SaveGil(false);
        }
        SaveRecoveryCondition();
    }

    static void SaveParameter()
    {
        if (Has(BattleFlagType.NoResultNoSave))
            return;
        var result = Battle.FixedStatusInfo;
        // Must come before SaveCorpList, or a party caught from behind would be saved with its
        // rows swapped.
        ExitPreeMptive();
        result.SetCharacterParameter();
        result.SaveCorpList();
        result.Save();
        // Without experience the items are not saved either, so those used in such a fight are
        // still there afterwards.
        if (!Has(BattleFlagType.NoExp))
            result.SaveItem();
    }

    /// <summary>What was thrown away is gone in any case.</summary>
    static void SaveGil(bool totalGil)
    {
        var gains = Battle.BattleAddExpPlug;
        // With 300 won and 50 lost, and no change by the cheat settings, a win gives 300 - 50 =
        // 250. An escape or a forced end gives 0 - 50 = -50, so the amount may be negative.
        int amount = (totalGil ? CheatSettingsClient.Instance.GetResultGil(gains.GetGil(false)) : 0) - gains.GetLostGil();
        Battle.FixedStatusInfo.SaveGil(
            PassiveContentManagement.Instance.GetGil(Battle.GetPlayerUnits().Select(p => p.ownedCharacterData!), amount)
        );
    }

    static void SaveRecoveryCondition()
    {
        Battle.BattleConditionController.BattleEndRecoveryCondition();
        Battle.BattleFieldConditionController.BattleEndRecoveryFieldCondition();
        Battle.FixedStatusInfo.SaveRecoveryCondition();
    }
}
