/*
 * Moves figures along a way whose two ends are fixed at the start and whose course is read from
 * one curve for x and one for y. At the start a reaction calls FindWay, which leaves world places
 * in startPosition and endPosition, and then corrects the end so that the middle of a body arrives
 * there. Each update asks OnWay for the place at that time, and the end step puts place and scale
 * back. A way that leads down needs TurnEnd once at the start and isDown at each reading; the two
 * belong together.
 */
using System.Numerics;
using Engine;

namespace Vorn.Battle.Effect;

/// <summary>Figures that fly from one place to another along two curves, and are back where they belong at the end.</summary>
abstract partial class FlightReaction : EffectReaction
{
    /// <summary>
    /// World places, written by FindWay and then corrected by the caller. There is one pair for
    /// each reaction, so whoever moves several figures has to copy it before the next call.
    /// </summary>
    protected Vector3 startPosition,
        endPosition;

    protected override bool IsCheckRunCopiedReaction() => false;

    /// <summary>
    /// Not limited to the range: from 0 to 10 a part of 1.2 gives 12, so curves may overshoot the
    /// end or swing back behind the start.
    /// </summary>
    protected static float Map(float part, float from, float to) => from + part * (to - from);

    /// <summary>A place on the way; who flies gets as near to the viewer as those whom he flies to.</summary>
    protected static Vector3 OnWay(FlightProperty way, float time, Vector3 start, Vector3 end, bool isDown) =>
        new(
            Map(way.x.At(time), start.X, end.X),
            Map(Rise(way.y, time, isDown), start.Y, end.Y),
            Map(Math.Clamp(way.x.At(time), 0, 1), start.Z, end.Z)
        );

    protected static Vector3 Offset(Node? figure, PositionType point, bool isReverse) =>
        EffectUtility.EffectPositioning(figure, point, isReverse);

    /// <summary>On the way down a curve is read upside down, so that what bulges upwards still does; only its end has to be turned for that.</summary>
    protected static void TurnEnd(Curve curve)
    {
        // A curve without keys has no last one to turn. The key is changed in the curve itself, so
        // a second call on the same curve would undo the first.
        if (curve.Keys.Count > 0)
            curve.Keys[^1] = curve.Keys[^1] with { Value = -curve.Keys[^1].Value };
    }

    /// <summary>
    /// Example for a way down from 10 to 4: the turned end key of -1 is read as 1 and arrives at 4,
    /// while a middle key of .5 is read as -.5 and gives 10 + -.5 * -6 = 13, above the start.
    /// </summary>
    protected static float Rise(Curve curve, float time, bool isDown) => isDown ? -curve.At(time) : curve.At(time);

    /// <summary>Both ends of a way, as its settings tell them.</summary>
    /// <param name="thing">What they mean by a thing of the scene; without one it is the mover himself, or the target.</param>
    protected void FindWay(FlightProperty way, Node mover, Node target, Node? thing, Vector3 initMyPosition, bool isReverse)
    {
        // InitPosition is the place of the mover's parent, or the origin if he has none. Kinds
        // without an arm of their own mean where the mover is now.
        Vector3 Place(CharaMovePositionType type, Vector2 direct, Node instead) =>
            type switch
            {
                CharaMovePositionType.Direct => new(direct, 0),
                CharaMovePositionType.InitPosition => mover.Parent?.WorldPlace ?? default,
                CharaMovePositionType.EffectInitMyPosition => initMyPosition,
                CharaMovePositionType.Target => target.WorldPlace,
                CharaMovePositionType.SceneObject => (thing ?? instead).WorldPlace,
                _ => mover.WorldPlace,
            };
        // Only the sideways part of the added offsets is mirrored; direct positions are taken as
        // they stand.
        var side = new Vector2(isReverse ? -1 : 1, 1);
        startPosition = Place(way.startTargetType, way.startDirectPosition, mover) + new Vector3(way.startInjectionPosition * side, 0);
        endPosition = Place(way.endTargetType, way.endDirectPosition, target) + new Vector3(way.endInjectionPosition * side, 0);
        // These two name an exact point, so no point of a body is added to it.
        if (way.endTargetType is CharaMovePositionType.Direct or CharaMovePositionType.EffectInitMyPosition)
            return;
        bool isAtTarget =
            way.endTargetType == CharaMovePositionType.Target || way.endTargetType == CharaMovePositionType.SceneObject && thing is null;
        // The offset is that of the target's body if the way ends at him, also when a SceneObject
        // is asked for and none is given; otherwise it is that of the mover.
        endPosition += Offset(isAtTarget ? target : mover, way.endPositionType, isReverse);
    }
}

