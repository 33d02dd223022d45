/*
 * Covers the end of the game: the parser of the credits script, the rolling credits, the status of
 * each member, and the fading and scrolling messages. Some tests drive one client directly on a
 * small field, others run the script "ending" and watch what it sets going. Clients keep their
 * state in shared instances, so a test starts them, steps the host and often ends them with
 * FoaceEnd. Times are given in seconds, and 60 steps of the host make one.
 */
using System.Fade;
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using Vorn.Endroll;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Systems.EndRoll;
using Vorn.UI;

namespace Vorn.Tests;

[Trait("Speed", "Slow")]
public sealed class CreditsTests
{
    [Fact]
    public void A_script_is_read_block_by_block()
    {
        // The text holds traps: a heading outside any block, a block over two lines, "single_1"
        // inside a block, which must not open a new one, and a "double" parted from its colon by a
        // line break, which is no block.
        var rows = EndRollParser.Parse(
            """
            Staff, then a picture
            single : {"messageids":["A","B"],"anchor":2}
            double : {"messageidsLeft":["single_1"],"anchorLeft":3,
                      "messageidsRight":["C"]}
            image : {"assetName":["logo"]} double
            : {"messageidsLeft":["not a block"]}
            single : {"messageids":[{}]}
            """
        );
        // A missing anchor reads as 0, as on the right of the double. The last block's id is no
        // text, so its ids join to nothing and only " 0" remains.
        Assert.Equal(
            ["A B 2", "single_1 3 C 0", "logo", " 0"],
            rows.Select(r =>
                r switch
                {
                    SingleContent s => $"{string.Join(' ', s.MessageIds)} {s.Anchor}",
                    DoubleContent d => $"{d.MessageIdsLeft[0]} {d.AnchorLeft} {d.MessageIdsRight[0]} {d.AnchorRight}",
                    ImageContent i => i.AssetName[0],
                    _ => "",
                }
            )
        );
    }

    /// <summary>
    /// Pieces are joined by a break, and a piece that is itself a break counts as an empty line:
    /// "a", break, "b" gives two breaks and not three.
    /// </summary>
    [Theory]
    [InlineData("a|\n|b", "a\n\nb")]
    [InlineData("a|b|\n", "a\nb\n")]
    [InlineData("", "")]
    public void Lone_breaks_make_room(string texts, string joined) => Assert.Equal(joined, EndrollWindowController.Join(texts.Split('|')));

    [Fact]
    public void The_credits_roll_from_start_to_end_and_can_be_sent_away()
    {
        using var field = new PlayedField("@..");
        var (host, credits, manager) = (field.Host, EndRollClinet.Instance, EndRollManager.Instance!);
        bool isMade = false;
        // Loading has to be done before the contents are made, and the contents before Play.
        manager.Run(credits.AsyncLoadAssets(null));
        host.Until(credits.IsLoaded, 5);
        manager.Run(credits.AsyncCreateContents(["01_shore"], () => isMade = true));
        host.Until(() => isMade, 5);
        float Height() => manager.Node.Gather<Box>().Find(b => b.Node.Name == "contentRect")!.Offset.Y;

        credits.Play(EndRollClinet.ScrollType.Top, 4);
        // Four seconds are 240 frames, so the roll is about half way here.
        host.Step(122);
        float half = Height();
        credits.Pause();
        host.Step(60);
        // A second of pause may move the content by no more than the tolerance of 30.
        Assert.Equal(half, Height(), 30f);
        credits.Resume();
        host.Step(60);
        // With the pause left out, about 180 of 240 frames have run, which is 1.5 times the height
        // at half time.
        Assert.InRange(Height(), half * 1.45f, half * 1.55f); // it went on, not back
        Assert.True(credits.IsPlaying());
        host.Until(credits.IsEndWaiting, 2);
        Assert.Equal(half * 2, Height(), 60f);
        // Ends the waiting as well, so that neither state is left over for the next Play.
        credits.FoaceEnd();
        Assert.False(credits.IsPlaying() || credits.IsEndWaiting());

        credits.Play(EndRollClinet.ScrollType.Top, 60); // once more, and away with it in the middle
        host.Step(30);
        // Finish brings a roll of 60 seconds to its waiting end within three frames.
        credits.Finish();
        host.Step(3);
        Assert.True(credits.IsEndWaiting());
        credits.FoaceEnd();

        isMade = false;
        credits.Play(EndRollClinet.ScrollType.Top, 60);
        // The roll is still going when new contents are asked for; the request has to call back
        // within a second all the same.
        host.Step(3);
        manager.Run(credits.AsyncCreateContents(["01_shore"], () => isMade = true));
        host.Until(() => isMade, 1); // a script that asks at the wrong time does not wait for ever
    }

