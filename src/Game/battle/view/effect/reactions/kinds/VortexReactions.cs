/*
 * Moves the attacker during an effect, either round a single target or on from one target to the
 * next. Both reactions work out their ends when they start, move the attacker's node each frame,
 * and put it back on its parent when they end. A Carousel hangs a tilted pivot on the target with
 * a seat beneath it; turning the pivot carries the seat, whose world place the attacker copies.
 * The vortex reaction is a chain of timed states within one instance. The random one spans several
 * instances, which share the first-attack flag, the last target and a counter through
 * ReactionProvider.
 */
using System.Numerics;
using Engine;

namespace Vorn.Battle.Effect;

/// <summary>An axis on a target, leant back, and a seat on it: whoever sits there goes round in an ellipse.</summary>
sealed partial class Carousel
{
    const float lean = 60;

    partial Node? pivot { get; set; }
    partial Node? seat { get; set; }

    public Vector3 Pivot => pivot?.WorldPlace ?? default;
    public Vector3 Seat
    {
        get => seat?.WorldPlace ?? default;
        set => seat?.WorldPlace = value;
    }

    /// <param name="height">Above the target's feet.</param>
    public Carousel(Node target, float height, Vector3 rider)
    {
        // The pivot is a child of the target and the seat a child of the pivot, so the ring goes
        // along with the target. The rider's world place sets the radius.
        pivot = new("moveDummyParent", target) { Place = new(0, height, 0), Turn = new(lean, 0, 0) };
        seat = new("moveDummyChild", pivot) { WorldPlace = rider };
    }

    public void Turn(float degrees) => pivot?.TurnAbout(Vector3.UnitZ, degrees);

    public void Destroy() => pivot?.Destroy();
}

/// <summary>Flies to the target, circles it, goes through it, and flies back.</summary>
sealed partial class EffectReactionMoveCharaVortex : FlightReaction
{
    /// <summary>
    /// The order here is not the order of play, which is go, vortex, attack, back, end.
    /// </summary>
    enum MoveState
    {
        go,
        vortex,
        back,
        attack,
        end,
    }

    const float shortest = .1f,
        strikes = .5f,
        rests = 1;
    /// <summary>
    /// Starting at end keeps the updates idle until a start with an attacker has set up the way and
    /// the carousel.
    /// </summary>
    MoveState moveState = MoveState.end;
    float stateTime;
    Vector3 currentPosition;
    Carousel? carousel;

    MoveCharaVortexProperty Way => effectProperty.moveCharaVortexProperty;

    protected override void StartReactionTransform(Node transform)
    {
        if (attackRenderer is not { } attacker)
            return;
        startPosition = attacker.Node.WorldPlace;
        // Middle is subtracted because the place of a node is not the middle of its picture. The
        // next step stops him one picture width plus the set offset to the left of that point.
        endPosition = transform.WorldPlace + Offset(transform, Way.endPositionType, isReverse) - Middle(transform, attacker, isReverse);
        endPosition.X -= Way.offset + attacker.bounds.X;
        if (endPosition.Y < startPosition.Y)
            TurnEnd(Way.y);
        // The pivot sits at half the height of the target's picture, or at its feet without a
        // renderer. The seat is only provisional here and is set again on arrival.
        carousel = new(transform, (transform.Get<EntityMeshRenderer>()?.bounds.Y ?? 0) / 2, startPosition);
        Change(MoveState.go);
    }

    /// <summary>What lies between the feet and the middle of who arrives.</summary>
    internal static Vector3 Middle(Node target, EntityMeshRenderer attacker, bool isReverse) =>
        target.Get<EntityMeshRenderer>() is { IsPlayer: true } member
            ? EffectUtility.EffectPositioning(member, PositionType.Center, isReverse)
            : EffectUtility.EffectPositioning(attacker, PositionType.Center, false);

    /// <summary>
    /// Clearing the time with each change lets every state measure its progress from zero.
    /// </summary>
    void Change(MoveState next) => (moveState, stateTime) = (next, 0);

