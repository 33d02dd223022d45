namespace Vorn.UI
{
    /// <summary>The settings in the menu: those of the game that is played, and of the device.</summary>
    public abstract partial class ConfigScreen : SettingsScreen
    {
        protected override IReadOnlyList<SettingsPage> Pages() =>
            [
                GameSettings.System(),
                Controls(),
                GameSettings.Fights(),
                DeviceSettings.Sound(),
                DeviceSettings.Words(isPlaying: true),
                DeviceSettings.Screen(),
                GameSettings.FairWinds(),
                SettingsPage.Of(
                    "MENU_CONFIG_ITEMS_16",
                    "lighthouse",
                    new Setting("MENU_CONFIG_ITEMS_16", "MENU_CONFIG_ITEMS_DESCRIPTION_12") { Open = AskForTitle }
                ),
            ];
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class ConfigController : ConfigScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class ConfigController : ConfigScreen;
}
