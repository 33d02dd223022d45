using Engine;

namespace Vorn.Debugs;

/// <summary>A map as it was saved a moment ago: it is built, and one stands on it. Without a game that is played a new one begins there.</summary>
public sealed class MapPreviewController : BaseDebugController
{
    const string party = "20-59:1,2,3,4";

    public override string GetViewName() => "マップ";

    public override string Word => "map";

    public override string? Missing => Directory.Exists(Workshop.Content) ? null : "There are no sources of maps beside the program.";

    public override IEnumerable<DebugPartsBase> Parts() =>
        [
            .. JumpParts.Map(),
            new CommonButton("Build it and go there", static () => Show().Forget())
            {
                ClosesMenu = true,
                IsPossible = static () => Game is null || IsWalking(),
            },
        ];

    static async Task Show()
    {
        await Workshop.Refresh();
        if (IsWalking())
            JumpParts.Go();
        else if (Game is null)
            await Encounter.BeginGame($"{JumpParts.Place.Map.MapName}:{JumpParts.Place.Point}:{party}");
    }
}
