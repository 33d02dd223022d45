using System.Numerics;
using Vorn.Entity;
using Vorn.Entity.Field;
using Vorn.Map;
using static Vorn.Interpreter.Result;
using Speed = Vorn.Entity.Field.FieldEntityConstants.FieldSpriteSpeedID;
namespace Vorn.Interpreter.Instructions;

/// <summary>What a figure does in a scene: it walks, turns, comes and goes.</summary>
public static class Puppet
{
    /// <summary>North, east, south and west in cells, which are counted downwards.</summary>
    static readonly Vector2[] dirs = [new(0, -1), new(1, 0), new(0, 1), new(-1, 0)];

    public static readonly InstructionTable<PuppetCore> Table = new(Audio.Table.For<PuppetCore>())
    {
        ["Move"] = Move,
        ["SetPos"] = SetPos,
        ["PlayAnim"] = PlayAnim,
        ["CueAnim"] = c => { c.entity!.CueAnimation(c.Text(0, ""), (float)c.Real(0)); return Next; },
        ["LookAt"] = c => { c.entity!.LookAt(GetDirection(c.Int(0)) * new Vector2(1, -1), true); return Next; },
        ["Orient"] = c => { c.entity!.LookAt(GetEntity(c.Int(0)).Node); return Next; },
        ["Show"] = c => After(c.Real(1, 0), c.entity!, (float)c.Real(0, 0), (e, seconds) => e.Show(seconds)),
        ["Hide"] = c => After(c.Real(1, 0), c.entity!, (float)c.Real(0, 0), (e, seconds) => e.Hide(seconds)),
        ["Alpha"] = _ => Next,
    };

    static Vector2 GetDirection(int dir) => dir is >= 0 and < 4 ? dirs[dir] : throw new WarningFactorBase($"Invalid Puppet Direction Aassignment (dir = {dir})");

    static FieldEntity GetEntity(int id)
    {
        var machine = Integrator.Instance!;
        if (id == (int)FieldController.PuppetClones.kPartyPuppetClone1) id = machine.GetEntityIdOfFirstMember();
        return machine.entityAccessor?.GetFieldEntity(id) ?? throw new WarningFactorBase($"Invalid Entity Assignment - entityID ({id}) is null");
    }

    static Result After(double delay, FieldEntity entity, float seconds, Action<FieldEntity, float> change)
    {
        if (delay == 0) change(entity, seconds);
        else Integrator.Instance!.AddInstantTimer(delay, () => change(entity, seconds));
        return Next;
    }

    /// <summary>Straight on, over so many cells; walls and people are no hindrance.</summary>
    static Result Move(PuppetCore c)
    {
        var entity = c.entity!;
        if (!c.IsFirstClock) return entity.IsMoving ? Blank : Next;
        if (entity.IsMoving) throw new WarningFactorBase($"Assignment to Busy Entity - entityID ({c.entityID})");
        var way = GetDirection(c.Int(0)) * c.Int(1);
        var map = Integrator.Instance!.mapAccessor!;
        var start = map.ConvertWorldPositionToCellPosition(entity.Node.WorldPlace) with { Z = entity.Node.Layer - Engine.Layer.BottomLayer };
        entity.MoveTo(MapRouteSearcher.SearchSimple(map, start, start + new Vector3(way, 0)), GetSpeedID(c.Int(2, 0)), c.Text(0, ""));
        return Blank;
    }

    /// <summary>At once, to a cell or beside somebody. A number below 0 keeps the cell's own.</summary>
    static Result SetPos(PuppetCore c)
    {
        var (entity, machine) = (c.entity!, Integrator.Instance!);
        var map = machine.mapAccessor!;
        int x = c.Int(0), y = c.Int(1), floor = c.Int(2, 0);
        var cell = map.ConvertWorldPositionToCellPosition((c.Int(3, 0) == 1 ? GetEntity(c.Int(4)) : entity).Node.WorldPlace);
        if (c.Int(3, 0) == 1) cell += new Vector3(x, y, 0);
        else
        {
            var (left, top) = (x, y);
            map.ConversionMapRangeCell(ref left, ref top);
            cell = new(x < 0 ? cell.X : left, y < 0 ? cell.Y : top, 0);
        }
        cell.Z = floor > 0 ? floor - 1 : entity.Node.Layer - Engine.Layer.BottomLayer;
        if (cell.Z is < 0 or > 2) throw new ErrorFactorBase($"Invalid layer request ({floor}, {entity.Node.WorldPlace.Z})");
        entity.Node.WorldPlace = map.ConvertCellPositionToWorldPosition(cell);
        if (floor > 0)
        {
            entity.Node.Layer = (Engine.Layer)((int)Engine.Layer.BottomLayer + floor - 1);
            machine.entityAccessor!.ApplyMainViewCustomPropertiesToEntity(entity);
            machine.entityAccessor.AttachTransparentTexture(entity);
        }
        if (c.Text(0, "") is { Length: > 0 } pose) entity.CueAnimation(pose, -1);
        return Next;
    }

    enum Until { Plays, Time, LoopEnds, Never }

    /// <summary>So many times, or for some time and to the end of that round, or on and on.</summary>
    static Result PlayAnim(PuppetCore c)
    {
        var entity = c.entity!;
        double slowness = c.Real(0, 0), time = c.Real(1, 0), delay = c.Real(2, 0);
        int count = c.Int(1, 1);
        float? pace = slowness > 0 ? (float)(1 / slowness) : 1;
        bool? flip = c.Int(0, 0) switch { 1 => true, 2 => false, _ => null };
        string name = c.Text(0);
        var until = time != 0 ? time < 0 ? Until.Never : Until.Time : count < 0 ? Until.Never : Until.Plays;
        var mode = until == Until.Plays ? AnimationPlayMode.One : AnimationPlayMode.Loop;
        if (c.IsFirstClock)
        {
            if (delay != 0)
            {
                Later(delay, entity, name, mode, pace, flip);
                return Next;
            }
            entity.CueAnimation(name, -1);
            entity.PlayAnimation(name, mode, pace, flip);
            (c.i[7], c.i[6], c.r[2]) = ((int)until, Math.Max(1, count), c.EntryTime);
            return until == Until.Never ? Next : Blank;
        }
        switch ((Until)c.i[7])
        {
            case Until.Plays when !entity.IsPlayingAnim:
                if (--c.i[6] < 1) return Next;
                entity.PlayAnimation(name, mode, pace, flip);
                break;
            case Until.Time when c.EntryTime - c.r[2] >= time: (c.i[7], c.i[6]) = ((int)Until.LoopEnds, entity.GetAnimLoopCount()); break;
            case Until.LoopEnds when entity.GetAnimLoopCount() != c.i[6]: return Next;
        }
        return Blank;
    }
    static void Later(double delay, FieldEntity entity, string name, AnimationPlayMode mode, float? pace, bool? flip) =>
        Integrator.Instance!.AddInstantTimer(delay, () => entity.PlayAnimation(name, mode, pace, flip));

    /// <summary>Below 0 everybody walks as usual.</summary>
    static Speed? GetSpeedID(int speed) => speed < 0 ? null : speed <= (int)Speed.OneAndHarf ? (Speed)speed : throw new WarningFactorBase($"Invalid Puppet Speed Aassignment (speed = {speed})");
}
