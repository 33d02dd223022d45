/*
 * Sums DropValue over the drops whose content is marks; without such a drop the sum is 0.
 */
using Vorn.Data.Master;

namespace Vorn.Battle;

partial class BattleItemDropPlug
{
    public int GetDropGils() => dropItemList.Where(d => d.ContentId == Rows.Content.marks).Sum(d => d.DropValue);
}
