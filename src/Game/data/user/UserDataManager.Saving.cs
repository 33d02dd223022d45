/*
 * Writes the party's state into one JSON text and reads it back. ToJSON copies the live lists into
 * saveData and serializes that. FromJsonAsync fills a second manager through Read and Fill, and
 * only when this has succeeded does TakeOver carry the result into the one in use. Fill depends on
 * its order: bags, then characters, then party positions, as later steps look up what earlier ones
 * have read. A list that is to outlast a save therefore needs its line in ToJSON, in Fill and in
 * TakeOver.
 */
using Engine;
using Serial;
using Vorn.Battle;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.User;
using Vorn.Map;
using Vorn.Systems;
using Area = Vorn.Data.Master.Area;

namespace Vorn.Management;

// The game as a text, and back. Lists are texts of their own inside it.
partial class UserDataManager
{
    /// <summary>The save after the ending names the place where the game goes on.</summary>
    public string ToJSON(bool isClear)
    {
        saveData.OwnedCharacterList = JsonText.Texts(OwnedCharacterList.Select(c => c.ToSaveData()));
        saveData.ReleasedJobs = JsonText.List(ReleasedJobs.Select(j => j.Id));
        saveData.CorpsList = JsonText.Texts(corpsList);
        saveData.CorpsSlots = JsonText.Map(CorpsSlots.Select(s => KeyValuePair.Create(s.Key, JsonText.Texts(s.Value))));
        // Entries whose content the master data did not know are written back unchanged, so that
        // saving does not lose them.
        saveData.NormalOwnedItemList = JsonText.Texts(NormalOwnedItems.Select(i => i.ToSaveData()).Concat(unknownItems));
        saveData.ImportantOwendItemList = Write(ImportantOwendItems);
        saveData.WarehouseItemList = Write(WarehouseItemList);
        saveData.NormalOwnedItemSortIdList = JsonText.List(NormalOwnedItemSortIdList);
        saveData.OwnedTransportationList = JsonText.Texts(OwnedTransportationList);
        saveData.OwendCrystalFlags = JsonText.List(OwendCrystalFlags.Values);
        saveData.OwnedKeyWaordList = JsonText.List(OwnedKeyWaordList);
        saveData.OwnedMagicList = JsonText.List(OwnedMagicList);
        saveData.OwnedMagicStoneList = JsonText.List(OwnedMagicStoneList);
        saveData.LearnedAbilityList = JsonText.List(LearnedAbilityList);
        saveData.CheatSettingsData = CheatSettingsData;
        // Has to come before the text is written. It moves the current place of this manager as
        // well, not just that in the text.
        if (isClear)
            GoToStartAfterEnding();
        return Json.Write(saveData);
    }

    static JsonText Write(IEnumerable<OwnedItemData> items) => JsonText.Texts(items.Select(i => i.ToSaveData()));

    void GoToStartAfterEnding()
    {
        // The map id gives the map, the map its area, and the two rows the names. A missing row
        // leads to area 0 and empty names instead of an error.
        CurrentMapId = GameConstantIntUtility.GetValue1ByKey("AFTER_ENDING_START_MAP_ID");
        var map = MasterManager.GetData<Data.Master.Map>(CurrentMapId);
        CurrentAreaId = map?.AreaId ?? 0;
        CurrentLocation = Named(map?.MapTitle);
        CurrentArea = Named(MasterManager.GetData<Area>(CurrentAreaId)?.AreaName);
        static string Named(string? text) => text is null or MasterManager.NoneData ? "" : text;
    }

    /// <summary>
    /// Reads a saved game in the background; the game in progress goes on untouched until all is read, then the other takes its place.
    /// A damaged entry is left out. A text without the party, its jobs or its things is refused.
    /// </summary>
    /// <param name="isOther">Not the game in progress as it was some time ago, but another one: nothing comes along.</param>
    public async Task FromJsonAsync(string json, bool isClear, bool isExtraLibrary, bool isOther = false)
    {
        // If reading throws, TakeOver is not reached and this manager stays as it was. KeepFor
        // runs before the background work begins, so the lists in use are not copied while the
        // game may be changing them.
        var read = new UserDataManager();
        if (!isOther)
            KeepFor(read);
        await Tasks.InBackground(() => read.Read(json, isClear, isExtraLibrary));
        TakeOver(read);
    }

