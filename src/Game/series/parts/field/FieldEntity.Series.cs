using System.Numerics;
using Engine;
using Vorn.Map;
using static Vorn.Entity.Field.FieldEntityConstants;

namespace Vorn.Entity.Field;

partial class FieldEntity
{
    public void SwitchCollisionEnable() => IsOnCollision = !IsOnCollision;

    public void RemoveAllDelegateMoveFinished() => moveFinished = null;
}
