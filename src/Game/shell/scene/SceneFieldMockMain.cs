/*
 * Sets up a test scene and the map part that belongs to it. CreateInstance picks the cameras and
 * requests the FieldMap sub scene, then Load prepares the message window and popups, activates the
 * part and uncovers the screen one frame later.
 */
using System.Fade;
using Engine;
using Vorn.Camera;
using Vorn.Management;
using Vorn.Message;
using Vorn.UI;

namespace Vorn.Scene;

/// <summary>A ground for developers to try things on, outside the main game.</summary>
public sealed partial class SceneFieldMockMain : MainSceneBase
{
    static SubSceneManagerFieldMock? Parts => SceneManager.Instance.GetCurrentSubSceneManager() as SubSceneManagerFieldMock;

    public override void CreateInstance()
    {
        CommonCamera.Instance!.ShowOnly(CommonCamera.CameraType.FieldMain, CommonCamera.CameraType.UI, CommonCamera.CameraType.FadeEffect);
        uiCanvas?.Camera = CommonCamera.Instance.CameraUI;
        Parts?.LoadSubScene((int)SubSceneManagerFieldMock.TableId.FieldMap);
        Run(Load());
    }

    static IEnumerator<Wait> Load()
    {
        MessageWindowManager.Instance?.Initialize();
        if (PopupManager.Instance is { } popups)
            yield return Wait.For(popups.LoadRequest());
        // Goes on once the check no longer returns true, and at once when Parts is null because
        // another manager is current.
        yield return Wait.Until(() => Parts?.CheckResourceLoadCompleted() != true);
        Parts?.AdditiveActiveScene();
        yield return Wait.Frame;
        FadeManager.Instance?.FadeIn(0);
    }
}

/// <summary>What stands on that ground.</summary>
public sealed partial class FieldMockScene : SubSceneBase
{
    public override void CreateInstance() => uiCanvas?.Camera = CommonCamera.Instance!.CameraUI;
}
