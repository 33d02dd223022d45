/*
 * Hands out the map's master row and its area, which may be null.
 */
using Area = Vorn.Data.Master.Area;

namespace Vorn.Map;

partial class MapModel
{
    public Data.Master.Map GetMapMaster() => row;

    public Area? GetAreaMaster() => area;
}
