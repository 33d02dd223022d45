using Engine;
using Vorn.Data.Master;

namespace Vorn.Management;

/// <summary>How far the player is with each achievement of the table. That belongs to him, not to a saved game, and is kept in a file of its own.</summary>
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

    internal const string File = "Achievements.sav";

    static readonly Kept<AchievementManager> own = new(static () => new());
    public static AchievementManager Instance => own.Value;

    readonly PersonalFile file = new(File);

    /// <summary>What the table doesn't know, or no longer, stays.</summary>
    readonly OrderedMap<string, int> progress = [];
    readonly MasterCache<AchievmentSaveData[]> values;
    bool isChanged;

    internal AchievementManager() =>
        values = new(() =>
            [
                .. MasterManager
                    .GetList<Achievement>()
                    .Where(a => a.PlatformType == platform)
                    .Select(a => new AchievmentSaveData(a, progress)),
            ]
        );

    /// <summary>Hears of each that was just completed.</summary>
    public Action<AchievmentSaveData>? Earned { get; set; } = UI.BadgeNotice.Tell;

    public IReadOnlyList<AchievmentSaveData> All => values.Value;

    /// <summary>Reads what was reached before. Nothing ever becomes less.</summary>
    public void Initialize() => file.Read(Add);

    bool Add(string text)
    {
        if (Json.ReadMap<string, int>(text) is not { } stored)
            return false;
        foreach (var (key, value) in stored)
            progress[key] = Math.Max(value, progress.GetValueOrDefault(key));
        return true;
    }

    public IEnumerable<AchievmentSaveData> GetTargets(Type type, int conditionValue) =>
        values.Value.Where(a => a.Type == type && a.ConditionValue == conditionValue);

    /// <summary>Something was reached, or so much more of it.</summary>
    public void SetProgress(Type type, int achievementValue, int conditionValue, bool isAdditional)
    {
        foreach (var target in GetTargets(type, conditionValue))
            isChanged |= target.Advance(isAdditional ? (long)target.ProgressCurrentValue + achievementValue : achievementValue);
    }

    /// <summary>For developers: nothing was reached.</summary>
    public void ResetState()
    {
        progress.Clear();
        file.Save(Json.WriteMap(progress));
    }

    /// <summary>After scenes, fights and finds: whatever can be counted in the game itself, and then it is written.</summary>
    public void UpdateUserStatus()
    {
        var open = Array.FindAll(values.Value, static a => !a.Achieved);
        foreach (var target in open)
            isChanged |= target.Advance(AchievementCount.Of(target));
        if (Array.TrueForAll(values.Value, a => a.Achieved || a.Type == Type.AllComplete))
            foreach (var last in values.Value)
                isChanged |= last.Advance(last.ProgressMaxValue);
        foreach (var target in open)
            if (target.Achieved)
                Earned?.Invoke(target);
        if (isChanged)
            file.Save(Json.WriteMap(progress));
        isChanged = false;
    }
}

/// <summary>The way to one achievement. It only ever gets shorter.</summary>
public sealed class AchievmentSaveData
{
    readonly Achievement row;
    readonly OrderedMap<string, int> progress;

    /// <summary>Several rows may have the same name, each with a condition of its own.</summary>
    readonly string key;

    internal AchievmentSaveData(Achievement row, OrderedMap<string, int> progress)
    {
        (this.row, this.progress) = (row, progress);
        key = row.ConditionValue == 0 ? row.AchievmentId : $"{row.AchievmentId}:{row.ConditionValue}";
        ProgressMaxValue = row.Value > 0 ? row.Value : AchievementCount.AllOf(Type);
    }

    public string AchievmentId => row.AchievmentId;
    public AchievementManager.Type Type => (AchievementManager.Type)row.Type;

    /// <summary>Of which flag, character and so on it speaks; 0 for none.</summary>
    public int ConditionValue => row.ConditionValue;

    /// <summary>0 when there is nothing to be found at all.</summary>
    public int ProgressMaxValue { get; }
    public int ProgressCurrentValue => progress.GetValueOrDefault(key);
    public bool Achieved => ProgressMaxValue > 0 && ProgressCurrentValue >= ProgressMaxValue;

    /// <summary>Whether that was a step.</summary>
    internal bool Advance(long value)
    {
        if (value <= ProgressCurrentValue)
            return false;
        progress[key] = (int)Math.Min(value, int.MaxValue);
        return true;
    }
}
