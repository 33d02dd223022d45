/*
 * Takes the field into the main menu and back. InitMenu enters ShowWait and requests the
 * transitions; between them ShowMenuFadeoutFinishTask shows the menu and enters ViewMenu, where
 * the menu is updated. OnCloseMenu, reached through a static delegate of MenuManager, enters
 * CloseWait, which returns to the Player state once the menu is no longer open. On the way back,
 * InitiPlayerStateResumeMenu brings in the HUD and resumes the music or runs the script kept in
 * requestItemScriptName.
 */
using System.Fade;
using Engine;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Scene;

/// Into the main menu, behind it, and back from it.
partial class FieldMap : IMenuAccessor
{
    enum MenuState
    {
        ShowWait,
        ViewMenu,
        CloseWait,
    }

    const float kMenuMusicStopSeconds = .5f,
        kMonsterLibraryFadeSeconds = .7f;

    readonly StateMachine<MenuState> menuStateMachine = new();
    string? requestItemScriptName;

    /// <summary>How the party walked when the menu was opened: with monsters or without, and running or not.</summary>
    (string Monsters, string Dash)? wayBefore;

    /// <summary>
    /// Above 0 it is the track played under the menu; otherwise none is started.
    /// </summary>
    static int MenuMusic => GameConstantIntUtility.GetValue1ByKey(CampMenu.MenuBgm);

    void CreateMenuStates()
    {
        // Has no update, so the menu does not react while the transitions run.
        menuStateMachine.Add(MenuState.ShowWait);
        menuStateMachine.Add(MenuState.ViewMenu, update: MenuManager.Instance.UpdateController);
        menuStateMachine.Add(MenuState.CloseWait, update: UpdateMenuStateCloseWait);
        // These are static, so the last FieldMap to get here is the one the menu talks to.
        MenuManager.s_menu_accessor = this;
        MenuManager.s_on_close_action = OnCloseMenu;
        MenuManager.Instance.ResetMenuTransitionState();
    }

    void InitMenu()
    {
        var menu = MenuManager.Instance;
        menuStateMachine.Change(MenuState.ShowWait);
        FieldMusic.Suspend(MenuMusic > 0);
        // OnCloseMenu sets this to true, so it has to be taken back before the menu opens again.
        menu.RequestCloseMenu = false;
        // Noted before the menu can switch anything, for TellOtherWay to compare with later.
        wayBefore = (MapUIManager.EncountMessage, MapUIManager.DashMessage);
        // Coming back from the monster library, a fade alone leads to ViewMenu, without the sound,
        // the HUD's transition or a call of Show. Missing arguments compare as false and take the
        // usual way.
        if (GetArguments()?.GetInt(ArgumentsMenuReturnMonsterLibrary) > 0)
        {
            FadeManager.Instance!.FadeIn(kMonsterLibraryFadeSeconds);
            FadeManager.Instance.FadeInFinishedCallback = () => menuStateMachine.Change(MenuState.ViewMenu);
            return;
        }
        MenuSound.Play(SystemSeDefine.ChoiceId);
        Game?.RequestTask(
            InOrder(
                TaskManager.CreateTask(menu.TransitMenuAndGame(MenuManager.kMenuTransitionFadeOutHud)),
                TaskManager.CreateTask(ShowMenuFadeoutFinishTask),
                TaskManager.CreateTask(menu.TransitMenuAndGame(MenuManager.kMenuTransitionFadeInMenu)),
                TaskManager.CreateTask(menu.SetupMenuBackground(MenuManager.DisableFieldMapMode.kCamera))
            )
        );
    }

    bool ShowMenuFadeoutFinishTask()
    {
        // Runs after the HUD has faded out and before the menu fades in, so the exchange is not
        // seen.
        MenuManager.Instance.Show(FieldMapProvisionInformation.Instance.CanSave());
        menuStateMachine.Change(MenuState.ViewMenu);
        if (MenuMusic > 0)
            AudioManager.Bind(audio => audio.PlayBgm(MenuMusic, BgmChannel.Secondary));
        return true;
    }

