/*
 * Paints a cell from the tones of its legend entry alone, in one still frame, and keeps both the
 * finished cells and the Surface of each floor for later calls.
 */
using ContentBuilder.Pictures;
using ContentBuilder.Pictures.Places;

namespace ContentBuilder.Maps;

/// <summary>Draws every letter as a cell in the tones of its legend, "tones=hhi", for looks that nobody paints yet.</summary>
sealed class PlainPainter : IPainter
{
    public string Look => "plain";

    public IPaintedMap Paint(MapFile map, Legend legend, Things things) => new Plain(map, legend);

    sealed class Plain(MapFile map, Legend legend) : IPaintedMap
    {
        /// <summary>
        /// Equal tones and variant give back the very same array, by which TileSheet knows a cell
        /// again without comparing pixels.
        /// </summary>
        readonly Dictionary<(string, int), byte[][]> cells = [];

        readonly Dictionary<string, Surface> surfaces = [];

        Surface Surface(string floor) => surfaces.TryGetValue(floor, out var surface) ? surface : surfaces[floor] = new(map, legend, floor);

        public int MillisPerFrame => 200;

        public byte[][]? Cell(string floor, int x, int y)
        {
            // An Around letter without an entry of its own takes the ground that Surface found
            // there.
            if (
                map.Grid(floor) is not { } grid
                || (legend[grid[x, y]] ?? (grid[x, y] == MapGrid.Around ? Surface(floor)[x, y] : null)) is not { } entry
                || entry.Words.GetValueOrDefault("tones") is not { Length: > 0 } tones
            )
                return null;
            // Four scatterings of specks keep neighbours from looking alike: cell 0,0 has variant
            // 0 and cell 1,0 has 3.
            int variant = (x * 7 + y * 13) % 4;
            // Specks take the last tone, the rim of a blocked cell the middle one, the rest the
            // first.
            if (!cells.TryGetValue((tones, variant), out byte[][]? cell))
                cells[(tones, variant)] = cell = [
                    new Picture(16, 16)
                        .Map(
                            (i, j, _) =>
                                tones[
                                    (i * 31 + j * 17 + variant * 5) % 23 == 0 ? tones.Length - 1
                                    : entry.IsBlocked && (i is 0 or 15 || j is 0 or 15) ? tones.Length / 2
                                    : 0
                                ]
                        )
                        .Pixels(),
                ];
            return cell;
        }
    }
}
