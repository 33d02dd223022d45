using System.Input;
using System.Numerics;
using Misc;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems;
using Vorn.UI.Gps;
using static Vorn.Entity.Field.FieldInteractiveIcon;
using GpsPoint = Vorn.UI.Gps.GpsPoint;

namespace Vorn.UI;

/// <summary>What lies over the field while one walks or drives: the field tells it what there is to show, and asks it which buttons were pressed.</summary>
public sealed partial class MapUIManager
{
    static readonly Kept<MapUIManager> own = new(static () => new());
    public static MapUIManager Instance => own.Value;

    IMapAccessor? map;
    IEntityAccessor? entities;

    /// <summary>The field, as long as there is one.</summary>
    public void Join(IMapAccessor? map, IEntityAccessor? entities) => (this.map, this.entities) = (map, entities);

    public IMapAccessor? Map => map;
    public FieldEntity? Walker => entities?.GetPlayerEntity();

    public bool CheckCurrentWorldMap() => map?.CheckCurrentWorldMap() == true;

    public partial FieldHud? Hud { get; set; }

    /// <summary>Help for who is below the sea.</summary>
    public const string kAscend = "MENU_KEY_HELP_ASCEND";

    /// <summary>Whoever taps through a talk taps once too often.</summary>
    const double kTalkSeconds = .5;
    double talkTime = double.NegativeInfinity;

    /// <summary>In each frame of a talk or a scene.</summary>
    public void NoteTalk() => talkTime = Engine.Clock.Time;

    /// <summary>The last tap of a talk is none of the walk.</summary>
    public bool HearsTaps => Engine.Clock.Time - talkTime >= kTalkSeconds;

    /// <summary>What the player could do here: with whom or what is near, or with the vehicle.</summary>
    public InteractiveIconType ActionIcon
    {
        get
        {
            if (Deed != InteractiveIconType.None)
                return Deed;
            if (entities?.GetNearestInteractiveTargetEntity()?.InteractiveIcon is { } sign)
                return sign.IconType;
            if (IsLandable != true)
                return InteractiveIconType.None;
            return LandingHelp.MessageId == kAscend ? InteractiveIconType.RisingAirship : InteractiveIconType.GetOff;
        }
    }

    /// <summary>What the vehicle can do only here.</summary>
    public InteractiveIconType Deed { get; set; }

    /// <summary>What the key is for while there is such a thing.</summary>
    public string? DeedHelp => Deed == InteractiveIconType.None ? null : "MENU_KEY_HELP_CLOSER";

    /// <summary>What else the vehicle can do; fingers have a second button for it.</summary>
    public Action? SecondDeed { get; set; }

    public void DoSecondDeed()
    {
        if (entities?.GetPlayerEntity() is { IsMoving: false })
            SecondDeed?.Invoke();
    }

    /// <summary>The party steers something that has a height.</summary>
    public bool IsFlying => IsBirdView && entities?.GetCurrentTransportation() is { IsPlane: true };

    /// <summary>The party always runs, whatever it is steered with.</summary>
    public static bool IsDash
    {
        get => UserDataManager.Instance.Config.IsAutoDash != 0;
        set => UserDataManager.Instance.Config.IsAutoDash = value ? 1 : 0;
    }

    /// <summary>The keys are shown to somebody who does not go on.</summary>
    public bool IsHelpShown { get; private set; }

    public void ShowHelp(bool isShown) => IsHelpShown = isShown;

    /// <summary>Whether monsters come; a key changes it.</summary>
    public static string EncountMessage =>
        SaveMapManager.Instance.EncountEnable ? "CS_MENU_CONFIG_ITEMS_00_03" : "CS_MENU_CONFIG_ITEMS_00_02";

    /// <summary>Whether the party always runs; a key changes it.</summary>
    public static string DashMessage => IsDash ? "CS_MENU_CONFIG_ITEMS_00_04" : "CS_MENU_CONFIG_ITEMS_00_05";

    /// <summary>What gets the party off its vehicle, and the key for it.</summary>
    public (string MessageId, Key Key) LandingHelp { get; private set; } = ("MENU_KEY_HELP_GET_OFF", Key.Action);

    /// <summary>Whether one can get off here; null while nothing tells of it.</summary>
    public bool? IsLandable { get; private set; }

    /// <summary>The land is seen from above.</summary>
    public bool IsBirdView { get; private set; }

    public void ShowLandingGuide(bool landable) => IsLandable = landable;

    public void HideLandingGuide() => IsLandable = null;

    public void SwitchLandable(bool landable)
    {
        if (IsLandable != null)
            IsLandable = landable;
    }

