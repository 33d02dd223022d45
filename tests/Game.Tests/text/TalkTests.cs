/*
 * Plays messages, questions, a script and the credits in the windows of a running field, and steps
 * the host to see what stands there. Talk.Play shows a message by its key; keys, clicks, taps or
 * time turn its pages, and the answer to a question is left in DataStorage. The tests reach the
 * windows through static instances, so the field has to be made first. The steps between inputs
 * matter, because a key that comes too soon after a page appears is not taken. TouchedTalkTests
 * chooses the touch windows for its field and takes that choice back at the end.
 */
using System.Numerics;
using Engine;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Message;
using Vorn.UI;

namespace Vorn.Tests;

/// <summary>The windows of the main game, with texts of the test's own.</summary>
[Trait("Speed", "Slow")]
public sealed class TalkTests : IDisposable
{
    readonly PlayedField field = new("@..");
    static MessageWindowClient Talk => MessageWindowClient.Instance;
    static MessageSelectClient Question => MessageSelectClient.Instance;
    static string Words => PlayedField.Words.Replace('\n', '/');

    public void Dispose() => field.Dispose();

    /// <summary>
    /// The text itself is part of the key, so that two texts in one test do not take each other's
    /// place.
    /// </summary>
    void Say(string text, bool isAuto = false)
    {
        string key = $"TALK_{text}";
        MessageManager.Instance!.AddMessage(key, text);
        Talk.Play(key, WindowType.Field, WindowAnchor.Under, true, SpeakerAnchor.Left, isAuto);
    }

    [Fact]
    public void A_page_is_read_before_it_turns()
    {
        Say("one<P>two");
        Assert.True(Talk.IsPlaying());
        field.Host.Step(3);
        field.Host.Tap(Key.Z); // too early: this key was meant for what stood there before
        field.Host.Step(20);
        Assert.Equal("one", Words);
        field.Host.Hold(Key.Z, 120);
        field.Host.Step(3);
        Assert.Equal("two", Words); // held, it turns one page
        Assert.True(Talk.IsEndWaiting());
        field.Host.Tap(Key.Z);
        field.Host.Step(3);
        Assert.False(Talk.IsPlaying());
        Assert.True(MessageWindowManager.Instance!.IsOpenFieldMessage()); // until the caller closes it
        Talk.Stop();
        Assert.Equal("", Talk.CurrentMessageId);
    }

    [Fact]
    public void Stops_wait_for_their_time_or_for_a_key_and_a_click_is_one()
    {
        Say("Hello<WAIT>, <PRESS>world<PRESS>!");
        // After 50 steps the timed stop still holds, and 20 more are enough to pass it; the text
        // then goes on to the first <PRESS>.
        field.Host.Step(50);
        Assert.Equal("Hello", Words);
        field.Host.Step(20);
        Assert.Equal("Hello, ", Words);
        field.Host.Click(100, 100);
        field.Host.Step(3);
        Assert.Equal("Hello, world", Words);
        field.Host.Tap(Key.X);
        field.Host.Step(3);
        Assert.Equal("Hello, world!", Words);
    }

    [Fact]
    public void What_goes_on_by_itself_hears_no_keys()
    {
        Say("one<P>two", isAuto: true);
        for (int i = 0; i < 10; i++)
            field.Press();
        Assert.Equal("one", Words);
        // Does from the code what the keys may not do here: it turns the page.
        Talk.ExecutionInputAction();
        field.Host.Step(30);
        Assert.True(Talk.IsEndWaiting());
        // With isAuto the last page waits at its end and no longer counts as playing; a message
        // turned by hand counts until its key comes.
        Assert.False(Talk.IsPlaying());
    }

    [Theory]
    [InlineData("<AUTO_P>one<P>two")]
    [InlineData("<AUTO_P>one <PRESS>two")]
    public void What_turns_itself_can_be_read_and_ends(string text)
    {
        Say(text);
        // 60 steps must not be enough to turn the page or, further down, to end the message, so
        // that there is time to read.
        field.Host.Step(60);
        Assert.Equal("one", Words.Trim());
        // EndsWith takes both cases: a new page with "two" alone, and the same page grown to "one
        // two".
        field.Host.Until(() => Words.EndsWith("two"), 3);
        field.Host.Step(60);
        Assert.True(Talk.IsPlaying());
        field.Host.Until(() => !Talk.IsPlaying(), 3);
    }

    [Fact]
    public void Where_nobody_may_press_a_stop_passes_by_itself()
    {
        // An isAuto message takes no key, so a stop that waited for one would hold it for good.
        Say("one <PRESS>two", isAuto: true);
        field.Host.Until(() => Words == "one two", 3);
        field.Host.Until(Talk.IsEndWaiting, 1);
    }

