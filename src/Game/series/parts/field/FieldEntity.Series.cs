/*
 * Flips collision between on and off, and clears the move-finished callbacks.
 */
namespace Vorn.Entity.Field;

partial class FieldEntity
{
    public void SwitchCollisionEnable() => IsOnCollision = !IsOnCollision;

    /// <summary>
    /// Drops every subscriber at once, whoever added it.
    /// </summary>
    public void RemoveAllDelegateMoveFinished() => moveFinished = null;
}
