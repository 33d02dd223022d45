/*
 * Moves, copies or attaches parts of a battle effect, in classes derived from EffectReaction that
 * override its hooks for set-up, start, update and end. Places go through EffectUtility, since a
 * part may be seen by the battle camera or by another: GetStringType finds the camera and
 * EffectDisplayType gives the offset that its parts need. When isReverse is set, parts of other
 * cameras have X negated in the code here, while for the battle camera the angle or the scale is
 * mirrored. A missing part or template ends a hook early, in some cases after a logged error.
 */
using System.Numerics;
using Engine;

namespace Vorn.Battle.Effect;

/// <summary>A part of the effect flies from one place to another.</summary>
sealed partial class EffectReactionCurve : EffectReaction
{
    CruveProperty Way => effectProperty.cruveProperty;

    protected override void InitSetting()
    {
        if (Way.curveTemplate is null)
            Log.Error($"{effectTransform?.PathName}: nothing is set to fly along the curve");
        Update(0, 0);
    }

    protected override void UpdateReactionTransform(Node transform, float parcent, float time)
    {
        if (Way.curveTemplate is not { } part)
            return;
        int camera = EffectUtility.GetStringType(part);
        var attack = attackRenderer?.Node;
        // A start that is not typed in is the attacker's place, or the origin when there is no
        // attacker. The end falls back on the target instead.
        var start = Way.curveTarget == CurveTarget.Input ? new(Way.startPos, 0) : attack?.WorldPlace ?? default;
        var end = Way.curveTargetEnd == CurveTarget.Input ? new(Way.endPos, 0) : transform.WorldPlace;
        start += new Vector3(Way.startPositionOffsetPos, 0);
        end += new Vector3(Way.endPositionOffsetPos, 0) + EffectUtility.EffectPositioning(transform, Way.endPositionType, isReverse);
        if (Way.curveTarget == CurveTarget.AttackUnit)
            start += EffectUtility.EffectPositioning(attack, Way.startPositionType, isReverse);
        // The mirroring is done about X = 0, before the camera offset is added. A typed start
        // keeps its X, while the end is negated whatever its kind.
        if (isReverse && camera != EffectUtility.BattleCamera)
        {
            end.X = -end.X;
            if (Way.curveTarget == CurveTarget.AttackUnit)
                start.X = -start.X;
        }
        var seen = EffectUtility.EffectDisplayType(camera);
        // The curves give the share of the way for X and Y separately, which bends the path. From
        // X 100 to 300, a curve value of .25 gives 150. The factor 0 for Z hardly matters, as the
        // part keeps its own depth below.
        var place = start + (end - start) * new Vector3(Way.animationCurveX.At(time), Way.animationCurveY.At(time), 0);
        part.WorldPlace = (seen + place) with { Z = part.WorldPlace.Z };
        // The last turn is kept on arrival: with curves that end at 1, place equals end there, and
        // Atan2(0, 0) would snap the part to 0 degrees.
        if (time >= 1 || !Way.isTurn)
            return;
        // Points from the end back to the part, so a part that flies left has a turn of 0 degrees
        // and one that flies right has 180.
        var left = place - end;
        part.Turn = new(
            0,
            0,
            Angles.ToDegrees(isReverse && camera == EffectUtility.BattleCamera ? MathF.Atan2(-left.Y, left.X) : MathF.Atan2(left.Y, left.X))
        );
    }
}

/// <summary>A part of the effect slides.</summary>
sealed partial class EffectReactionEffectMovePosition : EffectReaction
{
    /// <summary>
    /// Where the part stood at set-up, without its camera's offset. UpdateReactionTransform adds
    /// the offset again, so it must stay subtracted here or it would count twice.
    /// </summary>
    Vector2 startPosition;
    MoveProperty Way => effectProperty.moveProperty;

    static Vector3 Seen(Node part) => EffectUtility.EffectDisplayType(EffectUtility.GetStringType(part));

    protected override void InitSetting()
    {
        if (Way.moveObject is { } part)
            startPosition = Flat(part.WorldPlace - Seen(part));
    }

    protected override void UpdateReactionTransform(Node transform, float parcent, float time)
    {
        if (Way.moveObject is not { } part)
            return;
        var (x, y) = (Way.x.At(time), Way.y.At(time));
        var place = Way.isLocalPosition
            ? ReactionProvider.MoveReactionMoveEffectLocal(part, startPosition, Way.maxPosition, x, y, isReverse)
            : ReactionProvider.MoveReactionMoveEffect(part, startPosition, Way.maxPosition, x, y, isReverse);
        // Only X and Y come from the slide; the depth stays as it is, and with it the order of
        // drawing.
        part.WorldPlace = new(place + Flat(Seen(part)), part.WorldPlace.Z);
    }

    static Vector2 Flat(Vector3 v) => new(v.X, v.Y);
}

