/*
 * Checks what DataInitializeManager makes of the initialize_data table when a game begins: items,
 * jobs, party, money, map and transport. Each test passes its settings to Begin, which fills the
 * tables, empties the user data and creates the game; the results are then read from shared
 * managers, which Dispose resets.
 */
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Map;
using static Game.Tests.Data.Party;

namespace Game.Tests.Data;

public sealed class NewGameTests : IDisposable
{
    readonly Party party = new();

    public void Dispose()
    {
        Data.Initialize();
        SaveMapManager.Instance.InitializeSaveData();
        DataStorage.Instance.Initialize();
        party.Dispose();
    }

    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>
    /// A setting is written key=first/second. INIT_GIL=500 gives value1 500 and value2 0, since a
    /// missing second part becomes 0. The tables must be filled before Create reads them.
    /// </summary>
    static void Begin(params string[] settings)
    {
        Tables.Fill<InitializeData>([
            .. settings.Select(
                (s, i) =>
                    s.Split('=') is [var key, var value]
                        ? $"id={i} key_name={key} value1={value.Split('/')[0]} value2={value.Split('/').ElementAtOrDefault(1) ?? "0"}"
                        : ""
            ),
        ]);
        Tables.Fill<Transportation>("id=5 type_id=2 release_flag=9", "id=7 type_id=1 release_flag=300", "id=8");
        Data.Initialize();
        DataInitializeManager.Instance.Create();
    }

    [Fact]
    public void A_game_begins_as_its_table_says()
    {
        Begin(
            "INT_START_MAP_ID=3/44",
            "INT_MAP_POINTIN=2",
            $"INIT_ITEM_1={Sword}/2",
            "INIT_ITEM_2=999/1",
            "INIT_GIL=500",
            "INT_JOB_1=2",
            "INT_JOB_2=77",
            "INT_JOB_3=1",
            "INIT_PARTY_1=2",
            "INIT_PARTY_2=1",
            "INIT_CORPS_2=2",
            "INIT_CORPS_4=2"
        );
        Assert.Equal("101x2 100x9 200x13", string.Join(' ', Data.NormalOwnedItemList.Select(i => $"{i.ContentId}x{i.Count}"))); // 5 remove entries each, and what the two came with
        // Job 77 and item 999 are asked for above but turn up in neither list, and they do not
        // stop the start.
        Assert.Equal([2, 1], Data.ReleasedJobs.Select(j => j.Id));
        // The first number is the id within the party, not the status id: status 2 joined first
        // and is 1 here. Empty places hold 0, and a place without an INIT_CORPS setting gets 1.
        Assert.Equal([(1, 1), (2, 2), (0, 1), (0, 2)], Data.corpsList.Select(c => (c.CharacterId, (int)c.Id)));
        Assert.Equal([2, 1], Data.OwnedCharacterList.Select(c => c.characterStatusId));
        Assert.Equal((500, 500), (Data.OwendGil, Data.TotalGil));

        var map = SaveMapManager.Instance;
        Assert.Equal((3, 44, 2, 7), (map.SaveData.MapId, map.SaveData.ScriptId, map.SaveData.PointIn, map.SaveData.TransportationId));
        Assert.Equal((new(0, 0, 249), 4), (map.PlayerEntity.Position, map.PlayerEntity.Direction));
        // Row 8, which has neither type nor release flag, is not listed.
        Assert.Equal([(5, false), (7, true)], Data.OwnedTransportationList.Select(t => (t.Id, t.Enable)));
        Assert.Equal(1, DataStorage.Instance.Get(DataStorage.Category.kTreasureFlag2, 44));
    }

    /// <summary>
    /// A missing required setting must stop the start with an error that names its key.
    /// </summary>
    [Fact]
    public void Without_a_place_to_start_there_is_no_game() =>
        Assert.Equal(
            "Master Data Record Not Found Exception. [initialize_data] : INT_MAP_POINTIN",
            Assert.ThrowsAny<Exception>(() => Begin("INT_START_MAP_ID=3")).Message
        );

    [Fact]
    public void A_party_can_be_chosen()
    {
        Begin("INT_START_MAP_ID=3", "INT_MAP_POINTIN=2", "INIT_PARTY_1=1");
        // The arguments are status ids, while the ids read back are given in order of joining:
        // status 2 becomes 1 and status 1 becomes 2. Numbering starts over, although Begin has
        // already made a party of one.
        DataInitializeManager.Instance.CreateSpecifyPlayerCharacters(0, 2, 0, 1, 0);
        Assert.Equal([0, 1, 0, 2], Data.corpsList.Select(c => c.CharacterId));
    }
}
