/*
 * Each test lays out a small map as text through PlayedField, steps the running game and compares
 * the cells or states that people reach. Find, CellOf, Place, Player and Plan come from the static
 * import; the first four read the game that is running, so they work only while a PlayedField is
 * alive. Plan goes into the map's package when a field is constructed, so it has to be set before
 * that. Where a route or companion is set up directly, GoOn must follow, because Walk moves only
 * in the player state.
 */
using System.Numerics;
using Engine;
using Game.Tests.Data;
using Misc;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Map;
using Vorn.Scene;
using static Vorn.Tests.PlayedField;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>People who walk by themselves.</summary>
[Trait("Speed", "Slow")]
public sealed class PeopleTests
{
    /// <summary>
    /// The cell is missing here and is put before it by each user. The link to object 5 needs a
    /// MoveArea with that object_id on the same map, and 50 is the id that Find looks for.
    /// </summary>
    const string Strolls = "NPC action_id=2 move_type=2 link_object_id=5 move_interval_id=3 direction=4 entity_id=50";

    /// Aside if there is room, else back, else the two change places.
    [Theory]
    [InlineData(".../@../...", "1,0|1,2", "0,1|1,1")]
    [InlineData("###/@../###", "2,1", "1,1")]
    [InlineData("####/@.##/####", "0,1", "1,1")]
    public void Who_is_pushed_for_a_while_makes_room(string walls, string person, string player)
    {
        // The player begins at 0,1, directly left of the person at 1,1. In the third map the walls
        // leave just these two cells, so the person must end at 0,1 and the player at 1,1.
        using var field = new PlayedField(walls, $"1,1 {Strolls}", "0,0 MoveArea object_id=5 cells=4 rows=3");
        var other = Find<FieldNonPlayer>(50);
        // Short pushes must not add up: three times 18 frames is more than the 27 that suffice
        // below, but the key is released in between.
        for (int i = 0; i < 3; i++)
        {
            field.Host.Hold(Key.RightArrow, 18); // each time less than it takes
            field.Host.Step(3);
        }
        Assert.Equal((new(0, 1), new(1, 1)), (Place, CellOf(other)));
        // One unbroken push long enough to count; the frames after it let both finish their steps
        // before their cells are read.
        field.Host.Hold(Key.RightArrow, 27);
        field.Host.Step(30);
        Assert.Contains($"{CellOf(other).X},{CellOf(other).Y}", person.Split('|'));
        Assert.Contains($"{Place.X},{Place.Y}", player.Split('|'));
    }

    /// <summary>Also those who act for the party in scenes.</summary>
    [Fact]
    public void Who_has_sunk_with_the_ground_comes_up_to_where_he_stood()
    {
        const int sag = -2;
        using var field = new PlayedField("@....", []);
        var people = TourTests.All<FieldCharaEntity>();
        Assert.Contains(people, static p => p.Node.Name == "ResidentPartyEntity");
        foreach (var person in people)
        {
            // Taken before the ground sinks, so that a rest left over from going down and up again
            // shows as a difference.
            var place = person.OffsetObject!.Place;
            person.ChangeOffset(0, sag, 0, sag, 0);
            person.ChangeOffset(0, 0, 0, 0, 0);
            Assert.Equal(place, person.OffsetObject.Place);
        }
    }

    [Fact]
    public void Who_strolls_stays_in_his_part_of_the_map()
    {
        // The area begins at 2,1 and is 4 by 2 cells, hence x 2 to 5 and y 1 to 2. Free ground
        // lies around it, so only the area itself can hold the person back, not a wall.
        using var field = new PlayedField(
            "@......./......../......../........",
            $"3,1 {Strolls.Replace("interval_id=3", "interval_id=0 move_step=3")}",
            "2,1 MoveArea object_id=5 cells=4 rows=2"
        );
        var person = Find<FieldNonPlayer>(50);
        var seen = new HashSet<Vector2>();
        for (int i = 0; i < 1800; i++)
        {
            field.Host.Step();
            // The destination is checked, not the place, so a step out of the area is noticed as
            // soon as it begins.
            var cell = CellOf(person.DestPosition);
            Assert.True(cell is { X: >= 2 and <= 5, Y: >= 1 and <= 2 }, $"{cell} after {i} frames");
            seen.Add(cell);
        }
        // 4 times 2 cells: as each cell seen was inside the area, eight different ones mean that
        // the whole of it was visited.
        Assert.Equal(8, seen.Count);
    }

