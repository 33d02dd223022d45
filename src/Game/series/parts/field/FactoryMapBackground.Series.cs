using Engine;
using Vorn.Entity.Field;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

partial class FactoryMapBackground
{
    public void ClearCache(int mapId) => optionCacheList.Remove(mapId);
}
