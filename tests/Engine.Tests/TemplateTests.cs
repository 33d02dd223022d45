/*
 * Checks how text templates become trees of nodes with their components filled in. Read feeds a
 * template, a nested one and two styles to a TemplateLibrary; a test then looks either at the
 * template's Problems or at what Copy builds. Chest and the small classes above it are the
 * components that the texts name, and two namespaces hold equal class names so that a bare name
 * can be ambiguous.
 */
using System.Numerics;

namespace Engine.Tests.Keys
{
    public sealed partial class Window : Component;

    public sealed partial class Row : Component;
}

namespace Engine.Tests.Fingers
{
    public sealed partial class Window : Component;

    public sealed partial class Row : Component;
}

namespace Engine.Tests
{
    public enum Mood
    {
        Calm,
        Angry,
    }

    public abstract partial class ChestBase : Component
    {
        public partial Animator? lid { get; set; }
        /// <summary>
        /// Private and declared in the base class, yet a template has to fill it; Keyhole lets the
        /// test read it.
        /// </summary>
        partial Node? keyhole { get; set; }
        public Node? Keyhole => keyhole;
    }

    /// Has a member of every kind that a template can fill.
    public sealed partial class Chest : ChestBase, IMain
    {
        /// <summary>
        /// Names the member that takes a value written behind a colon: Chest:12 sets weight to 12.
        /// </summary>
        public string Main => nameof(weight);
        public int weight;
        public double worth;
        public float? bonus;
        public string title = "";
        public bool isOpen;
        public Mood mood;
        public Color color;
        public Vector2 size;
        public Vector3 at;
        public Area area;
        public Curve fade = new();
        public Gradient glow = new();
        public List<int> counts = [];
        public Mood[] moods = [];
        public partial Node? target { get; set; }
        /// <summary>
        /// Not nullable, and reported as required if no SpriteView is found for it.
        /// </summary>
        public partial SpriteView figure { get; set; }
        public partial Sprite? icon { get; set; }
        public readonly LiveList<Label> rows = new();

        /// <summary>
        /// Full has no node for notes and must still be free of problems, whereas missing rows are
        /// reported.
        /// </summary>
        [MayBeEmpty]
        public readonly LiveList<Label> notes = new();
        public Lock mainLock = new();
        public List<Lock> locks = [];
        public Action? Opened { get; set; }
        /// <summary>
        /// Nothing in a template writes this, so a copy starts with an empty one even if the copied
        /// Chest has entries.
        /// </summary>
        public readonly Dictionary<int, int> Memory = [];

        public void Open()
        {
            Raise(nameof(Opened));
            isOpen = true;
        }

        /// <summary>
        /// Full binds Opened to this with SetMood(0), so the text's number is cast to Mood, 0 being
        /// Calm.
        /// </summary>
        public void SetMood(int number) => mood = (Mood)number;

        public sealed partial class Lock : Record
        {
            public int strength;
            public Curve wear = new();
            /// <summary>
            /// A reference to a node from within a record; copying has to point it into the new
            /// tree like those of the component itself.
            /// </summary>
            public partial Node? keeper { get; set; }
            public List<Lock> inner = [];
        }
    }

    public sealed class TemplateTests
    {
        /// <summary>
        /// Puts the sprite in place before the first test, so that pictures/icon is found without a
        /// file.
        /// </summary>
        static TemplateTests() => Assets.Put("pictures/icon", new Sprite(new Texture("icon", 4, 4), new(0, 0, 4, 4), default, "icon"));

        static Template Read(string text, string part = "rows\n  handle Label")
        {
            // Names other than chest and part give null, which is how a missing template comes to
            // be reported. The problems are left for the tests to judge.
            var library = new TemplateLibrary(name =>
                name switch
                {
                    "chest" => text,
                    "part" => part,
                    _ => null,
                }
            );
            // The styles go in before Find, so that they are known when chest is read. Both bring
            // their component along: .thick alone makes a Label and .strong a Chest.
            library.AddStyles(".thick  Label Size=50\n.strong Chest\n  mainLock: strength=9\n    inner: strength=8");
            return library.Find("chest")!;
        }

        /// <summary>
        /// Some cases to know: counts given twice gathers 1, 2, 3; the # in quotes or in a colour
        /// starts no remark; also=keyhole gives hinge a second name, by which the member of that
        /// name finds it; at and layer are set on the node.
        /// </summary>
        const string Full = """
            + Tests.Chest:12 SpriteView worth=1.5 bonus=.25 title="Old # chest" isOpen=on mood=Angry color=#ff8000 size=3,4 at=1,2,3 layer=Effect
              fade=0:0,1:2 glow=0:#000,1:#fff counts=1,2 counts=3 moods=Calm,Angry target=hinge icon=pictures/icon Opened>SetMood(0)
              mainLock: strength=3 wear=0:1
                keeper=hinge
                inner: strength=4
                inner: strength=5
              locks: strength=6
              locks: strength=7
            lid at=0,10 turn=15 scale=2 Animator      # a remark
              hinge also=keyhole off
            rows*3 .thick Color=#f00 "Row"
            other <part>
              handle "Changed"
            """;

