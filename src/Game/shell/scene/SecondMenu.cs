using System.Input;
using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.Gps;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Scene;

/// <summary>The map of the world, the large map of a place, and the help. From one map the player may go straight to the other.</summary>
public sealed partial class SecondMenu : MainGamePart
{
    public const string ArgumentParamUseMagic = "GpsMenuUseMagic",
        ArgumentParamUseCommand = "GpsMenuUseCommand",
        ArgumentParamFromMinimap = "GpsMenuUseFromMinimap",
        ArgumentParamFromGps = "MinimapFromGpsMenu",
        ArgumentParamAreaId = "GpsMenuCurrentAreaId";

    int currentAreaId;
    bool isExpandMinimapToGpsMap;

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

    public override void StateInit(State state)
    {
        if (!HasScreens)
        {
            NotYet($"{state}");
            return;
        }
        switch (state)
        {
            case State.GpsMenu:
                InitSecondMenu(StartGpsMenu());
                break;
            case State.ExpandMinimap:
                InitSecondMenu(StartExpandMinimap());
                break;
            case State.FieldHelp:
                MenuSound.Play(SystemSeDefine.ChoiceId);
                InitSecondMenu(StartFieldHelp());
                break;
        }
    }

    bool Wants(string key) => GetArguments()?.GetInt(key) > 0;

    /// <summary>The veil between field and menu, and the silence behind it, are for whoever comes from the field.</summary>
    void InitSecondMenu(IEnumerator<Tick> open)
    {
        isExpandMinimapToGpsMap = Wants(ArgumentParamFromMinimap);
        if (isExpandMinimapToGpsMap || Wants(ArgumentParamFromGps))
        {
            InOrder(open);
            return;
        }
        AudioManager.Bind(audio =>
        {
            foreach (var channel in channels)
                audio.Suspend(channel, kSoundFade);
        });
        InOrder(
            Menu.TransitMenuAndGame(MenuManager.kMenuTransitionFadeOutHud),
            open,
            Menu.TransitMenuAndGame(MenuManager.kMenuTransitionFadeInMenu),
            Menu.SetupMenuBackground(nameof(SecondMenu), MenuManager.DisableFieldMapMode.kBoth)
        );
    }

    const float kSoundFade = .5f;
    static MenuManager Menu => MenuManager.Instance;
    static readonly EnvSeChannel[] channels = [EnvSeChannel.Primary, EnvSeChannel.Secondary];

    void InOrder(params ReadOnlySpan<IEnumerator<Tick>> steps)
    {
        var machine = new TaskMachine(TaskRunType.Sequential);
        foreach (var step in steps)
            machine.AddTask(TaskManager.CreateTask(step));
        Game?.RequestTask(TaskManager.CreateTask(machine));
    }

    IEnumerator<Tick> StartGpsMenu()
    {
        currentAreaId = GetArguments()?.GetInt(ArgumentParamAreaId) ?? currentAreaId;
        Game?.RequestTask(TaskManager.CreateTask(MapUIManager.SetupGpsAsset(Show)));
        yield return Tick.Next;
    }

    /// <summary>A place without a map of the world closes it at once.</summary>
    void Show(GpsData? data)
    {
        if (data is null)
        {
            ClosedMenu();
            return;
        }
        bool hasArguments = GetArguments() is not null;
        (data.UseMagic, data.UseCommand, data.CurrentAreaId) = (
            Wants(ArgumentParamUseMagic),
            !hasArguments || Wants(ArgumentParamUseCommand),
            currentAreaId
        );
        GpsMenuUIManager.Show(data, ClosedMenu, isExpandMinimapToGpsMap, GpsToRequestMinimap);
    }

    IEnumerator<Tick> StartExpandMinimap()
    {
        currentAreaId = GetArguments()?.GetInt(ArgumentParamAreaId) ?? currentAreaId;
        ExpandMinimapUIManager.Show(ClosedMenu, MinimapToRequestGps);
        yield return Tick.Next;
    }

    IEnumerator<Tick> StartFieldHelp()
    {
        FieldHelpClient.Open(OnClosedFieldHelp);
        yield return Tick.Next;
    }

    void GpsToRequestMinimap() => Switch(State.ExpandMinimap, CreateMinimapArguments(currentAreaId));

    void MinimapToRequestGps() => Switch(State.GpsMenu, CreateGpsMenuArugments(false, false, currentAreaId));

    void Switch(State state, Arguments arguments)
    {
        arguments.SetInt(ArgumentParamFromMinimap, 1);
        Game?.ChangeState(state, arguments);
    }

    /// <summary>The same way back from each of them.</summary>
    void ClosedMenu()
    {
        AudioManager.Bind(audio =>
        {
            foreach (var channel in channels)
                audio.Resume(channel, kSoundFade);
        });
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

    /// <summary>Other keys than this one have sounds of their own.</summary>
    void OnClosedFieldHelp()
    {
        if (!SystemConfig.Instance.IsTouchGamepadEnabled || InputListener.Instance?.GetKeyDown(System.Input.Key.Start) == true)
            MenuSound.Play(SystemSeDefine.CancelId);
        ClosedMenu();
    }
}
