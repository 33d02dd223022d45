/*
 * Resets the shadow's offset for one kind of movement by updating it with the default value.
 */
namespace Vorn.Battle;

partial class BattlePlayerEntity
{
    public void ResetShadowMovePos(MovePostionType type) => UpdateShadowMovePos(type, default);
}
