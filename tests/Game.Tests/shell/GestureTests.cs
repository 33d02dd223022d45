/*
 * Plays mouse movements and presses against a touchable square and checks which gesture events
 * come out, in which order. The constructor subscribes to the detectors so that each event adds
 * one letter to a shared buffer: T and t for touch and release, D and d for drag, L and l for long
 * tap, 2 for a double tap, 1 when the time for one has run out, F for a flick. Play turns a line
 * of words into input, one frame per word, and returns the letters. Two more tests cover masks
 * with priorities and an eight-way lever.
 */
using System.Numerics;
using System.Text;
using System.Touch;
using Engine;
using Vorn.UI;
using Key = Engine.Key;

namespace Vorn.Tests;

/// <summary>What a finger on a screen means.</summary>
[Trait("Speed", "Slow")]
public sealed partial class GestureTests : IDisposable
{
    readonly Host host = new(new() { Hidden = true, Size = (960, 540) });
    readonly StringBuilder heard = new();
    partial TouchObjectBase thing { get; set; }
    Vector2 place;

    public GestureTests()
    {
        new Node("fingers").Add<TouchManager>();
        var node = new Node("thing", new Node("screen").Add<Canvas>().Node);
        // With the window at 960 by 540 the square reaches from 280 to 680 across, so 900 is
        // outside it and a few fast moves from the middle stay inside.
        Center(node, 400);
        thing = node.Add<TouchObjectBase>();
        void Hear(char what) => heard.Append(what);
        thing.TouchDetector.OnTouchEvent += () => Hear('T');
        thing.TouchDetector.OnTouchReleaseEvent += () => Hear('t');
        thing.DragDetector.OnDragEvent += () => Hear('D');
        thing.DragDetector.OnDragReleaseEvent += () => Hear('d');
        thing.LongTapDetector.OnLongTapEvent += () => Hear('L');
        thing.LongTapDetector.OnLongTapReleaseEvent += () => Hear('l');
        thing.DoubleTapDetector.OnDoubleTapEvent += () => Hear('2');
        thing.DoubleTapDetector.OnOverDoubleTapTimeEvent += () => Hear('1');
        thing.FlickDetector.OnFlickEvent += _ => Hear('F');
        host.Step();
        // The pointer starts in the middle of the thing; a test that wants to press elsewhere has
        // to move it out first.
        Go(new(480, 270));
    }

    public void Dispose() => host.Dispose();

    static void Center(Node node, float size)
    {
        Box.Of(node).Tie(Anchor.Center);
        Box.Of(node).Size = new(size, size);
    }

    /// <summary>
    /// Remembers the position while sending it, because fast and slow are counted from where the
    /// pointer was last put.
    /// </summary>
    void Go(Vector2 to) => Input.Put(InputEvent.Mouse(place = to));

    /// <summary>
    /// Each letter is a frame: press, release, fast to the right, slowly to the right, out of the thing, back to its middle. A number is so
    /// many frames of waiting.
    /// </summary>
    string Play(string moves)
    {
        heard.Clear();
        foreach (string move in moves.Split(' '))
        {
            // Numbers send no input and take exactly that many frames; the extra step after the
            // switch is skipped.
            if (int.TryParse(move, out int frames))
            {
                host.Step(frames);
                continue;
            }
            switch (move)
            {
                case "press":
                    Input.Put(InputEvent.Press(Key.Mouse0));
                    break;
                case "release":
                    Input.Put(InputEvent.Release(Key.Mouse0));
                    break;
                case "fast":
                    Go(place + new Vector2(8, 0));
                    break;
                case "slow":
                    Go(place + new Vector2(.1f, 0));
                    break;
                case "out":
                    Go(new(900, 270));
                    break;
                case "back":
                    Go(new(480, 270));
                    break;
            }
            host.Step();
        }
        return heard.ToString();
    }

    /// <summary>
    /// In the first row the press gives T and D, the release t and d, and the 1 follows once no
    /// second tap has come. In the second row the 2 comes with the second press, not with its
    /// release. When held for 40 frames, the 1 comes before the L. A flick is judged at the
    /// release, after the drag has ended.
    /// </summary>
    [Theory]
    [InlineData("press 5 release 30", "TDtd1")]
    [InlineData("press 3 release 5 press 3 release 30", "TDtdTD2td")]
    [InlineData("press 3 release 30 press 3 release 30", "TDtd1TDtd1")] // too late for a double tap
    [InlineData("press 3 release 3 out press 3 release 30", "TDtd")] // the second one beside it
    [InlineData("press 40 release 30", "TD1Ltdl")]
    [InlineData("press 3 fast 40 release 30", "TD1td")] // moved: no long tap, and too slow at its end for a flick
    [InlineData("press 3 fast fast fast fast release 30", "TDtdF1")]
    [InlineData("press 3 fast fast 20 fast fast fast release 30", "TD1tdF")] // fast again
    [InlineData("press 3 out 3 back 3 release 30", "TDtTtd1")] // the drag goes on outside
    [InlineData("out press 3 back 3 release 30", "Tt")] // came down elsewhere: no drag
    public void Gestures(string moves, string events) => Assert.Equal(events, Play(moves));

    [Fact]
    public void A_mask_covers_what_lies_below_it_and_a_listener_may_refuse()
    {
        var mask = TouchManager.CreateTouchMask(thing.Node.Parent!);
        Center(mask.Node, 1);
        // The node itself is only 1 wide. It is the mask size of 100 around its place that covers
        // the pointer in the middle.
        mask.SetMaskSize(new(100, 100), mask.Node.Place);
        mask.TouchPriority = 5;
        host.Step();
        Assert.Equal("", Play("press 3 release 30"));
        thing.TouchPriority = 5; // as high as the mask
        bool mayTouch = false;
        // The handler reads the local variable at each call, so changing it later takes effect
        // without subscribing again.
        thing.TouchDetector.CanStart += () => mayTouch;
        // The refusal concerns touch alone: T and t are missing, while drag and double tap time
        // still report.
        Assert.Equal("Dd1", Play("press 3 release 30"));
        mayTouch = true;
        Assert.Equal("TDtd1", Play("press 3 release 30"));
    }

    [Fact]
    public void The_lever_follows_eight_ways_and_comes_back()
    {
        // The library is given the same text for whatever name it looks up: a pad of 400 by 400
        // with the lever as its only child.
        var pad = new TemplateLibrary(_ => "+ VirtualPadDir8 TouchObjectBase 400x400\ncenterLever")
            .Find("pad")!
            .Copy(thing.Node.Parent)
            .Get<VirtualPadDir8>()!;
        var lever = pad.Node.Children[0];
        pad.Init();
        Play("press 3");
        Assert.Equal((default, false), (pad.Direction, pad.IsAnyMove)); // within the dead zone
        Go(new(480 + 80, 270 + 60));
        host.Step(3);
        // The finger is at (80, 60), about 37 degrees, which is nearer to 45 than to 0. The
        // direction is therefore (1, 1), and the lever sits on the exact diagonal instead of under
        // the finger.
        Assert.Equal((new Vector2(1, 1), new Vector3(85, 85, 0)), (pad.GetVectorDir8(), lever.Place));
        Go(new(480 + 100, 270));
        host.Step(3);
        Play("release 1");
        var way = new List<float>();
        for (int i = 0; i < 5; i++)
        {
            way.Add(lever.Place.X);
            host.Step();
        }
        // The lever comes back by 50 a frame and stops at 0 instead of passing it: 70, 20, 0.
        // Distinct drops the repeated zeros of the remaining frames.
        Assert.Equal([70, 20, 0], way.Distinct());
    }
}
