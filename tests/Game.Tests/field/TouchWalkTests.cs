/*
 * Plays the field through its window with taps, drags and clicks, and checks where the player ends
 * up and which state the game is in. A test first builds its field, with InARoom for a small room
 * or with a real map, then turns cells into pixels with PixelOf or finds controls with Button, and
 * sends input with Tap, Hold or Pull. Cells count downward in y, pixels of the window upward.
 * Window size and input choice are static, so the constructor sets the size before a field is made
 * and Dispose puts both back for other tests.
 */
using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Map;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>The field with one finger and nothing else.</summary>
[Trait("Speed", "Slow")]
public sealed class TouchWalkTests : IDisposable
{
    const int board = 29; // its row in Saltmouth
    /// <summary>
    /// Filled by the test itself, because each chooses its own map; field may be used from then on.
    /// It is still null in Dispose if building the field failed.
    /// </summary>
    PlayedField? played;
    PlayedField field => played!;

    public TouchWalkTests() => PlayedField.Size = (1280, 720);

    /// <summary>
    /// The player starts at (1, 1) and the person stands at (5, 3). The wall in the middle forces
    /// the way round, and (5, 2) is the cell above him from which he is spoken to.
    /// </summary>
    void InARoom(bool isTouch = true, params string[] things) =>
        played = new(
            "#######/#@....#/#.###.#/#.....#/#######",
            ["5,3 NPC object_id=7 action_id=2 asset_id=1 message_key=CHEST_EMPTY direction=4", .. things],
            () => PlayedField.Choose(isTouch)
        );

    public void Dispose()
    {
        PlayedField.Choose(isTouch: false);
        played?.Dispose();
        PlayedField.Size = (320, 180);
    }

    /// <summary>In pixels of the window; the field shows 320 by 180 pixels of the map around the middle of what is seen.</summary>
    Vector2 PixelOf(int x, int y)
    {
        var middle = CommonCamera.Instance!.CameraFieldMain.Node.WorldPlace;
        var place = PlayedField.Map.ConvertCellPositionToWorldPosition(new(x, y, 0));
        return new Vector2(640, 360) + new Vector2(place.X - middle.X, place.Y - middle.Y) * 4;
    }

