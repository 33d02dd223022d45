using Engine;
using Vorn.Map;
using Change = Vorn.Map.MapConstants.ChangeLayer;

namespace Vorn.Entity.Field;

/// <summary>
/// Stairs between the floors of a map. Whoever touches them goes up at once, and down only from right on them: so one can also walk over
/// them.
/// </summary>
public sealed partial class SwitchLayerEventEntity : EventTriggerEntity
{
    Change layerType;

    /// <summary>Somebody is on another floor now.</summary>
    public Action<Change, FieldEntity>? LayerChangedDelegate { get; set; }
    Layer Floor => (Layer)((int)Layer.BottomLayer + (int)layerType);

    public void Init() => layerType = (Change)((Property as PropertyToLayer)?.GetLayerType() ?? 0);

    /// <summary>The depth of those who have gone over them.</summary>
    public float GetZOrder() => MapUtility.GetOnLayerZOrderByLayer(Floor);

    protected override void OnAreaEnterCustom(Shape collision)
    {
        if (collision.Node.Get<FieldCharaEntity>() is not { } entity)
            return;
        if (IsFloor(entity) && entity.Node.Layer < Floor)
            ChangeLayer(entity);
        else if (IsAbove(entity))
            entity.AddDelegateMoveFinished(CheckPerfectCollisionJudgment);
    }

    protected override void OnAreaStayCustom(Shape collision)
    {
        if (collision.Node.Get<FieldCharaEntity>() is { } entity)
            CheckPerfectCollisionJudgment(entity);
    }

    protected override void OnAreaExitCustom(Shape collision) =>
        collision.Node.Get<FieldCharaEntity>()?.RemoveDelegateMoveFinished(CheckPerfectCollisionJudgment);

    bool IsFloor(FieldEntity entity) => entity.Node.Layer is >= Layer.BottomLayer and <= Layer.UpperLayer;

    bool IsAbove(FieldEntity entity) => IsFloor(entity) && entity.Node.Layer > Floor;

    void CheckPerfectCollisionJudgment(FieldEntity entity)
    {
        if (IsAbove(entity) && Flat(entity.Node.WorldPlace).IsNear(WorldPosition))
            ChangeLayer(entity);
    }

    void ChangeLayer(FieldEntity entity)
    {
        entity.Node.Layer = Floor;
        entity.Node.Place = entity.Node.Place with { Z = GetZOrder() };
        LayerChangedDelegate?.Invoke(layerType, entity);
    }
}
