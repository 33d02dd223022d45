/*
 * Plays one unbroken route by keys over nearly_low, nearly_high and pell_house and checks map and
 * flags at the stops, so a step relies on the state that the ones before it left.
 */
using Vorn.Scene;

namespace Vorn.Tests;

/// <summary>From the landing on Nearly Island to the night in which the bells stop.</summary>
[Trait("Speed", "Slow")]
public sealed class NearlyIslandTests() : PlayedStory(PlayedField.On("nearly_low", 1, () => LowGuildTests.Begin(121)))
{
    [Fact]
    public void Two_rude_notes_lead_to_the_house_and_into_the_night()
    {
        var player = new ScenePlayer(field.Host);
        Go(player, 18, 15, 0, -1);
        Assert.True(Has(121));
        Go(player, 10, 12, 0, -1); // the sea comes in
        Assert.Equal("nearly_high", Here);
        Go(player, 17, 14, 1, 0);
        Assert.True(Has(122));
        // The same cell leads both ways: from nearly_low it went up to nearly_high, and from there
        // it goes back.
        Go(player, 10, 12, 0, -1);
        Assert.Equal("nearly_low", Here);
        Go(player, 18, 15, 0, -1);
        Assert.Equal((true, true), (Has(123), Has(124)));
        Go(player, 26, 14, 1, 0);
        Assert.Equal("pell_house", Here);
        Enter(player, "nearly_low"); // and in again
        Go(player, 26, 14, 1, 0);
        Go(player, 17, 9, 0, -1);
        Assert.Equal(("nearly_low", SubSceneManagerMainGame.State.Player, true), (Here, PlayedField.Now, Has(180)));
        Assert.Empty(errors);
    }
}
