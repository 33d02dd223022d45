/*
 * Moves a unit between its places and keeps the conditions that alter its pose: being frozen,
 * confused, near death, down, hurt, winning or escaping. Setters of conditions store a flag or
 * count, then call Refresh, which runs the rules of SetIdleAnimState again. Movements go through
 * SetStandingState, which may refuse them. What happens to a frozen unit is partly remembered, in
 * dueRow and in the difference between isConfusion and isTurned, and SetIsStop makes up for it
 * when the last reason to be frozen ends.
 */
using Vorn.Management;

namespace Vorn.Battle;

// Where a unit stands, or goes, and what befalls it.
partial class AnimStateController
{
    /// <summary>
    /// Needs an entry for every state except Idle, because SetStandingState indexes it directly and
    /// a missing key throws.
    /// </summary>
    static readonly Dictionary<StandingState, SpriteEntityState> movements = new()
    {
        [StandingState.Wait] = SpriteEntityState.MoveBack,
        [StandingState.Attack] = SpriteEntityState.MoveFront,
        [StandingState.InBattle] = SpriteEntityState.InBattle,
        [StandingState.Escape] = SpriteEntityState.Escape,
        [StandingState.CorpsFront] = SpriteEntityState.MoveCorpsFront,
        [StandingState.CorpsBack] = SpriteEntityState.MoveCorpsBack,
        [StandingState.Emergence] = SpriteEntityState.Emergence,
        [StandingState.EmergenceBoss] = SpriteEntityState.EmergenceBoss,
        [StandingState.ChangeSprite] = SpriteEntityState.ChangeSprite,
        [StandingState.CorpsConfusion] = SpriteEntityState.MoveCorpsConfusion,
    };

    /// <summary>
    /// A count and not a flag, so that two overlapping reasons to freeze need two releases.
    /// </summary>
    int isStopCounter;
    /// <summary>
    /// isConfusion is what holds now and isTurned what was last carried out; they differ when
    /// confusion begins or ends while the unit is frozen or escaping.
    /// </summary>
    bool isConfusion,
        isTurned, // as he is seen; who is frozen turns back later
        isFrontCorpsBeforeConfusion,
        isFrontCorps;

    /// <summary>The row that he was sent to while he could not move.</summary>
    StandingState? dueRow;

    public StandingState currentStandingState { get; private set; }

    /// <summary>The last movement that was begun; the same one does not begin twice.</summary>
    public StandingState selectedStandingState { get; private set; }

    /// <summary>Frozen, for at least one reason.</summary>
    public bool isStop => isStopCounter > 0;
    public bool IsStop => isStop;

    /// <summary>On its way out, or gone.</summary>
    public bool isEscape { get; private set; }

    public StandingState GetStandingState() => currentStandingState;

    /// <summary>
    /// A frozen unit counts as idle whatever it was doing, since &amp;&amp; binds more tightly than
    /// ||.
    /// </summary>
    public bool IsIdle() => isStop || currentStandingState == StandingState.Idle && currentActAnimState == ActAnimState.Idle;

    public bool IsConfusion() => isConfusion;

    public void SetSelectedStandingState(StandingState state) => selectedStandingState = state;

    public void SetIsCorpsFront(bool value) => isFrontCorps = value;

    public void SetStandingState(StandingState state)
    {
        bool arrives = state is StandingState.Idle or StandingState.Emergence or StandingState.EmergenceBoss;
        if (isStop && !arrives && (isPlayer || state is not (StandingState.InBattle or StandingState.Escape)))
        {
            // Just a change of row is kept for later; other refused movements are dropped, and a
            // later row replaces an earlier one.
            if (state is StandingState.CorpsFront or StandingState.CorpsBack)
                dueRow = state;
            return;
        }
        if (isEscape && state is not (StandingState.Escape or StandingState.Idle))
            return;
        // Coming to rest lets the pose rules show something again, so the stored act or idle pose
        // is applied now. selectedStandingState is kept, and the same movement will not start
        // again from here.
        if (state == StandingState.Idle)
        {
            currentStandingState = state;
            SetAnimState(currentAnimState);
            return;
        }
        if (state == selectedStandingState)
            return;
        currentStandingState = selectedStandingState = state;
        if (state == StandingState.CorpsConfusion)
            currentActAnimState = ActAnimState.Idle;
        Show(movements[state]);
    }

    public void SetIsDown(bool value)
    {
        isDown = value;
        Refresh();
    }

    public void AnimDamage(bool value)
    {
        isDamage = value;
        Refresh();
    }