    /// <summary>What was learnt since then, and what old saves don't have.</summary>
    void KeepFor(UserDataManager read)
    {
        // Mere starting values: Fill replaces the warehouse, the settings and each formation that
        // the save has itself, and joins the learned abilities with the saved ones. Formations are
        // cloned because their positions can be changed.
        read.CheatSettingsData = CheatSettingsData;
        read.WarehouseItemList.AddRange(WarehouseItemList);
        read.LearnedAbilityList.AddRange(LearnedAbilityList);
        foreach (var (slot, positions) in CorpsSlots)
            read.CorpsSlots[slot] = positions.ConvertAll(p => p.Clone());
    }

    /// <summary>A saved game beside the one in progress, to be looked at.</summary>
    public static UserDataManager Read(string json, bool isClear) => new UserDataManager().Read(json, isClear, false);

    UserDataManager Read(string json, bool isClear, bool isExtraLibrary)
    {
        // The clients that Fill calls work on UserDataManager.Instance and are not handed a
        // manager, so the one being filled is marked here. The finally takes the mark away even
        // when the text is refused.
        reading = this;
        try
        {
            Fill(json, isClear, isExtraLibrary);
        }
        finally
        {
            reading = null;
        }
        return this;
    }

    void Fill(string json, bool isClear, bool isExtraLibrary)
    {
        saveData = Json.Read<UserSaveData>(json) ?? throw new FormatException("A saved game without any text");
        // A list that cannot be read refuses the save, while a single job that no longer exists is
        // logged and skipped.
        foreach (int id in SavedText.List<int>(saveData.ReleasedJobs) ?? throw Missing(nameof(ReleasedJobs)))
            if (SavedText.Known<Job>(id, "The released jobs") is { } job)
                ReleasedJobs.AddOnce(job);

        // AddOwnedItem picks the bag by the item itself, so it does not matter in which of the two
        // saved lists an entry stood.
        FillBags();
        AddOnce(NormalOwnedItemSortIdList, saveData.NormalOwnedItemSortIdList);

        // after the things that they wear; saves without a list of all learned abilities have those of the characters
        int[] learned = [.. LearnedAbilityList];
        var characters = Texts(saveData.OwnedCharacterList, nameof(OwnedCharacterList));
        foreach (string text in characters)
            new OwnedCharacterClient().AddFromJson(text, isClear, isExtraLibrary);
        // An empty list of characters is accepted; a list with entries of which none could be read
        // is not.
        if (characters.Count > 0 && OwnedCharacterList.Count == 0)
            throw Missing(nameof(OwnedCharacterList));

        // The saved list replaces what the characters brought, joined with what was there before
        // them: saved 1, 2 and kept 2, 3 give 1, 2, 3. Without a saved list nothing is cleared.
        if (SavedText.List<int>(saveData.LearnedAbilityList) is { } known)
        {
            LearnedAbilityList.Clear();
            LearnedAbilityList.AddRange(known.Union(learned));
        }

        // Needs the characters, since ReadPositions empties each position whose character it
        // cannot find.
        FillParty();
        OwnedTransportationList.AddRange(SavedText.Records<OwnedTransportationData>(saveData.OwnedTransportationList));
        var crystals = SavedText.List<bool>(saveData.OwendCrystalFlags) ?? [];
        // The flags are saved as bare values, so the place in the list becomes the key.
        for (int i = 0; i < crystals.Count; i++)
            OwendCrystalFlags[i] = crystals[i];
        AddOnce(OwnedKeyWaordList, saveData.OwnedKeyWaordList);
        AddOnce(OwnedMagicList, saveData.OwnedMagicList);
        AddOnce(OwnedMagicStoneList, saveData.OwnedMagicStoneList);
        CheatSettingsData = saveData.CheatSettingsData ?? CheatSettingsData;
        TakeOverEscapes();
    }

