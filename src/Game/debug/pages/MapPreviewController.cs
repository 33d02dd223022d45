using Engine;
using Vorn.Management;
using VornDebug;

namespace Vorn.Debugs;

/// <summary>A map as it was saved a moment ago: it is built, and one stands on it. Without a game that is played a new one begins there.</summary>
public sealed class MapPreviewController : BaseDebugController
{
    const string party = "20-59:1,2,3,4";

    public override string GetViewName() => "マップ";

    public override string Word => "map";

    public override string? Missing => null;

    static bool HasSources => Directory.Exists(Workshop.Content);

    /// <summary>When the program begins with it, its window is as large as the last time.</summary>
    public override void OnResume()
    {
        if (DebugUIManager.FirstPage == Word && MapPreviewSetting.Now is { Width: > 0, Height: > 0 } kept && Game is null)
            ScreenSettings.Show((kept.Width, kept.Height));
    }

    public override IEnumerable<DebugPartsBase> Parts() =>
        [
            .. JumpParts.Map(),
            new CommonButton("Build it and go there", static () => Show().Forget())
            {
                ClosesMenu = true,
                IsPossible = static () => HasSources && (Game is null || IsWalking()),
            },
            new CommonInput("Sources", static () => Workshop.Root, static v => Workshop.Root = v),
            new CommonText("", static () => HasSources ? "" : "There is no folder \"content\"."),
        ];

    static async Task Show()
    {
        if (!await Workshop.Refresh($"The map {JumpParts.Place.Map.MapName}"))
            return; // the game that is played goes on
        if (IsWalking())
            JumpParts.Go();
        else if (Game is null)
            await Encounter.BeginGame($"{JumpParts.Place.Map.MapName}:{JumpParts.Place.Point}:{party}");
    }
}
