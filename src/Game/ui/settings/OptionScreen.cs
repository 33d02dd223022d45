/*
 * Puts together the settings that can be reached from the title: the device pages, the controls
 * and the folder of the second log. That last page opens the folder screen instead of changing a
 * value. Initialize has to run before SetActive, which hands on the controller that was stored
 * there.
 */
using Vorn.Management.Cloud;
using Vorn.UI.KeyInput;

namespace Vorn.UI
{
    /// <summary>The settings at the title: those of the device.</summary>
    public abstract partial class OptionScreen : SettingsScreen, ITitleSubScreen
    {
        partial TitleWindowController? parentController { get; set; }
        partial FolderScreen folders { get; set; }

        public Action? OnKeyCancel { get; set; }

        /// <summary>
        /// The setting for the second log has no Get, so its value is 0 and the single name in its
        /// list is shown. That name is read when the pages are built, not each time a row is drawn.
        /// </summary>
        protected override IReadOnlyList<SettingsPage> Pages() =>
            [DeviceSettings.Words(isPlaying: false), DeviceSettings.Screen(), DeviceSettings.Sound(), Controls(), SecondLog()];

        /// <summary>Where it lies. Only the title has the command for it.</summary>
        SettingsPage SecondLog() =>
            SettingsPage.Of(
                "MENU_TITLE_CLOUD_SAVE",
                "boots",
                new Setting("MENU_TITLE_CLOUD_SAVE", "CLOUD_SAVE_FOLDER_ABOUT")
                {
                    Values =
                    [
                        CloudSaveClient.IsAvailable ? FolderScreen.NameOf(CloudSaveClient.Folder) : MenuText.Of("CLOUD_SAVE_FOLDER_NONE"),
                    ],
                    IsList = true,
                    Open = () => Enter(folders),
                }
            );

        /// <summary>
        /// Until this has run, parentController is null.
        /// </summary>
        public void Initialize(TitleWindowController controller)
        {
            parentController = controller;
            this.Begin();
        }

        public void SetActive(bool isActive) => this.Show(parentController, isActive);
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class OptionController : OptionScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class OptionController : OptionScreen;
}
