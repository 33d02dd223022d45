/*
 * Checks the reading and writing of JSON, from single members to texts nested within texts.
 * Everything holds one member for each rule: which are written, under which key, and what stays
 * when the text does not fit. WriteList and WriteMap wrap their content in an object, under target
 * or under keys and values, and ReadList and ReadMap expect the same form. Within this class Loop
 * means the nested record and not the loop of the engine.
 */
using System.Globalization;
using System.Numerics;

namespace Engine.Tests;

public sealed partial class JsonTests
{
    enum Mood
    {
        Calm,
        Wild = 7,
    }

    sealed class Unmarked
    {
        public int X { get; set; }
    }

    [JsonRecord]
    partial class Place
    {
        public Vector3 position = new(1, 2, 3);
        public int Direction { get; set; } = 2;
    }

    [JsonRecord]
    sealed partial class Everything : Place, IJsonCallbacks
    {
        /// <summary>
        /// Starts as null but is written as an empty text, as is the null in texts.
        /// </summary>
        public string name = null!;
        public Mood mood = Mood.Wild;
        public float thin = 0.1f;
        public double wide = 1 / 3.0;
        public long ticks = long.MaxValue;
        public bool On { get; set; } = true;
        /// <summary>
        /// Neither this map nor the member of an unmarked class below is written, and nor is a
        /// record that is null, such as none.
        /// </summary>
        public Dictionary<int, int> map = new() { [1] = 1 };
        public Unmarked unmarked = new();
        public Place? none;
        public Place Inner { get; set; } = new();
        public List<Place> places = [new(), new()];
        public Mood[] moods = [Mood.Wild, Mood.Calm];
        public List<string> texts = ["a", null!];

        [JsonKey("odd_key")]
        int hidden = 5;

        [JsonSkip]
        public int skipped = 1;
        int wakes;

        /// <summary>
        /// Runs before the members are written, so the 5 of a new object appears as 6.
        /// </summary>
        public void OnBeforeSerialize() => hidden++;

        public void OnAfterDeserialize() => wakes++;

        public (int, int) Hidden => (hidden, wakes);
    }

    [Fact]
    public void Members_are_written_in_order_of_declaration_base_class_first()
    {
        // The keys of properties begin with a small letter: Direction is written as direction.
        const string place = """{"position":{"x":1,"y":2,"z":3},"direction":2}""";
        Assert.Equal(
            $$"""
            {"position":{"x":1,"y":2,"z":3},"direction":2,"name":"","mood":7,"thin":0.1,"wide":0.3333333333333333,"ticks":9223372036854775807,"on":true,"inner":{{place}},"places":[{{place}},{{place}}],"moods":[7,0],"texts":["a",""],"odd_key":6}
            """,
            Json.Write(new Everything())
        );
    }

    [Fact]
    public void What_is_absent_unknown_or_of_another_kind_changes_nothing()
    {
        // Reading starts from a new object, so its initial values show what was left alone. The
        // text x is no number and thin stays 0.1, 1.9 is cut to 1, and On is not the key on, so it
        // is ignored. An empty list does replace the old one, while an object in place of the
        // array moods does not.
        var read = Json.Read<Everything>(
            """
            { "unknown": [1, {"a": [null, -1.5e3, "}"]}], "thin": "x", "name": 12.5, "ticks": 1.9, "mood": true, "On": false, "inner": {"direction": 9},
              "places": [], "moods": {}, "position": {"y": -0.5}, "odd_key": 40, "skipped": 3, "none": null, "wide": 5e-324 }
            """
        )!;
        Assert.Equal(
            (0.1f, "12.5", 1L, Mood.Wild, true, 9, 0, 2, 1),
            (read.thin, read.name, read.ticks, read.mood, read.On, read.Inner.Direction, read.places.Count, read.moods.Length, read.skipped)
        );
        // Only y was given, so x and z keep their 1 and 3. The callback after reading ran once,
        // and the one before writing did not, or 40 would be 41.
        Assert.Equal((new Vector3(1, -0.5f, 3), (40, 1), double.Epsilon), (read.position, read.Hidden, read.wide));
        // An empty text and the word null are no errors but give null, unlike the malformed texts
        // below.
        Assert.Null(Json.Read<Everything>(""));
        Assert.Null(Json.Read<Everything>("null"));
    }

    /// <summary>
    /// Unknown members are skipped but still checked, so a broken value under an unknown key fails,
    /// too. The root must be an object, and nothing may follow it.
    /// </summary>
    [Theory]
    [InlineData("{")]
    [InlineData("{}}")]
    [InlineData("""{"name":"a""")]
    [InlineData("""{"name":"\q"}""")]
    [InlineData("""{"name":"\u12"}""")]
    [InlineData("""{"ticks":1-2}""")]
    [InlineData("""{"ticks":}""")]
    [InlineData("""{"ticks":1 "name":""}""")]
    [InlineData("""{"unknown":[1,}""")]
    [InlineData("""{"unknown":nonsense}""")]
    [InlineData("[]")]
    public void A_malformed_text_is_an_error(string text) => Assert.Throws<FormatException>(() => Json.Read<Everything>(text));

