/*
 * Describes the jobs and what they teach: their order, their equipment icons, the levels of each
 * ability and who has learned or mastered what. Most answers about abilities go through
 * LearnedAbilityIds, where each row is one ability with its levels from lowest to highest, so that
 * lists and counts agree with each other. That table is the fixed order followed by whatever else
 * the master data lets jobs teach. The other part of the class uses the same job ids to carry out
 * a change of job.
 */
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;

namespace Serial.Qelt.Management;

/// <summary>The jobs of this title. All numbers are contents, but for those of jobs.</summary>
public sealed partial class JobInfomationData : Template.Management.JobInfomationData, IQeltProvider
{
    /// <summary>
    /// Only the jobs that have rules of their own are named; the others are used directly by their
    /// row.
    /// </summary>
    public enum JobId
    {
        Suppin = Rows.Job.walker,
        Berserker = Rows.Job.sea_cook,
        BeastMaster = Rows.Job.gooseherd,
        Impressionist = Rows.Job.understudy,
    }

    /// <summary>Without a job everything fits; whoever fights with bare hands wears nothing that is for others.</summary>
    const int wearsAll = (int)JobId.Suppin;

    /// <summary>
    /// Its length is also the number of jobs that must be released before the base job can be
    /// mastered, so a job added here raises that bar.
    /// </summary>
    static readonly int[] sortJobIds =
    [
        Rows.Job.seawaller,
        Rows.Job.docker,
        Rows.Job.beachcomber,
        Rows.Job.steeplejack,
        Rows.Job.grinder,
        Rows.Job.duelist,
        Rows.Job.sea_cook,
        Rows.Job.fowler,
        Rows.Job.bellfounder,
        Rows.Job.lamplighter,
        Rows.Job.inkwright,
        Rows.Job.tidekeeper,
        Rows.Job.namecaller,
        Rows.Job.diarist,
        Rows.Job.copyist,
        Rows.Job.gooseherd,
        Rows.Job.botanist,
        Rows.Job.surveyor,
        Rows.Job.shantyman,
        Rows.Job.ropedancer,
        Rows.Job.understudy,
        Rows.Job.walker,
    ];

    /// <summary>The kinds of equipment of each job, by their icons and in the order in which they are told.</summary>
    static readonly Dictionary<int, int[]> equipLists = new()
    {
        [Rows.Job.walker] = [],
        [Rows.Job.beachcomber] = [Rows.Icon.knife, Rows.Icon.thrown],
        [Rows.Job.docker] = [],
        [Rows.Job.copyist] = [Rows.Icon.knife, Rows.Icon.sword, Rows.Icon.rod, Rows.Icon.staff, Rows.Icon.flail],
        [Rows.Job.lamplighter] = [Rows.Icon.staff, Rows.Icon.flail],
        [Rows.Job.inkwright] = [Rows.Icon.knife, Rows.Icon.rod],
        [Rows.Job.seawaller] = [Rows.Icon.knife, Rows.Icon.sword, Rows.Icon.greatsword, Rows.Icon.shield],
        [Rows.Job.grinder] = [Rows.Icon.knife, Rows.Icon.thrown],
        [Rows.Job.fowler] = [Rows.Icon.knife, Rows.Icon.bow],
        [Rows.Job.surveyor] = [Rows.Icon.knife, Rows.Icon.bell],
        [Rows.Job.steeplejack] = [Rows.Icon.knife, Rows.Icon.spear, Rows.Icon.shield],
        [Rows.Job.shantyman] = [Rows.Icon.knife, Rows.Icon.harp],
        [Rows.Job.namecaller] = [Rows.Icon.knife, Rows.Icon.rod],
        [Rows.Job.sea_cook] = [Rows.Icon.knife, Rows.Icon.axe, Rows.Icon.hammer, Rows.Icon.shield],
        [Rows.Job.duelist] = [Rows.Icon.knife, Rows.Icon.blade, Rows.Icon.shield],
        [Rows.Job.tidekeeper] = [Rows.Icon.knife, Rows.Icon.rod, Rows.Icon.staff, Rows.Icon.flail],
        [Rows.Job.botanist] = [Rows.Icon.knife, Rows.Icon.staff, Rows.Icon.flail],
        [Rows.Job.ropedancer] = [Rows.Icon.knife],
        [Rows.Job.diarist] = [Rows.Icon.knife, Rows.Icon.sword, Rows.Icon.rod, Rows.Icon.shield],
        [Rows.Job.bellfounder] = [Rows.Icon.knife, Rows.Icon.sword, Rows.Icon.shield],
        [Rows.Job.gooseherd] = [Rows.Icon.knife, Rows.Icon.whip],
        [Rows.Job.understudy] = [Rows.Icon.knife, Rows.Icon.rod, Rows.Icon.staff, Rows.Icon.flail, Rows.Icon.thrown, Rows.Icon.shield],
    };

