using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Management;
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
public class ActSelectConfusion(ConfusionActionType confusionActionType) : ActSelect
{
    public ConfusionActionType ConfusionActionType { get; } = confusionActionType;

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
        base.Init(battleUnitData, battleStatusControlInfo);
        SetActData(FightAct(OwnSide, ActType.OverWriting));
    }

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

    protected static T? Any<T>(IReadOnlyList<T> list) => list.Count > 0 ? list[CommonUtility.GetRand(list.Count)] : default;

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
        BattleUnitData[] pool = CheckSupportAbilitySystemType((AbilitySystemType)ability.SystemId) ? other : own;
        return (AbilityRangeType)ability.RengeId switch
        {
            AbilityRangeType.All => [.. own, .. other],
            AbilityRangeType.AllMember or AbilityRangeType.AllEnemy or AbilityRangeType.AllOtherSelf => pool,
            _ => Any(pool) is { } one ? [one] : [],
        };
    }

    public override BattleActData GetDefaultAttack(BattleActData actData) =>
        !BattleUtility.IsDontOverrideActionType(actData) && DrawTarget(isMember: actData.GetAttackData() is BattlePlayerData) is { } target
            ? BattleProvider.CreateFightActData(actData.GetAttackData(), target, ActType.Normal)
            : actData;
}

/// <summary>Here the confused cast what the commands that they carry let them.</summary>
public sealed class QeltActSelectConfusion(ConfusionActionType confusionActionType) : ActSelectConfusion(confusionActionType)
{
    static readonly int[] never = [Rows.Ability.no_hurry, Rows.Ability.two_bells];
    static readonly MasterIndex<AbilityGroup, int> groups = new(g => g.GroupId);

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

    IEnumerable<Command> GetEquipmentCommands()
    {
        foreach (int id in Owner.EquipmentAbilitys)
            if (
                MasterManager.GetData<Content>(id) is { TypeId: (int)ContentType.Command } content
                && MasterManager.GetData<Command>(content.TypeValue) is { } command
            )
                yield return command;
        if (
            Owner.JobId != Rows.Job.walker
            && MasterManager.GetData<Job>(Owner.JobId) is { } job
            && ContentUtitlity.GetContentOfTypeValue(ContentType.Command, job.ChangeCommand2) != null
            && MasterManager.GetData<Command>(job.ChangeCommand2) is { } own
        )
            yield return own;
    }
}

/// <summary>Elsewhere in the series the confused only strike, and some monsters have a blow for it.</summary>
public sealed class SkorvActSelectConfusion(ConfusionActionType confusionActionType) : ActSelectConfusion(confusionActionType)
{
    static readonly (int Flag, int Ability)[] ownBlows = [(10, 800), (9, 799)];

    protected override void SetMemberActData() => SetActData(FightAct(BattleStatusControlInfo.BattlePlayerDatas, ActType.Normal));

    protected override void SetMonsterActData() => SetActData(FightAct(BattleStatusControlInfo.BattleEnemyDatas, ActType.Normal));

    protected override BattleActData? FightAct(BattleUnitData[] units, ActType actType)
    {
        var act = base.FightAct(units, actType);
        int own = BattleUnitData.GetMonster() is { } monster
            ? Array.Find(ownBlows, b => MonsterFlagGroupUtility.IsMatcthingFlag(monster.MonsterFlagGroupId, b.Flag)).Ability
            : 0;
        if (act != null && MasterManager.GetData<Ability>(own) is { } blow)
            act.abilityList = [blow];
        return act;
    }
}

/// <summary>Elsewhere in the series they use any of their commands.</summary>
public sealed class TiroActSelectConfusion(ConfusionActionType confusionActionType) : ActSelectConfusion(confusionActionType)
{
    const int alwaysByHimself = 14,
        magic = 7,
        magicTwice = 31,
        onlyMagic = 670;
    static readonly int[] ConfusionCommandIds = [1, 7, 8, 9, 10, 11, 12, 14, 15, 16, 17, 18, 21, 22, 23, 26, 30, 31],
        magicCommandIds = [7, 31, 25],
        ownSortIds = [1, 201, 200, 199];

    protected override void SetMemberActData()
    {
        if (Owner.Id == alwaysByHimself)
        {
            Use(
                null,
                Any([.. Owner.OwnedAbilityList.Select(a => a.Ability).Where(a => ownSortIds.Contains(a.SortId) && a.UseValue <= CurrentMP)])
            );
            return;
        }
        int[] commands = BattleUnitData.HasCondition((ConditionType)onlyMagic) ? magicCommandIds : ConfusionCommandIds;
        if (Any([.. Owner.CommandList.Where(c => commands.Contains(c.Id) && ActUtility.IsUsableCommand(BattleUnitData, c))]) is { } command)
            Use(command, GetAutoSelectAbility(command));
    }

    Ability? GetAutoSelectAbility(Command command) =>
        command.Id is not (magic or magicTwice)
            ? MasterManager.GetData<Ability>(command.AbilityId)
            : Any([
                .. AbilityFilter
                    .GetAbilityList(MasterManager.GetData<Command>(magic), Owner.OwnedAbilityList, true)
                    .Select(a => a.Ability)
                    .Where(a => (AbilityType)a.TypeId is AbilityType.White or AbilityType.Black),
            ]);

    void Use(Command? command, Ability? ability)
    {
        if (ability is null || GetRandomAttackTargetDecision(ability) is not { Length: > 0 } targets)
            return;
        var act = CreateActData(ability, targets, ActType.Normal, command);
        for (int times = command?.Id == magicTwice ? 2 : 1; times > 0; times--)
            SetActData(act);
    }
}
