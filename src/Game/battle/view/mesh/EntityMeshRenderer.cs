/*
 * Keeps the mesh, picture and facing of a unit, and bends the mesh while something moves it. Init
 * must come first, as it builds the mesh and sets the size that the other steps use. UpdateMesh
 * then runs once a frame and either leans the picture over, or waves it and adds breathing and
 * swaying. Cutting changes the same points directly. The flag isDistorted links them: it says that
 * the points are out of their rest shape and must be written once more.
 */
using System.Numerics;
using Engine;

namespace Vorn.Battle;

/// <summary>Draws a unit or its shadow, row by row, and keeps what the shader makes of it.</summary>
public sealed partial class EntityMeshRenderer : Component
{
    public enum Direction
    {
        Right,
        Left,
    }

    static readonly Prop mainTex = "_MainTex";

    Direction direction,
        temporaryDirection;
    bool isTemporaryDirection,
        isDistorted;
    float startDegree;

    /// <summary>Of a member of the party.</summary>
    public bool isPlayer;

    /// <summary>Leans over in place of waving.</summary>
    public bool useDiagonalVertices,
        isReverseDiagonal;
    public float diagonalAnimCurrentTime = 1,
        diagonalAnimEndTime = 1,
        diagonalPower = 1;

    partial Mesh? ladder { get; set; }
    /// <summary>
    /// Made on first use and owned by this component, which destroys it at teardown.
    /// </summary>
    Mesh mesh => ladder ??= new("unit");
    public partial MeshView MeshRenderer { get; set; }
    partial Sprite? sprite { get; set; }

    /// <summary>A mirror image, which takes over every change of colours.</summary>
    public partial EntityMeshRenderer? copied { get; set; }

    /// <summary>
    /// Both sizes are zero until Init, and they do not follow a later change of Sprite; bounds
    /// does.
    /// </summary>
    public int Width { get; private set; }
    public int Height { get; private set; }
    /// <summary>
    /// The mosaic as the material had it at Init, kept so that RestoreMosaic can go back to it.
    /// </summary>
    public int MosaicWidth { get; private set; }
    public int MosaicHeight { get; private set; }
    public int MosaicBlock { get; private set; }
    public bool IsPlayer => isPlayer;
    public RasterStatus RasterStatus { get; set; } = new();

    /// <summary>From the middle of the picture.</summary>
    public Vector2 FacePosition { get; set; } = new(5, 10);
    public Vector2 MouthPosition { get; set; } = new(5, 5);

    public Material material
    {
        get => MeshRenderer.Material;
        set => MeshRenderer.Material = value;
    }

    /// <summary>The size of the present picture.</summary>
    public Vector2 bounds => sprite is { } s ? new(s.Area.Width, s.Area.Height) : default;

