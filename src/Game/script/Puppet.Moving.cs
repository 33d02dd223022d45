/*
 * Walks, jumps and sets down figures for a scene, with what must last between clocks kept in the
 * core's registers c.i and c.r. An instruction that returns Blank is run again: its first clock
 * reads the arguments and starts the movement, later ones wait until it is over and then return
 * Next. Move, MoveTo and Route share Walk and MoveSyncCommon; MoveBirdView and Lerp reckon their
 * own progress from a stored start time. Inside, floors count from 0, and GetChangeLayerValue and
 * FloorLayer translate the scripts' numbers.
 */
using System.Numerics;
using Engine;
using Vorn.Entity;
using Vorn.Entity.Field;
using Vorn.Map;
using static Vorn.Interpreter.Result;
using Speed = Vorn.Entity.Field.FieldEntityConstants.FieldSpriteSpeedID;

namespace Vorn.Interpreter.Instructions;

/// How figures get from one place to another. Scripts count cells and floors as the map's file does: floors from 1, with 0 for the present one.
partial class Puppet
{
    const float InFront = 5;

    /// <summary>North, east, south and west in cells, which are counted downwards.</summary>
    static readonly Vector2[] dirs = [new(0, -1), new(1, 0), new(0, 1), new(-1, 0)];

    /// <summary>
    /// Direction 2 times 3 cells gives (0, 3), three rows further down; a number outside 0 to 3
    /// throws.
    /// </summary>
    static Vector2 GetDirection(int dir) =>
        dir is >= 0 and < 4 ? dirs[dir] : throw new WarningFactorBase($"Invalid Puppet Direction Aassignment (dir = {dir})");

    /// <summary>Below 0 everybody walks as usual.</summary>
    static Speed? GetSpeedID(int speed) =>
        speed < 0 ? null
        : speed <= (int)Speed.OneAndHarf ? (Speed)speed
        : throw new WarningFactorBase($"Invalid Puppet Speed Aassignment (speed = {speed})");

    static Vector2 CellOf(FieldEntity entity) => Flat(Field.Map.ConvertWorldPositionToCellPosition(entity.Node.WorldPlace));

    /// <summary>
    /// The floor counts from 0 here, so a figure on the bottom layer has 0 where a script would
    /// write 1.
    /// </summary>
    static Vector3 CellAndFloorOf(FieldEntity entity) => new(CellOf(entity), entity.Node.Layer - Layer.BottomLayer);

    static Vector2 Flat(Vector3 v) => new(v.X, v.Y);

    /// <summary>From cells of the map's file.</summary>
    static Vector2 OnMap(int x, int y)
    {
        Field.Map.ConversionMapRangeCell(ref x, ref y);
        return new(x, y);
    }

    /// <summary>Nobody can be sent to the ceiling.</summary>
    static int GetChangeLayerValue(int request, float depth) =>
        (request == 0 ? MapUtility.GetLayerByZOrder((int)depth) - Layer.BottomLayer : request - 1) is >= 0 and <= 2 and var floor
            ? floor
            : throw new ErrorFactorBase($"Invalid layer request ({request}, {depth})");

    /// <summary>
    /// Needs a floor from 1 up: 1 is the bottom layer, 2 the one after it. Callers deal with 0, the
    /// present floor, beforehand.
    /// </summary>
    static Layer FloorLayer(int floor) => (Layer)((int)Layer.BottomLayer + floor - 1);

    /// <summary>
    /// Floor 0 keeps the floor that the figure's depth shows and changes only its position. A floor
    /// of 1 to 3 also changes the layer; any other number throws in GetChangeLayerValue before
    /// anything is set.
    /// </summary>
    static void Place(FieldEntity entity, Vector2 cell, int floor)
    {
        entity.Node.WorldPlace = Field.Map.ConvertCellPositionToWorldPosition(
            new(cell, GetChangeLayerValue(floor, entity.Node.WorldPlace.Z))
        );
        if (floor == 0)
            return;
        entity.Node.Layer = FloorLayer(floor);
        Field.Entities.ApplyMainViewCustomPropertiesToEntity(entity);
        Field.Entities.AttachTransparentTexture(entity);
    }

    static Result MoveSyncCommon(PuppetCore c) => c.entity!.IsMoving ? Blank : Next;

    static Result Walk(PuppetCore c, List<Vector3> way, int speed)
    {
        c.entity!.MoveTo(way, GetSpeedID(speed), c.Text(0, ""));
        return Blank;
    }

    /// <summary>
    /// Move and Route ask this before they search, so that a new way does not replace one still
    /// being walked.
    /// </summary>
    static void RefuseIfBusy(PuppetCore c)
    {
        if (c.entity!.IsMoving)
            throw new WarningFactorBase($"Assignment to Busy Entity - entityID ({c.entityID})");
    }

