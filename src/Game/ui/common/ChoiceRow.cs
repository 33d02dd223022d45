using Engine;

namespace Vorn.UI;

/// <summary>
/// A row of a <see cref="Choice{T, TRow}"/>. A kind of row says how an entry is shown; it is asked only when the entry is another one. The template gives it
/// "clickController" over its whole size, "cursorParent" where the pen points, "lit" if something lights up under the cursor, and "mark" for entries that are meant
/// besides the one under the cursor.
/// </summary>
public abstract partial class ChoiceRow<T> : Component, IListRow
{
    Color usualColor = TextColors.White,
        focusColor = TextColors.Yellow,
        uselessColor = TextColors.Gray;
    IReadOnlyList<T>? list;
    (int Index, int Version) shown = (-1, -1);
    Color? color;

    public partial GUIClickController clickController { get; set; }
    public partial Node cursorParent { get; set; }
    partial Node? lit { get; set; }
    partial Node? mark { get; set; }

    /// <summary>What it shows.</summary>
    public T? Entry => list is null ? default : list[shown.Index];

    /// <summary>Whether it can be chosen.</summary>
    public bool IsEnable { get; private set; }

    protected abstract void Show(T entry);

    /// <summary>White; yellow under the cursor, grey for what can't be chosen.</summary>
    protected abstract void SetTextColor(Color color);

    /// <param name="version">Another one when the entries may have changed.</param>
    internal void Fill(IReadOnlyList<T> entries, int version, int index, bool isPossible, bool isFocus, bool isMarked)
    {
        if (shown != (index, version))
        {
            (list, shown, color) = (entries, (index, version), null);
            Show(entries[index]);
        }
        IsEnable = isPossible;
        var now =
            !isPossible ? uselessColor
            : isFocus || isMarked ? focusColor
            : usualColor;
        if (color != now)
            SetTextColor((color = now).Value);
        lit?.Active = isFocus || isMarked;
        mark?.Active = isMarked && !isFocus;
    }
}

/// <summary>A row that is only a text.</summary>
public abstract partial class TextRow<T> : ChoiceRow<T>
{
    partial Label text { get; set; }

    public string Text => text.Text;

    protected abstract string TextOf(T entry);

    protected override void Show(T entry) => text.Text = TextOf(entry);

    protected override void SetTextColor(Color color) => text.Color = color;
}