    /// <summary>
    /// Only Learning rows of this TypeId are read as lessons of a job.
    /// </summary>
    const int taughtByJob = 5;
    /// <summary>
    /// Rows of other types are all put under 0, where no other content id finds them.
    /// </summary>
    static readonly MasterIndex<Learning, int> lessons = new(static r => r.TypeId == taughtByJob ? r.ContentId : 0);

    /// <summary>Only whoever imitates others has these, and without learning them.</summary>
    static readonly int[] AdditionalLearnedAbilityIds = [Rows.Content.items, Rows.Content.fight];

    /// <summary>Abilities with all of their levels, in the order of the lists.</summary>
    static readonly int[][] sortedAbilityIds =
    [
        [Rows.Content.items],
        [Rows.Content.fight],
        [Rows.Content.stand_fast],
        .. Each(Rows.Content.run_up, Rows.Content.coop),
        .. Each(Rows.Content.brew, Rows.Content.survey),
        [Rows.Content.bow_out],
        .. Each(Rows.Content.shanty, Rows.Content.likewise),
        [Rows.Content.cast_1, Rows.Content.cast_2, Rows.Content.cast_3, Rows.Content.cast_4, Rows.Content.cast_5, Rows.Content.cast_6],
        [Rows.Content.lamp_1, Rows.Content.lamp_2, Rows.Content.lamp_3, Rows.Content.lamp_4, Rows.Content.lamp_5, Rows.Content.lamp_6],
        [Rows.Content.ink_1, Rows.Content.ink_2, Rows.Content.ink_3, Rows.Content.ink_4, Rows.Content.ink_5, Rows.Content.ink_6],
        [Rows.Content.tide_1, Rows.Content.tide_2, Rows.Content.tide_3, Rows.Content.tide_4, Rows.Content.tide_5, Rows.Content.tide_6],
        [Rows.Content.calling_1, Rows.Content.calling_2, Rows.Content.calling_3, Rows.Content.calling_4, Rows.Content.calling_5],
        [Rows.Content.copybook_1, Rows.Content.copybook_2, Rows.Content.copybook],
        [Rows.Content.both_pages],
        [Rows.Content.diary],
        .. Each(Rows.Content.shield_pass, Rows.Content.harp_pass),
        [Rows.Content.rod_pass],
        .. Each(Rows.Content.light_feet, Rows.Content.tap_first),
        [Rows.Content.running_late],
    ];

    /// <summary>
    /// Made from the master data when it is asked for, not when the class is set up. Except also
    /// drops repeats, so a content taught by two jobs gets one row, as an ability with a single
    /// level.
    /// </summary>
    static readonly MasterCache<int[][]> allAbilityIds = new(static () =>
        [
            .. sortedAbilityIds,
            .. MasterManager
                .GetList<Learning>()
                .Where(static r => r.TypeId == taughtByJob)
                .Select(static r => r.ContentId)
                .Except(sortedAbilityIds.SelectMany(static levels => levels))
                .Select(static id => new[] { id }),
        ]
    );

    /// <summary>What jobs teach besides stands behind those that have their place.</summary>
    static int[][] LearnedAbilityIds => allAbilityIds.Value;

    /// <summary>
    /// Takes every id from first to last, both included, as an ability of its own: 10 to 12 gives
    /// [10], [11], [12]. The rows must therefore follow each other without gaps, and an id inserted
    /// between them joins the list by itself.
    /// </summary>
    static IEnumerable<int[]> Each(int first, int last) => Enumerable.Range(first, last - first + 1).Select(id => new[] { id });

    public override bool IsAll(int jobId) => jobId == wearsAll;

