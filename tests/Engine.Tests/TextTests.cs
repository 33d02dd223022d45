/*
 * Lays out and draws text and compares it with measured sizes, expected line breaks and stored
 * pictures. Tests of whole pictures step a hidden Host and hand its snapshot to Reference.Check;
 * the others ask Label or TextLayout for a layout, or Label for its corners, and look at the
 * numbers. Lay measures with Font.Default, which TestFonts sets, so the expected breaks hold for
 * that font.
 */
using System.Numerics;

namespace Engine.Tests;

[Trait("Speed", "Slow")]
public sealed class TextTests
{
    /// <summary>One line says in every language where the lighthouse is; the price is coloured.</summary>
    static readonly (string Language, string Text)[] sheet =
    [
        ("en", "The sea kept what we wrote. “Will you carry the lamp — or shall I…?” <color=#f8d878>80 marks</color>"),
        ("fr", "«Très bien», dit-elle: l’œuvre est à l’abri. Où êtes-vous né? <color=#f8d878>80 pièces</color>"),
        ("it", "Perché no? È già l’alba, e la città non c’è più. <color=#f8d878>80 monete</color>"),
        ("de", "Große Übung: Der Leuchtturmwärter schläft über dem Kartentisch. <color=#f8d878>80 Münzen</color>"),
        ("es", "¿Mañana? ¡Sí! El señor pingüino olvidó su brújula. <color=#f8d878>80 monedas</color>"),
        ("pt", "Não há ação sem coração; a maré sobe às três. <color=#f8d878>80 moedas</color>"),
        ("ru", "Записки о неписаном береге: «Ты помнишь, где маяк?» <color=#f8d878>80 монет</color>"),
        ("ja", "海図に名前のない岸辺がある。「灯台まで、あと二日だ……」<color=#f8d878>銀貨八十枚</color>を払いますか？"),
        ("zht", "海圖上有一處沒有名字的海岸。「離燈塔還有兩天……」<color=#f8d878>八十枚銀幣</color>，要付嗎？"),
        ("zhc", "海图上有一处没有名字的海岸。“离灯塔还有两天……”<color=#f8d878>八十枚银币</color>，要付吗？"),
        ("ko", "지도에 이름이 없는 해안이 있다. “등대까지 이틀 남았어.” <color=#f8d878>은화 80닢</color>"),
        ("th", "มีชายฝั่งที่ไม่มีชื่อบนแผนที่ “อีกสองวันจะถึงประภาคาร” <color=#f8d878>เหรียญเงิน ๘๐ เหรียญ</color>"),
    ];

    [Fact]
    public void Twelve_languages_are_sharp_and_as_large_as_measured()
    {
        using var host = new Host(new() { Hidden = true, Size = (1280, 720) }); // here a dot is no whole number of pixels
        new Node("camera").Add<Camera>();
        var canvas = new Node("canvas").Add<Canvas>();
        List<Label> labels = [];
        foreach (var (i, (language, text)) in sheet.Index())
        {
            var ground = new Node(language, canvas.Node).Add<Picture>();
            ground.Color = new(.1f, .12f, .25f);
            ground.Box.Tie(Anchor.Center);
            ground.Box.Size = new(600, 140);
            // Three columns and four rows around the centre: number 0 lies at (-620, 240), number
            // 4 at (0, 80), number 11 at (620, -240).
            ground.Box.Offset = new(i % 3 * 620 - 620, 240 - i / 3 * 160);
            var label = new Node("text", ground.Node).Add<Label>();
            label.Box.Tie(Anchor.Fill, new(16, 12, 16, 12));
            (label.Text, label.Align, label.LineSpacing) = (text, (Align)(i % 9), language is "zht" or "zhc" ? 1.3f : .9f);
            if (language is "zht" or "zhc")
                label.Font = TestFonts.Unifont;
            if (i % 4 == 1)
                label.Node.Add<Shadow>();
            labels.Add(label);
        }
        host.Step();
        foreach (var label in labels)
        {
            var quads = new Quads();
            // Draw gives the corners of what is seen, Lay the places reserved; both must agree to
            // within half a letter, or whatever goes by the measured size would be misplaced.
            label.Draw(quads, label.Box.Area);
            var corners = quads.Corners.ToArray();
            var (size, air) = (label.Lay(label.Text).Size, label.Size / 2); // signs do not fill their places
            Assert.Equal(size.X, corners.Max(c => c.Place.X) - corners.Min(c => c.Place.X), air);
            Assert.Equal(size.Y, corners.Max(c => c.Place.Y) - corners.Min(c => c.Place.Y), air);
        }
        byte[] picture = host.Snapshot();
        Reference.Check(picture, "languages");
        // The letters are made anew after this, and the picture must be the same byte for byte.
        GlyphAtlas.Clear(); // as it does when there are too many letters
        host.Step();
        Assert.Equal(picture, host.Snapshot());
    }

