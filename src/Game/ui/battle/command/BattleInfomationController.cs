/*
 * Drives one member's turn from choosing a command to handing decided acts to the caller.
 * Initalize must run first: it binds each state to its steps and prepares the panels.
 * SetCommandSelected then names the member and the callback and enters CommandSelect;
 * OnCommandSelect either finishes at once or lets StateOf pick the list, targets, sequence or
 * reels that follow. UpdateController runs the current state, and CommandDone passes the acts to
 * the callback. Partial picks are shared by the states and thrown away by Forget, on returning to
 * the commands or on Reset.
 */
using Engine;
using Serial.Qelt.UI.KeyInput;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Battle.BattleActData;
using static Vorn.Data.User.BattleCommandHistory;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>Leads the player from a member's commands to decided acts, through the lists and choices that each command needs.</summary>
public sealed partial class BattleInfomationController : Component
{
    /// <summary>
    /// Each value is bound in Initalize to what runs on entering, on updating and on leaving; None
    /// is the rest between turns and has only the first.
    /// </summary>
    public enum State
    {
        None,
        CommandSelect,
        UseItemSelect,
        UseItemTargetSelect,
        AbilitySelect,
        AbilityTargetSelect,
        TargetSelect,
        EquipSelect,
        EquipChange,
        SpecialAbilityInput,
        Slot,
    }

    const int playerMaxCount = 4,
        enemyMaxCount = 4;
    const float HintTime = 3;

    /// <summary>
    /// Conditions that can break off a target choice already open; UpdateTargets checks them.
    /// </summary>
    static readonly ConditionType[] manipulateInvalidConditionList = [ConditionType.Mute, ConditionType.Frog, ConditionType.Silence];
    readonly StateMachine<State> stateMachine = new();
    readonly List<BattleActData> selectedBattleActData = []; // decided so far for the present command
    /// <summary>
    /// Holds the very things that ChooseItem marks with FormulationSelectedCount, so it has to be
    /// emptied through Forget, which unmarks them.
    /// </summary>
    readonly List<OwnedItemData> selectedItemList = [];
    IReadOnlyList<BattlePlayerData> targets = [];
    BattlePlayerData? selectedTargetPlayer;
    Action<List<BattleActData>>? onCommandDone;
    bool isBackAttack,
        isAutoTold;
    /// <summary>
    /// Things or abilities picked so far towards Command.NumberSelect. It survives the changes
    /// between list and targets and goes back to 0 in Forget.
    /// </summary>
    int selectCount;
    Routine keyhelpRoutine;
    (BattlePlayerData? Member, Command? Command, bool HadChosen) interrupted;

    /// <summary>The template says so: the first tap looks at an entry, the second chooses it.</summary>
    public bool IsForFingers { get; set; }

    partial Node commandPlace { get; set; }
    partial Animator? baseAnimator { get; set; }
    partial BattlePlayerInfomationController playerInfoController { get; set; }
    partial BattleEnemyInfomationController enemyInfoController { get; set; }
    partial BattleCommandSelectController commandSelectController { get; set; }
    partial BattleTargetSelectController targetSelectController { get; set; }
    partial BattleItemInfomationController itemSelectController { get; set; }
    partial BattleTargetInfomationController targetInfomationController { get; set; }
    partial BattleQuantityAbilityInfomationController abilityController { get; set; }
    partial BattleEquipInfomationConroller equipInfomationConroller { get; set; }
    partial BattleSlotController slotController { get; set; }
    partial KeyIconController iconController { get; set; }

    /// <summary>Elsewhere the same key chooses, so that it is told here. Fingers tap the friend.</summary>
    partial KeyIconController? nextFriendIcon { get; set; }

    /// <summary>The party's things as they are in this battle.</summary>
    public IReadOnlyList<OwnedItemData> itemList { get; set; } = [];
    public Action? onEquipChange { get; set; }

    /// <summary>A list or the choice of targets is open.</summary>
    public bool IsWaiting => stateMachine.Current is not (State.None or State.CommandSelect) && !IsForceWaiting;

    /// <summary>The choice means a whole side, or everybody.</summary>
    public bool IsWholeMeant => targetSelectController.IsWhole;

    /// <summary>A click beside everything says yes where nobody has to be pointed at. Elsewhere it might do so by mistake.</summary>
    public bool HearsGround =>
        stateMachine.Current switch
        {
            State.SpecialAbilityInput => false,
            State.Slot => slotController.IsDecided,
            _ => IsWholeMeant,
        };

    /// <summary>The player needs quick fingers.</summary>
    public bool IsForceWaiting => stateMachine.Current is State.SpecialAbilityInput or State.Slot;

