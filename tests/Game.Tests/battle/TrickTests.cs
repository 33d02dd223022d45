/*
 * Plays whole fights to check single effects of monsters, abilities, brews and equipment. A test
 * opens a PlayedBattle, usually forbids one side or both to act, sets HP, conditions or rows by
 * hand, and then lets time run with Until and Pass before it asserts. Acts that the test needs at
 * a given moment go straight to ActDecisionDelegate instead of through the menu. PlayedBattle is
 * read through static members, so the helpers here work on the open fight and must come after its
 * constructor.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.UI;
using BattleState = Vorn.Battle.BattleController.BattleState;

namespace Game.Tests.Battle;

/// <summary>What single monsters, brews and weapons do, in whole fights.</summary>
[Trait("Speed", "Slow")]
public sealed class TrickTests
{
    /// <summary>
    /// Lifts both sides to 9000 HP so that ordinary damage does not decide the fight before the
    /// effect is seen. The maximum is assigned before the current value.
    /// </summary>
    static void Strengthen()
    {
        foreach (var unit in PlayedBattle.Parts.GetUnits())
            (Skirmish.Of(unit).BaseMaxHp, Skirmish.Of(unit).CurrentHP) = (9000, 9000);
    }

    /// <summary>
    /// Touches nothing but the HP. No condition is added here, so what follows from 0 HP is left to
    /// the running fight, and a test has to wait for it.
    /// </summary>
    static void Lies(BattleUnitData unit) => Skirmish.Of(unit).CurrentHP = 0;

    /// <summary>Whoever wears it strikes his friends; once it lets go he lies there as before, and can be called.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void An_empty_coat_puts_on_whoever_lies_down(bool isWonMeanwhile)
    {
        using var battle = new PlayedBattle(Rows.MonsterParty.coat_and_sheep, members: [1, 2, 3, 4]);
        Strengthen();
        // The enemies stay free to act, because the coat has to make its own move.
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        var member = PlayedBattle.Players[1];
        Lies(member);
        battle.Until(() => member.HasCondition(ConditionType.Zombie), 90);
        // Zombie takes the place of UnableFight: for the fight he counts as up, although his HP
        // stay at 0, as the check one second later shows.
        Assert.False(member.HasCondition(ConditionType.UnableFight));
        battle.Pass(1);
        Assert.Equal(0, Skirmish.Of(member).CurrentHP);
        // If the fight is won while he still wears the coat, the stored character must end with
        // lamp_out as his one condition and no trace of Zombie. Index 1 means the same member in
        // Players and in OwnedCharacterList, and the list is read after LeaveResult.
        if (isWonMeanwhile)
        {
            PlayedBattle.Fell(PlayedBattle.Enemies);
            battle.Until(() => PlayedBattle.Controller.State != BattleState.Play, 20);
            battle.LeaveResult();
            Assert.Equal(
                [Rows.Condition.lamp_out],
                UserDataManager.Instance.OwnedCharacterList[1].Parameter.CurrentConditionList.Select(c => c.Id)
            );
            return;
        }
        foreach (var enemy in PlayedBattle.Enemies)
            Skirmish.Of(enemy).CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.muffled)!); // a muffled one stays on its hook
        battle.Until(() => member.HasCondition(ConditionType.UnableFight), 120);
        Assert.False(member.HasCondition(ConditionType.Zombie));
    }

    /// <summary>
    /// Both sides are idle, so the first member loses his HP through wrong_side alone. The fight
    /// must go on while the second still stands, and end once he is down too.
    /// </summary>
    [Fact]
    public void A_fight_is_lost_when_only_coats_are_up()
    {
        using var battle = new PlayedBattle(2, members: [1, 2]);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        var (first, second) = (PlayedBattle.Players[0], PlayedBattle.Players[1]);
        Skirmish.Of(first).CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.wrong_side)!);
        battle.Until(() => Skirmish.Of(first).CurrentHP == 0);
        // A second is given to the fight to end wrongly; without it the next check could pass too
        // early.
        battle.Pass(1);
        Assert.Equal(BattleState.Play, PlayedBattle.Controller.State);
        Lies(second);
        // No assertion follows: the wait itself is the check that the state leaves Play in time.
        battle.Until(() => PlayedBattle.Controller.State != BattleState.Play, 5);
    }

    [Fact]
    public void A_good_morning_puts_right_who_got_up_on_the_wrong_side()
    {
        using var battle = new PlayedBattle(2, members: [1, 2], prepare: _ =>
        {
            // Both ingredients are stocked in prepare, since the brew below looks them up in
            // haveItems with First, which throws if one is missing.
            new OwnedItemClient().AddOwnedItem(Rows.Content.black_tea, 5);
            new OwnedItemClient().AddOwnedItem(Rows.Content.honey_drop, 5);
        });
        Strengthen();
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        var (cook, member) = (PlayedBattle.Players[0], PlayedBattle.Players[1]);
        Skirmish.Of(member).CurrentConditionList.Add(MasterManager.GetData<Condition>(Rows.Condition.wrong_side)!);
        battle.Until(() => Skirmish.Of(member).CurrentHP == 0);
        // The cook's side is forbidden to act, so his brew is handed over directly, with the
        // command and both ingredients, and aimed at the member whose HP are at 0.
        new BattlePlayController().ActDecisionDelegate(
            new(
                cook,
                [member],
                MasterManager.GetData<Command>(Rows.Command.brew),
                new[] { Rows.Content.black_tea, Rows.Content.honey_drop }.Select(c =>
                    PlayedBattle.Parts.FixedStatusInfo.haveItems.First(i => i.ContentId == c)
                ),
                BattleActData.ActType.Normal
            )
        );
        battle.Until(() => !member.HasCondition(ConditionType.Zombie), 20);
        battle.Pass(1);
        // He started from 0, so more than 1 HP shows that the brew really feeds him and does not
        // merely set him on his feet.
        Assert.True(Skirmish.Of(member).CurrentHP > 1);
        Assert.False(member.HasCondition(ConditionType.UnableFight));
    }

    /// <summary>Not even somebody who plays by himself feeds the enemy.</summary>
    [Fact]
    public void A_ladle_feeds_friends()
    {
        // Two ladles are added because each of the two members gets one into Slot1.
        using var battle = new PlayedBattle(2, members: [1, 2], prepare: party =>
        {
            var ladle = MasterManager.GetData<Content>(Rows.Content.soup_ladle)!;
            new OwnedItemClient().AddOwnedItem(ladle, 2);
            foreach (var member in party)
                new OwnedCharacterClient().SetEquip(member, EquipSlotType.Slot1, ladle, false);
        });
        Strengthen();
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        var friend = PlayedBattle.Players[1];
        // Friend and enemies are all put well below 9000, so that there is room for a meal on
        // either side and a wrongly fed enemy would show.
        Skirmish.Of(friend).CurrentHP = 3000;
        foreach (var enemy in PlayedBattle.Enemies)
            Skirmish.Of(enemy).CurrentHP = 4000;
        battle.Until(() => BattleUIManager.GetSelectedTarget() != null, 20);
        battle.Pass(.4f);
        // Z is pressed twice with no arrow between, so the test takes what the menu offers first
        // at both steps. The friend's HP must rise from that.
        battle.Press(Key.Z);
        battle.Pass(.4f);
        battle.Press(Key.Z);
        battle.Until(() => Skirmish.Of(friend).CurrentHP > 3000, 20);
        // Now the same is asked of automatic play: the log must show an automatic fight command
        // whose first target is a member of the party.
        BattleUIManager.SetIsAuto(true);
        battle.Until(
            () =>
                BattleActLog.battleActLogDataList.Exists(static l =>
                    l.BattleActData is { isAuto: true, Command.Id: Rows.Command.fight, TargetUnitDatas: [BattlePlayerData, ..] }
                ),
            60
        );
        Assert.All(PlayedBattle.Enemies, static e => Assert.True(Skirmish.Of(e).CurrentHP <= 4000));
    }

    [Fact]
    public void A_sleeve_pulls_out_of_the_back_row_for_this_fight()
    {
        using var battle = new PlayedBattle(2, members: [1, 2]);
        Strengthen();
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        var member = PlayedBattle.Players[0];
        // The row set here is also the one that the stored corps must show after the result, while
        // the fight itself moves him to the front.
        member.corps!.Id = CorpsId.Back;
        // The pull is played three times with six seconds for each, and the row is checked after
        // the last one.
        for (int i = 0; i < 3; i++)
        {
            new BattlePlayController().ActDecisionDelegate(
                new(
                    PlayedBattle.Enemies[0],
                    [member],
                    null,
                    [MasterManager.GetData<Ability>(Rows.Ability.come_here)!],
                    BattleActData.ActType.Normal
                )
            );
            battle.Pass(6);
        }
        Assert.Equal(CorpsId.Front, member.corps.Id);
        PlayedBattle.Fell(PlayedBattle.Enemies);
        battle.Until(() => PlayedBattle.Controller.State != BattleState.Play, 20);
        battle.LeaveResult();
        Assert.Equal(CorpsId.Back, UserDataManager.Instance.corpsList[0].Id);
    }

    /// <summary>Twice as many HP, of twice as many. Afterwards nobody has more than he can hold, however much he has eaten.</summary>
    [Fact]
    public void A_big_breakfast_lasts_as_long_as_the_fight()
    {
        using var battle = new PlayedBattle(2, members: [1, 2]);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        var member = Skirmish.Of(PlayedBattle.Players[0]);
        // Taken before the first meal, as each later bound is reckoned from this value.
        int most = member.ConfirmedMaxHp();
        member.CurrentHP = most / 2;
        for (int i = 0; i < 2; i++)
        {
            new BattlePlayController().ActDecisionDelegate(
                new(
                    PlayedBattle.Players[1],
                    [PlayedBattle.Players[0]],
                    null,
                    [MasterManager.GetData<Ability>(Rows.Ability.big_breakfast)!],
                    BattleActData.ActType.Normal
                )
            );
            battle.Pass(6);
            Assert.True(i > 0 || member.ConfirmedMaxHp() == 2 * most, $"{most} became {member.ConfirmedMaxHp()}");
            // Integer division sets the lower bound. With most = 101 he starts at 50; after the
            // first meal he needs at least 50 * 2 * 1 = 100 HP, after the second 50 * 2 * 2 = 200.
            // The exact doubling of the maximum to 202 is checked in the first round alone.
            Assert.InRange(member.CurrentHP, most / 2 * 2 * (i + 1), member.ConfirmedMaxHp());
        }
        PlayedBattle.Fell(PlayedBattle.Enemies);
        battle.Until(() => PlayedBattle.Controller.State != BattleState.Play, 20);
        battle.LeaveResult();
        var after = UserDataManager.Instance.OwnedCharacterList[0].Parameter;
        // The stored maximum is the measure here, so HP gained above it in the fight must be gone,
        // but he must not be left at 0.
        Assert.InRange(after.CurrentHP, 1, after.ConfirmedMaxHp());
    }
}
