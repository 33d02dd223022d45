using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.UI;
using static Game.Tests.Data.Party;
namespace Game.Tests.Data;

/// <summary>Thousands of random deeds, after each of which everything must still fit together.</summary>
public sealed class LongLifeTests : IDisposable
{
    readonly Party party = new();
    readonly Action<string> sink = Log.Sink;
    public LongLifeTests() => Log.Sink = _ => { }; // many deeds are refused, and say so
    public void Dispose() { Log.Sink = sink; Data.Initialize(); party.Dispose(); }
    static UserDataManager Data => UserDataManager.Instance;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Nothing_is_lost_or_worn_twice(int seed)
    {
        var chance = new Chance(seed);
        int[] things = [Sword, Knife, Claymore, Bow, Arrows, Lance, Shield, Buckler, Mail, Ring], magic = [Fire, 13, 14], skills = [TwoSwords, 300 + Spells];
        var inventory = new OwnedItemClient();
        int members = chance.Int(1, 7);
        for (int i = 0; i < members; i++) party.Join(1 + chance.Int(0, 2));
        Data.IsTakeOverHarrowsteelEscapeCount = true;
        T Any<T>(IReadOnlyList<T> from) => from[chance.Int(0, from.Count)];
        for (int step = 0; step < 4000; step++)
        {
            var hero = Any(Data.OwnedCharacterList);
            var slot = (EquipSlotType)chance.Int(1, 7);
            int deed = chance.Int(0, 23), job = chance.Int(1, 3), thing = Any(things), place = chance.Int(0, 4);
            var owned = Totals();
            switch (deed)
            {
                case 0: inventory.AddOwnedItem(thing, chance.Int(1, 60)); break;
                case 1 or 2 or 3: if (Data.SearchOwnedItem(thing) is { } item && item.Count > item.EquipCount) Client.SetEquip(hero.Id, slot, item); break;
                case 4: Client.SetStrongestEquip(hero.Id); break;
                case 5: Client.RemoveAllEquip(hero.Id); break;
                case 6: Client.SetStrongestEquipOfTargetSlot(hero.Id, slot); break;
                case 7: Client.ChangeCommand(hero.Id, job); Client.SwitchJob(hero.Id, job); break;
                case 8: Client.SetJobAbility(hero.Id, chance.Int(0, 2), Any(skills)); break;
                case 9: Client.RemoveJobAbility(hero.Id, chance.Int(0, 2)); break;
                case 10: Client.AddAbility(hero.Id, Any(magic)); break;
                case 11: Client.ForgetAbility(hero.Id, Any(magic), false); break;
                case 12: Client.SubtractionHp(hero.Id, chance.Int(0, 200), true); Client.AddHp(hero.Id, chance.Int(0, 200)); break;
                case 13: Client.SetOwnedCharacter(new(hero)); break;
                case 14: if (Data.SearchOwnedItem(thing) is { } spare && spare.Count > spare.EquipCount) inventory.RemoveOwnedItem(thing, chance.Int(1, spare.Count - spare.EquipCount + 1)); break;
                case 15: inventory.EntrustByWarehouse(thing, chance.Int(0, 50)); break;
                case 16: inventory.WithdrawByWarehouse(thing, chance.Int(0, 50)); break;
                case 17: inventory.UpdateSortList(inventory.Sort((ItemOrganizeId)chance.Int(1, 7)).Select(i => i.ContentId)); break;
                case 18: CorpsClient.Instance.Set(place, Any<int>([0, hero.Id]), (CorpsId)chance.Int(1, 3)); break;
                case 19: CorpsClient.Instance.SwitchSlot((UserDataManager.CorpsSlot)chance.Int(0, 3)); break;
                case 20: Client.Sort(hero.Id, MasterManager.GetData<Command>(Spells)!, [.. hero.OwnedAbilityList], (OrderlyType)chance.Int(1, 6)); break;
                case 21: inventory.AddGil(chance.Int(0, 900)); inventory.RemoveGil(chance.Int(0, 900)); break;
                case 22: if (step % 10 == 0) SaveAndLoad(step % 20 == 0); break;
            }
            if (deed is 7 or 8 or 9 or 11 && Data.OwnedCharacterList.Contains(hero)) Client.SetStrongestEquip(hero.Id); // as the screens do, since other things may be worn now
            string when = $"seed {seed}, step {step}, deed {deed}";
            if (deed is not (0 or 14)) Assert.True(owned.SequenceEqual(Totals()), when);
            Check(when);
        }
        SaveAndLoad(true);
    }

    /// <summary>How many there are of each thing, here and in the warehouse.</summary>
    static (int, int)[] Totals() => [.. Data.NormalOwnedItems.Concat(Data.WarehouseItemList).Where(i => i.Count > 0).GroupBy(i => i.ContentId).Select(g => (g.Key, g.Sum(i => i.Count))).Order()];

    static void SaveAndLoad(bool anew)
    {
        string text = Data.ToJSON(false);
        Load(text, anew);
        Assert.Equal(text, Data.ToJSON(false));
    }

    static void Check(string when)
    {
        foreach (var hero in Data.OwnedCharacterList)
        {
            Assert.True(hero.EquipmentData.Count == 6 && hero.CommandList.Count(c => c.Id == Fight) == 1 && hero.EquipmentAbilitys.Count == (hero.JobId == 1 ? 2 : 1), when);
            Assert.True(hero.EquipmentAbilitys.Where(id => id is > 0 and < 300).All(id => hero.OwnedAbilityList.Exists(a => a.Ability.Id == id)), when);
            bool oneWeapon = hero.HasTwoSwordStyle || new[] { EquipSlotType.Slot1, EquipSlotType.Slot2 }.Count(s => hero.EquipmentData[s] is { Weapon: not null, IsRemoveItem: false, IsArrow: false }) < 2;
            Assert.True(oneWeapon, when + ": two weapons " + Worn(hero));
        }
        Assert.True(Data.OwendGil is >= 0 and <= 9999 && Data.corpsList.Count == 4 && Data.NormalOwnedItemSortIdList.Distinct().Count() == Data.NormalOwnedItemSortIdList.Count, when);
        Assert.True(Data.WarehouseItemList.TrueForAll(i => i.Count is >= 0 and <= 99) && Data.WarehouseItemList.DistinctBy(i => i.ContentId).Count() == Data.WarehouseItemList.Count, when);
        foreach (var item in Data.NormalOwnedItems)
        {
            int worn = Data.OwnedCharacterList.Sum(h => h.EquipmentData.Values.Count(i => i.ContentId == item.ContentId));
            Assert.True(item.Count is > 0 and <= 99 && item.EquipCount == worn && (item.IsRemoveItem || worn <= item.Count), $"{when}: {item.ContentId} worn {worn}, counted {item.EquipCount} of {item.Count}");
        }
    }
}
