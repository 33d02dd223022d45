using System.Input;
using Engine;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>Shows on the title which pad is in the player's hands; after it has gone, which one was.</summary>
public sealed partial class TitleGamepadIconManager : Component
{
    GamePadType gamepadType;

    partial Picture image { get; set; }

    protected override void OnStart() => image.Enabled = false;

    protected override void OnUpdate()
    {
        if (InputUtil.GetCurrentGamePadType() is not GamePadType.Non and var now && now != gamepadType)
            Show(now);
    }

    void Show(GamePadType type)
    {
        const string group = UIResourceLoader.GroupName.KeyIconGamepadMode;
        string name =
            "title_gamepad_"
            + type switch
            {
                GamePadType.Xbox => "xbox",
                GamePadType.DualShock4 => "ps4",
                GamePadType.SwitchPro => "switch",
                _ => "generic",
            };
        gamepadType = type;
        var resources = ResourceManager.Instance!;
        image.Sprite = resources.RequestLoadAssetBundle<Sprite>(group, name)
            ? Assets.Get<Sprite>(ResourceManager.GetPath(group, name))
            : null;
        image.Enabled = image.Sprite is not null;
        image.TakeNativeSize();
    }
}
