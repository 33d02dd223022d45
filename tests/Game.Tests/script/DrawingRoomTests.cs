/*
 * Plays the way from the shore through margins, rubbed_floor and wet_page to the index, where a
 * name fades while a clock runs. Go, Walk and Slide move the player over floor and ink, To jumps
 * straight to a map, and Run crosses the line that starts the clock. The tests compare flags,
 * position and the global timer, with scenes played, scenes left, and the time run out. Each test
 * starts on the shore with the flags from 145 to 165 set to 0.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;
using Vorn.Systems;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>From the tear in the paper to the bell in the Index, and what happens to those who fall, slide and come too late.</summary>
[Trait("Speed", "Slow")]
public sealed class DrawingRoomTests() : PlayedStory(PlayedField.On("shore", 4, () => LowGuildTests.Begin(145)))
{
    /// <summary>
    /// Numbers of story flags, as Has takes them. nameFading is set while the clock runs, nameLost
    /// once it has run out, and letterLeft when the bell is reached in time.
    /// </summary>
    const int ourComma = 150,
        nameFading = 152,
        nameLost = 153,
        letterLeft = 165;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_drawing_room_can_be_played_as_far_as_the_bell(bool ours)
    {
        var player = new ScenePlayer(field.Host);
        Enter(player, "margins");
        Go(player, 21, 32);
        field.Walk(4, 0); // into the wall below the pencil
        // He starts at 21 and takes four steps, so 25 means that he went the full way and was not
        // led off.
        Assert.Equal(new Vector2(25, 32), PlayedField.Place);
        Enter(player, "rubbed_floor");

        Go(player, 19, 33);
        field.Walk(0, -1);
        player.Watch();
        Assert.Equal("waste_paper", Here);
        Enter(player, "rubbed_floor");
        Walk(player, (7, 26), (13, 26), (13, 18), (26, 18), (26, 16), (8, 16), (8, 11)); // between the thin places
        Enter(player, "wet_page");

        // Start cell, key and the cell where the ink lets go. The key gives only the first
        // direction: from (23, 29) to the right he ends at (30, 25), four rows higher.
        Slide(player, 23, 29, Key.RightArrow, (30, 25));
        Slide(player, 28, 23, Key.LeftArrow, (22, 19));
        Slide(player, 17, 18, Key.LeftArrow, (9, 20));
        Slide(player, 7, 20, Key.UpArrow, (7, 13));
        Slide(player, 11, 11, Key.RightArrow, (16, 11));
        player.Answer(ours ? 0 : 1);
        Go(player, 19, 10);
        field.Walk(0, -1);
        player.Watch();
        Assert.Equal(ours, Has(ourComma));
        Enter(player, "index");

        Run(player);
        // The clock is running from here on, so the stops up to the bell must be made within its
        // three minutes.
        Assert.True(Has(nameFading));
        Go(player, 38, 45);
        Go(player, 26, 39);
        Go(player, 6, 33);
        Go(player, 12, 27);
        Go(player, 23, 24, 1, 0);
        Go(player, 38, 21);
        Slide(player, 34, 18, Key.LeftArrow, (11, 18));
        Go(player, 33, 12, 0, -1);
        // Reaching the bell has to clear both the flag and the timer; a timer left behind would go
        // on into fair_copy.
        Assert.Equal((true, false, null), (Has(letterLeft), Has(nameFading), TimerInstanceManager.Instance.GrobalTimer));
        Enter(player, "fair_copy");
        Assert.Empty(errors);
    }

    void Walk(ScenePlayer player, params (int X, int Y)[] corners)
    {
        // Checked after each corner, because a fall puts him somewhere else and the corner that
        // fails then tells on which stretch it happened.
        foreach (var (x, y) in corners)
        {
            Go(player, x, y);
            Assert.Equal(new Vector2(x, y), PlayedField.Place);
        }
    }

    /// <summary>Onto the ink, and where it ends.</summary>
    void Slide(ScenePlayer player, int x, int y, Key way, (int X, int Y) end)
    {
        Go(player, x, y);
        field.Host.Hold(way, 12);
        // Waits for the cell and for standstill together, since he could still be sliding while in
        // that cell.
        field.Host.Until(() => PlayedField.Place == new Vector2(end.X, end.Y) && !PlayedField.Player.IsMoving, 20);
        player.Watch();
    }

    /// <summary>Who has seen the scenes already, and leaves them, is where they would have led him.</summary>
    [Fact]
    public void Scenes_that_are_left_lead_to_the_same_place()
    {
        var player = new ScenePlayer(field.Host) { Leaves = true };
        // Marks just the scenes of this stretch as seen, 145 to 165.
        for (int flag = 145; flag <= letterLeft; flag++)
            PictureBookSaveManager.Instance.ScenarioFlags[flag] = true;
        ToTheIndex(player);
        Run(player);
        foreach (var (x, y) in new[] { (38, 45), (26, 39), (6, 33), (12, 27) })
            Go(player, x, y);
        Go(player, 23, 24, 1, 0);
        Go(player, 38, 21);
        Slide(player, 34, 18, Key.LeftArrow, (11, 18));
        Go(player, 33, 12, 0, -1);
        Assert.Equal((true, false, null), (Has(letterLeft), Has(nameFading), TimerInstanceManager.Instance.GrobalTimer));
        Assert.True(player.Left > 0);
        Enter(player, "fair_copy");
        Assert.Empty(errors);
    }

    /// <summary>Who has stood up for it before the fight need not hear how it thanks him.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void The_comma_comes_along_even_if_the_scene_is_left(int answer, bool comes)
    {
        PictureBookSaveManager.Instance.ScenarioFlags[Rows.Flags.pencil_broken] = true; // the other scenes are new to him
        StoryFlag.Set(Rows.Flags.skater_met, true);
        var player = new ScenePlayer(field.Host, answer) { Leaves = true };
        To(player, "wet_page", 2);
        Go(player, 19, 8);
        field.Walk(0, 1);
        player.Watch();
        // One scene is left, the one marked as seen above; the rest are played. Answer 0 brings
        // the comma along although its thanks are cut off, and answer 1 does not.
        Assert.Equal((1, true, comes), (player.Left, Has(Rows.Flags.pencil_broken), Has(Rows.Flags.comma_came)));
        Assert.Empty(errors);
    }

    /// <summary>Three minutes are not enough for somebody who stands still. He may try again, and has more time.</summary>
    [Fact]
    public async Task Whoever_comes_too_late_is_remembered_and_tries_again()
    {
        var player = new ScenePlayer(field.Host);
        ToTheIndex(player);
        Run(player);
        // 60 steps make a second, so 90 of the 180 seconds are gone and five letters remain.
        field.Host.Step(60 * 90);
        Assert.Equal((true, 5), (Has(nameFading), LettersOnTheWall));
        int music = AudioManager.Instance!.GetPlayingBgmId(BgmChannel.Primary);
        // Saves and loads halfway through: the music and the letters must be the same as before.
        await SaveSlotManager.Instance.SaveAutomatically();
        await SaveSlotManager.Instance.GotoLoadSaveData(SaveSlotManager.Instance.GetLatestSaveSlotData(false, false));
        // The map change is awaited first, because the state could still be Player just after the
        // call and the next wait would end too early.
        field.Until(State.ChangeMap);
        field.Until(State.Player, 10);
        field.Host.Step(2);
        Assert.Equal((music, 5), (AudioManager.Instance.GetPlayingBgmId(BgmChannel.Primary), LettersOnTheWall));
        // 90 and 80 seconds make 170, with one letter left; the 11 that follow make 181 and pass
        // the limit.
        field.Host.Step(60 * 80);
        Assert.Equal(1, LettersOnTheWall);
        field.Host.Step(60 * 11);
        player.Watch();
        Assert.Equal(("index", false, true, 9), (Here, Has(nameFading), Has(nameLost), LettersOnTheWall));
        Run(player);
        // The first try had 180 seconds, the second has 240.
        Assert.Equal(240, TimerInstanceManager.Instance.GrobalTimer!.Timer.RequiredSeconcds);
        field.Walk(0, 2);
        player.Watch();
        Assert.Equal((false, null), (Has(nameFading), TimerInstanceManager.Instance.GrobalTimer)); // who turns back has time again
        Assert.Empty(errors);
    }

    /// <summary>
    /// Reads the count from the last character of the animation key: "L5" gives 5. A key that does
    /// not begin with L, or none at all, counts as the full nine.
    /// </summary>
    static int LettersOnTheWall =>
        TourTests.All<FieldSpriteEntity>().First(e => e.Property?.Name == "tonight_above").GetCurrentAnimKey() is ['L', .., var left]
            ? left - '0'
            : 9;

    void ToTheIndex(ScenePlayer player) => To(player, "index", 1);

    /// <summary>
    /// Goes to the map by the game's own map change, without the way there, and then plays whatever
    /// scene waits on arrival.
    /// </summary>
    void To(ScenePlayer player, string map, int entry)
    {
        var way = new LoadData();
        way.NextMapData(MasterManager.GetList<Data.Master.Map>().First(m => m.MapName == map).Id, entry, ViewType.Normal);
        Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.EventGotoMap(way, true, true);
        field.Host.Until(() => Here == map, 10);
        player.Watch();
    }

    void Run(ScenePlayer player)
    {
        // From row 54 three steps up lead to row 51, over the line where the clock starts. Two
        // steps down again stop it.
        Go(player, 22, 54);
        field.Walk(0, -3);
        player.Watch();
    }
}
