using System.Numerics;

namespace Engine;

/// <summary>What a camera does with the picture that it draws over.</summary>
public enum Clearing : byte
{
    Color,
    Depth,
    Nothing,
}

/// <summary>Draws the layers of its mask into the window or a target, looking along its forward axis.</summary>
public sealed partial class Camera : Component
{
    static readonly List<Camera> all = [];

    /// <summary>Lower ones draw first; of equal ones, the one that was switched on first.</summary>
    public int Order
    {
        get;
        set
        {
            field = value;
            if (all.Remove(this))
                Join();
        }
    }

    /// <summary>The layers that it sees.</summary>
    public LayerMask Mask { get; set; } = -1;
    public Clearing Clears { get; set; }
    public Color Background { get; set; } = Color.Clear;

    /// <summary>Units from the middle of the picture to its top, when nothing gets smaller with distance.</summary>
    public float HalfHeight { get; set; } = 540;

    /// <summary>Degrees from the bottom of the picture to its top; 0 for a picture without perspective.</summary>
    public float FieldOfView { get; set; }
    public float Near { get; set; } = -1000;
    public float Far { get; set; } = 1000;

    /// <summary>Where shaders take it to be, for a camera that stands still while its world slides past.</summary>
    public Vector3? Eye { get; set; }

    /// <summary>Null for the window.</summary>
    public partial RenderTarget? Target { get; set; }

    /// <summary>Of the picture, in pixels.</summary>
    public (int Width, int Height) Size => Target is { } t ? (t.Width, t.Height) : Window.Size;

    /// <summary>Width divided by height.</summary>
    public float Aspect => (float)Size.Width / Size.Height;

    protected override void OnShown() => Join();

    protected override void OnHidden() => all.Remove(this);

    /// <summary>The order of the last one that draws this canvas.</summary>
    internal static int? LastOrder(Canvas canvas)
    {
        for (int i = all.Count - 1; i >= 0; i--)
            if (canvas.IsSeenBy(all[i]))
                return all[i].Order;
        return null;
    }

    void Join()
    {
        int at = all.Count;
        while (at > 0 && all[at - 1].Order > Order)
            at--;
        all.Insert(at, this);
    }

    /// <summary>From a place in the world to a pixel, counted from the lower left, and its distance along the view.</summary>
    public Vector3 ToScreen(Vector3 place)
    {
        var p = Vector4.Transform(new Vector4(place, 1), View * Projection);
        var (width, height) = Size;
        return new((p.X / p.W + 1) / 2 * width, (p.Y / p.W + 1) / 2 * height, Vector3.Transform(place, View).Z);
    }

    /// <summary>The place in the world behind a pixel, at a distance along the view.</summary>
    public Vector3 ToWorld(Vector2 pixel, float distance = 0)
    {
        var (width, height) = Size;
        Vector2 p = new(pixel.X / width * 2 - 1, pixel.Y / height * 2 - 1),
            half = new(HalfHeight * Aspect, HalfHeight);
        if (FieldOfView > 0)
            half = new Vector2(Aspect, 1) * (distance * MathF.Tan(Angles.ToRadians(FieldOfView / 2)));
        Matrix4x4.Invert(View, out var back);
        return Vector3.Transform(new Vector3(p * half, distance), back);
    }

    /// <summary>The line of sight through a pixel.</summary>
    public (Vector3 Start, Vector3 Direction) Ray(Vector2 pixel)
    {
        var start = ToWorld(pixel, FieldOfView > 0 ? Near : 0);
        return (start, Vector3.Normalize(ToWorld(pixel, Near + 1) - ToWorld(pixel, Near)));
    }

    /// <summary>From the world to the camera: x right, y up, z along the view. Its scale does not count.</summary>
    Matrix4x4 View =>
        Matrix4x4.CreateTranslation(-Node.WorldPlace) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Node.WorldRotation));

    /// <summary>To the card's own cube, from -1 to 1 on each axis.</summary>
    Matrix4x4 Projection
    {
        get
        {
            float depth = Math.Max(1e-3f, Far - Near),
                aspect = Aspect;
            if (FieldOfView <= 0)
                return new(1 / (HalfHeight * aspect), 0, 0, 0, 0, 1 / HalfHeight, 0, 0, 0, 0, 2 / depth, 0, 0, 0, -(Far + Near) / depth, 1);
            float near = Math.Max(1e-2f, Near),
                size = 1 / MathF.Tan(Angles.ToRadians(FieldOfView / 2));
            return new(
                size / aspect,
                0,
                0,
                0,
                0,
                size,
                0,
                0,
                0,
                0,
                (Far + near) / (Far - near),
                1,
                0,
                0,
                -2 * Far * near / (Far - near),
                0
            );
        }
    }
}
