/*
 * Ties a monster's states to the methods that begin, update and end them, and holds what those
 * methods share. Init must come before CreateInstance, because building the state table already
 * reaches for the figure; SetMonsterData must come before the monster enters or falls, because
 * both depend on its ids. After that ChangeState begins a state and UpdateState carries it on.
 * Many states end by calling Arrive, which hands control back through the figure's
 * AnimStateController. The timed states share animTime, and the changes of colour go through
 * shader properties that several states write.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using State = Vorn.Management.SpriteEntityState;

namespace Vorn.Battle;

/// <summary>Moves a monster, which has one picture: by its place, its colours, and how that picture slides through its frame.</summary>
public abstract partial class BattleEnemyAnimatorBase : BattleAnimatorBase
{
    protected static readonly Prop tintColor = "_TintColor",
        tintWeight = "_TintColorWeight",
        isAddition = "_IsAddition",
        addition = "IS_ADDITION",
        alpha = "_Alpha",
        dissolveColor = "_DissovleColor";
    const float attackTime = .4f,
        criticalTime = .2f,
        fadeTime = 1;

    Monster? monster;
    /// <summary>
    /// Seconds counted by whichever timed state is running; the states do not have clocks of their
    /// own.
    /// </summary>
    float animTime;
    /// <summary>
    /// True from the start, so a monster that has not yet struck does not keep anyone waiting on
    /// IsAnimEnd.
    /// </summary>
    bool isAnimEnd = true;

    partial BattleEnemyEntity? battleEnemyEntity { get; set; }
    partial Node? myTransform { get; set; }

    /// <summary>
    /// Uses the figure given to Init. If that is gone it logs an error and looks the figure up on
    /// the node, and throws if there is none, so callers need no null check.
    /// </summary>
    public BattleEnemyEntity BattleEnemyEntity
    {
        get
        {
            if (battleEnemyEntity is { } known)
                return known;
            LogManager.Instance.LogError(LogManager.Tag.General, "敵のオブジェクト情報が取得できませんでした。 / A monster has no figure");
            return battleEnemyEntity = myTransform?.Get<BattleEnemyEntity>()
                ?? throw new InvalidOperationException("A monster has lost its figure");
        }
    }
    EntityMeshRenderer Figure => BattleEnemyEntity.characterSR;
    EntityShake Shake => BattleEnemyEntity.EntityShake;
    Vector3 Place
    {
        get => BattleEnemyEntity.Node.Place;
        set => BattleEnemyEntity.Node.Place = value;
    }

    /// <summary>
    /// Goes through the controller and not through ChangeState, so that the standing state kept
    /// there changes too.
    /// </summary>
    void Arrive() => BattleEnemyEntity.AnimStateController.SetStandingState(StandingState.Idle);

    /// <summary>
    /// Keeps the shadow in step with the figure; a monster without a shadow is allowed.
    /// </summary>
    void SetBoth(Prop key, float value)
    {
        Figure.SetFloat(key, value);
        BattleEnemyEntity.shadow?.SetFloat(key, value);
    }

    void SetBoth(Prop key, Color value)
    {
        Figure.SetColor(key, value);
        BattleEnemyEntity.shadow?.SetColor(key, value);
    }

    public override void Init(BattleSpriteEntity battleSpriteEntity, Node transform) =>
        (battleEnemyEntity, myTransform) = ((BattleEnemyEntity)battleSpriteEntity, transform);

    /// <summary>
    /// Also sets the way in, so a differing way must be given to SetInTypeId afterwards.
    /// </summary>
    public void SetMonsterData(Monster monster)
    {
        this.monster = monster;
        inTypeId = (MonsterInType)monster.InTypeId;
    }

    public void SetInTypeId(int id) => inTypeId = (MonsterInType)id;

    public override bool IsAnimEnd() => isAnimEnd;

    protected override void CreateStateMachine(StateMachine<State> states)
    {
        states.Add(State.InBattle, InBattle, () => Move(BattleConstants.InBattleEnemySpeed));
        states.Add(State.Emergence, BeginFadeIn, UpdateEmergence);
        states.Add(State.EmergenceBoss, EmergenceBoss, UpdateEmergenceBoss);
        states.Add(State.MoveFront, MoveFront, UpdateMoveFront);
        // A monster does not walk in these states. It arrives at once, so that its standing state
        // returns to Idle.
        foreach (var still in (ReadOnlySpan<State>)[State.MoveBack, State.MoveCorpsFront, State.MoveCorpsBack, State.MoveCorpsConfusion])
            states.Add(still, Arrive);
        states.Add(State.Escape, Escape, UpdateEscape);
        states.Add(State.RightAttack, Attack, UpdateAttack);
        states.Add(State.LeftAttack, Attack, UpdateAttack);
        // Shake is read while the table is built, not when the state ends. This is why Init has to
        // come first.
        states.Add(State.DamageSwing, DamageSwing, null, Shake.Stop);
        // The old picture is shown during the state and the new one when it is left, even if
        // another state cuts it short.
        states.Add(State.ChangeSprite, () => Show(prevSprite, prevShadowSprite), null, () => Show(changeSprite, shadowChangeSprite));
        states.Add(State.DownStart, DownStart, UpdateDownStart);
        states.Add(State.Down, Down);
        states.Add(State.Revive, Revive);
        states.Add(
            State.MoveDejong,
            () => BeginVanishing(BattleEnemyEntity.Node),
            () =>
            {
                // With canWait the pause before vanishing stands still while isStopWaitTime is
                // set; the shrinking itself is not held back.
                if (Vanish(BattleEnemyEntity.Node, canWait: true))
                    Arrive();
            }
        );
        states.Add(State.Critical, Critical, UpdateCritical, EndCritical);
    }

    /// <summary>
    /// IsAnimEnd is false from here until UpdateAttack finds animTime beyond attackTime.
    /// </summary>
    void Attack() => isAnimEnd = false;

    void UpdateAttack()
    {
        animTime += Clock.Delta;
        if (animTime > attackTime)
            isAnimEnd = true;
    }

    /// <summary>
    /// The lean depends on the size of the picture: one 128 high sways by -16.
    /// </summary>
    void DamageSwing()
    {
        basePos = Place;
        Shake.Play(.2f, -BattleConstants.DamageSwingWidth, 999, 1);
        Shake.SetIsCorrectionWidth(true);
        Figure.Sway(-Figure.Height / 8f);
    }

    /// <summary>All of it flares up.</summary>
    void Critical()
    {
        Figure.SetColor(tintColor, new(1, 1, 1, 0));
        Figure.SetFloat(tintWeight, 1);
        Figure.SetInt(isAddition, 1);
        Figure.EnableKeyword(addition);
        animTime = 0;
    }

    void UpdateCritical()
    {
        animTime += Clock.Delta;
        // The state itself goes on, so EndCritical may run on many updates and once more on
        // leaving. It only sets fixed values, so repeating it changes nothing.
        if (animTime > criticalTime)
            EndCritical();
    }

    /// <summary>
    /// Registered as the exit too, so a flare that is cut short does not stay on the figure.
    /// </summary>
    void EndCritical()
    {
        Figure.SetInt(isAddition, 0);
        Figure.SetFloat(tintWeight, 0);
        Figure.DisableKeyword(addition);
    }

    // A monster that turns into something else.
    partial Sprite? prevSprite { get; set; }
    partial Sprite? prevShadowSprite { get; set; }
    partial Sprite? changeSprite { get; set; }
    partial Sprite? shadowChangeSprite { get; set; }

    /// <summary>Prepares another picture; the state ChangeSprite still shows the old one, and leaves the new one behind.</summary>
    public void ChangeSprite(Sprite? enemySprite, Sprite? shadowSprite, Vector2 facePos, Vector2 mouthPos)
    {
        (prevSprite, prevShadowSprite, changeSprite, shadowChangeSprite) = (
            Figure.Sprite,
            BattleEnemyEntity.shadow?.Sprite,
            enemySprite,
            shadowSprite
        );
        (Figure.FacePosition, Figure.MouthPosition) = (facePos, mouthPos);
    }

    /// <summary>
    /// Shows the prepared picture directly, without passing through the state. ChangeSprite must
    /// have been called before, or the pictures are still unset.
    /// </summary>
    public void ExecuteChangeSprite() => Show(changeSprite, shadowChangeSprite);

    void Show(Sprite? picture, Sprite? below)
    {
        Resize(Figure, picture);
        if (BattleEnemyEntity.shadow is { } shadow)
            Resize(shadow, below);
        // Comes last, when figure and shadow both have their new pictures and sizes.
        BattleEnemyEntity.SettingShadow();
        static void Resize(EntityMeshRenderer mesh, Sprite? sprite)
        {
            mesh.Sprite = sprite;
            mesh.Init((int)mesh.bounds.X, (int)mesh.bounds.Y);
        }
    }
}
