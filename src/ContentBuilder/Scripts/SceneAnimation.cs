using System.Globalization;
using System.Text.Json.Nodes;

namespace ContentBuilder.Scripts;

/// <summary>Sprites that a scene shows one after the other: "animation NAME SECONDS HOW SPRITE ...".</summary>
static class SceneAnimation
{
    /// <summary>What happens at its end, in the order of the game's numbers.</summary>
    static readonly string[] ends = ["once", "loop", "back", "step"];

    /// <summary>Null when the words tell none.</summary>
    public static JsonObject? Read(string[] words) =>
        words is [var name, var time, var end, _, ..]
        && double.TryParse(time, CultureInfo.InvariantCulture, out double seconds)
        && seconds > 0
        && Array.IndexOf(ends, end) is >= 0 and var mode
            ? new()
            {
                ["name"] = name,
                ["play_speed"] = seconds,
                ["play_mode"] = mode,
                ["frames"] = new JsonArray([.. words[3..].Select(static s => new JsonObject { ["sprite_name"] = s })]),
            }
            : null;
}
