/*
 * Owns the condition signs of one unit and keeps them on its figure. Play copies a template under
 * this node, binds it to the figure and lists it; the late update then makes each listed sign
 * follow, and Stop undoes and destroys it. The list is the only record of which conditions have a
 * sign, so Play and Stop both search it by condition type. Subclasses change where signs sit by
 * overriding the virtual methods, and Init has to precede Play, since the background is handed to
 * a sign only when it begins.
 */
using System.Numerics;
using Engine;
using Vorn.Battle.Effect;
using Vorn.Data.Master;
using Vorn.Defaine;

namespace Vorn.Battle;

/// <summary>Shows the signs of a unit's conditions, one of each kind.</summary>
public partial class ConditionEffectEntityController : Component
{
    const float before = .3f; // nearer than the figure

    partial EntityMeshRenderer entityMeshRenderer { get; set; }
    partial BattleBackgroundController? battleBackgroundController { get; set; }
    partial FxQuadController? fxQuadController { get; set; }

    [MayBeEmpty]
    public LiveList<ConditionEffectEntity> ConditionEffectList { get; } = new();
    public EntityMeshRenderer EntityMeshRenderer => entityMeshRenderer;

    /// <summary>
    /// The size is not used here; the party's override keeps it to choose rows of its position
    /// table.
    /// </summary>
    public virtual void Init(int charaSizeId, BattleBackgroundController? battleBackgroundController, FxQuadController? fxQuadController) =>
        (this.battleBackgroundController, this.fxQuadController) = (battleBackgroundController, fxQuadController);

    /// <summary>Where signs sit, from the middle of the picture.</summary>
    public virtual Vector2 GetCharaPos() => default;

    /// <param name="name">Of the picture that the unit shows.</param>
    public virtual void UpdateCharaPos(int effectAssetId, string name) { }

    /// <summary>The unit may have become smaller, or an animal.</summary>
    public virtual void SelectedCharaSize(List<Condition> currentConditionList, ConditionType conditionType) { }

    public void Play(Template effect, int effectId, ConditionType conditionType)
    {
        // If the condition already has a sign, an error is logged and the template is not copied,
        // so the old sign stays as it is.
        if (IsNew(conditionType))
            Begin(effect.Copy(Node), effectId, (int)conditionType);
    }

    bool IsNew(ConditionType conditionType)
    {
        if (GetConditionEffectEntity(conditionType) is null)
            return true;
        Log.Error("この状態異常はすでに存在しています。 / The sign of this condition is there already");
        return false;
    }

    void Begin(Node sign, int effectId, int conditionType)
    {
        sign.Active = true;
        // Following moves the children of this node and not the node itself, so this depth holds
        // for as long as the sign lives.
        sign.Place = new(0, 0, -before);
        var entity = sign.Get<ConditionEffectEntity>() ?? sign.Add<ConditionEffectEntity>();
        entity.Init(effectId, conditionType);
        ConditionEffectList.Add(entity);
        // The bearer is both attacker and target, so reactions aimed at either reach him.
        var stage = new EffectStage { attack = entityMeshRenderer, battleBackgroundController = battleBackgroundController };
        stage.targets.Add(entityMeshRenderer);
        entity.Start(stage);
        // Places the sign at once instead of leaving it at the origin until the next late update.
        Follow(entity);
    }

    public void Stop(ConditionType conditionType)
    {
        if (GetConditionEffectEntity(conditionType) is not { } entity)
            return;
        // Reactions are undone while the sign still exists. Once it is off the list, the same
        // condition can be played again.
        entity.End();
        ConditionEffectList.Remove(entity);
        entity.Node.Destroy();
    }

    protected override void OnLateUpdate() => EntityUpdate();

    /// <summary>Every frame, and at once when somebody has moved the figure.</summary>
    public void EntityUpdate()
    {
        for (int i = 0; i < ConditionEffectList.Count; i++)
            if (ConditionEffectList[i] is { } entity)
                Follow(entity);
    }

    void Follow(ConditionEffectEntity entity)
    {
        // Must come right before GetCharaPos: the party's override stores the offset for this
        // effect and pose in one field that all signs of the unit share, so a sign would otherwise
        // get the offset of the one before it.
        UpdateCharaPos(entity.EffectId, entityMeshRenderer.Sprite?.Name ?? "");
        entity.EntityUpdate(entityMeshRenderer, GetCharaPos(), fxQuadController?.IsRverse() == true);
    }

    public void EffectObjectReverse(bool isReverse)
    {
        foreach (var entity in ConditionEffectList)
            entity.MoveReverse(isReverse);
    }

    public ConditionEffectEntity? GetConditionEffectEntity(ConditionType conditionType)
    {
        // Signs store the condition as a number, hence the cast. Null means that the condition has
        // no sign here.
        foreach (var entity in ConditionEffectList)
            if (entity.conditionType == (int)conditionType)
                return entity;
        return null;
    }

    public int GetEffectCount()
    {
        // The list is tidied before it is counted, so this can differ from reading
        // ConditionEffectList.Count directly.
        ConditionEffectList.Tidy();
        return ConditionEffectList.Count;
    }
}

/// <summary>On monsters signs sit in the middle of the picture.</summary>
public sealed partial class EnemyConditionEffectEntityController : ConditionEffectEntityController;
