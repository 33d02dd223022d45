using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;
using Vorn.UI;

namespace Vorn.Battle;

/// <summary>Throws magic back.</summary>
public sealed partial class ReflexConditionFunctionQelt : SignConditionFunction
{
    protected override int EffectId => 351;

    protected override void Start()
    {
        if (!BattleUnitData.HasCondition(ConditionType.UnableFight))
            base.Start();
    }
}

/// <summary>Elements that his equipment weakens heal him.</summary>
public sealed partial class GeasRingConditionFunction : BattleConditionFunction
{
    const int weakened = 1;

    protected override void Start() => EquipChangeUpdate();

    public override void EquipChangeUpdate()
    {
        if (Parameter is PlayerCharacterParameter player)
            attributeGroupDic = player.EquipResistanceAttributeList.ToDictionary(
                r => r.Key,
                r => r.Value > weakened ? (int)ResistanceAttributeType.Absorption : r.Value
            );
    }
}

/// <summary>One of the dragons, whom less befalls.</summary>
public sealed partial class DragonKissConditionFunction : BattleConditionFunction
{
    const int dragonRaceValue = 5;

    protected override void Start() => Parameter.TemporaryRaceList.Add(dragonRaceValue);

    protected override bool IsInvalid(Ability ability) => ability.InvalidBoss != 0;
}

/// <summary>Twice as strong as before.</summary>
public sealed partial class GiantConditionFunction : BattleConditionFunction
{
    protected override void Start()
    {
        foreach (var row in MasterManager.GetList<Parameter>())
            BattleUtility.SetTemporaryParameter(Parameter, (ParameterType)row.ParameterTypeId, parameterGroupDic.GetValueOrDefault(row.Id));
        Parameter.CurrentHP *= 2;
    }
}

/// <summary>A condition that gives the bearer's acts another effect.</summary>
public interface ChangeEffect
{
    int GetId();
}

/// <summary>A spell that lies on the bearer's weapon.</summary>
public sealed partial class MagicSwordConditionFunction : BattleConditionFunction, ChangeEffect
{
    public Ability? MsAbility { get; set; }

    /// <summary>The present blow carries it.</summary>
    public bool IsHit { get; set; } = true;

    protected override void Start() => MsAbility = BattleUnitData.BattleUnitDataInfo.LastAbility;

    /// <summary>Its bearer fell, or took another weapon: whoever counts on a hot blade hears that it is gone.</summary>
    public override void Remove()
    {
        if (GroupMasterUtility.GetActiveAttributeList(MsAbility?.AttributeGroupId ?? 0).Contains((int)AttributeType.Flame))
            Battle.BattleConditionController.ShowForAWhile(UiMessageConstants.BATTLE_BLADE_COOLED, 2.5f);
    }

    /// <summary>Blows look like the spell.</summary>
    public int GetId() =>
        IsHit
        && StagedAct?.Ability is { } ability
        && (
            (AbilityType)ability.TypeId is AbilityType.Fight or AbilityType.DisorderlyShoot or AbilityType.Mineuchi or AbilityType.AimQelt
            || ability.TypeId == (int)AbilityType.DanceQelt && BattleProviderManager.GetSerialBattleUtility().IsSwordDanceAbility(ability)
        )
            ? MsAbility?.BattleEffectAssetId ?? 0
            : 0;
}

/// <summary>A sword that drinks spells meant for others.</summary>
public sealed partial class MagicSealSwordConditionFunction : BattleConditionFunction
{
    const int drinkable = 3,
        sword = 131;

    /// <summary>A spell has come its way, and what that gives back.</summary>
    public bool isTargeted { get; private set; }
    public int recoveryValue { get; private set; }
    public bool needEffectReaction { get; set; }

    protected override void Start() => (Figure as BattlePlayerEntity)?.battleShield?.InitMagicSealSword([sword]);

    public override void Remove() => (Figure as BattlePlayerEntity)?.battleShield?.InitMagicSealSword([]);

    public override BattleUnitData[]? ForciblyTarget(Ability? ability, BattleActData.TargetType targetType) =>
        ability != null && GroupMasterUtility.GetContentFlagList(ability.ContentFlagGroupId).Contains(drinkable) ? [BattleUnitData] : null;

    public void SetRecoveryValue(int value) => (recoveryValue, isTargeted, needEffectReaction) = (value, true, true);
}
