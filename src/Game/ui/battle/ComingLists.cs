using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Audio;
using static Vorn.Battle.BattleActData;
using Key = System.Input.Key;

// The windows that a member's choice leads through, until somebody has made them. Whoever makes one takes its class from here into its own folder.

namespace Vorn.UI.KeyInput
{
    /// <summary>Whom a command means. So far the first monster that can be meant.</summary>
    public sealed partial class BattleTargetSelectController : Component
    {
        IReadOnlyList<BattleEnemyData> enemies = [];

        public Action<BattleUnitData[], TargetType>? OnTargetSelect { get; set; }
        public Action? OnCancel { get; set; }
        public Action? OnUnavailableAbility { get; set; }

        public void Initalize() { }
        public void Reset() { }
        public void ShowWindow(bool isShow) { }
        public void SetFocus(BattlePlayerData player, bool isFocus) { }
        public void SetCommandData(Command command, Ability? ability) { }
        public void SetCommandData(Command command, OwnedItemData item) { }
        public void SetTargetData(BattlePlayerData? useTarget, IReadOnlyList<BattlePlayerData> players, IReadOnlyList<BattleEnemyData> enemys, bool isBackAttack) => enemies = enemys;
        public void UpdateView(IReadOnlyList<BattlePlayerData> players, IReadOnlyList<BattleEnemyData> enemys, IReadOnlyList<BattleEnemyData> startEnemys) => enemies = enemys;
        public IReadOnlyList<BattlePlayerData> GetPlayerTarget() => [];
        public IReadOnlyList<BattleEnemyData> GetEnemyTarget() => [.. enemies.Where(e => !BattleUtility.IsNotTargeting(e)).Take(1)];
        public void UpdateController()
        {
            if (MenuKeys.Down(Key.Cancel)) OnCancel?.Invoke();
            else if (MenuKeys.Down(Key.Action) && GetEnemyTarget() is [var enemy])
            {
                MenuSound.Play(SystemSeDefine.ChoiceId);
                OnTargetSelect?.Invoke([enemy], TargetType.SingleEnemy);
            }
        }
        public void UnavailableAbilityInit() { }
        public void SetPrevUseItem() { }
        public void SetStateNone() { }
        public void SetActiveCursor(bool isActive) { }
        public void DisableClickFilter() { }
    }

    /// <summary>Who acts, and what he is about to do.</summary>
    public sealed partial class BattleTargetInfomationController : Component
    {
        public void Initalize() => Node.Active = false;
        public void ShowWindow(bool isShow) { }
        public void SetData(BattlePlayerData data, Command command) { }
        public void SetData(BattlePlayerData data, string actonMessgeId) { }
        public void StartSpecialHelpGuideRoutine() { }
        public void SetSpecialHelpGuideActive(bool isActive) { }
    }

    /// <summary>The party's things in a battle.</summary>
    public sealed partial class BattleItemInfomationController : Component
    {
        Action? cancelled;

        public List<OwnedItemData> SelectedItemDataList { get; } = [];
        public bool IsCanceledTargetSelect { get; set; }

        public void Inialize() { }
        public void Reset() { }
        public void SetData(IReadOnlyList<OwnedItemData> itemList, bool isActive) { }
        public void ShowUseSelect(BattlePlayerData usePlayer, Command command, Action<OwnedItemData?> selectedCallback, Action cancelCallback, Action equipeChangeCallback) => cancelled = cancelCallback;
        public void ShowEquipSelect(BattlePlayerData usePlayer, Command command, Action<OwnedItemData?> selectedCallback, Action cancelCallback) => cancelled = cancelCallback;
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
        public virtual IReadOnlyList<Ability> GetSelectedAbilityList() => [];
        public virtual void UpdateController() { if (Vorn.UI.MenuKeys.Down(Key.Cancel)) cancelled?.Invoke(); }
        public virtual void UpdateView() { }
        public virtual void SettingClick() { }
        public virtual void SetEnableClick(bool isEnable) { }
    }
}
