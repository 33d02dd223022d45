/*
 * Opens the world map, the large place map or the field help over the field and leads the player
 * back out again. StateInit wraps Open in a queued task. From the field it is framed by sound
 * suspension, fades and the menu background; between the two maps it runs alone, because all of
 * that is already in place. The arguments of the state carry the area and the wishes of the
 * caller. Leaving any screen ends in ClosedMenu, which undoes the framing and only then returns
 * the game to State.Player.
 */
using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.Map;
using Vorn.UI;
using Vorn.UI.Gps;
using static Vorn.UI.UIResourceLoader;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Scene;

/// <summary>The map of the world, the large map of a place, and the help. From one map the player may go straight to the other.</summary>
public sealed partial class SecondMenu : MainGamePart
{
    public const string ArgumentParamUseMagic = "GpsMenuUseMagic",
        ArgumentParamUseCommand = "GpsMenuUseCommand",
        ArgumentParamFromMinimap = "GpsMenuUseFromMinimap",
        ArgumentParamAreaId = "GpsMenuCurrentAreaId",
        ArgumentParamHelpOnly = "FieldHelpOnly";

    public static Arguments CreateGpsMenuArugments(bool useMagic, bool useCommand, int areaId)
    {
        var arguments = CreateMinimapArguments(areaId);
        arguments.SetInt(ArgumentParamUseMagic, useMagic ? 1 : 0);
        arguments.SetInt(ArgumentParamUseCommand, useCommand ? 1 : 0);
        return arguments;
    }

    public static Arguments CreateMinimapArguments(int areaId)
    {
        var arguments = new Arguments();
        arguments.SetInt(ArgumentParamAreaId, areaId);
        return arguments;
    }

    partial GpsMenuScreen? world { get; set; }
    partial ExpandMinimapScreen? minimap { get; set; }
    partial FieldHelpScreen? help { get; set; }

    /// <summary>The way from the field into one of them.</summary>
    ITask? opening;

    /// <summary>All of them are made before the game begins, so that none makes the player wait.</summary>
    protected override IEnumerator<Tick>? SetUp()
    {
        (string Group, string Name)[] screens =
        [
            (GroupName.Gps, "gps_menu_base"),
            (GroupName.ExpandMinimap, "expand_minimap_base"),
            (GroupName.Field, "field_help"),
        ];
        // Everything is requested before the first wait, so the three templates can load side by
        // side instead of one after another.
        foreach (var (group, name) in screens)
            Request<Template>(group, name);
        while (!Array.TrueForAll(screens, static s => IsReady(s.Group, s.Name)))
            yield return Tick.Next;
        world = Create<GpsMenuScreen>(screens[0].Group, screens[0].Name, uiCanvas!.Node);
        minimap = Create<ExpandMinimapScreen>(screens[1].Group, screens[1].Name, uiCanvas!.Node);
        help = Create<FieldHelpScreen>(screens[2].Group, screens[2].Name, uiCanvas!.Node);
        world?.OnCancel = minimap?.OnCancel = help?.OnCancel = ClosedMenu;
        minimap?.OnRequestGps = MinimapToRequestGps;
    }

    /// <summary>
    /// Null means that the state belongs to none of these screens. StateUpdate then does nothing,
    /// and CloseIfLeft takes it as the sign that the menu has been left.
    /// </summary>
    MenuScreen? ScreenOf(State state) =>
        state switch
        {
            State.GpsMenu => world,
            State.ExpandMinimap => minimap,
            State.FieldHelp => help,
            _ => null,
        };

    public override void StateInit(State state)
    {
        if (state == State.FieldHelp)
            MenuSound.Play(SystemSeDefine.ChoiceId);
        InitSecondMenu(Open(state));
    }

    public override void StateUpdate(State state) => ScreenOf(state)?.UpdateController();

    /// <summary>
    /// A flag counts as set only above 0. Without arguments the comparison with null gives false,
    /// so nothing is wanted.
    /// </summary>
    bool Wants(string key) => GetArguments()?.GetInt(key) > 0;

    /// <summary>The veil between field and menu, and the silence behind it, are for whoever comes from the field.</summary>
    void InitSecondMenu(IEnumerator<Tick> open)
    {
        // Coming from the other map, the sounds are already suspended and the background stands,
        // so only the screen itself is opened.
        if (Wants(ArgumentParamFromMinimap))
        {
            InOrder(open);
            return;
        }
        AudioManager.Bind(audio =>
        {
            foreach (var channel in channels)
                audio.Suspend(channel, kSoundFade);
        });
        opening?.Terminate(); // a scene may ask again and again before the first has opened
        // Only this way in from the field is kept for Terminate. The sequences for changing maps
        // and for closing are not stored, so a new opening does not stop them.
        opening = InOrder(
            Menu.TransitMenuAndGame(MenuManager.kMenuTransitionFadeOutHud),
            open,
            Menu.TransitMenuAndGame(MenuManager.kMenuTransitionFadeInMenu),
            Menu.SetupMenuBackground(MenuManager.DisableFieldMapMode.kBoth),
            CloseIfLeft()
        );
    }

