/*
 * Holds the running effects of one BattleStatusControlInfo. AddBuffData makes an entry and gives
 * it that info, Update then runs what is in the list, and adding a kind again replaces the entry.
 */
using Engine;

namespace Vorn.Battle;

/// <summary>Something that lasts beside the conditions.</summary>
public class BuffData
{
    public BattleStatusControlInfo BattleStatusControlInfo { get; internal set; } = null!;

    public virtual void Update() { }
}

/// <summary>Somebody would rather leave.</summary>
public sealed class BuffColdFeet : BuffData
{
    const float beginsToRun = 3;
    float time;

    public override void Update()
    {
        if ((time += Clock.Delta) >= beginsToRun)
            Log.Info("逃走チェック");
        Log.Info($"逃走中:{time}");
    }
}

public sealed class BuffDead : BuffData;

/// <summary>At most one of each kind.</summary>
public sealed class BuffControl(BattleStatusControlInfo info)
{
    readonly List<BuffData> buffDatas = [];

    public void Update()
    {
        // Walks a copy, so a buff may add or remove entries in its own Update without breaking the
        // loop.
        foreach (var buff in buffDatas.ToArray())
            buff.Update();
    }

    public bool IsHasBuff<T>()
        where T : BuffData => buffDatas.Exists(b => b.GetType() == typeof(T));

    public void RemoveBuffData<T>()
        where T : BuffData
    {
        if (IsHasBuff<T>())
            buffDatas.RemoveAt(buffDatas.FindIndex(b => b is T));
    }

    public void AddBuffData<T>()
        where T : BuffData, new()
    {
        // Removing first makes a repeated add start afresh: a second BuffColdFeet counts from 0
        // again.
        RemoveBuffData<T>();
        buffDatas.Add(new T { BattleStatusControlInfo = info });
    }
}
