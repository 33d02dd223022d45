namespace Engine;

/// <summary>A map that is walked in the order in which its keys came; a replaced value keeps its place.</summary>
public class OrderedMap<TKey, TValue> : OrderedDictionary<TKey, TValue>
    where TKey : notnull
{
    public OrderedMap() { }

    public OrderedMap(IEnumerable<KeyValuePair<TKey, TValue>> pairs)
        : base(pairs) { }
}
