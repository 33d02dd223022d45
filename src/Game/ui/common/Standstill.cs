using System.Input;
using Engine;

namespace Vorn.UI;

/// <summary>The game stands still and hears no keys while something has to be answered first.</summary>
struct Standstill
{
    float scale;
    bool wasBlocked;

    internal void Begin()
    {
        (scale, Clock.Scale) = (Clock.Scale, 0);
        wasBlocked = InputListener.Instance is { blockKeyConfig: true };
        InputListener.Bind(static l => l.blockKeyConfig = true);
    }

    /// <summary>Back to what was: another question may lie below.</summary>
    internal readonly void End()
    {
        Clock.Scale = scale;
        InputListener.Instance?.blockKeyConfig = wasBlocked;
    }
}
