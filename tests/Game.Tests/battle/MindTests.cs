/*
 * Runs the battle scripts of monsters in the interpreter and checks which acts they choose. Minds
 * builds a Skirmish, gives each enemy a controller and starts a script with ExecBattleAI; the
 * machine then gets each monster's script from GetEnemyAIScript. Turn and Hit tell a controller
 * what happens, step the machine once and return what the decision delegate put into Acts. Some
 * tests use the monsters' own script files, others a few lines written for one command. Trouble is
 * gathered in Faults, which most tests expect to be empty.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Systems;
using static Vorn.Tests.ScriptText;

namespace Game.Tests.Battle;

/// <summary>Monsters that think by their scripts, without a battle around them.</summary>
public sealed partial class MindTests
{
    /// <summary>Gives monsters their turns and hears what they decide.</summary>
    sealed partial class Minds : IBattleAIAccessor, ICallbacks, IDisposable
    {
        /// <summary>
        /// Null lets each monster think by its own file; any other text is shared by all enemies of
        /// the skirmish.
        /// </summary>
        readonly string? script;
        readonly Skirmish skirmish;
        partial Integrator machine { get; set; }
        /// <summary>
        /// Turn and Hit empty this before they ask. After construction it holds the acts of the
        /// very first frame.
        /// </summary>
        public readonly List<BattleActData> Acts = [];
        /// <summary>
        /// Grows as long as the object lives, so one check at the end covers all turns before it.
        /// </summary>
        public readonly List<string> Faults = [];

        /// <summary>
        /// The delegate and the accessors have to be in place before the script is executed, since
        /// the first frame may already bring decisions. Without ids the Skirmish fills the enemy
        /// side itself, with three monsters, as the tests below show.
        /// </summary>
        public Minds(string? script, params int[] monsters)
        {
            this.script = script;
            skirmish = new(monsters);
            machine = new Node("machine").Add<Integrator>();
            var info = BattlePlugManager.Instance.BattleStatusControl.BattleStatusControlInfo;
            info.SetActDecisionDelegate(Acts.Add);
            var commands = BattlePlugManager.Instance.EventCommand;
            (machine.battleAccessor, machine.battleAIAccessor) = (commands, this);
            foreach (var unit in skirmish.Enemies)
                (unit.BattleUnitDataInfo.ActSelectController = new ActSelectEnemyController()).Init(unit, info);
            // The long wait keeps the outer script from reaching Exit while the minds are at work;
            // its end would be noted as a fault.
            Assert.True(machine.Execute(Script("ExecBattleAI; Wait 99999.0; Exit"), this, false));
            Frame();
        }

        public void Dispose()
        {
            // The machine goes first, so that no script runs on over units of a skirmish already
            // disposed.
            machine.Node.DestroyNow();
            skirmish.Dispose();
        }

        public BattleEnemyData[] All => skirmish.Enemies;
        public BattleEnemyData One => All[0];
        public BattlePlayerData Hero => skirmish.Hero;

        public ActSelectEnemyController Mind(BattleEnemyData unit) =>
            (ActSelectEnemyController)unit.BattleUnitDataInfo.ActSelectController!;

        public void Frame() => machine.Step();

        /// <summary>What the monster decides in its turn.</summary>
        public BattleActData[] Turn(BattleEnemyData? unit = null)
        {
            // Emptied first, so the result holds this turn alone. It is returned as a copy, which
            // the next turn's clearing leaves untouched.
            Acts.Clear();
            Mind(unit ?? One).ActSelectNormal();
            Frame();
            return [.. Acts];
        }

        /// <summary>
        /// The blow falls on the first enemy and comes from the hero; what returns are the answers
        /// to it. With HitType.Miss the same call reports a blow that failed.
        /// </summary>
        public BattleActData[] Hit(int ability, HitType type = HitType.Hit)
        {
            Acts.Clear();
            Mind(One).ActSelectReceivedDamage([One], Hero, type, MasterManager.GetData<Ability>(ability), null);
            Frame();
            return [.. Acts];
        }

        /// <summary>
        /// Ids count from 1: with three enemies, 1 to 3 lead to All[0] to All[2], and 4 gives null
        /// because nobody stands there.
        /// </summary>
        string? IBattleAIAccessor.GetEnemyAIScript(int uniqueId) =>
            uniqueId > All.Length ? null
            : script != null ? Script(script)
            : ScriptOf(All[uniqueId - 1].MonsterMaster!);

        IActSelectEnemy? IBattleAIAccessor.GetActSelectEnemy(int uniqueId) => null;

        /// <summary>
        /// A monster whose ScriptId has no row falls back to sc_ai_template.
        /// </summary>
        static string ScriptOf(Monster monster) =>
            File.ReadAllText(
                Path.Combine(
                    Assets.Folder,
                    "battle",
                    "monster_ai",
                    (MasterManager.GetData<MonsterAiScript>(monster.ScriptId)?.ScriptName ?? "sc_ai_template") + ".json"
                )
            );

        /// <summary>
        /// Even an orderly end is a fault here, as the outer script is meant to be still waiting.
        /// </summary>
        void ICallbacks.End(EndCondition end, long frames, long clocks) => Faults.Add($"{end}");

        void ICallbacks.Error(ErrorFactorBase e) => Faults.Add(e.logMessage);

        void ICallbacks.Warning(WarningFactorBase e) => Faults.Add(e.logMessage);
    }

    [Fact]
    public void Every_monster_knows_what_to_do_whatever_happens()
    {
        int[] all;
        // The ids are copied into an array while the Duel lives, because it is disposed before the
        // first Minds is built.
        using (new Duel())
            all = [.. MasterManager.GetList<Monster>().Select(m => m.Id)];
        foreach (int id in all)
        {
            // Two of a kind take turns, and monster 1 stands third as an ally who can fall.
            using var minds = new Minds(null, id, id, 1);
            var monster = minds.One.MonsterMaster!;
            for (int turn = 0; turn < 60; turn++)
            {
                var unit = minds.All[turn % 2];
                var me = Skirmish.Of(unit);
                // HP sinks evenly, so that branches on low HP are reached too: of 300 HP, 300 are
                // left in turn 0, 150 in turn 30 and 5 in turn 59. Max matters for a monster whose
                // Hp is 0.
                me.CurrentHP = Math.Max(1, monster.Hp - monster.Hp * turn / 60);
                if (turn == 50)
                    Skirmish.Of(minds.All[2]).CurrentConditionList.Add(ConditionUtility.First(Vorn.Defaine.ConditionType.UnableFight)!);
                var acts = minds.Turn(unit);
                Assert.True(acts.Length > 0, $"{monster.MesIdName} is at a loss in turn {turn}. {string.Join(", ", minds.Faults)}");
                Assert.All(acts, a => Assert.True(a.AttackUnitData == unit && a.Ability != null && a.TargetUnitDatas.Length > 0));
                // Strikes with abilities 1 to 40 in order, then from 1 again. The answers are not
                // looked at; a script that stumbles over one shows in Faults.
                minds.Hit(1 + turn % 40);
            }
            Assert.Empty(minds.Faults);
        }
    }

    /// <summary>
    /// One turn's acts are parted by spaces, and a turn without acts gives an empty string.
    /// </summary>
    static string Ids(IEnumerable<BattleActData> acts) => string.Join(' ', acts.Select(a => a.Ability!.Id));

    /// <summary>A mind of these lines, asked over and over again.</summary>
    static string Turns(string lines, int turns)
    {
        // Counting commands from 0, a jump goes on behind the command it names. So JumpBattleAI 0
        // needs the Nop in front and leads to SyncAI, where the mind waits for its next turn.
        using var minds = new Minds($"Nop; SyncAI; {lines}; JumpBattleAI 0");
        string done = string.Join(", ", Enumerable.Range(0, turns).Select(_ => Ids(minds.Turn())));
        Assert.Empty(minds.Faults);
        return done;
    }

    /// <summary>
    /// Commas part the turns: "7 7 8, 9" is three acts in the first turn and one in the second, and
    /// nothing between two commas is a turn in which the mind did not act. Counter and final acts
    /// in a table use up no turn.
    /// </summary>
    [Theory]
    [InlineData("StartTable 1; Act 7; Act 8; Act 9; EndTable", "7, 8, 9, 7, 8")]
    [InlineData("StartTable 1; Act 7 8 0.0 1.0; EndTable", "8, 8, 8, 8, 8")]
    [InlineData("StartTable 1; LoopAct 7 8 2.0 1.0; Act 9; EndTable", "7 7 8, 9, 7 7 8, 9, 7 7 8")]
    [InlineData("StartTable 1; CounterAct 9; FinalAttackAct 9; Act 7; EndTable", "7, 7, 7, 7, 7")]
    [InlineData("StartTable 1; ActForTarget 0 0 7; ActForConditionTargetOnTurn 5 9; Act 8; EndTable", "7, , 8, 7, ")]
    [InlineData("TimerAttackAct 0 7; TimerAttackAct 30 8", "7, 7, 7, 7, 7")]
    [InlineData(
        "IsModeSelecting 1 8; StartTable 1; Act 7; ModeSetOnTurn 1; Act 8; EndTable; JumpBattleAI 0; StartTable 2; Act 9; EndTable",
        "7, 8, 9, 9, 9"
    )]
    public void Acts_take_their_turns(string lines, string acts) => Assert.Equal(acts, Turns(lines, 5));

    /// <summary>Does 8 when the test holds, else 7.</summary>
    [Theory]
    [InlineData("IsCheckHp 500 {0} ＝", true)]
    [InlineData("IsCheckHp 500 {0} ＜", false)]
    [InlineData("ModeSet 3; ModeCount; IsModeSelecting 4 {0}", true)]
    [InlineData("ModeSet 3; IsNotModeSelecting 3 {0}", false)]
    [InlineData("VariableAssign 2 5; ValueCalc 2 4 ＋; IsVariableComparison 2 9 {0} ＝", true)]
    [InlineData("ValueCalc -1 7 ＋; IsVariableComparison 0 6 {0} ＞", true)]
    [InlineData("IsUnitAlive 2 3 {0} 0", true)]
    [InlineData("IsUnitAlive 2 3 {0} 2", false)]
    [InlineData("IsUnitAliveCount 2 3 {0} ＝", true)]
    [InlineData("IsUnitAddCondition 2 1 10; IsCondition 0 0 10 {0}", true)]
    [InlineData("IsUnitAddCondition 2 1 10; IsCondition 2 1 10 {0} 0", false)]
    [InlineData("IsUnitAddCondition 2 2 5; IsCheckUnitStatus 2 5 1 {0}", true)]
    [InlineData("IsUnitAddCondition 1 1 10; IsCheckPlayerConditionAll 10 {0}", false)]
    [InlineData("IsOnlyAlive {0}", false)]
    [InlineData("IsUnitAddCondition 2 2 5; IsUnitAddCondition 2 3 5; IsOnlyAlive {0}", true)]
    [InlineData("IsCheckPlayerId 1 {0}", true)]
    [InlineData("IsLevelCheck 2 17 {0}", false)]
    [InlineData("IsPlayerUnitCount 2 {0}", true)]
    [InlineData("IsAttackType 0 {0}", true)]
    [InlineData("IsEnemyUnitIndex 1 {0}", true)]
    [InlineData("SysCallBattleAI 1 {0} IsUniqueId", true)]
    public void Facts_decide_where_a_mind_goes_on(string test, bool holds)
    {
        int at = 2 + test.Split(';').Length; // behind the test stand the act that it passes over and a jump to the end
        // With one command in test, at is 3. If the test holds, 4 names the jump and the mind goes
        // on behind it with Act 8. If not, Act 7 comes, and jump 5 names Act 8 and leads to the
        // Nop. Each setup command before the test moves all of this by one.
        Assert.Equal(holds ? "8" : "7", Turns($"{string.Format(test, at + 1)}; Act 7; JumpBattleAI {at + 2}; Act 8; Nop", 1));
    }

    [Theory]
    [InlineData("CounterAct 9", "9", "9")]
    [InlineData("CounterActByHit 9", "9", "")]
    [InlineData("CounterActRecevieAbility 1 9", "9", "9")]
    [InlineData("CounterActRecevieAbility 2 9", "", "")]
    [InlineData("CounterActByForAiTypeId 1 9", "9", "9")]
    [InlineData("CounterActByForAiTypeIdV2 1 1 9", "", "")]
    [InlineData("AllActForCounterOne 9; CounterAct 8", "9 8", "8")]
    [InlineData("TargetedHitAllCounterAct 9", "9", "")]
    [InlineData("DamagedCounterAct 9", "9", "")]
    public void Blows_are_answered(string lines, string toHit, string toMiss)
    {
        // The same mind takes first a hit and then a miss, so a command that answers only once
        // shows as well: AllActForCounterOne gives its 9 to the first blow alone.
        using var minds = new Minds($"Nop; SyncAI; {lines}; JumpBattleAI 0");
        Assert.Equal(toHit, Ids(minds.Hit(1)));
        // Holds for an empty list too, so the cases without an answer pass.
        Assert.All(minds.Acts, a => Assert.True(a is { isCounter: true, CurrentActType: BattleActData.ActType.Interrupt }));
        minds.Frame();
        Assert.Equal(toMiss, Ids(minds.Hit(1, HitType.Miss)));
        Assert.Empty(minds.Faults);
    }

    [Theory]
    [InlineData(Rows.Monster.footnote, Rows.Ability.fight, 0)]
    [InlineData(Rows.Monster.footnote, Rows.Ability.kindling, Rows.Ability.correct)]
    [InlineData(Rows.Monster.footnote, Rows.Ability.hum_of_bronze, 0)]
    [InlineData(Rows.Monster.doormoss, Rows.Ability.fight, Rows.Ability.trip_over)]
    public void Some_answer_him_who_has_deserved_it(int monster, int blow, int answer)
    {
        using var minds = new Minds(null, monster);
        var acts = minds.Hit(blow);
        // An answer of 0 stands for none. Otherwise there must be exactly one act, aimed at the
        // hero alone.
        if (answer == 0)
            Assert.Empty(acts);
        else
            Assert.True(acts is [var act] && act.Ability!.Id == answer && act.TargetUnitDatas.SequenceEqual([minds.Hero]));
    }

    [Fact]
    public void Cold_lets_a_kettle_begin_anew()
    {
        using var minds = new Minds(null, Rows.Monster.kettlewort);
        string[] turns = [Ids(minds.Turn()), Ids(minds.Turn()), Ids(minds.Turn())];
        Assert.Equal($"{Rows.Ability.steam_of_the_kettle}", turns[2]);
        // Two more turns lead the mind away from its beginning before the cold strikes. Then the
        // same three turns must follow in the same order.
        minds.Turn();
        minds.Turn();
        minds.Hit(Rows.Ability.cold_snap);
        Assert.Equal(turns, new[] { Ids(minds.Turn()), Ids(minds.Turn()), Ids(minds.Turn()) });
    }

    [Fact]
    public void Who_strikes_back_can_mean_the_one_who_struck()
    {
        using var minds = new Minds("Nop; SyncAI; CounterPlayerAct 7; JumpBattleAI 0");
        // Repeated because a target drawn by lot could be the hero once by chance. Single also
        // fails unless there is exactly one answer.
        for (int i = 0; i < 10; i++)
            Assert.Equal([minds.Hero], minds.Hit(1).Single().TargetUnitDatas);
    }

    [Fact]
    public void The_first_act_comes_with_the_battle_and_the_last_one_with_death()
    {
        using var minds = new Minds("FirstAttackAct 7; SyncAI; FirstAttackAct 8; FinalAttackAct 9; JumpBattleAI 0");
        // The constructor's first frame has already run, and each of the three enemies has done
        // the act before SyncAI. The 8 behind it never comes.
        Assert.Equal("7 7 7", Ids(minds.Acts));
        Skirmish.Of(minds.One).CurrentHP = 0;
        // Cleared by hand, because the controller is called directly here and not through Turn or
        // Hit.
        minds.Acts.Clear();
        minds.Mind(minds.One).ActSelectFinalAttack([minds.One], minds.Hero, HitType.Hit, null, null);
        minds.Frame();
        Assert.Equal("9", Ids(minds.Acts));
        Assert.Equal(BattleActData.ActType.Final, minds.Acts[0].CurrentActType);
    }

    /// <summary>A line that makes no sense is left out; the monster goes on, and so do the others.</summary>
    [Theory]
    [InlineData("Nop; SyncAI; ModeSet; Act 7; JumpBattleAI 0")]
    [InlineData("Nop; SyncAI; StartTable 1; Act 7; EndTable; Sing")]
    public void A_faulty_mind_still_fights(string lines)
    {
        using var minds = new Minds(lines);
        minds.Turn();
        // Acts is not emptied by this further frame, so a second act would show beside the 7. The
        // faulty line itself must leave no entry in Faults.
        minds.Frame();
        Assert.Equal("7", Ids(minds.Acts));
        Assert.Empty(minds.Faults);
    }
}