    protected override void UpdateReactionTransform(Node transform, float parcent, float time)
    {
        if (attackRenderer?.Node is not { } mover || carousel is not { } round || moveState == MoveState.end)
            return;
        stateTime += Clock.Delta;
        switch (moveState)
        {
            case MoveState.go:
                // A time of zero would divide by zero, so the shortest flight stands in. With .4
                // seconds set, .1 seconds gives a quarter of the way.
                float there = stateTime / (Way.curveMoveTime > 0 ? Way.curveMoveTime : shortest);
                mover.WorldPlace = OnWay(there, endPosition);
                if (there < 1)
                    break;
                // The seat is moved to where he has just arrived, so that the circling begins
                // there without a jump.
                round.Seat = mover.WorldPlace;
                Change(MoveState.vortex);
                break;
            case MoveState.vortex:
                // spinCount is turns per second, not turns in all: 2 gives 720 degrees a second,
                // and so four turns if vortexMoveTime is 2.
                round.Turn(Way.spinCount * 360 * Clock.Delta);
                // The last place on the ring is kept, because the attack state starts its straight
                // line from it.
                mover.WorldPlace = currentPosition = round.Seat;
                if (stateTime >= Way.vortexMoveTime)
                    Change(MoveState.attack);
                break;
            case MoveState.attack:
                // He reaches the pivot after half a second and stays there until a full second is
                // over; at .25 seconds he is halfway. Z is flattened because the leaning ring
                // takes him out of the plane.
                mover.WorldPlace = Vector3.Lerp(currentPosition, round.Pivot, Math.Min(stateTime / strikes, 1)) with { Z = 0 };
                if (stateTime >= rests)
                    Change(MoveState.back);
                break;
            case MoveState.back:
                // The way back runs the same curves from 1 down to 0, with the pivot as its far
                // end. After .1 of .4 seconds, .75 is left; a time of zero brings him home at
                // once.
                float left = Way.curveMoveTime > 0 ? 1 - stateTime / Way.curveMoveTime : 0;
                mover.WorldPlace = OnWay(left, round.Pivot);
                if (left <= 0)
                    Change(MoveState.end);
                break;
        }
    }

    /// <summary>
    /// The rise is chosen by endPosition even when another end is passed in, so the way back from
    /// the pivot keeps the choice made for the way there.
    /// </summary>
    Vector3 OnWay(float part, Vector3 end) =>
        new(
            Map(Way.x.At(part), startPosition.X, end.X),
            Map(Rise(Way.y, part, endPosition.Y < startPosition.Y), startPosition.Y, end.Y),
            0
        );

    protected override void EndReactionTransform(Node target)
    {
        if (attackRenderer?.Node is { } mover)
            (mover.Place, mover.Scale) = (default, Vector3.One);
        carousel?.Destroy();
    }
}

/// <summary>From target to target: one copy of the effect for each, and the last one leads home. How he gets to the next follows from where both stand, and from chance.</summary>
sealed partial class EffectReactionMoveCharaRandom : FlightReaction
{
    enum MoveType
    {
        Curve,
        Vortex,
        Stop,
    }

    const float shortest = .1f,
        wholeTurn = 360;
    MoveType moveType;
    /// <summary>
    /// Lets him circle without being drawn towards the target's corner, but only if this target is
    /// also the last one that was reached.
    /// </summary>
    bool isFixedPoint;
    float currentAttackMoveTime,
        returnMoveTime,
        delayTime,
        vortexDistance;
    Vector3 vortexTargetPosition,
        fromVector,
        toVector;
    partial EntityMeshRenderer? targetRenderer { get; set; }
    Carousel? carousel;

    MoveCharaRandomProperty Way => effectProperty.moveCharaRandomProperty;
    float AttackMoveTime => Way.attackMoveTime > 0 ? Way.attackMoveTime : shortest;
    float StandardMoveTime => Way.standardMoveTime > 0 ? Way.standardMoveTime : shortest;

