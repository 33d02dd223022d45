/*
 * Fills a fixed set of rows with the member's special abilities and the input each one needs.
 * Initialize empties the rows and sets up the closing icon and tap; UpdateView then picks the
 * abilities, and each row's Tell looks up its command list by the ability's Id.
 */
using Engine;
using Serial;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>Tells what to enter for each special ability that the member has.</summary>
public sealed partial class BattleSpecialHelpController : Component
{
    readonly LiveList<BattleSpecialHelpContentController> commandList = new();
    partial KeyIconController keyhelpIcon { get; set; }
    partial GUIClickController touchBase { get; set; }

    public void Initialize()
    {
        UpdateView([]);
        keyhelpIcon.SetIconData("MENU_KEY_HELP_CLOSE", Key.Menu);
        touchBase.OnActionClick = static () => BattleUIManager.SetIsSpecialHelpPause(false);
    }

    public void UpdateView(IReadOnlyList<OwnedAbility> ownedAbilityList)
    {
        int told = 0;
        // Only special abilities use up a row, so the rows fill without gaps in the list's order.
        // With 5 rows, 3 of them leave rows 3 and 4 hidden, and of 7 the last two are left out.
        foreach (var ability in ownedAbilityList)
            if (ability.Ability.TypeId == (int)AbilityType.SpecialAbility && told < commandList.Count)
                commandList[told++]?.Tell(ability);
        for (; told < commandList.Count; told++)
            commandList[told]?.Node.Active = false;
    }
}

/// <summary>A special ability, with what has to be entered.</summary>
public sealed partial class BattleSpecialHelpContentController : Component
{
    partial Label nameText { get; set; }
    partial SpecialAbilityCommandImageController commandImageController { get; set; }

    public void Tell(OwnedAbility ability)
    {
        // Needed because UpdateView switches off rows it has no ability for.
        Node.Active = true;
        nameText.Text = MenuText.Named(ability.Content?.MesIdName);
        commandImageController.SetImageListByCommandIdList(
            ProviderManager.Instance.JobInfomationProvider.GetSpecialAbilityCommandList(ability.Ability.Id)
        );
    }
}
