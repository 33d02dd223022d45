using System.Numerics;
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

    public static readonly InstructionTable<PuppetCore> Table = new()
    {
        ["Move"] = Move,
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

    /// <summary>Below 0 everybody walks as usual.</summary>
    static Speed? GetSpeedID(int speed) => speed < 0 ? null : speed <= (int)Speed.OneAndHarf ? (Speed)speed : throw new WarningFactorBase($"Invalid Puppet Speed Aassignment (speed = {speed})");
}
