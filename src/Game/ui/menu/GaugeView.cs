using System.Globalization;
using Engine;

namespace Vorn.UI;

/// <summary>A value, its limit, and a bar that shows how far it has come.</summary>
public sealed partial class GaugeView : Component
{
    static readonly Color danger = Color.FromBytes(238, 122, 75);

    partial Label now { get; set; }
    partial Label most { get; set; }
    partial Picture full { get; set; }

    /// <summary>In its place while little is left.</summary>
    partial Picture low { get; set; }

    /// <param name="isOut">It is of no use now.</param>
    public void Show(int value, int limit, bool isOut = false, bool isLow = false)
    {
        now.Text = value.ToString(CultureInfo.InvariantCulture);
        most.Text = $"{MenuText.Of("MENU_TOP_SLASH")}{limit.ToString(CultureInfo.InvariantCulture)}";
        now.Color =
            isOut ? TextColors.Gray
            : isLow ? danger
            : TextColors.White;
        full.Filled = low.Filled = limit > 0 ? (float)value / limit : 0;
        low.Node.Active = isLow;
        full.Node.Active = !isLow;
    }
}
