/*
 * Fills the master tables with three monsters, their book entries and seven parties, then checks
 * which parties Company.Of offers for a monster, in which order and on which ground. xUnit builds
 * the class anew for each case, so the tables are filled before it and Session.Begin runs after
 * it.
 */
using Game.Tests.Data;
using Vorn.Data.Master;
using Vorn.UI;

namespace Vorn.Tests;

/// <summary>With whom a monster of the bestiary can be met before the camera, and where.</summary>
public sealed class CompanyTests : IDisposable
{
    const int parent = 1,
        second = 2,
        loner = 3;

    public CompanyTests()
    {
        Tables.Fill<Monster>("id=1", "id=2", "id=3");
        Tables.Fill<PictureBook>(
            "id=1 monster_id=1 battle_backgroud_id=11",
            "id=2 monster_id=2 battle_backgroud_id=12",
            "id=3 monster_id=3 battle_backgroud_id=13"
        );
        // Monsters 1 and 2 share group 1, so asking for either must give the same companies;
        // monster 3 is alone in group 2.
        Tables.Fill<PictureBookGroup>(
            "id=1 group=1 picture_book_id=1 group_type=3",
            "id=2 group=1 picture_book_id=2 group_type=3",
            "id=3 group=2 picture_book_id=3 group_type=1"
        );
        Tables.Fill<BattleFlagGroup>("id=1 group_id=9 battle_flag_id=14");
        Tables.Fill<MonsterParty>(
            "id=1 battle_bgm_asset_id=1 monster1=1 monster2=5", // the same with the second one follows
            "id=2 battle_bgm_asset_id=1 monster1=2 monster2=5",
            "id=3 battle_bgm_asset_id=1 monster9=1",
            "id=4 battle_bgm_asset_id=1 monster9=1", // the same again
            "id=5 battle_bgm_asset_id=0 monster1=1 monster2=6", // without music
            "id=6 battle_bgm_asset_id=1 monster1=1 monster2=7 battle_flag_group_id=9", // not before a camera
            "id=7 battle_bgm_asset_id=1 monster1=3 script_name_id=5 battle_background_asset_id=20"
        );
    }

    public void Dispose() => Session.Begin();

    /// <summary>
    /// Writes party and ground as "3:11", so one comparison covers choice, order and ground.
    /// </summary>
    static string Of(int monster) =>
        string.Join(' ', Company.Of(MasterManager.GetData<Monster>(monster)!).Select(static c => $"{c.Party.Id}:{c.Ground}"));

    /// <summary>
    /// Party 7 names background 20 itself, yet it is expected on 13, the ground of the monster's
    /// book entry.
    /// </summary>
    [Theory]
    [InlineData(parent, "3:11 2:12")]
    [InlineData(second, "3:11 2:12")]
    [InlineData(loner, "7:13")]
    public void Each_company_is_offered_once_on_the_ground_of_its_monster(int monster, string companies) =>
        Assert.Equal(companies, Of(monster));
}
