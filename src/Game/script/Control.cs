using Engine;
using Vorn.Data.Master;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>What scripts do with scripts, with chance, and with countdowns.</summary>
static class Control
{
    static readonly Scene.SubSceneManagerMainGame.State[] onField = [Scene.SubSceneManagerMainGame.State.Player],
        everywhere = [.. onField, Scene.SubSceneManagerMainGame.State.Battle];

    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["ChangeScript"] = c => ChangeScript(c.Text(0), c.Int(0) != 0),
        ["ChangeScriptAtOnTrigger"] = ChangeScriptAtOnTrigger,
        ["SetEventSkipMode"] = EventSkip.SetEventSkipMode,
        ["FreeRes"] = c =>
        {
            if (c.Int(1, 0) != 0)
                Management.Audio.AssetInstance.FlushCache();
            return Next;
        }, // all else is let go by itself
        ["SetRandomValue"] = c =>
        {
            DataStorage.Instance.Set(c.Text(0), c.Int(0), Chance.Play.Int(1, Math.Max(1, c.Int(1)) + 1));
            return Next;
        },
        ["AssignMoveRoute"] = c =>
        {
            Field.Entities.SetRouteMoveEntityInstruction(c.Int(0), c.Int(1), c.Int(2) != 0);
            return Next;
        },

        ["SetTimer"] = c =>
        {
            Field.Map.SetTimer(
                (float)c.Real(0),
                [.. c.Int(1) == 0 ? everywhere : onField],
                [.. c.Texts.ToArray().Where(name => name != "")],
                c.Int(0) == 0
            );
            return Next;
        },
        ["FinishTimer"] = _ =>
        {
            Field.Map.RemoveTimer();
            return Next;
        },
        ["ResetTimer"] = _ =>
        {
            Field.Map.ResetTimer();
            return Next;
        },
    };

    internal static Result ChangeScript(string name, bool comesBack) =>
        Integrator.Instance!.ChangeScript(name, comesBack)
            ? Next
            : throw new ErrorFactorBase($"ScriptFile is fot found. scriptName : {name}");

    /// <summary>What lies under somebody, if it has a script.</summary>
    static Result ChangeScriptAtOnTrigger(MainCore c)
    {
        var entity = c.Int(1) == 0 ? Field.Entities.GetPlayerEntity() : Field.Entities.GetFieldEntity(c.Int(1));
        if (!Field.Map.IsDuplicateEntityOnTrigger(entity, out int id))
            return Next;
        var script = MasterManager.GetData<Script>(id)
            ?? throw new ErrorFactorBase($"Script is not found in 「Script」 master. scriptId = {id}");
        return ChangeScript(script.ScriptName, c.Int(0) != 0);
    }
}
