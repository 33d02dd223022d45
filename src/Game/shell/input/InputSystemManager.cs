using Engine;

namespace System.Input;

/// <summary>What can be pressed on a pad; settings store the numbers.</summary>
public enum InputActionType
{
    Enter,
    Cancel,
    Shortcut,
    Menu,
    Up,
    Down,
    Left,
    Right,
    SwitchLeft,
    SwitchRight,
    PageUp,
    PageDown,
    Start,
    StickL,
    StickR,
    None = 999,
}

/// <summary>Tells what is pressed on the pads, with the stick as four further buttons, and which key of the game each button stands for.</summary>
public sealed partial class InputSystemManager : SingletonComponent<InputSystemManager>
{
    public enum InputState : byte
    {
        Non,
        Down,
        Held,
        Up,
    }

    /// <summary>Reads pads that say in their own way what is pressed.</summary>
    public interface IInputProcessor
    {
        /// <summary>True when it knows this pad and has brought both tables up to date, by action.</summary>
        bool UpdateStates(Pad device, Span<InputState> buttonStates, Span<InputState> axisStates);
    }

    const float kPressed = .5f;
    static readonly int count = (int)InputActionType.StickR + 1;

    readonly InputState[] inputButtonStates = new InputState[count],
        inputAxisStates = new InputState[count];
    readonly Dictionary<string, InputActionType> keyConfigSettings = [];
    readonly IInputProcessor[] inputProcessors = [new NintendoSwitchProProcessor()];

    protected override int Rank => Vorn.Ranks.InputSystemManager;
    public IReadOnlyDictionary<string, InputActionType> KeyConfigSettings => keyConfigSettings;

    /// <summary>There is nothing on a pad for "Select" and "Scroll", and no way to put them there.</summary>
    public InputSystemManager()
    {
        foreach (var (key, action) in InputDeviceUtility.XboxDefaultKey)
            keyConfigSettings[$"{key}"] = action;
    }

    public bool GetKey(InputActionType action) => Is(action, InputState.Down) || Is(action, InputState.Held);

    public bool GetKeyDown(InputActionType action) => Is(action, InputState.Down);

    public bool GetKeyUp(InputActionType action) => Is(action, InputState.Up);

    public bool GetAnyKey()
    {
        for (int i = 0; i < count; i++)
            if (GetKey((InputActionType)i))
                return true;
        return false;
    }

    bool Is(InputActionType action, InputState state) =>
        (uint)action < count && (inputButtonStates[(int)action] == state || inputAxisStates[(int)action] == state);

    public InputActionType GetInputActionType(string keyName) => keyConfigSettings.GetValueOrDefault(keyName, InputActionType.None);

    /// <summary>False for keys that a pad does not have.</summary>
    public bool SetKeyConfigSetting(string keyName, InputActionType action)
    {
        if (!keyConfigSettings.ContainsKey(keyName))
            return false;
        keyConfigSettings[keyName] = action;
        return true;
    }

    /// <summary>How far the stick is pushed in this direction; left and down are negative.</summary>
    public static float GetAxisValue(InputActionType action) =>
        action switch
        {
            InputActionType.Up => Math.Max(Engine.Input.Move.Y, 0),
            InputActionType.Down => Math.Min(Engine.Input.Move.Y, 0),
            InputActionType.Left => Math.Min(Engine.Input.Move.X, 0),
            InputActionType.Right => Math.Max(Engine.Input.Move.X, 0),
            _ => 0,
        };

    /// <summary>A pad that is pulled out lets go of everything.</summary>
    protected override void OnUpdate()
    {
        if (IsReadByProcessor())
            return;
        for (int i = 0; i < count; i++)
        {
            Advance(ref inputButtonStates[i], Engine.Input.Value((PadAction)i));
            Advance(ref inputAxisStates[i], Math.Abs(GetAxisValue((InputActionType)i)));
        }
    }

    bool IsReadByProcessor()
    {
        bool isRead = false;
        for (int i = 0; i < Engine.Input.Pads.Count; i++)
            foreach (var processor in inputProcessors)
                isRead |= processor.UpdateStates(Engine.Input.Pads[i], inputButtonStates, inputAxisStates);
        return isRead;
    }

    /// <summary>What is held stays so down to the very press point.</summary>
    static void Advance(ref InputState state, float value) =>
        state = state switch
        {
            InputState.Held => value >= kPressed ? InputState.Held : InputState.Up,
            InputState.Down => value > kPressed ? InputState.Held : InputState.Up,
            _ => value > kPressed ? InputState.Down : InputState.Non,
        };
}
