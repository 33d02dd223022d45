using System.Fade;
using System.Input;
using Engine;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Defaine.User;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Map;
using Vorn.Message;
using Vorn.Systems.Indicator;
using Vorn.UI;
using static Vorn.Systems.CommonConstants;
using State = Vorn.Scene.SubSceneManagerMainGame.State;
using TableId = Vorn.Scene.SubSceneManagerMainGame.TableId;

namespace Vorn.Scene;

/// <summary>What the field asks of the main game.</summary>
public interface IMainGameScene
{
    EventProcedure? GetEventProcedureHandle();
    bool LoadingIsAlmostDone();
}

/// <summary>The scene in which the game is played: it loads its parts, drives them frame by frame, and leads back to the title.</summary>
public sealed partial class MainGame : MainSceneBase, ISceneParentAccessor, IMainGameScene
{
    const float kLoadProgressCheckPoint = .8f;

    /// <summary>New games begin with this fight, for whoever works on battles: a monster party, and its ground if it is another one ("12:3").</summary>
    public static string? FirstFight { get; set; }

    /// <summary>Water and lights stand still behind these.</summary>
    static readonly State[] s_freeze_shader_states = [State.ChangeName, State.GpsMenu, State.ExpandMinimap, State.Menu, State.FieldHelp];

    EventProcedure? eventProcedure;
    int initCompleteFlag;
    readonly ProgressMonitor loadProgress = new();
    bool skipTimerUpdate;

    /// <summary>The first map is on the screen.</summary>
    public bool FieldReady { get; set; }

    /// <summary>Every part is loaded and set up.</summary>
    public bool SubScenesReady { get; private set; }

    protected override int Rank => Ranks.MainScene;

    static SubSceneManagerMainGame? Parts => SceneManager.Instance.GetCurrentSubSceneManager() as SubSceneManagerMainGame;

    public override void CreateInstance()
    {
        Session.BeginGame();
        initCompleteFlag = 0;
        residentMultiTask = new(TaskRunType.DynamicParallel);
        eventProcedure = new();
        eventProcedure.Init(this);
        ApplyOptions();
        CommonCamera.Instance!.ShowOnly(
            CommonCamera.CameraType.FieldMain,
            CommonCamera.CameraType.UI,
            CommonCamera.CameraType.FadeEffect,
            CommonCamera.CameraType.FieldTileMap,
            CommonCamera.CameraType.ScreenEffectRT
        );
        SubScenesReady = false;
        var loading = new TaskMachine(TaskRunType.Sequential);
        foreach (
            var step in (ReadOnlySpan<IEnumerator<Tick>>)
                [LoadFirstSubScenes(), LateLoadSubScenes(), DeactivateHiddenSubScenes(), FinishSetupSubScenes()]
        )
            loading.AddTask(TaskManager.CreateTask(step));
        residentMultiTask.RequestTask(TaskManager.CreateTask(loading));
    }

    /// <summary>What the player has chosen for this game takes effect.</summary>
    public static void ApplyOptions()
    {
        var config = UserDataManager.Instance.Config;
        AudioManager.SetUpVolume();
        SystemConfig.Instance.ReequipMode = (ReequipMode)config.ReequipIndex;
        PostProcessLite.SetFakeCRT(config.AnalogModeIndex != 0);
        if (MessageWindowManager.IsAvailable)
            MessageWindowManager.Instance!.messageSpeed = MessageWindowManager.SetDefaultSpeed();
    }

    IEnumerable<int> LoadSubScene(TableId table)
    {
        Parts?.LoadSubScene((int)table);
        yield return 0;
        while (Parts?.CheckResourceLoadCompleted() == true)
            yield return 0;
        Parts?.AdditiveActiveScene();
        Parts?.RegisterStateProcess();
        yield return 0;
    }

