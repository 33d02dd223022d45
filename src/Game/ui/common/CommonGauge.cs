using Engine;

namespace Vorn.UI;

/// <summary>A bar that is filled from the left.</summary>
public sealed partial class CommonGauge : Component
{
    partial Picture bar { get; set; }

    /// <summary>Shown on top of the bar when it is full.</summary>
    partial Picture? full { get; set; }

    /// <summary>0 to 1.</summary>
    public void SetValue(float value)
    {
        bar.Filled = Math.Clamp(value, 0, 1);
        full?.Node.Active = value >= 1;
    }
}
