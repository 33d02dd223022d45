using System.Input;
using System.Numerics;
using Common;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;

namespace Serial.Template.Map;

/// <summary>What the title does when the field begins or goes on.</summary>
public class Action : FieldPlugIn
{
    public virtual void OnChangeMap() { }

    public virtual void OnMapSetUpFinished() { }

    public virtual void OnReturnBattle() { }

    public virtual void OnReturnMenu() { }
}

/// <summary>Keys and fingers on the field that mean something in this title alone. It hears them after everybody else.</summary>
public class InputDeviceListener : FieldPlugIn, IInputDeviceListener
{
    public virtual bool InputEnable => true;

    public virtual void OnTouchDownFieldCallback(Vector2 screenPos) { }

    public virtual void OnTouchPressFieldCallback(Vector2 screenPos) { }

    public virtual void OnTouchUpFieldCallback(Vector2 screenPos, bool isPointerOverUiObject) { }

    public virtual void OnDirection(Vector2 axis) { }

    public virtual void OnKeyDown(FieldInputKey key) { }

    public virtual void OnKeyUp(FieldInputKey key) { }

    public virtual void OnKey(FieldInputKey key) { }

    public virtual void LateUpdateObserveInput() { }
}

/// <summary>How one is steered after the view or the vehicle has changed.</summary>
public class PlayerControllerSwitchLogic
{
    /// <param name="airship">The player flies.</param>
    public virtual void OnSwitchBirdView(FieldController fieldController, bool airship)
    {
        if (!SystemConfig.Instance.IsTouchGamepadEnabled)
            fieldController.SwitchPlayerController<FieldPlayerTouchVectorMoveController>();
    }
}

/// <summary>Somebody goes to another floor of the map.</summary>
public class EventTrigger
{
    public virtual void ToLayerAction(MapConstants.ChangeLayer layer, FieldEntity entity, IMapAccessor mapAccessor) { }
}

/// <summary>The sounds of places, and the player on the small map.</summary>
public partial class Field
{
    public virtual int SerialEnvorimentSoundEffect(int seId) => seId;
}

/// <summary>Measures of the figures on the field.</summary>
public partial class Entity
{
    /// <summary>How far all figures stand above their place.</summary>
    public virtual float CharacterOffset() => 0;

    /// <summary>Where the head begins, as a part of the figure's height.</summary>
    public virtual float DefaultBorderBodyHead() => .375f;
}

/// <summary>The world as it is seen from the air.</summary>
public class BirdViewParameterConvertor
{
    public virtual void ConvertFovRange(out float min, out float max) => (min, max) = (60, 60);

    public virtual void ConvertFlightAltitudeRange(float flightAltitude, out float min, out float max) => (min, max) = (0, flightAltitude);

    public virtual void ConvertFilightAltitudeRatioRange(out float min, out float max) => (min, max) = (0, 1);

    public virtual Vector2 ConvertTakeoffDirection(Vector2 currentDir) => currentDir;

    public virtual Easing.Fuction GetBirdViewPuppetEasingFunction() => Easing.EaseInQuint;

    public virtual int GetSkyboxTextureHeight() => 16;

    /// <summary>In degrees.</summary>
    public virtual float GetCameraRotateAngle() => -40;
}
