/*
 * Puts questions straight to the title's field rules, mostly through ProviderManager, without
 * walking on a map. Each test fills just the table rows, flags and members its rule reads, then
 * compares the answers, often several at once as a tuple. The rules read from singletons that
 * outlive a test, so the constructor calls Title.Use first and Dispose resets the save data, the
 * flags and the user data afterwards. The picture book is not among these, and the test that uses
 * it clears it itself.
 */
using System.Input;
using System.Numerics;
using Game.Tests.Data;
using Misc;
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems;
using Vorn.UI;
using static Vorn.Entity.Field.FieldInteractiveIcon;

namespace Game.Tests.Serials;

/// <summary>What the title does on the field.</summary>
public sealed class FieldRuleTests : IDisposable
{
    readonly Party party = new();

    public FieldRuleTests() => Title.Use();

    /// <summary>
    /// Runs after every single case, as xUnit makes a new instance for each; otherwise the corps
    /// places and flags of one case would still be there in the next.
    /// </summary>
    public void Dispose()
    {
        SaveMapManager.Instance.InitializeSaveData();
        DataStorage.Instance.Initialize();
        UserDataManager.Instance.Initialize();
        party.Dispose();
    }

    static ProviderManager Rules => ProviderManager.Instance;

    /// <summary>
    /// The answer hangs on the pair: ground 11 hides vehicle 9 but not vehicle 2, which ground 7
    /// does hide.
    /// </summary>
    [Theory]
    [InlineData(9, 11, true)]
    [InlineData(2, 11, false)]
    [InlineData(2, 7, true)]
    [InlineData(1, 9, true)]
    [InlineData(9, 1, false)]
    public void Woods_hide_everybody_and_rivers_a_rider(int vehicle, int ground, bool hides) =>
        Assert.Equal(hides, Rules.TransportationEvent.IsSemiTransparentBody(vehicle, ground));

    [Fact]
    public void The_submarine_has_two_worlds()
    {
        var vehicles = Rules.TransportationEvent;
        // Each of the two maps leads to the other, so diving and rising use the same call.
        Assert.Equal(
            (true, false, Rows.Map.shore, Rows.Map.seabed),
            (
                vehicles.IsDiving(Rows.Map.seabed),
                vehicles.IsDiving(Rows.Map.shore),
                vehicles.GetSubmarineTransitionMapId(Rows.Map.seabed),
                vehicles.GetSubmarineTransitionMapId(Rows.Map.shore)
            )
        );
        Assert.Equal((21, 23), (vehicles.GetSubmarineCharaAssetId(13, true), vehicles.GetSubmarineCharaAssetId(8, false)));
        // A map that is neither of the two is refused with an exception rather than taken for dry
        // land.
        Assert.Equal(
            "not found ground or seabed map id : targetMapId = 5",
            Assert.Throws<ArgumentException>(() => vehicles.IsDiving(5)).Message
        );
        Assert.Equal(
            "not found submarine asset id : transportationId = 2",
            Assert.Throws<ArgumentException>(() => vehicles.GetSubmarineCharaAssetId(2, true)).Message
        );
        Assert.Equal(
            (InteractiveIconType.RisingAirship, InteractiveIconType.GetOn),
            (vehicles.GetSecondaryIconType(11), vehicles.GetSecondaryIconType(3))
        );
    }

    [Fact]
    public void Help_tells_where_one_can_get_off()
    {
        Tables.Fill<Transportation>("id=3 confirm_landing_foot_id=3", "id=4");
        MapUIManager.Instance.SetTransportationKeyHelp("MENU_KEY_HELP_MOVE", Key.Menu);
        // True does not mean that one can get off here: vehicle 4 names no landing ground and
        // still gets it, while vehicle 8, which has no row, gets false.
        Assert.Equal(
            [true, true, true, false],
            new[] { (3, 5), (3, 3), (4, 5), (8, 5) }
                .Select(v => Rules.TransportationEvent.UpdateTransportationKeyHelp(v.Item1, v.Item2))
                .ToArray()
        );
        // The calls above also act on the map's help, which now names getting off and the action
        // key.
        Assert.Equal(("MENU_KEY_HELP_GET_OFF", Key.Action), MapUIManager.Instance.LandingHelp);
    }

    [Fact]
    public void A_mount_runs_away()
    {
        var path = Serial.Template.Map.TransportationEvent.EscapePath(new(1, 0), new(100, 200, 0));
        // The start is not part of the path: x runs from 100 + 16 to 100 + 15 * 16 = 340. In y it
        // first goes back from 200 to 184 and ends at 344, so it is no straight line.
        Assert.Equal((15, new Vector3(116, 184, 0), new Vector3(340, 344, 0)), (path.Length, path[0], path[^1]));
        Assert.Equal(new Vector3(84, 184, 0), Serial.Template.Map.TransportationEvent.EscapePath(new(0, -1), new(100, 200, 0))[0]);
    }

