using System.Globalization;
using Engine;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>The top line of a full screen: what it is, the time played, and the money.</summary>
public sealed partial class MenuHead : Component
{
    int minutes = -1,
        money = -1;

    partial Label timeText { get; set; }
    partial Label moneyText { get; set; }

    protected override void OnUpdate()
    {
        var data = UserDataManager.Instance;
        if ((int)(data.PlayTime / 60) is var played && played != minutes)
        {
            minutes = played;
            timeText.Text = string.Create(CultureInfo.InvariantCulture, $"{played / 60:00}{MenuText.Of("MENU_TOP_COLON")}{played % 60:00}");
        }
        if (data.OwendGil == money)
            return;
        money = data.OwendGil;
        moneyText.Text = money.ToString(CultureInfo.InvariantCulture);
    }
}
