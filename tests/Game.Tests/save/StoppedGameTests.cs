/*
 * Runs the game until some awkward moment, ends it there, and looks at what the automatic slot
 * kept. Several tests do this with two fields in turn: the first is disposed after Window.Stop or
 * Window.Quit, and the second starts at the title on the same folder, so only files pass between
 * them. The others call LeaveScene and read the slots again within one field. They then check
 * coins, flags, position or scene in the kept game, or play on from it and compare what follows.
 */
using Engine;
using Game.Tests.Battle;
using Game.Tests.Data;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;
using Vorn.Systems;
using Vorn.UI.KeyInput;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>The system ends the program in the middle of a walk.</summary>
[Trait("Speed", "Slow")]
public sealed class StoppedGameTests : IDisposable
{
    /// <summary>
    /// The same path goes into the static PlayedField.Folder, and as a field initializer this
    /// happens before a test builds its first PlayedField. Dispose clears it again for the tests of
    /// other classes.
    /// </summary>
    readonly string folder = PlayedField.Folder = Directory.CreateTempSubdirectory("stopped").FullName;

    public void Dispose()
    {
        PlayedField.Folder = null;
        Directory.Delete(folder, true);
    }

    [Theory]
    [InlineData("on a walk", true, true)]
    [InlineData("on a walk", false, false)] // whoever leaves by himself was asked
    [InlineData("on the way into a fight", true, true)]
    [InlineData("in a fight", true, true)]
    [InlineData("after a fight", false, true)] // as if the power had gone
    public async Task What_was_won_since_the_last_save_is_kept_beside_the_players_own_bookmark(string place, bool isStopped, bool isKept)
    {
        const int bookmarked = 12345;
        int won;
        // The block ends the first field before the second one opens the same folder.
        using (var field = new PlayedField("@....", []))
        {
            var user = UserDataManager.Instance;
            user.OwendGil = bookmarked;
            await SaveSlotManager.Instance.Save(SaveSlotManager.SuspendedSlotId);
            // This amount exists only in memory, while the suspended slot holds 12345. Finding the
            // larger one on the disk later proves that a save was made after the bookmark.
            user.OwendGil = 98765;
            if (place == "after a fight")
                field.Fight();
            else if (place == "in a fight")
                field.MeetSomebody();
            else
                field.Walk(2, 0);
            field.Host.Step(30);
            // No step of the host follows, so the end comes while the fight is still about to
            // begin.
            if (place == "on the way into a fight")
                PlayedField.RunIntoSomebody();
            // Read only now, because a fight may have changed the coins since they were set.
            won = user.OwendGil;
            if (isStopped)
                Window.Stop();
            else
                Window.Quit();
        }
        PlayedField.Folder = folder;
        using var later = PlayedField.AtTitle();
        var slots = SaveSlotManager.Instance;
        Assert.Contains($"{bookmarked}", slots.SuspendedSlot.UserData);
        // After a fight the game is kept even though it ends by Quit, so that save must come from
        // the end of the fight and not from the shutdown. On a walk, Quit adds nothing.
        Assert.Equal(isKept, slots.AutoSlot.UserData.Contains($"{won}"));
        if (isKept) // otherwise both are of one moment
            Assert.Equal(SaveSlotManager.AutoSlotId, slots.GetLatestSaveSlotData(false, false)!.Id); // what the title offers
    }

