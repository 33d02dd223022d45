using Engine;

namespace Vorn.UI;

/// <summary>An entry of the bestiary in its list: number and name.</summary>
public sealed partial class SightingRow : ChoiceRow<Sighting>
{
    partial Label number { get; set; }
    partial Label nameText { get; set; }

    protected override void Show(Sighting entry)
    {
        number.Text = ExhibitText.Number(entry);
        nameText.Text = entry.Name;
    }

    protected override void SetTextColor(Color color) => number.Color = nameText.Color = color;
}
