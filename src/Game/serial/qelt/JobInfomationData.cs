using Engine;
using Vorn.Data.User;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Serial.Qelt.Management;

/// <summary>The jobs of this title. All numbers are contents, but for those of jobs.</summary>
public sealed partial class JobInfomationData : Template.Management.JobInfomationData, IQeltProvider
{
    public enum JobId
    {
        Suppin = 1,
        Berserker = 14,
        BeastMaster = 21,
        Impressionist = 22,
    }

    /// <summary>Without a job everything fits; whoever fights with bare hands wears nothing that is for others.</summary>
    const int wearsAll = (int)JobId.Suppin,
        wearsNothing = 3;

    static readonly int[] sortJobIds = [7, 3, 2, 11, 8, 15, 14, 9, 20, 5, 6, 16, 13, 19, 4, 21, 17, 10, 12, 18, 22, 1];

    /// <summary>The kinds of equipment of each job, by their icons.</summary>
    static readonly Dictionary<int, int[]> equipLists = new()
    {
        [1] = [],
        [2] = [5, 14],
        [3] = [],
        [4] = [5, 1, 11, 10, 20],
        [5] = [10, 20],
        [6] = [5, 11],
        [7] = [5, 1, 3, 29],
        [8] = [5, 14],
        [9] = [5, 12],
        [10] = [5, 17],
        [11] = [5, 6, 29],
        [12] = [5, 16],
        [13] = [5, 11],
        [14] = [5, 8, 9, 29],
        [15] = [5, 4, 29],
        [16] = [5, 11, 10, 20],
        [17] = [5, 10, 20],
        [18] = [5],
        [19] = [5, 1, 11, 29],
        [20] = [5, 1, 29],
        [21] = [5, 19],
        [22] = [5, 11, 10, 20, 14, 29],
    };

    /// <summary>What a job teaches, one ability a level.</summary>
    static readonly OrderedMap<int, int[]> learningLevelList = new()
    {
        [1] = [],
        [2] = [345, 884, 349, 885, 343, 886, 327],
        [3] = [882, 333, 883, 338, 328, 329, 330],
        [4] = [947, 948, 949, 950],
        [5] = [924, 925, 926, 927, 928, 929, 331],
        [6] = [930, 931, 932, 933, 934, 935, 332],
        [7] = [337, 880, 334, 317, 318, 320],
        [8] = [889, 890, 344, 891, 335],
        [9] = [895, 896, 324, 897],
        [10] = [909, 346, 347],
        [11] = [887, 888, 321],
        [12] = [911, 326, 914],
        [13] = [942, 943, 944, 945, 946, 898],
        [14] = [342, 323],
        [15] = [892, 893, 339, 322, 894],
        [16] = [936, 937, 938, 939, 940, 941, 348],
        [17] = [336, 905, 906, 907, 908],
        [18] = [915, 916, 319],
        [19] = [899, 340, 951, 900],
        [20] = [341, 918, 919, 920, 921, 922, 923],
        [21] = [901, 902, 325, 903],
        [22] = [917],
    };

    /// <summary>Only whoever imitates others has these, and without learning them.</summary>
    static readonly int[] AdditionalLearnedAbilityIds = [876, 874];

    /// <summary>Every ability with all of its levels, in the order of the lists.</summary>
    static readonly int[][] LearnedAbilityIds =
    [
        [876],
        [874],
        [880],
        .. Each(882, 903),
        .. Each(905, 909),
        [911],
        .. Each(914, 917),
        [918, 919, 920, 921, 922, 923],
        [924, 925, 926, 927, 928, 929],
        [930, 931, 932, 933, 934, 935],
        [936, 937, 938, 939, 940, 941],
        [942, 943, 944, 945, 946],
        [947, 948, 949],
        [950],
        [951],
        .. Each(317, 326),
        [348],
        .. Each(327, 347),
        [349],
    ];

    static IEnumerable<int[]> Each(int first, int last) => Enumerable.Range(first, last - first + 1).Select(id => new[] { id });

    public override bool IsAll(int jobId) => jobId == wearsAll;

    public override bool IsNothingAllEquip(int jobId) => jobId == wearsNothing;

    public override bool IsSuppinJob(int jobId) => jobId == (int)JobId.Suppin;

    public override IEnumerable<int> GetEquipIconList(int jobId) => equipLists.GetValueOrDefault(jobId, []);

    public override IReadOnlyList<int> GetSortJobList() => sortJobIds;

    public override int GetInitialLevel() => 0;

    public override int GetAbilityLearningLevel(int contentId) =>
        learningLevelList.Values.Max(abilities => Array.IndexOf(abilities, contentId) + 1);

    /// <summary>0 when no job teaches it.</summary>
    public override int GetAbilityLearningJob(int contentId) => learningLevelList.FirstOrDefault(job => job.Value.Contains(contentId)).Key;

    public override IReadOnlyList<int> GetAbilityCategoryContentIdList(int contentId) =>
        Array.Find(LearnedAbilityIds, levels => levels.Contains(contentId)) ?? [];

    /// <summary>The highest level that the member has of each ability.</summary>
    public override IEnumerable<int> GetLearnedJobAbilitys(OwnedCharacterData targetData)
    {
        var learned = LearnedAbilityIds.Select(levels => Highest(levels, targetData)).Where(id => id != 0);
        return targetData.JobId == (int)JobId.Impressionist ? learned.Concat(AdditionalLearnedAbilityIds) : learned;
    }

    static int Highest(int[] levels, OwnedCharacterData member) => Array.FindLast(levels, member.LearningAbilitys.Contains);

    /// <summary>The same, with the first level of what is still to be learned.</summary>
    public override IEnumerable<int> GetLearnedAbilityAllIds(OwnedCharacterData targetData) =>
        LearnedAbilityIds
            .Where(levels => targetData.JobId == (int)JobId.Impressionist || !AdditionalLearnedAbilityIds.Contains(levels[0]))
            .Select(levels => Highest(levels, targetData) is not 0 and var learned ? learned : levels[0]);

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
    public override bool IsJobMaster(OwnedCharacterData? targetData, int jobId) =>
        !IsSuppinJob(jobId)
            ? base.IsJobMaster(targetData, jobId)
            : targetData != null
                && UserDataManager.Instance.ReleasedJobs is var jobs
                && jobs.Count >= sortJobIds.Length
                && jobs.TrueForAll(j => IsSuppinJob(j.Id) || IsJobMaster(targetData, j.Id));
}
