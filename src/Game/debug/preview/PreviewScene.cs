using System.Fade;
using Vorn.Camera;
using Vorn.Scene;

namespace Vorn.Debugs;

/// <summary>A scene in which something is tried out alone. It begins with everything loaded that the title needs.</summary>
public abstract partial class PreviewScene : MainSceneBase
{
    public override void CreateInstance()
    {
        uiCanvas?.Camera = CommonCamera.Instance!.CameraUI;
        CommonCamera.Instance!.ShowOnly(CommonCamera.CameraType.UI, CommonCamera.CameraType.FadeEffect);
        FadeManager.Instance!.FadeIn(.2f);
        Begin();
    }

    protected abstract void Begin();
}
