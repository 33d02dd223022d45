namespace ContentBuilder.Pictures;

/// <summary>Clouds are heaps of discs on a flat base.</summary>
static class Cloud
{
    /// <summary>Where the middle of the first disc is in the picture.</summary>
    public const int Left = 8;

    /// <summary>The last row is the base.</summary>
    public static Picture Heap(int[] radii, char body)
    {
        int height = radii.Max() + 1;
        var shape = new Picture((int)(Left + radii.Sum() * 1.35 + radii[^1] * 1.5) + 1, height);
        double at = Left;
        foreach (int r in radii)
        {
            for (int x = 0; x < shape.Width; x++)
            for (int y = 0; y < height; y++)
                if ((x - at) * (x - at) * 0.5 + (y - height) * (y - height) * 1.3 < r * r)
                    shape[x, y] = body;
            at += r * 1.35;
        }
        return shape;
    }
}
