/*
 * Collects beaten monsters and draws at most one drop from each. SetLotMonster must have been
 * called for them before LotGilIndividualDropItem, which draws with Lot and gathers the results in
 * dropItemList through SetLotData.
 */
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>Draws what beaten monsters leave behind.</summary>
public sealed partial class BattleItemDropPlug
{
    const int slots = 8;

    readonly List<Monster> lotMonsters = [];

    public List<DropItemData> dropItemList { get; } = [];

    public void SetLotMonster(Monster monster) => lotMonsters.Add(monster);

    public void LotGilIndividualDropItem()
    {
        foreach (var monster in lotMonsters)
            if (Lot(monster) is { ContentId: not 0 } drop)
                SetLotData(drop);
    }

    public static DropItemData Lot(Monster monster)
    {
        // DropRate counts out of 100 and decides whether anything drops at all; content 0 stands
        // for nothing and is filtered out by the caller.
        if (!CommonUtility.GetBoolRand(monster.DropRate, 100))
            return new(0, 0);
        Span<int> rates = stackalloc int[slots];
        for (int i = 0; i < slots; i++)
            rates[i] = GameConstantIntUtility.GetValue1ByKey($"MONSTER_DROP_RATE_{i + 1}");
        // The weighted draw gives an index from 0 to 7, while the monster's drop slots are
        // numbered 1 to 8.
        int slot = CommonUtility.GetRandWeight(rates) + 1;
        return new(monster.DropContentIdAt(slot), monster.DropContentIdValueAt(slot));
    }

    /// <summary>Equal things are counted together; money is not.</summary>
    public void SetLotData(DropItemData drop)
    {
        if (drop.ContentId != Rows.Content.marks && dropItemList.Find(d => d.ContentId == drop.ContentId) is { } same)
            same.AddDropValue(drop.DropValue);
        else
            dropItemList.Add(drop);
    }
}
