/*
 * Decides for a unit while confusion holds it. Init and Exit each overwrite the unit's act with a
 * plain blow, and between them ActSelectNormal chooses turn by turn: members toss between a spell
 * and a blow, monsters get their act from the condition provider. Which array counts as the own
 * side follows from the ConfusionActionType given at construction. The derived class replaces only
 * the list of spells; the toss, the targets and the fallback to a blow stay shared.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Systems;
using static Vorn.Battle.BattleActData;

namespace Vorn.Battle;

/// <summary>Whose side a confused unit is on.</summary>
public enum ConfusionActionType
{
    Member,
    Monster,
}

/// <summary>The confused turn against their own side, at once; when they come to, against the other one. Every other act is a spell, if they know one.</summary>
public partial class ActSelectConfusion(ConfusionActionType confusionActionType) : ActSelect
{
    public ConfusionActionType ConfusionActionType { get; } = confusionActionType;

    /// <summary>
    /// Read afresh at each call, so it follows the arrays that BattleStatusControlInfo holds at
    /// that moment.
    /// </summary>
    protected BattleUnitData[] OwnSide =>
        ConfusionActionType == ConfusionActionType.Member
            ? BattleStatusControlInfo.BattlePlayerDatas
            : BattleStatusControlInfo.BattleEnemyDatas;
    protected BattleUnitData[] OtherSide =>
        ConfusionActionType == ConfusionActionType.Member
            ? BattleStatusControlInfo.BattleEnemyDatas
            : BattleStatusControlInfo.BattlePlayerDatas;
    protected int CurrentMP => BattleUnitData.BattleUnitDataInfo.Parameter!.CurrentMP;
    protected OwnedCharacterData Owner => BattleUnitData.GetOwnedCharacterData()!;

    public override void Init(BattleUnitData battleUnitData, BattleStatusControlInfo battleStatusControlInfo)
    {
        // Has to come first: the blow below needs the unit and the sides that are handed over
        // here.
        base.Init(battleUnitData, battleStatusControlInfo);
        SetActData(FightAct(OwnSide, ActType.OverWriting));
    }

    /// <summary>
    /// ActSelectBaseController.SetAct calls this before the next strategy's Init, and leaves it out
    /// when isNotExit is set; then the act against the own side is not overwritten from here.
    /// </summary>
    public override void Exit() => SetActData(FightAct(OtherSide, ActType.OverWriting));

    public override void ActSelectNormal()
    {
        if (ConfusionActionType == ConfusionActionType.Member)
            SetMemberActData();
        else
            SetMonsterActData();
    }

    /// <summary>At anybody of them.</summary>
    protected virtual BattleActData? FightAct(BattleUnitData[] units, ActType actType) =>
        Any(units) is { } target ? BattleProvider.CreateFightActData(BattleUnitData, target, actType) : null;

    /// <summary>
    /// For an empty list this gives default, which is null for the units and abilities drawn here.
    /// With a value type it would be a real value such as 0, and the callers' "is { }" tests would
    /// take it for a find.
    /// </summary>
    protected static T? Any<T>(IReadOnlyList<T> list) => list.Count > 0 ? list[CommonUtility.GetRand(list.Count)] : default;

    /// <summary>
    /// GetSpells plays no part here, so a change to the spell list doesn't reach monsters.
    /// </summary>
    protected virtual void SetMonsterActData() =>
        SetActData(
            ConditionFunctionProcessingManagement.currentProvider.GetConfusionActionData(
                BattleUnitData,
                BattleStatusControlInfo.BattleEnemyDatas,
                ActType.Normal
            )
        );

    protected virtual void SetMemberActData()
    {
        // The toss comes first, so spells are gathered only when it falls on 1. Without a spell or
        // a target for it the blow follows after all, which makes blows more frequent than the
        // toss alone would.
        if (
            CommonUtility.GetRand(2) == 1
            && Any(GetSpells()) is { } spell
            && GetRandomAttackTargetDecision(spell) is { Length: > 0 } targets
        )
            SetActData(CreateActData(spell, targets, ActType.Normal));
        else
            SetActData(FightAct(BattleStatusControlInfo.BattlePlayerDatas, ActType.Normal));
    }

    /// <summary>What comes to its mind.</summary>
    protected virtual List<Ability> GetSpells() =>
        [
            .. Owner
                .OwnedAbilityList.Select(a => a.Ability)
                .Where(a =>
                    (AbilityType)a.TypeId is AbilityType.White or AbilityType.Black
                    && a.RengeId != (int)AbilityRangeType.AllEnemy
                    && a.UseValue <= CurrentMP
                ),
        ];

    /// <summary>Its own side for what harms, the other one for what helps.</summary>
    protected BattleUnitData[] GetRandomAttackTargetDecision(Ability ability)
    {
        BattleUnitData[] own = OwnSide,
            other = OtherSide;
        if (ability.SystemId == (int)AbilitySystemType.Attack)
            (own, other) = ([.. IsTargetUnits(own)], [.. IsTargetUnits(other)]);
        // The sides are swapped for support: a confused member's healing, if it counts as support,
        // draws from the enemies, and his attack from the party.
        BattleUnitData[] pool = CheckSupportAbilitySystemType((AbilitySystemType)ability.SystemId) ? other : own;
        // Apart from All, the side that a range names is ignored. AllMember and AllEnemy both take
        // the whole pool, AllOtherSelf doesn't leave the caster out, and the rest, Self included,
        // draw one unit from the pool.
        return (AbilityRangeType)ability.RengeId switch
        {
            AbilityRangeType.All => [.. own, .. other],
            AbilityRangeType.AllMember or AbilityRangeType.AllEnemy or AbilityRangeType.AllOtherSelf => pool,
            _ => Any(pool) is { } one ? [one] : [],
        };
    }
}

/// <summary>Here the confused cast what the commands that they carry let them.</summary>
public sealed class QeltActSelectConfusion(ConfusionActionType confusionActionType) : ActSelectConfusion(confusionActionType)
{
    static readonly int[] never = [Rows.Ability.no_hurry, Rows.Ability.two_bells, Rows.Ability.second_draft];
    static readonly MasterIndex<AbilityGroup, int> groups = new(g => g.GroupId);

    /// <summary>
    /// Keeps the highest CommandLv for each ability type. If two commands open the same type at 2
    /// and 4, the type stands at 4: a spell of AbilityLv 4 passes, one of 5 doesn't. A type that no
    /// command opens has no entry, and its spells are refused.
    /// </summary>
    protected override List<Ability> GetSpells()
    {
        Dictionary<int, int> levels = [];
        foreach (var command in GetEquipmentCommands())
        foreach (var group in groups[command.AbilityGroupId])
            if (
                MasterManager.GetData<Chanting>(group.TypeId)?.AbilityTypeId is { } type
                && (AbilityType)type is AbilityType.White or AbilityType.Black or AbilityType.TimeMagic
            )
                levels[type] = Math.Max(levels.GetValueOrDefault(type), command.CommandLv);
        return
        [
            .. Owner
                .OwnedAbilityList.Select(a => a.Ability)
                .Where(a =>
                    levels.TryGetValue(a.TypeId, out int level) && a.AbilityLv <= level && a.UseValue <= CurrentMP && !never.Contains(a.Id)
                ),
        ];
    }

    /// <summary>
    /// Yields commands from the equipped contents first, then the one that comes with the job. The
    /// same command may come twice; that changes nothing, as the caller takes the maximum.
    /// </summary>
    IEnumerable<Command> GetEquipmentCommands()
    {
        foreach (int id in Owner.EquipmentAbilitys)
            if (
                MasterManager.GetData<Content>(id) is { TypeId: (int)ContentType.Command } content
                && MasterManager.GetData<Command>(content.TypeValue) is { } command
            )
                yield return command;
        // A walker gets nothing from his job. For others the job's command counts only if a
        // content entry exists for it too.
        if (
            Owner.JobId != Rows.Job.walker
            && MasterManager.GetData<Job>(Owner.JobId) is { } job
            && ContentUtitlity.GetContentOfTypeValue(ContentType.Command, job.ChangeCommand2) != null
            && MasterManager.GetData<Command>(job.ChangeCommand2) is { } own
        )
            yield return own;
    }
}
