/*
 * Chooses the picture state of a unit from its flags, its kind of attack and the pose asked for,
 * and passes it to an animator. SetAnimState picks one of two tracks: SetActAnimState for an act,
 * SetIdleAnimState for everything else. Both tracks store the request but show it only when the
 * unit stands in its place, and SetStandingState applies it again on return to Idle. A frozen unit
 * ignores pose requests altogether. SetAttackAnimByType and SetReactionDamageType only prepare
 * values, so they belong before the call that shows the pose.
 */
using Engine;
using Serial;
using Vorn.Defaine.Master;
using Vorn.Management;

namespace Vorn.Battle;

public enum AnimState
{
    Idle,
    Act,
}

public enum AttackState
{
    Normal,
    Magic,
    Skill,
    Defend,
    Other,
}

public enum IdleAnimState
{
    Idle,
    Ready,
    Down,
    CorpsConfusionSpin,
}

public enum ActAnimState
{
    Idle,
    ReadyAttack,
    Attack,
    LeftReadyAttack,
    LeftAttack,
}

public enum StandingState
{
    Idle,
    Wait,
    Attack,
    InBattle,
    Escape,
    CorpsFront,
    CorpsBack,
    Emergence,
    EmergenceBoss,
    ChangeSprite,
    CorpsConfusion,
}

/// <summary>
/// Non and HealingStaff have no picture in DamageAnim; the others each lead to one.
/// </summary>
public enum ReactionDamageState
{
    Non,
    AnimOnly,
    Swing,
    Defend,
    Protect,
    Golem,
    DefendInstead,
    MagicSealSword,
    MoveDejong,
    MoveHanaiki,
    Shiradori,
    Critical,
    HealingStaff,
    ProtectAndGolem,
}

/// <summary>Turns what is known of a unit into what its figure does: the first rule that applies decides.</summary>
public sealed partial class AnimStateController : Component
{
    /// <summary>
    /// Stays null until GetAnimator is first called, and is kept from then on.
    /// </summary>
    BattleAnimatorBase? myBattleAnimatorBase;
    /// <summary>
    /// Changed by AnimDying, which never lets it fall below zero.
    /// </summary>
    int dyingCounter;

    /// <summary>Of a member of the party.</summary>
    public bool isPlayer;
    partial BattleSpriteEntity entity { get; set; }

    public AnimState currentAnimState { get; private set; }
    public AttackState CurrentAttackState { get; private set; }
    public IdleAnimState currentIdleAnimState { get; private set; }
    public ActAnimState currentActAnimState { get; private set; }
    public ReactionDamageState currentReactionDamageState { get; private set; }
    public AbilityType abilityType { get; private set; } = AbilityType.Non;
    public bool isDown { get; private set; }
    public bool isWin { get; private set; }
    public bool isEscaping { get; private set; }
    public bool isDamage { get; private set; }

    /// <summary>Near death, for at least one reason.</summary>
    public bool isDying => dyingCounter > 0;
    /// <summary>
    /// While true, SetAttackAnimState drops new attack states instead of keeping them for later.
    /// </summary>
    public bool isReadyLock { get; private set; }
    public bool isDualWield { get; private set; }

    /// <summary>
    /// Makes the animator early, so that the first change of state need not wait for it.
    /// </summary>
    protected override void OnWake() => GetAnimator();

    /// <summary>
    /// Uses the field and not GetAnimator, which would make an animator just to destroy it.
    /// </summary>
    protected override void OnTeardown() => myBattleAnimatorBase?.OnDestroy();

    public void UpdateEntity() => GetAnimator().UpdateState();

    public BattleSpriteEntity GetSpriteEntity() => entity;

    /// <summary>The one that moves it, made when first asked for.</summary>
    public BattleAnimatorBase GetAnimator()
    {
        if (myBattleAnimatorBase is { } known)
            return known;
        // isPlayer is read this one time, so it must be right before the first call; changing it
        // later does not exchange the animator. The field is filled before Init, so a call that
        // comes back here during Init gets the same object.
        myBattleAnimatorBase = isPlayer ? BattleProviderManager.GetPlayerAnim() : BattleProviderManager.GetEnemyAnim();
        myBattleAnimatorBase.Init(entity, Node);
        myBattleAnimatorBase.CreateInstance();
        return myBattleAnimatorBase;
    }

    public AnimState GetAnimState() => currentAnimState;

    public ActAnimState GetActAnimState() => currentActAnimState;

