using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using static Game.Tests.Data.Party;
namespace Game.Tests.Data;

/// <summary>Thousands of random deeds, after each of which everything must still fit together.</summary>
public sealed class LongLifeTests : IDisposable
{
    readonly Party party = new();
    readonly Action<string> sink = Log.Sink;
    public LongLifeTests() => Log.Sink = _ => { }; // many deeds are refused, and say so
    public void Dispose() { Log.Sink = sink; party.Dispose(); }
    static UserDataManager Data => UserDataManager.Instance;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Nothing_is_lost_or_worn_twice(int seed)
    {
        var chance = new Chance(seed);
        int[] things = [Sword, Knife, Claymore, Bow, Arrows, Lance, Shield, Buckler, Mail, Ring], magic = [Fire, 13, 14], skills = [TwoSwords, 300 + Spells];
        for (int i = 0; i < 4; i++) party.Join(1 + i % 2);
        T Any<T>(IReadOnlyList<T> from) => from[chance.Int(0, from.Count)];
        for (int step = 0; step < 4000; step++)
        {
            var hero = Any(Data.OwnedCharacterList);
            var slot = (EquipSlotType)chance.Int(1, 7);
            int deed = chance.Int(0, 14), job = chance.Int(1, 3);
            switch (deed)
            {
                case 0: new OwnedItemClient().AddOwnedItem(Any(things), chance.Int(1, 60)); break;
                case 1 or 2 or 3: if (Data.SearchOwnedItem(Any(things)) is { } item && item.Count > item.EquipCount) Client.SetEquip(hero.Id, slot, item); break;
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
            }
            if (deed is 7 or 8 or 9 or 11) Client.SetStrongestEquip(hero.Id); // as the screens do, since other things may be worn now
            Check($"seed {seed}, step {step}, deed {deed}");
        }
        foreach (var hero in Data.OwnedCharacterList.ToArray())
        {
            string text = hero.ToJSON();
            Data.OwnedCharacterList.Clear();
            Client.AddFromJson(text, false, false);
            Assert.Equal(text, Data.OwnedCharacterList[0].ToJSON());
        }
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
        foreach (var item in Data.NormalOwnedItems.Values)
        {
            int worn = Data.OwnedCharacterList.Sum(h => h.EquipmentData.Values.Count(i => i.ContentId == item.ContentId));
            Assert.True(item.Count is > 0 and <= 99 && item.EquipCount == worn && (item.IsRemoveItem || worn <= item.Count), $"{when}: {item.ContentId} worn {worn}, counted {item.EquipCount} of {item.Count}");
        }
    }
}
