namespace Vorn.UI;

/// <summary>
/// Four people in two lines of two, each with a name and mostly a trade below it; the way on stands below all of them. The entries: the names, the way on, the
/// trades.
/// </summary>
public sealed class PartyKeys : ListKeys
{
    public const int People = 4,
        WayOn = People;

    public override bool Hears(ListMove move, int count, int columns) => move is not (ListMove.PageUp or ListMove.PageDown);

    public override int Next(int index, int count, int columns, ListMove move, bool isPress)
    {
        bool hasTrades = count > People + 1;
        int lastLine = hasTrades ? 3 : 1;
        if (index == WayOn)
            return move switch
            {
                ListMove.Up => At(0, lastLine),
                ListMove.Left => 0,
                _ => isPress ? 0 : index,
            };
        bool isTrade = index > WayOn;
        int person = isTrade ? index - WayOn - 1 : index,
            column = person % 2,
            line = hasTrades ? person / 2 * 2 + (isTrade ? 1 : 0) : person / 2;
        return move switch
        {
            ListMove.Up when line > 0 => At(column, line - 1),
            ListMove.Up => isPress ? WayOn : index,
            ListMove.Down => line < lastLine ? At(column, line + 1) : WayOn,
            ListMove.Left when column == 0 && !isPress => index,
            ListMove.Right when column == 1 && !isPress => index,
            _ => At(1 - column, line),
        };

        int At(int column, int line) =>
            !hasTrades ? line * 2 + column
            : line % 2 == 0 ? line + column
            : WayOn + line + column;
    }
}
