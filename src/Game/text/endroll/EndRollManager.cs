/*
 * Loads the credits, builds their rows unseen and then lets them roll. Scripts go through
 * EndRollClinet, which guards the order: AsyncLoadAssets fetches the bundles, makes the window and
 * registers the texts, AsyncCreateContents has rows made from the named assets, and Play makes
 * them visible and starts the scrolling. The flag isLoaded, set when loading calls back, opens the
 * way to the later two steps.
 */
using System.Text;
using Engine;
using Vorn.Management;
using Vorn.Message;
using Vorn.Systems.EndRoll;

namespace Vorn.Endroll;

/// <summary>Loads and rolls the credits.</summary>
public sealed partial class EndRollManager : RollingWindowManagerBase<EndRollManager>
{
    public const string DataAssetGroupName = "end_roll";
    const string StaffAsset = "stuff_ja",
        WindowAsset = "end_roll_window";

    static string assetGroupName => SystemConfig.Instance.IsTouchGamepadEnabled ? "key_endroll" : "touch_endroll";
    EndrollWindowController? Window => controller as EndrollWindowController;

    public IEnumerator<Wait> AsyncLoadAssets(Action? callback)
    {
        string group = assetGroupName;
        ResourceManager.Instance!.RequestGroupLoadAssetBundle(DataAssetGroupName);
        ResourceManager.Instance.RequestGroupLoadAssetBundle(group);
        while (
            !ResourceManager.Instance!.CheckGroupLoadAssetCompleted(DataAssetGroupName)
            || !ResourceManager.Instance.CheckGroupLoadAssetCompleted(group)
        )
            yield return Wait.Frame;
        // Only done while there is no window; a later load keeps the one it finds and registers
        // the texts again.
        if (controller is null)
            Take(ResourceManager.Instance.GetAssetData<Template>(group, WindowAsset)?.Copy(defaultParent).Get<EndrollWindowController>());
        // The asset writes a line break as a backslash and an n. The messages need a real one,
        // since EndrollWindowController.Join compares with it to find empty lines. Rows look their
        // texts up by id, so this has to come before they are made.
        foreach (var (id, text) in TsvParser.Parse(GetAsset(StaffAsset)))
            MessageManager.Instance!.AddMessage(id, text.Replace("\\n", "\n"));
        callback?.Invoke();
    }

    /// <summary>Makes the rows of these scripts, unseen.</summary>
    public IEnumerator<Wait> AsyncCreateData(string[] assetNames)
    {
        if (Window is not { } window)
            yield break;
        window.Node.Active = true;
        // The window is active but at alpha 0 until Play sets it to 1, so the rows are made
        // without being seen.
        window.SetEnableCanvusGroup(false);
        // The scripts are joined in the order of the given names, and the whole list replaces the
        // rows made before.
        yield return Wait.For(window.AsyncSetContents([.. assetNames.SelectMany(name => EndRollParser.Parse(GetAsset(name)))]));
        yield return Wait.Seconds(.5f);
    }

    /// <summary>Empty when it is missing.</summary>
    public static string GetAsset(string assetName) => TextReader.ReadTextFile(DataAssetGroupName, assetName) ?? "";

    public void Play(float scrollTime)
    {
        Window?.SetEnableCanvusGroup(true);
        Begin(scrollTime);
    }
}

/// <summary>What scripts ask of the credits.</summary>
public sealed partial class EndRollClinet
{
    public enum ScrollType
    {
        Top,
        Center,
        Bottom,
    }

    bool isLoaded;

    static readonly Kept<EndRollClinet> own = new(static () => new());
    public static EndRollClinet Instance => own.Value;
    static EndRollManager? Manager => EndRollManager.IsAvailable ? EndRollManager.Instance : null;

    public bool IsLoaded() => isLoaded;

    public IEnumerator<Wait> AsyncLoadAssets(Action? callback)
    {
        // Falls as soon as the method is called, not at the first step of the enumerator, because
        // this method is no iterator itself. Rows and Play are refused from then until loading
        // ends.
        isLoaded = false;
        return Manager!.AsyncLoadAssets(() =>
        {
            isLoaded = true;
            callback?.Invoke();
        });
    }

    /// <summary>Calls back in any case: a script waits for it.</summary>
    public IEnumerator<Wait> AsyncCreateContents(string[] assetNames, Action? callback)
    {
        // Making rows destroys the old ones, so it is refused while they roll.
        if (IsPlaying() || !isLoaded)
            Log.Error(isLoaded ? "The credits are rolling: no others are made" : "The credits are not loaded yet");
        else
        {
            yield return Wait.For(Manager!.AsyncCreateData(assetNames));
            yield return Wait.Frame;
        }
        callback?.Invoke();
    }

    /// <summary>All credits roll out of the screen, whatever the type.</summary>
    public void Play(ScrollType type, float scrollTime)
    {
        if (!IsPlaying() && isLoaded)
            Manager?.Play(scrollTime);
    }

    public void FoaceEnd() => Manager?.FoceEnd();

    public bool IsPlaying() => Manager?.IsPlaying() == true;

    public bool IsEndWaiting() => Manager?.IsEndWaiting() == true;
}
