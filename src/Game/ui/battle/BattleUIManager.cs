using System.Fade;
using Engine;
using Serial;
using Vorn.Battle;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Scene;
using Vorn.UI.KeyInput;

namespace Vorn.UI;

/// <summary>All that a battle and its menus tell each other goes this way. Without menus on the screen, questions are answered with "no" and orders come to nothing.</summary>
public sealed partial class BattleUIManager : SingletonComponent<BattleUIManager>
{
    const int OverlayOrder = 30; // over everything that is said in a battle

    IReadOnlyList<BattlePlayerData> playerList = [];
    IReadOnlyList<BattleEnemyData> enemyList = [],
        startEnemyList = [];
    IReadOnlyList<OwnedItemData> itemList = [];
    Action<List<BattleActData>>? onSelectedDone;
    bool initialized;
    int normalOrder;

    partial Node menuParent { get; set; }
    partial Node pauseParent { get; set; }
    partial Node filterParent { get; set; }
    partial BattleMenuController? controller { get; set; }
    partial BattlePauseController? pauseController { get; set; }
    partial BattleSpecialHelpController? specialHelpController { get; set; }

    static BattleUIManager? Own => IsAvailable ? Instance : null;
    static BattleMenuController? Menu => Own?.controller;

    /// <summary>Where cursors over figures live, and what catches clicks on them.</summary>
    public static Node? MenuParent => Own?.menuParent;
    public static bool Initialized => Own?.initialized == true;

    static readonly Kept<bool> keptIsViewUpdate = new(static () => false, endsWithGame: true);

    /// <summary>The battle sets it when somebody came, went or changed.</summary>
    public static ref bool isViewUpdate => ref keptIsViewUpdate.Value;

    static readonly Kept<Action?> keptGoToTitleAction = new(static () => null, endsWithGame: true);

    /// <summary>Runs when the player has left for the title and nothing is to be seen any more.</summary>
    public static ref Action? goToTitleAction => ref keptGoToTitleAction.Value;

    static readonly Kept<Action?> keptGotoArBattleTopAction = new(static () => null, endsWithGame: true);

    /// <summary>Leads a battle before the camera back to where it was chosen.</summary>
    public static ref Action? gotoArBattleTopAction => ref keptGotoArBattleTopAction.Value;

    /// <summary>Makes the menus, once for all battles.</summary>
    public static void Create()
    {
        if (Own is not { } own)
            return;
        own.controller = UIResourceLoader.Create<BattleMenuController>(UIResourceLoader.GroupName.Battle, "menu_parent", own.menuParent);
        own.controller?.Create();
        own.specialHelpController = UIResourceLoader.Create<BattleSpecialHelpController>(
            UIResourceLoader.GroupName.Battle,
            "special_ability_help",
            own.pauseParent
        );
        own.specialHelpController?.Node.Active = false;
        own.pauseController = UIResourceLoader.Create<BattlePauseController>(
            UIResourceLoader.GroupName.Battle,
            "pause_view",
            own.pauseParent
        );
        own.pauseController?.Node.Active = false;
    }

    /// <summary>Makes them ready for a new battle.</summary>
    public static void Initialize(bool isArBattle = false)
    {
        if (Own is not { controller: { } menu } own)
            return;
        menu.Initalize(isArBattle);
        own.pauseController?.Initalize(Unpause, GoToTitle, () => gotoArBattleTopAction?.Invoke(), isArBattle);
        own.specialHelpController?.Initialize();
        own.InitializeHideMenu(isArBattle);
        (goToTitleAction, own.initialized, isViewUpdate) = (null, true, true);
    }

    public static void Exit()
    {
        if (Own is { } own)
            (own.playerList, own.enemyList, own.startEnemyList) = ([], [], []);
    }

    /// <summary>Hides the menus while something else is to be seen; the pause goes with them unless told otherwise.</summary>
    public static void Show(bool isShow, bool? isShowPause = null)
    {
        if (Own is not { } own)
            return;
        own.menuParent.Active = isShow;
        own.pauseParent.Active = isShowPause ?? isShow;
        own.controller?.IsShow = isShow;
        own.controller?.ShowsPause = own.pauseParent.Active;
        own.ChangeHideMenu(false);
        if (!isShow)
            own.hideMenuToggle?.Node.Active = false;
    }

