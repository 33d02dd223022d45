/*
 * Tests the user interface from the outside: a test builds a tree of nodes from template text or
 * opens the Gallery, feeds in input events, steps the loop and looks at places, texts and recorded
 * events. Window, Input, Loop and Clock are static and so shared between tests. The constructor
 * therefore sets the window size anew, and Dispose destroys the registered roots and lets go of
 * the mouse button. Ear is the component that records pointer events for one of the tests.
 */
using System.Numerics;

namespace Engine.Tests;

[Trait("Speed", "Slow")]
public sealed class UiTests : IDisposable
{
    /// <summary>
    /// Nodes without a parent that Dispose has to destroy. A test that makes such a node by itself,
    /// like the cameras below, must add it here.
    /// </summary>
    readonly LiveList<Node> roots = new();

    /// <summary>
    /// xUnit makes a new instance for each test, so a size set by one test does not reach the next.
    /// </summary>
    public UiTests() => Window.Size = (1920, 1080);

    public void Dispose()
    {
        foreach (var r in roots)
            r.DestroyNow();
        // Some tests end with the button held down. The step afterwards lets the loop take in the
        // release before another test begins.
        Input.Put(InputEvent.Release(Key.Mouse0));
        Loop.Step();
    }

    /// <summary>
    /// The library answers any name with the given text, so "screen" is arbitrary. A mistake in the
    /// text fails here and not later as a missing node. With a parent given, the copy is not
    /// registered, because it hangs below a root that is.
    /// </summary>
    Node Make(string text, Node? parent = null)
    {
        var template = new TemplateLibrary(_ => text.ReplaceLineEndings("\n")).Find("screen")!;
        Assert.Empty(template.Problems);
        var node = template.Copy(parent);
        if (parent is null)
            roots.Add(node);
        return node;
    }

    Gallery Open()
    {
        var gallery = new Gallery();
        roots.Add(gallery.Root);
        Loop.Step();
        return gallery;
    }

    /// <summary>
    /// Box coordinates start at the pivot, so the middle lies at (0.5 - pivot) times the size. A
    /// box of 100 x 20 with its pivot at the top left (0, 1) has it at (50, -10). The size must
    /// have been measured, so a new tree needs a step first.
    /// </summary>
    static Vector2 Middle(Node node) => node.Box!.ToWindow(new Vector2(.5f) * node.Box.Measured - node.Box.Pivot * node.Box.Measured);

    /// <summary>
    /// Moves and presses within one step. Called again while the button is down it only moves the
    /// mouse, which is how the drags below are made.
    /// </summary>
    static void Press(Vector2 at) => Do(InputEvent.Mouse(at), InputEvent.Press(Key.Mouse0));

    static void Release(Vector2 at) => Do(InputEvent.Mouse(at), InputEvent.Release(Key.Mouse0));

    /// <summary>
    /// All events given here fall into the same single step. What has to happen in separate frames
    /// needs separate calls.
    /// </summary>
    static void Do(params ReadOnlySpan<InputEvent> events)
    {
        foreach (var e in events)
            Input.Put(e);
        Loop.Step();
    }

    static void Click(Node node)
    {
        // Taken once, before the press, so that the release lands on the same spot even if the
        // press moves the node.
        var at = Middle(node);
        Press(at);
        Release(at);
    }

    [Theory] // sides as seen from the middle of a parent of 400 x 200
    [InlineData("40x20", -20, -10, 20, 10)]
    [InlineData("40x20 top-left", -200, 80, -160, 100)]
    [InlineData("40x20 bottom-right -5,5", 155, -95, 195, -75)]
    [InlineData("fill -20x-10", -190, -95, 190, 95)]
    [InlineData("-20x30 wide-top 0,-10", -190, 60, 190, 90)]
    [InlineData("30x0 tall-left 7,0", -193, -100, -163, 100)]
    [InlineData("", -200, -100, 200, 100)]
    public void Words_place_a_rectangle(string words, float left, float bottom, float right, float top)
    {
        // For "40x20 bottom-right -5,5" the right side is 200 - 5 = 195 and the lower one -100 + 5
        // = -95. A size of zero or less along a stretched axis is added to that of the parent:
        // "fill -20x-10" is 380 x 190.
        var box = Make($"+ 400x200\ninner {words}").Find("inner")!.Box!;
        // The area is relative to the node's own place, so the two are added to get sides relative
        // to the parent.
        var (area, place) = (box.Area, box.Node.Place);
        Assert.Equal((left, bottom, right, top), (area.X + place.X, area.Y + place.Y, area.Right + place.X, area.Top + place.Y));
    }

