/*
 * Finds shop signs by area through an index that is rebuilt after a table was loaded; an area
 * without signs gives an empty list.
 */
namespace Vorn.Data.Master;

partial class ShopSign
{
    static readonly MasterIndex<ShopSign, int> areas = new(r => r.GpsAreaId);

    public static IReadOnlyList<ShopSign> SearchGpsAreaId(int areaId) => areas[areaId];
}
