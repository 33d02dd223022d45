/*
 * Lifts a figure from its place on the flat map to its place over the bent ground, and keeps a
 * separate shadow entity on the flat map below it. SetPuppet comes first, then Initialize, which
 * reads both entities and sets up the range of heights and the shadow's pictures. StartTakeOff
 * switches figure and shadow to the view from above, Update places them each frame, and
 * SetupNormalView or ReleasePuppet brings the figure back. The height and the landable suffix are
 * kept between calls and used by the next Update or shadow animation.
 */
using System.Numerics;
using Common;
using Engine;
using Serial;
using Vorn.Camera;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// <summary>Somebody who flies over the land that is seen from above: turned to the camera, at his height, with a shadow that stays on the ground.</summary>
public sealed partial class BirdViewPuppet : IDisposable
{
    public const string ShadowAnimationTake = "Shadow",
        ShadowAnimationLanding = "ShadowR",
        ShadowAnimationLerp = "ShadowLerp",
        LandableAnimationSuffix = "_Red";
    const float feet = 4;

    /// <summary>At the height they would hide what they fly towards.</summary>
    const float sizeAbove = 2f / 3;

    float currentFlightAltitude,
        lerpLeftFlightAltitude,
        lerpRightFlightAltitude;

    public partial FieldEntity? TargetEntity { get; private set; }
    public partial FieldSpriteEntity? ShadowEntity { get; private set; }

    /// <summary>The shadow is its own, and goes with it.</summary>
    bool haveOriginalShadoEntity;

    /// <summary>Pictures of the shadow from low to high; 0 for a shadow that is always the same.</summary>
    public int ShadowLerpAnimFrameNum { get; private set; }

    /// <summary>Tells that one cannot land.</summary>
    public string ShadowAnimationSuffix { get; private set; } = "";

    /// <summary>The shadow at different heights.</summary>
    public string LerpAnimation => ShadowAnimationSuffix == "" ? ShadowAnimationLerp : ShadowAnimationLerp + LandableAnimationSuffix;

    public void SetPuppet(FieldEntity targetEntity, FieldSpriteEntity? shadowEntity, bool shadowConnect, bool originalShadowEntity)
    {
        (TargetEntity, ShadowEntity, haveOriginalShadoEntity) = (targetEntity, shadowEntity, originalShadowEntity);
        if (shadowConnect)
            targetEntity.ChildEntityObject = shadowEntity;
    }

    public void Initialize(float flightAltitude)
    {
        // Gives the two ends between which UpdateFlightAltitude moves; the flight begins at the
        // left one.
        ProviderManager.Instance.BirdViewParameterConvertor.ConvertFlightAltitudeRange(
            flightAltitude,
            out lerpLeftFlightAltitude,
            out lerpRightFlightAltitude
        );
        currentFlightAltitude = lerpLeftFlightAltitude;
        if (ShadowEntity is not { } below)
            return;
        // The shadow takes over the look of the figure, so the animation keys tested later are
        // those of the figure's own pictures. The count stays as it was if the figure is no sprite
        // with a look.
        if (TargetEntity is FieldSpriteEntity { AssetStructure: { } look })
        {
            below.InitAssetStructure(look);
            ShadowLerpAnimFrameNum = below.GetAnimationKeyFrameSpriteList(ShadowAnimationLerp)?.Count ?? 0;
        }
        below.SetSerialOffset();
        Cue(ShadowAnimationTake);
        below.Hide(0);
    }

    /// <summary>A figure without such pictures has no shadow there.</summary>
    void Cue(string key)
    {
        // Takes the full key, suffix included, unlike Play, which adds the suffix itself.
        if (ShadowEntity is { } below && below.ContainsAnimationKey(key))
            below.CueAnimation(key, -1);
    }

    void Play(string key, float timeScale, Easing.Fuction easing)
    {
        // With the suffix "_Red" set, "Shadow" is looked up and played as "Shadow_Red"; if that
        // key is missing, nothing is played.
        if (ShadowEntity is { } below && below.ContainsAnimationKey(key + ShadowAnimationSuffix))
            below.PlayAnimation(key + ShadowAnimationSuffix, null, timeScale, null, easing);
    }

    public void SetTextureFilter(Engine.Filter filter)
    {
        TargetEntity?.SetTextureFilter(filter);
        ShadowEntity?.SetTextureFilter(filter);
    }

    /// <summary>
    /// Values outside 0 to 1 are held at the ends: in a range from 100 to 200, .5 gives 150 and 1.5
    /// gives 200. SetFlightAltitude has no such limit.
    /// </summary>
    public void UpdateFlightAltitude(float normalized) =>
        currentFlightAltitude = float.Lerp(lerpLeftFlightAltitude, lerpRightFlightAltitude, Math.Clamp(normalized, 0, 1));

    public void SetFlightAltitude(float altitude) => currentFlightAltitude = altitude;

