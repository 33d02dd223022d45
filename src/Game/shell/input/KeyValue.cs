/*
 * Holds one binding in plain public fields, with its enums kept as ints, and gives them back typed
 * through read-only properties.
 */
using Engine;

namespace System.Input;

/// <summary>A key or mouse button that stands for a key of the game, as settings store it.</summary>
[JsonRecord]
public sealed partial class KeyValue
{
    public enum InputType
    {
        None,
        Key,
        Axis,
    }

    public int inputType,
        deviceType = (int)KeyConfig.InputDeviceType.None;
    public string keyName = "",
        axesName = "";
    public int keyCode,
        direction;

    /// <summary>
    /// Leaves inputType at 0, so Type reads None until the fields are filled.
    /// </summary>
    public KeyValue() { }

    /// <summary>
    /// The name and the number come from the same key, so a change to one field needs the other
    /// changed too.
    /// </summary>
    public KeyValue(Engine.Key key, KeyConfig.InputDeviceType device) =>
        (inputType, deviceType, keyName, keyCode) = ((int)InputType.Key, (int)device, $"{key}", (int)key);

    /// <summary>One side of a lever.</summary>
    public KeyValue(string axis, AxisDirection side, KeyConfig.InputDeviceType device) =>
        (inputType, deviceType, keyName, axesName, direction) = ((int)InputType.Axis, (int)device, axis, axis, (int)side);

    public InputType Type => (InputType)inputType;

    /// <summary>
    /// An entry made for an axis never sets keyCode, so check Type before relying on this.
    /// </summary>
    public Engine.Key KeyCode => (Engine.Key)keyCode;
    public KeyConfig.InputDeviceType DeviceType => (KeyConfig.InputDeviceType)deviceType;
    public string AxesName => axesName;
    public AxisDirection Direction => (AxisDirection)direction;
}
