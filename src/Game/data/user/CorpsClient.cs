/*
 * Edits the party's positions and the saved formations, both held in UserDataManager. Changes to
 * the party end in Store, which copies it into the formation in use; changes to that formation end
 * in Fill, which copies it back into the party. Initialize must have built the lists before
 * positions are edited.
 */
using Vorn.Data.User;
using Vorn.Defaine.User;

namespace Vorn.Management;

/// <summary>
/// Who stands where. Changes of the party also go into the saved formation in use; party and formations never share an entry.
/// </summary>
public sealed partial class CorpsClient
{
    static readonly Kept<CorpsClient> own = new(static () => new());
    public static CorpsClient Instance => own.Value;

    static UserDataManager Data => UserDataManager.Instance;
    static List<Corps> Party => Data.corpsList;
    static int Size => SystemConfig.Instance.MemberMaxCount;

    /// <summary>Nobody anywhere, all in the front row.</summary>
    public void Initialize()
    {
        Party.Clear();
        for (int i = 0; i < Size; i++)
            Party.Add(new() { Id = CorpsId.Front });
        // Each formation gets a copy of its own; a shared list would let an edit of one show in
        // the others.
        foreach (var slot in Enum.GetValues<UserDataManager.CorpsSlot>())
            Data.CorpsSlots[(int)slot] = Copy(Party);
        Data.CorpsSlotIndex = 0;
    }

    public void Set(int index, int characterId, CorpsId id)
    {
        if (!IsPosition(index))
            return;
        Party[index] = new() { Id = id, CharacterId = characterId };
        Store();
    }

    public void Remove(int index)
    {
        if (!IsPosition(index))
            return;
        Party[index].CharacterId = 0;
        Store();
    }

    /// <summary>From front to back, or to the front.</summary>
    public void Switch(int index) => SwitchByIndex(index, Party[index].Id == CorpsId.Front ? CorpsId.Back : CorpsId.Front);

    public void SwitchByIndex(int index, CorpsId id)
    {
        // An index past the end changes no row.
        if (index < Party.Count)
            Party[index].Id = id;
        Store();
    }

    /// <summary>Two members change places; their rows go with them or stay.</summary>
    public void SortByIndex(int fromIndex, int toIndex, bool isChangeId)
    {
        if (fromIndex >= Size || toIndex >= Size)
            return;
        // The two entries stay where they are in the list and only their contents are exchanged,
        // so without isChangeId each position keeps its row.
        var (from, to) = (Party[fromIndex], Party[toIndex]);
        (from.CharacterId, to.CharacterId) = (to.CharacterId, from.CharacterId);
        if (isChangeId)
            (from.Id, to.Id) = (to.Id, from.Id);
        Store();
    }

    /// <summary>The party takes this formation; the one in use stays in use.</summary>
    public void SwitchSlot(UserDataManager.CorpsSlot slot) => Fill(slot);

    public void SetSlot(UserDataManager.CorpsSlot slot, int index, int characterId, CorpsId id)
    {
        if (!IsPosition(index))
            return;
        Data.CorpsSlots[(int)slot][index] = new() { Id = id, CharacterId = characterId };
        // Only the formation in use is mirrored by the party; edits to another one wait until
        // SwitchSlot loads it.
        if ((int)slot == Data.CorpsSlotIndex)
            Fill(slot);
    }

    public void RemoveSlot(UserDataManager.CorpsSlot slot, int index)
    {
        if (!IsPosition(index))
            return;
        Data.CorpsSlots[(int)slot][index].CharacterId = 0;
        if ((int)slot == Data.CorpsSlotIndex)
            Fill(slot);
    }

    static bool IsPosition(int index)
    {
        // The cast turns a negative index into a huge number, -1 into 4294967295, so one
        // comparison covers both ends.
        if ((uint)index < Size)
            return true;
        LogManager.Instance.LogError(LogManager.Tag.General, $"CorpsClient error index {index} : MemberMaxCount : {Size}");
        return false;
    }

    /// <summary>
    /// Clones every entry, since a new list alone would still share the Corps objects.
    /// </summary>
    static List<Corps> Copy(List<Corps> entries) => entries.ConvertAll(e => e.Clone());

    static void Store() => Data.CorpsSlots[Data.CorpsSlotIndex] = Copy(Party);

    static void Fill(UserDataManager.CorpsSlot slot)
    {
        // The party's list object is kept and refilled, so whoever holds it sees the new
        // formation.
        var entries = Copy(Data.CorpsSlots[(int)slot]);
        Party.Clear();
        Party.AddRange(entries);
    }
}
