/*
 * Lays out textured quads in a grid inside a hidden window, one field for each call of Show, and
 * compares the whole window with a stored picture. The constructor sets up host, camera and a
 * fixed shader time, Show fills the fields from left to right and top to bottom, and Check takes
 * the snapshot. Dispose must run at the end, since the shader time outlives the studio.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;
using Engine.Tests;

namespace Game.Tests;

/// <summary>A small room with art of the game, to see what shaders make of it.</summary>
sealed class Studio : IDisposable
{
    readonly Host host;
    int next;

    public Studio(int columns, int rows, float width, float height)
    {
        (Columns, Width, Height) = (columns, width, height);
        host = new Host(new() { Hidden = true, Size = ((int)(columns * width), (int)(rows * height)) });
        var camera = new Node("camera").Add<Camera>();
        camera.HalfHeight = rows * height / 2;
        camera.Background = new(.35f, .39f, .52f);
        // Puts the origin at the upper left corner of the window with one unit to a pixel, so
        // fields lie at positive x and negative y.
        camera.Node.Place = new(columns * width / 2, -rows * height / 2, 0);
        Shader.Time = 1.3;
    }

    public int Columns { get; }
    public float Width { get; }
    public float Height { get; }

    /// <summary>
    /// The compiler fills in the path of the calling source file, so callers must have the art
    /// folder beside them. The assets' folder is shared, so it is changed for this one load only.
    /// </summary>
    public static Texture Art(string name, [CallerFilePath] string here = "")
    {
        string folder = Assets.Folder;
        Assets.Folder = Path.Combine(Path.GetDirectoryName(here)!, "art");
        var texture = Assets.Get<Texture>(name + ".png")!;
        Assets.Folder = folder;
        return texture;
    }

    /// <summary>A quad of its size in the next field, with all three sets of texture coordinates.</summary>
    public Material Show(string shader, Texture texture, Action<Material>? change = null)
    {
        var view = new Node(shader).Add<MeshView>();
        var mesh = view.Mesh = new Mesh();
        var (w, h) = (texture.Width / 2f, texture.Height / 2f);
        mesh.Resize(4, 2);
        ((ReadOnlySpan<Vector3>)[new(-w, h, 0), new(w, h, 0), new(-w, -h, 0), new(w, -h, 0)]).CopyTo(mesh.Points);
        ((ReadOnlySpan<int>)[0, 1, 2, 2, 1, 3]).CopyTo(mesh.Triangles);
        // In the order of the points, which begin at the upper left; v is 1 at the top.
        ReadOnlySpan<Vector2> uv = [new(0, 1), new(1, 1), new(0, 0), new(1, 0)];
        uv.CopyTo(mesh.Uv);
        uv.CopyTo(mesh.Uv2);
        uv.CopyTo(mesh.Uv3);
        // With 3 columns of 164 by 100, the third call lands at 410, -50 and the fourth at 82,
        // -150. The counter goes up in the second use, after the column is known.
        view.Node.Place = new((next % Columns + .5f) * Width, -(next++ / Columns + .5f) * Height, 0);
        var material = view.Material = new(Shader.Named(shader));
        material.Set("_MainTex", texture);
        change?.Invoke(material);
        return material;
    }

    /// <summary>The next one goes into the same field.</summary>
    public void Back() => next--;

    public void Check(string name) => Reference.Check(host.Snapshot(), name);

    public void Dispose()
    {
        Shader.Time = null;
        host.Dispose();
    }
}
