using System.Globalization;
using Engine;

namespace Vorn.UI;

/// <summary>Beside a list of crafts whose lines are levels: so one sees why a craft is still grey.</summary>
public sealed partial class LevelColumn : Component
{
    readonly LiveList<Label> levels = new();
    IReadOnlyList<int> shown = [];
    int lines;

    partial CustomScrollView? list { get; set; }

    /// <param name="shown">The level of each line, from the first one on; none where lines have no levels.</param>
    public void Show(CustomScrollView list, int lines, IReadOnlyList<int> shown)
    {
        (this.list, this.lines, this.shown) = (list, lines, shown);
        for (int i = 0; i < levels.Count && i < shown.Count; i++)
            levels[i]?.Text =
                i > 0 && shown[i] == shown[i - 1]
                    ? "" // told once for all of its lines
                    : $"{MenuText.Of("MENU_PARAMETER_LV")}{shown[i].ToString(CultureInfo.InvariantCulture)}";
        OnUpdate();
    }

    /// <summary>The levels go with their lines.</summary>
    protected override void OnUpdate()
    {
        if (list is not { } view)
            return;
        float height = view.Content.Measured.Y / Math.Max(1, lines);
        for (int i = 0; i < levels.Count; i++)
        {
            if (levels[i] is not { } level)
                continue;
            float top = i * height - view.Scrolled;
            level.Node.Active = i < shown.Count && top > -1 && top + height < view.Viewport.Measured.Y + 1;
            level.Box.Offset = level.Box.Offset with { Y = (level.Box.Size.Y - height) / 2 - top };
        }
    }
}