    public void SetBirdViewMode(bool isBird) => IsBirdView = isBird;

    /// <summary>Some are left by walking on, and need no help.</summary>
    public static bool IsExistsMessageKey(int vehicle) =>
        Array.Exists(MiscAssetDescAccessor.Desc?.transportation_messagekey ?? [], r => r.transportation_id == vehicle);

    /// <summary>Vehicles without a row keep what was shown before.</summary>
    public void SetTransportationKeyHelp(int id)
    {
        foreach (var row in MiscAssetDescAccessor.Desc?.transportation_messagekey ?? [])
            if (row.transportation_id == id)
                foreach (var key in Key.AllKeyData) // after each step; takes no memory
                    if (key.Name == row.game_key)
                    {
                        SetTransportationKeyHelp(row.message_key, key);
                        return;
                    }
    }

    public void SetTransportationKeyHelp(string messageId, Key key) => LandingHelp = (messageId, key);

    /// <summary>Which map of the world is meant, and the place that the party is in; saved with the game.</summary>
    static SaveGpsData Gps => SaveMapManager.Instance.GpsData;

    /// <summary>A map is entered: its place has been visited from now on.</summary>
    public static void CacheGpsData(MapModel map)
    {
        Gps.AreaId = map.GetAreaId();
        if (map.IsAreaTypeWorld)
            (Gps.MapId, Gps.Width, Gps.Height) = (map.GetId(), map.AssetData.MapRange.width, map.AssetData.MapRange.height);
        foreach (var place in MasterManager.GetList<Data.Master.GpsPoint>())
            if (place.AreaId == Gps.AreaId)
                StoryFlag.Set(place.MapFlag, true);
    }

    /// <summary>A scene changes the map of the world.</summary>
    public static void SetGpsId(int id)
    {
        if (MasterManager.GetData<Data.Master.Gps>(id) is { } other)
            (Gps.GpsId, Gps.MapId, Gps.Width, Gps.Height) = (id, other.MapId, other.Width, other.Height);
    }

    /// <summary>Where the party is on the map of the world.</summary>
    public Vector2 PlayerPoint =>
        PlayerCell is { } cell && MasterManager.GetData<Data.Master.Gps>(Gps.GpsId) is { } world
            ? GpsData.PositionOf(cell, world)
            : default;

    /// <summary>What lies in the middle of the small map of a place.</summary>
    public Vector2 DialCentre { private get; set; }

    public Vector2 PartyOnDial => entities?.GetPlayerEntity() is { Node.WorldPlace: var p } ? OnDial(new(p.X, p.Y)) : default;

    /// <summary>Where something is on the small map of a place: parts of what is seen, from its middle. On a map without end it lies on the near side.</summary>
    public Vector2 OnDial(Vector2 place)
    {
        var (way, area) = (place - DialCentre, map?.GetMapArea() ?? default);
        return new Vector2(Near(way.X, area.Width), Near(way.Y, area.Height)) / (MapConstants.MinimapSize * PartOnDial);
        static float Near(float way, float size) => size > 0 ? way - size * MathF.Round(way / size) : way;
    }

    /// <summary>How much of the small map's picture is seen. Small places fill the round map with their shorter side.</summary>
    public float PartOnDial { get; private set; } = 1;

    /// <param name="size">Of the round map on the screen; nothing is drawn larger than a pixel for a pixel.</param>
    public void FitDial(float size) =>
        PartOnDial = Math.Clamp(Math.Min(PlaceSize.X, PlaceSize.Y), size, MapConstants.MinimapSize.X) / MapConstants.MinimapSize.X;

    Vector2 PlaceSize =>
        map is { } place ? new Vector2(place.GetCollisionLayerWidth(), place.GetCollisionLayerHeight()) * MapConstants.DotPerCell : default;

    /// <summary>Where the place begins and ends on the round map, from its lower left corner. Maps without end fill it.</summary>
    public (Vector2 From, Vector2 To) EndsOnDial()
    {
        var half = PlaceSize / 2;
        var middle = new Vector2(.5f);
        Vector2 from = OnDial(-half) + middle,
            to = OnDial(half) + middle;
        var endless = map?.GetMapArea() ?? default; // has a size only where the map goes on at its other side
        if (endless.Width > 0)
            (from.X, to.X) = (0, 1);
        if (endless.Height > 0)
            (from.Y, to.Y) = (0, 1);
        return (from, to);
    }

    /// <summary>Ways out and stores of this place.</summary>
    public IEnumerable<GpsPoint> SignsHere => SignsOf(map).Select(static s => new GpsPoint(s.Type, "", s.Place));

