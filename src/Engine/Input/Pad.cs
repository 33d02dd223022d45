namespace Engine;

/// <summary>
/// The named buttons of every pad, from 0 (free) to 1 (pressed). The face buttons are Enter below, Cancel right, Shortcut left, Menu above;
/// the triggers are PageUp and PageDown.
/// </summary>
public enum PadAction : byte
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
}

/// <summary>Which signs the buttons of a pad carry.</summary>
public enum PadFamily : byte
{
    None,
    Xbox,
    DualShock4,
    Other,
    SwitchPro,
}

/// <summary>A connected pad. The description is what the device calls itself; vendor and product are its USB numbers.</summary>
public sealed record Pad(int Id, string Name, string Description, ushort Vendor, ushort Product, PadFamily Family);
