using Serial;
using Vorn.Data.Master;
using Vorn.Defaine.Master;

namespace Vorn.Systems;

/// <summary>Levels and the experience they take. A curve is a group of one kind; where its table lists a level twice, the first row counts.</summary>
public static partial class ExpUtility
{
    static readonly MasterIndex<ExpTable, (int, ExpTableType)> curves = new(r => (r.GroupId, (ExpTableType)r.TypeId));
    static readonly MasterIndex<ExpTable, (int, ExpTableType)> levels = new(r => (r.Lv, (ExpTableType)r.TypeId));

    static ExpTable? Next(int groupId, int expValue, ExpTableType type) => Array.Find(curves[(groupId, type)], r => r.TotalExp > expValue);

    static IEnumerable<ExpTable> Reached(int groupId, int expValue, ExpTableType type) =>
        curves[(groupId, type)].Where(r => r.TotalExp <= expValue);

    /// <summary>The experience at which the next level begins, 0 at the top.</summary>
    public static int GetNextTotalExp(int groupId, int expValue, ExpTableType type) => Next(groupId, expValue, type)?.TotalExp ?? 0;

    /// <summary>What is missing to the next level, 0 at the top.</summary>
    public static int GetNextExp(int groupId, int expValue, ExpTableType type) => Next(groupId, expValue, type)?.TotalExp - expValue ?? 0;

    public static int GetExpLevel(int groupId, int expValue, ExpTableType type) =>
        Reached(groupId, expValue, type).MaxBy(r => r.Lv)?.Lv ?? ProviderManager.Instance.JobInfomationProvider.GetInitialLevel();

    /// <summary>The experience of a level, in the first curve that has it.</summary>
    public static int GetLevelExp(int level, ExpTableType type) => levels.First((level, type))?.TotalExp ?? 0;

    public static int GetLevelExp(int groupId, int level, ExpTableType type) =>
        Array.Find(curves[(groupId, type)], r => r.Lv == level)?.TotalExp ?? 0;
}