    /// <summary>Degrees for a mark that points upwards. In the air it is the view that turns.</summary>
    public float PlayerTurn =>
        IsBirdView ? map?.GetZAxisRotateBirdCamera() ?? 0 : GpsMap.RotationTable[DirectionOf(entities?.GetPlayerEntity())];

    /// <summary>Where the party is on the world; null inside a place.</summary>
    Vector2? PlayerCell
    {
        get
        {
            if (!CheckCurrentWorldMap() || entities?.GetPlayerEntity() is not { } player)
                return null;
            var cell = map!.ConvertWorldPositionToCellPosition(player.Node.WorldPlace);
            return new(cell.X, cell.Y);
        }
    }

    /// <summary>By which the party travels; 0 before there is a party.</summary>
    public int VehicleId => entities?.GetCurrentTransportation()?.id ?? 0;

    /// <summary>On the land from far: so near that nobody would travel there.</summary>
    public bool IsPartyNear(Vector2 cell) => PlayerCell is { } party && Vector2.Distance(party, cell) < 8;

    /// <summary>What the map of the world shows here; nothing where there is none.</summary>
    public GpsData? CreateGpsData() => GpsData.Create(Gps, PlayerCell, PlayerTurn, VehicleId);

    /// <summary>Where the player wants to be, chosen on the large map.</summary>
    public Vector2? Destination { get; set; }

    /// <summary>Opens the large map of the place with the picture that was taken of it.</summary>
    public void ShowMap(ExpandMinimapScreen screen, Engine.Texture picture)
    {
        var player = entities?.GetPlayerEntity();
        var at = player?.Node.WorldPlace ?? default;
        screen.Open(
            picture,
            MenuText.InOneLine(UserDataManager.Instance.GetLocationText()),
            new(at.X, at.Y),
            DirectionOf(player),
            SignsOf(map)
        );
    }

    /// <summary>Ways out and stores; kinds that no picture exists for are left out.</summary>
    static IEnumerable<(IconType Type, Vector2 Place)> SignsOf(IMapAccessor? map)
    {
        var shops = Serial.ProviderManager.Instance.ShopSign.GetMinimapIconTable();
        foreach (var icon in map?.MinimapIcons ?? [])
            if (icon.Enable && SignOf(icon.IconType) is { } sign)
                yield return (sign, new(icon.Pos.X, icon.Pos.Y));
        foreach (var way in Goal.Maps.Select(goal => WayOn(map, goal)).OfType<Vector3>().Distinct())
            yield return (IconType.Next, new(way.X, way.Y));

        IconType? SignOf(int minimapIcon) =>
            minimapIcon switch
            {
                1 => IconType.Point,
                2 => IconType.Gate,
                3 => IconType.GotoWorld,
                4 => IconType.GotoArea,
                _ => shops.TryGetValue(minimapIcon, out int shop) ? IconType.Gate + shop : null,
            };
    }

    /// <summary>The door behind which the story goes on, or the way out of the place towards it.</summary>
    static Vector3? WayOn(IMapAccessor? map, int goal)
    {
        int area = Goal.Place.Area;
        var (here, hereArea) = (UserDataManager.Instance.CurrentMapId, UserDataManager.Instance.CurrentAreaId);
        int entry = Goal.EntryOn(here);
        if (entry > 0)
            return map?.PlaceOfEntry(entry);
        if (area == 0 || goal == here)
            return null;
        // On the chart south is further down.
        var way = (GpsData.PositionOf(area) - GpsData.PositionOf(hereArea) ?? default) * new Vector2(1, -1);
        Vector3? wayOut = null;
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
        {
            if (entity is not EventTriggerEntity { Node: { Active: true, WorldPlace: var place }, Property: PropertyGotoMap exit })
                continue;
            if (exit.MapId == goal)
                return place;
            bool isNearer = wayOut is not { } other || Vector2.Dot(way, new(place.X - other.X, place.Y - other.Y)) > 0;
            if (area != hereArea && IsOutside(exit.MapId) && isNearer)
                wayOut = place;
        }
        return wayOut;

        static bool IsOutside(int map) =>
            MasterManager.GetData<Data.Master.Map>(map) is { } row && MasterManager.GetData<Area>(row.AreaId) is { MapType: 0 };
    }

    /// <summary>Upwards 0, then clockwise.</summary>
    public static int DirectionOf(FieldEntity? entity) =>
        entity?.GetNormalizedDirectionVector() switch
        {
            { X: < 0 } => 3,
            { Y: < 0 } => 2,
            { X: > 0 } => 1,
            _ => 0,
        };
}
