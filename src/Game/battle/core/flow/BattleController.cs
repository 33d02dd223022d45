/*
 * Drives a battle through a state machine, from loading to its end. CreateInstance sets up the
 * states and the first BattlePlugManager; StartBattle with arguments then fills that manager and
 * enters Init, and UpdateBattle does one frame of work. A frame handles pause and speed, runs the
 * present state, then brings units and status up to date, where the end of the battle is judged.
 * Play hands a judged result to ResultStateMove, which picks the closing state. Exit keeps the
 * result and clears up, which puts a fresh BattlePlugManager in place for the next battle.
 */
using System.Input;
using Engine;
using Vorn.Battle.Effect;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Defaine.Audio;
using Vorn.Defaine.Master;
using Vorn.InGame.Effects;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Systems;
using Vorn.Systems.Camera;
using Vorn.UI;
using ResultType = Vorn.Battle.BattleEndJugment.ResultType;

namespace Vorn.Battle;

/// <summary>Runs one battle after the other: it is handed a loaded party of monsters, and tells at the end how the fight went.</summary>
public sealed partial class BattleController : Component, IBattleEncountAccessor
{
    public enum BattleState
    {
        None,
        Init,
        CreateObj,
        InBattle,
        PreeMptiveMes,
        Play,
        Event,
        WinWait,
        WinResult,
        LoseWait,
        LoseResult,
        Escape,
        ForcedOnSave,
        WinFadeOut,
        LoseFadeOut,
        EscapeFadeOut,
        PrepareGameOver,
        GameOverFadeIn,
        GameOverPopup,
        GameOverEnd,
        End,
        RestartBattleWait,
        RestartBattle,
    }

    public enum AfterGameOverScene
    {
        None,
        LoadData,
        Title,
    }

    /// <summary>How much faster a fight goes that plays by itself, and one that the party leaves.</summary>
    const float autoSpeed = 1.5f,
        flightSpeed = 3;

    /// <summary>
    /// StateChange tells the UI whether the new state is listed here. A state added to the enum
    /// counts as one that can be paused until it is entered here too.
    /// </summary>
    static readonly BattleState[] NoPauseArray =
    [
        BattleState.None,
        BattleState.Init,
        BattleState.CreateObj,
        BattleState.WinResult,
        BattleState.LoseWait,
        BattleState.LoseResult,
        BattleState.Escape,
        BattleState.WinFadeOut,
        BattleState.LoseFadeOut,
        BattleState.End,
    ];

    readonly StateMachine<BattleState> stateMachine = new();
    readonly BattlePlayController battlePlayController = new();

    /// <summary>Seconds in the present state.</summary>
    float nowTime;

    /// <summary>The way into the battle shows its ground.</summary>
    bool isBattleStart;
    bool isArBattle;
    /// <summary>
    /// The enemies that could be targeted at the last view update, kept so that Reachable can hand
    /// out the same array again.
    /// </summary>
    BattleEnemyData[] reachable = [];

    partial EffectController effectController { get; set; }

    /// <summary>Everybody stands below it; turned round when the enemies come from behind.</summary>
    partial Node entityTransform { get; set; }
    partial Node playerPartyTransform { get; set; }
    partial Node enemyPartyTransform { get; set; }

    public AfterGameOverScene afterGameOverScene { get; private set; }

    static readonly Kept<ResultType> keptPrevBattleEndType = new(static () => ResultType.None, endsWithGame: true);

    /// <summary>For scenes that follow a fight.</summary>
    public static ResultType PrevBattleEndType
    {
        get => keptPrevBattleEndType.Value;
        private set => keptPrevBattleEndType.Value = value;
    }

    /// <summary>
    /// Read anew at each use, because Clear replaces the instance; a copy held beyond that would
    /// still point to the finished battle.
    /// </summary>
    static BattlePlugManager Battle => BattlePlugManager.Instance;

