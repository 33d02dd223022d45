/*
 * Carries a player's step from its start to its end and lets damage, events and monsters act on it
 * in a fixed order. ImmediatelyBeforeMoveingAction readies the lottery. UpdateMoveAction then
 * hands out the one FinishedStep task, which runs MoveEndAction once, waits for the flash if need
 * be and closes with AfterExcuteEvent. For each map the monitors are set first, then SetupMonitor
 * is called, and ClearMonitor drops them again. The damage animation is shared and is advanced by
 * Update, so that has to run while a step is ending.
 */
using Serial;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>Watches the steps of the player. At the end of a step the order is: the count of steps, poison and bad ground (only on foot), what lies on the cell, and monsters only if nothing lay there.</summary>
public sealed partial class FootMonitoring : IFootMonitorFunction
{
    readonly List<IFootMonitor> monitorList = [];
    readonly ConditionDamage conditionDamage;
    readonly FinishedStep finishedStep;
    IMapAccessor? mapAccessor;
    IEntityAccessor? entityAccessor;
    IEventAccessor? eventAccessor;
    FootEvent? footEventMonitor;
    EncounterLot? encountMonitor;

    public FootMonitoring() => (conditionDamage, finishedStep) = (new(DamageAnimationController), new(this));

    /// <summary>One flash at a time, whatever hurts.</summary>
    public ShaderAnimation DamageAnimationController { get; } = new();

    /// <summary>The player goes through a way out.</summary>
    public Action<PropertyGotoMap>? CacheTelepoPointDelegate { get; set; }

    /// <summary>The vehicle stands where it can do something, with that sign; or does no longer.</summary>
    public Action<int>? StepTransportationEventTriggerCallback { get; set; }
    public Action? LeaveStepEventTriggerCallback { get; set; }

    public void SetMapAccessor(IMapAccessor accessor) => mapAccessor = accessor;

    public void SetEntityAccessor(IEntityAccessor accessor) => entityAccessor = accessor;

    public void SetEventAccessor(IEventAccessor accessor) => eventAccessor = accessor;

    public void AddMonitor(IFootMonitor monitor) => monitorList.Add(monitor);

    /// <summary>
    /// Call it before SetupMonitor: a floor added later would miss Initialize and, being last in
    /// the list, act ahead of conditionDamage. Null adds nothing.
    /// </summary>
    public void SetDamageFloorMonitor(DamageFloor? floor)
    {
        if (floor != null)
            AddMonitor(floor);
    }

    public void SetEncountMonitor(EncounterLot lottery) => encountMonitor = lottery;

    public void SetEventMonitor(FootEvent footEvent)
    {
        footEventMonitor = footEvent;
        footEvent.ActionTriggerEventDelegate = OnActionTriggerEvent;
    }

    /// <summary>
    /// conditionDamage is added last, so that the backward loop in MoveEndAction reaches it first.
    /// ClearMonitor has to come between two calls, or the list would hold conditionDamage twice and
    /// run it twice for a step.
    /// </summary>
    public void SetupMonitor()
    {
        AddMonitor(conditionDamage);
        foreach (var monitor in monitorList)
            monitor.Initialize();
    }

    TransportationInfo? Vehicle => entityAccessor?.GetCurrentTransportation();
    bool IsBusy => eventAccessor is { IsRunningAction: true } or { IsTransportationRunningAction: true };

    static bool MeetsMonsters(TransportationInfo? vehicle) => vehicle is null or { encountFlag: true };

    /// <summary>A step begins; the figure stands where it will be.</summary>
    public bool ImmediatelyBeforeMoveingAction(FieldEntity entity)
    {
        if (encountMonitor is not { } lottery)
            return false;
        lottery.Enable = !IsBusy;
        // A draw needs a vehicle record whose encountFlag is set, and none is made while an
        // earlier one is still ready.
        if (ProviderManager.Instance.SpcialFlagProvider.IsEncount() && Vehicle is { encountFlag: true } && !lottery.IsReady())
            lottery.CheckEncount(entity);
        return false;
    }