/// <summary>Every target gets a copy of a part.</summary>
sealed partial class EffectReactionCreateTemplate : EffectReaction
{
    protected override void StartReactionTransform(Node transform)
    {
        var way = effectProperty.createTemplateProperty;
        if (way.createObj is not { } original)
        {
            Log.Error($"{effectTransform?.PathName}: {nameof(EffectReactionCreateTemplate)} has nothing to copy");
            return;
        }
        var copy = original.Copy(effectTransform);
        (copy.Turn, copy.Active) = (way.rotate, true);
        var info = copy.Below<EffectPositionInfo>(asleep: true);
        if (info != null)
        {
            // Cleared before Init, so the copy starts without the delay that the template carried.
            info.delayViewTime = 0;
            info.Init(transform.Get<EntityMeshRenderer>()?.bounds ?? default, isReverse, isFirst);
        }
        // Without position info the copy goes to the centre, and without an attacker the target
        // takes his role as well.
        copy.Place = EffectUtility.EffectOccurrencePosition(
            EffectUtility.GetUseType(copy),
            info?.positionType ?? PositionType.Center,
            attackRenderer?.Node ?? transform,
            transform,
            isReverse
        );
        EffectUtility.Reverse(copy, isReverse);
        // Added after Reverse, so the typed offset is the same on both sides and is not mirrored
        // with the copy.
        copy.Place += way.pos + EffectUtility.EffectDisplayType(EffectUtility.GetStringType(copy));
        copy.Scale *= way.scale;
    }
}

/// <summary>A part of the effect goes with who acts.</summary>
sealed partial class EffectReactionFollow : EffectReaction
{
    /// <summary>
    /// Seconds into the present round of sprites; back to 0 after the last one.
    /// </summary>
    float pictureTime;
    partial Node? followObj { get; set; }
    FollowProperty Way => effectProperty.followProperty;

    Node? Original =>
        Way.followType == FollowType.SceneObject ? Way.followTemplate
        : Way.followType == FollowType.CreateOject ? Way.followCreateTemplate
        : null;

    /// <summary>
    /// Sets the delay on the original, as the copy is not made until StartReactionTransform. For
    /// sprites there is no original and nothing happens.
    /// </summary>
    protected override void InitSetting() => Original?.Get<EffectPositionInfo>()?.delayViewTime = effectProperty.delayTime;

    protected override void StartReactionTransform(Node transform)
    {
        switch (Way.followType)
        {
            case FollowType.Sprite:
                followObj = new Node("FollowSprite", effectTransform).Add<SpriteView>().Node;
                break;
            case FollowType.SceneObject:
                // Used itself, not copied, which is why EndReactionTransform must not destroy it.
                followObj = Way.followTemplate;
                break;
            case FollowType.CreateOject:
                followObj = Way.followCreateTemplate?.Copy(effectTransform);
                followObj?.Active = true;
                followObj?.Get<EffectPositionInfo>()?.Init(transform.Get<EntityMeshRenderer>()?.bounds ?? default, isReverse, isFirst);
                break;
        }
        if (followObj is not { } part)
            return;
        part.Turn = Way.rotate;
        // A part whose X scale is already -1 counts as mirrored and is not flipped back.
        bool isMirrored = isReverse && part.Scale.X != -1 && EffectUtility.GetStringType(part) == EffectUtility.BattleCamera;
        part.Scale *= Way.scale * new Vector3(isMirrored ? -1 : 1, 1, 1);
    }

    protected override void LateUpdateReactionTransform(Node transform, float parcent, float time)
    {
        if (followObj is not { } part || attackRenderer is not { } leader)
            return;
        var place = leader.Node.WorldPlace;
        if (Way.followType == FollowType.Sprite)
        {
            pictureTime += Clock.Delta;
            // changeSpriteSpeed is the number of seconds for one picture: at .1 with four sprites,
            // .25 seconds show index 2, and .41 seconds would give 4 and start again at 0. Zero or
            // less holds the first picture.
            int picture = Way.changeSpriteSpeed > 0 ? (int)(pictureTime / Way.changeSpriteSpeed) : 0;
            if (picture >= Way.sprites.Count)
                pictureTime = picture = 0;
            part.Get<SpriteView>()?.Sprite = Way.sprites[picture];
        }
        else
        {
            int camera = EffectUtility.GetStringType(part);
            if (isReverse && camera != EffectUtility.BattleCamera)
                place.X = -place.X;
            place += EffectUtility.EffectDisplayType(camera);
        }
        // The typed offset joins after the mirroring, so it points the same way on both sides.
        part.WorldPlace = Way.pos + place + EffectUtility.EffectPositioning(leader, Way.positionType, isReverse);
        part.WorldTurn = Way.rotate;
    }

    protected override void EndReactionTransform(Node target)
    {
        if (Way.followType != FollowType.SceneObject)
            followObj?.Destroy();
    }
}
