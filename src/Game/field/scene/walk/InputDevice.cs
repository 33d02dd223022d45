using System.Numerics;
using Engine;
using Vorn.Management;
using static System.Input.KeyConfig;

namespace System.Input;

/// <summary>Reads keys, or the finger on a touch screen, for the field: once a frame while the player may move.</summary>
public sealed partial class InputDevice : ITouchCallback
{
    /// <summary>In the order in which they are told.</summary>
    static readonly (Key Key, FieldInputKey Field)[] keys =
    [
        (Key.Action, FieldInputKey.Action),
        (Key.Cancel, FieldInputKey.Dush),
        (Key.SwitchRight, FieldInputKey.ShiftUp),
        (Key.SwitchLeft, FieldInputKey.ShiftDown),
        (Key.Up, FieldInputKey.Up),
        (Key.Down, FieldInputKey.Down),
        (Key.PageUp, FieldInputKey.PageUp),
    ];

    readonly List<IInputDeviceListener> inputDeviceListenerList = [];

    /// <summary>A key that somebody else takes away meanwhile counts as let go.</summary>
    readonly bool[] held = new bool[keys.Length];
    bool active,
        isTouchDown,
        isTouchUp,
        isTouching,
        isPointerOverUiObject;
    Vector2 downPos,
        touchPos;

    /// <summary>The last tap of a talk is none of the walk, but a finger that stays down is.</summary>
    bool isEarly;
    double downTime;

    /// <summary>Who lifts the finger sooner has only tapped.</summary>
    const double kTapSeconds = .3;

    const float kNotchSeconds = .05f;
    FieldInputKey turned;
    float turnedSeconds;

    /// <summary>On touch screens: the pad that is drawn there.</summary>
    public partial Touch.VirtualPadDir8? virtualPad { get; set; }

    /// <summary>Where one walks with keys, the mouse can lead, too: told with true when it begins to, with false when a key is pressed again.</summary>
    public Action<bool>? MouseLeads { get; set; }

    /// <summary>It follows the finger or the mouse as long as this node is there.</summary>
    public void Init(Node field) => field.Add<CmpTouchManager>().AddCallback(this);

    public void InitInput() => virtualPad?.ClearTouchPad();

    public void AddListener(params ReadOnlySpan<IInputDeviceListener?> listeners)
    {
        foreach (var listener in listeners)
            if (listener != null)
                inputDeviceListenerList.Add(listener);
    }

    /// <summary>Who stops hearing keys is told that all of them were let go, or a balloon would fly on by itself.</summary>
    public void SetActive(bool isActive)
    {
        if (active && !isActive)
            LetGo();
        active = isActive;
    }

    void LetGo()
    {
        isTouchDown = isTouchUp = isTouching = false;
        turnedSeconds = 0;
        for (int i = 0; i < keys.Length; i++)
        {
            if (!held[i])
                continue;
            held[i] = false;
            foreach (var listener in inputDeviceListenerList)
                if (listener.InputEnable)
                    listener.OnKeyUp(keys[i].Field);
        }
    }

    /// <summary>Opposite keys cancel each other.</summary>
    public Vector2 InputAxis =>
        SystemConfig.Instance.IsTouchOperation()
            ? virtualPad?.GetVectorDir8() ?? default
            : new(Side(Key.Right) - Side(Key.Left), Side(Key.Up) - Side(Key.Down));

    static int Side(Key key) => Is(State.Held, key) ? 1 : 0;

    public void ObserveInput()
    {
        if (!active)
            return;
        var axis = InputAxis;
        if (!SystemConfig.Instance.IsTouchOperation())
        {
            if (axis != default || IsAnyKeyDown())
                MouseLeads?.Invoke(false);
            else if (isTouchDown && !isTouching || Engine.Input.Wheel != 0)
                MouseLeads?.Invoke(true);
        }
        if (axis != default)
            foreach (var listener in inputDeviceListenerList)
                if (listener.InputEnable)
                    listener.OnDirection(axis);
        ObserveTouch();
        ObserveKeys();
        foreach (var listener in inputDeviceListenerList)
            if (listener.InputEnable)
                listener.LateUpdateObserveInput();
    }

