using Vorn.UI.KeyInput;

namespace Vorn.UI
{
    /// <summary>The settings at the title: those of the device.</summary>
    public abstract partial class OptionScreen : SettingsScreen, ITitleSubScreen
    {
        partial TitleWindowController? parentController { get; set; }

        public Action? OnKeyCancel { get; set; }

        protected override IReadOnlyList<SettingsPage> Pages() =>
            [DeviceSettings.Words(isPlaying: false), DeviceSettings.Screen(), DeviceSettings.Sound(), Controls()];

        public void Initialize(TitleWindowController controller)
        {
            parentController = controller;
            OnCancel = () =>
            {
                SetActive(false);
                OnKeyCancel?.Invoke();
            };
            Node.Active = false;
        }

        public void SetActive(bool isActive)
        {
            parentController?.SetEnableTitleWindow(!isActive);
            if (isActive)
                Open();
            else
                Close();
        }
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
