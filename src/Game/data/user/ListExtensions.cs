namespace Vorn.Data.User;

static class ListExtensions
{
    /// <summary>Adds what is not there yet; true when it was added.</summary>
    public static bool AddOnce<T>(this List<T> list, T item)
    {
        if (list.Contains(item))
            return false;
        list.Add(item);
        return true;
    }
}
