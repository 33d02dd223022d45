/*
 * Picks the acts of confused units in two ways, both ending in SetActData. SkorvActSelectConfusion
 * takes the fight act of its base and may put a monster's own blow in it. TiroActSelectConfusion
 * draws a usable command for a member, then an ability for it and the targets.
 */
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Battle.BattleActData;

namespace Vorn.Battle;

/// <summary>Elsewhere in the series the confused only strike, and some monsters have a blow for it.</summary>
public sealed class SkorvActSelectConfusion(ConfusionActionType confusionActionType) : ActSelectConfusion(confusionActionType)
{
    /// <summary>
    /// The first match wins, so a monster with both flags uses ability 800.
    /// </summary>
    static readonly (int Flag, int Ability)[] ownBlows = [(10, 800), (9, 799)];

    protected override void SetMemberActData() => SetActData(FightAct(BattleStatusControlInfo.BattlePlayerDatas, ActType.Normal));

    protected override void SetMonsterActData() => SetActData(FightAct(BattleStatusControlInfo.BattleEnemyDatas, ActType.Normal));

    protected override BattleActData? FightAct(BattleUnitData[] units, ActType actType)
    {
        var act = base.FightAct(units, actType);
        // Without a match Array.Find returns a default pair, so own is 0, just as for a unit
        // without monster data.
        int own = BattleUnitData.GetMonster() is { } monster
            ? Array.Find(ownBlows, b => MonsterFlagGroupUtility.IsMatcthingFlag(monster.MonsterFlagGroupId, b.Flag)).Ability
            : 0;
        // Only the ability is exchanged; the base's targets and act type stay.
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
        // Character 14 uses no command: he draws among his owned abilities with these sort ids
        // that his MP can pay for.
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

    /// <summary>
    /// Other commands bring their own ability. Commands 7 and 31 both draw from the list of command
    /// 7, cut down to white and black magic.
    /// </summary>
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
        // Command 31 sets the same act twice. Ability and targets were drawn once, so both casts
        // are alike.
        for (int times = command?.Id == magicTwice ? 2 : 1; times > 0; times--)
            SetActData(act);
    }
}
