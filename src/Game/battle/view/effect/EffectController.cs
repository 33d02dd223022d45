/*
 * Deals out copies of an effect template to the waiting targets. Play fills the queue and makes
 * the first copy at once; OnUpdate makes the next whenever updateTime has passed. UpdateEffect
 * takes a target from the queue, adjusts the reactions of the new copy and only then starts its
 * EffectEntity with a stage of its own. Copies live as children of this node, and the questions
 * whether things are over or have hit are answered by looking through them. An effect that stays
 * can be undone by playing one that stays again.
 */
using Engine;

namespace Vorn.Battle.Effect;

/// <summary>Plays effects in the battle's scene: a copy for each target, one after the other.</summary>
public sealed partial class EffectController : Component
{
    const float usualInterval = .3f;
    /// <summary>
    /// Copies one and two keep their reactions; from the third on, those on the attacker may be
    /// dropped.
    /// </summary>
    const int copiesWithAttackerReactions = 2;

    [MayBeEmpty]
    readonly LiveList<EntityMeshRenderer> stackUnitDatum = new(); // who still waits for his copy

    [MayBeEmpty]
    LiveList<EntityMeshRenderer> playerMeshs = new();
    partial EntityMeshRenderer? attackMesh { get; set; }
    partial Template? effect { get; set; }
    ReactionActionInterface? reactionActionInterface;
    EffectEntity.SeAction? seAction;
    bool isPlayReaction,
        isPlaySeOnlyOnce,
        isEnemySideAttack;
    float time,
        updateTime = usualInterval;
    /// <summary>
    /// Made since the last Play; 0 marks the first copy, which sets the pace and may undo an
    /// effect.
    /// </summary>
    int copies;

    public partial BattleBackgroundController BattleBackgroundController { get; set; }
    public partial FxQuadController FxQuadController { get; set; }

    /// <summary>The copy that was made last.</summary>
    public partial Node? EffectObj { get; private set; }

    public void Init()
    {
        FxQuadController.Init();
        BattleBackgroundController.CreateInstance();
    }

    public void SetReactionActionInterface(ReactionActionInterface reactionActionInterface) =>
        this.reactionActionInterface = reactionActionInterface;

    /// <summary>Without targets it plays on who acts; nobody at all lets it come to nothing.</summary>
    /// <param name="isEnemySideAttack">Mirrored once more.</param>
    public void Play(
        EntityMeshRenderer? attack,
        LiveList<EntityMeshRenderer>? target,
        LiveList<EntityMeshRenderer> players,
        Template effect,
        bool isEnemySideAttack,
        EffectEntity.SeAction? seAction,
        bool isPlayReaction,
        bool isPlaySeOnlyOnce
    )
    {
        // Whoever still waited from an earlier Play gets no copy any more; copies already made
        // play on.
        stackUnitDatum.Clear();
        if (target is null)
            stackUnitDatum.Add(attack);
        else
            foreach (var figure in target)
                stackUnitDatum.Add(figure);
        (attackMesh, playerMeshs, this.effect, this.isEnemySideAttack, this.seAction) = (
            attack,
            players,
            effect,
            isEnemySideAttack,
            seAction
        );
        (this.isPlayReaction, this.isPlaySeOnlyOnce, copies) = (isPlayReaction, isPlaySeOnlyOnce, 0);
        UpdateEffect();
    }

    protected override void OnUpdate()
    {
        // With nobody waiting, time is not set back, so UpdateEffect is asked each frame and
        // returns at once.
        if ((time += Clock.Delta) >= updateTime)
            UpdateEffect();
    }

