using System.Numerics;

namespace Vorn.Entity.Field;

/// <summary>Nobody: the camera follows it when a scene moves the view. It stands for whom the camera followed before.</summary>
public sealed partial class FieldScrollDummyEntity : FieldEntity
{
    Vector2 offset;

    public override int GetUpdateAttribute() => EntityUpdateAttribute.Field | EntityUpdateAttribute.Message;

    public override Vector2 GetEntityPosition() => base.GetEntityPosition() + offset;

    public void SetEntityOffset(FieldEntity? entity) => offset = entity?.GetEntityOffset() ?? default;
}
