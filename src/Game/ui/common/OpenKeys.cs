/*
 * Repeats the base step from each closed entry until isOpen accepts one; otherwise the index
 * stays.
 */
namespace Vorn.UI;

/// <summary>Keys pass over entries that are not open now.</summary>
sealed class OpenKeys(Func<int, bool> isOpen) : ListKeys
{
    public override int Next(int index, int count, int columns, ListMove move, bool isPress)
    {
        int at = index,
            next;
        // Ends when the base step no longer moves or is back at the start.
        while ((next = base.Next(at, count, columns, move, isPress)) != at && next != index)
        {
            if (isOpen(next))
                return next;
            at = next;
        }
        return index;
    }
}