    /// <summary>
    /// The search comes as a delegate so that it runs inside the try. Only route faults become the
    /// interpreter's error, with the cause kept; others pass through.
    /// </summary>
    static T Searched<T>(Func<T> search)
    {
        try
        {
            return search();
        }
        catch (MapRouteSearchException e)
        {
            throw new ErrorFactorBase($"Map route exception - {e.Message}", e);
        }
    }

    /// <summary>Straight on, over so many cells; walls and people are no hindrance.</summary>
    static Result Move(PuppetCore c)
    {
        if (!c.IsFirstClock)
            return MoveSyncCommon(c);
        RefuseIfBusy(c);
        // From cell (10, 5), direction 1 and count 4 lead to (14, 5); a negative count leads
        // backwards.
        var way = GetDirection(c.Int(0)) * c.Int(1);
        return Walk(
            c,
            Searched(() => MapRouteSearcher.SearchSimple(Field.Map, CellAndFloorOf(c.entity!), new(CellOf(c.entity!) + way, 0))),
            c.Int(2, 0)
        );
    }

    /// <summary>
    /// Scripts give these as the numbers 0 and 1, so their order must stay.
    /// </summary>
    enum MoveTarget
    {
        kDirect,
        kEntity,
    }

    /// <summary>Along one direction, to a column or row of the map, or until it stands in line with somebody.</summary>
    static Result MoveTo(PuppetCore c)
    {
        if (!c.IsFirstClock)
            return MoveSyncCommon(c);
        var (entity, isX) = (
            c.entity!,
            c.Int(0) switch
            {
                0 => true,
                1 => false,
                _ => throw new ErrorFactorBase("Invalid assignment at \"axis\" param for MoveTo"),
            }
        );
        Vector2 here = CellOf(entity),
            to = here;
        int floor = 0;
        switch ((MoveTarget)c.Int(1))
        {
            case MoveTarget.kDirect:
                // One number serves as column and row, since Along takes only the one on the axis:
                // from (3, 5), a converted 7 gives (7, 5) for axis 0 and (3, 7) for axis 1.
                to = Along(OnMap(c.Int(2), c.Int(2)));
                if (to.IsNear(here))
                    return Next;
                floor = GetChangeLayerValue(c.Int(3, 0), entity.Node.WorldPlace.Z);
                break;
            case MoveTarget.kEntity:
                var other = GetEntity(c.Int(2));
                to = Along(CellOf(other));
                if (to.IsNear(here))
                    return Next;
                // The distance is signed and runs along the axis: from (3, 5) to somebody at (8,
                // 2), axis 0 and -1 give (7, 5).
                to += (isX ? Vector2.UnitX : Vector2.UnitY) * c.Int(3, 0);
                floor = GetChangeLayerValue(0, other.Node.WorldPlace.Z);
                break;
            default:
                throw new ErrorFactorBase("Invalid assignment at \"target\" param for MoveTo");
        }
        var way = Searched(() => MapRouteSearcher.SearchSimple(Field.Map, CellAndFloorOf(entity), new(to, floor)));
        return way.Count > 0
            ? Walk(c, way, c.Int(4, 0))
            : throw new WarningFactorBase("Could not create route due to Entity is in the Collision");

        Vector2 Along(Vector2 cell) => isX ? here with { X = cell.X } : here with { Y = cell.Y };
    }

    /// <summary>Around whatever stands in the way.</summary>
    static Result Route(PuppetCore c)
    {
        if (!c.IsFirstClock)
            return MoveSyncCommon(c);
        RefuseIfBusy(c);
        var entity = c.entity!;
        Vector3 here = CellAndFloorOf(entity),
            to = new(OnMap(c.Int(0), c.Int(1)), GetChangeLayerValue(c.Int(2, 0), entity.Node.WorldPlace.Z));
        // Cell and floor are compared together, so the same cell on another floor still needs a
        // way.
        if (to.IsNear(here))
            return Next;
        var way = Searched(() => MapRouteSearcher.Search(Field.Map, here, to, true, entity));
        return way.Count > 0 ? Walk(c, way, c.Int(3, 0)) : throw new WarningFactorBase("Route cannot reach the destination (zero)");
    }

