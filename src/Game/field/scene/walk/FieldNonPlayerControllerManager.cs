using System.Numerics;
using Engine;
using Vorn.Entity.Field;
namespace Vorn.Map;

/// <summary>Decides where somebody on the map walks.</summary>
public abstract partial class FieldNonPlayerController
{
    public partial FieldNonPlayer? nonPlayerEntity { get; protected set; }

    public virtual void HitPlayer(FieldPlayer player, Vector3 frontPos) { }
    public virtual bool HitCompanion(FieldCompanionEntity companion, Vector3 destPos) => false;
}

/// <summary>Lets the companion follow the player.</summary>
public sealed partial class FieldNonPlayerCompanionController : FieldNonPlayerController;

/// <summary>Moves all who walk by themselves.</summary>
public sealed class FieldNonPlayerControllerManager
{
    readonly List<FieldNonPlayerController> nonPlayerControllerList = [];
    IMapAccessor? mapHandle;
    IEntityAccessor? entityHandle;

    public void Init(IMapAccessor map, IEntityAccessor entity) => (mapHandle, entityHandle) = (map, entity);
    public void SetupNonPlayerControllerList(FieldEntity[] entities, Func<FieldEntity, Vector3, bool> moveToCallback) { foreach (var entity in entities) if (entity is FieldNonPlayer person) AddController(person, moveToCallback); }
    public void AddController(FieldNonPlayer person, Func<FieldEntity, Vector3, bool> moveToCallback) => person.MoveToCallback = moveToCallback;
    public void RemoveController(FieldNonPlayer person) => nonPlayerControllerList.RemoveAll(c => c.nonPlayerEntity == person);
    public FieldNonPlayerController? GetTargetController(FieldNonPlayer person) => nonPlayerControllerList.Find(c => c.nonPlayerEntity == person);
    public void UpdateController(FieldPlayer player) { }
    public void UpdateController<T>(FieldPlayer player) where T : FieldNonPlayerController { }
    public void LateUpdateController(FieldPlayer player) { }
    public void OnLostDominionController() { }
    public void ShiftDominionController() { }
    public void MoveEntityObstacles(IMapAccessor map, FieldEntity entity) { }
    public void Clear() => nonPlayerControllerList.Clear();
    public void Destroy()
    {
        Clear();
        (mapHandle, entityHandle) = (null, null);
    }
}
