using System.Input;

namespace Vorn.Management;

/// <summary>Tells of the next input, whatever it is: a key, a click or a tap.</summary>
public sealed class DetectionScriptInputClient
{
    static readonly Kept<DetectionScriptInputClient> own = new(static () => new());
    public static DetectionScriptInputClient Instance => own.Value;

    Action? inputCallback;

    public bool IsDetection => inputCallback != null;

    /// <summary>Every input calls, until it is stopped.</summary>
    public void Start(Action onInput) => inputCallback = onInput;

    public void Stop() => inputCallback = null;

    /// <summary>In this frame.</summary>
    public static bool IsInput =>
        InputListener.Instance is { } input
        && (input.AnyKeyDown() || input.GetKeyDown(Key.Action, KeyConfig.InputDeviceType.Mouse, canMouseAction: true));

    /// <summary>Once a frame.</summary>
    public void UpdateController()
    {
        if (inputCallback is { } tell && IsInput)
            tell();
    }
}