    [Theory]
    [InlineData("line=0,0;2,0", 1, "1210")]
    [InlineData("line=0,0;2,0", 9, "1210")]
    [InlineData("ring=0,0;1,0;1,1;0,1", 1, "1230")]
    public void Who_follows_a_line_turns_at_its_end_or_begins_anew(string line, int steps, string order)
    {
        // Corners are counted from the Polyline's own cell: "0,0;2,0" at 1,1 runs from 1,1 to 3,1.
        // With move_step=9 a stretch is longer than the line, and the order must still be the
        // same.
        using var field = new PlayedField(
            "@..../...../.....",
            $"1,1 NPC action_id=2 move_type=3 link_object_id=5 move_interval_id=0 move_step={steps} entity_id=50",
            $"1,1 Polyline object_id=5 {line}"
        );
        var person = Find<FieldNonPlayer>(50);
        // The index of a cell in this list is its digit in the expected order. The middle cell of
        // the line is listed too, although it is no corner.
        Vector2[] places = line.StartsWith("ring") ? [new(1, 1), new(2, 1), new(2, 2), new(1, 2)] : [new(1, 1), new(2, 1), new(3, 1)];
        string went = "";
        var last = CellOf(person);
        for (int i = 0; i < 600 && went.Length < 9; i++)
        {
            field.Host.Step();
            // A cell counts once, when the person has come to rest in it.
            if (person.IsMovingDestPosition || CellOf(person) == last)
                continue;
            // A cell off the line gives -1, and the minus sign makes the comparison below fail.
            went += Array.IndexOf(places, last = CellOf(person));
        }
        // The order is repeated so that nine digits fit: "121012101" is found in "121012101210".
        Assert.Contains(went, order + order + order);
    }

    [Fact]
    public void Two_on_one_line_do_not_stand_face_to_face_for_good()
    {
        const string paces = "NPC action_id=2 move_type=3 link_object_id=5 move_interval_id=0 move_step=1";
        // They begin at 1,2 and 6,2 on one line through the row, so sooner or later they meet.
        using var field = new PlayedField(
            "@......./......../........",
            $"1,2 {paces} entity_id=50",
            $"6,2 {paces} entity_id=51",
            "0,2 Polyline object_id=5 line=0,0;1,0;2,0;3,0;4,0;5,0;6,0;7,0"
        );
        field.Host.Step(900);
        FieldNonPlayer[] both = [Find<FieldNonPlayer>(50), Find<FieldNonPlayer>(51)];
        foreach (var person in both)
        {
            var here = CellOf(person);
            // The cell is read just before the wait, so each of them has to leave the place where
            // he stands now, even if he had moved earlier.
            field.Host.Until(() => CellOf(person) != here, 5);
        }
    }

    /// <summary>Scripts do this, and give the control back.</summary>
    static void GoOn() => Scenes.Any<MainGame>()!.ChangeState(State.Player);

    [Fact]
    public void A_companion_walks_where_the_player_was_and_lets_him_pass()
    {
        // Column 6 is the only way down. That makes the companion's path certain: he has to come
        // around the same corner as the player.
        using var field = new PlayedField("@....../######./.......");
        var entities = Integrator.Instance!.entityAccessor!;
        entities.JoinCompanionEntity(1, 0);
        var companion = (FieldCompanionEntity)entities.GetCompanionEntity()!;
        companion.Show(0);
        GoOn();
        field.Walk(6, 0);
        field.Walk(0, 2);
        field.Walk(-3, 0);
        field.Host.Step(60);
        Assert.Equal((new(3, 2), new(4, 2)), (Place, CellOf(companion)));
        // The companion stands at 4,2, right in the way. Walk has only 15 frames for each cell and
        // making room takes some of them, so just some progress is asked for.
        field.Walk(2, 0);
        Assert.True(Place.X > 3);
        entities.LeaveCompanionEntity();
        // More cells than are left or just as many, so the player ends at the edge of the map
        // wherever the last walk stopped.
        field.Walk(-5, 0);
        Assert.Equal(new(0, 2), Place);
    }