    static bool IsAnyKeyDown()
    {
        foreach (var (key, _) in keys)
            if (Is(State.Down, key))
                return true;
        return false;
    }

    /// <summary>A notch of the mouse's wheel is a short press: what flies rises and sinks by it.</summary>
    bool IsTurned(FieldInputKey key)
    {
        if (Engine.Input.Wheel != 0)
            (turned, turnedSeconds) = (Engine.Input.Wheel > 0 ? FieldInputKey.ShiftUp : FieldInputKey.ShiftDown, kNotchSeconds);
        return turnedSeconds > 0 && key == turned;
    }

    /// <summary>On touch screens they are buttons that press keys.</summary>
    void ObserveKeys()
    {
        turnedSeconds -= Clock.Delta;
        for (int i = 0; i < keys.Length; i++)
        {
            var (key, field) = keys[i];
            bool isDown = Is(State.Down, key),
                isHeld = isDown || Is(State.Held, key) || IsTurned(field),
                wasHeld = held[i];
            held[i] = isHeld;
            if (!isHeld && !wasHeld && !Is(State.Up, key))
                continue;
            foreach (var listener in inputDeviceListenerList)
            {
                if (!listener.InputEnable)
                    continue;
                if (isDown)
                    listener.OnKeyDown(field);
                else if (isHeld)
                    listener.OnKey(field);
                else
                    listener.OnKeyUp(field);
            }
        }
    }

    /// <summary>A button lets a tap through.</summary>
    public void Tap(Vector2 place)
    {
        if (!active)
            return;
        if (!SystemConfig.Instance.IsTouchOperation())
            MouseLeads?.Invoke(true);
        foreach (var listener in inputDeviceListenerList)
            if (listener.InputEnable)
            {
                listener.OnTouchDownFieldCallback(place);
                listener.OnTouchUpFieldCallback(place, false);
            }
    }

    void ObserveTouch()
    {
        if (isEarly)
        {
            isTouchUp = false;
            bool mayBeTap = !isTouchDown || Clock.Time - downTime < kTapSeconds;
            if (mayBeTap || !Vorn.UI.MapUIManager.Instance.HearsTaps)
                return;
            isEarly = false;
        }
        foreach (var listener in inputDeviceListenerList)
        {
            if (!listener.InputEnable)
                continue;
            if (isTouchUp)
            {
                listener.OnTouchUpFieldCallback(touchPos, isPointerOverUiObject);
                continue;
            }
            if (!isTouchDown)
                continue;
            if (!isTouching)
                listener.OnTouchDownFieldCallback(downPos);
            listener.OnTouchPressFieldCallback(touchPos);
        }
        (isTouching, isTouchUp) = (isTouchDown, false);
    }

    /// <summary>A finger that comes down on a button belongs to the button.</summary>
    void ITouchCallback.OnTouchDown(Vector2 place)
    {
        if (active && !Pointer.IsOverElement())
        {
            (downPos, touchPos, isTouchDown, isTouching) = (place, place, true, false);
            (isEarly, downTime) = (!Vorn.UI.MapUIManager.Instance.HearsTaps, Clock.Time);
        }
    }

    void ITouchCallback.OnTouchMove(Vector2 place)
    {
        if (isTouchDown)
            touchPos = place;
    }

    void ITouchCallback.OnTouchUp(Vector2 place)
    {
        if (isTouchDown)
            (touchPos, isPointerOverUiObject, isTouchDown, isTouching, isTouchUp) = (place, Pointer.IsOverElement(), false, false, true);
    }

    /// <summary>A click on the field is none: it leads there.</summary>
    public bool GetKeyDown(Key? key) => active && key != null && Is(State.Down, key);

    public bool GetKey(Key? key) => active && key != null && Is(State.Held, key);

    public bool GetKeyUp(Key? key) => active && key != null && Is(State.Up, key);

    /// <summary>On whatever the player presses it.</summary>
    static bool Is(State state, Key key) =>
        InputListener.Instance is { } listener
        && state switch
        {
            State.Down => listener.GetKeyDown(key),
            State.Held => listener.GetKey(key),
            _ => listener.GetKeyUp(key),
        };
}
