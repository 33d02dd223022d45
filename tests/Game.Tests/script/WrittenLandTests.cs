/*
 * Walks a ScenePlayer over the land between Saltmouth and Bellhithe and checks after each leg
 * which map was reached, who has control and which scenario flags are set. Begin, handed to
 * PlayedField.On, prepares the start: it clears the flags the story is still to set, lets
 * character 4 join and turns encounters off. The legs build on each other, since the same walk
 * leads elsewhere once earlier flags are set. The two tests of the land go the same way, one
 * through the scenes and one leaving them; the duel starts at the bridge and is lost.
 */
using System.Numerics;
using Vorn.Interpreter;
using Vorn.Interpreter.Instructions;
using Vorn.Map;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>From the gate of Saltmouth over Twelve Elms and Mount Probably to the other side of Long Bridge.</summary>
[Trait("Speed", "Slow")]
public sealed class WrittenLandTests() : PlayedStory(PlayedField.On("saltmouth", 2, Begin))
{
    const int firstFlag = 61,
        lastFlag = 165,
        north = 27;

    /// <summary>As the first chapter leaves it.</summary>
    static void Begin()
    {
        // Both ends are included, so flags 61 to 165 are cleared and those below 61 stay as they
        // are.
        for (int flag = firstFlag; flag <= lastFlag; flag++)
            DataStorage.Instance.Set("ScenarioFlag1", flag, 0);
        Membership.JoinCharacter(4);
        SaveMapManager.Instance.SetEncountEnable(false);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_written_land_can_be_played_from_end_to_end(bool otherwise)
    {
        var player = new ScenePlayer(field.Host);
        Go(player, north, 0); // the post comes
        Assert.Equal(("shore", State.Player, true), (Here, PlayedField.Now, Has(61)));

        Go(player, 162, 168); // somebody stops everybody, and will be there later
        // Given before the walk, because the question comes up while Go is still running.
        player.Answer(otherwise ? 1 : 0);
        Go(player, 20, 12);
        // Too early, the walk ends on the pale bridge; the same two walks lead to long_bridge once
        // flag 75 is set.
        Assert.Equal(("long_bridge_pale", State.Player, false), (Here, PlayedField.Now, Has(79)));
        Enter(player, "shore");
        Go(player, 128, 99); // not past the elms
        Assert.False(Has(75));

        Go(player, 131, 130);
        Assert.Equal("twelve_elms_pale", Here);
        Go(player, 17, 18, 0, -1);
        Assert.True(Has(69), "no sandwich");
        (int X, int Y)[] edges = [(23, 10), (29, 4), (35, 10), (29, 16)]; // as close to it as one can get
        player.Answer(otherwise ? [0, 2, 1] : [1]);
        // The edges are taken in both directions, so their order must not matter. A scene may stop
        // a walk, hence up to four tries for each edge; once the map has turned into twelve_elms,
        // the remaining edges are passed over without a step.
        foreach (var (x, y) in otherwise ? edges.Reverse() : edges)
            for (int i = 0; i < 4 && Here == "twelve_elms_pale" && PlayedField.Place != new Vector2(x, y); i++) // known edges stop him on the way
                Go(player, x, y);
        Assert.Empty(errors);
        Assert.Equal(("twelve_elms", State.Player, true), (Here, PlayedField.Now, Has(68)));
        Assert.Equal(otherwise, player.Read.Contains("This is left."));
        Assert.Contains("That was Tuesday's.", player.Read);

        player.Answer(otherwise ? 1 : 0);
        Go(player, 22, 6, 0, -1);
        // Answer 0 needs a second walk to the same spot and ends on mayors_green with flag 74;
        // answer 1 sets 72 instead. Either is enough for flag 75 below, and both must return to
        // the shore, where the next walk begins.
        if (!otherwise)
        {
            Go(player, 22, 6, 0, -1);
            Assert.Equal(("mayors_green", State.Player, true), (Here, PlayedField.Now, Has(74)));
            Enter(player, "shore");
        }
        else
        {
            Assert.Equal((true, false), (Has(72), Has(74)));
            Enter(player, "shore");
        }

        Go(player, 128, 99);
        Assert.Equal(("shore", State.Player, true), (Here, PlayedField.Now, Has(75)));

        Go(player, 162, 168);
        player.Answer(otherwise ? [1, 3] : [0, 1]); // who stays is counted from Corvin
        Go(player, 20, 12);
        Assert.Equal(("long_bridge", State.Player, true), (Here, PlayedField.Now, Has(80)));
        // One of the five stays behind: choice 3 leaves out character 4, choice 1 leaves out
        // character 2.
        Assert.Equal((otherwise, otherwise ? "1 2 3 5" : "1 3 4 5"), (Has(78), Crew));
        Assert.Contains("High point.", player.Read);

        player.Answer(5); // Corvin takes over at the lamp
        Go(player, 8, 16, 0, -1);
        // Whoever stayed behind, both runs go on from here with the same four.
        Assert.Equal(("1 2 3 4", true), (Crew, Has(84)));
        Go(player, 49, 13);
        Go(player, 192, 168);
        Assert.Equal("bellhithe", Here);
        Assert.Empty(errors);
    }

    /// <summary>Whatever a scene would have brought, they have all the same.</summary>
    [Fact]
    public void Who_has_seen_the_land_can_leave_its_scenes()
    {
        Array.Fill(Management.PictureBookSaveManager.Instance.ScenarioFlags, true);
        var player = new ScenePlayer(field.Host) { Leaves = true };
        Go(player, north, 0);
        Go(player, 129, 171); // around the town
        Go(player, 131, 130);
        // These points lie farther out from the middle at (29, 10) than those of the played run,
        // 21 instead of 23 on the left, and one walk to each is enough.
        foreach (var (x, y) in new[] { (21, 10), (29, 3), (37, 10), (29, 18) })
            Go(player, x, y);
        Assert.Equal(("twelve_elms", true), (Here, Has(68)));
        Go(player, 22, 6, 0, -1);
        Go(player, 22, 6, 0, -1);
        Assert.Equal(("mayors_green", true), (Here, Has(74)));
        Enter(player, "shore");
        Go(player, 128, 99);
        Go(player, 162, 168);
        Go(player, 20, 12);
        Assert.Equal(("long_bridge", State.Player, true), (Here, PlayedField.Now, Has(80)));
        // Without this the test would also pass if the scenes had simply been played; a lower
        // bound leaves room for more of them.
        Assert.True(player.Left >= 7, $"{player.Left} scenes let him go");
        Assert.Empty(errors);
    }
}

/// <summary>The duel on Long Bridge, for whoever comes from the mountain.</summary>
[Trait("Speed", "Slow")]
public sealed class DuelTests() : PlayedStory(PlayedField.On("shore", 9, Begin))
{
    /// <summary>
    /// Flags up to 75 are left alone, since the walk to the bridge depends on them.
    /// </summary>
    const int firstFlag = 76,
        lastFlag = 165; // corvin_met and what follows

    static void Begin()
    {
        for (int flag = firstFlag; flag <= lastFlag; flag++)
            DataStorage.Instance.Set("ScenarioFlag1", flag, 0);
        Membership.JoinCharacter(4);
        SaveMapManager.Instance.SetEncountEnable(false);
    }

    [Fact]
    public void Whoever_loses_the_duel_gets_over_the_bridge_all_the_same()
    {
        var player = new ScenePlayer(field.Host) { Loses = true };
        Go(player, 162, 168);
        Go(player, 20, 12);
        Assert.Equal(("long_bridge", State.Player, true, false), (Here, PlayedField.Now, Has(80), Has(77)));
        Assert.Contains("It never is.", player.Read);
        // Everybody owned is checked, not only the crew: the lost duel must leave nobody wounded.
        Assert.All(Management.UserDataManager.Instance.OwnedCharacterList, m =>
            Assert.Equal(m.Parameter.ConfirmedMaxHp(), m.Parameter.CurrentHP)
        );
        Assert.Empty(errors);
    }
}
