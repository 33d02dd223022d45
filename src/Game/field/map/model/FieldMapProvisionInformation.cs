using Engine;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// <summary>Tells menus what the place under the player's feet allows.</summary>
public sealed class FieldMapProvisionInformation
{
    readonly LiveList<EventTriggerEntity> footEventEntityList = new();
    bool isFreeSaveArea;

    static readonly Kept<FieldMapProvisionInformation> own = new(static () => new());
    public static FieldMapProvisionInformation Instance => own.Value;

    public void SetFreeSaveArea(MapModel? mapModel) => isFreeSaveArea = mapModel is { IsFreeSaveArea: true };

    /// <summary>The player steps onto a trigger, or off it.</summary>
    public void AddFootEventEntity(EventTriggerEntity entity)
    {
        if (!footEventEntityList.Contains(entity))
            footEventEntityList.Add(entity);
    }

    public void RemoveFootEventEntity(EventTriggerEntity entity) => footEventEntityList.Remove(entity);

    public void RemoveFootEventEntityAll() => footEventEntityList.Clear();

    public bool IsExistEventTypeAtFoot(MapConstants.ObjectType objectType) =>
        footEventEntityList.Find(e => e.Property?.ObjectType == (int)objectType) != null;

    public bool IsSavePoint() => IsExistEventTypeAtFoot(MapConstants.ObjectType.SavePoint);

    /// <summary>Nothing else was set off here: whoever comes by goes on with what he meant to do.</summary>
    public bool IsOnlySavePoint() =>
        IsSavePoint() && footEventEntityList.Find(static e => e.Property?.ObjectType != (int)MapConstants.ObjectType.SavePoint) is null;

    public bool CanSave() => isFreeSaveArea || IsSavePoint();
}
