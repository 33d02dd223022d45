using Engine;
using Vorn.Systems;

namespace Vorn.UI.Message;

/// <summary>Something long moves up through a frame at an even speed: it comes in from below, and how far it goes is up to the window.</summary>
public abstract partial class RollingWindow : PlayedWindow
{
    public enum State
    {
        None,
        Play,
        Playing,
        Pause,
        End,
        EndWait,
    }

    protected readonly SteppedMachine<State> stateMachine = new();
    float passed;

    protected partial Box contentRect { get; set; }
    protected partial Box viewportRect { get; set; }

    /// <summary>Seconds for the whole way.</summary>
    public float scrollTime { get; set; } = 1;

    /// <summary>How much of the frame the end of the text passes, too.</summary>
    protected virtual float Beyond => 1;
    float Way => contentRect.Measured.Y + viewportRect.Measured.Y * Beyond;

    public override void Initialized()
    {
        contentRect.Pivot = contentRect.Pivot with { Y = 1 };
        stateMachine.Add(State.None, Reset);
        stateMachine.Add(State.Play, () =>
        {
            passed = 0;
            Begin();
            Layout.Now(contentRect.Node);
            MoveTo(0);
            stateMachine.Next = State.Playing;
        });
        stateMachine.Add(State.Playing, update: () =>
        {
            passed += Clock.Delta;
            if (passed >= scrollTime)
                stateMachine.Next = State.End;
            else
                MoveTo(passed / scrollTime);
        });
        stateMachine.Add(State.Pause);
        stateMachine.Add(State.End, () =>
        {
            MoveTo(1);
            stateMachine.Next = State.EndWait;
        });
        stateMachine.Add(State.EndWait);
        stateMachine.Go(State.None);
    }

    /// <summary>Fills the window.</summary>
    protected virtual void Begin() { }

    protected virtual void Reset() => MoveTo(0);

    void MoveTo(float part) => contentRect.Offset = contentRect.Offset with { Y = Way * part };

    public override void UpdateController() => stateMachine.Step();

    public override void Play()
    {
        if (stateMachine.Current is State.None or State.EndWait)
            stateMachine.Next = State.Play;
    }

    /// <summary>Shows the end at once.</summary>
    public void Finish() => Go(State.Playing, State.End);

    public void Pause() => Go(State.Playing, State.Pause);

    /// <summary>Goes on where it stopped.</summary>
    public void Resume() => Go(State.Pause, State.Playing);

    public override void FoceEnd() => stateMachine.Go(State.None);

    void Go(State from, State to)
    {
        if (stateMachine.Current == from)
            stateMachine.Next = to;
    }

    public override bool IsPlaying() => stateMachine.IsAt(State.Play) || stateMachine.IsAt(State.Playing) || stateMachine.IsAt(State.Pause);

    public override bool IsEndWaiting() => stateMachine.IsAt(State.EndWait);
}
