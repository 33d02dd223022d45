using Engine;

namespace Vorn.UI;

/// <summary>The parts of the settings that all templates have in common.</summary>
public sealed partial class SettingsView : Component
{
    public partial CustomScrollView settingList { get; set; }
    public partial ItemTale descriptionController { get; set; }

    /// <summary>The pictures of the headings, by name.</summary>
    public partial Node signs { get; set; }
}
