using System.Globalization;
using Engine;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>One of these, please: something from the bags, or a place to travel to.</summary>
public sealed partial class PickScreen : MenuScreen
{
    static readonly ListKeys rows = new() { Columns = 2, PageLines = 4 };

    Choice<SelectFieldContentData, PickRow> list = null!;
    IReadOnlyList<SelectFieldContentData> entries = [];
    string title = "";
    bool isPaid;

    partial Label titleText { get; set; }
    partial Node money { get; set; }
    partial Label moneyText { get; set; }
    partial Label noItemText { get; set; }
    partial CustomScrollView entryList { get; set; }
    partial ItemTale descriptionController { get; set; }

    /// <summary>Hears the number of what was picked; 0 for nothing.</summary>
    public Action<int>? Selected { get; set; }

    /// <summary>To be said before it is opened.</summary>
    /// <param name="isPaid">The party's money is shown beside the title.</param>
    public void Offer(string title, IReadOnlyList<SelectFieldContentData> entries, bool isPaid) =>
        (this.title, this.entries, this.isPaid) = (title, entries, isPaid);

    protected override IChoice?[] Lists()
    {
        list = new(entryList, rows)
        {
            Remembers = false,
            Focused = e => descriptionController.Show(MenuText.Named(e.DescriptionMessageId)),
            Chosen = e => Answer(e.UniqueId),
        };
        return [list];
    }

    protected override void Refresh()
    {
        titleText.Text = title;
        money.Active = isPaid;
        moneyText.Text = UserDataManager.Instance.OwendGil.ToString(CultureInfo.InvariantCulture);
        noItemText.Node.Active = entries.Count == 0;
        descriptionController.Show("");
        list.Show(entries, 0);
    }

    protected override void Leave() => Answer(0);

    void Answer(int id)
    {
        Close();
        Selected?.Invoke(id);
    }
}
