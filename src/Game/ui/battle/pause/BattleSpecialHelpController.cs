using Engine;
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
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
        foreach (var row in commandList)
            row.Initialize();
        keyhelpIcon.SetIconData("MENU_KEY_HELP_CLOSE", Key.Menu);
        touchBase.OnActionClick = static () => BattleUIManager.SetIsSpecialHelpPause(false);
    }

    public void UpdateView(IReadOnlyList<OwnedAbility> ownedAbilityList)
    {
        foreach (var row in commandList)
            row.Node.Active = ownedAbilityList.Any(a => a.Ability.Id == row.SpecialAbilityId);
    }
}

/// <summary>A special ability, with what has to be entered.</summary>
public sealed partial class BattleSpecialHelpContentController : Component
{
    /// <summary>The ability as a content.</summary>
    int specialAbilityData = 0;

    partial Label nameText { get; set; }
    partial SpecialAbilityCommandImageController commandImageController { get; set; }

    public int SpecialAbilityId { get; private set; }

    public void Initialize()
    {
        if (MasterManager.GetData<Content>(specialAbilityData) is not { } content)
            return;
        nameText.Text = MenuText.Named(content.MesIdName);
        SpecialAbilityId = content.TypeValue;
        commandImageController.SetImageListByCommandIdList(
            ProviderManager.Instance.JobInfomationProvider.GetSpecialAbilityCommandList(SpecialAbilityId)
        );
    }
}
