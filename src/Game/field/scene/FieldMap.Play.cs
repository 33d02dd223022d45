/*
 * Runs a small state machine inside the game's Player state. InitPlayer chooses the entry by the
 * arguments: Resume after a battle, ResumeMenu after a menu, otherwise Play, where the keys are
 * switched on. ReadCommands turns keys into commands, and Request executes a UiCommand or leaves
 * it in uiRemoteControl until the step is over. The menu goes through WaitMoveCompanion first, so
 * that the companion has stopped before the game changes its state.
 */
using System.Fade;
using Engine;
using Vorn.Battle;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems;
using Vorn.UI;
using Key = System.Input.Key;
using ResultType = Vorn.Battle.BattleEndJugment.ResultType;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Scene;

/// While the player walks: reading keys, and the way into menus and back. Whatever is asked for in the middle of a step waits for its end.
partial class FieldMap
{
    enum PlayerState
    {
        None,
        Resume,
        ResumeMenu,
        Play,
        WaitMoveCompanion,
        GameEndPopup,
    }

    readonly StateMachine<PlayerState> playerStateMachine = new();
    readonly RemoteUiCommand uiRemoteControl = new();

    /// <summary>What a fight has brought is not on the disk yet.</summary>
    bool hasWon;
    Action? companionMoveFinishedCallback;

    // The keys of the field's commands; null for a command that has none now.
    Key keyWorldAction = Key.Action;
    Key? keyOpenMenu = Key.Menu,
        keyTransitionInboard;

    void CreatePlayerStates()
    {
        // None has no handlers, so updating the machine in it does nothing; the field rests here
        // while the game is in another state.
        playerStateMachine.Add(PlayerState.None);
        playerStateMachine.Add(PlayerState.Resume, InitPlayerStateResume);
        playerStateMachine.Add(PlayerState.ResumeMenu, InitiPlayerStateResumeMenu);
        playerStateMachine.Add(PlayerState.Play, InitPlayerStatePlay, UpdatePlayerStatePlay);
        playerStateMachine.Add(PlayerState.WaitMoveCompanion, InitPlayerStateWaitMoveCompanion, UpdatePlayerWaitMoveCompanion);
        playerStateMachine.Add(PlayerState.GameEndPopup, () => inputDevice.SetActive(false), UpdatePlayerStateGameEndPopup);
    }

    /// <summary>
    /// Comes from StateInit at each entry into the Player state. Without arguments both comparisons
    /// are false, as null &gt; 0 is, and Play follows; a value of 0, as
    /// CreateReterunArguments(false) stores it, counts as no return from battle.
    /// </summary>
    void InitPlayer()
    {
        var arguments = GetArguments();
        if (arguments?.GetInt(ArgumentsKeyMapReterunBattle) > 0)
        {
            Camera.FrontRenderTarget.SetFieldTarget(fieldController!.EqualViewType(ViewType.Bird), false);
            // Or-ed, because a later lost fight must not wipe out an earlier win that is still
            // unsaved.
            hasWon |= BattleController.PrevBattleEndType is ResultType.Win or ResultType.ForcedOnSave;
            Interpreter.Integrator.Instance?.TellFight();
            playerStateMachine.Change(PlayerState.Resume);
        }
        else
            playerStateMachine.Change(arguments?.GetInt(ArgumentsKeyMapReturnMenu) > 0 ? PlayerState.ResumeMenu : PlayerState.Play);
    }

    bool MapResumeCompleted()
    {
        playerStateMachine.Change(PlayerState.Play);
        return true;
    }

    /// <summary>
    /// Two sequences are nested here: the outer one waits for the fade-out and hands the branch to
    /// ResumeEvent; the branch fades in and only then changes to Play, which brings the keys back.
    /// </summary>
    void InitPlayerStateResume()
    {
        fieldController!.Party.Player?.ForceStopAnimation();
        Serial.ProviderManager.Instance.MapAction.OnReturnBattle();
        fieldController.ChangeAssetPartyCharacter(true);
        var branch = new TaskMachine(TaskRunType.Sequential);
        branch.AddTasks(TaskManager.CreateTask(StartFadeIn(.2f, false)), TaskManager.CreateTask(MapResumeCompleted));
        Game!.RequestTask(
            InOrder(TaskManager.CreateTask(ResumeFadeoutWait()), TaskManager.CreateTask(fieldController.ResumeEvent(branch, null)))
        );
    }

    IEnumerator<Tick> ResumeFadeoutWait()
    {
        while (!FadeManager.Instance!.IsStateFadeOut())
            yield return Tick.Next;
        // Adds up Clock.Delta to at least .1: with a Delta of .016 it yields 7 times, as .096 is
        // still too little. The music resumes only after that.
        for (float waited = 0; waited < .1f; waited += Clock.Delta)
            yield return Tick.Next;
        FieldMusic.Resume();
    }