    /// <summary>
    /// Two frames let the click arrive; the walk or talk it starts needs further steps by the
    /// caller.
    /// </summary>
    void Tap(Vector2 pixel)
    {
        field.Host.Click((int)pixel.X, (int)pixel.Y);
        field.Host.Step(2);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // with the mouse, where one walks with keys
    [InlineData(true, "3,1 SavePoint action_id=7", "5,2 SavePoint action_id=7")] // on the way, and where one stands to speak to him
    public void A_tap_leads_there_and_a_tap_on_somebody_speaks_to_him(bool isTouch, params string[] things)
    {
        InARoom(isTouch, things);
        // On a touch screen taps lead nowhere until this mode is on. With the mouse a click leads
        // without it.
        if (isTouch)
            Tap(Button("walking/switchTapModeButton"));
        Tap(PixelOf(5, 1));
        // Reaching the cell is not enough: he must also have stopped before the next tap is
        // measured from the camera.
        field.Host.Until(() => PlayedField.Place == new Vector2(5, 1) && !PlayedField.Player.IsMoving, 5);
        field.Host.Step(10);
        Tap(PixelOf(5, 3));
        field.Until(State.Message, 5);
        Assert.Equal(new(5, 2), PlayedField.Place);
    }

    [Fact]
    public async Task Taps_lead_only_where_they_did_in_the_game_that_was_loaded()
    {
        InARoom();
        var (place, slots) = (PlayedField.Place, SaveSlotManager.Instance);
        // The save has to come before the mode is switched on, so that the loaded game is one
        // without it.
        await slots.SaveAutomatically();
        Tap(Button("walking/switchTapModeButton"));
        await slots.GotoLoadSaveData(slots.GetLatestSaveSlotData(false, false));
        field.Until(State.ChangeMap);
        field.Until(State.Player, 10);
        field.Host.Step(30);
        Tap(PixelOf(5, 1));
        // A second is enough for a walk to show, if the tap had wrongly started one.
        field.Host.Step(60);
        Assert.Equal((place, false), (PlayedField.Place, SaveMapManager.Instance.SaveData.TapMode));
    }

    /// <summary>Neither of the walk nor of a button, for half a second.</summary>
    [Fact]
    public void The_last_tap_of_a_talk_is_one_of_the_talk()
    {
        TapThroughATalk();
        var place = PlayedField.Place;
        // These taps follow within half a second of the talk's end. Each would leave a trace:
        // another place, the tap mode switched off, or the menu opened.
        Tap(PixelOf(5, 1));
        Tap(Button("walking/switchTapModeButton"));
        Tap(Button("menuButton"));
        // Lets the half second run out, and a walk begin if a tap was merely put off. The same tap
        // must work afterwards.
        field.Host.Step(40);
        Assert.Equal((State.Player, place, true), (PlayedField.Now, PlayedField.Place, SaveMapManager.Instance.SaveData.TapMode));
        Tap(PixelOf(5, 1));
        field.Host.Until(() => PlayedField.Place == new Vector2(5, 1), 5);
    }

    [Fact]
    public void The_last_tap_of_a_talk_changes_nobody_in_front_however_late_it_ends()
    {
        TapThroughATalk();
        Interpreter.Instructions.Membership.JoinCharacter(2);
        var her = PixelOf((int)PlayedField.Place.X, (int)PlayedField.Place.Y);
        int leader = SaveMapManager.Instance.SaveData.PlayableCharacterCorpsId;
        // The press begins about 20 frames after the talk, inside the half second, and ends 14
        // frames later, outside it. What counts is when the finger came down.
        field.Host.Step(20);
        field.Host.Drag(her, her, 14);
        field.Host.Step(20);
        Assert.Equal(leader, SaveMapManager.Instance.SaveData.PlayableCharacterCorpsId);
        // The same spot tapped later does change the leader, so the press above was on the right
        // place.
        Tap(her);
        Assert.NotEqual(leader, SaveMapManager.Instance.SaveData.PlayableCharacterCorpsId);
    }

    [Fact]
    public void A_thumb_that_comes_down_on_a_button_right_after_a_talk_leads_nowhere()
    {
        TapThroughATalk();
        var (place, menu) = (PlayedField.Place, Button("menuButton"));
        // Held far beyond the half second, the press must not turn into a walk to the ground under
        // the button, as it does for a finger on the map.
        field.Host.Drag(menu, menu, 40);
        field.Host.Step(40);
        Assert.Equal(place, PlayedField.Place);
    }

    /// <summary>With the mouse, where one walks with keys: their signs lie where the last line was.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(40)]
    public void The_last_click_of_a_talk_presses_no_key(int frames)
    {
        TapThroughATalk(isTouch: false);
        var (place, menu) = (PlayedField.Place, Button("rows/signs/menuGuide"));
        // One frame ends inside the half second, 40 end after it. Hold adds 30 frames, in which a
        // menu opened by mistake would show.
        Hold(menu, frames);
        Assert.Equal((State.Player, place), (PlayedField.Now, PlayedField.Place));
        field.Host.Step(30);
        Tap(menu);
        field.Until(State.Menu);
    }

    [Fact]
    public void A_finger_that_stays_down_after_a_talk_leads()
    {
        TapThroughATalk();
        // Six frames later the finger comes down, still within the half second. As it stays down
        // and moves, it leads after all, to the cell it was last over.
        field.Host.Step(6);
        field.Host.Drag(PixelOf(5, 1), PixelOf(4, 1), 60);
        field.Host.Until(() => PlayedField.Place == new Vector2(4, 1), 5);
    }

    /// <summary>
    /// Returns right after the talk has ended, which the callers rely on when they count frames.
    /// Add no waiting here.
    /// </summary>
    void TapThroughATalk(bool isTouch = true)
    {
        InARoom(isTouch);
        if (isTouch)
            Tap(Button("walking/switchTapModeButton"));
        Tap(PixelOf(5, 3));
        field.Until(State.Message, 5);
        // Stops at the tap that closes the last line, so no further tap reaches the field. The
        // limit of 60 keeps a talk that does not end from looping forever.
        for (int i = 0; i < 60 && PlayedField.Now == State.Message; i++)
            Tap(new(640, 100));
        field.Until(State.Player);
    }

    [Fact]
    public void The_large_map_shows_where_one_is_and_where_one_goes()
    {
        played = new();
        PutPlayer(22, 30); // on the quay, and the way leads out of the town in the north
        field.Host.Tap(Key.Backspace);
        field.Until(State.ExpandMinimap, 5);
        field.Host.Step(60);
        var marks = Scenes.Any<ExpandMinimapMap>()!.Node.Gather<Vorn.UI.Gps.GpsSign>().Living().Where(static s => s.Node.IsShown).ToList();
        // The children of a sign are ordered like IconType, so the number of the kind picks its
        // picture. The sign must also lie clear of the upper and lower 70 pixels of the window.
        foreach (var kind in (Vorn.UI.Gps.IconType[])[Vorn.UI.Gps.IconType.Player, Vorn.UI.Gps.IconType.Next])
            Assert.Contains(marks, s => s.Node.Children[(int)kind].Active && Box.Of(s.Node).ToWindow(default) is { Y: > 70 and < 650 });
    }

    /// <summary>The large map of a room shows all of it, with the party a little left of the middle.</summary>
    [Fact]
    public void A_click_on_the_large_map_leads_there()
    {
        InARoom(isTouch: false);
        var before = PlayedField.Place;
        field.Host.Tap(Key.Backspace);
        field.Until(State.ExpandMinimap, 5);
        field.Host.Step(60);
        // 128 pixels to the right of the middle. The test asks just for a walk to the right and
        // not for an exact cell.
        field.Host.Click(640 + 4 * 32, 360);
        field.Until(State.Player, 5);
        field.Host.Until(() => PlayedField.Place.X > before.X && !PlayedField.Player.IsMoving, 5);
    }

    /// <summary>At the edge of a place no step brings a chest out from under the pad.</summary>
    [Fact]
    public void A_tap_on_the_pad_opens_the_chest_below_it()
    {
        // The tap mode is set directly here, and encounters are off so that no fight interrupts
        // the walk.
        played = PlayedField.On("waste_paper", 1, static () =>
        {
            PlayedField.Choose(isTouch: true);
            SaveMapManager.Instance.SaveData.TapMode = true;
            SaveMapManager.Instance.SetEncountEnable(false);
        });
        PutPlayer(5, 14);
        var chest = PixelOf(5, 18);
        // Both checks guard the case itself: the chest really is under the pad, and the pad has
        // already become transparent. Otherwise the tap would prove nothing.
        Assert.True(System.Touch.HitChecker.IsIn(Scenes.Any<FieldHud>()!.Node.Find("padPlace")!, chest));
        Assert.True(Scenes.Any<FieldHud>()!.Node.Find("padPlace")!.Get<Group>()!.Alpha < 1);
        Tap(chest);
        field.Host.Until(static () => PlayedField.Words != "", 8);
    }

    void PutPlayer(int x, int y)
    {
        PlayedField.Player.Init(
            PlayedField.Map.ConvertCellPositionToWorldPosition(new(x, y, 1)),
            Layer.GroundLayer,
            MapConstants.DirectionBitDown
        );
        // The frames pass before the caller measures pixels from the camera.
        field.Host.Step(20);
    }

    [Theory]
    [InlineData(17, 0)]
    [InlineData(18, 0)]
    [InlineData(17, 1)] // its upper half, over the cell behind it
    [InlineData(17, 1, 32)] // its very middle, between two cells
    public void A_board_is_read_from_the_front(int x, int above, int aside = 0)
    {
        played = new();
        // Three cells behind the board, so he has to walk round it to get to its front.
        PutPlayer(17, board - 3);
        // 32 pixels of the window are 8 of the map, half a cell, which puts the tap on the border
        // of two cells.
        Tap(PixelOf(x, board - above) + new Vector2(aside, 0));
        field.Host.Until(static () => PlayedField.Words != "", 5);
        // Rows count downward, so a row of at least that of the board means he is beside or in
        // front of it.
        Assert.True(PlayedField.Place.Y >= board, $"{PlayedField.Place}");
    }

    [Fact]
    public void Who_stands_behind_a_board_can_tap_on_it()
    {
        played = new();
        PutPlayer(17, board - 1);
        // He taps the very cell he stands on, which the upper half of the board covers. The board
        // wins over the ground, and he need not go round.
        Tap(PixelOf(17, board - 1));
        field.Host.Until(static () => PlayedField.Words != "", 5);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)] // the sign over it
    [InlineData(2, 3)] // the wall
    public void A_tap_on_a_door_leads_through_it(int above, int aside = 0)
    {
        var (house, door) = BeforeChartHouse();
        Tap(PixelOf((int)door.X + aside, (int)door.Y - above));
        field.Host.Until(() => UserDataManager.Instance.CurrentMapId == house, 8);
    }