/// <summary>Who acts jumps to his target, and is back at the end.</summary>
partial class EffectReactionMoveCharaV2 : FlightReaction
{
    /// <summary>
    /// The first is a world place and serves ways that name EffectInitMyPosition; the second is
    /// relative to the parent and is what the end puts back.
    /// </summary>
    Vector3 initMyPosition,
        initPlace;
    float frontDisplayZPos;

    protected MoveCharaV2Property Way => effectProperty.moveCharaV2Property;
    /// <summary>
    /// Worked out anew from the two ends at each call, so it holds only once endPosition has its
    /// final value. Equal heights do not count as down.
    /// </summary>
    bool IsDown => endPosition.Y < startPosition.Y && !Way.isNotReverseCurveY;

    /// <summary>Who flies.</summary>
    protected virtual Node? GetTransform() => attackRenderer?.Node;

    /// <summary>Who acts comes back over his own feet, wherever these are by then: on stilts nobody stands still.</summary>
    bool LeadsHome =>
        Way is { endTargetType: CharaMovePositionType.InitPosition, endPositionType: PositionType.Center }
        && Way.endInjectionPosition == default
        && GetTransform() == attackRenderer?.Node;

    protected override void InitSetting()
    {
        if (attackRenderer?.Node is { } mover)
            (initMyPosition, initPlace) = (mover.WorldPlace, mover.Place);
    }

    protected override void StartReactionTransform(Node transform)
    {
        if (attackRenderer is not { } attacker)
            return;
        // Turned if just one of the two is set; with both set, the one cancels the other.
        bool isTurned = isReverse != Way.isNotMeshReverse;
        // The way is measured from who acts, even where GetTransform names the target as the one
        // who flies.
        FindWay(Way, attacker.Node, transform, null, initMyPosition, isTurned);
        // His middle arrives, not his feet.
        endPosition -= transform.Get<EntityMeshRenderer>() is { IsPlayer: true } member
            ? EffectUtility.EffectPositioning(member, PositionType.Center, isTurned)
            : EffectUtility.EffectPositioning(attacker, PositionType.Center, false);
        if (Way.useObjectScale)
            GetTransform()?.Scale = Way.objectScale;
        // Has to follow the correction of endPosition above, since that can decide whether the way
        // leads down.
        if (IsDown)
            TurnEnd(Way.y);
        // A little before the target, or before the signs of his conditions if he has any below
        // him.
        frontDisplayZPos = (transform.Below<ConditionEffectEntityController>()?.Node ?? transform).WorldPlace.Z - .1f;
    }

    protected override void UpdateReactionTransform(Node transform, float parcent, float time)
    {
        var place = OnWay(Way, time, startPosition, endPosition, IsDown) + new Vector3(0, Hop(time), 0);
        GetTransform()?.WorldPlace = Way.isFrontDisplay ? place with { Z = frontDisplayZPos } : place;
        // endPosition was fixed at the start, but the parent may have moved since; local zero is
        // where the parent is now.
        if (time >= 1 && LeadsHome)
            GetTransform()?.Place = default;
    }

    /// <summary>
    /// A parabola that is 0 at times 0 and 1 and reaches parabolaValue halfway: with a value of 2
    /// it gives 1.5 at .25 and 2 at .5. After time 1 it falls below 0.
    /// </summary>
    protected float Hop(float time) => 4 * Way.parabolaValue * (time - time * time);