    [Fact]
    public void A_rectangle_keeps_its_distance_when_its_parent_changes()
    {
        var (small, large) = (Make("+ 400x200\ninner 40x20 right -10,0"), Make("+ 1000x500"));
        var inner = small.Find("inner")!;
        small.Box!.Size = new(600, 200);
        // The right edge of the parent is at 600 / 2 = 300, less the distance of 10.
        Assert.Equal(290, inner.Place.X);
        inner.Place += new Vector3(-5, 0, 0); // moved as a node
        // Moving the node must be written back into the offset, or the next layout would undo it.
        // The later numbers build on this -15: 500 - 15 = 485 in the large parent and 300 - 15 =
        // 285 in the small one.
        Assert.Equal(new Vector2(-15, 0), inner.Box!.Offset);
        inner.MoveTo(large, Keep.Local);
        Assert.Equal(485, inner.Place.X);
        Assert.Equal(485, inner.Copy(large).Place.X);
        Assert.Equal(285, inner.Copy(small).Place.X);
    }

    [Fact]
    public void A_stack_leaves_no_gap_for_hidden_and_destroyed_children()
    {
        var list = Make("+ Stack:Down Gap=0,10 Padding=5 Fits=Both 0x0\na 100x20\nb 80x30\nc 60x40");
        float Height()
        {
            // Lays out at once instead of stepping the loop, so the destroyed child below has to
            // be left out before any frame has passed.
            Layout.Now(list);
            return list.Box!.Measured.Y;
        }
        // Heights 20 + 30 + 40, two gaps of 10 and a padding of 5 at both ends make 120. Without b
        // it is 20 + 40 + 10 + 10 = 80, and with c alone 40 + 10 = 50.
        Assert.Equal(120, Height());
        Assert.Equal(110, list.Box!.Measured.X);
        list.Find("b")!.Active = false;
        Assert.Equal(80, Height());
        list.Find("a")!.Destroy();
        Assert.Equal(50, Height());
        list.Active = false;
        list.Find("b")!.Active = true;
        Assert.Equal(90, Height()); // asleep, too
    }

    [Fact]
    public void A_stack_shares_the_room_that_is_left()
    {
        var line = Make(
            "+ Stack:Right Gap=10,0 300x50\na 40x50\nb LayoutElement Share=1,0 Least=20,0 0x50\nc LayoutElement Preferred=60,-1 0x50"
        );
        Loop.Step();
        // Only b has a share, so it gets what the others and two gaps leave: 300 - 40 - 60 - 20 =
        // 180.
        Assert.Equal([40, 180, 60], line.Children.ToArray().Select(k => k.Box!.Measured.X));
        line.Box!.Size = new(100, 50);
        Loop.Step();
        // Now 100 - 120 leaves less than nothing, and b stops at its least width of 20. The row is
        // then wider than its box.
        Assert.Equal([40, 20, 60], line.Children.ToArray().Select(k => k.Box!.Measured.X));
    }

    [Fact]
    public void The_cells_of_a_grid_share_its_room()
    {
        var grid = Make("+ Stack:Grid PerLine=2 Fills=Both Gap=10,20 Cell=30,30 210x320\na 0x0\nb 0x0\nc 0x0");
        Loop.Step();
        // Fills=Both overrides the cell size of 30. Two columns share 210 - 10, which gives 100
        // each; three children need two lines, and these share 320 - 20, which gives 150 each.
        Assert.All(grid.Children.ToArray(), static k => Assert.Equal(new Vector2(100, 150), k.Box!.Measured));
    }

    [Theory]
    [InlineData(1280, 720, false, 1920, 1080)]
    [InlineData(960, 720, false, 1440, 1080)]
    [InlineData(960, 720, true, 1920, 1440)]
    [InlineData(2100, 900, true, 2520, 1080)]
    public void A_canvas_covers_the_window(int width, int height, bool expands, float unitsAcross, float unitsUp)
    {
        // Without Expands the height stays at 1080 units and the width follows the window: 960 x
        // 720 gives 1440. With it neither side falls below 1920 x 1080, so the same window keeps
        // 1920 across and grows to 1440 up.
        var canvas = Make($"+ Canvas Expands={(expands ? "on" : "off")}\ncorner 10x10 top-right");
        Window.Size = (width, height);
        Loop.Step();
        Assert.Equal(new Vector2(unitsAcross, unitsUp), canvas.Box!.Measured);
        var corner = canvas.Find("corner")!.Box!;
        // The corner's own origin must meet the window's corner, and the way back must lead to
        // zero. This checks both conversions against each other.
        Assert.True((corner.ToWindow(default) - new Vector2(width, height)).Length() < .01f);
        Assert.True(corner.FromWindow(new(width, height)).Length() < .01f);
    }

