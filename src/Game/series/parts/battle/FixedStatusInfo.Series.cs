/*
 * Returns haveItems as it stands, with no copy or filtering done here.
 */
using Vorn.Data.User;

namespace Vorn.Battle;

partial class FixedStatusInfo
{
    public List<OwnedItemData> GetItemData() => haveItems;
}