    // What the battle hands in.
    /// <summary>The lists belong to the menus from now on: nobody changes them.</summary>
    /// <param name="enemys">Those who can be meant.</param>
    /// <param name="startEnemys">All of them.</param>
    public static void SetData(
        IReadOnlyList<BattlePlayerData> players,
        IReadOnlyList<BattleEnemyData> enemys,
        IReadOnlyList<BattleEnemyData> startEnemys
    )
    {
        if (Own is { initialized: true } own)
            (own.playerList, own.enemyList, own.startEnemyList) = (players, enemys, startEnemys);
    }

    public static void SetItemData(IReadOnlyList<OwnedItemData> itemList)
    {
        if (Own is { initialized: true } own)
            own.itemList = itemList;
    }

    public static bool HasAnyData() =>
        Own is { } own && (own.playerList.Count > 0 || own.enemyList.Count > 0 || own.startEnemyList.Count > 0);

    /// <summary>0 to 100.</summary>
    public static void UpdateATBView(BattlePlayerData player, float value) => Menu?.infomationController.UpdateATBView(player, value);

    /// <summary>Runs after somebody has changed his equipment in the battle.</summary>
    public static void SetEquipChangeListner(Action callback) => Menu?.infomationController.onEquipChange = callback;

    // Whose turn it is to choose.
    /// <summary>
    /// Asks the player for the acts of a member; the callback gets them (ActSelectPlayer.DecisionDelegate). While another one is asked, nothing happens:
    /// the battle will come again.
    /// </summary>
    public static void SetCommandSelectTarget(BattlePlayerData targetData, Action<List<BattleActData>> callback, bool isBackAttack)
    {
        if (Own is not { initialized: true, controller: { SelectedTarget: null } menu } own)
            return;
        own.onSelectedDone = callback;
        menu.SetOnCommandSelected = own.OnCommandSelected;
        menu.SetCommandSelectTarget(targetData, own.playerList, isBackAttack);
    }

    public static BattlePlayerData? GetSelectedTarget() => Menu?.SelectedTarget;

    void OnCommandSelected(List<BattleActData> acts)
    {
        var done = onSelectedDone;
        onSelectedDone = null;
        done?.Invoke(acts);
    }

    /// <summary>The member who is asked can't answer any more.</summary>
    public static void ForceExit() => Menu?.FoaceExit();

    // What the player wants, and what the battle allows.
    public static bool IsAuto() => Menu?.IsAuto == true;

    public static void SetIsAuto(bool isAuto) => Menu?.SetIsAuto(isAuto);

    /// <summary>As the player has chosen last, also before the program was started again.</summary>
    public static void TakeUpAuto()
    {
        if (Preferences.Get(BattleMenuController.WasAuto, false))
            SetIsAuto(true);
    }

    public static bool IsEscape() => Menu?.IsEscape == true;

    public static void SetIsAEscape(bool isEscape) => Menu?.IsEscape = isEscape;

    public static bool IsPause() => Menu?.IsPause == true;

    public static void Pause(bool isPause)
    {
        if (!isPause || !IsPause())
            Menu?.Pause(isPause);
    }

    public static void IsLockOffPause(bool isLocked) => Menu?.IsLockOffPause = isLocked;

    public static bool IsSpecialHelpPause() => Menu?.IsSpecialHelpPause == true;

    public static void SetIsSpecialHelpPause(bool isPause) => Menu?.IsSpecialHelpPause = isPause;

    /// <summary>Somebody looks at a list or for targets: the time may stand still for that.</summary>
    public static bool IsWaiting() => Menu?.infomationController.IsWaiting == true;

    /// <summary>It has to stand still.</summary>
    public static bool IsForceWaiting() => Menu?.infomationController.IsForceWaiting == true;

    static readonly Kept<bool> keptIsPlayActionSeByUnpouse = new(static () => true, endsWithGame: true);

    /// <summary>Which sound ends the pause: that of a choice, or that of going back.</summary>
    public static ref bool isPlayActionSeByUnpouse => ref keptIsPlayActionSeByUnpouse.Value;

    public static void Unpause(bool isPlayActionSe)
    {
        if (!IsPause())
            return;
        Menu?.InvokePause();
        isPlayActionSeByUnpouse = isPlayActionSe;
    }

