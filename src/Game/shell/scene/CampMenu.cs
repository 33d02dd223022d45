using Engine;
using Vorn.Camera;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.Gps;
using static Vorn.UI.UIResourceLoader;

namespace Vorn.Scene;

/// <summary>The main menu and the screens of its commands. All of them are made before the game begins, so that none makes the player wait.</summary>
public sealed partial class CampMenu : MainGamePart
{
    public const string MenuBgm = "BGM_MENU_OPEN";
    const string menuName = "menu_base",
        chartName = "gps_menu_base";

    protected override IEnumerator<Tick>? SetUp()
    {
        Request<Template>(GroupName.Menu, menuName);
        Request<Template>(GroupName.Gps, chartName);
        var offered = SystemConfig.Instance.GetCommandMenuData().Contents;
        var wanted = MenuCommands
            .Screens.Where(s => s.Key == MenuCommandId.Words || offered.Any(c => c.Id == s.Key)) // names are read in the bags, too
            .ToList();
        foreach (var (_, name) in wanted)
            Request<Template>(GroupName.Menu, name);
        var screens = UIResourceLoader.Instance;
        foreach (string group in screens.AtlasList.Keys) // pictures of things and troubles
            screens.RequestLoadListedAssets<SpriteAtlas>(group, screens.AtlasList);
        while (!screens.CheckLoadListedAssets(screens.AtlasList.Keys, screens.AtlasList))
            yield return Tick.Next;
        while (
            !IsReady(GroupName.Menu, menuName)
            || !IsReady(GroupName.Gps, chartName)
            || !wanted.TrueForAll(s => IsReady(GroupName.Menu, s.Value))
        )
            yield return Tick.Next;
        var menu = Create<MainMenuScreen>(GroupName.Menu, menuName, uiCanvas!.Node)
            ?? throw new FileNotFoundException($"There is no main menu {menuName}"); // whoever opened it could never come back
        MenuManager.Instance.Screen = menu;
        menu.OnCloseMenu = static () => MenuManager.s_on_close_action?.Invoke();
        foreach (var (command, name) in wanted)
        {
            yield return Tick.Next;
            if (Create<MenuScreen>(GroupName.Menu, name, uiCanvas!.Node) is { } screen)
                MenuManager.Instance.Screen?.Add(command, screen);
        }
        MenuManager.Instance.Chart = Create<GpsMenuScreen>(GroupName.Gps, chartName, uiCanvas!.Node);

        // The player's first look comes without a stop if everything was there before: laid out unseen, and blurred behind the black screen.
        PostProcessLite.SetMainGameBlur(1);
        FrontRenderTarget.PrepareMenuBackground();
        MenuManager.Instance.Screen?.Open(isSavePoint: false);
        yield return Tick.Next;
        MenuManager.Instance.Screen?.Close();
        foreach (var (command, _) in wanted)
        {
            if (
                MenuManager.Instance.Screen?.ScreenOf(command) is not MemberScreen page
                || UserDataManager.Instance.GetMemberIndexList() is not [var first, ..]
            )
                continue;
            page.Open(first);
            yield return Tick.Next;
            MenuManager.Instance.Screen?.ScreenOf(command)?.Close();
        }
        PostProcessLite.SetMainGameBlur(0);
    }
}
