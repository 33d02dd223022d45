using Engine;
namespace Vorn.Management;

/// <summary>What the bestiary knows. It belongs to the player, not to a saved game.</summary>
public sealed partial class PictureBookSaveManager
{
    const int MaxCount = 9999;

    public static PictureBookSaveManager Instance => field ??= new();

    /// <summary>How many of each monster fell.</summary>
    public OrderedMap<int, int> MonsterDefeats { get; } = [];

    public bool IsExists() => MonsterDefeats.Count > 0;

    public void UpdateDefeatCount(IEnumerable<KeyValuePair<int, int>> countList)
    {
        foreach (var (monster, count) in countList) MonsterDefeats[monster] = MonsterDefeats.TryGetValue(monster, out int before) ? Math.Min(before + count, MaxCount) : count;
    }
    public void Registration(int monsterId, int count) => UpdateDefeatCount([new(monsterId, count)]);
}
