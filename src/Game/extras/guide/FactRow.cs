using System.Numerics;
using Engine;

namespace Vorn.UI;

/// <summary>A title, and what is known of it: a figure, or marks side by side, each with its picture.</summary>
public sealed partial class FactRow : Component
{
    const float gap = .6f; // of the letters

    [MayBeEmpty]
    readonly LiveList<IconTextView> marks = new();
    readonly List<(int Line, float X)> places = [];
    int count;

    partial Label nameText { get; set; }
    partial Label? valueText { get; set; }
    partial Box? room { get; set; }

    public void Show(Fact fact)
    {
        nameText.Text = fact.Title;
        valueText?.Text = fact.Marks[0];
        while (marks[0] is { } first && marks.Count < fact.Marks.Count)
            marks.Add(first.Node.Copy(room!.Node).Get<IconTextView>());
        for (int i = 0; i < marks.Count; i++)
        {
            marks[i]?.Node.Active = i < fact.Marks.Count;
            if (i < fact.Marks.Count)
                marks[i]?.SetIconText(fact.Marks[i]);
            marks[i]?.SetTextColor(fact.IsNothing ? TextColors.Gray : TextColors.White);
        }
        count = Math.Min(fact.Marks.Count, marks.Count); // none for a figure
    }

    public float Width => room?.Measured.X ?? 0;

    /// <summary>How many lines the marks take in letters of this size. One that is too long for a line gets smaller by itself.</summary>
    public int LinesIn(float size)
    {
        float width = Width;
        var (line, x) = (0, 0f);
        places.Clear();
        for (int i = 0; i < count; i++)
        {
            float own = marks[i]?.Fit(size) ?? 0;
            if (own > width)
                own = marks[i]?.Fit(size * width / own) ?? 0;
            if (x > 0 && x + own > width)
                (line, x) = (line + 1, 0);
            places.Add((line, x));
            x += own + gap * size;
        }
        return line + 1;
    }

    /// <summary>Takes as many lines of this height as it needs; the title stands in the first of them.</summary>
    public void Lay(float size, float lineHeight)
    {
        float height = LinesIn(size) * lineHeight,
            first = (height - lineHeight) / 2;
        Node.Box!.Size = Node.Box.Size with { Y = height };
        nameText.LargestSize = (int)size;
        nameText.Box.Offset = nameText.Box.Offset with { Y = first };
        for (int i = 0; i < count; i++)
            marks[i]?.Node.Box!.Offset = new(places[i].X, first - places[i].Line * lineHeight);
    }
}

/// <summary>Facts below each other, all of them in the largest letters for which there is room.</summary>
public sealed partial class FactColumn : Component
{
    const float largest = 48,
        smallest = 24,
        step = 4,
        tallest = 58, // of a line
        spacing = 1.08f;

    readonly LiveList<FactRow> rows = new();
    Vector2 laidFor;

    public void Show(List<Fact> facts)
    {
        for (int i = 0; i < rows.Count; i++)
            rows[i]?.Show(facts[i]);
        laidFor = default;
        OnUpdate();
    }

    /// <summary>The room is known only once the screen is there, and changes with the window.</summary>
    protected override void OnUpdate()
    {
        var room = Node.Box!.Measured;
        if (room == laidFor || rows[0] is not { Width: > 0 })
            return;
        laidFor = room;
        float size = largest;
        while (size > smallest && Lines(size) * size * spacing > room.Y)
            size -= step;
        float lineHeight = Math.Min(tallest, room.Y / Lines(size));
        foreach (var row in rows.Living())
            row.Lay(size, lineHeight);
    }

    int Lines(float size) => rows.Living().Sum(r => r.LinesIn(size));
}
