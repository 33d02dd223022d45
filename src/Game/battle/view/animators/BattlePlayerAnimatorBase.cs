/*
 * Drives the figure of a party member through a state machine, where a state has an enter action,
 * an update and an exit, any of which may be left out. CreateStateMachine registers the states,
 * taking the common poses from AddPoses. Init must come first, since poses, place and controller
 * are reached through BattlePlayerEntity. Timed states such as steps and emergence count in the
 * shared field time and finish through Arrive, which hands the decision to the controller. What an
 * enter action shifts or shows, the exit of the same state has to put back.
 */
using System.Numerics;
using Engine;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Battle.CharacterMotionStructure;
using State = Vorn.Management.SpriteEntityState;

namespace Vorn.Battle;

/// <summary>Moves a member of the party: poses, steps, and what is held in both hands.</summary>
public abstract partial class BattlePlayerAnimatorBase : BattleAnimatorBase
{
    const string customKey = "Custom";
    protected const float briefly = .1f,
        winAnimTime = .8f;
    const float emergenceTime = .8f;

    /// <summary>Where the fallen lie, or they would touch the head of whoever stands below them.</summary>
    static readonly Vector3 besideTheNext = new(-13, 3, 0);
    protected static readonly Prop tintColor = "_TintColor",
        tintWeight = "_TintColorWeight",
        isAddition = "_IsAddition",
        addition = "IS_ADDITION";
    /// <summary>
    /// The shift that Protect made, kept because protectedPos or Place may differ by the time
    /// ExitProtect takes it back.
    /// </summary>
    Vector3 coveringWay;

    partial BattlePlayerEntity? battlePlayerEntity { get; set; }
    partial Node? myTransform { get; set; }

    public BattlePlayerEntity BattlePlayerEntity
    {
        // Callers never get null: a missing figure is logged, looked for once more below
        // myTransform and kept, and if that fails too the getter throws.
        get
        {
            if (battlePlayerEntity is { } known)
                return known;
            LogManager.Instance.LogError(
                LogManager.Tag.General,
                "ユーザーのオブジェクト情報が取得できませんでした。 / A member has no figure"
            );
            return battlePlayerEntity = myTransform?.Get<BattlePlayerEntity>()
                ?? throw new InvalidOperationException("A member of the party has lost its figure");
        }
    }
    Node Figure => BattlePlayerEntity.characterSR.Node;
    protected SpriteAnimBattle Poses => BattlePlayerEntity.spriteAnimBattle;
    protected Vector3 Place
    {
        get => BattlePlayerEntity.Node.Place;
        set => BattlePlayerEntity.Node.Place = value;
    }
    protected AnimStateController? Controller => BattlePlayerEntity.AnimStateController;

    /// <summary>
    /// Only asks for Idle; the state changes when the controller acts on it. Without a controller
    /// nothing happens.
    /// </summary>
    protected void Arrive() => Controller?.SetStandingState(StandingState.Idle);

    /// <summary>
    /// The cast throws for a figure that is not a BattlePlayerEntity.
    /// </summary>
    public override void Init(BattleSpriteEntity battleSpriteEntity, Node transform) =>
        (battlePlayerEntity, myTransform) = ((BattlePlayerEntity)battleSpriteEntity, transform);

    public override bool IsAnimEnd() => Poses.IsEnd;

    /// <summary>Turned round, to look at its own side.</summary>
    public virtual void SetDrawReverseHorizon(bool reverse)
    {
        var scale = BattlePlayerEntity.Node.Scale;
        // The sign is set on the absolute value, so asking twice does not turn the figure back: -2
        // stays -2 when reversed, and becomes 2 otherwise.
        BattlePlayerEntity.Node.Scale = scale with { X = MathF.Abs(scale.X) * (reverse ? -1 : 1) };
    }

    protected void Play(string key, float? length = null) => Begin(key, length, false);

    protected void Loop(string key, float? length = null) => Begin(key, length, true);

    void Begin(string key, float? length, bool loops)
    {
        if (loops)
            Poses.LoopPlay(key);
        else
            Poses.Play(key);
        // Without a length AnimTime is not touched here.
        if (length is { } seconds)
            Poses.AnimTime = seconds;
    }