    [Fact]
    public void The_key_that_somebody_else_waits_for_turns_no_page()
    {
        int heard = 0;
        Say("one<P>two");
        field.Host.Step(30);
        // A listener takes one press and is then gone: heard stays 1 at the second press, which
        // turns the page.
        Talk.AddListener(() => heard++);
        field.Press();
        Assert.Equal((1, "one"), (heard, Words));
        field.Press();
        Assert.Equal((1, "two"), (heard, Words));
    }

    [Fact]
    public void A_talk_has_room_for_its_longest_page_from_the_beginning_and_a_short_one_takes_less()
    {
        MessageManager.Instance!.AddMessage("SHORT", "Herring.");
        MessageManager.Instance.AddMessage("LONG", "One\ntwo\nthree");
        var window = MessageWindowManager.Instance!;
        float Height(string key, object talk, params string[] following)
        {
            // The keys in following tell the window what the same talk will still show. A talk is
            // known by its value, since the number is boxed anew at each call.
            Talk.Play(key, WindowType.Field, WindowAnchor.Under, true, SpeakerAnchor.Left, false, talk, following);
            float height = window.currentWindowController!.Node.Box!.Measured.Y;
            Talk.Stop(); // somebody nods
            return height;
        }
        // SHORT has one line but LONG after it has three, so the window is made for three. Later
        // messages of talk 1 keep that height, while talk 2 starts afresh and stays within 0.6 of
        // it.
        float full = Height("SHORT", talk: 1, following: "LONG");
        Assert.Equal([full, full], [Height("LONG", talk: 1), Height("SHORT", talk: 1)]);
        Assert.InRange(Height("SHORT", talk: 2), 1, full * .6f);
    }

    [Fact]
    public void The_game_itself_can_say_a_line()
    {
        MessageManager.Instance!.AddMessage("PLACE", "Lamp Ness");
        var window = SystemMessageWindowManager.Instance!;
        window.SetMessage("PLACE");
        window.Open();
        field.Host.Step();
        Assert.Equal("Lamp Ness", window.Node.Below<Label>()!.Text);
        Assert.InRange(window.Node.Below<SystemMessageWindowController>()!.Node.Box!.Measured.X, 400, 600); // as wide as its text needs
        window.Close();
        // Close takes the label away at once, without a step.
        Assert.Null(window.Node.Below<Label>());
    }

    [Theory]
    [InlineData(0, .06f), InlineData(1, .04f), InlineData(2, .03f), InlineData(3, .02f), InlineData(4, .015f), InlineData(9, .03f)]
    public void All_of_a_page_stands_there_at_once_at_every_speed(int setting, float speed)
    {
        // Setting 9 has no speed of its own and gives .03, as 2 does. Whatever the speed, two
        // steps show the whole page.
        UserDataManager.Instance.Config.MessageSpeed = setting;
        MessageWindowManager.Instance!.messageSpeed = MessageWindowManager.SetDefaultSpeed();
        Say("There was a town behind that light.");
        field.Host.Step(2);
        Assert.Equal((speed, "There was a town behind that light."), (MessageWindowManager.Instance.messageSpeed, Words));
    }

    [Fact]
    public void A_message_without_text_can_be_closed()
    {
        Say("");
        field.Host.Step(25);
        field.Press();
        Assert.False(Talk.IsPlaying());
    }

    [Theory]
    [InlineData("Z", 0)]
    [InlineData("DownArrow Z", 1)]
    [InlineData("UpArrow Z", 2)] // around the end
    [InlineData("DownArrow DownArrow DownArrow Return", 0)]
    [InlineData("X Z", 0)] // there is no way back
    public void One_answer_of_several_is_chosen(string keys, int answer)
    {
        Say("Which?");
        field.Host.Step(25);
        // Empty answers get no row, so the cursor goes over a, b and d.
        Question.Play(MessageSelectClient.WindowAnchor.UnderCenter, ["a", "b", "", "d", "", ""]);
        field.Host.Step(20);
        foreach (string key in keys.Split(' '))
        {
            Assert.True(Question.IsSelecting());
            field.Host.Tap(Enum.Parse<Key>(key));
            field.Host.Step(3);
        }
        Assert.False(Question.IsSelecting());
        // The place in the list is stored and not the row: d is row 2, counted from 0, but is
        // stored as 3.
        Assert.Equal(answer == 2 ? 3 : answer, DataStorage.Instance.GetMessageSelection());
    }

