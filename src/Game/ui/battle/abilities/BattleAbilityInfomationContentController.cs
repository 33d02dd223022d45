using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI.KeyInput;

/// <summary>An ability of a command, and what it costs the member; "Own" only if he has learned it.</summary>
public readonly record struct ListedAbility(Ability Ability, OwnedAbility? Own, int Cost)
{
    /// <summary>Things that the member wears may make it cheaper.</summary>
    public static ListedAbility Of(Ability ability, OwnedCharacterData? character) =>
        new(
            ability,
            character?.OwnedAbilityList.Find(a => a.Ability.Id == ability.Id),
            PassiveContentManagement.Instance.GetMPDiameter(character, ability.UseValue)
        );
}

/// <summary>An ability in a battle's list. The place of one that is not learned stays blank.</summary>
public sealed partial class BattleAbilityInfomationContentController : ChoiceRow<ListedAbility>
{
    partial IconTextView iconTextView { get; set; }
    partial Label valueText { get; set; }

    protected override void Show(ListedAbility entry)
    {
        iconTextView.Node.Active = valueText.Node.Active = entry.Own is not null;
        iconTextView.SetIconText(ContentUtitlity.NameWithIcon(entry.Own?.Content));
        valueText.Text = $"{entry.Cost}";
    }

    protected override void SetTextColor(Color color)
    {
        iconTextView.SetTextColor(color);
        valueText.Color = color;
    }
}
