/*
 * Leads a companion along the cells that the player leaves. LateUpdateController collects these
 * cells in movementHistory, and UpdateController runs the state machine, whose walking states hand
 * the list to the companion and empty it. From WaitToMove, the first cell leads to a draw between
 * a short pause, a walk and a dash; when a walk ends, GoOn draws again or goes back to waiting.
 * Both updates must keep running, because a step of the player is noticed by comparing with the
 * frame before.
 */
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Systems;
using static Vorn.Entity.Field.FieldEntityConstants;

namespace Vorn.Map;

/// <summary>Follows the player over the cells where the player was; now and then he dawdles, or hurries to catch up.</summary>
public sealed partial class FieldNonPlayerCompanionController : FieldNonPlayerController
{
    enum ActionState
    {
        WaitToMove,
        Idle,
        Walk,
        Dush,
    }

    const int NormalLotteryActionWait = 20,
        NormalLotteryActionDash = 30;
    const float StartMoveRatio = .5f,
        kPause = .05f;

    readonly List<Vector3> movementHistory = [];
    readonly StateMachine<ActionState> stateMachine = new();

    /// <summary>The cell that the player is just leaving.</summary>
    Vector3? reserveDestPosition;
    bool isMovingDestPosition;
    float waitMoveRemainingSec;

    public override bool IsMovingType => true;
    protected override bool IsIdling => false;
    /// <summary>
    /// A quarter of the usual .35 seconds, so the player gets past a companion much sooner.
    /// </summary>
    protected override float hitMoveToWaitSec => .0875f;
    FieldCompanionEntity? Companion => nonPlayerEntity as FieldCompanionEntity;

    public FieldNonPlayerCompanionController(FieldNonPlayer person, IMapAccessor map, IEntityAccessor entities)
        : base(person, map, entities)
    {
        if (Companion is { } companion)
            companion.CorrectionMoveTimeFunc = (way, speed) =>
                MapUtility.CalcMoveTime(way, entityHandle.GetPlayerEntity()?.EntityMoveMagnification ?? 1, speed);
        stateMachine.Add(ActionState.WaitToMove, update: () =>
        {
            if (movementHistory.Count > 0)
                DrawNext();
        });
        stateMachine.Add(ActionState.Idle, BeginPause, Pause, () => Companion?.IsStopUpdate = false);
        stateMachine.Add(ActionState.Walk, () => Follow(FieldSpriteSpeedID.FieldPlayer), GoOn);
        stateMachine.Add(ActionState.Dush, () => Follow(FieldSpriteSpeedID.Double), GoOn);
        stateMachine.Change(ActionState.WaitToMove);
    }

    /// <summary>
    /// The base version also calls the entity's own Setup, which is left out here.
    /// </summary>
    public override void Init() => Setup();

    public override void UpdateController(FieldPlayer player)
    {
        if (Companion is not { } companion || !companion.Node.Active)
            return;
        // The base update is not called, so old pushes have to be forgotten here; start lag and
        // the way back to a range play no part for a companion.
        ForgetOldPush();
        if (companion.IsSelectedLockTarget)
        {
            movementHistory.Clear();
            companion.ClearAutoMove(false);
            return;
        }
        stateMachine.Update();
        // Comes after the state machine, so that a walk begun in this frame is compared with the
        // player's pace too.
        if (player.IsMovingDestPosition && player.MoveTime > companion.MoveTime)
            companion.ChangeMoveTime(player);
    }

    /// <summary>From the middle of each step on, the cell behind the player is free.</summary>
    public override void LateUpdateController(FieldPlayer player)
    {
        if (Companion is not { IsSelectedLockTarget: false, Node.Active: true })
            return;
        if (player.IsMovingDestPosition && !isMovingDestPosition)
            reserveDestPosition = player.StartPosition;
        isMovingDestPosition = player.IsMovingDestPosition;
        // The cell is held back while the player is in the first half of the step: at a ratio of
        // .3 it waits, at .5 it is added. If he has stopped already, it is added at once.
        if (reserveDestPosition is not { } left || isMovingDestPosition && player.MoveRatio < StartMoveRatio)
            return;
        movementHistory.Add(left);
        reserveDestPosition = null;
    }

    void DrawNext()
    {
        // r runs from 0 to 99. Under 20 he pauses, from 20 to 49 he dashes, from 50 on he walks.
        // While he moves automatically there is no pause: under 30 he dashes, otherwise he walks.
        int r = Chance.Play.Int(0, 100);
        if (Companion is { IsAutoMoving: true })
            stateMachine.Change(r < NormalLotteryActionDash ? ActionState.Dush : ActionState.Walk);
        else
            stateMachine.Change(
                r < NormalLotteryActionWait ? ActionState.Idle
                : r < NormalLotteryActionWait + NormalLotteryActionDash ? ActionState.Dush
                : ActionState.Walk
            );
    }

    void BeginPause()
    {
        waitMoveRemainingSec = kPause;
        Companion?.IsStopUpdate = true;
    }

    void Pause()
    {
        waitMoveRemainingSec -= Clock.Delta;
        if (waitMoveRemainingSec <= 0)
            stateMachine.Change(Chance.Play.Int(0, 100) < NormalLotteryActionDash ? ActionState.Dush : ActionState.Walk);
    }

    void Follow(FieldSpriteSpeedID speed)
    {
        if (Companion is not { } companion)
            return;
        if (companion.IsAutoMoving)
        {
            companion.AddMovementList(movementHistory);
            companion.AutoMoveSpeedId = speed;
        }
        else
            companion.MoveTo([.. movementHistory], speed);
        // Emptied once handed over, so no cell is walked twice; MoveTo above got a copy for this
        // reason.
        movementHistory.Clear();
    }

    void GoOn()
    {
        if (Companion is not { IsMovingDestPosition: false } companion)
            return;
        if (companion.IsAutoMoving || movementHistory.Count > 0)
            DrawNext();
        else
            stateMachine.Change(ActionState.WaitToMove);
    }

    public override void HitPlayer(FieldPlayer player, Vector3 frontPos)
    {
        if (IsPushedLongEnough())
            CrossOverEntity(player);
    }

    public override bool HitCompanion(FieldCompanionEntity companion, Vector3 destPos) => false;

    public override void OnDestroy()
    {
        // He may be removed in the middle of a pause, which would leave his update stopped. This
        // must precede the base call, which sets the entity to null.
        Companion?.IsStopUpdate = false;
        stateMachine.Destroy();
        movementHistory.Clear();
        base.OnDestroy();
    }
}
