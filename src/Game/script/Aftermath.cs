/*
 * Brings windows, sound, picture effects and played texts back to rest after a scene has broken
 * off. Tidy is for a game with a map: it runs PutRight, which asks for no map, and then resets the
 * camera offset, the colour filter and the view. PutRight can also be called alone. Neither of
 * them calls Uncover, so lifting a fade is a step of its own for the caller.
 */
using System.Fade;
using Engine;
using Vorn.Camera;
using Vorn.Endroll;
using Vorn.Management;
using Vorn.Map.Filter;
using Vorn.Systems.Camera;
using Vorn.UI;

namespace Vorn.Interpreter.Instructions;

/// <summary>A scene that broke off had no time to put things right: nobody is left in the dark, in a haze, in silence or before a window that waits.</summary>
static class Aftermath
{
    const float seconds = .3f;

    public static void Tidy()
    {
        var machine = Integrator.Instance!;
        // With no map this returns before PutRight, so windows and texts stay as they are; a
        // caller without a field has to call PutRight itself.
        if (machine.mapAccessor is not { } map)
            return;
        PutRight();
        map.SetCameraOffset(0, 0);
        if (machine.filterAccessor?.GetFilterEntity(Category.ColorFilter, 0) is { } tint)
            tint.Hide(0);
        View.ShowUsualArea();
        View.StopEffects();
        Presence.Restore();
    }

    /// <summary>All that scenes can leave behind where there is no field.</summary>
    public static void PutRight()
    {
        MessageSelectClient.Instance.Stop();
        MessageWindowClient.Instance.Stop();
        TutorialUIClient.Instance.Close();
        ChangeSingleNameManager.Instance.Close();
        CloseScreens();
        if (ShopUIManager.Instance.InShopping)
            ShopUIManager.Instance.Leave();
        AudioManager.SetUpVolume();
        Shaker.Bind(s => s.Stop());
        EndPlayedTexts();
        PostProcessLite.SetMainGameFilterColor(Color.Clear);
        PostProcessLite.SetMainGameMonochromeColor(Color.Clear);
        PostProcessLite.DisableOverlayPartialFade();
        PostProcessLite.SetOverlayAlpha(1);
    }

    /// <summary>Each with what it asks.</summary>
    static void CloseScreens()
    {
        SaveWindowClient.Instance.Close();
        PartySettingClient.Instance.Close();
        ChangeNameUIManager.Instance.Close();
        KeyboardManager.Instance.Close();
        SecretWordUIClient.Instance.Close();
        SelectFieldContentClient.Instance.Close();
        WarehouseWindowClient.Instance.Close();
    }

    static void EndPlayedTexts()
    {
        var (credits, text, thanks, status) = (
            EndRollClinet.Instance,
            ScrollMessageClient.Instance,
            FadeMessageClient.Instance,
            EndRollStatusClient.Instance
        );
        // Credits and status are ended in either of two states, playing or waiting at their end;
        // the two texts only while playing.
        if (credits.IsPlaying() || credits.IsEndWaiting())
            credits.FoaceEnd();
        if (text.IsPlaying())
            text.FoaceEnd();
        // SaveTrouble shows its notices through this same client, so one still playing is cut
        // short too.
        if (thanks.IsPlaying())
            thanks.FoaceEnd();
        if (status.IsPlaying() || status.IsEndWaiting())
            status.FoaceEnd();
    }

    public static void Uncover() =>
        FadeManager.Bind(f =>
        {
            // A display that no fade blocks is left alone; otherwise the picture returns within .3
            // seconds.
            if (f.IsFadeBlockingDisplay())
                f.FadeIn(seconds);
        });
}
