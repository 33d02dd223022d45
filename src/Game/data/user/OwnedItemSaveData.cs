/*
 * Holds what a save keeps of a stack: content id and count.
 */
using Engine;

namespace Vorn.Data.User;

[JsonRecord]
public sealed partial class OwnedItemSaveData
{
    public int ContentId { get; set; }
    public int Count { get; set; }
}
