/*
 * Checks two trials that run beside a game: DamageTrial, which repeats a blow and collects the
 * results, and MindTrial, which repeats a monster's decision and counts the lines that decided. A
 * Duel is built anew for each test and gives a second way to reckon damage, against which the
 * first trial is compared. The member and the battle are looked at afterwards too, because a blow
 * that is tried out must leave them as they were. The tests of minds put up an Integrator of their
 * own before they run anything.
 */
using Engine;
using Game.Tests.Battle;
using Vorn.Battle;
using Vorn.Battle.AI;
using Vorn.Battle.Damage;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Interpreter;
using Vorn.Interpreter.Instructions;
using Vorn.Management;
using Vorn.Systems;

namespace Game.Tests.Debug;

/// <summary>Blows and minds that are tried out beside a game.</summary>
public sealed class TrialTests : IDisposable
{
    readonly Duel duel = new();

    public void Dispose() => duel.Dispose();

    static OwnedCharacterData Member => UserDataManager.Instance.OwnedCharacterList[0];

    static Monster Monster(int id) => MasterManager.GetData<Monster>(id)!;

    /// <summary>
    /// Sets the first owned member against a scrap hare; isMonsterActing turns the roles round, so
    /// that the hare strikes.
    /// </summary>
    static DamageTrial Trial(int ability, bool isMonsterActing = false) =>
        new(Member, Monster(Rows.Monster.scrap_hare), MasterManager.GetData<Ability>(ability)!, isMonsterActing);

    [Fact]
    public void A_blow_is_spread_as_in_a_fight_and_the_game_notices_nothing()
    {
        var (battle, hp) = (BattlePlugManager.Instance, Member.Parameter.CurrentHP);
        var results = Trial(Rows.Ability.fight).Run(2000);
        var enemy = Duel.Enemy(Monster(Rows.Monster.scrap_hare));
        var (least, most) = Duel.Range(() =>
            Duel.Do(Member.Parameter, enemy, MasterManager.GetData<Ability>(Rows.Ability.fight)).GetValue(false)
        );
        Assert.Equal(most, results.Most);
        // The lower bound is lifted to 1: even if the duel finds a least of 0, the trial has to
        // report 1 or more.
        Assert.InRange(results.Least, Math.Max(1, least), most);
        // Each of the 2000 blows has to be counted under one hit type, or the sum is off.
        Assert.Equal(2000, Enum.GetValues<HitType>().Sum(results.GetHits));
        string[] rules = results.Rules.GetText().Split('\n');
        Assert.Contains(rules, r => r.Contains("Formulas") && r.Contains("Attack 0 > "));
        Assert.Contains(rules, r => r.Contains("Amount") && r.Contains("Damage 0 > "));
        Assert.DoesNotContain(rules, r => r.Contains("Blindness"));

        var struck = Trial(Rows.Ability.sting, isMonsterActing: true).Run(500);
        // Out of 500 blows the condition must strike at least once and fail at least once, so 0
        // and 500 are both wrong.
        Assert.InRange(struck.GetConditions(Rows.Condition.turned_round), 1, 499);
        Assert.Contains("turned_round\t", struck.GetTable());
        // Conditions were inflicted in the trial, yet the member himself must have none.
        Assert.Equal(
            (battle, hp, 0),
            (BattlePlugManager.Instance, Member.Parameter.CurrentHP, Member.Parameter.CurrentConditionList.Count)
        );
    }

    /// <summary>At another level, and with another blade; he himself stays what he is.</summary>
    [Fact]
    public void A_member_can_be_somebody_else()
    {
        var player = new PlayerDataController { Level = 20 };
        var higher = player.CreateCharacter(Member);
        player.SetEquip(Vorn.Defaine.EquipSlotType.Slot1, MasterManager.GetData<Content>(Rows.Content.ferry_sabre));
        // CreateCharacter takes up the controller as it is at the call: higher was made before the
        // sabre was set, armed after it.
        var armed = player.CreateCharacter(Member);
        Assert.Equal((20, 1), (higher.Parameter.ConfirmedLevel(), Member.Parameter.ConfirmedLevel()));
        Assert.True(armed.Parameter.ConfirmedAttack() > higher.Parameter.ConfirmedAttack());
        // An average of 300 blows evens out the spread of single ones, so that the three members
        // can be put in order.
        double Harm(OwnedCharacterData member) => (Trial(Rows.Ability.fight) with { Member = member }).Run(300).Average;
        Assert.True(Harm(armed) > Harm(higher) && Harm(higher) > Harm(Member));
    }

    /// <summary>Below half of its HP the crab hides: other lines decide, and the test tells why.</summary>
    [Theory]
    [InlineData(100, "Act blow|Act turn_the_beam keys=BOSS_LIGHT_TURNS|Act lamp_beam", "no, HP 320")]
    [InlineData(
        10,
        "Act shorten keys=BOSS_LIGHT_HIDES|Act turn_the_beam keys=BOSS_LIGHT_TURNS|Act lamp_beam|Act blow|Act wait_and_stare",
        "yes, HP 32"
    )]
    public void It_is_told_which_lines_of_a_mind_decide_and_why(int health, string lines, string why)
    {
        // The integrator stands before the trial runs and goes in the finally block, so that a
        // failed assertion doesn't leave it to the next test.
        var machine = new Node("machine").Add<Integrator>();
        try
        {
            var crab = MasterManager.GetList<Monster>().First(m => m.MesIdName == "MONSTER_LAST_LIGHT");
            var source = new ScriptSource(crab);
            // Health is given in percent: 10 percent of the crab's 320 HP is 32, as the second
            // case expects.
            var trial = MindTrial.Run(crab, source.Program, [Member], new(Moment.ItsTurn, health, null, IsAlone: false), 30);
            // A mnemonic's label holds its line number in the source, counted from 1, hence the
            // minus one below. Program and trial.Lines share their index, and lines that decided
            // nothing are dropped.
            var deciding = source.Program.Select((m, i) => (Line: int.Parse(m.label), trial.Lines[i].Decided)).Where(l => l.Decided > 0);
            Assert.Equal(lines.Split('|'), deciding.Select(l => source.Lines[l.Line - 1].Trim()));
            Assert.Equal(30, trial.Abilities.Values.Sum());
            Assert.Contains(why, BattleAiLogController.Write(source, trial));
        }
        finally
        {
            machine.Node.DestroyNow();
        }
    }

    /// <summary>A line that makes no sense is shown as such, and the others are tried all the same.</summary>
    [Fact]
    public void A_faulty_line_is_told()
    {
        var machine = new Node("machine").Add<Integrator>();
        var program = Format
            .Parse(Vorn.Tests.ScriptText.Script("Nop; SyncAI; ModeSet; StartTable 1; Act 7; EndTable; JumpBattleAI 0"))
            .Mnemonics;
        var trial = MindTrial.Run(Monster(1), program, [Member], new(Moment.ItsTurn, 100, null, IsAlone: true), 5);
        Assert.Contains("Missing Operand", trial.Lines[2].Fault);
        Assert.Equal(5, trial.Abilities[7]);
        machine.Node.DestroyNow();
    }
}
