using System.Globalization;
using Engine;

namespace Vorn.UI;

/// <summary>An entry of the bestiary in its list: number and name.</summary>
public sealed partial class SightingRow : ChoiceRow<Sighting>
{
    partial Label number { get; set; }
    partial Label nameText { get; set; }

    protected override void Show(Sighting entry)
    {
        number.Text = entry.Number.ToString("000", CultureInfo.InvariantCulture);
        nameText.Text = entry.Name;
    }

    protected override void SetTextColor(Color color) => number.Color = nameText.Color = color;
}

/// <summary>A title, and what is known of it.</summary>
public sealed partial class FactRow : Component
{
    partial Label nameText { get; set; }
    partial Label valueText { get; set; }

    public void Show((string Title, string Text) fact) => (nameText.Text, valueText.Text) = fact;
}
