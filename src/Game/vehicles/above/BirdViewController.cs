using System.Numerics;
using Common;
using Engine;
using Serial;
using Serial.Template.Map;
using Vorn.Camera;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>
/// The view from above, of whoever flies and of scenes: the flat map lies on ground that bends away to a horizon, under a camera that tilts while it
/// climbs. On the ground it shows exactly what the flat view shows.
/// </summary>
public sealed partial class BirdViewController : Component
{
    public enum ViewMode
    {
        None,
        Event,
        Transportation,
    }

    public enum TransportationState
    {
        Idle,
        Takeoff,
        TakeoffSkip,
        Landing,
        LowerAltitude,
        Operation,
        Ground,
    }

    public const float TakesToRotateSeconds = 1,
        BuildingStartScaleRatio = .4f,
        BuildingEndScaleRatio = .95f,
        BuildingScaleMinLimit = 1.25f;
    const float MeshRotateAngle = 2,
        MaxMeshRotateValue = 12,
        CameraOriginalAngle = 90,
        CameraSafetyRotationLimit = 82.8f,
        DefaultFieldOfViewValue = 60,
        MinFieldOfViewValue = 35;
    static readonly float tan30 = MathF.Tan(MathF.PI / 6);

    readonly StateMachine<ViewMode> stateMachine = new();
    readonly StateMachine<TransportationState> transportState = new();
    BirdViewParameterConvertor rules = null!;
    Easing.Fuction birdPuppetEasingFunc = Easing.EaseInQuint;
    Vector2 fittedTo;
    float cameraRotateAngle = -40,
        lookupAngle,
        bank,
        elapsedSeconds,
        signValue,
        rotateTimeScale = 1,
        lerpLeftFov = DefaultFieldOfViewValue,
        lerpRightFov = DefaultFieldOfViewValue,
        lerpLeftFlightAltitudeRatio,
        lerpRightFlightAltitudeRatio = 1;
    bool limitCamraRotation;
    int footAttributeStage;

    // Where the climb leads, or the descent began: a flight goes down from the height and the heading that it has.
    float cruisingFov = DefaultFieldOfViewValue,
        cruisingTurn;

    public partial BirdView? birdView { get; private set; }
    readonly BirdViewPuppet airShip = new();

    public Action? onFinishedTakeOffCallback { get; set; }
    public Action<ViewMode>? onFinishedLandingCallback { get; set; }

    /// <summary>From 0 on the ground to 1.</summary>
    public float HeightNormalize { get; private set; }
    public bool IsLoweringAltitude => transportState.Current == TransportationState.LowerAltitude;
    public bool IsDuringTakeoffAndLanding => signValue != 0 || IsLoweringAltitude;

    /// <summary>The camera's, in degrees; 90 looks straight down.</summary>
    public float Tilt { get; private set; } = CameraOriginalAngle;

    /// <summary>The map's, in degrees.</summary>
    public float Turn { get; private set; }

    static SceneCamera Eye => BirdView.BirdViewCamera;
    static SceneCamera Flat => CommonCamera.Instance!.CameraFieldMainRT;

    public ViewMode GetCurrentMode() => stateMachine.Current;

    /// <param name="map">Carries what lies on the flat map.</param>
    public void Init(Node map)
    {
        Node.WorldPlace = new(BirdViewCameraFromOrginCameraDistance, 0, 0);
        birdView = new Node("rig", Node).Add<BirdView>();
        birdView.Init(map);
        rules = ProviderManager.Instance.BirdViewParameterConvertor;
        rules.ConvertFovRange(out lerpLeftFov, out lerpRightFov);
        rules.ConvertFilightAltitudeRatioRange(out lerpLeftFlightAltitudeRatio, out lerpRightFlightAltitudeRatio);
        (birdPuppetEasingFunc, cameraRotateAngle) = (rules.GetBirdViewPuppetEasingFunction(), rules.GetCameraRotateAngle());
        (Eye.FieldOfView, cruisingFov) = (DefaultFieldOfViewValue, lerpRightFov);
        CalcDistanceFromToMap();
        PostProcessLite.SetOnFakeCRT(nameof(BirdViewController), _ => ChangeAllTextureFilterMode());
        CreateStates();
        stateMachine.Change(ViewMode.None);
        LoadSkies();
    }

    public void SetTakeoffFinishAction(Action? handler) => onFinishedTakeOffCallback = handler;

    public void SetLandingFinishAction(Action<ViewMode>? handler) => onFinishedLandingCallback = handler;

    /// <summary>Once a frame.</summary>
    public void UpdateController()
    {
        if (GetCurrentMode() == ViewMode.None)
            return;
        transportState.Update();
        UpdateClimb();
        UpdateSkyboxBlendRatio();
        UpdateSkyboxRotateScroll();
    }

    /// <summary>The window may have taken another shape on the ground, or in a menu.</summary>
    protected override void OnLateUpdate()
    {
        if (GetCurrentMode() != ViewMode.None && fittedTo != FrontRenderTarget.GetScreenSize())
            Fit();
    }

    void Fit()
    {
        fittedTo = FrontRenderTarget.GetScreenSize();
        birdView?.BirdViewMeshCmp?.Fit();
        birdView?.FitSky();
        CalcDistanceFromToMap();
        UpdateSkyboxScale();
        ChangeAllTextureFilterMode(); // the pictures are new ones
    }

    /// <summary>So far away that a field of view of 60 degrees shows as much of the map as the flat view does.</summary>
    public void CalcDistanceFromToMap() => birdView?.CameraDistance = Flat.HalfHeight / tan30;

