/*
 * Brings a non-player to a cell, either on foot along a searched route or by a slide or jump of
 * fixed length in time. The shared base works out the target's cell and world position once, on
 * creation, and both kinds compare the node's place with it. Execute is called until it returns
 * true, then Update until it does. MoveLerpInstruction changes floor and blocks actions in
 * Execute, and Update allows them again at the end.
 */
using System.Numerics;
using Engine;
using Vorn.Entity;
using Vorn.Entity.Field;
using static Vorn.Entity.Field.FieldEntityConstants;

namespace Vorn.Map;

/// <summary>Leads somebody to a cell.</summary>
public abstract class CellInstruction : RouteMoveInstructionBase
{
    protected readonly Vector3 destCell,
        destPosition;

    protected CellInstruction(RouteMoveInstructionData data, IMapAccessor map)
        : base(data)
    {
        int x = data.cellx,
            y = data.celly;
        // Adjusts x and y by reference, so it must come before both fields are derived from them.
        map.ConversionMapRangeCell(ref x, ref y);
        destCell = new(x, y, data.layer);
        destPosition = map.ConvertCellPositionToWorldPosition(destCell);
    }

    /// <summary>
    /// Compares floats exactly and leaves out Z, so a difference of floor alone still counts as
    /// there.
    /// </summary>
    protected bool IsThere(FieldNonPlayer npc) => npc.Node.Place.X == destPosition.X && npc.Node.Place.Y == destPosition.Y;
}

/// <summary>Walks there; where something is in the way, he looks for another one.</summary>
public sealed class MoveToInstruction(RouteMoveInstructionData data, IMapAccessor map) : CellInstruction(data, map)
{
    readonly IMapAccessor mapHandle = map;

    /// <summary>
    /// Whoever stands there already has begun, and Update ends it at once. If no walk starts, false
    /// makes the next frame search again.
    /// </summary>
    public override bool Execute(FieldNonPlayer npc) => IsThere(npc) || Plan(npc);

    public override bool Update(FieldNonPlayer npc)
    {
        if (npc.IsMoving)
            return false;
        if (IsThere(npc))
            return true;
        // The walk ended somewhere else, so a new route is searched from the present cell, frame
        // after frame until one starts.
        Plan(npc);
        return false;
    }

    bool Plan(FieldNonPlayer npc)
    {
        npc.MoveTo(
            MapRouteSearcher.Search(
                mapHandle,
                MapRouteSearcher.EntityWorldPositionToCellPosition(mapHandle, npc),
                destCell,
                npc.IsOnCollision,
                npc
            ),
            (FieldSpriteSpeedID)data.speed_id,
            data.animation_key
        );
        return npc.IsMoving;
    }
}

/// <summary>Slides or jumps there in some seconds, past walls and from floor to floor. On the spot he jumps straight up.</summary>
public sealed class MoveLerpInstruction(RouteMoveInstructionData data, IMapAccessor map, IEntityAccessor entities)
    : CellInstruction(data, map)
{
    const float kFloorDepth = 100;

    bool onlyJump;
    float zOffset;

    public override bool Execute(FieldNonPlayer npc)
    {
        // Update divides by the duration. The check stands before the first change, so a throw
        // leaves the npc as he was.
        if (data.duration <= 0)
            throw new DivideByZeroException("duration is zero. please set duration value!");
        Layer from = npc.Node.Layer,
            to = (Layer)((int)Layer.BottomLayer + data.layer);
        // The floor changes before the attempt, which is thus made on the new one; a failed
        // attempt puts it back below.
        ChangeLayer(npc, to);
        npc.DelegateIgnoreHit = static entity => entity is FieldColliderEntity;
        onlyJump = data.jump_height != 0 && IsThere(npc);
        bool hasBegun = onlyJump ? Jump(npc) : Slide(npc);
        npc.DelegateIgnoreHit = null;
        if (!hasBegun)
        {
            ChangeLayer(npc, from);
            return false;
        }
        // From layer 2 down to 0 this gives (0 - 2) * 100 = -200; upward or level it is 0.
        zOffset = to < from ? ((int)to - (int)from) * kFloorDepth : 0; // down he is seen before what he comes from
        if (to != from)
            entities.OnLayerChanged((MapConstants.ChangeLayer)data.layer, npc);
        // Sets the first offset in this same frame. Update can also allow actions again, so they
        // are blocked after it.
        Update(npc);
        npc.DisableCanAction();
        return true;
    }

    static void ChangeLayer(FieldNonPlayer npc, Layer layer)
    {
        if (npc.Node.Layer == layer)
            return;
        npc.Node.Layer = layer;
        npc.Node.Place = npc.Node.Place with { Z = MapUtility.GetOnLayerZOrderByLayer(layer) };
    }

    bool Jump(FieldNonPlayer npc)
    {
        if (npc.IsTaken(npc.Node.WorldPlace))
            return false;
        npc.PlayAnimation(
            data.animation_key != "" ? data.animation_key : npc.GetMovingAnimName(npc.GetNormalizedDirectionVector()),
            AnimationPlayMode.Loop
        );
        elapsedSec = 0;
        return true;
    }

    bool Slide(FieldNonPlayer npc)
    {
        npc.MoveTo(destPosition, null, data.animation_key, duration: data.duration);
        return npc.IsMovingDestPosition;
    }

    public override bool Update(FieldNonPlayer npc)
    {
        if (onlyJump)
            elapsedSec += Clock.Delta;
        float part =
            onlyJump ? elapsedSec / data.duration
            : npc.IsMovingDestPosition ? npc.MoveRatio
            : 1;
        if (part < 1)
        {
            // A parabola: 0 at both ends, the full height at half time. With a height of 40, part
            // .25 gives 4 * 40 * .1875 = 30.
            npc.SetAnimIntermediateOffset(new(0, 4 * data.jump_height * (part - part * part), zOffset));
            return false;
        }
        zOffset = 0;
        npc.EnableCanAction();
        npc.SetAnimIntermediateOffset(default);
        return true;
    }
}
