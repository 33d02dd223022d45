/*
 * Answers by a key lookup in places, without fetching the item.
 */
namespace Vorn.Data.User;

partial class ItemMap
{
    public bool ContainsKey(int contentId) => places.ContainsKey(contentId);
}
