/*
 * Carries one screen that the title offers beside the story: the music player, the gallery or the
 * bestiary. CreateInstance darkens the picture and lets the host load the screen; Show equips it,
 * opens it and brings the light back. From then on OnUpdate drives it until its cancel leads to
 * Leave, which returns to the title once and for all. The bestiary also equips its screen with an
 * arena and keeps the states of its scene manager going.
 */
using System.Fade;
using Engine;
using Vorn.Camera;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.UI;

namespace Vorn.Scene;

/// <summary>What stands beside the story and is reached from the title: one screen, from which the player comes back to the command that led there.</summary>
public abstract partial class ExtraScene(TitleCommandId command, Func<string> group, string name) : MainSceneBase
{
    readonly ScreenHost<ExtraScreen> screen = new(group, name);
    bool isShown,
        isLeaving;

    public override void CreateInstance()
    {
        FadeManager.Instance!.FadeOut(0);
        CommonCamera.Instance!.ShowOnly(CommonCamera.CameraType.UI, CommonCamera.CameraType.FadeEffect);
        uiCanvas!.Camera = CommonCamera.Instance!.CameraUI;
        screen.Open(uiCanvas.Node, Show);
    }

    /// <summary>What the screen needs of its scene.</summary>
    protected virtual void Equip(ExtraScreen screen) { }

    void Show(ExtraScreen made)
    {
        Equip(made);
        made.OnCancel = Leave;
        made.Open();
        isShown = true;
        FadeManager.Instance!.FadeIn(.4f);
    }

    protected override void OnUpdate()
    {
        // While the way back is running the screen gets no more keys, and a closed host does not
        // ask to leave again.
        if (isLeaving)
            return;
        screen.Update();
        if (!screen.IsOpen) // it can't be made
            Leave();
    }

    void Leave()
    {
        if (isLeaving)
            return;
        isLeaving = true;
        // If the screen was never shown, the picture is still dark from CreateInstance and needs
        // no time to fade out.
        Return(isShown ? .5f : 0, SubSceneManagerTitle.CreateArguments((int)command)).Forget();
    }

    /// <summary>No routine of this component, which goes on the way.</summary>
    static async Task Return(float fade, Arguments arguments)
    {
        await FadeManager.Instance!.FadeOutAsync(fade);
        await SceneTitle.Open(arguments);
        // The assets are cleared only once the title has been opened, after the fade has hidden
        // the old screen.
        MainGame.ClearAllAssets();
    }

    public override void DestroyInstance()
    {
        base.DestroyInstance();
        ResourceManager.Instance?.DestroyAsset(group(), name);
    }
}

public sealed partial class ExtraSound()
    : ExtraScene(TitleCommandId.SoundPlayer, static () => UIResourceLoader.GroupName.Sound, "sound_player_base");

public sealed partial class ExtraGallery()
    : ExtraScene(TitleCommandId.Gallery, static () => UIResourceLoader.GroupName.Gallery, "gallerytop_base");

public sealed partial class ExtraLibrary()
    : ExtraScene(TitleCommandId.PictureBook, static () => UIResourceLoader.GroupName.Library, "library_menu_base")
{
    readonly ExtraArena arena = new();

    protected override void Equip(ExtraScreen screen) => (screen as GuideScreen)?.Arena = arena;

    /// <summary>
    /// The states go on even while the player is leaving, for they are updated before the base
    /// looks at isLeaving.
    /// </summary>
    protected override void OnUpdate()
    {
        (SceneManager.Instance.GetCurrentSubSceneManager() as SubSceneManagerExtraLibrary)?.UpdateController();
        base.OnUpdate();
    }

    public override void DestroyInstance()
    {
        arena.Leave();
        base.DestroyInstance();
    }
}
