using Engine;
using Vorn.Management;

namespace System.Input;

/// <summary>Which signs the buttons of a pad carry; settings store the numbers.</summary>
public enum GamePadType
{
    Non,
    Xbox,
    DualShock4,
    Other,
    SwitchPro,
}

/// <summary>Answers for the screens on which keys are chosen.</summary>
public static class InputUtil
{
    /// <summary>The family of the pad used last. One that only calls itself by a family's name belongs to it, too.</summary>
    public static GamePadType GetCurrentGamePadType()
    {
        if ((Engine.Input.Pad ?? Engine.Input.Pads.FirstOrDefault()) is not { } pad)
            return GamePadType.Non;
        if (pad.Family != PadFamily.Other)
            return (GamePadType)pad.Family;
        bool Says(string name) => pad.Name.Contains(name) || pad.Description.Contains(name);
        return Says("DualSense") ? GamePadType.DualShock4
            : Says("Nintendo") ? GamePadType.SwitchPro
            : GamePadType.Other;
    }

    /// <summary>The same while the player holds it; who plays with the keyboard reads the names of its keys.</summary>
    public static GamePadType GetHeldGamePadType() =>
        InputListener.IsAvailable && InputListener.Instance!.GetLastInputDeviceType() == KeyConfig.InputDeviceType.KeyBoard
            ? GamePadType.Non
            : GetCurrentGamePadType();

    public static bool IsConnectionInputDevice() => Engine.Input.Pads.Count > 0;

    /// <summary>What the player presses in this frame, to be given to a key.</summary>
    public static Engine.Key GetInputKeyCode() => Engine.Input.FirstDown;

    public static InputActionType GetInputActionType()
    {
        if (InputSystemManager.IsAvailable)
            foreach (var action in Enum.GetValues<InputActionType>())
                if (InputSystemManager.Instance!.GetKeyDown(action))
                    return action;
        return InputActionType.None;
    }
}

/// <summary>Changes the buttons when the player takes up a pad of another family, and hides the mouse while he plays without it.</summary>
public sealed partial class InputObserver : SingletonComponent<InputObserver>
{
    Numerics.Vector2 prevCursorPostion;

    protected override int Rank => Vorn.Ranks.InputObserver;

    /// <summary>With the old family and the new one.</summary>
    public event Action<GamePadType, GamePadType>? Event_ChangeGamePadType;
    public GamePadType CurrentGamePadType { get; private set; }

    /// <summary>The player's keys are in place, so that they can follow the pad.</summary>
    public bool IsUpdate { get; set; }

    protected override void OnStart() => (Engine.Input.ShowsCursor, prevCursorPostion) = (false, Engine.Input.Mouse);

    protected override void OnUpdate()
    {
        if (Engine.Input.Mouse != prevCursorPostion)
            Show(true);
        else if (Engine.Input.FirstDown is not (Engine.Key.None or >= Engine.Key.Mouse0 and <= Engine.Key.Mouse2))
            Show(false);
        prevCursorPostion = Engine.Input.Mouse;
        if (!IsUpdate)
            return;
        var now = InputUtil.GetCurrentGamePadType();
        if (now != CurrentGamePadType)
            Change(now);
    }

    static void Show(bool cursor)
    {
        if (Engine.Input.ShowsCursor != cursor)
            Engine.Input.ShowsCursor = cursor;
    }

    void Change(GamePadType now)
    {
        var before = CurrentGamePadType;
        CurrentGamePadType = now;
        LogManager.Instance.LogWarning(LogManager.Tag.General, $"change GamePadType : [{before}] => [{now}]");
        KeyConfigSetting.InstallGamePad(now);
        SystemConfigManager.Instance.Save();
        Event_ChangeGamePadType?.Invoke(before, now);
    }
}
