using Engine.Tests;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Tests;
using Vorn.UI;

namespace Game.Tests.Battle;

/// <summary>What a frame of a fight costs while somebody chooses and everybody suffers from something.</summary>
[Trait("Speed", "Slow")]
public sealed class FrameCostTests
{
    const float goal = 4; // ms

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
        Assert.InRange(ProcessorTime.MillisecondsOf(() => fight.Pass(5)) / 300, 0, goal);
    }
}
