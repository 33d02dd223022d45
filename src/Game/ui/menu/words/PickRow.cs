using System.Globalization;
using Engine;

namespace Vorn.UI;

/// <summary>Something to be picked, by its name, and a number where the template has room for one.</summary>
public sealed partial class PickRow : ChoiceRow<SelectFieldContentData>
{
    partial IconTextView iconTextView { get; set; }
    partial Label? countText { get; set; }

    protected override void Show(SelectFieldContentData entry)
    {
        iconTextView.SetIconText(entry.Name);
        countText?.Text = entry.Value == 0 ? "" : entry.Value.ToString(CultureInfo.InvariantCulture);
    }

    protected override void SetTextColor(Color color) => iconTextView.SetTextColor(color);
}