    /// <summary>
    /// This job and the one without a job both have an empty icon list; only this answer and IsAll
    /// tell them apart.
    /// </summary>
    public override bool IsNothingAllEquip(int jobId) => jobId == Rows.Job.docker;

    public override bool IsSuppinJob(int jobId) => jobId == (int)JobId.Suppin;

    /// <summary>
    /// Unknown jobs get an empty list, never null.
    /// </summary>
    public override IEnumerable<int> GetEquipIconList(int jobId) => equipLists.GetValueOrDefault(jobId, []);

    public override IReadOnlyList<int> GetSortJobList() => sortJobIds;

    public override int GetInitialLevel() => 0;

    /// <summary>
    /// 0 when no job teaches it. If several do, the first row found decides, here as for the job
    /// below.
    /// </summary>
    public override int GetAbilityLearningLevel(int contentId) => lessons.First(contentId)?.Value1 ?? 0;

    /// <summary>0 when no job teaches it.</summary>
    public override int GetAbilityLearningJob(int contentId) => lessons.First(contentId)?.JobId ?? 0;

    /// <summary>
    /// Any level finds the whole row, so the first entry is the lowest level whichever was asked
    /// for. Unknown contents give an empty list.
    /// </summary>
    public override IReadOnlyList<int> GetAbilityCategoryContentIdList(int contentId) =>
        Array.Find(LearnedAbilityIds, levels => levels.Contains(contentId)) ?? [];

    /// <summary>The highest level that the member has of each ability.</summary>
    public override IEnumerable<int> GetLearnedJobAbilitys(OwnedCharacterData targetData)
    {
        // Highest gives 0 for an ability of which no level is known, and those are left out.
        var learned = LearnedAbilityIds.Select(levels => Highest(levels, targetData)).Where(id => id != 0);
        return targetData.JobId == (int)JobId.Impressionist ? learned.Concat(AdditionalLearnedAbilityIds) : learned;
    }

    /// <summary>
    /// Searches from the end, so gaps don't matter: with levels 1 and 3 learned, 3 is the answer. 0
    /// means none.
    /// </summary>
    static int Highest(int[] levels, OwnedCharacterData member) => Array.FindLast(levels, member.LearningAbilitys.Contains);

    /// <summary>The same, with the first level of what is still to be learned.</summary>
    public override IEnumerable<int> GetLearnedAbilityAllIds(OwnedCharacterData targetData) =>
        LearnedAbilityIds
            .Where(levels => targetData.JobId == (int)JobId.Impressionist || !AdditionalLearnedAbilityIds.Contains(levels[0]))
            .Select(levels => Highest(levels, targetData) is not 0 and var learned ? learned : levels[0]);

    /// <summary>
    /// Items and fight have a row each in the table but are not learned, so they are taken off;
    /// GetLearnedAbilityCurrentCount leaves them out as well, and the two can be compared.
    /// </summary>
    public override int GetLearnedAbilityMaxCount() => LearnedAbilityIds.Length - AdditionalLearnedAbilityIds.Length;

    public override int GetLearnedAbilityCurrentCount(OwnedCharacterData targetData) =>
        GetLearnedJobAbilitys(targetData).Except(AdditionalLearnedAbilityIds).Count();

    /// <summary>What two members know at different levels is one ability.</summary>
    public override int GetLearnedAbilityCountInAllCharacter() =>
        UserDataManager
            .Instance.OwnedCharacterList.Where(c => c.IsEnableCorps)
            .SelectMany(GetLearnedJobAbilitys)
            .Except(AdditionalLearnedAbilityIds)
            .Select(id => GetAbilityCategoryContentIdList(id)[0])
            .Distinct()
            .Count();

    /// <summary>The base job is mastered when there are all others, and they are.</summary>
    public override bool IsJobMaster(OwnedCharacterData? targetData, int jobId)
    {
        // Every other job is left to the base class. This also ends the recursion below, which
        // passes over the base job itself.
        if (!IsSuppinJob(jobId))
            return base.IsJobMaster(targetData, jobId);
        // No member gives false. The count is checked as well, because while few jobs are
        // released, mastering just those would otherwise be enough.
        var jobs = UserDataManager.Instance.ReleasedJobs;
        return targetData != null
            && jobs.Count >= sortJobIds.Length
            && jobs.TrueForAll(j => IsSuppinJob(j.Id) || IsJobMaster(targetData, j.Id));
    }
}
