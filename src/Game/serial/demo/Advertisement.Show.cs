/*
 * Carries out the steps of the demo that move its picture, and holds the curves, timers and
 * material values they work with. Step calls the method of the current state once per update; it
 * writes the curves' values to the panel, the water and the land, and returns the state to go on
 * with. Initialize puts everything back to the beginning, which each round needs because later
 * steps scale the panel, hide nodes and leave curves started.
 */
using System.FunctionCurves;
using System.Numerics;
using Engine;
using Misc;
using Vorn.Data.Master;
using Vorn.Management;
using CurveTimer = System.FunctionCurves.Timer;

namespace Vorn.Qelt.Demo;

// What is seen: the name, the sea, and the land that runs by.
partial class Advertisement
{
    const float kLogoDuration = 10,
        kRunningDuration = 75;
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
    /// The panel's values at the start of each round. Offset, distortion and scale are where the
    /// first curves pick them up, so they have to change together.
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

    readonly CurveTimer logoTimer = new();
    /// <summary>
    /// The keys are pairs of time and value. Curves that follow each other on one value must meet,
    /// or the picture jumps: logoDown ends at -.072, where logoJump begins, and logoJump ends at
    /// .5, where logoBound begins. In the same way bgLanding ends at 12, where bgSoaring begins.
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

    void Initialize()
    {
        returnToTitle = false;
        EnableCamera(false);
        // DragonDisappear switches the water off and Soaring the land, so both are switched on
        // again here.
        bgRoot.Active = logoWater.Node.Active = true;
        (logoPanel.Node.Place, logoPanel.Node.Scale) = (new(0, 270, 0), new(2560, 540, 1));
        bgRoot.Place = bgRoot.Place with { Y = -192 };
        foreach (var (name, value) in beginning)
            logoPanel.Material[name] = value;
        (logoWater.Material[kLogoOffsetV], logoWater.Material[kWaterDisappearRate], OVTS.Material[kAlpha]) = (kLogoWaterBaseOffset, 0, 0);
        foreach (var timer in (ReadOnlySpan<CurveTimer>)[idleTimer, logoTimer])
            timer.Reset();
        // Soaring tells its phases apart by IsStarted. A curve still started from the last round
        // would make it skip a phase.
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

    State LogoAppear()
    {
        // The way runs from 0 to -.45, which takes the panel's offset from .72 to .27. The water
        // goes the other way and faster: -.45 times -1.75 is .7875, from -1.72 to -.9325.
        float way = (float)logoAppear.Get();
        logoPanel.Material[kLogoOffsetV] = way + kLogoPanelBaseOffset;
        logoWater.Material[kLogoOffsetV] = way * kLogoWaterRate + kLogoWaterBaseOffset;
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
        // Once someone wants the title back, the state is held until the fade's callback changes
        // it, so the music isn't started again after Interrupt has stopped it.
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
        logoPanel.Node.Place = logoPanel.Node.Place with { Y = 0 };
        (panel[kLogoAspectY], panel[kLogoOffsetV]) = (panel[kLogoAspectY] / 2, kLogoDownInitialOFfset);
        logoWater.Node.Active = false;
        return Begin(maskLogoFader, State.kMaskFade);
    }

    State MaskFade()
    {
        // The current state changes only after Step has returned, so the two differ just once, at
        // the end of the fade, and the land begins to run a single time.
        var next = Lead(logoPanel.Material, kMaskRate, maskLogoFader, logoDown, State.kLogoDown);
        if (next != current)
            land.Begin();
        return next;
    }

    bool MoveLand(Base curve)
    {
        // The place is set before the end is tested, so the curve's last value is applied as well.
        bgRoot.Place = bgRoot.Place with { Y = (float)curve.Get() };
        return curve.IsFinished();
    }

    State Soaring()
    {
        MoveLand(bgSoaring);
        if (!logoJump.IsStarted())
        {
            // The name follows when the land has been sinking for longer than 1 of its 2.
            if (bgSoaring.CurrentKey > kTakingOffDuration)
                foreach (var curve in (ReadOnlySpan<Base>)[logoTop, logoBottom, logoScale, logoJump])
                    curve.Start();
            return current;
        }
        var panel = logoPanel.Material;
        (panel[kDistortT], panel[kDistortB], panel[kScale]) = ((float)logoTop.Get(), (float)logoBottom.Get(), (float)logoScale.Get());
        // By then the land's own curve is over: 1 before the jump and 1 within it make its full 2,
        // and it lies at -192.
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
        // The fade is asked for once, because after FadeOut the state is no longer that of a
        // finished fade-in. It takes .5 and begins at .5, well before the bound ends at 3, so the
        // screen is covered when kEndFade is reached.
        if (logoBound.CurrentKey >= kLastFadeTime && Fade.IsStateFadeIn())
        {
            Fade.FadeOut(kEndFadeTime, MiscAssetDescAccessor.TitleFade);
            AudioManager.Bind(audio => audio.Stop(BgmChannel.Secondary, kBgmFadeTime));
        }
        return logoBound.IsFinished() ? State.kEndFade : current;
    }
}
