using BenchmarkDotNet.Attributes;
using Game.Tests.Battle;
using Game.Tests.Data;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Tests;
using Vorn.UI;

namespace Benchmarks;

/// <summary>
/// The fullest fight: four members who suffer from much against the largest party of monsters, while somebody chooses. Goals: at most 4 ms a frame, and no byte
/// between acts. The environment variable GALLIUM_NOOP=true leaves out what the card does where a program stands in for it.
/// </summary>
[MemoryDiagnoser]
public class BattleBenchmarks
{
    static readonly ConditionType[] ills = [ConditionType.Poison, ConditionType.Blind, ConditionType.Silence, ConditionType.Slow];
    PlayedBattle? fight;

    [GlobalSetup]
    public void Begin()
    {
        PlayedField.Size = (1280, 720);
        fight = new(1, [1, 2, 3, 4], party => party.ForEach(m => TrainedParty.Raise(m, 40)));
        int largest = MasterManager.GetList<MonsterParty>().MaxBy(p => Monsters(p).Count(id => id != 0))!.Id;
        PlayedBattle.Fell(PlayedBattle.Enemies);
        fight.Until(BattleController.BattleState.WinResult, 10);
        fight.LeaveResult();
        fight.Begin(largest);
        fight.Until(BattleController.BattleState.Play, 10);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        foreach (var member in PlayedBattle.Players)
        foreach (var ill in ills)
            BattleUtility.AddCondition(member, ill);
        fight.Until(() => BattleUIManager.GetSelectedTarget() != null, 20);
        fight.Pass(4);
    }

    static int[] Monsters(MonsterParty p) =>
        [p.Monster1, p.Monster2, p.Monster3, p.Monster4, p.Monster5, p.Monster6, p.Monster7, p.Monster8, p.Monster9];

    [GlobalCleanup]
    public void End() => fight?.Dispose();

    /// <summary>A frame of the logic.</summary>
    [Benchmark]
    public void Frame() => fight!.Host.Step();

    /// <summary>Its picture alone, to the last pixel.</summary>
    [Benchmark]
    public void Draw()
    {
        Engine.Camera.DrawAll();
        fight!.Host.Gl.Finish();
    }

    /// <summary>A frame with its picture, up to the driver.</summary>
    [Benchmark]
    public void Picture()
    {
        fight!.Host.Step();
        Engine.Camera.DrawAll();
    }

    const int framesPerAct = 130;
    int acts;

    /// <summary>Frames with their pictures while somebody acts, each time with another effect.</summary>
    [Benchmark(OperationsPerInvoke = framesPerAct)]
    public void Act()
    {
        Ability[] shown =
        [
            .. MasterManager
                .GetList<Ability>()
                .Where(a =>
                    a is { BattleEffectAssetId: not 0, SystemId: (int)AbilitySystemType.Attack or (int)AbilitySystemType.Intercept }
                )
                .DistinctBy(a => a.BattleEffectAssetId),
        ];
        foreach (var unit in PlayedBattle.Parts.GetUnits())
            if (unit.BattleUnitDataInfo.Parameter is { } body)
                body.CurrentHP = body.ConfirmedMaxHp();
        new BattlePlayController().ActDecisionDelegate(
            new(PlayedBattle.Players[0], PlayedBattle.Enemies, null, [shown[acts++ % shown.Length]], BattleActData.ActType.Normal)
        );
        for (int i = 0; i < framesPerAct; i++)
            Picture();
    }
}
