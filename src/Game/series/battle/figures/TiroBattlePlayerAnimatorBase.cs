/*
 * Drives the figures of party members through a state machine of moves, fades and poses.
 * CreateStateMachine gives the states callbacks for entering, updating and leaving. They share
 * startPos, goalPos and time: entering sets them up, updating moves the figure and calls Arrive
 * when done. ComeIn decides whether a member walks or appears by an effect, and Walk keeps to that
 * choice in later moves. SetFlight notes where he left to, which a later ComeIn takes as its goal.
 */
using System.Numerics;
using Engine;
using Vorn.Defaine.User;
using Vorn.Systems;
using static Vorn.Battle.CharacterMotionStructure;
using State = Vorn.Management.SpriteEntityState;

namespace Vorn.Battle;

/// <summary>Members of the party in the series' sixth title: most appear with an effect of their own, and each kind of weapon strikes in its own way.</summary>
public abstract partial class TiroBattlePlayerAnimatorBase : BattlePlayerAnimatorBase
{
    /// <summary>
    /// Characters 2 to 14 appear by an effect, whose id is their own plus 998, so 1000 to 1012.
    /// </summary>
    const int firstEntrance = 2,
        lastEntrance = 14,
        entranceEffects = 998,
        leapAbility = 340;
    static readonly Prop alpha = "_Alpha",
        dissolveColor = "_DissovleColor";

    readonly ActEffectData entrance = new();

    /// <summary>He walks; whoever appears by an effect stays where he is.</summary>
    bool isNormalStartAction,
        isEntranceDue;
    /// <summary>
    /// Stays at its default until he has fled or been blown away.
    /// </summary>
    Vector3 leavingPos;

    public override void Init(BattleSpriteEntity battleSpriteEntity, Node transform)
    {
        base.Init(battleSpriteEntity, transform);
        // A blow that was broken off would otherwise keep IsAnimEnd false.
        cancelIsAnimEnd = false;
    }

    public override bool IsAnimEnd() => base.IsAnimEnd() && !cancelIsAnimEnd;

    public override void SetDrawReverseHorizon(bool reverse) => Poses.IsDrawReverseHorizon = reverse;

    protected override void CreateStateMachine(StateMachine<State> states)
    {
        AddPoses(states);
        AddStyles(states);
        states.Add(
            State.InBattle,
            ComeIn,
            () =>
            {
                // Comes before Walk, so that an effect that has just finished loading no longer
                // holds him up in the same update.
                PlayEntrance();
                Walk(BattleConstants.InBattlePlayerSpeed);
            },
            EndMove
        );
        states.Add(State.Emergence, FadeIn, UpdateFadeIn);
        states.Add(State.MoveFront, null, () => Walk(stepSpeed));
        states.Add(State.MoveBack, null, () => Walk(stepSpeed));
        states.Add(State.Escape, Flee, () => Fly(BattleConstants.InBattlePlayerSpeed));
        states.Add(
            State.MoveHanaiki,
            () =>
            {
                SetFlight(toLeft: false);
                waitTime = 0;
            },
            BlowAway
        );
        states.Add(State.MoveCorpsFront, () => ChangeRow(KeyMove, CorpsId.Front), () => Walk(stepSpeed));
        states.Add(State.MoveCorpsBack, () => ChangeRow(KeyBackMove, CorpsId.Back), () => Walk(stepSpeed));
        states.Add(State.ReadyRightAttack, () => Strike(true, isReady: true));
        states.Add(State.ReadyLeftAttack, () => Strike(false, isReady: true));
        states.Add(State.RightAttack, () => Strike(true, isReady: false), null, Default);
        states.Add(State.LeftAttack, () => Strike(false, isReady: false), null, Default);
        states.Add(State.Down, Fall);
        states.Add(State.Dying, () => Play(KeyDying));
        // Leaving the state restores the place that Cover kept in goalPos.
        states.Add(State.Protect, Cover, null, () => Place = goalPos);
        states.Add(
            State.MagicSealSword,
            () =>
            {
                Play(KeyReadyLeftAttack, briefly);
                time = 0;
            },
            HoldSealSword,
            EndSealSword
        );
        states.Add(
            State.MoveDejong,
            () => BeginVanishing(BattlePlayerEntity.Node),
            () =>
            {
                if (Vanish(BattlePlayerEntity.Node, canWait: false))
                    Arrive();
            }
        );
        states.Add(State.ConfusionSpin, () => Loop(KeySpin, winAnimTime));
    }

    void ComeIn()
    {
        int who = BattlePlayerEntity.characterStatusId;
        isNormalStartAction = who is < firstEntrance or > lastEntrance;
        isEntranceDue = !isNormalStartAction;
        time = 0;
        if (isEntranceDue)
        {
            entrance.Load(BattlePlayerEntity, who + entranceEffects);
            BattlePlayerEntity.characterSR.Node.Active = false;
            return;
        }
        startPos = goalPos = Place;
        // With half a screen of 100, a half width of 10 and the front place at 60, he starts 50
        // further right: from 60 that is 110, just outside. Others are shifted by the same amount,
        // so the distances within the party are kept.
        if (leavingPos == default)
            startPos.X += BattleUtility.GetScreenWidthHalf() + HalfWidth - BattleUtility.GetPositionPlayer(CorpsId.Front, 0).X;
        else
            goalPos = leavingPos;
        Place = startPos;
        Loop(KeyMove);
    }

