/*
 * Runs short scripts inside a real fight and checks what their commands do to units, gauges and
 * monsters' minds. Begin puts a script in the place of the running one, and Run also waits until
 * the Listener has heard of its end and insists on a normal exit. Scripts hand results back
 * through their local values, which Local reads, and some tests swap the monsters' own scripts for
 * a Mind before ExecBattleAI starts them. xUnit builds the class anew for each test, so each has
 * its own fight with four members, closed by Dispose. The duel at the end is played without a
 * script of the test's own.
 */
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Tests;
using static Vorn.Tests.ScriptText;

namespace Game.Tests.Battle;

/// <summary>What a battle's own script can do, in real fights.</summary>
[Trait("Speed", "Slow")]
public sealed class BattleScriptTests : IDisposable
{
    /// <summary>
    /// Keeps the last thing the interpreter reported: the name of the end condition or the text of
    /// an error. Run compares it with kExit, so a script that breaks shows its error in the failed
    /// assertion.
    /// </summary>
    sealed class Listener : ICallbacks
    {
        public string? Heard;

        public void End(EndCondition end, long frames, long clocks) => Heard = $"{end}";

        public void Error(ErrorFactorBase e) => Heard = e.logMessage;

        /// <summary>
        /// Left empty so that a warning neither ends the wait in Run nor fails the test.
        /// </summary>
        public void Warning(WarningFactorBase e) { }
    }

    readonly PlayedBattle battle = new(2, members: [1, 2, 3, 4]);
    readonly Listener host = new();

    public void Dispose() => battle.Dispose();

    /// <summary>
    /// Monsters are found by UniqueId, their place in the formation, since their index in the array
    /// may change when one joins or places are swapped.
    /// </summary>
    static BattleEnemyData Enemy(int place) => Array.Find(PlayedBattle.Enemies, e => e.UniqueId == place)!;

    static int Local(int index) => DataStorage.Instance.GetScriptLocalValues()[index];

    /// <summary>Another script in the place of the battle's own; the monsters wait meanwhile.</summary>
    void Begin(string lines)
    {
        Integrator.Instance!.Purge();
        // Must happen before Execute: a kExit left from an earlier Run would end the next wait at
        // once.
        host.Heard = null;
        Assert.True(Integrator.Instance.Execute(Script(lines), host, false));
    }

    void Run(string lines, float seconds = 20)
    {
        Begin(lines);
        // An error ends the wait just as an exit does; which of them it was is checked afterwards.
        battle.Until(() => host.Heard != null, seconds);
        Assert.Equal("kExit", host.Heard);
    }

    [Fact]
    public void Somebody_acts_as_the_script_says()
    {
        foreach (string act in (string[])["BattleAction 1 1 1 2 1 0", "BattleAction 2 2 1200 2 1 1; BattleSyncAction"]) // a member, then another monster
        {
            // Sets both values to 900 on each pass, so that a drop below 900 can only come from
            // the act of this pass.
            Skirmish.Of(Enemy(1)).CurrentHP = Skirmish.Of(Enemy(1)).BaseMaxHp = 900;
            Run(act + "; Exit");
            Assert.True(Skirmish.Of(Enemy(1)).CurrentHP < 900);
        }
    }

    [Fact]
    public void Gauges_fill_and_conditions_come_and_go()
    {
        var time = (BattleProgressATB)PlayedBattle.Parts.BattleProgress;
        var hero = PlayedBattle.Players[0];
        // The gauge is filled between the two pauses, so it can't run on while the command is at
        // work.
        Run("BattlePause 1; ATBGaugeMax 1 1 0.5; BattlePause 0; Exit");
        Assert.Equal(100, time.GetAtbGaugeByUnitData(hero));
        // The last number switches the condition: 1 puts it on the member, 0 in the next script
        // takes it off.
        Run("BattleCondition 1 1 10 1; Exit");
        Assert.True(hero.HasCondition(ConditionType.Poison));
        Run("BattleCondition 1 1 10 0; Exit");
        Assert.False(hero.HasCondition(ConditionType.Poison));
        Run("BattleInteractive 0; BattleSleepEnemy 1; Exit");
        // The first command takes the choice from the members and the second from the monsters, so
        // every unit must be left with the strategy that does nothing.
        Assert.All(PlayedBattle.Parts.GetUnits(), u => Assert.IsType<ActSelectNon>(u.BattleUnitDataInfo.ActSelectController!.GetAct()));
    }

