using ContentBuilder.Maps;

namespace ContentBuilder.Pictures.Places;

/// <summary>Fresh ink on paper: slow swirls, a rim that soaks into the sheet, and currents that run where the pen went.</summary>
/// <param name="isWet">Null where something hides the ground: there it goes on as beside.</param>
sealed class Ink(Func<int, int, bool?> isWet, Surface surface)
{
    const int Size = 16,
        Frames = 8,
        Field = 128, // the swirls repeat after so many pixels
        stroke = 40; // and the strokes of a current; each frame carries them on by their eighth part

    static char Shaded(char c) => Palette.Over(c, '_');

    static readonly char[] tones = ['V', Shaded('V'), Shaded('W'), 'W', Shaded('X')];
    static readonly Dictionary<string, (int X, int Y)> ways = new()
    {
        ["ink_up"] = (0, -1),
        ["ink_right"] = (1, 0),
        ["ink_down"] = (0, 1),
        ["ink_left"] = (-1, 0),
    };

    /// <summary>A cell of a current: where it comes from, where it goes, and how many cells it has run.</summary>
    readonly record struct Run((int X, int Y) From, (int X, int Y) To, int Far);

    readonly Dictionary<(int X, int Y), Run> runs = Follow(surface);

    static Dictionary<(int X, int Y), Run> Follow(Surface surface)
    {
        var to = surface.Things.Where(t => ways.ContainsKey(t.Entry.Name)).ToDictionary(t => (t.X, t.Y), t => ways[t.Entry.Name]);
        var fed = to.Select(t => (t.Key.X + t.Value.X, t.Key.Y + t.Value.Y)).ToHashSet();
        var runs = new Dictionary<(int X, int Y), Run>();
        foreach (var spring in to.Keys.Where(c => !fed.Contains(c)))
        {
            var (at, from, far) = (spring, to[spring], 0);
            while (to.TryGetValue(at, out var way) && runs.TryAdd(at, new(from, way, far++)))
                (at, from) = ((at.X + way.X, at.Y + way.Y), way);
        }
        return runs;
    }

    /// <summary>A drawing that is going under: what the ink has reached shows through it for a little while.</summary>
    public static Picture Drowned(Picture thing, int reached)
    {
        const int below = 8,
            ring = 4;
        int line = thing.Height - reached;
        int[] cut = [.. Enumerable.Range(0, thing.Width).Where(x => Palette.Alpha(thing[x, line]) == 255)];
        double middle = cut.Average() + ring,
            half = (cut[^1] - cut[0]) / 2.0 + ring;
        var picture = Picture.Paint(thing.Width + 2 * ring, line + below, (x, y) =>
        {
            double round = Math.Pow((x - middle) / half, 2) + Math.Pow((y - line + 1) / 6.0, 2);
            return y < line - 3 || round > 1 ? Palette.Clear
                : round > .72
                    ? x % 9 < 6 ? 'Y'
                        : 'X'
                : Shaded('V');
        });
        return picture.Draw(thing.Part(0, 0, thing.Width, line).Map((_, _, c) => Palette.Alpha(c) == 255 ? c : Palette.Clear), ring, 0);
    }

    public void Lay(Board board)
    {
        for (int y = 0; y < board.Height; y++)
        for (int x = 0; x < board.Width; x++)
            if (isWet(x, y) == true || Rim.Around.Any(o => isWet(x + o.X, y + o.Y) == true))
                board.Lay(new([.. Enumerable.Range(0, Frames).Select(f => Cell(x, y, f))]), x * Size, y * Size);
    }

    Picture Cell(int x, int y, int frame) => Picture.Paint(Size, Size, (i, j) => At(x * Size + i, y * Size + j, frame));

    char At(int x, int y, int frame)
    {
        double depth = Depth(x, y);
        if (depth < 0)
            return Soaked(x, y, -depth);
        if (depth < 1.2)
            return 'Y';
        if (Flowing(x, y, frame) is var flow and not Palette.Clear)
            return flow;
        if (depth < 2.4)
            return 'X';
        return Swirl(x, y, frame, depth);
    }

    double Depth(int x, int y)
    {
        int left = (x + Size / 2) / Size - 1,
            top = (y + Size / 2) / Size - 1;
        return Rim.Depth(
            Rim.Mask(isWet, left, top),
            x - left * Size - Size / 2,
            y - top * Size - Size / 2,
            Grounds.Hash(left & 7, top & 7, 1) % 3
        );
    }

    /// <summary>The sheet drinks: fingers of pale ink, each as long as its fibre.</summary>
    static char Soaked(int x, int y, double away)
    {
        double reach = 1.6 + 1.3 * Math.Sin(x * .9 + y * .4) + 1.1 * Math.Sin(y * 1.1 - x * .5 + 2);
        return away < Math.Max(1, reach) ? 'Y'
            : away < reach + 2.5 && (x + y) % 2 == 0 ? '-'
            : Palette.Clear;
    }

