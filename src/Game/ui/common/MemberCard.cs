/*
 * Fills one row of a choice list: Show hands the entry to the face's own controller and writes the
 * name, and SetTextColor recolours that name alone.
 */
using Engine;
using Vorn.Data.User;

namespace Vorn.UI;

/// <summary>A member to choose, by face and name.</summary>
public sealed partial class MemberCard : ChoiceRow<OwnedCharacterData>
{
    partial MenuCharacterController face { get; set; }
    partial Label nameText { get; set; }

    protected override void Show(OwnedCharacterData entry)
    {
        face.SetData(entry, isFace: true);
        nameText.Text = entry.Name;
    }

    protected override void SetTextColor(Color color) => nameText.Color = color;
}
