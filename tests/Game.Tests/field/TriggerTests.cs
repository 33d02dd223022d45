/*
 * Checks the things on a field that answer to somebody's place or step: event triggers, stairs
 * between layers, doors, ways off the map, counters and sliding floors. A test makes its entities
 * on a Ground, gives them their property where they need one, moves a walker and then reads the
 * state of the entity or the walker's place. xUnit makes a new instance of the class for each
 * case, so no two cases share a Ground, and Dispose ends it. Cells are 16 units wide in the places
 * compared here: cell 1 is X 16, cell -1 is Y -16.
 */
using Engine;
using Vorn.Entity.Field;
using Vorn.Map;

namespace Vorn.Tests;

/// <summary>Cells that notice who comes.</summary>
[Trait("Speed", "Slow")]
public sealed class TriggerTests : IDisposable
{
    readonly Ground ground = new();

    public void Dispose() => ground.Dispose();

    /// <summary>
    /// MoveTo only begins the step, and Rest lets it end, so callers read places after the movement
    /// and not halfway through it.
    /// </summary>
    void Walk(FieldEntity walker, float x, float y)
    {
        walker.MoveTo(Ground.At(x, y));
        ground.Rest();
    }

    [Fact]
    public void A_trigger_is_ready_once_for_each_visit()
    {
        var trigger = ground.Make<EventTriggerEntity>("Event", 1);
        var player = ground.Make<FieldPlayer>("FieldPlayer");
        Walk(player, 1, 0);
        Assert.False(trigger.IsTriggerEnable()); // the map has not begun
        // The player leaves the cell before Reset, so the visit that counts below is a new one and
        // not what is left of the first.
        Walk(player, 0, 0);
        trigger.Reset();
        Walk(ground.Make<FieldNonPlayer>("FieldNpc", 1, 1), 1, 0);
        Assert.False(trigger.IsTriggerEnable()); // for others it is nothing

        player.IsOnCollision = false;
        Walk(player, 1, 0);
        Assert.True(trigger.IsTriggerEnable());
        // After the overlap the trigger is spent, though the player still stands on it. Only
        // leaving and coming back, as below, makes it ready again.
        trigger.EntityOverlap();
        ground.Step(10);
        Assert.False(trigger.IsTriggerEnable());
        Walk(player, 0, 0);
        Walk(player, 1, 0);
        Assert.True(trigger.IsTriggerEnable());
    }

    /// Up as soon as one touches the stairs, down only from right on them.
    [Theory]
    [InlineData(MapConstants.ChangeLayer.ToUpper, Layer.BottomLayer, Layer.UpperLayer, Layer.UpperLayer)]
    [InlineData(MapConstants.ChangeLayer.ToGround, Layer.BottomLayer, Layer.GroundLayer, Layer.GroundLayer)]
    [InlineData(MapConstants.ChangeLayer.ToGround, Layer.UpperLayer, Layer.UpperLayer, Layer.GroundLayer)]
    [InlineData(MapConstants.ChangeLayer.ToBottom, Layer.GroundLayer, Layer.GroundLayer, Layer.BottomLayer)]
    [InlineData(MapConstants.ChangeLayer.ToUpper, Layer.UpperLayer, Layer.UpperLayer, Layer.UpperLayer)]
    public void Stairs(MapConstants.ChangeLayer kind, Layer from, Layer onTheWay, Layer after)
    {
        // The stairs are felt on the floor that one comes from.
        var stairs = ground.Make<SwitchLayerEventEntity>("ToLayer", 1, 0, from);
        stairs.SetProperty(new PropertyToLayer(new(0) { layer = (int)kind }));
        stairs.Init();
        int told = 0;
        stairs.LayerChangedDelegate = (_, _) => told++;
        var player = ground.Make<FieldPlayer>("FieldPlayer", 0, 0, from);
        player.MoveTo(Ground.At(1, 0));
        // Two steps in, the player is still between the cells. From the bottom to the upper layer
        // he is already up by then, while from the upper layer to the ground he is still up and
        // changes after the rest.
        ground.Step(2);
        Assert.Equal(onTheWay, player.Node.Layer);
        ground.Rest();
        ground.Step();
        Assert.Equal(after, player.Node.Layer);
        Assert.Equal(MapUtility.GetOnLayerZOrderByLayer(after), player.Node.Place.Z);
        // In the last row the player is on the upper layer already, so the delegate must stay
        // silent; a real change is told once.
        Assert.Equal(from == after ? 0 : 1, told);
    }

