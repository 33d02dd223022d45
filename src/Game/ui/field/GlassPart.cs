using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using static Vorn.Entity.Field.FieldInteractiveIcon;

namespace Vorn.UI;

/// <summary>
/// Something large that lies over the field. Where a place ends no step brings out a door or a chest from under it: it clears up there, and a short tap
/// leads to what lies below.
/// </summary>
public sealed partial class GlassPart
{
    const float kClear = .4f,
        kFadeSeconds = .2f,
        kTapSeconds = .2f,
        kTall = MapConstants.DotPerCell * 1.5f,
        kHalf = MapConstants.DotPerCell * .75f;

    partial Group group { get; set; }
    readonly List<Vector2> below = [];
    float heldSeconds;

    public GlassPart(Node node) => group = node.Get<Group>() ?? node.Add<Group>();

    Node Node => group.Node;

    /// <summary>The finger came down on something below, and may still be a tap.</summary>
    public bool IsTapBelow { get; private set; }

    /// <summary>Once a frame while the player walks. The party itself is seen there, too.</summary>
    public void LookBelow(IMapAccessor map, CameraFollowing view, FieldEntity? walker)
    {
        below.Clear();
        var (box, area) = (Box.Of(Node), Box.Of(Node).Area);
        Vector2 from = OnMap(map, box.ToWindow(new(area.X, area.Y))),
            to = OnMap(map, box.ToWindow(new(area.Right, area.Top)));
        (from, to) = (Vector2.Min(from, to), Vector2.Max(from, to));
        if (Node.IsShown && view.IsAtEnd((from + to) / 2 - FieldGround.Flat(view.Node.WorldPlace)))
            foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
                if (entity is FieldEntity { Node.Active: true } thing && IsWanted(thing))
                {
                    var place = FieldGround.Flat(thing.Node.WorldPlace);
                    if (IsBetween(place, from - new Vector2(0, kTall), to))
                        below.Add(place);
                }
        bool isClear = below.Count > 0 || walker != null && IsBetween(FieldGround.Flat(walker.Node.WorldPlace), from, to);
        float step = Clock.Delta / kFadeSeconds;
        group.Alpha = Math.Clamp(group.Alpha + (isClear ? -step : step), kClear, 1);
    }

    static bool IsBetween(Vector2 place, Vector2 from, Vector2 to) =>
        place.X > from.X && place.Y > from.Y && place.X < to.X && place.Y < to.Y;

    static Vector2 OnMap(IMapAccessor map, Vector2 pixel) => FieldGround.Flat(map.GetTouchedPlace(pixel));

    static bool IsWanted(FieldEntity thing) =>
        thing is EventTriggerEntity { Property: PropertyGotoMap }
        || thing is IInteractiveEntity { CanAction: true, InteractiveIcon.IconType: not InteractiveIconType.TreasureBoxOff and var sign }
            && (sign != InteractiveIconType.None || thing.Property is PropertyDefaultEntity { Collision: true });

    /// <summary>In any order with those who ask whether it is a tap. Answers where, when it was one.</summary>
    public Vector2? Follow(IMapAccessor map)
    {
        var (phase, pixel) = (Engine.Input.Touches[0].Phase, Engine.Input.Touches[0].Place);
        switch (phase)
        {
            case TouchPhase.Began:
                (heldSeconds, IsTapBelow) = (0, MapUIManager.Instance.HearsTaps && IsOver(map, pixel));
                break;
            case TouchPhase.Moved or TouchPhase.Still when (heldSeconds += Clock.Delta) > kTapSeconds:
                IsTapBelow = false;
                break;
            case TouchPhase.Ended when IsTapBelow:
                return pixel;
        }
        return null;
    }

    bool IsOver(IMapAccessor map, Vector2 pixel)
    {
        if (below.Count == 0 || !System.Touch.HitChecker.IsIn(Node, pixel))
            return false;
        var place = OnMap(map, pixel);
        foreach (var thing in below)
            if (Math.Abs(place.X - thing.X) < kHalf && place.Y > thing.Y - kHalf && place.Y < thing.Y + kTall)
                return true;
        return false;
    }
}
