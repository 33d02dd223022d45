using Engine;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map.Filter;
using Vorn.Map.Renderer;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>Who is there: groups that a map keeps for its scenes, the player, and bystanders who fade away while others act.</summary>
static class Presence
{
    /// <summary>The party's camp is never a bystander.</summary>
    static readonly int[] s_tents_cottages_sleeping_bags = [900, 901, 902];
    static readonly Kept<LiveList<FieldEntity>> keptMob = new(static () => new(), endsWithGame: true);
    static LiveList<FieldEntity> s_hidden_mob => keptMob.Value;

    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["SetEntities"] = c =>
        {
            Field.Map.SetEventEntityGroup(c.Text(0));
            return Next;
        },
        ["ShowPlayer"] = _ =>
        {
            Field.Entities.GetPlayerEntity()?.Show(0);
            return Next;
        },
        ["HidePlayer"] = _ =>
        {
            Field.Entities.GetPlayerEntity()?.Hide(0);
            return Next;
        },
        ["HideMob"] = HideMob,
        ["RestoreMob"] = c =>
        {
            Darken(false, c.Real(0));
            return Next;
        },
        ["ExecDamageFloor"] = ExecDamageFloor,
    };

    /// <summary>All but up to five that the scene names.</summary>
    static Result HideMob(MainCore c)
    {
        var spared = new HashSet<FieldEntity?>(s_tents_cottages_sleeping_bags.Select(Field.Entities.GetFieldEntity));
        for (int i = 0; i < 5; i++)
            if (c.Int(i, 0) is not 0 and var id)
                spared.Add(Field.Entities.GetFieldEntity(id));
        s_hidden_mob.Clear();
        foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
            if (
                entity is FieldEntity { Node.Active: true } somebody and not (FieldMapObjectDefault or BaseMapRenderer or FilterEntityBase)
                && !spared.Contains(somebody)
            )
                s_hidden_mob.Add(somebody);
        Darken(true, c.Real(0));
        return Next;
    }

    /// <summary>For a scene that does not come to it.</summary>
    public static void Restore()
    {
        Darken(false, .3);
        s_hidden_mob.Clear();
    }

    /// <summary>In no time, nothing changes.</summary>
    static void Darken(bool isHiding, double seconds)
    {
        if (seconds != 0)
            foreach (var entity in s_hidden_mob)
                entity.SetColorFade(isHiding, (float)seconds);
    }

    /// <summary>Only for who stands on this cell, unless it is forced.</summary>
    static Result ExecDamageFloor(MainCore c)
    {
        int id = c.Int(0),
            x = c.Int(1),
            y = c.Int(2);
        var entity = (id == 0 ? Field.Entities.GetPlayerEntity() : Field.Entities.GetFieldEntity(id))
            ?? throw new ErrorFactorBase($"Entity is not exist (null). entity_id = {id}");
        var cell = Field.Map.ConvertWorldPositionToCellPosition(entity.Node.WorldPlace);
        if (c.Int(3, 0) != 0 || ((int)cell.X, (int)cell.Y) == (x, y))
            Field.Map.DamageFloorExcute(entity, x, y);
        return Next;
    }
}
