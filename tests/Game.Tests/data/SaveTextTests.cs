/*
 * Writes the whole game to text, loads it again and checks what survives, also when the text is
 * damaged, old or no save at all. Play builds a game with something in many places and returns its
 * text; a test then alters the text or the live data and calls Load. The state is the shared
 * UserDataManager, which the tests read afterwards. Messages go to a list meanwhile, so a test can
 * tell a quiet load from one that had to drop something.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.Map;
using static Game.Tests.Data.Party;

namespace Game.Tests.Data;

public sealed class SaveTextTests : IDisposable
{
    readonly Party party = new();
    readonly List<string> log = [];
    /// <summary>
    /// Field initializers run before the constructor body, so this still gets the former sink, for
    /// Dispose to put back.
    /// </summary>
    readonly Action<string> sink = Log.Sink;

    public SaveTextTests() => Log.Sink = log.Add;

    public void Dispose()
    {
        // The sink goes back first, so messages from the cleaning up no longer land in this test's
        // list. The tests also change money, vehicles and flags, which is why the user data is
        // initialized besides the party.
        Log.Sink = sink;
        Data.Initialize();
        party.Dispose();
    }

    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>Two members, the first with sword and shield, one thing in the warehouse.</summary>
    string Play()
    {
        var hero = party.Join(1, Sword, Shield, Ring, Ring);
        party.Join(2);
        // One ring is put on here, which leaves the second free for the warehouse below.
        Client.SetStrongestEquip(hero.Id);
        Client.AddAbility(hero.Id, Fire);
        new OwnedItemClient().EntrustByWarehouse(Ring, 1);
        CorpsClient.Instance.Set(0, 1, CorpsId.Front);
        CorpsClient.Instance.Set(2, 2, CorpsId.Back);
        CorpsClient.Instance.SetSlot(UserDataManager.CorpsSlot.Slot3, 1, 2, CorpsId.Back);
        Data.OwendCrystalFlags[1] = true;
        // These values are hard to carry through text: ticks far beyond an int, 1.1 + 2.2, which
        // is 3.3000000000000003 as a double, and a name with quotes in it.
        Data.AddOwnedTransportationList([new(3) { MapId = 5, TimeStampTicks = 638000000000000000 }]);
        (Data.OwendGil, Data.PlayTime, Data.CurrentArea) = (1234, 1.1 + 2.2, "A \"quoted\" name");
        Data.CheatSettingsData.GilRate = 1.1f;
        return Data.ToJSON(false);
    }

    [Fact]
    public void A_game_comes_back_as_it_was()
    {
        Play();
        Data.IsTakeOverHarrowsteelEscapeCount = true;
        string text = Data.ToJSON(false);
        // Lists are texts within the text, and their entries are texts again, so the backslashes
        // grow with the depth. The options are left empty here, as they are written separately.
        Assert.StartsWith("""{"corpsList":"{\"target\":[\"{\\\"id\\\":1,\\\"characterId\\\":1}\",""", text);
        Assert.Contains("\"configData\":\"\",", text);
        Assert.DoesNotContain("\"config\":", text);
        Load(text);
        Assert.Equal(text, Data.ToJSON(false));
        Assert.Equal("101 201 - - - 204", Worn(Data.OwnedCharacterList[0]));
        Assert.Equal([0, 2, 0, 0], Data.CorpsSlots[2].Select(c => c.CharacterId));
        // An undamaged save must load without a single message.
        Assert.Empty(log);
    }

    /// <summary>
    /// Every load starts from the same good text with one spot damaged, so the damages do not add
    /// up.
    /// </summary>
    [Fact]
    public void Damage_costs_only_itself()
    {
        string text = Play();
        string Break(string what, string with)
        {
            // If the format changes, this fails at once; Replace would otherwise find nothing and
            // the test would load an undamaged text.
            Assert.Contains(what, text);
            return text.Replace(what, with);
        }
        Load(Break("""\"{\\\"contentId\\\":101,""", """\"{\\\"contentId\\\":9999,"""));
        Assert.Equal("- 201 - - - 204", Worn(Data.OwnedCharacterList[0])); // there is no such thing as the sword any more
        // The entry is cut off in the middle. The sword is lost, but the rest of the stock and
        // both members stay.
        Load(Break("""{\\\"contentId\\\":101,\\\"count\\\":1}""", """{\\\"conten"""));
        Assert.Equal((2, null), (Data.OwnedCharacterList.Count, Data.SearchOwnedItem(Sword)));
        Load(Break("""\"{\\\"id\\\":1,\\\"characterId\\\":1}\",""", """\"{\\\"id\",""")); // the first position, in party and formation
        Assert.Equal([0, 0, 2, 0], Data.corpsList.Select(c => c.CharacterId));
        Load(Break("""\"{\\\"id\\\":2,\\\"characterStatusId\\\":2,""", """\"{\\\"id\\\":2,\\\"characterStatusId\\\":22,"""));
        Assert.Equal([1, 0, 0, 0], Data.corpsList.Select(c => c.CharacterId)); // the second member is gone, and nobody stands for it
        Assert.NotEmpty(log);
    }

    /// <summary>
    /// The cases are nothing, a text cut short, an empty object and one with a few lists only.
    /// ThrowsAny also accepts types derived from FormatException. The text afterwards must equal
    /// the one before, so a load has to refuse before it changes anything.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{\"corpsList\":")]
    [InlineData("{}")]
    [InlineData(
        """{"releasedJobs":"{\"target\":[1]}","normalOwnedItemList":"{\"target\":[]}","importantOwendItemList":"{\"target\":[]}"}"""
    )]
    public void What_is_no_game_changes_nothing(string broken)
    {
        string text = Play();
        Assert.ThrowsAny<FormatException>(() => Load(broken, false));
        Assert.Equal(text, Data.ToJSON(false));
    }

    [Fact]
    public void Old_saves_leave_what_they_do_not_know()
    {
        // Five fields are blanked, as in a save that lacks them.
        var save = Json.Read<UserSaveData>(Play())!;
        (save.WarehouseItemList, save.LearnedAbilityList, save.CorpsSlots, save.OwendCrystalFlags, save.OwnedTransportationList) = (
            "",
            "",
            "",
            "",
            ""
        );
        // Added after the text was made, so finding 14 later proves that the list in memory was
        // kept. Warehouse and formations are kept likewise, whereas crystal flags and vehicles are
        // reset.
        Data.LearnedAbilityList.Add(14);
        Load(Json.Write(save), false);
        Assert.Equal([Ring, Fire, 14], Data.WarehouseItemList.Select(i => i.ContentId).Concat(Data.LearnedAbilityList));
        Assert.Equal([false, false, false, false], Data.OwendCrystalFlags.Values);
        Assert.Empty(Data.OwnedTransportationList);
        Assert.Equal(2, Data.CorpsSlots[2][1].CharacterId);
    }

    /// <summary>
    /// The two values add up to the limit of the count, 50 + 4 = 54.
    /// </summary>
    sealed class Sword50 : SerialBattleUtilityBase
    {
        public override int GetStandardHarrowsteelAttackValue() => 50;

        public override int GetHarrowsteelRemediesValue() => 4;
    }

    /// <summary>
    /// The old count is taken over up to 54, so 53 stays and 60 becomes 54.
    /// </summary>
    [Theory]
    [InlineData(3, 3)]
    [InlineData(53, 53)]
    [InlineData(60, 54)]
    public void Escapes_of_old_saves_weaken_the_sword_once(int escapes, int counted)
    {
        Serial.ProviderManager.Instance.SetupProvider(new Sword50());
        try
        {
            Play();
            Data.EscapeCount = escapes;
            Load(Data.ToJSON(false));
            Assert.Equal(counted, Data.HarrowsteelEscapeCount);
            // A second takeover would bring in this 1; the count must stay, as it is carried over
            // one time only.
            Data.EscapeCount = 1;
            Load(Data.ToJSON(false));
            Assert.Equal(counted, Data.HarrowsteelEscapeCount);
        }
        finally
        {
            // A fresh manager drops the rules of Sword50, also when an assertion has failed.
            Serial.ProviderManager.Instance = new();
        }
    }

    /// <summary>
    /// The constant leads to map 7, the map to its title and to area 2, and an area name of "None"
    /// is written as empty. The last two values are read from Data and not from the save, so
    /// writing with true also moves the live position.
    /// </summary>
    [Fact]
    public void After_the_ending_the_save_names_where_the_game_goes_on()
    {
        Play();
        Tables.Fill<GameConstantInt>("id=1 key_name=AFTER_ENDING_START_MAP_ID value1=7");
        Tables.Fill<Vorn.Data.Master.Map>("id=7 area_id=2 map_title=HARBOUR");
        Tables.Fill<Vorn.Data.Master.Area>("id=2 area_name=None");
        var save = Json.Read<UserSaveData>(Data.ToJSON(true))!;
        Assert.Equal(("", "HARBOUR", 2, 7), (save.CurrentArea, save.CurrentLocation, Data.CurrentAreaId, Data.CurrentMapId));
    }

    [Fact]
    public void Options_and_help_have_their_own_ways()
    {
        Play();
        CheatSettingsClient.Instance.SetIsEnableEncount(false);
        Data.Config.MessageSpeed = 4;
        var (game, options) = (Data.ToJSON(false), Data.ConfigToJSON());
        Assert.Equal(
            """{"buttonType":2,"battleModeIndex":0,"battleSpeedIndex":2,"battleMessageSpeedIndex":2,"isCursorMemory":false,"isKeepAutoBattle":false,"messageSpeed":4,"isLeftActionIcon":false,"isLeftVirtualPad":true,"isLeftMenuCommand":false,"isLeftBattleCommand":true,"reequipIndex":1,"analogModeIndex":0,"isAutoDash":0}""",
            options
        );
        // Resets the encounter switch, so that the false below can come only from the loaded game.
        SaveMapManager.Instance.InitializeSaveData();
        Load(game);
        Data.ConfigFromJson(options);
        Assert.Equal((false, 4), (SaveMapManager.Instance.EncountEnable, Data.Config.MessageSpeed));
        // An empty text is no error here, unlike for a game, and brings back the default speed of
        // 2.
        Data.ConfigFromJson("");
        Assert.Equal(2, Data.Config.MessageSpeed);
        SaveMapManager.Instance.InitializeSaveData();
    }
}
