using Engine;
using Vorn.Interpreter;
using Vorn.Systems.Save;

namespace Vorn.Management;

/// <summary>What the bestiary knows. It belongs to the player, not to a saved game.</summary>
public sealed partial class PictureBookSaveManager
{
    const int MaxCount = 9999,
        flagCount = 4 * DataStorage.kFlagSegment;
    internal const string File = "PictureBook.sav";

    readonly PersonalFile file = new(File);

    static readonly Kept<PictureBookSaveManager> own = new(static () => new());
    public static PictureBookSaveManager Instance => own.Value;

    /// <summary>How many of each monster fell.</summary>
    public OrderedMap<int, int> MonsterDefeats { get; } = [];

    /// <summary>What has ever happened in any game.</summary>
    public bool[] ScenarioFlags { get; } = new bool[flagCount];
    public int TotalSubjugationCount { get; private set; }

    /// <summary>Rows of the music that has ever been played to the player.</summary>
    public HashSet<int> HeardMusic { get; } = [];

    public bool IsExists() => MonsterDefeats.Count > 0;

    /// <summary>What can't be read is put aside, and the bestiary goes on from what was there before.</summary>
    public void Initialize() => file.Read(FromJson);

    /// <summary>Empty, and false, for a text that can't be read.</summary>
    public bool FromJson(string json)
    {
        PictureBookSaveData? data = null;
        OrderedMap<int, int>? defeats = null;
        List<int>? flags = null,
            heard = null;
        try
        {
            (data, defeats, flags, heard) = (
                data = Json.Read<PictureBookSaveData>(json),
                Json.ReadMap<int, int>(data?.MonsterDefeats),
                Json.ReadList<int>(data?.ScenarioFlags),
                Json.ReadList<int>(data?.HeardMusic)
            );
        }
        catch (FormatException e)
        {
            Log.Error($"The bestiary can't be read: {e.Message}");
        }
        MonsterDefeats.Clear();
        foreach (var (monster, count) in defeats ?? [])
            MonsterDefeats[monster] = count;
        for (int i = 0; i < flagCount; i++)
            ScenarioFlags[i] = flags?.ElementAtOrDefault(i) == 1;
        TotalSubjugationCount = data?.TotalSubjugationCount ?? 0;
        HeardMusic.Clear();
        HeardMusic.UnionWith(heard ?? []);
        return data != null && defeats != null;
    }

    public string ToJSON() =>
        Json.Write(
            new PictureBookSaveData
            {
                ScenarioFlags = JsonText.List(ScenarioFlags.Select(f => f ? 1 : 0)),
                MonsterDefeats = JsonText.Map(MonsterDefeats),
                TotalSubjugationCount = TotalSubjugationCount,
                HeardMusic = JsonText.List(HeardMusic.Order()),
            }
        );

    /// <summary>Beside the game.</summary>
    public void Save() => file.Save(ToJSON());

    /// <summary>Writes what is known now, whenever that is done.</summary>
    internal Func<bool> Writing() => file.Writing(ToJSON());

    public void UpdateDefeatCount(IEnumerable<KeyValuePair<int, int>> countList)
    {
        foreach (var (monster, count) in countList)
            MonsterDefeats[monster] = MonsterDefeats.TryGetValue(monster, out int before) ? Math.Min(before + count, MaxCount) : count;
    }

    public void AddTotalSubjugationCount(int count) => TotalSubjugationCount += count;

    public void Registration(int monsterId, int count)
    {
        UpdateDefeatCount([new(monsterId, count)]);
        Save();
        AchievementManager.Instance.SetProgress(AchievementManager.Type.MonsterSubjugationCount, count, 0, isAdditional: true);
    }

    /// <summary>A flag once seen stays.</summary>
    public void UpdateScenarioFlags(bool[] flags)
    {
        for (int i = 0; i < flagCount; i++)
            ScenarioFlags[i] |= flags[i];
    }
}
