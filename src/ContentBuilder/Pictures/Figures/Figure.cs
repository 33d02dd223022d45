/*
 * Paints one figure into a ShadedPicture, each layer over the ones before it, so the order of
 * calls in Draw decides what hides what. The static Draw sets up a picture and a Figure for a
 * single use, and the private Draw turns the pose's joints into picture points with At and calls
 * one method for each limb or garment. Those methods share the picture and only read the person,
 * outfit, pose and view. Chest and Head copy small drawings letter by letter, with Cloth and
 * Colour choosing the material and shade for each letter.
 */
namespace ContentBuilder.Pictures.Figures;

using Point = (double X, double Y);

/// <summary>Puts a person, clothes and a pose together, from the back to the front.</summary>
sealed class Figure
{
    static readonly Material white = new("13455"),
        leather = new("qrstu"),
        buckle = new("GHIJJ"),
        belt = new("kqrst");

    readonly Wardrobe wardrobe;
    readonly Person who;
    readonly Outfit wear;
    readonly Pose pose;
    readonly View view;
    readonly ShadedPicture picture;
    /// <summary>
    /// Where the pose's point (0, 0) lies in the picture; At adds both to each joint.
    /// </summary>
    readonly double middle,
        ground;
    /// <summary>
    /// Set by the pose's note "slim": thinner arms, a slightly higher dress hem and a narrower cape
    /// from the side.
    /// </summary>
    readonly bool small;

    Figure(Wardrobe wardrobe, Person who, Outfit wear, Pose pose, View view, ShadedPicture picture)
    {
        (this.wardrobe, this.who, this.wear, this.pose, this.view, this.picture) = (wardrobe, who, wear, pose, view, picture);
        (middle, ground, small) = (picture.Width / 2, picture.Height - 2, pose.Notes.Contains("slim"));
    }

    public static Picture Draw(Wardrobe wardrobe, Person who, Outfit wear, Motion motion, int width, int height)
    {
        // The direction goes to the picture alone. All methods below draw a side view facing left,
        // with the toe to the left and the cape and scarf trailing to the right.
        var picture = new ShadedPicture(width, height, motion.IsRight);
        new Figure(wardrobe, who, wear, motion.Pose, motion.View, picture).Draw();
        return picture.Finish();
    }

    /// <summary>
    /// Y is negative above the ground, and only Y is stretched. With Height 1 a joint at -13 moves
    /// to -14, while a foot at 0 stays on the ground.
    /// </summary>
    Point At(Point p) => (middle + p.X, ground + p.Y * (1 + who.Height / 13.0));

    void Draw()
    {
        Point neck = At(pose.Neck),
            hip = At(pose.Hip);
        // From the front and the side the cape hangs behind everything, so it comes first; from
        // the back it has to cover the body and is drawn after it.
        if (view != View.Back)
            Cape(neck, hip);
        if (view == View.Side)
            Arm(pose.FarArm, -1);
        Leg(pose.FarLeg, -1);
        Leg(pose.NearLeg, 1);
        // In a side view the note "back" puts the near arm under the body; otherwise it comes
        // after the head and scarf.
        bool reachesBack = pose.Notes.Contains("back");
        if (reachesBack)
            Arm(pose.NearArm, 1);
        Body(neck, hip);
        // Seen from the front or back, the note "over" holds the arms until the head is done, so
        // that raised hands lie over it.
        bool reachesUp = pose.Notes.Contains("over");
        if (view != View.Side && !reachesUp)
            Arms();
        if (view == View.Back)
            Cape(neck, hip);
        if (view == View.Front)
            Mantle(neck);
        Head(neck);
        Scarf(neck);
        if (view == View.Side && !reachesBack)
            Arm(pose.NearArm, 1);
        if (view == View.Side)
            Mantle(neck);
        else if (reachesUp)
            Arms();

        void Arms()
        {
            Arm(pose.FarArm, -1);
            Arm(pose.NearArm, 1);
        }
    }

    /// <summary>
    /// Half the width of the trunk, as it is laid off to both sides of the spine. Girth 2 gives 6
    /// from the front but 4.5 from the side.
    /// </summary>
    double Shoulder => view == View.Side ? 3.5 + who.Girth * .5 : 4 + who.Girth;