    [Fact]
    public void Whoever_is_torn_out_of_a_scene_stands_one_step_before_it_with_all_that_he_had()
    {
        const int flag = 300;
        // The long wait holds the scene open, so the stop falls after the flag and the item were
        // given but before the scene is over.
        PlayedField.Play = ScriptText.Script($"SetFlag {flag} ScenarioFlag1; GetItem 3 5; Wait 100.0; Exit");
        using (
            var field = new PlayedField("@..../.....", ["2,1 Event action_id=1 script_id=901"], () =>
                Tables.Fill<Script>("ID=901 script_name=scene")
            )
        )
        {
            field.Walk(0, 1);
            // The coins are set after the first walk and before the step that starts the scene, so
            // the kept game has to be as recent as that step.
            UserDataManager.Instance.OwendGil = 98765;
            field.Walk(2, 0);
            field.Host.Step(30);
            Assert.True(StoryFlag.IsSet(flag));
            Window.Stop();
        }
        PlayedField.Folder = folder;
        using var later = PlayedField.AtTitle();
        var kept = SaveSlotManager.Instance.AutoSlot;
        Assert.Contains("98765", kept.UserData);
        // Loads the kept flags over the running ones. The flag was set when the game stopped, but
        // the scene will play again from its start, so here it must be unset.
        DataStorage.Instance.Deserialize(kept.DataStorage);
        Assert.False(StoryFlag.IsSet(flag));
        SaveMapManager.Instance.FromJson(kept.MapData);
        // The walk went from (0, 1) towards the event on (2, 1), so one step before it is (1, 1).
        // On the event's own cell the player might miss the scene.
        Assert.Equal((1, 1), (SaveMapManager.Instance.PlayerEntity.Position.X, SaveMapManager.Instance.PlayerEntity.Position.Y));
    }

    /// <summary>Some need others of the map, some the music that had played.</summary>
    [Theory]
    [InlineData("lamp_ness_walk", "before_light", "last_light", Rows.Flags.tamsin_joined, false)]
    [InlineData("margins", "herring", "herring_gone", Rows.Flags.herring_met, false)]
    [InlineData("margins", "herring", "", Rows.Flags.herring_met, true)]
    public async Task A_beaten_boss_stays_beaten_and_what_follows_is_seen_again(
        string map,
        string fight,
        string scene,
        int over,
        bool isResultOpen
    )
    {
        using var field = new PlayedField();
        // Cleared first, so that only the fight can have set it by the time it is compared.
        DataStorage.Instance.Set("ScenarioFlag1", over, 0);
        var place = new LoadData();
        place.NextMapData(MasterManager.GetList<Data.Master.Map>().First(m => m.MapName == map).Id, 1, ViewType.Normal);
        Interpreter.Instructions.Field.Events.EventGotoMap(place, false, false);
        field.Host.Step(150);
        Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.CreateActionScript().RunScript(fight, true, true);
        // Stops either on the page of results or once the named scene after the fight is running,
        // depending on the row.
        new ScenePlayer(field.Host).Watch(until: () =>
            isResultOpen
                ? PlayedBattle.Controller is { State: BattleController.BattleState.WinResult }
                : Integrator.Instance is { working: true } now && now.scriptName == scene
        );
        SaveSlotManager.Instance.LeaveScene(); // as the system's end does
        await SaveSlotManager.Instance.CreateSlotListTask(); // from the disk
        var kept = SaveSlotManager.Instance.AutoSlot;
        // Plays the rest without interruption as the measure, then goes back to the title,
        // continues from the kept game and plays it again. The kept page is taken before this,
        // since playing on can bring further saves.
        var seen = Watch();
        field.ToTitleAgain();
        Assert.True(await Scenes.Any<TitleWindowController>()!.GoOnWith(kept));
        field.Host.Until(() => Scenes.Any<MainGame>() is { SubScenesReady: true }, 20);
        Assert.Equal(seen, Watch());

        (string Read, int Map, bool IsOver, bool HasMusic) Watch()
        {
            // A new player starts with nothing read, so both runs gather the same stretch. The
            // lines are joined in order, and a line that is missing, doubled or moved makes the
            // two differ.
            var player = new ScenePlayer(field.Host);
            player.Watch();
            return (
                string.Join('|', player.Read),
                UserDataManager.Instance.CurrentMapId,
                StoryFlag.IsSet(over),
                AudioManager.Instance!.IsPlaying(BgmChannel.Primary)
            );
        }
    }

    /// <summary>Somebody whom one meets in a town counts as met once the fight is over: who stops within it, or loses, has it before him.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Who_is_met_in_a_town_waits_until_his_fight_is_over(bool isWon)
    {
        using var field = MeetThePaw();
        Assert.False(StoryFlag.IsSet(Rows.Flags.paw_met));
        if (isWon)
            field.Win();
        else
            await SaveSlotManager.Instance.GoOnFromLatest();
        field.Until(State.Player, 15);
        field.Host.Step(30);
        Assert.Equal(isWon, StoryFlag.IsSet(Rows.Flags.paw_met));
        // The saved game has to agree with the running one, or a restart would bring the fight
        // back or skip it.
        Assert.Equal(isWon, IsPawMet(SaveSlotManager.Instance.AutoSlot));
    }

