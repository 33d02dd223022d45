/*
 * Lets a party in new trades fight by itself and checks that it wins with half of its HP left on
 * average. Dress gives the members level, trade, tool and coat from the table; the test then
 * plants an outdated last act, has a default act chosen, and steps the fight until it ends or 300
 * seconds have passed.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;
using BattleState = Vorn.Battle.BattleController.BattleState;

namespace Game.Tests.Battle;

/// <summary>Whoever has just got his first coat knows nothing of it yet, holds its plainest tool, and goes to sea.</summary>
[Trait("Speed", "Slow")]
public sealed class FreshCoatTests
{
    const int corvin = 5;

    /// <summary>
    /// The order counts: the ids form the party in this order, and Dress pairs rows with members by
    /// position.
    /// </summary>
    static readonly (int Member, int Level, int Trade, int Tool)[] party =
    [
        (1, 12, Rows.Job.inkwright, Rows.Content.goose_quill),
        (corvin, 12, Rows.Job.duelist, Rows.Content.ferry_sabre),
        (2, 10, Rows.Job.lamplighter, Rows.Content.lamp_pole),
        (4, 12, Rows.Job.inkwright, Rows.Content.goose_quill),
    ];

    [Theory]
    [InlineData(Rows.MonsterParty.ferrybills)]
    [InlineData(Rows.MonsterParty.lunch)]
    [InlineData(Rows.MonsterParty.fists)]
    [InlineData(Rows.MonsterParty.horn)]
    public void The_first_fight_at_sea_is_won_by_itself(int monsters)
    {
        using var fight = new PlayedBattle(monsters, [.. party.Select(p => p.Member)], Dress);
        Chance.Play = new(1);
        BattleUIManager.SetIsAuto(true);
        foreach (var member in PlayedBattle.Players)
        {
            // The old act has to be in the history before the default act is chosen, or it would
            // not be put to the test.
            member.GetOwnedCharacterData()!.CommandHistoryData.SetActData([OfOldCoat(member)]);
            member.BattleUnitDataInfo.ActSelectController!.SetDafaultAct();
        }
        // The limit is about 18,000 frames; a fight that reaches it is still in Play and fails at
        // the state check.
        float seconds = 0;
        for (; PlayedBattle.Controller.State == BattleState.Play && seconds < 300; seconds += 1 / 60f)
            fight.Host.Step();
        // Members count alike, the fallen as 0: shares of 1, 1, 0.5 and 0 give 0.625.
        double health = PlayedBattle.Players.Average(p => Math.Max(0, (double)Skirmish.Of(p).CurrentHP / Skirmish.Of(p).ConfirmedMaxHp()));
        Assert.Equal(BattleState.WinWait, PlayedBattle.Controller.State);
        Assert.True(health >= .5, $"{health:P0} of the HP are left");
    }

    /// <summary>What he did last, and can't do any more.</summary>
    static BattleActData OfOldCoat(BattlePlayerData member) =>
        new(
            member,
            [PlayedBattle.Enemies[0]],
            MasterManager.GetData<Command>(Rows.Command.shove),
            [MasterManager.GetData<Ability>(Rows.Ability.far_thunder)!],
            BattleActData.ActType.Normal,
            BattleActData.TargetType.SingleEnemy
        );

    static void Dress(List<OwnedCharacterData> members)
    {
        var client = new OwnedCharacterClient();
        var bags = new OwnedItemClient();
        foreach (var (member, own) in members.Zip(party))
        {
            Data.TrainedParty.Raise(member, own.Level);
            new UserDataClient().AddReleaseJob(own.Trade);
            client.ChangeCommand(member.Id, own.Trade);
            client.SwitchJob(member.Id, own.Trade);
            bags.AddOwnedItem(own.Tool, 1);
            bags.AddOwnedItem(Rows.Content.ferry_coat, 1);
            // Tool and coat must be in the bags before the equipment is picked.
            client.SetStrongestEquip(member.Id);
        }
        bags.AddAbility(Rows.Content.rumble);
        bags.AddOwnedItem(Rows.Content.red_cordial, 3);
        // HP are filled in a second pass, when all gear is on and the maximum is settled.
        foreach (var member in members)
            (member.Parameter.CurrentHP, member.Parameter.CurrentMP) = (member.Parameter.ConfirmedMaxHp(), 35);
    }
}
