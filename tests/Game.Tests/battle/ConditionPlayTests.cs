/*
 * Lets real battles run while a member is out of control or has Quick, and watches which act is on
 * stage in BattleActExection.inStagingBattleActData. Give only adds the row; the condition starts
 * to work as the battle runs on, so the tests wait for its effect. RingTwoBells prepares the Quick
 * tests and returns the member the menu was asking.
 */
using Engine;
using Vorn.Battle;
using Vorn.Defaine;
using Vorn.Systems;
using Vorn.UI;

namespace Game.Tests.Battle;

/// <summary>How real fights go when somebody is not himself.</summary>
[Trait("Speed", "Slow")]
public sealed class ConditionPlayTests
{
    static void Give(BattleUnitData unit, ConditionType type) =>
        unit.BattleUnitDataInfo.Parameter!.CurrentConditionList.Add(ConditionUtility.First(type)!);

    /// <summary>Nobody presses a key.</summary>
    [Theory]
    [InlineData(ConditionType.Bersak)]
    [InlineData(ConditionType.Confusion)]
    [InlineData(ConditionType.Zombie)]
    public void Whoever_is_not_himself_strikes_by_himself(ConditionType type)
    {
        using var battle = new PlayedBattle(1, [1, 2]);
        var (mad, units) = (PlayedBattle.Players[0], PlayedBattle.Parts.GetUnits());
        // The enemies can't act and have HP to spare, so the fight stays open until the member
        // strikes.
        foreach (var unit in units)
            if (unit is BattleEnemyData)
            {
                unit.SetActNotPossible(true);
                unit.BattleUnitDataInfo.Parameter!.BaseMaxHp = 500;
                unit.BattleUnitDataInfo.Parameter.CurrentHP = 500;
            }
        Give(mad, type);
        battle.Until(() => PlayedBattle.Parts.BattleActExection.inStagingBattleActData?.AttackUnitData == mad, 20);
        // Only for Bersak is the side of the target certain enough to check; the other two need
        // only act.
        if (type == ConditionType.Bersak)
            Assert.IsType<BattleEnemyData>(PlayedBattle.Parts.BattleActExection.inStagingBattleActData!.TargetUnitDatas[0]);
    }

    /// <summary>Whoever is asked has rung them.</summary>
    static BattleUnitData RingTwoBells(PlayedBattle battle)
    {
        foreach (var enemy in PlayedBattle.Enemies)
        {
            enemy.BattleUnitDataInfo.Parameter!.BaseMaxHp = 500;
            enemy.BattleUnitDataInfo.Parameter.CurrentHP = 500;
        }
        // A selected target means that the menu is open for somebody. That member gets Quick, and
        // the wait below ends when its function is at work.
        battle.Until(() => BattleUIManager.GetSelectedTarget() != null, 10);
        var quick = BattleUIManager.GetSelectedTarget()!;
        Give(quick, ConditionType.Quick);
        battle.Until(() => quick.BattleUnitDataInfo.BattleConditionFunction.Exists(f => f.ConditionType == ConditionType.Quick), 10);
        return quick;
    }

    [Fact]
    public void Two_bells_give_two_acts_while_all_others_wait()
    {
        using var battle = new PlayedBattle(1, [1, 2]);
        var quick = RingTwoBells(battle);
        int acts = 0;
        BattleActData? last = null;
        // At most 1200 frames. The key is tapped on each 20th, which confirms whatever the menu
        // asks.
        for (int i = 0; i < 60 * 20 && quick.HasCondition(ConditionType.Quick); i++)
        {
            if (i % 20 == 0)
                battle.Host.Tap(Key.Z);
            else
                battle.Host.Step();
            var now = PlayedBattle.Parts.BattleActExection.inStagingBattleActData;
            // An act stays on stage for many frames and is counted when it first appears. Since
            // last keeps its value while the stage is empty, a gap does not count the same act
            // twice.
            if (now is { isQuick: true } && now != last && now.AttackUnitData == quick)
                acts++;
            if (now != null)
                last = now;
        }
        Assert.Equal((2, false), (acts, quick.HasCondition(ConditionType.Quick)));
        Assert.Empty(PlayedBattle.Parts.BattleFieldConditionController.currentfieldConditionList);
    }

    /// <summary>His own craft may have come back to him.</summary>
    [Theory]
    [InlineData(ConditionType.Bersak), InlineData(ConditionType.Sleep)]
    public void Time_goes_on_when_whoever_has_rung_two_bells_is_not_himself(ConditionType type)
    {
        using var battle = new PlayedBattle(1, [1, 2]);
        var quick = RingTwoBells(battle);
        Give(quick, type);
        // An enemy's act proves that the others' time runs again, without a key being pressed.
        battle.Until(() => PlayedBattle.Parts.BattleActExection.inStagingBattleActData?.AttackUnitData is BattleEnemyData, 30);
    }
}
