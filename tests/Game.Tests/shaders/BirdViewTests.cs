/*
 * Draws the land at three heights side by side and compares the window with a stored picture. For
 * each height a rig of strips, sky, tower and camera is built, and its camera draws into a texture
 * that a Picture on the canvas shows. Lay chains the strips as child nodes, Quad makes the mesh
 * for strips and sky, and Repeat and Fade make the textures. A single step and snapshot at the end
 * cover all three views.
 */
using System.Numerics;
using Engine;
using Engine.Tests;

namespace Game.Tests;

/// <summary>The land as a bird sees it: the flat picture of a map on six strips, each bent against the one before, under sky and fog.</summary>
[Trait("Speed", "Slow")]
public sealed class BirdViewTests
{
    const float Width = 640,
        Height = 360;
    /// <summary>
    /// Shares of the picture's height from near to far, which add up to 1 so that the strips use
    /// the whole texture. With a Height of 360 they are 180, 90, 45, 22.5, 11.25 and 11.25 long.
    /// </summary>
    static readonly float[] parts = [.5f, .25f, .125f, .0625f, .03125f, .03125f];

    [Fact]
    public void The_land_bends_away_the_higher_one_flies()
    {
        using var host = new Host(new() { Hidden = true, Size = (720, 160) });
        var haze = new Color(.75f, .87f, 1);
        Texture land = Repeat(Studio.Art("shore"), 4),
            fog = Fade("fog", haze.WithAlpha(0), haze),
            sky = Fade("sky", haze, new(.2f, .4f, .8f));
        var screen = new Node("screen") { Layer = Layer.UI }.Add<Canvas>();
        // The window's camera sees the UI layer only, so the rigs reach the window through their
        // textures. Its order is above that of the rigs' cameras, which fill those textures.
        var window = new Node("window").Add<Camera>();
        (window.Mask, window.Order) = (1 << (int)Layer.UI, 1);
        for (int i = 0; i < 3; i++)
        {
            // Heights are 0, 0.5 and 1, and the same number drives the bend, the fog and the
            // camera.
            float height = i / 2f;
            // Rigs stand 10000 apart while their cameras see no further than 2000, so none shows
            // up in another's view.
            var rig = new Node("rig") { Place = new(i * 10000, 0, 0) };
            Lay(rig, land, fog, height);
            Quad(
                new Node("sky", rig) { Place = new(0, 60, 700) },
                new(-900, -250, 0),
                new(900, 250, 0),
                new(0, 0, 1, 1),
                "SkyboxShader",
                sky
            );

            var tower = new Node("tower", rig) { Place = new(40, 0, -20), Scale = new(1.5f) }.Add<SpriteView>();
            tower.Sprite = new(Studio.Art("figure"), new(0, 0, 16, 32), new(.5f, 0));
            tower.Material = new(Shader.Named("Vorn/Sprites/FieldMapObjectShader"));
            tower.Material["_UseBuilding"] = 1;
            tower.Material.Set("_FogTex", fog);
            (tower.Material["_FogRatio"], tower.Material["_VerticalPosRatio"]) = (height, .4f);

            // From height 0 to 1 the camera climbs from 60 to 150 and its tilt grows from 14 to 28
            // degrees.
            var camera = new Node("camera", rig)
            {
                Place = new(0, 60 + 90 * height, -200),
                Turn = new(14 + 14 * height, 0, 0),
            }.Add<Camera>();
            (camera.Mask, camera.FieldOfView, camera.Near, camera.Far, camera.Background) = (1 << (int)Layer.Default, 45, 1, 2000, haze);
            var picture = new Node("picture", screen.Node) { Layer = Layer.UI }.Add<Picture>();
            // Three views of 236 with two gaps of 6 fill the 720 pixels of the window. The factor
            // 1080 / 160 turns window pixels into units of the canvas.
            picture.Texture = camera.Target = new("view", 236, 160);
            picture.Box.Tie(Anchor.Center);
            (picture.Box.Size, picture.Box.Offset) = (new Vector2(236, 160) * (1080 / 160f), new((i - 1) * 242 * (1080 / 160f), 0));
        }
        host.Step();
        Reference.Check(host.Snapshot(), "birdview");
    }

    /// <summary>Each strip hangs at the far edge of the one before, so all that follow turn with it.</summary>
    static void Lay(Node rig, Texture land, Texture fog, float height)
    {
        var parent = rig;
        // Where the next strip begins, in its parent's space: half the land before the rig's
        // origin for the first, then the length of the strip before.
        float edge = -Height / 2,
            v = 0;
        for (int i = 0; i < parts.Length; i++)
        {
            // The first strip stays flat. Turns add up along the chain, so at height 1 the second
            // lies at 12 degrees and the sixth at 60.
            parent = new Node("strip", parent) { Place = new(0, 0, edge), Turn = new(i > 0 ? 12 * height : 0, 0, 0) };
            // Changed only after the node is placed, because the place needs the length of the
            // strip before and the quad needs its own.
            edge = parts[i] * Height;
            var material = Quad(
                parent,
                new(-Width / 2, 0, 0),
                new(Width / 2, 0, edge),
                new(0, v, 1, parts[i]),
                "BirdViewStripShader",
                land
            );
            material.Set("_FogTex", fog);
            material["_FogRatio"] = height;
            v += parts[i];
        }
    }

    /// <summary>
    /// The two middle corners take height and depth together from low or from high. That way one
    /// method serves the lying strips, which differ in Z, and the upright sky, which differs in Y.
    /// The material is returned for further settings.
    /// </summary>
    static Material Quad(Node node, Vector3 low, Vector3 high, Area uv, string shader, Texture texture)
    {
        var view = node.Add<MeshView>();
        var mesh = view.Mesh = new();
        mesh.Resize(4, 2);
        ((ReadOnlySpan<Vector3>)[low, new(high.X, low.Y, low.Z), new(low.X, high.Y, high.Z), high]).CopyTo(mesh.Points);
        ((ReadOnlySpan<Vector2>)[new(uv.X, uv.Y), new(uv.Right, uv.Y), new(uv.X, uv.Top), new(uv.Right, uv.Top)]).CopyTo(mesh.Uv);
        ((ReadOnlySpan<int>)[0, 1, 2, 2, 1, 3]).CopyTo(mesh.Triangles);
        view.Material = new(Shader.Named(shader));
        view.Material.Set("_MainTex", texture);
        return view.Material;
    }

    static Texture Repeat(Texture one, int times)
    {
        var all = new Texture(one.Name, one.Width * times, one.Height * times);
        var pixels = one.Read();
        // Copies go row by row: with 4 times, number 5 lands in column 1 of row 1.
        for (int i = 0; i < times * times; i++)
            all.Write(i % times * one.Width, i / times * one.Height, one.Width, one.Height, pixels);
        return all;
    }

    /// <summary>From one colour below to another above.</summary>
    static Texture Fade(string name, Color low, Color high) =>
        new(name, 1, 64, [.. Enumerable.Range(0, 64).SelectMany(y => BitConverter.GetBytes(Color.Lerp(low, high, y / 63f).Packed))])
        {
            // The 64 rows run from the low colour at row 0 to the high one at row 63, and
            // smoothing hides the steps between them.
            Filter = Filter.Smooth,
        };
}