    /// <summary>What follows from a step that has ended; told whether the player may go on.</summary>
    public ITask UpdateMoveAction(FieldEntity entity, Func<bool> transportationTaskCheck, Action<bool> monitoringFinished)
    {
        finishedStep.Begin(entity, transportationTaskCheck, monitoringFinished);
        return finishedStep;
    }

    /// <summary>The same one for every step: nobody begins the next before it is done.</summary>
    sealed partial class FinishedStep(FootMonitoring monitoring) : TaskBase
    {
        partial FieldEntity? entity { get; set; }
        Func<bool>? transportationTaskCheck;
        Action<bool>? monitoringFinished;
        bool isHurt,
            isFlashing,
            mayMeet;

        public void Begin(FieldEntity walker, Func<bool> vehicleCheck, Action<bool> finished) =>
            (entity, transportationTaskCheck, monitoringFinished, isHurt) = (walker, vehicleCheck, finished, false);

        public override void Update()
        {
            if (entity is not { } walker)
            {
                Status = State.End;
                return;
            }
            if (transportationTaskCheck?.Invoke() == true)
                return;
            // Update can run many times for one step, but the damage and the step count may come
            // only once. Begin lowers isHurt again.
            if (!isHurt)
            {
                isHurt = true;
                isFlashing = monitoring.MoveEndAction(walker, out mayMeet);
                if (isFlashing)
                    walker.ClearAutoMove(false);
            }
            // Only a hurt that is followed by an event or monsters waits here. Otherwise the flash
            // runs on while the player walks.
            if (isFlashing && !monitoring.DamageAnimationController.IsAnimationCompleted())
                return;
            // Set before the calls below, so that a status given to this shared task during them
            // is not overwritten.
            Status = State.End;
            bool toNext = monitoring.AfterExcuteEvent(walker, mayMeet);
            if (!toNext)
                monitoring.DamageAnimationController.ResetAnimation();
            monitoringFinished?.Invoke(toNext);
        }
    }

    /// <summary>True when the player was hurt and something more is to come: that waits for the flash.</summary>
    bool MoveEndAction(FieldEntity entity, out bool mayMeet)
    {
        var (vehicle, isFired) = (Vehicle, false);
        mayMeet = !IsBusy;
        if (mayMeet && ProviderManager.Instance.Transportation.IsStepsCountEnable(vehicle?.id ?? kOnFoot, vehicle?.type ?? kOnFoot))
            CountStep();
        if (mapAccessor is null)
            return false;
        if (vehicle is null or { type: kOnFoot })
        {
            var (x, y) = CellOf(entity);
            // With a list of [floor, conditionDamage], index 1 comes first, then the floor at
            // index 0. Each one is asked, whatever the others did; only the showing of effects,
            // which runs forwards, can be cut short.
            for (int i = monitorList.Count - 1; i >= 0; i--)
            {
                if (!monitorList[i].Excute(this, entity, x, y))
                    continue;
                isFired = true;
                // Bad ground can rule out monsters for this step but cannot bring them back: &=
                // leaves a false as it is.
                if (monitorList[i].GetMonitorType() == MonitorType.Floor)
                    mayMeet &= ProviderManager.Instance.FootDamageEffect.CheckEncountOnTileDamage();
            }
            foreach (var monitor in monitorList)
                if (!monitor.ExcuteEffect(this, entity))
                    break;
        }
        encountMonitor?.Enable = mayMeet;
        // In a vehicle isFired stays false, so there is no wait and PreExcute is not asked. On
        // foot it is asked only after a hurt, to learn whether the flash must be waited for; the
        // event itself runs later, in AfterExcuteEvent.
        return isFired
            && (
                footEventMonitor?.PreExcute(entity, TriggersFor(vehicle)) == true
                || mayMeet && MeetsMonsters(vehicle) && encountMonitor?.IsReady() == true
            );
    }

    const int kOnFoot = (int)TransportationType.Player;

