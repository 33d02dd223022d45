using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Systems;

namespace Vorn.Map;

/// <summary>How many treasures have been found.</summary>
public static class TresureBoxUtility
{
    const int chest = 1,
        hidden = 2;

    static readonly MasterIndex<TreasureBox, int> kinds = new(r => r.TreasureType);

    /// <summary>All chests with something in them, and the same for what is hidden.</summary>
    public static int ChestCount => kinds[chest].Count(t => t.Count != 0);
    public static int HiddenItemCount => kinds[hidden].Count(t => t.Count != 0);

    public static int GetOpenChestCount() => kinds[chest].Count(t => t.Count != 0 && IsOpen(t));

    public static int GetOpenHiddenItemCount(bool isIncludeZeroCount) =>
        kinds[hidden].Count(t => (isIncludeZeroCount || t.Count != 0) && IsOpen(t));

    public static bool IsGetItems(IReadOnlyCollection<int> treasureBoxIds) =>
        MasterManager.GetList<TreasureBox>().Where(t => treasureBoxIds.Contains(t.Id)).All(IsOpen);

    static bool IsOpen(TreasureBox treasure) => StoryFlag.Get(treasure.Flag, DataStorage.Category.kTreasureFlag1) == 1;
}