    /// <summary>The field, which then looks for its map.</summary>
    IEnumerator<Tick> LoadFirstSubScenes()
    {
        foreach (var _ in LoadSubScene(TableId.FirstLoad))
            yield return Tick.Next;
        while (!SubSceneManagerMainGame.CheckFirstLoadSceneCompleted(initCompleteFlag))
            yield return Tick.Next;
        loadProgress.Start();
        ChangeState(State.ChangeMap);
    }

    /// <summary>Everything else, one by one, once the first map is there.</summary>
    IEnumerator<Tick> LateLoadSubScenes()
    {
        while (!FieldReady)
            yield return Tick.Next;
        for (var table = TableId.FirstLoad + 1; table < TableId.LoadFinish; table++)
        {
            foreach (var _ in LoadSubScene(table))
                yield return Tick.Next;
            if ((float)table / (float)TableId.LoadFinish > kLoadProgressCheckPoint)
                loadProgress.AlmostDone();
        }
    }

    IEnumerator<Tick> DeactivateHiddenSubScenes()
    {
        while (!CheckInitCompleted())
            yield return Tick.Next;
        Parts?.SetSubSceneActivation();
    }

    IEnumerator<Tick> FinishSetupSubScenes()
    {
        yield return Tick.Next;
        SubScenesReady = true;
        Integrator.Instance?.ChangeMapReady = true;
        SystemIndicator.Instance?.Hide();
        if (!FadeManager.Instance!.IsStateFadeOut())
            yield break;
        FadeManager.Instance.FadeIn(SceneFadeinTimeInChangeMap);
        while (!FadeManager.Instance.IsStateFadeIn())
            yield return Tick.Next;
        if (FirstFight is not { } fight)
            yield break;
        while (CurrentState() != State.Player || !IsPlayable(State.Player))
            yield return Tick.Next;
        BeginFirstFight(fight);
    }

    /// <param name="fight">The number of a monster party; after a colon that of the ground, if it is not the one of the place.</param>
    void BeginFirstFight(string fight)
    {
        string[] parts = fight.Split(':');
        _ = int.TryParse(parts[0], out int party);
        int ground = 0;
        if (parts.Length == 2)
            _ = int.TryParse(parts[1], out ground);
        if (MasterManager.GetData<MonsterParty>(party) is { } monsters)
            eventProcedure?.EventEncount(monsters, true, ground, 0, 0);
        else
            Log.Error($"There is no monster party {parts[0]}");
    }

    public void RequestTask(ITask task) => residentMultiTask?.RequestTask(task);

    public EventProcedure? GetEventProcedureHandle() => eventProcedure;

    public bool LoadingIsAlmostDone() => loadProgress.IsAlmostDone;

    /// <summary>A part has finished its own set-up.</summary>
    public void InitCompleted(string sceneName) => initCompleteFlag = Parts?.SetSceneFlag(initCompleteFlag, sceneName, true) ?? 0;

    public bool CheckInitCompleted() => Parts?.CheckSceneFlagAllTrue(initCompleteFlag) == true;

    /// <summary>The one way to another state. The arguments are for its parts.</summary>
    public void ChangeState(State state, Arguments? arguments = null)
    {
        SetArguments(arguments);
        Parts?.ChangeState(state);
        if (state == State.GotoTitle)
            GotoTitle();
    }

    public State CurrentState() => Parts?.GetCurrentState() ?? State.Init;

    public State PreviousState() => Parts?.GetPreviousState() ?? State.Init;

    public bool IsPlayable(State state) => Parts?.IsPlayable(state) != false;

    protected override void OnUpdate()
    {
        if (GamepadPopupManager.IsAvailable && GamepadPopupManager.Instance!.isExecutingRestart)
            return;
        try
        {
            residentMultiTask?.UpdateProcess();
        }
        catch (Exception e) when (!SubScenesReady)
        {
            GiveUp(e);
            return;
        }
        Parts?.UpdateController();
        eventProcedure?.UpdateController();
        if (!skipTimerUpdate)
            UserDataManager.Instance.Update();
        skipTimerUpdate = false;
    }

