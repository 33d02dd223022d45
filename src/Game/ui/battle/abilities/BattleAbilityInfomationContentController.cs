using Engine;
using Vorn.Battle;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI.KeyInput;

/// <summary>An ability in a list: its name and what it costs the member. Without one the row is blank.</summary>
public sealed partial class BattleAbilityInfomationContentController : Component, IListRow
{
    int told = -1;

    public partial GUIClickController clickController { get; set; }
    public partial Node cursorParent { get; set; }
    partial IconTextView iconTextView { get; set; }
    partial Label valueText { get; set; }
    partial Picture focusImage { get; set; }

    public OwnedAbility? Data { get; private set; }

    /// <summary>The member can use it now.</summary>
    public bool IsEnable { get; private set; }

    /// <param name="character">Things that he wears may make it cheaper in battle.</param>
    public void UpdateView(OwnedAbility? ownedAbility, OwnedCharacterData? character, bool isEnable, bool isFocus)
    {
        if (ownedAbility != Data)
            iconTextView.SetIconText(ContentUtitlity.NameWithIcon(ownedAbility?.Content));
        (Data, IsEnable) = (ownedAbility, isEnable);
        focusImage.Node.Active = isFocus;
        iconTextView.Node.Active = valueText.Node.Active = ownedAbility is not null;
        if (ownedAbility is null)
            return;
        int cost = PassiveContentManagement.Instance.GetMPDiameter(character, ownedAbility.Ability.UseValue);
        if (cost != told)
            valueText.Text = $"{told = cost}";
        iconTextView.SetTextColor(
            valueText.Color =
                !isEnable ? TextColors.Gray
                : isFocus ? TextColors.Yellow
                : TextColors.White
        );
    }
}
