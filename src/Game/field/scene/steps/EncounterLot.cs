using System.Numerics;
using Serial;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.InGame.Effects;
using Vorn.Systems;
using VornDebug;

namespace Vorn.Map;

/// <summary>What the lottery asks of the field, and whom it calls when monsters come.</summary>
public interface IMapEncounter
{
    /// <summary>What can happen where somebody stands; null where nothing does.</summary>
    EncountInfo? GetEncountInfo(FieldEntity fieldEntity, bool useNonEncountObject);
    EncountInfo? GetEncountInfo(Vector3 worldPosition, bool useNonEncountObject);
    void ExcuteEncount(MonsterParty encountParty, int battleBgAssetId);
}

/// <summary>Counts the steps to the next meeting with monsters. It is drawn before a step, so that the fight can be loaded meanwhile, and begins after it.</summary>
public sealed class EncounterLot(IMapEncounter map) : IFootMonitor
{
    const int EncountRondomMax = 1001;

    readonly List<PropertyNonEncountArea> nonEncountAreaList = [];
    RequiredStepsRange stepsRange;
    int subtractSteps,
        moveCounter,
        slot = -1;
    EncountInfo? encountInfo;

    public bool Enable { get; set; }
    bool IsEnable => Enable && SaveMapManager.Instance.EncountEnable && FieldFlag.EncountEnable;

    /// <summary>Steps that are left from the last map count on.</summary>
    public void SetStepsRange(RequiredStepsRange range)
    {
        stepsRange = range;
        if (subtractSteps - moveCounter < 1)
            Shuffle();
    }

    public void Shuffle()
    {
        (subtractSteps, moveCounter) = (CommonUtility.GetRandPlus(stepsRange.Min, stepsRange.Max), 0);
        EncountEffectManager.Bind(m => m.CancelPreLoad());
    }

    /// <summary>Also forgets a meeting that was drawn already.</summary>
    public void BeginAnew()
    {
        ClearEncountData();
        Shuffle();
    }

    public void SetRestoreData(int moveCount, int subtractSteps) => (moveCounter, this.subtractSteps) = (moveCount, subtractSteps);

    public int GetMoveCount() => moveCounter;

    public int GetSubtractSteps() => subtractSteps;

    /// <summary>Those that are known already count once.</summary>
    public void AddNonEncountAreas(IEnumerable<PropertyNonEncountArea> areas) =>
        nonEncountAreaList.AddRange(areas.Except(nonEncountAreaList));

    public bool StandingInExclusionArea(Vector3 cell) => nonEncountAreaList.Exists(p => IsWithin(p.CellArea, cell));

    static bool IsWithin(Engine.Area area, Vector3 cell) =>
        cell.X >= area.X && cell.X < area.X + area.Width && cell.Y >= area.Y && cell.Y < area.Y + area.Height;

    /// <summary>A step begins. Once the steps are over, each further one may bring monsters.</summary>
    public bool CheckEncount(FieldEntity entity)
    {
        if (!IsEnable || IsReady() || map.GetEncountInfo(entity.DestPosition, true) is not { Table: { IsEncountData: true } table } info)
            return false;
        moveCounter += ProviderManager.Instance.SpcialFlagProvider.GetEncountValue(info.FootInfo?.SubtrackStep ?? 1);
        if (subtractSteps > moveCounter)
            return false;
        slot = table.GetFractionNumber(CommonUtility.GetRand(1, EncountRondomMax));
        if (PartyOf(table) is not { } party)
            return false;
        EncountEffectManager.Bind(m => m.PreLoadBattleInstances(party.Id, GroundOf(info)));
        encountInfo = info;
        return true;
    }

    public bool IsReady() => encountInfo != null;

    /// <summary>The step is over.</summary>
    public bool RunEncount(FieldEntity entity)
    {
        if (encountInfo is not { Table: { } table } info || PartyOf(table) is not { } party)
            return false;
        map.ExcuteEncount(party, GroundOf(info));
        ClearEncountData();
        return true;
    }

    public void ClearEncountData() => (slot, encountInfo) = (-1, null);

    MonsterParty? PartyOf(EncountTable table) => table.GetEncountData(slot, isSpecialEncount: true);

    static int GroundOf(EncountInfo info) =>
        info.OverwriteBattleBackgroundId >= 1 ? info.OverwriteBattleBackgroundId : info.FootInfo?.BattleBgAssetId ?? 0;

    MonitorType IFootMonitor.GetMonitorType() => MonitorType.Encount;

    bool IFootMonitor.Excute(IFootMonitorFunction footAccessor, FieldEntity entity, int mapX, int mapY) => IsEnable && RunEncount(entity);

    public void Clear()
    {
        ClearEncountData();
        nonEncountAreaList.Clear();
    }
}
