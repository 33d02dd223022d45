/*
 * Puts characters through changes of job, equipment, spells, health, saves and formation, and
 * compares what comes out with short texts. xUnit makes a new instance of the class for a test
 * case, so a Party is built before it and disposed after it. Client calls take a character's id
 * and change the shared user data; the hero returned by Join is the live object there, so later
 * calls show on it until the list is cleared. Worn writes six slots in order, with "-" for an
 * empty one.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.UI;
using static Game.Tests.Data.Party;

namespace Game.Tests.Data;

public sealed class PartyTests : IDisposable
{
    readonly Party party = new();

    public void Dispose() => party.Dispose();

    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>
    /// Ids stay in list order, so a comparison fails on a wrong position as well as on a wrong
    /// command.
    /// </summary>
    static string Commands(OwnedCharacterData c) => string.Join(' ', c.CommandList.Select(x => x.Id));

    [Fact]
    public void A_character_joins_with_job_commands_and_empty_slots()
    {
        var hero = party.Join(1);
        Assert.Equal((1, "Hero 1", 1, 100, 20), (hero.Id, hero.Name, hero.JobId, hero.Parameter.CurrentHP, hero.Parameter.CurrentMP));
        Assert.Equal("- - - - - -", Worn(hero));
        Assert.Equal("4 1 3", Commands(hero));
        Assert.Equal([1, 2], hero.OwnedJobDataList.Select(j => j.Id));
        Assert.Equal([0, 0], hero.EquipmentAbilitys);
        Assert.Equal(2, party.Join(2).Id);
    }

    /// <summary>
    /// What an ability slot gives must go when the job goes. One slot brings the two-sword trait
    /// and the other a command, which is added at the end: "4 1 3" becomes "4 1 3 2".
    /// </summary>
    [Fact]
    public void A_change_of_job_takes_back_what_the_slots_gave()
    {
        var hero = party.Join(1);
        Client.SetJobAbility(hero.Id, 0, TwoSwords);
        Client.SetJobAbility(hero.Id, 1, 300 + Spells);
        Client.SetJobAbility(hero.Id, 1, 999); // no such content: nothing happens
        Assert.Equal((true, "4 1 3 2"), (hero.HasTwoSwordStyle, Commands(hero)));
        Assert.Equal([TwoSwords, 302], hero.EquipmentAbilitys);

        // The new job's command is set before the switch. Afterwards 2 stands before 3 and not at
        // the end, and job 2 has one empty ability slot where job 1 had two.
        Client.ChangeCommand(hero.Id, 2);
        Client.SwitchJob(hero.Id, 2);
        Assert.Equal((2, false, "4 1 2 3"), (hero.JobId, hero.HasTwoSwordStyle, Commands(hero)));
        Assert.Equal([0], hero.EquipmentAbilitys);

        Client.SwitchJob(hero.Id, 3); // known, but not released
        Assert.Equal(2, hero.JobId);
        // Unlike a job that is not released, which is passed over in silence, an unknown job
        // throws, and the commands must be as before the throw.
        Assert.Throws<OwnedCharacterClient.JobNotFoundException>(() => Client.ChangeCommand(hero.Id, 99));
        Assert.Equal("4 1 2 3", Commands(hero));
    }

    /// <summary>
    /// Steps are "slot=content" and run from left to right; a later choice may empty the other hand
    /// but not the reverse. With "1=101 2=201 1=103" the last step puts 103 in slot 1 and the
    /// shield drops out, while "1=103 2=201" keeps the shield and drops 103. A choice that is not
    /// allowed changes nothing: 102 in slot 2 without two swords, or 204 in slot 3.
    /// </summary>
    [Theory]
    [InlineData(false, "1=101 2=201", "101 201 - - - -")]
    [InlineData(false, "1=101 2=102", "101 - - - - -")]
    [InlineData(true, "1=101 2=102", "101 102 - - - -")]
    [InlineData(false, "1=101 2=201 1=103", "103 - - - - -")]
    [InlineData(false, "1=103 2=201", "- 201 - - - -")]
    [InlineData(false, "1=104 2=105", "104 105 - - - -")]
    [InlineData(false, "1=104 2=201", "- 201 - - - -")]
    [InlineData(false, "1=101 2=201 2=105", "- 105 - - - -")]
    [InlineData(false, "3=203 6=204 3=204", "- - 203 - - 204")]
    public void The_hand_just_chosen_keeps_its_thing(bool twoSwords, string steps, string worn)
    {
        var hero = party.Join(1, Sword, Knife, Claymore, Bow, Arrows, Shield, Mail, Ring);
        if (twoSwords)
            Client.AddAbility(hero.Id, TwoSwords);
        // "1=101" gives slot 1 from its first character and content 101 from the third on, so a
        // slot must be a single digit.
        foreach (string step in steps.Split(' '))
            Wear(hero, (EquipSlotType)(step[0] - '0'), int.Parse(step[2..]));
        Assert.Equal(worn, Worn(hero));
        // The stock keeps its own count of what is worn and where, and it must agree with the
        // slots. Sorting by the first slot noted for the hero gives the same order as the worn
        // text, since no case wears one content in two slots.
        Assert.Equal(
            worn.Split(' ').Where(w => w != "-"),
            Data.NormalOwnedItems.Values.Where(i => !i.IsRemoveItem && i.EquipCount > 0)
                .OrderBy(i => i.EquipInfolist[hero.Id][0])
                .Select(i => $"{i.ContentId}")
        );
    }

    /// <summary>
    /// Weapons are judged as a set over both hands. Status 1 takes 101 and shield 201, but with two
    /// swords 102 goes before the shield; 103 is worn alone though 201 is there, and 104 brings 105
    /// along. Status 2 holds the same pair with the hands exchanged.
    /// </summary>
    [Theory]
    [InlineData(1, false, "101 102 201 202 203 204 106", "101 201 203 - - 204")]
    [InlineData(2, false, "101 102 201 202 203", "201 101 203 - - -")]
    [InlineData(1, true, "101 102 201", "101 102 - - - -")]
    [InlineData(1, false, "103 201", "103 - - - - -")]
    [InlineData(1, false, "104 105 201", "104 105 - - - -")]
    [InlineData(1, false, "201", "- 201 - - - -")]
    [InlineData(1, false, "", "- - - - - -")]
    public void The_strongest_equipment_goes_together(int status, bool twoSwords, string items, string worn)
    {
        // The case without items is an empty text; unless empty parts are removed, int.Parse would
        // get "" and throw.
        var hero = party.Join(status, [.. items.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)]);
        if (twoSwords)
            Client.AddAbility(hero.Id, TwoSwords);
        Client.SetStrongestEquip(hero.Id);
        Assert.Equal(worn, Worn(hero));
        Client.RemoveAllEquip(hero.Id);
        Assert.Equal("- - - - - -", Worn(hero));
    }

    /// <summary>
    /// Stands in for a title's rules: choosing the one given thing sets off a new choice of the
    /// rest.
    /// </summary>
    sealed class Exacting(int thing) : Serial.Template.Management.EquipmentAbilityData
    {
        public override bool IsStrongestEquipAfterChangeEquip(int contentId) => contentId == thing;
    }

    /// <summary>Other titles have things with which all else is chosen anew.</summary>
    [Theory]
    [InlineData(Ring, EquipSlotType.Slot6, ReequipMode.MostPowerful, "101 201 203 - - 204")]
    [InlineData(Ring, EquipSlotType.Slot6, ReequipMode.UnsetGross, "- - - - - 204")]
    [InlineData(Mail, EquipSlotType.Slot3, ReequipMode.MostPowerful, "101 201 203 - - -")]
    public void Some_things_change_all_that_is_worn(int thing, EquipSlotType slot, ReequipMode mode, string worn)
    {
        var hero = party.Join(1, Sword, Knife, Shield, Mail, Ring);
        Serial.ProviderManager.Instance.SetupProvider(new Exacting(thing));
        SystemConfig.Instance.ReequipMode = mode;
        // The knife goes on first so that there is something to change. MostPowerful then
        // exchanges it for the sword, 101, and fills other slots, while UnsetGross leaves nothing
        // but the chosen ring. With the mail the ring stays off, although it is in stock.
        Wear(hero, EquipSlotType.Slot1, Knife);
        Wear(hero, slot, thing);
        SystemConfig.Instance.ReequipMode = ReequipMode.MostPowerful; // as others find it
        Assert.Equal(worn, Worn(hero));
    }

    /// <summary>
    /// There is one sword for two characters, so the order of the calls decides: the first takes it
    /// and the second finds none free.
    /// </summary>
    [Fact]
    public void One_piece_is_worn_once()
    {
        var (one, other) = (party.Join(1, Sword), party.Join(1));
        Client.SetStrongestEquip(one.Id);
        Client.SetStrongestEquip(other.Id);
        Assert.Equal(("101 - - - - -", "- - - - - -"), (Worn(one), Worn(other)));
    }

    /// <summary>
    /// A spell that comes in as an item reaches those already present and those who join later.
    /// Teaching it again gives null, and forgetting tells by its result whether there was something
    /// to forget.
    /// </summary>
    [Fact]
    public void All_members_know_the_magic_of_the_party()
    {
        var hero = party.Join(1);
        new OwnedItemClient().AddOwnedItem(Fire, 1);
        Assert.Equal([Fire], party.Join(2).OwnedAbilityList.Select(a => a.Ability.Id));
        Assert.Equal([Fire], hero.OwnedAbilityList.Select(a => a.Ability.Id));
        Assert.Null(Client.AddAbility(hero.Id, Fire));
        Assert.True(Client.ForgetAbility(hero.Id, Fire, false));
        Assert.False(Client.ForgetAbility(hero.Id, Fire, false));
    }

    [Fact]
    public void A_full_level_takes_no_more_spells()
    {
        var hero = party.Join(1);
        Assert.True(Client.SetSlotAbility(hero.Id, Fire));
        Assert.True(Client.SetSlotAbility(hero.Id, 13));
        Assert.True(Client.SetSlotAbility(hero.Id, 14));
        // The three spells fill level 1, and emptying its second slot takes out 13.
        Client.RemoveAbility(hero.Id, 1, (Vorn.Defaine.Master.AbilitySlotType)2);
        Assert.False(Client.SetSlotAbility(hero.Id, Fire)); // known already
        // Slot 1 still holds Fire, which must give way to 13. The newcomer goes to the end of the
        // list, hence 14 before 13.
        Assert.True(Client.SetAbility(hero.Id, 13, (Vorn.Defaine.Master.AbilitySlotType)1));
        Assert.Equal([14, 13], hero.OwnedAbilityList.Select(a => a.Ability.Id));
    }

    /// <summary>
    /// The input is 11, nothing, 13, 14, 12. Self leaves it as it is, gap included; the other
    /// orders move the gap to the end. By learning it follows the calls of AddAbility, 14, 13, 11,
    /// and then 12, which came through the job slot.
    /// </summary>
    [Theory]
    [InlineData(OrderlyType.Self, "11 - 13 14 12")]
    [InlineData(OrderlyType.LearningOrder, "14 13 11 12 -")]
    [InlineData(OrderlyType.MpAscendingOrder, "12 13 14 11 -")]
    [InlineData(OrderlyType.MpDescendingOrder, "14 11 13 12 -")]
    [InlineData(OrderlyType.Name, "14 11 13 12 -")]
    public void Ability_lists_have_orders(OrderlyType order, string result)
    {
        var hero = party.Join(1);
        foreach (int id in new[] { 14, 13, 11 })
            Client.AddAbility(hero.Id, id);
        Client.SetJobAbility(hero.Id, 0, TwoSwords); // has no place in the order of learning
        OwnedAbility Of(int id) => hero.OwnedAbilityList.Find(a => a.Ability.Id == id)!;
        var magic = MasterManager.GetData<Command>(Spells)!;
        // Sort hands back lists by command, so the command passed in is also the key to read the
        // result with.
        var sorted = Client.Sort(hero.Id, magic, [Of(11), null, Of(13), Of(14), Of(12)], order)[magic];
        Assert.Equal(result, string.Join(' ', sorted.Select(a => a is null ? "-" : $"{a.Ability.Id}")));
    }

    /// <summary>
    /// The last argument of SubtractionHp decides whether a blow may kill: 999 leaves 1 with false
    /// and 0 with true. The floor of 1 does not revive, as a further blow with false leaves 0 at 0.
    /// </summary>
    [Fact]
    public void Harm_and_help_keep_their_limits()
    {
        var hero = party.Join(1);
        Assert.Equal(1, Client.SubtractionHp(hero.Id, 999, false)!.Parameter.CurrentHP);
        Assert.Equal([4], hero.Parameter.CurrentConditionList.Select(c => c.Id));
        // The amount is negative and still heals, and it stops at the maximum of 100. Condition 4,
        // which came with the low health, goes again.
        Assert.Equal(100, Client.AddHp(hero.Id, -200)!.Parameter.CurrentHP);
        Assert.Empty(hero.Parameter.CurrentConditionList);
        Client.SubtractionHp(hero.Id, 999, true);
        Assert.Equal(0, Client.SubtractionHp(hero.Id, 5, false)!.Parameter.CurrentHP);
        Client.AddCondition(hero.Id, 5);
        // A condition is held once however often it is added, and 77, which is not in the list
        // afterwards, is passed over without an exception.
        Client.AddCondition(hero.Id, 5);
        Client.AddCondition(hero.Id, 77);
        Assert.Equal([4, 5], hero.Parameter.CurrentConditionList.Select(c => c.Id));
        Assert.Null(Client.AddHp(9, 1));
    }

    /// <summary>
    /// Comparing the text before and after covers whatever is written, without naming the values.
    /// Current and maximum health are raised by different amounts, 25 and 30, so that one cannot
    /// pass for the other.
    /// </summary>
    [Fact]
    public void A_saved_character_comes_back_the_same()
    {
        var hero = party.Join(1, Sword, Shield, Ring);
        Client.SetStrongestEquip(hero.Id);
        Client.AddAbility(hero.Id, Fire);
        Client.SetJobAbility(hero.Id, 1, 300 + Spells);
        Client.AddParameter(hero.Id, ParameterType.HP, 30);
        Client.AddHp(hero.Id, 25);
        Client.AddCondition(hero.Id, 5);
        string text = hero.ToJSON();
        // The list is emptied first; otherwise index 0 would still be the old object and not the
        // loaded one.
        Data.OwnedCharacterList.Clear();
        Client.AddFromJson(text, false, false);
        Assert.Equal(text, Data.OwnedCharacterList[0].ToJSON());

        new OwnedItemClient().RemoveOwnedItem(Sword, 1);
        Data.OwnedCharacterList.Clear();
        // The saved text still names the sword, which the stock no longer has, and an ability is
        // given an unknown id. Loading must get past both and keep the shield and the ring. The
        // many backslashes come from JSON texts held as strings within JSON texts.
        Client.AddFromJson(text.Replace("\\\"abilityId\\\\\\\":11", "\\\"abilityId\\\\\\\":9911"), false, false);
        Assert.Equal("- 201 - - - 204", Worn(Data.OwnedCharacterList[0])); // the sword is gone
    }

    [Fact]
    public void Beyond_the_ending_nobody_has_what_the_party_has_not()
    {
        var hero = party.Join(1, Sword);
        Client.SetStrongestEquip(hero.Id);
        // A member who is out of the party may keep a piece that the stock lacks, so the first
        // load still shows the sword. With isClear set, the stock decides for such a member too.
        Client.SetEnableCorps(hero.Id, false);
        new OwnedItemClient().RemoveOwnedItem(Sword, 1);
        string text = hero.ToJSON();
        string Load(bool isClear)
        {
            Data.OwnedCharacterList.Clear();
            Client.AddFromJson(text, isClear, false);
            return Worn(Data.OwnedCharacterList[0]);
        }
        Assert.Equal(("101 - - - - -", "- - - - - -"), (Load(false), Load(true)));
    }

    /// <summary>
    /// Fire, entered beforehand, must be gone, so the list is replaced and not extended. The second
    /// call adds no duplicates, and an unknown character is passed over.
    /// </summary>
    [Fact]
    public void Lessons_take_the_place_of_what_was_learned()
    {
        var hero = party.Join(1);
        hero.LearningAbilitys.Add(Fire);
        Client.SetTutorialData(hero.Id);
        Client.SetTutorialData(hero.Id);
        Client.SetTutorialData(99);
        Assert.Equal([882, 899, 924, 930, 337, 345], hero.LearningAbilitys);
    }

    /// <summary>
    /// Jobs 1 to 6 pair with 7 to 12 at a distance of 6, and numbers outside give 0.
    /// DEBUG_SwitchJob merely reckons, as 12 gives 6 without such a row; DEBUG_JobSwitch leaves a
    /// character alone when the partner is not in the table.
    /// </summary>
    [Fact]
    public void Developers_switch_between_paired_jobs()
    {
        Tables.Fill<Job>("id=1", "id=2", "id=7", "id=12", "id=13");
        Assert.Equal([0, 7, 12, 1, 6, 0], new[] { 0, 1, 6, 7, 12, 13 }.Select(Client.DEBUG_SwitchJob));
        var (one, other) = (party.Join(1), party.Join(1));
        other.JobId = 2;
        Client.DEBUG_JobSwitch();
        Assert.Equal((7, 2), (one.JobId, other.JobId)); // there is no job 8
        Client.DEBUG_JobSwitch();
        Assert.Equal(1, one.JobId);
    }

    sealed class Commune : OwnedAbilityClient.IOwnedAbilityClient
    {
        readonly List<OwnedAbility> abilities =
        [
            .. new[] { Fire, 13, 14 }.Select(id => new OwnedAbility(MasterManager.GetData<Ability>(id)!, null, 0)),
        ];

        public List<OwnedCharacterData> GetOwnedCharacterList() => Data.OwnedCharacterList;

        /// <summary>
        /// Hands out the list itself and not a copy, so what the client does to it can be read here
        /// afterwards.
        /// </summary>
        public List<OwnedAbility> GetNormalOwnedAbilityList() => abilities;
    }

    [Fact]
    public void Common_abilities_keep_their_order()
    {
        var commune = new Commune();
        var client = new OwnedAbilityClient(commune);
        // AsEnumerable is needed to reach LINQ's Reverse; the list's own Reverse turns it in place
        // and returns nothing.
        client.UpdateSortList(commune.GetNormalOwnedAbilityList().AsEnumerable().Reverse());
        client.AddOwnedAbility(Fire, 1);
        Assert.Equal([14, 13, Fire], commune.GetNormalOwnedAbilityList().Select(a => a.Ability.Id));
        client.Initialize();
        Assert.Empty(commune.GetNormalOwnedAbilityList());
    }

    /// <summary>
    /// Show writes the current party first and then the three stored formations. Set reaches the
    /// party and the first formation, SetSlot the named formation alone. After the switch to Slot2
    /// and the exchange, Slot2 still reads "0 9 0 0", which it could not if the party held its
    /// entries.
    /// </summary>
    [Fact]
    public void Formations_do_not_share_their_entries()
    {
        var corps = CorpsClient.Instance;
        corps.Set(0, 7, Vorn.Defaine.User.CorpsId.Back);
        corps.Set(4, 8, Vorn.Defaine.User.CorpsId.Back); // no such place
        corps.Set(-1, 8, Vorn.Defaine.User.CorpsId.Back);
        corps.SetSlot(UserDataManager.CorpsSlot.Slot2, 1, 9, Vorn.Defaine.User.CorpsId.Front);
        Assert.Equal("7 0 0 0|7 0 0 0|0 9 0 0|0 0 0 0", Show());
        corps.SwitchSlot(UserDataManager.CorpsSlot.Slot2);
        corps.SortByIndex(0, 1, false);
        Assert.Equal("9 0 0 0|9 0 0 0|0 9 0 0|0 0 0 0", Show());
        corps.Sort(9, 7); // nobody is 7: stays
        corps.SortByIndex(0, 3, false);
        corps.Sort(9, 7);
        Assert.Equal("9 0 0 0|0 0 0 9|0 9 0 0|0 0 0 0", Show());
        static string Show() =>
            string.Join('|', Data.CorpsSlots.Values.Prepend(Data.corpsList).Select(s => string.Join(' ', s.Select(c => c.CharacterId))));
    }
}
