/*
 * Puts the picture of an effect that runs elsewhere onto a mesh on the map. Init comes first: it
 * clones the given material, sets up blending and depth on the clone, has Cut build a mesh as
 * large as the picture, and takes a reference on the player. Playing, stopping and loop counts are
 * handed to that IEffectPlayer, so boards that share one start and stop together. OnTeardown
 * destroys the mesh and gives the reference back.
 */
using System.Numerics;
using Engine;
using Vorn.Map;

namespace Vorn.Entity.Field;

/// <summary>Shows the live picture of an effect on the map. It is cut into strips of a cell, so that people can stand in the smoke.</summary>
public sealed partial class FieldEffectBoardEntity : FieldEntity, IBuildingEntity
{
    const int row = MapConstants.DotPerCell;
    static readonly Prop mainTex = "_MainTex",
        color = "_Color",
        srcBlend = "_SrcBlend",
        dstBlend = "_DstBlend",
        depthTest = "_ZTestCmpFunc";

    public partial IEffectPlayer? EffectPlayer { get; set; }
    public partial MeshView? MeshRenderer { get; set; }
    partial Mesh? mesh { get; set; }

    protected override void GatherVisuals(LiveList<Renderer> into) => into.Add(MeshRenderer);

    protected override Node? VisualNode => MeshRenderer?.Node;

    public override float GetPivotDifference() => 8;

    public override Vector3 GetShadowLocalPosition() => default;

    public override void SetShadowLocalPosition(Vector3 localPos) { }

    public void Init(IEffectPlayer effectPlayer, Material material)
    {
        // Without its property or its view nothing is set up, and no reference is taken either.
        if (Property is not PropertyEffectEntity property || MeshRenderer is not { } view)
            return;
        if (material.Texture(mainTex) is not RenderTarget picture)
            throw new InvalidOperationException($"The effect {property.AssetGroupName} has no picture");
        picture.Clear(Color.Clear);
        // The clone keeps this board's tint, queue and blending out of the material that other
        // boards are made from.
        var look = view.Material = (Material)material.Clone();
        look.Set(color, Color.Clear);
        // An effect of 64 by 32 gets a box of 62 by 30.
        if (Node.Get<BoxShape>() is { } box)
            (box.Size, box.Enabled) = (property.Size - new Vector2(2), property.Collision);

        look.Queue = property.IsFront ? MapConstants.RenderQueue.FrontEffect : MapConstants.RenderQueue.BackColorFilter;
        var blending = MapConstants.BlendTypeTable[(int)property.BlendType];
        look[srcBlend] = (int)(property.BlendType == MapConstants.BlendType.Alpha ? BlendFactor.One : blending.SrcBlend); // the picture is multiplied by its alpha already
        look[dstBlend] = (int)blending.DstBlend;
        look[depthTest] = (int)property.ZTestCmpFunc;
        SetAffected(property.Affected);
        if (property.IsScreen)
            VisualParent = null; // it stays where it is

        mesh = view.Mesh = Cut(picture.Width, picture.Height, property);
        InitMinimap(default);
        EffectPlayer = effectPlayer;
        // Paired with the Release in OnTeardown; a missing or doubled call would upset the
        // player's count of users.
        effectPlayer.AddReference();
        if (property.PlayOnAwake)
            Show(0);
        else
            Hide(0);
    }

    /// <summary>Strips from the top down, each two units nearer than the one above it, along the edges of the map's cells.</summary>
    internal static Mesh Cut(int width, int height, PropertyEffectEntity property)
    {
        // Rounds up, so that a remainder gets a strip too: with a row of 16, a height of 40 needs
        // 3.
        int strips = (height + row - 1) / row,
            lowest = -height / 2,
            beyond = (int)property.TilePosition.Y % row;
        float depth = FieldMapObjectAnimDefault.DepthOf(property.ZOffset),
            top = height / 2f;
        // An even count puts an edge at the middle of the picture. Height 40 now has 4 strips,
        // with edges at 20, 16, 0, -16 and -20.
        strips += strips % 2;
        int bottom = strips * row / 2 - row;
        if (beyond >= 1)
        {
            // Moves the edges up by the remainder and drops the whole rows that this gains, two
            // units of depth for each. With a remainder of 5, 16 becomes 21, so one row is dropped
            // and the first strip ends at 5. It lies at depth + 2, as the second strip would have.
            depth -= (beyond + bottom) / row * 2;
            bottom = (beyond + bottom) % row;
            strips++;
        }
        if (!property.IsSplit)
            (strips, bottom) = (1, lowest);

        var mesh = new Mesh("effect");
        mesh.Resize(strips * 4, strips * 2);
        Span<Vector3> points = mesh.Points;
        Span<Vector2> uv = mesh.Uv;
        Span<int> triangles = mesh.Triangles;
        for (int i = 0; i < strips; i++)
        {
            // Smaller z is nearer. The count is halved as a whole number, so 4 and 5 strips share
            // the same middle, and a single strip lies at depth itself.
            float z = property.BirdviewPuppet ? depth : depth - 2 * (i - strips / 2);
            for (int corner = 0; corner < 4; corner++)
            {
                // Halving whole numbers keeps the sides on whole units and loses no width: 41 runs
                // from -20 to 21.
                float x = corner % 2 == 0 ? -width / 2 : width - width / 2,
                    y = corner < 2 ? top : bottom;
                points[i * 4 + corner] = new(x, y, z);
                uv[i * 4 + corner] = new(corner % 2, y / height + .5f);
            }
            ((ReadOnlySpan<int>)[i * 4, i * 4 + 1, i * 4 + 2, i * 4 + 2, i * 4 + 1, i * 4 + 3]).CopyTo(triangles[(i * 6)..]);
            top = bottom;
            // Stops at the lower edge of the picture; strips left over after that have no height.
            bottom = Math.Max(bottom - row, lowest);
        }
        return mesh;
    }

    public override void UpdateEntity()
    {
        UpdateFades();
        base.UpdateEntity();
    }

    public void PlayAnimation(int loopLimit) => EffectPlayer?.PlayEffect(loopLimit);

    public void StopAnimation() => EffectPlayer?.StopEffect();

    /// <summary>
    /// One run for One, otherwise 0, which leaves it to the player: FieldEffectParticleEntity then
    /// repeats what loops without end and plays the rest once. Name, time scale and flip have no
    /// influence.
    /// </summary>
    public override void PlayAnimation(string animName, AnimationPlayMode? mode = null, float? timeScale = null, bool? flip = null) =>
        PlayAnimation(mode == AnimationPlayMode.One ? 1 : 0);

    public override int GetAnimLoopCount() => EffectPlayer?.LoopCount ?? 0;

    public override bool IsPlayingAnim => EffectPlayer?.IsPlayingEffect() == true;

    protected override void OnTeardown()
    {
        mesh?.Destroy();
        EffectPlayer?.Release();
        base.OnTeardown();
    }
}
