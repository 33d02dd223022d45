/*
 * Plays the script "dusk" to its end in each language, once with keys and once with the mouse, and
 * checks every page on the way. The main test polls the message window and the selection every ten
 * frames; Look records and measures a page before it is dismissed, and Answer picks the second
 * choice. The collected speakers, pages and questions are counted at the end.
 */
using Engine;
using Vorn.Data.Parameters;
using Vorn.Management;
using Vorn.Message;
using Vorn.Scene;
using Vorn.UI;
using Vorn.UI.Message;

namespace Vorn.Tests;

/// <summary>Bram and Ilse at dusk, in every language: two speakers, a key word, pages, a pause and questions.</summary>
[Trait("Speed", "Slow")]
public sealed class ConversationTests
{
    const int Lines = 3;

    /// <summary>
    /// Two cases per language, the flag telling whether the mouse is used.
    /// </summary>
    public static IEnumerable<object[]> Everybody() => Enum.GetValues<Language>().SelectMany(l => new object[][] { [l, false], [l, true] });

    [Theory, MemberData(nameof(Everybody))]
    public void All_of_it_can_be_read_and_answered(Language language, bool hasMouse)
    {
        using var field = new PlayedField(language);
        SystemConfig.Instance.Language = Language.En; // for the tests to come; what is on the screen stays as it is
        Assert.True(Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.CreateActionScript().RunScript("dusk", true, true));
        List<string> speakers = [],
            pages = [];
        int questions = 0;
        // The state alone cannot end the loop, as the hero may be free before the first page
        // shows; more than nine pages must have been read as well. The 900 rounds keep a stuck
        // conversation from running for ever.
        for (int i = 0; i < 900 && !(pages.Count > 9 && PlayedField.Now == SubSceneManagerMainGame.State.Player); i++)
        {
            field.Host.Step(10);
            var talk = MessageWindowClient.Instance;
            // Asked before the message window, because a question needs an answer and not a tap to
            // go on.
            if (MessageSelectClient.Instance.IsSelecting())
            {
                questions++;
                field.Host.Step(20); // a moment in which answers hear nothing
                Answer(field, hasMouse);
            }
            else if (talk.IsEndWaiting() && talk.IsPlaying() || talk.IsNewPageInputWaiting())
            {
                // The page is read after this pause and before the input below, which may replace
                // its text.
                field.Host.Step(20);
                Look(speakers, pages);
                if (hasMouse)
                    field.Host.Click(300, 20);
                else
                    field.Host.Tap(Key.Z);
            }
        }
        Assert.Equal(2, speakers.Distinct().Count());
        Assert.InRange(questions, 3, 4);
        Assert.InRange(pages.Count, 12, 20);
        // Exactly one page may carry a coloured key word.
        Assert.Single(pages, p => p.Contains("<color=#"));
    }

    /// <summary>Nothing runs out of the window.</summary>
    static void Look(List<string> speakers, List<string> pages)
    {
        var window = MessageWindowManager.Instance!.Node.Below<MessageWindowController>()!.Node;
        var text = window.Gather<Label>().Find(l => l.Node.Name == "messageText")!;
        var lines = text.Lay(text.Text).Lines;
        Assert.InRange(lines.Count, 1, Lines);
        // Two breaks in the text must give three lines; a fourth would mean that the layout had to
        // wrap a line by itself.
        Assert.Equal(text.Text.Count(c => c == '\n') + 1, lines.Count); // as they were broken, so they stand
        // The lower bound of 1 also refuses an empty line.
        Assert.All(lines, l => Assert.InRange(l.Width, 1, text.Box.Measured.X));
        speakers.Add(window.Gather<Label>().Find(l => l.Node.Name == "spekerText")!.Text);
        pages.Add(text.Text);
    }

    /// <summary>The second answer.</summary>
    static void Answer(PlayedField field, bool hasMouse)
    {
        var rows = new LiveList<MessageSelectContentController>();
        Scenes.Gather(rows);
        if (!hasMouse)
        {
            // Moves from the first row to the second before confirming.
            field.Host.Tap(Key.DownArrow);
            field.Host.Tap(Key.Z);
            return;
        }
        // The default point is the middle of the box, so the click lands well inside the row.
        var place = Box.Of(rows[1]!.Node).ToWindow(default);
        Assert.InRange(place.Y, 0, PlayedField.Size.Item2);
        for (int i = 0; i < 2; i++)
            field.Host.Click((int)place.X, (int)place.Y);
    }
}
