using System.Numerics;
using Engine;
using Vorn.UI.Gps;

namespace Vorn.UI;

/// <summary>A large picture in a window: near or far, pulled by a finger, scrolled by keys, never beyond its edges. Marks stay on their places.</summary>
public sealed partial class ExpandMinimapMap : Component, IDragListener, IClickListener, IWheelListener
{
    /// <summary>Units for each pixel of the map; the first one where the way to go is too long for the next.</summary>
    const float WideScale = 1.5f,
        LowScale = 2,
        HighScale = 4;
    const int kBar = 104,
        kNotch = 24;

    /// <summary>Pixels from the middle of a mark to its rim.</summary>
    const int kMark = 12;

    [MayBeEmpty]
    readonly LiveList<GpsSign> marks = new();
    readonly List<(IconType Type, Vector2 Place, int Direction)> shown = [];

    /// <summary>What lies in the middle of the window, in pixels from the middle of the picture.</summary>
    Vector2 centre,
        opened;

    /// <summary>Where the finger was.</summary>
    Vector2 held;

    partial Picture map { get; set; }

    /// <summary>The pattern of all.</summary>
    partial GpsSign mark { get; set; }

    /// <summary>Hears what was clicked, in pixels from the middle of the picture.</summary>
    public Action<Vector2>? Clicked { get; set; }

    void IClickListener.OnPointerClick(Pointer pointer)
    {
        var window = Box.Of(Node);
        var middle = new Vector2(window.Area.X + window.Area.Width / 2, window.Area.Y + window.Area.Height / 2);
        Clicked?.Invoke(centre + (window.FromWindow(pointer.Place) - middle) / Scale);
    }

    public bool IsHighScaling { get; private set; }
    float Scale => IsHighScaling ? HighScale : farScale;
    float farScale = LowScale;

    Vector2 PictureSize => map.Texture is { } picture ? new(picture.Width, picture.Height) : default;

    /// <summary>Small maps are seen from near.</summary>
    public void Show(Texture picture, Vector2 party, int direction, IEnumerable<(IconType Type, Vector2 Place)> things)
    {
        map.Texture = picture;
        var window = Box.Of(Node).Measured / HighScale;
        IsHighScaling = window.X > picture.Width && window.Y > picture.Height;
        shown.Clear();
        shown.AddRange(things.Select(static t => (t.Type, t.Place, 2)));
        shown.Add((IconType.Player, party, direction));
        while (marks.Count < shown.Count)
            marks.Add(mark.Node.Copy(map.Node).Get<GpsSign>());
        for (int i = 0; i < marks.Count; i++)
        {
            marks[i]?.Node.Active = i < shown.Count;
            if (i >= shown.Count)
                continue;
            marks[i]?.Show(shown[i].Type);
            marks[i]?.Node.Turn = new(0, 0, shown[i].Type == IconType.Player ? GpsMap.RotationTable[shown[i].Direction] : 0);
        }
        farScale = LowScale;
        var goal = GoalNear(party);
        IsHighScaling &= HasRoom(goal - party);
        if (!HasRoom(goal - party))
            farScale = WideScale;
        centre = Vector2.Clamp(Vector2.Clamp(party, goal - Reach, goal + Reach), party - Reach, party + Reach); // both, if there is room
        Place();
        opened = centre;
    }

    /// <summary>Where the story goes on; the party's own place, if that is not known here.</summary>
    Vector2 GoalNear(Vector2 party) =>
        shown
            .Where(static m => m.Type == IconType.Next)
            .Select(static m => m.Place)
            .DefaultIfEmpty(party)
            .MinBy(p => Vector2.Distance(p, party));

    bool HasRoom(Vector2 way) => Math.Abs(way.X) <= 2 * Reach.X && Math.Abs(way.Y) <= 2 * Reach.Y;

    /// <summary>So far from the middle a mark is seen whole.</summary>
    Vector2 Reach => Free / 2 - new Vector2(kMark);

    public void SwitchScaling()
    {
        IsHighScaling = !IsHighScaling;
        if (IsHighScaling && centre == opened) // between the party and its goal there may be neither
            centre = shown[^1].Place;
        Place();
    }

    /// <summary>In pixels of the map; right and up are positive.</summary>
    public void Scroll(Vector2 way)
    {
        centre += way;
        Place();
    }

    /// <summary>What is seen, in pixels of the map. Title and keys lie over the window.</summary>
    Vector2 Free => (Box.Of(Node).Measured - new Vector2(0, 2 * kBar)) / Scale;

    void Place()
    {
        // What is at the edge of the map can be scrolled out from under them, with its mark.
        var room = Vector2.Max(PictureSize + new Vector2(0, 2 * kMark) - Free, default) / 2;
        centre = Vector2.Clamp(centre, -room, room);
        map.Box.Size = PictureSize * Scale;
        map.Box.Offset = -centre * Scale;
        for (int i = 0; i < shown.Count; i++)
            if (marks[i] is { } sign)
            {
                Box.Of(sign.Node).Offset = shown[i].Place * Scale;
                sign.Node.Scale = new(Math.Max(1, Scale / LowScale), Math.Max(1, Scale / LowScale), 1);
            }
    }

    /// <summary>Up and down, as any long page.</summary>
    void IWheelListener.OnWheel(Pointer pointer, float notches) => Scroll(new(0, notches * kNotch));

    void IDragListener.OnDragBegin(Pointer pointer) => held = Box.Of(Node).FromWindow(pointer.Start);

    void IDragListener.OnDragEnd(Pointer pointer) { }

    void IDragListener.OnDrag(Pointer pointer)
    {
        var now = Box.Of(Node).FromWindow(pointer.Place);
        Scroll((held - now) / Scale);
        held = now;
    }
}
