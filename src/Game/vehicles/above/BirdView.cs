using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// <summary>
/// The scene of the view from above, far beside the flat map: the bent ground, the sky behind it, and the pivots that the camera and the sky
/// turn about.
/// </summary>
public sealed partial class BirdView : Component
{
    const float skyWidth = 1.4f,
        skyAbove = .8f;
    const int skyQueue = 2000;
    const float shadowHeight = 32;

    public partial BirdViewMesh? BirdViewMeshCmp { get; private set; }

    /// <summary>Its turn about X is the tilt of the camera, about Z the bank.</summary>
    public partial Node? CameraParent { get; private set; }
    public partial Node? SkyboxParent { get; private set; }
    public partial MeshView? SkyboxMeshRenderer { get; private set; }

    /// <summary>Lies on the map below whoever flies.</summary>
    public partial FieldSpriteEntity? AirShipShadowEntity { get; private set; }

    partial Node? eye { get; set; }

    /// <summary>Where the land itself is drawn with all that stands on it.</summary>
    public partial BirdViewLand? Land { get; private set; }

    public static SceneCamera BirdViewCamera => CommonCamera.Instance!.CameraBirdView;

    public void Init(Node map)
    {
        BirdViewMeshCmp = new Node("ground", Node).Add<BirdViewMesh>();
        BirdViewMeshCmp.Init();
        CameraParent = new("cameraParent", Node);
        eye = new("eye", CameraParent);
        SkyboxParent = new("skyboxParent", Node);
        SkyboxMeshRenderer = new Node("sky", SkyboxParent) { Layer = Layer.BirdMesh }.Add<MeshView>();
        SkyboxMeshRenderer.Material = new(Shader.Named("Vorn/SkyboxShader")) { Queue = skyQueue };
        FitSky();
        Land = new Node("land", Node) { Layer = Layer.BirdMesh }.Add<BirdViewLand>();
        AirShipShadowEntity = NewShadow("AirShipShadow", map);
    }

    /// <summary>It lies on the flat map and is not seen yet.</summary>
    public static FieldSpriteEntity NewShadow(string name, Node map)
    {
        var shadow = new Node(name, map).Add<FieldSpriteEntity>();
        shadow.VisualParent = new("VisualParent", shadow.Node);
        var middle = new Node("OffsetObject", shadow.VisualParent) { Place = new(0, -shadowHeight / 2, 0) };
        var picture = new Node("SpriteRenderer", middle).Add<SpriteView>();
        picture.Material = new(Shader.Named("Vorn/Sprites/FieldShadowShader")) { Queue = MapConstants.RenderQueue.Shadow };
        picture.Material["_Airship"] = 1;
        shadow.SpriteRenderer = picture;
        shadow.Node.Active = false;
        return shadow;
    }

    /// <summary>It fills the view, and more where the camera banks or looks up. Its picture goes on there.</summary>
    public void FitSky()
    {
        if (SkyboxMeshRenderer is not { } sky)
            return;
        sky.Mesh ??= new("sky");
        sky.Mesh.Resize(4, 2);
        float height = 1080,
            width = height * FrontRenderTarget.GetAspectRatio() * skyWidth / 2,
            side = (skyWidth - 1) / 2;
        float low = -height / 2,
            high = height * (.5f + skyAbove);
        ((ReadOnlySpan<Vector3>)[new(-width, 0, low), new(width, 0, low), new(-width, 0, high), new(width, 0, high)]).CopyTo(
            sky.Mesh.Points
        );
        ((ReadOnlySpan<Vector2>)[new(-side, 0), new(1 + side, 0), new(-side, 1 + skyAbove), new(1 + side, 1 + skyAbove)]).CopyTo(
            sky.Mesh.Uv
        );
        ((ReadOnlySpan<int>)[0, 1, 2, 2, 1, 3]).CopyTo(sky.Mesh.Triangles);
    }

    public float CameraDistance
    {
        get;
        set
        {
            field = value;
            eye?.Place = new(0, 0, -value);
            PlaceCamera();
        }
    }

    /// <summary>The camera belongs to the whole game, so it only follows.</summary>
    public void PlaceCamera()
    {
        if (eye is { } place)
            (BirdViewCamera.Node.WorldPlace, BirdViewCamera.Node.WorldRotation) = (place.WorldPlace, place.WorldRotation);
    }

    protected override void OnTeardown() => SkyboxMeshRenderer?.Mesh?.Destroy();
}
