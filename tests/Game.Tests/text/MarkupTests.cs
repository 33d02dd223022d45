/*
 * Checks how message markup is cut into pieces, stripped to bare text and filled with registered
 * names. Show turns each piece into a short text, so that a whole message can be compared as one
 * line.
 */
using Vorn.Management;
using Vorn.Systems.Message;

namespace Vorn.Tests;

public sealed class MarkupTests
{
    /// <summary>
    /// Pieces without a value are shown by their type name less its last seven letters, the word
    /// Content, so NewPageContent gives NewPage.
    /// </summary>
    static string Show(BaseContent piece) =>
        piece switch
        {
            TextContent t => $"'{t.Text}'",
            EmphasisContent e => $"{e.TextColor}:{e.SeIndex}'{e.Text}'",
            WaitContent w => $"wait {w.Time}",
            _ => piece.GetType().Name[..^7],
        };

    /// <summary>
    /// Tags ignore case, a malformed or unclosed one stays as text, and a last page break adds no
    /// page. The Korean particle follows the word before it: 강 ends in a consonant and takes 이, 바다
    /// takes 가, and 물 takes 로 because its consonant is ㄹ.
    /// </summary>
    [Theory]
    [InlineData("A<P>\r\nB<P>", "'A' NewPage 'B'")]
    [InlineData("<wait>a<Press><AUTO_P>", "wait 1 'a' PressWait AutoPage")]
    [InlineData("<WAIT3c> stays", "'<WAIT3c> stays'")]
    [InlineData("the <C3K>sea<C0> and <C2>Wren<C0>", "'the ' FF0000:103'sea' ' and ' 00FF00:0'Wren'")]
    [InlineData("<CT>one <C3>two<C0>", "Center 'one ' FF0000:0'two'")]
    [InlineData("<C3>never closed", "'<C3>never closed'")]
    [InlineData("강<josa(이,가)> 바다<josa(이,가)> 물<josaRO(로,으로)>", "'강' '이' ' 바다' '가' ' 물' '로'")]
    [InlineData("", "''")]
    public void A_message_falls_into_pieces(string message, string pieces) =>
        Assert.Equal(pieces, string.Join(" ", MessageParser.Parse(message).Select(Show)));

    [Fact]
    public void The_bare_text_keeps_its_key_words() => Assert.Equal("Ask Wren.", MessageParser.ParseMacro("Ask <C2>Wren<C0>.<WAIT>"));

    [Fact]
    public void Registered_names_are_replaced_once()
    {
        var values = new Dictionary<string, string> { ["ITEM_N"] = "(NUM) lamps", ["NUM"] = "3" };
        // An inserted value is not searched again, so its (NUM) stays although NUM is registered;
        // (yes) is no key and stays too.
        Assert.Equal("(NUM) lamps, (NUM) lamps, 3 (yes)", MessageManager.ReplaceKeyToValue("(ITEM_N), (ITEM_N), (NUM) (yes)", values));
    }
}
