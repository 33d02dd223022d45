using System.Fade;
using Engine;
using Vorn.UI;

namespace Vorn.Management;

/// <summary>Somebody tells the player what his party has done: behind a fade, and over whatever is seen.</summary>
public sealed class PlayDataClient
{
    const float FadeTime = 1.5f;

    static readonly Kept<PlayDataClient> own = new(static () => new());
    public static PlayDataClient Instance => own.Value;

    readonly ScreenHost<DeedsScreen> screen = new(static () => UIResourceLoader.GroupName.PlayData, "play_data_window");

    /// <summary>From the moment it is asked for until the player has left it.</summary>
    public bool IsOpen { get; private set; }

    public void Open()
    {
        if (IsOpen)
            return;
        IsOpen = true;
        Show().Forget();
    }

    async Task Show()
    {
        await FadeManager.Instance!.FadeOutAsync(FadeTime, Color.Black);
        if (PopupManager.Instance is { } popups)
            screen.Open(popups.ScreenParent);
        FadeManager.Instance.FadeIn(FadeTime);
    }

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (!screen.IsOpen || FadeManager.Instance?.IsFadeFinish() == false)
            return;
        screen.Update();
        if (screen.IsOpen)
            return;
        IsOpen = false;
        FadeManager.Instance?.FadeOut(0, Color.Black);
        FadeManager.Instance?.FadeIn(FadeTime);
    }
}
