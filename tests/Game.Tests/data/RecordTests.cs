/*
 * Checks records and helpers that need no party: map properties read from text, treasure flags, a
 * vehicle's JSON, counts of fallen monsters and levels from experience. Tests that look things up
 * in master data fill the tables first, because the helpers read them from the shared
 * MasterManager. Several rows and values are there to be ignored, and the expected results show
 * that they were.
 */
using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Interpreter;
using Vorn.Map;
using Vorn.Systems;

namespace Game.Tests.Data;

public sealed class RecordTests
{
    static TileMapCustomPropertyData Of(string name, string type, string value) =>
        new()
        {
            name = name,
            type = type,
            value = value,
        };

    /// <summary>
    /// A value must fit in name, type and form, or the member is left alone. "Use_Wave" differs in
    /// case, "1" is no bool, "2,5" has a comma and amplitude is declared int, so none of the four
    /// arrives.
    /// </summary>
    [Fact]
    public void Map_values_find_their_members()
    {
        var group = new MapTileGroupProperty([
            Of("backdrop", "color", "#8040C020"),
            Of("sepia_ratio", "float", "0.3"),
            Of("Use_Wave", "bool", "true"),
            Of("use_raster", "bool", "1"),
            Of("frequency", "float", "2,5"),
            Of("amplitude", "int", "4"),
            Of("affected_texture_name", "string", "fog"),
        ]);
        // The text has alpha first, but Color takes it last: 80 is 128 for alpha, then 40, C0 and
        // 20 are 64, 192 and 32.
        Assert.Equal(new Color(64 / 255f, 192 / 255f, 32 / 255f, 128 / 255f), group.backdrop);
        Assert.Equal(
            (0.3f, false, false, 1f, 0f, true),
            (group.sepia_ratio, group.use_wave, group.use_raster, group.frequency, group.amplitude, group.IsActive)
        );
        Assert.Equal(["fog"], group.LoadTextureList);

        // The plain name goes to the general values and the layers, the prefixed one to the second
        // layer alone. The prefixed value comes first in the input and is still not overwritten.
        var water = new MapWaterGroupProperty([Of("ground_noise_speed", "float", "3"), Of("noise_speed", "float", "2")]);
        Assert.Equal([2, 3, 2, 2], water.layers.Select(l => l.noise_speed));
        Assert.Equal(2, water.general.noise_speed);
    }

    /// <summary>
    /// Callers name the first category and a running number, and 256 flags go into each category.
    /// So 300 is 256 + 44, index 44 of the second, and 1023 is 3 * 256 + 255, the last of the
    /// fourth. 2560 is 10 * 256 and lies past the end.
    /// </summary>
    [Theory]
    [InlineData(0, DataStorage.Category.kTreasureFlag1, 0)]
    [InlineData(300, DataStorage.Category.kTreasureFlag2, 44)]
    [InlineData(1023, DataStorage.Category.kTreasureFlag4, 255)]
    public void Treasure_flags_are_counted_through(int number, DataStorage.Category category, int index)
    {
        StoryFlag.Set(number, true, DataStorage.Category.kTreasureFlag1);
        Assert.Equal(1, DataStorage.Instance.Get(category, index));
        // Clearing the flag checks the way back and also leaves the shared storage without it.
        StoryFlag.Set(number, false, DataStorage.Category.kTreasureFlag1);
        Assert.False(StoryFlag.IsSet(number, DataStorage.Category.kTreasureFlag1));
        Assert.Throws<IndexOutOfRangeException>(() => StoryFlag.IsSet(2560, DataStorage.Category.kTreasureFlag1));
    }

    [Fact]
    public void A_new_vehicle_stands_nowhere()
    {
        Assert.Equal(
            """{"position":{"x":1000,"y":1000,"z":-1000},"direction":0,"id":3,"mapId":-1,"enable":false,"timeStampTicks":0}""",
            new OwnedTransportationData(3).ToJSON()
        );
        // Data of another vehicle, 4 instead of 3, is refused.
        Assert.False(new OwnedTransportationData(3).SetData(new(4)));
    }

