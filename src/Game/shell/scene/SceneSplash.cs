/*
 * Loads what the title needs while the logos run, and changes the scene when both are done.
 * CreateInstance starts three jobs side by side: Guard around Load, CreateSplashScreen for the
 * logos, and GotoSceneTask, which requests the next scene. They meet in the flags: OnUpdate waits
 * for loadFinished, animFinished and the scene manager. FadeoutFinished then makes the change,
 * either directly or as the callback of a fade to black.
 */
using System.Fade;
using System.Input;
using Engine;
using Misc;
using Vorn.Battle;
using Vorn.Camera;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Management.Cloud;
using Vorn.Map;
using Vorn.Systems.Indicator;
using Vorn.Systems.Network;
using Vorn.UI;

namespace Vorn.Scene;

/// <summary>Shows the logos while everything that the title needs is loaded, then brings the title in.</summary>
public sealed partial class SceneSplash : MainSceneBase
{
    /// <summary>What the title and its demo show at once.</summary>
    static readonly string[] s_pictures = ["pictures/ui", "pictures/title", "pictures/demo"];

    /// <summary>
    /// The texts and the logos can be ready in either order, and the later one calls ShowTexts:
    /// Load if the controller is there already, CreateSplashScreen if messageIsReady was set
    /// before. EnableSkip follows loadFinished in the same way.
    /// </summary>
    bool messageIsReady,
        loadFinished,
        animFinished,
        splashFinished;

    partial Node parent { get; set; }
    partial SplashController? splashContent { get; set; }

    public override void CreateInstance()
    {
        SystemConfigManager.Instance.Initialize();
        CloudSaveClient.Mend();
        PictureBookSaveManager.Instance.Initialize();
        AchievementManager.Instance.Initialize();
        KeyConfigSetting.Begin();
        PostProcessLite.SetFakeCRT(false);
        PostProcessLite.SetBrightness(SystemConfig.Instance.Brightness);
        uiCanvas?.Camera = CommonCamera.Instance!.CameraUI;
        CommonCamera.Instance!.ShowOnly(CommonCamera.CameraType.UI, CommonCamera.CameraType.FadeEffect);
        Guard().Forget();
        Run(CreateSplashScreen());
        Run(GotoSceneTask());
    }

    /// <summary>Without what is loaded here there is no game, so a failure ends it.</summary>
    async Task Guard()
    {
        // CreateInstance does not await this task, so a failure has to be reported here.
        // loadFinished then stays false, and OnUpdate does not change the scene.
        try
        {
            await Load();
        }
        catch (Exception e)
        {
            Window.Fail($"The game cannot start. {e.Message}\n{Log.LastError}");
            Log.Error($"Loading failed: {e}");
        }
    }

    async Task Load()
    {
        // Started but not awaited yet, so that the fonts load alongside the tables in the WhenAll
        // below.
        var fonts = FontManager.Instance!.InitializeTask(isForced: true, null);
        MessageManager.Instance!.Initialize(SystemConfig.Instance.Language);
        BeginSound();
        await Task.WhenAll(fonts, MasterManager.Instance!.LoadAssetTask(), MiscAssetDescAccessor.Instance.LoadTask());
        Notice.Ask();
        await BattleExtraDesc.LoadTask();
        // Makes one failure of all the missing tables, named together, before LoadTexts reads from
        // the tables.
        if (MasterManager.Instance.MissingTables is { Count: > 0 } missing)
            throw new FileNotFoundException($"These tables are missing: {string.Join(", ", missing)}");
        await LoadTexts();
        messageIsReady = true;
        splashContent?.ShowTexts();
        // The spread runs through the lazy query here and so starts the loads of all three
        // folders; the last wait below asks each picture for IsDone.
        Loading<object>[] pictures = [.. s_pictures.SelectMany(Assets.LoadFolder)];
        await SystemIndicator.Instance!.LoadLoadingIconTask();
        UserDataManager.Instance.Initialize();
        RehearseNewGame();
        AudioManager.LoadTitleBgm();
        AudioManager.Instance!.RequestLoadResidentAsset();
        UIResourceLoader.Instance.RequestLoadTitleAssets();
        MiscAssetDescAccessor.Instance.InitAdvertisementInstance();
        var demo = MiscAssetDescAccessor.Instance.AdvertisementDemo;
        demo?.Load();
        await Wait.For(PopupManager.Instance!.LoadRequest());
        await UIResourceLoader.Instance.CheckLoadTitleAssetsTask();
        // A demo that does not exist counts as loaded, since null != false is true.
        await Wait.Until(() => demo?.IsLoaded() != false && AudioManager.TitleBgmIsReady() && Array.TrueForAll(pictures, p => p.IsDone));
        loadFinished = true;
        splashContent?.EnableSkip = true;
        // This preload goes on while the title comes in. SceneTitle.RequestPreload then finds it
        // and starts no second one.
        SceneTitle.BeginPreload();
    }

    /// <summary>Some are named in tables, which have to be there.</summary>
    internal static async Task LoadTexts()
    {
        await MessageManager.Instance!.LoadAssetTask(() =>
            MasterManager.GetList<MessageConclusion>().Select(m => (m.KeyName, m.MessageId))
        );
        LangProvider.UpdateLangTypeTag(SystemConfig.Instance.Language);
        MiscAssetDescAccessor.CreateStaticMessageTags();
        // Comes last because it looks up the names with GetMessage, which needs the texts loaded
        // above.
        UpdateDefaultNameTag();
    }

