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
        extension(SerialBattleUtilityBase rules) { public BattleProgress? GetProgress() => null; }

        extension(BattleProgress progress)
        {
            public void Init() { }
            public void SetPreeMptive() { }
            public void NotActProgressTurn() { }
            public bool IsActSelectCheck(BattleUnitData unit) => false;
            public List<BattleActData>? GetStackBattleActDatas() => null;
            public void UpdateAlways() { }
            public void Update() { }
            public void UpdateUI() { }
            public void ActExectionEndDelegate(BattleUnitData unit) { }
            public void ActFailEndDelegate() { }
            public void RemoveData(BattleUnitData unit) { }
            public void Clear() { }
        }

        extension(BattleActExection execution)
        {
            public bool GetStatingAct() => execution.inStagingBattleActData != null;
            public bool IsStackAct(BattleUnitData unit) => false;
            public bool IsUpdateUI() => true;
            public void SetBattleActData(List<BattleActData> acts) => acts.ForEach(execution.SetBattleActData);
            public void UpdateExection() { }
            public bool IsStackActByAbilityId(int abilityId, out BattleActData? act) { act = null; return false; }
            public void SetIsTargetAbilityCounter(bool value) { }
            public void SetDelegates(Action<BattleUnitData> actEnd, Action actFailEnd, Action updateUi) { }
            public void Clear() { }
        }

        extension(BattleConditionController conditions)
        {
            public void ActDecisionUpdate(BattleUnitData attack, int abilityType) { }
        }
        extension(BattleFieldConditionController conditions)
        {
            public void Init() { }
            public void EntityUpdate() { }
        }

        extension(ActSelectBaseController controller)
        {
            public void Init(BattleUnitData unit, BattleStatusControlInfo info) { }
            public ActSelect? GetAct() => null;
            public void ActSelectNormal() { }
            public bool IsGetDefault() => true;
            public void SetDafaultAct() { }
        }

        extension(EventCommand command)
        {
            public void Init() { }
            public void SetAccessor(BattleController controller, Node players, Node enemies) { }
            public void SetIsBattlePlay(bool value) { }
            public void Update() { }
            public void Reset() { }
            public BattleEndJugment.ResultType resultType { set { } }
        }

        extension(BattleSpriteEntity entity)
        {
            public bool isPlay { set { } }
            public bool isBack { set { } }
            public EntityMeshRenderer? shadow => null;
            public EntityMeshRenderer? characterSR => null;
            public BattleUnitData.SideAttackDirection startSideAttackDirection { set { } }
            public BattleAnimatorBase? GetAnimator() => null;
            public void Init(int width, int height, Vector2 face, Vector2 mouth, bool isPlayer) { }
            /// <summary>A still picture that stands on its feet.</summary>
            public void SetSprite(Sprite? sprite)
            {
                if (entity.Node.Get<SpriteView>() is not { } view) view = entity.Node.Add<SpriteView>();
                view.Sprite = sprite;
            }
        }
        extension(BattlePlayerEntity entity)
        {
            public int characterStatusId { get => 0; set { } }
            public int jobId { get => 0; set { } }
            public int corpsIndex { get => 0; set { } }
            public SpriteAnimBattle? spriteAnimBattle => null;
            public BattleWeapon? battleWeaponRight => null;
            public BattleWeapon? battleWeaponLeft => null;
            public BattleShield? battleShield => null;
            public void SetAnimSprite(IReadOnlyDictionary<string, Sprite?> motions) => entity.SetSprite(motions.GetValueOrDefault("Default_00"));
            public void SpriteChangeInit(int width, int height, Vector2 face, Vector2 mouth) { }
        }
        extension(BattleEnemyEntity entity)
        {
            public int monsterAssetId { set { } }
            public bool isFrontDrawing { set { } }
            public void SetShadowSprite(Sprite? sprite) { }
            public void SettingShadow() { }
        }
        extension(SpriteAnimBattle anim)
        {
            public string? selectedKey => null;
            public bool isLoop => false;
            public float AnimTime { get => 0; set { } }
            public void LoopPlay(string key) { }
        }
        extension(BattleAnimatorBase animator)
        {
            public int positionIndex { set { } }
            public Vector3 currentPos { set { } }
        }
        extension(AnimStateController controller) { public void AnimWin(bool isWin) { } }
        extension(EntityMeshRenderer mesh)
        {
            public Sprite? Sprite => null;
            public void Init(int width, int height) { }
            public void SetBackAttack() { }
        }

        extension(BattleBackgroundController grounds)
        {
            public Node? GetViewParentTransfrom() => grounds.Node;
            public Node? GetSpriteObj() => grounds.Node.Below<SpriteView>()?.Node;
            public void StartAnimation() { }
            public void CheckAnimationParent() { }
            public void SetEnableAnimationParent(bool value) { }
            public void UpdateBackground() { }
        }
        extension(EffectEntityController effects)
        {
            public void Clear() { }
        }

        extension(BattleProvider) { public static int[] GetGuardIds(BattlePlayerData member) => []; }
    }

    partial class EffectEntityController(EffectController effectController) { public EffectController EffectController => effectController; }
    public static partial class BattleProvider;
    public sealed partial class ActSelectPlayerController : ActSelectBaseController;
    public sealed partial class ActSelectEnemyController : ActSelectBaseController;
    public abstract partial class BattleEnemyAnimatorBase : BattleAnimatorBase { public virtual void SetMonsterData(Monster monster) { } }
    public sealed partial class BattleWeapon : Component { public void Init(int id) { } public void UpdateEntity() { } }
    public sealed partial class BattleShield : Component { public void Init(int[] guardIds) { } }

    public sealed partial class ActSelectNon : ActSelect;
    public sealed partial class BattlePlayerEntity : BattleSpriteEntity;
    public sealed partial class BattleEnemyEntity : BattleSpriteEntity;
    public sealed partial class SpriteAnimBattle;
    public sealed partial class EntityMeshRenderer : Component;
    public sealed partial class BattleBackgroundController : Component;
}

namespace Vorn.Battle.Effect
{
    /// <summary>Plays effects in the battle's scene.</summary>
    public sealed partial class EffectController : Component
    {
        public partial BattleBackgroundController BattleBackgroundController { get; set; }
        public void Init() { }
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
