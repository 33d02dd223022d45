using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Vorn.Data.Master;

/// <summary>The rows of one table in the order of its text, also to be found by key.</summary>
public sealed class MasterTable<T> : IReadOnlyCollection<T>
    where T : MasterBase
{
    readonly List<T> rows = [];
    readonly Dictionary<int, int> places = [];

    internal static MasterTable<T> Loaded { get; set; } = new();

    /// <summary>Lines that could not be read.</summary>
    public int Faults { get; internal set; }

    public int Count => rows.Count;
    public T? this[int id] => places.TryGetValue(id, out int place) ? rows[place] : null;

    public bool TryGetValue(int id, [NotNullWhen(true)] out T? row) => (row = this[id]) != null;

    public List<T>.Enumerator GetEnumerator() => rows.GetEnumerator();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => rows.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => rows.GetEnumerator();

    /// <summary>False when the row took the place of an earlier one with its key.</summary>
    internal bool Set(T row)
    {
        if (places.TryAdd(row.PrimaryKey(), rows.Count))
        {
            rows.Add(row);
            return true;
        }
        rows[places[row.PrimaryKey()]] = row;
        return false;
    }
}
