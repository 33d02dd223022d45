namespace Vorn.Data.Master;

/// <summary>Finds the rows of a table by any value of theirs, in table order.</summary>
public sealed class MasterIndex<T, TKey>(Func<T, TKey> key)
    where T : MasterBase
    where TKey : notnull
{
    readonly MasterCache<Dictionary<TKey, T[]>> rows = new(() =>
        MasterManager.GetList<T>().GroupBy(key).ToDictionary(g => g.Key, g => g.ToArray())
    );

    /// <summary>All rows with this value; none is an empty array.</summary>
    public T[] this[TKey value] => rows.Value.GetValueOrDefault(value) ?? [];

    /// <summary>The first row with this value.</summary>
    public T? First(TKey value) => rows.Value.GetValueOrDefault(value)?[0];
}