    /// <summary>Higher or lower over the land, seen from above; it may walk meanwhile.</summary>
    static Result MoveBirdView(PuppetCore c)
    {
        const int From = 0,
            To = 1,
            Since = 2;
        double seconds = c.Real(1, 0);
        if (c.IsFirstClock)
        {
            if (seconds < 0)
                throw new ErrorFactorBase("Invalid duration time settings because of time is negative. (MoveBirdView)");
            double level = c.Real(0);
            c.r[From] = Field.Entities.GetBirdviewEntityPosition(c.entityID);
            // Levels are 60 apart and end at 240: -1 gives 0, 0 gives 60, 1 gives 120, 3 or more
            // gives 240.
            c.r[To] = level < -1 ? 0 : Math.Min(level, 3) * 60 + 60;
            c.r[Since] = c.EntryTime;
            // Move reads the same direction and count and starts the walk; the waiting for it is
            // done below, as this branch runs only once.
            return c.Int(1, 0) > 0 ? Move(c) : Blank;
        }
        // Zero seconds would divide by zero, so the height is then reached in the second clock.
        double t = seconds == 0 ? 1 : Math.Clamp((c.EntryTime - c.r[Since]) / seconds, 0, 1);
        Field.Entities.SetBirdviewEntityPosition(c.entityID, (float)double.Lerp(c.r[From], c.r[To], t));
        return t >= 1 && !c.entity!.IsMoving ? Next : Blank;
    }

    /// <summary>Jumps to a cell, perhaps of another floor. Without a time it is there at once.</summary>
    static Result Lerp(PuppetCore c)
    {
        // X, Y and Since index c.r, the others c.i, so equal numbers do not collide.
        const int X = 0,
            Y = 1,
            Since = 2,
            From = 0,
            To = 1,
            InAir = 3;
        var entity = c.entity!;
        double seconds = c.Real(0);
        int floor = c.Int(2, 0);
        if (c.IsFirstClock)
        {
            var start = entity.Node.WorldPlace;
            c.i[From] = c.i[InAir] = (int)MapUtility.GetLayerByZOrder((int)start.Z);
            c.i[To] = floor < 1 ? c.i[From] : (int)FloorLayer(floor);
            (c.r[X], c.r[Y], c.r[Since]) = (start.X, start.Y, Clock.Time);
            // A figure going up changes floor before it leaves, one going down only after landing,
            // so it flies on the higher of the two floors.
            if (c.i[From] < c.i[To])
            {
                Place(entity, CellOf(entity), floor);
                c.i[InAir] = (int)MapUtility.GetLayerByZOrder((int)entity.Node.WorldPlace.Z);
            }
            if (c.Text(0, "") is { Length: > 0 } pose)
                if (seconds > 0)
                    entity.PlayAnimation(pose, AnimationPlayMode.Loop);
                else if (seconds == 0)
                    entity.CueAnimation(pose, -1);
        }
        float t = seconds > 0 ? (float)Math.Clamp((Clock.Time - c.r[Since]) / seconds, 0, 1) : 1;
        var place = Vector2.Lerp(
            new((float)c.r[X], (float)c.r[Y]),
            Flat(Field.Map.ConvertCellPositionToWorldPosition(new(OnMap(c.Int(0), c.Int(1)), 0))),
            t
        );
        // A parabola that is 0 at both ends and full at half time: with height 32, t = .25 gives
        // 24 and t = .5 gives 32.
        float height = (t - t * t) * 4 * (float)c.Real(1, 0);
        // A sprite is lifted by an offset alone, so its place stays on the straight line between
        // the cells; at t = 1 the offset is 0 again.
        if (entity is FieldSpriteEntity sprite)
            sprite.SetAnimIntermediateOffset(new(0, height, 0));
        else
            place.Y += height;
        entity.Node.WorldPlace = new(place, MapUtility.GetOnLayerZOrderByLayer((Layer)c.i[InAir]) - (t < 1 ? InFront : 0));
        if (t < 1)
            return Blank;
        if (c.i[To] < c.i[From])
            Place(entity, CellOf(entity), floor);
        return Next;
    }

    /// <summary>At once, to a cell or beside somebody. A number below 0 keeps the cell's own.</summary>
    static Result SetPos(PuppetCore c)
    {
        var entity = c.entity!;
        Vector2 here = CellOf(entity),
            cell = c.Int(3, 0) switch
            {
                0 => Towards(here, OnMap(c.Int(0), c.Int(1))),
                1 => CellOf(GetEntity(c.Int(4))) + new Vector2(c.Int(0), c.Int(1)),
                _ => default,
            };
        Place(entity, cell, c.Int(2, 0));
        if (c.Text(0, "") is { Length: > 0 } pose)
            entity.CueAnimation(pose, -1);
        return Next;

        // From (4, 9), a converted (-1, 6) gives (4, 6).
        static Vector2 Towards(Vector2 here, Vector2 to) => new(to.X < 0 ? here.X : to.X, to.Y < 0 ? here.Y : to.Y);
    }
}