    /// <summary>
    /// Null stands for a floor without any FloorDamageInfo, which costs the plain damage just as a
    /// ratio of false does.
    /// </summary>
    [Theory]
    [InlineData(true, 1000, 20, 66)]
    [InlineData(false, 1000, 20, 20)]
    [InlineData(null, 1000, 20, 20)]
    public void Floors_hurt(bool? fixedRatio, int hp, int damage, int loss) =>
        Assert.Equal(
            loss,
            Rules.FootDamageEffect.GetTileDamageValue(
                With(hp),
                damage,
                fixedRatio is { } ratio ? new FloorDamageInfo { fixed_damage_ratio = ratio } : null
            )
        );

    /// <summary>
    /// Poison takes the HP divided by the number, rounded down: 500 / 16 gives 31. It takes at
    /// least 1, as with 600, where the division gives 0, and a number of 0 must not be divided by.
    /// </summary>
    [Theory]
    [InlineData(ConditionType.Poison, 16, 31)]
    [InlineData(ConditionType.Poison, 0, 1)]
    [InlineData(ConditionType.Poison, 600, 1)]
    [InlineData(ConditionType.Blind, 0, 0)]
    public void Conditions_hurt_at_each_step(ConditionType condition, int number, int loss) =>
        Assert.Equal(loss, Rules.FootDamageEffect.GetCoditionDamageValue(With(500), (int)condition, number));

    OwnedCharacterData With(int hp)
    {
        var member = party.Join(1);
        member.SetCharacterStatus(new() { Id = 1, Hp = hp }, true);
        return member;
    }

    [Fact]
    public void One_member_who_can_is_enough()
    {
        OwnedCharacterData first = party.Join(1),
            second = party.Join(2);
        var data = UserDataManager.Instance;
        Assert.False(Rules.SpcialFlagProvider.CanDash());
        (data.corpsList[0].CharacterId, data.corpsList[2].CharacterId) = (first.Id, second.Id);
        // One ability is equipped, the other only owned, and both belong to the second member; the
        // first has neither.
        second.EquipmentAbilitys[0] = 349;
        second.OwnedAbilityList.Add(new(new(), new() { Id = 345 }, 0));
        Assert.Equal(
            (true, true, false, false),
            (
                Rules.SpcialFlagProvider.CanDash(),
                Rules.SpcialFlagProvider.CanVisibleHiddenPassage(),
                Rules.SpcialFlagProvider.CanVisiblePitfall(),
                Rules.SpcialFlagProvider.IsEquipmentDamageFloor()
            )
        );
        // A 0 empties the place. The second member still has the abilities, but they count only
        // for those who stand in the corps.
        data.corpsList[2].CharacterId = 0;
        Assert.False(Rules.SpcialFlagProvider.CanDash());
    }

