/*
 * Builds a page that switches the overlays of DebugUIManager and opens preview scenes. The toggles
 * read and write the manager's own properties, so the page keeps no state. Each entry of
 * SubSceneManagerPreview.Scenes becomes a button that asks a question, since opening it leaves the
 * running game, and closes the menu.
 */
using Engine;
using Vorn.Management;
using VornDebug;

namespace Vorn.Debugs;

/// <summary>The tools themselves: what they show over the game, and the scenes in which something is tried out alone.</summary>
public sealed class ToolsDebugController : BaseDebugController
{
    static DebugUIManager Tools => DebugUIManager.Instance!;

    public override string GetViewName() => "ツール";

    public override string? Missing => null;

    public override IEnumerable<DebugPartsBase> Parts() =>
        [
            new CommonToggle("Frames a second", () => Tools.IsDrawFps, on => Tools.IsDrawFps = on),
            new CommonButton("Frames that are asked for", Tools.OnClickFpsChange) { Value = static () => $"{Host.Rate}" },
            new CommonToggle("Log over the game", () => Tools.DebugLog.IsActive, on => Tools.DebugLog.IsActive = on),
            .. SubSceneManagerPreview.Scenes.Select(s => new CommonButton($"Preview: {s}", () => SubSceneManagerPreview.Open(s))
            {
                ClosesMenu = true,
                Question = "The game that is played is left.",
            }),
        ];
}
