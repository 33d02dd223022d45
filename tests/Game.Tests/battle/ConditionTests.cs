/*
 * Checks the rules by which conditions start, last and end on units from a Sickbed.
 * CurrentConditionList holds the rows and BattleConditionFunction the objects that carry them out;
 * CheckAddCondition brings the second in line with the first. The tests of ending rules build one
 * function themselves and drive it by time or blows until it removes its row. The others change
 * rows, HP or battle flags and look at what the unit holds afterwards. The last one does the same
 * for a condition of the whole field.
 */
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Master;
using static Game.Tests.Battle.Sickbed;
using static Game.Tests.Battle.Skirmish;

namespace Game.Tests.Battle;

/// <summary>How conditions come, last and go, with the game's own rows where nothing else is said.</summary>
[Trait("Speed", "Slow")]
public sealed class ConditionTests : IDisposable
{
    readonly Sickbed bed = new();
    BattlePlayerData Hero => bed.Hero;
    static BattlePlugManager Battle => BattlePlugManager.Instance;

    public void Dispose() => bed.Dispose();

    /// <summary>Seconds until a condition with this rule is over, when a level 40 brought it to a level 16.</summary>
    [Theory]
    [InlineData(ConditionUntilType.Time, 10, null, 10)]
    [InlineData(ConditionUntilType.Time, 10, ConditionType.Heist, 2.5)] // half as long, and time runs twice as fast
    [InlineData(ConditionUntilType.Time, 1, ConditionType.Heist, 0.5)]
    [InlineData(ConditionUntilType.Time, 10, ConditionType.Slow, 40)]
    [InlineData(ConditionUntilType.Time, 10, ConditionType.Stop, 60)] // never while time stands still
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
        var unit = bed.Enemy;
        var other = bed.Skirmish.Enemies[1];
        // Some rules reckon with the level of whoever brought the condition, so the other enemy is
        // made level 40 and entered as the last one to target the unit.
        Of(other).BaseLevel = 40;
        unit.BattleUnitDataInfo.LastTargetedUnitData = other;
        var row = new Condition
        {
            Id = 9000,
            ConditionType = (int)ConditionType.Brave,
            UntilType = (int)rule,
            UntilValue = value,
        };
        Of(unit).CurrentConditionList.AddRange(also is { } type ? [row, new() { Id = 9001, ConditionType = (int)type }] : [row]);
        // This function is not in the unit's own list, so nobody else updates it for the test; the
        // predicate below has to call UpdateCondition itself.
        var function = new NonConditionFunction();
        function.Init(unit, row);
        double passed = bed.Pass(60, () =>
        {
            function.UpdateCondition();
            return !Of(unit).CurrentConditionList.Contains(row);
        });
        // An expected 60 means that the row outlasted the whole run. Elsewhere 0.34 is allowed to
        // both sides, without going below 0: for 2.5 the range is 2.16 to 2.84.
        Assert.InRange(passed, Math.Max(0, seconds - 0.34), seconds + 0.34);
    }

    /// <summary>Blows of an act in several parts count when the last one has fallen.</summary>
    [Theory]
    [InlineData(ConditionUntilType.HitCountForPhysical, 2, "pp", true)]
    [InlineData(ConditionUntilType.HitCountForPhysical, 2, "p", false)]
    [InlineData(ConditionUntilType.HitCountForPhysical, 2, "mm", false)]
    [InlineData(ConditionUntilType.HitCountForMagic, 2, "mm", true)]
    [InlineData(ConditionUntilType.HitTime, 9, "p", true)]
    [InlineData(ConditionUntilType.HitTime, 9, "ccc", false)]
    [InlineData(ConditionUntilType.HitTime, 9, "cccp", true)]
    [InlineData(ConditionUntilType.ElementHitTime, 9, "p", false)]
    [InlineData(ConditionUntilType.ElementHitTime, 9, "f", true)]
    [InlineData(ConditionUntilType.HitAndProbability, 100, "p", true)]
    [InlineData(ConditionUntilType.HitAndProbability, 0, "pppp", false)]
    public void Blows_and_spells_end_conditions(ConditionUntilType rule, int value, string hits, bool ends)
    {
        // Brave is merely the carrier; what is tested lies in UntilType and UntilValue.
        var row = new Condition
        {
            Id = 9000,
            ConditionType = (int)ConditionType.Brave,
            UntilType = (int)rule,
            UntilValue = value,
        };
        Of(Hero).CurrentConditionList.Add(row);
        var function = new NonConditionFunction();
        function.Init(Hero, row);
        // Each letter is one blow: m is magic, f carries flame, p is a whole or last physical
        // part, and c is a part with more to follow. So "ccc" leaves HitTime standing and "cccp"
        // ends it with the p.
        foreach (char hit in hits)
            if (hit == 'm')
                function.CountUpNumberOfExecutionsMagic(1);
            else if (hit == 'f')
                function.RecordReceiveOfExecutionsAttiribute((int)AttributeType.Flame, false, false);
            else
                function.CountUpNumberOfExecutions(1, hit == 'c');
        // The function takes its row out by itself, so no CheckAddCondition is needed before
        // looking.
        Assert.Equal(!ends, Of(Hero).CurrentConditionList.Contains(row));
    }

    [Fact]
    public void Whoever_has_no_strength_left_falls_and_gets_up_with_a_last_spark()
    {
        // Nobody gives UnableFight here; the check adds it because it finds HP at 0.
        Of(bed.Enemy).CurrentHP = 0;
        Conditions.CheckAddCondition();
        Assert.Equal([ConditionType.UnableFight], Held(bed.Enemy));
        Assert.False(bed.Enemy.IsActable());
        Conditions.InterruptRemoveCondition(bed.Enemy, ConditionType.UnableFight);
        Assert.True(bed.Enemy.IsActable());
        // The 1 is needed: with HP still at 0 the next check would make the unit fall again.
        Assert.Equal(1, Of(bed.Enemy).CurrentHP);
    }

    [Theory]
    [InlineData(null, null, true)]
    [InlineData(ConditionType.Zombie, null, false)]
    [InlineData(ConditionType.NonDead, null, false)]
    [InlineData(ConditionType.Withdraw, null, false)]
    [InlineData(null, BattleFlagType.LoseEvent, true)]
    [InlineData(null, BattleFlagType.NotUnableFight, false)]
    public void Some_things_keep_members_up(ConditionType? type, BattleFlagType? flag, bool falls)
    {
        if (type is { } condition)
            bed.Give(Hero, condition);
        // Replaces the whole set of flags by this one. LoseEvent is there to show that not just
        // any flag keeps a member up.
        if (flag is { } rule)
            Battle.BattleFlagTypes = [rule];
        Of(Hero).CurrentHP = 0;
        Conditions.CheckAddCondition();
        Assert.Equal(falls, Hero.HasCondition(ConditionType.UnableFight));
    }

    [Fact]
    public void What_conditions_do_follows_their_rows()
    {
        int power = Of(Hero).ConfirmedPower();
        bed.Give(Hero, ConditionType.Brave, ConditionType.Blink, ConditionType.Blink);
        Assert.Equal([ConditionType.Brave, ConditionType.Blink, ConditionType.Blink], Held(Hero));
        Assert.True(Of(Hero).ConfirmedPower() > power);

        // Kept in order of arrival, to tell by identity which of two equal conditions survives.
        var images = Hero.BattleUnitDataInfo.BattleConditionFunction.Where(f => f.ConditionType == ConditionType.Blink).ToArray();
        // Index 1 is the first Blink, after Brave at 0. Both Blinks come from the same kind of
        // row, so only the function that remains shows whether the older or the newer one was
        // dropped.
        Of(Hero).CurrentConditionList.RemoveAt(1);
        Conditions.CheckAddCondition();
        Assert.Same(images[1], Hero.BattleUnitDataInfo.BattleConditionFunction[^1]); // the older images went

        bed.Give(Hero, ConditionType.Brave); // nobody is strong twice
        // Counts only Brave; the remaining Blink is still held beside it.
        Assert.Single(Held(Hero), ConditionType.Brave);
        // Falling sweeps away the others, and with Brave its gain in power goes too, down to the
        // value from the start.
        bed.Give(Hero, ConditionType.UnableFight);
        Assert.Equal([ConditionType.UnableFight], Held(Hero));
        Assert.Equal(power, Of(Hero).ConfirmedPower());
    }

    [Fact]
    public void Only_lasting_conditions_leave_the_battle_with_the_party()
    {
        bed.Give(Hero, ConditionType.Poison, ConditionType.Regeneration, ConditionType.Defend);
        // Of the three, Poison alone outlives the battle. Both the unit's own answer and the
        // helper's are compared, so that neither keeps what the other has dropped.
        Conditions.BattleEndRecoveryCondition();
        Assert.Equal([ConditionType.Poison], Hero.BattleUnitDataInfo.GetConditionType());
        Assert.Equal([ConditionType.Poison], Held(Hero));
    }

    [Fact]
    public void A_golem_takes_blows_until_it_breaks()
    {
        var field = Battle.BattleFieldConditionController;
        // DataA is what the golem can take: 1500 - 600 leaves 900, which the second blow uses up
        // exactly.
        field.Add(FieldConditionType.Golem, new() { DataA = 1500 });
        field.CalcUpdate(600, Of(Hero));
        Assert.True(field.IsOffEffect());
        field.ViewCalcResult();
        // Clears what belongs to one act, so IsOffEffect is false again while the golem with its
        // remaining strength stays.
        field.DataClear();
        Assert.False(field.IsOffEffect());
        field.CalcUpdate(900, Of(Hero));
        // Still listed although nothing is left of it: it goes only when ViewCalcResult shows the
        // result, so the order of these calls matters.
        Assert.Contains(FieldConditionType.Golem, field.currentfieldConditionList);
        field.ViewCalcResult();
        Assert.Empty(field.currentfieldConditionList);
    }
}
