/*
 * Keeps who acts, who is aimed at and which effect is loaded, and turns that into calls to
 * EffectController. An Init comes first, then CheckSpecialProduction where an act needs it,
 * because Init refills the targets that it changes. ICalcResult has to be set before Play or
 * PlayReflectTarget, which pick the figures that were hit from it; FixPlay does without. Every way
 * of playing ends in the private Play, which does nothing until a loader with an effect is there.
 */
using Engine;
using Vorn.Battle.Calc;
using Vorn.Battle.Effect;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>The one way to effects on those who fight: it is told whom an act is about, and plays on those who were really hit.</summary>
public sealed partial class EffectEntityController
{
    readonly EffectReactionAction effectReactionAction = new();
    readonly LiveList<BattleSpriteEntity> targets = new(),
        reflects = new(),
        reflectsTargets = new();
    EffectAssetLoader? effectAssetLoader;
    /// <summary>
    /// PlayHitSe reads isFixed and isChangeTargets when a sound is due, which for the second sound
    /// can be well after the effect began.
    /// </summary>
    bool isFixed,
        isChangeTargets,
        isPlaySeOnlyOnce,
        isReaction = true;
    partial BattleSpriteEntity? attack { get; set; }
    partial BattleSpriteEntity? protectedTarget { get; set; }

    /// <summary>Whom a single effect is about.</summary>
    partial BattleSpriteEntity? battleSpriteEntity { get; set; }

    /// <summary>None where nobody sees the battle.</summary>
    public partial EffectController? EffectController { get; private set; }

    /// <summary>What the staged act does to everybody.</summary>
    public OrderedMap<BattleUnitData, ICalcResult>? ICalcResult { get; set; }

    public EffectEntityController(EffectController? effectController)
    {
        // The reaction object is registered once and kept; each Init only changes the actor inside
        // it.
        EffectController = effectController;
        effectController?.SetReactionActionInterface(effectReactionAction);
    }

    static BattleSpriteEntity? FigureOf(BattleUnitData? unit) => unit?.BattleUnitDataInfo.BattleSpriteEntity;

    /// <summary>
    /// Units without a figure are left out, so an index in the list need not match that of the
    /// unit. Null units leave the list empty.
    /// </summary>
    static void Take(LiveList<BattleSpriteEntity> into, IEnumerable<BattleUnitData>? units)
    {
        into.Clear();
        foreach (var unit in units ?? [])
            if (FigureOf(unit) is { } figure)
                into.Add(figure);
    }

    /// <summary>
    /// Without a loader nothing is touched, and the figures and flags of the act before stay in
    /// place.
    /// </summary>
    public void Init(BattleActData battleActData, EffectAssetLoader? loader)
    {
        if (loader is null)
            return;
        Begin(FigureOf(battleActData.AttackUnitData), loader);
        Take(targets, battleActData.TargetUnitDatas);
        Take(reflects, battleActData.ReflectUnitDatas);
        Take(reflectsTargets, battleActData.ReflectedTargetUnitDatas);
        protectedTarget = FigureOf(battleActData.ProtectedTarget);
        isPlaySeOnlyOnce = BattleProviderManager.GetSerialBattleUtility().isPlayEffectSeOnlyOnce(battleActData);
        // A single monster with the NoMotion flag among the targets turns the reaction off for the
        // whole act.
        isReaction = !Array.Exists(battleActData.TargetUnitDatas, t =>
            t.GetMonster() is { } monster
            && MonsterFlagGroupUtility.IsMatcthingFlag(monster.MonsterFlagGroupId, (int)MonsterFragType.NoMotion)
        );
    }

    public void Init(BattleSpriteEntity? attack, LiveList<BattleSpriteEntity> targets, EffectAssetLoader loader)
    {
        Begin(attack, loader);
        this.targets.Clear();
        foreach (var target in targets)
            this.targets.Add(target);
        // A protector left from an earlier act would make PlayFixedEffect narrow these targets to
        // the first one.
        protectedTarget = null;
    }

    /// <summary>
    /// Sets up PlayBattleEffect alone; attack and the target lists keep what they had.
    /// </summary>
    public void Init(BattleSpriteEntity battleSpriteEntity, EffectAssetLoader? loader)
    {
        if (loader is null)
            return;
        (effectAssetLoader, this.battleSpriteEntity, effectReactionAction.battleSpriteEntity) = (
            loader,
            battleSpriteEntity,
            battleSpriteEntity
        );
    }

    void Begin(BattleSpriteEntity? attacker, EffectAssetLoader loader) =>
        (effectAssetLoader, attack, effectReactionAction.battleSpriteEntity) = (loader, attacker, attacker);

