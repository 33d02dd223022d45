using System.Numerics;
using Engine;

namespace Vorn.Systems.Camera;

/// <summary>Puts a camera at a place, moved by whole units for shakes and the like.</summary>
public partial class CameraController : Component
{
    protected partial SceneCamera? camera { get; set; }
    protected Vector3 position,
        offsetPosition,
        cameraPosition;

    /// <summary>Rounded to whole units, so that pixels stay pixels.</summary>
    public void SetOffsetPosition(float x, float y) => offsetPosition = new(MathF.Round(x), MathF.Round(y), 0);

    protected override void OnWake()
    {
        camera ??= Node.Get<SceneCamera>();
        position = Node.WorldPlace;
    }

    protected override void OnUpdate() => Place();

    protected void Place() => Node.WorldPlace = cameraPosition = position + offsetPosition;
}
