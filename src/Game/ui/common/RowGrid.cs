using Engine;
using Vorn.Defaine.Audio;
using Key = System.Input.Key;
namespace Vorn.UI;

/// <summary>A row that can be chosen.</summary>
public interface IListRow
{
    GUIClickController clickController { get; }
    Node cursorParent { get; }
}

/// <summary>Rows in one or more columns, kept and filled again for each list, and a cursor that goes through them. The first click on a row goes there, the next one chooses it.</summary>
public sealed partial class RowGrid<TRow> where TRow : Component, IListRow
{
    readonly LiveList<TRow> rows = new();
    readonly RepeatMoves moves;
    readonly Func<Node, TRow?> create;
    readonly Action<int> selected, chosen;

    partial CustomScrollView view { get; set; }
    partial Cursor? cursor { get; set; }

    public int Count { get; private set; }
    public int Columns { get; private set; } = 1;
    public int Index => cursor?.Index ?? 0;
    /// <summary>Lines that a page key goes over.</summary>
    public int PageLines { get; init; } = 4;
    /// <summary>A step down from above a shorter last line leads to its end; otherwise nowhere.</summary>
    public bool EndsAtLast { get; init; }
    /// <summary>A step beyond the first or the last line.</summary>
    public Action? Above { get; set; }
    public Action? Below { get; set; }

    /// <param name="selected">The cursor has come to a row.</param>
    /// <param name="chosen">A row was clicked that had the cursor already.</param>
    public RowGrid(CustomScrollView view, Func<Node, TRow?> create, Action<int> selected, Action<int> chosen)
    {
        (this.view, this.create, this.selected, this.chosen) = (view, create, selected, chosen);
        cursor = Cursor.Genelate(view.Viewport);
        moves = new(.0035f, .05f, (Key.Up, () => Step(-1)), (Key.Down, () => Step(1)), (Key.Left, () => Aside(-1)), (Key.Right, () => Aside(1)), (Key.PageUp, () => Page(-1)), (Key.PageDown, () => Page(1)));
    }

    public TRow? this[int index] => index < Count ? rows[index] : null;

    public void Show(int count, int columns = 1)
    {
        (Count, Columns) = (count, columns);
        if (view.Content.Get<Stack>() is { } stack) stack.PerLine = columns;
        while (rows.Count < count) Add(rows.Count);
        for (int i = 0; i < rows.Count; i++) rows[i]?.Node.Active = i < count;
    }
    void Add(int index)
    {
        var row = create(view.Content);
        row?.clickController.OnActionClick = () => Click(index);
        rows.Add(row);
    }
    public void SetEnableClick(bool isEnable) { foreach (var row in rows) row.clickController.SetEnableClick(isEnable); }

    /// <summary>Puts the cursor there, and the row into view or at an edge of it.</summary>
    public void Select(int index, CustomScrollView.WithinRangeType edge = CustomScrollView.WithinRangeType.Non)
    {
        index = Math.Clamp(index, 0, Math.Max(0, Count - 1));
        cursor?.Index = index;
        cursor?.Node.Active = Count > 0;
        cursor?.SetSource(this[index]?.cursorParent);
        view.Reveal(this[index]?.Node.Box, edge);
        selected(index);
    }
    public void UpdateKeys() => moves.Update();

    void Click(int index)
    {
        if (index == Index) { chosen(index); return; }
        Select(index);
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }

    int LastLine => (Count - 1) / Columns;
    void Step(int lines)
    {
        int next = Index + lines * Columns;
        if (next < 0 && Above is { } above) above();
        else if (Index / Columns == LastLine && lines > 0 && Below is { } below) below();
        else if (next >= 0 && next < Count) Select(next);
        else if (next >= 0 && EndsAtLast && Index / Columns < LastLine) Select(Count - 1);
        if (Count > 0 || lines < 0) MenuSound.Play(SystemSeDefine.ChoiceId);
    }
    void Aside(int step)
    {
        if (Count == 0) return;
        Select(Index + step);
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }
    /// <summary>Stays in its column.</summary>
    void Page(int pages)
    {
        if (Count == 0) return;
        int line = Math.Clamp(Index / Columns + pages * PageLines, 0, LastLine);
        if (line != Index / Columns) Select(line * Columns + Index % Columns, CustomScrollView.WithinRangeType.Up);
        MenuSound.Play(SystemSeDefine.ChoiceId);
    }
}
