namespace System.Input;

/// <summary>Which side of an axis is meant; settings store the numbers.</summary>
public enum AxisDirection
{
    Positive,
    Negative,
}

/// <summary>A lever by its name: how far it is pushed, and since when.</summary>
public sealed partial class InputAxis(string name) : InputValue(name)
{
    public enum AxisState
    {
        Idle,
        Down,
        Held,
        Up,
    }

    public float Value { get; set; }
    public AxisState State { get; set; }
}

/// <summary>
/// The levers that stand for keys of the game. Whoever reads a device of his own sets their values; pads tell theirs to the <see
/// cref="InputSystemManager"/>.
/// </summary>
public sealed partial class InputAxisObserver : SingletonComponent<InputAxisObserver>
{
    readonly List<InputAxis> inputAxis = [];

    public void AddAxis(string name)
    {
        if (!inputAxis.Exists(a => a.Name == name))
            inputAxis.Add(new(name));
    }

    public void RemoveAxis(string name)
    {
        if (inputAxis.FindIndex(a => a.Name == name) is >= 0 and var at)
            inputAxis.RemoveAt(at);
    }

    public void RemoveAll() => inputAxis.Clear();

    public InputAxis? Find(string name) => inputAxis.Find(a => a.Name == name);

    /// <summary>Those that a pad of the present family has.</summary>
    public void Setup()
    {
        RemoveAll();
        foreach (
            string name in InputUtil.GetCurrentGamePadType() switch
            {
                GamePadType.Xbox => (string[])["L_Stick_V", "L_Stick_H", "L_Trigger", "D_Pad_H", "D_Pad_V"],
                GamePadType.Other => ["L_Stick_V", "L_Stick_H", "L_Trigger", "R_Trigger", "D_Pad_H", "D_Pad_V"],
                GamePadType.DualShock4 =>
                [
                    "L_Stick_V",
                    "L_Stick_H",
                    "L_Trigger",
                    "Dualshok_D_Pad_V",
                    "Dualshok_D_Pad_H",
                    "Dualshok_R_V_Stick",
                    "Dualshok_R_H_Stick",
                ],
                _ => [],
            }
        )
            AddAxis(name);
    }

    public bool GetKey(string name, AxisDirection direction) => Is(name, direction) is not InputAxis.AxisState.Idle;

    public bool GetKeyDown(string name, AxisDirection direction) => Is(name, direction) is InputAxis.AxisState.Down;

    public bool GetKeyUp(string name, AxisDirection direction) => Is(name, direction) is InputAxis.AxisState.Up;

    InputAxis.AxisState Is(string name, AxisDirection direction)
    {
        if (Find(name) is not { } axis)
            return InputAxis.AxisState.Idle;
        bool isThatWay = direction == AxisDirection.Positive ? axis.Value > 0 : axis.Value < 0;
        return isThatWay ? axis.State : InputAxis.AxisState.Idle;
    }
}
