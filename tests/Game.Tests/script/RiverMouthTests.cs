using Engine;
using Vorn.Management;
using Vorn.Map;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>From the fair copy over the last wave and the timetable to the credits.</summary>
[Trait("Speed", "Slow")]
public sealed class RiverMouthTests() : PlayedStory(PlayedField.On("index", 2, () => LowGuildTests.Begin(166)))
{
    [Fact]
    public void The_end_can_be_played_from_end_to_end()
    {
        var player = new ScenePlayer(field.Host);
        Enter(player, "fair_copy");
        Assert.True(Has(171));
        Go(player, 19, 15);
        Enter(player, "river_mouth");
        Go(player, 18, 15, 0, -1);
        Assert.Empty(errors);
        Assert.Equal(("evenmouth", State.Player, true), (Here, PlayedField.Now, Has(179)));
        Go(player, 17, 21, 0, -1);
        Assert.Equal("low_water", Here);
        Go(player, 17, 21, 0, -1);
        Assert.Equal("evenmouth", Here);
        Sign(player);
        Assert.Empty(errors);
    }

    /// <summary>The chart, and the last page of the log behind the credits.</summary>
    void Sign(ScenePlayer player)
    {
        TourTests.Travel(field, new(22, 21), PlayedField.Player.Node.Layer);
        field.Turn(0, -1);
        field.Host.Tap(Key.Z);
        player.Watch(400, SaveWindowClient.Instance.IsOpen);
        Assert.True(Has(182));
        player.Step(30);
        Press(Key.Z); // sign it
        Press(Key.Z); // on the first page
        Assert.True(SaveSlotManager.Instance.SaveSlotDataList[0] is { IsSuccess: true, IsClearFlag: true });
        Press(Key.Z);
        Press(Key.X);
        Press(Key.Z); // the land stays as it is
        field.Host.Until(() => Scenes.Active?.Name == "Title", 10);
    }

    void Press(Key key)
    {
        field.Host.Step(30);
        field.Host.Tap(key);
        field.Host.Step(30);
    }
}
