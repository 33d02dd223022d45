/*
 * Checks the numbers behind the view rather than its pictures: how the field fits a window, where
 * the camera stops, which cells are drawn and how far scenery runs before it repeats. Other tests
 * cover the phases of entities, the shaking and the curves of shader values. Some need a whole
 * Coast, some a bare Host, and the sums over cells and rounds need neither. Log.Sink and
 * EntityManager are shared, so the tests that use them set them up or put them back.
 */
using System.FunctionCurves;
using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Entity;
using Vorn.Management;
using Vorn.Map;
using Vorn.Map.Custom;
using Vorn.Map.Renderer;
using Vorn.Systems.Camera;

namespace Game.Tests.Field;

/// What of the field is in view, and who is updated.
[Trait("Speed", "Slow")]
public sealed partial class ViewTests
{
    [Fact]
    public void Nothing_is_missing_in_the_template_of_scenery()
    {
        using var host = new Host(new() { Hidden = true });
        // Keeps the old sink, which is put back before the assertion, so that a failure does not
        // leave the log going into this list.
        var (problems, log) = (new List<string>(), Log.Sink);
        Log.Sink = problems.Add;
        // Loading and copying a template is the whole test; whatever is missing must turn up as a
        // line in the log.
        foreach (string template in (string[])["BackgroundMultipleScroll", "ForegroundMultipleScroll", "ForegroundAlphaMask"])
            Assets.Get<Template>(Assets.Table.Find("map_common", template)!)!.Copy();
        Log.Sink = log;
        Assert.Empty(problems);
    }

    /// Window, picture of the field, its part that is seen, and the width of a bar at the side.
    [Theory]
    [InlineData(1920, 1080, 320, 0, 1, 0)]
    [InlineData(1440, 1080, 240, 0, 1, 0)]
    [InlineData(2400, 1080, 420, .5f - 2400 / 5040f, .5f + 2400 / 5040f, 0)]
    [InlineData(2560, 1080, 420, .5f - 2560 / 5040f, .5f + 2560 / 5040f, 20 / 2560f)]
    [InlineData(540, 960, 320, 0, 1, 0)]
    public void The_picture_fits_each_window(int width, int height, int field, float left, float right, float bar)
    {
        // The field is 180 units high, so a window of 1080 shows each unit as 6 dots and a field
        // of 420 needs 2520. A width of 2400 shows 2400 / 2520 of it, cut evenly at both sides;
        // 2560 is 40 too wide, which leaves a bar of 20 on each side.
        using var coast = new Coast((width, height));
        var picture = FrontRenderTarget.GetRenderTex(FrontRenderTarget.Type.kField);
        Assert.Equal((field, 180), (picture.Width, picture.Height));
        var material = PostProcessLite.GetMaterial()!;
        Assert.Equal(left, material["_MainGameUL"], 5);
        Assert.Equal(right, material["_MainGameUH"], 5);
        Assert.Equal(bar, FrontRenderTarget.GetSideSpacerRate(), 5);
        // An upright window keeps the 320 units across: at 540 by 960 the height is 320 * 960 /
        // 540, and half of that is 2560 / 9.
        Assert.Equal(width < height ? 2560 / 9f : 90, CommonCamera.Instance!.CameraEvent.HalfHeight);

        // Away from the middle by different amounts, so that swapped or mirrored axes would show
        // on the way there and back.
        var pixel = new Vector2(width / 2f + 30, height / 2f - 20);
        var back = FrontRenderTarget.ConvertMainGamePosToScreenPos(
            FrontRenderTarget.ConvertScreenPosToMainGamePos(pixel, FrontRenderTarget.Type.kField),
            FrontRenderTarget.Type.kField
        );
        Assert.True(Vector2.Distance(pixel, back) < .01f);
        byte[] saved = FrontRenderTarget.TakeSavePicture();
        // The picture for a save is 320 by 180 with four bytes a dot, whatever the window.
        Assert.Equal(320 * 180 * 4, saved.Length);
        // Looks at the second byte of the outermost dots in row 90; a bar taken into the picture
        // would leave it 0.
        foreach (int x in (int[])[0, 319])
            Assert.True(saved[(90 * 320 + x) * 4 + 1] > 0, $"a black bar at {x}");
    }

    /// Where a window cuts the picture off, that part is seen which has the player in it.
    [Fact]
    public void A_cut_picture_follows_the_player()
    {
        using var coast = new Coast((1950, 1080)); // between 16:9 and 21:9
        // The window shows 325 of 420 units. With the player near the left edge of the map the cut
        // lies wholly on the right, so the seen part begins at 0; once he is back in the middle,
        // both sides lose the same.
        coast.Hero.Node.Place = new(-230, 0, 0);
        coast.Step();
        var material = PostProcessLite.GetMaterial()!;
        Assert.Equal(0, material["_MainGameUL"], 4);
        coast.Hero.Node.Place = default;
        coast.Step();
        Assert.Equal(.5f - 1950 / 5040f, material["_MainGameUL"], 4);
    }

