/*
 * Steers a flying or gliding mount from presses, directions and held keys. The callbacks only
 * record: a long enough press ends in OnDirection, which stores the axis, and keys set the rising
 * and falling flags. LateUpdateObserveInput then moves, turns and animates from that record and
 * clears the axis, while the flags stay until the key is released or input is switched off.
 * Subclasses differ only in Climbs, which decides on height, translation mode and looping
 * animation.
 */
using System.Input;
using System.Numerics;
using Engine;
using Vorn.Management;
using Vorn.Systems;
using Speed = Vorn.Entity.Field.FieldEntityConstants.FieldSpriteSpeedID;

namespace Vorn.Map;

/// <summary>The land seen from above, under a finger: up is forward, to the sides the view turns. Only what has a height climbs and sinks, by its buttons.</summary>
public abstract partial class FieldPlayerTouchFlightController : FieldPlayerTouchBaseController
{
    /// <summary>
    /// A press shorter than MoveDelaySeconds counts as a tap and brings the hint; a longer one
    /// steers once it is kStill pixels or more from its starting point.
    /// </summary>
    const float MoveDelaySeconds = .2f,
        ToldSeconds = 5,
        kStill = 80;

    readonly AirshipSteering steering = new();
    Vector2 inputAxis;
    float pressElapsedSeconds;
    bool isRising,
        isFalling,
        isTold;

    protected abstract bool Climbs { get; }

    /// <summary>For the mouse beside the keys; fingers have buttons.</summary>
    public override MapInputFormat InputFormat => MapInputFormat.AirShip;

    /// <summary>It slides over the land without turning.</summary>
    bool isTranslationMode => Climbs && UI.MapUIManager.Instance.Hud is { IsTranslationMode: true };

    public override void SwitchInputEnable(bool enable)
    {
        // Both branches compare with the old InputEnable, so they must run before the base call,
        // and switching to the same state again does nothing here.
        if (enable && !InputEnable)
        {
            float low = 0,
                high = 1;
            if (Climbs)
                Serial.ProviderManager.Instance.BirdViewParameterConvertor.ConvertFilightAltitudeRatioRange(out low, out high);
            mapHandle?.SetAirshipFlightAltitudeRatio(low, high);
            if (!Climbs)
                mapHandle?.SetFlightAltitudeAndFieldOfViewRatio(0);
        }
        if (!enable && InputEnable)
        {
            steering.Level(null);
            // A key released while input is off might not be reported, so a held flag would
            // otherwise go on lifting or sinking.
            isRising = isFalling = false;
        }
        base.SwitchInputEnable(enable);
    }

    /// <summary>
    /// Replaces the base's step from cell to cell; the axis waits for the late update.
    /// </summary>
    public override void OnDirection(Vector2 axis) => inputAxis = axis;

    public override void OnTouchDownFieldCallback(Vector2 screenPos)
    {
        base.OnTouchDownFieldCallback(screenPos);
        pressElapsedSeconds = 0;
    }

    public override void OnTouchPressFieldCallback(Vector2 screenPos)
    {
        pressElapsedSeconds += Clock.Delta;
        var way = screenPos - touchDownFieldScreenPos;
        // Backward pulls become pure turns, measured before the threshold. For (-60, -80) the
        // mouse gives -100 and turns left, while a finger gives -60, which is under kStill and
        // does nothing.
        if (!isTranslationMode && way.Y < 0)
            way = new(Behind(way), 0);
        if (pressElapsedSeconds >= MoveDelaySeconds && way.Length() >= kStill)
            OnDirection(CommonUtility.GetVectorDir8(way));
    }

    /// <summary>The mouse is held where one wants to go; a finger has the lever.</summary>
    static string Hint => SystemConfig.Instance.IsTouchOperation() ? "FIELD_PULL_TO_FLY" : "FIELD_HOLD_TO_FLY";

    /// <summary>Nobody flies backwards: the mouse turns towards what it points at, and for fingers down means nothing.</summary>
    static float Behind(Vector2 way) =>
        SystemConfig.Instance.IsTouchOperation() ? way.X
        : way.X < 0 ? -way.Length()
        : way.Length();

    /// <summary>Elsewhere a click leads somewhere.</summary>
    public override void OnTouchUpFieldCallback(Vector2 screenPos, bool isPointerOverUiObject)
    {
        if (pressElapsedSeconds < MoveDelaySeconds && !isPointerOverUiObject)
            UI.MapUIManager.Instance.Hud?.Tell(Hint);
    }

    public override void OnKeyDown(FieldInputKey key) => Hold(key, true);

    /// <summary>
    /// Repeating the press while the key is down sets the flag again after switching off has
    /// cleared it.
    /// </summary>
    public override void OnKey(FieldInputKey key) => Hold(key, true);

    public override void OnKeyUp(FieldInputKey key) => Hold(key, false);

    void Hold(FieldInputKey key, bool isHeld)
    {
        if (key == FieldInputKey.ShiftUp)
            isRising = isHeld;
        else if (key == FieldInputKey.ShiftDown)
            isFalling = isHeld;
    }

    public override void LateUpdateObserveInput()
    {
        if (mapHandle is not { } map || fieldPlayer is not { } player)
            return;
        // Tried again on each update until TryTell reports success, then not again for this
        // controller.
        if (!isTold && Engine.Input.ShowsCursor)
            isTold = UI.MapUIManager.Instance.Hud?.TryTell(UI.MenuText.Of(Hint), ToldSeconds) == true;
        bool isForward = inputAxis.Y > 0;
        if (isTranslationMode && inputAxis != default)
            Move(inputAxis, Speed.Half);
        else if (!isTranslationMode)
        {
            if (isForward)
                Move(Vector2.UnitY, Speed.FieldPlayer);
            steering.TurnAndBank(map, inputAxis.X, 1, isForward);
            // Falling counts 1 and rising -1, so both held together cancel to 0.
            if (Climbs)
                steering.ClimbAndLook(map, (isFalling ? 1 : 0) - (isRising ? 1 : 0), isForward);
        }
        steering.Animate(player, loops: !Climbs);
        steering.SelectAnimation(!Climbs, isForward);
        inputAxis = default;

        // Uses the key selected by an earlier call, since SelectAnimation runs only after the
        // move.
        void Move(Vector2 axis, Speed speed) =>
            AirshipSteering.Move(player, axis, map.GetZAxisRotateBirdCamera(), speed, steering.SelectedAnimKey, !Climbs && player.LoopAnim);
    }
}

/// <summary>The balloon, by fingers.</summary>
public sealed partial class FieldPlayerTouchAirshipController : FieldPlayerTouchFlightController
{
    protected override bool Climbs => true;
}

/// <summary>Something to ride on, by fingers.</summary>
public sealed partial class FieldPlayerTouchGroundBirdController : FieldPlayerTouchFlightController
{
    /// <summary>
    /// Without climbing, translation mode stays off and the rising and falling flags have no
    /// effect.
    /// </summary>
    protected override bool Climbs => false;
}
