using System.Numerics;

namespace Vorn.Entity.Field;

/// <summary>Nobody: the camera follows it when a scene moves the view. It stands for whom the camera followed before.</summary>
public sealed partial class FieldScrollDummyEntity : FieldEntity
{
    Vector2 offset;
    Vector3 begin;

    public override int GetUpdateAttribute() => EntityUpdateAttribute.Field | EntityUpdateAttribute.Message;

    public override Vector2 GetEntityPosition() => base.GetEntityPosition() + offset;

    /// <summary>A scene has turned the view to something.</summary>
    public bool IsAway => Node.WorldPlace != begin;

    /// <summary>It is where it belongs.</summary>
    public void Settle() => begin = Node.WorldPlace;

    public void SetEntityOffset(FieldEntity? entity) => offset = entity?.GetEntityOffset() ?? default;
}
