using System.Globalization;
using Engine;
using Vorn.Systems;

namespace Vorn.UI;

public sealed partial class CraftKindRow : ChoiceRow<CraftKind>
{
    partial IconTextView iconTextView { get; set; }

    protected override void Show(CraftKind entry) => iconTextView.SetIconText(entry.Name);

    protected override void SetTextColor(Color color) => iconTextView.SetTextColor(color);
}

/// <summary>A craft and what it costs.</summary>
public sealed partial class CraftRow : ChoiceRow<Craft>
{
    partial IconTextView iconTextView { get; set; }
    partial Label countText { get; set; }

    protected override void Show(Craft entry)
    {
        iconTextView.SetIconText(entry.Owned is { } owned ? ContentUtitlity.NameWithIcon(owned.Content) : "");
        countText.Text = entry.Owned?.Ability.UseValue.ToString(CultureInfo.InvariantCulture) ?? "";
    }

    protected override void SetTextColor(Color color) => iconTextView.SetTextColor(color);
}
