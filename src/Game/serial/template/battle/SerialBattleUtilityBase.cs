using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Defaine.User;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Where titles bend the rules that all battles share. What a title leaves out happens as it stands here.</summary>
public partial class SerialBattleUtilityBase
{
    /// <summary>Whoever has no figure of his own looks like this one.</summary>
    protected const string AnybodysFigure = "bc_brul_p001";

    // Who stands where, with what in his hands.
    /// <summary>The unit can still pay for the ability.</summary>
    public virtual bool IsUsableAbility(BattleUnitData unit, Ability ability) => true;

    public virtual CorpsId GetCorpsIdEnemy(int uniqueId) => CorpsId.Front;

    /// <summary>0 for an empty hand.</summary>
    public virtual int GetWeaponId(OwnedCharacterData owner, bool isRight) =>
        owner.EquipmentData.GetValueOrDefault(isRight ? EquipSlotType.Slot1 : EquipSlotType.Slot2)?.Weapon?.Id ?? 0;

    /// <summary>The name from which the figure of a changed character is made.</summary>
    public virtual string GetFormChangeGroupNameBase(int characterStatusId, int jobId, ConditionType conditionType) =>
        CharacterAssetNameProvider.GetAssetName(characterStatusId, jobId) is { Length: > 0 } own ? own : AnybodysFigure;

    // How acts go.
    public virtual bool IsNoWaitDownForViewDamage(Ability? ability, BattleUnitData[] targets) => false;

    /// <summary>The user takes his stance before he begins.</summary>
    public virtual bool IsReadyAnimAbility(AbilityType type) => false;

    /// <summary>The attacker remembers whom he meant.</summary>
    public virtual bool IsUpdateTargetedUnitDatas(BattleActData act) => false;

    /// <summary>An act is over; titles may count it.</summary>
    public virtual void CheckExecutedCountAct(BattleActData act) { }

    /// <summary>The ability may strike with both hands.</summary>
    public virtual bool IsTwinAttackAct(Ability? ability) => false;

    public virtual bool IsTwinSwordStyleAttack(BattleActData? act, int abilityType) => false;

    public virtual bool IsContinuousFightActData(BattleActData? act) => false;

    public virtual bool IsFastEndActData(BattleActData? act) => false;

    public virtual bool IsSwordDanceAbility(Ability? ability) => false;

    public virtual bool IsWaitAnimCalcResult(ICalcResult? result, BattleActData? act) => false;

    public virtual bool isPlayEffectSeOnlyOnce(BattleActData? act) => false;

    /// <summary>Images don't help against this act.</summary>
    public virtual bool CantInvalidBlinkAct(BattleActData? act) => false;

    /// <summary>The unit stays when the party leaves.</summary>
    public virtual bool CheckConfusionEscape(BattleUnitData unit) => false;

    /// <summary>Conditions that keep a monster from its last blow.</summary>
    public virtual ConditionType[] GetSerialNotFinalAttackCondition(BattleUnitData unit) => [];

    // How they are reckoned.
    /// <summary>The weapon strikes like a spell.</summary>
    public virtual bool IsMagicAttackWeapon(BattleExtraDesc.WeaponProgList? weapon) => false;

    /// <summary>The ability strikes with the weapon.</summary>
    public virtual bool IsWeaponDependentAbility(Ability? ability) => false;

    public virtual bool IsFusionAbility(Ability? ability) => false;

    /// <summary>The guard over the party doesn't stop this condition.</summary>
    public virtual bool IsInvalidGolemCondition(int conditionId) => false;

    public virtual HitType GetSubHitType(CharacterParameterBase? parameter, Ability? ability, OwnedItemData? item) => HitType.Miss;

    /// <summary>Takes the place of what a condition would do; null leaves it.</summary>
    public virtual ICalcResult? GetSerialBattleCalcResult(CharacterParameterBase target, Condition condition) => null;

    /// <summary>Results that follow from the others.</summary>
    public virtual Engine.OrderedMap<BattleUnitData, ICalcResult> GetSerialCalcResultDic(
        Engine.OrderedMap<BattleUnitData, ICalcResult> results,
        BattleActData act,
        string uniqueKey
    ) => results;

    /// <summary>Conditions of the whole battle that end with it.</summary>
    public virtual List<FieldConditionType> GetEndRecoveryFieldConditions() => [];

    /// <summary>One monster recovers in a way of its own.</summary>
    public virtual bool IsSpecialMonsterTreatment() => false;

    // How they look.
    public virtual ReactionDamageState GetUniqueReactionDamage(BattleActData act) => ReactionDamageState.Non;

    public virtual bool IsHideConditionEffectForReaction(ReactionDamageState state) => false;

    public virtual int GetBossFlashDisappearEffectId() => 0;

    // The sword that escapes weaken.
    /// <summary>The attack that wins give back to it, and its full attack.</summary>
    public virtual int GetHarrowsteelRemediesValue() => 0;

    public virtual int GetStandardHarrowsteelAttackValue() => 0;

    /// <summary>Wins can't strengthen it any more; escapes can't weaken it any more.</summary>
    public virtual bool IsMaxHarrowsteelAttackValue() => false;

    public virtual bool IsZeroHarrowsteelAttackValue() => false;
}
