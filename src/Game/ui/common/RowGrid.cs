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
/// A list of any length in one or more columns, and a cursor that goes through it. There are only as many rows as can be seen: those that leave the window
/// come back at its other side and are filled again. The first click on a row goes there, the next one chooses it.
/// </summary>
public sealed partial class RowGrid<TRow>
    where TRow : Component, IListRow
{
    const int spareLines = 2;

    readonly LiveList<TRow> rows = new();
    readonly List<int> shown = []; // the entry of each row; -1 for none
    readonly RepeatMoves moves;
    readonly Func<Node, TRow?> create;
    readonly Action<int> selected,
        chosen;
    readonly Action<TRow, int, bool> fill;
    readonly float height; // of a row, as its template has it

    partial CustomScrollView view { get; set; }
    partial Cursor? cursor { get; set; }

    public int Count { get; private set; }
    public int Columns { get; private set; } = 1;
    public int Index => cursor?.Index ?? 0;

    /// <summary>Lines that a page key goes over.</summary>
    public int PageLines { get; init; } = 4;
    public float Gap { get; init; } = 16;

    /// <summary>Where columns would get narrower than this there are fewer.</summary>
    public float LeastWidth { get; init; } = 500;

    /// <summary>A step down from above a shorter last line leads to its end; otherwise nowhere.</summary>
    public bool EndsAtLast { get; init; }

    /// <summary>A step beyond the first or the last line.</summary>
    public Action? Above { get; set; }
    public Action? Below { get; set; }

    /// <param name="fill">Shows an entry in a row, with the cursor or without it; once a frame for each row in sight.</param>
    /// <param name="selected">The cursor has come to an entry.</param>
    /// <param name="chosen">An entry was clicked that had the cursor already.</param>
    public RowGrid(CustomScrollView view, Func<Node, TRow?> create, Action<TRow, int, bool> fill, Action<int> selected, Action<int> chosen)
    {
        (this.view, this.create, this.fill, this.selected, this.chosen) = (view, create, fill, selected, chosen);
        cursor = Cursor.Genelate(view.Viewport.Node);
        moves = new(
            .0035f,
            .05f,
            (Key.Up, () => Step(-1)),
            (Key.Down, () => Step(1)),
            (Key.Left, () => Aside(-1)),
            (Key.Right, () => Aside(1)),
            (Key.PageUp, () => Page(-1)),
            (Key.PageDown, () => Page(1))
        );
        view.Beyond = step =>
        {
            (step < 0 ? Above : Below)?.Invoke();
            MenuSound.Play(SystemSeDefine.ChoiceId);
        };
        Add(0);
        height = rows[0]?.Node.Box?.Size.Y ?? 64;
        Update();
    }

    /// <summary>The row that shows an entry; none while it is out of sight.</summary>
    public TRow? this[int index] => shown.IndexOf(index) is >= 0 and var slot ? rows[slot] : null;

    /// <summary>Begins a list with the cursor on one of its entries.</summary>
    public void Show(int count, int columns = 1, int index = 0)
    {
        (Count, Columns) = (count, Math.Clamp((int)(view.Viewport.Measured.X / LeastWidth), 1, columns));
        view.Content.Size = view.Content.Size with { Y = (count + Columns - 1) / Columns * height };
        view.ResetPostion();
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
        cursor?.Index = index = Math.Clamp(index, 0, Math.Max(0, Count - 1));
        if (Count > 0)
            view.Reveal(index / Columns * height, height, edge);
        selected(index);
        Update();
    }

    /// <summary>Once a frame: fills what can be seen.</summary>
    public void Update()
    {
        int lines = (int)MathF.Ceiling(view.Viewport.Measured.Y / height) + spareLines,
            first = Math.Max(0, (int)(view.Scrolled / height)) * Columns,
            end = Math.Min(Count, first + lines * Columns);
        while (rows.Count < Math.Min(Count, lines * Columns))
            Add(rows.Count);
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
        var chosenRow = this[Index];
        cursor?.Node.Active = chosenRow is { Node.Active: true };
        cursor?.SetSource(chosenRow?.cursorParent);
    }

    void Add(int slot)
    {
        Forget(); // every entry may get another row
        var row = create(view.Content.Node);
        row?.clickController.OnActionClick = () => Click(shown[slot]);
        rows.Add(row);
        shown.Add(-1);
    }

    void Put(TRow row, int index)
    {
        shown[index % rows.Count] = index;
        int column = index % Columns;
        var box = Box.Of(row.Node);
        box.Tie(new(new((float)column / Columns, 1), new((column + 1f) / Columns, 1)));
        (box.Pivot, box.Size, box.Offset) = (new(.5f, 1), new(-Gap, height), new Vector2(0, -(index / Columns) * height));
    }

    public void UpdateKeys() => moves.Update();

    void Click(int index)
    {
        if (index == Index)
        {
            chosen(index);
            return;
        }
        Select(index);
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }

    int LastLine => (Count - 1) / Columns;

    void Step(int lines)
    {
        int next = Index + lines * Columns;
        if (next < 0 && Above is { } above)
            above();
        else if (Index / Columns == LastLine && lines > 0 && Below is { } below)
            below();
        else if (next >= 0 && next < Count)
            Select(next);
        else if (next >= 0 && EndsAtLast && Index / Columns < LastLine)
            Select(Count - 1);
        if (Count > 0 || lines < 0)
            MenuSound.Play(SystemSeDefine.ChoiceId);
    }

    void Aside(int step)
    {
        if (Count == 0)
            return;
        Select(Index + step);
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }

    /// <summary>Stays in its column.</summary>
    void Page(int pages)
    {
        if (Count == 0)
            return;
        int line = Math.Clamp(Index / Columns + pages * PageLines, 0, LastLine);
        if (line != Index / Columns)
            Select(line * Columns + Index % Columns, Edge.Up);
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }
}
