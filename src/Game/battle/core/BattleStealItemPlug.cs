namespace Vorn.Battle;

/// <summary>Knows what has been stolen already, and from whom.</summary>
public sealed partial class BattleStealItemPlug
{
    readonly Dictionary<int, int> stealedTargetsDic = [];

    /// <summary>How much of each content.</summary>
    public Dictionary<int, int> stealItems { get; } = [];

    public void StealItem(int contentId, int count) =>
        stealItems[contentId] = stealItems.TryGetValue(contentId, out int before) ? before + 1 : count;

    public void CountUpStealMonster(int key, int maxCount) =>
        stealedTargetsDic[key] = Math.Min(stealedTargetsDic.GetValueOrDefault(key) + 1, maxCount);

    /// <summary>Nothing more can be taken from it.</summary>
    public bool StealCountMaxByMonster(int key, int maxCount) => stealedTargetsDic.TryGetValue(key, out int count) && count >= maxCount;
}
