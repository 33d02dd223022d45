using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map;
using Vorn.UI.Gps;
using GpsPoint = Vorn.UI.Gps.GpsPoint;

namespace Vorn.UI;

/// <summary>The round map in the corner: the place through which one walks, or the land around the party.</summary>
public sealed partial class FieldDial : Component
{
    /// <summary>How much of the land is seen, one after the other.</summary>
    static readonly float[] SizeTable = [.25f, .5f, 1];
    static readonly Prop picture = "_MainTex",
        landFrom = "_MapMinSize",
        landTo = "_MapMaxSize";

    const float kMargin = 12,
        kAside = .32f, // of the dial: so far the mark leaves its middle
        kLongPress = .5f;

    int switchSizeIndex;

    /// <summary>Of the press that is going on, or was the last; null when it was a long one.</summary>
    float? heldSeconds;
    bool isHeld;
    (int Gps, int Map, int Vehicle)? shown;

    [MayBeEmpty]
    readonly LiveList<GpsSign> signs = new();

    /// <summary>Places that were visited, and vehicles that wait; in a town its ways out and stores.</summary>
    readonly List<GpsPoint> points = [];

    partial Picture map { get; set; }
    partial Node here { get; set; }

    /// <summary>The pattern of all.</summary>
    partial GpsSign sign { get; set; }
    partial Button dialButton { get; set; }

    /// <summary>The player may put it away in towns.</summary>
    public bool IsWanted { get; private set; } = true;

    protected override void OnWake()
    {
        dialButton.Pressed = () => (isHeld, heldSeconds) = (true, 0);
        dialButton.Released = () => isHeld = false;
        dialButton.Clicked = Open;
    }

    /// <summary>The large map; unless the press was a long one, or meant for what lies below.</summary>
    void Open()
    {
        if (heldSeconds != null && MapUIManager.Instance is { HearsTaps: true, Hud: not { IsTapBelow: true } })
            System.Input.InputListener.Instance?.Press(System.Input.Key.Shortcut);
    }

    /// <summary>Outside a long press shows more or less of the land, as the key for it does.</summary>
    void FollowPress()
    {
        if (!isHeld || heldSeconds is null || (heldSeconds += Clock.Delta) < kLongPress)
            return;
        heldSeconds = null;
        SwitchWorldGpsSize();
    }

    /// <summary>Some signs of the place have come or gone.</summary>
    public void FindSignsAgain() => shown = null;

    public void SwitchActiveMiniMapImage() => IsWanted = !IsWanted;

    public void SwitchWorldGpsSize() => switchSizeIndex = (switchSizeIndex + 1) % SizeTable.Length;

    /// <summary>Once a frame while it is seen.</summary>
    public void Show(bool isWorld)
    {
        bool isAllSeen = CommonCamera.Instance!.CameraFieldMain.Node.Get<CameraFollowing>() is { IsAllSeen: true };
        Node.Active = isWorld || IsWanted && !isAllSeen;
        var camera = CommonCamera.Instance!.CameraFieldMinimapRT;
        camera.Node.Active = Node.Active && !isWorld;
        if (!Node.Active)
            return;
        if (isWorld)
            FollowPress();
        var gps = SaveMapManager.Instance.GpsData;
        var now = (gps.GpsId, UserDataManager.Instance.CurrentMapId, MapUIManager.Instance.VehicleId);
        if (shown != now)
        {
            shown = now;
            FindPoints(isWorld);
            map.Texture =
                isWorld && MasterManager.GetData<Data.Master.Gps>(gps.GpsId) is { } row
                    ? AssetSet.Get<Sprite>(row.AssetName, row.GpsOverlay)?.Texture
                    : camera.Target;
            MapUIManager.Instance.FitDial(map.Box.Measured.X);
            float part = MapUIManager.Instance.PartOnDial;
            map.Material?.SetPart(picture, new((1 - part) / 2, (1 - part) / 2, part, part));
            ShowLand(default, Vector2.One);
        }
        here.Turn = new(0, 0, MapUIManager.Instance.PlayerTurn);
        if (isWorld)
            LookAt(MapUIManager.Instance.PlayerPoint / GpsData.GpsUiSize);
        else
            LookAround();
    }

    void FindPoints(bool isWorld)
    {
        points.Clear();
        if (isWorld && MapUIManager.Instance.CreateGpsData() is { } land)
        {
            points.AddRange(land.GpsPoints.Where(static p => p.IsTraverse));
            points.AddRange(land.GpsTransportationPoints.Where(static p => !p.IsIconOff));
            if (land.Next is { } next)
                points.Add(next);
        }
        else if (!isWorld)
            points.AddRange(MapUIManager.Instance.SignsHere);
        while (signs.Count < points.Count)
            signs.Add(sign.Node.Copy(sign.Node.Parent!).Get<GpsSign>());
        for (int i = 0; i < signs.Count; i++)
            if (i < points.Count)
                signs[i]?.Show(points[i].IconType);
            else
                signs[i]?.Node.Active = false;
    }

    /// <summary>The land stays still where it ends, until the mark comes near the rim; beyond there is only more sea.</summary>
    void LookAt(Vector2 party)
    {
        float size = SizeTable[switchSizeIndex];
        var middle = new Vector2(party.X, 1 - party.Y) - new Vector2(size / 2);
        var corner = Vector2.Clamp(middle, default, new(1 - size));
        var (aside, most) = (middle - corner, kAside * size);
        if (aside.Length() > most)
            corner = middle - aside / aside.Length() * most;
        map.Material?.SetPart(picture, new(corner.X, corner.Y, size, size));
        Box.Of(here).Offset = OnDial(party);
        for (int i = 0; i < points.Count; i++)
            Place(signs[i], OnDial(points[i].Pos / GpsData.GpsUiSize));

        Vector2 OnDial(Vector2 place) => ((new Vector2(place.X, 1 - place.Y) - corner) / size - new Vector2(.5f)) * map.Box.Measured;
    }

    /// <summary>In a town it is the map that moves, as far as there is more of it.</summary>
    void LookAround()
    {
        var dial = MapUIManager.Instance;
        var (from, to) = dial.EndsOnDial();
        ShowLand(from, to);
        Box.Of(here).Offset = dial.PartyOnDial * map.Box.Measured;
        for (int i = 0; i < points.Count; i++)
            Place(signs[i], dial.OnDial(points[i].Pos) * map.Box.Measured);
    }

    /// <summary>Outside of it there is only paper.</summary>
    void ShowLand(Vector2 lower, Vector2 upper)
    {
        map.Material?.Set(landFrom, lower);
        map.Material?.Set(landTo, upper);
    }

    /// <summary>Nothing lies on the rim.</summary>
    void Place(GpsSign? sign, Vector2 at)
    {
        if (sign is null)
            return;
        sign.Node.Active = at.Length() < map.Box.Measured.X / 2 - kMargin;
        Box.Of(sign.Node).Offset = at;
    }

    /// <summary>Meanwhile vehicles may come and go.</summary>
    protected override void OnHidden()
    {
        shown = null;
        isHeld = false;
        CommonCamera.Bind(static c => c.CameraFieldMinimapRT.Node.Active = false);
    }
}
