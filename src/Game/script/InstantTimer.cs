using Engine;

namespace Vorn.Interpreter;

/// <summary>One delayed call in scaled game time. It outlives the script that asked for it.</summary>
sealed class InstantTimer(double seconds, Action? handler)
{
    readonly double recorded = Clock.Time;

    /// <summary>True once the delay has passed and the call was made. One that fails is over, too: scenes go on.</summary>
    public bool Update()
    {
        if (Clock.Time - recorded < seconds)
            return false;
        try
        {
            handler?.Invoke();
        }
        catch (Exception e)
        {
            Log.Error($"A delayed call of a scene failed: {e}");
        }
        return true;
    }
}
