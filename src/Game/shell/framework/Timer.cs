namespace Vorn.Timer;

/// <summary>Counts seconds up to a length. It ends when the count passes the length, not when it reaches it.</summary>
public sealed partial class Timer(float requiredSec)
{
    bool isPause;

    public float RequiredSeconcds { get; } = requiredSec;
    public float ElapsedSeconds { get; private set; }
    public float RemainingSeconds => RequiredSeconcds - ElapsedSeconds;
    public bool IsFinished { get; private set; }

    /// <summary>True only in the call that ends it.</summary>
    public bool Update(float deltaTime)
    {
        if (IsFinished || isPause)
            return false;
        ElapsedSeconds += deltaTime;
        if (ElapsedSeconds <= RequiredSeconcds)
            return false;
        ElapsedSeconds = RequiredSeconcds;
        return IsFinished = true;
    }

    public void Reset() => (ElapsedSeconds, IsFinished) = (0, false);

    public void Suspend() => isPause = true;

    public void Resume() => isPause = false;

    public void SetElapsedSeconds(float seconds) => ElapsedSeconds = seconds;
}
