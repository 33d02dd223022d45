using System.Input;
using Engine;

namespace Vorn.UI;

/// <summary>The game stands still and hears no keys while something has to be answered first.</summary>
struct Standstill
{
    float scale;

    internal void Begin()
    {
        (scale, Clock.Scale) = (Clock.Scale, 0);
        InputListener.Bind(l => l.blockKeyConfig = true);
    }

    internal readonly void End()
    {
        Clock.Scale = scale;
        InputListener.Bind(l => l.blockKeyConfig = false);
    }
}
