namespace ContentBuilder.Pictures.Figures;

/// <summary>Pixels remember material, step and layer, so that light, contact shadows and outlines are rules and not drawing.</summary>
/// <param name="mirrored">Everything is turned before it is lit: light always comes from the upper left.</param>
sealed class ShadedPicture(int width, int height, bool mirrored = false)
{
    /// <summary>Takes away what was there.</summary>
    const char Bare = '-';

    readonly record struct Pixel(Material? Material, int Step, int Layer);

    readonly Pixel[] pixels = new Pixel[width * height];
    int layer;

    public int Width => width;
    public int Height => height;

    Pixel this[int x, int y] => (uint)x < width && (uint)y < height ? pixels[y * width + x] : default;

    /// <summary>What is drawn until the next call is one part and lies above what came before.</summary>
    public void NextPart() => layer++;

    void Put(int x, int y, Material material, int step)
    {
        if ((uint)x < width && (uint)y < height)
            pixels[y * width + x] = new(material, step, layer);
    }

    void Clear(int x, int y)
    {
        if (mirrored)
            x = width - 1 - x;
        if ((uint)x < width && (uint)y < height)
            pixels[y * width + x] = default;
    }

    public void Set(int x, int y, Material material, int step) => Put(mirrored ? width - 1 - x : x, y, material, step);

    /// <summary>Fills a mask; the tone follows from where a pixel lies between the edges.</summary>
    public void Shape(Mask mask, Material material)
    {
        if (mirrored)
        {
            var turned = new Mask();
            foreach (var (x, y) in mask.Pixels)
                turned[width - 1 - x, y] = true;
            mask = turned;
        }
        int Run(int x, int y, int dx, int dy)
        {
            int n = 0;
            while (mask[x + dx * (n + 1), y + dy * (n + 1)])
                n++;
            return n;
        }
        foreach (var (x, y) in mask.Pixels)
        {
            int left = Run(x, y, -1, 0),
                right = Run(x, y, 1, 0),
                up = Run(x, y, 0, -1),
                down = Run(x, y, 0, 1);
            double w = left + right + 1,
                h = up + down + 1;
            double lit = ((right - left) / w / w + (down - up) / h / h) / (1 / w + 1 / h); // the shorter way counts more
            int top = Math.Min(w, h) <= 2 ? 2 : 3; // thin things would sparkle
            Put(
                x,
                y,
                material,
                lit > .38 ? top
                    : lit < -.3 ? 1
                    : 2
            );
        }
    }

    public void Limb(Material material, int thick, params ReadOnlySpan<(double X, double Y)> joints) =>
        Shape(Mask.Stroke(thick, joints), material);

    public void Area(Material material, params ReadOnlySpan<(double X, double Y)> corners) => Shape(Mask.Area(corners), material);

    /// <summary>Lays on a drawing whose letters are turned into materials and tones.</summary>
    /// <param name="sway">How far what hangs below the chin swings to the side.</param>
    /// <param name="turnsLight">It has no pattern but its light.</param>
    public void Lay(
        Picture drawing,
        int x,
        int y,
        Func<char, (Material, int)?> tone,
        bool lying = false,
        int sway = 0,
        bool turnsLight = false
    )
    {
        const int chin = 12;
        var row = new (Material Material, int Step)?[drawing.Width];
        for (int j = 0; j < drawing.Height; j++)
        {
            for (int i = 0; i < row.Length; i++)
                row[i] = tone(drawing[i, j]);
            if (mirrored && turnsLight)
                TurnLight(row);
            for (int i = 0; i < row.Length; i++)
                if (drawing[i, j] == Bare && !lying)
                    Clear(x + i, y + j);
                else if (row[i] is var (material, step))
                    if (lying)
                        Set(x + drawing.Height - 1 - j, y + i, material, step);
                    else
                        Set(x + i + (j >= chin ? sway : 0), y + j, material, step);
        }
    }

    /// <summary>Drawings are lit from the left. So that they still are when turned, the tones of each run of a material change places.</summary>
    static void TurnLight((Material Material, int Step)?[] row)
    {
        for (int from = 0, to; from < row.Length; from = to)
        {
            for (to = from + 1; to < row.Length && row[to]?.Material == row[from]?.Material; to++) { }
            Array.Reverse(row, from, to - from);
        }
    }

    /// <summary>Adds the contact shadows between parts and the coloured outline around the whole.</summary>
    public Picture Finish() =>
        new Picture(width, height).Map(
            (x, y, _) =>
            {
                var p = this[x, y];
                if (p.Material is null)
                {
                    Pixel best = default;
                    foreach (var near in new[] { this[x, y + 1], this[x + 1, y], this[x - 1, y], this[x, y - 1] })
                        if (near.Material != null && (best.Material == null || near.Layer > best.Layer))
                            best = near;
                    return best.Material?[0] ?? Palette.Clear;
                }
                int step = p.Step;
                foreach (var above in new[] { this[x - 1, y], this[x, y - 1] })
                    if (above.Material != null && above.Layer > p.Layer)
                        step = Math.Min(step, above.Material == p.Material ? 0 : Math.Max(p.Step - 1, 0));
                if (this[x + 1, y] is { Material: { } right } beside && beside.Layer > p.Layer && right == p.Material)
                    step = Math.Min(step, 1);
                return p.Material[step];
            }
        );
}
