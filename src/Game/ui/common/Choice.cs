using Engine;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>How a list stands in its screen.</summary>
public enum ListTurn
{
    /// <summary>The player has not come to it.</summary>
    NotYet,

    /// <summary>He has chosen in it and is further on.</summary>
    Held,

    /// <summary>His keys and his mouse are for it.</summary>
    Keys,

    /// <summary>It lies beside others under his fingers.</summary>
    Fingers,
}

/// <summary>A list as its screen sees it.</summary>
public partial interface IChoice
{
    ListTurn Turn { get; set; }

    /// <summary>There are more entries than a page key passes over.</summary>
    bool HasPages { get; }

    /// <summary>The player comes to it from before.</summary>
    void Begin();

    /// <summary>Once a frame.</summary>
    void Update();

    /// <summary>What the mouse has clicked in this frame while the keys are for another list.</summary>
    int? TakeClick();

    int Count { get; }
    int Index { get; }

    /// <summary>The first such entry; -1 for none.</summary>
    int Find(Func<object?, bool> isWanted);

    /// <summary>The key that leads a step nearer to an entry.</summary>
    Key KeyTo(int index);
    void Select(int index);
    void Choose();
}

/// <summary>
/// Entries to choose from. Keys, mouse and fingers, sounds, colours, scrolling and the memory of the cursor are the same everywhere; a screen says what the
/// entries are and what follows. The first row in the template, mostly asleep, is the pattern of all. A list that sleeps itself is seen when its turn comes.
/// </summary>
public sealed partial class Choice<T, TRow> : IChoice
    where TRow : ChoiceRow<T>
{
    readonly RowGrid<TRow> grid;
    readonly ListKeys keys;
    readonly bool isAlwaysSeen;
    readonly Dictionary<int, int> places = [];
    IReadOnlyList<T> entries = [];
    int made,
        version;
    InputGuard guard;

    partial Node node { get; set; }
    partial Group? hits { get; set; }

    public required Action<T> Chosen { get; init; }

    /// <summary>Says why an entry can't be chosen.</summary>
    public Action<T>? Refused { get; init; }

    /// <summary>The cursor has come to an entry, or the entry is another one now.</summary>
    public Action<T>? Focused { get; init; }

    /// <summary>Asked in each frame for all rows in sight.</summary>
    public Func<T, bool> IsPossible { get; init; } = static _ => true;

    /// <summary>Places that are kept for something that isn't there yet.</summary>
    public Func<T, bool> IsGap
    {
        init => grid.IsGap = i => value(entries[i]);
    }

    /// <summary>Entries that are meant besides the one under the cursor: one that was taken up, or all of them.</summary>
    public Func<T, bool> IsMarked { get; init; } = static _ => false;

    /// <summary>Where the cursor begins when it doesn't remember.</summary>
    public int First { get; set; }

    /// <summary>Whether the cursor comes back to where it was, if the player has set that.</summary>
    public bool Remembers { get; init; } = true;

    /// <summary>Whose list it is: the cursor remembers a place for each member.</summary>
    public int Owner { get; set; }

    /// <summary>Where no menu can be opened, the key for that chooses as well: it is mostly Return.</summary>
    public bool HearsMenuKey { get; init; }

    /// <summary>A key that is still held from the list before chooses as well, after a moment.</summary>
    public bool HearsHeldKey { get; set; }

    /// <summary>Entries side by side, if there is room for them.</summary>
    public int Columns { get; set; }

    /// <summary>A step beyond the first or the last line leads somewhere else.</summary>
    public Action? Above
    {
        get => grid.Above;
        set => grid.Above = value;
    }
    public Action? Below
    {
        get => grid.Below;
        set => grid.Below = value;
    }

    /// <summary>Hears the keys even while the game may not.</summary>
    public bool IgnoresBlocking { get; set; }

    /// <summary>Fingers choose with the first tap: there is nothing to look at before.</summary>
    public bool IsOneTap
    {
        get => grid.IsOneTap;
        init => grid.IsOneTap = value;
    }

    /// <summary>Keys and fingers side by side: a tap looks at an entry, and the next one chooses it.</summary>
    public bool LooksFirst { get; init; }

    /// <summary>Whoever hears the choice makes its sound.</summary>
    public bool IsSilent { get; set; }

    /// <summary>A list that scrolls.</summary>
    public Choice(CustomScrollView view, ListKeys? keys = null)
        : this(view.Node, view.Content.Node, keys) => grid = new(view, Make, Fill, _ => Tell(), Click, keys);

    /// <summary>Rows below a node, which lie as the template or its stack puts them.</summary>
    public Choice(Node rows, ListKeys? keys = null)
        : this(rows, rows, keys) => grid = new(rows, Make, Fill, _ => Tell(), Click, keys);

    Choice(Node node, Node rows, ListKeys? keys)
    {
        (this.node, this.keys, isAlwaysSeen, grid) = (node, keys ?? ListKeys.Usual, node.Active, null!);
        Columns = this.keys.Columns;
        hits = node.Get<Group>();
        foreach (var row in rows.Children)
            if (row.Get<TRow>() is not null)
                row.Active = false;
    }

    /// <summary>Those of the template first, then copies of its first one.</summary>
    TRow? Make(Node rows)
    {
        int seen = 0;
        TRow? pattern = null;
        foreach (var child in rows.Children)
        {
            if (child.Get<TRow>() is not { } row)
                continue;
            if (seen++ == made)
            {
                made++;
                return row;
            }
            pattern ??= row;
        }
        made++;
        return pattern?.Node.Copy(rows).Get<TRow>();
    }

    void Fill(TRow row, int index, bool isFocus) =>
        row.Fill(
            entries,
            version,
            index,
            IsPossible(entries[index]),
            isFocus && Turn != ListTurn.NotYet,
            IsMarked(entries[index]) && Turn != ListTurn.NotYet
        );

    /// <summary>The row that shows an entry, while it can be seen.</summary>
    public TRow? RowOf(int index) => grid[index];

    public int Index => grid.Index;
    public T? Current => Index < entries.Count ? entries[Index] : default;
    public IReadOnlyList<T> Entries => entries;
    public bool HasPages => keys.PageLines > 0 && Count > grid.PageLines * grid.Columns;
    bool IsHeard => Turn is ListTurn.Keys or ListTurn.Fingers;

    public ListTurn Turn
    {
        get;
        set
        {
            field = value;
            guard.Begin();
            grid.IsForFingers = LooksFirst || value == ListTurn.Fingers;
            node.Active = isAlwaysSeen || value != ListTurn.NotYet;
            hits?.TakesHits = IsHeard || isAlwaysSeen; // the mouse may come to a list before the keys do
            grid.cursor?.SetFocus(value == ListTurn.Held);
            grid.Update();
            ShowCursor();
            Tell();
        }
    }

    /// <summary>Other entries, or the same ones anew; the cursor stays if nobody says where it goes.</summary>
    public void Show(IReadOnlyList<T> entries, int? index = null)
    {
        this.entries = entries;
        version++;
        guard.Begin();
        grid.Show(entries.Count, Columns, index ?? Index, isSame: index is null);
        ShowCursor();
    }

    public void Select(int index) => grid.Select(index);

    public int Count => entries.Count;

    public int Find(Func<object?, bool> isWanted)
    {
        for (int i = 0; i < entries.Count; i++)
            if (isWanted(entries[i]))
                return i;
        return -1;
    }

    public Key KeyTo(int index) =>
        keys.Hears(ListMove.Right, Count, grid.Columns) ? (index < Index ? Key.Left : Key.Right)
        : index < Index ? Key.Up
        : Key.Down;

    public void Begin() =>
        grid.Select(Remembers && UserDataManager.Instance.Config.IsCursorMemory ? places.GetValueOrDefault(Owner, First) : First);

    void Tell()
    {
        if (!IsHeard || Index >= entries.Count)
            return;
        places[Owner] = Index;
        Focused?.Invoke(entries[Index]);
    }

    void ShowCursor()
    {
        if (Turn == ListTurn.NotYet)
            grid.cursor?.Node.Active = false;
    }

    public void Update()
    {
        if (!node.Active)
            return;
        if (Turn == ListTurn.Keys)
            grid.UpdateKeys(IgnoresBlocking);
        else if (Turn == ListTurn.Fingers)
            grid.UpdatePointer();
        grid.Update();
        ShowCursor();
        if (Turn != ListTurn.Keys)
            return;
        guard.Update();
        if (HearsMenuKey ? MenuKeys.TakeChosen(IgnoresBlocking) : MenuKeys.Take(Key.Action, IgnoresBlocking))
            Choose();
        else if (HearsHeldKey && guard.IsOver && MenuKeys.Held(Key.Action))
            Choose(Index, isHeld: true);
    }

    public int? TakeClick() => grid.TakeClick();

    void Click(int index)
    {
        if (index != Index && IsPossible(entries[index]))
            Select(index);
        Choose(index);
    }

    /// <summary>What is under the cursor: the key for it, or a button.</summary>
    public void Choose() => Choose(Index);

    void Choose(int index, bool isHeld = false)
    {
        if (index >= entries.Count)
            return;
        var entry = entries[index];
        bool isPossible = IsPossible(entry);
        if (!isPossible && !isHeld)
            MenuSound.Play(SystemSeDefine.BeepId);
        else if (isPossible && !IsSilent)
            MenuSound.Play(SystemSeDefine.ChoiceId);
        if (isPossible)
            Chosen(entry);
        else if (!isHeld)
            Refused?.Invoke(entry);
    }
}
