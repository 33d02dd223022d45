/*
 * Lets a member choose a thing in battle from one of three lists, each a state of one state
 * machine: the party's things, those in his hands, or equipment to take up. Inialize has to run
 * first, and SetData before a list of the party's things or of equipment is opened. Open stores
 * the member, the command and the callbacks, then the state's begin method fills the list from
 * them. UpdateController drives the current state. Choosing and leaving go out through the
 * callbacks, and the one who receives them has to call Close.
 */
using Engine;
using Serial;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Data.User.BattleCommandHistory;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>The party's things in a battle: to be used, thrown, mixed or put into machines, those in the member's hands among them, and what he could hold in their place.</summary>
public sealed partial class BattleItemInfomationController : Component
{
    /// <summary>
    /// The whole wait before the list of the hands hears a key; BeginHands takes InputGuard.Time
    /// off before it hands the rest to the guard.
    /// </summary>
    const float handsWait = .3f;

    public enum State
    {
        None,
        UseSelect,
        UseEquipSelect,
        EquipmentSelect,
    }

    readonly StateMachine<State> stateMachine = new();
    static readonly ListKeys keys = new()
    {
        LeastWidth = 300,
        Lines = Ends.Stop,
        Sides = Ends.Stop,
        PageLines = 4,
    };
    Choice<ListedItem, BattleItemInfomationContentController> list = null!;
    /// <summary>
    /// ShowUseSelect may replace it with a sorted copy, which then stays until the next SetData.
    /// </summary>
    IReadOnlyList<OwnedItemData> dataList = [];
    BattlePlayerData? selectedBattlePlayerData;
    Command? selectedCommand;
    Action<OwnedItemData?>? onSelected;
    /// <summary>
    /// Null means that no way leads to the hands: both CanChange and HoldsAnythingOfUse are false
    /// then.
    /// </summary>
    Action? onCancel,
        onChange;
    InputGuard guard;

    partial CustomScrollView customScrollView { get; set; }
    partial BattleTale about { get; set; }
    partial Label noItemText { get; set; }
    partial KeyIconController iconController { get; set; }

    /// <summary>What was chosen last.</summary>
    public List<OwnedItemData> SelectedItemDataList { get; } = [];

    /// <summary>The player came back from the choice of targets: the same thing is under the cursor again.</summary>
    public bool IsCanceledTargetSelect { get; set; }

    OwnedCharacterData? Character => selectedBattlePlayerData?.ownedCharacterData;
    BattleCommandHistory? History => Character?.BattleCommandHistory;
    /// <summary>
    /// Coming back from the targets brings the cursor back even where the player has turned cursor
    /// memory off.
    /// </summary>
    bool IsRemembered => IsCanceledTargetSelect || UserDataManager.Instance.Config.IsCursorMemory;
    bool IsMachine => MasterManager.GetData<Ability>(selectedCommand?.AbilityId ?? 0)?.TypeId == (int)AbilityType.Machine;
    bool CanChange =>
        onChange is not null
        && ProviderManager.Instance.CharacterInfomationProvider.CanOpenRestrictionMenuWindow(
            MenuCommandId.Equipment,
            Character?.CharacterStatus.Id ?? 0
        );

    /// <param name="isForFingers">The first tap looks, the second chooses.</param>
    public void Inialize(bool isForFingers)
    {
        UIResourceLoader.Create<BattleItemInfomationContentController>(
            UIResourceLoader.GroupName.Battle,
            "item_select_content",
            customScrollView.Content.Node
        );
        list = new(customScrollView, keys)
        {
            LooksFirst = isForFingers,
            Focused = LookAt,
            Chosen = Choose,
            IsPossible = i => IsEnable(i.Item),
        };
        stateMachine.Add(State.None);
        stateMachine.Add(State.UseSelect, BeginUse, UpdateList);
        stateMachine.Add(State.UseEquipSelect, BeginHands, UpdateHands);
        stateMachine.Add(State.EquipmentSelect, BeginEquipment, UpdateList);
        noItemText.Text = MenuText.Of("MENU_NONE_BATTLE_ITEM");
        iconController.SetIconData("MENU_BATTLE_EQUIPMENT_CANGE", Key.Menu);
        // Changes to State.None, so the states have to be added before it.
        Close();
    }

