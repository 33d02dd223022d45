namespace Engine;

/// <summary>How the writing in a text field stands, or how it ended.</summary>
public enum Writing : byte
{
    None,
    Going,
    Done,
    Cancelled,
    Left,
}

/// <summary>A line that the player writes, with caret, selection and the system's input method.</summary>
public sealed partial class TextField : Control, IMain
{
    const float Blink = .5f;
    static TextField? focused;

    int caret,
        anchor; // what lies between them is selected
    string before = "";
    double moved;
    bool isTelling;

    public string Main => nameof(Text);

    /// <summary>Changes are reported, whoever makes them. A listener may write another text here; that is not reported again.</summary>
    public string Text
    {
        get;
        set
        {
            value ??= "";
            if (field == value)
                return;
            field = value;
            if (!Woken)
                return;
            Select(Math.Min(anchor, value.Length), Math.Min(caret, value.Length));
            Show();
            if (isTelling)
                return;
            isTelling = true;
            Tell(Changed, value, nameof(Changed));
            isTelling = false;
        }
    } = "";

    /// <summary>Shows the text.</summary>
    public partial Label Caption { get; set; }

    /// <summary>Shown while there is no text.</summary>
    public partial Graphic? Hint { get; set; }

    /// <summary>The caret, and the mark over selected letters; one is made when the template has none.</summary>
    public partial Picture? Mark { get; set; }

    /// <summary>The most characters that it takes from the player; 0 for any number.</summary>
    public int Limit { get; set; }
    public Action<string>? Changed { get; set; }

    /// <summary>Called when the writing has ended, however that was.</summary>
    public Action<string>? Ended { get; set; }

    /// <summary>The one that the player writes in.</summary>
    public static TextField? Focused => focused.Live();
    public Writing Writing { get; private set; }

    /// <summary>Lets the player write in it; the whole text is selected.</summary>
    public void Focus()
    {
        if (Focused == this || !IsUsable)
            return;
        Focused?.Finish(Writing.Left);
        (focused, Selected, before, Writing) = (this, this, Text, Writing.Going);
        Select(0, Text.Length);
        Show();
    }

    /// <summary>Ends the writing as the Enter key does.</summary>
    public void Finish() => Finish(Writing.Done);

    /// <summary>Gives up as the Escape key does: the text is the one from before.</summary>
    public void Cancel() => Finish(Writing.Cancelled);

    void Finish(Writing how)
    {
        if (focused != this)
            return;
        (focused, Writing, Input.TextArea) = (null, how, null);
        if (Selected == this)
            Selected = null;
        if (how == Writing.Cancelled)
            Text = before;
        Show();
        Tell(Ended, Text, nameof(Ended));
    }

    protected override void OnShown()
    {
        Caption.HasMarkup = Caption.Wraps = false;
        Show();
    }

    protected override void OnHidden() => Finish(Writing.Left);

    void Select(int from, int to) => (anchor, caret, moved) = (from, to, Clock.RealTime);

    /// <summary>The text with what the input method is working on.</summary>
    void Show()
    {
        string composed = focused == this ? composition : "";
        Caption.Text = composed == "" ? Text : Text.Insert(caret, composed);
        Hint?.Node.Active = Caption.Text == "";
        if (focused == this)
            Point(composed);
        else
            Mark?.Node.Active = false;
    }

    /// <summary>Puts the mark in its place: the caret, over the selected letters, or under those that are not settled yet.</summary>
    void Point(string composed)
    {
        if (Mark is not { } mark)
        {
            Mark = mark = new Node("Mark", Caption.Node).Add<Picture>();
            mark.TakesHits = false;
            mark.Color = Caption.Color;
        }
        var (from, to) = composed == "" ? (Math.Min(anchor, caret), Math.Max(anchor, caret)) : (caret, caret + composed.Length);
        Area first = Caption.Gap(from),
            last = Caption.Gap(to);
        var box = mark.Box;
        box.Tie(Anchor.Center);
        box.Pivot = default;
        mark.Tone = Color.White.WithAlpha(composed == "" && from != to ? .4f : 1);
        box.Put(new(first.X, first.Y), new(Math.Max(first.Width, last.X - first.X), composed == "" ? first.Height : first.Width));
        mark.Node.Active = from != to || (Clock.RealTime - moved) % (2 * Blink) < Blink;

        var corner = Caption.Box.ToWindow(new(first.X, first.Y));
        var size = Caption.Box.ToWindow(new(last.Right, last.Top)) - corner;
        Input.TextArea = new(corner.X, corner.Y, size.X, size.Y);
    }
}
