namespace Engine;

/// <summary>Sorting that keeps what was in order in order.</summary>
public static class Sorting
{
    /// <summary>Sorts in place and leaves equal items in the order they had, which List.Sort does not.</summary>
    public static void SortStably<T>(this List<T> list, Comparison<T> compare)
    {
        var sorted = list.Order(Comparer<T>.Create(compare)).ToArray();
        sorted.CopyTo(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(list));
    }
}
