using Engine;
using Vorn.Data.Master;

namespace Vorn.UI;

/// <summary>Settings that belong together, below a heading with a picture.</summary>
/// <param name="sign">The name of the picture among those that the template has.</param>
public sealed record SettingsPage(string Name, string Sign, IReadOnlyList<Setting> Settings)
{
    public static SettingsPage Of([KeyOf("message_conclusion")] string name, string sign, params IReadOnlyList<Setting> settings) =>
        new(MenuText.Of(name), sign, settings);
}

public sealed partial class SettingsPageRow : TextRow<SettingsPage>
{
    partial Picture sign { get; set; }

    protected override string TextOf(SettingsPage entry)
    {
        sign.Sprite = Node.Above<SettingsScreen>()?.SignOf(entry);
        return entry.Name;
    }
}