    /// <summary>None hides the unit.</summary>
    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            // Enabled is compared as well, so that setting the same picture again still shows it
            // if the renderer was switched off in the meantime.
            if (sprite == value && MeshRenderer.Enabled == (value != null))
                return;
            sprite = value;
            Show();
        }
    }

    void Show()
    {
        MeshRenderer.Enabled = sprite != null;
        if (sprite is not { } now)
            return;
        material.Set(mainTex, now.Texture);
        SetupAtlasTexture(now);
    }

    /// <summary>
    /// Applies whatever picture is already there, and switches the renderer off if there is none.
    /// </summary>
    protected override void OnWake() => Show();

    public void SetupAtlasTexture(Sprite? part)
    {
        if (part != null)
            material.SetPart(mainTex, part.Uv);
    }

    /// <summary>How far the picture slides through its own frame, in pictures.</summary>
    public Vector2 TextureOffset
    {
        // Undoes the sum of the setter. In a frame that starts at .25 and is .5 wide, an offset of
        // .5 puts the part at .25 + .5 * .5 = .5, and (.5 - .25) / .5 gives .5 again.
        get =>
            sprite is { } s && material.Part(mainTex) is var part
                ? new((part.X - s.Uv.X) / s.Uv.Width, (part.Y - s.Uv.Y) / s.Uv.Height)
                : default;
        set
        {
            if (sprite is { Uv: var uv })
                material.SetPart(mainTex, uv with { X = uv.X + value.X * uv.Width, Y = uv.Y + value.Y * uv.Height });
        }
    }

    /// <summary>Makes it anew in this size, looking to its side's opponents.</summary>
    public void Init(int width, int height)
    {
        (Width, Height) = (width, height);
        (MosaicWidth, MosaicHeight, MosaicBlock) = (
            (int)material["_MosaicWidth"],
            (int)material["_MosaicHeight"],
            (int)material["_MosaicBlock"]
        );
        // The number of points and triangles depends on the height alone. The arrays must have
        // their new size before they are filled below.
        mesh.Resize(MeshRendererLogic.CountPoints(height), MeshRendererLogic.CountTriangles(height));
        MeshRendererLogic.CreateVertices(mesh.Points, width, height, MeshRendererLogic.Feet);
        MeshRendererLogic.CreateUv(mesh.Uv, height);
        MeshRendererLogic.CreateTrianges(mesh.Triangles, height);
        (MeshRenderer.Mesh, isDistorted) = (mesh, false);
        // The party looks left and the others right. This drops an earlier SetBackAttack or
        // SetDirection, so those belong after Init.
        direction = isPlayer ? Direction.Left : Direction.Right;
        // Comes last because laying the mask needs the new Width and Height and writes into the
        // mesh.
        SetDisovleTex(width, height, dissovleTexs);
    }

    public bool IsCreatedMesh() => MeshRenderer.Mesh is { Count: > 0 };

    /// <summary>Once a frame. A picture at rest stays as it is.</summary>
    public void UpdateMesh()
    {
        if (!IsCreatedMesh())
            return;
        // Leaning replaces waving, breathing and swaying, and their clocks stand still meanwhile.
        // The flag makes the first update after it write the points anew.
        if (useDiagonalVertices)
        {
            MeshRendererLogic.CreateDiagonalVertices(
                mesh.Points,
                Width,
                Height,
                MeshRendererLogic.Feet,
                diagonalAnimCurrentTime,
                diagonalAnimEndTime,
                isReverseDiagonal,
                diagonalPower
            );
            isDistorted = true;
            return;
        }
        startDegree += RasterStatus.speed * Clock.Delta;
        // Live also moves the clocks of breath and sway on, so it has to run each frame, even when
        // the wave alone would call for a redraw.
        bool isStill = RasterStatus.amplitude == default,
            livesOn = Live();
        // A mesh that has just come to rest passes this check once more: the points are written
        // with zero amplitude, and then the flag falls.
        if (isStill && !livesOn && !isDistorted)
            return;
        MeshRendererLogic.UpdateVertices(
            mesh.Points,
            Width,
            Height,
            startDegree,
            RasterStatus.frequency,
            RasterStatus.amplitude,
            MeshRendererLogic.Feet
        );
        // The pose is laid on the points just written, so it has to follow UpdateVertices.
        if (livesOn)
            MeshRendererLogic.Pose(mesh.Points, Height, lift, lean);
        isDistorted = !isStill || livesOn;
    }

    /// <summary>Cuts it across at a part of its height; both halves slide apart.</summary>
    public void Cutting(float range, float cutHeight)
    {
        MeshRendererLogic.Cutting(mesh.Points, Width, Height, range, cutHeight, MeshRendererLogic.Feet);
        // Makes the next UpdateMesh write the points anew, so a cut that is to last must be
        // repeated after it.
        isDistorted = true;
    }

    /// <summary>
    /// Flips the lasting direction, so a second call cancels the first. While a temporary direction
    /// is in force, GetDirection does not show the change.
    /// </summary>
    public void SetBackAttack() => direction = direction == Direction.Right ? Direction.Left : Direction.Right;

    public void SetDirection(Direction value) => direction = value;

    public void SetTemporaryDirection(Direction value) => temporaryDirection = value;

    public void SetIsTemporaryDirection(bool value) => isTemporaryDirection = value;

    /// <summary>
    /// The temporary direction only covers the lasting one, which returns unchanged once the flag
    /// is cleared.
    /// </summary>
    public Direction GetDirection() => isTemporaryDirection ? temporaryDirection : direction;

    protected override void OnTeardown() => ladder?.Destroy();
}
