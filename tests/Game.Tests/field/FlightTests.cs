/*
 * Flies, lands, dives and fights on the real map of the shore, and checks vehicle, view and place
 * afterwards. Give sets a vehicle beside the player, Fly and Dive board one, Land tries to bring
 * it down, and Settle waits until the player is free again. Stand moves the player to a cell
 * without walking, and Run plays a scene to its end. Vehicle, IsAbove, MapId and WaitsAt are read
 * afresh at each use, so a value that is needed later has to be kept in a local.
 */
using System.Numerics;
using Engine;
using Engine.Tests;
using Vorn.Camera;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using Vorn.Map.Filter;
using static Vorn.Tests.PlayedField;
using DataStorage = Vorn.Interpreter.DataStorage;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Over the land around Saltmouth, and below its sea.</summary>
[Trait("Speed", "Slow")]
public sealed class FlightTests : IDisposable
{
    /// <summary>
    /// Numbers to compare with Vehicle: errata is the balloon that Fly boards, evensong the bell
    /// that Dive boards.
    /// </summary>
    const int onFoot = 1,
        errata = 6,
        evensong = 8;

    /// <summary>A meadow south of the town, with room on all sides, and the bay beside it.</summary>
    static readonly Vector2 meadow = new(127, 176),
        bay = new(110, 184);

    /// <summary>
    /// Without encounters no chance fight breaks into a walk; the fights in these tests are called
    /// for.
    /// </summary>
    readonly PlayedField field = On("shore", 1, () => SaveMapManager.Instance.SetEncountEnable(false));

    public void Dispose() => field.Dispose();

    static int Vehicle => Interpreter.Integrator.Instance!.entityAccessor!.GetCurrentTransportation()!.id;
    /// <summary>
    /// Also true at the bottom of the sea, so it takes Vehicle or MapId to tell a flight from a
    /// dive.
    /// </summary>
    static bool IsAbove => PlayedField.Map.EqualViewType(ViewType.Bird);
    static int MapId => UserDataManager.Instance.CurrentMapId;

    /// <summary>
    /// Read from the figure on the map and not from the owned data, so that the two can be
    /// compared.
    /// </summary>
    static Vector2 WaitsAt(int vehicle) =>
        CellOf(Interpreter.Integrator.Instance!.entityAccessor!.GetTransportation(vehicle)!.MapObject!.Node.WorldPlace);

    /// <summary>
    /// Works in flight as well as on foot; three frames let the game take in the new place.
    /// </summary>
    void Stand(Vector2 cell)
    {
        Player.Init(PlayedField.Map.ConvertCellPositionToWorldPosition(new(cell, 1)), Layer.GroundLayer, MapConstants.DirectionBitRight);
        field.Host.Step(3);
    }

    /// <summary>She can't be in two places.</summary>
    [Fact]
    public void Nobody_sits_on_the_pelican_that_has_waited_for_a_flight()
    {
        const int parcel = 3;
        Give(parcel, meadow + new Vector2(0, 2));
        var pelican = (FieldSpriteEntity)Interpreter.Integrator.Instance!.entityAccessor!.GetTransportation(parcel)!.MapObject!;
        // The key is taken while she waits. The player then flies and lands with the balloon, so
        // hers must be the same at the end.
        string waiting = pelican.GetCurrentAnimKey();
        Fly(meadow);
        Land();
        Assert.Equal((onFoot, waiting), (Vehicle, pelican.GetCurrentAnimKey()));
    }

    /// <summary>It waits to the right of the player.</summary>
    void Give(int vehicle, Vector2 cell)
    {
        // The player is put one cell to the left, looking right at the vehicle, so that Z boards
        // it.
        Stand(cell - Vector2.UnitX);
        PlayedField.Map.TransportationEnabled(vehicle, true, MapId, cell, Layer.GroundLayer, MapConstants.DirectionBitLeft, true);
        field.Host.Step(3);
    }

    /// <summary>
    /// All three are asked, so that neither a take-off or landing nor a step is under way when the
    /// test goes on.
    /// </summary>
    void Settle() => field.Host.Until(() => Now == State.Player && !PlayedField.Map.IsDuringTakeoffAndLanding && !Player.IsMoving, 6);

