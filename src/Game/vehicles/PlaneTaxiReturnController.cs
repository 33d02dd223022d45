/*
 * Brings a plane home in the stages of a state machine: it waits, climbs, follows a route and
 * lands. CreateShadowObject comes first, then SetTaxiData for each trip, which stores the trip and
 * enters Wait. StartBackHome begins the climb, and UpdateController must run each frame to carry
 * it on. Climb and landing share currentTime, and they give the height through ChangeOffset, apart
 * from the node's place. Landing ends in FinishBackHome, which lets go of the trip and then calls
 * the caller back.
 */
using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Systems;
using Speed = Vorn.Entity.Field.FieldEntityConstants.FieldSpriteSpeedID;

namespace Vorn.Map;

/// <summary>A plane that was sent somewhere as a taxi goes home by itself: it rises, flies its way back, and waits where it had waited before.</summary>
public sealed partial class PlaneTaxiReturnController
{
    public enum State
    {
        None,
        Wait,
        Climb,
        ReturnMove,
        Landing,
    }

    const int PlaneClimbMax = 40;
    const float PlaneClimbTime = .8f;
    const string ShadowAnimationTake = "Shadow",
        ShadowAnimationLanding = "ShadowR";

    readonly StateMachine<State> stateMachine = new();
    Vector3 startCellPos;
    List<Vector3> returnMoveList = [];
    float currentTime;

    /// <summary>Somebody has sent it away. Until then it is the party's, and waits wherever it has come down.</summary>
    bool isSentHome;
    IMapAccessor? mapAccessor;
    /// <summary>
    /// Called at the end of FinishBackHome. A trip dropped by Destroy, or by Skip before anybody
    /// sent the plane away, ends without it.
    /// </summary>
    Action? returnFInishAction;

    partial FieldNonPlayer? targetEntity { get; set; }
    /// <summary>
    /// Kept from trip to trip: Forget hides and unregisters it but holds on to it, and SetTaxiData
    /// dresses it anew. While it is null the plane flies without a shadow.
    /// </summary>
    partial FieldNonPlayer? shadowEntity { get; set; }

    public PlaneTaxiReturnController()
    {
        stateMachine.Add(State.None);
        stateMachine.Add(State.Wait);
        stateMachine.Add(State.Climb, InitClimb, UpdateClimb);
        stateMachine.Add(State.ReturnMove, InitReturnMove, UpdateReturnMove);
        // FinishBackHome hangs on leaving Landing, so UpdateLanding only has to change the state
        // to have the plane set down and the caller told.
        stateMachine.Add(State.Landing, InitLanding, UpdateLanding, FinishBackHome);
        stateMachine.Change(State.None);
    }

    /// <summary>Once; it lies below whatever flies home.</summary>
    public void CreateShadowObject(MapManager mapManager)
    {
        var shadow = mapManager.CreateNonPlayer();
        shadow.Node.Name = "PlaneTaxiShadow";
        shadow.Hide(0);
        shadow.ChangeOffset(0, -6, 0, 0, .1f);
        SwitchBoarding(shadow, false);
        shadowEntity = shadow;
    }

    /// <param name="startCellPos">Where it had waited, with the floor.</param>
    /// <param name="station">The cell that it was sent to.</param>
    public void SetTaxiData(
        FieldEntity? entity,
        Vector3 startCellPos,
        Vector2 station,
        IMapAccessor mapAccessor,
        Action? returnFinishAction
    )
    {
        targetEntity = entity as FieldNonPlayer;
        isSentHome = false;
        (this.startCellPos, this.mapAccessor, returnFInishAction) = (startCellPos, mapAccessor, returnFinishAction);
        if (targetEntity is { AssetStructure: { } look } plane && shadowEntity is { } shadow)
        {
            shadow.InitAssetStructure(look);
            EntityManager.Instance.RegisterEntity(shadow);
            shadow.Init(plane.Node.WorldPlace, plane.Node.Layer, MapConstants.DirectionBitLeft);
            shadow.Hide(0);
        }
        // The route runs from the station, not from where the plane stands, and takes its floor
        // from the waiting place, so both ends lie on one floor.
        returnMoveList = MapRouteSearcher.SearchSimple(mapAccessor, new(station, startCellPos.Z), startCellPos);
        stateMachine.Change(State.Wait);
    }

    public bool IsReturnWait() => stateMachine.Current == State.Wait;

    /// <summary>Nobody boards it any more.</summary>
    public void SetupBackHome()
    {
        isSentHome = true;
        if (IsReturnWait() && targetEntity is { } plane)
            SwitchBoarding(plane, false);
    }

    public void StartBackHome()
    {
        // Set even outside Wait, because Skip reads it to choose between bringing the plane home
        // and leaving it where it is. The climb starts only from Wait, so a second call in flight
        // does not restart it.
        isSentHome = true;
        if (IsReturnWait())
            stateMachine.Change(State.Climb);
    }

