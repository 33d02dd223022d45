using Engine;
using Misc;
using Vorn.Data.Master;
using Vorn.Systems;
using static Vorn.Map.MapConstants;
using Area = Vorn.Data.Master.Area;

namespace Vorn.Map;

partial class MapModel
{
    public Data.Master.Map GetMapMaster() => row;

    public Area? GetAreaMaster() => area;
}
