/*
 * Plays a party through 4000 random deeds for each seed and checks after each one that bag,
 * warehouse, money, equipment and formation still agree. Live fills the master tables the deeds
 * need; then each step draws a hero, a slot and a deed, runs the deed, compares Totals from before
 * and after, and calls Check. The state under test lives in the shared UserDataManager.Instance,
 * so Dispose resets it and puts back the log sink that the constructor silenced. Failure messages
 * carry seed, step and deed.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;
using static Game.Tests.Data.Party;

namespace Game.Tests.Data;

/// <summary>Thousands of random deeds, after each of which everything must still fit together.</summary>
public sealed class LongLifeTests : IDisposable
{
    readonly Party party = new();
    readonly Action<string> sink = Log.Sink;

    public LongLifeTests() => Log.Sink = _ => { }; // many deeds are refused, and say so

    public void Dispose()
    {
        Log.Sink = sink;
        Data.Initialize();
        party.Dispose();
    }

    static UserDataManager Data => UserDataManager.Instance;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Nothing_is_lost_or_worn_twice(int seed)
    {
        // The seed fixes the sequence of draws, so a failure can be replayed from its message.
        // Adding, removing or reordering a draw changes every deed after it.
        var chance = new Chance(seed);
        Live();
        int[] things = [Sword, Knife, Claymore, Bow, Arrows, Lance, Shield, Buckler, Mail, Ring],
            magic = [Fire, 13, 14],
            skills = [TwoSwords, 300 + Spells];
        var inventory = new OwnedItemClient();
        // The upper bound of Int is exclusive, as Any needs for its index: this gives one to six
        // members.
        int members = chance.Int(1, 7);
        for (int i = 0; i < members; i++)
            party.Join(1 + chance.Int(0, 2));
        Data.IsTakeOverHarrowsteelEscapeCount = true;
        T Any<T>(IReadOnlyList<T> from) => from[chance.Int(0, from.Count)];
        for (int step = 0; step < 4000; step++)
        {
            // The hero is looked up anew at each step, because loading a save or deed 13 may have
            // put another object in the list. Those who are away are left out.
            var hero = Any(Data.OwnedCharacterList.FindAll(c => c.IsEnableCorps));
            var slot = (EquipSlotType)chance.Int(1, 7);
            // These values are drawn whether or not the deed uses them. The 33 is exclusive, so a
            // new case 33 is reached only if this bound is raised as well.
            int deed = chance.Int(0, 33),
                job = chance.Int(1, 3),
                thing = Any(things),
                place = chance.Int(0, 4);
            // Taken before the deed. Totals adds bag and warehouse together and sorts by content
            // id, so moving 3 knives to the warehouse, or sorting the bag, leaves it equal.
            var owned = Totals();
            switch (deed)
            {
                case 0:
                    inventory.AddOwnedItem(thing, chance.Int(1, 60));
                    break;
                case 1 or 2 or 3:
                    // Only a stack with a piece nobody wears may be put on: with 2 swords owned
                    // and 2 worn the deed does nothing.
                    if (Data.SearchOwnedItem(thing) is { } item && item.Count > item.EquipCount)
                        Client.SetEquip(hero.Id, slot, item);
                    break;
                case 4:
                    Client.SetStrongestEquip(hero.Id);
                    break;
                case 5:
                    Client.RemoveAllEquip(hero.Id);
                    break;
                case 6:
                    Client.SetStrongestEquipOfTargetSlot(hero.Id, slot);
                    break;
                case 7:
                    Client.ChangeCommand(hero.Id, job);
                    Client.SwitchJob(hero.Id, job);
                    break;
                case 8:
                    Client.SetJobAbility(hero.Id, chance.Int(0, 2), Any(skills));
                    break;
                case 9:
                    Client.RemoveJobAbility(hero.Id, chance.Int(0, 2));
                    break;
                case 10:
                    Client.AddAbility(hero.Id, Any(magic));
                    break;
                case 11:
                    Client.ForgetAbility(hero.Id, Any(magic), false);
                    break;
                case 12:
                    Client.SubtractionHp(hero.Id, chance.Int(0, 200), true);
                    Client.AddHp(hero.Id, chance.Int(0, 200));
                    break;
                case 13:
                    Client.SetOwnedCharacter(new(hero));
                    break;
                case 14:
                    // Never asks for more than are free. With 5 owned and 2 worn the draw runs
                    // from 1 to 3, so no worn piece is taken from under its wearer.
                    if (Data.SearchOwnedItem(thing) is { } spare && spare.Count > spare.EquipCount)
                        inventory.RemoveOwnedItem(thing, chance.Int(1, spare.Count - spare.EquipCount + 1));
                    break;
                case 15:
                    // The amount, 0 to 49, may be more than there is. Deeds 15 and 16 are not
                    // exempt from the comparison of totals, so too large a request must neither
                    // lose nor create anything.
                    inventory.EntrustByWarehouse(thing, chance.Int(0, 50));
                    break;
                case 16:
                    inventory.WithdrawByWarehouse(thing, chance.Int(0, 50));
                    break;
                case 17:
                    inventory.UpdateSortList(inventory.Sort((ItemOrganizeId)chance.Int(1, 7)).Select(i => i.ContentId));
                    break;
                case 18:
                    // Half the draws pass 0 instead of a hero. Places run from 0 to 3, matching
                    // the four entries Check expects in corpsList.
                    CorpsClient.Instance.Set(place, Any<int>([0, hero.Id]), (CorpsId)chance.Int(1, 3));
                    break;
                case 19:
                    CorpsClient.Instance.SwitchSlot((UserDataManager.CorpsSlot)chance.Int(0, 3));
                    break;
                case 20:
                    Client.Sort(
                        hero.Id,
                        MasterManager.GetData<Command>(Spells)!,
                        [.. hero.OwnedAbilityList],
                        (OrderlyType)chance.Int(1, 6)
                    );
                    break;
                case 21:
                    inventory.AddGil(chance.Int(0, 900));
                    inventory.RemoveGil(chance.Int(0, 900));
                    break;
                case 22:
                    // Saves only at steps divisible by ten, and so tries both ways of loading:
                    // step 40 loads anew, step 30 does not, step 33 does nothing.
                    if (step % 10 == 0)
                        SaveAndLoad(step % 20 == 0);
                    break;
                case 23:
                    Trade(thing, chance.Int(1, 30));
                    break;
                case 24:
                    Leave(hero);
                    break;
                case 25:
                    if (Data.OwnedCharacterList.Find(c => !c.IsEnableCorps) is { } away)
                        Return(away);
                    break;
                case 26:
                    // Those who are away still count here, since Leave only switches them off, so
                    // the list stops growing at eight.
                    if (Data.OwnedCharacterList.Count < 8)
                        party.Join(1 + chance.Int(0, 2));
                    break;
                case 27:
                    // The target comes from the whole list, so the spell may also be aimed at
                    // someone who is away.
                    Client.UseAbilityByValue(hero.Id, Fire, [Any(Data.OwnedCharacterList).Id], false);
                    Client.AddMp(hero.Id, 3);
                    break;
                case 28:
                    // This deed is not exempt from the comparison of totals, so the potion just
                    // added must be gone again after its use, however healthy the hero is.
                    inventory.AddOwnedItem(Potion, 1);
                    inventory.UseFunction(Potion, hero.Id);
                    break;
                case 29:
                    Client.AddExp(hero.Id, chance.Int(0, 30));
                    new StatusUpProvider().Execution(hero, step);
                    break;
                case 30:
                    Client.AddCondition(hero.Id, 5);
                    Client.RemoveCondition(hero.Id, 5, chance.Int(0, 2) == 0);
                    break;
                case 31:
                    CorpsClient.Instance.SetSlot((UserDataManager.CorpsSlot)chance.Int(0, 3), place, hero.Id, CorpsId.Back);
                    CorpsClient.Instance.SortByIndex(place, chance.Int(0, 4), true);
                    break;
                case 32:
                    Client.SetSlotAbility(hero.Id, Any(magic));
                    Client.ForgetAbility(hero.Id, Any(magic), true);
                    break;
            }
            // These deeds change a job or abilities. A hero who has just lost TwoSwords could
            // still hold two weapons, which Check refuses, so he is dressed again before anything
            // is compared.
            if (deed is 7 or 8 or 9 or 11 && Data.OwnedCharacterList.Contains(hero))
                Client.SetStrongestEquip(hero.Id); // as the screens do, since other things may be worn now
            string when = $"seed {seed}, step {step}, deed {deed}";
            // The exempt deeds may change the totals: 0 adds, 14 removes, 23 trades, 24 and 25
            // move worn things out and back with their wearer, and 26 brings in a newcomer who may
            // own things. A new deed of that kind must be added here.
            if (deed is not (0 or 14 or 23 or 24 or 25 or 26))
                Assert.True(owned.SequenceEqual(Totals()), when);
            Check(when);
        }
        // Whatever the draws were, each life ends with one full save and load.
        SaveAndLoad(true);
    }

    /// <summary>
    /// Not among the things drawn above, so only deed 28 adds or uses it. The same number serves as
    /// item id, content id and type value.
    /// </summary>
    const int Potion = 500;

    /// <summary>A shop that sells everything for 7, healing for 4 MP or a potion, and levels to reach.</summary>
    static void Live()
    {
        Tables.Fill<Product>([
            .. new[] { Sword, Knife, Claymore, Bow, Arrows, Lance, Shield, Buckler, Mail, Ring }.Select(t =>
                $"id={t} content_id={t} coefficient=7"
            ),
        ]);
        Tables.Fill<Function>("id=34 type_id=34");
        Tables.Fill<FunctionGroup>("id=1 function1_id=34 function1_value2=4 function1_value3=20");
        Tables.Fill<Item>($"id={Potion} type_id=1 menu_function_group_id=1");
        // The existing rows are read out before Fill is called, so they are kept beside the
        // potion. Only the columns named here are carried over; a deed that needs another one must
        // have it added.
        Tables.Fill<Content>([
            .. MasterManager.GetList<Content>().Select(c => $"id={c.Id} type_id={c.TypeId} type_value={c.TypeValue}"),
            $"id={Potion} type_id=1 type_value={Potion}",
        ]);
        // The abilities are written again in the same way, now each with menu function group 1,
        // the healing one.
        Tables.Fill<Ability>([
            .. MasterManager
                .GetList<Ability>()
                .Select(a =>
                    $"id={a.Id} type_id={a.TypeId} ability_group_id={a.AbilityGroupId} use_value={a.UseValue} ability_lv={a.AbilityLv} menu_function_group_id=1"
                ),
        ]);
        // One row for each pair of character 1 or 2 and job 1 or 2, which are the ones that Join
        // and deed 7 draw.
        Tables.Fill<IntermediateGrowthCurve>([
            .. new[] { (1, 1), (1, 2), (2, 1), (2, 2) }.Select(
                (g, i) => $"id={i} character_id={g.Item1} job_id={g.Item2} growth_curve_group_id=1 exp_table_group_id=1"
            ),
        ]);
        // Level n needs 10 x (n - 1) in all: 0 for level 1, 20 for level 3, 980 for level 99. Deed
        // 29 gives at most 29 at a time, so one gift can cross several levels.
        Tables.Fill<ExpTable>([.. Enumerable.Range(1, 99).Select(n => $"id={n} type_id=1 group_id=1 lv={n} total_exp={10 * (n - 1)}")]);
        Tables.Fill<GrowthCurve>([
            .. Enumerable
                .Range(1, 99)
                .Select(n => $"id={n} group_id=1 lv={n} insert_type_1=1 hp_value1=9 mp_value1=2 insert_type_2=1 strength=1"),
        ]);
    }

    /// <summary>Money and things change together, or not at all.</summary>
    static void Trade(int thing, int count)
    {
        // A thing without a stack counts as 0. It is asked again after the purchase, so the second
        // call sees the new count.
        int Owned() => Data.SearchOwnedItem(thing)?.Count ?? 0;
        var (money, owned) = (Data.OwendGil, Owned());
        bool bought = ShopUtility.BuyItem(thing, count);
        // Buying 5 must take exactly 35 gil and add exactly 5. A refusal must leave both numbers
        // as they were.
        Assert.Equal(bought ? (money - 7 * count, owned + count) : (money, owned), (Data.OwendGil, Owned()));
        // Whatever IsSale allows, Sell must then accept.
        if (Data.SearchOwnedItem(thing) is { } stack && ShopUtility.IsSale(stack))
            Assert.True(ShopUtility.Sell(stack, 1));
    }

    /// <summary>Who leaves takes along what he wears, and brings it back.</summary>
    static void Leave(OwnedCharacterData hero)
    {
        // The last active hero stays, since the loop draws its hero from the active ones and would
        // otherwise draw from an empty list.
        if (Data.OwnedCharacterList.Count(c => c.IsEnableCorps) < 2)
            return;
        // The worn things are taken out first, then the hero is switched off, and the recount
        // comes last, because Check compares EquipCount with what active heroes wear.
        new OwnedItemClient().RemoveEquipmentsItems(hero.Id);
        Client.SetEnableCorps(hero.Id, false);
        new OwnedItemClient().FiexedEquipCount();
    }

    /// <summary>
    /// The reverse of Leave: the worn things go back into the bag before the hero is active again,
    /// so that the recount finds a stack for each of them.
    /// </summary>
    static void Return(OwnedCharacterData hero)
    {
        new OwnedItemClient().AddEquipmentsItems(hero.Id);
        Client.SetEnableCorps(hero.Id, true);
        new OwnedItemClient().FiexedEquipCount();
    }

    /// <summary>How many there are of each thing, here and in the warehouse.</summary>
    static (int, int)[] Totals() =>
        [
            .. Data
                .NormalOwnedItems.Concat(Data.WarehouseItemList)
                .Where(i => i.Count > 0)
                .GroupBy(i => i.ContentId)
                .Select(g => (g.Key, g.Sum(i => i.Count)))
                .Order(),
        ];

    /// <summary>
    /// Writes the data as text, loads it and writes it again. The two texts must be equal, so a
    /// value that is dropped, altered or reordered on the way shows up here.
    /// </summary>
    static void SaveAndLoad(bool anew)
    {
        string text = Data.ToJSON(false);
        Load(text, anew);
        Assert.Equal(text, Data.ToJSON(false));
    }

    /// <summary>
    /// Holds the rules that every deed must keep, whether it was carried out or refused. The
    /// argument is only the message for a failure.
    /// </summary>
    static void Check(string when)
    {
        foreach (var hero in Data.OwnedCharacterList)
        {
            // Everyone has all six slots, the Fight command exactly once, and two ability places
            // in job 1 but one in any other.
            Assert.True(
                hero.EquipmentData.Count == 6
                    && hero.CommandList.Count(c => c.Id == Fight) == 1
                    && hero.EquipmentAbilitys.Count == (hero.JobId == 1 ? 2 : 1),
                when
            );
            // An ability that is set must also be owned. Empty places (0) and ids from 300 up are
            // not looked for.
            Assert.True(
                hero.EquipmentAbilitys.Where(id => id is > 0 and < 300).All(id => hero.OwnedAbilityList.Exists(a => a.Ability.Id == id)),
                when
            );
            // Counts real weapons in the first two slots: bow and arrows make one, sword and knife
            // make two, which only HasTwoSwordStyle permits.
            bool oneWeapon =
                hero.HasTwoSwordStyle
                || new[] { EquipSlotType.Slot1, EquipSlotType.Slot2 }.Count(s =>
                    hero.EquipmentData[s] is { Weapon: not null, IsRemoveItem: false, IsArrow: false }
                ) < 2;
            Assert.True(oneWeapon, when + ": two weapons " + Worn(hero));
        }
        Assert.True(
            Data.OwendGil is >= 0 and <= 9999
                && Data.corpsList.Count == 4
                && Data.NormalOwnedItemSortIdList.Distinct().Count() == Data.NormalOwnedItemSortIdList.Count,
            when
        );
        // A warehouse entry may stand at 0, unlike a stack in the bag, but no content may have two
        // entries.
        Assert.True(
            Data.WarehouseItemList.TrueForAll(i => i.Count is >= 0 and <= 99)
                && Data.WarehouseItemList.DistinctBy(i => i.ContentId).Count() == Data.WarehouseItemList.Count,
            when
        );
        foreach (var item in Data.NormalOwnedItems)
        {
            // Counts afresh what active heroes wear and compares it with the stored EquipCount.
            // Two heroes with a sword each need EquipCount 2 and at least 2 swords; things with
            // IsRemoveItem may be worn more often than they are owned.
            int worn = Data
                .OwnedCharacterList.Where(h => h.IsEnableCorps)
                .Sum(h => h.EquipmentData.Values.Count(i => i.ContentId == item.ContentId));
            Assert.True(
                item.Count is > 0 and <= 99 && item.EquipCount == worn && (item.IsRemoveItem || worn <= item.Count),
                $"{when}: {item.ContentId} worn {worn}, counted {item.EquipCount} of {item.Count}"
            );
        }
    }
}
