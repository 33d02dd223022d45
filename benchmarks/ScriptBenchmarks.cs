/*
 * Sets up a scene in which the script machine has long-lasting work, then measures its step alone.
 * Begin writes a script for 32 figures, starts a field with an event that runs it, and supplies
 * the monsters and accessors the machine asks for. Walking onto the event starts the scene, and 60
 * frames let it settle. Machine then calls the Integrator directly, without the rest of the game.
 */
using BenchmarkDotNet.Attributes;
using Vorn.Battle;
using Vorn.Data;
using Vorn.Interpreter;
using Vorn.Tests;

namespace Benchmarks;

/// <summary>
/// A scene in which every core of the machine is at work: the script, all figures, and the minds of nine monsters. Goal: at most 0.1 ms a
/// frame for the machine alone, no byte allocated.
/// </summary>
[MemoryDiagnoser]
public class ScriptBenchmarks
{
    const int tracks = 32,
        monsters = 9;

    /// <summary>Monsters that wait for their turn.</summary>
    sealed class Minds : IBattleAIAccessor
    {
        /// <summary>
        /// Every monster gets the same script, whatever its id.
        /// </summary>
        public string? GetEnemyAIScript(int uniqueId) =>
            ScriptText.Script("Nop; SyncAI; ExecMsg 1 0 2.0; StartTable 1; Act 1; EndTable; JumpBattleAI 0");

        public IActSelectEnemy? GetActSelectEnemy(int uniqueId) => null;
    }

    PlayedField? field;

    [GlobalSetup]
    public void Begin()
    {
        string parts = string.Concat(Enumerable.Range(0, tracks).Select(i => $"SetPuppet {i} {i + 3} {tracks + 4}; "));
        // The very long wait keeps the scene from ending while it is measured. Play is set before
        // the field is created.
        PlayedField.Play = ScriptText.Script(
            parts + "ExecPuppet 1; ExecBattleAI; Wait 99999.0; Exit; PlayAnim Default 0 1 1.0 99999.0; Exit"
        );
        // The player starts at the @ in the corner, with the event one cell to the right and the
        // 32 figures in the row below, from column 2 to 33.
        field = new(
            "@................................./..................................",
            ["1,0 Event action_id=1 script_id=901", .. Enumerable.Range(0, tracks).Select(i => $"{i + 2},1 NPC direction=4")],
            () => Game.Tests.Data.Tables.Fill<Vorn.Data.Master.Script>("ID=901 script_name=scene")
        );
        // Must come before the walk, since the script started there runs ExecBattleAI, which needs
        // the monsters and accessors.
        Gather(Integrator.Instance!);
        field.Walk(1, 0);
        field.Host.Step(60);
        // If a core had stopped, the benchmark would time an idle machine and look too good, so it
        // refuses to start.
        if (!Integrator.Instance!.IsPuppetCoreAlive() || !Enumerable.Range(1, monsters).All(Integrator.Instance.IsBattleAICoreAlive))
            throw new InvalidOperationException("Somebody sleeps");
    }

    [GlobalCleanup]
    public void End() => field?.Dispose();

    static void Gather(Integrator machine)
    {
        var info = BattlePlugManager.Instance.BattleStatusControl.BattleStatusControlInfo;
        // Ids run from 1 to 9, the same ones Begin checks for living cores.
        for (int i = 1; i <= monsters; i++)
        {
            var unit = new BattleEnemyData
            {
                MonsterMaster = new() { Id = i, Hp = 10 },
                UniqueId = i,
            };
            unit.BattleUnitDataInfo.Parameter = new EnemyCharacterParameter(unit.MonsterMaster);
            (unit.BattleUnitDataInfo.ActSelectController = new ActSelectEnemyController()).Init(unit, info);
            info.BattleEnemyDatasList.Add(unit);
        }
        (machine.battleAccessor, machine.battleAIAccessor) = (new EventCommand(), new Minds());
    }

    [Benchmark]
    public void Machine() => Integrator.Instance!.Step();
}
