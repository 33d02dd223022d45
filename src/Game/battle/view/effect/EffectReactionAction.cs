/*
 * Carries out what the reactions of a running effect ask of the battle: conditions, animation,
 * backgrounds, new targets and the calculation of the staged act. Reactions know figures only by
 * their renderer, so UnitOf leads back to the unit, and a figure that matches none is passed over.
 * EffectEntityController owns the object and sets battleSpriteEntity at each Init, before effects
 * play; the methods that animate the actor work on that one.
 */
using Engine;
using Vorn.Battle.Effect;
using Vorn.Battle.Function;
using Vorn.Management;

namespace Vorn.Battle;

/// <summary>What effects do to the battle itself. Figures of units that have left it concern nobody.</summary>
public sealed partial class EffectReactionAction : ReactionActionInterface
{
    readonly List<int> diceValue = [];

    /// <summary>Who acts.</summary>
    public partial BattleSpriteEntity? battleSpriteEntity { get; set; }

    static BattlePlugManager Battle => BattlePlugManager.Instance;
    /// <summary>
    /// Read anew at each call, so it follows whatever is staged at that moment; null when nothing
    /// is.
    /// </summary>
    static BattleActData? Act => Battle.BattleActExection.inStagingBattleActData;

    static BattleUnitData? UnitOf(EntityMeshRenderer figure) =>
        Array.Find(Battle.GetUnits(), u => u.BattleUnitDataInfo.BattleSpriteEntity?.characterSR == figure);

    /// <summary>
    /// Only party members can give a condition here: for an enemy the cast yields null, and so does
    /// the whole search.
    /// </summary>
    static T? ConditionOf<T>(EntityMeshRenderer figure)
        where T : BattleConditionFunction =>
        (UnitOf(figure) as BattlePlayerData)?.BattleUnitDataInfo.BattleConditionFunction.OfType<T>().FirstOrDefault();

    public void ConditionAction(EntityMeshRenderer figure)
    {
        if (UnitOf(figure) is { } unit)
            Battle.BattleConditionController.CheckConditionFunction(unit);
    }

    public void SetConditionEffectView(EntityMeshRenderer figure, bool isActive, bool isTimeStop)
    {
        foreach (var condition in UnitOf(figure)?.BattleUnitDataInfo.BattleConditionFunction ?? [])
        {
            condition.SetEffectView(isActive);
            // Only worn conditions and regeneration can have their time stopped; the others just
            // change their view.
            if (condition is IWearing wearing)
                wearing.isTimeStop = isTimeStop;
            else if (condition is RegenerationConditionFunction healing)
                healing.isTimeStop = isTimeStop;
        }
    }

    public void ChangeAnimation(string spriteKey, bool isReverse, bool isUpdateSpriteImmidiately)
    {
        if (battleSpriteEntity is not { } actor)
            return;
        // Null for anybody who is no party member; such an actor is only mirrored below, and the
        // sprite key has no effect on it.
        var member = actor as BattlePlayerEntity;
        if (spriteKey == CharacterMotionStructure.KeyDefault)
        {
            if (member != null)
                actor.GetAnimator()?.Reset();
        }
        else
            member?.spriteAnimBattle?.LoopPlay(spriteKey);
        // X becomes exactly 1 or -1, so repeated calls don't flip it back and forth, and an
        // earlier width is not kept. Y and Z stay.
        actor.characterSR.Node.Scale = actor.characterSR.Node.Scale with { X = isReverse ? -1 : 1 };
        if (isUpdateSpriteImmidiately)
            member?.UpdateCharacterAnimation();
    }

    public void EnemyChangeSprite(bool toggle) =>
        battleSpriteEntity?.GetAnimator()?.ChangeState(toggle ? SpriteEntityState.ChangeSprite : SpriteEntityState.Default);

    /// <summary>
    /// The new background is made by the InstantiateManager, so the controller passed in is not
    /// needed.
    /// </summary>
    public void ChangeBackGround(BattleBackgroundController? battleBackgroundController, int bgId, int loadCategory) =>
        Battle.InstantiateManager?.CreateBackGround(bgId, (InstantiateManager.LoadCategory)loadCategory);

    public void SwitchBackGroundSprite(BattleBackgroundController? battleBackgroundController, int spriteIndex) =>
        battleBackgroundController?.SwitchBgSprite(spriteIndex);

    public void ChangeTargetUnit()
    {
        // Only enemies below 1 HP are candidates: 0 qualifies, 1 does not. One without parameters
        // is left out.
        var beaten = Array.FindAll(Battle.GetEnemyUnits(), e => e.BattleUnitDataInfo.Parameter is { CurrentHP: < 1 });
        if (
            BattleUtility.GetRandomAttackTargetDecision(beaten) is not { } next
            || next.BattleUnitDataInfo.BattleSpriteEntity is not { } figure
        )
            return;
        var targets = new LiveList<EntityMeshRenderer>();
        targets.Add(figure.characterSR);
        // The effects already running are turned first, then the act itself, so that an
        // ExecuteCalc that follows is built on the new target.
        Battle.EffectEntityController.SetEntity(targets);
        Act?.ChangeTargetUnits(next);
    }

    /// <summary>
    /// Stops or resumes party members only; enemies keep moving.
    /// </summary>
    public void SetIsStop(bool isStop)
    {
        foreach (var member in Battle.GetPlayerUnits())
            member.GetAnimStateController()?.SetIsStop(isStop);
    }

    public void ExecuteCalc()
    {
        if (Act is not { } act)
            return;
        var functions = new FunctionGroupInfo(act);
        // Both calls share one group built from the staged act, and the hits are calculated before
        // they are shown.
        functions.HitCalc(false, false);
        functions.ViewEntity();
    }

    public IReadOnlyList<int> GetDiceValue() => diceValue;

    /// <summary>
    /// False for enemies and unknown figures too, not only for members without the condition.
    /// </summary>
    public bool IsActiveMovePosition(EntityMeshRenderer figure) => ConditionOf<RivodidoConditionFunction>(figure) != null;

    public void SetIsStopMovePosition(EntityMeshRenderer figure, bool isStop) =>
        ConditionOf<RivodidoConditionFunction>(figure)?.SetIsStop(isStop);

    public void UpdateTransformBlinkEntity(EntityMeshRenderer figure) =>
        ConditionOf<BlinkConditionFunction>(figure)?.UpdateEntityTransform();
}
