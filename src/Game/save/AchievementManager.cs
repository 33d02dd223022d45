using Serial;
using Vorn.Data.Master;
using Vorn.Systems;

namespace Vorn.Management;

/// <summary>How far the player is with each achievement of the table.</summary>
public sealed partial class AchievementManager
{
    public enum Type
    {
        Scenario = 1,
        OwnedGil,
        MonsterSubjugationCount,
        PictureBookComplete,
        BaseBookComplete,
        MemberLevel,
        MiniGame,
        ChestComplete,
        AllComplete,
        AllWord,
        HiddenItems,
        SpecificItems,
        MemberEquipSkillMaster,
        MemberMagicSkillMaster,
        AllSummonExcludeHidden,
        AllHiddenSummon,
        MemberJobLevel,
        SlotTotalGil,
        JobMasters,
        LearningBlueMagic,
        IdentificationSenarios,
    }

    /// <summary>The rows that are meant for this program.</summary>
    const int platform = 4,
        blueMagic = 9;

    static readonly Kept<AchievementManager> own = new(static () => new());
    public static AchievementManager Instance => own.Value;

    readonly MasterCache<AchievmentSaveData[]> values = new(() =>
        [.. MasterManager.GetList<Achievement>().Where(a => a.PlatformType == platform).Select(a => new AchievmentSaveData(a))]
    );

    public IEnumerable<AchievmentSaveData> GetTargets(Type type, int conditionValue) =>
        values.Value.Where(a => a.Type == type && a.ConditionValue == conditionValue);

    /// <summary>Something was reached, or so much more of it.</summary>
    public void SetProgress(Type type, int achievementValue, int conditionValue, bool isAdditional)
    {
        foreach (var target in GetTargets(type, conditionValue))
            target.Advance(isAdditional ? (long)target.ProgressCurrentValue + achievementValue : achievementValue);
    }

    /// <summary>After scenes, fights and finds: whatever can be counted in the game itself. Only what is enough counts.</summary>
    public void UpdateUserStatus()
    {
        foreach (var target in values.Value)
            if (!target.Achieved && Count(target) is var count && count >= target.ProgressMaxValue)
                target.Advance(count);
    }

    static int Count(AchievmentSaveData target) =>
        target.Type switch
        {
            Type.PictureBookComplete => PictureBookUtility.CountReleased(PictureBookSaveManager.Instance.MonsterDefeats),
            Type.MemberLevel => LevelOf(target.ConditionValue),
            Type.ChestComplete => UserDataManager.Instance.OpenChestCount,
            Type.JobMasters => CountMasteredJobs(),
            Type.LearningBlueMagic => MasterManager
                .GetList<Ability>()
                .Count(a => a.AbilityGroupId == blueMagic && UserDataManager.Instance.LearnedAbilityList.Contains(a.Id)),
            _ => 0,
        };

    /// <summary>One member's, or what all of the party have reached.</summary>
    static int LevelOf(int status)
    {
        var party = UserDataManager.Instance.GetOwnedCharactersClone(false);
        return party.FindAll(m => status == 0 || m.characterStatusId == status) is { Count: > 0 } members
            ? members.Min(m => m.Parameter.ConfirmedLevel())
            : 0;
    }

    static int CountMasteredJobs()
    {
        var (rules, members) = (ProviderManager.Instance.JobInfomationProvider, UserDataManager.Instance.GetOwnedCharactersClone(true));
        return MasterManager.GetList<Job>().Count(j => members.Exists(m => rules.IsJobMaster(m, j.Id)));
    }
}

/// <summary>The way to one achievement. It only ever gets shorter.</summary>
public sealed class AchievmentSaveData(Achievement row)
{
    public string AchievmentId => row.AchievmentId;
    public AchievementManager.Type Type => (AchievementManager.Type)row.Type;

    /// <summary>Of which flag, character and so on it speaks; 0 for none.</summary>
    public int ConditionValue => row.ConditionValue;
    public int ProgressMaxValue => row.Value;
    public int ProgressCurrentValue { get; private set; }
    public bool Achieved => ProgressCurrentValue >= ProgressMaxValue;

    internal void Advance(long value) => ProgressCurrentValue = (int)Math.Clamp(value, ProgressCurrentValue, int.MaxValue);
}