    /// <summary>
    /// Usable only after SetCommandSelected has named a member; Character also needs him to have
    /// ownedCharacterData, and Command needs a selected command.
    /// </summary>
    BattlePlayerData Member => selectedTargetPlayer!;
    OwnedCharacterData Character => Member.ownedCharacterData!;
    Command Command => commandSelectController.SelectedCommand!;

    public void Initalize()
    {
        // Methods of the child panels are bound here, so the panels must exist by now. The three
        // target states share UpdateTargets, and EquipChange works through the item list.
        stateMachine.Add(State.None, Idle);
        stateMachine.Add(State.CommandSelect, BeginCommand, UpdateCommand, EndCommand);
        stateMachine.Add(State.TargetSelect, BeginTargets, UpdateTargets, EndTargets);
        stateMachine.Add(State.UseItemSelect, BeginItems, UpdateItems, EndItems);
        stateMachine.Add(State.UseItemTargetSelect, BeginItemTargets, UpdateTargets, EndItemTargets);
        stateMachine.Add(State.AbilitySelect, BeginAbilities, UpdateAbilities, EndAbilities);
        stateMachine.Add(State.AbilityTargetSelect, BeginAbilityTargets, UpdateTargets, EndAbilityTargets);
        stateMachine.Add(State.EquipSelect, BeginSlots, equipInfomationConroller.UpdateController, EndSlots);
        stateMachine.Add(State.EquipChange, BeginEquipment, itemSelectController.UpdateController, EndItems);
        stateMachine.Add(State.SpecialAbilityInput, BeginSequence, UpdateSequence, EndSequence);
        stateMachine.Add(State.Slot, BeginReels, UpdateReels, slotController.Close);

        commandSelectController.Initalize();
        targetInfomationController.Initalize();
        // The panels take the value of IsForFingers now, so it has to be set before Initalize; a
        // later change would not reach them.
        targetSelectController.Initalize(IsForFingers);
        itemSelectController.Inialize(IsForFingers);
        abilityController.Inialize(IsForFingers);
        equipInfomationConroller.Inialize(IsForFingers);
        playerInfoController.CreateContents(playerMaxCount, Tap);
        enemyInfoController.CreateContents(enemyMaxCount, targetSelectController.Click);
        targetSelectController.OnFriendTap = PassTurn;
        SetFirstViewIconText();
        nextFriendIcon?.SetIconData("MENU_BATTLE_POSE_SCREEN_HELP_KEY7", Key.Menu);
        iconController.Node.Active = false;
        // This comes last, because Idle touches the panels prepared above.
        stateMachine.Change(State.None);
    }

    // Whose turn it is.
    public void SetCommandSelected(
        BattlePlayerData target,
        IReadOnlyList<BattlePlayerData> targets,
        Action<List<BattleActData>> callback,
        bool isBackAttack
    )
    {
        (selectedTargetPlayer, this.targets, onCommandDone, this.isBackAttack) = (target, targets, callback, isBackAttack);
        // What was interrupted counts only if the same member is asked again, and is used up
        // either way; for anybody else last is null and hadChosen false.
        var (last, hadChosen) = interrupted.Member == target ? (interrupted.Command, interrupted.HadChosen) : default;
        interrupted = default;
        commandSelectController.SetCommandData(
            target.ownedCharacterData,
            [.. targets.Select(t => t.ownedCharacterData).OfType<OwnedCharacterData>()],
            itemList,
            last
        );
        baseAnimator?.Unfire("Close");
        baseAnimator?.Fire("Open");
        playerInfoController.SetFocus(target, true);
        stateMachine.Change(State.CommandSelect);
        ShowKeyIconAutoBattle();
        MenuSound.Play(SystemSeDefine.CommandInputStartId);
        if (last is not null)
        {
            MenuKeys.HasRead(); // a press that was meant for the words chooses nothing
            MenuKeys.LetSee();
        }
        // The command is opened again only if the cursor really came back to it; otherwise he
        // stays at the commands. A sequence or reels are not reopened, since IsWaiting was false
        // for them when Interrupt stored it.
        if (hadChosen && commandSelectController.Current == last)
            ChooseAgain(last!);
    }

    /// <summary>Something comes between, such as a word from somebody: the next time that he is asked his hand is where it is now.</summary>
    public void Interrupt() => interrupted = (selectedTargetPlayer, commandSelectController.Current, HadChosen: IsWaiting);

    /// <summary>Its list opens where the cursor was in it.</summary>
    void ChooseAgain(Command command)
    {
        // A cancelled target choice sets the same flags, so a list treats both returns alike. They
        // are set before Resume, which leads on to the list.
        if (command.ListType == (int)CommandListType.Item)
            itemSelectController.IsCanceledTargetSelect = true;
        else
            abilityController.IsCanceledTargetSelect = true;
        commandSelectController.Resume(command);
    }

