using Engine;
using Vorn.Data.User;

namespace Vorn.UI;

/// <summary>A place in a group, or somebody who may take one.</summary>
/// <param name="IsInUse">There is such a group.</param>
/// <param name="IsOffered">It is seen even if it is free.</param>
public sealed record Berth(int Index, OwnedCharacterData? Member, bool IsInUse, bool IsOffered = true);

public sealed partial class BerthRow : ChoiceRow<Berth>
{
    const float paleness = .4f;

    partial MenuCharacterController figure { get; set; }
    partial Picture ground { get; set; }
    partial Label nameText { get; set; }

    protected override void Show(Berth entry)
    {
        figure.SetData(entry.Member, isFace: false);
        nameText.Text = entry.Member?.Name ?? "";
        ground.Node.Active = entry.IsOffered;
    }

    protected override void SetTextColor(Color color) => ground.Color = ground.Color.WithAlpha(Entry is { IsInUse: true } ? 1 : paleness);
}
