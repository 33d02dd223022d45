using System.Numerics;

namespace Engine;

/// <summary>Which way a stack goes. A grid fills line after line.</summary>
public enum Flow
{
    Down,
    Right,
    Grid,
}

/// <summary>Across, upright, or both.</summary>
[Flags]
public enum Axes
{
    None,
    X,
    Y,
    Both,
}

/// <summary>Places the children of its node one under the other, side by side, or in a grid; hidden ones take no room.</summary>
public sealed partial class Stack : Component, IMain
{
    public string Main => nameof(Flow);
    public Flow Flow
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The room between neighbours.</summary>
    public Vector2 Gap
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The room between the sides and the children.</summary>
    public Edges Padding
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Where the children stand when there is room left.</summary>
    public Align Align
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The children get the size that they would like along these axes; others keep theirs unless a <see cref="LayoutElement"/> names one.</summary>
    public Axes Sizes
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The children share the room that is left along these axes.</summary>
    public Axes Fills
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The stack itself takes the size of its content along these axes.</summary>
    public Axes Fits
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The size of a grid's places; their width follows from the room when the children fill it.</summary>
    public Vector2 Cell
    {
        get;
        set => Change(ref field, value);
    } = new(100);

    /// <summary>Places in a line of a grid.</summary>
    public int PerLine
    {
        get;
        set => Change(ref field, Math.Max(1, value));
    } = 1;

    const float Endless = float.PositiveInfinity;

    readonly record struct Item(Box Box, Vector2 Size, float Share);

