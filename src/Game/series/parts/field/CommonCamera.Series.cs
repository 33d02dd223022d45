/*
 * Looks up the fade camera and the four effect cameras through GetCamera on each read, so no
 * reference is stored here.
 */
namespace Vorn.Camera;

partial class CommonCamera
{
    public SceneCamera CameraFade => GetCamera(CameraType.FadeEffect);

    public SceneCamera CameraEffect1 => GetCamera(CameraType.Effect1);

    public SceneCamera CameraEffect2 => GetCamera(CameraType.Effect2);

    public SceneCamera CameraEffect3 => GetCamera(CameraType.Effect3);

    public SceneCamera CameraEffect4 => GetCamera(CameraType.Effect4);
}
