using System.Numerics;
using Engine;
using Serial;
using Vorn.Map;
using static Vorn.Entity.Field.FieldEntityConstants;

namespace Vorn.Entity.Field;

/// <summary>
/// Somebody who walks. The same sprite is drawn twice, as body and as head, so that half-transparent tiles cover only the body. Its box stands on the
/// cell that it walks to, so that nobody else goes there.
/// </summary>
public partial class FieldCharaEntity : FieldSpriteEntity
{
    static readonly Prop worldX = "_WorldX",
        worldY = "_WorldY",
        zWrite = "_ZWrite",
        offsetUnits = "_OffsetUnits",
        opacity = "_ConversionSemiTransparentAlpha",
        oneUpTex = "_OneUpTex",
        twoUpTex = "_TwoUpTex",
        applyOneUpTex = "_ApplyOneUpTex",
        applyTwoUpTex = "_ApplyTwoUpTex";

    Vector2 baseOffset,
        baseShadowOffset;

    /// <summary>Moves body and head away from the place.</summary>
    public partial Node? OffsetObject { get; set; }
    public partial SpriteView? HeadSpriteRenderer { get; set; }
    public partial FieldRideOnEntity? RideOnEntity { get; set; }

    /// <summary>Its usual look, while it has that of the mount.</summary>
    FieldEntityAssetStructure? ridingAssetStructure;

    public BoxShape? BoxCollider => Node.Get<BoxShape>();
    public bool IsRiging => RideOnEntity is { IsRiging: true };

    /// <summary>Nearer to the viewer than others at the same place.</summary>
    public float CharaZOffset { get; set; }

    public void SetResidentCharaZOffset() => CharaZOffset = PlayerCharaZOffset;

    public void ClearCharaZOffset() => CharaZOffset = 0;

    /// <summary>The shadow keeps its own colour.</summary>
    public bool OverrideShadowColor { get; set; }

    protected override void GatherVisuals(LiveList<Renderer> into)
    {
        base.GatherVisuals(into);
        into.Add(HeadSpriteRenderer);
        RideOnEntity?.GatherVisuals(into);
    }

    /// <summary>Whatever may flash when it is hurt.</summary>
    public IEnumerable<Material> GetVisualInstanceMaterials() => Visuals.Living().Select(v => v.Material);

    public override void ManipulateMaterial(Action<Material, int> lambda)
    {
        foreach (var renderer in Visuals)
            lambda(renderer.Material, (int)Node.Layer);
    }

    public override void InitInstance()
    {
        base.InitInstance();
        SetHorizontalBorderLine(ProviderManager.Instance.Entity.DefaultBorderBodyHead());
        RideOnEntity?.Init();
        baseOffset = Flat(OffsetObject?.Place ?? default);
        baseShadowOffset = Flat(ShadowEntity?.ShadowVisualInstance?.Node.Place ?? default);
    }

    public override void Init(Vector3 startPosition, Layer layer, int startDirection)
    {
        base.Init(startPosition, layer, startDirection);
        LookAt(GetNormalizedDirectionVector(), true);
        OnChangeLayer(layer);
    }

    public override void InitAssetStructure(FieldEntityAssetStructure? assetStructure)
    {
        base.InitAssetStructure(assetStructure);
        FigureView.CopyBlending(SpriteRenderer, HeadSpriteRenderer);
        UpdateSprite(true);
        SpriteAnimVornField!.UpdateSpriteCallback = UpdateSprite;
    }

    public override void Registered()
    {
        foreach (var renderer in Visuals)
            Map.Custom.WaterLayer.UnapplyCustomTextures(renderer.Material);
    }

    /// <summary>It has gone to another floor.</summary>
    public virtual void OnChangeLayer(Layer layer) { }

    /// <summary>All that shows the figure follows its body.</summary>
    protected virtual void UpdateSprite(bool changeSprite)
    {
        if (SpriteRenderer is not { } body)
            return;
        FigureView.Follow(body, HeadSpriteRenderer, changeSprite);
        MinimapEntity?.UpdateSprite();
        if (ShadowEntity?.ShadowVisualInstance is not { } shadow)
            return;
        shadow.Node.Place = shadow.Node.Place with { X = body.Node.Place.X };
        if (!OverrideShadowColor)
            shadow.Color = body.Color;
    }

    public override void SetHorizontalBorderLine(float value) => FigureView.SetBorder(SpriteRenderer, HeadSpriteRenderer, value);

    public override void UpdateEntity()
    {
        RideOnEntity?.UpdateEntity(IsMovingDestPosition ? MoveRatio : 1);
        base.UpdateEntity();
        PlaceCollider();
    }

    /// <summary>Its box does not move on the way.</summary>
    protected override void PlaceAt(Vector2 place)
    {
        Space.Hold();
        base.PlaceAt(place);
        PlaceCollider();
        Space.Release();
    }

    void PlaceCollider() => BoxCollider?.Offset = IsMovingDestPosition ? Flat(DestPosition) - WorldPosition : default;

    public override void LateUpdateEntity() => LateUpdatePositionToMaterial();

    public override void OverwriteEntityPosition(FieldEntity entity)
    {
        base.OverwriteEntityPosition(entity);
        LateUpdatePositionToMaterial();
    }

    void LateUpdatePositionToMaterial()
    {
        var place = Flat(Node.Place);
        SetVisuals(worldX, place.X);
        SetVisuals(worldY, place.Y + (OffsetObject?.Place.Y ?? 0) + SerialOffsetValue + (SpriteRenderer?.Node.Place.Y ?? 0));
        if (ShadowEntity?.ShadowVisualInstance?.Material is { } shadow)
            (shadow[worldX], shadow[worldY]) = (place.X + baseShadowOffset.X, place.Y + baseShadowOffset.Y);
    }

