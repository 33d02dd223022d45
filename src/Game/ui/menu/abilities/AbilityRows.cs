using Engine;

namespace Vorn.UI;

/// <summary>A place and what is set there.</summary>
public sealed partial class AbilityChangeEquipedController : ChoiceRow<AbilityEquipData>
{
    partial Label partText { get; set; }
    partial IconTextView iconTextView { get; set; }

    protected override void Show(AbilityEquipData entry)
    {
        partText.Text = MenuText.Of(entry.IsFixed ? "MENU_TRUE_ABILITY_JOB_COMMAND" : "MENU_TRUE_ABILITY_ABILITY");
        iconTextView.SetIconText(entry.ContentId == 0 ? MenuText.Of("MONSTER_BOOK_CATEGORY_NONE") : entry.Name);
    }

    protected override void SetTextColor(Color color) => iconTextView.SetTextColor(color);
}

/// <summary>Something that was learned; empty for what was not.</summary>
public sealed partial class AbilityChangeContentController : ChoiceRow<AbilityEquipData>
{
    partial IconTextView iconTextView { get; set; }

    /// <summary>Marks what is at hand already.</summary>
    partial Node equipImage { get; set; }

    protected override void Show(AbilityEquipData entry)
    {
        iconTextView.SetIconText(entry.ContentId == 0 ? MenuText.Of("MENU_EQUIPMENT_REMOVE") : entry.Name);
        equipImage.Active = entry.IsEquiped;
    }

    protected override void SetTextColor(Color color) => iconTextView.SetTextColor(color);
}
