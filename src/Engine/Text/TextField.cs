namespace Engine;

/// <summary>A line that the player writes, with caret, selection and the system's input method.</summary>
public sealed partial class TextField : Control, IMain
{
    public string Main => nameof(Text);
    /// <summary>Reported only when it differs; a listener may set it again.</summary>
    public string Text
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Tell(Changed, value, nameof(Changed));
        }
    } = "";
    /// <summary>Shows the text.</summary>
    public partial Label? Caption { get; set; }
    /// <summary>Shown while there is no text.</summary>
    public partial Graphic? Hint { get; set; }
    /// <summary>The most characters that it takes; 0 for any number.</summary>
    public int Limit { get; set; }
    /// <summary>Called for every change, by the player or by code.</summary>
    public Action<string>? Changed { get; set; }
    /// <summary>Called when the player is done: with Enter, or by going elsewhere.</summary>
    public Action<string>? Ended { get; set; }

    /// <summary>The one that is being written in.</summary>
    public static TextField? Focused { get; private set; }
    public bool IsFocused => Focused == this;
    /// <summary>Lets the player write in it, all of it selected.</summary>
    public void Focus() => Focused = this;
    /// <summary>Ends the writing as Enter does.</summary>
    public void Finish() => Focused = null;
}
