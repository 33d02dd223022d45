/*
 * Checks two displays by the nodes that are switched on: the trance gauge in a party member's row
 * of the battle panel, and the camera of a mini game. Each test sets up its own stage or field,
 * makes one call and compares the Active flags.
 */
using Engine;
using Vorn.Camera;
using Vorn.Scene;
using Vorn.Tests;
using Vorn.UI;
using Vorn.UI.KeyInput;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Game.Tests.Series;

/// <summary>What is seen in other titles only.</summary>
[Trait("Speed", "Slow")]
public sealed class OtherTitlesScreenTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_trance_is_measured_in_the_place_of_the_time(bool isEnabled)
    {
        using var stage = new BattleMenuStage("TING");
        stage.Step();
        BattleUIManager.UpdateTranceView(stage.Party[0], 50, isEnabled);
        var panel = Scenes.Any<BattlePlayerInfomationController>()!.Node;
        // The row is found by the unit it shows, so the order of rows in the panel doesn't matter.
        var row = panel.Gather<BattlePlayerInfomationContentController>().Find(r => r.TargetData == stage.Party[0])!.Node.Find("shown")!;
        Assert.Equal((isEnabled, !isEnabled), (row.Find("tranceGauge")!.Active, row.Find("atbGauge")!.Active));
    }

    [Fact]
    public void A_game_within_the_game_has_a_camera_of_its_own()
    {
        using var field = new PlayedField();
        var game = new Node("game").Add<MiniGame>();
        // The camera belongs to CommonCamera and not to the game's node, so StateExit has to
        // switch it off again.
        var camera = CommonCamera.Instance!.CameraMiniGame.Node;
        game.StateInit(State.MiniGame);
        Assert.True(camera.Active);
        game.StateExit(State.MiniGame);
        Assert.False(camera.Active);
    }
}
