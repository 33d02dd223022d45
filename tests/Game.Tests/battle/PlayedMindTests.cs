/*
 * Runs whole fights through PlayedBattle, mostly with the party on automatic play, and judges them
 * by the act log, the HP and the state of the fight. Each test opens its own battle and disposes
 * of it, lets frames pass until something is true or time runs out, and then checks. GoOn and
 * Strong change the party's data before the fight begins, so they are handed over as the prepare
 * step. Keys are pressed only to close messages, to leave the result, or to set up a first choice.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.UI;
using BattleState = Vorn.Battle.BattleController.BattleState;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Game.Tests.Battle;

/// <summary>Real fights in which nobody presses a key.</summary>
[Trait("Speed", "Slow")]
public sealed class PlayedMindTests
{
    /// <summary>
    /// The HP of the whole party together, read afresh each time, so a blow against any member
    /// shows as a smaller sum.
    /// </summary>
    static int Strength => PlayedBattle.Players.Sum(p => Skirmish.Of(p).CurrentHP);

    [Fact]
    public void Monsters_strike_of_themselves()
    {
        using var battle = new PlayedBattle(2, members: [1, 2], prepare: GoOn);
        int before = Strength;
        battle.Until(() => Strength < before, 40);
        Assert.Contains(BattleActLog.battleActLogDataList, l => l.BattleActData.AttackUnitData is BattleEnemyData);
    }

    /// <summary>
    /// The win is read from the result, since leaving Play alone could also mean a defeat. Each act
    /// of the party must carry the automatic flag, which proves that no choice came from elsewhere.
    /// </summary>
    [Fact]
    public void A_party_left_to_itself_wins_an_easy_fight()
    {
        using var battle = new PlayedBattle(1, members: [1, 2, 3, 4]);
        BattleUIManager.SetIsAuto(true);
        battle.Until(() => PlayedBattle.Controller.State != BattleState.Play, 90);
        Assert.Equal(BattleEndJugment.ResultType.Win, PlayedBattle.Parts.EventCommand.GetPrevBattleEndType());
        Assert.All(BattleActLog.battleActLogDataList, l =>
            Assert.True(l.BattleActData.AttackUnitData is BattleEnemyData || l.BattleActData.isAuto)
        );
    }

    /// <summary>Their last choice is not done again for ever.</summary>
    [Fact]
    public void A_party_that_has_braced_wins_by_itself_all_the_same()
    {
        using var battle = new PlayedBattle(1, members: [1]);
        battle.Until(() => BattleUIManager.GetSelectedTarget() != null, 20);
        // 24 frames, because a list that has just opened does not listen to keys at once.
        battle.Pass(.4f);
        // One row down from the first command is the brace; the wait for Defend below confirms
        // that it was really chosen.
        battle.Press(Key.DownArrow, Key.Z);
        battle.Until(() => PlayedBattle.Players[0].HasCondition(ConditionType.Defend), 5);
        // Switched on only now, so that the brace is the last choice automatic play finds.
        BattleUIManager.SetIsAuto(true);
        battle.Until(() => PlayedBattle.Controller.State != BattleState.Play, 180);
        Assert.Contains(BattleActLog.battleActLogDataList, l =>
            l.BattleActData is { AttackUnitData: BattlePlayerData, Ability.Id: not Rows.Ability.brace }
        );
    }

    [Fact]
    public void The_blue_pencil_is_short_as_soon_as_it_says_so()
    {
        using var battle = new PlayedBattle(Rows.MonsterParty.boss_blue_pencil, members: [1, 2, 3, 4]);
        // The party must not strike, so that the boss's HP stay where the test puts them.
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        var pencil = PlayedBattle.Enemies[0];
        var mind = (Vorn.Data.EnemyCharacterParameter)Skirmish.Of(pencil);
        mind.CurrentHP = 800;
        battle.Until(
            () =>
            {
                // The condition is asked again and again, and each time it refills the party, so
                // that nobody falls before the boss changes its mode.
                foreach (var player in PlayedBattle.Players)
                    Skirmish.Of(player).CurrentHP = Skirmish.Of(player).BaseMaxHp = 9000;
                return mind.CurrentMode == 1;
            },
            180
        );
        // Asked at once when the mode has changed, with no further frame in between, so figure and
        // mode have to turn together.
        Assert.True(((BattleEnemyEntity)pencil.BattleUnitDataInfo.BattleSpriteEntity!).IsTurned);
    }

    /// <summary>The beam of the first boss is announced.</summary>
    [Fact]
    public void A_party_left_to_itself_braces_until_the_blow_has_fallen()
    {
        const int lastLight = 44;
        using var battle = new PlayedBattle(lastLight, members: [1, 3, 2], prepare: Strong);
        BattleUIManager.SetIsAuto(true);
        var log = BattleActLog.battleActLogDataList;
        // At most 7200 frames, two minutes. The single | binds tighter than &&, so the limit holds
        // for both parts. With the beam at index 12 the loop goes on until the log has 20 entries,
        // which are the beam and seven acts after it.
        for (int i = 0; i < 60 * 120 && Blow() < 0 | log.Count < Blow() + 8; i++)
        {
            battle.Host.Step();
            if (MessageWindowClient.Instance.IsEndWaiting())
                battle.Press(Key.Z);
        }
        // The last act of each member before the beam. Had the beam never come, Take(-1) would be
        // empty and Last would throw, so the test fails instead of passing on nothing.
        var last = PlayedBattle.Players.Select(p =>
            log.Take(Blow()).Last(l => l.BattleActData.AttackUnitData == p).BattleActData.Ability?.Id
        );
        Assert.All(last, id => Assert.Equal(Rows.Ability.brace, id));
        Assert.Contains(log.Skip(Blow()), l => l.BattleActData is { AttackUnitData: BattlePlayerData, Ability.Id: not Rows.Ability.brace });
        // Gives -1 until the beam is in the log.
        int Blow() => log.FindIndex(l => l.BattleActData.Ability?.Id == Rows.Ability.lamp_beam);
    }

    /// <summary>A large bird says what it does before it does it.</summary>
    [Fact]
    public void What_monsters_say_comes_with_their_acts()
    {
        using var battle = new PlayedBattle(47, members: [1, 2, 3, 4], prepare: Strong);
        battle.Until(() => MessageWindowClient.Instance.IsPlaying(), 60);
        // Counted while the words are on the screen, so that only later acts are measured.
        int acts = BattleActLog.battleActLogDataList.Count;
        battle.Until(() => !MessageWindowClient.Instance.IsPlaying(), 20);
        // At least three more acts must follow, which shows that the fight goes on after the talk.
        battle.Until(() => BattleActLog.battleActLogDataList.Count > acts + 2, 60);
    }

    /// <summary>Time doesn't wait for the player's choice.</summary>
    static void GoOn(List<OwnedCharacterData> party) => UserDataManager.Instance.Config.BattleModeIndex = 1;

    /// <summary>
    /// Time runs on, and each member begins with 5000 HP, with the maximum raised by as much to
    /// hold them.
    /// </summary>
    static void Strong(List<OwnedCharacterData> party)
    {
        GoOn(party);
        foreach (var member in party)
            (member.Parameter.AddtionalMaxHp, member.Parameter.CurrentHP) = (5000, 5000);
    }

    /// <summary>The party acts by itself and outlives everything for half a minute.</summary>
    [Fact, Trait("Speed", "Slow")]
    public void Every_party_of_monsters_can_be_fought()
    {
        // The sink is shared by the whole program, so it is kept here and put back in the finally
        // block even when a party fails.
        var sink = Log.Sink;
        List<string> faults = [];
        using var battle = new PlayedBattle(1, members: [1, 2, 3, 4]);
        Log.Sink = line =>
        {
            if (line.Contains("Exception") || line.Contains("Error") || line.Contains("Core at"))
                faults.Add(line);
        };
        try
        {
            foreach (var party in MasterManager.GetList<MonsterParty>())
            {
                // In the first round the fight from the constructor is still in Play and is used
                // as it is; later rounds start from the field.
                if (PlayedBattle.Controller.State != BattleState.Play)
                {
                    battle.Begin(party.Id);
                    battle.Until(BattleState.Play, 10);
                }
                BattleUIManager.SetIsAuto(true);
                // Both sides get enough HP that neither should be gone before the half minute is
                // over.
                foreach (var unit in PlayedBattle.Parts.GetUnits())
                    (Skirmish.Of(unit).BaseMaxHp, Skirmish.Of(unit).CurrentHP) = (9000, 9000);
                for (int i = 0; i < 30; i++)
                {
                    battle.Pass(1);
                    if (MessageWindowClient.Instance.IsEndWaiting())
                        battle.Press(Key.Z); // some fights begin with an advice
                }
                var acts = BattleActLog.battleActLogDataList.Select(l => l.BattleActData.AttackUnitData).ToArray();
                if (!Array.Exists(acts, u => u is BattlePlayerData) || !Array.Exists(acts, u => u is BattleEnemyData))
                    faults.Add("one side did nothing");
                // Ends the fight by condition, whatever HP are left.
                foreach (var enemy in PlayedBattle.Enemies)
                    BattleUtility.AddCondition(Skirmish.Of(enemy), ConditionType.UnableFight, false);
                // Closes the result step by step until the field has the player again, for the
                // next Begin needs the field.
                for (int i = 0; i < 60 && PlayedBattle.Now != State.Player; i++)
                {
                    battle.Pass(.5f);
                    battle.Press(Key.Z);
                }
                // Checked after each party, so the run stops at the first bad one and names it.
                Assert.True(
                    faults.Count == 0 && PlayedBattle.Now == State.Player,
                    $"party {party.Id}, {PlayedBattle.Controller.State}: {string.Join('\n', faults)}"
                );
            }
        }
        finally
        {
            Log.Sink = sink;
        }
    }
}
