using System.Numerics;
using Engine;
using Serial;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using static Vorn.Map.MapConstants;
using Row = Vorn.Data.Master.Transportation;

namespace Vorn.Map;

/// <summary>All vehicles, in the order of their table, and which one the party travels by. Those that it has left wait on their maps.</summary>
public sealed partial class TransportationController : ITransportation
{
    readonly OrderedMap<int, TransportationInfo> infoData = [];
    TransportationInfo? playerTransport;
    int stashIconType;

    public TransportationInfo? CurrentTransportation { get; private set; }

    /// <summary>A vehicle without ground to move on is a mistake in the tables.</summary>
    public void Initialize()
    {
        var rules = ProviderManager.Instance.Transportation;
        int grounds = MasterManager.GetList<Data.Master.FootInformation>().Count();
        int[] Grounds(int[] values) =>
            values.Length >= grounds ? values[..grounds] : throw new InvalidOperationException("Error Exception! Array size is different.");
        foreach (var row in MasterManager.GetList<Row>())
        {
            var ways = MasterManager.GetData<TransportationGroup>(row.TransportationGroupId)
                ?? throw new InvalidOperationException("Error Exception! Missing required data. >> OK_List");
            var shores = MasterManager.GetData<LandingGroup>(row.LandingGroupId);
            infoData[row.Id] = new(
                row,
                Grounds(rules.TransportationGroupValueTable(ways)),
                shores is null ? null : Grounds(rules.LandingGroupValueTable(shores))
            );
            if (infoData[row.Id].IsOnFoot)
                (playerTransport = infoData[row.Id]).Enable = true;
        }
        all = [.. infoData.Values];
    }

    /// <summary>In the order of their table.</summary>
    public ReadOnlySpan<TransportationInfo> All => all;
    TransportationInfo[] all = [];

    public TransportationInfo? GetTransportation(int id) => infoData.TryGetValue(id, out var info) ? info : null;

    TransportationInfo? Enabled(int id) => GetTransportation(id) is { Enable: true } info ? info : null;

    public int GetCurrentTransportationId() => CurrentTransportation?.id ?? 0;

    public int GetPlayerId() => playerTransport?.id ?? 0;

    public bool IsPlayer() => CurrentTransportation is { IsOnFoot: true };

    /// <summary>
    /// The party changes to another vehicle. The one that it leaves is seen where it was left. Answers the kind of the present one; 0 for
    /// none.
    /// </summary>
    public int ChangeTransportation(IMapAccessor map, int id, int currentMapId, FieldEntity? player)
    {
        if (Enabled(id) is not { } next)
            return CurrentTransportation?.type ?? 0;
        if (CurrentTransportation is { IsSymbol: true, Enable: true, MapObject: { } left } old && old.StayMapId == currentMapId)
        {
            if (player != null)
                left.OverwriteEntityParameter(player);
            SwitchVisualActive(old, true);
            ChangeAcceptActionDirection(map, old);
        }
        if (next.IsSymbol)
            SwitchVisualActive(next, false);
        CurrentTransportation = next;
        return next.type;
    }

    public void ClearCurrentTransport() => CurrentTransportation = null;

    /// <summary>The party looks as it does on the present vehicle.</summary>
    public void SetupCharaAsset(FieldCharaEntity player)
    {
        if (CurrentTransportation is not { Structure: { } look } vehicle)
            return;
        if (vehicle.FrontStructure is not { } front)
        {
            player.RideOut();
            player.ClearSprite();
            player.SetAssetStructure(look);
            return;
        }
        if (ProviderManager.Instance.TransportationEvent.RideOnCharaAnimationStructure.TryGetValue(vehicle.id, out var mount))
            player.RideOn(mount, vehicle.OverlayStructure?.SpriteAnimStructure);
        player.SetAssetStructure(front);
    }

    /// <summary>By which vehicle one arrives on this ground: some forms the party takes by itself.</summary>
    public int AutomationSelectId(int assumeId, int attribute)
    {
        if (GetTransportation(assumeId) is not { IsOnFoot: true })
            return assumeId;
        foreach (var info in infoData.Values)
        {
            if (info.id == assumeId || info is not { Enable: true, IsSymbol: false })
                continue;
            if (info.CheckOkList(attribute) && !NotPossibleVoluntaryGetOffTable.Contains(info.Kind))
                return info.id;
        }
        return assumeId;
    }

    /// <summary>Which vehicle the party changes to when it walks on; 0 for none. From ships one gets off only where they land, and so one gets on.</summary>
    public int SeamlessHitCheck(Vector3 frontPosition, int frontAttribute, int currentAttribute, int currentMapId)
    {
        if (CurrentTransportation is not { IsSeamless: true, Enable: true } current)
            return 0;
        if (current.IsSymbol && !current.CheckLandingList(frontAttribute))
            return 0;
        bool isShipAhead = IsShipAt(currentMapId, frontPosition);
        foreach (var info in infoData.Values)
        {
            if (info is not { Enable: true, IsSeamless: true })
                continue;
            bool isNext = info.IsSymbol
                ? StandsAt(info, currentMapId, frontPosition, !current.IsSymbol && !isShipAhead && info.CheckOkList(frontAttribute))
                : Carries(info, frontAttribute);
            if (!isNext)
                continue;
            bool canBoard = !info.IsSymbol || info.CheckLandingList(currentAttribute);
            return info != current && canBoard ? info.id : 0;
        }
        return 0;
    }

    /// <summary>Two may lie side by side: whoever walks against one means that one.</summary>
    bool IsShipAt(int mapId, Vector3 place)
    {
        foreach (var info in All)
            if (info is { Enable: true, IsSeamless: true, IsSymbol: true } && StandsAt(info, mapId, place, isBeside: false))
                return true;
        return false;
    }

    /// <param name="isBeside">Hull and sails are larger than a cell: from the shore one gets on beside it, too.</param>
    static bool StandsAt(TransportationInfo vehicle, int mapId, Vector3 place, bool isBeside)
    {
        if (vehicle.StayMapId != mapId || vehicle.MapObject is not { } body)
            return false;
        var way = body.Node.WorldPlace - place;
        float reach = (isBeside ? DotPerCell : 0) + .01f;
        return Math.Abs(way.Z) < .01f && Math.Abs(way.X) <= reach && Math.Abs(way.Y) <= reach;
    }

    /// <summary>What the party has with it, and its feet, take over wherever the ground allows them.</summary>
    static bool Carries(TransportationInfo vehicle, int ground) =>
        (vehicle.MapObject != null || vehicle.IsOnFoot || vehicle.Kind == TransportationType.Content) && vehicle.CheckOkList(ground);

    /// <summary>The sign of the vehicle, while it stands where it can do something else.</summary>
    public void StashIconType(int type)
    {
        if (stashIconType < 1)
            stashIconType = type;
    }

    public bool PopIconType(out int type)
    {
        (type, stashIconType) = (stashIconType, 0);
        return type > 0;
    }
}