    [Fact]
    public void Yes_or_no_begins_where_it_is_told_and_a_held_key_stops_at_the_end()
    {
        Say("Well?");
        field.Host.Step(25);
        // The number says where the cursor begins, 0 for yes and 1 for no.
        Question.Play(MessageSelectClient.WindowAnchor.UnderRight, 1);
        // Held, the key goes up from no to yes and stays there, though a tapped one goes around
        // the end in a question of several answers.
        field.Host.Hold(Key.UpArrow, 110);
        field.Host.Tap(Key.Z);
        field.Host.Step(3);
        Assert.Equal(0, DataStorage.Instance.GetMessageSelection());
        Question.Play(MessageSelectClient.WindowAnchor.UnderRight, 0);
        field.Host.Step(20);
        field.Host.Tap(Key.X); // back is no
        field.Host.Step(3);
        Assert.Equal((1, false), (DataStorage.Instance.GetMessageSelection(), Question.IsSelecting()));
    }

    [Fact]
    public void A_click_takes_an_answer()
    {
        Say("Well?");
        field.Host.Step(25);
        Question.Play(MessageSelectClient.WindowAnchor.UnderRight, 0);
        field.Host.Step(20);
        // Row 1 is no. One click takes it though the cursor stands on yes; by touch it needs two.
        var no = MessageWindowManager.Instance!.Node.Gather<MessageSelectContentController>()[1]!;
        var place = Box.Of(no.Node).ToWindow(default);
        field.Host.Click((int)place.X + 4, (int)place.Y);
        field.Host.Step(3);
        Assert.Equal((1, false), (DataStorage.Instance.GetMessageSelection(), Question.IsSelecting()));
    }
}

/// <summary>What scripts say.</summary>
[Trait("Speed", "Slow")]
public sealed class SpokenScriptTests
{
    [Fact]
    public void Music_comes_with_a_message_and_that_of_the_place_goes_on_after_it()
    {
        const int town = 1,
            lullaby = 16;
        // Play is static and is set before the field is made; the event at 1,0 then starts the
        // scene by its id 901 when somebody walks there.
        PlayedField.Play = ScriptText.Script($"SetEventSkipMode 1 1 nothing; Wait 0.5; MsgFunfare 0 1 {lullaby} SLEPT; Exit");
        using var field = new PlayedField("@..", ["1,0 Event action_id=1 script_id=901"], () =>
            Game.Tests.Data.Tables.Fill<Data.Master.Script>("ID=901 script_name=scene")
        );
        MessageManager.Instance!.AddMessage("SLEPT", "You feel rested.");
        var audio = AudioManager.Instance!;
        audio.PlayBgm(town);
        field.Host.Step(20);
        field.Walk(1, 0);
        field.Host.Step(10);
        field.Host.Tap(Key.X); // shows how the scene is left
        field.Host.Until(() => PlayedField.Words != "", 3);
        // The lullaby plays on the second channel, and the music of the place is paused on the
        // first and not replaced, so that it can go on later.
        Assert.Equal((lullaby, true), (audio.GetPlayingBgmId(BgmChannel.Secondary), audio.IsPaused(BgmChannel.Primary)));
        field.Host.Tap(Key.Space); // leave the scene? No
        field.Host.Step(30);
        // The question whether to leave stops the clock and pauses the second channel too.
        Assert.Equal((0, true), (Clock.Scale, audio.IsPaused(BgmChannel.Secondary)));
        field.Host.Tap(Key.Z);
        field.Host.Step(5);
        // The answer lets just the lullaby go on; the town's music waits until the message is
        // closed.
        Assert.Equal((false, true), (audio.IsPaused(BgmChannel.Secondary), audio.IsPaused(BgmChannel.Primary)));
        field.Host.Step(30);
        field.Host.Tap(Key.Z);
        field.Host.Step(60);
        field.Until(Scene.SubSceneManagerMainGame.State.Player, 1); // nobody has to hear it to its end
        field.Host.Step(40);
        Assert.Equal((town, false), (audio.GetPlayingBgmId(BgmChannel.Primary), audio.IsPaused(BgmChannel.Primary)));
    }
}

/// <summary>The same windows by taps.</summary>
[Trait("Speed", "Slow")]
public sealed class TouchedTalkTests : IDisposable
{
    readonly PlayedField field = new("@..", [], () => PlayedField.Choose(isTouch: true));
    static MessageWindowClient Talk => MessageWindowClient.Instance;

    public void Dispose()
    {
        PlayedField.Choose(isTouch: false);
        Assert.NotNull(UIResourceLoader.Instance); // made while what the other one had is still there
        field.Dispose();
    }

    void Tap(Vector2 place)
    {
        field.Host.Click((int)place.X, (int)place.Y);
        // 25 steps let a new page or row get ready, so that the next tap is not too early.
        field.Host.Step(25);
    }

