/*
 * Shares out GetExp by integer division, so 100 among 3 gives 33 each, and gives 0 when the count
 * is 0.
 */
namespace Vorn.Data;

partial class BattleResultData
{
    public int GetMp { get; set; }

    public int DistributionExp => DistributionExpCount == 0 ? 0 : GetExp / DistributionExpCount;
}