        [Fact]
        public void Every_kind_of_value_is_read_bound_and_copied()
        {
            var template = Read(Full);
            Assert.Empty(template.Problems);
            var first = template.Copy();
            // The live copy is changed before it is copied again: 40 must arrive in place of the
            // text's 4, while the entry in Memory must not.
            first.Get<Chest>()!.mainLock.inner[0].strength = 40;
            first.Get<Chest>()!.Memory[1] = 1;
            var root = first.Copy(); // a copy of a live copy
            var c = root.Get<Chest>()!;

            Assert.Equal((12, 1.5, .25f, "Old # chest", true, Mood.Angry), (c.weight, c.worth, c.bonus, c.title, c.isOpen, c.mood));
            Assert.Equal(
                (new Color(1, 128 / 255f, 0), new Vector2(3, 4), Layer.Effect, new Vector3(1, 2, 3)),
                (c.color, c.size, root.Layer, root.Place)
            );
            Assert.Equal((1f, .5f), (c.fade.At(.5f), c.glow.At(.5f).R));
            Assert.Equal([1, 2, 3], c.counts);
            Assert.Equal([Mood.Calm, Mood.Angry], c.moods);
            Assert.Equal("icon", c.icon?.Name);
            Assert.Equal(
                [3, 40, 5, 6, 7],
                [c.mainLock.strength, .. c.mainLock.inner.Select(l => l.strength), .. c.locks.Select(l => l.strength)]
            );

            var hinge = root.Find("lid/hinge")!; // references point into the copy
            Assert.Equal([hinge, hinge, hinge], [c.target, c.Keyhole, c.mainLock.keeper]);
            Assert.Same(root.Get<SpriteView>(), c.figure);
            Assert.Same(root.Find("lid")!.Get<Animator>(), c.lid);
            Assert.Equal(
                (new Vector3(0, 0, 15), new Vector3(2), new Vector3(0, 10, 0)),
                (hinge.Parent!.Turn, hinge.Parent.Scale, hinge.Parent.Place)
            );
            Assert.Equal(["Row", "Row", "Row"], c.rows.Living().Select(r => r.Text));
            Assert.Equal((50f, new Color(1, 0, 0)), (c.rows[2]!.Size, c.rows[2]!.Color));
            Assert.Equal("Changed", root.Find("other/handle")!.Get<Label>()!.Text);

            c.fade.Keys.Clear(); // lists, curves and records are its own, and so is what no template writes
            c.locks[0].strength = 0;
            c.counts.Add(4);
            var original = first.Get<Chest>()!;
            Assert.Equal((2, 6, 3, 0), (original.fade.Keys.Count, original.locks[0].strength, original.counts.Count, c.Memory.Count));

            // The event reaches the copy's own SetMood, so only its mood turns to Calm.
            c.Open();
            Assert.Equal((Mood.Calm, Mood.Angry), (c.mood, original.mood));
        }

        /// <summary>
        /// A text may have further problems, so only the expected one is looked for. The number is
        /// the line where the mistake stands, as 2 for weight=heavy below + Chest.
        /// </summary>
        [Theory]
        [InlineData("+ Chset", "chest:1: there is no component Chset; did you mean 'Chest'?")]
        [InlineData("+ Chest wieght=3", "chest:1: Chest has no 'wieght'; did you mean 'weight'?")]
        [InlineData("+ Chest\n  weight=heavy", "chest:2: Chest.weight: 'heavy' does not fit")]
        [InlineData("+ Chest mood=Angri", "chest:1: Chest.mood: 'Angri' is no Mood; did you mean 'Angry'?")]
        [InlineData("+ Chest icon=pictures/icno", "chest:1: Chest.icon: there is no Sprite 'pictures/icno'")]
        [InlineData("+ Chest\n  mainLock: strenght=3", "chest:2: Lock has no 'strenght'; did you mean 'strength'?")]
        [InlineData("+ Chest Opened>Shut", "chest:1: nothing from here upwards has an operation 'Shut' for ()")]
        [InlineData("+ Chest Openned>Open", "chest:1: Chest has no event 'Openned'; did you mean 'Opened'?")]
        [InlineData("+ Chest\nkeyhloe", "chest:2: no member takes 'keyhloe'; did you mean Chest.keyhole?")]
        [InlineData("+ Chest", "chest:1: Chest.figure is required, but no node of that name and kind is below chest")]
        [InlineData("+ Chest\nall <part>", "chest:1: Chest.rows is required, but no node of that name and kind is below chest")]
        [InlineData(
            "+ Chest\nrows \"one\"\nrows \"two\"",
            "chest:3: 'rows' stands in line 2 already and is one node: give this one a name of its own and also=rows"
        )]
        [InlineData("a .thikc", "chest:1: there is no style .thikc; did you mean 'thick'?")]
        [InlineData("a <prat>", "chest:1: there is no template <prat>")]
        [InlineData("a 10q20", "chest:1: '10q20' is no size, place or anchor")]
        [InlineData("a Label HitArea", "chest:1: HitArea hides the Label: a node draws one of them")]
        [InlineData("a layer=Efect", "chest:1: 'layer' cannot be 'Efect'")]
        public void Mistakes_are_told_with_their_line_and_the_nearest_name(string text, string problem) =>
            Assert.Contains(problem, Read(text).Problems);

        /// <summary>
        /// Row alone means the one in the namespace of the Window above it. Window alone has no
        /// such hint, so the template reports both candidates.
        /// </summary>
        [Fact]
        public void Of_classes_with_one_name_the_one_beside_the_first_is_meant()
        {
            Assert.NotNull(Read("+ Keys.Window\nrow Row").Copy().Find("row")!.Get<Keys.Row>());
            Assert.NotNull(Read("+ Fingers.Window\nrow Row").Copy().Find("row")!.Get<Fingers.Row>());
            Assert.Equal(
                ["chest:1: Window may be Engine.Tests.Fingers.Window or Engine.Tests.Keys.Window: write more of its name"],
                Read("+ Window").Problems
            );
        }

        /// <summary>
        /// Chest comes from the style alone, and the record nested in its mainLock must arrive with
        /// strength 8.
        /// </summary>
        [Fact]
        public void Styles_may_hold_records() =>
            Assert.Equal(8, Read("box .strong SpriteView").Copy().Find("box")!.Get<Chest>()!.mainLock.inner[0].strength);
    }
}
