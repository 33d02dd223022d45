/*
 * Takes one effect from loading to its end through a three-state machine. Init starts the load and
 * enters Load; each Update then polls the loader, and once it is complete the change to Play hands
 * figures and loader to the EffectEntityController that the whole fight shares. Play lasts until
 * that controller reports its effect parent empty, so no time is counted here. Init must come
 * before Update, and the owner polls IsEnd.
 */
using Engine;
using Vorn.Data;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>An effect that a script asks for: it is loaded, played, and over.</summary>
public sealed partial class PlayEffect
{
    enum EffectState
    {
        Load,
        Play,
        End,
    }

    readonly StateMachine<EffectState> stateMachine = new();
    readonly EffectAssetLoader loader = new();
    partial BattleSpriteEntity? attack { get; set; }
    LiveList<BattleSpriteEntity> targets = new();

    static EffectEntityController Player => BattlePlugManager.Instance.EffectEntityController;

    public void Init(int effectId, BattleUnitData? attack, IEnumerable<BattleUnitData>? targets)
    {
        // Units without a figure are left out, and null targets become an empty list, so the
        // overload below gets a list in either case.
        var figures = new LiveList<BattleSpriteEntity>();
        foreach (var unit in targets ?? [])
            if (unit.BattleUnitDataInfo.BattleSpriteEntity is { } figure)
                figures.Add(figure);
        Init(effectId, attack?.BattleUnitDataInfo.BattleSpriteEntity, figures);
    }

    public void Init(int effectId, BattleSpriteEntity? attack, LiveList<BattleSpriteEntity> targets)
    {
        loader.Load(effectId);
        (this.attack, this.targets) = (attack, targets);
        stateMachine.Add(EffectState.Load, update: UpdateLoad);
        stateMachine.Add(EffectState.Play, StartPlay, UpdatePlay);
        stateMachine.Add(EffectState.End);
        stateMachine.Change(EffectState.Load);
    }

    public void Update() => stateMachine.Update();

    public bool IsEnd() => stateMachine.Current == EffectState.End;

    void UpdateLoad()
    {
        loader.UpdateLoad();
        if (loader.IsCompleted())
            stateMachine.Change(EffectState.Play);
    }

    void StartPlay()
    {
        Player.Init(attack, targets, loader);
        Player.FixPlay();
    }

    void UpdatePlay()
    {
        if (Player.CheckEmptyEffectParent())
            stateMachine.Change(EffectState.End);
    }
}