    void OnCloseMenu()
    {
        // Calls during ShowWait are dropped too, so closing cannot overtake the opening.
        if (menuStateMachine.Current != MenuState.ViewMenu)
            return; // a second click
        var menu = MenuManager.Instance;
        menu.RequestCloseMenu = true;
        menuStateMachine.Change(MenuState.CloseWait);
        AudioManager.Bind(audio => audio.Stop(BgmChannel.Secondary, kMenuMusicStopSeconds));
        Game?.RequestTask(
            InOrder(
                TaskManager.CreateTask(menu.DestroyMenuBackground()),
                TaskManager.CreateTask(menu.TransitMenuAndGame(MenuManager.kMenuTransitionFadeOutMenu)),
                TaskManager.CreateTask(() =>
                {
                    // Comes last, because UpdateMenuStateCloseWait watches IsOpen and gives the
                    // field back as soon as it is false.
                    menu.CloseMenu();
                    return true;
                })
            )
        );
    }

    void UpdateMenuStateCloseWait()
    {
        if (!MenuManager.Instance.IsOpen)
            Game?.ChangeState(State.Player, CreateRetruenMenuArguemtns());
    }

    /// <summary>The music goes on, or the script of an item that was used in the menu takes over.</summary>
    void InitiPlayerStateResumeMenu()
    {
        Serial.ProviderManager.Instance.MapAction.OnReturnMenu();
        ITask goOn = TaskManager.CreateTask(MapResumeCompleted),
            next = goOn;
        if (requestItemScriptName is { Length: > 0 } script)
        {
            // Cleared before use, so the next return from the menu does not run the script again.
            requestItemScriptName = null;
            var branch = new TaskMachine(TaskRunType.Sequential);
            // With a script, MapResumeCompleted travels in the branch given to ResumeEvent instead
            // of following directly, and the music is not resumed here.
            branch.AddTasks(goOn);
            next = TaskManager.CreateTask(fieldController!.ResumeEvent(branch, script));
        }
        else
            FieldMusic.Resume();
        Game!.RequestTask(
            InOrder(TaskManager.CreateTask(MenuManager.Instance.TransitMenuAndGame(MenuManager.kMenuTransitionFadeInHud)), next)
        );
    }

    /// <summary>What was switched in the menu is told as if a key had done it here.</summary>
    void TellOtherWay()
    {
        if (wayBefore is not { } before)
            return;
        // Forgotten at once, so a switch is told one time per visit to the menu.
        wayBefore = null;
        // One message at most: when both were switched, the one about monsters is told.
        if (before.Monsters != MapUIManager.EncountMessage)
            MapUIManager.Instance.Hud?.Tell(MapUIManager.EncountMessage);
        else if (before.Dash != MapUIManager.DashMessage)
            MapUIManager.Instance.Hud?.Tell(MapUIManager.DashMessage);
    }

    /// <summary>
    /// An id without a row leaves the name null, and the return from the menu then resumes the
    /// music as usual.
    /// </summary>
    public void RequestItemScript(int scriptId) => requestItemScriptName = MasterManager.GetData<Script>(scriptId)?.ScriptName;

    public bool FieldMapIsActive() => Node.IsShown;

    public void DisableFieldMap(MenuManager.DisableFieldMapMode mode)
    {
        // The flags are tested separately, so a mode may hide the objects, redirect the camera, or
        // do both.
        if (mode.HasFlag(MenuManager.DisableFieldMapMode.kObject))
            Node.Active = false;
        if (mode.HasFlag(MenuManager.DisableFieldMapMode.kCamera))
            FrontRenderTarget.SetMenuBackgroundTarget();
    }

    public void EnableFieldMap()
    {
        // Undoes both parts of DisableFieldMap, whichever mode was used. The first argument below
        // is true for views other than Normal.
        Node.Active = true;
        FrontRenderTarget.SetFieldTarget(!fieldController!.EqualViewType(ViewType.Normal), true);
    }
}
