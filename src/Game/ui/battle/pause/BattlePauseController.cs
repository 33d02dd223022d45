/*
 * Runs the pause menu, the key help and the question before leaving, and reports the outcome
 * through callbacks. Initalize stores these and builds the command list if there is a pauseRoot;
 * without one, commands stays null and the help and hint are shown together. Open fills the list
 * and begins on the menu, and UpdateSelect has to be called each frame to drive it. An open popup
 * takes that call for itself, so the menu beneath stands still until it is answered.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine.Audio;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems.Message;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>The pause: back to the fight, what the keys do, or out to the title. For fingers it only tells what can be tapped, and a tap anywhere goes on.</summary>
public sealed partial class BattlePauseController : Component
{
    [MayBeEmpty]
    readonly LiveList<KeyIconController> iconList = new();
    /// <summary>
    /// Null where there is no pauseRoot; that is how the rest of the code knows that nothing can be
    /// chosen by keys.
    /// </summary>
    Choice<CommandEntry, CommonCommand>? commands;
    /// <summary>
    /// Gets true from the menu entry or a tap, and false from the cancel key.
    /// </summary>
    Action<bool>? onSelectBackToBattle;
    Action? onSelectBackToTitle,
        onSelectBackToArBattleTop;
    bool isArBattle;

    partial Node? pauseRoot { get; set; }
    partial Node commandDetailRoot { get; set; }
    partial GUIClickController? anywhere { get; set; }
    partial Label pauseText { get; set; }

    /// <summary>What is told in the fight just now: many stop to read it.</summary>
    partial Label? hintText { get; set; }
    partial KeyIconController? backIcon { get; set; }
    partial KeyIconController? closeIcon { get; set; }
    partial CommonPopup? backToTitlePopup { get; set; }

    public bool IsOpenPopup => backToTitlePopup is not null;

    public void Initalize(Action<bool> backToBattle, Action backToTitle, Action backToArBattleTop, bool isArBattle)
    {
        onSelectBackToBattle = backToBattle;
        onSelectBackToTitle = backToTitle;
        onSelectBackToArBattleTop = backToArBattleTop;
        this.isArBattle = isArBattle;
        // Built once: a second Initalize replaces the callbacks but keeps the list.
        if (pauseRoot is { } rows)
            commands ??= new(rows, new() { IsScaled = false })
            {
                Chosen = static command => command.Do!(),
                IsPossible = static command => command.IsPossible,
                IsSilent = true,
            };
        anywhere?.OnActionClick = () => onSelectBackToBattle?.Invoke(true);
        pauseText.Text = MenuText.Of("CS_MENU_PAUSE_01");
        backIcon?.SetIconData("MENU_COMMAND_BACK", Key.Cancel);
        closeIcon?.SetIconData("MENU_KEY_HELP_CLOSE", Key.Start);
    }

    /// <summary>
    /// A warning comes before the battle message, which counts only while its HeightOverBattle is
    /// above zero; with neither, the hint is empty.
    /// </summary>
    static string Hint() =>
        Warning.Told() is { Length: > 0 } told ? MenuText.Named(told)
        : MessageWindowClient.Instance is { HeightOverBattle: > 0, CurrentMessageId: var said } ? MenuText.Named(said)
        : "";

    /// <summary>It was just shown.</summary>
    public void Open()
    {
        UpdateView(BattlePopPlug.PreeMptiveState.Normal);
        hintText?.Text = MessageParser.ParseMacro(Hint());
        // The entries are made anew at each opening, so CanLeave is read then and holds until the
        // next one. The third entry depends on the kind of battle: one calls its callback
        // directly, the other asks first.
        commands?.Show(
            [
                new(MenuText.Of("CS_MENU_CONFIG_ITEMS_00_12"), () => onSelectBackToBattle?.Invoke(true)),
                new(MenuText.Of("MENU_BATTLE_MANIPULATION_DESCRIPTION"), ShowHelp),
                isArBattle
                    ? new(MenuText.Of("CS_MENU_CONFIG_ITEMS_00_23"), onSelectBackToArBattleTop, CanLeave)
                    : new(MenuText.Of("MENU_CONFIG_ITEMS_16"), OpenBackToTitlePopup, CanLeave),
            ],
            0
        );
        // Also undoes a help page left open from the last pause.
        SetEnablePauseMenu(true);
    }

    static bool CanLeave => !BattlePlugManager.Instance.IsMatchBattleFlagTypes(BattleFlagType.EventBattleNoBackTitle);

    public void UpdateView(BattlePopPlug.PreeMptiveState state)
    {
        int count = 0;
        foreach (var help in SystemConfig.Instance.GetBattlePauseKeyHelps(state))
        {
            // Stops at the first slot without an icon, and further helps are not shown. With 3
            // helps and 5 icons, count ends at 3 and the last two are hidden below.
            if (iconList[count] is not { } icon)
                break;
            icon.SetIconData(help);
            count++;
        }
        for (int i = 0; i < iconList.Count; i++)
            iconList[i]?.Node.Active = i < count;
    }

    /// <summary>
    /// With a command list, menu and key help exclude each other: true gives it the keys and shows
    /// the hint, false shows the help. Without one, both stay visible whatever is passed.
    /// </summary>
    void SetEnablePauseMenu(bool isEnable)
    {
        commands?.Turn = isEnable ? ListTurn.Keys : ListTurn.NotYet;
        commandDetailRoot.Active = !isEnable || commands is null;
        hintText?.Node.Active = isEnable || commands is null;
    }

    void ShowHelp()
    {
        MenuSound.Play(SystemSeDefine.ChoiceId);
        SetEnablePauseMenu(false);
    }

    /// <summary>Once a frame while the battle stands still.</summary>
    public void UpdateSelect()
    {
        // Returning here keeps the menu from moving, and the cancel key from ending the pause,
        // while the question is open.
        if (backToTitlePopup is { } popup)
        {
            popup.UpdateCommand();
            return;
        }
        commands?.Update();
        if (!MenuKeys.Take(Key.Cancel))
            return;
        // A missing or active pauseRoot means no help page covers the menu, so cancel returns to
        // the battle. One that is switched off means the help is being read, and cancel leads back
        // to the menu.
        if (pauseRoot is not { Active: false })
            onSelectBackToBattle?.Invoke(false); // whose end is heard by itself
        else
        {
            MenuSound.Play(SystemSeDefine.CancelId);
            SetEnablePauseMenu(true);
        }
    }

    void OpenBackToTitlePopup()
    {
        MenuSound.Play(SystemSeDefine.ChoiceId);
        Ask(
            ["MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_4", "MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_7", "MENU_CONFIG_ITEMS_DETAIL_ANNOTATION_5"],
            onSelectBackToTitle
        );
    }

    /// <summary>Out of a fight of the bestiary, which goes on until that is answered.</summary>
    public void AskToLeave() => Ask(["VIRTUAL_BATTLE_ESCAPE_CONFIRMATION"], onSelectBackToArBattleTop);

    /// <summary>
    /// Keeps the popup in the field, which IsOpenPopup and UpdateSelect go by. Both answers clear
    /// it; only yes goes on to leave, which may be null.
    /// </summary>
    void Ask([KeyOf("message_conclusion")] ReadOnlySpan<string> messages, Action? leave) =>
        backToTitlePopup = CommonPopup.Ask(
            messages,
            () =>
            {
                // Closed before leave runs, so whatever that calls already finds IsOpenPopup
                // false.
                ClosePopup();
                leave?.Invoke();
            },
            ClosePopup,
            beginsWithNo: true
        );

    /// <summary>
    /// May be called with no popup open, and then changes nothing.
    /// </summary>
    public void ClosePopup()
    {
        backToTitlePopup?.Close();
        backToTitlePopup = null;
    }
}
