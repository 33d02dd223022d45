/*
 * Runs the title's demo as a state machine. Setup gives it the title window and the meshes; until
 * then updates do nothing. Each OnUpdate first looks whether the title has left its idle state,
 * then moves the land and lets Step find the next state. A round goes from kLoop through waiting,
 * fading and the scenes back to kLoop, or to kExit when someone interrupted it. From kExit only
 * Reset leads back to waiting. Interrupt, Close and Leave share returnToTitle, which Initialize
 * clears.
 */
using System.Fade;
using System.FunctionCurves;
using System.Numerics;
using Engine;
using Misc;
using Vorn.Camera;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.Scene;
using CurveTimer = System.FunctionCurves.Timer;

namespace Vorn.Qelt.Demo;

/// <summary>
/// What the title shows while nobody plays with it: its name comes up out of the sea, a runner crosses the land, and the name leaps away. Whoever presses
/// a key sees the title again.
/// </summary>
public sealed partial class Advertisement : Component
{
    /// <summary>
    /// The order counts. kBoot comes first because a new component starts with the value 0, and
    /// Interrupt treats whatever comes after kOvtsAppear as the last part of the demo.
    /// </summary>
    enum State
    {
        kBoot,
        kLoop,
        kIdle,
        kTitleFadeOut,
        kStartFade,
        kLogoAppear,
        kDragonAppear,
        kLogoWait,
        kDragonDisappear,
        kMaskFade,
        kLogoDown,
        kLanding,
        kOvtsAppear,
        kRunning,
        kOvtsDisappear,
        kSoaring,
        kEndFade,
        kTitleFadeIn,
        kExit,
    }

    const float kIdleDuration = 15,
        kTitleFadeOutTime = 1,
        kDemoFadeInTime = 1,
        kEndFadeTime = .5f,
        kTitleFadeInTime = .5f,
        kBgmFadeTime = 1;
    readonly CurveTimer idleTimer = new();
    State current;
    /// <summary>
    /// Reset sets beganWaiting, and Close reads it to choose between resuming the suspended title
    /// music and starting it.
    /// </summary>
    bool hasBegun,
        returnToTitle,
        beganWaiting;
    ITitleWindowForAdvertisement? titleWindow;

    partial SceneCamera mainCamera { get; set; }
    partial MeshView logoPanel { get; set; }
    partial MeshView logoWater { get; set; }
    partial Node bgRoot { get; set; }
    partial RunningLand land { get; set; }
    partial SpriteView OVTS { get; set; }

    static readonly Kept<bool> keptIsOnScreen = new(static () => false);

    /// <summary>The demo is seen, not the title.</summary>
    public static bool IsOnScreen
    {
        get => keptIsOnScreen.Value;
        private set => keptIsOnScreen.Value = value;
    }

    static FadeManager Fade => FadeManager.Instance!;

    /// <summary>
    /// True at either end of a fade, so states that wait for the screen to be covered and states
    /// that wait for it to clear can both use it.
    /// </summary>
    static bool IsFadeFinish() => Fade.IsStateFadeIn() || Fade.IsStateFadeOut();

    public void Setup(ITitleWindowForAdvertisement window)
    {
        titleWindow = window;
        mainCamera.Target = FrontRenderTarget.GetRenderTex(FrontRenderTarget.Type.kOverlay);
        foreach (var view in (ReadOnlySpan<MeshView>)[logoPanel, logoWater])
            view.Mesh = Square();
        Node.Active = true;
        Initialize();
    }

    /// <summary>One unit wide and high, around its place.</summary>
    internal static Mesh Square()
    {
        var mesh = new Mesh("square");
        // The room must be made before the arrays are copied, since CopyTo fails on a target that
        // is too short. Being one unit in size, the square takes its measures from the node's
        // scale, such as 2560 by 540 for the panel.
        mesh.Resize(4, 2);
        ((ReadOnlySpan<Vector3>)[new(-.5f, -.5f, 0), new(.5f, -.5f, 0), new(.5f, .5f, 0), new(-.5f, .5f, 0)]).CopyTo(mesh.Points);
        ((ReadOnlySpan<Vector2>)[new(0, 0), new(1, 0), new(1, 1), new(0, 1)]).CopyTo(mesh.Uv);
        ((ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3]).CopyTo(mesh.Triangles);
        return mesh;
    }

