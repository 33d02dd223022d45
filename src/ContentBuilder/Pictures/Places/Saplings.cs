/*
 * Draws the small plants, stones and stumps of the land once, when the class is first used, and
 * keeps them in arrays with several variants of each kind. Trees, pines, bushes, stones and stumps
 * share one canvas size: Shadow paints the ground shadow first, and the trunk, crown or rock goes
 * over it. Flowers and tufts are plain text pictures with neither that canvas nor a shadow.
 */
namespace ContentBuilder.Pictures.Places;

/// <summary>What grows and lies about on the land from far, a cell wide or little more. Whoever walks passes before and behind it.</summary>
static class Saplings
{
    /// <summary>
    /// The helpers write their ground rows, such as 26, 28 and 30, as plain numbers, so a new
    /// Height alone would not move the ground.
    /// </summary>
    const int Width = 32,
        Height = 32,
        Middle = 16;

    public static readonly Picture[] Broad =
    [
        Tree("fghij", 4, (16, 15, 5), (12.5, 18, 3.8), (20, 18, 4)),
        Tree("fghij", 3, (14, 14, 4.4), (19, 15.5, 4.4), (16, 19, 4.6), (11.5, 18.5, 3.4), (21.5, 19.5, 3.2)),
        Tree("fghhi", 3, (16, 10, 4.6), (11, 14, 4.6), (21, 14, 4.8), (16, 16, 5), (9.5, 18.5, 3.8), (22.5, 18.5, 4), (16, 20.5, 4.4)),
    ];
    /// <summary>
    /// The second tree gets other trunk tones: its trunk is drawn in 'r' and 's', letters that its
    /// crown ramp does not hold.
    /// </summary>
    public static readonly Picture[] Slender =
    [
        Tree("fghhi", 3, (16, 7, 2.4), (15.6, 11, 3.2), (16.4, 15, 3.6), (16, 19.5, 3.6)),
        Tree("ghiij", 4, (16, 9.5, 3), (14.2, 13.5, 3.3), (18, 15.5, 3.3), (15.4, 18.6, 3.3)).Recolour("rs", "25"),
    ];
    public static readonly Picture[] Pines = [Pine(17, 5.4), Pine(21, 6.4), Pine(13, 4.4)];
    public static readonly Picture[] Bushes =
    [
        Low(8, 3, "fghij", (14, 26, 3.2), (18, 27, 2.8)),
        Low(6, 2, "fghhi", (16, 26.5, 3)),
        Low(12, 3, "fghhi", (11.5, 27, 2.8), (15.5, 25.4, 3.4), (20.5, 26.8, 3)).Draw(Picture.Text("C..\n...\n..C"), 13, 24),
    ];
    public static readonly Picture[] Stones =
    [
        Rocks("...KKKK....\n..K4433K...\n.K443332K..\nK44333221K.\nK33332211K.\n.KKKKKKKK.."),
        Rocks(".....KKK....\n.KK.K443K...\nK43KK4332K..\nK3224332211K\n.KKKKKKKKKK."),
        Rocks("..KKK.......\n.K443K......\nK44332K.KK..\nK33221KK43K.\n.KKKKK.K321K\n........KKK."),
    ];
    public static readonly Picture[] Stumps =
    [
        Rocks("..qqqq..\n.quttuq.\n.qtuutq.\nqrqqqqrq\nqsrrsrrq\n.qqqqqq."),
        Rocks(".qqqqqqqqq..\nqutsrsssrrq.\nqtusrrsrrrrq\n.qqqqqqqqqq."),
    ];

