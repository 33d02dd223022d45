/*
 * Keeps just enough behaviour for a battle to open these two windows and leave them again. A Show
 * method stores the cancel callback, and UpdateController, called while the window is open,
 * invokes it when Cancel goes down. The choosing callbacks are ignored, so nothing can be picked
 * here and cancelling is the one way out.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Key = System.Input.Key;

// The windows that a member's choice leads through, until somebody has made them. Whoever makes one takes its class from here into its own folder.

namespace Vorn.UI.KeyInput
{
    /// <summary>The party's things in a battle.</summary>
    public sealed partial class BattleItemInfomationController : Component
    {
        Action? cancelled;

        public List<OwnedItemData> SelectedItemDataList { get; } = [];
        public bool IsCanceledTargetSelect { get; set; }

        public void Inialize() { }
        public void Reset() { }
        public void SetData(IReadOnlyList<OwnedItemData> itemList, bool isActive) { }
        /// <summary>
        /// Takes the selected and equipment callbacks without keeping them, so a caller that waits
        /// for an item gets only the cancel callback. A later call, also of ShowEquipSelect,
        /// replaces the one stored here.
        /// </summary>
        public void ShowUseSelect(BattlePlayerData usePlayer, Command command, Action<OwnedItemData?> selectedCallback, Action cancelCallback, Action equipeChangeCallback) => cancelled = cancelCallback;
        public void ShowEquipSelect(BattlePlayerData usePlayer, Command command, Action<OwnedItemData?> selectedCallback, Action cancelCallback) => cancelled = cancelCallback;
        /// <summary>
        /// Before the first Show call there is no callback, and Cancel then does nothing.
        /// </summary>
        public void UpdateController() { if (MenuKeys.Down(Key.Cancel)) cancelled?.Invoke(); }
        public void UpdateView() { }
        public void Close() { }
    }
}

namespace Serial.Template.UI.KeyInput
{
    /// <summary>What a member has learnt, for use in a battle.</summary>
    public partial class BattleAbilityInfomationControllerBase : Component
    {
        Action? cancelled;

        public int SelectingCount { get; set; }
        public bool IsCanceledTargetSelect { get; set; }

        public virtual void Inialize() { }
        public virtual void Reset() { }
        public virtual void Close() { }
        public virtual void ShowUseSelect(BattlePlayerData usePlayer, Command command, Action<IReadOnlyList<Ability>> selectedCallback, Action cancelCallback) => cancelled = cancelCallback;
        /// <summary>
        /// Empty rather than null, so callers can loop over it or count it without a check.
        /// </summary>
        public virtual IReadOnlyList<Ability> GetSelectedAbilityList() => [];
        public virtual void UpdateController() { if (Vorn.UI.MenuKeys.Down(Key.Cancel)) cancelled?.Invoke(); }
        public virtual void UpdateView() { }
        public virtual void SettingClick() { }
        public virtual void SetEnableClick(bool isEnable) { }
    }
}
