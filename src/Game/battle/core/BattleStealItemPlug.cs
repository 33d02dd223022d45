using Vorn.Data.Master;
namespace Vorn.Battle;

/// <summary>Knows what has been stolen already, and from whom.</summary>
public sealed partial class BattleStealItemPlug
{
    readonly Dictionary<int, int> stealItems = [], stealedTargetsDic = [];

    public void StealItem(int contentId, int count) => stealItems[contentId] = stealItems.TryGetValue(contentId, out int before) ? before + 1 : count;
    public int StealContentId(Monster monster, int stealNumber) => stealNumber switch { 1 => monster.StealContentId1, 2 => monster.StealContentId2, 3 => monster.StealContentId3, 4 => monster.StealContentId4, _ => 0 };
    public void CountUpStealMonster(int key, int maxCount) => stealedTargetsDic[key] = Math.Min(stealedTargetsDic.GetValueOrDefault(key) + 1, maxCount);
    /// <summary>Nothing more can be taken from it.</summary>
    public bool StealCountMaxByMonster(int key, int maxCount) => stealedTargetsDic.TryGetValue(key, out int count) && count >= maxCount;
    public void Clear()
    {
        stealItems.Clear();
        stealedTargetsDic.Clear();
    }
}