    /// <param name="isReverse">The enemies stand on the right.</param>
    public static void SetAutoIconPostion(bool isReverse)
    {
        if (Menu?.SetAutoIconPostion(isReverse) == true && Own?.hideMenuToggle is { } toggle)
            Handed.Mirror(toggle.Node);
    }

    public static void ResetButtons() => Menu?.ResetButtons();

    public static void SetButtonInteractable(bool isActive) => Menu?.SetButtonInteractable(isActive);

    /// <summary>The fight stays in sight until the player leads on.</summary>
    public static void TellOver() => Menu?.IsOver = true;

    public static void AskToLeave() => Own?.pauseController?.AskToLeave();

    /// <summary>The battle is over: nothing is asked any more.</summary>
    public static void BattleFinishAction() => Own?.pauseController?.ClosePopup();

    // What else is shown.
    /// <summary>The line that tells of acts.</summary>
    public static void SetCommadnMessage(string messageId, BattleUnitData? about = null)
    {
        if (Menu is { } menu)
            menu.messageController.SetMessage(ProviderManager.Instance.BattleSystemMessageProvider.ConvertMessage(messageId), about);
    }

    /// <summary>A finished text.</summary>
    public static void SetCommandMessage(string message) => Menu?.messageController.SetMessage(message);

    public static void SetActiveCommadnMessage(bool isActive) => Menu?.messageController.Node.Active = isActive;

    public static void SetActiveCommandInputWindow(bool isActive) => Menu?.commandInputController.Node.Active = isActive;

    public static void SetSectionCommandImageDisplay(int startIndex, int displayCount) =>
        Menu?.commandInputController.commandImageController.SetSectionImageDisplay(startIndex, displayCount);

    public static void SetImageListByCommandIdList(IReadOnlyList<SpecialAbilityCommandId> commandList) =>
        Menu?.commandInputController.commandImageController.SetImageListByCommandIdList(commandList);

    public static void SpecialAbilityHelpUpdateView(IReadOnlyList<OwnedAbility> abilityList) =>
        Own?.specialHelpController?.UpdateView(abilityList);

    /// <summary>Once a frame, before <see cref="UpdateController"/>.</summary>
    public static void UpdateView()
    {
        if (!isViewUpdate || Own is not { controller: { } menu } own)
            return;
        menu.infomationController.itemList = own.itemList;
        menu.infomationController.UpdateSelectView(own.playerList, own.enemyList, own.startEnemyList);
        isViewUpdate = false;
    }

    public static void UpdateController()
    {
        if (Own is { initialized: true, controller: { } menu } own)
            own.UpdateMenus(menu);
    }

    void UpdateMenus(BattleMenuController menu)
    {
        if (!UpdateHiding(menu) && pauseController is not { IsOpenPopup: true })
            menu.UpdateController();
        if (Overlay(pauseController, menu.IsPause))
            pauseController?.Open();
        if (menu.IsPause || pauseController is { IsOpenPopup: true })
            pauseController?.UpdateSelect();
        Overlay(specialHelpController, menu.IsSpecialHelpPause);
    }

    /// <summary>Shows or hides a window over all others. True when it was just opened.</summary>
    bool Overlay(Component? window, bool isShown)
    {
        if (window is null || window.Node.Active == isShown || Node.Above<Canvas>() is not { } canvas)
            return false;
        if (isShown && canvas.SortingOrder != OverlayOrder)
            normalOrder = canvas.SortingOrder;
        canvas.SortingOrder = isShown ? OverlayOrder : normalOrder;
        window.Node.Active = isShown;
        if (TimerInstanceManager.Instance is { GrobalTimer.IsDisplayUI: true } timers)
            if (isShown)
                timers.SuspendGrobalTimer();
            else
                timers.ResumeGrobalTimer();
        return isShown;
    }

    static void GoToTitle()
    {
        AudioManager.Bind(a => a.StopAllSuspendedSe(0));
        Clock.Scale = 1;
        Scenes.Any<MainGame>()?.ChangeState(SubSceneManagerMainGame.State.GotoTitle);
        FadeManager.Instance?.FadeOut(1);
        Own?.Run(WaitForTitle());
    }

    static IEnumerator<Wait> WaitForTitle()
    {
        yield return Wait.Until(() => FadeManager.Instance?.IsStateFadeOut() != false);
        var action = goToTitleAction;
        goToTitleAction = null;
        action?.Invoke();
    }
}