    /// <summary>Texts can show the names that characters have before the player gives them others.</summary>
    internal static void UpdateDefaultNameTag()
    {
        if (MessageManager.Instance is not { } messages)
            return;
        foreach (var name in MasterManager.GetList<CharacterDefaultName>())
            messages.SetName(name.TagName, messages.GetMessage(name.MesIdName));
    }

    /// <summary>Makes a new game for nothing: the first one reads many tables, and would make the title stutter.</summary>
    static void RehearseNewGame()
    {
        DataInitializeManager.Instance.Create();
        UserDataManager.Instance.Initialize();
        DataStorage.Instance.Initialize();
        SaveMapManager.Instance.InitializeSaveData();
    }

    /// <summary>Nobody should be kept from playing by a missing mixer.</summary>
    static void BeginSound()
    {
        try
        {
            AudioManager.Instance!.Initialize();
        }
        catch (ReverbController.KauvNotAvailableException e)
        {
            // Only this exception is forgiven; others go up through Load to Guard and end the
            // start.
            Log.Error($"The game is silent: {e.Message}");
        }
    }

    IEnumerator<Wait> CreateSplashScreen()
    {
        if (GamepadPopupManager.GoesOn || SceneBoot.Overlay is not null) // whoever works on the game knows the logos
        {
            // On this path splashContent stays null, so its calls are skipped and IsHurried
            // becomes false. With animFinished set, OnUpdate waits only for the loading.
            SystemIndicator.Instance?.Show(SystemIndicator.Mode.kCommonLoading);
            animFinished = true;
            yield break;
        }
        var resources = ResourceManager.Instance!;
        resources.RequestLoadAssetBundle<Template>(SubSceneManagerSplash.kTemplateGroup, SubSceneManagerSplash.kTemplateAsset);
        yield return Wait.Until(() =>
            resources.CheckLoadAssetCompleted(SubSceneManagerSplash.kTemplateGroup, SubSceneManagerSplash.kTemplateAsset)
        );
        splashContent = ResourceManager
            .Instance!.GetAssetData<Template>(SubSceneManagerSplash.kTemplateGroup, SubSceneManagerSplash.kTemplateAsset)
            ?.Copy(parent)
            .Get<SplashController>();
        FadeManager.Instance!.FadeIn(0);
        if (splashContent is not { } logos)
        {
            // Without a controller nothing would call SplashFinisheDelegate, and the splash would
            // never end if the flag were not set here.
            animFinished = true;
            yield break;
        }
        // Set before Initialize, so that an end reported from there would not be lost.
        logos.SplashFinisheDelegate = () => animFinished = true;
        logos.EnableSkip = loadFinished;
        logos.Initialize();
        if (messageIsReady)
            logos.ShowTexts();
    }

    static IEnumerator<Wait> GotoSceneTask()
    {
        // CreateInstance is called from within SceneManager.ChangeScene; a frame later that change
        // is over and the next request can begin.
        yield return Wait.Frame;
        if (SubSceneManagerPreview.Wanted is null)
            SceneManager.Instance.RequestLoadScene<SubSceneManagerTitle>();
        else
            SceneManager.Instance.RequestLoadScene<SubSceneManagerPreview>();
    }

    protected override void OnUpdate()
    {
        // If the logos end after 3 seconds and the load after 5, the change begins at 5 at the
        // earliest. splashFinished keeps it from beginning again while the fade runs and OnUpdate
        // is still called.
        if (splashFinished || !animFinished || !loadFinished || !SceneManager.Instance.CheckSceneLoadingCompleted())
            return;
        splashFinished = true;
        SceneTitle.IsHurried = splashContent?.IsHurried == true;
        if (MiscAssetDescAccessor.Desc?.black_fadeout_splash != true)
        {
            FadeoutFinished();
            return;
        }
        // Takes 0.2 seconds for a player who skipped and 1 second otherwise. The scene changes
        // only in the callback, when the screen is black.
        FadeManager.Instance!.FadeOut(SceneTitle.IsHurried ? SceneTitle.kHurriedFadeTime : 1, Color.Black);
        FadeManager.Instance.FadeOutFinishedCallback = FadeoutFinished;
    }

    void FadeoutFinished()
    {
        // Read a second time because the player can still skip during the fade. It has to come
        // before ChangeScene, which destroys this scene and creates the title.
        SceneTitle.IsHurried = splashContent?.IsHurried == true;
        if (!GamepadPopupManager.GoesOn)
            SystemIndicator.Instance?.Hide();
        SceneManager.Instance.ChangeScene();
        AudioManager.SetUpVolume();
        // SceneTitleScreen.LoadResourceWait asks for the same music, but only after the preload;
        // here it starts with the change of scene. It is left out when a demo comes first, when a
        // game goes on, or for a preview.
        if (
            MiscAssetDescAccessor.Desc?.start_with_advertisement != true
            && !GamepadPopupManager.GoesOn
            && SubSceneManagerPreview.Wanted is null
        )
            AudioManager.PlayTitleBgm();
    }

    public override void DestroyInstance()
    {
        base.DestroyInstance();
        // Unhooks the lambda, which holds this scene, before the template is released.
        splashContent?.SplashFinisheDelegate = null;
        ResourceManager.Instance?.DestroyAsset(SubSceneManagerSplash.kTemplateGroup, SubSceneManagerSplash.kTemplateAsset);
    }
}
