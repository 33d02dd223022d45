namespace System.Input;

/// <summary>What the player can want; settings store the names.</summary>
public enum GameKey
{
    Action,
    Cancel,
    Menu,
    Shortcut,
    Up,
    Down,
    Left,
    Right,
    SwitchLeft,
    SwitchRight,
    PageUp,
    PageDown,
    Start,
    Select,
    Scroll,
    StickL,
    StickR,
}

/// <summary>Anything that is told apart by its name.</summary>
public abstract class InputValue(string name)
{
    public string Name { get; } = name;

    public override string ToString() => Name;
}

/// <summary>A key of the game, whatever the player presses for it.</summary>
public sealed class Key : InputValue
{
    public static readonly List<Key> AllKeyData = [];

    public static readonly Key Action = new(GameKey.Action),
        Cancel = new(GameKey.Cancel),
        Menu = new(GameKey.Menu),
        Shortcut = new(GameKey.Shortcut),
        Up = new(GameKey.Up),
        Down = new(GameKey.Down),
        Left = new(GameKey.Left),
        Right = new(GameKey.Right),
        SwitchLeft = new(GameKey.SwitchLeft),
        SwitchRight = new(GameKey.SwitchRight),
        Start = new(GameKey.Start),
        Select = new(GameKey.Select),
        PageUp = new(GameKey.PageUp),
        PageDown = new(GameKey.PageDown),
        Scroll = new(GameKey.Scroll),
        StickL = new(GameKey.StickL),
        StickR = new(GameKey.StickR);

    public Key(string name)
        : base(name) => AllKeyData.Add(this);

    public Key(GameKey key)
        : this(key.ToString()) { }
}
