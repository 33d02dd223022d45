/*
 * Holds conditions that guard a unit, steer blows or change its strengths and weaknesses. Some
 * answer questions during an attack: who must be the target, whether the ability is void, whether
 * a companion steps in. Others do their work at the start, such as the new weakness and the songs,
 * which share one calculation and differ in the parameters they name. The companion keeps state
 * between calls: CheckDefendInvoke rolls and stores, Defender reads the result and
 * ResetDefendInvoked clears it.
 */
using Vorn.Battle.Function;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

public sealed partial class ReflexConditionFunction : SignConditionFunction;

/// <summary>High above the battle; whoever falls there lies where he stood.</summary>
public sealed partial class JumpConditionFunction : AwayConditionFunction
{
    protected override void Update()
    {
        // Repeated at each update while he is unable to fight, so the picture goes to the
        // animator's default position instead of staying in the air.
        if (BattleUnitData.HasCondition(ConditionType.UnableFight) && Animation?.GetAnimator() is { } animator)
            Figure?.characterSR.Node.Place = animator.GetDefaultPos();
    }
}

/// <summary>Must keep still: the next thing that he does fells him.</summary>
public sealed partial class AirAnchorConditionFunction : BattleConditionFunction
{
    protected override void Start() => BattleMessage.ShowKey("MSG_SYSTEM_020");

    public override void ActEndUpdate()
    {
        // Only an act in which he himself is the attacker counts; acts of others leave him
        // unharmed.
        if (StagedAct is not { } act || act.AttackUnitData != BattleUnitData)
            return;
        // With 5 MP and a cost of 8 only the condition ends; with 8 MP his HP goes to 0. Without
        // an ability the comparison with null is false, so he falls as well.
        if (Parameter.CurrentMP < act.Ability?.UseValue)
            DropRow();
        else
            Parameter.CurrentHP = 0;
    }
}

/// <summary>Strikes at who has attracted him.</summary>
public sealed partial class AttractConditionFunction : BattleConditionFunction
{
    /// <summary>
    /// Three things must hold together: a physical ability, a single target on either side, and a
    /// known attractor. Otherwise the answer is null, which names no target.
    /// </summary>
    public override BattleUnitData[]? ForciblyTarget(Ability? ability, BattleActData.TargetType targetType) =>
        AbilityUtility.GetForAiType(ability) == (int)ForAiType.Physical
        && targetType is BattleActData.TargetType.SingleMember or BattleActData.TargetType.SingleEnemy
        && TargetedUnit != null
            ? [TargetedUnit]
            : null;
}

/// <summary>Now and then his shield stops anything.</summary>
public sealed partial class EquipmentEvasionConditionFunction : BattleConditionFunction
{
    const int evasionRate = 25,
        guard = 84;

    protected override bool IsInvalid(Ability ability)
    {
        // One roll for each call, 25 in 100. After a success the ability is void even if the
        // figure is no BattlePlayerEntity or has no shield to show.
        if (!CommonUtility.GetBoolRand(evasionRate, 100))
            return false;
        (Figure as BattlePlayerEntity)?.battleShield?.Init([guard]);
        return true;
    }
}

/// <summary>A companion jumps between him and half of all blows.</summary>
public sealed partial class WildFangConditionFunction : SignConditionFunction
{
    const int companion = 86,
        DefendInterceptorPercent = 50;

    /// <summary>
    /// Result of the last roll. It stays until the next check or a reset, so Defender can be read
    /// repeatedly without rolling again.
    /// </summary>
    public bool isDefendInvoke { get; private set; }
    public override int Defender => isDefendInvoke ? companion : 0;

    protected override void Start()
    {
        base.Start();
        SetAct(new ActSelectWildFang());
        (Figure as BattlePlayerEntity)?.battleShield?.InitDefendChara([companion]);
    }

    /// <summary>
    /// Takes back what Start set up, both the companion at the shield and the replaced act.
    /// </summary>
    public override void Remove()
    {
        base.Remove();
        (Figure as BattlePlayerEntity)?.battleShield?.InitDefendChara([]);
        SetDefaultAct();
    }

    /// <summary>
    /// Rolls and stores in one step. For an ability that is not physical, &amp;&amp; skips the roll
    /// and stores false, which also wipes an earlier success.
    /// </summary>
    public bool CheckDefendInvoke(Ability? attackAbility) =>
        isDefendInvoke =
            AbilityUtility.GetForAiType(attackAbility) == (int)ForAiType.Physical
            && CommonUtility.GetBoolRand(DefendInterceptorPercent, 100);

    public void ResetDefendInvoked() => isDefendInvoke = false;
}

