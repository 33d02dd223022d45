/*
 * Asks the title's job provider when abilities are learned, what equipment they allow, what counts
 * as learned, when a job is mastered and what a change of job does to abilities and parameters.
 * The constructor puts the title's providers in place, and the tests reach them through Jobs. Rows
 * come from the title's own table or are filled in by the test, so the expected numbers can be
 * worked out from what stands beside them. Jobs released along the way lie in the UserDataManager
 * singleton, which Dispose initializes before it lets the party go.
 */
using Engine;
using Game.Tests.Data;
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;

namespace Game.Tests.Serials;

/// <summary>The title's jobs: what they teach, and who has mastered them.</summary>
public sealed class JobTests : IDisposable
{
    readonly Party party = new();

    public JobTests() => Title.Use();

    public void Dispose()
    {
        UserDataManager.Instance.Initialize();
        party.Dispose();
    }

    static Serial.Template.Management.JobInfomationData Jobs => ProviderManager.Instance.JobInfomationProvider;

    /// <summary>
    /// The last column lists the contents that are levels of one ability: 923 belongs to a row of
    /// six, 918 to 923, and is itself learned at level 7 of job 20. An ability can be listed and
    /// yet have no level or job, as 874 is, and one without contents gives two zeros and an empty
    /// list.
    /// </summary>
    [Theory]
    [InlineData(886, 6, 2, "886")]
    [InlineData(923, 7, 20, "918 919 920 921 922 923")]
    [InlineData(926, 3, 5, "924 925 926 927 928 929")]
    [InlineData(874, 0, 0, "874")]
    [InlineData(1, 0, 0, "")]
    public void Abilities_are_learned_at_a_level_of_a_job(int ability, int level, int job, string levels)
    {
        // The title's own file is loaded here, so these cases depend on its data and change with
        // it.
        Learning.Table.Load(File.ReadAllText(Path.Combine(Assets.Folder, MasterTableInfo.GroupName, Learning.Table.Name + ".csv")));
        Assert.Equal(
            (level, job, levels),
            (
                Jobs.GetAbilityLearningLevel(ability),
                Jobs.GetAbilityLearningJob(ability),
                string.Join(' ', Jobs.GetAbilityCategoryContentIdList(ability))
            )
        );
    }

    [Theory]
    [InlineData(317, "178 188", "177 189")]
    [InlineData(318, "215 218 240", "216 226")]
    [InlineData(348, "127 144", "135 142")]
    [InlineData(0, "", "178 215")]
    public void Abilities_allow_equipment(int ability, string allowed, string others)
    {
        var member = party.Join(1);
        member.EquipmentAbilitys[0] = ability;
        // With no ability in the slot the allowed text is empty. Ids drops empty entries, so this
        // check then passes over nothing instead of failing to parse "".
        Assert.All(Ids(allowed), id => Assert.True(Jobs.CanEquipped(member, id)));
        Assert.All(Ids(others), id => Assert.False(Jobs.CanEquipped(member, id)));
        static IEnumerable<int> Ids(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse);
    }

    [Fact]
    public void What_is_known_at_several_levels_counts_once()
    {
        // 924 to 929 are levels of one ability, of which the highest known one stands for all. The
        // first member thus has two, 880 and 926. The second knows the same ability up to 928, so
        // the two members together still have two and not three.
        OwnedCharacterData one = party.Join(1),
            two = party.Join(2);
        one.IsEnableCorps = two.IsEnableCorps = true;
        one.LearningAbilitys.Clear(); // what they brought along
        two.LearningAbilitys.Clear();
        one.LearningAbilitys.AddRange([924, 925, 926, 880]);
        two.LearningAbilitys.AddRange([924, 925, 926, 927, 928]);
        Assert.Equal([880, 926], Jobs.GetLearnedJobAbilitys(one));
        Assert.Equal(
            (74, 2, 2),
            (Jobs.GetLearnedAbilityMaxCount(), Jobs.GetLearnedAbilityCurrentCount(one), Jobs.GetLearnedAbilityCountInAllCharacter())
        );
        // The list of all ids has one entry for each ability, 74 in all, and shows the level the
        // member has reached: 926 is in it and 924 is not.
        Assert.Equal(
            (74, true, false),
            (
                Jobs.GetLearnedAbilityAllIds(one).Count(),
                Jobs.GetLearnedAbilityAllIds(one).Contains(926),
                Jobs.GetLearnedAbilityAllIds(one).Contains(924)
            )
        );
        // Job 22 adds 876 and 874 to what is learned and to the list of all, 74 + 2 = 76, but the
        // current count stays at 2.
        one.JobId = 22;
        Assert.Equal([880, 926, 876, 874], Jobs.GetLearnedJobAbilitys(one));
        Assert.Equal((2, 76), (Jobs.GetLearnedAbilityCurrentCount(one), Jobs.GetLearnedAbilityAllIds(one).Count()));
    }

