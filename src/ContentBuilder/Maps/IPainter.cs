using ContentBuilder.Pictures;
using ContentBuilder.Pictures.Places;

namespace ContentBuilder.Maps;

/// <summary>Draws maps of one look. The builder cuts what it draws into cells and keeps equal ones once, so it may paint freely.</summary>
interface IPainter
{
    /// <summary>The word behind "look" in a map.</summary>
    string Look { get; }

    IPaintedMap Paint(MapFile map, Legend legend, Things things);

    /// <summary>One can fly over its maps.</summary>
    bool IsSeenFromAbove => false;

    /// <summary>The map as one looks it up on paper.</summary>
    /// <param name="isWhite">While the sea has some of it.</param>
    Picture? Chart(MapFile map, Legend legend, bool isWhite) => null;
}

/// <summary>A picture that stands on the ground, by its lower left pixel.</summary>
readonly record struct Standing(Picture Picture, int X, int Y, bool Sways);

/// <summary>A finished map in layers, from back to front. Figures on a floor stand before its layer and behind the next.</summary>
interface IPaintedMap
{
    int MillisPerFrame { get; }

    /// <summary>
    /// The 16 x 16 pixels of a cell, one picture or as many as there are frames: red, green, blue, alpha, row by row from the top; nothing for an empty cell.
    /// Equal cells should be the same object: each is looked at once.
    /// </summary>
    /// <param name="floor">bottom, ground, upper or ceil.</param>
    byte[][]? Cell(string floor, int x, int y);

    /// <summary>Of a cell of the ground only its water, as one picture; the deeper it is, the more opaque. The game lets it glitter and waver.</summary>
    byte[][]? Water(int x, int y) => null;

    /// <summary>What its water does otherwise than usual, by the names of <see cref="Vorn.Data.Master.MapWaterLayerProperty"/>.</summary>
    IReadOnlyDictionary<string, float> WaterLook => new Dictionary<string, float>();

    /// <summary>For a map that is seen from above, too: its ground alone, which lists what stands on it.</summary>
    IPaintedMap? Above => null;

    IReadOnlyList<Standing> Stands => [];

    /// <summary>For a map with lamps in the dark, how light it is; figures take their colours from that.</summary>
    (int Width, int Height, byte[] Pixels)? Light => null;
}
