namespace ContentBuilder.Pictures.Title;

/// <summary>
/// One height function makes both the map and the country: near the viewer it lies flat as ink lines on paper,
/// farther away the same levels rise as terraces and take on colour.
/// </summary>
sealed class Land
{
    const double Eye = 2.4,
        Focus = 250,
        LevelHeight = 0.2;

    /// <summary>The cape's backbone and half breadth on the map: x, z, breadth.</summary>
    static readonly (double X, double Z, double R)[] cape =
    [
        (6.5, 3, 3.6),
        (5.0, 5.5, 2.6),
        (5.6, 8, 2.0),
        (7.2, 10.5, 2.4),
        (7.5, 12.6, 2.5),
    ];
    static readonly (double X, double Z, double R)[] islets = [(-2.2, 20, 0.62), (0.1, 24, 0.7), (1.7, 10.4, 0.62)];
    static readonly (double X, double Z) rose = (-0.2, 5.25);

    readonly int width,
        height,
        middle,
        horizon;
    readonly int[,] levels;
    readonly bool[,] paper,
        wall,
        path;

    public Land(int width, int height, int horizon)
    {
        (this.width, this.height, middle, this.horizon) = (width, height, width / 2, horizon);
        levels = new int[width, height];
        (paper, wall, path) = (new bool[width, height], new bool[width, height], new bool[width, height]);
        Parallel.For(0, width, Survey);
    }

    /// <summary>Height of the land at a place of the map; below zero is sea.</summary>
    static double Ground(double x, double z)
    {
        double best = -9;
        for (int i = 0; i + 1 < cape.Length; i++)
        {
            var (a, b) = (cape[i], cape[i + 1]);
            double dx = b.X - a.X,
                dz = b.Z - a.Z;
            double t = Math.Clamp(((x - a.X) * dx + (z - a.Z) * dz) / (dx * dx + dz * dz), 0, 1);
            best = Math.Max(best, a.R + (b.R - a.R) * t - Distance(x, z, a.X + dx * t, a.Z + dz * t));
        }
        double rough = 0.16 * Math.Sin(x * 2.3 + z * 1.1) + 0.12 * Math.Sin(z * 3.1 - x) + 0.05 * Math.Sin(x * 7 + z * 5);
        double isle = islets.Max(i => i.R - Distance(x, z, i.X, i.Z)) + rough;
        return Math.Max(best + rough, Math.Min(isle, z > 15 ? 0.3 : 0.7)); // islets are flat on top
    }

    static double Distance(double x, double z, double a, double b) => Math.Sqrt((x - a) * (x - a) + (z - b) * (z - b));

    /// <summary>The far edge of the sheet, a straight line on the ground. Beyond it the land begins to rise.</summary>
    static double Edge(double x) => 6.9 + 0.2 * x;

    /// <summary>The walkers' way to the light: dashes on the map, a trodden path in the country.</summary>
    static bool IsPath(double x, double z)
    {
        double way = 4.6 + 0.5 * Math.Sin(z * 0.9) + Math.Max(0, z - 6.5) * 0.52;
        return z < 12.6 && Math.Abs(x - way) < 0.055 && (z >= Edge(x) || z * 3.2 % 1 < 0.6);
    }

    /// <summary>Looks along one column of the picture from near to far; what is nearer hides what lies behind.</summary>
    void Survey(int x)
    {
        int lowest = height,
            before = -9;
        for (double z = 3; z < 40 && lowest > horizon - 40; z *= 1.001)
        {
            double mapX = (x - middle) * z / Focus;
            int level = Math.Clamp((int)Math.Floor(Ground(mapX, z) * 2.8), -4, 5);
            double up = Math.Max(0, level + 1) * LevelHeight * Math.Clamp((z - Edge(mapX)) / 2.4, 0, 1);
            int y = (int)(horizon + Focus * (Eye - up) / z);
            for (int row = Math.Max(y, 0); row < lowest; row++)
            {
                levels[x, row] = level;
                paper[x, row] = z < Edge(mapX);
                wall[x, row] = level > before && before != -9 && lowest - y > 1;
                path[x, row] = IsPath(mapX, z);
            }
            lowest = Math.Min(lowest, y);
            before = level;
        }
        for (int row = 0; row < lowest; row++)
            levels[x, row] = -9;
    }

    /// <param name="glint">Which picture of the glittering sea; none for -1.</param>
    public void Draw(Picture picture, int glint)
    {
        for (int x = 0; x < width; x++)
        for (int y = horizon - 40; y < height; y++)
        {
            int level = levels[x, y];
            if (level == -9 && y <= horizon)
                continue;
            bool line = level != levels[x, y - 1] || x > 0 && level != levels[x - 1, y];
            picture[x, y] =
                paper[x, y] ? OnPaper(x, y, level, line)
                : level < 0 ? Sea(x, y, level, line, glint)
                : Country(x, y, level, line);
        }
    }

