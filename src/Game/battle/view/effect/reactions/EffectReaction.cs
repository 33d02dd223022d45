using System.Numerics;
using Engine;

namespace Vorn.Battle.Effect;

/// <summary>
/// Something that happens outside of an effect while it plays: to those who fight, to the ground, or to a part of the effect itself.
/// Time goes from 0 to 1, parcent is how strong it is then.
/// </summary>
public abstract partial class EffectReaction
{
    readonly LiveList<EntityMeshRenderer> reached = new();
    bool isUpdateCopied = true;
    Vector3 attackerOriginLocalScale = Vector3.One;

    /// <summary>The first and the last copy of the effect have more to do than the others.</summary>
    protected bool isFirst,
        isLastAttack;
    protected bool isReverse;
    protected EffectProperty effectProperty = new();

    protected partial EntityMeshRenderer? attackRenderer { get; set; }
    protected LiveList<EntityMeshRenderer> entityMeshRenderers { get; private set; } = new();
    protected LiveList<EntityMeshRenderer> playerEntityMeshRenderers { get; private set; } = new();
    protected partial BattleBackgroundController? battleBackgroundController { get; set; }
    protected partial Node? effectTransform { get; set; }
    protected ReactionActionInterface? reactionActionInterface { get; private set; }

    /// <summary>Binds it to one copy of the effect. The settings are its own from here on, but for their curves and lists.</summary>
    internal void Bind(EffectProperty settings, Node effect, EffectStage stage, bool isReverse, bool isUpdateCopied)
    {
        (effectProperty, effectTransform, this.isReverse, this.isUpdateCopied) = (
            (EffectProperty)settings.Share(),
            effect,
            isReverse,
            isUpdateCopied
        );
        (isFirst, isLastAttack, attackRenderer, battleBackgroundController) = (
            stage.isFirst,
            stage.isLastAttack,
            stage.attack,
            stage.battleBackgroundController
        );
        (entityMeshRenderers, playerEntityMeshRenderers, reactionActionInterface) = (
            stage.targets,
            stage.players,
            stage.reactionActionInterface
        );
        attackerOriginLocalScale = attackRenderer?.Node.Scale ?? Vector3.One;
        InitSetting();
    }

    public void SetTargetMeshRenderers(LiveList<EntityMeshRenderer> targets) => entityMeshRenderers = targets;

    protected virtual void InitSetting() { }

    protected virtual void StartReaction(Material material) { }

    protected virtual void StartReactionTransform(Node transform) { }

    protected virtual void UpdateReactionTransform(Node transform, float parcent, float time) { }

    protected virtual void UpdateReaction(Material material, float parcent, float time) { }

    protected virtual void LateUpdateReactionTransform(Node transform, float parcent, float time) { }

    protected virtual void EndReaction(Material material) { }

    protected virtual void EndReactionTransform(Node target) { }

    protected virtual void SaveTempShaderProperty(EntityMeshRenderer entityMeshRenderer) { }

    protected virtual void ReturnTempShaderProperty(EntityMeshRenderer entityMeshRenderer) { }

    /// <summary>It also happens to the images of a figure; those who move leave them behind.</summary>
    protected virtual bool IsCheckRunCopiedReaction() => true;

    /// <summary>Whom it concerns, each followed by his image.</summary>
    LiveList<EntityMeshRenderer> Reached()
    {
        reached.Clear();
        if (effectProperty.targetType == TargetType.Attacker)
            Reach(attackRenderer);
        else if (effectProperty.targetType == TargetType.Entity)
            for (int i = 0; i < entityMeshRenderers.Count; i++)
                Reach(entityMeshRenderers[i]);
        return reached;
    }

    void Reach(EntityMeshRenderer? figure)
    {
        if (figure is null)
            return;
        reached.Add(figure);
        if (isUpdateCopied && figure.copied is { } image && IsCheckRunCopiedReaction())
            reached.Add(image);
    }

    BattleBackgroundController? Ground => effectProperty.targetType == TargetType.Background ? battleBackgroundController : null;
    Node? Part => effectProperty.targetType == TargetType.Object ? effectProperty.targetObject : null;

    public void Start()
    {
        foreach (var figure in Reached())
        {
            SaveTempShaderProperty(figure);
            StartReaction(figure.material);
            StartReactionTransform(figure.Node);
        }
        if (Ground is { } ground)
        {
            StartReaction(ground.GetMaterial());
            StartReactionTransform(ground.Node);
        }
        if (Part is not { } part)
            return;
        if (part.Get<Renderer>() is { } picture)
            StartReaction(picture.Material);
        StartReactionTransform(part);
    }

    public void Update(float parcent, float time)
    {
        foreach (var figure in Reached())
        {
            UpdateReactionTransform(figure.Node, parcent, time);
            UpdateReaction(figure.material, parcent, time);
        }
        if (Ground is { } ground)
        {
            UpdateReactionTransform(ground.Node, parcent, time);
            UpdateReaction(ground.GetMaterial(), parcent, time);
        }
        if (Part is { } part)
        {
            if (part.Get<Renderer>() is { } picture)
                UpdateReaction(picture.Material, parcent, time);
            UpdateReactionTransform(part, parcent, time);
        }
        if (effectProperty.isSpriteReverse)
            Turn(-1);
    }

    /// <summary>When all parts of the effect stand where they belong in this frame.</summary>
    public void LateUpdate(float parcent, float time)
    {
        foreach (var figure in Reached())
            LateUpdateReactionTransform(figure.Node, parcent, time);
        if (Ground is { } ground)
            LateUpdateReactionTransform(ground.Node, parcent, time);
        if (effectProperty.isSpriteReverse)
            Turn(-1);
    }

    public void End()
    {
        foreach (var figure in Reached())
        {
            EndReaction(figure.material);
            EndReactionTransform(figure.Node);
            ReturnTempShaderProperty(figure);
        }
        if (Ground is { } ground)
        {
            EndReaction(ground.GetMaterial());
            EndReactionTransform(ground.Node);
        }
        if (effectProperty.isSpriteReverse)
            Turn(1);
    }

    /// <summary>Mirrors who acts, or lets him look his own way again.</summary>
    void Turn(int side)
    {
        if (attackRenderer is not { } figure)
            return;
        figure.Node.Scale = figure.Node.Scale with { X = side * attackerOriginLocalScale.X };
        reactionActionInterface?.UpdateTransformBlinkEntity(figure);
    }
}