    protected override void CreateStateMachine(StateMachine<State> states)
    {
        AddPoses(states);
        states.Add(State.InBattle, InBattle, () => Move(BattleConstants.InBattlePlayerSpeed), EndMove);
        states.Add(State.Emergence, Emergence, UpdateEmergence);
        // No EndMove on leaving, unlike the change of rows: startPos must stay where the step
        // began, or MoveBack would have no goal.
        states.Add(State.MoveFront, MoveFront, () => Move(stepSpeed));
        states.Add(State.MoveBack, MoveBack, () => Move(stepSpeed));
        states.Add(State.Escape, Escape, () => Move(BattleConstants.InBattlePlayerSpeed));
        states.Add(
            State.MoveCorpsFront,
            () => MoveCorps(KeyMove, Defaine.User.CorpsId.Front),
            () => Move(BattleConstants.InBattlePlayerSpeed),
            EndMove
        );
        states.Add(
            State.MoveCorpsBack,
            () => MoveCorps(KeyBackMove, Defaine.User.CorpsId.Back),
            () => Move(BattleConstants.InBattlePlayerSpeed),
            ExitMoveBack
        );
        states.Add(State.MoveCorpsConfusion, MoveCorpsConfusion, () => Move(stepSpeed));
        states.Add(State.ReadyRightAttack, () => ReadyAttack(true));
        states.Add(State.ReadyLeftAttack, () => ReadyAttack(false));
        states.Add(State.RightAttack, () => Attack(true), UpdateAttack, Default);
        states.Add(State.LeftAttack, () => Attack(false), UpdateAttack, Default);
        states.Add(State.Golem, null, UpdateGolem, HideShield);
        states.Add(State.Protect, Protect, null, ExitProtect);
        // Shares Protect with the state above, so its exit must undo both the shield and the
        // shift.
        states.Add(State.ProtectAndGolem, Protect, UpdateDefendInstead, () =>
        {
            HideShield();
            ExitProtect();
        });
        // Takes back the offset that Down gave the sprite.
        states.Add(State.Down, Down, null, () => Figure.Place = default);
        states.Add(
            State.Dying,
            () => Play(KeyDying),
            () =>
            {
                // Who falls while changing rows no longer runs Move, so nothing else would report
                // his arrival.
                if (PreviousState is State.MoveCorpsFront or State.MoveCorpsBack)
                    Arrive();
            }
        );
    }

    /// <summary>What all titles of the series show alike.</summary>
    protected void AddPoses(StateMachine<State> states)
    {
        states.Add(State.Default, Default);
        states.Add(State.Ready, () => Play(KeyReady));
        states.Add(State.Escaping, () => Loop(KeyBackMove));
        states.Add(State.Skill, () => Loop(KeySkillReady));
        states.Add(State.Magic, () => Play(KeyReadyMagic, briefly));
        states.Add(State.SkillActive, () => Play(KeySkillActivate));
        states.Add(State.Damage, () => Play(KeyDamage));
        states.Add(State.DamageSwing, DamageSwing, null, () => BattlePlayerEntity.EntityShake.Stop());
        states.Add(State.Defend, () => Play(KeyDefend, .2f), UpdateDefend, HideShield);
        states.Add(State.DefendInstead, null, UpdateDefendInstead, HideShield);
        // Only a passage: entering it leads straight on to Down.
        states.Add(State.DownStart, () => ChangeState(State.Down));
        states.Add(State.Win, () => Loop(KeyWin, winAnimTime));
        states.Add(State.Custom, () => Loop(customKey));
    }

    /// <summary>
    /// Also the exit of both attack states, so that weapons vanish even when an attack is broken
    /// off.
    /// </summary>
    protected void Default()
    {
        PutWeaponsAway();
        BattlePlayerEntity.UseShadow();
        Play(KeyDefault);
    }

    void DamageSwing()
    {
        Play(KeyDamage);
        // Stored before the shake begins, while Place is still the resting place. Leaving the
        // state stops the shake.
        basePos = Place;
        BattlePlayerEntity.EntityShake.Play(.2f, BattleConstants.DamageSwingWidth, 999, 1);
        BattlePlayerEntity.EntityShake.SetIsCorrectionWidth(true);
    }

    void Down()
    {
        Loop(KeyDown);
        BattlePlayerEntity.NotUseShadow();
        // Shifts the sprite's node rather than Place, so the positions that steps reckon with stay
        // true.
        Figure.Place = besideTheNext;
    }

    void Protect()
    {
        Play(KeyReady);
        // With the protected one at X 80, a distance of 10 and himself at 100, the way is 80 - 10
        // - 100 = -30, and he stands at 70, in front of him.
        coveringWay = protectedPos - new Vector3(BattleConstants.ProtectPlayerPositionX, 0, 0) - Place;
        Place += coveringWay;
    }

    /// <summary>Back the same way: on stilts nobody stands still meanwhile.</summary>
    void ExitProtect() => Place -= coveringWay;

    void Emergence()
    {
        foreach (var mesh in (ReadOnlySpan<EntityMeshRenderer?>)[BattlePlayerEntity.characterSR, BattlePlayerEntity.shadow])
        {
            // Full weight with an alpha of 0: the figure starts invisible, and UpdateEmergence
            // raises the alpha from here. Either mesh may be missing.
            mesh?.SetColor(tintColor, new(1, 1, 1, 0));
            mesh?.SetFloat(tintWeight, 1);
        }
        BattlePlayerEntity.characterSR.SetInt(isAddition, 0);
        BattlePlayerEntity.characterSR.DisableKeyword(addition);
        BattlePlayerEntity.NotUseShadow();
        time = 0;
    }

    void UpdateEmergence()
    {
        time += Clock.Delta;
        // Alpha follows the time: .4 of .8 seconds gives .5. The last frame may go slightly above
        // 1.
        BattlePlayerEntity.characterSR.material.Set(tintColor, new Color(1, 1, 1, time / emergenceTime));
        if (time <= emergenceTime)
            return;
        Arrive();
        // Arrive only tells the controller; when that is stopped, the state before the emergence
        // is restored directly.
        if (Controller is { IsStop: true })
            ChangeState(PreviousState);
    }
}
