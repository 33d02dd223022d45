/*
 * Paints the lighthouse, its house and its fog bell straight into a picture that the caller owns.
 * Draw works upwards from the foot, through shaft, gallery and lamp room to the dome, and Row
 * paints and outlines each round part line by line. Later parts cover earlier ones, so the order
 * of the calls is part of the drawing. The top ends 110 rows above the foot.
 */
namespace ContentBuilder.Pictures.Title;

/// <summary>The tower on the cape, built row by row: each row has a half width and one order of tones from left to right.</summary>
static class Lighthouse
{
    public static void Draw(Picture picture, int middle, int foot)
    {
        // The house comes first, because the widening shaft covers its left edge.
        House(picture, middle + 12, foot);
        for (int y = foot - 78; y <= foot; y++)
        {
            // t runs from 0 at the top to 1 at the foot, so the half width grows from 7 to 13.5,
            // fastest near the ground.
            double t = (y - (foot - 78)) / 78.0;
            double half = 7 + 5 * t * t + 1.5 * t;
            bool band = (y - foot + 78) is > 18 and < 34 or > 50 and < 64;
            Row(picture, middle, y, half, band ? "DCCBBA" : "e44321");
        }
        foreach (int up in new[] { 24, 43, 62 }) // lit windows
            picture.Fill(middle - 2, foot - up, 4, 6, 'q').Fill(middle - 1, foot - up + 1, 2, 4, 'J');
        picture.Fill(middle - 3, foot - 9, 6, 10, 'q').Fill(middle - 2, foot - 8, 4, 9, 's');

        int top = foot - 79;
        for (int y = top - 3; y <= top; y++)
            Row(picture, middle, y, y == top ? 9 : 11, "433211"); // gallery
        // The lamp room, painted later, hides the middle of this railing; only its ends remain.
        for (int x = -10; x <= 10; x += 4)
            picture.Fill(middle + x, top - 8, 1, 5, '2');
        picture.Fill(middle - 11, top - 8, 22, 1, '3');
        for (int y = top - 18; y < top - 3; y++)
            Row(picture, middle, y, 6, "EJ55JE"); // lamp room
        picture.Fill(middle - 3, top - 18, 1, 15, 'H').Fill(middle + 2, top - 18, 1, 15, 'H');
        // Half widths follow a circle of radius 8, from 8 down to about 3.9; a ninth row would
        // have none.
        for (int y = 0; y < 8; y++)
            Row(picture, middle, top - 19 - y, Math.Sqrt(64 - y * y), "DCCBBA"); // dome
        picture.Fill(middle - 1, top - 31, 2, 5, 'I');
        picture.Draw(Picture.FromRows(bell).Outlined('q'), middle - 19, top - 1); // the fog bell on its arm
    }

    static readonly string[] bell = ["rrrrrrr", "..I....", ".JIH...", ".JIH...", ".JIH...", "JJIHG..", "..q...."];

    static void Row(Picture picture, int middle, int y, double half, string tones)
    {
        int left = (int)Math.Round(middle - half),
            right = (int)Math.Round(middle + half);
        // x stays below right, so the index stays inside tones: 18 pixels and six tones give three
        // pixels each.
        for (int x = left; x < right; x++)
            picture[x, y] = tones[(int)((x - left) / (double)(right - left) * tones.Length)];
        picture[left - 1, y] = picture[right, y] = 'k';
    }

    static void House(Picture picture, int x, int foot)
    {
        picture.Fill(x, foot - 14, 26, 15, 'q').Fill(x + 1, foot - 13, 24, 13, '3').Fill(x + 17, foot - 13, 8, 13, '2');
        // The roof starts on the wall's top border and replaces it, reaching two pixels past both
        // sides.
        for (int y = 0; y < 9; y++)
            picture.Fill(
                x - 2 + y / 2,
                foot - 14 - y,
                30 - y,
                1,
                y == 0 ? 'A'
                    : y > 6 ? 'C'
                    : 'B'
            );
        picture.Fill(x + 6, foot - 9, 5, 5, 'q').Fill(x + 7, foot - 8, 3, 3, 'J');
        picture.Fill(x + 18, foot - 9, 4, 5, 'q').Fill(x + 19, foot - 8, 2, 3, 'I');
    }
}
