using System.Globalization;

namespace Vorn.Map;

/// <summary>A place to come back to: a map, and where one arrives there.</summary>
public sealed record TelepoCacheItem(int MapId, int PointInObjectId)
{
    public string KeyName => $"{MapId}-{PointInObjectId}";
}

/// <summary>The way back out of a cave, for scripts.</summary>
public interface ITelepoCacheAccessor
{
    int GetCacheSize();

    /// <summary>0 is the place outside of everything; null when there are not so many.</summary>
    TelepoCacheItem? GetCacheItem(int index);
    void RemoveAll();

    /// <summary>Takes the last place off.</summary>
    TelepoCacheItem? Pop();
    TelepoCacheItem? Peek();
    void Add(int mapId, int pointInObjectId);
}

/// <summary>The places that the player went into one out of the other, and could be taken back to.</summary>
public sealed class TelepoCache : ITelepoCacheAccessor
{
    const char splitKey = '-',
        splitSave = '/';

    readonly List<TelepoCacheItem> items = [];

    public int GetCacheSize() => items.Count;

    public TelepoCacheItem? GetCacheItem(int index) => items.ElementAtOrDefault(index);

    public void RemoveAll() => items.Clear();

    public TelepoCacheItem? Peek() => items.LastOrDefault();

    public TelepoCacheItem? Pop()
    {
        var top = Peek();
        if (top != null)
            items.RemoveAt(items.Count - 1);
        return top;
    }

    public void Add(int mapId, int pointInObjectId) => items.Add(new(mapId, pointInObjectId));

    /// <summary>A way out whose arrival point is not on the map leads nowhere back.</summary>
    public void Add(TelepoPointData telepo)
    {
        if (telepo.CreateCacheItem() is { } item)
            items.Add(item);
    }

    /// <summary>As it is saved: "12-3/40-7".</summary>
    public string GetDataFormat() => string.Join(splitSave, items.Select(i => i.KeyName));

    /// <summary>Reads a saved text, as far as it can be read.</summary>
    public void Restore(string data)
    {
        items.Clear();
        foreach (string item in data.Split(splitSave))
        {
            if (
                item.Split(splitKey) is not [var map, var point, ..]
                || !int.TryParse(map, CultureInfo.InvariantCulture, out int mapId)
                || !int.TryParse(point, CultureInfo.InvariantCulture, out int pointId)
            )
                return;
            Add(mapId, pointId);
        }
    }
}
