using Engine;
using Vorn.Battle;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Vorn.Defaine.Master;
using Vorn.Management;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>The pause: back to the fight, what the keys do, or out to the title.</summary>
public sealed partial class BattlePauseController : Component
{
    public enum PauseCommandType
    {
        BackBattle,
        CommandDetail,
        BackTitle,
    }

    static readonly string[] commandMessageIdList =
        ["CS_MENU_CONFIG_ITEMS_00_12", "MENU_BATTLE_MANIPULATION_DESCRIPTION", "MENU_CONFIG_ITEMS_16"],
        arBattleCommandMessageIdList = ["CS_MENU_CONFIG_ITEMS_00_12", "MENU_BATTLE_MANIPULATION_DESCRIPTION", "CS_MENU_CONFIG_ITEMS_00_23"];

    readonly LiveList<CommonCommand> commandControllerList = new();
    readonly LiveList<KeyIconController> iconList = new();
    readonly RepeatKeys keys;
    Action<bool>? onSelectBackToBattle;
    Action? onSelectBackToTitle,
        onSelectBackToArBattleTop;
    bool isArBattle;

    partial Node pauseRoot { get; set; }
    partial Node commandDetailRoot { get; set; }
    partial Label pauseText { get; set; }
    partial KeyIconController backIcon { get; set; }
    partial KeyIconController closeIcon { get; set; }
    partial Cursor? selectCommandCursor { get; set; }
    partial CommonPopup? backToTitlePopup { get; set; }

    public bool IsOpenPopup => backToTitlePopup is not null;

    public BattlePauseController() => keys = new(Key.Up, Key.Down, Move, isScaled: false);

    public void Initalize(Action<bool> backToBattle, Action backToTitle, Action backToArBattleTop, bool isArBattle)
    {
        (onSelectBackToBattle, onSelectBackToTitle, onSelectBackToArBattleTop, this.isArBattle) = (
            backToBattle,
            backToTitle,
            backToArBattleTop,
            isArBattle
        );
        selectCommandCursor ??= Cursor.Genelate(commandControllerList[0]?.cursorParent);
        for (int i = 0; i < commandControllerList.Count; i++)
        {
            int index = i;
            if (commandControllerList[i] is not { } row)
                continue;
            row.Text = MenuText.Of((isArBattle ? arBattleCommandMessageIdList : commandMessageIdList)[i]);
            row.clickController.OnActionClick = () => Click(index);
        }
        pauseText.Text = MenuText.Of("CS_MENU_PAUSE_01");
        backIcon.SetIconData("MENU_COMMAND_BACK", Key.Cancel);
        closeIcon.SetIconData("MENU_KEY_HELP_CLOSE", Key.Start);
    }

    /// <summary>It was just shown.</summary>
    public void Open()
    {
        UpdateView(BattlePopPlug.PreeMptiveState.Normal);
        commandControllerList[(int)PauseCommandType.BackTitle]?.SetEnable(CanLeave);
        SetEnablePauseMenu(true);
        SetCursor(0);
    }

    static bool CanLeave => !BattlePlugManager.Instance.IsMatchBattleFlagTypes(BattleFlagType.EventBattleNoBackTitle);

    public void UpdateView(BattlePopPlug.PreeMptiveState state)
    {
        int count = 0;
        foreach (var help in SystemConfig.Instance.GetBattlePauseKeyHelps(state))
        {
            if (iconList[count] is not { } icon)
                break;
            icon.SetIconData(help);
            count++;
        }
        for (int i = 0; i < iconList.Count; i++)
            iconList[i]?.Node.Active = i < count;
    }

    void SetEnablePauseMenu(bool isEnable) => (pauseRoot.Active, commandDetailRoot.Active) = (isEnable, !isEnable);

    void SetCursor(int index)
    {
        if (selectCommandCursor is not { } cursor || commandControllerList[index] is not { } row)
            return;
        cursor.Index = index;
        cursor.Node.Parent = row.cursorParent;
        for (int i = 0; i < commandControllerList.Count; i++)
            commandControllerList[i]?.SetFocus(i == index);
    }

    void Move(int step)
    {
        if (step < 0)
            selectCommandCursor?.PrevIndex(SetCursor, commandControllerList.Count, keys.IsFresh);
        else
            selectCommandCursor?.NextIndex(SetCursor, commandControllerList.Count, keys.IsFresh);
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }

    void Click(int index)
    {
        if (index == selectCommandCursor?.Index)
        {
            Choose();
            return;
        }
        SetCursor(index);
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }

    /// <summary>Once a frame while the battle stands still.</summary>
    public void UpdateSelect()
    {
        if (backToTitlePopup is { } popup)
        {
            popup.UpdateCommand();
            return;
        }
        if (pauseRoot.Active)
        {
            keys.Update();
            if (MenuKeys.Down(Key.Action))
            {
                Choose();
                return;
            }
        }
        if (!MenuKeys.Down(Key.Cancel))
            return;
        if (pauseRoot.Active)
            onSelectBackToBattle?.Invoke(false); // whose end is heard by itself
        else
        {
            MenuSound.Play(SystemSeDefine.CancelId);
            SetEnablePauseMenu(true);
        }
    }

    void Choose()
    {
        switch ((PauseCommandType)(selectCommandCursor?.Index ?? 0))
        {
            case PauseCommandType.BackBattle:
                onSelectBackToBattle?.Invoke(true);
                break;
            case PauseCommandType.CommandDetail:
                MenuSound.Play(SystemSeDefine.ChoiceId);
                SetEnablePauseMenu(false);
                break;
            case PauseCommandType.BackTitle when !CanLeave:
                MenuSound.Play(SystemSeDefine.BeepId);
                break;
            case PauseCommandType.BackTitle when isArBattle:
                onSelectBackToArBattleTop?.Invoke();
                break;
            default:
                MenuSound.Play(SystemSeDefine.ChoiceId);
                OpenBackToTitlePopup();
                break;
        }
    }

    void OpenBackToTitlePopup() =>
        backToTitlePopup = CommonPopup.Ask(
            ["MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_4", "MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_7", "MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_5"],
            () =>
            {
                ClosePopup();
                onSelectBackToTitle?.Invoke();
            },
            ClosePopup,
            beginsWithNo: true
        );

    public void ClosePopup()
    {
        backToTitlePopup?.Close();
        backToTitlePopup = null;
    }
}
