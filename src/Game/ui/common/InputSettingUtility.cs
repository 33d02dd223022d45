using Engine;
using Vorn.Management;

namespace Vorn.Systems;

/// <summary>All screens exist twice, for touch and for pad and keyboard. This changes from one kind to the other.</summary>
public static partial class InputSettingUtility
{
    static partial Node? touchSingleton { get; set; }
    static partial Node? keySingleton { get; set; }

    static readonly Kept<bool> keptIsTouchGamepadEnabledAfterLoad = new(static () => false);

    /// <summary>The kind that the scene now loading is for.</summary>
    public static ref bool IsTouchGamepadEnabledAfterLoad => ref keptIsTouchGamepadEnabledAfterLoad.Value;

    public static void SetInputSingletons(Node bootTouchSingleton, Node bootKeySingleton) =>
        (touchSingleton, keySingleton) = (bootTouchSingleton, bootKeySingleton);

    public static void SetTouchGamepadEnabled(bool isTouchGamepad)
    {
        SystemConfig.Instance.SetTouchGamepadState(isTouchGamepad);
        SetTouchInputSingletonEnabled(!isTouchGamepad);
        if (keySingleton is { } keys)
            keys.Active = isTouchGamepad;
    }

    public static void SetTouchInputSingletonEnabled(bool isEnabled)
    {
        if (touchSingleton is { } touch)
            touch.Active = isEnabled;
    }

    /// <summary>The screens' tables are made anew for the kind that the next scene is for.</summary>
    public static void DestroyInstances() => UI.UIResourceLoader.DestroyInstance();

    /// <summary>Releases what the screens before had and the new ones do not need; assets by group.</summary>
    public static void DestroyUnused(
        IReadOnlyDictionary<string, IReadOnlyCollection<string>> curTargetList,
        IReadOnlyDictionary<string, IReadOnlyCollection<string>> prevTargetList
    )
    {
        foreach (var (group, names) in prevTargetList)
        foreach (string name in names)
            if (
                !(curTargetList.TryGetValue(group, out var kept) && kept.Contains(name))
                && ResourceManager.Instance is { } resources
                && resources.IsExist(group, name)
            )
                resources.DestroyAsset(group, name);
    }
}
