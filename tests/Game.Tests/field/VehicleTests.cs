/*
 * Plays on real and small maps to check how vehicles are boarded, left, saved and moved out of the
 * way, and what scenes, fights and steps do to the party. A vehicle test usually looks for a row
 * of grounds, sets the party and a vehicle down there, walks or taps a key, waits with Settle and
 * compares the party's cell, the vehicle in use and the body of the waiting one. Much of that
 * state is read from singletons such as UserDataManager and the Integrator, so a PlayedField has
 * to be running before the helpers are called. The two classes at the end make their own fields,
 * for a fence and for poison and monsters.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;
using static Vorn.Entity.Field.FieldInteractiveIcon;
using static Vorn.Tests.PlayedField;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Getting about on the land around Saltmouth.</summary>
[Trait("Speed", "Slow")]
public sealed class VehicleTests : IDisposable
{
    /// <summary>
    /// The first two are cell attributes as GetCellAttribute returns them, the others ids of
    /// transportations. Going on foot is itself a transportation, number 1, so Vehicle has a value
    /// ashore, too.
    /// </summary>
    const int grass = 1,
        sea = 13,
        onFoot = 1,
        ferry = 2,
        parcel = 3,
        errata = 6;

    /// <summary>
    /// Encounters are off so that no fight breaks into a walk. Tests that want monsters switch them
    /// on again themselves.
    /// </summary>
    readonly PlayedField field = On("shore", 1, () => SaveMapManager.Instance.SetEncountEnable(false));

    public void Dispose() => field.Dispose();

    static int Vehicle => Interpreter.Integrator.Instance!.entityAccessor!.GetCurrentTransportation()!.id;

    /// <summary>
    /// The body is what waits on the map. It is inactive while the party is aboard and active
    /// again, at its new place, once they have got off.
    /// </summary>
    static Node BodyOf(int vehicle) => Interpreter.Integrator.Instance!.entityAccessor!.GetTransportation(vehicle)!.MapObject!.Node;

    static IEnumerable<T> Entities<T>() => EntityManager.Instance.GetRegisterEntityList().Living().OfType<T>();

    static int Ground(int x, int y) => PlayedField.Map.GetCellAttribute(new(x, y));

    /// <summary>The first place whose grounds from left to right are these.</summary>
    static Vector2 Find(params int[] grounds) => FindAll(grounds).First();

    /// <summary>
    /// Rows are searched from low y to high and from left to right, so the same pattern gives the
    /// same first place on the same map. The last x is the width less 7, so a pattern of six cells,
    /// the longest used here, still ends inside. Find throws if there is no match.
    /// </summary>
    static IEnumerable<Vector2> FindAll(params int[] grounds) =>
        (
            from y in Enumerable.Range(2, PlayedField.Map.GetCollisionLayerHeight() - 4)
            from x in Enumerable.Range(2, PlayedField.Map.GetCollisionLayerWidth() - 8)
            where !grounds.Where((g, i) => Ground(x + i, y) != g).Any()
            select new Vector2(x, y)
        );

    /// <summary>
    /// Sets the party down at once, without a walk, so it can also stand where nobody could have
    /// walked. It does not change the vehicle: whoever is aboard stays aboard.
    /// </summary>
    void Stand(Vector2 cell)
    {
        Player.Init(PlayedField.Map.ConvertCellPositionToWorldPosition(new(cell, 1)), Layer.GroundLayer, MapConstants.DirectionBitRight);
        field.Host.Step(3);
    }

    /// <summary>
    /// The vehicle is put on the map that the party is on at that moment, so call this after a
    /// change of map and not before it.
    /// </summary>
    static void Put(int vehicle, Vector2 cell) =>
        PlayedField.Map.TransportationEnabled(
            vehicle,
            true,
            UserDataManager.Instance.CurrentMapId,
            cell,
            Layer.GroundLayer,
            MapConstants.DirectionBitRight,
            true
        );

    /// <summary>
    /// Boarding, landing and scenes take a while, and a place read earlier would be one on the way.
    /// If the change has not begun yet, this may be content with the old state, so Reload and GoTo
    /// wait for that state to end first.
    /// </summary>
    void Settle() => field.Host.Until(() => Now == State.Player && !Player.IsMoving, 4);

    [Fact]
    public void A_ship_is_boarded_from_the_shore_and_left_where_one_can_land()
    {
        var shore = Find(grass, sea, sea, sea);
        Stand(shore);
        field.Walk(1, 0);
        Assert.Equal((shore, onFoot), (Place, Vehicle)); // nobody walks on water

        Put(ferry, shore + new Vector2(1, 0));
        Assert.True(BodyOf(ferry).Active);
        field.Walk(1, 0);
        Settle();
        Assert.Equal((shore + new Vector2(1, 0), ferry, false), (Place, Vehicle, BodyOf(ferry).Active));
        Assert.InRange(Player.VisualParent!.WorldPlace.X, 12, 16); // her hull keeps off the grass

        field.Walk(2, 0);
        Assert.InRange(Player.VisualParent!.WorldPlace.X, -9, 9);
        field.Walk(-2, 0);
        Assert.Equal((shore + new Vector2(1, 0), ferry), (Place, Vehicle));
        // One step more towards the grass lands the party. The ferry stays behind on its sea cell,
        // so the two places differ by one.
        field.Walk(-1, 0);
        Settle();
        Assert.Equal((shore, onFoot, true), (Place, Vehicle, BodyOf(ferry).Active));
        Assert.Equal(shore + new Vector2(1, 0), CellOf(BodyOf(ferry).WorldPlace));
    }

    /// <summary>As after loading a page that was written there.</summary>
    [Fact]
    public void Whoever_stands_in_an_entrance_gets_in_by_a_click_on_himself()
    {
        var way = Entities<EventTriggerEntity>().First(static t => t is { Node.Active: true, Property: PropertyGotoMap });
        Stand(CellOf(way));
        field.Host.Step(20);
        // The id is noted before the click, for the test only asks that it changes. The click goes
        // to the middle of the screen, where the party is expected to be.
        int shore = UserDataManager.Instance.CurrentMapId;
        field.Host.Click(PlayedField.Size.Item1 / 2, PlayedField.Size.Item2 / 2);
        field.Host.Until(() => UserDataManager.Instance.CurrentMapId != shore, 10);
    }

    [Fact]
    public void A_ship_stops_at_the_beach_until_the_direction_is_pressed_again()
    {
        var shore = Find(grass, sea, sea, sea);
        Stand(shore);
        Put(ferry, shore + new Vector2(1, 0));
        field.Walk(1, 0);
        Settle();
        field.Walk(2, 0);
        // The key is held through the two cells back and then on against the beach, and that alone
        // must not land anybody. Only the new, short press below does.
        field.Host.Hold(Key.LeftArrow, 150);
        Settle();
        Assert.Equal((shore + new Vector2(1, 0), ferry), (Place, Vehicle));
        field.Host.Hold(Key.LeftArrow, 2);
        Settle();
        Assert.Equal((shore, onFoot), (Place, Vehicle));
    }

    [Fact]
    public async Task A_ship_is_where_it_was_saved_though_one_loads_at_sea()
    {
        var berth = Find(grass, sea, sea, sea) + new Vector2(1, 0);
        Stand(berth - new Vector2(1, 0));
        Put(ferry, berth);
        // Saved with the party ashore and the ferry at its berth. The party then boards and sails
        // on, so loading has to bring back the ferry's place as well as the party on foot.
        await SaveSlotManager.Instance.SaveAutomatically();
        field.Walk(1, 0);
        Settle();
        field.Walk(2, 0);
        await SaveSlotManager.Instance.GotoLoadSaveData(SaveSlotManager.Instance.GetLatestSaveSlotData(false, false));
        // The state is Player before loading, too. Without this wait Settle could return before
        // the load has begun.
        field.Host.Until(() => Now != State.Player, 4);
        Settle();
        Assert.Equal((berth, onFoot), (CellOf(BodyOf(ferry).WorldPlace), Vehicle));
    }

    [Fact]
    public async Task A_page_written_up_a_brook_has_its_ship_at_sea()
    {
        const int brook = 10;
        Board();
        // Board leaves the party on the ferry, and Stand then moves it up the brook, where the
        // page is written. After loading it must be at sea and still aboard.
        Stand(Find(brook));
        await Reload();
        Assert.Equal((sea, ferry), (Ground((int)Place.X, (int)Place.Y), Vehicle));
    }

    /// <summary>The coast has moved since.</summary>
    [Fact]
    public async Task Who_got_off_where_there_is_water_now_stands_ashore_and_the_ship_can_be_boarded()
    {
        var shore = Find(grass, sea, sea, sea, sea);
        // Two cells from the shore is open water, so the page is written with the party on foot in
        // the sea and the ferry one cell further out.
        Stand(shore + new Vector2(2, 0));
        Put(ferry, shore + new Vector2(3, 0));
        await Reload();
        Assert.NotEqual(sea, Ground((int)Place.X, (int)Place.Y));
        var ship = CellOf(BodyOf(ferry).WorldPlace);
        // To be boarded, the ship needs grass on at least one of its four sides.
        Vector2[] beside = [ship + Vector2.UnitX, ship - Vector2.UnitX, ship + Vector2.UnitY, ship - Vector2.UnitY];
        Assert.Contains(beside, static c => Ground((int)c.X, (int)c.Y) == grass);
    }

    [Fact]
    public void The_bird_waits_neither_before_the_balloon_nor_in_a_tree_or_a_rock()
    {
        var meadow = Find(grass, grass, grass, grass, grass, grass);
        Put(errata, meadow);
        Put(parcel, meadow + new Vector2(1, 0));
        // Coming to the map anew is what sorts the vehicles out. The errata keeps its cell, and
        // the parcel, put right beside it, is found 4 to 6 cells away.
        GoTo("shore");
        Assert.Equal(meadow, CellOf(BodyOf(errata).WorldPlace));
        Assert.InRange(Vector2.Distance(meadow, CellOf(BodyOf(parcel).WorldPlace)), 4, 6);

        var land = ((FieldController)PlayedField.Map).Ground;
        // The fifth cell of this row is one that nobody can walk from. It lies four cells from the
        // errata, just where the parcel would end if only the distance counted.
        var glade = FindAll(grass, grass, grass, grass, grass).First(c => !land.CanWalkFrom(c + new Vector2(4, 0)));
        Put(errata, glade);
        Put(parcel, glade + new Vector2(3, 0));
        GoTo("shore");
        Assert.True(land.CanWalkFrom(CellOf(BodyOf(parcel).WorldPlace)));

        var rock = new Vector2(188, 187);
        // The rock is four cells from the errata, so it would be the nearest place in the row. The
        // parcel goes to the cell below it instead, which is about 4.1 cells away.
        Put(errata, rock - new Vector2(4, 0));
        Put(parcel, rock - new Vector2(1, 0));
        GoTo("shore");
        Assert.Equal(rock + new Vector2(0, 1), CellOf(BodyOf(parcel).WorldPlace));
    }

    /// <summary>Pages know them there from when one could get off there, or from before the story put a lamp there.</summary>
    [Theory]
    [InlineData(parcel, 199, 180)] // a cave
    [InlineData(errata, 199, 180)]
    [InlineData(parcel, 188, 187)] // a rock
    [InlineData(errata, 134, 128)] // a lamp with ways in all around it
    public async Task What_waits_in_a_thing_is_found_beside_it(int vehicle, int x, int y)
    {
        var thing = new Vector2(x, y);
        Put(vehicle, thing);
        await Reload();
        var place = CellOf(BodyOf(vehicle).WorldPlace);
        // At least 1, since it must not be in the thing any longer, and at most 3, so that it is
        // still found nearby.
        Assert.InRange(Vector2.Distance(thing, place), 1, 3);
        // A free cell is not enough: the vehicle must also take the party up from there.
        Stand(place);
        field.Host.Tap(Key.Z);
        field.Host.Until(() => Vehicle == vehicle, 4);
    }

    /// <summary>Until the elms are said, one goes into the pale land on all four sides of that cell.</summary>
    [Fact]
    public async Task Nothing_waits_between_ways_in()
    {
        var between = new Vector2(130, 127);
        // The ways in on the four sides depend on this flag, so it is set before the page is
        // written and loaded.
        Systems.StoryFlag.Set(Rows.Flags.elms_said, false);
        Put(parcel, between);
        await Reload();
        Assert.NotEqual(between, CellOf(BodyOf(parcel).WorldPlace));
    }

    [Fact]
    public async Task What_waited_in_a_thing_is_not_found_below_the_party()
    {
        var cave = new Vector2(199, 180);
        // The party takes one of the cells beside the cave, which the parcel could otherwise be
        // moved to.
        Stand(cave + Vector2.UnitX);
        Put(parcel, cave);
        await Reload();
        Assert.NotEqual(Place, CellOf(BodyOf(parcel).WorldPlace));
    }

    [Fact]
    public async Task Who_saves_above_a_cave_is_above_it_again()
    {
        var cave = new Vector2(199, 180);
        // The parcel cannot be mounted inside the cave, so the party gets on one cell before it
        // and rides over it.
        Stand(cave - new Vector2(2, 0));
        Put(parcel, cave - new Vector2(1, 0));
        field.Host.Step(3);
        field.Host.Tap(Key.Z);
        field.Host.Until(() => Vehicle == parcel, 4);
        Settle();
        field.Walk(1, 0);
        await Reload();
        // Here the vehicle keeps the cave's cell, since it is in use. What is moved aside in the
        // tests above is a vehicle that waits.
        Assert.Equal((cave, parcel, false), (Place, Vehicle, BodyOf(parcel).Active));
    }

    async Task Reload()
    {
        await SaveSlotManager.Instance.SaveAutomatically();
        await SaveSlotManager.Instance.GotoLoadSaveData(SaveSlotManager.Instance.GetLatestSaveSlotData(false, false));
        // First out of the old Player state, then into the new one; both waits are needed, in this
        // order.
        field.Host.Until(() => Now != State.Player, 4);
        Settle();
    }

    /// <summary>It looks larger than its cell: whoever walks against its sail or its bow means it, too.</summary>
    [Fact]
    public void A_ship_is_boarded_beside_its_cell()
    {
        // The cell to the right and the one diagonally below it are both sea. The ferry is put on
        // the diagonal one, and the party walks straight to the right, past it.
        var shore = FindAll(grass, sea, sea).First(place => Ground((int)place.X + 1, (int)place.Y + 1) == sea);
        Put(ferry, shore + Vector2.One);
        Stand(shore);
        field.Walk(1, 0);
        Settle();
        Assert.Equal((shore + Vector2.One, ferry), (Place, Vehicle));
    }

    [Fact]
    public void Of_two_ships_side_by_side_one_boards_the_one_ahead()
    {
        const int evensong = 8;
        var shore = FindAll(grass, sea, sea).First(place => Ground((int)place.X + 1, (int)place.Y + 1) == sea);
        // The ferry could be boarded from here as well, as the test above shows. The ship straight
        // ahead has to win over it.
        Put(ferry, shore + Vector2.One);
        Put(evensong, shore + Vector2.UnitX);
        Stand(shore);
        field.Walk(1, 0);
        Settle();
        Assert.Equal((shore + Vector2.UnitX, evensong), (Place, Vehicle));
    }

    [Fact]
    public void Something_to_ride_on_is_got_on_and_off_with_the_action_key()
    {
        var meadow = Find(grass, grass, grass, grass);
        Stand(meadow);
        Put(parcel, meadow + new Vector2(1, 0));
        field.Host.Step(3);
        field.Host.Tap(Key.Z);
        field.Host.Until(() => Vehicle == parcel, 4);
        Settle();
        Assert.Equal(meadow + new Vector2(1, 0), Place);
        // After one cell's ride the party and the parcel share a cell, unlike a ship, which stays
        // beside the one who lands.
        field.Walk(1, 0);
        field.Host.Tap(Key.Z);
        field.Host.Until(() => Vehicle == onFoot, 4);
        Settle();
        Assert.Equal((meadow + new Vector2(2, 0), meadow + new Vector2(2, 0)), (Place, CellOf(BodyOf(parcel).WorldPlace)));
    }

    /// <summary>The bird flies over signs and caves. Whoever got off there would stand in one, and could never mount her again.</summary>
    [Theory]
    [InlineData(129, 129)] // a sign
    [InlineData(199, 180)] // the cave that smells of soup
    public void Nobody_gets_off_in_a_thing_and_the_game_says_so(int x, int y)
    {
        var thing = new Vector2(x, y);
        Stand(thing - new Vector2(2, 0));
        Put(parcel, thing - new Vector2(1, 0));
        // The parcel waits one cell before the thing, so one cell's ride brings the party right
        // above it.
        field.Host.Step(3);
        field.Host.Tap(Key.Z);
        field.Host.Until(() => Vehicle == parcel, 4);
        Settle();
        field.Walk(1, 0);
        Assert.Equal(thing, Place);
        field.Host.Tap(Key.Z);
        // A refusal changes no state that one could wait for, so a fixed number of steps runs
        // before the check that the party is still aboard.
        field.Host.Step(30);
        Assert.Equal(parcel, Vehicle);
        Assert.Equal("Nobody can get off here.", Scenes.Any<UI.OperationSwitchGuideController>()!.Node.Gather<Label>()[0]!.Text);
    }

    [Fact]
    public void Who_rides_to_a_town_gets_off_and_goes_in()
    {
        var house = new Vector2(125, 173);
        Stand(house - new Vector2(2, 0));
        Put(parcel, house - new Vector2(1, 0));
        field.Host.Step(3);
        field.Host.Tap(Key.Z);
        field.Host.Until(() => Vehicle == parcel, 4);
        Settle();
        // Gives an empty text unless the line is shown, so a hidden line with old words in it does
        // not pass.
        static string Told() =>
            Scenes.Any<UI.OperationSwitchGuideController>() is { IsShown: true } line ? line.Node.Gather<Label>()[0]!.Text : "";
        field.Walk(1, 0);
        Assert.Equal(house, Place);
        Assert.Equal("One goes in there on foot.", Told());
        field.Host.Tap(Key.Z);
        // The state is Player before the change and after it. Waiting for ChangeMap first makes
        // sure that the second wait means the town.
        field.Until(State.ChangeMap, 5);
        field.Until(State.Player, 10);
        Assert.Equal("saltmouth", MasterManager.GetData<Data.Master.Map>(UserDataManager.Instance.CurrentMapId)!.MapName);
    }

    [Fact]
    public void A_sign_can_be_read_from_where_one_got_off()
    {
        // The sign needs two grass cells below it. The party stands on the nearer one and faces
        // up.
        var sign = Entities<FieldMapObjectDefault>()
            .First(s =>
                s is { CanAction: true, InteractiveIcon: not null }
                && IsFree(CellOf(s) + Vector2.UnitY)
                && IsFree(CellOf(s) + 2 * Vector2.UnitY)
            );
        var before = CellOf(sign) + Vector2.UnitY;
        Stand(before);
        // Party and parcel share the cell, as they do after getting off.
        Put(parcel, before);
        field.Host.Step(3);
        field.Turn(0, -1);
        field.Host.Step(3);
        // The parcel underfoot must not offer itself while the party faces the sign, or the key
        // would mount it instead of reading.
        Assert.False(((IInteractiveEntity)BodyOf(parcel).Get<FieldEntity>()!).InteractiveIcon!.IsActive);
        field.Host.Tap(Key.Z);
        field.Host.Until(static () => Words != "", 3);
        Assert.Equal(onFoot, Vehicle);

        static bool IsFree(Vector2 cell) => Ground((int)cell.X, (int)cell.Y) == grass;
    }

    [Fact]
    public void The_companion_follows_aboard_and_ashore()
    {
        // Two cells of grass, so that the party takes one step before the water and the companion
        // has room behind.
        var shore = Find(grass, grass, sea);
        Stand(shore);
        var entities = Interpreter.Integrator.Instance!.entityAccessor!;
        entities.JoinCompanionEntity(1, 0);
        var companion = entities.GetCompanionEntity()!;
        companion.Show(0);
        Scenes.Any<MainGame>()!.ChangeState(State.Player);
        Put(ferry, shore + new Vector2(2, 0));
        field.Walk(1, 0);
        Settle();
        // The key is pressed and released by hand, to stop at the moment when the leader is gone
        // and the companion still walks. The companion then has to reach the ferry's cell before
        // anybody sails.
        Input.Put(InputEvent.Press(Key.RightArrow));
        field.Host.Until(() => !Player.Node.Active, 3);
        Input.Put(InputEvent.Release(Key.RightArrow));
        Assert.True(companion.Node.Active);
        field.Host.Until(() => CellOf(companion) == shore + new Vector2(2, 0), 3);
        field.Host.Until(() => Vehicle == ferry, 3);
        Settle();
        // The player's node is shown again once aboard, and the companion's stays hidden until
        // they land.
        Assert.Equal((true, false), (Player.Node.Active, companion.Node.Active));
        field.Walk(-1, 0);
        Settle();
        Assert.Equal((onFoot, true), (Vehicle, companion.Node.Active));
    }

    [Fact]
    public void A_ship_is_still_where_it_was_left_after_a_visit_in_town()
    {
        Board();
        var other = FindAll(grass, sea, sea, sea).Last();
        // Moves the party together with the ferry to the last shore of this kind, so the ferry's
        // place after the visit cannot be mistaken for its first berth.
        Stand(other + new Vector2(1, 0));
        field.Walk(-1, 0);
        Settle();
        Assert.Equal((other, onFoot), (Place, Vehicle));
        GoTo("saltmouth");
        GoTo("shore");
        Assert.Equal((other + new Vector2(1, 0), true), (CellOf(BodyOf(ferry).WorldPlace), BodyOf(ferry).Active));
    }

    /// <summary>On the ferry, off the first shore.</summary>
    void Board()
    {
        var shore = Find(grass, sea, sea, sea);
        Put(ferry, shore + new Vector2(1, 0));
        Stand(shore);
        field.Walk(1, 0);
        Settle();
        // Callers rely on being aboard, at the sea cell beside the first shore. A boarding that
        // fails shows here and not in their own checks.
        Assert.Equal(ferry, Vehicle);
    }

    void GoTo(string map)
    {
        // Looks the map up by name, which throws if there is none, and goes there by the same
        // event that a script would use. It returns when the party can be moved again.
        var request = new LoadData();
        request.NextMapData(MasterManager.GetList<Data.Master.Map>().First(m => m.MapName == map).Id, 1, ViewType.Normal);
        Scenes.Any<Scene.MainGame>()!.GetEventProcedureHandle()!.EventGotoMap(request, true, true);
        field.Until(State.ChangeMap);
        field.Until(State.Player, 10);
    }

    [Fact]
    public void Where_a_vehicle_can_do_something_its_sign_tells()
    {
        Board();
        var (vehicles, hud) = (((FieldController)PlayedField.Map).Vehicles, UI.MapUIManager.Instance);
        // Noted before the deed is shown, since the sign has to go back to this icon when the
        // party moves on.
        var own = hud.ActionIcon;
        vehicles.ShowDeed((int)InteractiveIconType.TreasureBox);
        field.Host.Step(3);
        Assert.Equal(InteractiveIconType.TreasureBox, hud.ActionIcon);
        Assert.True(Player.VisualIcon is { Node.IsShown: true, Sprite: not null });
        field.Walk(1, 0); // there is nothing there
        Assert.Equal((own, false), (hud.ActionIcon, Player.VisualIcon!.Node.IsShown));
    }

    [Fact]
    public void Monsters_that_were_due_ashore_stay_there()
    {
        var shore = Find(grass, sea, sea, sea);
        Stand(shore);
        Put(ferry, shore + new Vector2(1, 0));
        var lottery = ((FieldController)PlayedField.Map).Encounters.Lottery;
        // The lottery is set while the party is still ashore and encounters are off, so that what
        // was due there is carried aboard.
        lottery.SetRestoreData(1, 2);
        SaveMapManager.Instance.SetEncountEnable(true);
        field.Walk(1, 0);
        Settle();
        // To and fro between the first and the second sea cell, so the party neither lands nor
        // leaves the water.
        for (int step = 0; step < 20; step++)
            field.Walk(step % 2 == 0 ? 1 : -1, 0);
        Assert.Equal((State.Player, ferry), (Now, Vehicle));
    }

    [Fact]
    public void Monsters_come_at_sea()
    {
        Board();
        SaveMapManager.Instance.SetEncountEnable(true);
        // Ends as soon as something takes the state away from Player. If nothing comes in 330
        // steps, the check below fails.
        for (int step = 0; step < 330 && Now == State.Player; step++)
            field.Walk(step % 2 == 0 ? 1 : -1, 0);
        Assert.NotEqual(State.Player, Now);
    }

    [Theory]
    [InlineData("Wait 0.5; Exit", true)]
    [InlineData("SetPuppet 0 -1001 4; ExecPuppet 0; Wait 0.5; Exit; Nop; Wait 0.5; Exit", false)] // somebody goes on deck
    public void The_party_stays_on_its_ship_in_a_scene_that_gives_it_no_part(string scene, bool isShipSeen)
    {
        Board();
        var place = Place;
        var machine = Interpreter.Integrator.Instance!;
        // The script is added to the current map's list under a name of its own, and RunScript
        // finds it by that name.
        MapLoadProcessor.GetMapManager().CurrentMapModel!.AssetData.ScriptList["scene"] = new("scene", ScriptText.Script(scene));
        machine.eventAccessor!.CreateActionScript().RunScript("scene", true, true);
        field.Host.Until(() => machine.working, 1);
        // A few steps for the scene to take effect, while its wait of 0.5 still holds it open.
        field.Host.Step(3);
        var leader = machine.entityAccessor!.GetFieldEntity(machine.GetEntityIdOfFirstMember())!;
        // Just one of the two is seen: the ship under the player's node, or the leader as a figure
        // in the scene. Afterwards the ship is back in either case.
        Assert.Equal((isShipSeen, !isShipSeen), (Player.Node.Active, leader.Node.Active));
        Settle();
        Assert.Equal((place, ferry, true, false), (Place, Vehicle, Player.Node.Active, leader.Node.Active));
    }

    /// <summary>Other titles have animals on which one sees somebody sit.</summary>
    sealed class Mounts : Serial.Template.Map.TransportationEvent
    {
        public override IReadOnlyDictionary<int, FieldRideOnEntity.RideOnEntityAnimationStructure> RideOnCharaAnimationStructure { get; } =
            new Dictionary<int, FieldRideOnEntity.RideOnEntityAnimationStructure>
            {
                [parcel] = new(new Dictionary<string, FieldRideOnEntity.RideOnEntityAnimationKeyInfo>(), 8, 4),
            };

        /// <summary>
        /// Answers yes for whatever vehicle is asked about, with the last character asset in front
        /// and 0 as the overlay.
        /// </summary>
        public override bool IsRideOnTransportation(int transportationId, out int frontAssetId, out int overlayAssetId)
        {
            (frontAssetId, overlayAssetId) = (MasterManager.GetList<FieldCharacterAsset>().Last().Id, 0);
            return true;
        }
    }

    [Fact]
    public void Whoever_rode_in_one_scene_walks_in_the_next()
    {
        // The provider has to be in place before the first scene runs, for the second one rides on
        // what it describes.
        Serial.ProviderManager.Instance.SetupProvider(new Mounts());
        var machine = Interpreter.Integrator.Instance!;
        var seen = new List<(bool Rides, object? Look)>();
        foreach (string scene in new[] { "Wait 0.2; Exit", "RideVehicleNPC 3 -1001; Wait 0.2; Exit", "Wait 0.2; Exit" })
        {
            MapLoadProcessor.GetMapManager().CurrentMapModel!.AssetData.ScriptList["scene"] = new("scene", ScriptText.Script(scene));
            machine.eventAccessor!.CreateActionScript().RunScript("scene", true, true);
            field.Host.Until(() => machine.working, 1);
            field.Host.Step(5);
            var leader = (FieldCharaEntity)machine.entityAccessor!.GetFieldEntity(machine.GetEntityIdOfFirstMember())!;
            // Taken while the scene still waits. After Settle it would be over, and the ride with
            // it.
            seen.Add((leader.IsRiging, leader.AssetStructure));
            Settle();
        }
        Assert.Equal([false, true, false], seen.Select(s => s.Rides));
        // Looks are compared as references with that of the first scene: the ride must have
        // another one, and the third scene the very same again.
        Assert.Equal([false, true], seen.Skip(1).Select(s => s.Look == seen[0].Look));
    }

    /// <summary>This title has an airship, but neither a ship that it turns into nor a seabed.</summary>
    [Theory]
    [InlineData("乗り換え：飛空艇から船（第一世界）")]
    [InlineData("飛空艇潜水")]
    public void Nobody_loses_a_ship_to_what_is_not_there(string call)
    {
        Put(errata, Place + new Vector2(1, 0));
        MapLoadProcessor.GetMapManager().CurrentMapModel!.AssetData.ScriptList["scene"] = new(
            "scene",
            ScriptText.Script($"SysCall {call}; Exit")
        );
        Interpreter.Integrator.Instance!.eventAccessor!.CreateActionScript().RunScript("scene", true, true);
        field.Host.Step(30);
        Settle();
        // A vehicle that was lost would have another map here, or would not be in the list at all,
        // and then the test throws.
        Assert.Equal(
            UserDataManager.Instance.CurrentMapId,
            UserDataManager.Instance.OwnedTransportationList.Find(o => o.Id == errata)!.MapId
        );
    }

    [Fact]
    public void A_fight_at_sea_ends_at_sea()
    {
        Board();
        var place = Place;
        field.Fight();
        Settle();
        Assert.Equal((place, ferry), (Place, Vehicle));
    }

    [Fact]
    public void A_saved_game_goes_on_at_sea()
    {
        var shore = Find(grass, sea, sea, sea);
        Board();
        // The page is written aboard. The callback given to Load enables the ferry among the owned
        // vehicles, and the party must then be on it at the same cell.
        field.Load(SaveMapManager.Instance.ToJson(false), () =>
            UserDataManager.Instance.OwnedTransportationList.Find(v => v.Id == ferry)!.Enable = true
        );
        Assert.Equal((shore + new Vector2(1, 0), ferry), (Place, Vehicle));
    }
}

/// <summary>Vehicles on a map with walls.</summary>
[Trait("Speed", "Slow")]
public sealed class WallTests
{
    /// <summary>
    /// The vehicle and the fence are both on cell (1, 1). In the first row the party comes at it
    /// from the left and is refused; in the second it comes from above and gets on.
    /// </summary>
    [Theory]
    [InlineData("@./..", 0, 1, false)] // from the left there is a wall
    [InlineData(".@/..", 1, 0, true)]
    public void Nobody_gets_on_through_a_fence(string map, int x, int y, bool canGetOn)
    {
        const int parcel = 3;
        using var field = new PlayedField(map, $"1,1 CollisionEntity collision_type={(int)MapConstants.CollisionId.THROUGH_VIRTICAL}");
        PlayedField.Map.TransportationEnabled(
            parcel,
            true,
            UserDataManager.Instance.CurrentMapId,
            Vector2.One,
            Player.Node.Layer,
            MapConstants.DirectionBitLeft,
            true
        );
        // The first map starts the party at (0, 0), so it walks down to (0, 1). The second starts
        // it at (1, 0), where it should be.
        if (Place != new Vector2(x, y))
            field.Walk(0, 1);
        Assert.Equal(new(x, y), Place);
        // Turns towards (1, 1): from (0, 1) that is (1, 0), and from (1, 0) it is (0, 1).
        field.Turn(1 - x, 1 - y);
        field.Host.Step(20);
        field.Host.Tap(Key.Z);
        field.Host.Step(120);
        Assert.Equal(canGetOn, Interpreter.Integrator.Instance!.entityAccessor!.GetCurrentTransportation()!.id == parcel);
    }
}

/// <summary>Steps that hurt, and steps that bring monsters.</summary>
[Trait("Speed", "Slow")]
public sealed class StepConsequenceTests
{
    /// <summary>
    /// Read anew at each use, so the values to compare have to be kept in locals before the next
    /// steps.
    /// </summary>
    static int Hp => UserDataManager.Instance.GetMemberData(0)!.Parameter.CurrentHP;

    [Fact]
    public void Poison_hurts_with_every_step_and_kills_nobody()
    {
        using var field = new PlayedField("......./.@...../.......");
        var client = new OwnedCharacterClient();
        int id = UserDataManager.Instance.GetMemberData(0)!.Id,
            before = Hp;
        client.AddCondition(id, MasterManager.GetList<Condition>().First(c => c.ConditionType == (int)Defaine.ConditionType.Poison).Id);
        field.Walk(2, 0);
        int hurt = Hp;
        // Two steps must take at least one point each, hence two less than before as the upper
        // bound.
        Assert.InRange(hurt, 1, before - 2);
        // Leaves just one point: with 20 left, 19 are taken. Two more steps in poison must not
        // take the last one.
        client.SubtractionHp(id, hurt - 1, false);
        field.Walk(2, 0);
        Assert.Equal(1, Hp);
    }

    [Fact]
    public void Monsters_come_when_the_steps_are_over()
    {
        // The empty callback leaves encounters as they are, where the vehicle tests switch them
        // off.
        using var field = On("shore", 1, () => { });
        int steps = 0;
        // If nothing comes, the last test of the condition still counts up, so steps ends at 201
        // and falls out of the range below. Once a fight begins, the first half fails and steps
        // keeps the number walked.
        while (Now == State.Player && steps++ < 200)
            field.Walk(steps % 2 == 0 ? 1 : -1, 0);
        var map = MasterManager.GetData<Data.Master.Map>(UserDataManager.Instance.CurrentMapId)!;
        Assert.InRange(steps, map.RequiredStepsMin / 3, 200);
        Assert.NotEqual(State.Player, Now);
    }
}
