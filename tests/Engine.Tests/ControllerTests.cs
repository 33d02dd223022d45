/*
 * Tests of controllers, the text files that give an Animator its states, parameters and clips.
 * Play reads such a text, insists that it has no problems and puts it on a node; a test then fires
 * triggers or sets bools, lets Steps run frames of a sixtieth of a second and compares state, node
 * or calls. Hearer has the methods that clips call and notes them down.
 */
namespace Engine.Tests;

/// Hears the calls of clips.
public sealed partial class Hearer : Component
{
    public readonly List<string> Heard = [];

    public void PlaySe(int id) => Heard.Add($"se {id}");

    public void PlayDamageColor(string colors) => Heard.Add(colors);

    public void Shaker(int type, float seconds) => Heard.Add($"shake {type} for {seconds}");
}

/// <summary>
/// A state entered by a trigger needs one step to begin, while the first state of a file runs from
/// the first step. That is why some tests count 31 steps to the middle of a second and others 30.
/// </summary>
public sealed class ControllerTests
{
    const float Frame = 1 / 60f;

    /// <summary>
    /// Without a node the animator gets a fresh one of its own.
    /// </summary>
    static Animator Play(string text, Node? node = null)
    {
        var controller = new Controller("test", text);
        Assert.Empty(controller.Problems);
        var animator = (node ?? new Node("figure")).Add<Animator>();
        animator.Controller = controller;
        return animator;
    }

    static void Steps(int n)
    {
        for (int i = 0; i < n; i++)
            Loop.Step(Frame);
    }

    /// <summary>
    /// Only the names given are tried, in their order; a state that is not among them comes out as
    /// none.
    /// </summary>
    static string StateOf(Animator a, params string[] names) => names.FirstOrDefault(a.Now.Is) ?? "none";

    /// <summary>
    /// A line names a state, its length in seconds and what leads to it. Order matters: open_left
    /// has to stand above open, which would hold for Open as well, and off stands above both.
    /// Moving a line changes the tests.
    /// </summary>
    const string Door = """
        triggers Open Close
        bools IsLeft IsDisable
        idle       1   loop
        off        1   on IsDisable
        open_left  .5  on Open IsLeft
        open       .5  on Open
        close      .5  from open open_left on Close then idle
        """;

    /// A word is a command before a frame: a trigger, +bool, -bool, or nothing.
    [Theory]
    [InlineData("Open", "open")]
    [InlineData("+IsLeft Open", "open_left")]
    [InlineData("Close", "idle")] // not from here
    [InlineData("Open Close", "close")]
    [InlineData("+IsDisable", "off")]
    [InlineData("+IsDisable -IsDisable Open", "open")]
    [InlineData("+IsDisable Open", "off")] // the first state that holds wins
    public void Parameters_lead_to_states_by_the_next_frame(string commands, string expected)
    {
        // A step follows each command, so Open Close passes through open first, which close
        // requires.
        var a = Play(Door);
        foreach (string c in commands.Split(' '))
        {
            if (c[0] is '+' or '-')
                a.Set(c[1..], c[0] == '+');
            else
                a.Fire(c);
            Steps(1);
        }
        Assert.Equal(expected, StateOf(a, "idle", "off", "open", "open_left", "close"));
    }

    [Fact]
    public void A_running_state_is_not_begun_again_but_can_be_replayed()
    {
        var a = Play(Door);
        // Fire takes a number as well as a name: here 0, below a hash.
        a.Fire(0);
        Steps(10);
        float before = a.Now.Time;
        a.Fire(Animator.Hash("Open"));
        Steps(1);
        Assert.True(a.Now.Time > before);
        // The time is a share of the length. From .5 of half a second 15 frames remain, so 16
        // steps pass the end.
        a.Play(Animator.Hash("Base.open"), .5f);
        Assert.Equal(.5f, a.Now.Time, 3);
        Assert.False(a.Now.HasEnded);
        Steps(16);
        Assert.True(a.Now.HasEnded);
    }

    [Fact]
    public void A_hidden_controller_is_silent_and_forgets_unless_told_to_keep()
    {
        foreach (bool keeps in (bool[])[false, true])
        {
            var a = Play(Door);
            a.KeepsState = keeps;
            // Both are set before the first step and so lead to open_left together.
            a.Fire("Open");
            a.Set("IsLeft", true);
            Steps(5);
            a.Node.Active = false;
            // While hidden there is no current state at all, even for the one that keeps its own.
            Assert.Equal(default, a.Now);
            Assert.False(a.Now.HasEnded);
            // This trigger is lost: the animator that keeps its state comes back in open_left, not
            // in close.
            a.Fire("Close");
            a.Node.Active = true;
            Steps(1);
            Assert.Equal(keeps ? "open_left" : "idle", StateOf(a, "idle", "open_left", "close"));
            Assert.Equal(keeps ? 1 : 0, a.Get("IsLeft"));
        }
    }

