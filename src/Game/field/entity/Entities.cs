using Engine;

namespace Vorn.Entity;

/// <summary>The phases of the game in which an entity is updated, a bit each.</summary>
public static class EntityUpdateAttribute
{
    public const int None = 1,
        Field = 2,
        Menu = 4,
        Message = 8,
        Battle = 16,
        FieldReady = 32,
        InteractiveIcon = 64;
}

/// <summary>What the entity manager calls, in place of the engine's own updates.</summary>
public interface IEntityUpdate
{
    int GetUpdateAttribute();
    void UpdateEntity();
    void LateUpdateEntity();
    void FixedUpdateEntity();

    /// <summary>It has joined those that are updated.</summary>
    void SelectedTargetEntity();

    /// <summary>The phase has changed; it may be selected again at once.</summary>
    void RemovedTargetEntity();
}

/// <summary>Everything that the game's own loop updates, on the field and in battles. It is updated in the phases that its attribute names.</summary>
public abstract partial class Entities : Component, IEntityUpdate
{
    public virtual int GetUpdateAttribute() => EntityUpdateAttribute.None;

    public virtual void UpdateEntity() { }

    public virtual void LateUpdateEntity() { }

    public virtual void FixedUpdateEntity() { }

    public virtual void SelectedTargetEntity() { }

    public virtual void RemovedTargetEntity() { }

    /// <summary>The entity manager knows it from now on.</summary>
    public virtual void Registered() { }

    /// <summary>Calls back for each material that it draws with, and the layer that it stands on.</summary>
    public virtual void ManipulateMaterial(Action<Material, int> lambda) { }
}
