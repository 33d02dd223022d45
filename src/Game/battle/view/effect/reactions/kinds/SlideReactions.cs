/*
 * Moves, turns or trembles figures and units, and puts them back when the reaction ends. The start
 * hook notes what the update and the end need, so it has to run before them. Some classes compute
 * the place afresh from a stored start, others add to the present place, and this decides how they
 * go back: to a noted value, to the local origin, or by subtracting what was added.
 */
using System.Numerics;
using Engine;

namespace Vorn.Battle.Effect;

/// <summary>Who acts slides to a place and is back at the end.</summary>
sealed partial class EffectReactionCharaMovePosition : FlightReaction
{
    MoveProperty Way => effectProperty.moveProperty;

    protected override void StartReactionTransform(Node transform)
    {
        if (attackRenderer?.Node is not { } attacker)
            return;
        var source = Way.targetType == TargetPositionType.MyUnit ? attacker : transform;
        endPosition = new(Way.maxPosition, 0);
        // The typed maxPosition is not used here. With MyUnit the slide runs from the local origin
        // to the attacker's own place, otherwise from the target to the attacker in world space.
        if (Way.isNowPosition)
        {
            bool isOwn = Way.targetType == TargetPositionType.MyUnit;
            (startPosition, endPosition) = isOwn ? (default, attacker.Place) : (transform.WorldPlace, attacker.WorldPlace);
            if (isReverse)
                endPosition.X = -endPosition.X;
        }
        else
            startPosition = Way.isLocalPosition ? source.Place : source.WorldPlace;
    }

    protected override void UpdateReactionTransform(Node transform, float parcent, float time)
    {
        var place = new Vector3(
            Map(Way.x.At(time), startPosition.X, endPosition.X),
            Map(Way.y.At(time), startPosition.Y, endPosition.Y),
            0
        );
        if (Way.isLocalPosition)
            attackRenderer?.Node.Place = place;
        else
            attackRenderer?.Node.WorldPlace = place;
    }

    /// <summary>
    /// Goes to the local origin and not to startPosition, so a figure is expected to rest at zero
    /// below its unit.
    /// </summary>
    protected override void EndReactionTransform(Node target) => attackRenderer?.Node.Place = default;
}

/// <summary>A whole unit, shadow and all, slides by so much and is back at the end.</summary>
sealed partial class EffectReactionEntityMovePosition : FlightReaction
{
    partial Node? entityTransform { get; set; }
    MoveProperty Way => effectProperty.moveProperty;

    protected override void StartReactionTransform(Node transform)
    {
        // The parent is moved, not the figure, so that everything below the unit comes along.
        entityTransform = (Way.targetType == TargetPositionType.Target ? transform : attackRenderer?.Node)?.Parent;
        if (entityTransform is { } unit)
            startPosition = Way.isLocalPosition ? unit.Place : unit.WorldPlace;
    }

    /// <summary>
    /// Counted from startPosition on each update, so nothing adds up: a moveValue X of 100 at a
    /// curve value of .5 is always 50 from the start.
    /// </summary>
    protected override void UpdateReactionTransform(Node transform, float parcent, float time) =>
        Put(startPosition + new Vector3(Way.moveValue * new Vector2(Way.x.At(time), Way.y.At(time)), 0));

    protected override void EndReactionTransform(Node target) => Put(startPosition);

    /// <summary>
    /// Writes in the space that startPosition was read in; mixing the two would make the unit jump.
    /// </summary>
    void Put(Vector3 place)
    {
        if (Way.isLocalPosition)
            entityTransform?.Place = place;
        else
            entityTransform?.WorldPlace = place;
    }
}

/// <summary>Further away with each frame, or nearer.</summary>
sealed partial class EffectReactionZpos : EffectReaction
{
    float initZ;

    Node? Mover(Node transform) => effectProperty.targetType == TargetType.Object ? transform : attackRenderer?.Node;

    protected override void StartReactionTransform(Node transform) => initZ = transform.Place.Z;

    /// <summary>
    /// A step for each update, not a total: a zPosition of 2 moves the node by 20 in ten updates.
    /// </summary>
    protected override void UpdateReactionTransform(Node transform, float parcent, float time) =>
        Mover(transform)?.Place += new Vector3(0, 0, effectProperty.moveProperty.zPosition);

    protected override void EndReactionTransform(Node target)
    {
        // An object gets only its depth back and keeps any X and Y that changed meanwhile; the
        // attacker returns to his local origin.
        if (effectProperty.targetType == TargetType.Object)
            target.Place = target.Place with { Z = initZ };
        else
            attackRenderer?.Node.Place = default;
    }
}

/// <summary>Turned, with its images.</summary>
sealed partial class EffectReactionRotation : EffectReaction
{
    Vector3 initRotation;

    protected override void StartReactionTransform(Node transform)
    {
        // Read before Turn overwrites it, as the end restores this value.
        initRotation = transform.Turn;
        Turn(transform, effectProperty.moveCharaV2Property.rotation);
    }

    protected override void EndReactionTransform(Node target) => Turn(target, initRotation);

    void Turn(Node node, Vector3 degrees)
    {
        node.Turn = degrees;
        // The figure's blink images are told about the new turn, at the start as well as on the
        // way back.
        if (effectProperty.targetType is TargetType.Attacker or TargetType.Entity && node.Get<EntityMeshRenderer>() is { } figure)
            reactionActionInterface?.UpdateTransformBlinkEntity(figure);
    }
}

/// <summary>Trembles on the spot.</summary>
sealed partial class EffectReactionShakeEntity : EffectReaction
{
    /// <summary>
    /// The offset that is contained in the node's place at present.
    /// </summary>
    Vector3 shake;

    protected override void UpdateReactionTransform(Node transform, float parcent, float time)
    {
        // Here Duration serves as the width of the trembling, cut to a whole number.
        int width = (int)effectProperty.cameraProperty.Duration;
        var next = new Vector3(ReactionProvider.Looks.Int(-width, width), ReactionProvider.Looks.Int(-width, width), 0);
        // Swaps the old offset for the new one, which leaves other movement intact: from 3 to -2
        // the place changes by -5.
        transform.Place += next - shake;
        shake = next;
    }

    protected override void EndReactionTransform(Node target)
    {
        target.Place -= shake;
        shake = default;
    }
}
