using Engine;
using Vorn.Battle;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.Systems;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>What the member holds, to be changed in the middle of a fight.</summary>
public sealed partial class BattleEquipInfomationConroller : Component
{
    readonly LiveList<BattleEquipSelectContentController> slotList = new();
    readonly RepeatMoves moves;
    BattlePlayerData? selectedBattlePlayerData;
    Action? onSelected,
        OnCancel,
        OnChange;

    partial Label descriptionText { get; set; }
    partial KeyIconController iconController { get; set; }
    partial Cursor? selectCursor { get; set; }

    /// <summary>What was chosen last.</summary>
    public OwnedItemData? SelectedItemData { get; private set; }
    public EquipSlotType EquipSlotType { get; private set; }

    public BattleEquipInfomationConroller() =>
        moves = new(
            .0035f,
            .05f,
            (Key.Up, () => Move(c => c.SkipPrevIndex(SelectContent, slotList.Count, 2, false, false))),
            (Key.Down, () => Move(c => c.SkipNextIndex(SelectContent, slotList.Count, 2, false, false))),
            (Key.Left, () => Move(c => c.PrevIndex(SelectContent, slotList.Count, false))),
            (Key.Right, () => Move(c => c.NextIndex(SelectContent, slotList.Count, false)))
        );

    public void Inialize()
    {
        selectCursor = Cursor.Genelate(Node);
        for (int i = 0; i < slotList.Count; i++)
        {
            int index = i;
            slotList[i]?.clickController.OnActionClick = () => Click(index);
        }
        iconController.SetIconData("MENU_BATTLE_ITEMS_SELECTION", Key.Menu);
        Close();
    }

    public void ShowSelect(BattlePlayerData usePlayer, Action selectedCallback, Action cancelCallback, Action equipeChangeCallback)
    {
        (selectedBattlePlayerData, onSelected, OnCancel, OnChange) = (usePlayer, selectedCallback, cancelCallback, equipeChangeCallback);
        Node.Active = true;
        if (usePlayer.ownedCharacterData is not { } character)
            return;
        var slots = SystemConfig.Instance.GetBattleChanegSlot();
        for (int i = 0; i < slotList.Count; i++)
            slotList[i]?.UpdateView(slots[i], character.EquipmentData.GetValueOrDefault(slots[i]));
        SelectContent(
            UserDataManager.Instance.Config.IsCursorMemory
                ? Math.Min(character.BattleCommandHistory.EquipChangeSlotIndex, slotList.Count - 1)
                : 0
        );
    }

    public void Close() => Node.Active = false;

    void SelectContent(int index)
    {
        if (selectCursor is not { } cursor || slotList[index] is not { } row)
            return;
        cursor.Index = index;
        cursor.SetSource(row.cursorParent);
        for (int i = 0; i < slotList.Count; i++)
            slotList[i]?.SetFocus(i == index);
        descriptionText.Text = row.Data?.Deiscription ?? "";
        selectedBattlePlayerData?.ownedCharacterData?.BattleCommandHistory.EquipChangeSlotIndex = index;
    }

    void Move(Action<Cursor> step)
    {
        if (selectCursor is { } cursor)
            step(cursor);
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }

    void Click(int index)
    {
        if (index == selectCursor?.Index)
        {
            DecisionItem();
            return;
        }
        SelectContent(index);
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }

    void DecisionItem()
    {
        if (slotList[selectCursor?.Index ?? 0] is not { } row)
            return;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        (SelectedItemData, EquipSlotType) = (row.Data, row.SlotType);
        onSelected?.Invoke();
    }

    public void UpdateController()
    {
        moves.Update();
        if (MenuKeys.Down(Key.Action))
            DecisionItem();
        else if (MenuKeys.Down(Key.Cancel))
            Leave(OnCancel, SystemSeDefine.CancelId);
        else if (MenuKeys.Down(Key.Menu))
            Leave(OnChange, SystemSeDefine.ChoiceId);
    }

    static void Leave(Action? where, int sound)
    {
        MenuSound.Play(sound);
        where?.Invoke();
    }
}

/// <summary>A hand, and what is in it.</summary>
public sealed partial class BattleEquipSelectContentController : Component
{
    public partial GUIClickController clickController { get; set; }
    public partial Node cursorParent { get; set; }
    partial IconTextView iconTextView { get; set; }
    partial Label partsText { get; set; }
    partial Picture focusImage { get; set; }

    public EquipSlotType SlotType { get; private set; }
    public OwnedItemData? Data { get; private set; }

    public void UpdateView(EquipSlotType slot, OwnedItemData? item)
    {
        (SlotType, Data) = (slot, item);
        iconTextView.SetIconText(item is null or { ItemId: 0 } ? "" : item.Name);
        partsText.Text = MenuText.Of(EquipUtility.GetSlotMessageId(slot));
    }

    public void SetFocus(bool isFocus)
    {
        iconTextView.SetTextColor(isFocus ? TextColors.Yellow : TextColors.White);
        focusImage.Node.Active = isFocus;
    }
}
