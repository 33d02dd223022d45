/*
 * Shows a window about one member at a time during the credits. Initialize picks the asset group
 * by the kind of control and starts Load, which waits frame by frame, then copies the window under
 * the given parent and hides it. Everything else is passed on to that window, and does nothing or
 * answers false as long as there is none.
 */
using Engine;
using Serial.Qelt.UI;
using Vorn.Management;

namespace Serial.Qelt.Management;

/// <summary>Loads the window that tells of the members while the credits roll. Until it is there, nothing is shown.</summary>
public sealed partial class EndRollStatusData : Template.Management.EndRollStatusData, IQeltProvider
{
    const string asset = "end_roll_status";

    string assetGroupName = "touch_endroll_status";
    partial EndRollStatusWindow? controller { get; set; }
    partial Node? defaultParent { get; set; }

    public override void Initialize(Node defaultParent)
    {
        assetGroupName = SystemConfig.Instance.IsTouchGamepadEnabled ? "key_endroll_status" : "touch_endroll_status";
        this.defaultParent = defaultParent;
        ResourceManager.Instance?.Run(Load());
    }

    IEnumerator<Wait> Load()
    {
        ResourceManager.Instance!.RequestGroupLoadAssetBundle(assetGroupName);
        while (!ResourceManager.Instance!.CheckGroupLoadAssetCompleted(assetGroupName))
            yield return Wait.Frame;
        // Asked only after the wait, since another run may have made the window meanwhile; a
        // second one would stand over the first.
        if (controller != null || defaultParent is not { } parent)
            yield break;
        controller = ResourceManager.Instance.GetAssetData<Engine.Template>(assetGroupName, asset)?.Copy(parent).Get<EndRollStatusWindow>();
        controller?.Initialized();
        controller?.Node.Active = false;
    }

    public override void UpdateController() => controller?.UpdateController();

    public override void Play(int characterId, bool isOut)
    {
        if (controller is not { } window)
            return;
        // The data is set while the window is still hidden, so the member shown before doesn't
        // appear again; it is made active before it plays.
        window.SetData(characterId);
        window.Node.Active = true;
        window.Play(isOut);
    }

    public override void Finish()
    {
        controller?.Node.Active = false;
        controller?.Finish();
    }

    public override void FoceEnd()
    {
        controller?.Node.Active = false;
        controller?.FoceEnd();
    }

    public override bool IsPlaying() => controller?.IsPlaying() == true;

    public override bool IsEndWaiting() => controller?.IsEndWaiting() == true;
}
