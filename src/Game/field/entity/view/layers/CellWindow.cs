using System.Numerics;

namespace Vorn.Map.Renderer;

/// <summary>The cells around the middle of a view, with one more on each side at least; on a small map only those that exist.</summary>
struct CellWindow
{
    const int Cell = MapConstants.DotPerCell;

    /// <summary>Of the map, in cells.</summary>
    public int MapWidth,
        MapHeight;
    public bool LoopsAcross,
        LoopsDown;

    /// <summary>Of the window, in cells; always odd.</summary>
    public int Width { get; private set; }
    public int Height { get; private set; }

    public void Fit(Vector2 viewSize) => (Width, Height) = (Odd(viewSize.X), Odd(viewSize.Y));

    /// <summary>An odd number, with at least one cell more than is seen on either side.</summary>
    static int Odd(float units)
    {
        int seen = (int)MathF.Ceiling(units / Cell);
        return seen % 2 == 0 ? seen + 3 : seen + 2;
    }

    /// <summary>The cell in the middle of the view when it shows this place of the map, and how many rows of depth the window was held back.</summary>
    public readonly (int X, int Y, int Shift) Centre(Vector2 place)
    {
        int x = (int)MathF.Floor(place.X / Cell + (MapWidth / 2f - .5f)),
            y = (int)MathF.Ceiling(MapHeight / 2f - .5f - place.Y / Cell),
            held = y;
        if (!LoopsAcross)
            x = Hold(x, Width / 2, MapWidth - 1 - Width / 2, (MapWidth - 1) / 2);
        if (!LoopsDown)
            held = Hold(y, Height / 2, MapHeight - 1 - Height / 2, MapHeight / 2);
        return (x, held, (held - y) * 2);
        static int Hold(int v, int low, int high, int middle) => high < low ? middle : Math.Clamp(v, low, high);
    }

    public readonly Vector2 ToWorld(int x, int y) => new((x - (MapWidth / 2f - .5f)) * Cell, (MapHeight / 2f - .5f - y) * Cell);

    /// <summary>The numbers of the cells in view, row by row.</summary>
    public readonly int[] Cells(int centreX, int centreY, int[]? reuse)
    {
        int left = centreX - Width / 2,
            top = centreY - Height / 2,
            n = 0;
        var (columns, rows) = (Columns(left), Rows(top));
        int count = (columns.End - columns.Start) * (rows.End - rows.Start);
        var cells = reuse?.Length == count ? reuse : new int[count];
        for (int j = rows.Start; j < rows.End; j++)
        for (int k = columns.Start; k < columns.End; k++)
            cells[n++] = Wrap(left + k, MapWidth) + MapWidth * Wrap(top + j, MapHeight);
        return cells;
    }

    /// <summary>Four corners and two triangles for each of them, around the middle cell. Lower rows are nearer.</summary>
    public readonly (Vector3[] Vertices, int[] Triangles) Corners()
    {
        var (columns, rows) = (Columns((int)MathF.Floor((MapWidth - Width) / 2f)), Rows((int)MathF.Ceiling((MapHeight - Height) / 2f)));
        int count = (columns.End - columns.Start) * (rows.End - rows.Start),
            e = 0,
            t = 0;
        var (vertices, triangles) = (new Vector3[count * 4], new int[count * 6]);
        for (int j = rows.Start; j < rows.End; j++)
        for (int k = columns.Start; k < columns.End; k++, e += 4)
        {
            float x = (k - Width / 2) * Cell - Cell / 2,
                y = (Height / 2 - j) * Cell + Cell / 2,
                z = (Height / 2 - j - 1) * 2;
            vertices[e] = new(x, y, z);
            vertices[e + 1] = new(x + Cell, y, z);
            vertices[e + 2] = new(x, y - Cell, z);
            vertices[e + 3] = new(x + Cell, y - Cell, z);
            foreach (int corner in (ReadOnlySpan<int>)[0, 1, 2, 2, 1, 3])
                triangles[t++] = e + corner;
        }
        return (vertices, triangles);
    }

    readonly (int Start, int End) Columns(int left) => LoopsAcross ? (0, Width) : Inside(left, Width, MapWidth);

    readonly (int Start, int End) Rows(int top) => LoopsDown ? (0, Height) : Inside(top, Height, MapHeight);

    static (int Start, int End) Inside(int first, int length, int size) =>
        (Math.Clamp(-first, 0, length), Math.Clamp(size - first, 0, length));

    static int Wrap(int v, int size) => (v % size + size) % size;
}
