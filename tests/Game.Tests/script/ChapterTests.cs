/*
 * Plays the first chapter from the title screen to the lighthouse, once leaving the opening by
 * hand, once leaving scenes already seen, and twice in full with different answers. NewJourney
 * starts the game, and the ScenePlayer it returns reads, answers and walks. Answers are handed
 * over before the step that raises their question, so the order of Answer, Go and Enter has to
 * follow the story. Map, party and story flags are compared at each stage, and errors has to be
 * empty at the end.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>The first chapter as players get it: a new journey from the title on, by keys alone.</summary>
[Trait("Speed", "Slow")]
public sealed class ChapterTests() : PlayedStory(PlayedField.AtTitle())
{
    [Fact]
    public void Who_knows_the_first_scene_leaves_it()
    {
        var player = NewJourney();
        player.Step(420);
        field.Host.Tap(Key.X); // shows how
        player.Step(5);
        field.Host.Tap(Key.Space);
        player.Step(60);
        field.Host.Tap(Key.LeftArrow);
        player.Step(20);
        field.Host.Tap(Key.Z);
        player.Step(200);
        player.Watch();
        // A journey played in full has the question about the town as its first words. "Good
        // morning." in that place shows that the opening was left before anything of it was read.
        Assert.Equal(("saltmouth", true, "Good morning."), (Here, Has(21), player.Read[0]));
        Assert.Empty(errors);
    }

    /// <summary>Whatever a scene would have brought, they have all the same.</summary>
    [Fact]
    public void Who_has_seen_the_chapter_can_leave_its_scenes()
    {
        NewJourney();
        // These are the picture book's flags, which tell what has been seen before. The journey
        // itself is still new, so party and map have to come from the scenes as they are left.
        Array.Fill(PictureBookSaveManager.Instance.ScenarioFlags, true);
        var player = new ScenePlayer(field.Host) { Leaves = true };
        player.Watch();
        Assert.Equal(("saltmouth", State.Player), (Here, PlayedField.Now));
        // Four stops along row 30, each with the answer it will ask for; the last one leads into
        // dry_anchor.
        foreach (var (x, answer) in new[] { (19, 1), (21, 0), (24, 0), (25, 2) })
        {
            player.Answer(answer);
            Go(player, x, 30, 0, 1);
        }
        Assert.Equal("dry_anchor", Here);
        foreach (string map in new[] { "saltmouth", "chart_house", "saltmouth", "bell_tower", "saltmouth" })
            Enter(player, map);
        var data = UserDataManager.Instance;
        Assert.Equal("1 3", Party);
        Assert.Contains(Rows.Content.blank_chart, data.NormalOwnedItemList.Concat(data.ImportantOwendItemList).Select(i => i.ContentId));
        Go(player, 15, 30, 0, 1);
        Assert.Equal(("lamp_ness_dusk", State.Player), (Here, PlayedField.Now));
        ComeBack(); // nobody says again what was said on arrival
        Go(player, 7, 13);
        Go(player, 12, 10);
        Assert.Equal(("lamp_ness_walk", "1 3 2"), (Here, Party));
        ComeBack();
        Go(player, 6, 10);
        Go(player, 12, 11);
        Assert.Equal(("lamp_ness", "1 3 2 4"), (Here, Party));
        // Without this count the test would also pass if the scenes had been played to their end
        // instead of left.
        Assert.True(player.Left >= 8, $"{player.Left} scenes let him go");
        Assert.Empty(errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_first_chapter_can_be_played_from_end_to_end(bool otherwise)
    {
        // Three names; four baskets; the ink; what is drawn; the bells; the board; who says it; the lighthouse; the stamp.
        var player = otherwise ? NewJourney(1, 1, 0, 2) : NewJourney(0, 1, 2);
        player.IsInAHurry = otherwise;
        player.Step(300);
        // The window loses the focus for 200 steps during the opening. The first sentence must
        // still be the first one read afterwards.
        field.Host.Focus(false);
        player.Step(200);
        field.Host.Focus(true);
        player.Watch();
        Assert.Equal(("saltmouth", State.Player, "1"), (Here, PlayedField.Now, Party));
        Assert.Equal("There was a town behind that light.\nWhat was it called?", player.Read[0]);
        Assert.Equal(otherwise ? 1 : 2, Value(7));

        if (otherwise)
        {
            player.Answer(0);
            // The same cell is the first stop of the loop below, where answer 1 is given. Value 8
            // is still 0 here, so the refusal has settled nothing.
            Go(player, 19, 30, 0, 1);
            Assert.Equal(0, Value(8));
        } // he is not from there, and can be asked again
        foreach (var (x, answer) in new[] { (19, 1), (21, 0), (24, 0), (25, 2) })
        {
            // The stop at 25 asks two things in a row, first the basket and then the ink, so both
            // answers must be waiting before he walks there.
            if (x == 25)
                player.Answer(answer, otherwise ? 1 : 0);
            else
                player.Answer(answer);
            Go(player, x, 30, 0, 1);
        }
        // Ink answer 0 sets flag 28, and answer 1 leaves it unset.
        Assert.Equal(("dry_anchor", !otherwise), (Here, Has(28)));

        Enter(player, "saltmouth");
        // What is drawn is asked on arrival in the chart_house, so the answer has to be ready
        // before Enter. Answer 1 sets flag 30.
        player.Answer(otherwise ? 1 : 0);
        Enter(player, "chart_house");
        Assert.Equal(otherwise, Has(30));

        Enter(player, "saltmouth");
        player.Answer(otherwise ? 1 : 0);
        Enter(player, "bell_tower");
        Assert.Equal("1 3", Party);
        Assert.Equal(otherwise, player.Read.Contains("The cat. In early drafts."));

        Enter(player, "saltmouth");
        Assert.DoesNotContain(TourTests.All<FieldEntity>(), e => e.Node is { Name: "board_near", Active: true }); // comes with its scene
        PlayedField.Map.ChangePlayableCharacter(1); // Odile walks in front, but in scenes it is Ilse
        // Three questions follow from one step: the board, who says it, and the lighthouse. The
        // answers 1, 2, 1 end with 3 in value 9, and 0, 0, 0 with 1.
        player.Answer(otherwise ? 1 : 0, otherwise ? 2 : 0, otherwise ? 1 : 0);
        Go(player, 15, 30, 0, 1);
        Assert.Equal(("lamp_ness_dusk", State.Player), (Here, PlayedField.Now));
        Go(player, 7, 13); // what has borrowed a lamp
        Go(player, 12, 10);
        Assert.Equal(("lamp_ness_walk", State.Player, "1 3 2"), (Here, PlayedField.Now, Party));
        Go(player, 6, 10); // breakfast
        Go(player, 12, 11);
        Assert.Contains(
            otherwise ? "I had it. It was the first one I pointed at." : "I had it. It was the second one that went.",
            player.Read
        );
        Assert.Equal(otherwise, player.Read.Contains("It has been up all night, and you bring a ruler."));
        Assert.Equal(("lamp_ness", "1 3 2 4", otherwise ? 3 : 1), (Here, Party, Value(9)));

        // ChangePlayableCharacter(1) had put Odile in front before these scenes; 0 shows that the
        // lead has gone back to the first one since.
        Assert.Equal(0, SaveMapManager.Instance.SaveData.PlayableCharacterCorpsId);

        Enter(player, "saltmouth");
        // The last answer is for the stamp, asked in the post_office.
        player.Answer(otherwise ? 1 : 0);
        Enter(player, "post_office");
        Enter(player, "saltmouth");
        Enter(player, "shore");
        Assert.Equal((State.Player, true), (PlayedField.Now, Has(38)));
        Assert.Empty(errors);
    }
}
