/*
 * Changes crystal flags that already exist and removes owned magic by content id.
 */
using Vorn.Defaine.Content;

namespace Vorn.Management;

partial class UserDataClient
{
    public void SetCrystalFlag(int index, bool falg)
    {
        // Checked first, because the assignment would otherwise add an unknown index as a new
        // flag.
        if (!Data.OwendCrystalFlags.ContainsKey(index))
            throw new KeyNotFoundException($"Crystal index not found: {index}");
        Data.OwendCrystalFlags[index] = falg;
    }

    public void RemoveOwnedMagic(int contentId) => Remove(Data.OwnedMagicList, contentId, ContentType.Ability, "MagicList");
}