    protected override void InitSetting()
    {
        // An even draw means Vortex, an odd one Curve. This is only a proposal: the first attack
        // forces Curve, and Classify may overrule it. The parity of the counter raised below
        // decides further choices.
        moveType = ReactionProvider.Looks.Int(0, 10) % 2 == 0 ? MoveType.Vortex : MoveType.Curve;
        ReactionProvider.count++;
    }

    protected override void StartReactionTransform(Node transform)
    {
        if (attackRenderer is not { } attacker)
            return;
        targetRenderer = transform.Get<EntityMeshRenderer>();
        // The first flight uses the standard curves, later ones the attack curves. A Stop needs no
        // way, since he stays where the previous copy left him.
        if (ReactionProvider.isFirstAttack)
        {
            SetWay(transform, attacker, Way.standardMoveY, false);
            moveType = MoveType.Curve;
        }
        else
        {
            Classify(transform, attacker);
            if (moveType == MoveType.Vortex)
                SetVortex(transform, attacker);
            else if (moveType == MoveType.Curve)
                SetWay(transform, attacker, Way.attackCurveMoveY, false);
        }
        // Whatever brought him here, the last copy also needs a way along the standard curve,
        // because the flight home reads it.
        if (isLastAttack)
            SetWay(transform, attacker, Way.standardMoveY, true);
    }

    void SetWay(Node target, EntityMeshRenderer attacker, Curve curve, bool isLast)
    {
        startPosition = attacker.Node.WorldPlace;
        endPosition =
            target.WorldPlace
            + Offset(target, PositionType.RightBottom, isReverse)
            - EffectReactionMoveCharaVortex.Middle(target, attacker, isReverse);
        if (endPosition.Y < startPosition.Y || isLast)
            TurnEnd(curve);
    }

    /// <summary>
    /// Compares where he stands with the target's corner and settles the type. For a target of 60
    /// by 80, a height difference from 40 up is vertical and a sideways distance below 30 is near.
    /// Without a renderer the size is zero, which makes each case vertical and not near, and so
    /// Curve.
    /// </summary>
    void Classify(Node target, EntityMeshRenderer attacker)
    {
        var (from, to) = (attacker.Node.WorldPlace, target.WorldPlace + Offset(target, PositionType.RightBottom, isReverse));
        var size = targetRenderer?.bounds ?? default;
        bool isVertical = MathF.Abs(from.Y - to.Y) >= size.Y / 2,
            isNear = MathF.Abs(from.X - to.X) < size.X / 2;
        if (isVertical && from.Y > to.Y)
            isFixedPoint = true;
        // A short step to the right on the same level may be left out. With a target 60 wide and
        // an attacker 50 wide, short means less than 2 * (30 + 50) = 160. The checks below leave
        // this Stop alone, as it is neither vertical nor near.
        if (
            !isVertical
            && !isNear
            && from.X < to.X
            && MathF.Abs(from.X - to.X) < 2 * (size.X / 2 + attacker.bounds.X)
            && moveType == MoveType.Curve
            && ReactionProvider.count % 2 == 0
        )
            moveType = MoveType.Stop;
        if (isVertical && !isNear)
            moveType = MoveType.Curve;
        if (!isNear || isVertical)
            return;
        // Here he is near and level, so there is no way worth flying: he either circles on the
        // spot or stands still.
        moveType = ReactionProvider.Looks.Int(0, 2) == 1 ? MoveType.Vortex : MoveType.Stop;
        isFixedPoint |= moveType == MoveType.Vortex;
    }

    /// <summary>
    /// Both vectors start at the pivot, one to where he stands and one to where he should arrive.
    /// The angle between them later shortens the turn.
    /// </summary>
    void SetVortex(Node target, EntityMeshRenderer attacker)
    {
        var place = attacker.Node.WorldPlace;
        vortexTargetPosition = target.WorldPlace + Offset(target, PositionType.RightBottom, isReverse);
        carousel = new(target, attacker.bounds.Y, place);
        vortexDistance = Vector3.Distance(place, vortexTargetPosition);
        (toVector, fromVector) = (place - carousel.Pivot, vortexTargetPosition - carousel.Pivot);
    }

