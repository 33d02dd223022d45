using System.Numerics;
using Engine;

namespace Vorn.UI;

/// <summary>A title, and what is known of it: a figure, or marks side by side, each with its picture. Many of them get smaller and take another line.</summary>
public sealed partial class FactRow : Component
{
    const float gap = 28,
        lineHeight = 1.02f;
    static readonly float[] sizes = [48, 40, 32, 26, 20];

    [MayBeEmpty]
    readonly LiveList<IconTextView> marks = new();
    readonly List<(int Line, float X)> places = [];
    Vector2 laidFor;
    int count;

    partial Label nameText { get; set; }
    partial Label? valueText { get; set; }
    partial Box? room { get; set; }

    public void Show(Fact fact)
    {
        nameText.Text = fact.Title;
        valueText?.Text = fact.Marks[0];
        for (int i = 0; i < marks.Count; i++)
        {
            marks[i]?.Node.Active = i < fact.Marks.Count;
            if (i < fact.Marks.Count)
                marks[i]?.SetIconText(fact.Marks[i]);
            marks[i]?.SetTextColor(fact.IsNothing ? TextColors.Gray : TextColors.White);
        }
        (count, laidFor) = (Math.Min(fact.Marks.Count, marks.Count), default);
        OnUpdate();
    }

    /// <summary>The room is known only once the screen is there, and changes with the window.</summary>
    protected override void OnUpdate()
    {
        if (room is not { Measured: { X: > 0 } size } || size == laidFor)
            return;
        laidFor = size;
        Lay(size.X, size.Y);
    }

    /// <summary>In the largest letters that have room.</summary>
    void Lay(float width, float height)
    {
        foreach (float size in sizes)
        {
            places.Clear();
            var (line, x) = (0, 0f);
            bool isWide = false;
            for (int i = 0; i < count; i++)
            {
                float own = marks[i]?.Fit(size) ?? 0;
                if (x > 0 && x + own > width)
                    (line, x) = (line + 1, 0);
                places.Add((line, x));
                isWide |= own > width;
                x += own + gap * size / sizes[0];
            }
            float whole = (line + 1) * size * lineHeight;
            if ((isWide || whole > height) && size != sizes[^1])
                continue;
            for (int i = 0; i < count; i++)
                marks[i]?.Node.Box!.Offset = new(places[i].X, (whole - size * lineHeight) / 2 - places[i].Line * size * lineHeight);
            return;
        }
    }
}