    /// The edge of the map holds the view back, and tells by how much within a row of cells.
    [Theory]
    [InlineData(30, 15, 100, 45, 80, 30, 10)]
    [InlineData(30, 15, -100, -35, -80, -30, -5)]
    [InlineData(20, 11, 50, 0, 0, 0, 0)]
    public void The_camera_stays_on_the_map(int width, int height, float x, float y, float cameraX, float cameraY, float held)
    {
        // A map of 30 by 15 cells reaches 240 and 120 units from its middle, and the view 160 and
        // 90, so the camera may go 80 across and 30 up or down. The map of 20 by 11 is no larger
        // than the view, and the camera stays at 0.
        using var coast = new Coast((320, 180));
        coast.Follower.SetMapSize(
            new()
            {
                width = width,
                height = height,
                tilewidth = 16,
                tileheight = 16,
            },
            default
        );
        coast.Hero.Node.Place = new(x, y, 0);
        coast.Follower.UpdateController(default);
        Assert.Equal((new Vector3(cameraX, cameraY, 0), held), (coast.Follower.Node.WorldPlace, coast.Follower.ClampTileSubY));
        // Without the clamp the camera stands right on the hero, even where the view leaves the
        // map.
        coast.Follower.SetMapClamp(false);
        coast.Follower.UpdateController(default);
        Assert.Equal(new(x, y, 0), coast.Follower.Node.WorldPlace);
    }

    /// Views of 320 and 336 units need 23 cells; small maps have fewer, maps without end go on at their other side.
    [Fact]
    public void Cells_in_view()
    {
        var window = new CellWindow { MapWidth = 40, MapHeight = 30 };
        // 336 units are 21 cells and 320 are 20, yet both give 23, so the window keeps its size
        // between the two. Both measures are odd, which leaves one cell in the middle.
        window.Fit(new(336, 180));
        Assert.Equal((23, 15), (window.Width, window.Height));
        window.Fit(new(320, 180));
        Assert.Equal((23, 15), (window.Width, window.Height));
        // Eleven cells lie on each side of the middle and seven above and below. Column 11 is just
        // far enough from the edge, while row 5 has to move to 7.
        Assert.Equal((11, 7, 4), window.Centre(window.ToWorld(11, 5))); // held back by two rows, which count double
        Assert.Equal(23 * 15, window.Cells(20, 15, null).Length);
        Assert.Equal(23 * 15 * 4, window.Corners().Vertices.Length);

        // The map is smaller than the window in both directions, so each of its 80 cells comes
        // once, in order.
        window = new() { MapWidth = 10, MapHeight = 8 };
        window.Fit(new(320, 180));
        Assert.Equal((4, 4, 0), window.Centre(default));
        Assert.Equal(Enumerable.Range(0, 80), window.Cells(4, 4, null));
        Assert.Equal(80 * 4, window.Corners().Vertices.Length);

        window.LoopsAcross = true;
        // Across, the window is no longer cut to the map: it starts 11 columns left of 8, at -3,
        // which is column 7 of ten, and goes on at 0 after 9.
        Assert.Equal([7, 8, 9, 0], window.Cells(8, 4, null)[..4]);
    }

    /// A picture that runs half as fast as a map without end fits again after some rounds.
    [Theory]
    [InlineData(1000, .5f, 1600, true, 4)]
    [InlineData(400, 1, 1600, true, 0)]
    [InlineData(1000, .5f, 1600, false, 0)]
    public void Rounds_of_scenery(float size, float speed, float map, bool loops, int laps)
    {
        var axis = new ScrollAxis("_OffsetX", "_AutoScrollOffsetX", "_HManualScroll", "_HLoopSize", "_HBottomSize", "_LeftOffset")
        {
            Size = size,
            Speed = speed,
            Map = map,
            Follows = true,
            Picture = 100,
        };
        // A round of the map moves the picture by 800, and 800 fits into 1000 evenly after five
        // rounds, so the count runs from 0 to 4. A picture of 400 at full speed fits after one
        // round, and without a loop there is nothing to count.
        axis.FindLapLimit(loops);
        Assert.Equal(laps, axis.LapLimit);
    }

    sealed partial class Someone : Entities
    {
        public int Attribute;
        /// <summary>
        /// The test puts one list into both entities, so that the order of calls between them can
        /// be seen too.
        /// </summary>
        public List<string> Told = [];

        public override int GetUpdateAttribute() => Attribute;

        public override void UpdateEntity() => Told.Add("update " + Attribute);

        public override void SelectedTargetEntity() => Told.Add("select " + Attribute);

