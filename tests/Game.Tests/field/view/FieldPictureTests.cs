/*
 * Compares pictures of a small coast with stored references, one scene for each effect. A test
 * paints its layers in the callback of Coast, starts an effect or moves the hero, lets some frames
 * pass and calls Check; a fade is also measured by its numbers. Sixty steps make a second, so the
 * counts of steps decide how far an animation has come when the picture is taken. Changing them or
 * a painted pattern means new reference pictures.
 */
using System.FunctionCurves;
using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Management;
using Vorn.Map;
using Vorn.Map.Filter;

namespace Game.Tests.Field;

/// How the field looks: a small scene for each kind of thing that covers, moves or colours it.
[Trait("Speed", "Slow")]
public sealed class FieldPictureTests
{
    static readonly (int, int) size = (320, 180);

    /// <summary>
    /// Stays between 0 and 1, since two waves of a quarter are added to a half. Across, it repeats
    /// after 20.37 * 2π, about 128 dots, so a picture of that width has no seam at its sides.
    /// </summary>
    static float Cloud(int x, int y) =>
        .5f + .25f * MathF.Sin(x / 20.37f + MathF.Sin(y / 13.58f)) + .25f * MathF.Sin(y / 10.19f + MathF.Sin(x / 20.37f) * 2);

    [Fact]
    public void Water_moves_over_its_ground()
    {
        using var coast = new Coast(size, l => l.Water = Coast.Layers.Properties(("highlight_intensity", "float", "25")));
        // Moves the view away from the middle of the map, so that the picture also depends on the
        // camera's place.
        coast.Hero.Node.Place = new(40, -20, 0);
        coast.Step(2);
        coast.Check("water");
    }

    [Fact]
    public void Scenery_lies_behind_and_before_the_tiles()
    {
        using var coast = new Coast(size, l =>
        {
            // Punches holes through which the far layer shows: in every third row, three of seven
            // cells running are emptied. Cells 0 to 2 and 7 to 9 go, while cell 30, the first of
            // the second row, stays.
            for (int i = 0; i < l.Ground.Length; i++)
                if (i % 7 < 3 && i / Coast.Width % 3 == 0)
                    l.Ground[i] = 0;
            l.Scenery(
                "FarBGLayer1",
                Coast.Picture(400, 240, (x, y) => new(.2f + y / 480f, .3f + y / 480f, x % 32 < 2 || y % 32 < 2 ? 1 : .6f)),
                ("h_manual_scroll", "bool", "true"),
                ("v_manual_scroll", "bool", "true"),
                ("screen_effect", "bool", "true")
            );
            // The alpha goes in steps of an eighth: a cloud of 0.6 gives 2.4, cut down to 2, and
            // so 0.25. The tiles therefore show through.
            l.Scenery(
                "NearBGLayer1",
                Coast.Picture(128, 128, (x, y) => new(1, 1, 1, MathF.Floor(Cloud(x, y) * 4) / 8)),
                ("auto_scroll", "bool", "true"),
                ("h_speed", "float", "60"),
                ("fit_screen_width", "bool", "true"),
                ("fit_screen_height", "bool", "true")
            );
        });
        // Half a second, in which the near layer scrolls by itself.
        coast.Step(30);
        coast.Check("scenery");
    }

    /// Open sea behind an island; an event has stirred up a vortex.
    [Fact]
    public void An_ocean_has_a_vortex()
    {
        using var coast = new Coast(size, l =>
        {
            // Leaves an island of columns 4 to 13 and rows 6 to 11. Cell 185 is column 5 of row 6
            // and stays; cell 180 is column 0 and becomes sea.
            for (int i = 0; i < l.Ground.Length; i++)
                if (i % Coast.Width is < 4 or > 13 || i / Coast.Width is < 6 or > 11)
                    l.Ground[i] = 0;
            // The 480 by 288 are the map's own size in units. The list of textures begins with two
            // empty names, so the noise is its third entry.
            l.Scenery(
                "FarBGLayer1",
                Coast.Picture(64, 64, (_, _) => Color.White),
                ("width", "int", "480"),
                ("height", "int", "288"),
                ("h_manual_scroll", "bool", "true"),
                ("v_manual_scroll", "bool", "true"),
                ("opaque_shader", "string", "WorldmapFarBgWarterSurfaceShader"),
                ("tex_asset_group", "string", "map_common"),
                ("textures", "string", ",,water_fluctuation_noise.png")
            );
        });
        // Rises from 0 to its value in 0.2 seconds, which is 12 steps; the 20 steps below let the
        // vortex reach its full strength.
        KeyFrame[] To(float value) => KeyFrame.CreateSimpleLinear(.2f, 0, value);
        // The effect is found by the name of the shader, which has to be the one given to the
        // scenery above.
        coast.Custom.StartShaderEffect(
            "WorldmapFarBgWarterSurfaceShader",
            new Dictionary<string, KeyFrame[]>
            {
                ["X"] = To(.7f),
                ["Y"] = To(.5f),
                ["R"] = To(.3f),
                ["T"] = To(3),
                ["I"] = To(1),
                ["A"] = To(1),
            },
            2
        );
        coast.Hero.Node.Place = new(40, 0, 0);
        coast.Step(20);
        coast.Check("ocean");
    }

