namespace Vorn.Systems;

/// <summary>Hands out used objects again, each put in order when it was given back.</summary>
public sealed class ObjectPool<T>
    where T : new()
{
    readonly Queue<T> pool = new();
    readonly Action<T>? initializer;

    public ObjectPool(Action<T>? initializer = null, int reserve = 0)
    {
        this.initializer = initializer;
        for (int i = 0; i < reserve; i++)
            pool.Enqueue(new T());
    }

    public T Get() => pool.TryDequeue(out var item) ? item : new T();

    public void Add(T? item)
    {
        if (item is null)
            return;
        initializer?.Invoke(item);
        pool.Enqueue(item);
    }
}

/// <summary>One pool of lists for each kind of entry.</summary>
public static class ListPool
{
    static class Internal<T>
    {
        internal static readonly ObjectPool<List<T>> pool = new(list => list.Clear());
    }

    public static List<T> Get<T>() => Internal<T>.pool.Get();

    public static void Add<T>(List<T>? list) => Internal<T>.pool.Add(list);
}
