using static System.Input.KeyConfig;

namespace System.Input;

/// <summary>Tells whether a key of the game is pressed, on whatever the player presses it.</summary>
public sealed partial class InputListener : SingletonComponent<InputListener>
{
    public KeyConfig KeyConfig { get; } = new();

    /// <summary>A lesson presses the keys: only <see cref="autoInputKey"/> is pressed then. Questions of the program itself still hear the player.</summary>
    public bool IsAutoMode { get; set; }
    public Key? autoInputKey { get; set; }

    /// <summary>Somebody else reads the keys now.</summary>
    public bool blockKeyConfig { get; set; }

    /// <summary>The player wants to leave the program, and nobody else reads the keys.</summary>
    public static bool WantsToLeave => IsAvailable && !Instance!.blockKeyConfig && Engine.Input.Down(Engine.Key.Escape);

    (Key Key, int Frame)? shown;

    int spent = -1;

    /// <summary>What went down in this frame has done its one thing: nobody else hears it, whoever has the keys by now.</summary>
    public void Spend() => spent = Engine.Clock.Frame;

    /// <summary>The player has clicked or touched a key that the screen shows: for this frame it is pressed.</summary>
    public void Press(Key key) => shown = (key, Engine.Clock.Frame);

    public bool GetKey(Key key, InputDeviceType type = InputDeviceType.None, bool ignoreBlocking = false) =>
        Is(State.Held, key, type, false, ignoreBlocking);

    public bool GetKeyDown(
        Key key,
        InputDeviceType type = InputDeviceType.None,
        bool canMouseAction = false,
        bool ignoreBlocking = false
    ) => Is(State.Down, key, type, canMouseAction, ignoreBlocking);

    public bool GetKeyUp(Key key, InputDeviceType type = InputDeviceType.None, bool ignoreBlocking = false) =>
        Is(State.Up, key, type, false, ignoreBlocking);

    public bool AnyKey(InputDeviceType type = InputDeviceType.None) => Any(State.Held, type);

    public bool AnyKeyDown() => Any(State.Down, InputDeviceType.None);

    public bool AnyKeyUp() => Any(State.Up, InputDeviceType.None);

    bool Any(State state, InputDeviceType type)
    {
        foreach (var key in Key.AllKeyData)
            if (Is(state, key, type, false, false))
                return true;
        return false;
    }

    /// <summary>A mouse lies beside a keyboard.</summary>
    public InputDeviceType GetLastInputDeviceType() =>
        KeyConfig.LastInputDeviceType is InputDeviceType.Mouse ? InputDeviceType.KeyBoard : KeyConfig.LastInputDeviceType;

    bool Is(State state, Key key, InputDeviceType type, bool canMouseAction, bool ignoreBlocking)
    {
        if (state == State.Down && spent == Engine.Clock.Frame)
            return false;
        if (IsAutoMode && !ignoreBlocking)
            return autoInputKey?.Name == key.Name;
        if (blockKeyConfig && !ignoreBlocking)
            return false;
        if (
            state == State.Down
            && shown is { } pressed
            && pressed.Frame == Engine.Clock.Frame
            && pressed.Key.Name == key.Name
            && type == InputDeviceType.None
        )
            return true;
        return type switch
        {
            InputDeviceType.KeyBoard => IsOnKeyboard(state, key),
            InputDeviceType.None => IsOnKeyboard(state, key)
                || KeyConfig.Is(state, InputDeviceType.GamePad, key.Name)
                || KeyConfig.Is(state, InputDeviceType.Mouse, key.Name, canMouseAction),
            _ => KeyConfig.Is(state, type, key.Name, canMouseAction),
        };
    }

    /// <summary>Escape always leads back, whatever else does. While the player writes, the keyboard means letters.</summary>
    bool IsOnKeyboard(State state, Key key) =>
        Engine.TextField.Focused is null
        && (
            key.Name == Key.Cancel.Name && KeyConfig.Is(state, Engine.Key.Escape) || KeyConfig.Is(state, InputDeviceType.KeyBoard, key.Name)
        );
}