    /// <summary>Its neighbour's is as near as four cells.</summary>
    [Fact]
    public void A_tap_on_the_edge_of_a_house_leads_to_its_own_door()
    {
        played = PlayedField.On("evenmouth", 1, static () =>
        {
            PlayedField.Choose(isTouch: true);
            SaveMapManager.Instance.SaveData.TapMode = true;
            Systems.StoryFlag.Set(Rows.Flags.breakfast_asked, true);
        });
        const int door = 23;
        // He starts five cells left of the door, and the tap falls three cells left of it. Ending
        // in the door's column shows that he did not choose the nearer neighbour.
        PutPlayer(door - 5, 12);
        Tap(PixelOf(door - 3, 9));
        field.Host.Until(static () => PlayedField.Words != "", 8);
        Assert.Equal(door, PlayedField.Place.X);
    }

    /// <summary>One can stand behind it, but nobody who points at it on the large map wants to.</summary>
    [Fact]
    public void A_ridge_on_the_large_map_means_the_house()
    {
        const int ridge = 6;
        var (house, door) = BeforeChartHouse();
        field.Host.Tap(Key.Backspace);
        field.Until(State.ExpandMinimap, 5);
        field.Host.Step(60);
        var place = PlayedField.Map.ConvertCellPositionToWorldPosition(new(door.X + 1, door.Y - ridge, 0));
        // The destination is set in world coordinates instead of by a click; the walk starts once
        // the second Backspace has closed the map.
        MapUIManager.Instance.Destination = new(place.X, place.Y);
        field.Host.Tap(Key.Backspace);
        field.Host.Until(() => UserDataManager.Instance.CurrentMapId == house, 8);
    }

