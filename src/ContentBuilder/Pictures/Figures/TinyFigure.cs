/*
 * Draws a person at a size where only rough poses remain: Draw reduces the pose to a kind with
 * KindOf, finds the small drawing for kind and view, and lays its letters as materials into a
 * ShadedPicture, which mirrors motions to the right and outlines the result.
 */
namespace ContentBuilder.Pictures.Figures;

/// <summary>Somebody seen from far away, who has only a few poses left.</summary>
static class TinyFigure
{
    public static Picture Draw(Wardrobe wardrobe, Person who, Motion motion, int width, int height)
    {
        string view = motion.View.ToString().ToLowerInvariant();
        var drawing = wardrobe.Tiny.Find($"{KindOf(motion.Pose.Name)}.{view}") ?? wardrobe.Tiny.Find($"stand.{view}")!;
        var picture = new ShadedPicture(width, height, motion.IsRight);
        // One row stays free at the bottom, because Finish can put the outline below the feet only
        // into empty pixels.
        picture.Lay(drawing.Picture, (width - drawing.Picture.Width) / 2, height - 1 - drawing.Picture.Height, c => c switch
            {
                >= 'b' and <= 'd' => (who.Hair, c - 'a'),
                '2' or '3' => (who.Skin, c - '0'),
                'K' => (Material.Ink, 0),
                'B' => (who.Own.Body, 2),
                'v' => (who.Own.Body, 1),
                'l' => (who.Own.Boots, 1),
                _ => null,
            });
        return picture.Finish();
    }

    /// <summary>
    /// Exact names come before the search for "step".
    /// </summary>
    static string KindOf(string pose) =>
        pose switch
        {
            "down" => "down",
            "kneel" or "hit" => "kneel",
            "win" or "release" or "swing_1" or "left_1" or "hands_up" or "wave_1" or "fall" => "up",
            _ when pose.Contains("step") || pose is "swing_2" or "left_2" or "breath" => "step",
            _ => "stand",
        };
}