    [Fact]
    public void Whoever_is_shut_down_on_the_page_of_results_has_won_even_if_no_scene_follows()
    {
        int won;
        using (var field = MeetThePaw())
        {
            PlayedBattle.Fell(PlayedBattle.Enemies);
            field.Host.Until(static () => PlayedBattle.Controller is { State: BattleController.BattleState.WinResult }, 20);
            // Read on the page of results, so the coins include what the fight has brought by
            // then.
            won = UserDataManager.Instance.OwendGil;
            Window.Stop();
        }
        PlayedField.Folder = folder;
        using var later = PlayedField.AtTitle();
        var kept = SaveSlotManager.Instance.AutoSlot;
        Assert.Contains($"{won}", kept.UserData);
        Assert.True(IsPawMet(kept));
        // No scene waits to be played, so the file bears WithoutScene. A game stopped within a
        // scene bears Latest, as the next test shows.
        Assert.Equal(SavedGame.WithoutScene, ((SavedGame)kept).Version);
    }

    [Fact]
    public async Task Whoever_was_beaten_on_the_way_is_not_there_again_when_the_scene_after_a_later_fight_begins_anew()
    {
        const string bells = "from_register_seen_until_bells_caught",
            atTheLamp = "from_stays_bram";
        using var field = MeetThePaw();
        field.Win();
        // These groups are put on the map after the first fight is won. The kept scene has to
        // bring them back, but not the group until_paw_met, which that victory has ended.
        PlayedField.Map.SetEventEntityGroup(bells);
        StoryFlag.Set(Rows.Flags.stays_bram, true);
        PlayedField.Map.SetEventEntityGroup(atTheLamp);
        Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.CreateActionScript().RunScript("ringing", true, true);
        new ScenePlayer(field.Host).Watch(until: static () => Integrator.Instance is { working: true, scriptName: "caught" });
        SaveSlotManager.Instance.LeaveScene();
        await SaveSlotManager.Instance.CreateSlotListTask();
        var kept = (SavedGame)SaveSlotManager.Instance.AutoSlot;
        Assert.Equal(("caught", SavedGame.Latest), (kept.Scene, kept.Version)); // an older program would lose the scene
        Assert.Contains(bells, kept.SceneGroups); // they are in it
        Assert.Contains(atTheLamp, kept.SceneGroups); // he comes from there, and goes back
        Assert.DoesNotContain("until_paw_met", kept.SceneGroups);
    }

    /// <summary>
    /// Builds a field in which the fight is already in its Play state; the caller has to dispose
    /// it. Encounters are off, so the step meets nobody else, and the flag is unset, so the meeting
    /// can happen. The automatic save comes before the step from (23, 28) to the cell above, which
    /// gives a defeat a game to return to.
    /// </summary>
    static PlayedField MeetThePaw()
    {
        var field = PlayedField.On("bellhithe", 1, static () =>
        {
            SaveMapManager.Instance.SetEncountEnable(false);
            StoryFlag.Set(Rows.Flags.paw_met, false);
        });
        PlayedField.Player.Init(
            PlayedField.Map.ConvertCellPositionToWorldPosition(new(23, 28, 1)),
            Layer.GroundLayer,
            MapConstants.DirectionBitDown
        );
        field.Host.Step(20);
        SaveSlotManager.Instance.SaveAutomatically().Wait();
        field.Walk(0, -1);
        field.Until(State.Battle, 15);
        field.Host.Until(static () => PlayedBattle.Controller is { State: BattleController.BattleState.Play }, 10);
        return field;
    }

    /// <summary>
    /// Uses a storage of its own, so looking into a saved game does not touch the flags of the
    /// running one.
    /// </summary>
    static bool IsPawMet(SaveSlotData game)
    {
        var saved = new DataStorage();
        saved.Deserialize(game.DataStorage);
        return saved.Get(DataStorage.Category.kScenarioFlag1, Rows.Flags.paw_met) != 0;
    }
}
