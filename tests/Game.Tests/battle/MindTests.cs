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
        readonly string? script;
        readonly Skirmish skirmish;
        partial Integrator machine { get; set; }
        public readonly List<BattleActData> Acts = [];
        public readonly List<string> Faults = [];

        public Minds(string? script, params int[] monsters)
        {
            this.script = script;
            skirmish = new(monsters);
            machine = new Node("machine").Add<Integrator>();
            var info = BattlePlugManager.Instance.BattleStatusControl!.BattleStatusControlInfo;
            info.SetActDecisionDelegate(Acts.Add);
            var commands = BattlePlugManager.Instance.EventCommand = new();
            (machine.battleAccessor, machine.battleAIAccessor) = (commands, this);
            foreach (var unit in skirmish.Enemies) (unit.BattleUnitDataInfo.ActSelectController = new ActSelectEnemyController()).Init(unit, info);
            Assert.True(machine.Execute(Script("ExecBattleAI; Wait 99999.0; Exit"), this, false));
            Frame();
        }

        public void Dispose()
        {
            machine.Node.DestroyNow();
            BattlePlugManager.Instance.EventCommand = null;
            skirmish.Dispose();
        }

        public BattleEnemyData[] All => skirmish.Enemies;
        public BattleEnemyData One => All[0];
        public BattlePlayerData Hero => skirmish.Hero;
        public ActSelectEnemyController Mind(BattleEnemyData unit) => (ActSelectEnemyController)unit.BattleUnitDataInfo.ActSelectController!;
        public void Frame() => machine.Step();

        /// <summary>What the monster decides in its turn.</summary>
        public BattleActData[] Turn(BattleEnemyData? unit = null)
        {
            Acts.Clear();
            Mind(unit ?? One).ActSelectNormal();
            Frame();
            return [.. Acts];
        }
        public BattleActData[] Hit(int ability, HitType type = HitType.Hit)
        {
            Acts.Clear();
            Mind(One).ActSelectReceivedDamage([One], Hero, type, MasterManager.GetData<Ability>(ability), null);
            Frame();
            return [.. Acts];
        }

        string? IBattleAIAccessor.GetEnemyAIScript(int uniqueId) => uniqueId > All.Length ? null : script != null ? Script(script) : ScriptOf(All[uniqueId - 1].MonsterMaster!);
        IActSelectEnemy? IBattleAIAccessor.GetActSelectEnemy(int uniqueId) => null;
        static string ScriptOf(Monster monster) =>
            File.ReadAllText(Path.Combine(Assets.Folder, "battle", "monster_ai", (MasterManager.GetData<MonsterAiScript>(monster.ScriptId)?.ScriptName ?? "sc_ai_template") + ".json"));

        void ICallbacks.End(EndCondition end, long frames, long clocks) => Faults.Add($"{end}");
        void ICallbacks.Error(ErrorFactorBase e) => Faults.Add(e.logMessage);
        void ICallbacks.Warning(WarningFactorBase e) => Faults.Add(e.logMessage);
    }

    [Fact]
    public void Every_monster_knows_what_to_do_whatever_happens()
    {
        int[] all;
        using (new Duel()) all = [.. MasterManager.GetList<Monster>().Select(m => m.Id)];
        foreach (int id in all)
        {
            using var minds = new Minds(null, id, id, 1);
            var monster = minds.One.MonsterMaster!;
            for (int turn = 0; turn < 60; turn++)
            {
                var unit = minds.All[turn % 2];
                var me = Skirmish.Of(unit);
                me.CurrentHP = Math.Max(1, monster.Hp - monster.Hp * turn / 60);
                if (turn == 50) Skirmish.Of(minds.All[2]).CurrentConditionList.Add(ConditionUtility.First(Vorn.Defaine.ConditionType.UnableFight)!);
                var acts = minds.Turn(unit);
                Assert.True(acts.Length > 0, $"{monster.MesIdName} is at a loss in turn {turn}. {string.Join(", ", minds.Faults)}");
                Assert.All(acts, a => Assert.True(a.AttackUnitData == unit && a.Ability != null && a.TargetUnitDatas.Length > 0));
                minds.Hit(1 + turn % 40);
            }
            Assert.Empty(minds.Faults);
        }
    }
}