    /// <summary>Once for the scene.</summary>
    public void CreateInstance()
    {
        effectController.Init();
        // Needed only once, since BattlePlugManager.Clear passes the same effect controller and
        // nodes on to each successor.
        BattlePlugManager.Renew(effectController, playerPartyTransform, enemyPartyTransform);
        stateMachine.Add(BattleState.None);
        stateMachine.Add(BattleState.Init, StartInit, () => StateChange(BattleState.CreateObj));
        // Waits here until StartInBattleAnim sets isBattleStart, while the effect rehearsal goes
        // on.
        stateMachine.Add(BattleState.CreateObj, StartCreateObj, () =>
        {
            EffectRehearsal.GoOn(effectController.Node);
            if (isBattleStart)
                StateChange(BattleState.InBattle);
        });
        stateMachine.Add(BattleState.InBattle, StartInBattle, () => EffectRehearsal.GoOn(effectController.Node));
        stateMachine.Add(BattleState.PreeMptiveMes, StartPreeMptiveMes, UpdatePreeMptiveMes);
        stateMachine.Add(BattleState.Play, StartPlay, UpdatePlay);
        AddEndStates();
        stateMachine.Add(BattleState.End);
    }

    public void StartBattle(InstantiateManager instances, bool isArBattle, bool useArBackGround, int colosseumBetItemId)
    {
        var (config, mine) = (SystemConfig.Instance, UserDataManager.Instance.Config);
        // The speed goes to the manager and is gone with it after the battle, while the mode is
        // written to the shared SystemConfig and outlasts it.
        if (config.BattleType == BattleType.ATB)
        {
            Battle.SetATBSpeed(BattleUtility.GetBattleSpeedByConfigValue(mine.BattleSpeed));
            config.ATBBattleType = BattleUtility.GetBattleModeByConfigValue(
                config.IsTouchGamepadEnabled ? mine.BattleModeIndex : mine.BattleModeButton
            );
        }
        Battle.Start(instances, isArBattle, useArBackGround);
        // Zero means that nothing was bet. ResultStateMove settles any other value.
        Battle.ColosseumBetItemId = colosseumBetItemId;
        (isBattleStart, this.isArBattle) = (false, isArBattle);
        // Init is the one state that StateChange lets through after a finished battle.
        // isBattleStart has to be false by now, or a value left from the last battle would carry
        // CreateObj straight on.
        StateChange(BattleState.Init);
        Battle.ElapsedTimeReset();
    }

    /// <summary>The only way from state to state. A battle that was left hears nobody any more.</summary>
    public void StateChange(BattleState state)
    {
        BattleUIManager.IsLockOffPause(NoPauseArray.Contains(state));
        // Once End has been followed by None, a late call for Play, say, is dropped, and only Init
        // opens the next battle.
        if (stateMachine is { Current: BattleState.None, Previous: BattleState.End } && state != BattleState.Init)
            return;
        stateMachine.Change(state);
    }

    /// <summary>Once a frame until the battle has ended.</summary>
    public void UpdateBattle()
    {
        if (GamepadPopupManager.IsAvailable && GamepadPopupManager.Instance!.IsShowing() || QuitQuestion.Instance is { IsShown: true })
            return;
        // A paused frame ends here, so neither the elapsed time nor the states nor the units move
        // on.
        if (UpdatePause())
            return;
        Battle.EventCommand.SetIsBattlePlay(IsBattlePlay());
        Battle.SetElaptedTime(Clock.Delta, addTime: true);
        DetectionScriptInputClient.Instance.UpdateController();
        stateMachine.Update();
        if (battlePlayController.IsUpdateViewUpdate())
        {
            var enemies = Battle.GetEnemyUnits();
            BattleUIManager.SetData(Battle.GetPlayerUnits(), Reachable(enemies), enemies);
            BattleUIManager.isViewUpdate = true;
        }
        // Runs after the state machine, so a result judged in here is first seen by UpdatePlay in
        // the next frame.
        UpdateEntities();
    }

    /// <summary>The same array until it is others who can be meant.</summary>
    BattleEnemyData[] Reachable(BattleEnemyData[] enemies)
    {
        // Compares without allocating: each enemy that can be targeted must match the kept array
        // at the same place. If [A, B] was kept and A drops out, B meets A at place 0 and the
        // array is rebuilt as [B].
        int count = 0;
        bool isSame = true;
        foreach (var enemy in enemies)
            if (!BattleUtility.IsNotTargeting(enemy))
                isSame &= count < reachable.Length && reachable[count++] == enemy;
        // The length check catches losses at the end: with [A, B] kept and only A left, all
        // comparisons hold, but count is 1 and not 2.
        if (!isSame || count != reachable.Length)
            reachable = Array.FindAll(enemies, static e => !BattleUtility.IsNotTargeting(e));
        return reachable;
    }

