/*
 * Links the camera that draws the ground with the material that shows it: the camera's render
 * target is set as the material's main texture. CreateInstance comes first, building the mesh and
 * then the target. After a new ground has been put below ViewParent, StartAnimation starts its
 * animators and decides whether the picture waves, and UpdateBackground then moves the wave on.
 * The waving itself is left to RasterAnimation.
 */
using Engine;
using Vorn.Camera;

namespace Vorn.Battle;

/// <summary>The ground of a battle: a camera of its own draws it small, and a mesh that can wave shows that picture.</summary>
public sealed partial class BattleBackgroundController : Component
{
    /// <summary>
    /// The usual target matches the 512 by 256 of the raster mesh; the one for AR is five times as
    /// large both ways.
    /// </summary>
    const int pictureWidth = 512,
        pictureHeight = 256,
        arWidth = 2560,
        arHeight = 1280;
    static readonly Prop mainTex = "_MainTex";

    partial RenderTarget? originalRenderTexture { get; set; }
    partial Node? animationParent { get; set; }

    /// <summary>What battles over the player's own picture move to show it.</summary>
    public partial Node? AccessorBackGround { get; set; }

    /// <summary>Grounds are put below it.</summary>
    public partial Node ViewParent { get; set; }
    public partial RasterAnimation RasterAnimation { get; set; }
    /// <summary>
    /// Looked up anew at each call, so an exchanged ground is found without being announced; null
    /// when there is none.
    /// </summary>
    public BackgroundAnimController? BackgroundAnimController => ViewParent.Below<BackgroundAnimController>();
    public Material? ArModeBackGroundMaterial { get; set; }

    static SceneCamera Eye => CommonCamera.Instance!.CameraBattleBackGround;

    public void CreateInstance()
    {
        RasterAnimation.CreateInstance();
        CreateRenderTexture();
    }

    public void CreateRenderTexture() => SetRenderTexture(originalRenderTexture = new("battle ground", pictureWidth, pictureHeight));

    public void SetRenderTexture(RenderTarget texture)
    {
        // The target goes first, because SetMaterialTexture reads it back from the camera.
        Eye.Target = texture;
        SetMaterialTexture();
    }

    void SetMaterialTexture() => GetMaterial().Set(mainTex, Eye.Target);

    public void ChangeRenderTextureForArBattle(bool isArBattle)
    {
        // The large target goes only to the camera and the material. originalRenderTexture keeps
        // the usual one, for the way back.
        if (isArBattle)
            SetRenderTexture(new("battle ground", arWidth, arHeight));
        else if (Eye.Target is null || originalRenderTexture is null)
            CreateRenderTexture();
        else
            Eye.Target = originalRenderTexture;
    }

    public void UpdateBackground() => RasterAnimation.UpdateRaster();

    public void UseRasterAnimation() => RasterAnimation.Enabled = true;

    public void NotUseRasterAnimation()
    {
        // Straightened before it is switched off, since UpdateRaster leaves a disabled mesh as it
        // is and the last wave would stay frozen.
        RasterAnimation.ResetRaster();
        RasterAnimation.Enabled = false;
    }

    public void SetRasterStatus(RasterStatus status) => RasterAnimation.SetRasterStatus(status);

    public void SetCuttining(float range, float cuttingHeight) => RasterAnimation.Cutting(range, cuttingHeight);

    public void SetMultiSprite(Texture? texture) => RasterAnimation.SetMultiSprite(texture);

    /// <summary>A new ground has been put below the view parent.</summary>
    public void StartAnimation()
    {
        var ground = BackgroundAnimController;
        ground?.StartBackgroundAnimation();
        // No ground counts like one that does not wave.
        if (ground is not { isRaster: true })
        {
            NotUseRasterAnimation();
            return;
        }
        SetRasterStatus(ground.rasterStatus);
        UseRasterAnimation();
    }

    public void StopAnimation() => BackgroundAnimController?.StopBackgroundAnimation();

    public Node GetViewParentTransfrom() => ViewParent;

    public Node? GetSpriteObj() => ViewParent.Below<SpriteView>()?.Node;

    /// <summary>
    /// The own material needs three things: an AR battle, the AR background in use, and a material
    /// that was set. Otherwise the raster's is used.
    /// </summary>
    public Material GetMaterial() =>
        BattlePlugManager.Instance is { isArBattle: true, useArBackGround: true } && ArModeBackGroundMaterial is { } own
            ? own
            : RasterAnimation.Material;

    public void SetArModeMaterial(Material? material) => ArModeBackGroundMaterial = material;

    /// <summary>Looks for what moves in the ground.</summary>
    public void CheckAnimationParent() => animationParent = ViewParent.Children is [.., var ground] ? ground.Find("Animation") : null;

    /// <summary>
    /// Acts on what CheckAnimationParent found last, so that must be called again after the ground
    /// changes; nothing found, nothing done.
    /// </summary>
    public void SetEnableAnimationParent(bool value)
    {
        if (animationParent is { } moving)
            moving.Active = value;
    }

    public void SwitchBgSprite(int spriteIndex) => Node.Below<BackgroundSpriteSwitcher>()?.SwitchSprite(spriteIndex);
}
