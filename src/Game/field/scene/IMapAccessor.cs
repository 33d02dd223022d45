using System.Numerics;
using Engine;
namespace Vorn.Map;

/// <summary>The map on which the game is played, as others see it. Cells are counted from its upper left corner; their third number is the floor, from 0 at the bottom.</summary>
public interface IMapAccessor
{
    /// <summary>In which directions one may leave each cell of each floor, for somebody on the way between two cells.</summary>
    List<int[,]> CombinedGotoMapEntityCurrentMappingData(Vector3 startCellPos, Vector3 destCellPos);
    Vector3 ConvertCellPositionToWorldPosition(Vector3 cellPos);
    Vector3 ConvertWorldPositionToCellPosition(Vector3 worldPos);
    /// <summary>What goes on at its other side: left edge, upper edge and size in the world. A direction that ends has no size.</summary>
    Area GetMapArea();
    ITelepoCacheAccessor GetTelepoCasheAccessor();
}
