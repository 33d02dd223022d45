using System.Globalization;
using Engine;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>The top line of a full screen: what it is, the time played, and the money.</summary>
public sealed partial class MenuHead : Component
{
    int shown = -1,
        money = -1;

    partial Label timeText { get; set; }
    partial Label moneyText { get; set; }

    protected override void OnUpdate()
    {
        var data = UserDataManager.Instance;
        if (TimerInstanceManager.Instance.GrobalTimer is { IsDisplayUI: true } countdown)
            ShowTime((int)countdown.Timer.RemainingSeconds, TextColors.Yellow);
        else
            ShowTime((int)(data.PlayTime / 60), TextColors.White);
        if (data.OwendGil == money)
            return;
        money = data.OwendGil;
        moneyText.Text = money.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Hours and minutes; while something must be done in time, the minutes and seconds that are left.</summary>
    void ShowTime(int time, Color color)
    {
        if (time == shown && color == timeText.Color)
            return;
        shown = time;
        timeText.Color = color;
        timeText.Text = string.Create(CultureInfo.InvariantCulture, $"{time / 60:00}{MenuText.Of("MENU_TOP_COLON")}{time % 60:00}");
    }
}
