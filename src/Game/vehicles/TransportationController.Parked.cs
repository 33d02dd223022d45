/*
 * Keeps the figures of waiting vehicles in step with the saved data. SetMapObject first ties a
 * figure to its entry; SetData then takes over whether the vehicle can be used and on which map,
 * places it and shows it; SetStayMapId, called after that, hides those of other maps. The
 * stayMapId remembered there also limits later showing and hiding, and which places OverrideData
 * writes back. MakeWayFor runs each frame, and the two static methods at the end change the shadow
 * below the flying party.
 */
using Engine;
using Vorn.Data.User;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Entity.Field.FieldInteractiveIcon;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// Vehicles that wait on their maps.
partial class TransportationController
{
    const int kTransportationAction = 4;

    /// <summary>How one looks that waits: nobody sits on it.</summary>
    internal const string Empty = "Stop";
    static readonly Prop airship = "_Airship";
    static readonly Color DefaultColor = new(.09375f, .09375f, .09375f),
        RedColor = new(1, 0, 0);

    int stayMapId;

    /// <summary>
    /// Kinds not named here get no sign, so a new kind that is boarded by acting on it needs an
    /// entry.
    /// </summary>
    static InteractiveIconType IconOf(TransportationType kind) =>
        kind switch
        {
            TransportationType.Ship or TransportationType.Symbol or TransportationType.Submarine or TransportationType.YellowKelpar =>
                InteractiveIconType.GetOnShip,
            TransportationType.Plane or TransportationType.LowFlying or TransportationType.SpecialPlane or TransportationType.BlackKelpar =>
                InteractiveIconType.GetOn,
            _ => InteractiveIconType.None,
        };

    /// <summary>The figure that stands for the vehicle on maps.</summary>
    public void SetMapObject(int id, FieldEntity body)
    {
        if (GetTransportation(id) is not { } info)
            return;
        body.SetProperty(
            new PropertyTransportation(
                new(id)
                {
                    object_id = id,
                    object_type = info.type,
                    origin_width = DotPerCell,
                    origin_height = DotPerCell,
                    action_id = kTransportationAction,
                    interactive_icon_type = (int)IconOf(info.Kind),
                }
            )
        );
        body.Node.Get<BoxShape>()?.IsTrigger = true; // nobody is shut in by a vehicle
        if (body is FieldCharaEntity figure)
        {
            figure.RaiseHead(true);
            figure.ClearCharaZOffset(); // whoever gets off stands before it
        }
        // Until this is set, SetData stores only Enable and the map, and places nothing.
        info.MapObject = body;
    }

    /// <summary>A map is entered, or a vehicle has come or gone.</summary>
    public void SetData(IMapAccessor map, IEnumerable<OwnedTransportationData> owned)
    {
        foreach (var data in owned)
            SetData(map, data);
    }

    public void SetData(IMapAccessor map, OwnedTransportationData data)
    {
        if (GetTransportation(data.Id) is not { } info)
            return;
        (info.Enable, info.StayMapId) = (data.Enable || info.IsOnFoot, data.MapId);
        if (info.MapObject is not { } body)
            return;
        // Disabled ones and those that are never seen by themselves end here, hidden; their saved
        // position is not read.
        if (info is not { Enable: true, IsSymbol: true })
        {
            body.Hide(0);
            return;
        }
        // The layer comes from the saved position and sets the depth, in place of the Z that was
        // parsed with it.
        var floor = SaveMapManager.ParseEntityLayer(data.Position);
        body.Init(
            SaveMapManager.ParseEntityPosition(map, data.Position) with
            {
                Z = MapUtility.GetOnLayerZOrderByLayer(floor),
            },
            floor,
            data.Direction
        );
        // Only after Init, since the boarding sides are worked out from where the body stands now.
        SwitchVisualActive(info, true);
        ChangeAcceptActionDirection(map, info);
        if (body is IInteractiveEntity thing)
            Serial.ProviderManager.Instance.TransportationEvent.OnTransportationEnabled(info.id, thing);
    }

    /// <summary>Only those of this map are seen.</summary>
    public void SetStayMapId(int mapId)
    {
        // This only hides. SetData shows vehicles without asking for the map, so it has to run
        // before.
        stayMapId = mapId;
        foreach (var info in infoData.Values)
            if (info.Enable && info.StayMapId != mapId)
                info.MapObject?.Hide(0);
    }

    public void SwitchActiveToAllExistingTransportation(bool active)
    {
        // The vehicle in use is left out, as the party's own figure shows it. The else belongs to
        // the inner if.
        foreach (var info in infoData.Values)
            if (
                info is { Enable: true, IsOnFoot: false, MapObject: { } body }
                && info.StayMapId == stayMapId
                && info != CurrentTransportation
            )
                if (active)
                    body.Show(0);
                else
                    body.Hide(0);
    }

    /// <summary>Once a frame: whoever walks behind a tall one is seen through it, and whoever has just got off stands before it.</summary>
    public void MakeWayFor(FieldPlayer walker)
    {
        foreach (var info in infoData.Values)
            if (info.MapObject is FieldCharaEntity { Node.Active: true, VisualParent: { } visual } body)
            {
                // Without a sprite the area is empty, its width 0, and nobody counts as behind it.
                body.ClearHead(IsBehind(walker, visual, body.SpriteRenderer?.Sprite?.Area ?? default));
                // Lowered only while both stand on exactly the same spot; the first step away
                // raises it again.
                body.RaiseHead(FieldGround.Flat(walker.Node.WorldPlace) != FieldGround.Flat(body.Node.WorldPlace));
            }
    }

