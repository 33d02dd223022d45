using System.Input;
using Engine;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.UI.KeyInput;

/// <summary>Tells what a key does here. It shows the key of the device that the player holds.</summary>
public sealed partial class KeyIconController : Component
{
    readonly LiveList<KeyCap> keys = new();
    KeyHelpIconManager.KeyHelpIconData? data;
    GamePadType pad;
    GamePadType? fixedPad;
    bool isMouse;
    int version;

    static int Version => InputListener.IsAvailable ? InputListener.Instance!.KeyConfig.Version : 0;

    /// <summary>There a click on the ground leads somewhere: only keys are shown.</summary>
    public bool IsInWorld { get; set; }

    partial Label messageText { get; set; }

    /// <summary>Between keys that have to be pressed together.</summary>
    partial Node? plus { get; set; }

    /// <summary>What the key does can be clicked as well; of two keys that is the one that leads on.</summary>
    partial GUIClickController? clickController { get; set; }

    /// <param name="device">Where it tells of another one than the player holds.</param>
    public void SetIconData(KeyHelpIconManager.KeyHelpIconData value, GamePadType? device = null)
    {
        if (value == data && device == fixedPad)
            return;
        (data, fixedPad) = (value, device);
        messageText.Text =
            (value.MessageId == "" ? "" : MenuText.Of(value.MessageId))
            + (value.MessageId2 is { } second ? $" / {MenuText.Of(second)}" : "");
        Show();
    }

    /// <summary>The same with a single text.</summary>
    public void SetIconData([KeyOf("message_conclusion")] string messageId, params ReadOnlySpan<System.Input.Key> keys)
    {
        if (data?.MessageId != messageId || !keys.SequenceEqual(data.Keys))
            SetIconData(KeyHelpIconManager.CreateIconData(messageId, false, [.. keys]));
    }

    public void SetTextColor(Color color) => messageText.Color = color;

    GamePadType Device => fixedPad ?? InputUtil.GetHeldGamePadType();
    bool HoldsMouse => !IsInWorld && fixedPad is null && Engine.Input.ShowsCursor;

    void Show()
    {
        (pad, isMouse, version) = (Device, HoldsMouse, Version);
        clickController?.OnActionClick = () => InputListener.Instance?.Press(data!.Keys[^1]);
        plus?.Active = data is { AreTogether: true };
        for (int i = 0; i < keys.Count; i++)
        {
            keys[i]?.Node.Active = i < data?.Keys.Length;
            if (i < data?.Keys.Length)
                keys[i]?.Show(data.Keys[i], pad, isMouse);
        }
    }

    /// <summary>The player may take up another pad, or give the key to another button.</summary>
    protected override void OnUpdate()
    {
        if (data is not null && (version != Version || Device != pad || HoldsMouse != isMouse))
            Show();
    }
}

/// <summary>One key: the button of a pad, or a key cap with its name. Clicked, it does what the key does.</summary>
public sealed partial class KeyCap : Component
{
    partial Picture? keyboard_s { get; set; }
    partial Picture? keyboard_l { get; set; }

    /// <summary>Without it there is nothing to show, only a place for a finger.</summary>
    partial Picture? button { get; set; }
    partial Label? keyName { get; set; }
    partial Node? leftButton { get; set; }
    partial Node? rightButton { get; set; }
    partial GUIClickController? clickController { get; set; }

    /// <param name="isMouse">A button of the mouse is shown where one does the same.</param>
    public void Show(System.Input.Key key, GamePadType pad, bool isMouse = false)
    {
        clickController?.OnActionClick = () => InputListener.Instance?.Press(key);
        if (button is null)
            return;
        string mouse = pad == GamePadType.Non && isMouse ? InputDeviceUtility.GetDeviceKeyIconName(pad, key, isMouse: true) : "";
        leftButton?.Active = mouse == "mouse_l";
        rightButton?.Active = mouse == "mouse_r";
        bool isKey = pad == GamePadType.Non && !(mouse is "mouse_l" or "mouse_r");
        string name = isKey ? InputDeviceUtility.GetKeyCodeName(key) : "";
        button.Sprite =
            pad == GamePadType.Non
                ? null
                : UIResourceLoader.Get<Sprite>(
                    UIResourceLoader.GroupName.KeyIconGamepadMode,
                    InputDeviceUtility.GetDeviceKeyIconName(pad, key)
                );
        button.Node.Active = button.Sprite is not null;
        keyName?.Text = name;
        keyboard_s?.Node.Active = name.Length is 1 or 2;
        keyboard_l?.Node.Active = name.Length > 2;
    }
}
