namespace ContentBuilder.Pictures.Places;

/// <summary>The evening sky that one sees across a bay, in the tones of the title, and what the sea makes of it.</summary>
static class Horizon
{
    /// <summary>So many rows of far, smooth water lie above the first wave.</summary>
    public const int Far = 3;
    const string Tones = "LMNOPR";
    static readonly int[] rows = [12, 22, 18, 14, 9, 5]; // of each tone, down to the water

    static readonly (int X, int Base, int[] Heaps, char Body, char Lit)[] clouds =
    [
        (96, 66, [4, 7, 5, 9, 6, 4], 'N', 'P'),
        (40, 72, [3, 5, 4, 3], 'O', 'R'),
        (392, 62, [5, 8, 11, 7, 9, 5], 'N', 'P'),
        (330, 71, [3, 4, 6, 3], 'O', 'R'),
        (334, 31, [4, 6, 4, 7, 4], 'L', 'N'),
    ];

    public static Picture Sky(int width)
    {
        var sky = new Picture(width, rows.Sum());
        int top = 0;
        for (int band = 0; band < rows.Length; top += rows[band++])
        {
            sky.Fill(0, top, width, rows[band], Tones[band]);
            if (band is 0 or > 4)
                continue;
            // Where two bands meet, one row of each is exchanged.
            sky.Fill(0, top - 2, width, 1, Tones[band]);
            sky.Fill(0, top + 1, width, 1, Tones[band - 1]);
        }
        for (int i = 0; i < width / 14; i++)
            sky[Grounds.Hash(i, 3) % width, 2 + Grounds.Hash(i, 8) % 34] = i % 4 == 0 ? '4' : '2';
        foreach (var cloud in clouds)
        {
            var shape = Cloud.Heap(cloud.Heaps, cloud.Body);
            sky.Draw(
                shape.Map((_, y, c) => c != Palette.Clear && y >= shape.Height - 2 ? cloud.Lit : c),
                cloud.X - Cloud.Left,
                cloud.Base - shape.Height
            );
        }
        return sky;
    }

    /// <summary>The last light lies on the water in strokes that grow rarer towards the viewer.</summary>
    public static Picture Glow(int width) => Picture.Paint(width, 32, (x, y) =>
        {
            if (y < Far)
                return y == 0 ? 'P'
                    : y == 1 ? 'O'
                    : 'N';
            int stroke = (x + Grounds.Hash(y, 5) % 64) / (9 + y % 3 * 4);
            return y % 2 == 0 && Grounds.Hash(stroke, y, 4) % 100 < 56 - y * 2
                ? y < 9
                    ? 'P'
                    : 'O'
                : Palette.Clear;
        });
}
