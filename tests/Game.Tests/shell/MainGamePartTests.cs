using Engine;
using Vorn.UI;
using Vorn.UI.Gps;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Maps and help: how keys open them, lead from one to another and back to the field.</summary>
[Trait("Speed", "Slow")]
public sealed class MainGamePartTests : IDisposable
{
    readonly PlayedField field = new(Data.Parameters.Language.En);

    public void Dispose() => field.Dispose();

    void Open(System.Input.Key key, State state)
    {
        field.Host.Tap(KeyOf(key));
        field.Until(state);
        field.Host.Step(60);
    }

    static Key KeyOf(System.Input.Key key) => System.Input.InputDeviceUtility.GetDefaultKeyCode(Enum.Parse<System.Input.GameKey>(key.Name));

    void Back()
    {
        field.Host.Tap(KeyOf(System.Input.Key.Cancel));
        field.Until(State.Player);
        field.Host.Step(60);
    }

    [Fact]
    public void The_large_map_leads_to_the_map_of_the_world_and_back_to_the_field()
    {
        Open(System.Input.Key.Shortcut, State.ExpandMinimap);
        field.Host.Tap(KeyOf(System.Input.Key.Action));
        field.Host.Step(5);
        Open(System.Input.Key.Menu, State.GpsMenu);
        Assert.True(Scenes.Any<GpsMenuScreen>() is { IsOpen: true });
        Back();
        Assert.True(PlayedField.Player.Node.IsShown);
    }

    [Fact]
    public void The_round_map_tells_of_stores_that_are_near()
    {
        Assert.Equal(0, Seen());
        var beforeTheChandler = PlayedField.Map.ConvertCellPositionToWorldPosition(new(47, 31, 1));
        PlayedField.Player.Init(beforeTheChandler, Layer.GroundLayer, Map.MapConstants.DirectionBitUp);
        field.Host.Step(5);
        Assert.InRange(Seen(), 1, 9);

        static int Seen()
        {
            int count = 0;
            foreach (var node in Scenes.Any<FieldDial>()!.Node.Find("marks")!.Children)
                if (node.Active && node.Get<GpsSign>() != null)
                    count++;
            return count;
        }
    }

    [Fact]
    public void The_help_tells_what_keys_do()
    {
        Open(System.Input.Key.PageDown, State.FieldHelp);
        field.Host.Tap(KeyOf(System.Input.Key.Down));
        field.Host.Step(5);
        field.Host.Tap(KeyOf(System.Input.Key.Action));
        field.Host.Step(30);
        field.Host.Tap(KeyOf(System.Input.Key.Cancel));
        field.Host.Step(30);
        Assert.Equal(State.FieldHelp, PlayedField.Now);
        Back();
    }
}
