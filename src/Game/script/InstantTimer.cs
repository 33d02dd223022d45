using Engine;

namespace Vorn.Interpreter;

/// <summary>One delayed call in scaled game time. It outlives the script that asked for it.</summary>
sealed class InstantTimer(double seconds, Action? handler)
{
    readonly double recorded = Clock.Time;

    /// <summary>True once the delay has passed and the call was made.</summary>
    public bool Update()
    {
        if (Clock.Time - recorded < seconds)
            return false;
        handler?.Invoke();
        return true;
    }
}
