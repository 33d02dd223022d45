/*
 * Shows a long text from an IReading above the title, which is switched off meanwhile. Initialize
 * takes the heading and builds the back command; SetActive(true) starts the reading, which hands
 * its text to Show, at once or later. The owner has to call UpdateController for keys and back
 * command to work.
 */
using Engine;
using Vorn.Defaine.Audio;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

/// <summary>A long text at the title, to be read with keys, wheel or drag.</summary>
public sealed partial class ReadingWindow : Component, ITitleSubScreen
{
    /// <summary>The part of the text that a step scrolls, and the most of what is in sight: no line is passed unread.</summary>
    const float rate = .05f,
        mostOfSight = .5f;

    readonly RepeatMoves keys;
    Choice<CommandEntry, CommonCommand>? back;

    partial TitleWindowController? parentController { get; set; }
    partial Label windowNameText { get; set; }
    partial ScrollArea textScrollRect { get; set; }
    partial Label baseTextObject { get; set; }
    partial Node commands { get; set; }

    public Action? OnKeyCancel { get; set; }
    bool isShown;

    /// <summary>To be said before it is opened for the first time.</summary>
    public IReading Reading { get; set; } = new Licences();

    public ReadingWindow() => keys = new((Key.Up, () => Scroll(-1)), (Key.Down, () => Scroll(1)));

    public void Initialize(TitleWindowController controller)
    {
        parentController = controller;
        // Read only here: a Reading set later changes the text, but not the heading.
        windowNameText.Text = Reading.Title;
        back = new(commands) { Chosen = _ => Leave(), IsSilent = true };
        back.Show([new(MenuText.Of("MENU_COMMAND_BACK"), Leave)]);
        back.Turn = ListTurn.Keys;
        Node.Active = false;
    }

    public void SetActive(bool isActive)
    {
        Node.Active = isShown = isActive;
        parentController?.SetEnableTitleWindow(!isActive);
        if (isActive)
            Reading.Begin(Show);
    }

    void Show(string text)
    {
        // A reading may answer after the player has left, or more than once, as the news do: first
        // a line about loading, then the page. Each text starts at the top.
        if (!isShown)
            return;
        baseTextObject.Text = text;
        var box = Box.Of(baseTextObject.Node);
        box.Size = box.Size with { Y = baseTextObject.FullHeight };
        textScrollRect.Position = new(0, 1);
    }

    public void UpdateController()
    {
        if (!isShown)
            return;
        keys.Update();
        back?.Update();
        // The back command may have closed the window just now; without asking again, Leave could
        // run twice.
        if (isShown && MenuKeys.Take(Key.Cancel))
            Leave();
    }

    /// <summary>
    /// A step is .05 of the hidden part, but at most half of what is in sight. With 500 in sight
    /// and 2000 hidden it is .05, which is 100; with 20000 hidden it is .0125, which is 250. The
    /// floor of 1 keeps a text that fits from dividing by zero or less.
    /// </summary>
    void Scroll(int step)
    {
        float place = textScrollRect.Position.Y,
            sight = Box.Of(textScrollRect.Node).Measured.Y,
            hidden = Math.Max(1, baseTextObject.FullHeight - sight),
            way = Math.Min(rate, mostOfSight * sight / hidden);
        if (step < 0 ? place < 1 : place > 0)
            textScrollRect.Position = new(0, Math.Clamp(place - step * way, 0, 1));
    }

    void Leave()
    {
        SetActive(false);
        OnKeyCancel?.Invoke();
        MenuSound.Play(SystemSeDefine.CancelId);
    }
}
