/*
 * Prepares the cameras for the title and brings in its sub scene, while a preloader fetches what
 * the first game needs. CreateInstance requests the sub scene, and SubSceneLoadingWait activates
 * it. The preloader and IsHurried are shared through static state: the splash sets both before the
 * title exists, SceneTitleScreen reads them, and DestroyInstance resets them. Other scenes come
 * back through Open, which loads the title's assets before it changes the scene.
 */
using System.Fade;
using Engine;
using Misc;
using Vorn.Camera;
using Vorn.Management;
using Vorn.UI;

namespace Vorn.Scene;

/// <summary>The title: covers the screen, chooses the cameras and loads its parts.</summary>
public sealed partial class SceneTitle : MainSceneBase
{
    static readonly Kept<Title.ResourceLoader?> keptS_preloader = new(static () => null);
    static ref Title.ResourceLoader? s_preloader => ref keptS_preloader.Value;

    public const float kHurriedFadeTime = .2f;

    static readonly Kept<bool> keptIsHurried = new(static () => false);

    /// <summary>Whoever skips the splash does not want to watch the title come either.</summary>
    public static ref bool IsHurried => ref keptIsHurried.Value;

    bool isFinishCloudSave;

    static SubSceneManagerTitle? Parts => SceneManager.Instance.GetCurrentSubSceneManager() as SubSceneManagerTitle;

    public override void CreateInstance()
    {
        // Covers the screen at once; SceneTitleScreen lifts this cover with the same TitleFade.
        FadeManager.Instance!.FadeOut(0, MiscAssetDescAccessor.TitleFade);
        var cameras = CommonCamera.Instance!;
        cameras.ShowOnly(CommonCamera.CameraType.UI, CommonCamera.CameraType.FadeEffect);
        foreach (
            var camera in (ReadOnlySpan<SceneCamera>)
                [
                    cameras.CameraFieldTileMap,
                    cameras.CameraFieldMain,
                    cameras.CameraBirdView,
                    cameras.CameraFieldMainRT,
                    cameras.CameraFieldMinimapRT,
                ]
        )
            camera.Background = Color.Black;
        cameras.ScreenEffectRT.Background = Color.Clear;
        FrontRenderTarget.ClearRenderTex(FrontRenderTarget.Type.kField);
        Parts?.LoadSubScene((int)SubSceneManagerTitle.TableId.Title);
        residentMultiTask = new(TaskRunType.DynamicParallel);
        Run(SubSceneLoadingWait());
    }

    /// <summary>The way back to it from wherever the player was, when the screen is covered.</summary>
    public static async Task Open(Arguments? arguments = null)
    {
        // SceneTitleScreen unloads these assets when it goes, so each return has to request them
        // again. They must be there before Goto, because CreateTitleWindow builds its window
        // without waiting.
        UIResourceLoader.Instance.RequestLoadTitleAssets();
        var demo = MiscAssetDescAccessor.Instance.AdvertisementDemo;
        demo?.Load();
        await Wait.Until(() => UIResourceLoader.Instance.CheckLoadTitleAssets() && demo?.IsLoaded() != false);
        await Wait.For(SceneManager.Instance.Goto<SubSceneManagerTitle>(arguments));
        await Wait.Frame;
    }

    static IEnumerator<Wait> SubSceneLoadingWait()
    {
        RequestPreload();
        yield return Wait.Until(() => Parts?.CheckResourceLoadCompleted() != true);
        // The wait stands before this block because C# allows no yield return inside a try that
        // has a catch.
        try
        {
            Parts?.AdditiveActiveScene();
        }
        catch (Exception e)
        {
            Window.Fail($"The game is incomplete. {e.Message}\n{Log.LastError}");
        }
    }

    protected override void OnUpdate() => residentMultiTask?.UpdateProcess();

    public override void DestroyInstance()
    {
        base.DestroyInstance();
        // Dropping the preloader makes RequestPreload start a new one at the next visit, and
        // clearing IsHurried gives that visit the slow fade again.
        s_preloader?.Destroy();
        s_preloader = null;
        IsHurried = false;
        residentMultiTask?.Destroy();
        residentMultiTask = null;
    }

    /// <summary>Begins to load what the first map and the first battle need; once for each visit of the title.</summary>
    static void RequestPreload()
    {
        if (s_preloader is null)
            BeginPreload();
    }

    /// <summary>The splash begins with it, whatever was before.</summary>
    public static void BeginPreload()
    {
        s_preloader = new();
        s_preloader.Preload().Forget();
    }

    /// <summary>
    /// False as well when no preload has begun.
    /// </summary>
    public static bool PreloadIsFinished() => s_preloader?.taskFinished == true;

    public void InitCompleted(string sceneName) => Parts?.SetSceneFlag(sceneName, true);

    public void SetCloudSaveFinish(bool finish) => isFinishCloudSave = finish;

    public bool IsFinishCloudSave() => isFinishCloudSave;
}
