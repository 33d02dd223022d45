using Engine;
using Misc;
using Serial;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI
{
    /// <summary>Everything about one member: values, what he can do in a fight, and how far he has come.</summary>
    public abstract partial class StatusScreen : MemberScreen
    {
        static readonly KeyHelpIconData commands = CreateIconData("MENU_COMMAND_TRUE_ABILITY", false, Key.Shortcut);

        partial EquipmentStatusController statusController { get; set; }
        partial StatusFacts facts { get; set; }

        /// <summary>For fingers; only where the title lets commands be changed here.</summary>
        partial Node? change { get; set; }

        protected override MenuCommandId CommandId => MenuCommandId.Status;

        /// <summary>Not where the main menu sleeps: its page of abilities would open unseen.</summary>
        bool CanChange =>
            !IsStranger
            && MiscAssetDescAccessor.Desc is { status_changes_commands: true }
            && ProviderManager.Instance.SpcialFlagProvider.IsUsableCommand(MenuCommandId.Ability);

        protected override IChoice?[] Lists() => [];

        protected override void Refresh()
        {
            base.Refresh();
            statusController.Show(Member, null);
            facts.Show(Member);
            change?.Active = CanChange;
        }

        /// <summary>What the member can do in fights: a key, or a button.</summary>
        public void ChangeCommands()
        {
            if (!CanChange || MenuManager.Instance.Screen?.ScreenOf(MenuCommandId.Ability) is not AbilitiesScreen abilities)
                return;
            MenuSound.Play(SystemSeDefine.ChoiceId);
            Enter(abilities, TargetIndex);
        }

        protected override void UpdateKeys()
        {
            base.UpdateKeys();
            if (CanChange && MenuKeys.Take(Key.Shortcut))
                ChangeCommands();
        }

        protected override void AddHelp(List<KeyHelpIconData> help)
        {
            if (CanChange)
                help.Add(commands);
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class StatusDetailsController : StatusScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class StatusDetailsController : StatusScreen;
}
