using Engine;
using Vorn.UI.KeyInput;

namespace Vorn.UI;

/// <summary>A few ways to do something, which unroll beside what they are for. It closes before it does what was chosen.</summary>
public sealed partial class SmallMenu : MenuScreen
{
    IReadOnlyList<CommandEntry> ways = [];
    int first;
    Choice<CommandEntry, CommonCommand> list = null!;

    partial Node wayList { get; set; }

    /// <summary>Hears the sentence about the way under the cursor.</summary>
    public Action<string>? Told { get; set; }

    /// <summary>To be said before it is opened.</summary>
    /// <param name="first">Where the cursor begins.</param>
    public void Offer(IReadOnlyList<CommandEntry> ways, int first = 0) => (this.ways, this.first) = (ways, first);

    protected override IChoice?[] Lists()
    {
        list = new(wayList)
        {
            Remembers = false,
            IsOneTap = true,
            HearsMenuKey = OnCloseMenu is null,
            Focused = w => Told?.Invoke(w.About),
            Chosen = Do,
        };
        return [list];
    }

    protected override void Refresh()
    {
        list.First = first;
        list.Show(ways, first);
    }

    void Do(CommandEntry way)
    {
        Close();
        way.Do!();
    }
}