    [Fact]
    public void Taps_turn_pages_and_choose_answers()
    {
        MessageManager.Instance!.AddMessage("TAPPED", "one<P>two");
        Talk.Play("TAPPED", WindowType.Field, WindowAnchor.Under, true, SpeakerAnchor.Left, false);
        field.Host.Step(25);
        field.Host.Tap(Key.Z); // no key counts here
        field.Host.Step(25);
        Assert.Equal("one", PlayedField.Words);
        Tap(new(10, 10));
        Assert.Equal("two", PlayedField.Words);
        MessageSelectClient.Instance.Play(MessageSelectClient.WindowAnchor.UnderRight, 0);
        field.Host.Step(20);
        var no = Box.Of(MessageWindowManager.Instance!.Node.Gather<MessageSelectContentController>()[1]!.Node).ToWindow(default);
        // The first tap moves the cursor from yes to no, the second takes it.
        Tap(no);
        Assert.True(MessageSelectClient.Instance.IsSelecting());
        Tap(no);
        // The message still plays after the answer and needs a tap of its own to end.
        Assert.Equal(
            (1, false, true),
            (DataStorage.Instance.GetMessageSelection(), MessageSelectClient.Instance.IsSelecting(), Talk.IsPlaying())
        );
        Tap(new(10, 10));
        Assert.False(Talk.IsPlaying());
    }

    [Theory]
    [InlineData("a", 0)] // the cursor stands there already
    [InlineData("b b", 1)]
    [InlineData("d b d d", 3)]
    public void One_of_several_answers_takes_two_taps(string taps, int answer)
    {
        MessageSelectClient.Instance.Play(MessageSelectClient.WindowAnchor.UnderCenter, ["a", "b", "", "d", "", ""]);
        field.Host.Step(20);
        foreach (string tap in taps.Split(' '))
        {
            // In "d b d d" the first three taps move the cursor, and the fourth, on the row where
            // it stands already, takes 3.
            Assert.True(MessageSelectClient.Instance.IsSelecting());
            Tap(Row(tap));
        }
        Assert.Equal((answer, false), (DataStorage.Instance.GetMessageSelection(), MessageSelectClient.Instance.IsSelecting()));
    }

    [Fact]
    public void Yes_or_no_does_not_hear_a_tap_that_comes_with_the_way_back()
    {
        MessageManager.Instance!.AddMessage("TAPPED", "Well?");
        Talk.Play("TAPPED", WindowType.Field, WindowAnchor.Under, true, SpeakerAnchor.Left, false);
        field.Host.Step(25);
        MessageSelectClient.Instance.Play(MessageSelectClient.WindowAnchor.UnderRight, 0);
        field.Host.Step(20);
        var yes = Row(MessageManager.Instance.GetMessageByMessageConclusion(UiMessageConstants.SPEECH_IN_OPTION_YES));
        field.Host.Point(yes.X, yes.Y);
        Input.Put(InputEvent.Press(Key.Mouse0));
        field.Host.Step();
        // The release and Escape follow each other without a step between them, so the tap must
        // not count as an answer when the way back is asked for.
        Input.Put(InputEvent.Release(Key.Mouse0));
        field.Host.Tap(Key.Escape);
        field.Host.Step(3);
        Assert.True(MessageSelectClient.Instance.IsSelecting());
        Tap(yes); // the question whether to leave lies over it
        Assert.True(MessageSelectClient.Instance.IsSelecting());
        // X closes the question that lies above. The cursor was on yes from the start, so one tap
        // then takes it.
        field.Host.Tap(Key.X);
        Tap(yes);
        Assert.Equal((0, false), (DataStorage.Instance.GetMessageSelection(), MessageSelectClient.Instance.IsSelecting()));
    }

    [Fact]
    public void The_credits_have_their_window_here_too()
    {
        var credits = Endroll.EndRollClinet.Instance;
        Endroll.EndRollManager.Instance!.Run(credits.AsyncLoadAssets(null));
        // Run is handed the loading and does not wait for its end, so Play has to come after
        // IsLoaded.
        field.Host.Until(credits.IsLoaded, 5);
        credits.Play(Endroll.EndRollClinet.ScrollType.Top, 10);
        field.Host.Step(3);
        Assert.True(credits.IsPlaying());
        credits.FoaceEnd();
    }

    static Vector2 Row(string text)
    {
        var rows = new LiveList<MessageSelectContentController>();
        Scenes.Gather(rows);
        // A text without a row ends in a null reference here, so the question must be open before
        // Row is called.
        return Box.Of(rows.Find(r => r.Text == text)!.Node).ToWindow(default);
    }
}