    /// <summary>
    /// Joints are the elbow and the hand; side is 1 for the near arm and -1 for the far one.
    /// </summary>
    void Arm(Point[] joints, int side)
    {
        picture.NextPart();
        int thick = small || who.Girth < 0 ? 2 : 3;
        // From the front or back the arm hangs one pixel outside the trunk; from the side it stays
        // within a pixel of the spine.
        double off = view == View.Side ? (pose.Lying ? 0 : side) : side * (Shoulder + 1);
        Point shoulder = At((pose.Neck.X + off, pose.Neck.Y + (pose.Lying ? 1 : 2))),
            elbow = At(joints[0]),
            hand = At(joints[1]);
        // The joints of the pose know nothing of girth, so elbow and hand move out along with the
        // wider shoulder.
        if (view != View.Side)
        {
            elbow.X += side * who.Girth;
            hand.X += side * who.Girth;
        }
        // The sleeve ends at 0.7 of the forearm and leaves the hand bare. With the elbow at Y 10
        // and the hand at 20 the wrist is at 17, and the cuff runs from 13.5 to 17.
        Point wrist = (elbow.X + (hand.X - elbow.X) * .7, elbow.Y + (hand.Y - elbow.Y) * .7);
        picture.Limb(wear.Sleeve ?? who.Skin, thick, shoulder, elbow, wrist);
        if (wear.Cuff != null)
            picture.Limb(wear.Cuff, thick, ((elbow.X + wrist.X) / 2, (elbow.Y + wrist.Y) / 2), wrist);
        // A limb from a point to itself is just a dot.
        picture.Limb(who.Skin, 2, hand, hand);
    }

    void Leg(Point[] joints, int side)
    {
        picture.NextPart();
        Point hip = At((pose.Hip.X + side * (view == View.Side ? 1 : 2), pose.Hip.Y)),
            knee = At(joints[0]),
            foot = At(joints[1]);
        picture.Limb(wear.Legs ?? who.Skin, 3, hip, knee, foot);
        // The boot reaches from the middle of the shin to the foot and is laid over the leg drawn
        // before it.
        var boot = Mask.Stroke(3, ((knee.X + foot.X) / 2, (knee.Y + foot.Y) / 2), foot);
        if (view == View.Side && !pose.Lying)
            boot[(int)Math.Floor(foot.X + .5) - 2, (int)Math.Floor(foot.Y + .5)] = true; // the toe
        picture.Shape(boot, wear.Boots);
    }

    /// <summary>
    /// Works along the spine, so the trunk leans with the pose. Neck and hip must not coincide,
    /// since their distance is a divisor.
    /// </summary>
    void Body(Point neck, Point hip)
    {
        double dx = neck.X - hip.X,
            dy = neck.Y - hip.Y,
            length = Math.Sqrt(dx * dx + dy * dy);
        Point along = (dx / length, dy / length);
        // Steps across the spine and up along it. For an upright body along is (0, -1), so Off(p,
        // 3, 1) is 3 to the right and 1 up.
        Point Off(Point p, double across, double up = 0) => (p.X - along.Y * across + along.X * up, p.Y + along.X * across + along.Y * up);
        double s = Shoulder,
            w = s - .5;
        // Knees count as well as feet, so a skirt also spans a knee that sticks out further than
        // the foot.
        Point[] feet = [At(pose.NearLeg[1]), At(pose.FarLeg[1]), At(pose.NearLeg[0]), At(pose.FarLeg[0])];
        double hem = feet.Max(f => f.Y),
            left = Math.Min(feet.Min(f => f.X) - 1, hip.X - w),
            right = Math.Max(feet.Max(f => f.X) + 2, hip.X + w);

        picture.NextPart();
        // The "or" belongs to the pattern, so the check for lying holds for both cuts.
        if (wear.Cut is Cut.Robe or Cut.Dress && !pose.Lying) // follows the feet
        {
            // A dress takes the robe's outline, pulls its sides in by 0.3 of the way to the hip
            // and ends about halfway down: hip at 20 and feet at 40 give a hem at 32, or 31.5 when
            // small.
            if (wear.Cut == Cut.Dress)
                (left, right, hem) = (left + (hip.X - left) * .3, right + (hip.X - right) * .3, (hip.Y + hem) / 2 + (small ? 1.5 : 2));
            var skirt = Mask.Area(
                Off(hip, -w, 1),
                Off(hip, w, 1),
                (right - 1, hem - 2),
                (right, hem - 1),
                (right - 2, hem),
                (left + 2, hem),
                (left, hem - 1),
                (left + 1, hem - 2)
            );
            picture.Shape(skirt, wear.Body);
            // Picks the skirt's pixels that have no skirt right below them, which leaves a thin
            // border along the hem.
            picture.Shape(skirt.Where((x, y) => y > hip.Y && !skirt[x, y + 1]), wear.Trim);
        }
        if (wear.Cut == Cut.Coat && !pose.Lying)
            picture.Area(
                wear.Body,
                Off(hip, -w, 1),
                Off(hip, w, 1),
                (hip.X + w + 1, hip.Y + 4),
                (hip.X - w - (view == View.Side ? 0 : 1), hip.Y + 4)
            );
        // The same mask that paints the trunk later keeps the chest drawing inside it.
        var trunk = Mask.Area(Off(neck, -s), Off(neck, s), Off(hip, w, -1), Off(hip, -w, -1));
        picture.Shape(trunk, wear.Body);
        if (wear.Cut is Cut.Coat or Cut.Robe && !pose.Lying)
            trunk.With(Mask.Area(Off(hip, -w, 1), Off(hip, w, 1), (hip.X + w, hip.Y + 4), (hip.X - w, hip.Y + 4)));
        if (wear.Chest != null)
            Chest(wear.Chest, neck, along, trunk);
    }

