using System.Globalization;
using Engine;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>What is left of the time in which something must be done, while a scene wants it to be seen. It beats; in the last seconds it is red.</summary>
public sealed partial class ScreenTimerController : Component
{
    const float DissolveInterval = .8f,
        DissolveTime = 1,
        Palest = .6f,
        kLastSeconds = 10;

    float beat;
    int shown = -1;

    partial Group timer { get; set; }
    partial Label timeText { get; set; }

    protected override void OnUpdate()
    {
        bool isThere =
            TimerInstanceManager.Instance.GrobalTimer is { IsDisplayUI: true } && ResultUIManager.Instance is not { IsShown: true };
        timer.Node.Active = isThere;
        if (!isThere)
            return;
        beat = (beat + Clock.Delta) % (DissolveInterval + DissolveTime);
        float fade = Math.Max(0, beat - DissolveInterval) / DissolveTime;
        timer.Alpha = 1 - (1 - Palest) * (.5f - MathF.Cos(fade * MathF.Tau) * .5f);
        Show((int)TimerInstanceManager.Instance.GrobalTimer!.Timer.RemainingSeconds);
    }

    void Show(int seconds)
    {
        if (seconds == shown)
            return;
        shown = seconds;
        timeText.Text = string.Create(CultureInfo.InvariantCulture, $"{seconds / 60:00}:{seconds % 60:00}");
        timeText.Color = seconds < kLastSeconds ? TextColors.Red : TextColors.White;
    }
}