    /// <summary>Waits for the next time that nobody plays.</summary>
    public void Reset() => (current, beganWaiting) = (State.kLoop, true);

    /// <summary>
    /// A timer that isn't started holds Idle where it is, so the demo stays away until Reset leads
    /// back through Loop.
    /// </summary>
    public void StopIdleTimer() => idleTimer.Reset();

    void EnableCamera(bool flag)
    {
        // The demo's camera and the common UI camera take turns, and IsOnScreen follows the
        // demo's.
        mainCamera.Node.Active = IsOnScreen = flag;
        CommonCamera.Instance!.CameraUI.Node.Active = !flag;
    }

    protected override void OnUpdate()
    {
        if (titleWindow is not { } window)
            return;
        if (!hasBegun)
        {
            // Done once, on the first update after Setup. If Reset isn't called here, the state is
            // still kBoot and the demo opens at once.
            hasBegun = true;
            // A title that does not open with the demo waits first, too.
            if (window.ReturnedFromOutGame() || Misc.MiscAssetDescAccessor.Desc?.start_with_advertisement != true)
                Reset();
        }
        if (current != State.kExit && !returnToTitle && !window.IsIdleState())
        {
            // In these states nothing of the demo is seen yet, so there is nothing to fade: the
            // title simply goes on, and its state machine is not frozen.
            if (current is State.kBoot or State.kLoop or State.kIdle)
            {
                current = State.kExit;
                return;
            }
            Interrupt(window);
        }
        // Runs before Step, so that kRunning compares the time of this update with
        // kRunningDuration.
        land.Run();
        current = Step(window);
    }

    /// <summary>The title answers again when its picture is back. The last part may end by itself.</summary>
    void Interrupt(ITitleWindowForAdvertisement window)
    {
        // The title stays frozen until Leave, so that it doesn't act while the demo is still
        // fading away.
        window.FreezeStateMachine(true);
        returnToTitle = true;
        // From kRunning on the demo plays to its end: kRunning sees returnToTitle and gives up its
        // 75, and the name still leaps away. Earlier states are faded out from here instead.
        if (current > State.kOvtsAppear)
            return;
        Fade.FadeOut(1, MiscAssetDescAccessor.TitleFade);
        AudioManager.Bind(audio => audio.Stop(BgmChannel.Secondary, kBgmFadeTime));
        // The steps go on under the fade; only when it is done does the callback force kEndFade,
        // from where Close brings the title back.
        Fade.FadeOutFinishedCallback = () =>
        {
            mainCamera.Node.Active = false;
            current = State.kEndFade;
        };
    }

    State Step(ITitleWindowForAdvertisement window) =>
        current switch
        {
            State.kBoot => Boot(window),
            State.kLoop => Loop(),
            State.kIdle => Idle(window),
            State.kTitleFadeOut => IsFadeFinish() ? Open(window, null) : current,
            State.kStartFade => IsFadeFinish() ? Begin(logoAppear, State.kLogoAppear) : current,
            State.kLogoAppear => LogoAppear(),
            State.kDragonAppear => DragonAppear(),
            State.kLogoWait => LogoWait(),
            State.kDragonDisappear => DragonDisappear(),
            State.kMaskFade => MaskFade(),
            State.kLogoDown => Lead(logoPanel.Material, kLogoOffsetV, logoDown, bgLanding, State.kLanding),
            State.kLanding => MoveLand(bgLanding) ? Begin(ovtsLogoAppear, State.kOvtsAppear) : current,
            State.kOvtsAppear => Lead(OVTS.Material, kAlpha, ovtsLogoAppear, null, State.kRunning),
            State.kRunning => returnToTitle || land.Time >= kRunningDuration ? Begin(ovtsLogoDisappear, State.kOvtsDisappear) : current,
            State.kOvtsDisappear => Lead(OVTS.Material, kAlpha, ovtsLogoDisappear, bgSoaring, State.kSoaring),
            State.kSoaring => Soaring(),
            State.kEndFade => IsFadeFinish() ? Close(window) : current,
            State.kTitleFadeIn => IsFadeFinish() ? Leave(window) : current,
            _ => current,
        };

