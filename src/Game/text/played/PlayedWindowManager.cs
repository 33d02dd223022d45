/*
 * Holds one played window per manager and passes calls on to it. Initialize creates the window,
 * and Take readies and hides it; a manager's Play then hands over the data and calls Begin, which
 * shows the node and starts it. UpdateController has to be called each frame, since the windows
 * step their states only there.
 */
using Engine;
using Vorn.UI;
using Vorn.UI.Message;

namespace Vorn.Message;

/// <summary>Keeps one window that plays something. While there is none, all questions are answered with no.</summary>
public abstract partial class PlayedWindowManagerBase<T> : SingletonComponent<T>
    where T : PlayedWindowManagerBase<T>
{
    private protected partial Node defaultParent { get; set; }
    private protected partial PlayedWindow? controller { get; set; }

    private protected virtual string TemplateName => "";

    public virtual void Initialize() =>
        Take(UIResourceLoader.Create<PlayedWindow>(UIResourceLoader.GroupName.TypeCommon, TemplateName, defaultParent));

    private protected void Take(PlayedWindow? window)
    {
        controller = window;
        window?.Initialized();
        window?.Node.Active = false;
    }

    private protected void Begin()
    {
        controller?.Node.Active = true;
        controller?.Play();
    }

    /// <summary>
    /// Reaching EndWait does not hide the node; it stays active until this is called.
    /// </summary>
    public void FoceEnd()
    {
        controller?.FoceEnd();
        controller?.Node.Active = false;
    }

    public void UpdateController() => controller?.UpdateController();

    public bool IsPlaying() => controller?.IsPlaying() == true;

    public bool IsEndWaiting() => controller?.IsEndWaiting() == true;
}

/// <summary>One that rolls can also stand still, or jump to its end.</summary>
public abstract partial class RollingWindowManagerBase<T> : PlayedWindowManagerBase<T>
    where T : RollingWindowManagerBase<T>
{
    /// <summary>
    /// Null when the window is of another kind: the three calls below then do nothing, while Begin
    /// still plays it.
    /// </summary>
    RollingWindow? Window => controller as RollingWindow;

    public void Finish() => Window?.Finish();

    public void Pause() => Window?.Pause();

    public void Resume() => Window?.Resume();

    /// <summary>
    /// The time is set before the start because rolling divides by it. At 0 or less the window goes
    /// to its end in the first rolling step.
    /// </summary>
    private protected void Begin(float scrollTime)
    {
        Window?.scrollTime = scrollTime;
        Begin();
    }
}

public sealed partial class ScrollMessageManager : RollingWindowManagerBase<ScrollMessageManager>
{
    private protected override string TemplateName => "scroll_message_window";

    public void Play(
        Management.ScrollMessageClient.ScrollType type,
        string message,
        float scrollTime,
        int fontSize,
        Color color,
        Align anchor,
        Edges margin
    )
    {
        (controller as ScrollMessageWindowController)?.SetData(type, message, fontSize, color, anchor, margin);
        // The window breaks and measures its text when play starts, so the text has to be in place
        // by now.
        Begin(scrollTime);
    }
}

public sealed partial class FadeMessageManager : PlayedWindowManagerBase<FadeMessageManager>
{
    private protected override string TemplateName => "fade_message_window";

    public void Play(FadingText text)
    {
        (controller as FadeMessageWindowController)?.SetData(text);
        // SetData takes effect even while a text plays, when the window ignores Play;
        // FadeMessageClient therefore asks IsPlaying beforehand.
        Begin();
    }
}

public sealed partial class LineFadeMessageManager : PlayedWindowManagerBase<LineFadeMessageManager>
{
    private protected override string TemplateName => "line_fade_message_window";
}
