/*
 * Moves the selection between controls by key and pad, and works the selected one. OnUpdate reads
 * the input and passes it to Turn, Next, Choose or Work; OnLateUpdate then puts the hand beside
 * whatever is selected by that time. The choice itself is kept only in the static
 * Control.Selected, which may be null. Boat stands apart and moves its own node from the clock and
 * the stick.
 */
using System.Numerics;

namespace Engine.Tests;

/// <summary>
/// Arrow keys and pads go from element to element, Return or the lower button works it, Tab or the upper triggers turn the page.
/// The mouse needs no help: what it presses is chosen, too.
/// </summary>
public sealed partial class Steering : Component
{
    [MayBeEmpty]
    readonly LiveList<Control> controls = new();
    bool wasWriting;

    partial Node page { get; set; }
    partial Node harbour { get; set; }
    partial Node ground { get; set; }
    partial Follow hand { get; set; }

    protected override void OnUpdate()
    {
        bool isWriting = TextField.Focused != null;
        if (isWriting || wasWriting)
        {
            wasWriting = isWriting;
            return;
        } // the key that ends the writing is no press
        if (Input.Down(Key.Tab) || Input.Down(PadAction.SwitchLeft) || Input.Down(PadAction.SwitchRight))
            Turn();
        var way = new Vector2(
            Step(Key.RightArrow, PadAction.Right) - Step(Key.LeftArrow, PadAction.Left),
            Step(Key.UpArrow, PadAction.Up) - Step(Key.DownArrow, PadAction.Down)
        );
        // A selected slider takes a sideways step as a change of its value, so only up and down
        // lead away from it.
        if (way.X != 0 && Control.Selected is Slider slider)
            slider.Value += way.X;
        else if (way != default && Next(way) is { } next)
            Choose(next);
        if (Input.Down(Key.Return) || Input.Down(PadAction.Enter))
            Work(Control.Selected);
    }

    static int Step(Key key, PadAction action) => Input.Down(key) || Input.Down(action) ? 1 : 0;

    void Turn()
    {
        Control.Selected = null;
        // The order counts: harbour takes the old state of page, and only then do page and ground
        // become its opposite.
        harbour.Active = page.Active;
        ground.Active = page.Active = !harbour.Active;
    }

    static void Work(Control? chosen)
    {
        if (chosen?.IsUsable != true)
            return;
        if (chosen is Button button)
            button.Click();
        else if (chosen is Toggle toggle)
            toggle.IsOn = !toggle.IsOn;
        else if (chosen is DropDown menu)
            menu.Open();
        else if (chosen is TextField field)
            field.Focus();
    }

    /// <summary>The nearest one that lies in this direction; an open list keeps the choice to itself.</summary>
    Control? Next(Vector2 way)
    {
        controls.Clear();
        Node.Gather(controls);
        var scope = controls.Find(c => c is DropDown { IsOpen: true })?.Node.Find("Dropdown List") ?? Node;
        // With nothing selected the search starts at the top of the window: at X = -width for a
        // step to the right, at the right edge for one to the left, at 0 for up and down.
        var from = Control.Selected is { } chosen ? Middle(chosen) : new(-way.X * Window.Size.Width, Window.Size.Height);
        (Control? Control, float Way) best = (null, float.MaxValue);
        foreach (var c in controls)
        {
            if (c is Scrollbar || !c.Node.IsBelow(scope))
                continue;
            var to = Middle(c) - from;
            float along = Vector2.Dot(to, way),
                aside = (to - along * way).Length();
            // Distance aside costs three times as much as distance ahead. For a step to the right,
            // a control 100 ahead in line costs 100 and beats one that is 40 ahead and 30 aside,
            // which costs 130.
            if (c != Control.Selected && along > 1 && along + 3 * aside is var length && length < best.Way)
                best = (c, length);
        }
        return best.Control;
    }

    static Vector2 Middle(Control c) =>
        c.Node.Box!.ToWindow(new Vector2(c.Node.Box.Area.X + c.Node.Box.Area.Right, c.Node.Box.Area.Y + c.Node.Box.Area.Top) / 2);

    static void Choose(Control control)
    {
        Control.Selected = control;
        if (control.Node.Above<ScrollArea>() is not { Viewport: { } window, Content: { } content })
            return;
        float at = window.FromWindow(Middle(control)).Y,
            half = control.Node.Box!.Measured.Y / 2;
        // Scrolls only as far as the control sticks out at the top or bottom. In a viewport from 0
        // to 100, a control from -20 to 0 gives -20, so the content moves up by 20.
        content.Offset -= new Vector2(0, Math.Max(0, at + half - window.Area.Top) + Math.Min(0, at - half - window.Area.Y));
    }

    protected override void OnLateUpdate()
    {
        hand.Node.Active = Control.Selected is { IsRunning: true } c && c.Node.IsBelow(Node);
        if (!hand.Node.Active || Control.Selected?.Node is not { Box: { } box } node)
            return;
        hand.Source = node;
        // The middle of the left edge of the box, as an offset in world space from the node's own
        // place.
        hand.Offset = Vector3.Transform(new(box.Area.X, (box.Area.Y + box.Area.Top) / 2, 0), node.Matrix) - node.WorldPlace;
    }
}

/// <summary>Rocks on the waves, and goes where the stick of a pad points.</summary>
public sealed partial class Boat : Component
{
    const float Speed = 300;

    protected override void OnUpdate()
    {
        Node.Turn = new(0, 0, 3 * MathF.Sin((float)Clock.Time * 2));
        Node.Place += new Vector3(Input.Move.X * Speed * Clock.Delta, 0, 0);
    }
}