    void Fly(Vector2 from)
    {
        Give(errata, from);
        field.Host.Tap(Key.Z);
        // Seeing from above doesn't yet mean that the take-off is over, so Settle follows.
        field.Host.Until(() => IsAbove, 3);
        Settle();
    }

    void Land()
    {
        field.Host.Tap(Key.X);
        // Waits for the landing to begin, or Settle could be content in the frame before it. A
        // landing that is turned back begins too and ends in the air, so the caller has to check
        // where it came out.
        field.Host.Until(() => PlayedField.Map.IsDuringTakeoffAndLanding, 1);
        Settle();
    }

    void Hold(int frames, params Key[] keys)
    {
        foreach (var key in keys)
            Input.Put(InputEvent.Press(key));
        field.Host.Step(frames);
        foreach (var key in keys)
            Input.Put(InputEvent.Release(key));
        // One more frame, in which the release is taken in.
        field.Host.Step();
    }

    [Fact]
    public void The_balloon_lands_where_it_may_and_turns_back_where_not()
    {
        Fly(meadow);
        Assert.Equal((errata, 1f), (Vehicle, PlayedField.Map.GetBirdviewHeight()));

        Hold(60, Key.Z); // north, over the town
        // North is towards smaller Y, and 60 frames carry the balloon 12 to 20 cells.
        Assert.InRange(Place.Y, meadow.Y - 20, meadow.Y - 12);

        Stand(bay);
        Land();
        Assert.Equal((errata, true), (Vehicle, IsAbove));

        Stand(meadow);
        Land();
        Assert.Equal((onFoot, false, meadow, meadow), (Vehicle, IsAbove, Place, WaitsAt(errata)));
        field.Walk(0, -1);
        Assert.Equal(meadow - Vector2.UnitY, Place);
    }

    /// <summary>All cells around are ways in: nobody could come back to a balloon there.</summary>
    [Theory]
    [InlineData(211, 126)] // the tear in the dunes
    [InlineData(125, 173)] // a house of the town
    public void The_balloon_does_not_land_in_a_way_in(int x, int y)
    {
        Fly(meadow);
        Stand(new(x, y));
        Land();
        Assert.Equal((errata, true), (Vehicle, IsAbove));
    }

    /// <summary>It would come down on her, and rise again without a word.</summary>
    [Fact]
    public void Nobody_lands_on_the_pelican_from_a_little_beside_her()
    {
        const int parcel = 3;
        Give(parcel, meadow + new Vector2(4, 0));
        Fly(meadow);
        // Three and two units off the place of her cell: close to her, though not exactly on it.
        Player.Node.WorldPlace =
            PlayedField.Map.ConvertCellPositionToWorldPosition(new(meadow + new Vector2(4, 0), 1)) + new Vector3(3, 2, 0);
        field.Host.Tap(Key.X);
        field.Host.Step();
        Assert.Equal("Nobody can get off here.", Scenes.Any<UI.OperationSwitchGuideController>()?.Node.Gather<Label>()[0]!.Text);
    }

    [Fact]
    public void Gulls_are_seen_from_the_ground_and_have_a_shadow_in_every_flight()
    {
        var gull = EntityManager
            .Instance.GetRegisterEntityList()
            .Living()
            .OfType<FieldNonPlayer>()
            .First(static e => e.Property is { BirdviewPuppet: true });
        // The shadow is the gull's child entity. It counts as seen when its node is active and its
        // renderer enabled; Look reads both anew at each call.
        var shadow = (FieldSpriteEntity)gull.ChildEntityObject!;
        (bool IsAbove, bool HasShadow) Look() =>
            (gull.SpriteRenderer!.Node.Layer == Layer.MapWorldObject, shadow is { Node.Active: true, SpriteRenderer.Enabled: true });
        Assert.Equal((false, false), Look());
        Fly(meadow);
        Assert.Equal((true, true), Look());
        Land();
        Assert.Equal((false, false), Look());
        // Fly would set the balloon down anew. The player still stands where he landed with it, so
        // Z alone begins the second flight.
        field.Host.Tap(Key.Z);
        field.Host.Until(() => IsAbove, 3);
        Settle();
        Assert.Equal((true, true), Look());
    }