    /// <summary>
    /// The front follows the spine row by row, so it leans and lies down with the body. From behind only what goes all the way round is
    /// seen.
    /// </summary>
    void Chest(Picture chest, Point neck, Point up, Mask trunk)
    {
        const int collar = 5;
        for (int j = 0; j < chest.Height; j++)
        for (int i = 0; i < chest.Width; i++)
        {
            char c = chest[i, j];
            if (view == View.Back && (j < collar || !"pPKvxt".Contains(c)))
                continue;
            // Column 3.5 is the middle of the drawing, so columns 0 to 7 run from -3.5 to 3.5
            // about the spine. From the side all of it shifts 1.5 to the left, towards the front
            // of the body.
            double down = j + .5,
                across = i - 3.5 - (view == View.Side ? 1.5 : 0);
            int x = (int)Math.Floor(neck.X - up.X * down + (pose.Lying ? 0 : across)),
                y = (int)Math.Floor(neck.Y - up.Y * down + (pose.Lying ? across : 0));
            // Letters that Cloth does not know give null, fail the pattern and let the trunk show
            // through.
            if (trunk[x, y] && Cloth(c) is var (material, step))
                picture.Set(x, y, material, step);
        }
    }

    (Material, int)? Cloth(char c) =>
        c switch
        {
            'b' => (wear.Body, 1),
            'L' => (wear.Body, 3),
            't' => (wear.Trim, 1),
            'v' => (wear.Trim, 2),
            'x' => (wear.Trim, 3),
            's' => (white, 1),
            'S' => (white, 2),
            'W' => (white, 3),
            'p' => (leather, 1),
            'P' => (leather, 2),
            'Q' => (leather, 3),
            >= '1' and <= '3' => (who.Skin, c - '0'),
            'K' => (belt, 1),
            _ => null,
        };

    /// <summary>The cape's collar lies over the shoulders and the tops of the arms.</summary>
    void Mantle(Point neck)
    {
        if (wear.Cape == null || pose.Lying)
            return;
        picture.NextPart();
        // Arms start at Shoulder + 1, so a collar of Shoulder + 2 is wide enough to cover their
        // tops.
        double s = view == View.Side ? 4 : Shoulder + 2,
            y = neck.Y + 2;
        picture.Area(
            wear.Cape,
            (neck.X - s + 1, y - 1),
            (neck.X + s - 1, y - 1),
            (neck.X + s, y + 2),
            (neck.X + 1, y + 1),
            (neck.X - 1, y + 1),
            (neck.X - s, y + 2)
        );
        picture.Limb(buckle, 1, (neck.X - 1, y), (neck.X - 1, y));
    }

    void Cape(Point neck, Point hip)
    {
        if (wear.Cape == null || pose.Lying)
            return;
        picture.NextPart();
        // The hem hangs one below the middle between hip and ground: 30 and 46 give 39.
        double hem = (hip.Y + ground) / 2 + 1,
            s = Shoulder;
        if (view == View.Side)
            picture.Area(
                wear.Cape,
                (neck.X - 1, neck.Y),
                (neck.X + s + 1, neck.Y),
                (hip.X + s + (small ? 2 : 4) + pose.Sway, hem),
                (hip.X, hem)
            );
        else
            picture.Area(wear.Cape, (neck.X - s - 1, neck.Y), (neck.X + s + 1, neck.Y), (neck.X + s + 2, hem), (neck.X - s - 2, hem));
    }

