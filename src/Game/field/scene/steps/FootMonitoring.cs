using Engine;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Map.MapConstants;
namespace Vorn.Map;

/// <summary>Watches the steps of the player: what each of them sets off, and in which order.</summary>
public sealed class FootMonitoring
{
    IMapAccessor? mapAccessor;
    IEntityAccessor? entityAccessor;
    IEventAccessor? eventAccessor;
    FootEvent? footEventMonitor;

    /// <summary>The player goes through a way out.</summary>
    public Action<PropertyGotoMap>? CacheTelepoPointDelegate { get; set; }

    public void SetMapAccessor(IMapAccessor accessor) => mapAccessor = accessor;
    public void SetEntityAccessor(IEntityAccessor accessor) => entityAccessor = accessor;
    public void SetEventAccessor(IEventAccessor accessor) => eventAccessor = accessor;
    public IEventAccessor? GetEventAccessor() => eventAccessor;

    public void SetupMonitor() { }
    public void SetEventMonitor(FootEvent footEvent)
    {
        footEventMonitor = footEvent;
        footEvent.ActionTriggerEventDelegate = OnActionTriggerEvent;
    }

    public bool ImmediatelyBeforeMoveingAction(FieldEntity entity) => false;

    public ITask UpdateMoveAction(FieldEntity entity, Action<bool> monitoringFinished) => TaskManager.CreateTask(UpdateMonitor(entity, monitoringFinished));
    IEnumerator<Wait> UpdateMonitor(FieldEntity entity, Action<bool> monitoringFinished)
    {
        if (eventAccessor is { IsRunningAction: false }) UserDataManager.Instance.Steps = Math.Min(UserDataManager.Instance.Steps + 1, Math.Max(UserDataManager.Instance.Steps, GameConstantIntUtility.GetValue1ByKey("MAX_STEPS")));
        monitoringFinished(footEventMonitor?.Excute(this, entity, GetTransportationTriggerEnableTable(TransportationType.Player)) != false);
        yield break;
    }

    void OnActionTriggerEvent(EventTriggerEntity trigger) { if (trigger.Property is PropertyGotoMap way) CacheTelepoPointDelegate?.Invoke(way); }

    public void Update() { }
    public void ClearMonitor()
    {
        footEventMonitor?.Clear();
        footEventMonitor = null;
    }
    public void Destroy()
    {
        ClearMonitor();
        (mapAccessor, entityAccessor, eventAccessor, CacheTelepoPointDelegate) = (null, null, null, null);
    }
}