    [Fact]
    public void The_land_goes_on_beyond_its_edge()
    {
        Fly(meadow);
        Stand(new(meadow.X, 2));
        // From row 2, the 12 to 20 cells of 60 frames lead past the northern edge, and the player
        // comes in again from the south, at a row between 230 and 255.
        Hold(60, Key.Z);
        Assert.InRange(Place.Y, 230, 255);
        // The land across the edge is drawn as well; nothing is compared, but drawing it must not
        // throw.
        field.Host.Snapshot();
    }

    [Fact]
    public void Turning_and_height_have_limits_and_fade_out()
    {
        Fly(meadow);
        var map = PlayedField.Map;
        Hold(90, Key.LeftArrow);
        float turned = map.GetZAxisRotateBirdCamera();
        Assert.InRange(turned, 100, 180); // two degrees a frame, once it has gathered way
        field.Host.Step(30);
        // Thirty frames after the key was let go the turning must have faded out, so ten more
        // change nothing.
        float still = map.GetZAxisRotateBirdCamera();
        field.Host.Step(10);
        Assert.Equal(still, map.GetZAxisRotateBirdCamera());

        // The ratio has to stop at its limits, 0 after Up and 1 after Down, compared to three
        // decimals.
        Hold(120, Key.UpArrow);
        Assert.Equal(0, map.GetFlightAltitudeFieldOfViewRatio(false), 3);
        Hold(120, Key.DownArrow);
        Assert.Equal(1, map.GetFlightAltitudeFieldOfViewRatio(false), 3);
        Land();
        Assert.Equal((onFoot, 0f), (Vehicle, map.GetZAxisRotateBirdCamera()));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(.5f)]
    [InlineData(1)]
    public void A_frame_in_the_air_takes_no_memory(float height)
    {
        Fly(meadow);
        PlayedField.Map.SetFlightAltitudeAndFieldOfViewRatio(height);
        Input.Put(InputEvent.Press(Key.Z));
        Input.Put(InputEvent.Press(Key.LeftArrow));
        // The first 120 frames, with both keys down, let everything be made that is made once; the
        // 30 after them must allocate nothing.
        field.Host.Step(120);
        Assert.Equal(0, Allocation.Of(() => field.Host.Step(30)));
    }

    /// <summary>The part of the picture that is quite different from one frame to the next.</summary>
    static double Difference(byte[] a, byte[] b)
    {
        static byte[] Read(byte[] png) => Texture.FromPng("seen", png, 320)!.Read();
        byte[] before = Read(a),
            after = Read(b);
        // Four bytes make a pixel, and the fourth is left out. Differences of 30 in each colour
        // add up to 90 and don't count, 31 each add up to 93 and do. The result is a share from 0
        // to 1, and both pictures must have the same size.
        int changed = 0;
        for (int i = 0; i < before.Length; i += 4)
            if (Math.Abs(before[i] - after[i]) + Math.Abs(before[i + 1] - after[i + 1]) + Math.Abs(before[i + 2] - after[i + 2]) > 90)
                changed++;
        return changed * 4.0 / before.Length;
    }

    [Fact]
    public void The_views_change_into_each_other_without_a_jump()
    {
        // Give and a tap take the place of Fly, which would wait past the very frame that Change
        // has to catch.
        Give(errata, meadow);
        field.Host.Step(150); // the name of the place has gone
        field.Host.Tap(Key.Z);
        Assert.InRange(Change(toAbove: true), 0, .12);
        Settle();
        // The camera is turned first, so that the way down doesn't start from an angle of 0.
        Hold(40, Key.LeftArrow);
        field.Host.Step(30);
        field.Host.Tap(Key.X);
        Assert.InRange(Change(toAbove: false), 0, .12);

        double Change(bool toAbove)
        {
            // The frame in which the view changes isn't known beforehand, so a picture is taken
            // before each step. The view must still be the other one at the call, or the first
            // frame would be taken for the change.
            for (int frame = 0; frame < 200; frame++)
            {
                byte[] before = field.Host.Snapshot();
                field.Host.Step();
                if (IsAbove == toAbove)
                    return Difference(before, field.Host.Snapshot());
            }
            throw new TimeoutException("the view has not changed");
        }
    }

