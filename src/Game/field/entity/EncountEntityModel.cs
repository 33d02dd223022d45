namespace Vorn.Entity.Field;

/// <summary>Marks an entity as a monster that walks about on the map; meeting it begins a battle.</summary>
public sealed partial class EncountEntityModel
{
    public EncountEntityModel(FieldEntity encountEntity) => EncountEntity = encountEntity;

    public partial FieldEntity? EncountEntity { get; private set; }
    public bool ObserveEnable { get; private set; }

    public void SwitchObserveEnable(bool enable) => ObserveEnable = enable && EncountEntity is { IsRunning: true };

    public void Destroy() => EncountEntity = null;
}