    [Fact]
    public void A_monster_joins_in_and_thinks()
    {
        // The first number is the monster's id and the second its place, as the replacement by
        // monster 3 at place 7 shows further down.
        Run("BattleAddEnemy 1 7; ExecBattleAI; Exit");
        Assert.Equal(4, PlayedBattle.Enemies.Length);
        Assert.Equal(Enemy(7).MonsterMaster!.Hp, Skirmish.Of(Enemy(7)).CurrentHP);
        Assert.True(PlayedBattle.Parts.BattleEndJugment.GetEnabled());
        // Stays in its wait, so that the newcomer's mind can be looked at while it runs; hence
        // Begin, as Run would wait for an exit.
        Begin("ExecBattleAI; Wait 999.0; Exit");
        battle.Pass(.2f);
        Assert.True(Integrator.Instance!.IsBattleAICoreAlive(7));
        // Place 7 is taken already: the new monster replaces the old one, and the count stays at
        // 4.
        Run("BattleAddEnemy 3 7; Exit");
        Assert.Equal((4, 3), (PlayedBattle.Enemies.Length, Enemy(7).MonsterMaster!.Id));
    }

    [Fact]
    public void All_dive_and_come_up_elsewhere()
    {
        int[] places = [.. PlayedBattle.Enemies.Select(e => e.UniqueId).Order()];
        // Again and again until five seconds of the battle have passed.
        Run(
            "Nop; Blank; SysCall BurrowingBossEffectBefore; Branch 1 4999 0 ScriptLocalVariable ≦ imm; SysCall BurrowingBossMoveEnemy; SysCall BurrowingBossEffectAfter; Exit",
            30
        );
        Assert.Equal(0, PlayedBattle.Enemies[0].BattleUnitDataInfo.BattleSpriteEntity!.characterSR.TextureOffset.Y, .01f);
        // Compared in sorted order, because the monsters may have changed places among themselves
        // but none may be lost or used twice.
        Assert.Equal(places, PlayedBattle.Enemies.Select(e => e.UniqueId).Order());
        // The value that measured the time is back at 0 for whatever uses it next.
        Assert.Equal(0, Local(1));
    }

    /// <summary>Not even whoever has only just come.</summary>
    [Fact]
    public void Nobody_comes_up_where_another_one_stands()
    {
        // Calc adds 5000 to the value that the loop above waits on, so the move can follow without
        // five seconds of fighting.
        Run("BattleAddEnemy 1 7; Calc 1 5000 ScriptLocalVariable ＋ imm; SysCall BurrowingBossMoveEnemy; Wait 2.0; Exit");
        var formation = PlayedBattle.Parts.InstantiateManager!.battleEnemyInstanceData!;
        foreach (var enemy in PlayedBattle.Enemies)
        {
            var place = enemy.BattleUnitDataInfo.BattleSpriteEntity!.Node.Place;
            // Each monster must stand exactly where the formation puts its own number; two in one
            // spot would leave at least one of them wrong.
            Assert.Equal(formation.GetEnemyPos(enemy.UniqueId), new(place.X, place.Y));
        }
    }

    [Fact]
    public void One_of_many_is_the_real_one_and_all_suffer_together()
    {
        // All begin with the same 900, so one distinct value at the end proves that the blow to
        // one was taken by all.
        foreach (var enemy in PlayedBattle.Enemies)
            Skirmish.Of(enemy).CurrentHP = Skirmish.Of(enemy).BaseMaxHp = 900;
        Run("SysCall DecoyBossCallInit; BattleAction 1 1 1 2 1 0; BattleStagingAct; Exit");
        battle.Pass(1);
        Assert.True(Skirmish.Of(Enemy(1)).CurrentHP < 900);
        Assert.Single(PlayedBattle.Enemies.Select(e => Skirmish.Of(e).CurrentHP).Distinct());
    }

    /// <summary>One monster thinks these lines, the others nothing.</summary>
    sealed class Mind(int place, string lines) : IBattleAIAccessor
    {
        /// <summary>
        /// Null for every other place, so only the chosen monster has a script to run.
        /// </summary>
        public string? GetEnemyAIScript(int uniqueId) => uniqueId == place ? Script(lines) : null;

        public IActSelectEnemy? GetActSelectEnemy(int uniqueId) => null;
    }

    /// <summary>Whoever is pulled a hundred steps is gone; who comes to before that stands at his place again.</summary>
    [Theory]
    [InlineData(5, false), InlineData(9, true)]
    public void The_fallen_are_dragged_away(int pulls, bool isGone)
    {
        // The cases fit a pull of 12 steps: 5 x 12 = 60 stays short of the hundred, 9 x 12 = 108
        // goes past it.
        var member = PlayedBattle.Players[1];
        float place = member.BattleUnitDataInfo.BattleSpriteEntity!.characterSR.Node.WorldPlace.X;
        // The monsters' ordinary acts are stopped first, so nothing but the dragging script
        // touches him.
        Run("BattleSleepEnemy 1; Exit");
        BattleUtility.AddCondition(Skirmish.Of(member), ConditionType.UnableFight, false);
        battle.Pass(1);
        // Has to be in place before ExecBattleAI, which asks it for the scripts.
        Integrator.Instance!.battleAIAccessor = new Mind(
            1,
            $"Nop; SysCallBattleAI DraggingBossPullInit {pulls} 4; SysCallBattleAI DraggingBossPull 12 4; Nop; SyncAI; JumpBattleAI 3"
        );
        Run("ExecBattleAI; Wait 1.0; Exit");
        Assert.Equal(isGone, member.IsWithdrawaled);
        if (isGone)
            return;
        // He comes to only with both: the condition gone and hit points above 0.
        Skirmish.Of(member).CurrentConditionList.Clear();
        Skirmish.Of(member).CurrentHP = 30;
        battle.Pass(2);
        Assert.Equal(place, member.BattleUnitDataInfo.BattleSpriteEntity.characterSR.Node.WorldPlace.X, .5f);
    }

