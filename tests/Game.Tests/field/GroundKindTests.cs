/*
 * Checks what a map answers for a cell: its kind of ground, the steps that ground takes off and
 * the monster set that belongs to it. The constructor fills the master tables, Make builds a map
 * of three cells in a row, and both tests ask that map through GetCurrentCellEncountTable. The
 * answer joins the ground layer, the encounter grid and the tables, so a number changed in one of
 * them shifts the expected values of the others.
 */
using System.Numerics;
using Game.Tests.Data;
using Vorn.Data.Master;
using Vorn.Map;

namespace Vorn.Tests;

/// <summary>What a cell says about ground and monsters.</summary>
public sealed class GroundKindTests
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so the tables are filled again before each of
    /// them.
    /// </summary>
    public GroundKindTests()
    {
        // Both rows share type_id 1, and ground 1 is expected to take off 3 steps, the value of
        // the second row. No row has type_id 2 or 9, so those grounds have no FootInfo.
        Tables.Fill<Data.Master.FootInformation>(
            "ID=1 type_id=1 subtract_steps=2 battle_background_asset_id=5",
            "ID=2 type_id=1 subtract_steps=3 battle_background_asset_id=6"
        );
        // Grid number and ground pick the set together: number 4 gives set 7 on ground 1 and set 8
        // on ground 2, while number 5 knows ground 1 alone.
        Tables.Fill<EncountArea>(
            "ID=1 encount_area_grid_number=4 foot01_monster_set=7 foot02_monster_set=8",
            "ID=2 encount_area_grid_number=5 foot01_monster_set=8"
        );
        Tables.Fill<MonsterParty>("ID=70", "ID=71");
        Tables.Fill<MonsterSet>(
            "id=7 monster_set1=70 monster_set1_rate=600 monster_set3=71 monster_set3_rate=300 monster_set4=99",
            "id=8 monster_set2=71 monster_set2_rate=1000"
        );
    }

    /// Three cells of grounds 1, 2 and 9, of which the last one lies in another part.
    static MapAttribute Make(int monsters = 0) =>
        new(
            new()
            {
                RequiredStepsMin = 10,
                RequiredStepsMax = 20,
                SubtractSteps = 4,
                MonsterSetId = monsters,
            },
            new("any")
            {
                MapRange = new(0, 0, 3, 1),
                AttributeInfo = new(
                    new()
                    {
                        layers =
                        [
                            new()
                            {
                                width = 3,
                                height = 1,
                                data = [1, 2, 9],
                            },
                        ],
                    }
                ),
                EncountGridData = new()
                {
                    width = 3,
                    height = 1,
                    cells = [4, 4, 5],
                },
                EncountGridOthers =
                {
                    ["night"] = new()
                    {
                        width = 3,
                        height = 1,
                        cells = [5, 5, 5],
                    },
                },
            }
        );

    [Theory]
    [InlineData(0, "", 1, 3, 7)]
    [InlineData(1, "", 2, null, 8)]
    [InlineData(2, "", 9, null, null)]
    [InlineData(3, "", 0, null, null)]
    [InlineData(-1, "", 0, null, null)]
    [InlineData(0, "night", 1, 3, 8)]
    [InlineData(0, "noon", 1, 3, 7)]
    public void Each_cell_has_its_own(int x, string grid, int ground, int? steps, int? monsters)
    {
        var map = Make();
        // The order matters: the background 3 is set first, and the expected 0 shows that changing
        // the grid drops it. "noon" is not among the other grids, so the map's own grid still
        // counts and gives set 7.
        map.EncountData!.SetOverwriteBattleBackgroundId(3);
        map.EncountData.ChangeEncountData(grid);
        var info = map.GetCurrentCellEncountTable(new(x, 0))!;
        Assert.Equal(
            (ground, steps, monsters, 0),
            (map.GetCellAttribute(new(x, 0)), info.FootInfo?.SubtrackStep, info.Table?.MonsterSetId, info.OverwriteBattleBackgroundId)
        );
    }

    [Fact]
    public void Monsters_of_the_whole_map_come_first()
    {
        // Cell 2 has ground 9, which finds no monsters by itself, so set 7 and the 4 steps can
        // only come from the map's settings.
        var info = Make(7).GetCurrentCellEncountTable(new Vector2(2, 0))!;
        Assert.Equal((new Vorn.Map.FootInformation(0, 4, 0), 7), (info.FootInfo, info.Table!.MonsterSetId));
        // The rates add up: 1 to 600 falls on the first place, 601 to 900 on the third, and 901
        // lies beyond the sum and gives -1. The fourth place names party 99, which has no row,
        // hence 0.
        Assert.Equal(
            (1, 1, 3, -1, 70, 0),
            (
                info.Table.GetFractionNumber(1),
                info.Table.GetFractionNumber(600),
                info.Table.GetFractionNumber(601),
                info.Table.GetFractionNumber(901),
                info.Table.GetEncountData(1, true)!.Id,
                info.Table.GetEncountData(4, true)?.Id ?? 0
            )
        );
        Assert.Null(new MapAttribute(new(), new("any")).GetCurrentCellEncountTable(default));
    }
}
