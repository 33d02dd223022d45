/*
 * Places the shield through a Placement, passing -1 where BattleWeapon passes 0.
 */
using System.Numerics;

namespace Vorn.Battle;

partial class BattleShield
{
    public void UpdatePosition(Vector2 position, int rotation, Vector2 pivot) =>
        new Placement(position, rotation, pivot).Apply(Node, shieldSR.Node, -1);
}