    /// <summary>
    /// A monster counts as fallen through a condition of type 5. Of the three with id 40 two have
    /// it, and 50 fell but is in no picture book, so it is left out.
    /// </summary>
    [Fact]
    public void Fallen_monsters_count_for_their_group()
    {
        Tables.Fill<Condition>("id=1 condition_type=5");
        Tables.Fill<PictureBook>("id=1 monster_id=40", "id=2 monster_id=41", "id=3 monster_id=42");
        Tables.Fill<PictureBookGroup>("id=1 group=9 picture_book_id=1", "id=2 group=9 picture_book_id=2");
        (Monster, CharacterParameterBase?) Enemy(int id, bool fell)
        {
            var monster = new Monster { Id = id };
            var parameter = new EnemyCharacterParameter(monster);
            if (fell)
                parameter.CurrentConditionList.Add(MasterManager.GetData<Condition>(1)!);
            return (monster, parameter);
        }
        var counts = PictureBookUtility.GetDefeatCounts(
            [Enemy(40, true), Enemy(41, true), Enemy(40, true), Enemy(40, false), Enemy(42, true), Enemy(50, true)],
            true
        );
        Assert.Equal(
            new Dictionary<int, int>
            {
                [40] = 2,
                [41] = 1,
                [42] = 1,
            },
            counts
        );
        // Monsters 40 and 41 share group 9, so their 2 + 1 is entered under 40, the first of the
        // group; 42 has no group and keeps its own count.
        Assert.Equal(new Dictionary<int, int> { [40] = 3, [42] = 1 }, PictureBookUtility.GetGroupCounts(counts));
    }

    /// <summary>
    /// Levels 1 and 2 begin at 10 and 30. With 10 points the next total is 30, so 20 are missing
    /// and the span is 30 - 10. At the top the next total is 0, which makes the span 0 - 30.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 10, 10)]
    [InlineData(9, 0, 1, 10, 10)]
    [InlineData(10, 1, 20, 30, 20)]
    [InlineData(30, 2, 0, 0, -30)]
    public void Experience_makes_levels(int exp, int level, int missing, int next, int span)
    {
        // An empty provider manager takes away rules that a title may have set. The rows of type
        // 101 and group 4 must not disturb the results for group 3.
        Serial.ProviderManager.Instance = new();
        Tables.Fill<ExpTable>(
            "id=1 type_id=1 group_id=3 lv=1 total_exp=10",
            "id=2 type_id=1 group_id=3 lv=2 total_exp=30",
            "id=3 type_id=101 group_id=3 lv=1 total_exp=5",
            "id=4 type_id=1 group_id=4 lv=2 total_exp=7"
        );
        Assert.Equal(level == 0 ? 1 : level, ExpUtility.GetExpLevel(3, exp, Vorn.Defaine.Master.ExpTableType.LevelExp)); // without rules of a title the first level is 1
        // With no points the missing amount is not checked, nor is the span below level 1, so
        // those numbers in the cases have no effect.
        if (exp != 0)
            Assert.Equal(missing, ExpUtility.GetNextExp(3, exp, Vorn.Defaine.Master.ExpTableType.LevelExp));
        Assert.Equal(next, ExpUtility.GetNextTotalExp(3, exp, Vorn.Defaine.Master.ExpTableType.LevelExp));
        if (level > 0)
            Assert.Equal(span, ExpUtility.GetExpDifference(3, exp, Vorn.Defaine.Master.ExpTableType.LevelExp));
        Assert.Equal(
            (30, 30, 7),
            (
                ExpUtility.GetLevelExp(2, Vorn.Defaine.Master.ExpTableType.LevelExp),
                ExpUtility.GetMaxTotalExp(3, Vorn.Defaine.Master.ExpTableType.LevelExp),
                ExpUtility.GetLevelExp(4, 2, Vorn.Defaine.Master.ExpTableType.LevelExp)
            )
        );
    }
}