    public ReactionDamageState GetReactionDamageType() => currentReactionDamageState;

    /// <summary>Its figure moves even while all others are held.</summary>
    public bool IsForceAnimation => currentReactionDamageState is ReactionDamageState.MoveDejong or ReactionDamageState.MoveHanaiki;

    /// <summary>It stands there and breathes.</summary>
    public bool IsAtEase => !isStop && GetAnimator().GetState() is SpriteEntityState.Default or SpriteEntityState.Ready;

    /// <summary>
    /// Shows nothing by itself. Set it before AnimDamage(true), whose refresh reads it to choose
    /// the picture.
    /// </summary>
    public void SetReactionDamageType(ReactionDamageState state) => currentReactionDamageState = state;

    public void SetIsReadyLock(bool value) => isReadyLock = value;

    public void SetAttackAnimState(AttackState state)
    {
        if (!isReadyLock)
            CurrentAttackState = state;
    }

    public void SetIsWaitStaging(bool value) => GetAnimator().SetIsWaitStaging(value);

    public void SetIsStopWaitTime(bool value) => GetAnimator().SetIsStopWaitTime(value);

    /// <summary>A weapon in each hand.</summary>
    public void SetIsDualWield(BattleUnitData? data)
    {
        // Without a player's figure the former value stays. An empty hand compares as null and
        // gives false.
        if (data?.BattleUnitDataInfo.BattleSpriteEntity is BattlePlayerEntity player)
            isDualWield = player.battleWeaponRight?.Weapon?.TypeId == 1 && player.battleWeaponLeft?.Weapon?.TypeId == 1;
    }

    public void SetIsDualWieldDefault() => isDualWield = false;

    void Show(SpriteEntityState state) => GetAnimator().ChangeState(state);

    public void SetAnimState(AnimState state)
    {
        // Stored even when the unit is frozen, although the pose call that follows then returns at
        // once.
        currentAnimState = state;
        if (state == AnimState.Act)
            SetActAnimState(currentActAnimState);
        else
            SetIdleAnimState(currentIdleAnimState);
    }

    public void SetIdleAnimState(IdleAnimState state)
    {
        // The request is lost, not postponed: currentIdleAnimState keeps its former value.
        if (isStop)
            return;
        // Stored before the test below, so that a pose asked for during a walk or an act appears
        // once SetAnimState runs again.
        currentIdleAnimState = state;
        // An act or a walk must not be overwritten by an idle pose; the MoveDejong reaction is let
        // through in spite of both.
        if (
            (currentAnimState == AnimState.Act || currentStandingState != StandingState.Idle)
            && currentReactionDamageState != ReactionDamageState.MoveDejong
        )
            return;
        // The order is the ranking: a unit that is down and has won shows DownStart, and one that
        // is hurt while escaping shows its damage. Damage with the reaction Non falls through to
        // the later rules, but with HealingStaff the chain ends in DamageAnim and the former
        // picture stays.
        if (isDown)
            Show(SpriteEntityState.DownStart);
        else if (isDamage && currentReactionDamageState != ReactionDamageState.Non)
            DamageAnim();
        else if (isWin)
            Show(SpriteEntityState.Win);
        else if (isEscaping && selectedStandingState != StandingState.Attack)
            Show(SpriteEntityState.Escaping);
        else if (state == IdleAnimState.CorpsConfusionSpin)
            ConfusionSpinState();
        else if (state == IdleAnimState.Idle)
            IdleState();
        else if (state == IdleAnimState.Ready)
        {
            // The ability is asked first, so a suitable one shows Ready even with
            // AttackState.Magic. With AttackState.Other and no such ability, the unit just stands
            // or kneels.
            if (
                BattleProviderManager.GetSerialBattleUtility().IsReadyAnimAbility(abilityType)
                || CurrentAttackState is AttackState.Normal or AttackState.Defend
            )
                Show(SpriteEntityState.Ready);
            else if (CurrentAttackState is AttackState.Magic or AttackState.Skill)
                Show(SpriteEntityState.Skill);
            else
                IdleState();
        }
    }

    /// <summary>
    /// Kneeling gives way to the default pose when isDualWield is set, however many reasons there
    /// are to be dying.
    /// </summary>
    public void IdleState() => Show(isDying && !isDualWield ? SpriteEntityState.Dying : SpriteEntityState.Default);

    public void ConfusionSpinState() => Show(SpriteEntityState.ConfusionSpin);