    [Fact]
    public void Letters_stand_apart_where_a_dot_is_one_and_a_half_pixels()
    {
        using var host = new Host(new() { Hidden = true, Size = (1280, 720) });
        var label = new Node("text", new Node("canvas").Add<Canvas>().Node).Add<Label>();
        (label.Text, label.Font, label.Size, label.Wraps) = ("Until it fills, I will sit still.", TestFonts.Unifont, 36, false);
        var quads = new Quads();
        label.Draw(quads, default);
        // Each sign is drawn with four corners, so a chunk holds the left and right edges of one
        // letter; spaces draw nothing and are left out of the count.
        var letters = quads.Corners.ToArray().Select(static c => c.Place.X).Chunk(4).ToArray();
        Assert.Equal(label.Text.Count(static c => c != ' '), letters.Length);
        // At least one unit of air keeps neighbours from touching; the upper bound of one letter's
        // size leaves room for the space between words.
        foreach (var (letter, next) in letters.Zip(letters.Skip(1)))
            Assert.InRange(next.Min() - letter.Max(), 1, label.Size);
    }

    /// <summary>
    /// Latin letters are 8 wide here: one two takes 56 of 60, and the space behind it stays on the
    /// line without counting. Colour tags take no width, a carriage return with its newline is one
    /// break, and a last break opens an empty line. 。 may not begin a line nor 「 end one, so 図
    /// moves down with 。 and 「 with what it opens.
    /// </summary>
    [Theory] // sixteen units are a letter's height and the width of an ideograph
    [InlineData(60, "one two three", "one two |three")]
    [InlineData(56, "extraordinary", "extraor|dinary")]
    [InlineData(60, "a <color=red>bcd</color> efghij", "a <color=red>bcd</color> |efghij")]
    [InlineData(200, "one\n\ntwo\r\n", "one||two|")]
    [InlineData(64, "海図海図海図", "海図海図|海図")]
    [InlineData(64, "海図海図。海", "海図海|図。海")]
    [InlineData(64, "海図海「図」", "海図海|「図」")]
    [InlineData(64, "きょうもいっしょ", "きょうも|いっしょ")]
    [InlineData(70, "지도에 이름이 없는", "지도에 |이름이 |없는")]
    [InlineData(50, "HPが海図HP", "HPが海|図HP")]
    [InlineData(70, "มีชายฝั่งที่ไม่มีชื่อ", "มีชายฝั่งที่|ไม่มีชื่อ")]
    [InlineData(50, "แผนที่\u200Bเรือ\u200Bใหม่", "แผนที่\u200B|เรือ\u200Bใหม่")]
    public void Lines_break_where_readers_expect_it(float width, string text, string expected)
    {
        var layout = Lay(text, width);
        // First and End are places in the source text, so tags show up in the expected lines and
        // line breaks don't.
        Assert.Equal(expected, string.Join('|', layout.Lines.Select(line => text[line.First..line.End])));
    }

    /// <summary>
    /// A limit above 0 is the exact size expected: 40 for short is a ceiling, as a larger one would
    /// fit too. With 0 the size must fit while one more does not.
    /// </summary>
    [Theory]
    [InlineData(200, 100, "short", 40)]
    [InlineData(60, 100, "two words", 0)]
    [InlineData(60, 16, "two words", 0)]
    [InlineData(70, 100, "extraordinary", 0)]
    [InlineData(40, 100, "extraordinary", 18)]
    [InlineData(8, 8, "much too long for this", 10)]
    public void A_fitting_text_is_as_large_as_its_box_allows_without_broken_words(float width, float height, string text, float limit)
    {
        var label = new Node("label").Add<Label>();
        var room = new Vector2(width, height);
        label.Fits = true;
        float size = label.Lay(text, room).LetterHeight;
        // Fitting is switched off so that HasRoom measures at just the size it sets.
        label.Fits = false;
        bool HasRoom(float size)
        {
            label.Size = size;
            var laid = label.Lay(text, room);
            return laid.Size.X <= width && laid.Size.Y <= height && !laid.BreaksWords;
        }
        if (limit > 0)
            Assert.Equal(limit, size);
        else
            Assert.True(HasRoom(size) && !HasRoom(size + 1));
        label.Node.DestroyNow();
    }

    [Fact]
    public void Texts_stand_in_the_world()
    {
        using var host = new Host(new() { Hidden = true, Size = (192, 108) });
        // 108 pixels show 2 * 54 units, so a unit is a pixel and the view reaches from -96 to 96
        // and -54 to 54; two of the texts stand right in its corners.
        new Node("camera").Add<Camera>().HalfHeight = 54;
        foreach (
            var (x, y, align, text) in new[]
            {
                (0f, 0f, Align.Center, "128"),
                (-96f, 54f, Align.TopLeft, "MISS"),
                (96f, -54f, Align.BottomRight, "眠り\nZzz"),
            }
        )
        {
            var view = new Node("text").Add<TextView>();
            view.Node.Place = new(x, y, 0);
            (view.Text, view.Align) = (text, align);
        }
        host.Step();
        Reference.Check(host.Snapshot(), "world-texts");
    }

    static TextLayout Lay(string text, float width)
    {
        var layout = new TextLayout();
        // A height of 1000 is far more than these texts need, so only the width forces breaks.
        layout.Set(text, new(Font.Default, 16), new(width, 1000));
        return layout;
    }
}
