/*
 * Calls what lies behind the pages for items, members and skills, without opening a screen, and
 * reads the result from the user data. The Duel held by each test supplies the party; At and Count
 * look into it. Tests on trades and practice change a copy of a member, while those on items,
 * members and gained values change the party itself, which is given up with the Duel.
 */
using Game.Tests.Battle;
using Misc;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Debugs;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Management;
using Vorn.Systems;

namespace Game.Tests.Debug;

/// <summary>Pages of the makers' tools that change the party and what it owns.</summary>
public sealed class PartyPageTests : IDisposable
{
    readonly Duel duel = new();

    public void Dispose() => duel.Dispose();

    static UserDataManager Game => UserDataManager.Instance;

    /// <summary>
    /// corpsList holds only ids, so the member is looked up among the owned ones. An empty place
    /// has id 0, which fits nobody, and First then throws.
    /// </summary>
    static OwnedCharacterData At(int place) => Game.OwnedCharacterList.First(c => c.Id == Game.corpsList[place].CharacterId);

    /// <summary>
    /// Counts entries and not pieces. Entries marked IsRemoveItem can still be in the list and are
    /// left out.
    /// </summary>
    static int Count(ContentType type) => Game.NormalOwnedItemList.Count(i => !i.IsRemoveItem && i.TypeId == (int)type);

    [Fact]
    public void All_weapons_come_and_go_even_out_of_hands()
    {
        ItemDebugController.AddAll(ContentType.Weapon);
        Assert.All(Game.NormalOwnedItemList.Where(i => !i.IsRemoveItem && i.Weapon != null), i => Assert.Equal(99, i.Count));
        Assert.NotNull(At(0).EquipmentData[EquipSlotType.Slot1].Weapon);
        ItemDebugController.RemoveAll(ContentType.Weapon);
        Assert.Equal(0, Count(ContentType.Weapon));
        // An emptied hand is not null: the slot holds an item marked as removed.
        Assert.True(At(0).EquipmentData[EquipSlotType.Slot1].IsRemoveItem);
    }

    /// <summary>Who comes brings his things, who goes takes his own along, and somebody always stays.</summary>
    [Fact]
    public void Members_change_places()
    {
        var (ilse, bram) = (MasterManager.GetData<CharacterStatus>(1)!, MasterManager.GetData<CharacterStatus>(2)!);
        // Taken before anybody comes, to show at the end that the newcomer's weapons left with
        // him.
        int weapons = Count(ContentType.Weapon);
        MemberDebugController.Put(2, bram);
        Assert.Equal("2", $"{At(2).characterStatusId}");
        // Bram already stands at 2, so putting him at 0 swaps the two instead of doubling him.
        MemberDebugController.Put(0, bram);
        Assert.Equal((2, 1), (At(0).characterStatusId, At(2).characterStatusId));
        MemberDebugController.Put(0, null);
        // After Bram has gone, Ilse is the last one, and this call must leave her where she is.
        MemberDebugController.Put(2, null);
        Assert.Equal(ilse, At(2).CharacterStatus);
        Assert.Single(Game.corpsList, c => c.CharacterId != 0);
        Assert.Equal(weapons, Count(ContentType.Weapon));
    }

    [Fact]
    public void Trades_teach_what_their_levels_teach_and_values_become_what_is_asked_for()
    {
        var member = new OwnedCharacterData(At(0));
        // Takes the first trade that has a job row and teaches something above level 1, so that
        // going back to 1 later is a real step down.
        var trade = MasterManager
            .GetList<Learning>()
            .Where(l => l is { TypeId: 5, Value1: > 1 })
            .GroupBy(l => l.JobId)
            .First(g => MasterManager.GetData<Job>(g.Key) != null);
        member.OwnedJobDataList.Add(new() { Id = trade.Key, Level = 1 });
        int top = trade.Max(l => l.Value1);
        SkillDebugController.SetTrade(member, trade.Key, top);
        Assert.Equal(top, member.OwnedJobDataList[^1].Level);
        Assert.All(trade, l => Assert.Contains(l.ContentId, member.LearningAbilitys));
        SkillDebugController.SetTrade(member, trade.Key, 1);
        // Going down lowers the level but takes back nothing that was learned.
        Assert.Equal((1, true), (member.OwnedJobDataList[^1].Level, member.LearningAbilitys.Contains(trade.First().ContentId)));
    }

    [Fact]
    public void What_was_gained_is_set_and_not_added()
    {
        var page = new SkillDebugController();
        var power = page.Parts().OfType<CommonNumber>().First(p => p.Text.StartsWith($"{ParameterType.Power}"));
        // The gain is set to 0 first, so that natural is the value without it. Reading 10 twice
        // must then give 10 more, not 20.
        power.Read("0");
        int natural = ParameterUtility.GetValue(At(0), ParameterType.Power);
        power.Read("10");
        power.Read("10");
        Assert.Equal(natural + 10, ParameterUtility.GetValue(At(0), ParameterType.Power));
    }

    [Fact]
    public void Practice_turns_an_ability_into_its_higher_forms_in_the_same_place()
    {
        var member = new OwnedCharacterData(At(0));
        // Any three abilities with content will do, since the chain below is made by hand and
        // links them in this order.
        int[] forms = [.. MasterManager.GetList<Ability>().Where(a => Content(a.Id) != null).Select(a => a.Id).Take(3)];
        MagicLevelAcquisitionTableList[] chain =
        [
            new() { current_ability_id = forms[0], next_ability_id = forms[1] },
            new() { current_ability_id = forms[1], next_ability_id = forms[2] },
        ];
        // The member begins with the middle form, so both directions are open. 7777 stands for a
        // neighbour in the sort order that must keep its place.
        member.OwnedAbilityList = [new(MasterManager.GetData<Ability>(forms[1])!, Content(forms[1]), 0)];
        member.SortOrderOwnedAbilityIds.Clear();
        member.SortOrderOwnedAbilityIds.AddRange([7777, forms[1]]);
        // Level 3 leads to the third form, 9 goes past the end of the chain and stays there, and 1
        // leads all the way back to the first. The member is carried over from one turn to the
        // next.
        foreach (var (level, form) in new[] { (3, forms[2]), (9, forms[2]), (1, forms[0]) })
        {
            int practice = MemberSkill.Reach(level);
            MemberSkill.Train(member, member.OwnedAbilityList[0].ContentId, practice, chain);
            Assert.Equal((form, practice), (member.OwnedAbilityList[0].Ability.Id, member.OwnedAbilityList[0].SkillLevel));
            Assert.Equal([7777, form], member.SortOrderOwnedAbilityIds);
        }

        static Content? Content(int ability) => ContentUtitlity.GetContentOfTypeValue(ContentType.Ability, ability);
    }

    [Fact]
    public void Evasion_has_levels_of_its_own()
    {
        // 250 points are level 3, and level 3 begins at 200, which fits 100 points a level with
        // level 1 starting at 0.
        Assert.Equal(3, MemberSkill.LevelOf(SkillLevelTarget.PhysicalAvoidance, 250));
        Assert.Equal(200, MemberSkill.Reach(SkillLevelTarget.PhysicalAvoidance, 3));
    }
}
