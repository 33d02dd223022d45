using System.Input;
using Engine;
using Vorn.UI.KeyInput;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>What lies over the field: the round map, and signs that tell of keys. Whatever is clicked or tapped there presses its key.</summary>
public sealed partial class FieldHud : Component
{
    partial FieldDial dial { get; set; }

    // With keys: only those that are of use just now.
    partial KeyIconController? landingGuide { get; set; }
    partial KeyIconController? encountChangeGuide { get; set; }
    partial KeyIconController? menuGuide { get; set; }
    partial KeyIconController? helpGuide { get; set; }

    static MapUIManager Manager => MapUIManager.Instance;

    protected override void OnWake() => Manager.Hud = this;

    /// <summary>Once a frame while the player walks.</summary>
    public void Show()
    {
        bool isWorld = Manager.CheckCurrentWorldMap();
        dial.Show(isWorld);
        Show(landingGuide, Manager.IsLandable == true, Manager.LandingHelp.MessageId, Manager.LandingHelp.Key);
        bool hasPad = InputUtil.GetCurrentGamePadType() != GamePadType.Non,
            isAsked = Manager.IsHelpShown || Engine.Input.ShowsCursor;
        Show(encountChangeGuide, Manager.IsHelpShown && hasPad, MapUIManager.EncountMessage, Key.StickR);
        Show(menuGuide, isAsked, "MENU_CONFIG_ITEMS_ASSIGNING_DESCRIPTION_2", Key.Menu);
        Show(helpGuide, isAsked, "CS_MENU_PAUSE_00", Key.PageDown);
    }

    /// <summary>Outside more or less of the land is seen; in a place the map goes and comes back.</summary>
    public void SwitchMap()
    {
        if (Manager.CheckCurrentWorldMap())
            dial.SwitchWorldGpsSize();
        else
            dial.SwitchActiveMiniMapImage();
    }

    static void Show(KeyIconController? guide, bool isShown, string message, Key key)
    {
        if (guide is null)
            return;
        guide.Node.Active = isShown;
        if (isShown)
            guide.SetIconData(message, key);
    }
}
