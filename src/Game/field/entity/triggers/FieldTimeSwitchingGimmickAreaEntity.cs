/*
 * Flips other gimmick areas on and off with a looping timer. Setup gathers those whose upper left
 * corner lies within this one, then the base class switches this area on or off, which adds or
 * removes the timer. Reset drops both list and timer.
 */
using Engine;
using Vorn.Management;
using Vorn.Map;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Entity.Field;

/// <summary>Switches all areas that begin within it on and off, again and again. Time stands still while somebody talks or a menu is open.</summary>
public sealed partial class FieldTimeSwitchingGimmickAreaEntity : FieldGimmickAreaEntity
{
    [MayBeEmpty]
    readonly LiveList<FieldGimmickAreaEntity> gimmickAreaList = new();
    /// <summary>
    /// Adding and removing the timer both go by this name, so it must not change in between.
    /// </summary>
    string TimerInstanceKeyName => $"{Property?.ObjectType}_{Property?.EntityId}";

    public override void Setup(IReadOnlyList<FieldEntity> entityList)
    {
        gimmickAreaList.Clear();
        foreach (var entity in entityList)
            if (entity is FieldGimmickAreaEntity area && area != this && Covers(area))
                gimmickAreaList.Add(area);
        // Comes last because it may start the timer, whose SwitchAll needs the list filled above.
        base.Setup(entityList);
    }

    protected override void OnEnableGimmick()
    {
        if (Property is PropertyTimeSwitchingGimmickArea property)
            TimerInstanceManager.Instance.AddGimmickTimer(
                TimerInstanceKeyName,
                property.SwitchSeconds,
                [State.Player, State.Gimmick],
                SwitchAll,
                isLoop: true
            );
    }

    protected override void OnDisableGimmick() => TimerInstanceManager.Instance.RemoveGimmickTimer(TimerInstanceKeyName);

    void SwitchAll()
    {
        // Each area turns over its own state, so one that is on and one that is off swap.
        foreach (var area in gimmickAreaList)
            area.SwitchEnable();
    }

    public override void Reset()
    {
        gimmickAreaList.Clear();
        TimerInstanceManager.Instance.RemoveGimmickTimer(TimerInstanceKeyName, immediateDestroy: true);
    }
}
