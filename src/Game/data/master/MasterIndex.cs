namespace Vorn.Data.Master;

/// <summary>Finds the rows of a table by any value of theirs, in table order. Built when first asked, anew after the table was loaded anew.</summary>
public sealed class MasterIndex<T, TKey>(Func<T, TKey> key) where T : MasterBase where TKey : notnull
{
    (MasterTable<T> Table, Dictionary<TKey, T[]> Rows)? index;

    /// <summary>All rows with this value; none is an empty array.</summary>
    public T[] this[TKey value] => Rows.GetValueOrDefault(value) ?? [];

    /// <summary>The first row with this value.</summary>
    public T? First(TKey value) => Rows.GetValueOrDefault(value)?[0];

    Dictionary<TKey, T[]> Rows
    {
        get
        {
            var table = MasterTable<T>.Loaded;
            if (index is not { } known || known.Table != table) index = known = (table, table.GroupBy(key).ToDictionary(g => g.Key, g => g.ToArray()));
            return known.Rows;
        }
    }
}