    [Fact]
    public void Clips_move_their_nodes_from_where_they_stand()
    {
        var node = new Node("plate") { Place = new(100, 0, 0), Scale = new(-1, 1, 1) };
        var icon = new Node("icon", node).Add<SpriteView>();
        var a = Play(
            """
            triggers In Out
            wait  1
            in    1  on In   x=0:-80,1:0  scale=0:2,1:1  icon.alpha=0:0,1:1
            out   1  on Out  x=0:0,1:80   icon.color=#f00  icon.active=0:on,.9:off
            """,
            node
        );
        a.Fire("In");
        Steps(31);
        // Halfway, x adds -40 to the place of 100, and scale multiplies: 1.5 times -1 keeps the
        // node mirrored.
        Assert.Equal((60f, -1.5f, .5f), (MathF.Round(node.Place.X), MathF.Round(node.Scale.X, 2), MathF.Round(icon.Color.A, 2)));
        node.Place = new(300, 0, 0); // somebody moves it: this is its place now
        Steps(60);
        // The new place is taken as the base without the offset of that moment, so the clip,
        // ending at 0, ends on 300.
        Assert.Equal((300f, -1f, 1f), (node.Place.X, node.Scale.X, icon.Color.A));
        a.Fire("Out");
        Steps(62);
        Assert.Equal((380f, new Color(1, 0, 0), false), (node.Place.X, icon.Color, icon.Node.Active));
    }

    [Fact]
    public void Elements_of_a_screen_keep_their_distance_while_they_move()
    {
        var frame = Box.Of(new Node("frame"));
        frame.Tie(Anchor.Center);
        frame.Size = new(400, 200);
        var row = new Node("row", frame.Node).Add<Box>();
        row.Tie(Anchor.Left);
        row.Offset = new(40, 0);
        var text = new Node("text", row.Node).Add<Label>();
        Play("in 1 x=0:-80,1:0 alpha=0:0,1:1", row.Node);
        Steps(30);
        // The clip works on the offset: 40 - 40 is 0. Alpha lands in a Group on the row, which the
        // test itself never added.
        Assert.Equal((0f, .5f), (MathF.Round(row.Offset.X), MathF.Round(row.Node.Get<Group>()!.Alpha, 2))); // the whole branch fades
        frame.Size = new(800, 200);
        Steps(31);
        // The left edge is now at -400 and the offset again 40, so the place follows the resized
        // frame.
        Assert.Equal((40f, -360f), (row.Offset.X, row.Node.Place.X));
        frame.Node.DestroyNow();
    }

    [Fact]
    public void Clips_call_operations_once_a_pass()
    {
        // The animator sits on the child, and the methods it calls on the parent.
        var hearer = new Node("unit").Add<Hearer>();
        var a = Play(
            """
            triggers Hit
            idle  .5  loop  0>PlaySe(7)
            hit   .5  on Hit  .2>PlayDamageColor("1 0 0 1 1 1")  .5>Shaker(3,.25)
            """,
            new Node("body", hearer.Node)
        );
        // Passes begin at 0 and at half a second; a third would begin with the 60th step.
        Steps(59);
        Assert.Equal(["se 7", "se 7"], hearer.Heard);
        hearer.Heard.Clear();
        a.Fire("Hit");
        Steps(60);
        Assert.Equal(["1 0 0 1 1 1", "shake 3 for 0.25"], hearer.Heard);
    }

    [Fact]
    public void Controllers_follow_their_clock()
    {
        Animator scaled = Play(Door),
            real = Play(Door),
            phased = Play("idle 1 sync loop");
        real.Follows = Clock.Real;
        Clock.Scale = 0;
        Steps(30);
        // Set back before the comparisons, so that a failure does not leave the shared clock
        // standing.
        Clock.Scale = 1;
        Assert.Equal((0f, .5f), (scaled.Now.Time, MathF.Round(real.Now.Time, 3)));
        // With sync the state follows the time of the clock, not the moment it was entered.
        Assert.Equal(Clock.Time % 1, phased.Now.Time, 3);
    }

    [Fact]
    public void A_broken_file_is_told_line_by_line()
    {
        var c = new Controller("door", "triggers Open\nidle 1\nopen .5 on Opne\nshut .5 then idel\nbad\nwide 1 hight=0:1");
        Assert.Equal(
            [
                "door:3: there is no parameter 'Opne'; did you mean 'Open'?",
                "door:5: the state 'bad' has no length",
                "door:6: 'hight' cannot be animated",
                "door:4: there is no state 'idel'; did you mean 'idle'?",
            ],
            c.Problems
        );
    }
}
