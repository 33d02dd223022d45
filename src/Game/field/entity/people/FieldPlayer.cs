using System.Numerics;
using Engine;
using Serial;
using Vorn.Management;
using Vorn.UI.Pad;
using VornDebug;
using static Vorn.Entity.Field.FieldEntityConstants;
using static Vorn.Entity.Field.FieldPlayerConstants;

namespace Vorn.Entity.Field;

/// <summary>The figure that the player moves, on foot or by a vehicle.</summary>
public sealed partial class FieldPlayer : FieldCharaEntity, IPadAccessor
{
    static readonly Prop stencilRef = "_StencilRef";

    float uniqueSpeedScale;

    /// <summary>Lifts the figure in flight, and sinks it in the submarine.</summary>
    public partial Node? BirdOffset { get; set; }

    /// <summary>Over the head: the sign of whom or what it can act on.</summary>
    public partial SpriteView? VisualIcon { get; set; }
    partial SpriteView? targetIconSpriteRenderer { get; set; }

    /// <summary>The small light that is carried where it is dark; its shader knows where that is.</summary>
    public partial Node? CarriedLight { get; set; }

    /// <summary>The figure once more, faintly, where treetops and roofs hide it: the player never loses sight of it.</summary>
    public partial SpriteView? Ghost { get; set; }

    public MoveState moveState { get; private set; }

    /// <summary>The vehicle moves on the spot, too.</summary>
    public bool LoopAnim { get; private set; }

    /// <summary>It begins a step.</summary>
    public Action<FieldPlayer>? ImmediatelyBeforeMoveingCallback { get; set; }

    /// <summary>Something stops it.</summary>
    public Action<FieldPlayer>? OnHitColliderCallback { get; set; }

    /// <summary>The direction that leads it has been held since an earlier step.</summary>
    public bool IsLedOn => heldFrame == Clock.Frame && hasStepped;
    int heldFrame;
    bool hasStepped;

    /// <summary>In each frame in which a direction is held, also where nobody may go on yet.</summary>
    public void HoldDirection()
    {
        hasStepped = Clock.Frame - heldFrame <= 1 && (hasStepped || preMoving);
        heldFrame = Clock.Frame;
    }

    /// <summary>Once, at the end of a way that was chosen on a touch screen.</summary>
    public Action? AutoMoveEndCallback { get; set; }

    public void SetAutoMoveFinishCallback(Action? callback) => AutoMoveEndCallback = callback;

    public Action<SpriteView>? UpdateSpriteAnimCallback { get; set; }
    public Action<SpriteView, SpriteView?, SpriteView?, float, int>? RideOnCalback { get; set; }
    public Action<SpriteView>? RideOutCallback { get; set; }
    public Action<int, SpriteView, int>? UpdateSpriteRideCharaAnimCallback
    {
        get => RideOnEntity?.UpdateSpriteRideCharaAnimCallback;
        set => RideOnEntity?.UpdateSpriteRideCharaAnimCallback = value;
    }

    public override bool CanLook => true;
    protected override bool IsStopped => base.IsStopped && FieldFlag.PlayerCollisionEnable;

    public float GetMoveSpeed() => MoveSecondsPerCellDefault / EntityMoveMagnification;

    protected override void GatherVisuals(LiveList<Renderer> into)
    {
        base.GatherVisuals(into);
        if (CarriedLight != null)
            foreach (var veil in CarriedLight.Gather<SpriteView>())
                into.Add(veil);
    }

    public override void Init(Vector3 startPosition, Layer layer, int startDirection)
    {
        base.Init(startPosition, layer, startDirection);
        SetIconSpriteRenderer(null);
        if (VisualIcon?.Material is { } icon)
            (icon.Queue, icon[stencilRef]) = (Map.MapConstants.RenderQueue.FrontEffect, 2);
        SetResidentCharaZOffset();
    }

    protected override void Begin(Stride stride)
    {
        ChangeEntityMoveMagnificationByCurrentMoveState();
        base.Begin(stride with { KeepsMoving = stride.KeepsMoving || LoopAnim });
        if (IsMovingDestPosition || Flat(DestPosition).IsNear(Flat(stride.Goal)))
            ImmediatelyBeforeMoveingCallback?.Invoke(this);
        else
            OnHitColliderCallback?.Invoke(this);
    }

    /// <summary>Who is on a vehicle neither walks nor dashes, unless that is forced.</summary>
    public void ChangeMoveState(MoveState moveState, bool ignoreStatusSwitchConfirm = false)
    {
        bool onFoot = moveState is MoveState.Walk or MoveState.Dush;
        bool isRefused = this.moveState switch
        {
            MoveState.Walk or MoveState.Dush => moveState == MoveState.AirShip,
            MoveState.Unique => true,
            _ => onFoot,
        };
        if (!isRefused || ignoreStatusSwitchConfirm)
            this.moveState = moveState;
    }

