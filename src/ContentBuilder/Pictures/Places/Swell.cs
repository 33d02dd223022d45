namespace ContentBuilder.Pictures.Places;

/// <summary>Soft hills and hollows of chance, the same with every build: where a meadow is darker, how far a wood reaches.</summary>
static class Swell
{
    /// <summary>-1 to 1, mostly near 0.</summary>
    /// <param name="size">About how far it is from one hill to the next.</param>
    public static double At(double x, double y, double size, int seed) =>
        // Two layers lie across each other: one alone would show its own squares.
        .62 * (Layer(.8 * x - .6 * y, .6 * x + .8 * y, size, seed) + Layer(.95 * x + .31 * y, -.31 * x + .95 * y, size * .8, seed + 500));

    static double Layer(double x, double y, double size, int seed)
    {
        (x, y) = (x / size * 2 + 512, y / size * 2 + 512);
        int left = (int)x,
            top = (int)y;
        double u = Soft(x - left),
            v = Soft(y - top);
        double Row(int row) => Corner(left, row, seed) * (1 - u) + Corner(left + 1, row, seed) * u;
        return Row(top) * (1 - v) + Row(top + 1) * v;
    }

    static double Soft(double t) => t * t * (3 - 2 * t);

    static double Corner(int x, int y, int seed) => Grounds.Hash(x, y, seed) % 2001 / 1000.0 - 1;
}
