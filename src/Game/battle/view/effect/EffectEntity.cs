using Engine;
using Vorn.Battle.Effect;
using Vorn.Data.Master;

namespace Vorn.Battle;

/// <summary>One copy of an act's effect. It shows its parts when their time comes, tells when it hits, and goes when all of it is over.</summary>
public sealed partial class EffectEntity : EffectEntityBase
{
    /// <summary>Sounds of a copy: where it is heard follows from the two figures and from whom the part belongs to; the first is that of its beginning.</summary>
    public delegate void SeAction(EntityMeshRenderer? attack, EntityMeshRenderer? target, UsageType usageType, bool isFirstSe);

    const float longest = 30; // no fight waits longer for an effect

    /// <summary>Abilities whose effects are only mirrored when the enemies come from behind.</summary>
    static readonly int[] notReverseEffectAbilityId =
    [
        Rows.Ability.straight_act_195,
        Rows.Ability.straight_act_196,
        Rows.Ability.straight_act_197,
        Rows.Ability.straight_act_198,
        Rows.Ability.straight_act_199,
        Rows.Ability.old_hands_17,
    ];

    readonly LiveList<EffectReactionInspector> effectReactionInspectors = new();
    readonly LiveList<EffectPositionInfo> effectPositionInfos = new();

    [MayBeEmpty]
    readonly LiveList<Animator> animators = new();

    [MayBeEmpty]
    readonly LiveList<Particles> particleSystems = new();
    float time;

    /// <summary>All of it is over.</summary>
    public bool IsEnd { get; private set; }

    /// <summary>It has hit.</summary>
    public bool isDamaged { get; private set; }

    /// <param name="isEnemySideAttack">Mirrored once more.</param>
    /// <param name="isPlayReaction">Without it, figures don't light up.</param>
    public void Init(
        EffectStage stage,
        FxQuadController? fxQuadController,
        bool isEnemySideAttack,
        SeAction? seAction,
        bool isPlayReaction,
        bool isPlaySeOnlyOnce
    )
    {
        var target = stage.targets[0] ?? stage.attack;
        Gather();
        PlaySe(stage, target, seAction, isPlaySeOnlyOnce);

        isReverse = fxQuadController?.IsRverse() == true;
        if (stage.isFirst)
        {
            isReverse =
                effectReactionInspectors.Find(i => i.effectProperty.isFixedFxRenderer) is null
                && GetReverse(stage.attack ?? target, target);
            int ability = BattlePlugManager.Instance.BattleActExection.inStagingBattleActData?.Ability?.Id ?? 0;
            if (notReverseEffectAbilityId.Contains(ability))
                isReverse = !BattleUtility.IsBackAttack();
            fxQuadController?.Reverse(isReverse);
        }
        isReverse ^= isEnemySideAttack;

        foreach (var reaction in effectReactionInspectors)
            if (isPlayReaction || reaction.currentType != ReactitonType.DamageColor)
                reaction.Init(stage, isReverse, isUpdateCopied: true);
            else
                reaction.Destroy();
        foreach (var part in Node.Children.ToArray())
        {
            if (!stage.isFirst && EffectUtility.GetUseType(part) == UsageType.World)
            {
                part.Destroy();
                continue;
            }
            part.Get<EffectPositionInfo>()?.Init(target?.bounds ?? default, isReverse, stage.isFirst);
            if (target != null)
                PurseEffectTemplate((stage.attack ?? target).Node, target.Node, part);
        }
    }

    void Gather()
    {
        effectReactionInspectors.Clear();
        effectPositionInfos.Clear();
        animators.Clear();
        particleSystems.Clear();
        Node.Gather(effectReactionInspectors, asleep: true);
        Node.Gather(effectPositionInfos, asleep: true);
        Node.Gather(animators);
        Node.Gather(particleSystems);
    }

    /// <summary>Effects are made for party members, who look to the left and act on monsters.</summary>
    bool GetReverse(EntityMeshRenderer? attack, EntityMeshRenderer? target)
    {
        bool isOwn = effectPositionInfos.Count > 0 && effectPositionInfos.Find(p => p.usageType != UsageType.Aura) is null;
        bool isReversed = isOwn ? !EffectUtility.GetIsReverse(attack) : EffectUtility.GetIsReverse(target);
        return isReversed != effectPositionInfos.Find(p => p.IsReverseFxRenderer) is not null;
    }

    /// <summary>One sound at once, and one when it hits: that is the part that says how long it takes to, or else the one that comes last.</summary>
    void PlaySe(EffectStage stage, EntityMeshRenderer? target, SeAction? seAction, bool isPlaySeOnlyOnce)
    {
        EffectPositionInfo? first = null,
            slowest = null,
            last = null;
        bool isForAll = isPlaySeOnlyOnce;
        foreach (var part in effectPositionInfos)
        {
            if (first is null || part.delayViewTime < first.delayViewTime)
                first = part;
            if (slowest is null || part.delaySeTime > slowest.delaySeTime)
                slowest = part;
            if (last is null || part.delayViewTime > last.delayViewTime)
                last = part;
            isForAll |= part.usageType == UsageType.World;
        }
        if (isForAll && !stage.isFirst)
            seAction = null; // heard already
        seAction?.Invoke(stage.attack, target, first?.usageType ?? UsageType.Hit, true);
        if (slowest is not { delaySeTime: > 0 })
            slowest = last;
        if (slowest is { } hit)
            hit.SetPlayedAction(() =>
            {
                isDamaged = true;
                seAction?.Invoke(stage.attack, target, hit.usageType, false);
            });
    }

    /// <summary>Turns what it does to its targets towards others.</summary>
    public void SetEntity(LiveList<EntityMeshRenderer> targetEntities)
    {
        foreach (var reaction in effectReactionInspectors)
            reaction.SetTargetEntity(targetEntities);
    }

    protected override void OnUpdate()
    {
        if (IsEnd)
            return;
        Gather(); // reactions make parts of their own
        time += Clock.Delta;
        foreach (var reaction in effectReactionInspectors)
            reaction.EffectUpdate(time);
        foreach (var part in effectPositionInfos)
            part.EffectUpdate(time);
        foreach (var reaction in effectReactionInspectors)
            reaction.EffectLateUpdate(time);
        if (IsPlaying())
        {
            if (time < longest)
                return;
            Log.Warn($"{Node.Name} does not end by itself");
        }
        IsEnd = isDamaged = true;
        if (effectReactionInspectors.Find(r => r.effectProperty.isNotDestoryEffect) is null)
            Node.Destroy();
    }

    bool IsPlaying()
    {
        foreach (var reaction in effectReactionInspectors)
            if (reaction.IsPlay())
                return true;
        foreach (var animator in animators)
            if (animator is { Now: { Name: not 0 } now } && (now.Time < 1 || now.Loops))
                return true;
        foreach (var stream in particleSystems)
            if (stream.IsPaused || stream.IsPlaying)
                return true;
        return false;
    }
}
