/*
 * Checks how a newly added condition and those already on a unit remove or keep each other. The
 * constructor fills the tables with eleven conditions, one for each kind of behaviour, and with
 * the groups that say what they erase. The theory puts conditions on an enemy, adds one, lets
 * ConditionUtility.Conflict settle the list and compares the ids that are left, in order.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Systems;

namespace Game.Tests.Data;

public sealed class ConditionTests
{
    // 1 plain, 2 stacks, 3 and 4 negate each other, 5 negates itself, 6 erases all, 7 erases all but 1, 8 cancels 1, 9 wards off 1, 10
    // stacks and cancels itself, 11 erases all without exception
    public ConditionTests()
    {
        Tables.Fill<Condition>(
            "id=1",
            "id=2 overlapped_type=1",
            "id=3 erase_condition_group_id=3",
            "id=4",
            "id=5 erase_condition_group_id=5",
            "id=6 erase_condition_group_id=6",
            "id=7 erase_condition_group_id=7",
            "id=8 erase_condition_group_id=8",
            "id=9 erase_condition_group_id=9",
            "id=10 overlapped_type=1 erase_condition_group_id=10",
            "id=11 erase_condition_group_id=11"
        );
        // A condition points to these rows by group_id: condition 3 names group 3, whose row
        // erases condition 4, so adding 3 to "1 4 2" removes the 4. The type_id decides how
        // erase_condition is read: as what goes, what stays or what is kept off.
        Tables.Fill<EraseConditionGroup>(
            "id=1 group_id=3 type_id=4 erase_condition=4",
            "id=2 group_id=5 type_id=4 erase_condition=5",
            "id=3 group_id=6 type_id=1",
            "id=4 group_id=7 type_id=5 erase_condition=1",
            "id=5 group_id=8 type_id=3 erase_condition=1",
            "id=6 group_id=9 type_id=6 erase_condition=1",
            "id=7 group_id=10 type_id=3 erase_condition=10",
            "id=8 group_id=11 type_id=5"
        );
    }

    /// <summary>
    /// A plain condition added twice stays once, at the end, whereas a stacking one is kept again.
    /// What cancels itself takes the newcomer along: "1 10" and another 10 leave "1".
    /// </summary>
    [Theory]
    [InlineData("1", 2, "1 2")]
    [InlineData("1 2", 1, "2 1")]
    [InlineData("1 2 2", 2, "1 2 2 2")]
    [InlineData("1 4 2", 3, "1 2")]
    [InlineData("1 5", 5, "1")]
    [InlineData("1 2 2 4", 6, "6")]
    [InlineData("1 2 4", 7, "1 7")]
    [InlineData("1 2", 8, "2 8")]
    [InlineData("9 2", 1, "9 2")]
    [InlineData("1", 10, "1 10")]
    [InlineData("1 10", 10, "1")]
    [InlineData("1 2", 11, "11")]
    [InlineData("1", 99, "1")]
    public void A_new_condition_settles_with_the_others(string before, int added, string after)
    {
        var unit = new EnemyCharacterParameter(new());
        unit.CurrentConditionList.AddRange(before.Split(' ').Select(id => MasterManager.GetData<Condition>(int.Parse(id))!));
        // Id 99 has no row, so nothing is added, yet Conflict is still called with it and must
        // leave the list alone.
        if (MasterManager.GetData<Condition>(added) is { } condition)
            unit.CurrentConditionList.Add(condition);
        // Conflict expects the new condition to be in the list already; for "1 2" and 1 it gets "1
        // 2 1" and leaves "2 1".
        ConditionUtility.Conflict(unit, added);
        Assert.Equal(after, string.Join(' ', unit.CurrentConditionList.Select(c => c.Id)));
    }

    [Fact]
    public void Nobody_is_no_defeat_but_the_end()
    {
        // No units are set up here, and the two questions answer differently for that case.
        Assert.False(ConditionUtility.IsGameOverByUnits());
        Assert.True(ConditionUtility.IsBattleEndByUnits());
    }
}
