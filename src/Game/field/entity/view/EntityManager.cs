using Engine;
using Vorn.Entity;
using Vorn.Entity.Field;

namespace Vorn.Management;

/// <summary>
/// Knows everything that the game's own loop updates, and updates those whose phase it is. It owns nobody: entities come and go with their map.
/// </summary>
public sealed class EntityManager
{
    public delegate void Handler(Entities entity, object? argument);

    /// <summary>Told of every entity that is registered; the argument is given back unchanged.</summary>
    public sealed record Callback(Handler? handler, object? argument);

    readonly LiveList<Entities> registerEntityList = new(),
        currentUpdateTargetEntityList = new();
    Callback? onRegistered;

    /// <summary>The phases that are on, as bits of <see cref="EntityUpdateAttribute"/>; none before the first switch.</summary>
    int currentAttribute;

    EntityManager() { }

    static readonly Kept<EntityManager> own = new(static () => new());
    public static EntityManager Instance => own.Value;

    /// <summary>The list itself, in order of registration.</summary>
    public LiveList<Entities> GetRegisterEntityList() => registerEntityList;

    public void RegisterEntity(Entities entity)
    {
        RegisterEntityWithoutDuplication(entity);
        SelectIfDue(entity);
    }

    /// <summary>First all become known, then those whose phase it is are selected.</summary>
    public void RegisterEntity(IReadOnlyList<Entities> entities)
    {
        for (int i = 0; i < entities.Count; i++)
            RegisterEntityWithoutDuplication(entities[i]);
        for (int i = 0; i < entities.Count; i++)
            SelectIfDue(entities[i]);
    }

    /// <summary>Registers it unless it is known already, or another one has the same number on the map.</summary>
    public void RegisterEntityWithoutDuplication(Entities entity)
    {
        if (registerEntityList.Contains(entity))
            return;
        if (EntityId(entity) is not 0 and var id)
            foreach (var other in registerEntityList)
                if (EntityId(other) == id)
                    return;
        entity.Registered();
        OnRegistered(entity);
        registerEntityList.Add(entity);
    }

    public void UnregisterEntity(Entities entity)
    {
        registerEntityList.Remove(entity);
        currentUpdateTargetEntityList.Remove(entity);
    }

    public void UnregisterEntityAll()
    {
        registerEntityList.Clear();
        currentUpdateTargetEntityList.Clear();
    }

    /// <summary>Chooses anew who is updated. With callbacks, all who were are told so first, even if they are chosen again.</summary>
    public void SwitchCurrentUpdateTargetEntities(int attribute, bool invokeCallback)
    {
        if (invokeCallback)
            foreach (var e in currentUpdateTargetEntityList)
                e.RemovedTargetEntity();
        currentUpdateTargetEntityList.Clear();
        registerEntityList.Tidy();
        foreach (var e in registerEntityList)
        {
            if (!IsDue(e, attribute))
                continue;
            currentUpdateTargetEntityList.Add(e);
            if (invokeCallback)
                e.SelectedTargetEntity();
        }
        currentAttribute = attribute;
    }

    /// <summary>After somebody has changed when he is updated.</summary>
    public void RefreshCurrentUpdateTargetEntities() => SwitchCurrentUpdateTargetEntities(currentAttribute, false);

    /// <summary>Gives the former callback.</summary>
    public Callback? SetRegisteredCallback(Handler? handle, object? args)
    {
        var before = onRegistered;
        onRegistered = new(handle, args);
        return before;
    }

    public void OnRegistered(Entities entity) => onRegistered?.handler?.Invoke(entity, onRegistered.argument);

    public void ManipulateEntityMaterials(Action<Material, int> lambda)
    {
        foreach (var e in currentUpdateTargetEntityList)
            e.ManipulateMaterial(lambda);
    }

    // Whoever is registered meanwhile has its turn in the same pass.
    public void UpdateEntities()
    {
        foreach (var e in currentUpdateTargetEntityList)
            if (e.Node.Active)
                e.UpdateEntity();
    }

    public void LateUpdateEntities()
    {
        foreach (var e in currentUpdateTargetEntityList)
            if (e.Node.Active)
                e.LateUpdateEntity();
    }

    public void FixedUpdateEntities()
    {
        foreach (var e in currentUpdateTargetEntityList)
            if (e.Node.Active)
                e.FixedUpdateEntity();
    }

    static int EntityId(Entities entity) => (entity as FieldEntity)?.Property?.EntityId ?? 0;

    static bool IsDue(Entities entity, int attribute) => (entity.GetUpdateAttribute() & attribute) > 0;

    void SelectIfDue(Entities entity)
    {
        if (!IsDue(entity, currentAttribute) || currentUpdateTargetEntityList.Contains(entity))
            return;
        currentUpdateTargetEntityList.Add(entity);
        entity.SelectedTargetEntity();
    }
}