    /// <summary>Grass that covers the foot of the tower, so that it stands in the land and not on it.</summary>
    public void Overgrow(Picture picture, int from, int to)
    {
        for (int x = from; x < to; x++)
        {
            double side = (x - (from + to) / 2.0 + 1) / 36.0;
            int at = x - middle + 240,
                rim = 154 + (int)(9 * side * side * side * side + Math.Sin(at * 0.5) + Math.Sin(at * 1.3));
            int land = Enumerable.Range(rim, 24).FirstOrDefault(y => levels[x, y] >= 0);
            for (int y = rim; y <= Math.Max(land, rim + 3) && land > 0; y++)
                picture[x, y] =
                    y == rim ? 'i'
                    : y < rim + 4 ? 'h'
                    : 'g';
        }
    }

    char OnPaper(int x, int y, int level, bool line)
    {
        int top = y;
        while (top > 0 && paper[x, top - 1])
            top--;
        int border = y - top;
        if (border == 0)
            return '5';
        if (border is 4 or 8)
            return 's';
        if (border is > 4 and < 8)
            return (int)Math.Floor(MapX(x, top) * 1.4 + 40) % 2 == 0 ? 's' : 'e';
        if (border < 4)
            return 'Q';
        if (path[x, y] && level >= 0)
            return 'C';
        bool coast = line && (level >= 0 != levels[x, y - 1] >= 0 || x > 0 && level >= 0 != levels[x - 1, y] >= 0);
        if (coast)
            return 'q';
        if (line)
            return level >= 0 ? 's' : 't';
        return Rose(x, y) ?? (level >= 0 ? 'e' : 'Q');
    }

    double MapX(int x, int y) => (x - middle) * Eye / (y - horizon);

    /// <summary>A compass with rays, lying in the plane of the sheet.</summary>
    char? Rose(int x, int y)
    {
        if (levels[x, y] >= 0)
            return null;
        double dx = MapX(x, y) - rose.X,
            dz = Focus * Eye / (y - horizon) - rose.Z,
            far = Math.Sqrt(dx * dx + dz * dz);
        for (int first = 0; first < 2; first++) // long points lie over short ones
        for (int point = first; point < 8; point += 2)
        {
            double angle = point * Math.PI / 4,
                along = dx * Math.Cos(angle) + dz * Math.Sin(angle),
                off = dz * Math.Cos(angle) - dx * Math.Sin(angle);
            double reach = first == 0 ? 0.62 : 0.36;
            if (along > 0 && Math.Abs(off) < 0.15 * (1 - along / reach))
                return off > 0 ? 'B'
                    : first == 0 ? 'D'
                    : 't';
            if (along > 0.7 && Math.Abs(off) < 0.012)
                return 'u';
        }
        return far is > 0.42 and < 0.47 ? 't' : null;
    }

    char Country(int x, int y, int level, bool line) =>
        wall[x, y] ? (x > 0 && wall[x - 1, y] && levels[x, y - 1] == level ? 'r' : 's')
        : path[x, y] ? 'u'
        : line ? "hhhiii"[level]
        : "fggggh"[level];

    /// <summary>The sea repeats the sky upside down, in few rows; depth lines of the map go on as swell.</summary>
    char Sea(int x, int y, int level, bool line, int glint)
    {
        int below = y - horizon,
            at = x - middle + 240 + 640;
        if (level > -4 && level != -9)
            return line ? 'n'
                : level == -1 ? 'm'
                : 'M';
        if (line && level == -4 && levels[x, y - 1] != -9)
            return 'm';
        double sun = Math.Abs(x - middle + 26) / (12.0 + below * 0.35);
        if (!Glitters(at, below, glint))
            return below < 4 ? 'O'
                : below < 10 ? 'N'
                : below < 34 ? 'M'
                : 'L';
        if (sun < 1)
            return below < 30 ? 'E' : 'R';
        if (sun < 2)
            return 'P';
        return below < 10 ? 'O'
            : below < 34 ? 'N'
            : (at + below / 3 * 37) / (6 + below / 5) % 3 == 0 ? 'M'
            : 'L';
    }

    /// <summary>Short strokes that grow and shrink, each in its own time.</summary>
    static bool Glitters(int x, int below, int glint)
    {
        if (glint < 0 || below % 3 != 1)
            return false;
        int row = below / 3,
            length = 6 + below / 5,
            cell = (x + row * 37) / length;
        if ((cell * 7 + row * 13) % 11 >= 3)
            return false;
        int cut =
                length
                * (
                    (cell * 5 + row * 3 + glint)
                    % 4 switch
                    {
                        0 => 0,
                        2 => 2,
                        _ => 1,
                    }
                )
                / 6,
            place = (x + row * 37) % length;
        return place >= cut && place < length - cut;
    }
}
