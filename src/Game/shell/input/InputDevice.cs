using System.Numerics;
using Vorn.UI;
namespace System.Input;

/// <summary>What keys mean on the field.</summary>
public enum FieldInputKey { Action, Dush, ShiftUp, ShiftDown, Up, Down, PageUp }

/// <summary>Whoever moves something on the field by the player's keys.</summary>
public interface IInputDeviceListener
{
    /// <summary>Only those who say so hear anything.</summary>
    bool InputEnable { get; }
    /// <summary>A direction is held; each side is -1, 0 or 1.</summary>
    void OnTouchPadCallback(Vector2 axis) { }
    void OnKeyDown(FieldInputKey key) { }
    void OnKey(FieldInputKey key) { }
    void OnKeyUp(FieldInputKey key) { }
    void LateUpdateObserveInput() { }
}

/// <summary>Reads the keys for the field, once a frame while the player may move.</summary>
public sealed class InputDevice
{
    static readonly (Key Key, FieldInputKey Field)[] table =
    [
        (Key.Action, FieldInputKey.Action), (Key.Cancel, FieldInputKey.Dush), (Key.SwitchRight, FieldInputKey.ShiftUp), (Key.SwitchLeft, FieldInputKey.ShiftDown),
        (Key.Up, FieldInputKey.Up), (Key.Down, FieldInputKey.Down), (Key.PageUp, FieldInputKey.PageUp),
    ];

    readonly List<IInputDeviceListener> inputDeviceListenerList = [];
    bool active;

    public void AddListener(IInputDeviceListener? listener) { if (listener != null) inputDeviceListenerList.Add(listener); }

    /// <summary>Whoever dashes stops when the field is left.</summary>
    public void SetActive(bool isActive)
    {
        if (active && !isActive && (MenuKeys.Held(Key.Cancel) || MenuKeys.Up(Key.Cancel))) foreach (var listener in inputDeviceListenerList) if (listener.InputEnable) listener.OnKeyUp(FieldInputKey.Dush);
        active = isActive;
    }

    public static Vector2 InputAxis => new(Side(Key.Right) - Side(Key.Left), Side(Key.Up) - Side(Key.Down));
    static int Side(Key key) => MenuKeys.Held(key) ? 1 : 0;

    public void ObserveInput()
    {
        if (!active) return;
        var axis = InputAxis;
        for (int i = 0; i < inputDeviceListenerList.Count; i++)
        {
            if (inputDeviceListenerList[i] is not { InputEnable: true } listener) continue;
            if (axis != default) listener.OnTouchPadCallback(axis);
            foreach (var (key, field) in table)
                if (MenuKeys.Down(key)) listener.OnKeyDown(field);
                else if (MenuKeys.Held(key)) listener.OnKey(field);
                else if (MenuKeys.Up(key)) listener.OnKeyUp(field);
            listener.LateUpdateObserveInput();
        }
    }

    public bool GetKeyDown(Key? key) => active && key != null && MenuKeys.Down(key);
    public bool GetKey(Key? key) => active && key != null && MenuKeys.Held(key);
}