    /// <summary>Flowers and blades that never touch the edge of their cell.</summary>
    public static readonly Picture[] Flowers =
    [
        Picture.Text("...C........\n..CJC...C...\n...C...CJC..\n...h....C...\n......C..h..\n.....CJC....\n......C....."),
        Picture.Text("..5......5..\n.5J5....5J5.\n..5..5...5..\n....5J5.....\n.h...5...h.."),
        Picture.Text("...Y.....\n..YXY..Y.\n...X..YXY\n.Y.h...X.\nYXY....h.\n.X.......\n.h......."),
        Picture.Text("....J...J..\n.J.JIJ.JIJ.\nJIJ.J...J..\n.J...J...h.\n.h..JIJ....\n.....J....."),
    ];
    public static readonly Picture[] Tufts =
    [
        Picture.Text("..v....v...\n.vhv.v.hv..\n..hvhvhhv..\n...hhhhh..."),
        Picture.Text("......v....\nv....vhv...\nhv..v.hhv..\n.hvhh......"),
        Picture.Text(".j...j....\n.vj.jv.j..\n..vhvhjv..\n...hhhv..."),
        Picture.Text("..v.\n.vhv\nvhh.\n....\n........v\n.......vhv\n........hh"),
    ];

    /// <summary>
    /// A flat ellipse around row 28.5, where width is half its breadth. It is pushed to the right
    /// by .35 of that: a width of 8 around 16 gives a centre at 18.8 and a span from 10.8 to 26.8.
    /// </summary>
    static Picture Shadow(double width, double x = Middle) =>
        Picture.Paint(Width, Height, (px, py) =>
            Math.Pow((px + .5 - x - width * .35) / width, 2) + Math.Pow((py + .5 - 28.5) / 2.3, 2) < 1 ? '_' : Palette.Clear
        );

    static Picture Tree(string ramp, int trunk, params (double X, double Y, double R)[] crown)
    {
        // How far the crown reaches from the trunk's axis, and its upper and lower ends. At least
        // one circle is needed, since Max and Min throw on an empty list.
        double half = crown.Max(c => Math.Abs(c.X - Middle) + c.R),
            top = crown.Min(c => c.Y - c.R),
            bottom = crown.Max(c => c.Y + c.R);
        var p = Shadow(half).Fill(Middle - 1, 20, 1, 9, 's').Fill(Middle, 20, 1, 9, 'r').Fill(Middle - 2, 28, 4, 1, 'q');
        // The crown hangs so low that only this much of the trunk is seen.
        int down = (int)(28 - trunk - bottom);
        // Drawn last, so that the crown hides the upper trunk. The first broad tree has its lowest
        // point at 22 and a trunk of 4, so it moves down by 28 - 4 - 22 = 2.
        return p.Draw(Plants.Crown(Width, Height, ramp, Middle, (top + bottom) / 2, half * 1.2, crown), 0, down);
    }

    static Picture Pine(int height, double half)
    {
        var tree = Picture.Paint(Width, Height, (x, y) =>
        {
            int t = y - (26 - height);
            if (t < 0 || y > 26)
                return Palette.Clear;
            // Each tier widens over six rows and then snaps back, while the whole grows towards
            // the foot. For height 17 and half 5.4 the reach is about 3.3 at t = 5 and 2.1 at t =
            // 6.
            double skirt = t % 6 / 6.0,
                reach = .8 + half * (t * .7 / height + .3 * skirt),
                a = x + .5 - Middle;
            return Math.Abs(a) > reach ? Palette.Clear
                : a < -reach * .35 && t % 6 > 2 ? 'i'
                : a < reach * .2 ? 'h'
                : 'g';
        });
        return Shadow(half + 1).Fill(Middle - 1, 26, 2, 3, 'r').Draw(tree.Enclosed('f'), 0, 0);
    }

    /// <summary>
    /// Unlike Tree, this does not move the crown, so the circles must be given where they are to
    /// lie, around row 26.
    /// </summary>
    static Picture Low(double shadow, double size, string ramp, params (double, double, double)[] crown) =>
        Shadow(shadow * .7).Draw(Plants.Crown(Width, Height, ramp, Middle, 26, size * 2, crown), 0, 0);

    static Picture Rocks(string rows)
    {
        var stones = Picture.Text(rows);
        // Centred on the canvas with the lowest row at 29, whatever the size of the text: 12 by 6
        // lands at 10, 24.
        return Shadow(stones.Width * .5).Draw(stones, Middle - stones.Width / 2, 30 - stones.Height);
    }
}
