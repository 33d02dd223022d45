using System.Numerics;
using Engine;

namespace Vorn.Battle.Effect;

/// <summary>Where a thing flies from or to: a unit, or a place that is told.</summary>
public enum CurveTarget
{
    AttackUnit,
    Input,
}

/// <summary>A part of the effect that flies.</summary>
public sealed partial class CruveProperty : Record
{
    public Curve animationCurveX = new((0, 0), (1, 1)),
        animationCurveY = new((0, 0), (1, 1));
    public partial Node? curveTemplate { get; set; }
    public PositionType startPositionType = PositionType.Center,
        endPositionType = PositionType.Center;
    public CurveTarget curveTarget,
        curveTargetEnd;
    public Vector2 startPos,
        endPos,
        startPositionOffsetPos,
        endPositionOffsetPos;

    /// <summary>It points along its way.</summary>
    public bool isTurn;
}

/// <summary>A part that every target gets a copy of.</summary>
public sealed partial class CreateTemplateProperty : Record
{
    public partial Node? createObj { get; set; }

    /// <summary>Degrees.</summary>
    public Vector3 pos,
        rotate,
        scale = Vector3.One;
}

/// <summary>What follows: a copy of a part, a part itself, or pictures one after the other.</summary>
public enum FollowType
{
    CreateOject,
    SceneObject,
    Sprite,
}

/// <summary>Something that goes with who acts.</summary>
public sealed partial class FollowProperty : Record
{
    public FollowType followType;
    public partial Node? followCreateTemplate { get; set; }
    public partial Node? followTemplate { get; set; }
    public LiveList<Sprite> sprites = new();
    public PositionType positionType = PositionType.Center;

    /// <summary>Seconds for each picture.</summary>
    public float changeSpriteSpeed = .1f;

    /// <summary>Degrees.</summary>
    public Vector3 pos,
        rotate,
        scale = Vector3.One;
}
