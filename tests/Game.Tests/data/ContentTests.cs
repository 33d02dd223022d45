/*
 * Checks small lookups that need little or no game state: contents by kind and number, the
 * language for a system tag, and the file name of a piece of music. Only the first test fills
 * master tables; the other two pass plain values in.
 */
using Vorn.Data.Master;
using Vorn.Data.Parameters;
using Vorn.Defaine.Content;
using Vorn.Systems;

namespace Game.Tests.Data;

public sealed class ContentTests
{
    [Fact]
    public void Contents_are_found_by_kind_and_id()
    {
        // Contents 9 and 3 both stand for item 5. Row 3 wins by its place in the table, not by its
        // id, which is the smaller one.
        Tables.Fill<Content>(
            "id=9 type_id=1 type_value=5 mes_id_name=A",
            "id=3 type_id=1 type_value=5 mes_id_name=B",
            "id=4 type_id=4 type_value=5 mes_id_name=C",
            "id=6 type_id=7 type_value=2"
        );
        Tables.Fill<Item>("id=5", "id=6");
        Tables.Fill<Ability>("id=5");
        Tables.Fill<Command>("id=2 ability_group_id=3");
        Assert.Equal(3, ContentUtitlity.GetContentOfTypeValue(ContentType.Item, 5)?.Id); // the later row
        // Item 6 has a row but no content that points to it, and item 7 has neither; both give an
        // empty name instead of failing.
        Assert.Equal(
            ("B", "C", "", ""),
            (
                ContentUtitlity.GetMesIdItemName(5),
                ContentUtitlity.GetMesIdAbilityName(5),
                ContentUtitlity.GetMesIdItemName(6),
                ContentUtitlity.GetMesIdItemName(7)
            )
        );
        // Content 6 leads by type_value to command 2, which names an ability group; content 4 is
        // an ability.
        Assert.True(ContentUtitlity.IsMagicCommandByContentId(6));
        Assert.False(ContentUtitlity.IsMagicCommandByContentId(4));
    }

    /// <summary>
    /// A bare "zh" falls back to English, as unknown and empty tags do; in "zh-Hans-HK" the script
    /// decides.
    /// </summary>
    [Theory]
    [InlineData("ja", Language.Ja)]
    [InlineData("pt-BR", Language.Pt)]
    [InlineData("zh", Language.En)]
    [InlineData("zh-TW", Language.Zht)]
    [InlineData("zh-Hans-HK", Language.Zhc)]
    [InlineData("sv-SE", Language.En)]
    [InlineData("", Language.En)]
    public void The_system_language_becomes_one_of_ours(string tag, Language language) =>
        Assert.Equal(language, LangugeUtility.GetLanguageType(tag));

    /// <summary>
    /// The platform goes in only before .bnk and only if the name has no other dot.
    /// </summary>
    [Theory]
    [InlineData("m01.bnk", "m01.adr.bnk")]
    [InlineData("m01", "m01")]
    [InlineData("m.01.bnk", "m.01.bnk")]
    public void Music_files_carry_the_platform(string name, string file) =>
        Assert.Equal(file, new BgmAsset { AssetName = name }.PlatformAssetName);
}
