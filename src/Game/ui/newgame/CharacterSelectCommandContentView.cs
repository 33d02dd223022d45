using Engine;
using Vorn.Defaine;

namespace Vorn.UI;

/// <summary>What can be chosen for somebody who sets out, and what it is now.</summary>
public sealed record CharacterSelectCommandData(CharacterSelectCommnadId Id, int Slot, string Name);

/// <summary>A name, a trade, or the way on below them.</summary>
public sealed partial class CharacterSelectCommandContentView : TextRow<CharacterSelectCommandData>
{
    partial Label? categoryText { get; set; }

    protected override string TextOf(CharacterSelectCommandData entry) => entry.Name;

    protected override void Show(CharacterSelectCommandData entry)
    {
        base.Show(entry);
        categoryText?.Text = MenuText.Of(entry.Id == CharacterSelectCommnadId.Job ? "MENU_NEW_GAME_JOB" : "MENU_ITEM_SORT_NAME");
    }
}
