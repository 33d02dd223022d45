using Engine;

namespace Vorn.UI;

/// <summary>A way to do something, and a sentence about it.</summary>
public sealed record Way(string Text, string About, Action Do);

public sealed partial class WayRow : TextRow<Way>
{
    protected override string TextOf(Way entry) => entry.Text;
}

/// <summary>A few ways to do something, which unroll beside what they are for. It closes before it does what was chosen.</summary>
public sealed partial class SmallMenu : MenuScreen
{
    IReadOnlyList<Way> ways = [];
    Choice<Way, WayRow> list = null!;

    partial Node wayList { get; set; }

    /// <summary>Hears the sentence about the way under the cursor.</summary>
    public Action<string>? Told { get; set; }

    /// <summary>To be said before it is opened.</summary>
    public IReadOnlyList<Way> Ways
    {
        set => ways = value;
    }

    protected override IChoice?[] Lists()
    {
        list = new(wayList)
        {
            Remembers = false,
            IsForOneTap = true,
            Focused = w => Told?.Invoke(w.About),
            Chosen = Do,
        };
        return [list];
    }

    protected override void Refresh() => list.Show(ways);

    void Do(Way way)
    {
        Close();
        way.Do();
    }
}
