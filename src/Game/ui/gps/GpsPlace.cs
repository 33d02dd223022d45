using System.Globalization;
using Engine;

namespace Vorn.UI.Gps;

/// <summary>What there is in a place: chests, hidden things, stores.</summary>
public sealed partial class GpsPlace : Component
{
    partial Label nameText { get; set; }
    partial Node finds { get; set; }
    partial Label chestText { get; set; }
    partial Label hiddenText { get; set; }

    /// <summary>Their pictures in the order of the kinds, from 1 on.</summary>
    partial Node shops { get; set; }

    public void Show(GpsPoint point)
    {
        nameText.Text = point.Tale ?? point.Name;
        finds.Active = shops.Active = point.AreaId != 0;
        (chestText.Text, hiddenText.Text) = (Text(point.TreasureBox), Text(point.HiddenItem));
        for (int i = 0; i < shops.Children.Length; i++)
            shops.Children[i].Active = point.ShopSigns.Contains(i + 1);
    }

    static string Text((int All, int Found) treasure) => string.Create(CultureInfo.InvariantCulture, $"{treasure.Found}/{treasure.All}");
}
