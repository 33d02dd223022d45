using System.Globalization;
using Engine;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>The top line of a full screen: what it is, the time played, and the money.</summary>
public sealed partial class MenuHead : Component
{
    int shown = -1,
        money = -1;

    (string Title, string Goal, float Free) fitted;

    partial Node where { get; set; }
    partial Label title { get; set; }
    partial Label goal { get; set; }
    partial Node info { get; set; }
    partial Label timeText { get; set; }
    partial Label moneyText { get; set; }

    const float leastForGoal = .4f;

    /// <summary>What the time leaves is for the title, and then for what comes next; in two lines, if they are long.</summary>
    protected override void OnLateUpdate()
    {
        float free = Box.Of(Node).Measured.X - WidthOf(info) - WidthOf(where) + title.Box.Measured.X;
        if (goal.Node.Active)
            free += goal.Box.Measured.X;
        var now = (title.Text, goal.Text, free);
        if (now == fitted)
            return;
        fitted = now;
        float kept = goal.Node.Active ? Math.Min(leastForGoal * free, MathF.Ceiling(goal.FullWidth)) : 0;
        Fit(goal, free - Fit(title, free - kept));
    }

    static float Fit(Label text, float free)
    {
        float width = Math.Clamp(free, 0, MathF.Ceiling(text.FullWidth));
        text.Node.Get<LayoutElement>()!.Preferred = new(width, -1);
        return width;
    }

    static float WidthOf(Node line)
    {
        const float gap = 16;
        float width = 0;
        foreach (var part in line.Children)
            if (part is { Active: true, Box: { } box })
                width += box.Measured.X + gap;
        return width;
    }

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