    /// <summary>What is half clear hides nothing behind it.</summary>
    public override void UpdateFadeRenderer(float fadeAlpha)
    {
        base.UpdateFadeRenderer(fadeAlpha);
        SetVisuals(zWrite, fadeAlpha >= 1 ? 1 : 0);
    }

    /// <summary>What rises high over the ground is before the trees behind it, though their tops belong to the next floor.</summary>
    public void RaiseHead(bool isRaised) => HeadSpriteRenderer?.Material[offsetUnits] = isRaised ? 120 * 100 : 0;

    /// <summary>Makes way for whoever is hidden by what rises high over the ground.</summary>
    public void ClearHead(bool isClear)
    {
        const float clear = .5f,
            seconds = .2f;
        float alpha = Math.Clamp(headAlpha + (isClear ? -Clock.Delta : Clock.Delta) / seconds, clear, 1);
        if (alpha != headAlpha)
            SetRendererMaterialAlpha(HeadSpriteRenderer, headAlpha = alpha);
    }

    float headAlpha = 1;

    public void ConversionOpaqueBody() => SetOpacity(1);

    /// <summary>As somebody who stands in deep grass or dives.</summary>
    public void ConversionSemiTransparentBody() => SetOpacity(.5625f);

    void SetOpacity(float alpha)
    {
        SpriteRenderer?.Material[opacity] = alpha;
        RideOnEntity?.OverlayBodySpriteRenderer?.Material[opacity] = alpha;
        if (alpha == 1)
            ShadowShow();
        else
            ShadowHide();
    }

    /// <summary>Heads are seen through the floors above them, whose pictures these are.</summary>
    public void AttachTransparentTexture(Texture? upperTexture, Texture? ceilTexture)
    {
        var (oneUp, twoUp) = Node.Layer switch
        {
            Layer.GroundLayer => (ceilTexture, null),
            Layer.BottomLayer => (upperTexture, ceilTexture),
            _ => (null, null),
        };
        Attach(HeadSpriteRenderer);
        Attach(RideOnEntity?.RideOnCharaHeadSpriteRenderer);
        Attach(RideOnEntity?.OverlayHeadSpriteRenderer);

        void Attach(SpriteView? head)
        {
            if (head?.Material is not { } material)
                return;
            material.Set(oneUpTex, oneUp);
            material.Set(twoUpTex, twoUp);
            (material[applyOneUpTex], material[applyTwoUpTex]) = (oneUp is null ? 0 : 1, twoUp is null ? 0 : 1);
        }
    }

    public void ShadowShow()
    {
        if (SpriteRenderer is { Node.Active: true })
            ShadowEntity?.Show();
    }

    public void ShadowHide() => ShadowEntity?.Hide();

    /// <summary>Moves its picture and its shadow away from where they usually are.</summary>
    public void ChangeOffset(int adjustX, int adjustY, int shadowAdjustX, int shadowAdjustY, float zOffset)
    {
        OffsetObject?.Place = new(baseOffset + new Vector2(adjustX, adjustY), zOffset);
        ShadowEntity?.ShadowVisualInstance?.Node.Place = new(baseShadowOffset + new Vector2(shadowAdjustX, shadowAdjustY), zOffset);
    }

    public override Vector2 GetEntityPosition() => WorldPosition + Flat(OffsetObject?.Place ?? default);

    public override void Look(FieldEntity actionerEntity)
    {
        if (CanLook)
            LookAt(actionerEntity.Node);
    }

    public override void PlayAnimation(string animName, AnimationPlayMode? mode = null, float? timeScale = null, bool? flip = null)
    {
        base.PlayAnimation(animName, mode, timeScale, flip);
        RideOnEntity?.PlayAnimation(animName, mode, timeScale, flip);
    }

    public override void CueAnimation(string animKey, float frame)
    {
        base.CueAnimation(animKey, frame);
        RideOnEntity?.CueAnimation(animKey, frame);
    }

    protected override void OnMovingAnim(string animName, float timeScale, bool goesOn)
    {
        if (!IsRiging)
            return;
        if (goesOn)
            RideOnEntity!.SetAnimationTimeScale(timeScale);
        else
            RideOnEntity!.PlayAnimationByPlayMode(animName, timeScale);
    }

    /// <summary>The player's figure has one from the beginning, others from their first ride on.</summary>
    public void AddSeat(FieldRideOnEntity? seat)
    {
        var visuals = Visuals;
        RideOnEntity = seat;
        seat?.Init();
        seat?.GatherVisuals(visuals);
        SetAffected(IsAffected);
    }

    /// <summary>Sits on a mount from now on; the look of the mount itself follows.</summary>
    public virtual void RideOn(FieldRideOnEntity.RideOnEntityAnimationStructure rideCharaAnimation, SpriteAnimStructure? overlayStructure)
    {
        ridingAssetStructure = AssetStructure;
        if (RideOnEntity is not { } rider || AssetStructure?.SpriteAnimStructure is not { } own)
            return;
        rider.RideOn(own, rideCharaAnimation, overlayStructure);
        rider.PlayAnimation(GetCurrentAnimKey());
    }

    public virtual void RideOut() => RideOnEntity?.RideOut();

    public void ReturnRidingCharaAsset()
    {
        if (ridingAssetStructure is { } own)
            SetAssetStructure(own);
        ridingAssetStructure = null;
    }

    /// <summary>The rider looks different from now on.</summary>
    public void UpdateRigingCharaAsset(FieldEntityAssetStructure ridingAssetStructure)
    {
        this.ridingAssetStructure = ridingAssetStructure;
        if (ridingAssetStructure.SpriteAnimStructure is { } own)
            RideOnEntity?.UpdateRigingCharaAsset(own);
    }
}
