/*
 * Creates the background from the stored battleBackGroundLoadId, under the kPreEncount load
 * category.
 */
namespace Vorn.Battle;

partial class InstantiateManager
{
    public void CreateBackGround() => CreateBackGround(battleBackGroundLoadId, LoadCategory.kPreEncount);
}