    /// <summary>Ink poured into ink: broad bands with bright threads between them, that sway slowly.</summary>
    static char Swirl(int x, int y, int frame, double depth)
    {
        double height = Height(x, y, frame),
            steep = Math.Abs(Height(x + 1, y, frame) - height) + Math.Abs(Height(x, y + 1, frame) - height),
            thread = Math.Abs(Math.Sin(height + 1.1));
        if (thread < steep * .55 && Math.Sin(height * .5 + x * 2 * Math.PI / Field) > -.2)
            return Shaded('X');
        return tones[Math.Clamp((int)(1.5 + Math.Sin(height) * 1.4 + (depth < 5 ? .6 : 0)), 0, 3)];
    }

    static double Height(int x, int y, int frame)
    {
        const double turn = 2 * Math.PI / Field;
        double sway = 2 * Math.PI * frame / Frames,
            bentX = x + 17 * Math.Sin(turn * (2 * y + x)) + 5 * Math.Sin(turn * (3 * y - 2 * x) + .4 * Math.Sin(sway)),
            bentY = y + 15 * Math.Sin(turn * (2 * x - y) + 1) + 5 * Math.Sin(turn * (3 * x + 2 * y) + .4 * Math.Cos(sway));
        return turn * (3 * bentY + bentX) + 1.5 * Math.Sin(turn * (2 * bentX - bentY));
    }

    /// <summary>The current of this cell, or the edge of one that runs past beside it.</summary>
    char Flowing(int x, int y, int frame)
    {
        var cell = (X: x / Size, Y: y / Size);
        if (runs.TryGetValue(cell, out var own))
            return Current(own, x - cell.X * Size, y - cell.Y * Size, frame);
        foreach (var (dx, dy) in ways.Values)
            if (runs.TryGetValue((cell.X + dx, cell.Y + dy), out var run) && run.From == run.To && run.To.X * dx + run.To.Y * dy == 0)
                return Current(run, x - (cell.X + dx) * Size, y - (cell.Y + dy) * Size, frame);
        return Palette.Clear;
    }

    /// <summary>Brush strokes that follow each other, pointed where they go to; they wind and fray, and beside them turn small eddies.</summary>
    static char Current(Run run, int x, int y, int frame)
    {
        const int hair = 2;
        var (along, across) = Course(run, x - 7.5, y - 7.5);
        along += run.Far * Size;
        if (Eddy(along, across, frame) is var eddy and not Palette.Clear)
            return eddy;
        double beside = Math.Abs(across - 1.5 * Math.Sin(along / 13 + 1)),
            back = (frame * stroke / (double)Frames - along) % stroke; // behind the tip of its stroke
        if (back < 0)
            back += stroke;
        int strand = (int)Math.Floor(across / hair);
        double frayed = Grounds.Hash(strand, (int)(along / 9), 61) % 4 * .7,
            half = Math.Min(6.2, .5 + back * .4),
            end = 26 + beside * 1.6 - frayed * 2; // its tail is split like a brush's
        return beside < half * .4 && back < end - 8 ? 'Y'
            : beside < half && back < end ? 'X'
            : beside < 5.8 - frayed ? 'W'
            : Palette.Clear;
    }

    static char Eddy(double along, double across, int frame)
    {
        const int apart = 52;
        int number = (int)Math.Floor(along / apart);
        double side = number % 2 == 0 ? 1 : -1,
            dx = along - (number + .5) * apart,
            dy = across * side - 8.5,
            far = Math.Sqrt(dx * dx + dy * dy);
        if (far > 4.6)
            return Palette.Clear;
        double turn = Math.Atan2(dy, dx) / (2 * Math.PI) - frame / (double)Frames;
        return (far / 2.6 - turn + 8) % 1 < .45 ? 'X' : 'W';
    }

    /// <summary>How far a point of a cell lies along its current, and how far beside the middle; bends are quarters of a circle.</summary>
    static (double Along, double Across) Course(Run run, double x, double y)
    {
        var (from, to) = (run.From, run.To);
        if (from == to)
            return (x * to.X + y * to.Y + 8, x * -to.Y + y * to.X);
        double fromInner = (x + 8 * from.X - 8 * to.X) * from.X + (y + 8 * from.Y - 8 * to.Y) * from.Y,
            toInner = (x + 8 * from.X - 8 * to.X) * -to.X + (y + 8 * from.Y - 8 * to.Y) * -to.Y;
        double outward = Math.Sqrt(fromInner * fromInner + toInner * toInner) - 8;
        bool turnsRight = from.X * to.Y - from.Y * to.X > 0;
        return (Math.Atan2(fromInner, toInner) / (Math.PI / 2) * Size, turnsRight ? -outward : outward);
    }
}
