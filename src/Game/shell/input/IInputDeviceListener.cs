using System.Numerics;

namespace System.Input;

/// <summary>What keys mean on the field.</summary>
public enum FieldInputKey
{
    Action,
    Dush,
    ShiftUp,
    ShiftDown,
    Up,
    Down,
    PageUp,
}

/// <summary>Whoever moves something on the field by the player's hands.</summary>
public partial interface IInputDeviceListener
{
    /// <summary>Only those who say so hear anything.</summary>
    bool InputEnable { get; }

    // A finger or the mouse, in pixels of the window.
    void OnTouchUpFieldCallback(Vector2 screenPos, bool isPointerOverUiObject) { }
    void OnTouchDownFieldCallback(Vector2 screenPos) { }
    void OnTouchPressFieldCallback(Vector2 screenPos) { }

    /// <summary>A direction is held, on keys, a pad or the stick of a touch screen; each side is -1, 0 or 1.</summary>
    void OnDirection(Vector2 axis) { }
    void OnKeyDown(FieldInputKey key) { }
    void OnKeyUp(FieldInputKey key) { }

    /// <summary>From the second frame on.</summary>
    void OnKey(FieldInputKey key) { }

    /// <summary>Everything of this frame has been told.</summary>
    void LateUpdateObserveInput() { }
}