    /// <summary>
    /// Each way into Play passes here, so it may run many times for one field. JoinHud therefore
    /// leaves alone what is joined already.
    /// </summary>
    void InitPlayerStatePlay()
    {
        JoinHud();
        inputDevice.SetActive(true);
        fieldController!.InitPlayerStatePlay();
        TellOtherWay();
        if (MapUIManager.Instance.Destination is not { } place)
            return;
        // Forgotten before it is used, so that the next entry into Play does not lead the player
        // there again.
        MapUIManager.Instance.Destination = null;
        fieldController.LeadTo(place);
    }

    /// <summary>On touch screens the pad lies over the field.</summary>
    void JoinHud()
    {
        MapUIManager.Instance.Hud?.TappedBelow ??= inputDevice.Tap;
        if (inputDevice.virtualPad is not null || MapUIManager.Instance.Hud is not { virtualPad: { } pad } hud)
            return;
        inputDevice.virtualPad = pad;
        hud.TapModeChanged = fieldController!.SwitchWalkingController;
        if (fieldController.Party.Player is { } player)
            pad.SetPadAccessor(player);
    }

    void UpdatePlayerStateGameEndPopup()
    {
        if (QuitQuestion.Instance is not { IsOpen: true })
            playerStateMachine.Change(PlayerState.Play);
    }

    /// <summary>
    /// At most one command for each call, and the first branch that fits wins, so the order
    /// matters. A key whose further condition fails goes on to later branches: Key.Action away from
    /// the world map is no world action, but may still bring the hint at the log. The last branch
    /// asks for two keys held, so they need not go down in the same tick.
    /// </summary>
    void ReadCommands()
    {
        if (fieldController!.Boarding.SetOffBelow())
            return;
        // With the airship's keys keyOpenMenu is null and Key.Menu belongs to
        // keyTransitionInboard, so the same key lands in the next branch.
        if (inputDevice.GetKeyDown(keyOpenMenu) && Serial.ProviderManager.Instance.SpcialFlagProvider.CanOpenFieldMenu())
            Request(UiCommand.CreateMenuCommand(ShowMenu));
        else if (inputDevice.GetKeyDown(keyTransitionInboard))
            Request(UiCommand.CreateMenuCommand(InvokeTransitionInboard));
        else if (inputDevice.GetKeyDown(keyWorldAction) && fieldController!.CheckCurrentWorldMap())
            fieldController.Boarding.WorldActionCommand();
        else if (inputDevice.GetKeyDown(Key.Action) && StandsIdlyAtLog())
            MapUIManager.Instance.Hud?.Tell("FIELD_SIGN_LOG");
        else if (inputDevice.GetKeyDown(Key.Shortcut))
            Request(
                fieldController!.CheckCurrentWorldMap()
                    ? UiGpsCommand.CreateCommand(ShowGpsMenu, false)
                    : UiCommand.CreateMinimapCommand(ShowExpandMinimap)
            );
        else if (inputDevice.GetKeyDown(Key.Start))
            MapUIManager.Instance.Hud?.SwitchMap();
        else if (inputDevice.GetKeyDown(Key.StickR))
            MapUIManager.Instance.Hud?.SwitchEncounters();
        else if (inputDevice.GetKeyDown(Key.StickL) && !fieldController!.CheckCurrentWorldMap())
            MapUIManager.Instance.Hud?.SwitchDash();
        else if (inputDevice.GetKeyDown(Key.PageDown))
            Request(UiCommand.CreateMenuCommand(InvokeShowHelpMenu));
        else if (
            inputDevice.GetKey(Key.Cancel)
            && inputDevice.GetKey(Key.PageUp)
            && Serial.ProviderManager.Instance.SystemConfigData.UseGpsMagicAction()
        )
            Request(UiGpsCommand.CreateCommand(ShowGpsMenu, true));
    }

    /// <summary>
    /// With a target in reach no hint is given, even on a save point.
    /// </summary>
    bool StandsIdlyAtLog() =>
        FieldMapProvisionInformation.Instance.IsSavePoint() && fieldController!.Entities.Targets.InteractiveTargetEntity is null;

    /// <summary>Whoever flies needs the action key for flying, and finds the menu in the vehicle.</summary>
    void ChangeKeyCommand(MapInputFormat format) =>
        (keyWorldAction, keyOpenMenu, keyTransitionInboard) = format switch
        {
            MapInputFormat.AirShip => (Key.Cancel, null, Key.Menu),
            _ => (Key.Action, (Key?)Key.Menu, (Key?)null),
        };

    void OnSwitchPlayerController(FieldPlayerController controller)
    {
        if (SystemConfig.Instance.IsTouchGamepadEnabled)
            ChangeKeyCommand(controller.InputFormat);
    }

