/*
 * Plays scenes that lead into fights, to see that they can be left once seen and that a defeat
 * leads back to the field. The first test loses a fight and meets its scene again, the second
 * leaves the scenes that StoryScripts finds before fights, and the third loses and walks into the
 * fight once more. A test makes a PlayedField of its own and sets the story flags before it
 * changes the map, since the scenes depend on them. A fight counts as reached when the field is in
 * Battle and the controller in Play, for the scene before it may still run in either state alone.
 */
using System.Fade;
using Engine;
using Game.Tests.Battle;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Interpreter.Instructions;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;
using Vorn.Systems.Indicator;
using Vorn.UI.KeyInput;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>A defeat by the lighthouse costs no scene that was seen already.</summary>
[Trait("Speed", "Slow")]
public sealed class OnceMoreTests
{
    static readonly int[] laterFlags = [35, 36, 37, 38, 41]; // tamsin_joined and what follows, page_kept
    const int morning = 12;

    [Fact]
    public void The_scene_before_a_lost_fight_can_be_left_the_next_time()
    {
        const int odileJoined = 32,
            towerTold = 44;
        using var field = new PlayedField();
        // Only this mark is cleared by hand. That it is set by the second call is the work of the
        // game during the first one.
        PictureBookSaveManager.Instance.ScenarioFlags[towerTold] = false;
        Assert.False(IsOfferedBeforeTheFight());
        PlayedBattle.Fell(PlayedBattle.Players);
        int quiet = 0;
        // Counts the checks in a row in which the player has the control and the scenes are ready;
        // any other check puts it back to 0. It takes 121 in a row, so a short pause between two
        // scenes does not end the wait.
        ReadUntil(() =>
            (quiet = PlayedField.Now == State.Player && Scenes.Any<MainGame>() is { SubScenesReady: true } ? quiet + 1 : 0) > 120
        );
        Assert.True(IsOfferedBeforeTheFight());

        bool IsOfferedBeforeTheFight()
        {
            // The flags of the story go back to 0 on both calls, so that the scene plays again.
            // The picture book is left alone, and with it the memory of having seen it.
            foreach (int flag in new[] { odileJoined, towerTold })
                DataStorage.Instance.Set("ScenarioFlag1", flag, 0);
            var tower = new LoadData();
            tower.NextMapData(MasterManager.GetList<Data.Master.Map>().First(m => m.MapName == "bell_tower").Id, 1, ViewType.Normal);
            Interpreter.Instructions.Field.Events.EventGotoMap(tower, false, false);
            bool isOffered = false;
            ReadUntil(() =>
            {
                // The icon may be gone again when the fight begins, so one sight of it on the way
                // is kept.
                isOffered |= SystemIndicator.Instance!.Node.Below<OpEdSkipIcon>() != null;
                return PlayedField.Now == State.Battle && PlayedBattle.Controller.State == BattleController.BattleState.Play;
            });
            return isOffered;
        }

        void ReadUntil(Func<bool> isThere)
        {
            int frames = 0;
            field.Host.Until(
                () =>
                {
                    // Until moves the game on, so the key is worked from inside its check. The
                    // first test sees the count before it grows, the second after: pressed at
                    // check 0, released at check 4, pressed again at 20.
                    if (frames++ % 20 == 0)
                        Input.Put(InputEvent.Press(Key.Z));
                    else if (frames % 20 == 5)
                        Input.Put(InputEvent.Release(Key.Z));
                    return isThere();
                },
                120
            );
        }
    }

    public static TheoryData<string, int, int, int[]> ScenesBeforeFights
    {
        get
        {
            var all = new TheoryData<string, int, int, int[]>();
            // The cases come from the scripts in the asset folders, so those must be there when
            // the tests are listed.
            var scripts = new StoryScripts(Path.Combine(Assets.Folder, "maps"), Path.Combine(Assets.Folder, "story/map_script"));
            foreach (var (scene, map, told, later) in scripts.BeforeFights())
                all.Add(Path.GetFileName(scene), map, told, later);
            return all;
        }
    }

