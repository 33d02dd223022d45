/*
 * Asks at each update for the current pad and changes the picture only when its type differs from
 * the one kept in gamepadType.
 */
using System.Input;
using Engine;

namespace Vorn.UI;

/// <summary>Shows on the title which pad is in the player's hands; after it has gone, which one was.</summary>
public sealed partial class TitleGamepadIconManager : Component
{
    GamePadType gamepadType;

    partial Picture image { get; set; }

    protected override void OnStart() => image.Enabled = false;

    protected override void OnUpdate()
    {
        // Non is passed over, so unplugging a pad changes nothing.
        if (InputUtil.GetCurrentGamePadType() is not GamePadType.Non and var now && now != gamepadType)
            Show(now);
    }

    void Show(GamePadType type)
    {
        string name =
            "title_gamepad_"
            + type switch
            {
                GamePadType.Xbox => "xbox",
                GamePadType.DualShock4 => "ps4",
                GamePadType.SwitchPro => "switch",
                _ => "generic",
            };
        // Kept even if no sprite is found: the picture is then hidden, and the search is not
        // repeated at each update.
        gamepadType = type;
        image.Sprite = UIResourceLoader.Get<Sprite>(UIResourceLoader.GroupName.KeyIconGamepadMode, name);
        image.Enabled = image.Sprite is not null;
        image.TakeNativeSize();
    }
}