    /// <summary>While one walks, or in the menu of whoever flies.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_land_fits_a_window_that_has_taken_another_shape(bool isAbove)
    {
        // The window changes either in the menu during a flight or before the flight begins. Both
        // cases end in the air, where the mesh must be as wide as the new target demands.
        if (isAbove)
        {
            Fly(meadow);
            field.Host.Tap(Key.Return);
            field.Until(State.Menu);
        }
        Window.Show(WindowMode.Window, 320, 240);
        field.Host.Step(60);
        if (isAbove)
        {
            field.Host.Tap(Key.X);
            field.Until(State.Player);
        }
        else
            Fly(meadow);
        Assert.Equal(
            FrontRenderTarget.GetSize(FrontRenderTarget.Type.kBirdViewPreRender).X * MapConstants.BirdViewScale,
            ((FieldController)PlayedField.Map).Flight.View!.Node.Below<BirdViewMesh>()!.MeshWidth
        );
    }

    [Fact]
    public void What_scripts_change_on_the_ground_is_changed_from_above()
    {
        var land = (FieldController)PlayedField.Map;
        land.SetMapLayerEnabled(1, false);
        ((ColorFilterEntity)land.GetFilterEntity(Category.ColorFilter, 0)).ColorFade(Color.White, Color.White, 0);
        // Nobody flies here: the renderer for the view from above has to take over the changes
        // while the player is on foot.
        var above = land.View.BirdRenderer!;
        var holder = above.Node.Children[0];
        Assert.False(above.GetLayerEnable(1, 0));
        Assert.Equal(Color.White, holder.Children[1].Get<MapLayerMesh>()!.Material.Color("_FilterColor")); // what shines through
    }

    [Fact]
    public void An_old_screen_has_no_hard_pixels_in_the_air()
    {
        Fly(meadow);
        // The sprite's texture is kept, because its filter is asked for again after the landing.
        var (sprite, land) = (
            Player.SpriteRenderer!.Sprite!.Texture!,
            FrontRenderTarget.GetRenderTex(FrontRenderTarget.Type.kBirdViewPreRender)
        );
        PostProcessLite.SetFakeCRT(true);
        Assert.Equal((Engine.Filter.Smooth, Engine.Filter.Smooth), (sprite.Filter, land.Filter));
        Land();
        Assert.Equal(Engine.Filter.Point, sprite.Filter);
    }

    [Fact]
    public void Whoever_walks_behind_the_balloon_is_seen_through_it()
    {
        Give(errata, meadow);
        var cloth = (
            (FieldCharaEntity)Interpreter.Integrator.Instance!.entityAccessor!.GetTransportation(errata)!.MapObject!
        ).HeadSpriteRenderer!;
        Assert.Equal(1, cloth.Material.Color("_Color").A);
        // One cell north is behind the balloon, and its cloth is half clear after 20 frames. One
        // cell south is in front of it, and the cloth is solid again.
        Stand(meadow - Vector2.UnitY);
        field.Host.Step(20);
        Assert.Equal(.5f, cloth.Material.Color("_Color").A);
        Stand(meadow + Vector2.UnitY);
        field.Host.Step(20);
        Assert.Equal(1, cloth.Material.Color("_Color").A);
    }

    [Fact]
    public void A_saved_game_goes_on_in_the_air_and_below_the_sea()
    {
        Fly(meadow);
        Load(errata);
        Assert.Equal((errata, true, meadow), (Vehicle, IsAbove, Place));
        Stand(meadow);
        // The loaded balloon must not just be there but also be able to land.
        Land();
        Assert.Equal(onFoot, Vehicle);

        Dive();
        int seabed = MapId;
        Load(evensong);
        Assert.Equal((evensong, true, seabed), (Vehicle, IsAbove, MapId));

        void Load(int vehicle)
        {
            // The game is written to text and loaded from it, with the vehicle enabled on the way.
            // The vehicle has to be among the owned ones, or Find gives null and this throws.
            field.Load(SaveMapManager.Instance.ToJson(false), () =>
                UserDataManager.Instance.OwnedTransportationList.Find(v => v.Id == vehicle)!.Enable = true
            );
            Settle();
        }
    }