    /// <summary>Jobs 2 to 22 are mastered with 100 points.</summary>
    void Master(OwnedCharacterData member, params IEnumerable<int> jobs)
    {
        Tables.Fill<Job>([.. Enumerable.Range(1, 22).Select(id => $"id={id}")]);
        Tables.Fill<ExpTable>([.. Enumerable.Range(1, 22).Select(id => $"id={id} type_id=101 group_id={id} lv=1 total_exp=100")]);
        // Cleared first so that the job with a given id lies at index id - 1, on which a later
        // test relies. Jobs that are not named get 99 points, one short of mastery.
        member.OwnedJobDataList.Clear();
        foreach (int job in Enumerable.Range(1, 22))
            member.OwnedJobDataList.Add(new() { Id = job, CurrentProficiency = jobs.Contains(job) ? 100 : 99 });
    }

    [Fact]
    public void The_base_job_is_mastered_last()
    {
        var member = party.Join(1);
        Master(member, Enumerable.Range(2, 21));
        // Jobs 1 to 21 are released and 22 is held back. Job 1 is then not mastered, although all
        // the others have their points.
        UserDataManager.Instance.ReleasedJobs.Clear();
        foreach (var job in MasterManager.GetList<Job>().Take(21))
            UserDataManager.Instance.ReleasedJobs.Add(job);
        Assert.Equal(
            (true, false, false, false),
            (Jobs.IsJobMaster(member, 2), Jobs.IsJobMaster(member, 1), Jobs.IsJobMaster(member, -1), Jobs.IsJobMaster(null, 2))
        );
        // With the last job released, job 1 counts as mastered while it has 99 points itself: the
        // other jobs decide.
        UserDataManager.Instance.ReleasedJobs.Add(MasterManager.GetData<Job>(22)!);
        Assert.True(Jobs.IsJobMaster(member, 1));
        // Index 6 is job 7. One released job a single point short takes the mastery of job 1 away
        // again.
        member.OwnedJobDataList[6].CurrentProficiency = 99;
        Assert.False(Jobs.IsJobMaster(member, 1));
    }

    [Fact]
    public void Who_has_no_job_keeps_what_he_has_mastered_but_for_fury()
    {
        // Jobs 2 and 14 are mastered, job 10 is not. As job 1 the member gets the best strength of
        // the mastered ones, 8 out of 5 and 8 and not their sum 13, and no vitality from job 10.
        // Ability 342, which job 14 gives, is left out.
        var member = party.Join(1);
        Master(member, 2, 14);
        int[] innate = [336, 342, 343, 345, 346, 347, 349];
        Tables.Fill<Ability>([.. innate.Select(id => $"id={id}")]);
        Tables.Fill<Content>([.. innate.Select(id => $"id={id} type_id=4 type_value={id}")]);
        Tables.Fill<ParameterCorrection>(
            "id=1 type_id=1 type_value=1",
            "id=2 type_id=1 type_value=2 strength=5",
            "id=3 type_id=1 type_value=14 strength=8",
            "id=4 type_id=1 type_value=10 vitality=3",
            "id=5 type_id=2 type_value=346 vitality=9"
        );
        member.JobId = 2;
        member.OwnedAbilityList = [new(MasterManager.GetData<Ability>(349)!, MasterManager.GetData<Content>(349), 0)];

        Take(10, "347 346", (0, 3));
        Take(1, "349 343 345", (8, 0));
        Take(17, "336", (0, 0));
        Take(14, "342", (8, 0));
        // An ability in a slot brings its own correction: vitality 9 of 346 joins strength 8 of
        // job 14.
        member.EquipmentAbilitys[0] = 346;
        Jobs.UpdateAbilityParameter(member);
        Assert.Equal((8, 9), (member.Parameter.CorrectionParameter.Strength, member.Parameter.CorrectionParameter.Vitality));

        void Take(int job, string abilities, (int, int) corrections)
        {
            // The commands change while JobId still names the old job. The assignment inside the
            // next call takes effect before ChangeParameter runs, so that one sees the new job.
            Jobs.ChangeCommand(member, job);
            Jobs.ChangeParameter(member, member.JobId = job);
            Assert.Equal(abilities, string.Join(' ', member.OwnedAbilityList.Select(a => a.Ability.Id)));
            Assert.Equal(corrections, (member.Parameter.CorrectionParameter.Strength, member.Parameter.CorrectionParameter.Vitality));
        }
    }
}