    [Fact]
    public void Somebody_does_one_thing_after_the_other()
    {
        // Set before the field is made, which stores it as plan_7; the 7 given to
        // SetRouteMoveEntityInstruction below means this list.
        Plan = """
            {"instruction_list":[{"instruction_type":1,"cellx":4,"celly":1,"layer":1},{"instruction_type":6,"duration":0.1},{"instruction_type":2,"delay_sec":0.2},{"instruction_type":5},
            {"instruction_type":7,"cellx":4,"celly":1,"layer":1,"duration":0.5,"jump_height":8},{"instruction_type":7,"cellx":2,"celly":1,"layer":1,"duration":0.25}]}
            """;
        using var field = new PlayedField("@..../...../.....", "1,1 NPC action_id=2 entity_id=50");
        var person = Find<FieldNonPlayer>(50);
        Integrator.Instance!.entityAccessor!.SetRouteMoveEntityInstruction(50, 7, false);
        GoOn();
        // The waits follow the order of the list, so a step that is left out or comes too early
        // lets one of them run out of time.
        field.Host.Until(() => CellOf(person) == new Vector2(4, 1) && !person.IsMoving, 2);
        field.Host.Until(() => !person.Node.Active, 1);
        field.Host.Until(() => person.Node.Active, 1);
        float height = 0;
        // The condition also records the greatest height so far. It ends at the first value above
        // 7.5, which rounds to the jump_height of 8.
        field.Host.Until(() => (height = Math.Max(height, person.GetAnimIntermediateOffset().Y)) > 7.5f && !person.CanAction, 1);
        field.Host.Until(() => person.IsMovingDestPosition, 1);
        Assert.Equal((Layer.GroundLayer, 8f), (person.Node.Layer, MathF.Round(height)));
        field.Host.Until(() => CellOf(person) == new Vector2(2, 1) && !person.IsMoving, .3f);
        // Time for anything that might still follow; he must stay where he landed and be free to
        // act again.
        field.Host.Step(30);
        Assert.Equal((new(2, 1), true), (CellOf(person), person.CanAction));
    }

    [Fact]
    public void Whoever_comes_down_from_a_floor_is_seen_before_it()
    {
        Plan = """
            {"instruction_list":[{"instruction_type":7,"cellx":4,"celly":1,"layer":2,"duration":0.1},{"instruction_type":7,"cellx":2,"celly":1,"layer":1,"duration":0.5}]}
            """;
        using var field = new PlayedField("@..../...../.....", "1,1 NPC action_id=2 entity_id=50");
        var person = Find<FieldNonPlayer>(50);
        // The offset of a running jump is part of the depth; the node's own place alone would not
        // tell how he is drawn in the air.
        float Depth() => person.Node.WorldPlace.Z + person.GetAnimIntermediateOffset().Z;
        Integrator.Instance!.entityAccessor!.SetRouteMoveEntityInstruction(50, 7, false);
        GoOn();
        field.Host.Until(() => person.Node.Layer == Layer.UpperLayer, 1);
        float above = Depth();
        // Caught as soon as the layer has changed, while the jump down still runs: the depth must
        // still be that of the upper floor.
        field.Host.Until(() => person.Node.Layer == Layer.GroundLayer, 1);
        Assert.Equal(above, Depth());
    }

    [Fact]
    public void Something_flies_past_the_player_now_and_then()
    {
        // Prepared before the game begins. The desc points to the row with ID=1, whose entity_id
        // 900 is used by Find, and its map has to be the one PlayedField plays on.
        using var field = new PlayedField("@........", [], () =>
        {
            Tables.Fill<ResidentMapobject>($"ID=1 object_type={(int)MapConstants.ObjectType.NPC} mapobject_id=1 entity_id=900");
            MiscAssetDescAccessor.Desc!.crossover_screen_airship_list =
            [
                new()
                {
                    resident_mapobject_id = 1,
                    se_id = 1,
                    map_id = MasterManager.GetList<Data.Master.Map>().First(m => m.MapName == "quay").Id,
                },
            ];
        });
        var flyer = Find<FieldNonPlayer>(900);
        Assert.False(flyer.Node.Active);
        field.Host.Until(() => flyer.Node.Active, 31);
        Assert.NotNull(flyer.SpriteRenderer?.Sprite);
        float from = flyer.Node.Place.X - Player.Node.Place.X;
        Assert.InRange(Math.Abs(from), 280, 288);
        field.Host.Until(() => !flyer.Node.Active, 20);
        // The sign turns the distance around to the other side: one who came from 284 and vanishes
        // at -290 gives 290, while one who turned back would give a negative number.
        Assert.InRange((flyer.Node.Place.X - Player.Node.Place.X) * -Math.Sign(from), 288, 300);
        field.Host.Until(() => flyer.Node.Active, 31);
        field.Host.Step(30);
        Scenes.Any<MainGame>()!.ChangeState(State.Event); // a scene: it doesn't hang there as long as that lasts
        field.Host.Until(() => !flyer.Node.Active, 1);
    }
}