    void Dive()
    {
        Give(evensong, bay);
        // The bell is changed to by a call and not boarded with Z, so the Z below already means
        // diving.
        PlayedField.Map.ChangeTransportation(evensong, true, false, ViewType.Normal);
        Stand(bay);
        int surface = MapId;
        field.Host.Tap(Key.Z);
        field.Host.Until(() => MapId != surface && Now == State.Player, 15);
        field.Host.Step(5); // it sinks to the ground
        Settle();
    }

    [Fact]
    public void The_bell_dives_and_comes_up_where_it_went_to()
    {
        int surface = MapId;
        string shore = UserDataManager.Instance.CurrentLocation;
        Dive();
        Assert.Equal((evensong, true, bay), (Vehicle, IsAbove, Place));
        Assert.Equal("MAP_SEABED", UserDataManager.Instance.CurrentLocation); // as the menu and the page say
        // One cell west, so that coming up there can be told from coming up where the dive began.
        field.Walk(-1, 0);
        field.Host.Tap(Key.Z);
        field.Host.Until(() => MapId == surface && Now == State.Player, 15);
        field.Host.Step(5);
        Settle();
        Assert.Equal((evensong, false, bay - Vector2.UnitX, shore), (Vehicle, IsAbove, Place, UserDataManager.Instance.CurrentLocation));
    }

    [Fact]
    public void A_fight_in_the_air_ends_in_the_air()
    {
        Fly(meadow);
        Fight();
        Assert.Equal((errata, true), (Vehicle, IsAbove));
    }

    [Fact]
    public void A_fight_below_the_sea_ends_there()
    {
        Dive();
        int seabed = MapId;
        Fight();
        Assert.Equal((evensong, true, seabed, bay), (Vehicle, IsAbove, MapId, Place));
    }

    void Fight()
    {
        field.Fight();
        Settle();
    }

    [Fact]
    public void Scenes_fly_the_ship()
    {
        Fly(meadow);
        var map = PlayedField.Map;
        map.AddAirShipAutoChangeRotateTask(1, 30, 90);
        map.AddAirShipAutoChangeFlightAltitudeTask(.5f, 1, .25f);
        field.Host.Step(5);
        Assert.Equal(0, map.GetZAxisRotateBirdCamera()); // it waits for its start
        // The two tasks are only lined up until this call. Ninety frames later the turn is 120
        // degrees and the ratio .25, the last argument of the task for the height.
        map.StartAirShipAutoManipulate();
        field.Host.Step(90);
        Assert.Equal((120f, .25f), (map.GetZAxisRotateBirdCamera(), map.GetFlightAltitudeFieldOfViewRatio(false)));
    }

    [Fact]
    public void The_balloon_stands_still_when_its_key_was_let_go_in_the_menu()
    {
        Fly(meadow);
        Input.Put(InputEvent.Press(Key.Z));
        field.Host.Step(20);
        field.Host.Tap(Key.Return);
        field.Until(State.Menu);
        // Released while the menu is open: if that were lost, the balloon would fly on after X.
        Input.Put(InputEvent.Release(Key.Z));
        field.Host.Step(60);
        field.Host.Tap(Key.X);
        Settle();
        var place = Place;
        field.Host.Step(60);
        Assert.Equal(place, Place);
    }

