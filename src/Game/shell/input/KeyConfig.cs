namespace System.Input;

/// <summary>Which keys and mouse buttons each key of the game stands for. What pads have for it knows <see cref="InputSystemManager"/>.</summary>
public sealed partial class KeyConfig
{
    /// <summary>A question about "None" asks all of them.</summary>
    public enum InputDeviceType
    {
        KeyBoard,
        GamePad,
        Mouse,
        None,
    }

    /// <summary>Went down in this frame, is pressed, was let go in this frame.</summary>
    public enum State
    {
        Down,
        Held,
        Up,
    }

    readonly Dictionary<string, List<KeyValue>> keyboard = [],
        mouse = [];

    /// <summary>The device of the last press that somebody asked for.</summary>
    public InputDeviceType LastInputDeviceType { get; private set; } = InputDeviceType.GamePad;

    Dictionary<string, List<KeyValue>>? Of(InputDeviceType type) =>
        type switch
        {
            InputDeviceType.KeyBoard => keyboard,
            InputDeviceType.Mouse => mouse,
            _ => null,
        };

    /// <summary>A click is the action only for those who want it to be: elsewhere it chooses what lies under it.</summary>
    public bool Is(State state, InputDeviceType type, string keyName, bool canMouseAction = false)
    {
        if (type == InputDeviceType.GamePad)
        {
            if (!IsOnPad(state, keyName))
                return false;
            LastInputDeviceType = type;
            return true;
        }
        bool found = false;
        if (Of(type)?.TryGetValue(keyName, out var values) != true)
            return false;
        foreach (var value in values!)
        {
            if (value.Type == KeyValue.InputType.Axis)
            {
                if (!IsPushed(state, value))
                    continue;
                LastInputDeviceType = InputDeviceType.GamePad;
                found = true;
                continue;
            }
            if (keyName == Key.Action.Name && !canMouseAction && value.KeyCode is Engine.Key.Mouse0 or Engine.Key.Mouse1)
                break;
            if (!Is(state, value.KeyCode))
                continue;
            LastInputDeviceType = value.DeviceType;
            found = true;
        }
        return found;
    }

    static bool IsOnPad(State state, string keyName)
    {
        if (!InputSystemManager.IsAvailable)
            return false;
        var pads = InputSystemManager.Instance!;
        var action = pads.GetInputActionType(keyName);
        return state switch
        {
            State.Down => pads.GetKeyDown(action),
            State.Held => pads.GetKey(action),
            _ => pads.GetKeyUp(action),
        };
    }

    static bool IsPushed(State state, KeyValue lever) =>
        InputAxisObserver.IsAvailable
        && InputAxisObserver.Instance is { } levers
        && state switch
        {
            State.Down => levers.GetKeyDown(lever.AxesName, lever.Direction),
            State.Held => levers.GetKey(lever.AxesName, lever.Direction),
            _ => levers.GetKeyUp(lever.AxesName, lever.Direction),
        };

    internal static bool Is(State state, Engine.Key key) =>
        state switch
        {
            State.Down => Engine.Input.Down(key),
            State.Held => Engine.Input.Held(key),
            _ => Engine.Input.Up(key),
        };

    /// <summary>The keyboard's first.</summary>
    public List<KeyValue> GetKeyValues(string keyName) =>
        [.. keyboard.GetValueOrDefault(keyName) ?? [], .. mouse.GetValueOrDefault(keyName) ?? []];

    /// <summary>Another number whenever a key stands for something else; what shows keys looks at it.</summary>
    public int Version { get; private set; }

    /// <summary>False when there is nothing to set.</summary>
    public bool SetKey(InputDeviceType type, string keyName, List<KeyValue>? values)
    {
        if (values is null or [] || keyName == "" || Of(type) is not { } keys)
            return false;
        keys[keyName] = values;
        Version++;
        return true;
    }

    public bool SetGamePadKey(string keyName, InputActionType action)
    {
        Version++;
        return action != InputActionType.None
            && InputSystemManager.IsAvailable
            && InputSystemManager.Instance!.SetKeyConfigSetting(keyName, action);
    }

    public void Clear(InputDeviceType type) => Of(type)?.Clear();
}