    /// <summary>
    /// Flag 125 takes the map command away, and 133 gives it back although 125 stays set.
    /// </summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("125", false)]
    [InlineData("125 133", true)]
    public void The_map_is_gone_for_a_while(string flags, bool usable)
    {
        foreach (string flag in flags.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            StoryFlag.Set(int.Parse(flag), true);
        Assert.Equal(usable, Rules.SpcialFlagProvider.IsUsableMapCommand());
    }

    [Fact]
    public void Menus_grow_with_the_story()
    {
        // Asks anew at each call, so the same three commands can be compared before and after flag
        // 91.
        bool[] Usable() =>
            [.. new[] { MenuCommandId.Words, MenuCommandId.Job, MenuCommandId.Ability }.Select(Rules.SpcialFlagProvider.IsUsableCommand)];
        Assert.Equal([true, false, false], Usable());
        StoryFlag.Set(91, true);
        Assert.Equal([true, true, true], Usable());
    }

    [Fact]
    public void What_calls_monsters_is_of_no_use_without_them()
    {
        Tables.Fill<Area>("id=1", "id=2 map_type=1");
        Tables.Fill<Vorn.Data.Master.Map>("id=1 area_id=1", "id=2 area_id=2", "id=3 area_id=2 monster_set_id=4");
        Tables.Fill<GameConstantInt>("id=1 key_name=FOR_ENCOUNTER_CONTENTS_DECISION_1 value1=77");
        // Only map 2 gets the id from the constant: its area has map_type 1 and it has no monster
        // set. Map 3 has monsters, map 1 lies in another kind of area, and map 4 has no row; a
        // null list is read as an empty one.
        Assert.Equal(
            ["", "77", "", ""],
            Enumerable.Range(1, 4).Select(map => string.Join(' ', Rules.SpcialFlagProvider.CreateInvalidContentsIdList(map) ?? []))
        );
    }

    [Fact]
    public void The_next_member_walks_in_front()
    {
        OwnedCharacterData first = party.Join(1),
            second = party.Join(2);
        var (saved, corps) = (SaveMapManager.Instance.SaveData, UserDataManager.Instance.corpsList);
        foreach (var position in corps)
            position.CharacterId = 0;
        Rules.MapAction.OnChangeMap();
        // The number saved is a place in corpsList, counted from 0, and not a character's id; -1
        // means that nobody stands in any place.
        Assert.Equal(-1, saved.PlayableCharacterCorpsId);
        (corps[2].CharacterId, corps[3].CharacterId) = (first.Id, second.Id);
        Rules.MapAction.OnChangeMap();
        Assert.Equal(2, saved.PlayableCharacterCorpsId);
        Rules.InputDeviceListener.OnKeyDown(FieldInputKey.Up);
        Rules.InputDeviceListener.OnKeyDown(FieldInputKey.ShiftUp);
        // A change of map keeps the member chosen with the keys as long as the place is taken, and
        // does not go back to the first one at 2.
        Rules.MapAction.OnChangeMap();
        Assert.Equal(3, saved.PlayableCharacterCorpsId);
        Rules.InputDeviceListener.OnKeyDown(FieldInputKey.ShiftDown);
        Assert.Equal(2, saved.PlayableCharacterCorpsId);
    }

    [Theory]
    [InlineData(1, 1, "9-9")] // the same floor
    [InlineData(1, 2, "9-9 2-5")] // on and on
    [InlineData(9, 2, "")] // back to where one was
    public void Floors_are_remembered(int now, int before, string places)
    {
        Tables.Fill<Vorn.Data.Master.Map>("id=1 floor=1", "id=2 floor=2", "id=9 floor=3");
        var cache = new TelepoCache();
        cache.Add(9, 9);
        // The cache is a trail that begins with 9-9, map and place. Going from 2 to 1 adds the
        // place left behind, 2-5; arriving at 9-9 again takes that entry off and adds nothing.
        Serial.Template.Map.TelepoCacheLogic.StackFloor(cache, now, 9, before, 5);
        Assert.Equal(places, string.Join(' ', Enumerable.Range(0, cache.GetCacheSize()).Select(i => cache.GetCacheItem(i)!.KeyName)));
    }

    /// <summary>
    /// A bank holds 256 flags: 515 = 2 * 256 + 3 is flag 3 of bank 2. 1024 would begin bank 4 and
    /// comes out as flag 0 of bank 0.
    /// </summary>
    [Theory]
    [InlineData(200, 0, 200)]
    [InlineData(515, 2, 3)]
    [InlineData(1024, 0, 0)]
    public void Flags_lie_in_banks(int number, int category, int flag) =>
        Assert.Equal(((DataStorage.Category)category, flag), Serial.Template.InGameComplete.CompleteData.ConvertScenarioFlag(number));

    [Fact]
    public void The_bestiary_hears_of_one_that_fell_unseen()
    {
        var book = PictureBookSaveManager.Instance;
        book.MonsterDefeats.Clear();
        StoryFlag.Set(166, true);
        Rules.LibraryProvider.CorrectSpecialMonsterLibraryStatus();
        Assert.Empty(book.MonsterDefeats); // there is no bestiary yet
        // The defeats add up and stop at 9999, though 9998 + 5 would be 10003.
        book.Registration(1, 9998);
        book.Registration(1, 5);
        // The second round must change nothing: the special monster is entered once, with 0
        // defeats.
        for (int i = 0; i < 2; i++)
            Rules.LibraryProvider.CorrectSpecialMonsterLibraryStatus();
        Assert.Equal(new Dictionary<int, int> { [1] = 9999, [Rows.Monster.special_monster] = 0 }, book.MonsterDefeats.ToDictionary());
        Assert.Equal((true, false), (Rules.LibraryProvider.IsHideCondtion(412), Rules.LibraryProvider.IsHideCondtion(16)));
        // Dispose does not reset the picture book, so the entries would otherwise outlast this
        // test.
        book.MonsterDefeats.Clear();
    }

    [Fact]
    public void Screens_of_the_title_join_the_others()
    {
        Dictionary<string, string> menu = [],
            battle = new() { ["skill_contents"] = "old" };
        Rules.UiResourceTable.SetMenuTable(menu);
        Rules.UiResourceTable.SetBattleTable(battle);
        Assert.Equal(
            [
                "Serial/Res/UI/Key/MainMenu/JobChange/Prefabs/jobchange_info",
                "Serial/Res/UI/Key/MainMenu/AbilityChange/Prefabs/ability_change_info",
            ],
            menu.Values
        );
        Assert.Equal("Serial/Res/UI/Key/Result/Prefabs/skill_contents", battle["skill_contents"]);
        // The battle table's old entry was replaced, but menu entries are added, so a menu table
        // that already has them is refused.
        Assert.Throws<ArgumentException>(() => Rules.UiResourceTable.SetMenuTable(menu));
    }
}
