/*
 * Places the weapon through a Placement, passing 0 where BattleShield passes -1, and swaps its
 * picture; a null sprite leaves the renderer without one.
 */
using System.Numerics;
using Engine;

namespace Vorn.Battle;

partial class BattleWeapon
{
    public void UpdatePosition(Vector2 position, int rotation, Vector2 pivot) =>
        new Placement(position, rotation, pivot).Apply(Node, SpriteRenderer.Node, 0);

    public void SetWeaponSprite(Sprite? sprite) => SpriteRenderer.Sprite = sprite;
}
