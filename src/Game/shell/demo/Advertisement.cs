/*
 * Runs the title's demo as a state machine that OnUpdate steps once a frame after Setup has given
 * it a window. From kBoot the demo opens at once; from kLoop it waits in kIdle until the idle
 * timer ends. The states then follow one another as their curves, timers and fades finish, and
 * Close brings the title back. Leave either starts another round or stops in kExit, where only
 * Reset begins again. Interrupt sets returnToTitle, which several states read to shorten the way.
 */
using System.Fade;
using System.FunctionCurves;
using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Data.Master;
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
    /// The order counts. A new component starts in the first state, and Interrupt compares with
    /// kOvtsAppear to tell the early states from those that end by themselves.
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
        kLogoDuration = 10,
        kRunningDuration = 75,
        kTitleFadeOutTime = 1,
        kDemoFadeInTime = 1,
        kEndFadeTime = .5f,
        kTitleFadeInTime = .5f,
        kBgmFadeTime = 1;
    const float kLogoPanelBaseOffset = .72f,
        kLogoWaterBaseOffset = -1.72f,
        kLogoWaterRate = -1.75f,
        kLogoDownInitialOFfset = -.115f;

    /// <summary>The flight: when the name leaves the land, when the land is out of sight, and when the last fade begins.</summary>
    const float kTakingOffDuration = 1,
        kLandHiddenTime = 1,
        kLastFadeTime = .5f;
    static readonly Prop kDragonAlpha = "_DragonAlpha",
        kMaskRate = "_MaskRate",
        kWaterDisappearRate = "_WaterDisappearRate",
        kHorizonDisappearRate = "_HorizonDisappearRate",
        kLogoOffsetV = "_OffsetV",
        kAlpha = "_Alpha",
        kDistortT = "_DistortT",
        kDistortB = "_DistortB",
        kScale = "_Scale",
        kLogoAspectX = "_LogoAspectX",
        kLogoAspectY = "_LogoAspectY";
    /// <summary>
    /// Initialize writes these at the start of each round. The demo changes most of them, so a
    /// panel value that a new step alters needs its starting value here.
    /// </summary>
    static readonly (Prop Name, float Value)[] beginning =
    [
        (kLogoOffsetV, kLogoPanelBaseOffset),
        (kDragonAlpha, 0),
        (kHorizonDisappearRate, 0),
        (kMaskRate, 0),
        (kDistortT, 1),
        (kDistortB, 1),
        (kScale, 1),
        (kLogoAspectX, .5625f),
        (kLogoAspectY, .6666667f),
    ];

    readonly CurveTimer idleTimer = new(),
        logoTimer = new();
    /// <summary>
    /// Each point is a key and the value there. Where one curve takes over from another on the same
    /// value, the ends meet: logoDown stops at -.072, where logoJump starts, and logoJump stops at
    /// .5, where logoBound starts.
    /// </summary>
    readonly TimeLerper logoAppear = new(new(0, 0), new(1.5, -.45)),
        dragonAppear = new(new(0, 0), new(1, 1)),
        dragonDisappear = new(new(0, 1), new(1.5, 0)),
        maskLogoFader = new(new(0, 0), new(1, 1)),
        logoDown = new(new(0, kLogoDownInitialOFfset), new(1, -.072)),
        ovtsLogoAppear = new(new(0, 0), new(1, 1)),
        ovtsLogoDisappear = new(new(0, 1), new(1, 0));
    readonly TimeBezier bgLanding = new(new(0, -192), new(1.5, 0), new(3, 12)),
        bgSoaring = new(new(0, 12), new(1, -8), new(2, -192)),
        logoBottom = new(new(0, 1), new(1.5, 1.3), new(3, 1.7), new(4.5, 1.8)),
        logoTop = new(new(0, 1), new(1.5, 1), new(3, 1.1), new(4.5, 1.7)),
        logoScale = new(new(0, 1), new(1.5, .6), new(3, .1), new(4.5, .09), new(6, .08)),
        logoJump = new(new(0, -.072), new(1, -.4), new(2, -.5), new(3, .5)),
        logoBound = new(new(0, .5), new(1.5, 0), new(3, -.4));
    State current;
    /// <summary>
    /// hasBegun guards the choice made in the first update. returnToTitle means that somebody wants
    /// the title back, and Initialize clears it. beganWaiting is set by Reset and decides in Close
    /// how the title music returns.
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
    /// True when the fade rests at either end, so the same test serves after FadeIn and after
    /// FadeOut.
    /// </summary>
    static bool IsFadeFinish() => Fade.IsStateFadeIn() || Fade.IsStateFadeOut();

    /// <summary>
    /// Until this has run, OnUpdate does nothing, since there is no window to ask.
    /// </summary>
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
        // Four corners and two triangles that share the diagonal from corner 0 to corner 2.
        var mesh = new Mesh("square");
        mesh.Resize(4, 2);
        ((ReadOnlySpan<Vector3>)[new(-.5f, -.5f, 0), new(.5f, -.5f, 0), new(.5f, .5f, 0), new(-.5f, .5f, 0)]).CopyTo(mesh.Points);
        ((ReadOnlySpan<Vector2>)[new(0, 0), new(1, 0), new(1, 1), new(0, 1)]).CopyTo(mesh.Uv);
        ((ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3]).CopyTo(mesh.Triangles);
        return mesh;
    }

    /// <summary>Waits for the next time that nobody plays.</summary>
    public void Reset() => (current, beganWaiting) = (State.kLoop, true);

    /// <summary>
    /// Idle does nothing while its timer is not started, so the demo stays away until Reset leads
    /// through Loop again.
    /// </summary>
    public void StopIdleTimer() => idleTimer.Reset();

    /// <summary>
    /// The demo's camera and the common UI camera are switched against each other, and IsOnScreen
    /// follows the demo's.
    /// </summary>
    void EnableCamera(bool flag)
    {
        mainCamera.Node.Active = IsOnScreen = flag;
        CommonCamera.Instance!.CameraUI.Node.Active = !flag;
    }

    protected override void OnUpdate()
    {
        if (titleWindow is not { } window)
            return;
        if (!hasBegun)
        {
            hasBegun = true;
            // A title that does not open with the demo waits first, too.
            if (window.ReturnedFromOutGame() || Misc.MiscAssetDescAccessor.Desc?.start_with_advertisement != true)
                Reset();
        }
        if (current != State.kExit && !returnToTitle && !window.IsIdleState())
        {
            // Nothing of the demo is visible yet in these states, so there is no picture to fade
            // and the machine simply stops.
            if (current is State.kBoot or State.kLoop or State.kIdle)
            {
                current = State.kExit;
                return;
            }
            Interrupt(window);
        }
        land.Run();
        current = Step(window);
    }

    /// <summary>The title answers again when its picture is back. The last part may end by itself.</summary>
    void Interrupt(ITitleWindowForAdvertisement window)
    {
        // The window stays frozen until Leave releases it. returnToTitle also keeps OnUpdate from
        // interrupting a second time.
        window.FreezeStateMachine(true);
        returnToTitle = true;
        // From kRunning on no fade is needed here: Step leaves the run at once because of
        // returnToTitle, and Soaring brings its own fade. At kOvtsAppear or earlier the picture is
        // faded out right away.
        if (current > State.kOvtsAppear)
            return;
        Fade.FadeOut(1, SceneTitle.FadeColor);
        AudioManager.Bind(audio => audio.Stop(BgmChannel.Secondary, kBgmFadeTime));
        // The steps go on under the fade until this callback jumps to kEndFade, whatever state
        // they have reached; Close then opens the title.
        Fade.FadeOutFinishedCallback = () =>
        {
            mainCamera.Node.Active = false;
            current = State.kEndFade;
        };
    }

    /// <summary>
    /// Each branch gives back the current state to stay or another to move on. kExit has no branch
    /// of its own and therefore remains.
    /// </summary>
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

    /// <summary>
    /// Starts the curve that the next state reads, so that it is already running when that state is
    /// first stepped.
    /// </summary>
    static State Begin(Base curve, State next)
    {
        curve.Start();
        return next;
    }

    /// <summary>A value follows its curve; at the end the next one begins.</summary>
    State Lead(Material material, Prop value, Base curve, Base? following, State next)
    {
        material[value] = (float)curve.Get();
        if (!curve.IsFinished())
            return current;
        following?.Start();
        return next;
    }

    /// <summary>
    /// Undoes what a round leaves behind: Soaring has hidden the land, and DragonDisappear has
    /// doubled the panel's height and hidden the water. Curves and timers are reset because states
    /// test whether they are started or finished.
    /// </summary>
    void Initialize()
    {
        returnToTitle = false;
        EnableCamera(false);
        bgRoot.Active = logoWater.Node.Active = true;
        (logoPanel.Node.Place, logoPanel.Node.Scale) = (new(0, 270, 0), new(2560, 540, 1));
        bgRoot.Place = bgRoot.Place with { Y = -192 };
        foreach (var (name, value) in beginning)
            logoPanel.Material[name] = value;
        (logoWater.Material[kLogoOffsetV], logoWater.Material[kWaterDisappearRate], OVTS.Material[kAlpha]) = (kLogoWaterBaseOffset, 0, 0);
        foreach (var timer in (ReadOnlySpan<CurveTimer>)[idleTimer, logoTimer])
            timer.Reset();
        foreach (
            var curve in (ReadOnlySpan<Base>)
                [
                    logoAppear,
                    dragonAppear,
                    dragonDisappear,
                    maskLogoFader,
                    logoDown,
                    ovtsLogoAppear,
                    ovtsLogoDisappear,
                    bgLanding,
                    bgSoaring,
                    logoBottom,
                    logoTop,
                    logoScale,
                    logoJump,
                    logoBound,
                ]
        )
            curve.Reset();
        land.Stop();
    }

    /// <summary>
    /// No fade-out has gone before on this way, so Open is given black to fade in from.
    /// </summary>
    State Boot(ITitleWindowForAdvertisement window)
    {
        Initialize();
        MuteChoice();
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
        idleTimer.Start(kIdleDuration);
        return State.kIdle;
    }

    /// <summary>
    /// The timer is held for as long as the window asks for a pause. When it ends, the title fades
    /// to black and its music is suspended for Close to resume.
    /// </summary>
    State Idle(ITitleWindowForAdvertisement window)
    {
        if (!idleTimer.IsStarted())
            return current;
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

    State LogoAppear()
    {
        // The value runs from 0 to -.45. The panel's offset thus goes from .72 to .27, while the
        // water's goes the other way, from -1.72 to -1.72 + .7875 = -.9325.
        float way = (float)logoAppear.Get();
        (logoPanel.Material[kLogoOffsetV], logoWater.Material[kLogoOffsetV]) = (
            way + kLogoPanelBaseOffset,
            way * kLogoWaterRate + kLogoWaterBaseOffset
        );
        return logoAppear.IsFinished() ? Begin(dragonAppear, State.kDragonAppear) : current;
    }

    State DragonAppear()
    {
        logoPanel.Material[kDragonAlpha] = (float)dragonAppear.Get();
        if (!dragonAppear.IsFinished())
            return current;
        logoTimer.Start(kLogoDuration);
        return State.kLogoWait;
    }

    State LogoWait()
    {
        // After an interruption the wait does not end, so the demo's music is not started under
        // the fade; the callback in Interrupt leads on from here.
        if (returnToTitle || !logoTimer.IsFinished())
            return current;
        AudioManager.Bind(audio => audio.PlayBgm(Rows.BgmAsset.demo, BgmChannel.Secondary));
        return Begin(dragonDisappear, State.kDragonDisappear);
    }

    State DragonDisappear()
    {
        var panel = logoPanel.Material;
        float left = (float)dragonDisappear.Get();
        (panel[kDragonAlpha], panel[kHorizonDisappearRate], logoWater.Material[kWaterDisappearRate]) = (left, 1 - left, 1 - left);
        if (!dragonDisappear.IsFinished())
            return current;
        // From now on the panel is the whole screen, so that the name can fly over all of it.
        logoPanel.Node.Scale *= new Vector3(1, 2, 1);
        // The panel was 540 high around 270 and covered 0 to 540. Now it is 1080 high around 0 and
        // covers -540 to 540. The aspect is halved to match the doubled height, and the offset
        // takes the first value of logoDown.
        logoPanel.Node.Place = logoPanel.Node.Place with { Y = 0 };
        (panel[kLogoAspectY], panel[kLogoOffsetV]) = (panel[kLogoAspectY] / 2, kLogoDownInitialOFfset);
        logoWater.Node.Active = false;
        return Begin(maskLogoFader, State.kMaskFade);
    }

    State MaskFade()
    {
        var next = Lead(logoPanel.Material, kMaskRate, maskLogoFader, logoDown, State.kLogoDown);
        // The state differs only in the one step in which the mask curve ends, so the land begins
        // once.
        if (next != current)
            land.Begin();
        return next;
    }

    bool MoveLand(Base curve)
    {
        bgRoot.Place = bgRoot.Place with { Y = (float)curve.Get() };
        return curve.IsFinished();
    }

    /// <summary>
    /// Three parts overlap. The land sinks along bgSoaring; past key 1 the name's curves start
    /// together; when logoJump has ended, logoBound takes over the panel's offset.
    /// </summary>
    State Soaring()
    {
        MoveLand(bgSoaring);
        if (!logoJump.IsStarted())
        {
            if (bgSoaring.CurrentKey > kTakingOffDuration)
                foreach (var curve in (ReadOnlySpan<Base>)[logoTop, logoBottom, logoScale, logoJump])
                    curve.Start();
            return current;
        }
        var panel = logoPanel.Material;
        (panel[kDistortT], panel[kDistortB], panel[kScale]) = ((float)logoTop.Get(), (float)logoBottom.Get(), (float)logoScale.Get());
        // The land is hidden once the jump is past key 1, and Initialize shows it again for the
        // next round.
        if (logoJump.CurrentKey > kLandHiddenTime)
            bgRoot.Active = false;
        if (!logoBound.IsStarted())
        {
            panel[kLogoOffsetV] = (float)logoJump.Get();
            if (logoJump.IsFinished())
                logoBound.Start();
            return current;
        }
        panel[kLogoOffsetV] = (float)logoBound.Get();
        // The fade starts from key .5 on. Asking for IsStateFadeIn keeps it from being requested
        // again in the following frames.
        if (logoBound.CurrentKey >= kLastFadeTime && Fade.IsStateFadeIn())
        {
            Fade.FadeOut(kEndFadeTime, SceneTitle.FadeColor);
            AudioManager.Bind(audio => audio.Stop(BgmChannel.Secondary, kBgmFadeTime));
        }
        return logoBound.IsFinished() ? State.kEndFade : current;
    }

    State Close(ITitleWindowForAdvertisement window)
    {
        EnableCamera(false);
        window.OnAdvertisement(false);
        Fade.FadeIn(kTitleFadeInTime);
        // After a Reset the title music was suspended by Idle and goes on from there. Without one
        // it is started through PlayTitleBgm, and the window sets its own fade callback.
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
        // A demo that ran to its end goes back to waiting. One that was interrupted releases the
        // window and rests in kExit.
        if (!returnToTitle)
            return State.kLoop;
        window.FreezeStateMachine(false);
        return State.kExit;
    }

    /// <summary>
    /// The component may go in the middle of a demo, so the muted sound and the common UI camera
    /// are given back here. The camera may already be gone, hence the test.
    /// </summary>
    protected override void OnTeardown()
    {
        IsOnScreen = false;
        AudioManager.Bind(audio => audio.SetMuteSe([]));
        if (CommonCamera.IsAvailable)
            CommonCamera.Instance!.CameraUI.Node.Active = true;
    }
}
