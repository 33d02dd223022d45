using System.Globalization;
using Engine;

namespace Vorn.UI;

/// <summary>A value, its limit, and a bar that shows how far it has come.</summary>
public sealed partial class GaugeView : Component
{
    static readonly Color danger = Color.FromBytes(238, 122, 75);

    float wanted,
        speed;

    partial Label now { get; set; }
    partial Label? most { get; set; }
    partial Picture full { get; set; }

    /// <summary>In its place while little is left.</summary>
    partial Picture? low { get; set; }

    /// <summary>Of the value, while all is well.</summary>
    public Color Usual { get; set; } = TextColors.White;

    /// <summary>How long the bar takes to follow a new value.</summary>
    public float Seconds { get; set; }

    /// <param name="isOut">It is of no use now.</param>
    /// <param name="isAtOnce">It belongs to somebody else than before.</param>
    public void Show(int value, int limit, bool isOut = false, bool isLow = false, bool isAtOnce = false)
    {
        now.Text = value.ToString(CultureInfo.InvariantCulture);
        most?.Text = $"{MenuText.Of("MENU_TOP_SLASH")}{limit.ToString(CultureInfo.InvariantCulture)}";
        now.Color =
            isOut ? TextColors.Gray
            : isLow ? danger
            : Usual;
        low?.Node.Active = isLow;
        full.Node.Active = !isLow || low is null;
        wanted = limit > 0 ? (float)value / limit : 0;
        speed = Math.Abs(wanted - full.Filled) / Math.Max(Seconds, float.Epsilon);
        if (isAtOnce || Seconds == 0)
            Fill(wanted);
    }

    void Fill(float part)
    {
        full.Filled = part;
        low?.Filled = part;
    }

    protected override void OnUpdate()
    {
        float way = wanted - full.Filled,
            step = speed * Clock.Delta;
        if (way != 0)
            Fill(MathF.Abs(way) <= step ? wanted : full.Filled + MathF.CopySign(step, way));
    }
}
