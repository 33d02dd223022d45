/*
 * Shows the equipment slots that a member can change during battle and reports what the player
 * does with them. Inialize builds the list once and hides the panel; ShowSelect stores the member
 * and three callbacks and opens it; UpdateController must then run regularly to read the keys.
 * LookAt writes the slot under the cursor to the member's command history, and HandOf reads it
 * back from there, which is how the next step learns the slot without being handed one.
 */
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
    static readonly ListKeys keys = new()
    {
        Columns = 2,
        Lines = Ends.Stop,
        Sides = Ends.Stop,
    };
    Choice<WornItem, BattleEquipSelectContentController> list = null!;
    BattlePlayerData? selectedBattlePlayerData;
    Action? onSelected,
        OnCancel,
        OnChange;

    partial BattleTale about { get; set; }
    partial KeyIconController iconController { get; set; }
    partial Node slotList { get; set; }

    /// <param name="isForFingers">The first tap looks, the second chooses.</param>
    public void Inialize(bool isForFingers)
    {
        list = new(slotList, keys)
        {
            LooksFirst = isForFingers,
            Focused = LookAt,
            Chosen = _ => onSelected?.Invoke(),
        };
        iconController.SetIconData("MENU_BATTLE_ITEMS_SELECTION", Key.Menu);
        Close();
    }

    public void ShowSelect(BattlePlayerData usePlayer, Action selectedCallback, Action cancelCallback, Action equipeChangeCallback)
    {
        (selectedBattlePlayerData, onSelected, OnCancel, OnChange) = (usePlayer, selectedCallback, cancelCallback, equipeChangeCallback);
        Node.Active = true;
        if (usePlayer.ownedCharacterData is not { } character)
            return;
        // With cursor memory off the list opens on its first slot.
        int last = UserDataManager.Instance.Config.IsCursorMemory ? character.BattleCommandHistory.EquipChangeSlotIndex : 0;
        list.Show([.. SystemConfig.Instance.GetBattleChanegSlot().Take(2).Select(s => WornItem.Of(character, s))], last);
        list.Turn = ListTurn.Keys;
    }

    public void Close() => Node.Active = false;

    void LookAt(WornItem place)
    {
        about.Tell(place.Item?.Deiscription);
        selectedBattlePlayerData?.ownedCharacterData?.BattleCommandHistory.EquipChangeSlotIndex = list.Index;
    }

    /// <summary>The hand that the member looked at last.</summary>
    public static EquipSlotType HandOf(OwnedCharacterData member)
    {
        var hands = SystemConfig.Instance.GetBattleChanegSlot();
        // Clamping keeps a remembered index inside the list: with 2 slots, 5 becomes 1. At least
        // one slot has to be configured, since Math.Clamp throws when its upper bound is below the
        // lower.
        return hands[Math.Clamp(member.BattleCommandHistory.EquipChangeSlotIndex, 0, hands.Count - 1)];
    }

    public void UpdateController()
    {
        // The list goes first, so a choice made in it runs before Cancel and Menu are read; of
        // those two only one is acted on in an update.
        list.Update();
        if (MenuKeys.Take(Key.Cancel))
            Leave(OnCancel, SystemSeDefine.CancelId);
        else if (MenuKeys.Take(Key.Menu))
            Leave(OnChange, SystemSeDefine.ChoiceId);
    }

    static void Leave(Action? where, int sound)
    {
        MenuSound.Play(sound);
        where?.Invoke();
    }
}

/// <summary>A hand, and what is in it.</summary>
public sealed partial class BattleEquipSelectContentController : ChoiceRow<WornItem>
{
    partial IconTextView iconTextView { get; set; }
    partial Label partsText { get; set; }

    public OwnedItemData? Data => Entry.Item;

    protected override void Show(WornItem entry)
    {
        // Both an absent item and one with ItemId 0 are shown as an empty hand.
        iconTextView.SetIconText(entry.Item is null or { ItemId: 0 } ? "" : entry.Item.Name);
        partsText.Text = MenuText.Of(EquipUtility.GetSlotMessageId(entry.Slot));
    }

    protected override void SetTextColor(Color color) => iconTextView.SetTextColor(color);
}