    /// Halfway from one sky to the other, behind a roof of clear panes.
    [Fact]
    public void Distant_scenery_turns_into_another()
    {
        using var coast = new Coast(size, l =>
        {
            // Thirty columns divide by three, so the emptied cells line up from row to row and
            // columns 0, 3, 6 and so on remain as upright bars.
            for (int i = 0; i < l.Ground.Length; i++)
                if (i % 3 > 0)
                    l.Ground[i] = 0;
            l.Scenery(
                "FarBGLayer1",
                Coast.Picture(64, 64, (x, _) => x % 16 < 8 ? Color.White : new(1, .4f, .1f)),
                ("fit_screen_width", "bool", "true"),
                ("fit_screen_height", "bool", "true"),
                ("h_center_width", "int", "64"),
                ("v_center_height", "int", "64"),
                ("opaque_shader", "string", "MapFarBgCrossFadeShader"),
                ("tex_asset_group", "string", "map_common"),
                ("textures", "string", "water_condensing_pattern")
            );
        });
        // The ratio is set by hand and does not run with time, so the blend stands at exactly one
        // half.
        coast.Renderer.SetFarBgShaderParam("MapFarBgCrossFadeShader", "_BlendRatio", .5f);
        coast.Step(2);
        coast.Check("crossfade");
    }

    [Fact]
    public void A_lamp_opens_the_dark()
    {
        // The mask's name has to be the one under which Coast hands its round light to the
        // factory.
        using var coast = new Coast(size, l =>
            l.Scenery(
                "NearBGLayer2",
                Coast.Picture(32, 32, (_, _) => new(.15f, .12f, .3f)),
                ("fit_screen_width", "bool", "true"),
                ("fit_screen_height", "bool", "true"),
                ("h_center_width", "int", "32"),
                ("v_center_height", "int", "32"),
                ("blend_type", "int", "2"),
                ("mask_asset", "string", "lamp")
            )
        );
        // The map's left edge is at -240 and half a view is 160, so the camera stops at -80 and
        // the hero stands 140 units left of the middle.
        coast.Hero.Node.Place = new(-220, 0, 0); // at the edge, where the view stays behind
        coast.Renderer.ScalingAlphaMask(2, 1, .5f, .5f, null);
        coast.Step(31);
        coast.Check("lamp");
    }

    /// One figure by day, and three on their way through the dark past a lamp.
    [Fact]
    public void Figures_take_on_the_light_around_them()
    {
        using var coast = new Coast(size);
        coast.Hero.Node.Place = new(40, 0, 0); // light belongs to the map, not to the view
        coast.Step();
        // One dot for each cell of the map. Red is full beside column 17.5 and falls by a fifth
        // per column: column 20 has 1.1 - 0.5 = 0.6, and from column 23 on there is none.
        var light = Coast.Picture(Coast.Width, Coast.Height, (x, y) => new(Math.Clamp(1.1f - Math.Abs(x - 17.5f) / 5, 0, 1), .5f, 0));
        var figure = Studio.Art("figure", Coast.Shaders());
        // The figures stand at -80, -40, 0 and 40. The last is in column 17, next to the brightest
        // place, and the two before it come towards the light.
        for (int i = 0; i < 4; i++)
        {
            var view = new Node("figure").Add<SpriteView>();
            view.Sprite = new(figure, new(0, 0, 16, 32), new(.5f, 0));
            view.Node.Place = new(i * 40 - 80, 0, 200);
            // Each figure has a material of its own, because the first goes without the light's
            // texture.
            view.Material = new(Shader.Named("FieldMapObjectShader"));
            (view.Material["_WorldW"], view.Material["_WorldH"]) = (Coast.Width * 16, Coast.Height * 16);
            if (i > 0)
                view.Material.Set("_LightTex", light);
        }
        coast.Step();
        coast.Check("lamplight");
    }