    public void AnimWin(bool value)
    {
        // Leaving Act first matters, because SetIdleAnimState shows no win pose while an act is
        // under way.
        isWin = value;
        SetAnimState(AnimState.Idle);
        Refresh();
    }

    public void AnimEscaping(bool value)
    {
        isEscaping = value;
        Refresh();
        // A fleeing unit is not mirrored even if confused; when it stops trying, the confused look
        // returns.
        Mirror(!value && isConfusion);
    }

    /// <summary>One more reason to kneel, or one less.</summary>
    public void AnimDying(bool value)
    {
        // Two calls with true and one with false leave 1, so the unit still kneels; a surplus
        // false stays at 0.
        dyingCounter = Math.Max(0, dyingCounter + (value ? 1 : -1));
        Refresh();
    }

    /// <summary>
    /// Asks for the same idle pose again so that changed flags are weighed anew; while the unit is
    /// frozen this has no effect.
    /// </summary>
    void Refresh() => SetIdleAnimState(currentIdleAnimState);

    /// <summary>One more reason to stand frozen, or one less.</summary>
    public void SetIsStop(bool value)
    {
        // Runs on the first reason alone and before the count rises; for an animator that is not a
        // player's, the cast gives null and nothing happens.
        if (value && !isStop)
            (GetAnimator() as BattlePlayerAnimatorBase)?.EndWay();
        isStopCounter = Math.Max(0, isStopCounter + (value ? 1 : -1));
        // The pose asked for before the freeze is out of date, so Refresh below starts from Idle.
        if (!value && !isStop)
            currentIdleAnimState = IdleAnimState.Idle;
        Refresh();
        // Also taken when confusion ended during the freeze: isConfusion is false but isTurned is
        // still true, and the unit walks back to its row now.
        if (isConfusion || isTurned)
            AnimConfusion(isConfusion);
        else if (!isStop && dueRow is { } row)
            SetStandingState(row); // everybody else has stayed in his
        if (!isStop)
            dueRow = null;
    }

    public void ResetIsStop()
    {
        // Cleared before Refresh, which would otherwise be turned away as long as the count is
        // above zero.
        isStopCounter = 0;
        Refresh();
    }

    public void StartAnimConfusion(bool isFrontCorpsBeforeConfusion)
    {
        this.isFrontCorpsBeforeConfusion = isFrontCorpsBeforeConfusion;
        AnimConfusion(true);
    }

    public void EndAnimConfusion() => AnimConfusion(false);

    void AnimConfusion(bool value)
    {
        isConfusion = value;
        // The wish is already stored above; the walk and the mirroring wait until SetIsStop calls
        // again.
        if (isEscape || isStop)
            return;
        isTurned = value;
        SetStandingState(
            value ? StandingState.CorpsConfusion
            : isFrontCorpsBeforeConfusion || isFrontCorps ? StandingState.CorpsFront
            : StandingState.CorpsBack
        );
        if (!value)
            (GetAnimator() as BattlePlayerAnimatorBase)?.SetIsMoveFrontWithConfusion(false);
        Mirror(value);
    }

    void Mirror(bool value) => (GetAnimator() as BattlePlayerAnimatorBase)?.SetDrawReverseHorizon(value);

    public void AnimEscape(bool isEscape, StandingState corpsType)
    {
        // Set before the movement: when an escape is called off, SetStandingState would refuse
        // corpsType if isEscape were still true.
        this.isEscape = isEscape;
        SetStandingState(isEscape ? StandingState.Escape : corpsType);
        Mirror(!isEscape && isConfusion);
    }

    /// <summary>A golem holds its shield before the unit, or takes it away.</summary>
    public void AnimBattleShield(bool isActiveBattleShield)
    {
        // ProtectAndGolem does not count here; the reaction must be exactly Golem, when taking the
        // shield away as well.
        if (currentReactionDamageState != ReactionDamageState.Golem)
            return;
        var shield = (entity as BattlePlayerEntity)?.battleShield;
        if (!isActiveBattleShield)
        {
            GetAnimator().ExitGolem();
            shield?.SetIsFixedPosition(false);
            return;
        }
        GetAnimator().Golem();
        if (shield is null)
            return;
        shield.Node.Active = true;
        // The pose is updated and the shield fixed in place when the shield calls back, not at
        // once.
        shield.SetLoadDefendCharaAssetCallback(() =>
        {
            GetAnimator().UpdateGolem();
            shield.SetIsFixedPosition(true);
        });
    }
}