    [Theory]
    [MemberData(nameof(ScenesBeforeFights))]
    public void Who_leaves_a_scene_before_a_fight_is_in_the_fight(string scene, int map, int told, int[] later)
    {
        using var field = new PlayedField();
        // Neither the scene nor what follows it may count as done, or the map would have no reason
        // to play it.
        foreach (int flag in later.Append(told))
            DataStorage.Instance.Set("ScenarioFlag1", flag, 0);
        DataStorage.Instance.Set("ScenarioFlag1", Rows.Flags.mouth_seen, 1); // another scene would come first
        PictureBookSaveManager.Instance.ScenarioFlags[told] = true;
        var place = new LoadData();
        place.NextMapData(map, 1, ViewType.Normal);
        Interpreter.Instructions.Field.Events.EventGotoMap(place, false, false);
        field.Host.Step(150);
        // A machine at work is left alone, or the scene would run a second time over itself.
        if (Integrator.Instance is { working: false }) // the map has not begun it
            Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.CreateActionScript().RunScript(scene, true, true);

        ScenePlayer? player = null;
        HashSet<int> others = [];
        player = new(field.Host)
        {
            Leaves = true,
            Seen = () =>
            {
                // Replaced at each look until the scene is left, and only while the picture is
                // visible, so it ends as the figures that stood there last before the leaving.
                if (player!.Left == 0 && FadeManager.Instance!.IsStateFadeIn())
                    others = Others();
            },
        };
        player.Watch(until: () => PlayedField.Now == State.Battle && PlayedBattle.Controller.State == BattleController.BattleState.Play);
        Assert.Equal(1, player.Left);
        // The figures from before must still be there; further ones may have come.
        Assert.Subset(Others(), others); // they are needed when it is won

        static HashSet<int> Others() => [.. TourTests.All<FieldSpriteEntity>().Select(e => e.Property?.EntityId ?? 0)];
    }

    [Fact]
    public void Whoever_loses_stands_before_the_lighthouse_again_and_may_go_up_to_it()
    {
        using var field = new PlayedField();
        foreach (int flag in laterFlags)
            DataStorage.Instance.Set("ScenarioFlag1", flag, 0);
        Membership.SecededCharacter(4, true);
        var walk = new LoadData();
        walk.NextMapData(morning, 2, ViewType.Normal);
        Interpreter.Instructions.Field.Events.EventGotoMap(walk, false, false);
        field.Host.Step(120);
        new ScenePlayer(field.Host).Watch(20); // where to go next
        TourTests.Travel(field, new(12, 11), PlayedField.Player.Node.Layer);
        ReadOn(120);

        PlayedBattle.Fell(PlayedBattle.Players);
        field.Host.Until(() => PlayedBattle.Controller.State != BattleController.BattleState.Play, 10);
        // Runs at least 60 rounds even if the state is Player at once, then goes on until it is;
        // round 1200 fails the test.
        for (int i = 0; i < 60 || PlayedField.Now != State.Player; i++)
        {
            Assert.True(i < 1200);
            // The key is kept from the field once the player stands there, where it would speak to
            // or examine something.
            if (i % 20 == 0 && PlayedField.Now != State.Player)
                field.Host.Tap(Key.Z); // once more
            field.Host.Step();
        }
        field.Walk(1, 0);
        ReadOn(20);
        // ReadOn has just returned inside the second fight, so this is the health with which it
        // begins, not what the defeat left.
        Assert.All(PlayedBattle.Players, p => Assert.Equal(Skirmish.Of(p).ConfirmedMaxHp(), Skirmish.Of(p).CurrentHP));

        void ReadOn(float seconds)
        {
            // Running out of rounds only ends the loop; the check below it then makes the test
            // fail. 120 seconds are 7200 rounds, with a key at every twentieth.
            for (
                int i = 0;
                i < seconds * 60
                    && !(PlayedField.Now == State.Battle && PlayedBattle.Controller.State == BattleController.BattleState.Play);
                i++
            )
            {
                if (i % 20 == 0)
                    field.Host.Tap(Key.Z);
                field.Host.Step();
            }
            Assert.Equal((State.Battle, BattleController.BattleState.Play), (PlayedField.Now, PlayedBattle.Controller.State));
        }
    }
}
