/*
 * Paints the tower in layers from the ground strip and the wall to the roof, the windows and the
 * door. Each layer covers what lies below it, so their order matters. The letters are tones of the
 * palette, and open only chooses how far the door leaf stands open.
 */
namespace ContentBuilder.Pictures.Places;

/// <summary>The bell tower: three cells wide, eight high.</summary>
static class Tower
{
    public static Picture Paint(Drawings parts, int open)
    {
        var p = new Picture(48, 128);
        // The wall covers most of this strip; it shows in the two lowest rows and to the right of
        // x = 40.
        p.Fill(8, 124, 38, 4, '_');
        for (int y = 30; y < 126; y++)
        for (int x = 7; x < 41; x++)
        {
            // Courses of 6 rows with stones 11 wide, each course shifted by 5: joints fall at x =
            // 8, 19 and 30 in course 5, at 14, 25 and 36 in course 6.
            int r = y / 6,
                u = (x + r * 5) % 11;
            bool seam = y % 6 == 5 || u == 0,
                lit = y % 6 == 0 || u == 1;
            char c =
                x is 7 or 40 || y == 125 ? 'K'
                : x < 18
                    ? seam ? '3'
                        : lit ? '5'
                        : '4'
                : x < 33
                    ? seam ? '2'
                        : lit ? '4'
                        : '3'
                : seam ? '1'
                : lit ? '3'
                : 'x';
            p[x, y] = c;
        }
        foreach (int y in new[] { 30, 60, 118 })
            p.Fill(5, y, 38, 6, 'K')
                .Fill(6, y + 1, 36, 4, '4')
                .Fill(6, y + 1, 26, 1, '5')
                .Fill(32, y + 1, 10, 4, '3')
                .Fill(6, y + 4, 36, 1, '2');
        // belfry with the bell
        for (int y = 38; y < 60; y++)
        for (int x = 13; x < 35; x++)
            if (y > 46 || Math.Pow(x - 23.5, 2) + Math.Pow(y - 47, 2) < 110)
                p[x, y] = y > 46 && x is 13 or 34 || Math.Pow(x - 23.5, 2) + Math.Pow(y - 47, 2) > 88 && y <= 46 ? '1' : 'k';
        // Only after the opening has been filled, which would cover the bell.
        p.Draw(parts["bell"], 17, 42);
        // roof
        for (int y = 3; y < 31; y++)
        for (int x = 0; x < 48; x++)
        {
            // Half the roof's width, growing faster below row 22: 12.8 pixels there, 22.1 at row
            // 30. The .5 in a measures from pixel centres, so columns 23 and 24 lie evenly about
            // the middle.
            double half = 1 + (y - 3) * .62 + (y > 22 ? (y - 22) * .55 : 0),
                a = x + .5 - 24;
            if (Math.Abs(a) > half)
                continue;
            int row = y % 5;
            p[x, y] =
                Math.Abs(a) > half - 1 || y == 30 ? 'l'
                : a < -half * .3
                    ? row == 4 ? 'n'
                        : 'o'
                : a < half * .35
                    ? row == 4 ? 'm'
                        : 'n'
                : row == 4 ? 'l'
                : 'm';
        }
        p.Fill(23, 0, 2, 5, 'I').Fill(22, 2, 4, 1, 'J');
        // rose window, slit, door
        for (int y = -8; y <= 8; y++)
        for (int x = -8; x <= 8; x++)
        {
            // Squared distance, so the rings need no root: (8, 0) gives 64 and the rim, (6, 0) 36
            // and the inner ring, (5, 0) 25 and a bar.
            int d = x * x + y * y;
            if (d <= 68)
                p[23 + x, 78 + y] =
                    d > 50 ? 'K'
                    : d > 34 ? 'I'
                    : x == 0 || y == 0 ? 'G'
                    : x + y < 0 ? 'z'
                    : 'Z';
        }
        p.Fill(22, 92, 4, 10, 'K').Fill(23, 93, 2, 8, 'Z');
        return p.Draw(DoorLeaf.Open(parts["door"], open), 17, 103);
    }
}
