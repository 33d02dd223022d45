using System.Numerics;
using Misc;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems;
using static Vorn.Map.MapConstants;
using Vehicle = Vorn.Data.Master.Transportation;

namespace Vorn.UI.Gps;

/// <summary>What the map of the world shows now: made anew whenever somebody looks at it.</summary>
public sealed class GpsData
{
    /// <summary>Its sides, whatever the size of the picture.</summary>
    public const float GpsUiSize = 800;

    public required Data.Master.Gps Map { get; init; }
    public required GpsPoint GpsPlayerPoint { get; init; }
    public required List<GpsPoint> GpsTransportationPoints { get; init; }
    public required List<GpsPoint> GpsPoints { get; init; }

    /// <summary>Where the story goes on, if that is somewhere else.</summary>
    public GpsPoint? Next { get; private init; }

    /// <summary>The place that the player has named; null before.</summary>
    public GpsPoint? Named { get; private init; }

    /// <summary>Craft shows places where nobody has been.</summary>
    public bool UseMagic { get; set; }

    /// <summary>The place to begin with; 0 where the party stands.</summary>
    public int CurrentAreaId { get; set; }

    /// <summary>Null where there is no map of the world.</summary>
    /// <param name="party">Where it stands on the world, in cells; null inside a place.</param>
    /// <param name="turn">Of its mark, in degrees.</param>
    /// <param name="vehicle">By which it travels.</param>
    public static GpsData? Create(SaveGpsData context, Vector2? party, float turn, int vehicle)
    {
        if (MasterManager.GetData<Data.Master.Gps>(context.GpsId) is not { } map)
            return null;
        var places = PlacesOf(map).ToList();
        var here = party is { } cell ? PositionOf(cell, map) : PositionOf(context.AreaId);
        return new()
        {
            Map = map,
            GpsPlayerPoint = new(IconType.Player, MenuText.Of("MENU_TOP_CURRENT_LOCATION"), here ?? new(GpsUiSize / 2)) { Turn = turn },
            GpsTransportationPoints = [.. VehiclesOf(map, vehicle, here)],
            GpsPoints = places,
            Next = NextOf(Goal.Place.Area),
            Named = NamedBy(UserDataManager.Instance.WrittenName),
        };
    }

    /// <summary>Far out at sea: one sees its lamp, and no ship comes nearer.</summary>
    static GpsPoint? NamedBy(string player) =>
        player == "" ? null : new(IconType.Lamp, player, new(722, 575)) { Tale = $"{player}\n{MenuText.Of("MENU_GPS_FAR_LAMP")}" };

    /// <summary>The list has room for the name of the place only.</summary>
    static GpsPoint? NextOf(int area)
    {
        if (Goal.Told is not { Length: > 0 } told || PositionOf(area) is not { } place)
            return null;
        var texts = MessageManager.Instance!;
        texts.SetValue("GOAL", Goal.ChartName);
        return new(IconType.Next, texts.GetMessage("MENU_TOP_GOAL"), place) { Tale = told };
    }

    /// <summary>Where they were left. The one that the party travels by is where the party is, and shows no picture of its own.</summary>
    static IEnumerable<GpsPoint> VehiclesOf(Data.Master.Gps map, int used, Vector2? here)
    {
        foreach (var owned in UserDataManager.Instance.OwnedTransportationList)
        {
            if (!owned.Enable || owned.MapId != map.MapId || MasterManager.GetData<Vehicle>(owned.Id) is not { } row)
                continue;
            var type = (TransportationType)row.TypeId;
            if (row.MessageId == "" || type == TransportationType.Player)
                continue;
            bool isUsed = owned.Id == used;
            var place = isUsed ? here : null;
            yield return new(
                type switch
                {
                    TransportationType.Ship or TransportationType.Submarine => IconType.Ship,
                    TransportationType.YellowKelpar => IconType.Bird,
                    _ => IconType.Plane,
                },
                MenuText.Named(row.MessageId),
                place ?? PositionOf(new Vector2(owned.Position.X, owned.Position.Y), map)
            )
            {
                IsIconOff = isUsed,
                Tale = isUsed ? $"{MenuText.Named(row.MessageId)}\n{MenuText.Of("MENU_TOP_CURRENT_LOCATION")}" : null,
            };
        }
    }

    /// <summary>Of a place, even while no map shows it.</summary>
    public static Vector2? PositionOf(int area) =>
        MasterManager.GetList<Data.Master.GpsPoint>().FirstOrDefault(p => p.ParentAreaId == 0 && p.AreaId == area) is { } place
            ? new(place.PosX, place.PosY)
            : null;

    /// <summary>The middle of a cell.</summary>
    public static Vector2 PositionOf(Vector2 cell, Data.Master.Gps map) =>
        (cell + new Vector2(.5f)) / Vector2.Max(new(map.Width, map.Height), Vector2.One) * GpsUiSize;

    static IEnumerable<GpsPoint> PlacesOf(Data.Master.Gps map)
    {
        if (MasterManager.GetData<GpsPointGroup>(map.GpsPointGroupId) is not { } group)
            yield break;
        for (int i = 0; i < group.PointMax; i++)
            if (MasterManager.GetData<Data.Master.GpsPoint>(group.BaseId + i) is { DisplayFlag: 1 } row && IsKnown(row.Id))
                yield return new((IconType)row.IconType, Goal.NameOf(row.AreaId), new(row.PosX, row.PosY))
                {
                    AreaId = row.AreaId,
                    ParentAreaId = row.ParentAreaId,
                    IsTraverse = StoryFlag.IsSet(row.MapFlag),
                    TreasureBox = TresureBoxUtility.CountIn(row.AreaId, TresureBoxUtility.chest),
                    HiddenItem = TresureBoxUtility.CountIn(row.AreaId, TresureBoxUtility.hidden),
                    ShopSigns = [.. ShopSign.SearchGpsAreaId(row.AreaId).Where(IsOpen).Select(s => s.SignType).Distinct()],
                };
    }

    /// <summary>Some places are there only for a part of the story.</summary>
    static bool IsKnown(int place) =>
        Array.Find(MiscAssetDescAccessor.Desc?.gps_point_extension_data_list ?? [], e => e.gps_point_id == place) is not { } time
        || IsNow(time.start_flag, time.end_flag);

    static bool IsNow(int start, int end) => (start < 1 || StoryFlag.IsSet(start)) && (end < 1 || StoryFlag.Get(end) != 1);

    static bool IsOpen(ShopSign sign)
    {
        var title = Serial.ProviderManager.Instance.ShopSign;
        bool isOpen = title.IsTargetJudgmentExtensionShowSignGpsMenu(sign.Id)
            ? title.IsShowSignGpsMenu(sign.Id)
            : IsNow(sign.DisplayStart, 0);
        return isOpen
            && (title.IsTargetJudgmentExtensionHideSignGpsMenu(sign.Id) ? !title.IsHideSignGpsMenu(sign.Id) : IsNow(0, sign.DisplayEnd));
    }
}
