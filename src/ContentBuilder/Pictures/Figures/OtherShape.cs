/*
 * Draws a person as one of a few small shapes from drawings made of letters. Draw picks the
 * drawing by pose and view, and Tone turns each letter into a material and a step of it, so one
 * drawing serves every person in his own colours. The clothes are the person's own, whatever the
 * trade.
 */
namespace ContentBuilder.Pictures.Figures;

/// <summary>
/// Somebody who has become something else, or is far away: a few poses set by hand. Where one says "head=x,y", that person's hair or hat has
/// stayed.
/// </summary>
/// <param name="Ending">Stands behind the names of his pictures.</param>
/// <param name="Skin">The material in place of his own; nothing for one who is only small.</param>
sealed record OtherShape(string Name, string Ending, string? Skin, int BattleSize)
{
    public static readonly OtherShape[] All = [new("tiny", "_m", null, 16), new("frog", "_t", "frog", 32), new("pig", "_p", "pig", 32)];

    /// <summary>
    /// A keepsake begins this many rows above the place "head": with top 11 and head at y = 5 it
    /// starts in row 9.
    /// </summary>
    const int rowsAboveHead = 7;
    static readonly Material red = new("ABCDE"),
        white = new("13455"),
        leaf = new("fghij");

    public Picture Draw(Wardrobe wardrobe, Person who, Motion motion, int width, int height)
    {
        var drawings = wardrobe.Shapes[Name];
        string view = motion.View.ToString().ToLowerInvariant();
        // A pose the shape lacks falls back to standing in the same view, so each shape needs a
        // "stand" drawing for every view that is asked for.
        var drawing = drawings.Find($"{KindOf(motion.Pose.Name)}.{view}") ?? drawings.Find($"stand.{view}")!;
        // A copy with other skin only; name, hair and clothes stay, so the keepsake is still found
        // by name below.
        var body = Skin is null ? who : who with { Skin = wardrobe.Materials[Skin] };
        var picture = new ShadedPicture(width, height, motion.IsRight);
        // Centred, with one row left free at the bottom: a drawing 20 high in a picture of 32
        // starts at row 11 and ends at row 30.
        int left = (width - drawing.Picture.Width) / 2,
            top = height - 1 - drawing.Picture.Height;
        picture.Lay(drawing.Picture, left, top, c => Tone(c, body, motion.Pose.EyesShut));
        // Needs both a place for the head and a drawing for this person in this view; otherwise
        // the shape stays bare.
        if (drawing.Place("head") is var (x, y) && wardrobe.Keepsakes.Find($"{who.Name}.{view}") is { } known)
        {
            picture.NextPart();
            picture.Lay(known.Picture, left + x, top + y - rowsAboveHead, c => Tone(c, body, eyesShut: false));
        }
        return picture.Finish();
    }

    /// <summary>
    /// Letters in a row are steps of one material: 'a' to 'e' are hair 0 to 4, while 'x' to 'z' are
    /// trim 1 to 3. Without a hat tone or a mark the body material steps in. Shut eyes are painted
    /// over with skin, and unknown letters give nothing.
    /// </summary>
    static (Material, int)? Tone(char c, Person who, bool eyesShut) =>
        c switch
        {
            >= '0' and <= '4' => (who.Skin, c - '0'),
            >= 'a' and <= 'e' => (who.Hair, c - 'a'),
            >= 'f' and <= 'i' => (leaf, c - 'f'),
            >= 'm' and <= 'q' => (who.Own.HatTone ?? who.Own.Body, c - 'm'),
            >= 'x' and <= 'z' => (who.Own.Trim, c - 'x' + 1),
            >= 's' and <= 'u' => (who.Mark ?? who.Own.Body, c - 's' + 1),
            'k' => (Material.Ink, 1),
            'K' => eyesShut ? (who.Skin, 0) : (Material.Ink, 0),
            'W' => eyesShut ? (who.Skin, 3) : (white, 3),
            'w' => (white, 2),
            'T' => (red, 3),
            'S' => (red, 2),
            'B' => (who.Own.Body, 2),
            'v' => (who.Own.Body, 1),
            'l' => (who.Own.Boots, 1),
            _ => null,
        };

    /// <summary>
    /// Many poses share a few drawings. Exact names are tried first, then anything containing
    /// "step", and the rest stand.
    /// </summary>
    static string KindOf(string pose) =>
        pose switch
        {
            "down" => "down",
            "hit" => "hit",
            "kneel" => "kneel",
            "swing_1" or "left_1" => "aim",
            "swing_2" or "left_2" => "strike",
            "gather_1" or "gather_2" => "gather",
            "win" or "release" or "hands_up" or "wave_1" or "fall" => "up",
            "breath" => "breath",
            _ when pose.Contains("step") => "step",
            _ => "stand",
        };
}