    void Scarf(Point neck)
    {
        if (who.Scarf == null)
            return;
        picture.NextPart();
        // The neck of a lying body points sideways, so the scarf becomes a short upright stroke
        // without a loose end.
        if (pose.Lying)
        {
            picture.Limb(who.Scarf, 2, (neck.X, neck.Y - 2), (neck.X, neck.Y + 2));
            return;
        }
        double y = neck.Y + 2,
            s = view == View.Side ? 3 : 4;
        picture.Area(who.Scarf, (neck.X - s, y - 1), (neck.X + s, y - 1), (neck.X + s - 1, y + 1), (neck.X - s + 1, y + 1));
        if (!who.HasLongScarf)
            return;
        // Sway moves only the lower end, so the scarf swings from its knot.
        if (view == View.Side)
            picture.Limb(who.Scarf, 2, (neck.X + s + 1, y + 1), (neck.X + s + 2 + pose.Sway, y + 4));
        else
            picture.Limb(who.Scarf, 2, (neck.X + 2, y), (neck.X + 2 + pose.Sway, y + 3));
    }

    /// <summary>
    /// Lays face, hair, beard and hat over each other. A face that the wardrobe lacks falls back to
    /// "face"; a missing style, beard or hat is left out.
    /// </summary>
    void Head(Point neck)
    {
        picture.NextPart();
        var hat = wear.Hat == "" ? null : wardrobe.Head(wear.Hat, view);
        Lay(wardrobe.Head(pose.Face, view) ?? wardrobe.Head("face", view), null, null);
        // A hat whose first note is "hides" takes the place of the hair. Without a hat the pattern
        // does not match and the hair is drawn.
        if (hat?.Notes is not ["hides", ..])
            Lay(wardrobe.Head(who.Style, view), null, wear.Trim);
        Lay(wardrobe.Head(who.Beard, view), null, null);
        picture.NextPart();
        // Hat drawings have two rows more above the head: with the neck at 30 the face starts at
        // row 20 and the hat at 18.
        Lay(hat, wear.HatTone, wear.HatTrim, up: 2);

        void Lay(Drawings.Drawing? drawing, Material? tone, Material? trim, int up = 0)
        {
            if (drawing is null)
                return;
            (Material, int)? Tone(char c) => Colour(c, tone ?? who.Hair, trim ?? who.Hair);
            // A lying head is a square of 12 cut from the middle of the drawing and set on the
            // ground. Skipping the hat's two upper rows lines it up with the face.
            if (pose.Lying)
                picture.Lay(
                    drawing.Picture.Part((drawing.Picture.Width - 12) / 2, up, 12, 12),
                    (int)neck.X,
                    (int)ground - 12,
                    Tone,
                    lying: true
                );
            else
                picture.Lay(
                    drawing.Picture,
                    (int)Math.Floor(neck.X) - drawing.Picture.Width / 2 + pose.Nod.X,
                    (int)Math.Floor(neck.Y) - 10 - up + pose.Nod.Y,
                    Tone,
                    sway: pose.Sway,
                    turnsLight: tone is null
                );
        }
    }

    (Material, int)? Colour(char c, Material hat, Material trim) =>
        c switch
        {
            >= '0' and <= '3' => (who.Skin, c - '0'),
            >= 'a' and <= 'e' => (who.Hair, c - 'a'),
            >= 'm' and <= 'q' => (hat, c - 'm'),
            >= 't' and <= 'v' => (trim, c - 't'),
            'x' or 'y' => (trim, c - 'x' + 3),
            'K' => pose.EyesShut ? (who.Skin, 3) : (Material.Ink, 0),
            'J' => pose.EyesShut ? (who.Skin, 0)
            : who.Eye is { } eye ? (eye, 1)
            : (Material.Ink, 2),
            'L' => pose.EyesShut ? (who.Skin, 0)
            : who.Skin.IsDark ? (white, 2)
            : (who.Skin, 3),
            'W' => (white, 3),
            'w' => (white, 2),
            _ => null,
        };
}
