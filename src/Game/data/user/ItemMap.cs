using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Vorn.Data.User;

/// <summary>
/// Stacks by content, in the order in which menus list them. A stack that goes leaves its place to the next new one, unless the gaps are
/// closed before.
/// </summary>
public sealed partial class ItemMap : IReadOnlyCollection<OwnedItemData>
{
    readonly List<OwnedItemData?> stacks = [];
    readonly Dictionary<int, int> places = [];
    readonly Stack<int> gaps = [];

    public int Count => places.Count;
    public IReadOnlyCollection<OwnedItemData> Values => this;

    public OwnedItemData? GetValueOrDefault(int contentId) => places.TryGetValue(contentId, out int place) ? stacks[place] : null;

    public bool TryGetValue(int contentId, [NotNullWhen(true)] out OwnedItemData? stack) => (stack = GetValueOrDefault(contentId)) != null;

    /// <summary>Adds the only stack of its content.</summary>
    public void Add(OwnedItemData stack)
    {
        places.Add(stack.ContentId, gaps.TryPeek(out int place) ? place : stacks.Count);
        if (gaps.TryPop(out place))
            stacks[place] = stack;
        else
            stacks.Add(stack);
    }

    public bool Remove(int contentId)
    {
        if (!places.Remove(contentId, out int place))
            return false;
        stacks[place] = null;
        gaps.Push(place);
        return true;
    }

    /// <summary>Closes the gaps: what comes next goes to the end.</summary>
    public void Compact()
    {
        if (gaps.Count > 0)
            Reset([.. this]);
    }

    public void Reset(IReadOnlyCollection<OwnedItemData> content)
    {
        Clear();
        foreach (var stack in content)
            Add(stack);
    }

    public void Clear()
    {
        stacks.Clear();
        places.Clear();
        gaps.Clear();
    }

    public IEnumerator<OwnedItemData> GetEnumerator()
    {
        foreach (var stack in stacks)
            if (stack != null)
                yield return stack;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