    [Theory]
    [InlineData(480, 360)]
    [InlineData(640, 360)]
    [InlineData(840, 360)]
    public void The_gallery_looks_right_in_every_window(int width, int height)
    {
        using var host = new Host(new() { Hidden = true, Size = (width, height) });
        var camera = new Node("camera");
        camera.Add<Camera>();
        roots.Add(camera);
        var root = Open().Root;
        // An open list and a scrolled one are put into the picture, so that it covers these states
        // too.
        root.Find("page/choices/language")!.Get<DropDown>()!.Open();
        root.Find("page/list/songs")!.Get<ScrollArea>()!.Position = new(0, .8f);
        host.Step(2);
        // The reference is named by width alone, so two rows with the same width would share one
        // picture.
        Reference.Check(host.Snapshot(), $"gallery-{width}");
    }

    [Fact]
    public void Only_the_top_most_element_is_clicked()
    {
        var gallery = Open();
        var page = gallery.Root.Find("page")!;
        Click(page.Find("buttons/plain")!);
        Click(page.Find("buttons/refused")!); // not interactable, yet in the way
        Click(page.Find("list/songs/Viewport/Content/Song 3")!);
        Assert.Equal(["plain", "Song 3"], gallery.Clicks);

        // Covers the whole gallery and is added last, so it lies on top of the buttons.
        var cover = Make("+ HitArea Group fill", gallery.Root);
        Click(page.Find("buttons/plain")!);
        Assert.True(Pointer.IsOverElement());
        cover.Get<Group>()!.Alpha = 0; // unseen, still in the way
        Loop.Step();
        Click(page.Find("buttons/plain")!);
        Assert.Equal(2, gallery.Clicks.Count);
        cover.Get<Group>()!.TakesHits = false;
        Loop.Step();
        Click(page.Find("buttons/plain")!);
        Assert.Equal(3, gallery.Clicks.Count);

        var camera = new Node("camera");
        roots.Add(camera);
        gallery.Root.Get<Canvas>()!.Camera = camera.Add<Camera>();
        // With a camera set, a click counts only while the canvas is on a layer in the camera's
        // mask. The first click below raises the count to 4, the second adds nothing.
        camera.Get<Camera>()!.Mask = 1 << (int)Layer.UI;
        Click(page.Find("buttons/plain")!);
        gallery.Root.Layer = Layer.SettingUp; // which the camera does not see
        Click(page.Find("buttons/plain")!);
        gallery.Root.Layer = Layer.UI;
        Assert.Equal(4, gallery.Clicks.Count);

        var last = page.Find("list/songs/Viewport/Content/Song 15")!; // below the lower edge of the list
        // The row exists and has a place, but the list cuts it off there, so the count must stay
        // at 4.
        Click(last);
        gallery.Root.Place = new(10000, 0, 0); // parked
        Loop.Step();
        // Aims at the spot where the page stood before it was moved away.
        Press(Middle(page) - new Vector2(10000, 0));
        Assert.False(Pointer.IsOverElement());
        Assert.Equal(4, gallery.Clicks.Count);
    }

