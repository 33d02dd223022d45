namespace Vorn.Data.User;

/// <summary>What a member chose last in the battle's menus, so that the cursor can return there; by command.</summary>
public sealed partial class BattleCommandHistory
{
    public enum ItemListMode
    {
        UseList,
        SlotSelect,
        EquipSelect,
    }

    public enum ItemUseListMode
    {
        Use,
        Equip,
    }

    public int CommandId { get; set; }
    public Dictionary<int, int> CommandAbilityIds { get; } = [];
    public Dictionary<int, int> CommandItemIds { get; } = [];
    public Dictionary<int, int> CommandTargetPlayerId { get; } = [];
    public Dictionary<int, int> CommandTargetEnemyId { get; } = [];
    public Dictionary<int, int> CommandTargetState { get; } = [];
    public Dictionary<int, ItemListMode> listModes { get; } = [];
    public Dictionary<int, ItemUseListMode> UseModes { get; } = [];
    public Dictionary<int, int> LastDoneTargetSelectAbilityIds { get; } = [];
    public int EquipSlotIndex { get; set; }
    public int EquipChangeSlotIndex { get; set; }

    /// <summary>Its own numbers, but the same maps.</summary>
    public BattleCommandHistory Clone() => (BattleCommandHistory)MemberwiseClone();
}
