using System.Numerics;
using Engine;
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Interpreter;
using Vorn.Systems;
using Vorn.UI;

// What acts and their staging ask of parts that nobody has made yet. A member of the same name in the class itself takes precedence at once;
// whoever makes a class takes its lines from here.

namespace Vorn.Battle
{
    static class ComingForActs
    {
        extension(MagicSealSwordConditionFunction sword) { public bool needEffectReaction { get => false; set { } } }

        extension(BattlePopPlug pop)
        {
            public BattlePopPlug.PreeMptiveState fixedPreeMptiveState => BattlePopPlug.PreeMptiveState.Normal;
            public BattlePopPlug.PreeMptiveState Calculation(MonsterParty? party, BattleUnitData[] players, BattleUnitData[] enemys) => BattlePopPlug.PreeMptiveState.Normal;
        }
        extension(BattleEndJugment jugment)
        {
            public BattleEndJugment.ResultType GetEndJugment() => BattleEndJugment.ResultType.None;
            public void Execute() { }
        }

        extension(ActSelectBaseController mind)
        {
            public ActSelect? GetAct() => null;
            public void SetDafaultAct() { }
            public bool IsGetDefault() => true;
            public ActSelect? GetBeforeActSelect() => null;
            public void SetBeforeActSelect(ActSelect? before) { }
            public void SetIsReverseDamageToRecovery(bool isReverse) { }
            public void ResetFlag() { }
            public void ActSelectFinalAttack(BattleUnitData[] targets, BattleUnitData? users, HitType hitType, Ability? ability, Item? item) { }
            public void ActSelectReceivedDamage(BattleUnitData[] targets, BattleUnitData? users, HitType hitType, Ability? ability, Item? item) { }
            public void ActReceivedAbility(BattleUnitData[] targets, BattleUnitData? users, HitType hitType, Ability? ability, Item? item) { }
            public void ActReceivedAbilityRecovery(BattleUnitData[] targets, BattleUnitData? users, HitType hitType, Ability? ability, Item? item) { }
        }
        extension(ActSelectSelecting mind) { public int ContinuousActionCount => 1; }
        extension(Integrator scripts) { public bool IsBattleAICoreAlive(int uniqueId) => true; }

        extension(AnimStateController figure)
        {
            public void AnimDamage(bool value) { }
            public void AnimBattleShield(bool value) { }
            public void SetIsWaitStaging(bool value) { }
            public void SetIsStopWaitTime(bool value) { }
        }
        extension(BattleAnimatorBase animator)
        {
            public bool IsAnimEnd() => true;
            public void SetProtectedPos(Vector3 place) { }
            public void SetDefaultPos(Vector3 place) { }
            public Vector3 GetDefaultPos() => default;
        }
        extension(BattleSpriteEntity figure) { public void RestoreMosaic() { } }
        extension(BattlePlayerEntity figure)
        {
            public void ShowConditionEffect(bool isShown) { }
            public BattleShield? battleShield => null;
        }
        extension(BattleShield shield)
        {
            public void Play() { }
            public void PlayDefendChara(int id) { }
            public void PlayMagicSealSword(int id) { }
        }

        extension(EffectEntityController effects) { public OrderedMap<BattleUnitData, ICalcResult>? ICalcResult { set { } } }
        extension(ActEffectData effects)
        {
            public void Load(BattleActData act, FunctionGroupInfo? functions) { }
            public void LoadWeaponAsset(BattleActData act, FunctionGroupInfo? functions) { }
            public void Load(BattleActData act, int id) { }
            public bool IsCompleted() => true;
            public bool CheckEmptyEffectParent() => true;
            public void PlayChanting() { }
            public void PlayReflect() { }
            public void PlayReflectTarget() { }
            public void PlayAttack() { }
            public void PlayLeftAttack() { }
            public void PlayFixedAttack() { }
            public void OverrideBattleActData(BattleActData act) { }
            public void PlayBattleEffect(bool isEnemySideAttack) { }
        }
    }

    /// <summary>A condition that changes how fast the gauge fills, in percent.</summary>
    public interface IATBSpeedDiameter { int GetSpeedDiameter(); }
    public sealed partial class WildFangConditionFunction : BattleConditionFunction { public bool isDefendInvoke { get; set; } }

    /// <summary>A monster as the staging of acts sees its mind.</summary>
    public interface IActSelectEnemy
    {
        bool IsReadyActCounter { get; }
        bool IsReadyActCounterRecovery { get; }
        bool IsReadyActFinalAttack { get; }
        bool IsReadyReceiveAbility { get; }
        void SetIsViewMes(bool value);
        void SetIsViewMesAfterEffect(bool value);
    }
    public sealed class ActSelectEnemyController : ActSelectBaseController
    {
        public ConditionType[] GetNotCounterConditionTypes() => [];
        public void ResetCounterCount() { }
    }

    public sealed partial class ActSelectPlayer : ActSelect;
    public sealed partial class BattlePlayerEntity : BattleSpriteEntity;
    public sealed partial class BattleShield;
    public sealed partial class ActEffectData;
}

namespace Vorn.UI
{
    static class ComingBattleMenus
    {
        extension(BattleUIManager)
        {
            public static Battle.BattlePlayerData? GetSelectedTarget() => null;
            public static void ForceExit() { }
            public static Node? MenuParent => null;
            public static void UpdateATBView(Battle.BattlePlayerData player, float value) { }
            public static bool IsForceWaiting() => false;
            public static bool IsEscape() => false;
            public static void SetCommandMessage(string message) { }
            public static void SetData(IReadOnlyList<Battle.BattlePlayerData> players, IReadOnlyList<Battle.BattleEnemyData> enemys, IReadOnlyList<Battle.BattleEnemyData> startEnemys) { }
            public static bool isViewUpdate { set { } }
        }
    }
}
