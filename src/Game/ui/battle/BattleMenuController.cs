using Engine;
using Vorn.Battle;
using Vorn.Defaine.Audio;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>The menus of a battle as a whole: the keys that count at any time, and whose turn it is to choose.</summary>
public sealed partial class BattleMenuController : Component
{
    public enum State
    {
        None,
        Waiting,
        CommandSelecting,
        Pause,
    }

    readonly StateMachine<State> stateMachine = new();
    IReadOnlyList<BattlePlayerData> members = [];
    const float kReachSeconds = .7f;

    float reachedFor;
    bool isArBattle,
        isBackAttack,
        isUnpouse;

    internal partial BattleCommandMessageController messageController { get; set; }

    /// <summary>A warning stays in sight until its stroke falls; only whole sentences take its place for a while.</summary>
    partial BattleCommandMessageController warning { get; set; }
    string warned = "";

    internal partial BattleInfomationController infomationController { get; set; }
    internal partial BattleCommandInputController commandInputController { get; set; }
    partial Cursor? commadnPlayerCursor { get; set; }

    public bool IsEscape { get; set; }
    public bool IsAuto { get; private set; }

    /// <summary>Remembers from one start to the next what the player has chosen last.</summary>
    public const string WasAuto = "battle_auto";
    public bool IsPause { get; private set; }

    /// <summary>The battle is where it can't be stopped.</summary>
    public bool IsLockOffPause { get; set; }
    public bool IsShow { get; set; }

    /// <summary>A pause that nobody can see would look like a game that has died.</summary>
    public bool ShowsPause { get; set; }
    public bool IsSpecialHelpPause { get; set; }

    /// <summary>The member who is asked.</summary>
    public BattlePlayerData? SelectedTarget { get; private set; }

    /// <summary>Takes the decided acts out of the list, which is used again.</summary>
    public Action<List<BattleActData>>? SetOnCommandSelected { get; set; }

    static bool IsEvent => BattlePlugManager.Instance.IsMatchBattleFlagTypes(BattleFlagType.EventBattle);

    public void Create()
    {
        stateMachine.Add(State.None, Rest);
        stateMachine.Add(State.Waiting, Rest);
        stateMachine.Add(State.CommandSelecting, Ask, UpdateAsking, StopAsking);
        stateMachine.Add(State.Pause);
        infomationController.Initalize();
        commandInputController.Initialize(infomationController.TouchStep);
        commadnPlayerCursor = Cursor.Genelate(BattleUIManager.MenuParent ?? Node, isBattle: true);
        commadnPlayerCursor?.Node.Active = false;
        CreateButtons();
    }

    public void Initalize(bool isArBattle)
    {
        this.isArBattle = isArBattle;
        IsEscape = IsPause = IsSpecialHelpPause = isUnpouse = false;
        IsShow = ShowsPause = true;
        reachedFor = kReachSeconds;
        SelectedTarget = null;
        messageController.Node.Active = commandInputController.Node.Active = false;
        ResetButtons();
        infomationController.SetFirstViewIconText();
        stateMachine.Change(State.Waiting);
    }

    void Rest()
    {
        infomationController.Reset();
        commadnPlayerCursor?.Node.Active = false;
    }

    void Ask()
    {
        commadnPlayerCursor?.Node.Active = true;
        BattleCursorUtility.SetSelectedPlayer(commadnPlayerCursor, SelectedTarget);
        infomationController.SetCommandSelected(SelectedTarget!, members, Done, isBackAttack);
    }

    void UpdateAsking()
    {
        BattleCursorUtility.SetSelectedPlayer(commadnPlayerCursor, SelectedTarget);
        infomationController.UpdateController();
    }

    void StopAsking()
    {
        infomationController.ClearCommandSelected();
        SelectedTarget = null;
        commadnPlayerCursor?.Node.Active = false;
    }

    void Done(List<BattleActData> acts)
    {
        SetOnCommandSelected?.Invoke(acts);
        stateMachine.Change(State.None);
    }

    public void SetCommandSelectTarget(BattlePlayerData target, IReadOnlyList<BattlePlayerData> members, bool isBackAttack)
    {
        if (stateMachine.Current == State.CommandSelecting)
            stateMachine.Change(State.None);
        (SelectedTarget, this.members, this.isBackAttack) = (target, members, isBackAttack);
        stateMachine.Change(State.CommandSelecting);
    }

    public void FoaceExit()
    {
        if (stateMachine.Current != State.CommandSelecting)
            return;
        if (!IsAuto)
            infomationController.Interrupt();
        stateMachine.Change(State.None);
    }

    public void Pause(bool isPause) => IsPause = isPause && !IsLockOffPause;

    public void InvokePause()
    {
        Pause(!IsPause);
        isUnpouse = !IsPause;
    }

    public void SetIsAuto(bool isAuto) => IsAuto = isAuto;

    void SwitchAuto()
    {
        IsAuto = !IsAuto;
        Preferences.Set(WasAuto, IsAuto);
    }

    bool IsEscapeInput() => !IsAuto && !IsEvent && (isEscapeWanted || MenuKeys.Held(Key.SwitchRight) && MenuKeys.Held(Key.SwitchLeft));

    /// <summary>A device for fingers has one key, which leads back: from the commands into the pause.</summary>
    bool IsLeftByFingers() =>
        infomationController.IsForFingers
        && !IsPause
        && infomationController is { IsWaiting: false, IsForceWaiting: false }
        && MenuKeys.Take(Key.Cancel);

    void UpdateWarning()
    {
        string told = Warning.Told();
        if (told != warned)
            warning.Warn(MessageWindowClient.Instance.InBattleLines(MenuText.Named(warned = told)));
        float sentence = MessageWindowClient.Instance?.HeightOverBattle ?? 0;
        warning.Node.Active = told != "" && sentence == 0;
        PlaceMessage(sentence);
    }

    public void UpdateController()
    {
        UpdateButtons();
        UpdateWarning();
        bool canPause = !IsLockOffPause && (IsPause || ShowsPause);
        if (canPause && (MenuKeys.Take(Key.Start) || IsLeftByFingers())) // elsewhere the keys mean something else
        {
            if (IsPause)
                BattleUIManager.isPlayActionSeByUnpouse = false;
            IsPause = !IsPause;
        }
        if (!IsPause && IsSpecialHelpPause && MenuKeys.Take(Key.Menu))
        {
            IsSpecialHelpPause = false;
            return;
        }
        if (IsLockOffPause)
            IsPause = false;
        if (IsPause || IsSpecialHelpPause)
            return;

        // The key that ended the pause means nothing else until it is let go.
        isUnpouse &= MenuKeys.Held(Key.Action) || MenuKeys.Held(Key.Cancel);
        if (!isUnpouse)
            stateMachine.Update();

        if (SystemConfig.Instance.BattleType == BattleType.ATB)
            IsEscape = IsEscapeInput();
        // On the land the same key opens the chart: whoever reached for it when the fight broke out doesn't mean this.
        reachedFor = Math.Max(0, reachedFor - Clock.Delta);
        if (IsEvent || IsOver || !IsShow || IsEscape || !MenuKeys.Take(Key.Shortcut) || reachedFor > 0)
            return;
        if (!IsAuto && infomationController.IsWaiting)
            return; // in the menu the same key describes what is in a list
        SwitchAuto();
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }
}