    /// <summary>
    /// The scale goes back to one, not to what it was before.
    /// </summary>
    protected override void EndReactionTransform(Node target)
    {
        if (GetTransform() is { } mover)
            (mover.Place, mover.Scale) = (initPlace, Vector3.One);
    }
}

/// <summary>The target flies, not who acts.</summary>
sealed partial class EffectReactionMoveCharaV2Target : EffectReactionMoveCharaV2
{
    partial Node? target { get; set; }
    Vector3 rest;

    protected override Node? GetTransform() => target;

    /// <summary>
    /// The target has to be known before the base runs, because the base scales whomever
    /// GetTransform names.
    /// </summary>
    protected override void StartReactionTransform(Node transform)
    {
        (target, rest) = (transform, transform.Place);
        base.StartReactionTransform(transform);
    }

    /// <summary>
    /// The base would put back initPlace, which is the place of who acts and not of the target.
    /// </summary>
    protected override void EndReactionTransform(Node transform) => (transform.Place, transform.Scale) = (rest, Vector3.One);
}

/// <summary>The same, but who acts on himself stays where he is, or hops on the spot.</summary>
sealed partial class EffectReactionMoveCharaV2IgnoreSelfTarget : EffectReactionMoveCharaV2
{
    const float before = 5;
    bool isSelfTarget;
    Vector3 startLocalPosition;

    protected override void StartReactionTransform(Node transform)
    {
        // Comes first, since startPosition is read below.
        base.StartReactionTransform(transform);
        if (transform != attackRenderer?.Node)
            return;
        isSelfTarget = true;
        var place = GetTransform()?.Parent?.ToLocal(startPosition) ?? startPosition;
        // Tiny remainders of the conversion from world to local become 0, so .004 is dropped while
        // .02 stays.
        startLocalPosition = new(MathF.Abs(place.X) < .01f ? 0 : place.X, MathF.Abs(place.Y) < .01f ? 0 : place.Y, place.Z);
    }

    protected override void UpdateReactionTransform(Node transform, float parcent, float time)
    {
        if (!isSelfTarget)
        {
            base.UpdateReactionTransform(transform, parcent, time);
            return;
        }
        // Without the parabola nothing is written, and the figure keeps its place.
        if (!effectProperty.moveCharaV2IgnoreSelfTargetProperty.useParabola || attackRenderer is not { } figure)
            return;
        figure.Node.WorldPlace = startPosition + new Vector3(0, Hop(time), 0);
        // Only a member who floats by himself is set down on his local start and let go again;
        // without an interface the comparison is false.
        if (time >= 1 && reactionActionInterface?.IsActiveMovePosition(figure) == true)
        {
            reactionActionInterface.SetIsStopMovePosition(figure, false);
            figure.Node.Place = startLocalPosition;
        }
        // Depth comes last, because the lines above write whole places and would overwrite it.
        // With an end depth of 20 the figure gets a local 15 when the way ends at the target.
        if (Way.endTargetType == CharaMovePositionType.Target)
            figure.Node.Place = figure.Node.Place with { Z = endPosition.Z - before };
        else
            figure.Node.WorldPlace = figure.Node.WorldPlace with { Z = endPosition.Z };
    }
}

/// <summary>A target is thrown along curves.</summary>
sealed partial class TargetMove : FlightReaction
{
    TargetMoveProperty Way => effectProperty.targetMoveProperty;

    protected override bool IsCheckRunCopiedReaction() => true;

    protected override void StartReactionTransform(Node transform)
    {
        // Without an attacker the target is his own mover. EffectInitMyPosition means the origin
        // here, as no earlier place is handed over.
        FindWay(Way, attackRenderer?.Node ?? transform, transform, null, default, isReverse);
        endPosition -= Offset(transform, PositionType.Center, isReverse);
        if (Way.useObjectScale)
            transform.Scale = Way.objectScale;
    }

