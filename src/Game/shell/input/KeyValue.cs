using Engine;
namespace System.Input;

/// <summary>A key or mouse button that stands for a key of the game, as settings store it.</summary>
[JsonRecord]
public sealed partial class KeyValue
{
    public int inputType, deviceType = (int)KeyConfig.InputDeviceType.None;
    public string keyName = "", axesName = "";
    public int keyCode, direction;

    public KeyValue() { }
    public KeyValue(Engine.Key key, KeyConfig.InputDeviceType device) => (inputType, deviceType, keyName, keyCode) = (1, (int)device, $"{key}", (int)key);

    public Engine.Key KeyCode => (Engine.Key)keyCode;
    public KeyConfig.InputDeviceType DeviceType => (KeyConfig.InputDeviceType)deviceType;
    public string KeyName => keyName;
}