    [Fact]
    public void The_ending_plays_through()
    {
        using var field = new PlayedField();
        Interpreter.Instructions.Membership.UnlockCharacter(5);
        Assert.True(Scenes.Any<Scene.MainGame>()!.GetEventProcedureHandle()!.CreateActionScript().RunScript("ending", true, true));
        Assert.True(ScrollMessageClient.Instance.IsPlaying() || PlayedField.Now == Scene.SubSceneManagerMainGame.State.Event);
        int rolls = 0;
        bool wasRolling = false;
        var inTheWay = new HashSet<string>();
        var told = new HashSet<string>();
        // The condition does the watching too: it gathers what it sees each time it is asked, and
        // stops at the closing message or after 250 seconds.
        field.Host.Until(
            () =>
            {
                // Figures are compared only while the picture fades in, when a new scene has just
                // been set up.
                if (FadeManager.Instance!.IsStateFadeIn())
                    inTheWay.UnionWith(InTheWay());
                // Counts the starts only. A change to true is stored and counted; a change to
                // false is stored, but makes the whole condition false. So false, true, true,
                // false, true counts 2.
                if (EndRollClinet.Instance.IsPlaying() is var rolls_ && rolls_ != wasRolling && (wasRolling = rolls_))
                    rolls++;
                // The same name is seen on many frames, and the set keeps it once.
                if (EndRollStatusClient.Instance.IsPlaying())
                    told.Add(EndRollStatusManager.Instance!.Node.Gather<Label>().Find(l => l.Node.Name == "nameText")!.Text);
                return FadeMessageClient.Instance.IsPlaying();
            },
            250
        );
        Assert.Equal(3, rolls);
        Assert.Empty(inTheWay);
        Assert.Equal(["Ilse", "Corvin", "Odile", "Bram", "Tamsin"], told);
        field.Host.Until(SaveWindowClient.Instance.IsOpen, 30); // the last page
        // Counts shown figures less than 2.5 cells from (22, 20): one at an offset of (2, 1) is
        // 2.24 away and counts, one at (2, 2) is 2.83 away and does not.
        Assert.Equal(6, RoundTheChart());
    }

    /// <summary>How many stand there.</summary>
    static int RoundTheChart() =>
        TourTests.All<FieldCharaEntity>().Count(p => p.Node.IsShown && Vector2.Distance(PlayedField.CellOf(p), new(22, 20)) < 2.5f);

    /// <summary>Those through whom the party walks.</summary>
    static IEnumerable<string> InTheWay()
    {
        var figures = Interpreter.Integrator.Instance!.entityAccessor!;
        // The party stands under the ids -1001 to -1005; places without a figure and hidden
        // figures are left out.
        var party = Enumerable.Range(1001, 5).Select(i => figures.GetFieldEntity(-i)).Where(m => m?.Node.IsShown == true).ToList();
        // A figure is reported when it is shown, is not of the party and shares a cell with one of
        // its members. The cell and map make the failure readable.
        return TourTests
            .All<FieldCharaEntity>()
            .Where(p => p.Node.IsShown && !party.Contains(p) && party.Exists(m => PlayedField.CellOf(m!) == PlayedField.CellOf(p)))
            .Select(p => $"{PlayedField.CellOf(p)} of map {UserDataManager.Instance.CurrentMapId}");
    }

    /// <summary>
    /// Leaving takes several steps: a first key leaves the credits running, Space brings the
    /// question, and the answer leads on to the save window.
    /// </summary>
    [Fact]
    public void A_player_who_has_seen_the_credits_leaves_them()
    {
        using var field = new PlayedField();
        Assert.True(Scenes.Any<Scene.MainGame>()!.GetEventProcedureHandle()!.CreateActionScript().RunScript("ending", true, true));
        field.Host.Until(EndRollClinet.Instance.IsPlaying, 60);
        field.Host.Step(60);
        field.Host.Tap(Key.Z); // any key tells how
        field.Host.Step(3);
        Assert.True(EndRollClinet.Instance.IsPlaying());
        field.Host.Step(20);
        field.Host.Tap(Key.Space);
        field.Host.Step(20);
        // Twenty frames have passed since Space, so the question is on the screen when the
        // snapshot is taken.
        Assert.True(IsWhole(Scenes.Any<UI.KeyInput.CommonPopup>()!, field.Host));
        field.Host.Tap(Key.LeftArrow); // it begins with no
        field.Host.Step(3);
        field.Host.Tap(Key.Z);
        field.Host.Until(SaveWindowClient.Instance.IsOpen, 30);
        // Neither rolling nor waiting may remain, or the next use would meet the old state.
        Assert.False(EndRollClinet.Instance.IsPlaying() || EndRollClinet.Instance.IsEndWaiting());
        Assert.Equal(6, RoundTheChart()); // as for those who have stayed
    }