    /// <summary>The next target gets his copy.</summary>
    public void UpdateEffect()
    {
        while (stackUnitDatum.Count > 0 && stackUnitDatum[0] is null)
            stackUnitDatum.RemoveAt(0); // gone meanwhile
        // The template is kept after the last target, so an empty queue is what ends the dealing.
        if (effect is not { } template || stackUnitDatum[0] is not { } target)
            return;
        stackUnitDatum.RemoveAt(0);
        time = 0;
        // Asked before Clear, which destroys the very copy this looks for, and only for the first,
        // or later targets would undo the copies just made.
        bool isFirst = copies == 0,
            isUndone = isFirst && ExecuteDoNotEffect(template);
        // Those still waiting are kept, so they get their copies too.
        if (isUndone)
            Clear(keepsWaiting: true);

        var copy = template.Copy(Node);
        copy.Active = true;
        EffectObj = copy;
        // Before the reactions are gathered below, so that dropped ones are not adjusted any more.
        if (copies++ >= copiesWithAttackerReactions)
            DropAttackerReactions(copy);
        if (stackUnitDatum.Count == 0)
            updateTime = usualInterval;
        foreach (var reaction in copy.Gather<EffectReactionInspector>(asleep: true))
        {
            // The copy that undoes must not stay itself, and plays backwards.
            if (isUndone)
                (reaction.effectProperty.isNotDestoryEffect, reaction.inversePlay) = (false, true);
            // The first copy sets the pace for the rest: an attackMoveTime of .5 and a delaytime
            // of .1 leave .6 seconds between copies.
            if (isFirst && reaction is { currentType: ReactitonType.MoveCharaRandom, effectProperty.moveCharaRandomProperty: var way })
                updateTime = way.attackMoveTime + way.delaytime;
        }
        // The target has already left the queue, so an empty queue means that this copy is the
        // last. Without an attacker the target stands in for him.
        var stage = new EffectStage
        {
            attack = attackMesh ?? target,
            players = playerMeshs,
            battleBackgroundController = BattleBackgroundController,
            reactionActionInterface = reactionActionInterface,
            isFirst = isFirst,
            isLastAttack = stackUnitDatum.Count == 0,
        };
        stage.targets.Add(target);
        copy.Add<EffectEntity>().Init(stage, FxQuadController, isEnemySideAttack, seAction, isPlayReaction, isPlaySeOnlyOnce);
    }

    /// <summary>What happens to the attacker does not happen again for each of many targets, if a reaction behind it says so.</summary>
    static void DropAttackerReactions(Node copy)
    {
        var reactions = copy.Gather<EffectReactionInspector>(asleep: true);
        if (reactions.Find(r => r.effectProperty.isNotDestoryDuplicateEffect) is not { } end)
            return;
        // Only what lies before the marked reaction goes. Of attacker, target, marked, attacker,
        // the first is destroyed and the last stays.
        for (int i = 0; reactions[i] is { } reaction && reaction != end; i++)
            if (reaction.effectProperty.targetType == TargetType.Attacker)
                reaction.DestroyNow();
    }

    public void Clear() => Clear(keepsWaiting: false);

    void Clear(bool keepsWaiting)
    {
        if (!keepsWaiting)
            stackUnitDatum.Clear();
        // Walks over an array of its own, since destroying copies changes the children.
        foreach (var copy in Node.Children.ToArray())
            if (copy.Get<EffectEntity>() != null)
                copy.Destroy();
    }

    /// <summary>Everything that was played is over.</summary>
    public bool CheckEmptyEffectParent()
    {
        // Waiting targets count only while this component runs; otherwise OnUpdate would never
        // serve them and the wait would not end.
        if (stackUnitDatum.Count > 0 && IsRunning)
            return false;
        // Hidden copies count as over, and without copies the answer is true.
        foreach (var copy in Node.Children)
            if (copy.IsShown && copy.Get<EffectEntity>() is { IsEnd: false })
                return false;
        return true;
    }

    /// <summary>Everything that was played has hit.</summary>
    public bool CheckDamegedEffectParent()
    {
        // Looks only at copies already made: targets still waiting do not hold it back.
        foreach (var copy in Node.Children)
            if (copy.IsShown && copy.Get<EffectEntity>() is { isDamaged: false })
                return false;
        return true;
    }

    /// <summary>The effect stays, and another one that stayed is there: it will be undone.</summary>
    public bool ExecuteDoNotEffect(Template template)
    {
        // An effect that does not stay never undoes another.
        if (template.Root.Gather<EffectReactionInspector>(asleep: true).Find(r => r.effectProperty.isNotDestoryEffect) is null)
            return false;
        foreach (var copy in Node.Children)
            if (copy.Get<EffectEntity>() != null && copy.Below<EffectReactionInspector>() != null)
                return true;
        return false;
    }

    /// <summary>
    /// Reaches the copies that exist now; later ones get their target from the queue.
    /// </summary>
    public void SetEntity(LiveList<EntityMeshRenderer> targetEntity)
    {
        foreach (var copy in Node.Children)
            copy.Get<EffectEntity>()?.SetEntity(targetEntity);
    }
}
