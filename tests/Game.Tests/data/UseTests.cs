/*
 * Checks what a party member may use in battle and in the menu, what a battle result reports, and
 * how experience boosts round. Mage is the common start for most of it: it fills the tables first
 * and then drives Client, so that the hero has a job, a command and one ability. Tables and
 * managers are shared outside the test object, so each test writes the rows it needs and Dispose
 * clears what was forbidden before it lets the party go.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.Systems;
using static Game.Tests.Data.Party;

namespace Game.Tests.Data;

public sealed class UseTests : IDisposable
{
    readonly Party party = new();

    public void Dispose()
    {
        // This set belongs to the singleton and not to the party field, so ids a test has added
        // are taken out here.
        UserDataManager.Instance.CurrentlyInvalidContentIds.Clear();
        party.Dispose();
    }

    /// <summary>A member with fire (4 MP) and the command for it.</summary>
    OwnedCharacterData Mage()
    {
        // Fire costs 4 MP and hangs on condition group 7. Abilities 20 and 21 are there for the
        // commands further down, where the range of 21 finds no target because the hero is alone.
        Tables.Fill<Ability>(
            $"id={Fire} type_id=2 ability_group_id=1 use_value=4 ability_lv=1 menu_function_group_id=1 battle_function_group_id=1 condition_group_id=7",
            "id=20 type_id=2",
            "id=21 renge_id=12"
        );
        // Condition 5 is in both groups: through 7 it stops Fire, through 8 it stops a command.
        Tables.Fill<ConditionGroup>("id=1 group_id=7 condition_id=5", "id=2 group_id=8 condition_id=5");
        var hero = party.Join(1);
        Client.ChangeCommand(hero.Id, 2);
        Client.SwitchJob(hero.Id, 2);
        Client.AddAbility(hero.Id, Fire);
        return hero;
    }

    /// <summary>
    /// With a cost of 4, 4 MP is just enough and 3 is one short. The last two rows have MP to
    /// spare, so only the condition or the place can refuse; the place counts in the menu and
    /// leaves battle free.
    /// </summary>
    [Theory]
    [InlineData(4, 0, 0, true, true)]
    [InlineData(3, 0, 0, false, false)]
    [InlineData(20, 5, 0, false, false)] // a condition forbids it
    [InlineData(20, 0, Fire, true, false)] // the place forbids it
    public void Abilities_need_a_command_mp_and_a_free_mind(int mp, int condition, int invalid, bool inBattle, bool inMenu)
    {
        var hero = Mage();
        hero.Parameter.CurrentMP = mp;
        // Rows with 0 go through the same calls, and the first row expects that 0 forbids nothing.
        Client.AddCondition(hero.Id, condition);
        UserDataManager.Instance.CurrentlyInvalidContentIds.Add(invalid);
        var spells = MasterManager.GetData<Command>(Spells)!;
        var fire = hero.OwnedAbilityList[0];
        Assert.Equal(
            (inBattle, inMenu),
            (AbilityUtility.CanUseBattleAbility(hero, spells, fire, false), AbilityUtility.CanUseMenuAbility(hero, fire))
        );
        // Whatever the row, the ability leads back to Spells, and under Fight it is refused.
        Assert.Equal(Spells, AbilityUtility.GetCommand(hero, fire.Ability)?.Id);
        Assert.False(AbilityUtility.CanUseBattleAbility(hero, MasterManager.GetData<Command>(Fight)!, fire, true));
    }

    /// <summary>
    /// The hero bears condition 5 in each row. A list opens if he owns an ability of its group:
    /// Fire is in group 1, and nothing he has is in 9. That condition 5 forbids Fire itself does
    /// not close the list.
    /// </summary>
    [Theory]
    [InlineData("execution_type=1 ability_id=20", true)]
    [InlineData("execution_type=1 ability_id=21", false)] // for the others, but there are none
    [InlineData("execution_type=1 condition_group_id=8", false)]
    [InlineData("execution_type=1 release_type=4 release_value1=1 release_value2=2", false)] // a partner is missing
    [InlineData("execution_type=1 release_type=1", true)]
    [InlineData("execution_type=1 release_type=1 release_value1=3", false)] // no such weapon in the hands
    [InlineData("execution_type=2 list_type=2 ability_group_id=1", true)]
    [InlineData("execution_type=2 list_type=2 ability_group_id=9", false)]
    [InlineData("execution_type=2 list_type=1", false)]
    public void Commands_tell_whether_they_can_be_used(string command, bool available)
    {
        var hero = Mage();
        Client.AddCondition(hero.Id, 5);
        Tables.Fill<Command>($"id=50 {command}");
        Assert.Equal(
            available,
            CommandUtility.IsAvailable(
                hero,
                MasterManager.GetData<Command>(50)!,
                [hero],
                [.. UserDataManager.Instance.NormalOwnedItems.Values]
            )
        );
    }

    [Fact]
    public void A_result_tells_what_a_battle_changed()
    {
        // Total 10 is level 1 of the job and 20 is level 2, so going from 12 to 20 gains 8 points
        // and just reaches the next level.
        Tables.Fill<ExpTable>(
            "id=1 type_id=101 group_id=2 lv=1 total_exp=10",
            "id=2 type_id=101 group_id=2 lv=2 total_exp=20",
            "id=3 type_id=1 group_id=1 lv=2 total_exp=100"
        );
        var before = Mage();
        before.OwnedJob!.CurrentProficiency = 12;
        // The differences below only show if the copy has a job and abilities of its own.
        var after = new OwnedCharacterData(before);
        after.AdditionalExp += 7;
        after.OwnedJob!.CurrentProficiency = 20;
        after.OwnedAbilityList[0].SkillLevel = 100;
        after.LearningAbilitys.Add(TwoSwords);
        var result = new BattleResultData.BattleResultCharacterData(before, after);
        Assert.Equal(
            (7, 8, true, true, false),
            (result.GetExp, result.GetABP, result.IsJobProficiencyLevelUp, result.IsAbilityLevelUp, result.IsStatusUp)
        );
        Assert.Equal([TwoSwords], result.LearningList);
        // Luck is raised only now, since the first result had to report IsStatusUp as false. In
        // the second, AbilityList names the new ability 20 alone and not Fire, whose level merely
        // rose.
        after.Parameter.AddtionalLuck++;
        after.OwnedAbilityList.Add(new(MasterManager.GetData<Ability>(20)!, null, 0));
        result = new(before, after);
        Assert.Equal((true, 20), (result.IsLevelUp, Assert.Single(result.AbilityList).Ability.Id));
        // 7 shared among 3 gives 2 each; the remainder is dropped.
        Assert.Equal(2, new BattleResultData { GetExp = 7, DistributionExpCount = 3 }.DistributionExp);
    }

    /// <summary>
    /// Half of 35 is 17.5 and becomes 18, half of 1 becomes 1. A rate of 0 gives nothing, so
    /// rounding up adds no point to zero.
    /// </summary>
    [Theory]
    [InlineData(2, 35, 70)]
    [InlineData(0.5f, 35, 18)]
    [InlineData(0.5f, 1, 1)]
    [InlineData(0, 99, 0)]
    public void Boosts_round_up(float rate, int value, int result)
    {
        CheatSettingsClient.Instance.SetExpRate(rate);
        Assert.Equal(result, CheatSettingsClient.Instance.GetResultExp(value));
        // The rate sits on a shared client, so it goes back to 1.
        CheatSettingsClient.Instance.SetExpRate(1);
    }
}