    [Fact]
    public void The_pointer_tells_the_nearest_listener_in_order()
    {
        // The pictures are hit, but have no listener; the events go up to the box, the nearest
        // parent that has one. Going from one picture to the other is therefore no exit.
        var canvas = Make("+ Canvas\nbox Ear HitArea 400x400\n  part Picture 100x100\n  other Picture 100x100 150,0");
        var heard = canvas.Find("box")!.Get<Ear>()!.Heard;
        void Trace(string expected, Vector2 at, bool left = false, bool right = false, float wheel = 0)
        {
            // Both buttons are stated each time, so one that is left out of a call is released by
            // it.
            Do(
                InputEvent.Mouse(at),
                left ? InputEvent.Press(Key.Mouse0) : InputEvent.Release(Key.Mouse0),
                right ? InputEvent.Press(Key.Mouse1) : InputEvent.Release(Key.Mouse1),
                InputEvent.Wheel(wheel)
            );
            Assert.Equal(expected, string.Join(' ', heard));
            heard.Clear();
        }
        // The box stands in the middle of the window and reaches from 760 to 1160 across. The
        // second picture is 150 to the right of the middle, and the window's corner (0, 0) is
        // outside.
        Vector2 part = new(960, 540),
            other = new(1110, 540),
            outside = default;
        Loop.Step();
        Trace("enter", part);
        Trace("", other); // still inside
        Trace("down:Left", part, left: true);
        Trace("", part + new Vector2(5, 0), left: true); // a trembling hand
        Trace("up:Left click:Left", part);
        Trace("down:Right", part, right: true);
        // A move of 150 is a drag where one of 5 was not. Once dragging has begun the release
        // gives no click, and the drag goes on outside the box.
        Trace("begin:Right drag:Right", other, right: true);
        Trace("exit drag:Right", outside, right: true);
        Trace("up:Right end:Right", outside);
        Trace("enter wheel:-1", part, wheel: -1);
        void Touch(string expected, TouchPhase phase, Vector2 at)
        {
            Do(InputEvent.Touch(2, phase, at));
            Assert.Equal(expected, string.Join(' ', heard));
            Assert.True(Pointer.IsOverElement(2)); // as it is lifted, too
            heard.Clear();
        }
        // The touch is a pointer of its own: it hears "enter" although the mouse is already
        // inside.
        Touch("enter down:Left", TouchPhase.Began, part);
        Touch("up:Left click:Left", TouchPhase.Ended, part);
        Loop.Step();
        Assert.False(Pointer.IsOverElement(2));
        // Drops what the last step reported, so that the next check sees only what follows the
        // switching off.
        heard.Clear();
        canvas.Find("box")!.Active = false;
        // The mouse was inside, yet a sleeping box hears nothing, not even an exit.
        Trace("", part, left: true);
        Assert.False(Pointer.IsOverElement());
    }

    [Fact]
    public void A_fade_ends_exactly_and_a_new_one_goes_on_from_there()
    {
        var picture = Make("+ Canvas\ncover Picture").Find("cover")!.Get<Picture>()!;
        picture.FadeAlpha(0, .1f);
        for (int i = 0; i < 3; i++)
            Loop.Step();
        // Three steps of 1/60 s are half of the 0.1 s, so alpha is halfway from 1 to 0.
        Assert.Equal(.5f, picture.Tone.A, .001f);
        // With the clock at a standstill a step must not move the fade. The scale is static and is
        // set back at once for the tests that follow.
        Clock.Scale = 0;
        Loop.Step();
        Clock.Scale = 1;
        Assert.Equal(.5f, picture.Tone.A, .001f);
        picture.Fade(new(.2f, .3f, .4f, .7f), .05f);
        for (int i = 0; i < 3; i++)
            Loop.Step();
        // Compared without tolerance: after its 0.05 s, again three steps, the fade must land on
        // the very colour that was asked for.
        Assert.Equal(new Color(.2f, .3f, .4f, .7f), picture.Tone);
        // A duration of zero takes effect at once, without a step, and leaves red, green and blue
        // alone.
        picture.FadeAlpha(1, 0);
        Assert.Equal(new Color(.2f, .3f, .4f, 1), picture.Tone);
    }

    [Fact]
    public void Listeners_replace_themselves_and_fail_alone()
    {
        var button = Make("+ Canvas\nbutton Button HitArea 100x100").Find("button")!.Get<Button>()!;
        var heard = new List<string>();
        // The exception must stop neither the listener after it nor the loop.
        button.Clicked += () => throw new InvalidOperationException("wanted");
        button.Clicked += () =>
        {
            heard.Add("first");
            // Assigned while the event is being raised. It replaces the whole list, the failing
            // listener included, so the second click reaches only this one.
            button.Clicked = () => heard.Add("second");
        };
        Loop.Step();
        Click(button.Node);
        Click(button.Node);
        Assert.Equal(["first", "second"], heard);
    }