    /// <summary>What there is inside the vehicle. One without an inside has the menu there, or else nobody could save in the air.</summary>
    void InvokeTransitionInboard()
    {
        // All three must hold: the Player state, a vehicle, and a script number above 0 in its
        // master record. A TransitionInboard of 0 goes on to the menu, and the flag is asked for
        // here because ReadCommands does not ask it for this key.
        if (
            Game?.CurrentState() == State.Player
            && fieldController!.Vehicles.Current is { } vehicle
            && Data.Master.MasterManager.GetData<Data.Master.Transportation>(vehicle.id) is { TransitionInboard: > 0 and var script }
        )
            eventProcedure!.EventTransportationRunOtherScript(vehicle.MapObject?.Property as PropertyTransportation, script);
        else if (Serial.ProviderManager.Instance.SpcialFlagProvider.CanOpenFieldMenu())
            ShowMenu();
    }

    /// <summary>Now, or at the end of the step; a later wish takes the place of an earlier one.</summary>
    void Request(UiCommand command)
    {
        if (fieldController!.GetPlayerEntity() is { IsMoving: true })
            uiRemoteControl.Request(command);
        else
            command.Execute();
    }

    /// <summary>
    /// SetUp hangs this on Steps.Finished. A cancelled step throws the waiting command away, so
    /// that it cannot come up at the end of some later step; otherwise the answer is the reverse of
    /// what Excute returns.
    /// </summary>
    bool ExecuteUiOperationAfterMovingFinished(bool isCancel)
    {
        if (!isCancel)
            return !uiRemoteControl.Excute();
        uiRemoteControl.Clear();
        return false;
    }

    /// <summary>
    /// The state is asked here, since the field controller also gets this method as its
    /// ShowMenuAction. The change to Menu stands in a callback and happens only when the companion
    /// has stopped.
    /// </summary>
    void ShowMenu()
    {
        if (Game?.CurrentState() == State.Player)
            StartWaitMoveCompanion(() =>
            {
                fieldController?.SetupCurrentInvalidContent();
                Game.ChangeState(State.Menu);
            });
    }

    void InvokeShowHelpMenu()
    {
        if (Game?.CurrentState() == State.Player)
            Game.ChangeState(State.FieldHelp);
    }

    /// <summary>At the end of a scene: how to play, without the pause before it.</summary>
    void ShowLessons()
    {
        var arguments = new Arguments();
        arguments.SetInt(SecondMenu.ArgumentParamHelpOnly, 1);
        if (Game?.CurrentState() == State.Player)
            Game.ChangeState(State.FieldHelp, arguments);
    }

    void ShowGpsMenu(bool useMagic, bool useCommand)
    {
        var now = Game?.CurrentState();
        // && binds before ||: with useMagic any state but GpsMenu will do, without it only Player.
        // From an event, for example, true goes on and false returns.
        if (now == State.GpsMenu || !useMagic && now != State.Player)
            return;
        if (!Serial.ProviderManager.Instance.SpcialFlagProvider.IsUsableMapCommand())
            return;
        if (useCommand)
            MenuSound.Play(SystemSeDefine.ChoiceId);
        Game?.ChangeState(State.GpsMenu, SecondMenu.CreateGpsMenuArugments(useMagic, useCommand, AreaIdOfMenus));
    }

    /// <summary>0 for the world.</summary>
    int AreaIdOfMenus => fieldController?.Ground.Map is { IsAreaTypeWorld: false } map ? map.GetAreaId() : 0;

    void ShowExpandMinimap()
    {
        if (Game?.CurrentState() != State.Player)
            return;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        fieldController!.Minimap.TakeWholeMap();
        Game.ChangeState(State.ExpandMinimap, SecondMenu.CreateMinimapArguments(AreaIdOfMenus));
    }

    /// <summary>
    /// A second call before the wait is over replaces the first callback, which is then not run.
    /// </summary>
    void StartWaitMoveCompanion(Action? callback)
    {
        companionMoveFinishedCallback = callback;
        playerStateMachine.Change(PlayerState.WaitMoveCompanion);
    }

    void InitPlayerStateWaitMoveCompanion()
    {
        inputDevice.SetActive(false);
        fieldController!.GetCompanionEntity()?.ResumeMove();
    }

    /// <summary>Only the companion moves.</summary>
    void UpdatePlayerWaitMoveCompanion()
    {
        TimerInstanceManager.Instance.UpdateTimer(State.Player);
        fieldController!.UpdateNonPlayerController<FieldNonPlayerCompanionController>();
        fieldController.GetCompanionEntity()?.UpdateEntity();
        if (fieldController.IsMovingCompanion)
            return;
        // State and callback are cleared before the call, because the callback may change the
        // game's state or begin another wait, and clearing afterwards would wipe that out.
        playerStateMachine.Change(PlayerState.None);
        var finished = companionMoveFinishedCallback;
        companionMoveFinishedCallback = null;
        finished?.Invoke();
    }
}
