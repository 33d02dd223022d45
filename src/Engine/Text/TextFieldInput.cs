/*
 * Turns what the player does into changes of a text field's text, caret and selection. StepFocused
 * ends the writing when the field is no longer usable or selected; otherwise Step takes the
 * composed text, then the typed letters, then the keys. Letters, pasting and erasing all end in
 * Replace, which moves the caret and then sets Text, whose setter shows and reports the change.
 * The pointer handlers only move caret and anchor, both of which are indices into Text.
 */
using System.Globalization;

namespace Engine;

/// What the player does to a text field.
partial class TextField : IDragListener
{
    static string composition = "";

    internal static void StepFocused()
    {
        if (Focused is not { } field)
            return;
        if (!field.IsUsable || Selected != field)
            field.Finish(Writing.Left);
        else
            field.Step();
    }

    void Step()
    {
        string composed = Input.Composition.Text;
        // The step in which composing ends still counts, so the Enter that settles a word does not
        // end the writing too.
        bool wasComposing = composition != "" || composed != "";
        // Show inserts the composed text at the caret, so selected letters have to go first.
        if (composed != "" && caret != anchor)
            Replace("");
        // Set before Write, because setting Text calls Show, which reads it.
        composition = composed;
        if (Input.Typed != "")
            Write(Input.Typed);
        if (!wasComposing)
            Keys(); // otherwise they are for the input method
        // A key or a listener may have ended the writing by now; otherwise showing it again lets
        // the caret blink.
        if (focused == this)
            Show();
    }

    void Keys()
    {
        bool isControl = IsDown(Key.LeftControl) || IsDown(Key.RightControl);
        // Without Shift a selection collapses to its edge: from anchor 2 and caret 5, left goes to
        // 2 and right to 5.
        if (Input.Struck(Key.LeftArrow))
            Go(caret != anchor && !Extends ? Math.Min(caret, anchor) : Previous(caret));
        if (Input.Struck(Key.RightArrow))
            Go(caret != anchor && !Extends ? Math.Max(caret, anchor) : Next(caret));
        if (Input.Struck(Key.Home) || Input.Struck(Key.UpArrow))
            Go(0);
        if (Input.Struck(Key.End) || Input.Struck(Key.DownArrow))
            Go(Text.Length);
        if (Input.Struck(Key.Backspace))
            Erase();
        if (Input.Struck(Key.Delete))
            Erase(Next(caret));
        if (isControl && Input.Struck(Key.A))
            Select(0, Text.Length);
        if (isControl && (Input.Struck(Key.C) || Input.Struck(Key.X)) && caret != anchor)
            Device.Clipboard = Text[Math.Min(caret, anchor)..Math.Max(caret, anchor)];
        if (isControl && Input.Struck(Key.X) && caret != anchor)
            Replace("");
        if (isControl && Input.Struck(Key.V))
            Write(Device.Clipboard);
        if (Input.Struck(Key.Escape))
            Finish(Writing.Cancelled);
        else if (Input.Struck(Key.Return) || Input.Struck(Key.KeypadEnter))
            Finish();
    }

    static bool Extends => IsDown(Key.LeftShift) || IsDown(Key.RightShift);

    /// <summary>Quick hands press a letter and let both keys go within one frame.</summary>
    static bool IsDown(Key key) => Input.Held(key) || Input.Up(key);

    void Go(int to) => Select(Extends ? anchor : to, to);

    /// <summary>Letters with their marks are one step.</summary>
    int Next(int from) => from < Text.Length ? from + StringInfo.GetNextTextElementLength(Text, from) : from;

    /// <summary>
    /// Elements can only be measured forwards, so this walks from the start: for "e", U+0301, "a"
    /// it gives 2 from 3, and 0 from 2.
    /// </summary>
    int Previous(int from)
    {
        int at = 0;
        for (int next = 0; next < from; next = Next(next))
            at = next;
        return at;
    }

    /// <summary>Puts it in the place of the selected letters, or behind the caret, as far as there is room.</summary>
    public void Write(string text)
    {
        text = string.Concat(text.Where(c => !char.IsControl(c)));
        // Selected letters make room, as they are replaced: limit 10, 9 letters and 3 of them
        // selected leave 4. Below zero when the text was set longer than the limit; a surrogate
        // pair is not cut in half.
        int room = Limit > 0 ? Limit - Text.Length + Math.Abs(caret - anchor) : text.Length;
        if (text.Length > room)
            text = text[..Math.Max(0, room > 0 && char.IsHighSurrogate(text[room - 1]) ? room - 1 : room)];
        if (text != "")
            Replace(text);
    }

    /// <summary>The selected letters, or the one before the caret.</summary>
    public void Erase() => Erase(Previous(caret));

    /// <summary>
    /// Without a selection, what lies between caret and the given place becomes one; at either end
    /// of the text both are equal and nothing happens.
    /// </summary>
    void Erase(int to)
    {
        if (caret == anchor)
            anchor = to;
        if (caret != anchor)
            Replace("");
    }

    void Replace(string by)
    {
        var (from, to) = (Math.Min(caret, anchor), Math.Max(caret, anchor));
        string text = Text[..from] + by + Text[to..];
        // Moved before Text is set, so that Show and the listeners of Changed find the caret
        // behind the new letters.
        Select(from + by.Length, from + by.Length);
        Text = text;
    }

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        if (!IsUsable || pointer.Button != PointerButton.Left)
            return;
        // Focus selects the whole text, so the caret is placed after it.
        Focus();
        int at = Under(pointer);
        Select(at, at);
    }

    public void OnDragBegin(Pointer pointer) { }

    public void OnDrag(Pointer pointer)
    {
        if (focused == this && pointer.Button == PointerButton.Left)
            Select(anchor, Under(pointer));
    }

    public void OnDragEnd(Pointer pointer) { }

    /// <summary>The place between letters that is next to the pointer.</summary>
    int Under(Pointer pointer)
    {
        float x = Caption.Box.FromWindow(pointer.Place).X;
        int best = 0;
        for (int at = 0; ; at = Next(at))
        {
            if (Math.Abs(Caption.Gap(at).X - x) < Math.Abs(Caption.Gap(best).X - x))
                best = at;
            // Tested after comparing, so that the end of the text can be chosen too, and an empty
            // text gives 0.
            if (at >= Text.Length)
                return best;
        }
    }
}