    /// <summary>True while the player has stopped the battle.</summary>
    static bool UpdatePause()
    {
        // The clock's scale doubles as the memory of the last frame, as it is set to 0 below while
        // paused. Sounds are therefore suspended and resumed only when the pause begins or ends.
        bool isPaused = BattleUIManager.IsPause() || BattleUIManager.IsSpecialHelpPause(),
            wasPaused = Clock.Scale == 0;
        if (isPaused && !wasPaused)
        {
            AudioManager.Instance?.SuspendAll();
            AudioManager.Instance?.PlaySe(SystemSeDefine.ChoiceId);
        }
        else if (!isPaused && wasPaused)
        {
            // The flag counts for one resume and goes back to true, so whoever wants the cancel
            // sound must set it to false each time.
            AudioManager.Instance?.PlaySe(BattleUIManager.isPlayActionSeByUnpouse ? SystemSeDefine.ChoiceId : SystemSeDefine.CancelId);
            BattleUIManager.isPlayActionSeByUnpouse = true;
            AudioManager.Instance?.ResumeAll();
        }
        // Fleeing goes before automatic play: with both on and a timeScale of 1, the clock runs at
        // 3 and not at 1.5.
        float speed =
            BattleUIManager.IsEscape() ? flightSpeed
            : BattleUIManager.IsAuto() ? autoSpeed
            : 1;
        Clock.Scale = isPaused ? 0 : Battle.BattleOption.timeScale * speed;
        return isPaused;
    }

    void UpdateEntities()
    {
        bool isTurned = Battle.InstantiateManager?.GetMonsterParty()?.Id == Rows.MonsterParty.turned_party;
        foreach (var unit in Battle.GetUnits())
        {
            if (unit.BattleUnitDataInfo.BattleSpriteEntity is not { } entity)
                continue;
            if (unit is BattleEnemyData)
                entity.isBack = isTurned;
            entity.UpdateEntity();
        }
        // While the battle is still being set up only the sprites are updated; status, judgment
        // and event commands begin with InBattle.
        if (stateMachine.Current is BattleState.None or BattleState.Init or BattleState.CreateObj)
            return;
        battlePlayController.UpdateStatusInPlayController();
        FireLight.Update(Battle.GetPlayerUnits(), Battle.GetEnemyUnits());
        effectController.BattleBackgroundController?.UpdateBackground();
        Battle.BattleConditionController.EntityUpdate();
        Battle.InstantiateManager?.UpdateLoad();
        Battle.EventCommand.Update();
    }

    void StartPlay()
    {
        // After a restart the old result must be taken back, or UpdatePlay would take it for a new
        // one and leave Play again at once.
        if (!Battle.BattleEndJugment.IsTargetResultType(ResultType.Restart))
            return;
        Battle.BattleEndJugment.DefaultBattle();
        // The scene that stopped the first fight does not come again.
        if (Battle is { BattleProgress.isEnabled: false, BattleActExection.isEnabled: false })
            Battle.BattleProgress.isEnabled = Battle.BattleActExection.isEnabled = true;
    }

    void UpdatePlay()
    {
        if (!BattlePlayController.IsBattleResult())
        {
            battlePlayController.BattleMainUpdate();
            return;
        }
        // The result is already fixed, so marking those who withdrew as fallen can't change it any
        // more.
        BattlePlayController.CheckInBattleResultProcess();
        ResultStateMove();
    }

    void ResultStateMove()
    {
        nowTime = 0;
        BattleUIManager.ForceExit();
        Integrator.Instance?.Purge();
        // With this flag the judgment turns a win, a loss or an escape into Forced, so a fallen
        // party goes to WinFadeOut below and not to LoseWait.
        if (Battle.IsMatchBattleFlagTypes(BattleFlagType.LoseEvent))
        {
            if (!Battle.IsMatchBattleFlagTypes(BattleFlagType.NoExp))
                Battle.FixedStatusInfo.SaveCharacterEquipment();
            new OwnedItemClient().FiexedEquipCount();
        }
        var result = GetBattleJugment();
        // Asks whether the enemies are out and not which result was judged, so a Forced end can
        // still win the bet.
        if (Battle.ColosseumBetItemId is not 0 and var bet)
            ColosseumWindowClient.Settle(bet, hasWon: BattleEndJugment.AreOut(Battle.GetEnemyUnits()));
        if (isArBattle)
        {
            BattleUIManager.SetButtonInteractable(false);
            BattleUIManager.BattleFinishAction();
        }
        BattleState? next = result switch
        {
            ResultType.Win => BattleState.WinWait,
            ResultType.Lose => BattleState.LoseWait,
            ResultType.Escape => BattleState.Escape,
            ResultType.Forced => BattleState.WinFadeOut,
            ResultType.Restart => BattleState.RestartBattleWait,
            ResultType.ForcedOnSave => BattleState.ForcedOnSave,
            _ => null,
        };
        if (next is { } state)
            StateChange(state);
    }