    [Fact]
    public void Doors_open_for_those_who_come_from_the_right_side()
    {
        var door = ground.Make<FieldOpenTriggerEntity>("OpenTrigger", 0, -1);
        door.SetProperty(new PropertyOpenTrigger(new(0) { direction = MapConstants.DirectionBitDown }));
        var player = ground.Make<FieldPlayer>("FieldPlayer");
        // The first attempt is held at Y 0, but it turns the player towards the door. His
        // direction then passes CanStartAnimation, and the opposite one, (0, 1), does not.
        Walk(player, 0, -1);
        Assert.Equal(0, player.Node.Place.Y);
        Assert.True(door.CanStartAnimation(player.GetNormalizedDirectionVector()));
        Assert.False(door.CanStartAnimation(new(0, 1)));
        // Called by hand in place of an animation that ends. From here on the same walk gets
        // through, to Y -16.
        door.OnFinishedAnimation();
        Walk(player, 0, -1);
        Assert.Equal(-16, player.Node.Place.Y);
    }

    [Fact]
    public void Only_the_party_leaves_the_map()
    {
        ground.Make<GotoMapEventEntity>("GotoMap", 1);
        var (player, somebody) = (ground.Make<FieldPlayer>("FieldPlayer"), ground.Make<FieldNonPlayer>("FieldNpc", 2));
        // He starts on cell 2 and tries to step left onto the exit, so X 32 means that he has not
        // moved.
        Walk(somebody, 1, 0);
        Assert.Equal(32, somebody.Node.Place.X);
        Walk(player, 1, 0);
        Assert.Equal(16, player.Node.Place.X);
    }

    [Fact]
    public void A_counter_reaches_as_far_as_it_is_wide()
    {
        var counter = ground.Make<FieldRelayInteraction>("RelayInteraction");
        // A width of 48 reaches 24 to either side: -23 is inside, and 24 itself is already
        // outside. The last point is in the middle but 100 lower in Z, and that is too far.
        counter.SetProperty(new PropertyRelayInteraction(new(0) { origin_width = 48, origin_height = 16 }));
        Assert.True(counter.IsInRange(new(-23, 0, 249)));
        Assert.False(counter.IsInRange(new(24, 0, 249)));
        Assert.False(counter.IsInRange(new(0, 0, 149)));
    }

    [Fact]
    public void One_slides_to_the_end_of_the_ice()
    {
        var ice = ground.Make<FieldSlidingFloorGimmickAreaEntity>("SlidingFloorGimmickArea");
        // The middle is at (32, 16), so the area runs from X 8 to 56 and from Y 8 to 24. The point
        // (56, 8) is its corner. The points tested have Z 0 while the area has 249, so height does
        // not count here.
        ice.SetProperty(
            new PropertySlidingFloorGimmickArea(
                new(0)
                {
                    pos = new(32, 16, 249),
                    origin_width = 48,
                    origin_height = 16,
                    gimmick_enabled = true,
                    sliding_direction = MapConstants.DirectionBitRight,
                    sliding_anim_name = "Default",
                }
            )
        );
        ice.Setup([ice]);
        Assert.True(ice.InRangePosition(new(56, 8, 0))); // its edges belong to it
        Assert.False(ice.InRangePosition(new(57, 8, 0)));

        var player = ground.Make<FieldPlayer>("FieldPlayer");
        var told = new List<string>();
        ice.ActivateGimmickCallback = () => told.Add("slides");
        ice.DeactivateGimmickCallback = () => told.Add("stands");
        player.MoveTo(Ground.At(1, 0));
        // UpdateGimmick has to follow each step, for nothing else in this test drives the slide.
        for (int i = 0; i < 100; i++)
        {
            ground.Step();
            ice.UpdateGimmick(player);
        }
        // From X 16 he slides to 32, 48 and 64, which makes three calls of "slides". 64 is the
        // first cell past the edge at 56, so there he stands, once, and walks again.
        Assert.Equal(64, player.Node.Place.X);
        Assert.Equal(["slides", "slides", "slides", "stands"], told);
        Assert.Equal(FieldPlayerConstants.MoveState.Walk, player.moveState);
    }
}
