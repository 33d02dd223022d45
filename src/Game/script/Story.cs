/*
 * Gives the main script its handlers for maps, scripts, the countdown, random values and who is
 * present, and the branches that depend on the player, the party or a figure. They reach the field
 * through the accessors of Integrator, and a branch returns what JumpTo gives, or Next if its
 * condition fails. ChangeMap and GoToTitle leave the script: they set the end condition and then
 * return End.
 */
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;
using static Vorn.Interpreter.Result;
using State = Vorn.Scene.SubSceneManagerMainGame.State;
namespace Vorn.Interpreter.Instructions;

/// <summary>Where the story goes on: another map, another script, a countdown; and who is there.</summary>
static class Story
{
    static readonly State[] onField = [State.Player], everywhere = [State.Player, State.Battle];

    /// <summary>
    /// Looked up at every use, so an instruction run without a map fails with the interpreter's
    /// error instead of a null.
    /// </summary>
    static IMapAccessor Map => Integrator.Instance!.mapAccessor ?? throw new ErrorFactorBase("There is no map");
    static IEntityAccessor Entities => Integrator.Instance!.entityAccessor ?? throw new ErrorFactorBase("There is no map");

    /// <summary>
    /// In BranchByPlayerDirection the direction picks which argument holds the address: 0 up, 1
    /// right, 2 down or no player, 3 left; x is tested first, so a diagonal counts as sideways.
    /// BranchByCharacter and BranchByEntityActive jump on yes when Int(1) is 0, and on no when it
    /// is 1.
    /// </summary>
    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["ChangeMap"] = ChangeMap,
        ["GoToTitle"] = GoToTitle,
        ["ChangeScript"] = c => Integrator.Instance!.ChangeScript(c.Text(0), c.Int(0) != 0) ? Next : throw new ErrorFactorBase($"ScriptFile is fot found. scriptName : {c.Text(0)}"),
        ["SetRandomValue"] = c => { DataStorage.Instance.Set(c.Text(0), c.Int(0), Engine.Chance.Play.Int(1, c.Int(1) + 1)); return Next; },
        ["AssignMoveRoute"] = c => { Entities.SetRouteMoveEntityInstruction(c.Int(0), c.Int(1), c.Int(2) != 0); return Next; },

        ["SetTimer"] = c => { Map.SetTimer((float)c.Real(0), [.. c.Int(1) == 0 ? everywhere : onField], [.. c.Texts.ToArray().Where(name => name != "")], c.Int(0) == 0); return Next; },
        ["FinishTimer"] = _ => { Map.RemoveTimer(); return Next; },
        ["ResetTimer"] = _ => { Map.ResetTimer(); return Next; },

        ["SetEntities"] = c => { Map.SetEventEntityGroup(c.Text(0)); return Next; },
        ["ShowPlayer"] = _ => { Entities.GetPlayerEntity()?.Show(0); return Next; },
        ["HidePlayer"] = _ => { Entities.GetPlayerEntity()?.Hide(0); return Next; },

        ["BranchByPlayerDirection"] = c => c.JumpTo(c.Int(Entities.GetPlayerEntity()?.GetNormalizedDirectionVector() switch { { X: > 0 } => 1, { X: < 0 } => 3, { Y: > 0 } => 0, _ => 2 })),
        ["BranchByCharacter"] = c => c.Int(1) == (IsThere(c.Int(0), c.Int(2) != 0) ? 0 : 1) ? c.JumpTo(c.Int(3)) : Next,
        ["BranchByNumOfMember"] = c => Internal.Main.OperationMain(Members(c.Int(0) != 0).Count(), c.Int(1), c.Text(0)) == 1 ? c.JumpTo(c.Int(2)) : Next,
        ["BranchByEntityActive"] = c => (Entities.GetFieldEntity(c.Int(0)) ?? throw new WarningFactorBase($"Invalid Entity Assignment - entityID ({c.Int(0)}) is null")).Node.Active == (c.Int(1) == 0) ? c.JumpTo(c.Int(2)) : Next,
    };

    /// <summary>
    /// The number compared is a status id, not a place in the party.
    /// </summary>
    static bool IsThere(int status, bool everybody) => Members(everybody).Contains(status);
    /// <summary>The party, or all who may be in it, by their status.</summary>
    static IEnumerable<int> Members(bool everybody) => everybody
        ? UserDataManager.Instance.OwnedCharacterList.Where(m => m.IsEnableCorps).Select(m => m.characterStatusId)
        : UserDataManager.Instance.GetMemberIndexList().Select(place => UserDataManager.Instance.GetMemberData(place)!.characterStatusId);

    /// <summary>Nothing is booked for a map that does not exist.</summary>
    static Result ChangeMap(MainCore c)
    {
        var machine = Integrator.Instance!;
        // Leaves before anything is booked while the machine is not ready for a change.
        if (!machine.ChangeMapReady) return Halt;
        // Both checks come before ReserveScript and EventGotoMap, so a wrong id leaves no script
        // reserved.
        if (MasterManager.GetData<Data.Master.Map>(c.Int(0)) is null) throw new ErrorFactorBase($"Invalid MapID ({c.Int(0)})");
        var events = machine.eventAccessor ?? throw new ErrorFactorBase("ChangeMap needs a field");
        var request = new LoadData();
        request.NextMapData(c.Int(0), c.Int(1), c.Int(2) != 0 ? ViewType.Bird : ViewType.Normal);
        // A missing or empty name reserves nothing.
        if (c.Text(0, "") is { Length: > 0 } next) machine.ReserveScript(next);
        events.EventGotoMap(request, c.Int(3) != 0, c.Int(4) != 0);
        machine.SetEndCondition(EndCondition.kChangeMap);
        return End;
    }

    static Result GoToTitle(MainCore c)
    {
        Integrator.Instance!.SetEndCondition(EndCondition.kGoToTitle);
        // Without a MainGame scene only the script ends.
        Engine.Scenes.Any<MainGame>()?.ChangeState(State.GotoTitle);
        return End;
    }
}
