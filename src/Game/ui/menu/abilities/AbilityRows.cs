using Engine;

namespace Vorn.UI;

/// <summary>An ability, with the trade that teaches it.</summary>
public abstract partial class AbilityRow : ChoiceRow<AbilityEquipData>
{
    static readonly Color shadow = new(.36f, .4f, .62f);

    partial Picture characterImageView { get; set; }
    partial IconTextView iconTextView { get; set; }

    /// <summary>A ring, where nothing is.</summary>
    partial Node free { get; set; }

    protected abstract string EmptyName { get; }

    protected override void Show(AbilityEquipData entry)
    {
        iconTextView.SetIconText(entry.ContentId == 0 ? MenuText.Of(EmptyName) : entry.Name);
        characterImageView.Sprite = entry.Coat?.Picture;
        characterImageView.Node.Active = characterImageView.Sprite is not null;
        characterImageView.Color = entry.IsToLearn ? shadow : Color.White;
        free.Active = entry.Coat is null && entry.ContentId == 0;
    }

    protected override void SetTextColor(Color color) => iconTextView.SetTextColor(color);
}

/// <summary>A place and what is set there.</summary>
public sealed partial class AbilityChangeEquipedController : AbilityRow
{
    partial Label partText { get; set; }

    protected override string EmptyName => "MONSTER_BOOK_CATEGORY_NONE";

    protected override void Show(AbilityEquipData entry)
    {
        base.Show(entry);
        partText.Text = MenuText.Of(entry.IsFixed ? "MENU_TRUE_ABILITY_JOB_COMMAND" : "MENU_TRUE_ABILITY_ABILITY");
    }
}

/// <summary>Something that was learned, or the shadow of what was not.</summary>
public sealed partial class AbilityChangeContentController : AbilityRow
{
    /// <summary>Marks what is at hand already.</summary>
    partial Node equipImage { get; set; }

    protected override string EmptyName => "MENU_EQUIPMENT_REMOVE";

    protected override void Show(AbilityEquipData entry)
    {
        base.Show(entry);
        equipImage.Active = entry.IsEquiped;
    }
}
