using System.Collections;

namespace Engine;

/// <summary>A map that may outlive its members: a gone one reads as null, like a key that was never there. Walked in the order of adding.</summary>
public sealed class LiveMap<TKey, T> : IEnumerable<KeyValuePair<TKey, T>>
    where TKey : notnull
    where T : class
{
    readonly OrderedDictionary<TKey, T> items = [];

    /// <summary>The member; null when it is absent or gone. Setting null removes the key.</summary>
    public T? this[TKey key]
    {
        get => items.TryGetValue(key, out var x) ? x.Live() : null;
        set
        {
            if (value is null)
                items.Remove(key);
            else
                items[key] = value;
        }
    }

    public bool Has(TKey key) => this[key] is not null;

    public bool Remove(TKey key) => items.Remove(key);

    public void Clear() => items.Clear();

    public IEnumerator<KeyValuePair<TKey, T>> GetEnumerator()
    {
        for (int i = 0; i < items.Count; i++)
        {
            var pair = items.GetAt(i);
            if (pair.Value.Live() is not null)
                yield return pair;
        }
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
