/*
 * Chooses and records a fighter's act by chance. A normal turn draws one command from those that
 * are released and usable, finds the ability behind it, draws targets that suit the ability's
 * system and range, and hands the act to SetActData. When no command or no ability comes of it, a
 * plain blow takes its place. The answer to a received blow skips all this and comes from
 * ActUtility.
 */
using Serial.Qelt.UI.KeyInput;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using Vorn.Systems;
using static Vorn.Battle.BattleActData;

namespace Vorn.Battle;

/// <summary>
/// Fights for the crowd, without a player: any command that the fighter is offered, at anybody whom it suits. He throws no things and no
/// money of the party's, and nobody leaves the ring.
/// </summary>
public sealed class ActSelectColosseum : ActSelect
{
    /// <summary>What would begin the fight anew, leave it, ask the player or give the fighter up for a friend.</summary>
    static readonly int[] never = [Rows.Ability.second_draft, Rows.Ability.way_home, Rows.Ability.two_bells, Rows.Ability.page_torn];

    public override void ActSelectReceivedDamage(BattleUnitData[] target, BattleUnitData? users, Ability? ability, Item? item) =>
        SetActData(ActUtility.GetBlackBeltCounterAct(users, BattleUnitData));

    public override void ActSelectNormal()
    {
        if (!TakesOver())
            return;
        CreateActDataAuto();
    }

    public void CreateActDataAuto()
    {
        var owner = BattleUnitData.GetOwnedCharacterData()!;
        var offered = CommandUtility.GetReleaseCommand(owner, owner.CommandList.FindAll(IsForTheCrowd));
        // The command is drawn once: if it opens a list in which nothing can be cast now, no
        // second one is tried and the plain blow follows.
        if (
            Any(offered.FindAll(c => ActUtility.IsUsableCommand(BattleUnitData, c))) is not { } command
            || AbilityOf(owner, command) is not { } ability
        )
        {
            SetActData(GetFightActData());
            return;
        }
        var targets = GetRandomAttackTargetDecision((AbilitySystemType)ability.SystemId, (AbilityRangeType)ability.RengeId);
        var act = CreateActData(ability, targets, ActType.Normal, command);
        // A NumberSelect of 0 or 1 records the act once, 3 records it three times. It is the same
        // object each time, so ability and targets are not drawn again.
        for (int times = Math.Max(1, command.NumberSelect); times > 0; times--)
            SetActData(act);
    }

    /// <summary>
    /// A command whose ability isn't found passes the last test, because null differs from
    /// Movement's number.
    /// </summary>
    static bool IsForTheCrowd(Command command) =>
        command.CommandType == (int)CommandType.Default
        && command.Id != Rows.Command.settle_up
        && command is not { ExecutionType: (int)ExecutionType.ToList, ListType: (int)CommandListType.Item }
        && MasterManager.GetData<Ability>(command.AbilityId)?.SystemId != (int)AbilitySystemType.Movement;

    static T? Any<T>(IReadOnlyList<T> list)
        where T : class => list.Count > 0 ? list[CommonUtility.GetRand(list.Count)] : null;

    /// <summary>What the command does, or one thing of its list that the fighter can cast now.</summary>
    static Ability? AbilityOf(OwnedCharacterData owner, Command command) =>
        command.ExecutionType == (int)ExecutionType.ToList
            ? Any(
                BattleQuantityAbilityInfomationController
                    .GetAbilityListData(owner, command, owner.OwnedAbilityList)
                    .FindAll(a =>
                        !never.Contains(a.Ability.Id) && BattleQuantityAbilityInfomationController.CanUseAbility(owner, command, a)
                    )
            )?.Ability
            : MasterManager.GetData<Ability>(command.AbilityId);

    BattleActData? GetFightActData() =>
        DrawTarget(isMember: false) is { } enemy ? BattleProvider.CreateFightActData(BattleUnitData, enemy, ActType.Normal) : null;

    BattleUnitData[] GetRandomAttackTargetDecision(AbilitySystemType system, AbilityRangeType range)
    {
        BattleUnitData[] party = BattleStatusControlInfo.BattlePlayerDatas,
            enemies = BattleStatusControlInfo.BattleEnemyDatas;
        // Attacks narrow both sides to what IsTargetUnits lets through; other systems keep
        // everybody. It must happen before the pool is picked, or the pool would hold the
        // unfiltered side.
        if (system == AbilitySystemType.Attack)
            (party, enemies) = ([.. IsTargetUnits(party)], [.. IsTargetUnits(enemies)]);
        BattleUnitData[] pool = CheckSupportAbilitySystemType(system) ? party : enemies;
        // A range that names a side wins over the system: a supporting ability of range
        // SingleEnemy still goes to an enemy, but with OneSideAll to the party.
        return range switch
        {
            AbilityRangeType.SingleMember => One(party),
            AbilityRangeType.AllMember => party,
            AbilityRangeType.SingleEnemy => One(enemies),
            AbilityRangeType.AllEnemy => enemies,
            AbilityRangeType.Self => [BattleUnitData],
            AbilityRangeType.OneSideAll => pool,
            AbilityRangeType.All => [.. party, .. enemies],
            AbilityRangeType.AllOtherSelf => [.. party.Where(u => u != BattleUnitData)],
            _ => One(pool),
        };
        static BattleUnitData[] One(BattleUnitData[] units) => Any(units) is { } one ? [one] : [];
    }
}