    public float GetFlightAltitude() => currentFlightAltitude;

    public void StartTakeOff(bool skipAnim, float timeScale)
    {
        TargetEntity?.SetSeenFromAbove(true);
        SetTextureFilter(PostProcessLite.CurrentFilterMode);
        ShadowEntity?.SpriteRenderer?.Enabled = true;
        if (skipAnim)
            Cue(ShadowAnimationTake + ShadowAnimationSuffix);
        else
            Play(ShadowAnimationTake, timeScale, Easing.EaseInQuint);
    }

    public void StartLanding(float timeScale) => Play(ShadowAnimationLanding, timeScale, Easing.EaseOutQuint);

    public void SwitchLandable(bool landable)
    {
        ShadowAnimationSuffix = landable ? "" : LandableAnimationSuffix;
        // A shadow with several pictures is not cued here; for it the new suffix shows through
        // LerpAnimation.
        if (ShadowLerpAnimFrameNum == 0)
            Cue(ShadowAnimationTake + ShadowAnimationSuffix);
    }

    /// <summary>
    /// Gives 1 at height 0, about .83 at .5 and two thirds at 1. The height is not clamped, so it
    /// should stay between 0 and 1.
    /// </summary>
    public static float SizeAt(float height) => float.Lerp(1, sizeAbove, height);

    /// <summary>Once a frame, after everybody was placed on the flat map.</summary>
    public void Update(BirdViewController view)
    {
        if (TargetEntity is not { VisualParent: { } visual } flyer)
            return;
        // Has to be read before the visual is moved below. The lifted place overwrites the flat
        // one, so the figure must be put back on the flat map before the next call.
        var flat = new Vector2(visual.WorldPlace.X, visual.WorldPlace.Y);
        if (ShadowEntity is { VisualParent: { } below } shade)
        {
            shade.Node.WorldPlace = flyer.Node.WorldPlace;
            // The shadow copies the flat place while the visual still has it; after the lift it
            // would rise with the figure.
            below.WorldPlace = visual.WorldPlace;
            below.Rotation = view.FlatRotation;
            if (flyer.Node.Active != shade.Node.Active)
                if (flyer.Node.Active)
                    shade.Show(0);
                else
                    shade.Hide(0);
        }
        // An offset along the camera's own axes, turned into the world by CameraRotation below.
        // The pull along Z shrinks as the view tilts: -16 at 0 degrees, -8 at 60 and 0 at 90.
        var up = new Vector3(0, currentFlightAltitude + 1, -16 * MathF.Sin(Angles.ToRadians(90 - view.Tilt)));
        var place = view.PlaceOver(flat) + new Vector3(0, feet, 0) + Vector3.Transform(up, view.CameraRotation);
        var way = place - BirdView.BirdViewCamera.Node.WorldPlace;
        visual.WorldPlace = place;
        // Pitches the figure towards the camera and leaves out the sideways distance: 10 below and
        // 10 ahead of it gives 45 degrees.
        visual.Turn = new(Angles.ToDegrees(MathF.Atan2(-way.Y, way.Z)), 0, 0);
        // A narrower field of view magnifies, so the width shrinks with it. The height is full
        // size near the ground and meets the width at the top: at 30 degrees the width is half the
        // map scale, and the height goes from the whole scale to half. SizeAt then shrinks both.
        float wide = BirdView.BirdViewCamera.FieldOfView / 60 * MapConstants.BirdViewScale,
            high = float.Lerp(wide, MapConstants.BirdViewScale, 1 - view.HeightNormalize);
        visual.Scale = new Vector3(wide, high, 1) * SizeAt(view.HeightNormalize);
        (flyer as FieldCharaEntity)?.ShadowHide();
    }

    /// <summary>Stands on the flat map again.</summary>
    public void SetupNormalView()
    {
        if (TargetEntity is not { VisualParent: { } visual } flyer)
            return;
        (visual.Scale, visual.Rotation) = (Vector3.One, Quaternion.Identity);
        flyer.SetSeenFromAbove(false);
        SetTextureFilter(Engine.Filter.Point);
        (flyer as FieldCharaEntity)?.ShadowShow();
        ShadowEntity?.SpriteRenderer?.Enabled = false;
    }

    public void ReleasePuppet()
    {
        // Must run while TargetEntity is still set, since it returns at once without one.
        SetupNormalView();
        TargetEntity?.ChildEntityObject = null;
        (TargetEntity, ShadowEntity, haveOriginalShadoEntity) = (null, null, false);
    }

    /// <summary>
    /// False without a target, as null equals no id.
    /// </summary>
    public bool ContainsEntityId(int entityId) => TargetEntity?.Property?.EntityId == entityId;

    public void Dispose()
    {
        // A shadow handed in from outside belongs to its owner and is only let go.
        if (haveOriginalShadoEntity)
            ShadowEntity?.Node.Destroy();
        (TargetEntity, ShadowEntity) = (null, null);
    }
}
