/*
 * Holds the ids and the size of the shown map as plain values that outsiders can read but change
 * only through the setters, which check nothing; until set, each is 0.
 */
using Vorn.Map;

namespace Vorn.UI.Gps;

/// <summary>Which map the small picture of the world shows.</summary>
public sealed partial class GpsCommonData
{
    public int MapId { get; private set; }
    public int CurrentAreaId { get; private set; }
    public int GpsId { get; private set; }

    /// <summary>In cells.</summary>
    public (int Width, int Height) MapSize { get; private set; }

    public void SetMapId(int id) => MapId = id;

    public void SetCurrentAreaId(int id) => CurrentAreaId = id;

    public void SetGpsId(int id) => GpsId = id;

    public void SetMapSize(int width, int height) => MapSize = (width, height);
}