    public void UpdateController() => stateMachine.Update();

    static void SwitchBoarding(FieldNonPlayer plane, bool isOn)
    {
        plane.InteractiveIcon?.SetDrawEnable(isOn);
        plane.SetCollisionEnabled(isOn);
        plane.BoxCollider?.Enabled = isOn;
        plane.InteractiveIcon?.BoxCollider?.Enabled = isOn;
    }

    /// <summary>Not every figure knows all of them.</summary>
    static void Play(FieldSpriteEntity figure, string animation)
    {
        if (figure.ContainsAnimationKey(animation))
            figure.PlayAnimation(animation, null, 1);
    }

    /// <summary>
    /// The shadow takes the plane's node place and not its offset, so it stays on the ground while
    /// the figure rises.
    /// </summary>
    void Shade(string animation)
    {
        if (shadowEntity is not { } shadow || targetEntity is not { } plane)
            return;
        Play(shadow, animation);
        shadow.Node.WorldPlace = plane.Node.WorldPlace;
    }

    void InitClimb()
    {
        currentTime = 0;
        if (targetEntity is not { } plane)
            return;
        SwitchBoarding(plane, false);
        Play(plane, plane.GetMovingAnimName(plane.GetNormalizedDirectionVector()));
        shadowEntity?.Show(0);
        Shade(ShadowAnimationTake);
        plane.ChangeIconType(0);
    }

    /// <summary>Whole pixels, from 0 to 1 of the height.</summary>
    void Rise(float part) => targetEntity?.ChangeOffset(0, (int)MathF.Floor(part * PlaneClimbMax), 0, 0, 0);

    /// <summary>
    /// Moves the clock on as well as asking it, so it is called once per update and before Rise.
    /// The cap makes the last part exactly 1: the climb ends at 40 and the landing at 0, even after
    /// a long frame. At .4 seconds the part is .5 and the offset 20.
    /// </summary>
    bool IsTimeOver()
    {
        currentTime = Math.Min(currentTime + Clock.Delta, PlaneClimbTime);
        return currentTime >= PlaneClimbTime;
    }

    void UpdateClimb()
    {
        bool isUp = IsTimeOver();
        Rise(currentTime / PlaneClimbTime);
        if (isUp)
            stateMachine.Change(State.ReturnMove);
    }

    void InitReturnMove() => targetEntity?.MoveTo(returnMoveList, Speed.OneAndHarf, "", true);

    void UpdateReturnMove()
    {
        if (targetEntity is not { } plane)
            return;
        // The flight has no clock of its own: it is over when the plane's automatic move is.
        if (!plane.IsAutoMoving)
            stateMachine.Change(State.Landing);
        shadowEntity?.Node.WorldPlace = plane.Node.WorldPlace;
    }

    void InitLanding()
    {
        currentTime = 0;
        if (targetEntity is { } plane)
        {
            Play(plane, "WalkL");
            plane.LookAt(-Vector2.UnitX, true);
        }
        Shade(ShadowAnimationLanding);
    }

    void UpdateLanding()
    {
        bool isDown = IsTimeOver();
        Rise(1 - currentTime / PlaneClimbTime);
        if (isDown)
            stateMachine.Change(State.None);
    }

    void FinishBackHome()
    {
        if (targetEntity is { } plane)
        {
            plane.ClearAutoMove(true);
            plane.CueAnimation("WalkL", -1);
            plane.Node.WorldPlace = mapAccessor!.ConvertCellPositionToWorldPosition(startCellPos);
            plane.ChangeOffset(0, 0, 0, 0, 0);
            SwitchBoarding(plane, true);
        }
        // Forget clears the field, so the action is copied first. It runs last, so that whatever
        // it sets up for a next trip is not wiped.
        var finished = returnFInishAction;
        Forget();
        finished?.Invoke();
    }

    void Forget()
    {
        if (shadowEntity is { } shadow)
        {
            shadow.Hide(0);
            EntityManager.Instance.UnregisterEntity(shadow);
        }
        (returnFInishAction, targetEntity, mapAccessor) = (null, null, null);
    }

    /// <summary>If it is on its way, it is at home at once.</summary>
    public void Skip()
    {
        if (stateMachine.Current == State.None)
            return;
        // From Landing, this change brings FinishBackHome too. Whichever of the two runs comes
        // second finds plane and action already null, so the caller is told once.
        stateMachine.Change(State.None);
        if (isSentHome)
            FinishBackHome();
        else
            Forget();
    }

    public void Destroy()
    {
        (targetEntity, shadowEntity, mapAccessor, returnFInishAction) = (null, null, null, null);
        stateMachine.Destroy();
    }
}