        public override void RemovedTargetEntity() => Told.Add("remove " + Attribute);
    }

    [Fact]
    public void Entities_are_updated_in_their_phase()
    {
        using var host = new Host(new() { Hidden = true, Size = (32, 32) });
        var (manager, told) = (EntityManager.Instance, new List<string>());
        // Compares everything told since the last call, in its order, and clears the list; with no
        // words it asserts that nobody was called.
        void Expect(params string[] words)
        {
            Assert.Equal(words, told);
            told.Clear();
        }
        manager.UnregisterEntityAll();
        manager.SwitchCurrentUpdateTargetEntities(0, false);
        // The attribute is set before registering, since it decides in which phase the entity
        // takes part.
        Someone Make(int attribute) => new Node("someone").Add(new Someone { Attribute = attribute, Told = told });
        Someone field = Make(EntityUpdateAttribute.Field),
            menu = Make(EntityUpdateAttribute.Menu);
        manager.RegisterEntity([field, menu]);
        manager.UpdateEntities();
        Expect();

        // The words show the attributes as numbers: 2 for the field, 4 for the menu.
        manager.SwitchCurrentUpdateTargetEntities(EntityUpdateAttribute.None | EntityUpdateAttribute.Field, true);
        manager.RegisterEntity(field); // twice is once
        manager.UpdateEntities();
        Expect("select 2", "update 2");
        // A switched-off entity is not updated, but it stays registered and still hears that its
        // phase is over.
        field.Node.Active = false;
        manager.UpdateEntities();
        manager.SwitchCurrentUpdateTargetEntities(EntityUpdateAttribute.Menu, true);
        manager.UpdateEntities();
        Expect("remove 2", "select 4", "update 4");
        // Destroyed without being unregistered, the menu must drop out quietly, with no update and
        // no farewell.
        menu.Node.DestroyNow();
        manager.UpdateEntities();
        Expect();
    }

    [Fact]
    public void A_shake_jumps_within_its_range_until_it_is_stopped()
    {
        using var host = new Host(new() { Hidden = true, Size = (32, 32) });
        var shaker = new Node("shaker").Add<Shaker>();
        var seen = new List<Vector2>();
        // The shaker moves nothing itself; it hands its offset to this callback, which keeps them
        // in order.
        shaker.Setup((x, y) => seen.Add(new(x, y)));
        shaker.Play(Shaker.Type.VerticalHigh, 0);
        for (int i = 0; i < 100; i++)
            host.Step();
        Assert.All(seen, p => Assert.True(Math.Abs(p.X) <= 1 && Math.Abs(p.Y) <= 4));
        // Many different values that pass 2 in both directions, so neither a standing offset nor a
        // tiny tremble would do.
        Assert.True(seen.Distinct().Count() > 90 && seen.Max(p => p.Y) > 2 && seen.Min(p => p.Y) < -2);
        shaker.Stop();
        host.Step();
        // The last two offsets are zero, so whatever was shaken is back in its place.
        Assert.Equal([default, default], seen[^2..]);
    }

    /// A number and a part of a colour; a second start takes the place of the first.
    [Fact]
    public void Values_of_shaders_follow_curves()
    {
        using var host = new Host(new() { Hidden = true, Size = (32, 32) });
        var material = new Material(Shader.Named("MapWaterOpaqueTileShader"));
        var properties = new MapCustomProperties();
        properties.AddShaderEffect("water", new(material, 2));
        // The part after the colon picks one channel of a colour; a name without it stands for a
        // number.
        void Start(float to, float seconds) =>
            properties.StartShaderEffect(
                "water",
                new Dictionary<string, KeyFrame[]>
                {
                    ["_WaterDepthLevel"] = KeyFrame.CreateSimpleLinear(seconds, 0, to),
                    ["_WaterColor:G"] = KeyFrame.CreateSimpleLinear(seconds, 0, 1),
                },
                2
            );
        host.Step();
        Start(100, 9);
        // Had the first start gone on, the depth would be near 2.8 after 15 steps; the second
        // brings it to 1, halfway to 2.
        Start(2, .5f);
        for (int i = 0; i < 15; i++)
        {
            // The host steps first, so that time has moved on when the curves are read.
            host.Step();
            properties.UpdateShaderEffects();
        }
        Assert.Equal((1f, .5f), (MathF.Round(material["_WaterDepthLevel"], 3), MathF.Round(material.Color("_WaterColor").G, 3)));
        Assert.True(properties.ShaderEffectIsActive("water"));
        // Together 31 steps, one more than the half second needs: the end value stays in the
        // material while the effect is over.
        for (int i = 0; i < 16; i++)
        {
            host.Step();
            properties.UpdateShaderEffects();
        }
        Assert.Equal(2, material["_WaterDepthLevel"]);
        Assert.False(properties.ShaderEffectIsActive("water"));
    }
}