    /// <summary>The things to choose from, in the party's order.</summary>
    public void SetData(IReadOnlyList<OwnedItemData> itemList) => dataList = itemList;

    /// <param name="equipeChangeCallback">Leads to the member's hands; only for commands that use things as they are.</param>
    public void ShowUseSelect(
        BattlePlayerData usePlayer,
        Command command,
        Action<OwnedItemData?> selectedCallback,
        Action cancelCallback,
        Action equipeChangeCallback
    )
    {
        // A command with an ability loses the way to the hands here. This must come before isHands
        // is worked out, which reads onChange and the member's History.
        Open(usePlayer, command, selectedCallback, cancelCallback, command.AbilityId == 0 ? equipeChangeCallback : null);
        // The sort is stable, so both groups keep the party's order: of a, b, c, d with b and d
        // made only for throwing comes b, d, a, c. The caller's own list is not touched.
        if (command.Id == Rows.Command.toss)
            dataList = [.. dataList.OrderByDescending(IsOnlyThrown)];
        bool isHands =
            HoldsAnythingOfUse
            && UserDataManager.Instance.Config.IsCursorMemory
            && History?.UseModes.GetValueOrDefault(command.Id) == ItemUseListMode.Equip;
        // The hands come first only if the player used them last with this command, cursor memory
        // is on, and something held still has a use.
        stateMachine.Change(isHands ? State.UseEquipSelect : State.UseSelect);
    }

    /// <summary>Made for nothing else, not even for brewing: it comes first.</summary>
    static bool IsOnlyThrown(OwnedItemData thing) => thing is { Item: not null, IsThrowing: true, IsPreparation: false };

    /// <summary>The first entry may be to hold nothing; then the cursor begins behind it.</summary>
    public void ShowEquipSelect(BattlePlayerData usePlayer, Command command, Action<OwnedItemData?> selectedCallback, Action cancelCallback)
    {
        Open(usePlayer, command, selectedCallback, cancelCallback, null);
        stateMachine.Change(State.EquipmentSelect);
    }

    void Open(
        BattlePlayerData usePlayer,
        Command command,
        Action<OwnedItemData?> selectedCallback,
        Action cancelCallback,
        Action? equipeChangeCallback
    )
    {
        // The fields are filled before the caller changes the state, because the begin methods
        // read them at once.
        selectedBattlePlayerData = usePlayer;
        selectedCommand = command;
        onSelected = selectedCallback;
        onCancel = cancelCallback;
        onChange = equipeChangeCallback;
        Node.Active = true;
    }

    public void Close()
    {
        // The mark of a cancelled choice of targets ends here, so it has to be set after Close and
        // before the list is shown again.
        Node.Active = IsCanceledTargetSelect = false;
        stateMachine.Change(State.None);
    }

    void BeginUse()
    {
        History?.UseModes[selectedCommand!.Id] = ItemUseListMode.Use;
        // The thing is remembered by its id and not by its row, so it is found again when the
        // order has changed. Without a memory the cursor begins at the first row.
        int known =
            IsRemembered && History?.CommandItemIds.TryGetValue(selectedCommand!.Id, out int id) == true
                ? dataList.ToList().FindIndex(i => i.ContentId == id)
                : 0;
        // A begun mixture outranks the memory, since the cursor should stand on something that
        // goes with it. With nothing begun a remembered row stays, and a fitting one is sought
        // only where nothing is remembered.
        if (IsMixing && (Begun is not null || !IsRemembered) && FirstThatMixes() is >= 0 and var fitting)
            known = fitting;
        Show(dataList, IsMachine ? 3 : 2, known);
        (list.Above, list.Below) = (HoldsAnythingOfUse ? () => stateMachine.Change(State.UseEquipSelect) : null, null);
        // Reads Above and Below, so it must follow their assignment, or the marks would tell of
        // the list before.
        ShowBeyond();
    }

    void BeginHands()
    {
        History?.UseModes[selectedCommand!.Id] = ItemUseListMode.Equip;
        guard.Begin(handsWait - InputGuard.Time);
        // EquipSlotIndex is a row of Held and not a slot: if the first slot is empty and the
        // second is filled, row 0 is the second slot. Unlike the remembered thing it is kept once
        // for the member, not for each command.
        Show(Held, 2, IsRemembered ? History?.EquipSlotIndex ?? 0 : 0);
        (list.Above, list.Below) = (null, () => stateMachine.Change(State.UseSelect));
        ShowBeyond();
    }

