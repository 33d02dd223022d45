/*
 * Shows the title's window, uncovers the screen and leads on to the extras or back into a game.
 * CreateInstance builds the window from assets loaded beforehand, and LoadResourceWait waits for
 * the preload, reports to the parent SceneTitle and starts the music. While
 * GamepadPopupManager.GoesOn is set, the window stays frozen until GoOn has tried the automatic
 * save. The window reaches the scene through ITitleSceneAccessor, whose Goto methods fade to black
 * and change the main scene.
 */
using System.Fade;
using System.Input;
using Engine;
using Misc;
using Vorn.Camera;
using Vorn.Management;
using Vorn.Systems.Indicator;
using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Vorn.Scene;

/// <summary>What the title's window asks of the scene around it.</summary>
public interface ITitleSceneAccessor
{
    void GotoPictureBook();
    void GotoSoundPlayer();
    void GotoGallery();
    void SetCloudSaveFinish(bool finish);
    bool IsFinishCloudSave();
    Node GetParentTransform();
}

/// <summary>The picture of the title with the window of the present kind of screens, and the ways to the extras.</summary>
public sealed partial class SceneTitleScreen : SubSceneBase, ITitleSceneAccessor
{
    const string kAssetNameKey = "title";

    partial Node parent { get; set; }
    partial TitleWindowController? keyTitleController { get; set; }
    partial Canvas? backgroudnCanvas { get; set; }
    partial Canvas? subCanvas { get; set; }
    partial Node? touchSubMenuParent { get; set; }
    partial Node? keySubMenuParent { get; set; }

    Node? subMenuParent => SystemConfig.Instance.IsTouchGamepadEnabled ? keySubMenuParent : touchSubMenuParent;
    static bool HasArguments => SceneManager.Instance.GetArguments() != null;
    static bool StartsWithDemo => MiscAssetDescAccessor.Desc?.start_with_advertisement == true;

    public override void CreateInstance()
    {
        foreach (var canvas in (ReadOnlySpan<Canvas?>)[uiCanvas, backgroudnCanvas, subCanvas])
            canvas?.Camera = CommonCamera.Instance!.CameraUI;
        // Puts the default names back, since a game played before may have set others.
        SceneSplash.UpdateDefaultNameTag();
        CreateTitleWindow();
        if (GamepadPopupManager.GoesOn)
            keyTitleController?.FreezeStateMachine(true);
        else
            SystemIndicator.Instance?.Hide();
        // Takes 0.2 seconds after a skipped splash and 2 seconds otherwise. With arguments, a demo
        // to begin with or a game that goes on, the cover is not lifted here.
        if (!HasArguments && !StartsWithDemo && !GamepadPopupManager.GoesOn)
            FadeManager.Instance!.FadeIn(SceneTitle.IsHurried ? SceneTitle.kHurriedFadeTime : 2, MiscAssetDescAccessor.TitleFade);
        Run(LoadResourceWait());
    }

    void CreateTitleWindow()
    {
        if (UIResourceLoader.Create<TitleWindowController>(UIResourceLoader.GroupName.Title, kAssetNameKey, parent) is not { } window)
            return;
        keyTitleController = window;
        // Set before Initialize, so that the window can already ask the scene for something there.
        window.TitleAccessor = this;
        window.Initialize(subMenuParent);
    }

    IEnumerator<Wait> LoadResourceWait()
    {
        yield return Wait.Until(SceneTitle.PreloadIsFinished);
        SystemConfig.Instance.IsReturnTitle = true;
        GetParentScene<SceneTitle>()?.InitCompleted(SceneName);
        // With a demo first and no arguments, no music starts here; with arguments it plays even
        // if the demo is switched on.
        if (GamepadPopupManager.GoesOn)
            GoOn().Forget();
        else if (HasArguments || !StartsWithDemo)
            AudioManager.PlayTitleBgm();
    }

    /// <summary>The game was only taken down to come back with other screens or words.</summary>
    async Task GoOn()
    {
        // Cleared first, so that a later title behaves as usual whatever comes of the attempt.
        GamepadPopupManager.GoesOn = false;
        // When GoOnWith succeeds, the title has nothing left to do. When it fails, the lines below
        // make up for what CreateInstance left out: they thaw the window, hide the indicator, lift
        // the cover and start the music.
        if (keyTitleController is not { } window || await window.GoOnWith(SaveSlotManager.Instance.AutoSlot))
            return;
        keyTitleController?.FreezeStateMachine(false);
        SystemIndicator.Instance?.Hide();
        FadeManager.Instance?.FadeIn(2);
        AudioManager.PlayTitleBgm();
    }

    public override void DestroyInstance()
    {
        base.DestroyInstance();
        // The window loses its way back to this scene first, then its node goes, and only then are
        // the assets unloaded from which it was made.
        keyTitleController?.TitleAccessor = null;
        keyTitleController?.Node.Destroy();
        keyTitleController = null;
        UIResourceLoader.Instance.UnloadTitleAssets();
        MiscAssetDescAccessor.Instance.AdvertisementDemo?.Unload();
    }

    public void GotoPictureBook() => Run(Leave<SubSceneManagerExtraLibrary>());

    public void GotoSoundPlayer()
    {
        AudioManager.Bind(audio => audio.Stop(BgmChannel.Primary, .5f));
        Run(Leave<SubSceneManagerExtraSound>());
    }

    public void GotoGallery() => Run(Leave<SubSceneManagerExtraGallery>());

    static IEnumerator<Wait> Leave<T>()
        where T : SubSceneManager, new()
    {
        FadeManager.Instance!.FadeOut(.3f, Color.Black);
        // The next scene is requested only once the screen is black, so the swap in Goto happens
        // behind the cover.
        yield return Wait.Until(() => FadeManager.Instance!.IsStateFadeOut());
        yield return Wait.For(SceneManager.Instance.Goto<T>());
    }

    public void SetCloudSaveFinish(bool finish) => GetParentScene<SceneTitle>()?.SetCloudSaveFinish(finish);

    public bool IsFinishCloudSave() => GetParentScene<SceneTitle>()?.IsFinishCloudSave() == true;

    public Node GetParentTransform() => Node;
}
