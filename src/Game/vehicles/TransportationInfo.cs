using Vorn.Entity.Field;
using static Vorn.Map.MapConstants;
using Row = Vorn.Data.Master.Transportation;

namespace Vorn.Map;

/// <summary>A way of getting about: what the tables say of it, and where it waits. On foot is one, too.</summary>
public sealed partial class TransportationInfo(Row row, int[] okList, int[]? landingList)
{
    const float formChangeSeconds = .2f;

    public int id => row.Id;
    public int groupId => row.TransportationGroupId;
    public int assetId => row.AssetId;

    /// <summary>A <see cref="TransportationType"/>.</summary>
    public int type => row.TypeId;

    /// <summary>Monsters are met from it.</summary>
    public bool encountFlag => row.EncounterFlag == 1;

    /// <summary>What plays while the party travels by it; 0 for the map's own music.</summary>
    public int bgmId => row.BgmId;
    public int seId => row.SeId;
    public float transformWaitTime => Kind == TransportationType.Content ? formChangeSeconds : 0;

    public TransportationType Kind => (TransportationType)type;
    public bool IsOnFoot => Kind == TransportationType.Player;

    /// <summary>Seen on the map while the party is elsewhere.</summary>
    public bool IsSymbol => SymbolTable.Contains(Kind);
    public bool IsSailing => Kind is TransportationType.Ship or TransportationType.Submarine;

    /// <summary>Got on and off by walking.</summary>
    public bool IsSeamless => SeamlessTable.Contains(Kind);
    public bool IsPlane => PlaneTable.Contains(Kind);
    public bool IsLowFlying => LowFlyingTable.Contains(Kind);

    /// <summary>The party has it and may use it now.</summary>
    public bool Enable { get; set; }
    public int StayMapId { get; set; }

    /// <summary>Where it waits; null for those that are never seen by themselves.</summary>
    public partial FieldEntity? MapObject { get; set; }

    /// <summary>How the party looks on it. Riders have the mount before and behind them.</summary>
    public FieldEntityAssetStructure? Structure { get; set; }
    public FieldEntityAssetStructure? FrontStructure { get; set; }
    public FieldEntityAssetStructure? OverlayStructure { get; set; }

    /// <summary>Whether it goes onto this ground.</summary>
    public bool CheckOkList(int attribute) => Allows(okList, attribute);

    /// <summary>Whether one can get off on this ground.</summary>
    public bool CheckLandingList(int attribute) => Allows(landingList, attribute);

    static bool Allows(int[]? grounds, int attribute) =>
        grounds != null && attribute >= 1 && attribute <= grounds.Length && grounds[attribute - 1] == 1;
}

/// <summary>The vehicles as the field sees them.</summary>
public partial interface ITransportation
{
    int GetCurrentTransportationId();
    TransportationInfo? GetTransportation(int id);
}