    static bool IsBehind(FieldPlayer walker, Node visual, Area picture)
    {
        const int head = 12;
        if (walker is not { Node.Active: true, VisualParent: { } own }) // in scenes others stand for the party
            return false;
        var way = own.WorldPlace - visual.WorldPlace;
        // Measured from the vehicle, where a higher Y is further back. With a picture 64 wide and
        // 80 high, the walker must be less than 32 to the side and less than 68 up, but more than
        // half a cell up, so that nobody right at its foot is counted.
        return Math.Abs(way.X) < picture.Width / 2 && way.Y > DotPerCell / 2 && way.Y < picture.Height - head;
    }

    public void ClearTemporary()
    {
        stayMapId = 0;
        foreach (var info in infoData.Values)
            info.MapObject?.Hide(0);
    }

    /// <summary>While the party travels by it, the party's own figure shows it.</summary>
    internal static void SwitchVisualActive(TransportationInfo info, bool active)
    {
        if (info.MapObject is not FieldNonPlayer body)
            return;
        if (!active)
        {
            body.Hide(0);
            return;
        }
        body.Show(0);
        body.ChangeIconType((int)IconOf(info.Kind));
        body.InteractiveIcon?.Hide();
        body.PlayAnimation(Empty);
    }

    /// <summary>A ship is boarded from where one could get off.</summary>
    static void ChangeAcceptActionDirection(IMapAccessor map, TransportationInfo info)
    {
        if (info is not { IsSeamless: true, Enable: true, MapObject: IInteractiveEntity { IntaractiveFieldEntity: var body } thing })
            return;
        var cell = map.ConvertWorldPositionToCellPosition(body.Node.WorldPlace);
        // One bit for each direction in which one could land. Cells count Y against the direction
        // table, hence the minus below. If directions 0 and 2 allow it, the mask is 1 + 4 = 5; bit
        // 2 is the side below, and it lifts the picture by 10.
        int sides = 0;
        for (int side = 0; side < MapObjectDirection.Length; side++)
            if (info.CheckLandingList(map.GetCellAttribute(new(cell.X + MapObjectDirection[side].X, cell.Y - MapObjectDirection[side].Y))))
                sides |= 1 << side;
        thing.AcceptActionDirection = sides;
        const int landBelow = 1 << 2,
            away = 10;
        // A sailing hull with closed ground only on its left gets 12, only on its right -12,
        // otherwise 0.
        float aside = AwayFromLand(info, map.GetCellAttribute(new(cell.X - 1, cell.Y)), map.GetCellAttribute(new(cell.X + 1, cell.Y)));
        if (body is FieldCharaEntity { OffsetObject: { } visual }) // whoever stands on the shore before it hides no hull
            visual.Place = new(aside, (sides & landBelow) != 0 ? away : 0, 0);
    }

    /// <summary>Those that are boarded by acting on them; what one got last comes first.</summary>
    public List<IInteractiveEntity> NeedInteractiveList()
    {
        // ToDictionary throws if an id is owned twice. A vehicle without a record counts as 0 and
        // comes last; equal times keep the order of the table.
        var times = UserDataManager.Instance.OwnedTransportationList.ToDictionary(o => o.Id, o => o.TimeStampTicks);
        return
        [
            .. from info in infoData.Values
            where NeedInteractiveTable.Contains(info.Kind) && info.MapObject is IInteractiveEntity
            orderby times.GetValueOrDefault(info.id) descending
            select (IInteractiveEntity)info.MapObject!,
        ];
    }

    /// <summary>For a saved game: where each stands now.</summary>
    public void OverrideData(IMapAccessor map, IEnumerable<OwnedTransportationData> owned)
    {
        foreach (var data in owned)
        {
            if (GetTransportation(data.Id) is not { } info)
                continue;
            // The map is written for each known vehicle, the place only for those on this map; the
            // others keep the place that was saved.
            data.MapId = info.StayMapId;
            if (info.MapObject is not { } body || info.StayMapId != stayMapId)
                continue;
            data.Position = SaveMapManager.ConvertEntityPosition(map, body);
            data.Direction = MapUtility.TransformDirectionToInt(body.GetNormalizedDirectionVector());
        }
    }

    /// <summary>The shadow below whoever flies low tells where one can land.</summary>
    public static void SwitchLandingEnable(bool enable, FieldPlayer player)
    {
        // Without a shadow, neither the material nor the player's flag changes.
        if (player.ShadowEntity?.ShadowVisualInstance is not { } shadow)
            return;
        shadow.Material[airship] = enable ? 1 : 0;
        player.OverrideShadowColor = enable;
    }

    /// <summary>
    /// Dark over ground where one can land, red elsewhere.
    /// </summary>
    public static void SwitchLandable(bool landable, FieldPlayer player) =>
        player.ShadowEntity?.ShadowVisualInstance?.Color = landable ? DefaultColor : RedColor;
}
