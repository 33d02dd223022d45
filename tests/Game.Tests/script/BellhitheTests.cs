/*
 * Plays the story of one town by walking a ScenePlayer to its places in turn and checking which
 * flags each visit has set. Begin prepares flags and party before the field starts on the shore.
 * The first test goes through with either choice, the second leaves the scenes and must reach the
 * same end.
 */
using Vorn.Interpreter;
using Vorn.Interpreter.Instructions;
using Vorn.Map;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>From the gate of Bellhithe to the open door of its hall.</summary>
[Trait("Speed", "Slow")]
public sealed class BellhitheTests() : PlayedStory(PlayedField.On("shore", 3, Begin))
{
    /// <summary>As Long Bridge leaves it: Corvin is there, Bram stays with the lamp.</summary>
    static void Begin()
    {
        // Flags 90 to 165 and 82 to 84 are set to 0, so each one checked later was set by the walk
        // itself.
        for (int flag = 90; flag <= 165; flag++)
            DataStorage.Instance.Set("ScenarioFlag1", flag, 0);
        for (int flag = 82; flag <= 84; flag++)
            DataStorage.Instance.Set("ScenarioFlag1", flag, 0);
        Membership.SecededCharacter(2, false);
        Membership.JoinCharacter(4);
        Membership.ComeFromTheLamp(5);
        SaveMapManager.Instance.SetEncountEnable(false);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Bellhithe_can_be_played_from_end_to_end(bool otherwise)
    {
        // Noted before the town, because its scenes may change the party and have to give it back
        // by the end.
        string party = Party;
        var player = new ScenePlayer(field.Host, otherwise ? 1 : 0);
        Enter(player, "bellhithe");
        Assert.Equal((State.Player, true), (PlayedField.Now, Has(92)));
        Go(player, 28, 14, 0, -1); // the baker
        Assert.Equal((!otherwise, otherwise), (Has(97), Has(98)));
        // With the second choice the hall is tried before the Name Desk, which must not block the
        // story.
        if (otherwise)
            Go(player, 45, 19); // too early
        // A visit can end at the door, so it is tried up to three times and stops once flag 94 is
        // set.
        for (int i = 0; i < 3 && !Has(94); i++)
            Go(player, 20, 11); // the Name Desk, behind a door
        Assert.Equal(("bellhithe", true), (Here, Has(94)));
        if (otherwise)
            Go(player, 18, 30, 1, 0);
        Go(player, 45, 19);
        Assert.Equal((State.Player, true), (PlayedField.Now, Has(95)));
        // The order matters: the first visit to the hall sets 95, the packet then 96, and only the
        // second visit sets 90.
        Go(player, 18, 30, 1, 0);
        Assert.True(Has(96), "nobody has read the packet");
        Go(player, 45, 19);
        Assert.Equal(("bellhithe", State.Player, true), (Here, PlayedField.Now, Has(90)));
        Assert.Equal(party, Party);
        // Leaving and coming back shows that the finished town can be entered again without
        // errors.
        Enter(player, "wet_stairs");
        Enter(player, "bellhithe");
        Assert.Empty(errors);
    }

    /// <summary>Whatever a scene would have brought, they have all the same.</summary>
    [Fact]
    public void Who_has_seen_Bellhithe_can_leave_its_scenes()
    {
        // Marks the scenes as seen, which is what allows the player to leave them.
        Array.Fill(Management.PictureBookSaveManager.Instance.ScenarioFlags, true);
        var player = new ScenePlayer(field.Host) { Leaves = true };
        Enter(player, "bellhithe");
        for (int i = 0; i < 3 && !Has(94); i++)
            Go(player, 20, 11);
        Go(player, 45, 19);
        Go(player, 18, 30, 1, 0);
        Go(player, 45, 19);
        Assert.Equal(("bellhithe", State.Player, true), (Here, PlayedField.Now, Has(90)));
        // Without this count the test would also pass if the scenes had simply been played
        // through.
        Assert.True(player.Left >= 4, $"{player.Left} scenes let him go");
        Assert.Empty(errors);
    }
}
