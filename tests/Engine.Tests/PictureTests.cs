/*
 * Draws sprites and meshes into hidden hosts and checks the pixels. One test compares with a kept
 * reference picture, one compares two hosts with each other, and one reads single pixels to see
 * what lies in front. In each the camera's half height is half the picture's height, so one unit
 * is one pixel and places can be read as pixel distances from the middle.
 */
using System.Numerics;

namespace Engine.Tests;

[Trait("Speed", "Slow")]
public sealed class PictureTests
{
    static readonly uint[] colors = [0xff2060e8, 0xff58c8f8, 0xff884830, 0xff483020];

    /// <summary>Four by four fields in four colours, so that every turn and mirroring shows.</summary>
    static Sprite Card(float pivotX = .5f, float pivotY = 0)
    {
        var pixels = new byte[32 * 32 * 4];
        // i / 8 % 4 is the column of fields and i / 256 the row; the lowest bit of each picks the
        // colour. Pixel 264 is in column 1 and row 1 and takes colour 1 | 2 = 3. The very first
        // field is tinted, so that it is the only one of its kind.
        for (int i = 0; i < 32 * 32; i++)
            BitConverter.TryWriteBytes(
                pixels.AsSpan(i * 4),
                colors[i / 8 % 4 & 1 | (i / 256 & 1) << 1] + (i % 32 < 8 && i < 256 ? 0x00a0a000u : 0)
            );
        return new(new Texture("card", 32, 32, pixels), new(0, 0, 32, 32), new(pivotX, pivotY), "card");
    }

    [Fact]
    public void Sprites_stand_on_their_pivot()
    {
        using var host = new Host(new() { Hidden = true, Size = (320, 180) });
        new Node("camera").Add<Camera>().HalfHeight = 90;
        SpriteView Put(float x, float turn, Action<SpriteView> change)
        {
            var view = new Node("sprite").Add<SpriteView>();
            view.Sprite = Card();
            view.Node.Place = new(x, 0, 0);
            view.Node.Turn = new(0, 0, turn);
            change(view);
            return view;
        }
        Put(-120, 0, _ => { });
        Put(-60, 30, _ => { });
        Put(0, 0, v => v.Flip = true);
        Put(60, 0, v => v.Color = new(1, .5f, .5f, .5f));
        Put(120, 0, v => v.Node.Scale = new(1.5f, -1, 1));
        host.Step();
        Reference.Check(host.Snapshot(), "sprites");
    }

    [Fact]
    public void A_picture_that_broke_off_leaves_nothing_to_the_next_host()
    {
        byte[][] pictures = new byte[2][];
        for (int i = 0; i < 2; i++)
        {
            using var host = new Host(new() { Hidden = true, Size = (32, 32) });
            new Node("camera").Add<Camera>().HalfHeight = 16;
            var view = new Node("sprite").Add<SpriteView>();
            view.Sprite = Card(pivotY: .5f);
            pictures[i] = host.Snapshot();
            // Added to the static batch after the picture is taken, so this host doesn't draw it.
            // If it outlived the host, the second picture would differ from the first.
            Batch.Add(view.Look, Texture.White, 1).Clear();
        }
        Assert.Equal(pictures[0], pictures[1]);
    }

    /// <summary>Each begins further right than the one behind it, so that every one shows in a column of its own.</summary>
    [Fact]
    public void Far_things_lie_behind_near_ones_whatever_they_are_and_whenever_they_came()
    {
        using var host = new Host(new() { Hidden = true, Size = (60, 10) });
        new Node("camera").Add<Camera>().HalfHeight = 5;
        // Two textures and a mesh, so that sorting by texture or by kind of renderer would give a
        // wrong order.
        Sprite[] sprites = [Bar(Texture.White), Bar(new("other", 1, 1, [255, 255, 255, 255]))];
        var mesh = new Mesh();
        mesh.Resize(4, 2);
        ((ReadOnlySpan<Vector3>)[default, new(60, 0, 0), new(60, 10, 0), new(0, 10, 0)]).CopyTo(mesh.Points);
        ((ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3]).CopyTo(mesh.Triangles);
        // Created out of order on purpose. Column 0 is at z 9 and column 5 at z 4, so the bars
        // further right are nearer. All reach beyond the right edge, except the first, which ends
        // there, so a nearer one covers all to the right of its own start.
        foreach (int column in (int[])[3, 0, 5, 1, 4, 2])
        {
            var node = new Node("bar") { Place = new(column * 10 - 30, -5, 9 - column) };
            // Columns 2 and 5 are meshes, 0 and 3 have the white texture, 1 and 4 the other.
            Renderer view = column % 3 == 2 ? node.Add<MeshView>() : node.Add<SpriteView>();
            if (view is MeshView m)
                m.Mesh = mesh;
            if (view is SpriteView s)
                s.Sprite = sprites[column % 3];
            view.Color = new((column + 1) * .1f, 0, 0);
        }
        // The second frame must keep the order of the first.
        for (int frame = 0; frame < 2; frame++)
        {
            var picture = Texture.FromPng("", host.Snapshot())!.Read();
            // Reads red in the middle of each column: column 1 has .2 * 255 = 51.
            Assert.Equal([26, 51, 76, 102, 128, 153], Enumerable.Range(0, 6).Select(i => (int)picture[(5 * 60 + i * 10 + 5) * 4]));
        }

        static Sprite Bar(Texture texture) => new(texture, new(0, 0, 60, 10), default);
    }
}
