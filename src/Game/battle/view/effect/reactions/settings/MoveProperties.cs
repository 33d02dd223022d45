using System.Numerics;
using Engine;

namespace Vorn.Battle.Effect;

/// <summary>From whose place a plain move counts.</summary>
public enum TargetPositionType
{
    MyUnit,
    Target,
}

/// <summary>Where a flight begins or ends: at who acts, at the target, at a fixed place, where who acts belongs, at a thing, or where he stood when the effect began.</summary>
public enum CharaMovePositionType
{
    MyUnit,
    Target,
    Direct,
    InitPosition,
    SceneObject,
    EffectInitMyPosition,
}

/// <summary>A plain move along two curves.</summary>
public sealed partial class MoveProperty : Record
{
    public Curve x = new((0, 0), (1, 1)),
        y = new((0, 0), (1, 1));
    public bool isNowPosition,
        isLocalPosition;
    public TargetPositionType targetType;
    public Vector2 maxPosition,
        moveValue;
    public partial Node? moveObject { get; set; }
    public float zPosition;
}

/// <summary>A flight along two curves, from one place to another. Curves go from 0, the start, to 1, the end.</summary>
public abstract partial class FlightProperty : Record
{
    public Curve x = new((0, 0), (1, 1)),
        y = new((0, 0), (1, 1));
    public CharaMovePositionType startTargetType,
        endTargetType = CharaMovePositionType.Target;
    public Vector2 startDirectPosition,
        endDirectPosition,
        startInjectionPosition,
        endInjectionPosition;

    /// <summary>The point of the figure that it leads to.</summary>
    public PositionType endPositionType = PositionType.Center;
    public bool useObjectScale;
    public Vector3 objectScale = Vector3.One;
}

/// <summary>The flight of who acts.</summary>
public sealed partial class MoveCharaV2Property : FlightProperty
{
    /// <summary>Degrees, for who turns only.</summary>
    public Vector3 rotation;
    public bool isNotReverseCurveY,
        isNotMeshReverse;

    /// <summary>How far the middle of the way is lifted.</summary>
    public float parabolaValue;

    /// <summary>In front of the target.</summary>
    public bool isFrontDisplay;
}

/// <summary>Who acts on himself may hop on the spot.</summary>
public sealed partial class MoveCharaV2IgnoreSelfTargetProperty : Record
{
    public bool useParabola;
}

/// <summary>The flight of a target.</summary>
public sealed partial class TargetMoveProperty : FlightProperty;

/// <summary>The flight of one of the party.</summary>
public sealed partial class MoveCharaMultiProperty : FlightProperty
{
    public float activeTime = .5f,
        delayTime;
}

/// <summary>A move of the whole party, one entry each.</summary>
public sealed partial class MoveCharaMultiSetting : Record
{
    public int playerCount;

    /// <summary>Whom they follow when they have arrived.</summary>
    public partial Node? targetObject { get; set; }
    public List<MoveCharaMultiProperty> moveCharaMultiProperties = [];
}

/// <summary>There, round the target, through it and back.</summary>
public sealed partial class MoveCharaVortexProperty : Record
{
    public Curve x = new((0, 0), (1, 1)),
        y = new((0, 0), (1, 1));
    public float curveMoveTime = .4f,
        spinCount = 2,
        offset,
        vortexMoveTime = 1;
    public PositionType endPositionType = PositionType.Center;
}

/// <summary>From target to target.</summary>
public sealed partial class MoveCharaRandomProperty : Record
{
    public Curve standardMoveX = new((0, 0), (1, 1)),
        standardMoveY = new((0, 0), (1, 1)),
        attackCurveMoveX = new((0, 0), (1, 1)),
        attackCurveMoveY = new((0, 0), (1, 1));
    public float standardMoveTime = .4f,
        attackMoveTime = .3f,
        delaytime;
}
