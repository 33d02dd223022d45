using System.Globalization;
using Engine;

namespace Vorn.UI;

/// <summary>A value, its limit, and a bar that shows how far it has come.</summary>
public sealed partial class GaugeView : Component
{
    partial Label now { get; set; }
    partial Label most { get; set; }
    partial Picture full { get; set; }

    /// <summary>In place of the bar while little is left; only some have it.</summary>
    partial Picture? low { get; set; }

    public void Show(int value, int limit, bool isLow = false)
    {
        now.Text = value.ToString(CultureInfo.InvariantCulture);
        most.Text = $"{MenuText.Of("MENU_TOP_SLASH")}{limit.ToString(CultureInfo.InvariantCulture)}";
        full.Filled = limit > 0 ? (float)value / limit : 0;
        low?.Filled = full.Filled;
        low?.Node.Active = isLow;
        full.Node.Active = !isLow || low is null;
    }

    public void SetTextColor(Color value, Color limit) => (now.Color, most.Color) = (value, limit);
}
