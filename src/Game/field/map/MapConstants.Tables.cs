using Engine;
using static Vorn.Map.MapConstants.TransportationType;
using Vector2 = System.Numerics.Vector2;
using Vector3 = System.Numerics.Vector3;

namespace Vorn.Map;

partial class MapConstants
{
    /// <summary>All layers of tiles and water, from back to front.</summary>
    public static readonly string[] LayerSortOrderList =
    [
        BottomBgLayerName,
        BottomWaterLayerName,
        GroundBgLayerName,
        GroundWaterLayerName,
        UpperBgLayerName,
        UpperWaterLayerName,
        CeilBgLayerName,
        CeilWaterLayerName,
    ];

    /// <summary>The cells that the ways out of a cell lead to, by number of the bit: right, down, and a floor up.</summary>
    public static readonly Vector3[] MoveCellDirection =
    [
        new(0, -1, 0),
        new(-1, 0, 0),
        new(1, 0, 0),
        new(0, 1, 0),
        new(-1, -1, 0),
        new(1, -1, 0),
        new(-1, 1, 0),
        new(1, 1, 0),
        new(0, 0, 1),
        new(0, 0, -1),
    ];

    /// <summary>The sides of things in the world, by number of the bit.</summary>
    public static readonly Vector2[] MapObjectDirection = [new(0, 1), new(1, 0), new(0, -1), new(-1, 0)];

    // By shape of wall.
    /// <summary>The open sides of a cell.</summary>
    public static readonly int[] CollisionFilter = [15, 0, 14, 11, 7, 13, 6, 9, 0, 0, 0, 0, 0, 0];

    /// <summary>The open neighbours of triangles and slopes, from the top left one to the bottom right one.</summary>
    public static readonly int[] DirectCollision = [0, 0, 0, 0, 0, 0, 0, 0, 11, 22, 208, 104, 219, 126];

    /// <summary>Whether equal cells beside each other become one outline.</summary>
    public static readonly bool[] CollisionHorizontalCombiningPossible =
    [
        false,
        true,
        true,
        false,
        true,
        false,
        true,
        false,
        false,
        false,
        false,
        false,
        false,
        false,
    ];

    /// <summary>The same for cells below each other.</summary>
    public static readonly bool[] CollisionVerticalCombiningPossible =
    [
        false,
        true,
        false,
        true,
        false,
        true,
        false,
        true,
        true,
        true,
        true,
        true,
        true,
        true,
    ];

    /// <summary>How far a slope moves sideways from row to row.</summary>
    public static readonly int[] CollisionNextLineCombiningAddIndex = [0, 0, 0, 0, 0, 0, 0, 0, -1, 1, -1, 1, -1, 1];

    /// <summary>When one may walk along a slope: for each corner, what its neighbours have to leave open, and what they gain.</summary>
    public readonly record struct DiagonalBinaryInfo(
        int cmpDirectFilter,
        int cmpRevDirectFilter,
        int adjustX,
        int adjustY,
        int hBinaryFilter,
        int hRevBinaryFilter,
        int vBinaryFilter,
        int vRevBinaryFilter,
        int refHorizontalDiagonalBinary,
        int refVerticalDiagonalBinary
    );

    public static readonly DiagonalBinaryInfo[] DiagonalBinaryInfoList =
    [
        new(11, 208, -1, -1, 2, 4, 1, 8, 32, 64),
        new(104, 22, -1, 1, 2, 4, 8, 1, 128, 16),
        new(22, 104, 1, -1, 4, 2, 1, 8, 16, 128),
        new(208, 11, 1, 1, 4, 2, 8, 1, 64, 32),
    ];

    public readonly record struct BlendStructure(BlendFactor SrcBlend, BlendFactor DstBlend);

    /// <summary>By <see cref="BlendType"/>.</summary>
    public static readonly BlendStructure[] BlendTypeTable =
    [
        new(BlendFactor.SourceAlpha, BlendFactor.OneMinusSourceAlpha),
        new(BlendFactor.One, BlendFactor.One),
        new(BlendFactor.DestinationColor, BlendFactor.Zero),
    ];

    public static bool CheckBlendType(BlendFactor src, BlendFactor dst, BlendType type) =>
        BlendTypeTable[(int)type] == new BlendStructure(src, dst);

    /// <summary>With whom one can talk over a counter.</summary>
    public static readonly ObjectType[] CanRelayInteractiveObjectTypeList = [ObjectType.NPC, ObjectType.ShopNPC];

    // What the kinds of vehicles have in common.
    public static readonly TransportationType[] NeedInteractiveTable =
        [Plane, Ship, Symbol, Submarine, LowFlying, SpecialPlane, YellowKelpar, BlackKelpar],
        SeamlessTable = [Player, Ship, Content, Submarine],
        SymbolTable = [Ship, Plane, Symbol, Submarine, LowFlying, SpecialPlane, YellowKelpar, BlackKelpar],
        PlaneTable = [Plane, SpecialPlane],
        LowFlyingTable = [LowFlying, BlackKelpar],
        TransformParspectiveTable = [Plane, SpecialPlane, LowFlying],
        NotPossibleVoluntaryGetOffTable = [PartnerKelpar, MagicalArmor];

    static readonly bool[] TransportationTriggerEnableTable = TriggersOf(t => t != ObjectType.TransportationEventAction);
    static readonly bool[] TransportationTriggerDefaultEnableTable = TriggersOf(t =>
        t is ObjectType.Event or ObjectType.TransportationEventAction or ObjectType.RandomEvent
    );

    static bool[] TriggersOf(Func<ObjectType, bool> isOn) => Array.ConvertAll(Enum.GetValues<ObjectType>(), t => isOn(t));

    /// <summary>For each kind of thing: whether riding onto it sets it off.</summary>
    public static bool[] GetTransportationTriggerEnableTable(TransportationType transportationType) =>
        transportationType is Player or Content or PartnerKelpar or MagicalArmor
            ? TransportationTriggerEnableTable
            : TransportationTriggerDefaultEnableTable;
}