    void FillBags()
    {
        var inventory = new OwnedItemClient();
        var usual = ReadItems(Texts(saveData.NormalOwnedItemList, nameof(NormalOwnedItemList)));
        var important = ReadItems(Texts(saveData.ImportantOwendItemList, nameof(ImportantOwendItemList)));
        // Entries of unknown content are put aside for the next save. Known ones with a count of 0
        // or less are dropped, and two entries of one content are added up to the limit.
        foreach (var item in usual.Concat(important))
            if (MasterManager.GetData<Content>(item.ContentId) is null)
                unknownItems.Add(item);
            else if (item.Count > 0)
                inventory.AddOwnedItem(item.ContentId, item.Count);

        // Without a readable list, the warehouse that KeepFor brought along stays. Otherwise it is
        // cleared first, or the old stacks would stand beside the saved ones.
        if (SavedText.List<string>(saveData.WarehouseItemList) is not { } stored)
            return;
        WarehouseItemList.Clear();
        foreach (var item in ReadItems(stored))
        {
            // Unlike in the bags, an unknown content is logged and not put aside. CreateOwnedItem
            // takes the count as it is saved, without the limit of AddOwnedItem.
            var content = SavedText.Known<Content>(item.ContentId, "The warehouse");
            if (content is not null && inventory.CreateOwnedItem(content, item.Count) is { } stack)
                WarehouseItemList.Add(stack);
        }
    }

    void FillParty()
    {
        corpsList.AddRange(ReadPositions(Texts(saveData.CorpsList, nameof(corpsList))));
        var formations = SavedText.Map<int, string>(saveData.CorpsSlots) ?? [];
        // A saved formation wins, and one that was kept stays if the save lacks it. If there is
        // neither, text is null and a formation of empty positions is made.
        foreach (int slot in Enum.GetValues<CorpsSlot>())
            if (formations.TryGetValue(slot, out string? text) || !CorpsSlots.ContainsKey(slot))
                CorpsSlots[slot] = ReadPositions(SavedText.List<string>(text) ?? []);
        // A chosen formation that does not exist falls back to 0.
        if (!CorpsSlots.ContainsKey(CorpsSlotIndex))
            CorpsSlotIndex = 0;
    }

    static FormatException Missing(string list) => new($"A saved game without its {list}");

    /// <summary>
    /// For lists that a save cannot do without; others use an empty list in place of null.
    /// </summary>
    static List<string> Texts(string text, string list) => SavedText.List<string>(text) ?? throw Missing(list);

    static IEnumerable<OwnedItemSaveData> ReadItems(List<string> texts) =>
        texts.Select(SavedText.Record<OwnedItemSaveData>).OfType<OwnedItemSaveData>();

    /// <summary>
    /// Doubled ids are kept once, and a damaged text adds nothing.
    /// </summary>
    static void AddOnce(List<int> list, string text)
    {
        foreach (int id in SavedText.List<int>(text) ?? [])
            list.AddOnce(id);
    }

    /// <summary>A formation of the party's size; nobody stands where the entry is damaged or its character has gone.</summary>
    List<Corps> ReadPositions(List<string> texts)
    {
        var positions = new List<Corps>();
        // Counts up to the party's size and not to that of the list: with a size of 4, a fifth
        // entry is ignored and a missing fourth becomes an empty front position.
        for (int i = 0; i < SystemConfig.Instance.MemberMaxCount; i++)
        {
            var position = SavedText.Record<Corps>(texts.ElementAtOrDefault(i)) ?? new() { Id = CorpsId.Front };
            if (Find(position.CharacterId) is null)
                position.CharacterId = 0;
            positions.Add(position);
        }
        return positions;
    }

