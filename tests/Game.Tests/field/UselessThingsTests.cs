/*
 * Checks which content ids are barred on foot, on a save point and aboard, given what the map's
 * row allows. The tables are filled first, then the controller works out its lists for map 1, and
 * they are compared as ids joined by spaces.
 */
using Game.Tests.Data;
using Vorn.Data.Master;
using Vorn.Map;

namespace Vorn.Tests;

/// <summary>What can't be used on foot, on a save point and aboard.</summary>
public sealed class UselessThingsTests
{
    /// <summary>
    /// Moving 0 bars 21 and 22, and 2 bars 22 alone, the one without a value2. The save point
    /// leaves out the sleeping ids 11 and 12. Id 14 follows a gap in the key numbers and is in no
    /// expected list.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "11 12 21 22", "21 22")]
    [InlineData(1, 1, "", "")]
    [InlineData(1, 2, "22", "22")]
    public void A_map_says_where_one_can_sleep_and_leave(int sleeping, int moving, string onFoot, string onSavePoint)
    {
        Tables.Fill<GameConstantInt>(
            "id=1 key_name=FOR_SLEEPING_CONTENTS_DECISION_1 value1=11",
            "id=2 key_name=FOR_SLEEPING_CONTENTS_DECISION_2 value1=12",
            "id=3 key_name=FOR_SLEEPING_CONTENTS_DECISION_4 value1=14",
            "id=4 key_name=FOR_MOVING_CONTENTS_DECISION_1 value1=21 value2=1",
            "id=5 key_name=FOR_MOVING_CONTENTS_DECISION_2 value1=22",
            "id=6 key_name=FOR_SCRIPT_CONTENTS_TRANSPORTATION_IGNORE_1 value1=31"
        );
        Tables.Fill<Data.Master.Map>($"ID=1 sleeping_availability={sleeping} moving_availability={moving}");
        var lists = new ContentInvalidController();
        lists.UpdateInvalidTarget(1);
        Assert.Equal(
            (onFoot, onSavePoint, "11 12 21 22 31"),
            (
                Text(lists.GetContentIdList()),
                Text(lists.GetContentIdListForAvailableSleepingItem()),
                Text(lists.GetContentIdListForTransportation())
            )
        );

        lists.AddMovingContentsInInvalidList(0); // a scene closes all ways out
        // Except leaves nothing only if both ids are barred, and other ids do no harm.
        Assert.Empty(new[] { 21, 22 }.Except(lists.GetContentIdList()));
    }

    static string Text(List<int> ids) => string.Join(' ', ids);
}