    [Fact]
    public void Night_falls()
    {
        using var coast = new Coast(size);
        var night = (ColorFilterEntity)coast.Filters.GetFilterEntity(Category.ColorFilter, 0)!;
        night.Show(0);
        night.ColorFade(new Color(.1f, .1f, .4f, .6f), .5f);
        // The fade takes 30 steps; one more makes sure that it has ended, as the next line asks.
        coast.Step(31);
        Assert.False(night.IsColorFadeAnimation);
        coast.Check("night");
    }

    [Fact]
    public void A_cover_fades_in_and_out()
    {
        using var coast = new Coast(size);
        var cover = coast.Filters.GetFilterEntity(Category.ScreenFilter, 1)!;
        cover.Show(0);
        cover.FadeIn(.5f);
        // Fifteen of thirty steps, so the alpha is halfway.
        coast.Step(15);
        Assert.Equal(.5f, cover.TargetColor.A, .01f);
        Assert.True(cover.IsFadeAnimation);
        cover.FadeOut(.25f); // the first one jumps to its end
        coast.Step();
        // The way out takes 15 steps and starts from 1, so one step leaves 14 / 15, about 0.93.
        // Starting from the 0.5 reached before, it would be about 0.47.
        Assert.Equal(.93f, cover.TargetColor.A, .01f);
        coast.Step(16);
        Assert.Equal((0, false), (cover.TargetColor.A, cover.IsFadeAnimation));
    }

    /// Half a second after it began; the rest of the picture stands still.
    [Fact]
    public void A_warp_bends_a_ring_of_the_view()
    {
        using var coast = new Coast(size);
        coast.Filters.AddScreenEffectTask("sepia_ratio", 0, 1, 1, false);
        coast.Filters.UseScreenEffectFilter(
            new()
            {
                normalmap_texture_name = "ScreenEffect_Normal_Wave",
                distortion_strength = 5,
                use_wave = true,
                wave_interval = 5,
                wave_max_scale = 10,
                wave_time_scale = 1.05f,
            },
            false
        );
        coast.Step(30);
        coast.Check("warp");
        coast.Filters.StopScreenEffect();
        // Asked without another step: stopping has to switch the effect's node off at once.
        Assert.False(CommonCamera.Instance!.ScreenEffectRT.Node.Active);
    }

    /// A way around a corner, its light halfway, and the finger at its end.
    [Fact]
    public void A_touch_shows_its_way()
    {
        using var coast = new Coast(size);
        // The setting belongs to the whole game, so it is off just while the signs are made and
        // then gets its former value back.
        bool usesKeys = SystemConfig.Instance.IsTouchGamepadEnabled;
        SystemConfig.Instance.IsTouchGamepadEnabled = false;
        var signs = new FieldTouchAssetsHolder();
        signs.CreateTapObjectInstance(new Node("signs"));
        SystemConfig.Instance.IsTouchGamepadEnabled = usesKeys;
        signs.TouchMovementLineEntity!.Init();
        signs.FieldCursorFinger!.Init();
        // Turns a cell into the place of its middle: (0, 0) becomes (-88, -56), and (9, 5), where
        // the finger points, becomes (56, 24).
        Vector3 At(int x, int y) => new(x * 16 - 88, y * 16 - 56, 249);
        signs.TouchMovementLineEntity.ShowLine([
            At(0, 0),
            At(1, 0),
            At(2, 0),
            At(3, 0),
            At(4, 1),
            At(5, 2),
            At(6, 3),
            At(6, 4),
            At(6, 5),
            At(7, 5),
            At(8, 5),
            At(9, 5),
        ]);
        signs.TouchMovementLineEntity.VisualParent!.Place = new(0, 0, -40); // before all rows of tiles
        signs.FieldCursorFinger.Show(At(9, 5), new(1, 0), true);
        // This has to follow the making of the coast, which empties the manager; without it Step
        // would not update the two signs.
        EntityManager.Instance.RegisterEntity([signs.TouchMovementLineEntity, signs.FieldCursorFinger]);
        coast.Step(90);
        coast.Check("way");
    }
}
