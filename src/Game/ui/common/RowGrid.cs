using System.Numerics;
using Engine;
using Vorn.Defaine.Audio;
using Edge = Vorn.UI.CustomScrollView.WithinRangeType;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>A row that can be chosen.</summary>
public interface IListRow
{
    GUIClickController clickController { get; }
    Node cursorParent { get; }
}

/// <summary>
/// The rows of a list, and a cursor that goes through it. A list that scrolls may have any length: there are only as many rows as can be seen, and those
/// that leave the window come back at its other side and are filled again. Rows of a plain node stay where its template or its stack puts them.
/// </summary>
public sealed partial class RowGrid<TRow>
    where TRow : Component, IListRow
{
    const int spareLines = 2;
    const float notch = 192; // units that a notch of the wheel moves the list, or the whole lines next to that

    readonly LiveList<TRow> rows = new();
    readonly List<int> shown = []; // the entry of each row; -1 for none
    readonly RepeatMoves moves;
    readonly ListKeys keys;
    readonly Func<Node, TRow?> create;
    readonly Action<int> selected,
        chosen;
    readonly Action<TRow, int, bool> fill;
    readonly float height; // of a row, as its template has it
    (int Index, int Frame) clicked = (-1, -1);

    /// <summary>None when the rows don't scroll.</summary>
    partial CustomScrollView? view { get; set; }
    partial Node content { get; set; }
    internal partial Cursor? cursor { get; private set; }

    public int Count { get; private set; }
    public int Columns { get; private set; } = 1;
    public int Index { get; private set; }
    public float Gap { get; init; } = 16;

    /// <summary>Lines that a page key goes over: none is passed unseen.</summary>
    public int PageLines =>
        view is { } scrolled ? Math.Min(keys.PageLines, Math.Max(1, (int)(scrolled.Viewport.Measured.Y / height + .01f))) : keys.PageLines;

    /// <summary>A finger looks at an entry first and chooses it with the next tap; a click of the mouse chooses at once.</summary>
    public bool IsForFingers { get; set; }

    /// <summary>For fingers: the first tap chooses, and the cursor stays where it is if nothing comes of it.</summary>
    public bool IsOneTap { get; set; }

    /// <summary>Places that hold nothing: the cursor passes them, and they can't be clicked.</summary>
    public Func<int, bool>? IsGap { get; set; }

    /// <summary>A step beyond the first or the last line.</summary>
    public Action? Above { get; set; }
    public Action? Below { get; set; }

    /// <param name="create">Makes a row below this node.</param>
    /// <param name="fill">Shows an entry in a row, with the cursor or without it; once a frame for each row in sight.</param>
    /// <param name="selected">The cursor has come to an entry.</param>
    /// <param name="chosen">An entry was clicked.</param>
    public RowGrid(
        CustomScrollView view,
        Func<Node, TRow?> create,
        Action<TRow, int, bool> fill,
        Action<int> selected,
        Action<int> chosen,
        ListKeys? keys = null
    )
        : this(view.Content.Node, create, fill, selected, chosen, keys)
    {
        this.view = view;
        cursor = Cursor.Genelate(view.Viewport.Node);
        view.Beyond = step =>
        {
            (step < 0 ? Above : Below)?.Invoke();
            MenuSound.Play(SystemSeDefine.ChoiceId);
        };
        Add();
        height = rows[0]?.Node.Box?.Size.Y ?? 64;
        view.Notch = Math.Max(1, MathF.Round(notch / height)) * height;
        Update();
    }

    /// <summary>Rows that don't scroll.</summary>
    public RowGrid(
        Node content,
        Func<Node, TRow?> create,
        Action<TRow, int, bool> fill,
        Action<int> selected,
        Action<int> chosen,
        ListKeys? keys = null
    )
    {
        (this.content, this.create, this.fill, this.selected, this.chosen) = (content, create, fill, selected, chosen);
        this.keys = keys ?? ListKeys.Usual;
        moves = new(
            this.keys.Acceleration,
            this.keys.LeastWait,
            (Key.Up, () => Move(ListMove.Up)),
            (Key.Down, () => Move(ListMove.Down)),
            (Key.Left, () => Move(ListMove.Left)),
            (Key.Right, () => Move(ListMove.Right)),
            (Key.PageUp, () => Move(ListMove.PageUp)),
            (Key.PageDown, () => Move(ListMove.PageDown))
        )
        {
            IsScaled = this.keys.IsScaled,
        };
    }

    /// <summary>The row that shows an entry; none while it is out of sight.</summary>
    public TRow? this[int index] => shown.IndexOf(index) is >= 0 and var slot ? rows[slot] : null;

    /// <summary>Begins a list with the cursor on one of its entries.</summary>
    /// <param name="isSame">The list stays where it was scrolled to.</param>
    public void Show(int count, int columns = 1, int index = 0, bool isSame = false)
    {
        float place = isSame && view is not null ? view.Scrolled : 0;
        (Count, Columns) = (count, columns);
        if (view is { } scrolled)
        {
            Columns = Math.Clamp((int)(scrolled.Viewport.Measured.X / keys.LeastWidth), 1, columns);
            scrolled.Content.Size = scrolled.Content.Size with { Y = (count + Columns - 1) / Columns * height };
            scrolled.ResetPostion();
            scrolled.Scrolled = place;
        }
        Forget();
        Select(index);
    }

    void Forget()
    {
        for (int i = 0; i < shown.Count; i++)
            shown[i] = -1;
    }

    /// <summary>Puts the cursor there, and the row into view or at an edge of it.</summary>
    public void Select(int index, Edge edge = Edge.Non)
    {
        index = Math.Clamp(index, 0, Math.Max(0, Count - 1));
        if (IsGap is { } isGap)
            index = ListKeys.PassGaps(index, Count, 1, 1, isGap);
        if (Count > 0)
            view?.Reveal(index / Columns * height, height, edge);
        Go(index);
    }

    void Go(int index)
    {
        Index = index;
        cursor?.Index = index;
        selected(index);
        Update();
    }

    /// <summary>Once a frame: fills what can be seen.</summary>
    public void Update()
    {
        var (first, end) = InSight();
        while (rows.Count < end - first)
            Add();
        for (int i = first; i < end; i++)
            if (shown[i % rows.Count] != i && rows[i % rows.Count] is { } row)
                Put(row, i);
        for (int slot = 0; slot < rows.Count; slot++)
        {
            if (rows[slot] is not { } row)
                continue;
            row.Node.Active = shown[slot] >= first && shown[slot] < end;
            if (row.Node.Active)
                fill(row, shown[slot], shown[slot] == Index);
        }
        PutCursor(this[Index]);
    }

    /// <summary>The entries that need a row now.</summary>
    (int First, int End) InSight()
    {
        if (view is not { } scrolled)
            return (0, Count);
        int lines = (int)MathF.Ceiling(scrolled.Viewport.Measured.Y / height) + spareLines,
            first = Math.Max(0, (int)(scrolled.Scrolled / height)) * Columns;
        return (first, Math.Min(Count, first + lines * Columns));
    }

    void PutCursor(TRow? row)
    {
        if (view is null && cursor is null && row is not null)
            cursor = Cursor.Genelate(row.cursorParent);
        if (cursor is not { } pen)
            return;
        pen.Node.Active = !IsForFingers && row is { Node.Active: true, cursorParent.Active: true };
        if (view is not null)
            pen.SetSource(row?.cursorParent);
        else if (row is not null && pen.Node.Parent != row.cursorParent)
            pen.Node.MoveTo(row.cursorParent, Keep.Nothing);
    }

    void Add()
    {
        Forget(); // every entry may get another row
        if (view is null)
            cursor?.Node.MoveTo(content, Keep.Nothing); // it may stand in the row that is copied
        int slot = rows.Count;
        var row = create(content);
        row?.clickController.OnActionClick = () => clicked = (shown[slot], Clock.Frame);
        rows.Add(row);
        shown.Add(-1);
    }

    void Put(TRow row, int index)
    {
        shown[index % rows.Count] = index;
        if (view is null)
            return;
        int column = index % Columns;
        var box = Box.Of(row.Node);
        box.Tie(new(new((float)column / Columns, 1), new((column + 1f) / Columns, 1)));
        (box.Pivot, box.Size, box.Offset) = (new(.5f, 1), new(-Gap, height), new Vector2(0, -(index / Columns) * height));
    }

    /// <summary>What the player does in this frame: to be called only while the list is his.</summary>
    public void UpdateKeys(bool ignoreBlocking = false)
    {
        moves.IgnoresBlocking = ignoreBlocking;
        moves.Update();
        UpdatePointer();
    }

    /// <summary>The same without keys.</summary>
    public void UpdatePointer()
    {
        if (TakeClick() is { } index)
            Click(index);
        else if (!IsForFingers && Pointer.HasMoved)
            Follow();
    }

    /// <summary>The entry that was clicked in this frame; it is told once.</summary>
    public int? TakeClick()
    {
        var (index, frame) = clicked;
        clicked = (-1, -1);
        bool isEntry = frame == Clock.Frame && index >= 0 && index < Count && IsGap?.Invoke(index) != true;
        return isEntry ? index : null;
    }

    void Click(int index)
    {
        if (IsForFingers && IsOneTap)
        {
            chosen(index);
            return;
        }
        bool isThere = index == Index;
        if (!isThere)
            Select(index);
        if (isThere || !IsForFingers)
            chosen(index);
        else
            MenuSound.Play(SystemSeDefine.ChoiceId);
    }

    /// <summary>The cursor goes with the mouse. The list doesn't scroll by that, or it would run away below it.</summary>
    void Follow()
    {
        for (int slot = 0; slot < rows.Count; slot++)
            if (shown[slot] >= 0 && shown[slot] != Index && rows[slot] is { Node.IsShown: true, clickController.IsUnderPointer: true })
            {
                if (IsGap?.Invoke(shown[slot]) == true)
                    return;
                Go(shown[slot]);
                MenuSound.Play(SystemSeDefine.ChoiceId);
                return;
            }
    }

    void Move(ListMove move)
    {
        if (move == ListMove.Up && Index < Columns && Above is { } above)
            above();
        else if (move == ListMove.Down && Index / Columns >= (Count - 1) / Columns && Below is { } below)
            below();
        else if (keys.Hears(move, Count, Columns))
            Go(move);
        else
            return;
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }

    void Go(ListMove move)
    {
        bool isPage = move is ListMove.PageUp or ListMove.PageDown;
        int next = isPage ? ListKeys.Turn(Index, Count, Columns, move, PageLines) : keys.Next(Index, Count, Columns, move, moves.IsFresh);
        if (IsGap is { } isGap)
        {
            int step = move is ListMove.Up or ListMove.Left or ListMove.PageUp ? -1 : 1;
            next = ListKeys.PassGaps(next, Count, move is ListMove.Left or ListMove.Right ? 1 : Columns, step, isGap);
        }
        if (next != Index)
            Select(next, isPage ? Edge.Up : Edge.Non);
    }
}