    [Fact]
    public void Endless_nesting_is_refused()
    {
        // A depth limit has to stop this, since .NET cannot catch a stack overflow and the whole
        // test run would end.
        Assert.Throws<FormatException>(() => Json.Read<Everything>("""{"unknown":""" + new string('[', 100_000)));
        var snake = new Loop();
        snake.next = snake;
        Assert.Throws<InvalidOperationException>(() => Json.Write(snake));
        Assert.Equal("{}", Json.Write(new Loop()));
    }

    [JsonRecord]
    sealed partial class Loop
    {
        public Loop? next;
    }

    [Fact]
    public void Texts_survive_five_levels_of_texts_in_any_culture()
    {
        const string text = "\"\\ \n\t\u0001 ünï 漢字 \U0001F600 /";
        string nested = text;
        // Each round escapes the quotes and backslashes of the one before, so a single slip on any
        // level changes the final text.
        for (int i = 0; i < 5; i++)
            nested = Json.WriteList([nested, ""]);
        for (int i = 0; i < 5; i++)
            nested = Json.ReadList<string>(nested)![0];
        Assert.Equal(text, nested);

        var before = CultureInfo.CurrentCulture;
        // The clone can be changed, which a culture of the system may not be. If the culture
        // leaked into the text, -0.5 would be written as ~0,5.
        var other = (CultureInfo)before.Clone();
        (other.NumberFormat.NumberDecimalSeparator, other.NumberFormat.NegativeSign) = (",", "~");
        CultureInfo.CurrentCulture = other;
        try
        {
            Assert.Equal("""{"target":[-0.5]}""", Json.WriteList([-0.5f]));
            Assert.Equal([-0.5], Json.ReadList<double>("""{"target":[-0.5]}"""));
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }

    [Fact]
    public void Numbers_read_back_exactly()
    {
        var chance = new Chance(3);
        // Random bits reach very small and very large values as well as common ones, and the fixed
        // seed gives the same values in every run.
        var floats = Enumerable.Range(0, 2000).Select(_ => BitConverter.Int32BitsToSingle(chance.Int(int.MinValue, int.MaxValue))).ToList();
        Assert.Equal(floats, Json.ReadList<float>(Json.WriteList(floats)));
        // A double holds whole numbers exactly only up to 2^53, so long.MaxValue and the last
        // number would change if they were read by way of one.
        long[] whole = [long.MinValue, -1, 0, long.MaxValue, 123456789012345678];
        Assert.Equal(whole, Json.ReadList<long>(Json.WriteList(whole)));
    }

    [Fact]
    public void Maps_stand_as_two_lists()
    {
        var map = new OrderedMap<Mood, bool> { [Mood.Wild] = true, [Mood.Calm] = false };
        // The order of insertion is kept, so Wild with its 7 comes before Calm with its 0.
        Assert.Equal("""{"keys":[7,0],"values":[true,false]}""", Json.WriteMap(map));
        Assert.Equal(map, Json.ReadMap<Mood, bool>(Json.WriteMap(map)));
        // Key 3 has no value and is dropped, whereas a key that occurs twice is an error.
        Assert.Equal([1, 2], Json.ReadMap<int, int>("""{"keys":[1,2,3],"values":[4,5]}""")!.Keys);
        Assert.Throws<FormatException>(() => Json.ReadMap<int, int>("""{"keys":[1,1],"values":[4,5]}"""));
        // Without the key target there is no list to read, and the result is null instead of an
        // empty list.
        Assert.Null(Json.ReadList<int>("{}"));
    }

    [JsonRecord]
    public sealed partial class Envelope
    {
        public int Id { get; set; }
        public JsonText Content { get; set; }
    }

    [Fact]
    public void Texts_in_texts_are_written_in_one_go()
    {
        string word = "a \"b\" \\c\\\\\n\u0001é";
        // Two ways to the same text: direct nests JsonText values, while stepwise writes every
        // level out as a string before it goes into the next.
        var (direct, stepwise) = (JsonText.List([word]), Json.WriteList([word]));
        for (int depth = 0; depth < 6; depth++)
        {
            var inner = direct;
            // Each round puts the text two objects deeper, into an envelope and then a map. A
            // quote gains backslashes with each level of text: one, then three, then seven.
            direct = JsonText.Map([KeyValuePair.Create(depth, JsonText.Of(new Envelope { Id = depth, Content = inner }))]);
            stepwise = Json.WriteMap([KeyValuePair.Create(depth, Json.Write(new Envelope { Id = depth, Content = stepwise }))]);
        }
        Assert.Equal(stepwise, direct);
        // The envelope of depth 5 was wrapped last and lies outermost, so the levels are opened in
        // reverse; each map has its depth as its only key.
        for (int depth = 5; depth >= 0; depth--)
            stepwise = Json.Read<Envelope>(Json.ReadMap<int, string>(stepwise)![depth])!.Content;
        Assert.Equal([word], Json.ReadList<string>(stepwise));
    }
}
