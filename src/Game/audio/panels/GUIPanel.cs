/*
 * Lets a panel describe its controls anew in each frame while the nodes behind them are kept and
 * used again. OnUpdate sets the counters to 0 and calls OnGUI, whose Draw calls take the next
 * control of their kind from Next, which makes it if it is missing. A control is thus known by its
 * number among its kind, not by its place. Clicks and moves are noted by callbacks and answered by
 * the Draw call with the same number in the next OnGUI.
 */
using System.Numerics;
using Engine;

/// <summary>
/// A developer's panel that says anew in every frame what it shows, a line for each control, and learns there what was done with it.
/// Places are counted from the upper left corner.
/// </summary>
public abstract partial class GUIPanel : Component
{
    static readonly Color Back = new(.07f, .09f, .16f, .85f),
        Key = new(.2f, .28f, .42f),
        Mark = new(.95f, .76f, .36f);

    partial Node? sheet { get; set; }

    [MayBeEmpty]
    readonly LiveList<Box> boxes = new(),
        labels = new(),
        sliders = new(),
        buttons = new(); // in this order they cover each other
    int boxCount,
        labelCount,
        sliderCount,
        buttonCount;
    (int Button, string Text)? clicked;
    (int Slider, float Value)? moved;

    /// <summary>Whether it grows with the window.</summary>
    protected virtual bool Scales => true;
    protected abstract void OnGUI();

    protected override void OnUpdate()
    {
        sheet ??= GUIScreenSizeFitter.Begin(new Node("panel", Node).Add<Canvas>(), Scales);
        (boxCount, labelCount, sliderCount, buttonCount) = (0, 0, 0, 0);
        // What was clicked or moved since the last frame is answered in here and forgotten right
        // after, so that it counts once.
        OnGUI();
        (clicked, moved) = (null, null);
        // Controls not asked for in this frame are hidden and not destroyed: of 5 buttons with a
        // count of 3, numbers 3 and 4 go dark until they are needed again.
        foreach (
            var (list, count) in (ReadOnlySpan<(LiveList<Box>, int)>)
                [(boxes, boxCount), (labels, labelCount), (sliders, sliderCount), (buttons, buttonCount)]
        )
            for (int i = 0; i < list.Count; i++)
                list[i]?.Node.Active = i < count;
    }

    protected void DrawBox(Vector2 place, Vector2 size, string title)
    {
        Next(boxes, boxCount++, place, size, static node => node.Add<Picture>().Color = Back);
        // The title is a label like others and takes a label number. It keeps 8 free on either
        // side, so a box 200 wide leaves it 184.
        DrawLabel(place + new Vector2(8, 4), size.X - 16, title);
    }

    protected void DrawLabel(Vector2 place, float width, string text) =>
        Next(labels, labelCount++, place, new(width, 24), AddText).Node.Get<Label>()!.Text = text;

    /// <summary>Whether it was clicked.</summary>
    protected bool DrawButton(Vector2 place, Vector2 size, string text)
    {
        int number = buttonCount++;
        var button = Next(buttons, number, place, size, node =>
        {
            node.Add<Picture>().Color = Key;
            var caption = new Node("caption", node);
            AddText(caption);
            caption.Get<Label>()!.Align = Align.Center;
            // This is set once, when the button is made, so the text is read at the click: it is
            // the one that was shown then.
            node.Add<Button>().Clicked = () => clicked = (number, caption.Get<Label>()!.Text);
        });
        // Relies on the caption being the button's first child.
        button.Node.Children[0].Get<Label>()!.Text = text;
        // The text must fit too: if button 2 was clicked as "Stop" and is now "Play", the click is
        // dropped and does not set off the wrong thing.
        return clicked == (number, text);
    }

    /// <summary>The value, or what it was moved to.</summary>
    protected float DrawSlider(Vector2 place, Vector2 size, float value, float min, float max)
    {
        // The caller owns the value and must pass in next time what it got back. Passed 0.3 and
        // dragged to 0.7, it returns 0.7 once; if 0.3 is passed again after that, the handle goes
        // back.
        int number = sliderCount++;
        if (moved is { } move && move.Slider == number)
            value = move.Value;
        var slider = Next(sliders, number, place, size, node =>
        {
            node.Add<Picture>().Color = Key;
            var (bar, handle) = (new Node("bar", node), new Node("handle", node));
            bar.Add<Picture>().Color = Mark.WithAlpha(.5f);
            handle.Add<Picture>().Color = Mark;
            Box.Of(bar).Tie(Anchor.Fill);
            Box.Of(handle).Tie(Anchor.TallLeft);
            handle.Box!.Size = new(6, 8);
            var slider = node.Add<Slider>();
            (slider.Bar, slider.Handle) = (bar.Box, handle.Box);
        })
            .Node.Get<Slider>()!;
        // Taken off while range and value are set, so that this is not mistaken for a move by
        // hand.
        slider.Changed = null;
        (slider.Min, slider.Max, slider.Value) = (min, max, value);
        slider.Changed = to => moved = (number, to);
        return value;
    }

    static void AddText(Node node)
    {
        Box.Of(node);
        // Labels take no hits, so that a caption does not keep the click from its button.
        var label = node.Add<Label>();
        (label.Fits, label.LargestSize, label.Align, label.Wraps, label.TakesHits) = (true, 17, Align.Left, false, false);
    }

    Box Next(LiveList<Box> kind, int number, Vector2 place, Vector2 size, Action<Node> make)
    {
        // The counters go up by one per call, so a missing control is the very next in the list.
        // What make sets stays for good; what can change from frame to frame is set after Next.
        if (number == kind.Count)
        {
            var node = new Node("control", Layer(kind));
            Box.Of(node).Tie(Anchor.TopLeft);
            node.Box!.Pivot = new(0, 1);
            make(node);
            kind.Add(node.Box);
        }
        // The caller counts downwards and the box upwards, so Y is turned round: (10, 40) becomes
        // (10, -40) from the upper left corner, where the pivot is too.
        var box = kind[number]!;
        (box.Offset, box.Size) = (place with { Y = -place.Y }, size);
        return box;
    }

    /// <summary>Boxes lie below everything, and buttons above it.</summary>
    Node Layer(LiveList<Box> kind)
    {
        // All four layers are made before one is picked, because their order as children decides
        // what covers what, whichever kind is drawn first.
        while (sheet!.Children.Length < 4)
            Box.Of(new Node("layer", sheet));
        return sheet.Children[
            kind == boxes ? 0
            : kind == labels ? 1
            : kind == sliders ? 2
            : 3
        ];
    }
}
