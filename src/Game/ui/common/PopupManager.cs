using Engine;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>The layer of all popups: it keeps a template of each kind and hands out new ones.</summary>
public sealed partial class PopupManager : SingletonComponent<PopupManager>
{
    const string KeyGroup = "key_popup",
        TouchGroup = "touch_popup";

    /// <summary>By the class of the popup: its template, and how often it was loaded.</summary>
    readonly Dictionary<Type, (Template Template, int RefCnt)> popupObjects = [];

    partial Node? filterImage { get; set; }
    partial Node parent { get; set; }
    partial Node screens { get; set; }
    partial Node? keyHelpParent { get; set; }
    partial Canvas? rootCanvas { get; set; }
    partial Node? allFilter { get; set; }

    public Node PopupParent => parent;

    /// <summary>Something is asked.</summary>
    public bool IsAsking { get; private set; }

    /// <summary>For screens that scenes open: what they ask lies over them, and dims them.</summary>
    public Node ScreenParent => screens;
    public Node? AllFilter => allFilter;

    static string Group => SystemConfig.Instance.IsTouchOperation() ? TouchGroup : KeyGroup;

    /// <summary>Loads the popups of the present kind of screens.</summary>
    public IEnumerator<Wait> LoadRequest()
    {
        string group = Group;
        yield return Wait.For(Load<KeyInput.CommonPopup>(group, "common_popup"));
        yield return Wait.For(Load<KeyInput.InputPopup>(group, "input_popup"));
        yield return Wait.For(Load<KeyInput.JobChangePopup>(group, "jobchange_popup"));
    }

    IEnumerator<Wait> Load<T>(string group, string name)
        where T : Popup
    {
        if (ResourceManager.Instance is not { } resources || !resources.RequestLoadAssetBundle<Template>(group, name))
            yield break;
        yield return Wait.Until(() => ResourceManager.Instance!.CheckLoadAssetCompleted(group, name));
        if (ResourceManager.Instance!.GetAssetData<Template>(group, name) is { } template)
            popupObjects[typeof(T)] = (template, popupObjects.GetValueOrDefault(typeof(T)).RefCnt + 1); // the screens may be of another kind now
    }

    public bool IsLoaded<T>()
        where T : Popup => popupObjects.TryGetValue(typeof(T), out var known) && !known.Template.IsGone;

    /// <summary>A new, hidden popup.</summary>
    public T? GetOrCreate<T>()
        where T : Popup
    {
        if (!IsLoaded<T>())
        {
            LogManager.Instance.LogWarning(
                LogManager.Tag.General,
                $"指定したポップアップタイプはロードされていません。：{typeof(T).Name} / This question was never loaded"
            );
            return null;
        }
        var node = popupObjects[typeof(T)].Template.Copy(parent);
        node.Active = false;
        return node.Get<T>();
    }

    /// <summary>For every <see cref="Load"/>; the last one lets the template go.</summary>
    public void Release<T>()
        where T : Popup
    {
        if (!popupObjects.TryGetValue(typeof(T), out var known))
            return;
        if (known.RefCnt > 1)
            popupObjects[typeof(T)] = known with { RefCnt = known.RefCnt - 1 };
        else
            popupObjects.Remove(typeof(T));
    }

    /// <summary>Whatever was asked is asked no more.</summary>
    public void CloseAll()
    {
        foreach (var popup in parent.Gather<Popup>())
            popup.Close();
    }

    /// <summary>One has opened or closed: the last that is still open has the player.</summary>
    internal void Arrange()
    {
        Popup? top = null;
        foreach (var popup in parent.Gather<Popup>())
            if (popup.IsOpen)
            {
                top?.SetOnTop(false);
                popup.SetOnTop(true);
                top = popup;
            }
        IsAsking = top != null;
        filterImage?.Active = top is { Dims: true };
    }
}
