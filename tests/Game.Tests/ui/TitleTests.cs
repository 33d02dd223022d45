/*
 * Starts the program hidden from its boot scene and plays the title with keys, mouse and pads. The
 * constructor waits for the title window and the end of the fade; since xUnit makes a new instance
 * for each test, each one begins with a fresh host. The tests act through the host, let a few
 * frames pass, and mostly read Chosen, the row on which the cursor stands.
 */
using System.Fade;
using Engine;
using Vorn.Defaine;
using Vorn.UI;
using Vorn.UI.KeyInput;

namespace Vorn.Tests;

/// <summary>The title as a player finds it, with keys and mouse.</summary>
[Trait("Speed", "Slow")]
public sealed class TitleTests : IDisposable
{
    readonly Host host = new(
        new()
        {
            Hidden = true,
            Size = (960, 540),
            StartScene = "scenes/scene_boot/Boot.scene",
        }
    );

    /// <summary>
    /// The window is checked first, so the fade manager is not touched while the program is still
    /// booting.
    /// </summary>
    public TitleTests() => host.Until(() => Window != null && FadeManager.Instance!.IsFadeFinish(), 10);

    public void Dispose() => host.Dispose();

    static TitleWindowController? Window => Scenes.Any<TitleWindowController>();
    /// <summary>
    /// Climbs from the cursor to the row that holds it. Null when there is no cursor or it is not
    /// on a row. It is looked up on each read, because the menus change between key presses.
    /// </summary>
    static TitleCommandContentView? Chosen => Scenes.Any<Vorn.UI.Cursor>()?.Node.Above<TitleCommandContentView>();

    /// <summary>
    /// Two frames pass before the cursor is read. Non stands for "on no row", so the tests can
    /// compare ids without a null.
    /// </summary>
    TitleCommandId Press(Key key)
    {
        host.Tap(key);
        host.Step(2);
        return Chosen?.CommandId ?? TitleCommandId.Non;
    }

    [Fact]
    public void Keys_walk_through_the_menus()
    {
        host.Step(2);
        // The press that opens the menu is held for 40 frames and must not also choose the row on
        // which the cursor then stands.
        host.Hold(Key.Z, 40); // one press decides once
        Assert.Equal(TitleCommandId.NewGame, Chosen?.CommandId);
        host.Step(2);
        // The rows run LoadGame, NewGame, Extra, Option, so up from NewGame is LoadGame, and up
        // again goes around to Option.
        Assert.Equal(TitleCommandId.LoadGame, Press(Key.UpArrow));
        Assert.Equal(TitleCommandId.LoadGame, Press(Key.Z)); // there is nothing to load
        Assert.Equal(TitleCommandId.Option, Press(Key.UpArrow)); // around the end
        host.Hold(Key.DownArrow, 120);
        Assert.Equal(TitleCommandId.Option, Chosen?.CommandId); // a held key goes around once and stops at the end
        Press(Key.Z);
        // Either of the two may come first in the menu behind Option.
        Assert.True(Chosen is { CommandId: TitleCommandId.Config or TitleCommandId.License });
        host.Hold(Key.DownArrow, 120);
        Assert.Equal(TitleCommandId.Back, Chosen?.CommandId);
        // Back returns to the row from which the menu was opened.
        Assert.Equal(TitleCommandId.Option, Press(Key.Z));
    }

    [Fact]
    public void Escape_asks_before_it_ends_the_program()
    {
        host.Step(2);
        Press(Key.Z);
        Press(Key.DownArrow);
        // One round leaves with X and one with Z on the answer marked first. Both must close the
        // popup and leave the cursor on Extra.
        for (int i = 0; i < 2; i++)
        {
            Press(Key.Escape);
            Assert.NotNull(Scenes.Any<CommonPopup>());
            Press(i == 0 ? Key.X : Key.Z); // begins with "No"
            Assert.Null(Scenes.Any<CommonPopup>());
            Assert.Equal(TitleCommandId.Extra, Chosen?.CommandId);
        }
    }

    [Fact]
    public void The_pad_in_the_players_hands_is_seen()
    {
        var picture = Scenes.Any<TitleGamepadIconManager>()!.Node.Get<Picture>()!;
        Assert.False(picture.Enabled);
        HashSet<Sprite?> seen = [];
        foreach (var family in (PadFamily[])[PadFamily.Xbox, PadFamily.DualShock4, PadFamily.SwitchPro, PadFamily.Other])
        {
            Input.Put(InputEvent.Found(new(7, "pad", "", 0, 0, family)));
            host.Step(3);
            // Add returns false for a sprite seen before, so each family must show a picture of
            // its own.
            Assert.True(picture.Enabled && seen.Add(picture.Sprite), $"{family}");
            // Lost carries the same id 7 as Found, so the pad is gone before the next family
            // comes.
            Input.Put(InputEvent.Lost(7));
            host.Step(3);
        }
    }

    [Fact]
    public void The_mouse_can_end_the_program()
    {
        host.Step(2);
        Press(Key.Z);
        var sign = Window!.Node.Gather<Button>().Find(static b => b.Node.Name == "leave")!.Node.Box!;
        // The middle of the button is worked out in the box's own coordinates and then turned into
        // a place in the window.
        var place = sign.ToWindow(new(sign.Area.X + sign.Area.Width / 2, sign.Area.Y + sign.Area.Height / 2));
        host.Click(place.X, place.Y);
        host.Step(2);
        Assert.NotNull(Scenes.Any<CommonPopup>());
        Press(Key.X);
        Assert.Equal(TitleCommandId.NewGame, Chosen?.CommandId);
    }

    [Fact]
    public void The_cursor_goes_with_the_mouse_and_one_click_chooses()
    {
        void Point(TitleCommandId id)
        {
            var row = Scenes.Any<TitleMenuCommandController>()!.Node.Gather<TitleCommandContentView>().Find(r => r.CommandId == id)!;
            // The default vector is the origin of the row's box, turned into window coordinates.
            var place = row.Node.Box!.ToWindow(default);
            host.Point(place.X, place.Y);
            host.Step(2);
        }
        host.Step(2);
        // A click opens the menu here, as Z does in the other tests.
        host.Click(900, 300);
        host.Step(2);
        Point(TitleCommandId.Option);
        Assert.Equal(TitleCommandId.Option, Chosen?.CommandId);
        Assert.Equal(TitleCommandId.Extra, Press(Key.UpArrow)); // a mouse that rests leaves it to the keys
        // The mouse still rests on Option while the key has moved the cursor to Extra. The click
        // must go by the mouse: Config and License belong to the menu behind Option.
        host.Tap(Key.Mouse0);
        host.Step(2);
        Assert.True(Chosen?.CommandId is TitleCommandId.Config or TitleCommandId.License);
    }
}
