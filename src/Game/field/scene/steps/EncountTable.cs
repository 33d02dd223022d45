using Vorn.Data.Master;

namespace Vorn.Map;

/// <summary>Parties of monsters, and how often each of them is met.</summary>
public sealed class EncountTable
{
    const int kSlots = 16;

    readonly Dictionary<int, MonsterParty> encountDic = [];
    readonly List<(int Sum, int Slot)> fractionDic = [];

    public int MonsterSetId { get; }
    public bool IsEncountData => encountDic.Count > 0;

    EncountTable(MonsterSet set)
    {
        MonsterSetId = set.Id;
        int sum = 0;
        for (int i = 1; i <= kSlots; i++)
        {
            if (MasterManager.GetData<MonsterParty>(set.MonsterSetAt(i)) is { } party)
                encountDic[i] = party;
            if (set.MonsterSetRateAt(i) is > 0 and var rate)
                fractionDic.Add((sum += rate, i));
        }
    }

    /// <summary>Null when there is no such set.</summary>
    public static EncountTable? Create(int monsterSetId) => MasterManager.GetData<MonsterSet>(monsterSetId) is { } set ? new(set) : null;

    /// <summary>The story may send others in their place.</summary>
    public MonsterParty? GetEncountData(int slot, bool isSpecialEncount)
    {
        var party = encountDic.GetValueOrDefault(slot);
        if (party is null || !isSpecialEncount)
            return party;
        return Serial.ProviderManager.Instance.SpcialFlagProvider.SpecialEncountExchangePartyId(party);
    }

    /// <summary>The party for a number of 1000; -1 when the set leaves it out.</summary>
    public int GetFractionNumber(int value)
    {
        foreach (var (sum, slot) in fractionDic)
            if (value <= sum)
                return slot;
        return -1;
    }
}