    [Fact]
    public void Who_leaves_the_window_while_pressing_has_not_clicked()
    {
        var button = Make("+ Canvas\nbutton Button HitArea 100x100").Find("button")!.Get<Button>()!;
        int clicks = 0;
        button.Clicked += () => clicks++;
        Loop.Step();
        Press(Middle(button.Node));
        // Losing the focus ends the press without a release event. The click further down must
        // nevertheless count as a fresh one.
        Window.Focus(false);
        Loop.Step();
        Window.Focus(true);
        Assert.Equal(0, clicks);
        Click(button.Node);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Who_drags_a_list_does_not_choose_from_it()
    {
        var gallery = Open();
        var area = gallery.Root.Find("page/list/songs")!.Get<ScrollArea>()!;
        var at = Middle(gallery.Root.Find("page/list/songs/Viewport/Content/Song 5")!);
        Press(at);
        for (int i = 1; i <= 10; i++)
            Press(at + new Vector2(0, 20 * i));
        // Ten moves of 20 each: the content follows the mouse one to one.
        Assert.Equal(200, area.Content!.Offset.Y, .01f);
        Release(at + new Vector2(0, 200));
        Assert.Empty(gallery.Clicks);
        for (int i = 0; i < 120; i++)
            Loop.Step();
        // The list keeps its speed after the release and runs on beyond the 200 it was dragged.
        Assert.True(area.Content!.Offset.Y > 220); // thrown
    }

    [Fact]
    public void A_scroll_area_is_exact_at_its_ends_and_comes_back_from_beyond()
    {
        var gallery = Open();
        var area = gallery.Root.Find("page/list/songs")!.Get<ScrollArea>()!;
        var heard = new List<float>();
        area.Changed += p => heard.Add(p.Y);
        Assert.Equal(1, area.Position.Y);
        foreach (float to in (float[])[.37f, 0, 1])
        {
            area.Position = new(0, to);
            Loop.Step();
            // Position runs from 1 at the top to 0 at the bottom. Rounding is allowed in between,
            // but both ends must be met exactly.
            Assert.Equal(to, area.Position.Y, to == .37f ? 1e-5f : 0);
        }
        Assert.Equal(3, heard.Count);
        // A position beyond the end is accepted as it is and then drawn back over the next second,
        // until area and scroll bar both stand at exactly 1.
        area.Position = new(0, 1.1f);
        Assert.Equal(1.1f, area.Position.Y, 1e-5f);
        for (int i = 0; i < 60; i++)
            Loop.Step();
        Assert.Equal(1, area.Position.Y);
        Assert.Equal(1, area.Vertical!.Position);
    }

    [Fact]
    public void A_list_of_thousands_runs_on_a_few_rows()
    {
        const int count = 5000,
            height = 68,
            pool = 16;
        var area = Open().Root.Find("page/list/songs")!.Get<ScrollArea>()!;
        var content = area.Content!;
        // The rows are placed by hand from here on, and the stack would put them back in line.
        content.Node.Get<Stack>()!.Enabled = false;
        while (content.Node.Children.Length > pool)
            content.Node.Children[pool].DestroyNow();
        var shown = new int[pool];
        area.Changed = position =>
        {
            // The distance scrolled divided by the row height is the first visible row. It is held
            // between 0 and 4984, so that 16 rows from there always exist.
            int first = Math.Clamp((int)((1 - position.Y) * (count * height - area.Viewport!.Measured.Y) / height), 0, count - pool);
            for (int i = first; i < first + pool; i++)
            {
                // Sixteen numbers in a row have sixteen different remainders, so each child is
                // used once. Row 20 sits in child 4 at -1360, and scrolling by one row moves only
                // one child.
                shown[i % pool] = i;
                content.Node.Children[i % pool].Box!.Offset = new(0, -i * height);
            }
        };
        content.Resize(new(content.Measured.X, count * height));
        foreach (var (position, first) in new[] { (0f, count - pool), (.5f, 2493), (1f, 0) })
        {
            area.Position = new(0, position);
            Loop.Step();
            Assert.Equal(position, area.Position.Y);
            // In the middle the first row is 2500 less half of the rows that fit into the
            // viewport. One row of tolerance allows for rounding.
            Assert.Equal(first, shown.Min(), 1f);
        }
    }

    [Fact]
    public void A_drop_down_opens_a_list_and_takes_the_clicked_text()
    {
        var gallery = Open();
        var menu = gallery.Root.Find("page/choices/language")!.Get<DropDown>()!;
        var heard = new List<int>();
        menu.Changed = heard.Add;
        Click(menu.Node);
        var rows = menu.Node.Find("Dropdown List/Viewport/Content")!;
        // This is the pattern for the rows and must stay hidden itself.
        Assert.False(rows.Find("Item")!.Active);
        Loop.Step();
        Click(rows.Find("Item 2: Français")!);
        Assert.Equal((2, "Français", false), (menu.Value, menu.Caption!.Text, menu.IsOpen));
        // Setting the value it already has must not be reported, so the list below still holds a
        // single 2.
        menu.Value = 2;
        Assert.Equal([2], heard);
        Assert.Null(menu.Node.Find("Dropdown List"));

        menu.Open();
        Loop.Step();
        Click(gallery.Root.Find("page/buttons/plain")!); // the blocker takes it
        Assert.False(menu.IsOpen);
        Assert.Empty(gallery.Clicks);
        Assert.Null(gallery.Root.Find("Blocker"));
    }

    [Fact]
    public void Sliders_and_toggles_report_only_what_differs()
    {
        var gallery = Open();
        var slider = gallery.Root.Find("page/buttons/amount")!.Get<Slider>()!;
        var toggle = gallery.Root.Find("page/buttons/check")!.Get<Toggle>()!;
        var heard = new List<object>();
        slider.Changed += v => heard.Add(v);
        toggle.Changed += on => heard.Add(on);
        slider.Value = 3.2f;
        toggle.IsOn = true;
        Click(slider.Node);
        Click(toggle.Node);
        slider.Max = 4;
        // The two assignments are missing here because they change nothing. The click in the
        // middle of the slider gives 5, the other turns the toggle off, and the new maximum pushes
        // the 5 down to 4.
        Assert.Equal([5f, false, 4f], heard);
        Assert.False(toggle.Mark!.Node.Active);
    }

    [Fact]
    public void A_follower_stands_on_its_source_after_scrolling()
    {
        var gallery = Open();
        Click(gallery.Root.Find("page/list/songs/Viewport/Content/Song 4")!);
        gallery.Root.Find("page/list/songs")!.Get<ScrollArea>()!.Position = new(0, .9f);
        // Scrolling and following must both be done within this one step; a follower that ran
        // first would lag behind by a frame.
        Loop.Step();
        var follow = gallery.Root.Find("page/list/songs/Viewport/cursor")!.Get<Follow>()!;
        Assert.Equal("Song 4", follow.Source!.Parent!.Name);
        Assert.True(Vector3.Distance(follow.Source.WorldPlace, follow.Node.WorldPlace) < .01f);
    }

    [Fact]
    public void A_steady_screen_keeps_its_quads_and_allocates_nothing()
    {
        var gallery = Open();
        var canvas = gallery.Root.Get<Canvas>()!;
        // Lets the layout settle first, so that the version and the corners taken below are those
        // of a screen at rest.
        for (int i = 0; i < 5; i++)
            Loop.Step();
        var (version, quads) = (canvas.Quads.Version, canvas.Quads.Corners.ToArray());
        Assert.Equal(
            0,
            Allocation.Of(() =>
            {
                for (int i = 0; i < 50; i++)
                    Loop.Step();
            })
        );
        Assert.Equal(version, canvas.Quads.Version);
        Assert.Equal(quads, canvas.Quads.Corners.ToArray());

        // The ground is drawn first, so its four corners lead the list. Once it is fully clear its
        // quad is dropped, and the remaining corners must be the old ones from the fifth on.
        gallery.Root.Find("ground")!.Get<Picture>()!.Fade(Color.Clear, 1 / 30f);
        Loop.Step();
        Assert.Equal(version + 1, canvas.Quads.Version);
        Loop.Step();
        Loop.Step();
        Assert.Equal(quads.Length - 4, canvas.Quads.Corners.Length);
        Assert.Equal(quads[4..], canvas.Quads.Corners.ToArray());
    }
}

/// <summary>Writes down what it hears.</summary>
public sealed partial class Ear : Component, IHoverListener, IPressListener, IClickListener, IDragListener, IWheelListener
{
    /// <summary>
    /// Grows until the test clears it, so each check must clear it to see only its own events.
    /// </summary>
    public readonly List<string> Heard = [];

    public void OnPointerEnter(Pointer pointer) => Heard.Add("enter");

    public void OnPointerExit(Pointer pointer) => Heard.Add("exit");

    public void OnPointerDown(Pointer pointer) => Heard.Add($"down:{pointer.Button}");

    public void OnPointerUp(Pointer pointer) => Heard.Add($"up:{pointer.Button}");

    public void OnPointerClick(Pointer pointer) => Heard.Add($"click:{pointer.Button}");

    public void OnDragBegin(Pointer pointer) => Heard.Add($"begin:{pointer.Button}");

    public void OnDrag(Pointer pointer) => Heard.Add($"drag:{pointer.Button}");

    public void OnDragEnd(Pointer pointer) => Heard.Add($"end:{pointer.Button}");

    public void OnWheel(Pointer pointer, float notches) => Heard.Add($"wheel:{notches}");
}