    /// <summary>A talk or a scene may have begun in the same moment: it goes before.</summary>
    IEnumerator<Tick> CloseIfLeft()
    {
        // This is asked at the end of the opening, not at its start. A change from one map to the
        // other meanwhile still finds a screen and closes nothing; a change to State.Message, for
        // example, finds none and clears everything away.
        if (Game is null || ScreenOf(Game.CurrentState()) is not null)
            yield break;
        world?.Close();
        minimap?.Close();
        help?.Close();
        Menu.ClearAway();
    }

    const float kSoundFade = .5f;
    static MenuManager Menu => MenuManager.Instance;
    /// <summary>
    /// Suspending and resuming both go through this one list, so a channel added here is silenced
    /// and brought back alike.
    /// </summary>
    static readonly EnvSeChannel[] channels = [EnvSeChannel.Primary, EnvSeChannel.Secondary];

    /// <summary>
    /// Joins the steps into one task, each beginning when the one before it has ended. The returned
    /// task stands for the whole chain, so terminating it ends the steps still to come as well.
    /// </summary>
    ITask InOrder(params ReadOnlySpan<IEnumerator<Tick>> steps)
    {
        var machine = new TaskMachine(TaskRunType.Sequential);
        foreach (var step in steps)
            machine.AddTask(TaskManager.CreateTask(step));
        var all = TaskManager.CreateTask(machine);
        Game?.RequestTask(all);
        return all;
    }

    /// <summary>What there is nothing to show for closes at once.</summary>
    IEnumerator<Tick> Open(State state)
    {
        var data = state == State.GpsMenu ? MapUIManager.Instance.CreateGpsData() : null;
        if (data is not null && world is not null)
        {
            // The way to the large map is offered only to a player who came through the other map.
            // Setting null otherwise also removes the handler of an earlier opening, since the
            // screen is reused.
            world.OnRequestMinimap = Wants(ArgumentParamFromMinimap) ? GpsToRequestMinimap : null;
            (data.UseMagic, data.CurrentAreaId) = (Wants(ArgumentParamUseMagic), GetArguments()?.GetInt(ArgumentParamAreaId) ?? 0);
            world.Open(data);
        }
        else if (state == State.ExpandMinimap && MapScreenShotProcedure.Instance.ScreenShotTexture is { } picture)
            MapUIManager.Instance.ShowMap(minimap!, picture);
        else if (state == State.FieldHelp && help is not null)
        {
            help.Open();
            if (Wants(ArgumentParamHelpOnly))
                help.ShowLessons();
        }
        else
            ClosedMenu();
        // This yield makes the method an iterator: nothing above runs when StateInit calls it. The
        // arguments and the map data are read only when the task reaches this step, which from the
        // field is after the HUD has faded out.
        yield return Tick.Next;
    }

    void MinimapToRequestGps() => ToOther(State.GpsMenu, CreateGpsMenuArugments(false, false, AreaId));

    void GpsToRequestMinimap() => ToOther(State.ExpandMinimap, CreateMinimapArguments(AreaId));

    int AreaId => GetArguments()?.GetInt(ArgumentParamAreaId) ?? 0;

    void ToOther(State map, Arguments arguments)
    {
        // Set in both directions, whatever the key says: it tells InitSecondMenu to skip the fades
        // and tells Open to offer the way to the large map.
        arguments.SetInt(ArgumentParamFromMinimap, 1);
        Game?.ChangeState(map, arguments);
    }

    /// <summary>The same way back from each of them.</summary>
    void ClosedMenu()
    {
        AudioManager.Bind(audio =>
        {
            foreach (var channel in channels)
                audio.Resume(channel, kSoundFade);
        });
        // The change of state comes last, so the game stays in the menu's state until the HUD is
        // back.
        InOrder(
            Menu.DestroyMenuBackground(),
            Menu.TransitMenuAndGame(MenuManager.kMenuTransitionFadeOutMenu),
            Menu.TransitMenuAndGame(MenuManager.kMenuTransitionFadeInHud),
            ReturnSubSceneToPlayer()
        );
    }

    IEnumerator<Tick> ReturnSubSceneToPlayer()
    {
        Game?.ChangeState(State.Player);
        yield return Tick.Next;
    }
}