    static readonly List<Item> items = [];
    internal bool IsDue,
        IsBusy;

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Layout.Resized(Node);
    }

    protected override void OnShown()
    {
        IsDue = false; // whatever a copy brought along
        Layout.Resized(Node);
    }

    internal override void OnReshape() => Layout.Resized(Node);

    /// <summary>Gives itself and its children their places.</summary>
    internal void Arrange()
    {
        if (!Enabled || Node.Box is not { } box)
            return;
        IsBusy = true;
        Fit(box);
        var area = box.Area;
        var corner = new Vector2(area.X + Padding.Left, area.Y + Padding.Bottom);
        var room = new Vector2(area.Width - Padding.Left - Padding.Right, area.Height - Padding.Bottom - Padding.Top);
        if (Flow == Flow.Grid)
            PlaceGrid(corner, room);
        else
            PlaceLine(corner, room, Flow == Flow.Right ? 0 : 1);
        IsBusy = false;
    }

    void PlaceLine(Vector2 corner, Vector2 room, int along)
    {
        int across = 1 - along;
        float used = -Gap[along],
            shares = 0;
        items.Clear();
        foreach (var k in Node.Children)
        {
            if (TakesRoom(k) is not { } box)
                continue;
            var element = Element(k);
            var size = SizeOf(k, box, room);
            if (Shares(element, across))
                size[across] = Math.Max(room[across], element?.Least[across] ?? 0);
            float share =
                element?.Share[along] is > 0 and var own ? own
                : Shares(null, along) ? 1
                : 0;
            items.Add(new(box, size, share));
            used += size[along] + Gap[along];
            shares += share;
        }
        float left = room[along] - used,
            at = 0;
        if (shares > 0 && left > 0)
            (left, shares) = (0, left / shares);
        else
            shares = 0;
        var (column, row) = Sides;
        if (left != 0)
            at = left * (along == 0 ? column : row);
        foreach (var (box, wanted, share) in items)
        {
            var size = wanted;
            size[along] += share * shares;
            Vector2 place = default;
            place[along] = along == 0 ? at : room.Y - at - size.Y;
            place[across] = (room[across] - size[across]) * (across == 0 ? column : 1 - row);
            box.Put(corner + place, size);
            at += size[along] + Gap[along];
        }
    }

    void PlaceGrid(Vector2 corner, Vector2 room)
    {
        int count = 0,
            i = 0;
        foreach (var k in Node.Children)
            if (TakesRoom(k) != null)
                count++;
        var (column, row) = Sides;
        var cell = CellIn(room, count);
        var left = (room - GridSize(count, cell)) * new Vector2(column, row);
        foreach (var k in Node.Children)
        {
            if (TakesRoom(k) is not { } box)
                continue;
            var place = left + (cell + Gap) * new Vector2(i % PerLine, i / PerLine);
            box.Put(corner + new Vector2(place.X, room.Y - place.Y - cell.Y), cell);
            i++;
        }
    }

    Vector2 CellIn(Vector2 room, int count)
    {
        int lines = Math.Max(1, (count + PerLine - 1) / PerLine);
        var share = (room + Gap) / new Vector2(PerLine, lines) - Gap;
        return new(
            (Fills & Axes.X) != 0 && room.X < Endless ? share.X : Cell.X,
            (Fills & Axes.Y) != 0 && room.Y < Endless ? share.Y : Cell.Y
        );
    }

    Vector2 GridSize(int count, Vector2 cell) =>
        count == 0 ? default : (cell + Gap) * new Vector2(Math.Min(count, PerLine), (count + PerLine - 1) / PerLine) - Gap;

    /// <summary>The size of the content with its padding, when there is that much room.</summary>
    Vector2 Content(Vector2 room)
    {
        var padding = new Vector2(Padding.Left + Padding.Right, Padding.Bottom + Padding.Top);
        int along = Flow == Flow.Right ? 0 : 1,
            count = 0;
        Vector2 size = default;
        foreach (var k in Node.Children)
        {
            if (TakesRoom(k) is not { } box)
                continue;
            count++;
            if (Flow == Flow.Grid)
                continue;
            var one = SizeOf(k, box, room - padding);
            size[along] += one[along];
            size[1 - along] = Math.Max(size[1 - along], one[1 - along]);
        }
        if (Flow == Flow.Grid)
            size = GridSize(count, CellIn(room - padding, count));
        else
            size[along] += Gap[along] * Math.Max(0, count - 1);
        return size + padding;
    }

    void Fit(Box box)
    {
        if (Fits == Axes.None)
            return;
        var content = Content(new((Fits & Axes.X) != 0 ? Endless : box.Measured.X, Endless));
        box.Resize(new((Fits & Axes.X) != 0 ? content.X : box.Measured.X, (Fits & Axes.Y) != 0 ? content.Y : box.Measured.Y));
    }

    Vector2 SizeOf(Node node, Box box, Vector2 room)
    {
        var (element, inner) = (Element(node), node.Get<Stack>());
        if (inner is { Fits: not Axes.None, IsBusy: false })
        {
            inner.IsBusy = true;
            inner.Fit(box);
            inner.IsBusy = false;
        }
        var size = box.Measured;
        for (int i = 0; i < 2; i++)
        {
            if (element?.Preferred[i] is >= 0 and var given)
                size[i] = given;
            else if ((Sizes & (Axes)(i + 1)) != 0)
            {
                var there = new Vector2(i == 0 || Shares(element, 0) ? room.X : size.X, Endless); // a text's height follows from its width
                size[i] = (inner is { Enabled: true } ? inner.Content(there) : node.Get<Graphic>()?.Preferred(there) ?? size)[i];
            }
            else if (Shares(element, i))
                size[i] = 0; // what it had was a share, too
            if (element != null)
                size[i] = Math.Max(size[i], element.Least[i]);
        }
        return size;
    }

    bool Shares(LayoutElement? element, int axis) => (Fills & (Axes)(axis + 1)) != 0 || element?.Share[axis] > 0;

    static LayoutElement? Element(Node node) => node.Get<LayoutElement>() is { Enabled: true } e ? e : null;

    static Box? TakesRoom(Node node) => node.Active && Element(node) is not { IsFree: true } ? node.Box : null;

    /// <summary>How much of the free room lies left of and above the children.</summary>
    (float Column, float Row) Sides => ((int)Align % 3 / 2f, (int)Align / 3 / 2f);
}
