/*
 * Checks how group tables are turned into lists and dictionaries of attributes, conditions and
 * parameter changes. Each test fills just the tables that it asks about, then calls
 * GroupMasterUtility or ResistanceUtility and compares the order as well as the values, since
 * callers see both.
 */
using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Systems;

namespace Game.Tests.Data;

public sealed class GroupTests
{
    /// <summary>
    /// The numbers are no ranking: absorb (4) wins over weak (1) and invalid (3), but normal (0)
    /// wins over absorb and weak.
    /// </summary>
    const int absorb = 4,
        half = 2,
        weak = 1,
        normal = 0,
        invalid = 3;

    [Theory]
    [InlineData(weak, absorb, absorb)]
    [InlineData(half, half, half)]
    [InlineData(absorb, invalid, absorb)]
    [InlineData(absorb, normal, normal)]
    [InlineData(normal, weak, normal)]
    public void The_stronger_resistance_counts(int first, int second, int result)
    {
        var map = new OrderedMap<int, int> { [1] = first };
        // Kind 1 is in both and is settled between them; kind 2 is only in the second and is
        // appended as it is.
        ResistanceUtility.InsertResistanceAttribute(map, new Dictionary<int, int> { [1] = second, [2] = half });
        Assert.Equal([result, half], map.Values);
    }

    [Fact]
    public void Groups_answer_in_table_order_and_keep_the_first_resistance()
    {
        Tables.Fill<AttributeGroup>(
            "id=1 group_id=5 attribute_id=3 type_id=5",
            "id=2 group_id=5 attribute_id=1 type_id=1",
            "id=3 group_id=5 attribute_id=1 type_id=4",
            "id=4 group_id=5 attribute_id=2"
        );
        Tables.Fill<ConditionGroup>("id=1 group_id=9 condition_id=7", "id=2 group_id=9 condition_id=3", "id=3 group_id=9 condition_id=99");
        Tables.Fill<Condition>("id=3", "id=7");
        // Attribute 1 is left out here, as its rows have types 1 and 4. For its resistance the
        // first of the two, weak, is kept and the later absorb ignored.
        Assert.Equal([3, 2], GroupMasterUtility.GetActiveAttributeList(5));
        Assert.Equal(weak, GroupMasterUtility.GetResistanceAttributeDic(5)[1]);
        // The ids come in the order of the group, even 99, which has no condition. The masters
        // come in the order of the condition table and without 99.
        Assert.Equal([7, 3, 99], GroupMasterUtility.GetConditions(9));
        Assert.Equal([3, 7], GroupMasterUtility.GetConditionMasters(9).Select(c => c.Id));
        Assert.Empty(GroupMasterUtility.GetConditionMasters(8));
    }

    /// <summary>
    /// Half of level 7 is 3.5 and gives -4, half of 8 gives -4 too, and 20% of 999 HP is 199.8 and
    /// gives 199. At level 1 there is no entry at all, which null stands for.
    /// </summary>
    [Theory]
    [InlineData(1, -50, 7, -4)]
    [InlineData(1, -50, 8, -4)]
    [InlineData(1, -50, 1, null)]
    [InlineData(2, 20, 7, 199)]
    public void Percentages_of_a_parameter_group_follow_the_unit(int kind, int percent, int level, int? change)
    {
        Tables.Fill<GameConstantInt>("id=1 key_name=MAX_LV value1=99", "id=2 key_name=MAX_LV_PROG value1=99");
        Tables.Fill<ParameterGroup>($"id=1 group_id=1 parameter_id={kind} vertical_id=3 value={percent}");
        var enemy = new EnemyCharacterParameter(new() { Lv = level, Hp = 999 });
        Assert.Equal(change, GroupMasterUtility.GetParameterDic(1, enemy).TryGetValue(kind, out int value) ? value : null);
    }

    [Fact]
    public void A_parameter_group_that_names_a_kind_twice_has_no_effect()
    {
        // vertical_id 1 adds and 2 subtracts, so value 3 becomes -3. Neither needs a unit, hence
        // the null; a percentage (3) is taken from one. Group 2 names kind 4 twice and yields
        // nothing, not even the first row.
        Tables.Fill<ParameterGroup>(
            "id=1 group_id=1 parameter_id=4 vertical_id=1 value=5",
            "id=2 group_id=1 parameter_id=5 vertical_id=2 value=3",
            "id=3 group_id=2 parameter_id=4",
            "id=4 group_id=2 parameter_id=4"
        );
        Assert.Equal(new Dictionary<int, int> { [4] = 5, [5] = -3 }, GroupMasterUtility.GetParameterDic(1, null));
        Assert.Empty(GroupMasterUtility.GetParameterDic(2, null));
    }
}