    /// <summary>Some acts are seen on others than those whom they are meant for.</summary>
    public void CheckSpecialProduction(BattleActData act)
    {
        // Reset on each call, as the early returns below would otherwise keep the redirection of
        // an earlier act.
        isChangeTargets = false;
        if (act.Ability?.Id == Rows.Ability.cast_off)
            Take(targets, act.TargetUnitDatas.Where(t => t is BattleEnemyData));
        // What a monster that was let loose drinks, it drinks itself.
        bool isDrunk = act.Ability.Traits is { Drinks: true } or { IsFusion: true };
        if (!act.isRelease || act.looseEntity is not { } loose || !isDrunk)
            return;
        attack = loose;
        // If anybody but party members is aimed at, the targets stay and only the attacker
        // changes. An act with no targets passes this test too.
        if (!Array.TrueForAll(act.TargetUnitDatas, t => t is BattlePlayerData))
            return;
        targets.Clear();
        targets.Add(loose);
        // The results still belong to the units of the act, not to the loose figure, so
        // PlayTargets must stop comparing the two.
        isChangeTargets = true;
    }

    /// <summary>On the first target alone, as for somebody who sings or casts.</summary>
    public void PlayMagic()
    {
        var first = new LiveList<BattleSpriteEntity>();
        if (targets[0] is { } target)
            first.Add(target);
        Play(attack, first, false, PlayMagicSe, false);
    }

    /// <summary>On those whom the act hit.</summary>
    public void Play() => PlayTargets(false);

    /// <summary>On those whom it hit after somebody threw it back.</summary>
    public void PlayReflectTarget() => PlayTargets(true);

    /// <summary>On all targets.</summary>
    public void FixPlay()
    {
        // Makes PlayHitSe sound a normal hit without asking the results.
        isFixed = true;
        PlayFixedEffect(targets, false);
    }

    public void PlayReflect()
    {
        if (reflects[0] != null)
            Play(attack, reflects, false, PlayPlainSe, false);
    }

    /// <summary>On a single unit.</summary>
    public void PlayBattleEffect(bool isEnemySideAttack) => Play(battleSpriteEntity, null, isEnemySideAttack, PlayPlainSe, false);

    void PlayTargets(bool isRef)
    {
        isFixed = false;
        var hit = new LiveList<BattleSpriteEntity>();
        // Results are keyed by unit, so normally a target is added at most once. With
        // isChangeTargets every result that is no miss adds it: one target and three results, one
        // of them a miss, give two entries. Targets in reflectsTargets are taken only when isRef
        // is true, the others only when it is false, so the two passes never share a figure.
        foreach (var target in targets)
        foreach (var (unit, result) in ICalcResult ?? [])
            if (
                (isChangeTargets || FigureOf(unit) == target)
                && result.GetHitType() != HitType.Miss
                && reflectsTargets.Contains(target) == isRef
            )
                hit.Add(target);
        // If everybody was missed, neither effect nor sound is started.
        if (hit.Count > 0)
            PlayFixedEffect(hit, isRef);
    }

    void PlayFixedEffect(LiveList<BattleSpriteEntity> units, bool isRef)
    {
        // The protector comes from the full target list, not from those hit: with three units hit,
        // the effect still plays on targets[0] alone. An empty list is left empty.
        if (protectedTarget != null && units.Count > 0 && targets[0] is { } protector) // he takes it all
        {
            units = new();
            units.Add(protector);
        }
        // What was thrown back comes from the first figure that reflects, not from the attacker.
        Play(isRef ? reflects[0] : attack, units, false, PlayHitSe, isPlaySeOnlyOnce);
    }

    void Play(
        BattleSpriteEntity? attacker,
        LiveList<BattleSpriteEntity>? units,
        bool isEnemySideAttack,
        EffectEntity.SeAction seAction,
        bool isSeOnlyOnce
    )
    {
        if (effectAssetLoader?.GetEffect() is not { } effect)
            return;
        // Null units stay null, which tells an effect on a single unit from one with an empty
        // target list. Without a controller this call is skipped, but the signs below are still
        // updated.
        EffectController?.Play(
            attacker?.characterSR,
            units is null ? null : Meshes(units),
            GetPlayerMeshes(),
            effect,
            isEnemySideAttack,
            seAction,
            isReaction,
            isSeOnlyOnce
        );
        BattlePlugManager.Instance.BattleConditionController.EntityUpdate(); // signs follow whoever was moved
    }

    /// <summary>
    /// Keeps order and duplicates, so the first target is also the first mesh.
    /// </summary>
    static LiveList<EntityMeshRenderer> Meshes(LiveList<BattleSpriteEntity> figures)
    {
        var meshes = new LiveList<EntityMeshRenderer>();
        foreach (var figure in figures)
            meshes.Add(figure.characterSR);
        return meshes;
    }

    public static LiveList<EntityMeshRenderer> GetPlayerMeshes()
    {
        var party = new LiveList<BattleSpriteEntity>();
        Take(party, BattlePlugManager.Instance.GetPlayerUnits());
        return Meshes(party);
    }

    public void Clear() => EffectController?.Clear();

    /// <summary>
    /// Without a controller there is nothing to wait for, so null counts as empty.
    /// </summary>
    public bool CheckEmptyEffectParent() => EffectController?.CheckEmptyEffectParent() != false;

    public void SetEntity(LiveList<EntityMeshRenderer> renderers) => EffectController?.SetEntity(renderers);
}
