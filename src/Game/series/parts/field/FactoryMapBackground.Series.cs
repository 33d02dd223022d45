/*
 * Takes one map id out of optionCacheList, leaving the other ids there.
 */
namespace Vorn.Map;

partial class FactoryMapBackground
{
    public void ClearCache(int mapId) => optionCacheList.Remove(mapId);
}