    /// <summary>What the member has in his hands.</summary>
    List<OwnedItemData> Held =>
        [
            .. SystemConfig
                .Instance.GetBattleChanegSlot()
                .Select(slot => Character?.EquipmentData.GetValueOrDefault(slot))
                .OfType<OwnedItemData>()
                .Where(static i => i is { IsRemoveItem: false, ContentId: not 0 }),
        ];

    /// <summary>Few weapons do anything but strike: where none does, nothing leads to them.</summary>
    bool HoldsAnythingOfUse => onChange is not null && Held.Exists(static i => i.BattleFunctionGroupId != 0);

    void BeginEquipment()
    {
        // Only the count decides: with two entries or more the cursor begins at row 1, with fewer
        // at row 0.
        Show(dataList, 2, dataList.Count > 1 ? 1 : 0);
        (list.Above, list.Below) = (null, null);
        ShowBeyond();
    }

    /// <summary>
    /// Belongs in a begin method: Listed, LookAt and IsEnable go by stateMachine.Current, which
    /// must already be the new state.
    /// </summary>
    void Show(IReadOnlyList<OwnedItemData> items, int columns, int index)
    {
        SelectedItemDataList.Clear();
        noItemText.Node.Active = items.Count == 0;
        // An empty list has no thing to tell of, so the old text must go. It goes before the rows
        // are shown, so that it cannot wipe what LookAt tells of the first one.
        about.Tell("");
        list.HearsHeldKey = stateMachine.Current == State.UseSelect;
        list.Columns = columns;
        list.Show([.. items.Select(Listed)], index);
        list.Turn = ListTurn.Keys;
    }

    /// <summary>
    /// The colour is settled when the list is shown, so a change in the mixture is seen in it only
    /// after the next Show. What is in the mixture stays yellow even if it would go with itself.
    /// </summary>
    ListedItem Listed(OwnedItemData item) =>
        new(
            item,
            stateMachine.Current != State.UseEquipSelect && !item.IsRemoveItem,
            item.FormulationSelectedCount > 0 ? TextColors.Yellow // it is in the mixture already
                : Begun is { } begun && GoesWith(begun, item) ? TextColors.Green
                : ProviderManager.Instance.BattleItemProvider.GetTextColor(selectedCommand?.Id ?? 0, item.ContentId)
        );

    void ShowBeyond()
    {
        (customScrollView.HasMoreAbove, customScrollView.HasMoreBelow) = (list.Above is not null, list.Below is not null);
        iconController.Node.Active = CanChange;
    }

    void LookAt(ListedItem entry)
    {
        if (IsMixing)
            TellMixture(entry.Item);
        else
        {
            var (range, system) = BattleTargetSelectController.ReachOf(selectedCommand, entry.Item);
            about.Tell(
                Describe(entry.Item),
                stateMachine.Current == State.EquipmentSelect ? "" : BattleDeedController.WhomText(range, system, selectedBattlePlayerData)
            );
        }
        // Remembered as the cursor moves and not at the choice, so leaving without choosing keeps
        // the place, too. The list of equipment leaves the memory alone.
        if (stateMachine.Current == State.UseSelect)
            History?.CommandItemIds[selectedCommand!.Id] = entry.Item.ContentId;
        else if (stateMachine.Current == State.UseEquipSelect)
            History?.EquipSlotIndex = list.Index;
    }

    string Describe(OwnedItemData item)
    {
        var title = ProviderManager.Instance.BattleItemProvider;
        int command = selectedCommand?.Id ?? 0;
        return title.IsAddToMessage(command, item.ContentId)
            ? $"{item.Deiscription}\n{title.GetAddToMessage(command, item.ContentId)}"
            : item.Deiscription;
    }