    /// <summary>0 on the ground, 1 at the full tilt.</summary>
    void RotateCamera(float normalized)
    {
        float tilt = cameraRotateAngle * normalized + CameraOriginalAngle;
        if (limitCamraRotation)
            tilt = Math.Min(tilt, CameraSafetyRotationLimit);
        Tilt = tilt + lookupAngle;
        birdView?.CameraParent?.Turn = new(Tilt, 0, bank);
        birdView?.SkyboxParent?.Turn = new(Tilt - CameraOriginalAngle, 0, 0);
        birdView?.PlaceCamera();
    }

    /// <summary>Above 0 the camera looks up to the horizon, below down to the land.</summary>
    public void LookUpBirdCamera(float lookupValue)
    {
        if (birdView is not { SkyboxMeshRenderer.Node: var sky } view)
            return;
        sky.Place = sky.Place with { Z = -6 * lookupValue };
        lookupAngle = Angles.ToDegrees(2 * MathF.Atan(6 * lookupValue / (sky.Place.Y - view.CameraDistance)));
        RotateCamera(HeightNormalize);
    }

    public void BankBirdCamera(float bankValue)
    {
        bank = bankValue;
        RotateCamera(HeightNormalize);
    }

    /// <summary>Turns the map about the place that the view follows.</summary>
    public void SetZAxisRotateBirdCamera(float degAngle, Vector2 mapScrollOffset)
    {
        Turn = (degAngle % 360 + 360) % 360;
        var rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, Angles.ToRadians(Turn));
        var scroll = new Vector3(mapScrollOffset, 0);
        Flat.Node.Place = Vector3.Transform(scroll, rotation) - scroll + new Vector3(0, 0, Flat.Node.Place.Z);
        Flat.Node.Rotation = rotation;
    }

    /// <summary>For scenes that move the camera themselves.</summary>
    public void FixedRotateCamera(float heightNormalize)
    {
        RotateCamera(heightNormalize);
        ShowHeight(heightNormalize);
    }

    void ShowHeight(float normalized)
    {
        UpdateBirdMeshes(normalized);
        UpdateSkyboxScale();
        UpdateSkyboxFogRatio(normalized);
    }

    void UpdateBirdMeshes(float normalized)
    {
        float low = 1 - GetFlightAltitudeFieldOfViewRatio(true);
        birdView?.BirdViewMeshCmp?.RotateMeshes(MeshRotateAngle * normalized + (MaxMeshRotateValue - MeshRotateAngle) * low);
        birdView?.BirdViewMeshCmp?.UpdateFogRatio(normalized);
    }

    /// <summary>How high one flies, from 0 to 1: from high above one sees more.</summary>
    public float GetFlightAltitudeFieldOfViewRatio(bool isClamp)
    {
        float ratio = (Eye.FieldOfView - MinFieldOfViewValue) / (DefaultFieldOfViewValue - MinFieldOfViewValue);
        return isClamp ? Math.Clamp(ratio, 0, 1) : ratio;
    }

    public void SetFlightAltitudeAndFieldOfViewRatio(float ratio)
    {
        airShip.SetFlightAltitude(float.Lerp(lerpLeftFlightAltitudeRatio, lerpRightFlightAltitudeRatio, ratio) * BirdViewFlightAltitude);
        Eye.FieldOfView = float.Lerp(MinFieldOfViewValue, DefaultFieldOfViewValue, ratio);
        RotateCamera(HeightNormalize);
        UpdateBirdMeshes(HeightNormalize);
        UpdateSkyboxScale();
        UpdateShadowByFlightAltitudeRatio(footAttributeStage);
    }

    public void SetAirshipFlightAltitudeRatio(float minRatio, float maxRatio) =>
        (lerpLeftFlightAltitudeRatio, lerpRightFlightAltitudeRatio) = (minRatio, maxRatio);

    public void SetAirshipFlightAltitude(float flightAltitude) => airShip.SetFlightAltitude(flightAltitude);

    /// <summary>The higher one flies, the smaller is the shadow.</summary>
    public void UpdateShadowByFlightAltitudeRatio(int footAttributeStage)
    {
        this.footAttributeStage = footAttributeStage;
        if (airShip is not { ShadowEntity: { } shadow, ShadowLerpAnimFrameNum: >= 1 and var frames })
            return;
        int frame = Math.Clamp((int)(GetFlightAltitudeFieldOfViewRatio(true) * (frames - 2)) + 1, 1, Math.Max(1, frames - 2));
        shadow.CueAnimation(airShip.LerpAnimation, (footAttributeStage + frame + .5f) / frames);
    }

    /// <summary>The shadow tells whether one can land there.</summary>
    public void SwitchLandable(bool landable)
    {
        airShip.SwitchLandable(landable);
        UpdateShadowByFlightAltitudeRatio(footAttributeStage);
    }

    /// <summary>The engine sounds lower near the ground.</summary>
    static void SetEnvorimentSoundEffectPitch(float normalize) =>
        AudioManager.Bind(audio =>
        {
            if (audio.GetPlayingEnvSeId(EnvSeChannel.Secondary) > 0)
                audio.Pitch(EnvSeChannel.Secondary, normalize);
        });

    void SetChildrenActivation(bool active) => birdView?.Node.Active = active;

    protected override void OnTeardown()
    {
        PostProcessLite.SetOnFakeCRT(nameof(BirdViewController), null);
        Clear();
        airShip.Dispose();
        stateMachine.Destroy();
        transportState.Destroy();
        (onFinishedTakeOffCallback, onFinishedLandingCallback) = (null, null);
    }
}
