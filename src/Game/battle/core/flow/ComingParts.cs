using System.Numerics;
using Engine;
using Vorn.Battle.Effect;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.UI;

// What the frame of a battle asks of parts that nobody has made yet. A member of the same name in the class itself takes precedence at once;
// whoever makes a class takes its lines from here.

namespace Vorn.Battle
{
    static class ComingParts
    {
        extension(EventCommand command)
        {
            public void SetAccessor(BattleController controller, Node players, Node enemies) { }
            public void MyPlayEffect(int[] characterIds, int effectId) => command.PlayEffectToPlayer(characterIds, effectId);
        }
    }
}

namespace Vorn.UI
{
    static class ComingBattleScreens
    {
        extension(BattleUIManager)
        {
            public static bool IsAvailable => false;
            public static bool IsAuto() => false;
            public static void SetIsAuto(bool isAuto) { }
            public static void ResetButtons() { }
            public static bool IsSpecialHelpPause() => false;
            public static void IsLockOffPause(bool isLocked) { }
            public static void SetItemData(List<OwnedItemData> items) { }
            public static void SetData(IEnumerable<Battle.BattlePlayerData> players, IEnumerable<Battle.BattleEnemyData> enemys, IEnumerable<Battle.BattleEnemyData> startEnemys) { }
            public static bool isViewUpdate { set { } }
            public static bool isPlayActionSeByUnpouse { get => true; set { } }
            public static Action? goToTitleAction { set { } }
            public static Action? gotoArBattleTopAction { set { } }
            public static Battle.BattlePlayerData? GetSelectedTarget() => null;
            public static void ForceExit() { }
            public static void Show(bool isShow, bool? isShowPause) { }
            public static void SetButtonInteractable(bool isActive) { }
            public static void BattleFinishAction() { }
            public static void SetIsAEscape(bool isEscape) { }
        }
    }

    /// <summary>What the battle brought.</summary>
    public sealed partial class ResultUIManager : SingletonComponent<ResultUIManager>
    {
        public void Show(Data.BattleResultData data, bool isReverse) { }
        public bool IsFinish() => true;
        public void Close() { }
    }
}

namespace Vorn.Management
{
    /// <summary>Tells of the next input, whatever it is.</summary>
    public sealed partial class DetectionScriptInputClient
    {
        public static DetectionScriptInputClient Instance { get; } = new();
        public bool IsDetection { get; private set; }
        public void Start(Action onInput) => onInput();
        public void Stop() => IsDetection = false;
    }

    public sealed partial class GameOverPopupClient
    {
        public static GameOverPopupClient Instance { get; } = new();
        /// <summary>Nobody can be asked yet: back to the title.</summary>
        public void Open(Action gotoLoad, Action gotoTitle) => gotoTitle();
        public void Close() { }
    }
}
