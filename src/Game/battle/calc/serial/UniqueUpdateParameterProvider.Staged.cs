/*
 * Plays the keys that take time on the stage: plants grow at fixed places, or fallen targets are
 * dragged aside. PrevCalc clears what the last act left and starts loading, IsPrevEnd waits for
 * that, CreateViewEntity plants the garden, and IsFunctionEnd is polled until everything has
 * arrived. These steps share the two lists and the timer, so PrevCalc has to come first.
 */
using Engine;
using Vorn.Battle.Calc;
using Vorn.Battle.Function;
using Vorn.Data.Master;

namespace Vorn.Battle;

// Keys without formulas: somebody turns round, drags the fallen away, or lets a whole garden grow.
partial class UniqueUpdateParameterProvider
{
    /// <summary>What grows, and at which of the monsters' places.</summary>
    static readonly (int Monster, int Place)[] garden =
    [
        (Rows.Monster.doormoss, 2),
        (Rows.Monster.kettlewort, 3),
        (Rows.Monster.washvine, 6),
        (Rows.Monster.beanpole, 8),
        (Rows.Monster.pianoak, 9),
    ];

    readonly List<BattleEnemyData> grown = [];
    readonly OrderedMap<BattleUnitData, float> draggedFrom = [];
    float draggedFor;

    public void PrevCalc(BattleActData act, string uniqueKey)
    {
        // The fields outlive a single act: plants left in this list would keep CreateViewEntity
        // from planting again.
        grown.Clear();
        draggedFrom.Clear();
        draggedFor = 0;
        var traits = new KeyTraits(uniqueKey);
        if (traits.GrowsGarden)
            foreach (var (monster, _) in garden)
                Battle.InstantiateManager?.LoadEnemyAsset(MasterManager.GetData<Monster>(monster)!);
        if (traits.DragsFallen)
            foreach (var target in act.TargetUnitDatas)
                draggedFrom[target] = target.BattleUnitDataInfo.BattleSpriteEntity?.GetMovePos(MovePostionType.Event).X ?? 0;
    }

    /// <summary>
    /// Without an InstantiateManager this compares null with false, which counts as loaded.
    /// </summary>
    public bool IsPrevEnd(BattleActData act, string uniqueKey) =>
        !new KeyTraits(uniqueKey).GrowsGarden || Battle.InstantiateManager?.UpdateLoad() != false;

    /// <summary>Whoever stands there makes room.</summary>
    void GrowGarden()
    {
        foreach (var (monster, place) in garden)
            if (EnemyArrivals.TakePlace(place, MasterManager.GetData<Monster>(monster)!) is { } plant)
                grown.Add(plant);
    }

    public bool IsFunctionEnd(string uniqueKey)
    {
        var traits = new KeyTraits(uniqueKey);
        // TrueForAll holds for an empty list, so a garden in which nothing grew is finished at
        // once.
        return traits.GrowsGarden ? grown.TrueForAll(ActFunctionBase.HasArrived) : !traits.DragsFallen || Drag();
    }

    /// <summary>So far (data_a), in so many seconds (data_b).</summary>
    bool Drag()
    {
        if (draggedFrom.Count == 0 || battleActData?.Ability is not { } ability)
            return true;
        draggedFor += Clock.Delta;
        // With data_a 200 and data_b 2, half a second gives 0.25 and X = start - 50. A data_b of 0
        // goes straight to 1, without a division.
        float way = draggedFor < ability.DataB ? draggedFor / ability.DataB : 1;
        foreach (var (unit, start) in draggedFrom)
            if (unit.BattleUnitDataInfo.BattleSpriteEntity is { } figure)
                figure.UpdateMovePos(
                    MovePostionType.Event,
                    figure.GetMovePos(MovePostionType.Event) with
                    {
                        X = start - way * ability.DataA,
                    }
                );
        return way >= 1;
    }
}
