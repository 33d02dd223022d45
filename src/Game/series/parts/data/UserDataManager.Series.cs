using Vorn.Data.User;

namespace Vorn.Management;

partial class UserDataManager
{
    public bool IsOpenedGameBoosterWindow
    {
        get => saveData.IsOpenedGameBoosterWindow;
        set => saveData.IsOpenedGameBoosterWindow = value;
    }

    public List<OwnedTransportationData> GetOwnedTransportationsClone() => OwnedTransportationList.ConvertAll(t => t.Clone());

    public IReadOnlyCollection<OwnedItemData> GetReadOnlyOwnedItems() => NormalOwnedItems;

    IEnumerable<OwnedCharacterData> Waiting => OwnedCharacterList.Where(c => c.IsEnableCorps && !IsExistCharacterInCorps(c.Id));

    List<int> MemberOrder => [.. corpsList.Where(c => c.CharacterId != 0).Select(c => c.CharacterId), .. Waiting.Select(c => c.Id)];

    /// <summary>A copy of who comes at this place in the order of members.</summary>
    public OwnedCharacterData? GetAllMemberData(int index)
    {
        int id = MemberOrder.ElementAtOrDefault(index);
        return Copy(OwnedCharacterList.Find(c => c.Id == id && c.IsEnableCorps));
    }

    /// <summary>The positions that are taken, and numbers after them for those who wait.</summary>
    public List<int> GetEnableCorpsMemberIndexList()
    {
        var indexes = GetMemberIndexList();
        return [.. indexes, .. Enumerable.Range(indexes.LastOrDefault() + 1, Waiting.Count())];
    }

    /// <summary>The next place in the order of members; after the last comes the first.</summary>
    public int GetMemberNextIndex(int targetIndex)
    {
        int next = Math.Max(targetIndex + 1, 0);
        return next < MemberOrder.Count ? next : 0;
    }

    public int GetMemberPrevIndex(int targetIndex) =>
        Math.Max(Math.Min(targetIndex == 0 ? int.MaxValue : targetIndex - 1, MemberOrder.Count - 1), 0);

    public void AddOwnedTransportationList(IEnumerable<OwnedTransportationData> list) => OwnedTransportationList.AddRange(list);

    /// <summary>Remembers where a vehicle was left; false for one that the party has not.</summary>
    public bool SetTransportationData(OwnedTransportationData? data) =>
        data != null && OwnedTransportationList.Find(t => t.Id == data.Id)?.SetData(data) == true;
}
