/*
 * Breaks marked-up messages into lines and pages for a label of known width, and checks the fonts
 * and signs that they are shown with. Pages sizes the label's box, parses the text and hands both
 * to MessagePage.Make; the theories then turn the pages into short strings to compare. The label
 * hangs under a canvas that the constructor builds, and its box keeps the width of the last call
 * of Pages. One test also changes SystemConfig.Instance, which is shared.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Parameters;
using Vorn.Management;
using Vorn.Message;
using Vorn.Systems.Message;

namespace Vorn.Tests;

/// <summary>Lines are parted by "/", pages by "|".</summary>
[Trait("Speed", "Slow")]
public sealed partial class PageTests : IDisposable
{
    readonly Host host = new(UnwrittenShore.Options with { Hidden = true, StartScene = null });
    partial Label label { get; set; }

    public PageTests()
    {
        var canvas = new Node("canvas");
        canvas.Add<Canvas>();
        var node = new Node("text") { Parent = canvas };
        label = node.Add<Label>();
        label.Size = 64;
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The width is counted in half-width letters: at label size 64 one takes 32, so 8 of them make
    /// 256, room for four full-width ones such as 海図海図.
    /// </summary>
    List<MessagePage> Pages(string text, Language language, float letters, int lines = 3)
    {
        var box = Box.Of(label.Node);
        box.Tie(Anchor.Center);
        box.Size = new Vector2(letters * 32, 1000);
        return MessagePage.Make(MessageParser.Parse(text), label, language, lines);
    }

    /// <summary>
    /// A page takes three lines, so b, c and d fill one and e goes on to the next, and a &lt;P&gt;
    /// at the end adds no empty page. Four lines are parted two and two where that ends a page with
    /// a sentence. Signs such as ?, %, — and ... stay with what stands before them. With 22 letters
    /// eleven Japanese ones would fit, but the line ends after nine, where a zero-width space
    /// allows it.
    /// </summary>
    [Theory]
    [InlineData("En", 9, "one two three", "one two/three")]
    [InlineData("En", 6, "unforgettable sea", "unforgettable/sea")]
    [InlineData("En", 30, "a\n\nb", "a//b")]
    [InlineData("En", 20, "Nobody ever says <C3>Lamp Ness<C0> now.", "Nobody ever says/Lamp Ness now.")] // a key word of two words stays whole
    [InlineData("En", 30, "a<P>b\nc\nd\ne<P>", "a|b/c/d|e")]
    [InlineData(
        "En",
        22,
        "One bell. Two of the lamps went out at once. Nobody had touched them, or so we all were told.",
        "One bell. Two of the lamps/went out at once.|Nobody had touched them,/or so we all were told."
    )]
    [InlineData("Fr", 20, "Qui l'a vue hier soir ? Moi.", "Qui l'a vue hier soir ?/Moi.")]
    [InlineData("Fr", 12, "Elle dit : « Non » et part.", "Elle dit :/« Non » et/part.")]
    [InlineData("De", 15, "Das war einmal ... so.", "Das war einmal .../so.")]
    [InlineData("De", 13, "Das war einmal ... so.", "Das war/einmal ... so.")]
    [InlineData(
        "En",
        46,
        "Where the name should be there is a dent. It is a very neat dent.",
        "Where the name should be there is a dent./It is a very neat dent."
    )] // nobody begins a sentence at the end of a line
    [InlineData("Ru", 21, "Там, где название, — вмятина. И всё.", "Там, где название, —/вмятина. И всё.")]
    [InlineData("Es", 13, "Solo queda el 5 %.", "Solo queda/el 5 %.")]
    [InlineData("Ja", 22, "三十年、人を\u200B運んだ\u200Bものだ。", "三十年、人を運んだ/ものだ。")] // marked between its words
    [InlineData("Ja", 8, "海図海図海図", "海図海図/海図")]
    [InlineData("Ja", 12, "「海だ。」", "「海だ。」")]
    [InlineData("Zhc", 16, "我载人过去，载了三十年。", "我载人过去，/载了三十年。")]
    [InlineData("Ko", 14, "저 불빛 너머에 마을이 있었어.", "저 불빛 너머에/마을이 있었어.")]
    [InlineData("Th", 24, "ไปและกลับ ยังไม่ต้องเขียน", "ไปและกลับ ยังไม่ต้องเขียน")]
    [InlineData("Ja", 12, "うみ。 かぜ。\u200B", "うみ。/かぜ。")]
    [InlineData("En", 30, "", "")]
    public void Texts_break_where_one_would_break_them(string language, float letters, string text, string pages) =>
        Assert.Equal(
            pages,
            string.Join(
                '|',
                Pages(text, Enum.Parse<Language>(language), letters).Select(p => p.Text.Replace('\n', '/').Replace("\u200B", ""))
            )
        );

    /// <summary>
    /// Places are counted from the beginning of their own page: in the second case the stop stands
    /// at 2 on page two.
    /// </summary>
    [Theory]
    [InlineData("Hello<WAIT>world", "Hello. world")]
    [InlineData("aaa\nbbb\nccc\ndd<WAIT>d", "aaa/bbb/ccc|dd. d")]
    [InlineData("aaa<P>bb<PRESS>b<C3K>cc<C0>", "aaa|bb! b{cc}")]
    [InlineData("aaa\nbbb\nccc <PRESS>\n<C3>ddd<C0>", "aaa/bbb/ccc|{ddd}")] // the page waits for a key anyway
    [InlineData("aaa\n<WAIT>bbb", "aaa/. bbb")]
    public void Stops_and_key_words_keep_their_places_on_every_page(string text, string pages) =>
        Assert.Equal(pages, string.Join('|', Pages(text, Language.En, 20).Select(Marked)));

    static string Marked(MessagePage page)
    {
        var marks = page.Stops.Select(s => (s.StartIndex, s.Time is null ? "! " : ". "));
        marks = marks.Concat(page.Emphases.SelectMany(e => new[] { (e.StartIndex, "{"), (e.EndIndex, "}") }));
        string text = page.Text;
        // Marks go in from the back, so that one put in does not shift the places still to come.
        foreach (var (at, mark) in marks.OrderByDescending(m => m.Item1))
            text = text.Insert(at, mark);
        return text.Replace('\n', '/');
    }

    [Fact]
    public void Key_words_are_coloured_as_far_as_they_are_shown()
    {
        var page = Pages("the <C3>sea<C0>", Language.En, 20)[0];
        // Shown counts the letters of the text and not those of the tags: 6 takes the four of "the
        // " and two of the key word, and the colour is closed there.
        Assert.Equal(("the ", "the <color=#FF6666>se</color>"), (page.Shown(4), page.Shown(6)));
    }

    [Theory]
    [InlineData(Language.Ru, "вмятина")]
    [InlineData(Language.En, "measure")]
    public void Both_kinds_of_letters_stand_close_and_in_the_same_lines(Language language, string word)
    {
        host.Step(); // from here on this is the main thread
        var fonts = new Node("fonts").Add<FontManager>();
        SystemConfig.Instance.Language = language;
        Vector2 Measure(FontManager.FontType type)
        {
            SystemConfig.Instance.FontType = type;
            bool isDone = false;
            fonts.UpdateFont(() => isDone = true);
            host.Until(() => isDone, 5);
            return label.Lay($"{word}\n{word}").Size;
        }
        Vector2 classic = Measure(FontManager.FontType.Font08),
            modern = Measure(FontManager.FontType.Font01);
        // The configuration outlives this test, so the language is set back before an assertion
        // can fail.
        SystemConfig.Instance.Language = Language.En;
        // Both words have 7 letters, so this asks for 24 to 36 a letter; full-width ones at size
        // 64 would give 448.
        Assert.InRange(modern.X, 7 * 24, 7 * 36);
        // Unequal widths show that the font did change between the two measurements.
        Assert.Equal((modern.Y, true), (classic.Y, modern.X != classic.X));
    }

    /// <summary>
    /// Each case is asked twice, with the player on Font01 and then on Font08. On Font01 the role
    /// Font02 keeps its own letters in French but takes Font01 in Korean.
    /// </summary>
    [Theory]
    [InlineData("Ja", "Font01", "Font01 Font08")]
    [InlineData("Fr", "Font03", "Font01 Font08")]
    [InlineData("Ko", "Font02", "Font01 Font08")]
    [InlineData("Fr", "Font02", "Font02 Font08")]
    [InlineData("En", "Font09", "Font05 Font09")]
    [InlineData("Ja", "Font10", "Font07 Font10")]
    [InlineData("Th", "Font10", "Font10 Font10")]
    [InlineData("En", "Default", "Font01 Font08")]
    public void A_text_has_the_letters_of_its_role_and_of_the_player(string language, string role, string modernAndClassic) =>
        Assert.Equal(
            modernAndClassic,
            string.Join(
                ' ',
                new[] { FontManager.FontType.Font01, FontManager.FontType.Font08 }.Select(c =>
                    UI.FontSelector.Choose(Enum.Parse<FontManager.FontType>(role), c, Enum.Parse<Language>(language))
                )
            )
        );

    /// <summary>
    /// The line break, the sun and the face become one star each, though the face takes two chars
    /// in a string.
    /// </summary>
    [Theory]
    [InlineData("Ilse ★", "Ilse ★")]
    [InlineData("a\n☀😀b", "a***b")]
    public void What_cannot_be_written_becomes_a_star(string text, string written) =>
        Assert.Equal((written, text == written), (FontManager.ReplaceInvalidCharacter(text), FontManager.EnableString(text)));

    [Fact]
    public void A_value_stays_with_its_name()
    {
        // Called for the width it leaves on the label: 14 letters hold "Strength +5", which has
        // 11, but not "Speed" as well.
        Pages("", Language.En, 14);
        Assert.Equal("Strength +5\nSpeed +3", MessageWindowUtility.ConvertParameterText("Strength +5 Speed +3 ", label));
    }
}
