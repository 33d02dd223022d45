using Engine.Tests;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Tests;
using Vorn.UI;

namespace Game.Tests.Battle;

/// <summary>What a frame of a fight costs while somebody chooses and everybody suffers from something.</summary>
[Trait("Speed", "Slow")]
public sealed class FrameCostTests
{
    /// <summary>Three times the goal, since machines differ; the benchmark of fights measures the goal itself.</summary>
    const float limit = 12; // ms of the processor

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Between_acts_frames_are_cheap_and_allocate_nothing(bool isTouch)
    {
        using var fight = new PlayedBattle(Rows.MonsterParty.hares_and_rain, members: [1, 2, 3, 4], isTouch: isTouch);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        foreach (var member in PlayedBattle.Players)
        foreach (var ill in (ConditionType[])[ConditionType.Blind, ConditionType.Silence, ConditionType.Slow])
            BattleUtility.AddCondition(member, ill);
        fight.Until(static () => BattleUIManager.GetSelectedTarget() != null, 20);
        fight.Pass(5);
        Assert.Equal(0, Allocation.Of(() => fight.Pass(2)));
        Assert.InRange(ProcessorTime.MillisecondsOf(() => fight.Pass(5)) / 300, 0, limit);
    }

    /// <summary>Each effect is shown for the first time: none of them holds the fight up.</summary>
    [Fact]
    public void While_acts_run_frames_stay_cheap()
    {
        using var fight = new PlayedBattle(Rows.MonsterParty.hares_and_rain, members: [1, 2, 3, 4]);
        PlayedBattle.Parts.EventCommand.SetNoActEnemy(true);
        PlayedBattle.Parts.EventCommand.SetNoActPlayer(true);
        int frames = 0;
        double all = 0;
        foreach (
            var ability in MasterManager
                .GetList<Ability>()
                .Where(a => a.BattleEffectAssetId != 0 && a.SystemId == (int)AbilitySystemType.Intercept)
                .DistinctBy(a => a.BattleEffectAssetId)
        )
        {
            foreach (var unit in PlayedBattle.Parts.GetUnits())
                Skirmish.Of(unit).CurrentConditionList.Clear();
            new BattlePlayController().ActDecisionDelegate(
                new(PlayedBattle.Players[0], PlayedBattle.Enemies, null, [ability], BattleActData.ActType.Normal)
            );
            const int framesPerAct = 150;
            all += ProcessorTime.MillisecondsOf(() => fight.Host.Step(framesPerAct));
            frames += framesPerAct;
        }
        Assert.InRange(all / frames, 0, limit);
    }
}
