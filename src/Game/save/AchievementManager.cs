using Vorn.Data.Master;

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
    const int platform = 4;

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
