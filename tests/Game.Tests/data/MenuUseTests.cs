/*
 * Checks what items and spells do when used from the menu: whom they help, what they cost and when
 * they are refused. The constructor fills small tables in which an item or ability names a
 * function group, the group names functions with their values, and BattleExtraDesc adds the
 * amounts for items 1 to 4. Most tests ask first whether a use is possible, then carry it out and
 * compare HP, MP, conditions and stock. Tables, user data and descriptions are shared, so Dispose
 * resets the latter two along with the log sink.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Management;
using static Game.Tests.Data.Party;

namespace Game.Tests.Data;

/// <summary>
/// Items 1 potion, 2 ether, 3 antidote, 4 feather (revives), 5 strength seed, 6 book of fire for status 1, 7 scroll of fire for all, 8 tent
/// that does nothing by itself.
/// </summary>
public sealed class MenuUseTests : IDisposable
{
    readonly Party party = new();
    readonly OwnedItemClient inventory = new();
    readonly Action<string> sink = Log.Sink;

    public void Dispose()
    {
        Log.Sink = sink;
        BattleExtraDesc.Current = new();
        Data.Initialize();
        party.Dispose();
    }

    static UserDataManager Data => UserDataManager.Instance;

    public MenuUseTests()
    {
        Tables.Fill<Function>(
            "id=23 type_id=23",
            "id=11 type_id=11",
            "id=4 type_id=4",
            "id=47 type_id=47",
            "id=28 type_id=28",
            "id=34 type_id=34",
            "id=9 type_id=9",
            "id=49 type_id=49"
        );
        // Values refer onward: function 47 names the ability to teach in value2, function 11 the
        // condition to cure in value1, and function 49 two other groups of this table. Renumbering
        // a row here means following these references.
        Tables.Fill<FunctionGroup>(
            "id=1 function1_id=23",
            "id=2 function1_id=23 function2_id=11 function2_value1=5",
            "id=3 function1_id=4 function1_value1=9",
            $"id=4 function1_id=47 function1_value1=1 function1_value2={Fire}",
            $"id=5 function1_id=47 function1_value2={Fire}",
            "id=6 function1_id=28",
            "id=7 function1_id=34 function1_value2=4 function1_value3=50",
            "id=8 function1_id=23 function2_id=9 function2_value1=7",
            "id=9 function1_id=34 function1_value2=4 function1_value3=20 function2_id=11 function2_value1=5",
            "id=10 function1_id=49 function1_value1=7 function1_value2=9"
        );
        // Items 1, 2 and 4 share group 1, so only their entries in the battle description below
        // tell them apart.
        Tables.Fill<Item>(
            "id=1 menu_function_group_id=1",
            "id=2 menu_function_group_id=1",
            "id=3 menu_function_group_id=2",
            "id=4 menu_function_group_id=1",
            "id=5 menu_function_group_id=3",
            "id=6 menu_function_group_id=4 destroy_rate=100",
            "id=7 menu_function_group_id=5 destroy_rate=100",
            "id=8 menu_function_group_id=6"
        );
        Tables.Fill<Content>([
            .. Enumerable.Range(1, 8).Select(i => $"id={i} type_id=1 type_value={i}"),
            $"id={Fire} type_id=4 type_value={Fire}",
            .. new[] { Nothing, Sword }.Select(w => $"id={w} type_id=2 type_value={w}"),
            $"id={Bare} type_id=3 type_value={Bare}",
        ]);
        Tables.Fill<Parameter>("id=4 parameter_type_id=4");
        // The seed's function names group 9, which leads through this row to parameter 4 and the
        // value 3.
        Tables.Fill<ParameterGroup>("id=1 group_id=9 parameter_id=4 vertical_id=1 value=3");
        Tables.Fill<Condition>(
            "id=4 condition_type=4",
            "id=5 condition_type=10",
            "id=6 condition_type=5 game_over_target=1 recovery_invalid=1 attack_target=1"
        );
        // Item 1 has two entries, and the first, NO_ACT, must not hide the second. The potion
        // gives 5 x 10 = 50 HP and the ether 2 x 4 = 8 MP.
        BattleExtraDesc.Current = Json.Read<BattleExtraDesc>(
            """{"item_prog_list":[{"item_id":1,"item_prog":"NO_ACT"},{"item_id":1,"item_prog":"HEALING_POTION","data_a":5,"data_b":10},{"item_id":2,"item_prog":"ETHER","data_a":2,"data_b":4},{"item_id":3,"item_prog":"CURE_STATUS"},{"item_id":4,"item_prog":"CURE_DEAD","data_c":4}]}"""
        )!;
    }

    /// <summary>
    /// The columns are thing, HP, MP, condition, whether it helps, and HP and MP afterwards. 30 HP
    /// become 80, but 70 stop at 100; 7 MP become 15. Condition 0 stands for none.
    /// </summary>
    [Theory]
    [InlineData(1, 100, 20, 0, false, 100, 20)] // nothing is missing
    [InlineData(1, 30, 20, 0, true, 80, 20)]
    [InlineData(1, 70, 20, 0, true, 100, 20)]
    [InlineData(1, 0, 20, 6, false, 0, 20)] // too late
    [InlineData(2, 30, 7, 0, true, 30, 15)]
    [InlineData(3, 30, 20, 0, false, 30, 20)]
    [InlineData(3, 30, 20, 5, true, 30, 20)]
    [InlineData(4, 0, 20, 6, true, 25, 20)]
    [InlineData(4, 1, 20, 0, false, 1, 20)]
    [InlineData(8, 1, 1, 0, false, 1, 1)] // its script is not this client's
    public void Things_help_who_needs_them(int thing, int hp, int mp, int condition, bool helps, int hpAfter, int mpAfter)
    {
        Log.Sink = _ => { };
        var hero = party.Join(1, thing, thing);
        (hero.Parameter.CurrentHP, hero.Parameter.CurrentMP) = (hp, mp);
        Client.AddCondition(hero.Id, condition);
        Assert.Equal(helps, inventory.IsUseFunction(thing, hero.Id));
        Assert.Equal((hp, mp, 2), (hero.Parameter.CurrentHP, hero.Parameter.CurrentMP, Data.SearchOwnedItem(thing)!.Count)); // a question changes nothing
        if (!helps)
            return;
        // An unknown target refuses the use for everyone. Had the hero been healed here, a potion
        // would take him from 30 to 80 now and to 100 below, where 80 is expected.
        inventory.UseFunction(thing, hero.Id, 77);
        Assert.Equal(2, Data.SearchOwnedItem(thing)!.Count); // one of them does not exist
        inventory.UseFunction(thing, hero.Id);
        Assert.Equal((hpAfter, mpAfter, 1), (hero.Parameter.CurrentHP, hero.Parameter.CurrentMP, Data.SearchOwnedItem(thing)!.Count));
        Assert.DoesNotContain(hero.Parameter.CurrentConditionList, c => c.Id == condition);
    }

    [Fact]
    public void Seeds_raise_for_good_up_to_the_limit()
    {
        var hero = party.Join(1, 5);
        Assert.True(inventory.IsUseFunction(5, hero.Id));
        inventory.UseFunction(5, hero.Id);
        // 13 is 10 with the seed's 3 added, and the stack is gone once its last piece is used.
        Assert.Equal((13, null), (hero.Parameter.NaturalPower(), Data.SearchOwnedItem(5)));
        inventory.AddOwnedItem(5, 1);
        // Takes the place of the 3 from the seed: 10 + 89 = 99, where another seed is refused.
        hero.Parameter.AddtionalPower = 89;
        Assert.False(inventory.IsUseFunction(5, hero.Id));
    }

    [Fact]
    public void Books_teach_those_who_can_learn()
    {
        var hero = party.Join(1, 6, 7, 8);
        // Sets the order that is compared further down, after the only book has been used up.
        inventory.UpdateSortList([6, 7, 8]);
        Assert.False(inventory.IsUseNonTargetFunction(Data.SearchOwnedItem(6))); // not in the party
        CorpsClient.Instance.Set(0, hero.Id, Vorn.Defaine.User.CorpsId.Front);
        Assert.True(inventory.IsUseNonTargetFunction(Data.SearchOwnedItem(6)));
        var answers = new List<bool>();
        // The callback tells whether the use worked. The single book is gone after the first call,
        // so the second must answer false.
        inventory.UseNontargetFunction(6, answers.Add);
        inventory.UseNontargetFunction(6, answers.Add);
        Assert.Equal([true, false, true], answers.Append(hero.OwnedAbilityList.Exists(a => a.Ability.Id == Fire)));
        Assert.Equal([6, 7, 8], Data.NormalOwnedItemSortIdList); // the next book comes to its place
        // The hero already knows Fire from the book, but that does not stop the scroll, which is
        // refused only once it has been used itself.
        Assert.True(inventory.IsUseNonTargetFunction(Data.SearchOwnedItem(7)));
        inventory.UseNontargetFunction(7, null);
        inventory.AddOwnedItem(7, 1);
        Assert.False(inventory.IsUseNonTargetFunction(Data.SearchOwnedItem(7))); // the party has it
        inventory.UseNontargetFunction(8, answers.Add);
        // The tent answers true and yet stays in the bag.
        Assert.Equal((true, 1), (answers[^1], Data.SearchOwnedItem(8)!.Count));
    }

    /// <summary>
    /// The columns are the spell, the target's HP before, and after. The third spell has no
    /// process_prog and takes its amount from function group 7: 20 + 50 = 70.
    /// </summary>
    [Theory]
    [InlineData("menu_function_group_id=1 process_prog=HEAL data_b=7", 50, 78)] // 7 x 4 at the first level
    [InlineData("menu_function_group_id=1 process_prog=HEAL_ALL data_b=7", 50, 100)]
    [InlineData("menu_function_group_id=7", 20, 70)]
    public void Spells_heal_and_cost(string spell, int hp, int after)
    {
        Tables.Fill<Ability>($"id={Fire} type_id=2 use_value=15 ability_lv=1 {spell}");
        var (mage, other) = (party.Join(1), party.Join(1));
        Client.AddAbility(mage.Id, Fire);
        // The target is at full HP, so there is nothing to heal; with less HP the same question is
        // answered with yes.
        Assert.False(Client.IsUseAbility(Fire, mage.Id, other.Id, false));
        other.Parameter.CurrentHP = hp;
        Assert.True(Client.IsUseAbility(Fire, mage.Id, other.Id, false));
        // The unknown target 77 refuses the whole cast, and it must cost nothing: the mage has 20
        // MP and the cast costs 15, so the next one could not be paid otherwise.
        Assert.False(Client.UseAbilityByValue(mage.Id, Fire, [other.Id, 77], false));
        Assert.True(Client.UseAbilityByValue(mage.Id, Fire, [other.Id], false));
        Assert.False(Client.UseAbilityByValue(mage.Id, Fire, [other.Id], false)); // 5 MP are left
        Assert.Equal((5, after), (mage.Parameter.CurrentMP, other.Parameter.CurrentHP));
    }

    [Theory]
    [InlineData(0, true, "7")]
    [InlineData(8, true, "7")] // on stilts nobody has wet feet
    [InlineData(7, false, "7")] // once is enough
    [InlineData(9, false, "9")] // resists
    [InlineData(6, false, "6")] // lies on the ground
    public void Spells_give_conditions(int has, bool works, string after)
    {
        // The spell gives condition 7. That one erases 8 through erase group 1, while 9 keeps 7
        // away through condition group 3, so 8 ends as 7 and 9 stays 9.
        Tables.Fill<Condition>("id=6 condition_type=5", "id=7 erase_condition_group_id=1", "id=8", "id=9 condition_group_id=3");
        Tables.Fill<EraseConditionGroup>("id=1 group_id=1 type_id=3 erase_condition=8");
        Tables.Fill<ConditionGroup>("id=1 group_id=3 condition_id=7 type_id=1");
        Tables.Fill<Ability>($"id={Fire} type_id=2 use_value=15 ability_lv=1 menu_function_group_id=8 process_prog=FORCE_SET_STATUS");
        var mage = party.Join(1);
        Client.AddAbility(mage.Id, Fire);
        Client.AddCondition(mage.Id, has);
        Assert.Equal(works, Client.IsUseAbility(Fire, mage.Id, mage.Id, false));
        // Cast even when the question was answered with no, so that a refused spell is shown to
        // leave the conditions alone.
        Client.UseAbilityByValue(mage.Id, Fire, [mage.Id], false);
        Assert.Equal(after, string.Join(' ', mage.Parameter.CurrentConditionList.Select(c => c.Id)));
    }

    /// <summary>
    /// Function 49 leads to group 7 for one target and to group 9 for all. From 10 HP the first
    /// heals 50 and leaves condition 5; the second heals only 20 but cures it.
    /// </summary>
    [Theory]
    [InlineData(false, 60, "5")]
    [InlineData(true, 30, "")]
    public void Some_spells_do_one_thing_for_one_and_another_for_all(bool isAll, int hp, string conditions)
    {
        Tables.Fill<Ability>($"id={Fire} type_id=2 ability_lv=1 menu_function_group_id=10");
        var mage = party.Join(1);
        Client.AddAbility(mage.Id, Fire);
        mage.Parameter.CurrentHP = 10;
        mage.Parameter.CurrentConditionList.Clear();
        Client.AddCondition(mage.Id, 5);
        Assert.True(Client.IsUseAbility(Fire, mage.Id, mage.Id, isAll));
        Client.UseAbilityByValue(mage.Id, Fire, [mage.Id], isAll);
        // Condition 4 is left out of the comparison, as only condition 5 matters here.
        Assert.Equal(
            (hp, conditions),
            (mage.Parameter.CurrentHP, string.Join(' ', mage.Parameter.CurrentConditionList.Where(c => c.Id != 4).Select(c => c.Id)))
        );
    }
}