    (int House, Vector2 Door) BeforeChartHouse()
    {
        played = new();
        int house = MasterManager.GetList<Data.Master.Map>().First(m => m.MapName == "chart_house").Id;
        var door = PlayedField.CellOf(
            TourTests.All<Entity.Field.GotoMapEventEntity>().First(e => ((PropertyGotoMap)e.Property!).MapId == house)
        );
        PutPlayer((int)door.X, (int)door.Y + 3);
        return (house, door);
    }

    [Fact]
    public void Somebody_is_spoken_to_where_he_is_seen()
    {
        InARoom(isTouch: false);
        var person = PlayedField.Find<Entity.Field.FieldNonPlayer>(2);
        // He sets off for the next cell at an eighth of the speed, so after four frames he already
        // belongs to the new cell but is still seen on the old one.
        person.MoveTo(
            person.Node.WorldPlace - new Vector3(MapConstants.DotPerCell, 0, 0),
            Entity.Field.FieldEntityConstants.FieldSpriteSpeedID.OneEighth
        );
        field.Host.Step(4);
        Assert.True(person.IsMovingDestPosition);
        Tap(PixelOf(5, 3)); // he has hardly left it
        field.Until(State.Message, 8);
    }

    [Fact]
    public void Keys_lead_again_after_a_click()
    {
        InARoom(isTouch: false);
        Tap(PixelOf(5, 1));
        // Eight frames are enough to be on the way but not to arrive, so the key interrupts a
        // walk.
        field.Host.Step(8);
        field.Walk(-1, 0);
        var place = PlayedField.Place;
        Assert.True(place.X < 4, $"{place}");
        // He must stay where the key left him; a remembered click would lead him on to (5, 1).
        field.Host.Step(60);
        Assert.Equal(place, PlayedField.Place);
    }