    protected override void UpdateReactionTransform(Node transform, float parcent, float time)
    {
        if (attackRenderer?.Node is not { } mover)
            return;
        currentAttackMoveTime += Clock.Delta;
        float part = currentAttackMoveTime / AttackMoveTime;
        // The first flight has its own duration, so part is worked out again within the call, and
        // the arrival check below uses that value.
        if (moveType == MoveType.Vortex)
            mover.WorldPlace = OnCarousel(part);
        else if (moveType == MoveType.Curve && ReactionProvider.isFirstAttack)
            mover.WorldPlace = OnWay(Way.standardMoveX, Way.standardMoveY, part = currentAttackMoveTime / StandardMoveTime);
        else if (moveType == MoveType.Curve)
            mover.WorldPlace = OnWay(Way.attackCurveMoveX, Way.attackCurveMoveY, part);

        // The setting delaytime is compared with the running delayTime. Even a delay of zero lets
        // this block run once, which later copies rely on for the flag and the last target.
        // Setting Stop ends the movement, and endPosition becomes his actual place, from which the
        // flight home sets out.
        if (part >= 1 && Way.delaytime >= delayTime) // arrived; he waits there
        {
            moveType = MoveType.Stop;
            delayTime += Clock.Delta;
            (ReactionProvider.isFirstAttack, ReactionProvider.lastTarget, endPosition) = (false, targetRenderer, mover.WorldPlace);
        }
        // Only the last copy flies home, and only when he has arrived and the delay is used up.
        if (!isLastAttack || Way.delaytime > delayTime || part < 1)
            return;
        // Home is the parent's place, read anew each frame, and the part falls from 1 to 0 so that
        // he moves from endPosition to it.
        startPosition = mover.Parent?.WorldPlace ?? default;
        returnMoveTime += Clock.Delta;
        mover.WorldPlace = OnWay(Way.standardMoveX, Way.standardMoveY, 1 - returnMoveTime / StandardMoveTime);
    }

    Vector3 OnWay(Curve x, Curve y, float part) =>
        new(
            Map(x.At(part), startPosition.X, endPosition.X),
            Map(Rise(y, part, endPosition.Y < startPosition.Y), startPosition.Y, endPosition.Y),
            0
        );

    /// <summary>
    /// Turns the ring by one frame and returns the seat. Unless he circles on the spot, the seat is
    /// first drawn towards the target's corner.
    /// </summary>
    Vector3 OnCarousel(float part)
    {
        if (carousel is not { } round)
            return startPosition;
        float turn = wholeTurn;
        if (isFixedPoint && targetRenderer == ReactionProvider.lastTarget)
        {
            // On even counts the turn is shortened by the angle between both vectors: 90 degrees
            // apart leaves 270. On odd counts he makes the full round.
            if (ReactionProvider.count % 2 == 0)
                turn -= MathF.Abs(Angles.Between(toVector, fromVector, Vector3.UnitZ));
        }
        else
        {
            // The pull weakens as part nears 1. With a distance of 100, part .5 and a frame of .02
            // seconds, the step is 2 units. Landing exactly when the rest is no longer than the
            // step avoids overshooting, and a zero way is never normalized.
            var (way, step) = (vortexTargetPosition - round.Seat, 2 * (1 - part) * vortexDistance * Clock.Delta);
            round.Seat = way.Length() <= step || way == default ? vortexTargetPosition : round.Seat + Vector3.Normalize(way) * step;
        }
        // The turn is spread over the attack time: 360 degrees in .3 seconds makes 24 degrees in a
        // frame of .02 seconds.
        round.Turn(turn * Clock.Delta / AttackMoveTime);
        return round.Seat;
    }

    protected override void EndReactionTransform(Node target)
    {
        carousel?.Destroy();
        // Earlier copies leave him where he is, because the next one starts from there. Only the
        // last resets him and the shared flag for the next use.
        if (!isLastAttack)
            return;
        ReactionProvider.isFirstAttack = true;
        if (attackRenderer?.Node is { } mover)
            (mover.Place, mover.Scale) = (default, Vector3.One);
    }
}
