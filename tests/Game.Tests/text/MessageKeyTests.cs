/*
 * Puts three small message files into the asset table and checks which text, speaker or value
 * comes back for a key. Each test begins with Load, which fills the files for one language,
 * initializes the MessageManager that the constructor added, and steps the host until loading is
 * done. Lookups before that would find none of these texts.
 */
using Engine;
using Vorn.Data;
using Vorn.Data.Parameters;
using Vorn.Management;
using Vorn.UI;

namespace Vorn.Tests;

/// <summary>Texts found by their keys, out of small files.</summary>
[Trait("Speed", "Slow")]
public sealed partial class MessageKeyTests : IDisposable
{
    readonly Host host = new(UnwrittenShore.Options with { Hidden = true, StartScene = null });
    partial MessageManager texts { get; set; }

    public MessageKeyTests()
    {
        host.Step();
        new Node("resources").Add<ResourceManager>();
        texts = new Node("texts").Add<MessageManager>();
    }

    public void Dispose() => host.Dispose();

    void Load(Language language)
    {
        string tag = language.ToString().ToLowerInvariant();
        void Put(string file, string text) => Assets.Put(Assets.Table.Find("message", $"{file}_{tag}")!, new TextAsset(file, text));
        Put(
            "system",
            "GREETING\tHello\\nyou\r\nTWICE\tsystem\r\nEMPTY\r\nBUY\t(ITEM_N), (ITEM_N), (yes)(HALF_COLON)(save)\r\nSPEAKER_BRAM\tBram\r\n"
        );
        Put("story_mes", "TWICE\tstory\r\nSAY\tMind the paint.\r\nSIGN\tWet.\r\n");
        Put("story_cha", "SAY\tBram\r\nSIGN\tNobody\\n\r\n");
        texts.Initialize(language);
        var loading = texts.LoadAssetTask(() =>
            [("COLISEUM_TITLE", "GREETING"), ("COLISEUM_TITLE", "SAY"), ("CS_REPLACE_TEXT_04", "SIGN"), ("LOST", "NOWHERE")]
        );
        host.Until(() => loading.IsCompleted, 5);
    }

    [Fact]
    public void Keys_lead_to_texts_and_speakers()
    {
        Load(Language.En);
        Assert.Equal(
            ["Hello\nyou", "system", "", "", ""],
            new[] { "GREETING", "TWICE", "EMPTY", "NOWHERE", null }.Select(k => texts.GetMessage(k))
        );
        // SAY is spoken by Bram, and the text Bram stands under SPEAKER_BRAM, so that key comes
        // back. A written \n in a speaker stays as it is, while in a message it becomes a line
        // break.
        Assert.Equal(("Bram", "SPEAKER_BRAM"), (texts.GetSpeaker("SAY"), texts.GetSpeakerMessageId("SAY")));
        Assert.Equal(("Nobody\\n", null), (texts.GetSpeaker("SIGN"), texts.GetSpeakerMessageId("SIGN"))); // who has no name among the texts has no plate of his own
        // COLISEUM_TITLE is listed twice and its first pair counts, GREETING and not SAY. The
        // constant finds it though its own name is spelled otherwise.
        Assert.Equal(
            ["Hello\nyou", "", ""],
            new[] { UiMessageConstants.COLOSSEUM_TITLE, "COLOSSEUM_TITLE", "LOST" }.Select(texts.GetMessageByMessageConclusion)
        );
        Assert.Equal(["TWICE", "GREETING"], texts.GetMessageIdList("E").Where(k => k is "GREETING" or "TWICE").Reverse());
    }

    [Theory]
    [InlineData("Potion", "Potion, Potion, (yes):(save)")]
    [InlineData("<IC_FLASK>Potion", "Potion, Potion, (yes):(save)")]
    [InlineData(null, ", , (yes):(save)")]
    public void Names_in_parentheses_stand_for_values(string? value, string text)
    {
        Load(Language.En);
        texts.SetValue("ITEM_N", value);
        Assert.Equal(text, texts.GetMessage("BUY"));
        // Once removed, a key leaves an empty place, as null does; the next test shows that one
        // which was not set keeps its parentheses.
        texts.RemoveValue("ITEM_N");
        Assert.Equal(", , (yes):(save)", texts.GetMessage("BUY"));
    }

    [Theory]
    [InlineData(Language.Zht, "(ITEM_N), (ITEM_N), (yes):Wet.")]
    [InlineData(Language.Ja, "(ITEM_N), (ITEM_N), (yes):(save)")]
    public void Only_traditional_Chinese_names_what_is_saved(Language language, string text)
    {
        Load(language);
        // Load does not set this tag, and (save) depends on it: in Zht it is replaced by way of
        // CS_REPLACE_TEXT_04 and SIGN, which gives "Wet."
        LangProvider.UpdateLangTypeTag(language);
        Assert.Equal(text, texts.GetMessage("BUY"));
    }
}
