using Vorn.Data.Master;
using Vorn.Data.User;

namespace Vorn.Management;

// Copies for the screens, and the questions they ask about the party. The order of members is that of the party, then everybody else who can be in it.
partial class UserDataManager
{
    /// <summary>Copies of all characters, or of those who can be in the party at present.</summary>
    public List<OwnedCharacterData> GetOwnedCharactersClone(bool isAll) =>
        [.. OwnedCharacterList.Where(c => isAll || c.IsEnableCorps).Select(c => new OwnedCharacterData(c))];

    public List<Corps> GetCorpsListClone() => corpsList.ConvertAll(c => c.Clone());

    public List<OwnedItemData> GetOwnedItemsClone() => Copies(NormalOwnedItems);

    public List<OwnedItemData> GetImportantOwnedItemsClone() => Copies(ImportantOwendItems);

    public List<OwnedItemData> GetAllOwnedItemsClone() => Copies(NormalOwnedItems.Concat(ImportantOwendItems));

    public List<OwnedItemData> GetWarehouseItemsClone() => Copies(WarehouseItemList);

    public List<Job> GetReleasedJobsClone() => [.. ReleasedJobs];

    static List<OwnedItemData> Copies(IEnumerable<OwnedItemData> items) => [.. items.Select(i => new OwnedItemData(i))];

    public OwnedItemData? SearchOwnedItem(int contentId) => NormalOwnedItems.GetValueOrDefault(contentId);

    OwnedCharacterData? Find(int characterId) => OwnedCharacterList.Find(c => c.Id == characterId);

    static OwnedCharacterData? Copy(OwnedCharacterData? character) => character is null ? null : new(character);

    /// <summary>A copy of who stands at this position of the party.</summary>
    public OwnedCharacterData? GetMemberData(int index) => (uint)index < corpsList.Count ? Copy(Find(corpsList[index].CharacterId)) : null;

    /// <summary>Copies of the whole party; null when anybody is missing.</summary>
    public List<OwnedCharacterData>? GetPartyMemberData()
    {
        var members = corpsList.ConvertAll(c => Find(c.CharacterId));
        return members.Contains(null) ? null : members.ConvertAll(m => new OwnedCharacterData(m!));
    }

    /// <summary>The positions that are taken.</summary>
    public List<int> GetMemberIndexList() => [.. Enumerable.Range(0, corpsList.Count).Where(i => corpsList[i].CharacterId != 0)];

    /// <summary>The place whose member walks in front: the chosen one, or the next that is taken; -1 in an empty party.</summary>
    public int GetLeaderIndex(int chosen) =>
        GetMemberIndexList() is not { Count: > 0 } taken ? -1
        : taken.Contains(chosen) ? chosen
        : GetCorpsNextIndex(chosen);

    /// <summary>The next position of the party that is taken; after the last comes the first.</summary>
    public int GetCorpsNextIndex(int targetIndex)
    {
        var taken = GetMemberIndexList();
        int next = taken.FindIndex(i => i > targetIndex);
        return next >= 0 ? taken[next] : taken.FirstOrDefault();
    }

    public int GetCorpsPrevIndex(int targetIndex)
    {
        var taken = GetMemberIndexList();
        if (taken.Count == 0)
            return 0;
        return targetIndex == taken[0] ? taken[^1] : taken.LastOrDefault(i => i < targetIndex);
    }

    public bool IsExistCharacterInCorps(int charaUniqueId) => charaUniqueId != 0 && corpsList.Exists(c => c.CharacterId == charaUniqueId);

    public int GetAverageExpInPartyCharacter() =>
        (int)Math.Max(OwnedCharacterList.Where(c => c.IsEnableCorps).Select(c => (double)c.CurrentExp).DefaultIfEmpty().Average(), 0);
}