    /// <summary>A part that can't be made would keep the player before a dark screen: he reads why, and is led back to the title.</summary>
    void GiveUp(Exception e)
    {
        string why = $"The game is incomplete. {e.Message}\n{Log.LastError}";
        Log.Error($"{e}");
        residentMultiTask?.Destroy();
        residentMultiTask = new(TaskRunType.DynamicParallel);
        SystemIndicator.Instance?.Hide();
        if (Scenes.Any<FieldMap>() is { } field)
            field.ShowTrouble(why);
        else
            Window.Fail(why);
    }

    // The long frame after an interruption is no time of play.
    protected override void OnPause(bool paused) => skipTimerUpdate = true;

    protected override void OnFocus(bool focused) => skipTimerUpdate = true;

    protected override void OnLateUpdate()
    {
        if (!s_freeze_shader_states.Contains(CurrentState()))
            Shader.Time = (Shader.Time ?? 0) + Clock.Delta;
    }

    void GotoTitle()
    {
        if (FadeManager.Instance!.IsFadeFinish())
            FadeManager.Instance.FadeOut(.5f); // mostly the caller has done so
        StopSounds();
        GotoSceneTask().Forget();
    }

    internal static void StopSounds() =>
        AudioManager.Bind(audio =>
        {
            foreach (var channel in (ReadOnlySpan<BgmChannel>)[BgmChannel.Primary, BgmChannel.Secondary])
                audio.Stop(channel, AudioFadeoutTimeInGotoTitle);
            foreach (var channel in (ReadOnlySpan<EnvSeChannel>)[EnvSeChannel.Primary, EnvSeChannel.Secondary])
                audio.Stop(channel, AudioFadeoutTimeInGotoTitle);
        });

    /// <summary>No routine of this component, which goes on the way.</summary>
    static async Task GotoSceneTask()
    {
        await Wait.Until(() => FadeManager.Instance!.IsStateFadeOut());
        ClearPicture();
        var music = SystemConfig.Instance.BgmType;
        SystemConfigManager.Instance.ResetSettingsData();
        KeyConfigSetting.Apply();
        AudioManager.SetUpVolume();
        if (SystemConfig.Instance.BgmType != music)
            ForgetMusic();
        await SceneTitle.Open();
        ClearAllAssets();
    }

    /// <summary>The other version of it is loaded when it is played.</summary>
    static void ForgetMusic() => AudioManager.Bind(audio => audio.RemoveBgmAssetInstance());

    /// <summary>The game's picture as it is before a game.</summary>
    internal static void ClearPicture()
    {
        CommonCamera.Instance!.CameraBirdView.Node.Active = false;
        PostProcessLite.SetFakeCRT(false);
        FrontRenderTarget.ResetMainGameTarget();
        FrontRenderTarget.PopMainGameArea();
        MenuManager.Instance.DeleteMenuBackground();
        MenuManager.Instance.ResetMenuTransitionState();
        PostProcessLite.SetOverlayAlpha(1);
        PostProcessLite.SetMainGameBlur(0);
        PostProcessLite.SetMainGameFilterColor(Color.Clear);
    }

    internal static void ClearAllAssets()
    {
        foreach (var map in MasterManager.GetList<Data.Master.Map>())
            Clear(map.AssetName);
        foreach (var mapObject in MasterManager.GetList<Mapobject>())
            Clear(mapObject.AssetName);
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);

        static void Clear(string group)
        {
            if (ResourceManager.Instance is { } resources && resources.IsAssetGroup(group) && resources.CheckGroupLoadAssetCompleted(group))
                resources.DestroyGroupAsset(group);
        }
    }

    public override void DestroyInstance()
    {
        base.DestroyInstance();
        residentMultiTask?.Destroy();
        residentMultiTask = null;
        eventProcedure?.Destroy();
        eventProcedure = null;
        Shader.Time = null;
        Integrator.Bind(i =>
        {
            i.CancelReservedScript();
            i.MessageReady = false;
        });
    }
}