    /// <summary>
    /// Closes the display only; the state stays as it is until Reset.
    /// </summary>
    public void ClearCommandSelected()
    {
        playerInfoController.AllFocus(false);
        ShowTargets([], []);
        commandSelectController.SetEnableCommandContent(false);
        baseAnimator?.Unfire("Open");
        baseAnimator?.Fire("Close");
    }

    public void Reset() => stateMachine.Change(State.None);

    public void UpdateController()
    {
        stateMachine.Update();
        // Checked after the state's update, so that a window opened just now hides the hint at
        // once.
        if (targetInfomationController.Node.Active)
            iconController.Node.Active = false; // lists need its place
    }

    public void UpdateSelectView(
        IReadOnlyList<BattlePlayerData> players,
        IReadOnlyList<BattleEnemyData> enemys,
        IReadOnlyList<BattleEnemyData> startEnemys
    )
    {
        targetSelectController.SetTargetData(selectedTargetPlayer, players, enemys, isBackAttack);
        playerInfoController.UpdateView(players);
        enemyInfoController.UpdateView(enemys, startEnemys);
    }

    public void UpdateATBView(BattlePlayerData player, float value) => playerInfoController.UpdateATB(player, value);

    public void SetEnablePlayerInfo(bool isEnable) => playerInfoController.SetEnablePlayerInfo(isEnable);

    /// <summary>The first choice of a battle tells which key lets the party fight by itself, the others how to pause.</summary>
    public void SetFirstViewIconText() => iconController.SetIconData("MENU_CONFIG_ITEMS_ASSIGNING_DESCRIPTION_16", Key.Shortcut);

    /// <summary>It stands below what it tells about.</summary>
    public void MirrorHint() => Handed.Mirror(iconController.Node);

    void ShowKeyIconAutoBattle()
    {
        if (isAutoTold)
            return;
        // A timer still running from an earlier turn would hide the new hint before its 3 seconds
        // are over.
        keyhelpRoutine.Stop();
        keyhelpRoutine = Run(ShowKeyIcon());
    }

    /// <summary>As long as the party fights by itself it stays in sight how that ends, where the commands stood.</summary>
    public void TellAuto(bool isAuto)
    {
        // Repeated on each call while the party fights by itself, since UpdateController may have
        // hidden the icon; the text below changes only on a switch.
        if (isAuto)
            iconController.Node.Active = IsForFingers || stateMachine.Current == State.None;
        if (isAuto == isAutoTold)
            return;
        // Set before HideKeyIcon, which does nothing while it is true.
        isAutoTold = isAuto;
        keyhelpRoutine.Stop();
        if (isAuto)
            iconController.SetIconData("MENU_BATTLE_AUTO_END", Key.Shortcut);
        else
            HideKeyIcon();
    }

    IEnumerator<Wait> ShowKeyIcon()
    {
        iconController.Node.Active = IsForFingers; // the buttons show everybody else their keys
        yield return Wait.Seconds(HintTime);
        HideKeyIcon();
    }

    void HideKeyIcon()
    {
        // A hint that was not in sight keeps its text; only one that was shown gives way to the
        // one about pausing.
        if (isAutoTold || !iconController.Node.Active)
            return;
        iconController.SetIconData("CS_MENU_PAUSE_00", Key.Start);
        iconController.Node.Active = false;
    }

    /// <summary>
    /// Initalize ends here too, when nobody has been chosen yet, so nothing in it may use Member,
    /// Character or Command.
    /// </summary>
    void Idle()
    {
        commandSelectController.SetHeld(false);
        playerInfoController.AllFocus(false);
        playerInfoController.Reset();
        ShowTargets([], []);
        targetSelectController.Reset();
        targetInfomationController.ShowWindow(false);
        abilityController.Close();
        itemSelectController.Close();
        equipInfomationConroller.Close();
        Forget();
    }

    void Forget()
    {
        selectCount = 0;
        // Emptied in place, and some paths hand this very list to CommandDone: whoever takes the
        // acts has to use or copy them before the next Forget.
        selectedBattleActData.Clear();
        foreach (var item in selectedItemList)
            item.FormulationSelectedCount = 0;
        selectedItemList.Clear();
    }

    void ShowTargets(IReadOnlyList<BattlePlayerData> players, IReadOnlyList<BattleEnemyData> enemys)
    {
        playerInfoController.SetSelect(players);
        enemyInfoController.SetSelect(enemys);
    }

    // What he does.
    void BeginCommand()
    {
        commandSelectController.SetOnCommandSelect(OnCommandSelect);
        commandSelectController.CommandEnableUpdate();
        commandSelectController.SetHeld(false);
        ShowTargets([], []);
        targetInfomationController.ShowWindow(false);
        // OpenTargets sets this and CloseTargets leaves it, so it is taken away here, where
        // nothing is left to give up.
        targetSelectController.OnUnavailableAbility = null;
        // Coming back to the commands throws away the picks of an unfinished one.
        Forget();
    }

