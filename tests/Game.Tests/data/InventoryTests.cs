/*
 * Checks what the party owns: things, money, magic, the warehouse, and the achievements that count
 * them. The constructor fills items and contents of several kinds, and the tests change them
 * through OwnedItemClient, then read the outcome from the shared UserDataManager. Things of the
 * story have a list of their own, apart from the normal ones. As user data outlives a test,
 * Dispose empties it before it lets go of the party.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Management;
using static Game.Tests.Data.Party;

namespace Game.Tests.Data;

public sealed class InventoryTests : IDisposable
{
    /// <summary>
    /// The type_id that sends an item to the list of important things.
    /// </summary>
    const int story = 2;

    readonly Party party = new();
    readonly OwnedItemClient inventory = new();

    public void Dispose()
    {
        Data.Initialize();
        party.Dispose();
    }

    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>
    /// Writes content id and count in list order, such as "1x99 2x99", so that one comparison
    /// covers all three.
    /// </summary>
    static string Show(IEnumerable<OwnedItemData> items) => string.Join(' ', items.Select(i => $"{i.ContentId}x{i.Count}"));

    /// <summary>Items 1 to 9; from 6 on they belong to the story.</summary>
    public InventoryTests()
    {
        // Items 1 to 5 have type 1 if odd and 0 if even, and sort_id falls as the id rises, so
        // that sorting visibly differs from the order of the ids.
        Tables.Fill<Item>([.. Enumerable.Range(1, 9).Select(i => $"id={i} type_id={(i > 5 ? story : i % 2)} sort_id={20 - i}")]);
        // Each item, weapon and shield has the same number as its content. The contents from 500
        // on stand for kinds that do not go among the things.
        Tables.Fill<Content>([
            .. Enumerable.Range(1, 9).Select(i => $"id={i} type_id=1 type_value={i}"),
            .. new[] { Sword, Knife, Claymore }.Select(w => $"id={w} type_id=2 type_value={w}"),
            $"id={Shield} type_id=3 type_value={Shield}",
            "id=500 type_id=5",
            $"id={Fire} type_id=4 type_value={Fire}",
            "id=501 type_id=9",
            "id=502 type_id=6",
        ]);
    }

    void Add(params int[] contents)
    {
        foreach (int c in contents)
            inventory.AddOwnedItem(c, 1);
    }

    [Fact]
    public void There_is_room_for_99()
    {
        inventory.AddOwnedItem(1, 97);
        // 97 and 5 make 102, and what is above 99 is dropped without an error.
        inventory.AddOwnedItem(1, 5);
        inventory.AddOwnedItem(2, 200);
        inventory.AddOwnedItem(6, 1);
        inventory.AddOwnedItem(502, 1); // a word is no thing
        Assert.Equal(("1x99 2x99", "6x1"), (Show(Data.NormalOwnedItemList), Show(Data.ImportantOwendItemList)));
        // HasItem looks among the normal things only, so item 6 is not found though it is owned.
        Assert.Equal((true, false), (inventory.HasItem(1), inventory.HasItem(6)));
    }

    [Fact]
    public void A_gap_is_closed_among_things_and_filled_among_those_of_the_story()
    {
        Add(1, 2, 3, 6, 7, 8);
        inventory.UpdateSortList([2, 3, 1]);
        // Only one is held; asking for three removes it and leaves no negative count.
        inventory.RemoveOwnedItem(2, 3);
        inventory.RemoveOwnedItem(7, 1);
        Add(4, 9);
        // Item 4 comes at the end once 2 is gone, while 9 takes the very place that 7 left. The
        // sort list loses 2 but does not gain 4.
        Assert.Equal(("1x1 3x1 4x1", "6x1 9x1 8x1"), (Show(Data.NormalOwnedItemList), Show(Data.ImportantOwendItemList)));
        Assert.Equal([3, 1], Data.NormalOwnedItemSortIdList);
    }

    [Fact]
    public void Money_magic_and_stones_go_where_they_belong()
    {
        inventory.AddOwnedItem(500, 500);
        inventory.AddGil(9800);
        // 500 and 9800 make 10300. The purse stops at 9999, but the total of all earnings goes on,
        // and spending more than there is empties the purse without touching the total.
        Assert.Equal((9999, 10300), (Data.OwendGil, Data.TotalGil));
        inventory.RemoveGil(10000);
        Assert.Equal((0, 10300), (Data.OwendGil, Data.TotalGil));
        Add(Fire, 501);
        Assert.Equal([Fire, 501], Data.OwnedMagicList.Concat(Data.OwnedMagicStoneList));
        Assert.Empty(Data.NormalOwnedItemList);
    }

    [Fact]
    public void What_was_earned_counts_even_if_it_is_spent()
    {
        // Only the first row is a target for condition 0: the second is for another platform_type,
        // and the third answers to condition 5.
        Tables.Fill<Achievement>(
            "id=1 type=2 value=700 platform_type=4",
            "id=2 type=2 value=1 platform_type=1",
            "id=3 type=2 value=9 condition_value=5 platform_type=4"
        );
        inventory.AddGil(500);
        inventory.RemoveGil(500);
        var earned = Assert.Single(AchievementManager.Instance.GetTargets(AchievementManager.Type.OwnedGil, 0));
        Assert.Equal((500, false), (earned.ProgressCurrentValue, earned.Achieved));
        inventory.AddGil(200);
        // Progress does not fall: 3 is less than the 700 reached, so both the value and the
        // achievement stay.
        AchievementManager.Instance.SetProgress(AchievementManager.Type.OwnedGil, 3, 0, false); // less than there is
        Assert.Equal((700, true), (earned.ProgressCurrentValue, earned.Achieved));
        Assert.Equal(0, AchievementManager.Instance.GetTargets(AchievementManager.Type.OwnedGil, 5).Single().ProgressCurrentValue);
    }

    /// <summary>Sightings, the level of all, chests, and pages of the Diary: one is enough, two are not there.</summary>
    [Theory]
    [InlineData(AchievementManager.Type.PictureBookComplete)]
    [InlineData(AchievementManager.Type.MemberLevel)]
    [InlineData(AchievementManager.Type.ChestComplete)]
    [InlineData(AchievementManager.Type.LearningBlueMagic)]
    public void What_there_is_counts_as_soon_as_it_is_enough(AchievementManager.Type type)
    {
        party.Join(1);
        // Two goals for each type, one that is just met and one that is one too high, so that
        // counting too little or too much fails.
        Tables.Fill<Achievement>(
            $"id=1 type={(int)type} value={Least(type)} platform_type=4 achievment_id=one{type}",
            $"id=2 type={(int)type} value={Least(type) + 1} platform_type=4 achievment_id=two{type}"
        );
        // Only monster 11, thus book 1, has been met. That is enough for group 1, but group 2
        // holds only book 2, so the count is one.
        Tables.Fill<PictureBookGroup>("id=1 group=1 picture_book_id=1", "id=2 group=1 picture_book_id=2", "id=3 group=2 picture_book_id=2");
        Tables.Fill<PictureBook>("id=1 monster_id=11", "id=2 monster_id=12");
        Tables.Fill<Ability>("id=700 ability_group_id=9", "id=701 ability_group_id=9", "id=702 ability_group_id=1");
        PictureBookSaveManager.Instance.MonsterDefeats[11] = 3;
        // Both are learned, but only 700 is in ability group 9, so one page counts.
        Data.LearnedAbilityList.AddRange([700, 702]);
        Data.OpenChestCount = 1;
        // The values above were set directly, so the achievements know of them only after this
        // call.
        AchievementManager.Instance.UpdateUserStatus();
        Assert.Equal([true, false], AchievementManager.Instance.GetTargets(type, 0).Select(a => a.Achieved));
    }

    /// <summary>
    /// The level of all is that of the weakest member; the other three are set up to count one.
    /// </summary>
    static int Least(AchievementManager.Type type) =>
        type == AchievementManager.Type.MemberLevel ? Data.GetOwnedCharactersClone(false).Min(m => m.Parameter.ConfirmedLevel()) : 1;

    /// <summary>
    /// Within a type of item the smaller sort_id comes first: 5 3 1, then 4 2. The order chosen
    /// moves its own kind to the front and leaves the rest in theirs.
    /// </summary>
    [Theory]
    [InlineData(ItemOrganizeId.Item, "5 3 1 101 102 103 201 4 2")]
    [InlineData(ItemOrganizeId.Wepon, "101 102 103 201 5 3 1 4 2")]
    [InlineData(ItemOrganizeId.Armor, "201 101 102 103 5 3 1 4 2")]
    [InlineData(ItemOrganizeId.Name, "102 2 1 3 4 5 101 103 201")]
    public void Things_are_sorted(ItemOrganizeId order, string result)
    {
        // the sword (20) comes before the claymore (5) by name; the knife (10) stands between them by number
        Tables.Fill<NameSort>(
            $"id=9 content_id={Knife}",
            "id=10 content_id=2",
            $"id=1001 content_id={Sword}",
            $"id=1002 content_id={Claymore}"
        );
        Add(1, 2, 3, 4, 5, Sword, Knife, Claymore, Shield);
        // Now only the knife and item 2 have a place by name; whatever has none follows in the
        // order in which it was added.
        if (order == ItemOrganizeId.Name)
            Tables.Fill<NameSort>($"id=9 content_id={Knife}", "id=10 content_id=2");
        Assert.Equal(result, string.Join(' ', inventory.Sort(order).Select(i => i.ContentId)));
    }

    [Fact]
    public void The_warehouse_takes_what_is_free()
    {
        inventory.AddOwnedItem(1, 40);
        inventory.AddOwnedItem(6, 1);
        inventory.UpdateSortList([1]);
        // The moves run one after another as the results are compared. After 30 of 40 have gone,
        // 11 are too many for the 10 left; a thing of the story and one that is not owned are
        // refused.
        Assert.Equal(
            [true, false, false, false],
            new[] { (1, 30), (1, 11), (6, 1), (0, 1) }.Select(m => inventory.EntrustByWarehouse(m.Item1, m.Item2))
        );
        // The last 10 leave, and with them the entry in the sort list.
        Assert.True(inventory.EntrustByWarehouse(1, 10));
        Assert.Empty(Data.NormalOwnedItemSortIdList);
        inventory.AddOwnedItem(1, 95);
        // 95 in hand leave room for 4, so 10 are refused as a whole rather than in part, and 36 of
        // the 40 stay behind.
        Assert.Equal([false, true], new[] { 10, 4 }.Select(n => inventory.WithdrawByWarehouse(1, n)));
        Assert.Equal(("1x99", "1x36"), (Show(Data.NormalOwnedItemList), Show(Data.WarehouseItemList)));
        inventory.RemoveOwnedItem(1, 99);
        Assert.True(inventory.WithdrawByWarehouse(1, 36));
        // An emptied entry stays in the warehouse with a count of 0.
        Assert.Equal("1x0", Show(Data.WarehouseItemList));
    }

    [Fact]
    public void What_is_worn_stays_out_of_the_warehouse()
    {
        // This test needs a world of its own, so the shared one goes first. Dispose lets go of it
        // again at the end, which Party has to bear.
        party.Dispose();
        using var world = new Party();
        var hero = world.Join(1, Sword, Sword);
        Wear(hero, EquipSlotType.Slot1, Sword);
        Assert.True(inventory.HasImportantItem(Sword));
        // One of the swords is worn, so two cannot go, one can, and then nothing free is left.
        Assert.Equal([false, true, false], new[] { 2, 1, 1 }.Select(n => inventory.EntrustByWarehouse(Sword, n)));
        Assert.False(inventory.HasImportantItem(Sword));
        inventory.AddEquipmentsItems(hero.Id);
        Assert.Equal(2, Data.SearchOwnedItem(Sword)!.Count);
        // No member has the id 99, and that is an error, not a call without effect.
        Assert.ThrowsAny<Exception>(() => inventory.RemoveEquipmentsItems(99));
    }
}