    [Fact]
    public void A_scene_sends_the_balloon_to_a_station_and_home()
    {
        const int longBridge = 158;
        Fly(new(160, 172));
        // The wait at the start of the scene gives Run the time to store the station's number
        // before FlyToStation is reached.
        Run("Wait 0.5; SysCall FlyToStation; SysCall 乗り物から降りる; SysCall SendPlaneHome; Exit", static () =>
            DataStorage.Instance.Set(DataStorage.Category.kItemSelection, 0, longBridge)
        );
        Assert.Equal((onFoot, new(170, 171)), (Vehicle, Place));
        // The flight home goes on after the scene has ended, so it has a wait of its own.
        field.Host.Until(static () => WaitsAt(errata) == new Vector2(160, 172), 10);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_was_posted_finds_the_balloon_where_it_came_down(bool fliesOn)
    {
        const int longBridge = 158;
        Fly(new(160, 172));
        Run("Wait 0.5; SysCall FlyToStation; SysCall 乗り物から降りる; Exit", static () =>
            DataStorage.Instance.Set(DataStorage.Category.kItemSelection, 0, longBridge)
        );
        // If he does not fly on, the balloon must stay at the station; otherwise it must stay
        // where he landed last, and not go back to where it first stood.
        if (!fliesOn)
        {
            Assert.Equal(new Vector2(170, 171), AfterLeaving());
            return;
        }
        Stand(WaitsAt(errata) - Vector2.UnitX);
        field.Host.Tap(Key.Z);
        field.Host.Until(() => IsAbove, 3);
        Settle();
        Stand(meadow);
        Land();
        Assert.Equal(meadow, AfterLeaving());

        static Vector2 AfterLeaving()
        {
            PlayedField.Map.SkipGoBackPlane(); // the map is left, or the game saved
            var owned = UserDataManager.Instance.OwnedTransportationList.Find(static o => o.Id == errata)!;
            // Once the way back is skipped, the owned data has to agree with the figure on the
            // map.
            Assert.Equal(WaitsAt(errata), new((int)owned.Position.X, (int)owned.Position.Y));
            return WaitsAt(errata);
        }
    }

    [Theory]
    [InlineData("SkyAtDusk")]
    [InlineData("SkyOfPaper")]
    public void A_scene_turns_the_sky(string call)
    {
        Fly(meadow);
        var before = Sky;
        Run($"SysCall {call}; Exit");
        // The sky gets 300 frames to reach its new colour; with too few, a colour on the way would
        // be compared.
        field.Host.Step(300);
        var after = Sky;
        Assert.NotEqual(before, after);
        Run("SysCall SkyByDay; Exit");
        field.Host.Step(300);
        Assert.Equal(before, Sky);
    }

    /// <summary>
    /// The background colour of the camera for the view from above, packed into one number so that
    /// two skies compare as a whole.
    /// </summary>
    static uint Sky => CommonCamera.Instance!.ScreenEffectBirdViewRTCamera.Background.Packed;

    void Run(string scene, System.Action? meanwhile = null)
    {
        // The scene is stored in the current map under a fixed name, so a second Run overwrites
        // the first.
        MapLoadProcessor.GetMapManager().CurrentMapModel!.AssetData.ScriptList["scene"] = new("scene", ScriptText.Script(scene));
        var machine = Interpreter.Integrator.Instance!;
        machine.eventAccessor!.CreateActionScript().RunScript("scene", true, true);
        // Waits until the machine works and later until it is done; asked at once, the second wait
        // could be over before the scene began. In between, meanwhile runs with the scene under
        // way.
        field.Host.Until(() => machine.working, 1);
        meanwhile?.Invoke();
        field.Host.Until(() => !machine.working, 20);
        Settle();
    }

    [Fact]
    public void A_taxi_goes_home_by_itself()
    {
        Fly(meadow);
        var (map, station) = (PlayedField.Map, meadow + new Vector2(4, 0));
        // The station lies four cells east of the meadow. The balloon is left there and must find
        // back to the meadow, where Fly had boarded it.
        map.PlaneTaxi(Player, new(1, "", "", 0, (int)station.X, (int)station.Y));
        field.Host.Until(() => Place == station && !Player.IsMoving, 6);
        Land();
        Assert.Equal(station, WaitsAt(errata));
        map.PlaneBackHomeStartSetup();
        map.PlaneBackHome();
        field.Host.Until(() => WaitsAt(errata) == meadow, 10);
        // Being back isn't enough: within 90 more frames the balloon must be ready to be boarded
        // and show the icon for it.
        field.Host.Step(90);
        var plane = Interpreter.Integrator.Instance!.entityAccessor!.GetTransportation(errata)!.MapObject as FieldNonPlayer;
        Assert.Equal((true, FieldInteractiveIcon.InteractiveIconType.GetOn), (plane!.CanAction, plane.InteractiveIcon!.IconType));
        Stand(meadow - Vector2.UnitX);
        field.Host.Tap(Key.Z);
        field.Host.Until(() => IsAbove, 3);
    }
}
