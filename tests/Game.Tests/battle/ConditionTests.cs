using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using static Game.Tests.Battle.Skirmish;
namespace Game.Tests.Battle;

/// <summary>How conditions come, last and go, with the game's own rows where nothing else is said.</summary>
public sealed class ConditionTests : IDisposable
{
    const float speed = 10;

    readonly Host host = new(new() { Hidden = true, Size = (32, 32) });
    readonly Skirmish skirmish = new();
    static BattlePlugManager Battle => BattlePlugManager.Instance;
    static BattleConditionController Conditions => Battle.BattleConditionController!;

    public ConditionTests() => Battle.ATBSpeed = speed;
    public void Dispose()
    {
        Battle.ATBSpeed = 1;
        Battle.BattleFlagTypes = [];
        skirmish.Dispose();
        host.Dispose();
    }

    void Give(BattleUnitData unit, params ConditionType[] types)
    {
        foreach (var type in types) Of(unit).CurrentConditionList.Add(ConditionUtility.First(type)!);
        Conditions.CheckAddCondition();
    }
    /// <summary>Lets time pass, as a battle does while nobody acts.</summary>
    void Pass(float seconds)
    {
        for (float left = seconds; left > 0; left -= Clock.Delta * speed)
        {
            host.Step();
            Conditions.Update();
            Conditions.CheckAddCondition();
            Conditions.ActEndUpdate();
        }
    }
    static ConditionType[] Held(BattleUnitData unit) => [.. unit.BattleUnitDataInfo.BattleConditionFunction.Select(f => f.ConditionType)];

    /// <summary>Seconds until a condition with this rule is over, when a level 40 brought it to a level 16.</summary>
    [Theory]
    [InlineData(ConditionUntilType.Time, 10, null, 10)]
    [InlineData(ConditionUntilType.Time, 10, ConditionType.Heist, 5)]      // the bearer's own clock is that of the test: only the rule counts here
    [InlineData(ConditionUntilType.Time, 1, ConditionType.Heist, 1)]
    [InlineData(ConditionUntilType.Time, 10, ConditionType.Slow, 20)]
    [InlineData(ConditionUntilType.Time, 10, ConditionType.Stop, 60)]      // never while time stands still
    [InlineData(ConditionUntilType.HitTime, 10, null, 10)]
    [InlineData(ConditionUntilType.Continuation, 10, null, 60)]
    [InlineData(ConditionUntilType.StopQelt, 60, null, 2.2)]
    [InlineData(ConditionUntilType.StopQelt, 60, ConditionType.DragonKiss, 1)]
    [InlineData(ConditionUntilType.StopQeltOnlyTargetLevel, 60, null, 11.6667)]
    [InlineData(ConditionUntilType.StopQeltNotCheckAnzen, 60, null, 4.4)]
    [InlineData(ConditionUntilType.StopQeltUnder1, 60, null, 1.6667)]
    [InlineData(ConditionUntilType.Slip, 60, null, 2)]
    [InlineData(ConditionUntilType.Silence, 60, null, 4.4)]
    [InlineData(ConditionUntilType.Silence, -90, null, 0)]
    public void Time_ends_conditions(ConditionUntilType rule, int value, ConditionType? also, double seconds)
    {
        var unit = skirmish.Enemies[0];
        Of(skirmish.Enemies[1]).BaseLevel = 40;
        unit.BattleUnitDataInfo.LastTargetedUnitData = skirmish.Enemies[1];
        var row = new Condition { Id = 9000, ConditionType = (int)ConditionType.Brave, UntilType = (int)rule, UntilValue = value };
        Of(unit).CurrentConditionList.AddRange(also is { } type ? [row, new() { Id = 9001, ConditionType = (int)type }] : [row]);
        var function = new NonConditionFunction();
        function.Init(unit, row);
        double passed = 0;
        do
        {
            host.Step();
            function.UpdateCondition();
            passed += Clock.Delta * speed;
        }
        while (passed < 60 && Of(unit).CurrentConditionList.Contains(row));
        Assert.InRange(passed, seconds - 0.001, seconds + 0.34);
    }

    [Fact]
    public void Whoever_has_no_strength_left_falls_and_gets_up_with_a_last_spark()
    {
        var enemy = skirmish.Enemies[0];
        Of(enemy).CurrentHP = 0;
        Conditions.CheckAddCondition();
        Assert.Equal([ConditionType.UnableFight], Held(enemy));
        Assert.False(enemy.IsActable());
        Conditions.InterruptRemoveCondition(enemy, ConditionType.UnableFight);
        Assert.True(enemy.IsActable());
        Assert.Equal(1, Of(enemy).CurrentHP);
    }

    [Theory]
    [InlineData(null, null, true)]
    [InlineData(ConditionType.Zombie, null, false)]
    [InlineData(ConditionType.Withdraw, null, false)]
    [InlineData(null, BattleFlagType.LoseEvent, true)]
    [InlineData(null, BattleFlagType.NotUnableFight, false)]
    public void Some_things_keep_members_up(ConditionType? type, BattleFlagType? flag, bool falls)
    {
        if (type is { } condition) Give(skirmish.Hero, condition);
        if (flag is { } rule) Battle.BattleFlagTypes = [rule];
        Of(skirmish.Hero).CurrentHP = 0;
        Conditions.CheckAddCondition();
        Assert.Equal(falls, skirmish.Hero.HasCondition(ConditionType.UnableFight));
    }

    [Fact]
    public void What_conditions_do_follows_their_rows()
    {
        var hero = skirmish.Hero;
        int power = Of(hero).ConfirmedPower();
        Give(hero, ConditionType.Brave, ConditionType.Blink, ConditionType.Blink);
        Assert.Equal([ConditionType.Brave, ConditionType.Blink, ConditionType.Blink], Held(hero));
        Assert.True(Of(hero).ConfirmedPower() > power);

        var images = hero.BattleUnitDataInfo.BattleConditionFunction.Where(f => f.ConditionType == ConditionType.Blink).ToArray();
        Of(hero).CurrentConditionList.RemoveAt(1);
        Conditions.CheckAddCondition();
        Assert.Same(images[1], hero.BattleUnitDataInfo.BattleConditionFunction[^1]); // the older images went

        Give(hero, ConditionType.Brave); // nobody is strong twice
        Assert.Single(Held(hero), ConditionType.Brave);
        Give(hero, ConditionType.UnableFight);
        Assert.Equal([ConditionType.UnableFight], Held(hero));
        Assert.Equal(power, Of(hero).ConfirmedPower());
    }

    [Fact]
    public void Only_lasting_conditions_leave_the_battle_with_the_party()
    {
        Give(skirmish.Hero, ConditionType.Poison, ConditionType.Regeneration, ConditionType.Defend);
        Conditions.BattleEndRecoveryCondition();
        Assert.Equal([ConditionType.Poison], skirmish.Hero.BattleUnitDataInfo.GetConditionType());
        Assert.Equal([ConditionType.Poison], Held(skirmish.Hero));
    }

    [Fact]
    public void A_golem_takes_blows_until_it_breaks()
    {
        var field = Battle.BattleFieldConditionController!;
        field.Add(FieldConditionType.Golem, new() { DataA = 1500 });
        field.CalcUpdate(600);
        Assert.True(field.IsOffEffect());
        field.ViewCalcResult();
        field.DataClear();
        Assert.False(field.IsOffEffect());
        field.CalcUpdate(900);
        Assert.Contains(FieldConditionType.Golem, field.currentfieldConditionList);
        field.ViewCalcResult();
        Assert.Empty(field.currentfieldConditionList);
    }
}
