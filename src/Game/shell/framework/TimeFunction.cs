using Engine;

namespace System.Common;

/// <summary>Runs an action each time its wait has passed; the wait shrinks with every call, so a held key repeats faster and faster.</summary>
public sealed class TimeFunction
{
    float checkTime;

    /// <summary>What has been taken off the wait so far.</summary>
    public float Acceleration { get; private set; }

    public void Reset() => Acceleration = checkTime = 0;

    /// <summary>One frame. A wait of 0 runs the action at once, whatever the lower limit.</summary>
    public void Function(Action? action, float waitTime, float acceleration, float waitTimeLowLimit, bool isAffectedTimeScale)
    {
        checkTime += isAffectedTimeScale ? Clock.Delta : Clock.RealDelta;
        float wait = waitTime - Acceleration;
        if (wait <= waitTimeLowLimit && waitTime != 0)
            wait = waitTimeLowLimit;
        if (checkTime >= wait)
        {
            action?.Invoke();
            checkTime = 0;
        }
        Acceleration += acceleration;
    }
}
