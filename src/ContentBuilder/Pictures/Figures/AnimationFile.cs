/*
 * Turns a group's plays into the JSON text of its anim_info.json, one object for each play with
 * its sprites as frames in the order given, and hands it to Output, which leaves an identical file
 * untouched.
 */
using System.Text.Json.Nodes;

namespace ContentBuilder.Pictures.Figures;

/// <summary>Writes how the sprites of an atlas follow each other.</summary>
static class AnimationFile
{
    /// <summary>
    /// These numbers go into "play_mode" as they are, so changing one changes the files written.
    /// </summary>
    public const int Once = 0,
        Loop = 1,
        WithSteps = 3;

    /// <param name="Next">What follows when it is over.</param>
    public sealed record Play(string Name, int Mode, IEnumerable<string> Sprites, string Next = "", double Seconds = .4);

    /// <summary>
    /// Seconds lands unconverted in "play_speed".
    /// </summary>
    public static void WriteAnimations(this Output output, string group, IEnumerable<Play> plays) =>
        output.Write(
            $"pictures/{group}/anim_info.json",
            new JsonObject
            {
                ["shader_type"] = 0,
                ["animation"] = new JsonArray([
                    .. plays.Select(p => new JsonObject
                    {
                        ["name"] = p.Name,
                        ["play_speed"] = p.Seconds,
                        ["play_mode"] = p.Mode,
                        ["is_reverse"] = false,
                        ["next_anim_name"] = p.Next,
                        ["frames"] = new JsonArray([.. p.Sprites.Select(s => new JsonObject { ["sprite_name"] = s })]),
                    }),
                ]),
            }.ToJsonString()
        );
}
