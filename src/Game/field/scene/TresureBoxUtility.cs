using Misc;
using Vorn.Data.Master;
using Vorn.Interpreter;
using Vorn.Systems;

namespace Vorn.Map;

/// <summary>How many treasures have been found.</summary>
public static class TresureBoxUtility
{
    public const int chest = 1,
        hidden = 2;

    static readonly MasterIndex<TreasureBox, int> kinds = new(r => r.TreasureType);

    /// <summary>All chests with something in them, and the same for what is hidden.</summary>
    public static int ChestCount => kinds[chest].Count(t => t.Count != 0);
    public static int HiddenItemCount => kinds[hidden].Count(t => t.Count != 0);

    public static int GetOpenChestCount() => kinds[chest].Count(t => t.Count != 0 && IsOpen(t));

    public static int GetOpenHiddenItemCount(bool isIncludeZeroCount) =>
        kinds[hidden].Count(t => (isIncludeZeroCount || t.Count != 0) && IsOpen(t));

    /// <summary>How many of a kind a place has, and how many of them were found; some are in no table.</summary>
    public static (int All, int Found) CountIn(int areaId, int kind)
    {
        var (all, found) = (0, 0);
        foreach (var treasure in kinds[kind])
            if (treasure.GpsAreaId == areaId && treasure is { Flag: >= 0, Count: 1 })
                Add(StoryFlag.IsSet(treasure.Flag, DataStorage.Category.kTreasureFlag1));
        foreach (var other in MiscAssetDescAccessor.Desc?.add_tresurebox_data_list ?? [])
            if (other.gps_area_id == areaId && other.tresure_type == kind)
                Add(StoryFlag.IsSet(other.target_flag, (DataStorage.Category)other.target_category));
        return (all, found);

        void Add(bool isFound)
        {
            all++;
            found += isFound ? 1 : 0;
        }
    }

    public static bool IsGetItems(IReadOnlyCollection<int> treasureBoxIds) =>
        MasterManager.GetList<TreasureBox>().Where(t => treasureBoxIds.Contains(t.Id)).All(IsOpen);

    static bool IsOpen(TreasureBox treasure) => StoryFlag.Get(treasure.Flag, DataStorage.Category.kTreasureFlag1) == 1;
}
