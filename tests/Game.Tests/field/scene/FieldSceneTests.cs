/*
 * Tests what the field offers to scripts and menus: entity numbers, scrolling, signs, the menu,
 * pictures of the map, help and treasure counts. Most tests build a small map from text, where @
 * is the player and a slash begins a new row, with further strings placing entities by cell. They
 * then call the field or press keys, let a counted number of frames pass, and compare. Much of the
 * state sits in static instances, so a test that changes what outlives its field has to put it
 * back.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using Game.Tests.Data;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Interpreter;
using Vorn.Map;
using Vorn.Scene;
using Vorn.Systems;
using Vorn.UI;
using Vorn.UI.Gps;
using static Vorn.Tests.PlayedField;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>What scripts and menus ask the field for.</summary>
[Trait("Speed", "Slow")]
public sealed class FieldSceneTests
{
    [Fact]
    public void Everybody_has_a_number()
    {
        using var field = new PlayedField("@..", "2,0 NPC action_id=2 message_key=HELLO");
        var people = Integrator.Instance!.entityAccessor!;
        Assert.Same(Find<FieldNonPlayer>(2), people.GetFieldEntity(2));
        Assert.IsType<FieldScrollDummyEntity>(people.GetFieldEntity(0));
        Assert.Same(people.GetPlayerPuppetEntity(), people.GetFieldEntity(-1001));
        Assert.Same(people.GetPlayerPuppetEntity(), people.GetFieldEntity(-1010));
        // -1007 lies between two numbers that give the puppet and still gives nothing, so those
        // numbers are no unbroken range.
        Assert.All([99, -999, -1007, -1020], id => Assert.Null(people.GetFieldEntity(id)));

        PlayedField.Map.ChangeCameraTarget(2);
        // The order matters: the view goes to the person in cell 2 first, and number 0 then takes
        // over from there. That is why the dummy is found at (2, 0).
        PlayedField.Map.ChangeCameraTarget(0); // from where the camera is now
        Assert.Equal(new(2, 0), CellOf(people.GetFieldEntity(0)!));
    }

    [Fact]
    public void The_view_wanders_and_its_ground_changes_colour()
    {
        using var field = new PlayedField("@..");
        var (map, ground) = (PlayedField.Map, PlayedField.Map.GetBackdropColor());
        map.SetMapScrollOffset(new(32, 0), .5f);
        ground.ColorFade(Color.Black, Color.White, .5f);
        // Half a second is 30 frames here. After 15 of them the offset is 32 / 2 = 16 and the red
        // is halfway from 0 to 1; the 16 that follow go one frame past the end.
        field.Host.Step(15);
        Assert.Equal((16, .5f), (map.MapScrollOffset.X, ground.GetCurrentColor().R));
        Assert.False(ground.IsCompleted());
        field.Host.Step(16);
        Assert.Equal((new Vector2(32, 0), Color.White, true), (map.MapScrollOffset, ground.GetCurrentColor(), ground.IsCompleted()));
        // This adds to the offset reached, and a duration of 0 applies it at once: 32 - 8 = 24 and
        // 0 + 4 = 4.
        map.AddMapScrollOffset(new(-8, 4), 0);
        Assert.Equal(new(24, 4), map.MapScrollOffset);
    }

    [Fact]
    public void Signs_that_are_switched_off_leave_the_small_map_at_once()
    {
        using var field = new PlayedField(
            "@........./..........",
            "3,0 MinimapIcon minimap_icon_type=1",
            "5,0 MinimapIcon minimap_icon_type=2"
        );
        // Counts signs that are both living and shown, so it does not matter whether switching off
        // hides or removes them.
        static int Seen() => MapUIManager.Instance.Hud!.Node.Gather<GpsSign>().Living().Count(s => s.Node.IsShown);
        Assert.Equal(2, Seen());
        // With -1 the signs of both types, 1 and 2, must go.
        PlayedField.Map.SwitchMinimapIconLayerEnable(-1, false);
        field.Host.Step(2);
        Assert.Equal(0, Seen());
    }

    [Fact]
    public void A_place_tells_its_name_once()
    {
        using var field = new PlayedField();
        var request = new LoadData();
        request.NextMapData(MasterManager.GetList<Data.Master.Map>().First(m => m.MapName == "saltmouth").Id, 2, ViewType.Normal);
        Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.EventGotoMap(request, true, true);
        field.Until(State.Player, 10);
        field.Host.Step(20);
        var sign = Scenes.Find("FieldMap/titles/mapTitle/sign")!;
        Assert.Equal((true, "Saltmouth"), (sign.Active, sign.Gather<Label>().Find(l => true)!.Text));
        // The name stands there after 20 frames and must be gone after 150.
        field.Host.Step(130);
        Assert.False(sign.Active);
    }

    [Fact]
    public void Nobody_walks_on_while_the_player_is_asked_whether_to_leave()
    {
        using var field = new PlayedField("@....");
        field.Press(Key.Escape);
        Assert.True(QuitQuestion.Instance!.IsOpen);
        field.Host.Hold(Key.DownArrow, 30); // the question has the keys, and begins with "No"
        Assert.Equal(default, Place);
        field.Press();
        field.Host.Step(10);
        Assert.False(QuitQuestion.Instance.IsOpen);
        field.Walk(2, 0);
        Assert.Equal(new(2, 0), Place);
    }

    [Fact]
    public void The_game_lies_still_and_dark_behind_a_menu()
    {
        using var field = new PlayedField("@....");
        var game = CommonCamera.Instance!.CameraFieldTileMap;
        field.Host.Tap(Key.Return);
        field.Until(State.Menu);
        // The state becomes Menu before the field's camera is hidden, so that has a wait of its
        // own.
        field.Host.Until(() => !game.Node.IsShown, 2);
        Assert.True(MenuManager.Instance.IsOpen);
        field.Host.Step(20);
        field.Press(Key.X);
        field.Until(State.Player);
        // Likewise on the way back: the state alone does not yet say that the game can be played.
        field.Host.Until(() => Scenes.Any<MainGame>()!.IsPlayable(State.Player), 2);
        Assert.Equal(
            (true, false, 0, 1),
            (
                game.Node.IsShown,
                MenuManager.Instance.IsOpen,
                PostProcessLite.GetMaterial()!["BLUR_MAIN_GAME"],
                PostProcessLite.GetMaterial()!["_OverlayAlpha"]
            )
        );
        field.Walk(2, 0);
        Assert.Equal(new(2, 0), Place);
    }

    [Fact]
    public void Menus_open_although_somebody_stands_in_the_companions_way()
    {
        using var field = new PlayedField("@....", "3,0 NPC action_id=2");
        var entities = Interpreter.Integrator.Instance!.entityAccessor!;
        entities.JoinCompanionEntity(1, 0);
        var companion = entities.GetCompanionEntity()!;
        var person = Find<FieldNonPlayer>(2).Node.WorldPlace;
        companion.Show(0);
        // He is set one cell to the left of the person and sent onto that person's cell, so that
        // he is still under way when the menu is asked for.
        companion.Node.WorldPlace = person - new Vector3(MapConstants.DotPerCell, 0, 0);
        companion.MoveTo([person], null);
        // Without this the test could pass with a companion who stands still, and would prove
        // nothing.
        Assert.True(companion.IsMoving);
        field.Host.Tap(Key.Return);
        field.Until(State.Menu);
    }

    [Fact]
    public void What_was_used_in_the_menu_works_on_the_map()
    {
        using var field = new PlayedField("@....");
        Tables.Fill<Script>("id=9 script_name=nothing");
        var (game, behind) = (Scenes.Any<MainGame>()!, MenuManager.s_menu_accessor!);
        behind.DisableFieldMap(MenuManager.DisableFieldMapMode.kBoth);
        Assert.False(behind.FieldMapIsActive());
        // Asked for while the map is switched off; the script has to wait until the field is back.
        behind.RequestItemScript(9);
        behind.EnableFieldMap();
        game.ChangeState(State.Player, FieldMap.CreateRetruenMenuArguemtns());
        // Passing through Event shows that the script was really run. Waiting for Player alone
        // could be met without it.
        field.Until(State.Event);
        field.Until(State.Player);
        field.Walk(2, 0);
        Assert.Equal(new(2, 0), Place);
    }

    [Fact]
    public void A_scene_shows_twice_as_much_of_the_map()
    {
        string row = new('.', 40);
        // 25 rows of 40 cells, with the player in column 20 of row 12. That is ground enough
        // around him for the view at double scale.
        using var field = new PlayedField(
            $"{string.Join('/', Enumerable.Repeat(row, 12))}/{row[..20]}@{row[21..]}/{string.Join('/', Enumerable.Repeat(row, 12))}"
        );
        int near = Zoom(1);
        // Twice the map in the same picture halves the player in width and height, so about a
        // quarter of his pixels remain. With 300 near ones, 60 to 100 would pass, and 75 is
        // expected.
        Assert.InRange(Zoom(2), near / 5, near / 3);
        Assert.Equal(near, Zoom(1));

        // In the middle, the player is all that is not ground.
        int Zoom(float scale)
        {
            FrontRenderTarget.SetCameraRTScale(FrontRenderTarget.Type.kField, CommonCamera.Instance!.CameraFieldTileMap, scale, picture =>
                PlayedField.Map.OnChangeRTScale(picture, scale)
            );
            field.Host.Step(2);
            // Four bytes make one pixel, so reading them as uint lets whole pixels be compared.
            // The first one, in a corner, stands for the ground.
            var pixels = MemoryMarshal.Cast<byte, uint>(Texture.FromPng("seen", field.Host.Snapshot(), 320)!.Read());
            int others = 0;
            // i % 320 is the column. Only columns 81 to 239 count, which keeps whatever is drawn
            // at the sides out of the sum.
            for (int i = 0; i < pixels.Length; i++)
                if (i % 320 is > 80 and < 240 && pixels[i] != pixels[0])
                    others++;
            return others;
        }
    }

    [Fact]
    public void Maps_have_pictures_that_can_be_saved()
    {
        using var field = new PlayedField("@..");
        var pictures = MapScreenShotProcedure.Instance;
        pictures.RunScreenShot(1, 0, -1, null);
        Assert.Equal((320, 180), (pictures.ScreenShotTexture!.Width, pictures.ScreenShotTexture.Height));
        byte[] all = pictures.ScreenShotTexture.Read();
        pictures.RunScreenShot(new Engine.Area(150, 80, 30, 20), 1, 0, -1, false);
        var part = pictures.ScreenShotTexture!;
        // The part begins in row 80 at column 150, which is pixel 80 * 320 + 150 = 25750, times 4
        // bytes. Its first row of 30 pixels must equal that stretch of the whole picture.
        Assert.Equal(all.AsSpan((80 * 320 + 150) * 4, 30 * 4), part.Read().AsSpan(0, 30 * 4));
        // Two empty pictures would be equal as well; a byte between the extremes shows that
        // something was drawn.
        Assert.Contains(part.Read(), b => b is > 0 and < 255);

        var back = MapScreenShotProcedure.StringToTexture(MapScreenShotProcedure.TextureToString(part))!;
        Assert.Equal((30, 20), (back.Width, back.Height));
        Assert.Equal(part.Read(), back.Read());
        Assert.Null(MapScreenShotProcedure.StringToTexture("no picture"));
        // 300 + 30 goes beyond the width of 320, and such an area is refused, not cut to fit.
        Assert.Throws<ArgumentOutOfRangeException>(() => pictures.RunScreenShot(new Engine.Area(300, 0, 30, 20), 1, 0, -1, false));
    }

    [Fact]
    public void Small_maps_show_the_places_and_not_the_people()
    {
        using var field = new PlayedField();
        var controller = (FieldController)PlayedField.Map;
        var (camera, middle) = (CommonCamera.Instance!.CameraFieldMinimapRT, CommonCamera.Instance.CameraFieldMain.Node.WorldPlace);
        camera.Node.Active = true;
        field.Host.Step(2);
        field.Host.Snapshot();

        var whole = controller.Minimap.TakeWholeMap(); // at the same time: the water moves
        var cells = PlayedField.Map.GetCurrentMappingData()[0];
        Assert.Equal((16 * cells.GetLength(0), 16 * cells.GetLength(1)), (whole.Width, whole.Height));
        // Offsets count from the middle of a picture. The lower bound stops the view at the map's
        // edge: for a map 800 high it is (544 - 800) / 2 = -128, which is row 272, and a view 544
        // high around it just begins at row 0.
        Assert.Equal(Around(whole, (int)middle.X, Math.Max((int)middle.Y, (544 - whole.Height) / 2)), Around(camera.Target!, 0, 0));

        // The quay with its lamps and people, at the lower edge of the map.
        static byte[] Around(Texture picture, int x, int y)
        {
            // Cuts out 80 rows of 200 pixels, from 100 left of the middle, so that pictures of
            // different sizes can be compared byte by byte.
            var pixels = picture.Read();
            return
            [
                .. Enumerable
                    .Range(y + picture.Height / 2, 80)
                    .SelectMany(row => pixels.AsSpan((row * picture.Width + x + picture.Width / 2 - 100) * 4, 200 * 4).ToArray()),
            ];
        }
    }

    [Fact]
    public void The_short_way_to_the_screen_looks_like_the_long_one()
    {
        using var field = new PlayedField();
        var screen = PostProcessLite.GetMaterial()!;
        Assert.Equal((1, 1), (screen["PLAIN"], screen["WHOLE_PIXELS"]));
        // No step is made between the two pictures, so nothing on the map moves and any difference
        // comes from the way of drawing.
        byte[] seen = field.Host.Snapshot();
        (screen["PLAIN"], screen["WHOLE_PIXELS"]) = (0, 0);
        Assert.Equal(seen, field.Host.Snapshot());
        PostProcessLite.SetMainGameFilterColor(new(0, 0, 0, .5f));
        field.Host.Step();
        Assert.Equal(0, screen["PLAIN"]);
    }

    [Fact]
    public void The_menu_button_stands_in_the_corner_of_the_picture()
    {
        // Size is static and is read when a field is made. It is set before the constructor runs
        // and put back in the finally, or later tests would get this window too.
        var before = PlayedField.Size;
        PlayedField.Size = (360, 480); // with bars above and below
        try
        {
            using var field = new PlayedField("@....");
            field.Walk(1, 0);
            field.Host.Step(200); // who stands about is shown the way
            field.Host.Click(275, 150);
            field.Until(State.Menu);
        }
        finally
        {
            PlayedField.Size = before;
        }
    }

    [Fact]
    public void Who_stops_for_a_while_is_shown_the_keys()
    {
        using var field = new PlayedField("@....");
        // Longer than the wait that brings the help further down, so it is the missing first step
        // that keeps it away.
        field.Host.Step(240);
        Assert.False(MapUIManager.Instance.IsHelpShown); // before the first step
        field.Walk(1, 0);
        // The help comes somewhere between 170 and 190 frames of standing still, and the next step
        // takes it away.
        field.Host.Step(170);
        Assert.False(MapUIManager.Instance.IsHelpShown);
        field.Host.Step(20);
        Assert.True(MapUIManager.Instance.IsHelpShown);
        field.Walk(1, 0);
        Assert.False(MapUIManager.Instance.IsHelpShown);
    }

    /// Rows of cells, nearer ones first; a half goes to the even side.
    [Theory]
    [InlineData(0, 0)]
    [InlineData(15.5f, 2)]
    [InlineData(16.5f, 2)]
    [InlineData(32.5f, 4)]
    [InlineData(-.5f, 0)]
    [InlineData(-1, -2)]
    [InlineData(-17, -4)]
    public void Depths(float height, float depth) => Assert.Equal(depth, FieldPlacement.DepthOf(height));

    [Fact]
    public void Treasures_are_counted()
    {
        Tables.Fill<TreasureBox>(
            "id=1 treasure_type=1 count=1 flag=3",
            "id=2 treasure_type=1 flag=4",
            "id=3 treasure_type=2 flag=300",
            "id=4 treasure_type=2 count=2 flag=301"
        );
        DataStorage.Instance.Initialize();
        foreach (int flag in (int[])[3, 4, 300])
            StoryFlag.Set(flag, true, DataStorage.Category.kTreasureFlag1);
        // Flags 3, 4 and 300 are set. Box 2 is open but has no count, so only box 1 is counted as
        // a chest. Box 3 has none either and counts only when true is passed; box 4 is still
        // closed.
        Assert.Equal(
            (1, 0, 1),
            (
                TresureBoxUtility.GetOpenChestCount(),
                TresureBoxUtility.GetOpenHiddenItemCount(false),
                TresureBoxUtility.GetOpenHiddenItemCount(true)
            )
        );
        // These are ids and not flags: 3 and 4 ask for flags 300 and 301, and the second is not
        // set. An empty list counts as got.
        Assert.Equal(
            (true, false, true),
            (TresureBoxUtility.IsGetItems([1, 3]), TresureBoxUtility.IsGetItems([3, 4]), TresureBoxUtility.IsGetItems([]))
        );
        // The storage is shared, so the flags set above would still be there for later tests.
        DataStorage.Instance.Initialize();
    }
}
