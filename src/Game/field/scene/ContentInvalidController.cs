/*
 * Gathers the ids of contents that may not be used on a map, in separate lists for going on foot,
 * for a save point and for being aboard. UpdateInvalidTarget rebuilds them from the map's row, the
 * series of constants and the ids a provider adds. The getters hand out the lists themselves, so
 * whoever holds one sees it change with the next update.
 */
using Vorn.Data.Master;
using Vorn.Systems;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>Tells what is of no use on a map: rest where nobody may sleep, ways out where there are none.</summary>
public sealed class ContentInvalidController
{
    /// <summary>
    /// Read once, when the object is made, so the constants have to be loaded before that.
    /// </summary>
    readonly GameConstantInt[] sleeping = Series("FOR_SLEEPING_CONTENTS_DECISION_"),
        moving = Series("FOR_MOVING_CONTENTS_DECISION_"),
        neverAboard = Series("FOR_SCRIPT_CONTENTS_TRANSPORTATION_IGNORE_");
    readonly List<int> onFoot = [],
        onSavePoint = [],
        aboard = [];

    public List<int> GetContentIdList() => onFoot;

    public List<int> GetContentIdListForAvailableSleepingItem() => onSavePoint;

    public List<int> GetContentIdListForTransportation() => aboard;

    public void UpdateInvalidTarget(int mapId)
    {
        onFoot.Clear();
        onSavePoint.Clear();
        aboard.Clear();
        if (MasterManager.GetData<Data.Master.Map>(mapId) is { } map)
        {
            // Resting goes on the list for walking but not on the one for save points.
            if (map.SleepingAvailability == 0)
                Add(onFoot, sleeping);
            AddMovingContentsInInvalidList(map.MovingAvailability);
            Add(aboard, sleeping);
            Add(aboard, moving);
        }
        // Outside the check above, so it applies even when the map has no row.
        Add(aboard, neverAboard);
        if (Serial.ProviderManager.Instance.SpcialFlagProvider.CreateInvalidContentsIdList(mapId) is not { } others)
            return;
        foreach (var list in (ReadOnlySpan<List<int>>)[onFoot, onSavePoint, aboard])
            list.AddRange(others);
    }

    /// <summary>By <see cref="InvalidContentMovingType"/>.</summary>
    public void AddMovingContentsInInvalidList(int invalidType)
    {
        var type = (InvalidContentMovingType)invalidType;
        if (type is not (InvalidContentMovingType.InvalidAll or InvalidContentMovingType.InvalidTelepo))
            return;
        // InvalidTelepo bars just the rows whose Value2 is 0; InvalidAll bars the whole series.
        var forbidden = type == InvalidContentMovingType.InvalidAll ? moving : moving.Where(row => row.Value2 == 0);
        Add(onFoot, forbidden);
        Add(onSavePoint, forbidden);
    }

    /// <summary>
    /// Skips ids of 0 or below and those already listed, so overlapping series add an id once.
    /// </summary>
    static void Add(List<int> list, IEnumerable<GameConstantInt> rows)
    {
        foreach (var row in rows)
            if (row.Value1 > 0 && !list.Contains(row.Value1))
                list.Add(row.Value1);
    }

    /// <summary>Numbered from 1; the first gap ends them.</summary>
    static GameConstantInt[] Series(string prefix) =>
        [.. Enumerable.Range(1, 50).Select(n => GameConstantIntUtility.GetGameConstantInt(prefix + n)).TakeWhile(row => row != null)!];
}
