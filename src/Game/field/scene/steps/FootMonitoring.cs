using Engine;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Map.MapConstants;
namespace Vorn.Map;

/// <summary>Watches the steps of the player. The order at the end of a step: the count of steps, harm of the ground, what lies on the cell, and monsters only if nothing lay there.</summary>
public sealed partial class FootMonitoring : IFootMonitorFunction
{
    readonly List<IFootMonitor> monitorList = [];
    IMapAccessor? mapAccessor;
    IEntityAccessor? entityAccessor;
    IEventAccessor? eventAccessor;
    FootEvent? footEventMonitor;
    IFootMonitor? encountMonitor;

    /// <summary>The player goes through a way out.</summary>
    public Action<PropertyGotoMap>? CacheTelepoPointDelegate { get; set; }

    public void SetMapAccessor(IMapAccessor accessor) => mapAccessor = accessor;
    public void SetEntityAccessor(IEntityAccessor accessor) => entityAccessor = accessor;
    public void SetEventAccessor(IEventAccessor accessor) => eventAccessor = accessor;

    public void AddMonitor(IFootMonitor monitor) => monitorList.Add(monitor);
    public void SetEncountMonitor(IFootMonitor monitor) => encountMonitor = monitor;
    public void SetEventMonitor(FootEvent footEvent)
    {
        footEventMonitor = footEvent;
        footEvent.ActionTriggerEventDelegate = OnActionTriggerEvent;
    }
    public void SetupMonitor() { foreach (var monitor in monitorList) monitor.Initialize(); }

    /// <summary>A step begins; the figure stands where it will be.</summary>
    public bool ImmediatelyBeforeMoveingAction(FieldEntity entity) => false;

    /// <summary>What follows from a step that has ended; told whether the player may go on.</summary>
    public ITask UpdateMoveAction(FieldEntity entity, Action<bool> monitoringFinished)
    {
        finishedStep ??= new(this);
        (finishedStep.entity, finishedStep.monitoringFinished) = (entity, monitoringFinished);
        return finishedStep;
    }
    FinishedStep? finishedStep;

    /// <summary>The same one for every step: nobody begins the next before it is done.</summary>
    sealed partial class FinishedStep(FootMonitoring monitoring) : TaskBase
    {
        internal partial FieldEntity? entity { get; set; }
        internal Action<bool>? monitoringFinished;

        public override void Update()
        {
            Status = State.End;
            if (entity is { } walker) monitoringFinished?.Invoke(monitoring.UpdateMonitor(walker));
        }
    }

    /// <summary>False when something else begins now.</summary>
    bool UpdateMonitor(FieldEntity entity)
    {
        if (mapAccessor is null) return true;
        if (eventAccessor is not { IsRunningAction: true }) CountStep();
        var cell = mapAccessor.ConvertWorldPositionToCellPosition(entity.Node.WorldPlace);
        int x = (int)cell.X, y = (int)cell.Y;
        for (int i = monitorList.Count - 1; i >= 0; i--) monitorList[i].Excute(this, entity, x, y);
        foreach (var monitor in monitorList) if (!monitor.ExcuteEffect(this, entity)) break;
        return footEventMonitor?.Excute(this, entity, GetTransportationTriggerEnableTable(TransportationType.Player)) != false && encountMonitor?.Excute(this, entity, x, y) != true;
    }

    static void CountStep()
    {
        var (data, most) = (UserDataManager.Instance, GameConstantIntUtility.GetValue1ByKey("MAX_STEPS"));
        if (data.Steps < most || most == 0) data.Steps++;
    }

    void OnActionTriggerEvent(EventTriggerEntity trigger) { if (trigger.Property is PropertyGotoMap way) CacheTelepoPointDelegate?.Invoke(way); }

    public void AddConditionToPartyCharacter(int characterId, int conditionId) => entityAccessor?.AddConditionToPartyCharacter(characterId, conditionId);
    public void SubtractionHpToPartyCharacter(int characterId, int subtractValue) => entityAccessor?.SubtractionHpToPartyCharacter(characterId, subtractValue, false);
    public void PlayAudioSe(int seId) => EventProcedure.PlaySound(seId);
    public IEventAccessor? GetEventAccessor() => eventAccessor;

    public void Update() { }
    public void ClearMonitor()
    {
        foreach (var monitor in monitorList) monitor.Clear();
        monitorList.Clear();
        footEventMonitor?.Clear();
        encountMonitor?.Clear();
        (footEventMonitor, encountMonitor) = (null, null);
    }
    public void Destroy()
    {
        ClearMonitor();
        (mapAccessor, entityAccessor, eventAccessor, CacheTelepoPointDelegate) = (null, null, null, null);
    }
}
