using Game.Tests.Data;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Scene;
using static Vorn.Tests.PlayedField;
using State = Vorn.Scene.SubSceneManagerMainGame.State;
namespace Vorn.Tests;

/// <summary>Scenes in which figures act.</summary>
public sealed class SceneTests
{
    static PlayedField Begin(string script)
    {
        PlayedField.Play = ScriptTests.Script(script);
        return new("@..../...../.....", ["1,0 Event action_id=1 script_id=901", "3,0 NPC direction=4"], () => Tables.Fill<Script>("ID=901 script_name=scene"));
    }

    [Fact]
    public void Figures_act_together_and_the_player_goes_on_where_his_figure_ended()
    {
        using var field = Begin("SetPuppet 0 3 4; SetPuppet 1 -1001 8; ExecPuppet 0; Exit; Nop; Move 2 2; Orient -1001; Exit; Nop; Move 1 2; LookAt 2; Exit");
        field.Walk(1, 0);
        Assert.Equal(State.Event, Now);
        field.Host.Step(20);
        Assert.False(Player.Node.Active && Player.IsMoving);
        field.Until(State.Player, 5);
        var person = Find<FieldNonPlayer>(3);
        Assert.Equal((new(3, 0), new(0, -1), new(3, 2), new(0, 1)), (Place, Player.GetNormalizedDirectionVector(), CellOf(person), person.GetNormalizedDirectionVector()));
        field.Walk(0, 2);
        Assert.Equal(new(3, 1), Place); // people stand in the way again
    }

    [Theory]
    [InlineData("SetPuppet 0 -1001 3; ExecPuppet 1; Exit; Nop; Move 1 3; Exit")] // ends before the figure does
    [InlineData("SetPuppet 0 -1001 3; ExecPuppet 1; Sing; Nop; Move 1 3; Exit")]
    [InlineData("SetPuppet 0 -1001 3; ExecPuppet 0; Exit; Nop; Move 9 1; Move 1 1 99; Sing; Exit")]
    [InlineData("SetPuppet 0 3 9; Exit")]
    [InlineData("ExecPuppet 0; FinishPuppet; Exit")]
    public void Whatever_goes_wrong_the_player_can_walk(string script)
    {
        using var field = Begin(script);
        field.Walk(1, 0);
        field.Until(State.Player, 3);
        var place = Place;
        field.Walk(0, 1);
        Assert.Equal((place + new System.Numerics.Vector2(0, 1), true), (Place, Player.IsOnCollision));
    }
}
