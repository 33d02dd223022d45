/*
 * Gathers painted cells into numbered tiles, each different picture once where it can be shared.
 * Add passes frames through seen to Tile, which tells empty, still and moving cells apart. Cells
 * are only appended, so numbers already given out stay valid. Png and Json lay out whatever is
 * there when they are called, so both belong after the last Add.
 */
using System.Runtime.InteropServices;
using System.Text.Json.Nodes;
using ContentBuilder.Pictures;

namespace ContentBuilder.Maps;

/// <summary>Collects the different cells of a painted map on one picture; moving cells become animations of tiles.</summary>
sealed class TileSheet(IPaintedMap map, HouseDoors doors)
{
    const int Cell = 16;

    /// <summary>
    /// Still cells and later frames by their pixels. The first frame of a moving cell is left out,
    /// or a still cell would share its number and move too.
    /// </summary>
    readonly Dictionary<string, int> known = [];
    readonly List<byte[]> cells = [];
    readonly Dictionary<byte[][], int> seen = new(ReferenceEqualityComparer.Instance);
    readonly Dictionary<string, int> first = []; // by all frames of a cell
    readonly SortedDictionary<int, (int[] Tiles, int Millis)> moving = [];

    public int Count => cells.Count;

    public bool Has(char letter) =>
        new Picture(1, 1, letter).Pixels() is var colour
        && cells.Exists(c => MemoryMarshal.Cast<byte, int>(c).Contains(BitConverter.ToInt32(colour)));

    /// <summary>The number of the tile for this cell, from 1 on; 0 for none.</summary>
    public int Add(string floor, int x, int y) =>
        Add(map.Cell(floor, x, y), doors.Has(x, y) ? HouseDoors.MillisPerFrame : map.MillisPerFrame);

    public int AddWater(int x, int y) => Add(map.Water(x, y), map.MillisPerFrame);

    public int Add(byte[][]? frames) => Add(frames, map.MillisPerFrame);

    int Add(byte[][]? frames, int millis)
    {
        if (frames is null)
            return 0;
        if (!seen.TryGetValue(frames, out int tile))
            seen[frames] = tile = Tile(frames, millis);
        return tile;
    }

    int Tile(byte[][] frames, int millis)
    {
        // Wholly transparent frames need no tile and count as none.
        if (frames.All(f => f.All(b => b == 0)))
            return 0;
        // Two bytes make one char, so the string holds all the pixels and equal strings mean equal
        // pictures.
        string[] prints = [.. frames.Select(f => new string(MemoryMarshal.Cast<byte, char>(f)))];
        if (prints.Distinct().Count() == 1)
            return Number(frames[0], prints[0]) + 1;
        string all = string.Concat(prints);
        if (first.TryGetValue(all, out int number))
            return number + 1;
        // A tile's animation hangs on its number, so a moving cell has a first picture of its own.
        cells.Add(frames[0]);
        first[all] = number = cells.Count - 1;
        // With 10 cells so far, the new frames A, B, A become tiles 10, 11 and 12: the second A
        // cannot share the first. The caller gets 11, as numbers in the map count from 1 and ids
        // here from 0.
        moving[number] = ([number, .. frames.Skip(1).Zip(prints.Skip(1), Number)], millis);
        return number + 1;
    }

    int Number(byte[] cell, string print)
    {
        if (known.TryGetValue(print, out int number))
            return number;
        cells.Add(cell);
        return known[print] = cells.Count - 1;
    }

    /// <summary>Neither side of the picture grows out of what graphics cards take.</summary>
    int Columns =>
        cells.Count > 8192 ? 128
        : cells.Count > 2048 ? 64
        : 32;
    /// <summary>
    /// Rounded up to whole rows: 33 cells in 32 columns make 2 rows, 32 pixels. An empty sheet
    /// still has one row.
    /// </summary>
    int Height => Math.Max(1, (cells.Count + Columns - 1) / Columns) * Cell;

    public byte[] Png()
    {
        var pixels = new byte[Columns * Cell * Height * 4];
        // Cell 33 of 32 columns lies in row 1, column 1, so its first pixel is at 16,16.
        for (int i = 0; i < cells.Count; i++)
        for (int row = 0; row < Cell; row++)
            cells[i]
                .AsSpan(row * Cell * 4, Cell * 4)
                .CopyTo(pixels.AsSpan(((i / Columns * Cell + row) * Columns * Cell + i % Columns * Cell) * 4));
        return PngFile.Write(Columns * Cell, Height, pixels);
    }

    public JsonObject Json(string image) =>
        new()
        {
            ["firstgid"] = 1,
            ["image"] = image + ".png",
            ["imagewidth"] = Columns * Cell,
            ["imageheight"] = Height,
            ["tilewidth"] = Cell,
            ["tileheight"] = Cell,
            ["tiles"] = new JsonArray([
                .. moving.Select(m => new JsonObject
                {
                    ["id"] = m.Key,
                    ["animation"] = new JsonArray([
                        .. m.Value.Tiles.Select(f => new JsonObject { ["tileid"] = f, ["duration"] = m.Value.Millis }),
                    ]),
                }),
            ]),
        };
}
