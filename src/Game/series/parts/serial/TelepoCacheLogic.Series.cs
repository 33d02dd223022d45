/*
 * Keeps a stack of points to return to, changed only when the floor changes. Both StackFloor
 * overloads let IsWayOn decide and differ just in how they add the point.
 */
using Vorn.Data.Master;
using Vorn.Map;

namespace Serial.Template.Map;

partial class TelepoCacheLogic
{
    /// <summary>Remembers floors, not rooms: who comes back to where he was forgets it.</summary>
    protected static void StackFloor(
        TelepoCache telepoCache,
        int curMapId,
        int curPointInId,
        int stackMapId,
        TelepoPointData telepoPointData
    )
    {
        if (IsWayOn(telepoCache, curMapId, curPointInId, stackMapId))
            telepoCache.Add(telepoPointData);
    }

    protected internal static void StackFloor(
        ITelepoCacheAccessor telepoCache,
        int curMapId,
        int curPointInId,
        int stackMapId,
        int pointInId
    )
    {
        if (IsWayOn(telepoCache, curMapId, curPointInId, stackMapId))
            telepoCache.Add(stackMapId, pointInId);
    }

    static bool IsWayOn(ITelepoCacheAccessor telepoCache, int curMapId, int curPointInId, int stackMapId)
    {
        int now = FloorOf(curMapId),
            before = FloorOf(stackMapId);
        if (now == before)
            return false;
        // With an empty stack, going from floor 1 to 2 is stored, but from 2 to 1 is not.
        if (telepoCache.Peek() is not { } top)
            return before <= now;
        if (top != new TelepoCacheItem(curMapId, curPointInId))
            return true;
        // Arriving at the stored point undoes that step, so it is removed and nothing is added.
        telepoCache.Pop();
        return false;
    }

    /// <summary>
    /// A map without a master row counts as floor 0.
    /// </summary>
    static int FloorOf(int map) => MasterManager.GetData<Vorn.Data.Master.Map>(map)?.Floor ?? 0;
}
