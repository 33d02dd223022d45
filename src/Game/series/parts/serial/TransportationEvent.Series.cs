using System.Numerics;
using Vorn.Entity.Field;
using Vorn.Map;

namespace Serial.Template.Map;

partial class TransportationEvent
{
    public virtual void OnClickSubAction() { }

    public virtual bool CanIncludeLandingToMappingData(int transportationId, int footAttribute) => true;

    /// <summary>Below the water: keeps the view as it is, or takes the one that was asked for.</summary>
    public virtual ViewType SubmarineViewType() => ViewType.Bird;

    /// <summary>The sign for a vehicle's second deed.</summary>
    public virtual FieldInteractiveIcon.InteractiveIconType GetSecondaryIconType(int transportationId) =>
        FieldInteractiveIcon.InteractiveIconType.GetOn;

    public bool IsDiving(int targetMapId) => PairOf(targetMapId).groundMapId != targetMapId;

    const int StraightLineLength = 10;

    /// <summary>It shies first, in cells: sideways where it looks sideways, then where it looks up or down.</summary>
    static readonly Vector3[][] kelparEscapeMoveList =
    [
        [new(1, -1, 0), new(2, 0, 0), new(3, 1, 0), new(4, 0, 0), new(5, -1, 0)],
        [new(-1, 1, 0), new(0, 2, 0), new(1, 3, 0), new(0, 4, 0), new(-1, 5, 0)],
    ];

    public void EscapeMoveKelpar(int kelparTransportationId)
    {
        var kelpar = entityHandle?.GetTransportation(kelparTransportationId)?.MapObject
            ?? throw new NullReferenceException("kelpar is not exist");
        eventHandle?.EventEscapeKelpar(kelpar, EscapePath(kelpar.GetNormalizedDirectionVector(), kelpar.Node.WorldPlace));
    }

    /// <summary>In the world; who looks across runs by the plain offsets.</summary>
    internal static Vector3[] EscapePath(Vector2 facing, Vector3 from)
    {
        var cells = new List<Vector3>(kelparEscapeMoveList[facing.Y != 0 ? 1 : 0]);
        for (int i = 0; i < StraightLineLength; i++)
            cells.Add(cells[^1] + new Vector3(1, 1, 0));
        if (facing is { X: not 0, Y: not 0 })
            return [.. cells];
        var side = facing.Y == 0 ? new Vector3(facing.X, 1, 1) : new Vector3(1, facing.Y, 1);
        return [.. cells.Select(c => from + c * side * MapConstants.DotPerCell)];
    }
}
