using Engine;
using Vorn.Camera;
using Vorn.Management;
using Vorn.Map;

namespace Vorn.UI;

/// <summary>The main menu as the field sees it, and the way from the game into menus and back: the game blurs and darkens, what lies over it gives way.</summary>
public sealed partial class MenuManager
{
    public const int kMenuTransitionFadeOutHud = 0,
        kMenuTransitionFadeInMenu = 1,
        kMenuTransitionFadeOutMenu = 2,
        kMenuTransitionFadeInHud = 3;

    /// <summary>What of the field rests behind a menu that covers it.</summary>
    [Flags]
    public enum DisableFieldMapMode
    {
        kNone,
        kCamera,
        kObject,
        kBoth,
    }

    bool readyToOpen = true,
        readyToClose;

    static readonly Kept<MenuManager> own = new(static () => new());
    public static MenuManager Instance => own.Value;

    static readonly Kept<IMenuAccessor?> keptS_menu_accessor = new(static () => null);

    /// <summary>The field, as long as there is one.</summary>
    public static ref IMenuAccessor? s_menu_accessor => ref keptS_menu_accessor.Value;

    static readonly Kept<Action?> keptS_on_close_action = new(static () => null);

    /// <summary>The player closes the menu.</summary>
    public static ref Action? s_on_close_action => ref keptS_on_close_action.Value;

    internal partial MainMenuScreen? Screen { get; set; }

    /// <summary>The map of the world, when it is taken out of the bags.</summary>
    internal partial Gps.GpsMenuScreen? Chart { get; set; }

    /// <summary>The way back has begun.</summary>
    public bool RequestCloseMenu { get; set; }
    public bool IsOpen => Screen is { IsOpen: true };

    public void Show(bool isSavePoint)
    {
        MenuPlaces.Enter();
        new OwnedItemClient().UpdateParameterText(); // weapons can change
        Screen?.Open(isSavePoint);
    }

    public void UpdateController() => Screen?.UpdateController();

    public void CloseMenu()
    {
        Screen?.Close();
        MenuPlaces.Leave();
    }

    /// <summary>Back to the field, which then runs this script.</summary>
    public void RequestScript(int scriptId)
    {
        if (!IsOpen)
            return;
        s_menu_accessor?.RequestItemScript(scriptId);
        if (s_on_close_action is { } close)
            close();
        else
            CloseMenu();
    }

    /// <summary>Longer than any menu takes to close.</summary>
    const float kClosingLimit = 1;

    /// <summary>
    /// 0 and 1 lead into a menu, 2 and 3 back. A new one waits until the last has gone; one whose scene broke off is cleared away.
    /// </summary>
    public IEnumerator<Tick> TransitMenuAndGame(int index)
    {
        for (float waited = 0; index == kMenuTransitionFadeOutHud && !readyToOpen; waited += Clock.Delta)
        {
            if (waited > kClosingLimit)
                ClearAway();
            yield return Tick.Next;
        }
        PostProcessLite.StartMenuTransition(index);
        while (!PostProcessLite.UpdateMenuTransition())
            yield return Tick.Next;
        if (index == kMenuTransitionFadeInHud)
            ResetMenuTransitionState();
    }

    /// <summary>From now on a still picture of the game lies behind the menu.</summary>
    public IEnumerator<Tick> SetupMenuBackground(DisableFieldMapMode mode)
    {
        FrontRenderTarget.SetMenuBackground();
        s_menu_accessor?.DisableFieldMap(mode);
        PostProcessLite.SetMockMenuBackgroundParams();
        (readyToClose, readyToOpen) = (true, false);
        yield return Tick.Next;
    }

    public IEnumerator<Tick> DestroyMenuBackground()
    {
        while (!readyToClose)
            yield return Tick.Next;
        s_menu_accessor?.EnableFieldMap();
        PostProcessLite.SetMenuBackgroundParams();
        yield return Tick.Next;
        DeleteMenuBackground();
    }

    /// <summary>The field is seen again, and another menu may open.</summary>
    public void ClearAway()
    {
        s_menu_accessor?.EnableFieldMap();
        PostProcessLite.SetMockMenuBackgroundParams();
        DeleteMenuBackground();
        ResetMenuTransitionState();
    }

    public void DeleteMenuBackground() => FrontRenderTarget.DropMenuBackground();

    public void ResetMenuTransitionState() => (readyToClose, readyToOpen) = (false, true);
}
