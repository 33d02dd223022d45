using Engine;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>
/// The line at the lower edge of a screen that tells what the keys do: at most four at a time, or as many as a narrow window has room for, the way back at the
/// end. What is left takes turns.
/// </summary>
public sealed partial class KeyHelpController : Component
{
    public const float WaitTime = 2;
    public const int PageMaxCount = 4;

    /// <summary>Everybody knows what directions do.</summary>
    const string notViewMessage = "MENU_KEY_HELP_SELECTION";

    readonly LiveList<KeyIconController> contentList = new();
    readonly List<KeyHelpIconData> allList = [],
        next = [];
    int pageIndex,
        room = PageMaxCount; // so many fit
    float waited,
        width;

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
        Begin(PageMaxCount);
    }

    void Begin(int room)
    {
        (this.room, pageIndex) = (room, 0);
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

    int Pages => (allList.Count + room - 1) / room;

    /// <summary>The first page has what is needed most.</summary>
    void UpdateView()
    {
        waited = 0;
        int end = allList.Count - pageIndex * room,
            first = Math.Max(0, end - room);
        for (int i = 0; i < contentList.Count; i++)
        {
            if (contentList[i] is not { } icon)
                continue;
            icon.Node.Active = first + i < end;
            if (first + i < end)
                icon.SetIconData(allList[first + i]);
        }
    }

    /// <summary>The line begins at the right: what is too long leaves it at the left.</summary>
    bool IsTooLong()
    {
        var own = Node.Box!.Area;
        return contentList[0] is { Node: { Active: true, Box: { } first } } && first.Node.Place.X + first.Area.X < own.X - 1;
    }

    protected override void OnUpdate()
    {
        if (width != Node.Box!.Measured.X)
        {
            width = Node.Box.Measured.X;
            Begin(PageMaxCount);
        }
        else if (room > 1 && IsTooLong())
            Begin(room - 1);
        if (Pages < 2 || (waited += Clock.Delta) < WaitTime)
            return;
        pageIndex = (pageIndex + 1) % Pages;
        UpdateView();
    }
}