    /// <summary>False when something else begins now. Monsters that were drawn for this step come now or not at all.</summary>
    bool AfterExcuteEvent(FieldEntity entity, bool mayMeet)
    {
        if (mapAccessor is null)
            return true;
        // Read before the event runs, so the test for monsters goes by the vehicle of this step,
        // even if the event puts the player into another.
        var vehicle = Vehicle;
        // Only an explicit false stops the player. Without an event monitor the result is null,
        // and null != false is true.
        bool toNext = footEventMonitor?.Excute(this, entity, TriggersFor(vehicle)) != false;
        ObserveStepTransporationEventTrigger();
        if (toNext && mayMeet && MeetsMonsters(vehicle) && encountMonitor is IFootMonitor lottery)
            toNext = !lottery.Excute(this, entity, 0, 0);
        encountMonitor?.ClearEncountData();
        return toNext;
    }

    (int X, int Y) CellOf(FieldEntity entity)
    {
        // The caller must have checked mapAccessor for null. The casts cut fractions off towards
        // zero.
        var cell = mapAccessor!.ConvertWorldPositionToCellPosition(entity.Node.WorldPlace);
        return ((int)cell.X, (int)cell.Y);
    }

    static bool[] TriggersFor(TransportationInfo? vehicle) =>
        GetTransportationTriggerEnableTable((TransportationType)(vehicle?.type ?? kOnFoot));

    static void CountStep()
    {
        // A MAX_STEPS of 0 means no limit. With 9999, a count of 9998 goes up to 9999 and then
        // stays there.
        var (data, most) = (UserDataManager.Instance, GameConstantIntUtility.GetValue1ByKey("MAX_STEPS"));
        if (data.Steps < most || most == 0)
            data.Steps++;
    }

    /// <summary>What lies below somebody who has not come there by a step.</summary>
    public bool SetOff(FieldEntity entity) => footEventMonitor?.SetOff(this, entity, TriggersFor(Vehicle)) == true;

    public EventTriggerEntity? CurrentStepOnEventTrigger() => footEventMonitor?.GetCurrentEventTrigger();

    public void ObserveStepTransporationEventTrigger()
    {
        // A trigger of another kind invokes neither callback.
        if (CurrentStepOnEventTrigger() is not { } trigger)
            LeaveStepEventTriggerCallback?.Invoke();
        else if (trigger.Property is PropertyTransportationEventAction property)
            StepTransportationEventTriggerCallback?.Invoke(property.InteractiveIconType);
    }

    /// <summary>The vehicle stays where one goes with it.</summary>
    void OnActionTriggerEvent(EventTriggerEntity trigger)
    {
        // Triggers other than ways out are left alone. The vehicle's map is changed first, so the
        // listener that takes the player away finds it already set.
        if (trigger.Property is not PropertyGotoMap way)
            return;
        mapAccessor?.ChangeTransportationStayMap(way.MapId);
        CacheTelepoPointDelegate?.Invoke(way);
    }

    public void AddConditionToPartyCharacter(int characterId, int conditionId) =>
        entityAccessor?.AddConditionToPartyCharacter(characterId, conditionId);

    public void SubtractionHpToPartyCharacter(int characterId, int subtractValue) =>
        entityAccessor?.SubtractionHpToPartyCharacter(characterId, subtractValue, false);

    public void PlayAudioSe(int seId) => EventProcedure.PlaySound(seId);

    public IEventAccessor? GetEventAccessor() => eventAccessor;

    public void Update() => DamageAnimationController.UpdateAnim();

    /// <summary>
    /// Each monitor is cleared before the list lets go of it. The accessors and callbacks stay for
    /// the next map; Destroy drops those too.
    /// </summary>
    public void ClearMonitor()
    {
        foreach (var monitor in monitorList)
            monitor.Clear();
        monitorList.Clear();
        footEventMonitor?.Clear();
        encountMonitor?.Clear();
        (footEventMonitor, encountMonitor) = (null, null);
    }

    public void Destroy()
    {
        ClearMonitor();
        DamageAnimationController.Destroy();
        (
            mapAccessor,
            entityAccessor,
            eventAccessor,
            CacheTelepoPointDelegate,
            StepTransportationEventTriggerCallback,
            LeaveStepEventTriggerCallback
        ) = (null, null, null, null, null, null);
    }
}