    /// <summary>It tries to, where nobody may leave, and then does what comes next.</summary>
    [Fact]
    public void A_monster_that_can_only_flee_does_not_stand_still_for_ever()
    {
        const int blow = 1200;
        UserDataManager.Instance.Config.BattleModeIndex = 1;
        PlayedBattle.Parts.escapeType = MonsterPartyNotEscapeType.EnemyRedrawing;
        Integrator.Instance!.battleAIAccessor = new Mind(
            1,
            $"Nop; SyncAI; StartTable; Act {Rows.Ability.leave}; Act {blow}; EndTable; JumpBattleAI 0"
        );
        Begin("ExecBattleAI; Wait 999.0; Exit");
        // This wait is the whole check: the blow has to turn up in the log although the attempt to
        // leave stands before it in the table.
        battle.Until(() => BattleActLog.battleActLogDataList.Exists(l => l.BattleActData.Ability?.Id == blow), 40);
    }

    [Fact]
    public void A_script_learns_who_has_won()
    {
        Run("SysCall CheckBattleResult; Exit");
        Assert.Equal(0, Local(1));
        // The end of the battle is switched off so that the script lives on to ask. The monsters
        // fall at about 0.1 seconds, the question comes at 0.2, and the answer is read at 0.6.
        Begin("BattleEndEnabled 0; Wait 0.2; SysCall CheckBattleResult; Wait 99.0; Exit");
        battle.Pass(.1f);
        foreach (var enemy in PlayedBattle.Enemies)
            BattleUtility.AddCondition(Skirmish.Of(enemy), ConditionType.UnableFight, false);
        battle.Pass(.5f);
        Assert.Equal(1, Local(1));
    }

    [Fact]
    public void Who_has_decided_acts_when_the_scene_is_over()
    {
        int before = Skirmish.Of(PlayedBattle.Enemies[0]).CurrentHP;
        PlayedBattle.Parts.EventCommand.SetBattleUpdateEnabled(false);
        // The act is decided while the battle stands still. It must wait for two seconds without
        // effect and still be there when the battle goes on.
        PlayedBattle.Parts.BattleActExection.SetBattleActData(
            BattleProvider.CreateFightActData(PlayedBattle.Players[0], PlayedBattle.Enemies[0], BattleActData.ActType.Normal)
        );
        battle.Pass(2);
        Assert.Equal(before, Skirmish.Of(PlayedBattle.Enemies[0]).CurrentHP);
        PlayedBattle.Parts.EventCommand.SetBattleUpdateEnabled(true);
        battle.Until(() => Skirmish.Of(PlayedBattle.Enemies[0]).CurrentHP < before);
    }

    /// <summary>Whatever it had stopped.</summary>
    [Fact]
    public void A_fight_goes_on_when_its_script_breaks_off()
    {
        PlayedBattle.Parts.EventCommand.SetBattleUpdateEnabled(false);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        // Breaks the script off on purpose while the battle is stopped and the members are held
        // back; both must be undone, and the monsters must think again.
        Integrator.Instance!.Fail(new("broken"));
        battle.Pass(.5f);
        Assert.True(PlayedBattle.Parts.BattleProgress.isEnabled && !PlayedBattle.Parts.EventCommand.prevPlayerNonAct);
        Assert.True(Integrator.Instance.IsBattleAICoreAlive(1));
    }
}

/// <summary>A fight that may be lost.</summary>
[Trait("Speed", "Slow")]
public sealed class WonDuelTests
{
    [Fact]
    public void Whoever_wins_the_duel_grows_by_it()
    {
        using var battle = new PlayedBattle(Rows.MonsterParty.the_duel, members: [1, 2, 3, 4]);
        var party = UserDataManager.Instance.OwnedCharacterList;
        // Summed over the party, so it doesn't matter which member gains.
        int before = party.Sum(static m => m.CurrentExp);
        Skirmish.Of(PlayedBattle.Enemies[0]).CurrentHP = 50; // he has had enough
        // Words on the field are the sign that the duel is over and its story has gone on, so they
        // are waited for in place of a battle state.
        battle.Until(() => PlayedField.Words.Length > 0, 20);
        battle.LeaveResult();
        const int beaten = 77;
        Assert.Equal(1, DataStorage.Instance.Get("ScenarioFlag1", beaten));
        Assert.True(party.Sum(static m => m.CurrentExp) > before);
    }
}
