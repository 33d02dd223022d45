using Engine;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>The line at the lower edge of a screen that tells what the keys do: at most four at a time, the way back at the end. More than four take turns.</summary>
public sealed partial class KeyHelpController : Component
{
    public const float WaitTime = 2;
    public const int PageMaxCount = 4;

    /// <summary>Everybody knows what directions do.</summary>
    const string notViewMessage = "MENU_KEY_HELP_SELECTION";

    readonly LiveList<KeyIconController> contentList = new();
    readonly List<KeyHelpIconData> allList = [],
        next = [];
    int pageIndex;
    float waited;

    /// <summary>From the right end of the line to the left; all other keys come before these.</summary>
    static readonly Key[][] places =
    [
        [Key.Cancel],
        [Key.Action],
        [Key.Up, Key.Down, Key.Left, Key.Right],
        [Key.Menu],
        [Key.Shortcut],
        [Key.PageUp, Key.PageDown],
    ];

    static int GetHierarchy(Key key)
    {
        for (int i = 0; i < places.Length; i++)
            foreach (var known in places[i])
                if (known.Name == key.Name)
                    return i;
        return places.Length;
    }

    /// <summary>The same ones again cost nothing.</summary>
    public void SetValues(IReadOnlyList<KeyHelpIconData> values)
    {
        next.Clear();
        foreach (var value in values)
            if (value.MessageId != notViewMessage)
                Insert(value);
        if (next.Count > 0 && next.Count == allList.Count && IsShown())
            return;
        allList.Clear();
        allList.AddRange(next);
        pageIndex = 0;
        UpdateView();
    }

    void Insert(KeyHelpIconData value)
    {
        int at = next.Count;
        while (at > 0 && GetHierarchy(next[at - 1].Keys[0]) < GetHierarchy(value.Keys[0]))
            at--;
        next.Insert(at, value);
    }

    bool IsShown()
    {
        for (int i = 0; i < next.Count; i++)
            if (next[i] != allList[i])
                return false;
        return true;
    }

    int Pages => (allList.Count + PageMaxCount - 1) / PageMaxCount;

    /// <summary>The first page has what is needed most.</summary>
    void UpdateView()
    {
        waited = 0;
        int end = allList.Count - pageIndex * PageMaxCount,
            first = Math.Max(0, end - PageMaxCount);
        for (int i = 0; i < contentList.Count; i++)
        {
            if (contentList[i] is not { } icon)
                continue;
            icon.Node.Active = first + i < end;
            if (first + i < end)
                icon.SetIconData(allList[first + i]);
        }
    }

    protected override void OnUpdate()
    {
        if (Pages < 2 || (waited += Clock.Delta) < WaitTime)
            return;
        pageIndex = (pageIndex + 1) % Pages;
        UpdateView();
    }
}