    /// <summary>He is unseen until his effect is there.</summary>
    void PlayEntrance()
    {
        if (!isEntranceDue || !entrance.IsCompleted())
            return;
        isEntranceDue = false;
        entrance.PlayBattleEffect(BattlePlayerEntity.startSideAttackDirection == BattleUnitData.SideAttackDirection.Left);
        BattlePlayerEntity.characterSR.Node.Active = true;
    }

    /// <summary>Who does not walk takes the same time.</summary>
    void Walk(float speed)
    {
        // Only those who walked in are moved; the others stay in place and just let the time pass.
        if (isNormalStartAction)
        {
            Move(speed);
            return;
        }
        time += Clock.Delta * speed;
        // A slow effect delays the arrival: he is not done before it has begun, even when the time
        // is up.
        if (time >= maxTime && !isEntranceDue)
            Arrive();
    }

    void ChangeRow(string pose, CorpsId row)
    {
        Loop(pose);
        startPos = Place;
        goalPos = BattleUtility.GetPositionPlayer(row, positionIndex);
        MoveSetting();
    }

    /// <summary>
    /// Looks only at the first ability of the staged act; a missing or empty list gives false.
    /// </summary>
    static bool IsLeap => BattlePlugManager.Instance.BattleActExection.inStagingBattleActData?.abilityList is [{ Id: leapAbility }, ..];

    void SetFlight(bool toLeft)
    {
        // Half a screen of 100 and a half width of 10 give 160 or -160, well beyond the edge. A
        // leap adds the same amount to Y, so it runs diagonally.
        float half = BattleUtility.GetScreenWidthHalf(),
            x = (half * 1.5f + HalfWidth) * (toLeft ? -1 : 1);
        startPos = Place;
        goalPos = leavingPos = new(x, startPos.Y + (IsLeap ? x : 0), startPos.Z);
        MoveSetting();
    }

    void Flee()
    {
        if (!IsLeap)
            Loop(KeyBackMove);
        // He goes left if at least one enemy that can be targeted is placed other than on the
        // right; without such an enemy he goes right.
        SetFlight(
            toLeft: Array.Exists(BattlePlugManager.Instance.GetEnemyUnits(), e =>
                e.currentUnitPositionType != BattleUnitData.UnitPositionType.Right && !BattleUtility.IsNotTargeting(e)
            )
        );
    }

    void Fly(float speed)
    {
        time += Clock.Delta * speed;
        // Clamped, so the last frame puts him on the goal and not past it.
        Place = Vector3.Lerp(startPos, goalPos, Math.Clamp(time / maxTime, 0, 1));
        if (time >= maxTime)
            Arrive();
    }

    void BlowAway()
    {
        // The wait runs in plain seconds and starts from zero each time the state is entered; the
        // flight begins only after it.
        if (waitTime < BattleConstants.MoveHanaikiWaitTime)
            waitTime += Clock.Delta;
        else
            Fly(BattleConstants.InBattlePlayerSpeed);
    }

    void FadeIn()
    {
        BattlePlayerEntity.characterSR.SetColor(dissolveColor, new(1, 1, 1, 0));
        BattlePlayerEntity.shadow?.SetColor(dissolveColor, new(1, 1, 1, 0));
        // Resets the alpha and the clock together, as the fade takes its alpha straight from the
        // time and so lasts one second.
        BattlePlayerEntity.characterSR.material[alpha] = time = 0;
        BattlePlayerEntity.NotUseShadow();
    }

    void UpdateFadeIn()
    {
        time += Clock.Delta;
        BattlePlayerEntity.characterSR.material[alpha] = Math.Min(time, 1);
        if (time > 1)
            Arrive();
    }

    void Fall()
    {
        Loop(KeyDown);
        BattlePlayerEntity.NotUseShadow();
        // A fallen figure that is still visible just lies there. One with alpha zero would remain
        // unseen, so it is sent to Emergence to fade in.
        if (!BattleUtility.IsShaderAlphaZero(BattlePlayerEntity.characterSR))
            return;
        BattlePlayerEntity.characterSR.material[tintWeight] = 0;
        Controller?.SetStandingState(StandingState.Emergence);
    }

    void Cover()
    {
        Play(KeyReady);
        // Must come before Place changes, as it is the way back. The new place is counted from
        // startPos, so covering does not add up.
        goalPos = Place;
        Place = startPos with { X = startPos.X - BattleConstants.ProtectPlayerPositionX };
    }

    void HoldSealSword()
    {
        time += Clock.Delta;
        if (time > BattleConstants.MagicSealSwordMotionTime)
        {
            // Runs here when the time is up and again on leaving the state, so it must bear being
            // called repeatedly.
            EndSealSword();
            return;
        }
        if (BattlePlayerEntity.battleShield is not { } shield)
            return;
        shield.Node.Active = true;
        shield.MagicSealSwordMotion();
    }

    void EndSealSword()
    {
        Play(KeyDefault);
        HideShield();
    }
}