    void UpdateCommand()
    {
        targetSelectController.PlaceFriends();
        nextFriendIcon?.Node.Active = BattlePlugManager.Instance.BattleProgress.IsAnotherAsked && !commandSelectController.IsExplaining; // which may be long
        commandSelectController.UpdateController();
    }

    /// <summary>A member in the panel: he is meant, or his turn comes first.</summary>
    void Tap(BattlePlayerData member)
    {
        if (stateMachine.Current == State.CommandSelect)
            PassTurn(member);
        else
            targetSelectController.Click(member);
    }

    void PassTurn(BattlePlayerData member)
    {
        // The state is asked again because OnFriendTap comes here without passing through Tap. The
        // other must also be ready to act in an ATB battle, and the master data must have an
        // ability for skipping; otherwise the tap does nothing.
        if (
            stateMachine.Current == State.CommandSelect
            && member != selectedTargetPlayer
            && SystemConfig.Instance.BattleType == BattleType.ATB
            && BattlePlugManager.Instance.BattleProgress.IsActSelectCheck(member)
            && MasterManager.GetList<Ability>().FirstOrDefault(a => a.TypeId == (int)AbilityType.TargetCharacterSkip) is { } pass
        )
        {
            MenuSound.Play(SystemSeDefine.ChoiceId);
            // Passing is an act like any other, with the tapped member as its target and no
            // command behind it.
            CommandDone([new(Member, [member], null, [pass], ActType.Normal, TargetType.SingleMember)]);
        }
    }

    void EndCommand()
    {
        nextFriendIcon?.Node.Active = false;
        targetSelectController.DisableClickFilter();
        // No command may be chosen while a list or the targets are open; BeginCommand sets the
        // callback again.
        commandSelectController.SetOnCommandSelect(null);
        commandSelectController.SetHeld(true);
        keyhelpRoutine.Stop();
        HideKeyIcon();
    }

    void OnCommandSelect()
    {
        if (commandSelectController.SelectedCommand is not { } command)
            return;
        // This command clears the act history and is not remembered itself, so CommandId keeps the
        // choice before it.
        if (command.Id == GameConstantIntUtility.GetValue1ByKey("BATTLE_COMMAND_RETURN"))
            Character.CommandHistoryData.ClearActDataHistoryList();
        else
            Character.BattleCommandHistory.CommandId = command.Id;
        var ability = MasterManager.GetData<Ability>(command.AbilityId);
        // An ability for the member alone needs no pointing and goes out at once. The slot kind is
        // held back, because its reels have yet to decide the abilities.
        if (
            command.ExecutionType == (int)ExecutionType.Execution
            && ability is not null
            && BattleTargetSelectUtility.IsSelf((AbilityRangeType)ability.RengeId)
            && ability.TypeId != (int)AbilityType.Slot
        )
            CommandDone([CreateBattleActData([Member], [ability], TargetType.Self)]);
        else
            stateMachine.Change(StateOf(command, ability));
    }

    /// <summary>
    /// An item command opens where it was left only with cursor memory and a stored mode; otherwise
    /// it opens the things to use. The names are shifted by one step: mode SlotSelect leads to
    /// State.EquipSelect, and mode EquipSelect to State.EquipChange.
    /// </summary>
    State StateOf(Command command, Ability? ability) =>
        (ExecutionType)command.ExecutionType switch
        {
            ExecutionType.ToList when command.ListType != (int)CommandListType.Item => State.AbilitySelect,
            ExecutionType.ToList => UserDataManager.Instance.Config.IsCursorMemory
            && Character.BattleCommandHistory.listModes.TryGetValue(command.Id, out var mode)
                ? mode switch
                {
                    ItemListMode.SlotSelect => State.EquipSelect,
                    ItemListMode.EquipSelect => State.EquipChange,
                    _ => State.UseItemSelect,
                }
                : State.UseItemSelect,
            ExecutionType.Execution when ability?.TypeId == (int)AbilityType.Slot => State.Slot,
            _ => State.TargetSelect,
        };

    /// <summary>
    /// Empty lists are allowed: the reels and a finished sequence pass no targets, and a failed
    /// sequence may pass no ability.
    /// </summary>
    BattleActData CreateBattleActData(BattleUnitData[] targets, IEnumerable<Ability> abilities, TargetType type) =>
        new(Member, targets, Command, abilities, ActType.Normal, type);

    BattleActData CreateBattleActData(BattleUnitData[] targets, IEnumerable<OwnedItemData> items, TargetType type) =>
        new(Member, targets, Command, items, ActType.Normal, type, ArmType.Non);

    /// <summary>To whoever asked: ActSelectPlayer.DecisionDelegate. Taking the acts ends this choice.</summary>
    void CommandDone(List<BattleActData> acts) => onCommandDone?.Invoke(acts);
}
