/*
 * Checks materials from two sides: the values they hold for a shader, and the pixels those values
 * produce. The first test needs no host and reads back through indexers and typed getters what was
 * set. The other two draw into a small hidden host, decode the PNG snapshot and compare single
 * pixels. The broken shaders also divert the static Log.Sink to catch what is reported.
 */
using System.Numerics;

namespace Engine.Tests;

[Trait("Speed", "Slow")]
public sealed class MaterialTests
{
    /// <summary>
    /// pixel() puts a different value into each channel: red from _Color or GLOWS, green from the
    /// fourth of _Steps, blue from _Size.y / 10, which is .5 by default. One pixel thus tells
    /// whether all three arrived.
    /// </summary>
    const string Source = """
        #pragma name Test/Values
        #pragma queue 2450
        #pragma switches GLOWS IS_DARK
        uniform sampler2D _MainTex;
        uniform int _Count = 3;
        uniform vec2 _Size = vec2(4, 5);
        uniform float _Steps[5] = { .5 };
        uniform vec4 _Color = vec4(1);
        uniform bool _IsOn = true;
        vec4 pixel()
        {
            vec4 c = _Color;
        #ifdef GLOWS
            c.r = 1.;
        #endif
            return vec4(c.r, _Steps(3), _Size.y / 10., 1.);
        }
        """;

    [Fact]
    public void Values_read_back_and_unknown_names_are_skipped()
    {
        var m = new Material(new Shader("test", Source));
        Assert.Equal((3, 1, 2450, "Test/Values"), (m["_Count"], m["_IsOn"], m.OwnQueue, m.Shader.Name));
        // The single .5 in the braces fills all five elements.
        Assert.Equal([.5f, .5f, .5f, .5f, .5f], m.Read("_Steps").ToArray());
        m["_Count"] = 2.5f;
        m["_Nothing"] = 1;
        m["IS_DARK"] = 1;
        m.Set("_Color", new Color(.1f, .2f, .3f, .4f));
        // One value more than the array holds: the sixth is dropped, and element 4 of the copy
        // reads 5 below.
        m.Set("_Steps", [1, 2, 3, 4, 5, 6]);
        m.Set("_MainTex", Texture.Gray);
        m.SetPart("_MainTex", new(.5f, 0, 2, 1));
        // Cloned before the next two changes, so the copy must still give 2.5 and the grey
        // texture.
        var copy = (Material)m.Clone();
        m["_Count"] = 9;
        m.Set("_MainTex", null);
        Assert.Equal((2.5f, 0, 1, 0), (copy["_Count"], copy["_Nothing"], copy["IS_DARK"], copy["GLOWS"]));
        Assert.Equal(
            (new Color(.1f, .2f, .3f, .4f), new Vector4(4, 5, 0, 0), 5),
            (copy.Color("_Color"), copy.Vector("_Size"), copy.Read("_Steps")[4])
        );
        Assert.Equal(
            (Texture.Gray, new Area(.5f, 0, 2, 1), false),
            (copy.Texture("_MainTex"), copy.Part("_MainTex"), copy.Has("_Nothing"))
        );

        // Values whose names the new shader also has are carried over; _Count is unknown to it, so
        // Has turns false.
        copy.Use(Shader.Named("Sprites/Default")); // both know the texture and the colour
        Assert.Equal((Texture.Gray, .2f, false), (copy.Texture("_MainTex"), copy.Color("_Color").G, copy.Has("_Count")));
    }

    [Fact]
    public void Things_with_values_of_their_own_are_drawn_with_them()
    {
        using var host = new Host(new() { Hidden = true, Size = (30, 10) });
        // Ten units of height on ten pixels make one unit a pixel, so the three sprites, ten wide
        // and centred at -10, 0 and 10, fill the picture side by side.
        new Node("camera").Add<Camera>().HalfHeight = 5;
        var shader = new Shader("test", Source);
        for (int i = 0; i < 3; i++)
        {
            var view = new Node("view").Add<SpriteView>();
            view.Sprite = new(Texture.White, new(0, 0, 10, 10), new(.5f));
            view.Node.Place = new(i * 10 - 10, 0, 0);
            view.Material = new(shader);
            view.Material.Set("_Color", new Color(i * .4f, 0, 0));
            view.Material.Set("_Steps", [0, 0, 0, i * .2f, 0]);
            view.Material["GLOWS"] = i == 1 ? 1 : 0;
        }
        var picture = Texture.FromPng("", host.Snapshot())!.Read();
        // Red, green and blue from the middle of each sprite, four bytes a pixel in row 5. The
        // second sprite has GLOWS, so its red is 255 instead of .4; its green is .2 * 255 = 51.
        // The third has .8 and .4, which gives 204 and 102.
        Assert.Equal(
            [0, 0, 128, 255, 51, 128, 204, 102, 128],
            new[] { 5, 15, 25 }.SelectMany(x => picture.Skip((5 * 30 + x) * 4).Take(3)).Select(b => (int)b)
        );
    }

    [Theory]
    [InlineData("vec4 pixel()\n{\n    return vec4(1) * nothing;\n}", "bad:3")]
    [InlineData("uniform vec9 _A;\n", "bad:1: ")]
    [InlineData("#include \"lost.glsl\"\n", "bad:1: there is no 'lost.glsl'")]
    [InlineData("#pragma blend _A 1\n", "'_A' is no number")]
    public void A_broken_shader_is_told_by_name_and_drawn_in_magenta(string source, string told)
    {
        using var host = new Host(new() { Hidden = true, Size = (10, 10) });
        var (log, before) = (new List<string>(), Log.Sink);
        Log.Sink = log.Add;
        try
        {
            new Node("camera").Add<Camera>().HalfHeight = 5;
            var view = new Node("view").Add<SpriteView>();
            view.Sprite = new(Texture.White, new(0, 0, 10, 10), new(.5f));
            view.Material = new(new Shader("bad", source));
            var picture = Texture.FromPng("", host.Snapshot())!.Read();
            // A second picture with the same broken shader must not report it again, as the log
            // may hold just one entry.
            host.Snapshot();
            Assert.Equal([255, 0, 255], picture[..3].Select(b => (int)b));
        }
        finally
        {
            Log.Sink = before;
        }
        Assert.Contains(told, Assert.Single(log));
    }
}
