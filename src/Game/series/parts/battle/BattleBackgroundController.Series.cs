/*
 * Hands the given material to RasterAnimation in place of the one it had.
 */
using Engine;

namespace Vorn.Battle;

partial class BattleBackgroundController
{
    public void SetMaterial(Material material) => RasterAnimation.Material = material;
}