    /// <summary>Its ground is as dense at the lower edge as at the upper one.</summary>
    static bool IsWhole(Popup question, Host host)
    {
        // Box and picture are taken at the same moment, with no step between them.
        var (box, picture) = (Box.Of(question.Node), Texture.FromPng("window", host.Snapshot())!.Read());
        // The points lie 40 units inside two opposite corners, measured from the middle: a box of
        // 400 by 200 gives (-160, -60) and (160, 60). The colours must be equal to the bit.
        var inside = box.Measured / 2 - new Vector2(40);
        return At(-inside) == At(inside);

        uint At(Vector2 point)
        {
            var pixel = box.ToWindow(point);
            // Four bytes make one pixel and rows follow each other, so the index is y * width + x;
            // the snapshot must be as wide as the window.
            return MemoryMarshal.Cast<byte, uint>(picture)[(int)pixel.Y * Window.Size.Width + (int)pixel.X];
        }
    }

    [Theory]
    [InlineData(true, true), InlineData(false, false)]
    public void The_credits_tell_how_far_a_member_has_come(bool leaves, bool isGone)
    {
        using var field = new PlayedField();
        var status = EndRollStatusClient.Instance;
        var member = UserDataManager.Instance.OwnedCharacterList[0];
        // No member has the id 0, so the call must leave the status idle instead of waiting for an
        // end that never comes.
        status.Play(0, leaves);
        Assert.False(status.IsPlaying()); // nobody
        status.Play(member.Id, leaves);
        Assert.True(status.IsPlaying());
        field.Host.Until(status.IsEndWaiting, 15);
        var texts = new LiveList<Label>();
        Scenes.Gather(texts);
        // The member's name may stand in other labels too, so the node's name is asked for as
        // well.
        var name = texts.Find(l => l.Node.Name == "nameText" && l.Text == member.Name)!;
        // A height below 0 is above the upper edge: a member who leaves has gone out of the
        // picture there, one who stays has not.
        Assert.Equal(isGone, Box.Of(name.Node).ToWindow(default).Y < 0);
        status.FoaceEnd();
        Assert.False(status.IsPlaying() || status.IsEndWaiting());
    }

    [Fact]
    public void Thanks_come_and_go_in_their_time()
    {
        using var field = new PlayedField("@..");
        MessageManager.Instance!.AddMessage("THANKS", "Thank you.");
        var thanks = FadeMessageClient.Instance;
        thanks.Play("THANKS", TextColors.White, 52, 1, 1, 2, false, 0, 0);
        Assert.True(thanks.IsPlaying());
        var group = Vorn.Message.FadeMessageManager.Instance!.Node.Below<Group>()!;
        (int Frames, float Alpha)[] course = [(32, .5f), (60, 1), (90, 1), (30, .5f), (60, 0)];
        // The frames add up to 32, 92, 182, 212 and 272. One second of fading in, two of standing
        // and one of fading out make 240, so the checks fall half way in, twice at full strength,
        // half way out and after the end.
        foreach (var (frames, alpha) in course)
        {
            field.Host.Step(frames);
            Assert.Equal(alpha, group.Alpha, .1f);
        }
        Assert.True(thanks.IsEndWaiting());
    }

    [Theory]
    [InlineData("Top", 1f), InlineData("Center", .5f), InlineData("Bottom", 0f)]
    public void A_scrolled_text_stops_where_it_should(string type, float beyond)
    {
        using var field = new PlayedField("@..");
        // The fourth argument from the end and those after it are 0, and the text has three lines,
        // the middle one empty.
        ScrollMessageClient.Instance.PlayMessageValue(
            Enum.Parse<ScrollMessageClient.ScrollType>(type),
            "one\n\n<C3>two<C0>",
            0,
            TextColors.White,
            52,
            Align.Top,
            0,
            0,
            0,
            0
        );
        field.Host.Step(5);
        Assert.True(ScrollMessageClient.Instance.IsEndWaiting()); // no time at all is no reason to fail
        var content = Vorn.Message.ScrollMessageManager.Instance!.Node.Gather<Box>().Find(b => b.Node.Name == "contentRect")!;
        // The text moves by its own height plus a share of 1080: at a height of 200, Top ends at
        // 1280, Center at 740 and Bottom at 200.
        Assert.Equal(content.Measured.Y + 1080 * beyond, content.Offset.Y, 1f);
        Assert.InRange(content.Measured.Y, 120, 300);
    }
}
