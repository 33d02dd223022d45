/*
 * Builds the state of a new game from the rows of InitializeData, with Beginning as an optional
 * override for starting later in the story. Create runs the steps in order: storage is reset, the
 * map step sets the start and any flags from Beginning, then come items, jobs, characters and
 * vehicles. Jobs and the party read those flags, and waiting vehicles take the map chosen earlier,
 * so the map step must stay ahead of them. CreateParty and CreateSpecifyPlayerCharacters replace
 * only the characters and their positions.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Defaine.User;
using Vorn.Interpreter;
using Vorn.Map;
using Vorn.Systems;

namespace Vorn.Management;

/// <summary>Makes the beginning of a new game from its table.</summary>
public sealed class DataInitializeManager
{
    /// <summary>
    /// The value onGround is the third coordinate of both the player and waiting vehicles; onFoot
    /// is a TypeId of Transportation, not a row id.
    /// </summary>
    const int onGround = 249,
        facesDown = 4,
        onFoot = 1,
        removeEntriesEach = 5;

    static readonly MasterIndex<InitializeData, string> settings = new(r => r.KeyName);

    static readonly Kept<DataInitializeManager> own = new(static () => new());
    public static DataInitializeManager Instance => own.Value;

    /// <summary>
    /// Where new games begin in place of the first scene, for whoever writes the others: "saltmouth", "saltmouth:3" for another entry,
    /// "saltmouth:1:20-26,30" when these flags are set already, "saltmouth:1:20-59:1,2,4" with this party in place of who has joined by then,
    /// "shore:1:20-59:1,2:6@128-176" when the vehicle 6 waits there on that cell.
    /// </summary>
    public static string? Beginning { get; set; }

    /// <summary>For <see cref="Beginning"/>: who has come to the party by the time of these flags.</summary>
    static readonly (int Flag, int Status)[] joining =
    [
        (Rows.Flags.board_read, Rows.CharacterStatus.odile),
        (Rows.Flags.lamps_lit, Rows.CharacterStatus.bram),
        (Rows.Flags.tamsin_joined, Rows.CharacterStatus.tamsin),
        (Rows.Flags.corvin_joined, Rows.CharacterStatus.corvin),
    ];

    /// <summary>The flags of those who stay with the lamp: never all of them.</summary>
    static readonly int[] staying = [Rows.Flags.stays_bram, Rows.Flags.stays_odile, Rows.Flags.stays_tamsin, Rows.Flags.stays_corvin];

    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>
    /// For settings without which no game can start; other settings are looked up with First and
    /// have a fallback or are skipped when missing.
    /// </summary>
    static InitializeData Needed(string key) =>
        settings.First(key) ?? throw new KeyNotFoundException($"Master Data Record Not Found Exception. [initialize_data] : {key}");

    /// <summary>
    /// Appends 1 up to count to the key and leaves out numbers without a row, so gaps in the table
    /// do no harm.
    /// </summary>
    static IEnumerable<InitializeData> Numbered(string key, int count) =>
        Enumerable.Range(1, count).Select(i => settings.First(key + i)).OfType<InitializeData>();

    /// <summary>Comes after <see cref="UserDataManager.Initialize"/>.</summary>
    public void Create()
    {
        // Both rows are fetched before anything is reset, so a missing one throws while the old
        // state is still whole.
        var (start, point) = (Needed(GameConstants.INT_START_MAP_ID), Needed(GameConstants.INT_MAP_POINTIN));
        DataStorage.Instance.Initialize();
        CreateMapData(start, point);
        CreateItems();
        Data.ReleasedJobs.Clear();
        Data.ReleasedJobs.AddRange(Numbered(GameConstants.INT_JOB, 6).Select(s => SavedText.Known<Job>(s.Value1, s.KeyName)).OfType<Job>());
        // Except leaves out the jobs that the table has already released.
        if (Beginning is not null && StoryFlag.IsSet(Rows.Flags.guild_kept)) // all trades are open
            Data.ReleasedJobs.AddRange(MasterManager.GetList<Job>().Except(Data.ReleasedJobs));
        // A fourth part of Beginning is the whole party: "saltmouth:1:20-59:1,2,4" gives 1, 2 and
        // 4. With fewer parts the table's rows come first, zeros dropped, followed by those in
        // joining whose flag is set.
        CreatePlayerCharacters(
            Beginning?.Split(':') is [_, _, _, var party, ..]
                ? [.. party.Split(',').Select(Number)]
                :
                [
                    .. Enumerable
                        .Range(1, 5)
                        .Select(i => settings.First(GameConstants.INIT_PARTY + i)?.Value1 ?? 0)
                        .Where(static id => id != 0),
                    .. joining.Where(static j => StoryFlag.IsSet(j.Flag)).Select(static j => j.Status),
                ]
        );
        CreateTransportationData();
        if (settings.First(GameConstants.INIT_BATTLE_SPEED) is { } speed)
            Data.Config.BattleSpeed = speed.Value1;
    }

    static int Number(string text) => int.Parse(text, System.Globalization.CultureInfo.InvariantCulture);

    static void CreateMapData(InitializeData start, InitializeData point)
    {
        var map = SaveMapManager.Instance;
        map.InitializeSaveData();
        (map.SaveData.MapId, map.SaveData.ScriptId, map.SaveData.PointIn) = (start.Value1, start.Value2, point.Value1);
        // The first part must name an existing map; otherwise the table's start stays and the
        // flags are not read either. A bare "saltmouth" leaves more empty and so uses entry 1.
        if (
            Beginning?.Split(':') is [var place, .. var more]
            && MasterManager.GetList<Data.Master.Map>().FirstOrDefault(m => m.MapName == place) is { } other
        )
        {
            (map.SaveData.MapId, map.SaveData.ScriptId, map.SaveData.PointIn) = (other.Id, 0, more is [var entry, ..] ? Number(entry) : 1);
            // Each piece is a range or a single number: "20-26,30" sets 20 to 26 and then 30, as a
            // piece without a dash has the same first and last element.
            foreach (
                string[] flags in (more.ElementAtOrDefault(1) ?? "")
                    .Split(',', StringSplitOptions.RemoveEmptyEntries)
                    .Select(f => f.Split('-'))
            )
                for (int flag = Number(flags[0]); flag <= Number(flags[^1]); flag++)
                    DataStorage.Instance.Set(DataStorage.Category.kScenarioFlag1, flag, 1);
            // Such a range sets all four flags at once, which the story doesn't allow, so all four
            // are cleared again and nobody stays.
            if (Array.TrueForAll(staying, static f => StoryFlag.IsSet(f))) // a range that leads over them
                foreach (int flag in staying)
                    DataStorage.Instance.Set(DataStorage.Category.kScenarioFlag1, flag, 0);
        }
        (map.PlayerEntity.Position, map.PlayerEntity.Direction) = (new(0, 0, onGround), facesDown);
        map.GpsData = new() { MapId = 1, GpsId = 1 };
        // Starts on foot with the first row of that type, or with id 1 if the table has none.
        map.SaveData.TransportationId = MasterManager.GetList<Transportation>().FirstOrDefault(t => t.TypeId == onFoot)?.Id ?? 1;
    }

    static void CreateItems()
    {
        var inventory = new OwnedItemClient();
        // Empties the inventory first, so that the starting goods and gil are not added to those
        // of an earlier game.
        inventory.Initialize();
        foreach (var setting in Numbered(GameConstants.INIT_ITEM, 5))
            inventory.AddOwnedItem(setting.Value1, setting.Value2);
        inventory.AddGil(settings.First(GameConstants.INIT_GIL)?.Value1 ?? 0);
        // Weapons and armour of the type ListNoDisplayType are stocked with five pieces each.
        // Other contents and missing rows give null, which equals no type, and are passed over.
        foreach (var content in MasterManager.GetList<Content>())
            if (
                (
                    (ContentType)content.TypeId switch
                    {
                        ContentType.Weapon => MasterManager.GetData<Weapon>(content.TypeValue)?.TypeId,
                        ContentType.Armor => MasterManager.GetData<Armor>(content.TypeValue)?.TypeId,
                        _ => null,
                    }
                ) == OwnedItemData.ListNoDisplayType
            )
                inventory.AddOwnedItem(content, removeEntriesEach);
    }

    /// <summary>A party of these characters alone; 0 is nobody.</summary>
    public void CreateSpecifyPlayerCharacters(
        int firstCharaStatusId,
        int secondCharaStatusId,
        int thirdCharaStatusId,
        int fourthCharaStatusId,
        int fifthCharaStatusId
    ) => CreatePlayerCharacters([firstCharaStatusId, secondCharaStatusId, thirdCharaStatusId, fourthCharaStatusId, fifthCharaStatusId]);

    /// <summary>A party that the player has chosen.</summary>
    public void CreateParty(IReadOnlyList<NewGameSelectData> party)
    {
        // The characters must exist before they can be named, as AddFromMaster is given an empty
        // name and UpdateName needs the id of the owned character.
        CreatePlayerCharacters([.. party.Select(static p => p.CharacterStatusId)]);
        foreach (var person in party)
            if (Data.OwnedCharacterList.Find(c => c.characterStatusId == person.CharacterStatusId) is { } member)
                new OwnedCharacterClient().UpdateName(member.Id, person.CharacterName);
    }

    /// <summary>
    /// Replaces all characters and positions. Characters are added before the positions are filled,
    /// because a position stores the owned character's id, which is found through the status id.
    /// </summary>
    static void CreatePlayerCharacters(int[] statusIds)
    {
        var client = new OwnedCharacterClient();
        client.Initialize();
        CorpsClient.Instance.Initialize();
        foreach (int id in statusIds)
            if (id != 0)
                client.AddFromMaster(MasterManager.GetData<CharacterStatus>(id), "");
        // Position i takes the status id at the same place, so a 0 leaves a gap: 3, 0, 5 leaves
        // the second position empty. Places past the end of the array are empty too, and a
        // character not enabled for the corps is owned but stands nowhere.
        for (int i = 0; i < SystemConfig.Instance.MemberMaxCount; i++)
        {
            int status = statusIds.ElementAtOrDefault(i);
            // Rows are numbered from 1 in the table while positions count from 0; without a row
            // the position is in front.
            var row = (CorpsId)(settings.First($"{GameConstants.INIT_CORPS}{i + 1}")?.Value1 ?? (int)CorpsId.Front);
            CorpsClient.Instance.Set(i, Data.OwnedCharacterList.Find(c => c.characterStatusId == status && c.IsEnableCorps)?.Id ?? 0, row);
        }
    }

    static void CreateTransportationData()
    {
        // Rows of type 0 get no entry. The others are all listed, but only those on foot are
        // enabled at the start.
        foreach (var row in MasterManager.GetList<Transportation>().Where(t => t.TypeId != 0))
        {
            var vehicle = new OwnedTransportationData(row.Id);
            if (row.TypeId == onFoot)
                vehicle.Enable = true;
            Data.OwnedTransportationList.Add(vehicle);
        }
        // Needs exactly five parts. "6@128-176" is split at both signs into 6, 128 and 176: the
        // vehicle's id and its two cell coordinates; a comma separates several vehicles.
        if (Beginning?.Split(':') is [_, _, _, _, var waiting])
            foreach (int[] words in waiting.Split(',').Select(w => w.Split('@', '-').Select(Number).ToArray()))
            {
                // First throws for an id that the loop above has not added, so a mistyped vehicle
                // stops the start.
                var vehicle = Data.OwnedTransportationList.First(o => o.Id == words[0]);
                (vehicle.Enable, vehicle.MapId) = (true, SaveMapManager.Instance.SaveData.MapId);
                vehicle.Position = new(words[1], words[2], onGround);
            }
    }
}
