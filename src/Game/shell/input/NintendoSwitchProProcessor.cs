/*
 * Turns the raw values of a recognised pad into press states for its buttons and for the four
 * directions. UpdateStates answers false for another pad and leaves both spans untouched. Advance
 * works out each new state from the one already in the span, so the caller has to hand in the same
 * states frame after frame. mAxisUpdatedBy lasts between frames too and keeps two sources from
 * driving one direction at once.
 */
using Engine;
using static System.Input.InputSystemManager;

namespace System.Input;

/// <summary>
/// Pads of one family whose driver gives them a name of its own: there both sticks and the cross move through the menus, and the lightest
/// touch of a button counts.
/// </summary>
public sealed class NintendoSwitchProProcessor : IInputProcessor
{
    enum Source : byte
    {
        None,
        LeftStick,
        RightStick,
        Cross,
    }

    const float DEADZONE = .5f;

    /// <summary>By direction: who holds it. Until he lets go, nobody else is heard.</summary>
    readonly Source[] mAxisUpdatedBy = new Source[4];

    static bool Knows(Pad device) => Is(device, "AndroidGamepad", "Nintendo") || Is(device, "SwitchPro", "Wireless Gamepad");

    static bool Is(Pad device, string name, string displayName) =>
        device.Name.StartsWith(name, StringComparison.Ordinal) && device.Description.StartsWith(displayName, StringComparison.Ordinal);

    public bool UpdateStates(Pad device, Span<InputState> buttonStates, Span<InputState> axisStates)
    {
        if (!Knows(device))
            return false;
        // The action's number is both the index into the span and the value cast to PadAction, so
        // the order of the enum matters.
        for (var action = InputActionType.Enter; action <= InputActionType.Start; action++)
            Advance(ref buttonStates[(int)action], Value(device, action) > 0);
        // The order decides ties: when two sources are pushed in the same frame, the left stick
        // comes before the right one, and the cross is last.
        foreach (var source in (ReadOnlySpan<Source>)[Source.LeftStick, Source.RightStick, Source.Cross])
            for (var direction = InputActionType.Up; direction <= InputActionType.Right; direction++)
            {
                ref var owner = ref mAxisUpdatedBy[direction - InputActionType.Up];
                if (owner != Source.None && owner != source)
                    continue;
                ref var state = ref axisStates[(int)direction];
                Advance(
                    ref state,
                    source == Source.Cross
                        ? Value(device, direction) > 0
                        : IsPushed(Engine.Input.Stick(device, source == Source.RightStick), direction)
                );
                // The owner keeps its direction through the Up frame and lets go at Non. A source
                // later in the loop can then take over in that same frame, an earlier one in the
                // next.
                owner = state == InputState.Non ? Source.None : source;
            }
        return true;
    }

    static float Value(Pad device, InputActionType action) => Engine.Input.Value(device, (PadAction)action);

    /// <summary>
    /// A slanted stick can push two directions: (.7, .7) gives Up and Right. Exactly .5 does not
    /// count.
    /// </summary>
    static bool IsPushed(Numerics.Vector2 stick, InputActionType direction) =>
        direction switch
        {
            InputActionType.Up => stick.Y > DEADZONE,
            InputActionType.Down => stick.Y < -DEADZONE,
            InputActionType.Left => stick.X < -DEADZONE,
            _ => stick.X > DEADZONE,
        };

    /// <summary>
    /// Two pressed frames and then two released ones give Down, Held, Up, Non.
    /// </summary>
    static void Advance(ref InputState state, bool pressed)
    {
        bool wasPressed = state is InputState.Down or InputState.Held;
        if (pressed)
            state = wasPressed ? InputState.Held : InputState.Down;
        else
            state = wasPressed ? InputState.Up : InputState.Non;
    }
}
