using System.Numerics;
using Engine;
using Vorn.Entity.Field;
using Vorn.Systems;
using Vorn.UI;
using static Vorn.Entity.Field.FieldPlayerConstants;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>How the buttons of a touch screen are laid out.</summary>
public enum UIControllerViewMode
{
    Normal,
    Airship,
    Ground,
}

/// <summary>What all controls of touch screens have in common: a finger that pulls on the field is a lever.</summary>
public abstract partial class FieldPlayerTouchBaseController : FieldPlayerController
{
    const float MoveDelaySeconds = .2f,
        leverRadius = 80;

    float pressElapsedSeconds;
    protected Vector2 touchDownFieldScreenPos { get; private set; }

    /// <summary>The lever that is drawn.</summary>
    public ManipulatePad? manipulatePadHandle { get; private set; }

    public bool isDash { get; private set; }

    public void SetManipulatePadHandle(ManipulatePad? handle) => manipulatePadHandle = handle;

    public virtual void SetTapResource(FieldTouchAssetsHolder holder) { }

    public virtual UIControllerViewMode GetControllerUIViewMode() => UIControllerViewMode.Normal;

    /// <summary>True when one runs from now on, or walks again.</summary>
    public virtual bool SwitchDashMode()
    {
        isDash = !isDash;
        return true;
    }

    /// <summary>A step into the direction of the lever.</summary>
    public override void OnTouchPadCallback(Vector2 axis)
    {
        if (axis == default || fieldPlayer is not { } player || playerHandle?.IsCanPlayerOperation() != true)
            return;
        if (isDash && mapHandle?.CheckCurrentWorldMap() == false)
            player.ChangeMoveState(MoveState.Dush);
        var place = player.Node.Place;
        player.MoveTo(new(MathF.Round(place.X + axis.X * DotPerCell), MathF.Round(place.Y + axis.Y * DotPerCell), place.Z));
    }

    public override void OnTouchDownFieldCallback(Vector2 screenPos) => (touchDownFieldScreenPos, pressElapsedSeconds) = (screenPos, 0);

    /// <summary>Once the finger has rested a moment, its way from where it came down is the direction. False as long as there is none.</summary>
    protected bool Drag(Vector2 screenPos, bool onlyUp = false)
    {
        if (pressElapsedSeconds < MoveDelaySeconds)
        {
            pressElapsedSeconds += Clock.Delta;
            if (pressElapsedSeconds < MoveDelaySeconds)
                return false;
            manipulatePadHandle?.StartManipulateAxis();
        }
        var way = screenPos - touchDownFieldScreenPos;
        if (onlyUp)
            way.Y = Math.Max(0, way.Y);
        if (way.Length() < leverRadius)
            return false;
        OnTouchPadCallback(CommonUtility.GetVectorDir8(way));
        manipulatePadHandle?.ManipulateAxis(way);
        return true;
    }

    public override void OnTouchUpFieldCallback(Vector2 screenPos, bool isPointerOverUiObject) => manipulatePadHandle?.EndManipulateAxis();

    public override void SwitchInputEnable(bool enable)
    {
        if (InputEnable && !enable)
        {
            pressElapsedSeconds = 0;
            manipulatePadHandle?.EndManipulateAxis();
        }
        base.SwitchInputEnable(enable);
    }

    /// <summary>The place of the map under the finger.</summary>
    protected static Vector3 ToWorld(Vector2 screenPos) =>
        Vorn.Camera.CommonCamera.Instance!.CameraFieldMain.ToWorld(
            Vorn.Camera.FrontRenderTarget.ConvertScreenPosToMainGamePos(screenPos, Vorn.Camera.FrontRenderTarget.Type.kField)
        );
}
