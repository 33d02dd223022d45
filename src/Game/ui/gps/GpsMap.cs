using System.Numerics;
using Engine;
using Vorn.Management;

namespace Vorn.UI.Gps;

/// <summary>The picture of the world with its marks. The chosen one has a ring around it, and its name stands below on a slip.</summary>
public sealed partial class GpsMap : Component
{
    /// <summary>Degrees for a picture that points upwards, by direction.</summary>
    internal static readonly float[] RotationTable = [0, -90, 180, 90];

    static readonly Vector2 besideRing = new(-122, -76);

    [MayBeEmpty]
    readonly LiveList<GpsMark> marks = new();
    readonly List<GpsPoint> shown = [];

    partial Picture land { get; set; }

    /// <summary>The pattern of all.</summary>
    partial GpsMark mark { get; set; }
    partial Node slip { get; set; }
    partial Label slipText { get; set; }

    /// <summary>Units for the list beside the map, and of the picture for the land and its islands.</summary>
    const float kList = 752,
        kLand = 1140,
        kMargin = -72,
        kSign = 36;

    /// <summary>In narrow windows the land is smaller, in wide ones it lies in the middle of what is free.</summary>
    void Fit()
    {
        float room = Box.Of(Node).Measured.X - kList,
            scale = Math.Min(1, room / kLand);
        land.Node.Scale = new(scale, scale, 1);
        land.Box.Offset = land.Box.Offset with { X = kMargin * scale + Math.Max(0, room - kLand) / 2 };
    }

    /// <summary>A mark was clicked whose place has a name in the list.</summary>
    public Action<GpsPoint>? Clicked { get; set; }

    public void Show(GpsData data)
    {
        Fit();
        land.Sprite = AssetSet.Get<Sprite>(data.Map.AssetName, data.Map.GpsScreen);
        shown.Clear();
        shown.AddRange(data.GpsPoints.Where(p => p.IsTraverse || data.UseMagic));
        shown.AddRange(data.GpsTransportationPoints.Where(p => !p.IsIconOff));
        if (data.Named is { } named)
            shown.Add(named);
        if (data.Next is { } next)
            shown.Add(next);
        shown.Add(data.GpsPlayerPoint); // over all others
        while (marks.Count < shown.Count)
            marks.Add(mark.Node.Copy(mark.Node.Parent!).Get<GpsMark>());
        for (int i = 0; i < marks.Count; i++)
        {
            marks[i]?.Node.Active = i < shown.Count;
            if (i < shown.Count)
                marks[i]?.Show(shown[i], PlaceOf(shown[i]), Click);
        }
    }

    void Click(GpsPoint point)
    {
        if (point.IsTraverse)
            Clicked?.Invoke(point);
    }

    /// <summary>Places that belong to it light up, too.</summary>
    public void Choose(GpsPoint point)
    {
        for (int i = 0; i < shown.Count; i++)
            marks[i]?.Ring(shown[i] == point, point.AreaId != 0 && shown[i].ParentAreaId == point.AreaId);
        slip.Active = point.AreaId != 0 || point.IconType == IconType.Lamp;
        slipText.Text = point.Name;
        Layout.Now(slip);
        var place = PlaceOf(point) + besideRing;
        float end = Sight.To.X - kSign / 2 - Box.Of(slip).Measured.X;
        Box.Of(slip).Offset = place with { X = Math.Min(place.X, end) }; // the list would cover its end
    }

    /// <summary>What is seen of the picture beside the list, from its upper left corner; the open sea goes on behind both.</summary>
    (Vector2 From, Vector2 To) Sight
    {
        get
        {
            Vector2 screen = Box.Of(Node).Measured,
                size = land.Box.Measured,
                offset = land.Box.Offset;
            float scale = land.Node.Scale.X;
            return (
                new(-offset.X / scale, (-screen.Y / 2 - offset.Y) / scale - size.Y / 2),
                new((screen.X - kList - offset.X) / scale, (screen.Y / 2 - offset.Y) / scale - size.Y / 2)
            );
        }
    }

    /// <summary>Whole signs, also of who is far out at sea.</summary>
    Vector2 PlaceOf(GpsPoint point)
    {
        var (size, sign) = (land.Box.Measured, new Vector2(kSign));
        var (from, to) = Sight;
        var place = new Vector2(point.Pos.X, -point.Pos.Y) / GpsData.GpsUiSize * size;
        return Vector2.Clamp(place, Vector2.Max(from, new(0, -size.Y)) + sign, Vector2.Min(to, new(size.X, 0)) - sign);
    }
}

/// <summary>A mark on the map of the world.</summary>
public sealed partial class GpsMark : Component
{
    const float kCloseSeconds = .12f;

    float closing;

    partial GpsSign sign { get; set; }
    partial Node ring { get; set; }
    partial GUIClickController clickController { get; set; }

    internal void Show(GpsPoint point, Vector2 place, Action<GpsPoint> click)
    {
        Box.Of(Node).Offset = place;
        sign.Show(point.IsTraverse ? point.IconType : IconType.PointOff);
        sign.Node.Turn = new(0, 0, point.Turn);
        clickController.OnActionClick = () => click(point);
    }

    /// <summary>The ring closes around what was chosen.</summary>
    internal void Ring(bool isChosen, bool belongs)
    {
        if (isChosen && !ring.Active)
            closing = kCloseSeconds;
        ring.Active = isChosen || belongs;
    }

    protected override void OnUpdate()
    {
        closing = Math.Max(0, closing - Clock.Delta);
        float size = 1 + closing / kCloseSeconds / 2;
        ring.Scale = new(size, size, 1);
    }
}
