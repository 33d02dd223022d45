/*
 * Checks how the providers of the series and those of a title share the work: a fresh
 * ProviderManager answers with defaults, and SetupProvider or Title.Use puts other answers in
 * their place. The constructor and Dispose both install a new manager, so overrides made in one
 * test do not reach the next. The last test leaves the managers aside and reads settings from JSON
 * in which most entries are missing.
 */
using Engine;
using Game.Tests.Data;
using Misc;
using Serial;
using Serial.Template.Management;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;

namespace Game.Tests.Serials;

public sealed class ProviderTests : IDisposable
{
    public ProviderTests() => ProviderManager.Instance = new();

    public void Dispose()
    {
        ProviderManager.Instance = new();
        UserDataManager.Instance.OwnedKeyWaordList.Clear();
    }

    /// <summary>
    /// Looked up at each use, because the constructor replaces the instance for each test and a
    /// stored one would be out of date.
    /// </summary>
    static ProviderManager Rules => ProviderManager.Instance;

    [Fact]
    public void The_series_answers_until_a_title_does()
    {
        // Without a title the answers are neutral: three things at 120 cost the full 360, a weapon
        // in two hands counts once, and the list of commands comes back as the same object.
        List<Command> commands = [];
        Assert.True(Rules.SpcialFlagProvider.CanDash());
        Assert.Equal(
            (12, 1, 1, 360, 0),
            (
                Rules.CharacterInfomationProvider.GetDisplayJobCountInEquipableWindow(),
                Rules.EquipmentAbilityProvider.GetTwoHandedMagnification(),
                Rules.JobInfomationProvider.GetInitialLevel(),
                Rules.ShopDiscountProvider.GetDiscountPrice(120, 3),
                Rules.MagicStoneProvider.GetParameterValue(1, 7)
            )
        );
        Assert.Same(commands, Rules.CommandSortProvider.SortBattleCommand(1, commands));
        Assert.Equal(
            (false, true),
            (Rules.SpcialFlagProvider.IsUsableCommand(MenuCommandId.Words), Rules.SpcialFlagProvider.IsUsableCommand(MenuCommandId.Item))
        );
        // The command for words can be used as soon as one word is owned. Dispose clears this
        // list, since a new ProviderManager does not touch it.
        UserDataManager.Instance.OwnedKeyWaordList.Add(1);
        Assert.True(Rules.SpcialFlagProvider.IsUsableCommand(MenuCommandId.Words));

        Title.Use();
        Assert.False(Rules.SpcialFlagProvider.CanDash()); // nobody has learned it
        Assert.Equal(
            (2, 0, BattleType.ATB, ATBBattleType.Wait),
            (
                Rules.EquipmentAbilityProvider.GetTwoHandedMagnification(),
                Rules.JobInfomationProvider.GetInitialLevel(),
                SystemConfig.Instance.BattleType,
                SystemConfig.Instance.ATBBattleType
            )
        );
        // The entries are factories, so each provider is made here before it is asked for its
        // serial type.
        Assert.All(PlugIns.Providers, make => Assert.Equal(5, make().GetSerialType()));
    }

    sealed class Active : SystemConfigDataBase
    {
        public override ATBBattleType GetATBBattleType() => ATBBattleType.Active;
    }

    sealed class OtherStones : MagicStoneData
    {
        public override int GetLearnigValueMax() => 5;
    }

    [Fact]
    public void A_title_overrides_what_it_wants()
    {
        // Each class overrides one method, and the other answers come from the class it extends.
        // That is why the stone's value is 7 here, while a fresh manager gives 0 for the same
        // arguments.
        Rules.SetupProvider(new Active());
        Rules.SetupProvider(new OtherStones());
        Assert.Equal(
            (ATBBattleType.Active, 3, 5, 7),
            (
                SystemConfig.Instance.ATBBattleType,
                Rules.SystemConfigData.BattleCorpsRawValue(),
                Rules.MagicStoneProvider.GetLearnigValueMax(),
                Rules.MagicStoneProvider.GetParameterValue(1, 7)
            )
        );
    }

    [Fact]
    public void Help_about_keys_names_the_map_only_where_there_is_one()
    {
        // The provider is fetched once, before the map is taken away, and still gives the shorter
        // help afterwards. It must therefore ask for the map at each call and not keep an earlier
        // answer.
        var keys = Rules.KeyConfigSystemProvider;
        Assert.Equal(
            (4, 15, 2, 12, 3),
            (
                keys.GetGamePadContentList().Count(),
                keys.GetKeyboardContentList().Count(),
                keys.GetMouseContentList().Count(),
                keys.GetGamePadHelpContentList().Count(),
                keys.GetMouseHelpContentList().Count()
            )
        );
        Assert.Equal(2, Shortcut());
        Rules.SetupProvider(new NoMap());
        Assert.Equal(1, Shortcut());
        // Single also demands that exactly one help entry belongs to the shortcut key.
        int Shortcut() => keys.GetGamePadHelpContentList().Single(k => k.TargetKey == System.Input.Key.Shortcut).MessageIds.Length;
    }

    sealed class NoMap : SpcialFlagData
    {
        public override bool IsUsableMapCommand() => false;
    }

    [Fact]
    public void Settings_may_leave_out_anything()
    {
        // An unknown name is passed over, and what is missing gets a usable value: numbers their
        // defaults, such as 2 and 1, arrays a length of zero, and nested objects an instance, so
        // that readers need no null checks.
        var empty = Json.Read<MiscAssetDesc>("""{ "nobody_knows_this": 1 }""")!;
        Assert.Equal(
            (2f, 1, 0, ""),
            (
                empty.escaped_message_view_time,
                empty.counter_misc_info.counter_num,
                empty.floor_damage_information.Length,
                empty.skybox.group
            )
        );
        // The same holds deep inside: the sprites name a skyfog but no skybox, which is then an
        // empty text.
        var some = Json.Read<MiscAssetDesc>(
            """{ "skybox": { "data": [{ "name": "dusk", "sprites": { "skyfog": "f" } }] }, "skin_color": [{ "data": [{ "job_id": 3, "override_color_after": [{ "green": 9 }] }] }] }"""
        )!;
        Assert.Equal(
            ("dusk", "f", "", 9),
            (
                some.skybox.data[0].name,
                some.skybox.data[0].sprites.skyfog,
                some.skybox.data[0].sprites.skybox,
                some.skin_color[0].data[0].override_color_after[0].green
            )
        );
    }
}
