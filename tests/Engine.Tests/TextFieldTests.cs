/*
 * Plays a user who writes into a TextField, with keys, typed text, an input method and clicks sent
 * through a hidden Host. Open builds the field from a template; the Changed and Ended callbacks
 * write to heard, and the order of those entries is what the tests compare.
 */
namespace Engine.Tests;

[Trait("Speed", "Slow")]
public sealed class TextFieldTests
{
    readonly List<string> heard = [];

    [Fact]
    public void A_player_writes_a_name()
    {
        using var host = new Host(new() { Hidden = true, Size = (1280, 720) });
        new Node("camera").Add<Camera>();
        var field = Open("Ben");
        field.Limit = 6;
        field.Changed = text =>
        {
            heard.Add(text);
            // Text set from within Changed is not reported again: heard ends up with one entry for
            // each edit.
            field.Text = text.Replace('x', 'X');
        };
        field.Ended = text => heard.Add($"{field.Writing} {text}");

        field.Focus();
        host.Step();
        host.Type("Adax"); // over the selected old name
        host.Tap(Key.LeftArrow);
        Input.Put(InputEvent.Press(Key.LeftShift));
        host.Tap(Key.LeftArrow);
        host.Tap(Key.LeftArrow);
        Input.Put(InputEvent.Release(Key.LeftShift));
        // The caret stood before X, so two steps with Shift have selected da of AdaX.
        host.Tap(Key.Backspace);
        Assert.Equal("AX", field.Text);
        Input.Put(InputEvent.Compose("かな", 2));
        host.Step();
        Assert.Equal(("AX", "AかなX"), (field.Text, field.Caption.Text));
        // While signs are being composed, Text stays as it was and Return does not end the
        // writing.
        host.Tap(Key.Return); // for the input method
        Assert.Equal(Writing.Going, field.Writing);
        Input.Put(InputEvent.Compose("", 0));
        // With A and X this makes six signs, just the limit.
        host.Type("仮名仮名");
        host.Tap(Key.Return);
        Assert.Equal(["Adax", "AX", "A仮名仮名X", "Done A仮名仮名X"], heard);
    }

    [Fact]
    public void Writing_ends_with_Escape_or_elsewhere()
    {
        using var host = new Host(new() { Hidden = true, Size = (1280, 720) });
        var field = Open("Ben");
        field.Ended = text => heard.Add($"{field.Writing} {text}");
        void Click(float x) => host.Click(x, 360);

        Click(640);
        host.Type("!");
        host.Tap(Key.Escape);
        Click(640);
        host.Type("?");
        Click(20);
        host.Type("not heard");
        field.Focus();
        field.Node.Active = false;
        // Escape brings back Ben; a click elsewhere keeps Ben?, and so does switching the node off
        // while it is written in.
        Assert.Equal(["Cancelled Ben", "Left Ben?", "Left Ben?"], heard);
        Assert.Null(Input.TextArea);
    }

    static TextField Open(string text)
    {
        var template = new TemplateLibrary(_ =>
            $"+ Canvas\nname TextField:{text} Picture Color=#27325f 400x64\n  Caption Label Size=32 Align=Left fill -32x0"
        ).Find("screen")!;
        Assert.Empty(template.Problems);
        var root = template.Copy();
        root.Active = true;
        Loop.Step();
        return root.Find("name")!.Get<TextField>()!;
    }
}
