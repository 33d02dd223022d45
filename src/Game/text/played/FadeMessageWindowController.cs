/*
 * Fades lines of text in one by one, holds them, then fades them out together. SetData fills the
 * lines and makes them transparent, Play asks for the start, and UpdateController steps the state
 * machine through Play, Playing, End and EndWait. Data has to be set before Play, which neither
 * fills the lines nor resets their alpha.
 */
using System.Numerics;
using Engine;
using Vorn.Systems;

namespace Vorn.UI.Message;

/// <summary>Lines over the scene that come out of nothing one after the other, and stay for a while.</summary>
public abstract partial class FadingWindow : PlayedWindow
{
    public enum State
    {
        None,
        Play,
        Playing,
        End,
        EndWait,
    }

    readonly SteppedMachine<State> stateMachine = new();
    protected readonly LiveList<Label> lineTexts = new();
    readonly LiveList<Group> lineTextCanvus = new();
    float fadeInTime,
        fadeOutTime,
        waitTime;
    double since;
    int targetIndex,
        count;

    public override void Initialized()
    {
        stateMachine.Add(State.None, () => SetTexts([], TextColors.White));
        stateMachine.Add(
            State.Play,
            () => targetIndex = 0,
            () =>
            {
                // The index moves on only when a line has arrived, so three lines of half a second
                // each take about 1.5 seconds.
                if (Fade(targetIndex, 1, fadeInTime) && ++targetIndex >= count)
                    stateMachine.Next = State.Playing;
            }
        );
        stateMachine.Add(
            State.Playing,
            () => since = Clock.SceneTime,
            () =>
            {
                if (Clock.SceneTime - since >= waitTime)
                    stateMachine.Next = State.End;
            }
        );
        stateMachine.Add(State.End, update: () =>
        {
            // The &= does not short-circuit, so all lines move in the same frame. With a time
            // below 0 the loop is skipped, and EndWait is reached with the lines still visible.
            bool isGone = true;
            for (int i = 0; i < count && fadeOutTime >= 0; i++)
                isGone &= Fade(i, 0, fadeOutTime);
            if (isGone)
                stateMachine.Next = State.EndWait;
        });
        stateMachine.Add(State.EndWait);
        stateMachine.Go(State.None);
    }

    /// <summary>A time of 0 needs no frame. A time below 0 for going out: the lines stay until the end is called for.</summary>
    protected void SetData(IReadOnlyList<string> messages, Color color, float fadeInTime, float fadeOutTime, float waitTime)
    {
        (this.fadeInTime, this.fadeOutTime, this.waitTime) = (fadeInTime, fadeOutTime, waitTime);
        SetTexts(messages, color);
    }

    void SetTexts(IReadOnlyList<string> messages, Color color)
    {
        // Messages beyond the labels are dropped with an error; labels beyond the messages are
        // emptied, so no old text remains.
        count = Math.Min(messages.Count, lineTexts.Count);
        if (messages.Count > count)
            Log.Error($"{Node.Name} has {count} lines for {messages.Count} messages");
        for (int i = 0; i < lineTexts.Count; i++)
        {
            lineTexts[i]?.Text = i < count ? messages[i] : "";
            lineTexts[i]?.Color = color;
            lineTextCanvus[i]?.Alpha = 0;
        }
    }

    /// <summary>One frame of it; whether it has arrived.</summary>
    bool Fade(int line, float to, float time)
    {
        // A missing group counts as arrived, or the sequence would wait for it forever.
        if (lineTextCanvus[line] is not { } group)
            return true;
        // The factor to * 2 - 1 is 1 for fading in and -1 for fading out, so the target must be 1
        // or 0. With 0.5 seconds and a frame of 0.02 the step is 0.04. The clamp lands exactly on
        // the target, which the comparison below needs.
        group.Alpha = time <= 0 ? to : Math.Clamp(group.Alpha + (to * 2 - 1) * Clock.Delta / time, 0, 1);
        return group.Alpha == to;
    }

    public override void Play()
    {
        if (stateMachine.Current is State.None or State.EndWait)
            stateMachine.Next = State.Play;
    }

    public override void UpdateController() => stateMachine.Step();

    public override void FoceEnd() => stateMachine.Go(State.None);

    public override bool IsPlaying() => stateMachine.IsAt(State.Play) || stateMachine.IsAt(State.Playing) || stateMachine.IsAt(State.End);

    public override bool IsEndWaiting() => stateMachine.IsAt(State.EndWait);
}

/// <summary>What is to be seen, how, and for how many seconds.</summary>
public readonly record struct FadingText(
    string Message,
    int FontSize,
    Color Color,
    float FadeInTime,
    float FadeOutTime,
    float WaitTime,
    bool IsCenterAnchor,
    Vector2 Place
);

/// <summary>One text at a place of its own.</summary>
public sealed partial class FadeMessageWindowController : FadingWindow
{
    public void SetData(FadingText text)
    {
        // A negative fade-out time becomes 0 here, so a single text vanishes at once after its
        // wait instead of staying.
        SetData([text.Message], text.Color, text.FadeInTime, Math.Max(0, text.FadeOutTime), text.WaitTime);
        if (lineTexts[0] is not { } label)
            return;
        label.Size = text.FontSize;
        var box = Box.Of(label.Node);
        box.Pivot = new(.5f, text.IsCenterAnchor ? 1 : .5f);
        box.Offset = text.Place;
    }
}

/// <summary>Several lines under each other.</summary>
public sealed partial class LineFadeMessageWindowController : FadingWindow;