    public void ChangeEntityMoveMagnificationByCurrentMoveState()
    {
        float usual = moveState switch
        {
            MoveState.Walk or MoveState.Gimmick => MovementWalkSpeedMagnification,
            MoveState.Dush => MovementDashSpeedMagnification
                * (ProviderManager.Instance.SpcialFlagProvider.CanDash() ? DashAbilityMagnification : NonDashAbilityMagnification),
            MoveState.AirShip => MovementAirShipSpeedMagnification,
            MoveState.Ship => MovementShipSpeedMagnification,
            MoveState.LowFlying => MovementLowFlyingSpeedMagnification,
            MoveState.Kelpar => MovementKelparSpeedMagnification,
            MoveState.Unique => uniqueSpeedScale,
            _ => 0,
        };
        if (usual > 0)
            EntityMoveMagnification = usual * FieldFlag.MovementSpeed;
    }

    /// <summary>Turns to somebody or something, and acts on it.</summary>
    public void TakeAction(IInteractiveEntity destEntity)
    {
        if (destEntity.IntaractiveFieldEntity is { } target)
            Look(target);
        destEntity.TakeAction(this);
    }

    public bool IsAutoMoveFinished() => !IsMoving && Flat(Node.Place) == Flat(DestPosition);

    /// <summary>By a finger, or by a click.</summary>
    bool IsLedToAPlace => SystemConfig.Instance.IsTouchOperation() || AutoMoveEndCallback != null;

    protected override void SquareMoveFinished(FieldEntity entity)
    {
        if (IsLedToAPlace && IsAutoMoveFinished())
            EndAutoMove();
        base.SquareMoveFinished(entity);
    }

    protected override void OnMoveCharacter()
    {
        base.OnMoveCharacter();
        if (!IsLedToAPlace || !IsAutoMoveFinished())
            return;
        EndAutoMove();
        ClearAutoMove(false);
    }

    void EndAutoMove()
    {
        var ended = AutoMoveEndCallback;
        AutoMoveEndCallback = null;
        ended?.Invoke();
    }

    /// <summary>A dash ends with its way.</summary>
    public override void ClearAutoMove(bool stopMoveDestPosition)
    {
        base.ClearAutoMove(stopMoveDestPosition);
        if (moveState == MoveState.Dush)
            moveState = MoveState.Walk;
        AutoMoveEndCallback = null;
    }

    public void ResumeLoopAnim()
    {
        if (LoopAnim)
            PlayMovingAnim(GetMovingAnimName(GetNormalizedDirectionVector()));
    }

    public void ForceStopAnimation() => CueAnimation(GetCurrentAnimKey(), -1);

    /// <summary>Shows the sign of a target over the head, or none.</summary>
    public void SetIconSpriteRenderer(FieldInteractiveIcon? targetIconEntity)
    {
        targetIconSpriteRenderer = targetIconEntity?.SpriteRenderer;
        if (targetIconEntity is null)
            VisualIcon?.Node.Active = false;
    }

    public void SetIconRendererEnable(bool enable) => VisualIcon?.Enabled = enable;

    public override void RideOn(FieldRideOnEntity.RideOnEntityAnimationStructure rideCharaAnimation, SpriteAnimStructure? overlayStructure)
    {
        base.RideOn(rideCharaAnimation, overlayStructure);
        if (SystemConfig.Instance.IsTouchOperation() && SpriteRenderer is { } body)
            RideOnEntity?.DelegateRideOnCallback(body, RideOnCalback);
    }

    public override void RideOut()
    {
        base.RideOut();
        if (SystemConfig.Instance.IsTouchOperation() && SpriteRenderer is { } body)
            RideOutCallback?.Invoke(body);
    }

    protected override void UpdateSprite(bool changeSprite)
    {
        base.UpdateSprite(changeSprite);
        if (SpriteRenderer is not { } body)
            return;
        FigureView.Follow(body, Ghost, changeSprite);
        UpdateSpriteAnimCallback?.Invoke(body);
    }

    public override void UpdateEntity()
    {
        base.UpdateEntity();
        if (IsDuringTakeoffAndLanding)
            UpdateTransformLowFlying();
        if (targetIconSpriteRenderer is not { } target || VisualIcon is not { } icon)
            return;
        icon.Node.Active = true;
        icon.Sprite = target.Sprite;
    }
}