/// <summary>Finds a new weakness in him.</summary>
public sealed partial class WeakMakerConditionFunction : SignConditionFunction
{
    /// <summary>What is told of each element.</summary>
    static readonly Dictionary<AttributeType, string> messages = new()
    {
        [AttributeType.Flame] = "MSG_SYSTEM_012",
        [AttributeType.Cold] = "MSG_SYSTEM_013",
        [AttributeType.Thunder] = "MSG_SYSTEM_014",
        [AttributeType.Earth] = "MSG_SYSTEM_018",
        [AttributeType.Ice] = "MSG_SYSTEM_019",
        [AttributeType.Poison] = "MSG_SYSTEM_015",
        [AttributeType.Ground] = "MSG_SYSTEM_017",
        [AttributeType.holy] = "MSG_SYSTEM_016",
    };

    protected override void Start()
    {
        base.Start();
        int flags = BattleUnitData.GetMonster()?.MonsterFlagGroupId ?? 0;
        if (MonsterFlagGroupUtility.IsMatcthingFlag(flags, (int)MonsterFragType.ResistWeakMakerAll))
            return;
        var known = Parameter.ConfirmedResistanceAttributeList();
        // The message table doubles as the pool, so an element without a message cannot be chosen.
        // Elements that are already weak drop out, and so does Thunder for a monster with the flag
        // against it.
        AttributeType[] candidates =
        [
            .. messages.Keys.Where(a =>
                known.GetValueOrDefault((int)a) != (int)ResistanceAttributeType.Weak
                && !(
                    a == AttributeType.Thunder
                    && MonsterFlagGroupUtility.IsMatcthingFlag(flags, (int)MonsterFragType.ResistWeakMakerThunder)
                )
            ),
        ];
        // Keeps an empty pool away from the draw and the index below.
        if (candidates.Length == 0)
            return;
        var found = candidates[CommonUtility.GetRand(candidates.Length)];
        // Enemies carry the change in their own parameters, everyone else in the temporary battle
        // parameters.
        if (Parameter is EnemyCharacterParameter enemy)
            enemy.ChangeResistanceAttributeList((int)found, (int)ResistanceAttributeType.Weak);
        else
            BattleUnitData.BattleUnitDataInfo.BattleTempParameter.SetTempAttribute((int)found, (int)ResistanceAttributeType.Weak);
        BattleMessage.ShowKey(messages[found]);
    }
}

/// <summary>A song strengthens the listener in two ways, the more the better its singer knows his trade.</summary>
public abstract partial class StrengtheningSongConditionFunction : SignConditionFunction
{
    /// <summary>
    /// The values on which the percentage is taken, free of their temporary share, so that
    /// temporary bonuses are not multiplied again. A kind may occur only once, since ToDictionary
    /// throws on a duplicate key.
    /// </summary>
    protected abstract (ParameterType Kind, int Value)[] Without(PlayerCharacterParameter p);

    protected override void Start()
    {
        base.Start();
        EquipChangeUpdate();
    }

    public override void EquipChangeUpdate()
    {
        // The singer is TargetedUnit; if that gives no owned character, the listener's own level
        // counts. Level 50 gives 24 percent (4.5 + 20, cut off) and level 99 gives 29. At level 50
        // a value of 80 thus yields 19.
        int level = BattleUtility.GetJobLevel(TargetedUnit?.GetOwnedCharacterData() ?? BattleUnitData.GetOwnedCharacterData()),
            percent = (int)(level / 11f + 20);
        // Replaced as a whole, so nothing of the former equipment's bonus is left. A listener
        // without player parameters gets an empty table.
        parameterGroupDic = Parameter is PlayerCharacterParameter p
            ? Without(p).ToDictionary(v => (int)v.Kind, v => (int)(percent / 100f * v.Value))
            : new Dictionary<int, int>();
    }
}

public sealed partial class BattleSongConditionFunction : StrengtheningSongConditionFunction
{
    protected override (ParameterType Kind, int Value)[] Without(PlayerCharacterParameter p) =>
        [
            (ParameterType.Attack, p.ConfirmedAttack() - p.TemporaryAttack),
            (ParameterType.Intelligence, p.ConfirmedIntelligence() - p.TemporaryIntelligence),
        ];
}

public sealed partial class DefensiveSongConditionFunction : StrengtheningSongConditionFunction
{
    protected override (ParameterType Kind, int Value)[] Without(PlayerCharacterParameter p) =>
        [
            (ParameterType.Defense, p.ConfirmedDefense() - p.TemporaryDefense),
            (ParameterType.AbilityDefense, p.ConfirmedAbilityDefense() - p.TemporaryAbilityDefense),
        ];
}
