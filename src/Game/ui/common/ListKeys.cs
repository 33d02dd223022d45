namespace Vorn.UI;

/// <summary>What a step beyond the end of a list does.</summary>
public enum Ends
{
    /// <summary>Nothing.</summary>
    Stop,

    /// <summary>It leads around, but only with a press of its own: who holds a key wants to come to the end.</summary>
    AroundByPress,
    Around,
}

/// <summary>Where a key leads in a list.</summary>
public enum ListMove
{
    Up,
    Down,
    Left,
    Right,
    PageUp,
    PageDown,
}

/// <summary>How a list answers the keys. What most lists do needs no word.</summary>
public class ListKeys
{
    public static readonly ListKeys Usual = new();

    /// <summary>Entries side by side; where there is no room for them, the list has fewer.</summary>
    public int Columns { get; init; } = 1;

    /// <summary>Where columns that scroll would get narrower than this there are fewer.</summary>
    public float LeastWidth { get; init; } = 1;

    /// <summary>Lines that a page key goes over, if so many can be seen; 0 where they do nothing.</summary>
    public int PageLines { get; init; }

    /// <summary>Above the first line and below the last one. The cursor stays in its column.</summary>
    public Ends Lines { get; init; } = Ends.AroundByPress;

    /// <summary>Before the first entry and behind the last one.</summary>
    public Ends Sides { get; init; } = Ends.AroundByPress;

    /// <summary>A step down from above a shorter last line leads to its end; otherwise nowhere.</summary>
    public bool EndsAtLast { get; init; } = true;

    /// <summary>Seconds that a held key waits less with each frame, and the least wait. Without acceleration every step counts as a press of its own.</summary>
    public float Acceleration { get; init; } = .0035f;
    public float LeastWait { get; init; } = .05f;

    /// <summary>False where the game stands still.</summary>
    public bool IsScaled { get; init; } = true;

    /// <summary>Whether the key means anything in a list of this shape.</summary>
    public virtual bool Hears(ListMove move, int count, int columns) =>
        count > 0
        && move switch
        {
            ListMove.Left or ListMove.Right => columns > 1,
            ListMove.PageUp or ListMove.PageDown => PageLines > 0,
            _ => columns == 1 || count > columns,
        };

    /// <summary>The entry that the key leads to.</summary>
    /// <param name="isPress">Not while a key is held.</param>
    public virtual int Next(int index, int count, int columns, ListMove move, bool isPress)
    {
        int column = index % columns,
            line = index / columns,
            lastLine = (count - 1) / columns;
        return move switch
        {
            ListMove.Up when line > 0 => index - columns,
            ListMove.Up => LeadsAround(Lines, isPress) ? LastOf(column) : index,
            ListMove.Down when index + columns < count => index + columns,
            ListMove.Down when line < lastLine && EndsAtLast => count - 1,
            ListMove.Down => LeadsAround(Lines, isPress) ? column : index,
            ListMove.Left when index > 0 => index - 1,
            ListMove.Left => LeadsAround(Sides, isPress) ? count - 1 : index,
            ListMove.Right when index < count - 1 => index + 1,
            ListMove.Right => LeadsAround(Sides, isPress) ? 0 : index,
            _ => Turn(index, count, columns, move, PageLines),
        };

        int LastOf(int column) => lastLine * columns + column < count ? lastLine * columns + column : (lastLine - 1) * columns + column;
    }

    /// <summary>The entry that lies a page of so many lines away.</summary>
    public static int Turn(int index, int count, int columns, ListMove move, int lines)
    {
        int to = Math.Clamp(index / columns + (move == ListMove.PageUp ? -lines : lines), 0, (count - 1) / columns);
        return Math.Min(to * columns + index % columns, count - 1);
    }

    /// <summary>
    /// The entry itself, or in place of a gap the next one of its column; where there is none, the nearest one in the lines further on, or
    /// else in those before.
    /// </summary>
    /// <param name="step">1 or -1: where the cursor is going.</param>
    public static int PassGaps(int index, int count, int columns, int step, Func<int, bool> isGap)
    {
        for (int i = index; i >= 0 && i < count; i += step * columns)
            if (!isGap(i))
                return i;
        foreach (int way in (ReadOnlySpan<int>)[step, -step])
            for (int line = index / columns; line >= 0 && line * columns < count; line += way)
                if (NearestIn(line) is { } found)
                    return found;
        return index;

        int? NearestIn(int line)
        {
            int? nearest = null;
            for (int i = line * columns; i < Math.Min(count, (line + 1) * columns); i++)
                if (!isGap(i) && (nearest is not { } n || Away(i) < Away(n)))
                    nearest = i;
            return nearest;
        }

        int Away(int i) => Math.Abs(i % columns - index % columns);
    }

    static bool LeadsAround(Ends ends, bool isPress) => ends == Ends.Around || ends == Ends.AroundByPress && isPress;
}