    static State Begin(Base curve, State next)
    {
        curve.Start();
        return next;
    }

    /// <summary>A value follows its curve; at the end the next one begins.</summary>
    State Lead(Material material, Prop value, Base curve, Base? following, State next)
    {
        // The value is written before the end is tested, so the last one of the curve is not lost.
        // Without a following curve only the state changes.
        material[value] = (float)curve.Get();
        if (!curve.IsFinished())
            return current;
        following?.Start();
        return next;
    }

    State Boot(ITitleWindowForAdvertisement window)
    {
        Initialize();
        MuteChoice();
        // The way from boot skips kTitleFadeOut, so the colour to open from is named here.
        return Open(window, Color.Black);
    }

    /// <summary>Out of the colour that covers the title, or another one.</summary>
    State Open(ITitleWindowForAdvertisement window, Color? colour)
    {
        EnableCamera(true);
        window.OnAdvertisement(true);
        Fade.FadeIn(kDemoFadeInTime, colour);
        return State.kStartFade;
    }

    State Loop()
    {
        Initialize();
        // Must come after Initialize, which resets this timer.
        idleTimer.Start(kIdleDuration);
        return State.kIdle;
    }

    State Idle(ITitleWindowForAdvertisement window)
    {
        if (!idleTimer.IsStarted())
            return current;
        // Asked anew on each update, so the waiting time stands still for as long as the window
        // wants a pause.
        idleTimer.Pause(window.NeedPause());
        if (!idleTimer.IsFinished())
            return current;
        Fade.FadeOut(kTitleFadeOutTime, Color.Black);
        AudioManager.Bind(audio => audio.Suspend(BgmChannel.Primary, kBgmFadeTime));
        MuteChoice();
        return State.kTitleFadeOut;
    }

    /// <summary>The key that ends the demo chooses nothing.</summary>
    static void MuteChoice() => AudioManager.Bind(audio => audio.SetMuteSe([SystemSeDefine.ChoiceId]));

    State Close(ITitleWindowForAdvertisement window)
    {
        EnableCamera(false);
        window.OnAdvertisement(false);
        Fade.FadeIn(kTitleFadeInTime);
        // Idle only suspends the title's music, which can be resumed here; a demo that opened at
        // boot had none to suspend, so it is started.
        if (beganWaiting)
            AudioManager.Bind(audio => audio.Resume(BgmChannel.Primary, kBgmFadeTime));
        else
        {
            AudioManager.PlayTitleBgm();
            window.SetTitleFadeCallback();
        }
        AudioManager.Bind(audio => audio.SetMuteSe([]));
        return State.kTitleFadeIn;
    }

    State Leave(ITitleWindowForAdvertisement window)
    {
        // Nobody interrupted, so a new round of waiting begins. Otherwise the title is released
        // and the demo rests in kExit.
        if (!returnToTitle)
            return State.kLoop;
        window.FreezeStateMachine(false);
        return State.kExit;
    }

    protected override void OnTeardown()
    {
        IsOnScreen = false;
        AudioManager.Bind(audio => audio.SetMuteSe([]));
        // The common camera may already be gone at teardown. If it is there, its UI must be seen
        // again even when the demo is removed halfway.
        if (CommonCamera.IsAvailable)
            CommonCamera.Instance!.CameraUI.Node.Active = true;
    }
}
