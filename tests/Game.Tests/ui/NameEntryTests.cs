/*
 * Checks how a name is entered with keys, pad and mouse, and which characters Legible.Name lets
 * through. Apart from the last, each test boots the game, waits until the title has faded in and
 * opens the input window with ShowKeyboard, which gets a first text and callbacks for a finished
 * name and, mostly, for giving up. Where both are used they write into one list, "-" standing for
 * giving up, so a single comparison covers what was heard, how often and in which order.
 */
using System.Fade;
using System.Input;
using Engine;
using Vorn.Management;
using Vorn.UI;
using Vorn.UI.KeyInput;
using Key = Engine.Key;

namespace Vorn.Tests;

[Trait("Speed", "Slow")]
public sealed class NameEntryTests
{
    [Fact]
    public void A_name_is_written_or_given_up()
    {
        using var host = new Host(UnwrittenShore.Options with { Hidden = true, Size = (1280, 720) });
        host.Until(() => Scenes.Active?.Name == "Title" && FadeManager.Instance!.IsFadeFinish(), 10);
        var heard = new List<string>();
        void Ask() => KeyboardManager.Instance.ShowKeyboard("Ilse", heard.Add, () => heard.Add("-"));
        Ask();
        host.Step(2);
        // While the window is open, the game's own input has to stay silent.
        Assert.False(InputListener.Instance!.GetKey(System.Input.Key.Action));
        // What is typed replaces the "Ilse" that was there, and the angle brackets do not get in:
        // "Zora" is left.
        host.Type("<Zora>");
        host.Tap(Key.Z); // a letter, no key of the game
        host.Step(30);
        // Had the Z reached the title behind the window, its command menu would be open by now.
        Assert.Null(Scenes.Any<TitleMenuCommandController>());
        host.Tap(Key.Return);
        Ask();
        host.Step(2);
        host.Tap(Key.Escape);
        host.Step(2);
        Assert.Equal(["Zora", "-"], heard);
        Assert.Null(Scenes.Any<InputPopup>());
    }

    [Fact]
    public void Who_closes_the_window_while_he_writes_is_asked_and_writes_on()
    {
        using var host = new Host(UnwrittenShore.Options with { Hidden = true, Size = (1280, 720) });
        host.Until(() => Scenes.Active?.Name == "Title" && FadeManager.Instance!.IsFadeFinish(), 10);
        string? heard = null;
        KeyboardManager.Instance.ShowKeyboard("Ilse", name => heard = name);
        host.Step(2);
        host.Type("Zo");
        // The question opens on top of the input window, so the next Return belongs to the
        // question and must not finish the name. Afterwards one popup is left and nothing has been
        // heard.
        Window.AskToClose();
        host.Step(2);
        host.Tap(Key.Return); // no
        host.Step(3);
        Assert.Equal((null, 1), (heard, Scenes.Any<PopupManager>()!.PopupParent.Gather<Popup>().Count));
        // With the cursor at the end, "ra" is added to "Zo" instead of taking its place.
        host.Tap(Key.RightArrow); // behind what he has written
        host.Type("ra");
        host.Tap(Key.Return);
        Assert.Equal("Zora", heard);
    }

    /// <summary>
    /// Blanks and characters without a visible shape do not count, so a name made only of them
    /// comes out empty. An emoji is dropped from the middle and blanks from the ends, while an
    /// accented letter stays.
    /// </summary>
    [Theory]
    [InlineData("   ", "")]
    [InlineData("\u3000\u200B\u3164", "")]
    [InlineData(" A\U0001F600B ", "AB")]
    [InlineData("Zoé", "Zoé")]
    public void A_name_can_be_seen(string written, string name) => Assert.Equal(name, Legible.Name(written));

    [Fact]
    public void A_pad_writes_letter_by_letter()
    {
        using var host = new Host(UnwrittenShore.Options with { Hidden = true, Size = (1280, 720) });
        host.Until(() => Scenes.Active?.Name == "Title" && FadeManager.Instance!.IsFadeFinish(), 10);
        var heard = new List<string>();
        void Press(params PadAction[] buttons)
        {
            foreach (var button in buttons)
            {
                host.Tap(button);
                host.Step(3);
            }
        }
        KeyboardManager.Instance.ShowKeyboard("Ilse", heard.Add, () => heard.Add("-"));
        host.Step(3);
        Press(PadAction.Right, PadAction.Enter, PadAction.Down, PadAction.Enter, PadAction.Cancel); // "B", "O", and back to "B"
        // The cursor is still on "O" after the erasing, so one step to the left is "N"; the menu
        // button then finishes "BN".
        Press(PadAction.Left, PadAction.Enter, PadAction.Menu);
        KeyboardManager.Instance.ShowKeyboard("Ilse", heard.Add, () => heard.Add("-"));
        host.Step(3);
        // The first Cancel erases the whole selected text, and since nothing new is heard the
        // window is still open. Only a Cancel on the empty text gives up.
        Press(PadAction.Cancel); // all of it was selected
        Assert.Empty(heard.Skip(1));
        Press(PadAction.Cancel);
        Assert.Equal(["BN", "-"], heard);
        Assert.Null(Scenes.Any<InputPopup>());
    }

    [Fact]
    public void The_mouse_writes_without_a_keyboard()
    {
        using var host = new Host(UnwrittenShore.Options with { Hidden = true, Size = (1280, 720) });
        host.Until(() => Scenes.Active?.Name == "Title" && FadeManager.Instance!.IsFadeFinish(), 10);
        var heard = new List<string>();
        var hands = new MenuHands(host, By.Mouse, static () => null!);
        // A part is either a named button under window/keys or a letter. Letters are found by the
        // text they show and go before a button of the same name; a part that is neither fails at
        // the click.
        void Click(params string[] parts)
        {
            foreach (string part in parts)
            {
                var popup = Scenes.Any<InputPopup>()!.Node;
                var target = popup.Find("window/keys/" + part);
                foreach (var letter in popup.Gather<LetterRow>())
                    if (letter.Text == part)
                        target = letter.Node;
                hands.Click(target!);
                host.Step(3);
            }
        }
        host.Click(20, 20);
        KeyboardManager.Instance.ShowKeyboard("Ilse", heard.Add, () => heard.Add("-"));
        host.Step(3);
        // The same way as with the pad: "BO", erased to "B", then "BN".
        Click("B", "O", "erase", "N", "done");
        KeyboardManager.Instance.ShowKeyboard("Ilse", heard.Add, () => heard.Add("-"));
        host.Step(3);
        Click("giveUp");
        Assert.Equal(["BN", "-"], heard);
    }
}
