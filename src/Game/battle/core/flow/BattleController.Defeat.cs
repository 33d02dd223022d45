/*
 * Runs what follows a lost battle and rebuilds a fight that starts over. A loss passes through
 * LoseWait, LoseResult and LoseFadeOut; with isArBattle set it ends there, otherwise
 * PrepareGameOver, GameOverFadeIn and GameOverPopup lead to a choice, which LeaveGame stores and
 * EndGame acts on after the last fade. A restart waits in RestartBattleWait until IsQuiet agrees,
 * then Restart runs over several frames and puts back what StartInit kept in start. The timed
 * states share nowTime.
 */
using System.Fade;
using Engine;
using Vorn.Management;
using Vorn.Systems;
using Vorn.Systems.Indicator;
using Vorn.UI;

namespace Vorn.Battle;

// Lost battles, and battles that begin anew.
partial class BattleController
{
    const float loseMusicTime = .3f,
        loseWaitTime = .4f,
        loseScreenTime = 3,
        loseFadeTime = 1,
        restartWaitTime = .3f;

    void AddDefeatStates()
    {
        stateMachine.Add(BattleState.LoseWait, StartLoseWait, () =>
        {
            if ((nowTime += Clock.Delta) >= loseWaitTime)
                StateChange(BattleState.LoseResult);
        });
        stateMachine.Add(
            BattleState.LoseResult,
            () => AudioManager.Instance?.PlayBgm(GameConstantIntUtility.GetValue1ByKey("BGM_BATTLE_LOSE"), BgmChannel.Secondary),
            () => WaitForInput(loseScreenTime, BattleState.LoseFadeOut)
        );
        stateMachine.Add(BattleState.LoseFadeOut, () => FadeOut(loseFadeTime, () =>
            {
                // Runs once the screen is covered, so the change is not seen. Only an isArBattle
                // fight shows the battle UI again here; the other way goes on to PrepareGameOver,
                // which hides it.
                StateChange(isArBattle ? BattleState.End : BattleState.PrepareGameOver);
                if (isArBattle)
                    BattleUIManager.Show(true, null);
                ResultUIManager.Instance?.Close();
            }));
        stateMachine.Add(BattleState.PrepareGameOver, () =>
        {
            BattleUIManager.Show(false); // nothing but the ground lies behind the question
            // Either choice goes through LeaveGame and so changes the state itself. That can
            // happen before Open returns, which is why IsOpen is asked before moving on to the
            // fade in.
            GameOverPopupClient.Instance.Open(
                BattlePlugManager.Instance.GetPlayerUnits().Length,
                () => LeaveGame(AfterGameOverScene.LoadData),
                () => LeaveGame(AfterGameOverScene.Title)
            );
            if (GameOverPopupClient.Instance.IsOpen)
                StateChange(BattleState.GameOverFadeIn); // else the game is left already
        });
        stateMachine.Add(BattleState.GameOverFadeIn, () =>
        {
            FadeManager.Instance!.FadeInFinishedCallback = () => StateChange(BattleState.GameOverPopup);
            FadeManager.Instance.FadeIn(loseFadeTime);
        });
        stateMachine.Add(BattleState.GameOverPopup, null, GameOverPopupClient.Instance.UpdateController);
        stateMachine.Add(BattleState.GameOverEnd, () => FadeOut(loseFadeTime, () => EndGame().Forget()));
        stateMachine.Add(BattleState.RestartBattleWait, null, () =>
        {
            if (IsQuiet())
                StateChange(BattleState.RestartBattle);
        });
        stateMachine.Add(BattleState.RestartBattle, () => Run(Restart()));
    }

    void StartLoseWait()
    {
        BattleUtility.SetCommandMessageAtKey("BATTLE_RESULT_ANNIHILATION");
        BattleUIManager.SetActiveCommadnMessage(true);
        AudioManager.Instance?.Suspend(BgmChannel.Primary, loseMusicTime);
        AudioManager.Instance?.Stop(BgmChannel.Secondary, loseMusicTime);
    }

    /// <summary>
    /// The choice has to be kept, as EndGame reads it only when the fade out of GameOverEnd has
    /// finished.
    /// </summary>
    void LeaveGame(AfterGameOverScene next)
    {
        afterGameOverScene = next;
        StateChange(BattleState.GameOverEnd);
    }

    async Task EndGame()
    {
        StateChange(BattleState.End);
        BattleUIManager.Show(true, null);
        GameOverPopupClient.Instance.Close();
        // For the title nothing more is done. For loading, the latest save is tried, and if
        // GoOnFromLatest yields false the main game is sent to the title after all.
        if (afterGameOverScene != AfterGameOverScene.LoadData)
            return;
        SystemIndicator.Instance?.Show(SystemIndicator.Mode.kCommonLoading);
        if (await SaveSlotManager.Instance.GoOnFromLatest())
            return;
        Scenes.Any<Scene.MainGame>()?.ChangeState(Scene.SubSceneManagerMainGame.State.GotoTitle);
    }

    /// <summary>The same fight from its beginning, without the way into it.</summary>
    IEnumerator<Wait> Restart()
    {
        // Read before Clear, so that the new fight gets the value of the one that is ending.
        bool isBeforeCamera = Battle.useArBackGround;
        Clear();
        Battle.BattleEndJugment.RestartBattle(); // the new one knows what it is
        isBattleStart = false;
        var instances = InstantiateManager.Create(start.Party, start.Ground);
        while (!instances.UpdateLoad())
            yield return Wait.Frame;
        StartBattle(instances, isArBattle, isBeforeCamera, 0);
        // Only time spent in CreateObj counts. At 0.125 s a frame the sum is 0.375 on the third
        // such frame, the first above 0.3, and isBattleStart lets the fight go on.
        for (float waited = 0; State != BattleState.InBattle; )
        {
            yield return Wait.Frame;
            if (State == BattleState.CreateObj && (waited += Clock.Delta) > restartWaitTime)
                isBattleStart = true;
        }
        StateChange(BattleState.PreeMptiveMes);
        var data = UserDataManager.Instance;
        // Gil is put back as a difference: with 500 at the start and 350 now, 150 is added; with
        // 800 now, the sum added is -300.
        new OwnedItemClient().AddGil(start.Gil - data.OwendGil);
        data.PlayTime = start.PlayTime;
        if (TimerInstanceManager.Instance.GrobalTimer is { IsDisplayUI: true })
            TimerInstanceManager.Instance.SetGrobalTimerElapsedSeconds(start.TimerSeconds);
        if (
            Array.Find(Misc.MiscAssetDescAccessor.Desc?.restart_battle_bgm_pitch ?? [], e => e.monster_party_id == start.Party) is { } pitch
        )
            AudioManager.Instance?.Pitch(pitch.channel == 0 ? BgmChannel.Primary : BgmChannel.Secondary, pitch.pitch, pitch.duration);
    }
}