    /// <summary>
    /// In the party's list something must be left beyond what is worn and mixed: with 5 owned, 2
    /// worn and 2 in the mixture, 3 &gt; 2 allows one more; with 3 in it, 3 &gt; 3 does not. A
    /// single worn thing fails there, 0 &gt; 0, which is why the hands skip the count.
    /// </summary>
    bool IsEnable(OwnedItemData item) =>
        stateMachine.Current switch
        {
            State.EquipmentSelect => true,
            State.UseEquipSelect => item.BattleFunctionGroupId != 0 && !IsBlocked(item),
            _ => item.Count - item.EquipCount > item.FormulationSelectedCount
                && (item.Weapon is null || item.BattleFunctionGroupId != 0 || item.IsThrowing)
                && !IsBlocked(item)
                && !UserDataManager.Instance.CurrentlyInvalidContentIds.Contains(item.ContentId),
        };

    /// <summary>Something that the member suffers from keeps him from using it.</summary>
    bool IsBlocked(OwnedItemData item)
    {
        // A thing without a condition group is never blocked, nor is anything while no member is
        // set.
        if (item.Item is not { ConditionGroupId: not 0 and var group } || Character is not { } character)
            return false;
        var conditions = GroupMasterUtility.GetConditions(group);
        foreach (var condition in character.Parameter.CurrentConditionList)
            if (conditions.Contains(condition.Id))
                return true;
        return false;
    }

    public void UpdateController()
    {
        // A member who can no longer give the command is led out as if he had cancelled, and the
        // list hears no key in that call. Changing equipment is exempt.
        if (
            stateMachine.Current != State.EquipmentSelect
            && Character is { } character
            && !BattleUtility.IsSelectableCommand(character.Parameter, null, selectedCommand)
        )
            onCancel?.Invoke();
        else
            stateMachine.Update();
    }

    /// <summary>The key that led up here is mostly still held.</summary>
    void UpdateHands()
    {
        if (guard.Update())
            UpdateList();
    }

    void UpdateList()
    {
        list.Update();
        if (MenuKeys.Take(Key.Cancel))
            Leave(onCancel, SystemSeDefine.CancelId);
        else if (CanChange && MenuKeys.Take(Key.Menu))
            Leave(onChange, SystemSeDefine.ChoiceId);
    }

    static void Leave(Action? where, int sound)
    {
        MenuSound.Play(sound);
        where?.Invoke();
    }

    void Choose(ListedItem entry)
    {
        // Written both ways, so a thing once chosen from the hands does not keep the mark when it
        // is later chosen from the party's list. It is set before onSelected, whose receiver may
        // read it.
        entry.Item.IsEquipped = stateMachine.Current == State.UseEquipSelect;
        SelectedItemDataList.Clear();
        SelectedItemDataList.Add(entry.Item);
        onSelected?.Invoke(entry.Item);
    }
}

/// <summary>A thing as a battle's list shows it.</summary>
public readonly record struct ListedItem(OwnedItemData Item, bool IsCounted, Color Color);

/// <summary>A thing in a battle's list. Others may use it up meanwhile.</summary>
public sealed partial class BattleItemInfomationContentController : ChoiceRow<ListedItem>
{
    /// <summary>
    /// The number written last; OnUpdate compares it with Left and writes the text anew only when
    /// they differ.
    /// </summary>
    int told;

    partial IconTextView iconTextView { get; set; }
    partial Label countText { get; set; }

    protected override void Show(ListedItem entry)
    {
        iconTextView.SetIconText(entry.Item.IsRemoveItem ? MenuText.Of("MENU_EQUIPMENT_REMOVE") : entry.Item.Name);
        countText.Node.Active = entry.IsCounted;
        Count();
    }

    protected override void OnUpdate()
    {
        // A row that has not been given an entry yet has no Item, and Left would fail on it.
        if (Entry.Item is not null && Left != told)
            Count();
    }

    /// <summary>
    /// The same sum as in IsEnable: 5 owned, 2 worn and 1 in the mixture leave 2.
    /// </summary>
    int Left => Entry.Item.Count - Entry.Item.EquipCount - Entry.Item.FormulationSelectedCount;

    void Count() => countText.Text = $"{told = Left}";

    protected override void SetTextColor(Color color)
    {
        // White counts as no colour of its own and gives way to the entry's; any other colour
        // handed in wins over it.
        color = color == TextColors.White ? Entry.Color : color;
        iconTextView.SetTextColor(color);
        countText.Color = color;
    }
}