    /// <summary>
    /// The curve is read as it is and its end is never turned, so on a way down a positive value
    /// leads downwards.
    /// </summary>
    protected override void UpdateReactionTransform(Node transform, float parcent, float time) =>
        transform.WorldPlace = OnWay(Way, time, startPosition, endPosition, isDown: false);

    protected override void EndReactionTransform(Node target) => (target.Place, target.Scale) = (default, Vector3.One);
}

/// <summary>The whole party moves, each in his own time.</summary>
sealed partial class EffectReactionMoveCharaMulti : FlightReaction
{
    /// <summary>
    /// Stands in for an activeTime of zero or less, which would otherwise be a division by zero or
    /// a way run backwards.
    /// </summary>
    const float shortest = .1f;

    sealed class Member
    {
        internal Vector3 Start,
            End;
        /// <summary>
        /// Both add up Clock.Delta; Active begins only when Delay has passed the member's
        /// delayTime.
        /// </summary>
        internal float Delay,
            Active;
    }

    Member[] members = [];
    Vector3 prevTargetPosition;

    MoveCharaMultiSetting Settings => effectProperty.moveCharaMultiSetting;

    protected override void InitSetting()
    {
        // The smallest of the three counts, so that an index into members also fits the ways and
        // the figures: 4 wanted, 3 ways and 5 figures make 3.
        members = new Member[
            Math.Min(Math.Min(Settings.playerCount, Settings.moveCharaMultiProperties.Count), playerEntityMeshRenderers.Count)
        ];
        for (int i = 0; i < members.Length; i++)
            members[i] = new();
    }

    protected override void StartReactionTransform(Node transform)
    {
        for (int i = 0; i < members.Length; i++)
        {
            if (playerEntityMeshRenderers[i] is not { } figure)
                continue;
            var way = Settings.moveCharaMultiProperties[i];
            FindWay(way, figure.Node, transform, Settings.targetObject, default, isReverse);
            endPosition -= transform.Get<EntityMeshRenderer>() is { IsPlayer: true } member
                ? EffectUtility.EffectPositioning(member, PositionType.Center, isReverse)
                : EffectUtility.EffectPositioning(figure, PositionType.Center, false);
            (members[i].Start, members[i].End) = (startPosition, endPosition);
            if (way.useObjectScale)
                figure.Node.Scale = way.objectScale;
            // The same comparison as in the update, where it decides how the curve is read; both
            // have to change together.
            if (endPosition.Y < startPosition.Y)
                TurnEnd(way.y);
        }
    }

    protected override void UpdateReactionTransform(Node transform, float parcent, float time)
    {
        for (int i = 0; i < members.Length; i++)
        {
            var (way, member) = (Settings.moveCharaMultiProperties[i], members[i]);
            // The delay is counted inside the condition, and only for a figure that exists.
            if (playerEntityMeshRenderers[i] is not { } figure || (member.Delay += Clock.Delta) <= way.delayTime)
                continue;
            // Who has finished his way is carried along with the thing, by as much as it has moved
            // since the last update.
            if (Settings.targetObject is { } thing && member.Active > way.activeTime)
            {
                figure.Node.WorldPlace += thing.Place - prevTargetPosition;
                continue;
            }
            member.Active += Clock.Delta;
            // May pass 1: with an activeTime of .5, an Active of .6 gives 1.2. Where the figure
            // then stands is up to the curves.
            float part = member.Active / (way.activeTime > 0 ? way.activeTime : shortest);
            figure.Node.WorldPlace = OnWay(way, part, member.Start, member.End, member.End.Y < member.Start.Y);
        }
        // Stored after the loop, so that all members in it measure from the same earlier place.
        if (Settings.targetObject is { } leader)
            prevTargetPosition = leader.Place;
    }

    protected override void EndReactionTransform(Node target)
    {
        // Goes through the whole party, also those who had no way of their own.
        foreach (var figure in playerEntityMeshRenderers)
            (figure.Node.Place, figure.Node.Scale) = (default, Vector3.One);
    }
}