    public void SetActAnimState(ActAnimState state)
    {
        if (isStop)
            return;
        // Kept even if it can't be shown yet: Attack requested during the walk forward appears
        // when SetStandingState(Idle) applies the Act track again.
        currentActAnimState = state;
        if (currentAnimState != AnimState.Act || currentStandingState != StandingState.Idle)
            return;
        var arms = ProviderManager.Instance.AnimStateControllerProvider;
        // The left hand and Idle are settled before the attack state is looked at, so LeftAttack
        // with Magic is still a left blow. ReadyAttack and Attack with Skill both give
        // SkillActive; with Normal they give the right hand's ready and attack poses.
        Show(
            (state, CurrentAttackState) switch
            {
                (ActAnimState.LeftReadyAttack, _) => arms.GetReadyLeftAttackEnitityState(entity),
                (ActAnimState.LeftAttack, _) => arms.GetLeftAttackEnitityState(entity),
                (ActAnimState.Idle, _) => SpriteEntityState.Default,
                (_, AttackState.Skill) => SpriteEntityState.SkillActive,
                (_, AttackState.Defend) => SpriteEntityState.Defend,
                (_, AttackState.Magic or AttackState.Other) => SpriteEntityState.Magic,
                (ActAnimState.ReadyAttack, _) => arms.GetReadyRightAttackEnitityState(entity),
                _ => arms.GetRightAttackEnitityState(entity),
            }
        );
    }

    public void DamageAnim()
    {
        // Null means that the reaction has no picture; nothing is sent, and the figure keeps the
        // state it has.
        SpriteEntityState? state = currentReactionDamageState switch
        {
            ReactionDamageState.AnimOnly => SpriteEntityState.Damage,
            ReactionDamageState.Swing => SpriteEntityState.DamageSwing,
            ReactionDamageState.Defend => SpriteEntityState.Defend,
            ReactionDamageState.Protect => SpriteEntityState.Protect,
            ReactionDamageState.Golem => SpriteEntityState.Golem,
            ReactionDamageState.DefendInstead => SpriteEntityState.DefendInstead,
            ReactionDamageState.MagicSealSword => SpriteEntityState.MagicSealSword,
            ReactionDamageState.MoveDejong => SpriteEntityState.MoveDejong,
            ReactionDamageState.MoveHanaiki => SpriteEntityState.MoveHanaiki,
            ReactionDamageState.Shiradori => SpriteEntityState.Magic,
            ReactionDamageState.Critical => SpriteEntityState.Critical,
            ReactionDamageState.ProtectAndGolem => SpriteEntityState.ProtectAndGolem,
            _ => null,
        };
        if (state is { } shown)
            Show(shown);
    }

    /// <summary>What the coming act looks like follows from the kind of its ability.</summary>
    public void SetAttackAnimByType(AbilityType type)
    {
        // Changes even under the ready lock, while CurrentAttackState then keeps its former value;
        // the Ready rule in SetIdleAnimState reads both.
        abilityType = type;
        // Kinds not listed become Other, which looks like Magic during the act but not while
        // getting ready. Kick is decided at the time of the call by IsKickBlow: a blow is Normal,
        // otherwise it is a Skill.
        SetAttackAnimState(
            type switch
            {
                AbilityType.White
                or AbilityType.Black
                or AbilityType.Ninjutsu
                or AbilityType.Prayer
                or AbilityType.PairSkill
                or AbilityType.PairSkillPrepare
                or AbilityType.TimeMagic
                or AbilityType.BlueMagic => AttackState.Magic,
                AbilityType.Fight
                or AbilityType.Defend
                or AbilityType.Aim
                or AbilityType.Accumulate
                or AbilityType.DisorderlyShoot
                or AbilityType.Mineuchi
                or AbilityType.MagicFight
                or AbilityType.AimQelt => AttackState.Normal,
                AbilityType.Kick => BattleProviderManager.GetSerialBattleUtility().IsKickBlow ? AttackState.Normal : AttackState.Skill,
                AbilityType.Summon
                or AbilityType.Dark
                or AbilityType.Protect
                or AbilityType.Throwing
                or AbilityType.Lie
                or AbilityType.Strengthen
                or AbilityType.Recall
                or AbilityType.Scan
                or AbilityType.SpiritualWave
                or AbilityType.RecallFailure => AttackState.Skill,
                AbilityType.Patience or AbilityType.KnightDefend => AttackState.Defend,
                _ => AttackState.Other,
            }
        );
    }
}