    [Fact]
    public void The_lever_leads_from_cell_to_cell_and_buttons_open_what_they_show()
    {
        InARoom();
        // No tap mode is needed for the lever. Pulled to the right he stays in row 1.
        Pull(new(120, 0), 40);
        Assert.True(PlayedField.Place.X > 2 && PlayedField.Place.Y == 1, $"{PlayedField.Place}");
        Tap(Button("menuButton"));
        field.Until(State.Menu);
    }

    /// <summary>
    /// The id of what the player travels with at the moment; being on foot has an id as well.
    /// </summary>
    static int Vehicle => Interpreter.Integrator.Instance!.entityAccessor!.GetCurrentTransportation()!.id;

    [Fact]
    public void Taps_lead_aboard_over_the_sea_and_ashore()
    {
        const int grass = 1,
            sea = 13,
            onFoot = 1,
            ferry = 2;
        played = PlayedField.On("shore", 1, static () =>
        {
            SaveMapManager.Instance.SetEncountEnable(false);
            PlayedField.Choose(isTouch: true);
            SaveMapManager.Instance.SaveData.TapMode = true;
        });
        var map = PlayedField.Map;
        // Two cells of land followed by three of sea, from left to right. The numbers of the taps
        // below are offsets in this row.
        int[] coast = [grass, grass, sea, sea, sea];
        // Searches row by row and takes the first match, at least ten cells from the edges. First
        // throws if the map has no such coast.
        var shore = (
            from y in Enumerable.Range(10, map.GetCollisionLayerHeight() - 20)
            from x in Enumerable.Range(10, map.GetCollisionLayerWidth() - 20)
            where !coast.Where((g, i) => map.GetCellAttribute(new(x + i, y)) != g).Any()
            select new Vector2(x, y)
        ).First();
        PlayedField.Player.Init(map.ConvertCellPositionToWorldPosition(new(shore, 1)), Layer.GroundLayer, MapConstants.DirectionBitRight);
        // The ferry lies on the first cell of water, with one cell of land between it and the
        // player.
        Put(ferry, shore + new Vector2(2, 0));
        field.Host.Step(10);
        Tap(3); // any part of her hull will do
        field.Host.Until(() => Vehicle == ferry, 5);
        Settle();
        Tap(4);
        field.Host.Until(() => PlayedField.Place == shore + new Vector2(4, 0), 5);
        Settle();
        Tap(1);
        field.Host.Until(() => Vehicle == onFoot, 5);
        Settle();
        Assert.Equal(shore + new Vector2(1, 0), PlayedField.Place);

        // Pixels are worked out for each tap, as the camera has moved with the last walk.
        void Tap(int x) => this.Tap(PixelOf((int)shore.X + x, (int)shore.Y));
        // Getting on or off goes on for a while after the vehicle has changed, so the next tap
        // waits for a player who stands still.
        void Settle()
        {
            field.Host.Until(() => PlayedField.Now == State.Player && !PlayedField.Player.IsMoving, 4);
            field.Host.Step(20);
        }
    }