    /// <summary>Escapes of the time before they were counted for the sword weaken it, too, but never below nothing.</summary>
    void TakeOverEscapes()
    {
        // The flag lets this happen once; a second run would overwrite the count with the number
        // of all escapes. If the two sword values are 20 and 10, 50 escapes become 30 and 12 stay
        // 12.
        if (IsTakeOverHarrowsteelEscapeCount)
            return;
        IsTakeOverHarrowsteelEscapeCount = true;
        var sword = BattleProviderManager.GetSerialBattleUtility();
        HarrowsteelEscapeCount = Math.Min(EscapeCount, sword.GetStandardHarrowsteelAttackValue() + sword.GetHarrowsteelRemediesValue());
    }

    void TakeOver(UserDataManager read)
    {
        // Lists are refilled and not exchanged, so whoever holds one of them sees the loaded game.
        // saveData itself is exchanged.
        saveData = read.saveData;
        Move(read.OwnedCharacterList, OwnedCharacterList);
        Move(read.corpsList, corpsList);
        CorpsSlots.Clear();
        foreach (var (slot, positions) in read.CorpsSlots)
            CorpsSlots[slot] = positions;
        NormalOwnedItems.Reset(read.NormalOwnedItems);
        ImportantOwendItems.Reset(read.ImportantOwendItems);
        Move(read.unknownItems, unknownItems);
        Move(read.NormalOwnedItemSortIdList, NormalOwnedItemSortIdList);
        Move(read.WarehouseItemList, WarehouseItemList);
        Move(read.ReleasedJobs, ReleasedJobs);
        Move(read.OwnedTransportationList, OwnedTransportationList);
        OwendCrystalFlags.Clear();
        foreach (var (crystal, isLit) in read.OwendCrystalFlags)
            OwendCrystalFlags[crystal] = isLit;
        Move(read.OwnedKeyWaordList, OwnedKeyWaordList);
        Move(read.OwnedMagicList, OwnedMagicList);
        foreach (int spell in read.OwnedMagicList)
            ProviderManager.Instance.MagicSwordProvider.UpdateOwnedData(spell); // older games lack some of what comes with spells
        Move(read.OwnedMagicStoneList, OwnedMagicStoneList);
        Move(read.LearnedAbilityList, LearnedAbilityList);
        CheatSettingsData = read.CheatSettingsData;
        // The map manager has its own switch, which must be set to match the loaded settings.
        SaveMapManager.Instance.SetEncountEnable(CheatSettingsData.IsEnableEncount);
        new OwnedCharacterClient().UpdateChracterName();
        // Comes after characters and jobs have been moved, because AddReleaseJob changes both in
        // the manager in use.
        if (ReleasedJobs.Exists(static j => j.Id == Rows.Job.understudy)) // all coats are lent together; older games have lost some in a lesson
            foreach (var job in MasterManager.GetList<Job>())
                new UserDataClient().AddReleaseJob(job.Id);
    }

    /// <summary>
    /// The two lists must be different ones: the target is cleared first, and a list moved onto
    /// itself would end up empty.
    /// </summary>
    static void Move<T>(List<T> from, List<T> to)
    {
        to.Clear();
        to.AddRange(from);
    }

    /// <summary>The player's choices are a text of their own beside the game.</summary>
    public string ConfigToJSON() => Config.ToJSON();

    public void KeepOptions(Config config, CheatSettingsData help)
    {
        // Compared before the assignment below, which would make both sides equal. The map manager
        // is only told of a real change.
        if (help.IsEnableEncount != CheatSettingsData.IsEnableEncount)
            SaveMapManager.Instance.SetEncountEnable(help.IsEnableEncount);
        (Config, CheatSettingsData) = (config, help);
    }

    /// <summary>
    /// A damaged text gives default options and does not stop the loading.
    /// </summary>
    public void ConfigFromJson(string json) => Config = SavedText.Record<Config>(json) ?? new();
}