    /// <summary>Leaves a battle, wherever it is.</summary>
    public void Exit(bool assetUnload)
    {
        // Must be read before Clear, whose new manager starts with the result None.
        PrevBattleEndType = GetBattleJugment();
        StateChange(BattleState.None);
        // Held for the same reason: after Clear, Battle is a manager without instances. The assets
        // go last, when the objects in the scene have been destroyed.
        var instances = Battle.InstantiateManager;
        Clear();
        if (assetUnload)
            instances?.UnloadAllAssets();
    }

    void Clear()
    {
        // The battle may have left the clock at 0, 1.5 or 3, which would go on in the scene that
        // follows.
        Clock.Scale = 1;
        Integrator.Bind(static scripts => scripts.Purge());
        BattleUIManager.ForceExit();
        BattleUIManager.SetActiveCommadnMessage(false);
        AudioManager.Bind(audio =>
        {
            if (Battle.IsMatchBattleFlagTypes(BattleFlagType.StopFieldBGM))
                audio.Stop(BgmChannel.Primary);
            audio.Stop(BgmChannel.Secondary);
        });
        Shaker.Bind(shaker => shaker.Clear());
        // From here on Battle means the next battle's manager, with no flags, units or result, so
        // whatever needs this battle's data has to come earlier.
        Battle.Clear();
        DamageAggregater.Instance.Clear();
        BattleActLog.Clear();
    }

    /// <summary>
    /// Clears up when the scene goes in the middle of a battle. In None there is nothing to clear,
    /// and PrevBattleEndType is left as it was.
    /// </summary>
    protected override void OnTeardown()
    {
        if (IsBattleEnabled())
            Clear();
    }

    public BattleState State => stateMachine.Current;

    /// <summary>The picture of the map still lies over everything, even over questions.</summary>
    public bool IsCovered => stateMachine.Current is BattleState.Init or BattleState.CreateObj;

    /// <summary>
    /// Still true in End; it turns false only when Exit goes to None.
    /// </summary>
    public bool IsBattleEnabled() => stateMachine.Current != BattleState.None;

    public bool IsBattleEnd() => stateMachine.Current == BattleState.End;

    public bool IsBattlePlay() => stateMachine.Current == BattleState.Play;

    public ResultType GetBattleJugment() => Battle.BattleEndJugment.GetEndJugment();

    public void StartInBattleAnim() => isBattleStart = true;

    /// <summary>
    /// A unit without an animation controller counts as idle, and with no units at all the answer
    /// is true.
    /// </summary>
    public bool IsEndInBattle() => Array.TrueForAll(Battle.GetUnits(), u => u.GetAnimStateController()?.IsIdle() != false);

    /// <summary>
    /// The second step of a start: the overload with arguments sets the battle up, this one leads
    /// on to the opening message and needs that to have happened.
    /// </summary>
    public void StartBattle() => StateChange(BattleState.PreeMptiveMes);

    public Node? GetBackGroundObject() => effectController.BattleBackgroundController?.GetSpriteObj();

    public void PlayEntity(UnitType unitType, bool isPlay)
    {
        foreach (var unit in Battle.GetUnits())
            if (BattleUtility.GetUnitType(unit) == unitType)
                unit.BattleUnitDataInfo.BattleSpriteEntity?.isPlay = isPlay;
    }

    static void SetCameraOffset(float x, float y)
    {
        // Keeps the camera's depth and moves it only sideways and up or down; without a battle
        // camera nothing happens.
        if (CommonCamera.Instance?.CameraBattle.Node is { } camera)
            camera.WorldPlace = new(x, y, camera.WorldPlace.Z);
    }
}