    [Fact]
    public void Thumbs_sink_fly_and_land()
    {
        const int onFoot = 1,
            errata = 6;
        OnTheShore();
        field.Host.Step(150);
        var here = PlayedField.Place;
        Put(errata, here + new Vector2(3, 1)); // beside the town, whose houses lead in
        // The basket is at y + 1 and the tap at y - 1, two cells above it.
        Tap(PixelOf((int)here.X + 3, (int)here.Y - 1)); // the balloon, high above its basket
        field.Host.Until(() => MapUIManager.Instance.IsFlying && PlayedField.Now == State.Player, 10);
        field.Host.Step(30);
        float height = Height;
        Hold("flying/fallButton", 60);
        Assert.True(Height < height);
        Pull(new(0, 120), 60);
        Assert.True(PlayedField.Place.Y < here.Y);
        // Flies on northward in short pulls until there is ground to land on. IsLandable may be
        // null, which counts as not landable; after 20 pulls the test goes on and fails at the
        // landing.
        for (int i = 0; i < 20 && MapUIManager.Instance.IsLandable != true; i++)
            Pull(new(0, 120), 10);
        Tap(Button("actionButton"));
        field.Host.Until(() => Vehicle == onFoot && PlayedField.Now == State.Player, 10);
    }

    [Fact]
    public void The_large_button_gets_on_and_off()
    {
        const int onFoot = 1,
            parcel = 3;
        OnTheShore();
        // Next to him on the right, so the button has something to get on without a walk.
        Put(parcel, PlayedField.Place + new Vector2(1, 0));
        field.Host.Step(150);
        Tap(Button("actionButton"));
        field.Host.Until(() => Vehicle == parcel && PlayedField.Now == State.Player, 5);
        // Lets the boarding settle before the same button is used to get off.
        field.Host.Step(40);
        Tap(Button("actionButton"));
        field.Host.Until(() => Vehicle == onFoot && PlayedField.Now == State.Player, 5);
    }

    /// <summary>
    /// A ratio of the field of view that falls as the balloon sinks; the test compares two readings
    /// and does not rely on a value.
    /// </summary>
    static float Height => PlayedField.Map.GetFlightAltitudeFieldOfViewRatio(true);

    /// <summary>
    /// The middle of the control in pixels of the window. A node without a box gives (0, 0), so a
    /// tap meant for it lands in the corner.
    /// </summary>
    static Vector2 Button(string path) =>
        Scenes.Any<FieldHud>()!.Node.Find(path)!.Box is { Area: var area } box
            ? box.ToWindow(new(area.X + area.Width / 2, area.Y + area.Height / 2))
            : default;

    void Hold(string button, int frames) => Hold(Button(button), frames);

    /// <summary>
    /// The pointer is moved before the button goes down, so the press starts at the right place.
    /// The 30 frames after the release let its effects show and count towards any time a test
    /// measures.
    /// </summary>
    void Hold(Vector2 pixel, int frames)
    {
        field.Host.Point((int)pixel.X, (int)pixel.Y);
        Input.Put(InputEvent.Press(Key.Mouse0));
        field.Host.Step(frames);
        Input.Put(InputEvent.Release(Key.Mouse0));
        field.Host.Step(30);
    }

    /// <summary>
    /// Presses at once beside the middle of the pad, without dragging from it. A positive y pulls
    /// upward, to the north.
    /// </summary>
    void Pull(Vector2 way, int frames) => Hold(Scenes.Any<FieldHud>()!.virtualPad!.Node.Box!.ToWindow(default) + way, frames);

    void OnTheShore() => played = PlayedField.On("shore", 1, static () =>
        {
            SaveMapManager.Instance.SetEncountEnable(false);
            PlayedField.Choose(isTouch: true);
            SaveMapManager.Instance.SaveData.TapMode = true;
        });

    /// <summary>
    /// Puts the vehicle on the map being played, so the field must exist and the map be loaded
    /// first.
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
}
