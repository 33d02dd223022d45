/*
 * Keeps the sky pictures by name and shows them through two slots of the sky's material, a first
 * and a second, with _BlendRatio telling how much of the second is seen. LoadSkies fills the
 * store, Setup puts a map's sky in the first slot, and FadeToSky puts the next in the second and
 * starts a curve. UpdateController then calls UpdateSkyboxBlendRatio, which carries that curve to
 * the materials and the background. The ground mesh and the land get their own fog pictures under
 * the same property names, so they change together with the sky.
 */
using System.FunctionCurves;
using System.Numerics;
using Engine;
using Misc;
using Vorn.Camera;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Map;

/// The sky over the horizon, the haze in the distance, and how one sky turns into another.
partial class BirdViewController
{
    /// <summary>The sky, the haze before it, and the haze over the land.</summary>
    public sealed partial class SkyboxSpriteResources
    {
        public partial Texture? skybox { get; set; }
        public partial Texture? skyfog { get; set; }
        /// <summary>
        /// Goes to the ground mesh and the land, while skyfog goes to the sky; both are bound as
        /// _FogTex.
        /// </summary>
        public partial Texture? fogtex { get; set; }
    }

    const string normalSky = "_normal",
        kCrossFadeSecondaryTextureSuffix = "2";
    const int SkyboxTextureWidth = 256;
    /// <summary>
    /// The share of the horizon's offset at which the haze starts on the ground; see
    /// UpdateSkyboxFogRatio.
    /// </summary>
    const float lowestFog = .3125f;
    static readonly Prop mainTex = "_MainTex",
        fogTex = "_FogTex",
        fogRatio = "_FogRatio",
        blendRatio = "_BlendRatio",
        uScroll = "_UScroll",
        loopsDown = "_MainTex2VLoop";

    readonly Dictionary<string, SkyboxSpriteResources> skyboxSprites = [];
    /// <summary>
    /// Null while no fade runs; FollowGround waits for that.
    /// </summary>
    TimeLerper? skyboxBlendAnimation;
    /// <summary>
    /// Already names the new sky when a fade begins, not when it ends.
    /// </summary>
    string? shownSky;
    string plainSky = "";
    SkyboxSpriteData? storySky;
    Color mainBackgroundColor = Color.White,
        secondaryBackgroundColor = Color.White;
    partial Texture? fogTexture { get; set; }
    partial Texture? fogSecondary { get; set; }

    /// <summary>
    /// Null until Init has built the view; writes through it are then skipped.
    /// </summary>
    Material? Sky => birdView?.SkyboxMeshRenderer?.Material;

    /// <summary>The first of a name stays.</summary>
    public void AddSkyboxSpriteResources(string name, SkyboxSpriteResources res) => skyboxSprites.TryAdd(name, res);

    public bool HasSkybox(string name) => skyboxSprites.ContainsKey(name);

    void LoadSkies()
    {
        var skies = MiscAssetDescAccessor.Desc?.skybox;
        foreach (var sky in skies?.data ?? [])
            AddSkyboxSpriteResources(
                sky.name,
                new()
                {
                    skybox = Picture(sky.sprites.skybox),
                    skyfog = Picture(sky.sprites.skyfog),
                    fogtex = Picture(sky.sprites.fogtex),
                }
            );
        InitSkybox();
        Texture? Picture(string name) => AssetSet.Get<Texture>(skies!.group, name);
    }

    /// <summary>Another land, with its own sky and all that stands there.</summary>
    public void Setup(MapModel map)
    {
        if (!map.IsAreaTypeWorld)
            return;
        plainSky = map.GetMapName() + normalSky;
        storySky = StorySkyOf(map.GetMapName());
        string sky = storySky?.name ?? plainSky;
        if (HasSkybox(sky))
            SetSkyboxSprites(shownSky = sky, false);
        // A fade left from the last map would go on raising the ratio and uncover the old second
        // slot.
        skyboxBlendAnimation = null;
        SetSkyboxMaterialParam("_BlendRatio", 0);
        birdView?.Land?.Setup(map);
    }

    /// <summary>The sky of a part of the story hangs over some of the land alone.</summary>
    public void FollowGround(Vector2 cell)
    {
        // Without a right edge the story's sky covers the whole map. A border crossed during a
        // fade is noticed by the first call after it. A third sky, set by a scene, is left alone.
        if (storySky is not { right: > 0 } own || skyboxBlendAnimation != null || shownSky != own.name && shownSky != plainSky)
            return;
        bool isBelow = cell.X >= own.left && cell.X <= own.right && cell.Y >= own.top && cell.Y <= own.bottom;
        string wanted = isBelow ? own.name : plainSky;
        if (wanted != shownSky && HasSkybox(wanted))
            FadeToSky(wanted, 1.5f);
    }

    /// <summary>In some parts of the story it is another one.</summary>
    static SkyboxSpriteData? StorySkyOf(string map)
    {
        // The first match wins. With from 5 and until 9, a sky counts once flag 5 is set and as
        // long as 9 is not.
        foreach (var sky in MiscAssetDescAccessor.Desc?.skybox.data ?? [])
            if (
                sky.from > 0
                && sky.name.StartsWith(map + "_", StringComparison.Ordinal)
                && StoryFlag.IsSet(sky.from)
                && !StoryFlag.IsSet(sky.until)
            )
                return sky;
        return null;
    }

    /// <summary>Of the picture only the rows over the horizon are seen, with pixels as large as those of the field.</summary>
    public void InitSkybox()
    {
        // Both are shares of the picture. A field 512 wide gives across 2 and a left edge of -.5,
        // so the middle stays in the middle.
        float rows = FrontRenderTarget.GetSize(FrontRenderTarget.Type.kField).Y / rules.GetSkyboxTextureHeight(),
            across = FrontRenderTarget.GetSize(FrontRenderTarget.Type.kField).X / SkyboxTextureWidth;
        foreach (string suffix in (ReadOnlySpan<string>)["", kCrossFadeSecondaryTextureSuffix])
        {
            Sky?.SetPart(mainTex, new((1 - across) / 2, 1 - rows, across, rows));
            Sky?.SetPart(fogTex, new(0, 1 - rows, 1, rows));
        }
        UpdateSkyboxScale();
    }

    /// <summary>
    /// Throws for a name that was not loaded, so ask HasSkybox first.
    /// </summary>
    public void SetSkyboxSprites(string name, bool secondary) => SetSkyboxSprites(skyboxSprites[name], secondary);

    public void SetSkyboxSprites(SkyboxSpriteResources res, bool secondary)
    {
        string suffix = secondary ? kCrossFadeSecondaryTextureSuffix : "";
        if (res.skybox is not { } picture)
            return;
        byte[] pixels = picture.Read();
        // Four bytes a pixel: this is the first pixel of the last row, at 127 * 256 * 4 = 130048
        // for a picture of 256 by 128. Its colour becomes the background.
        int top = (picture.Height - 1) * picture.Width * 4;
        var color = new Color(pixels[top] / 255f, pixels[top + 1] / 255f, pixels[top + 2] / 255f);
        if (secondary)
        {
            secondaryBackgroundColor = color;
            Sky?[loopsDown] = picture.Wrap == Wrap.Repeat ? 1 : 0;
            fogSecondary = res.fogtex;
        }
        else
        {
            mainBackgroundColor = color;
            SetBackground(color);
            fogTexture = res.fogtex;
        }
        Sky?.Set("_MainTex" + suffix, picture);
        Sky?.Set("_FogTex" + suffix, res.skyfog);
        birdView?.BirdViewMeshCmp?.Material.Set("_FogTex" + suffix, res.fogtex);
        birdView?.Land?.Material.Set("_FogTex" + suffix, res.fogtex);
    }

    /// <summary>An old screen, which the player may choose, has no hard pixels.</summary>
    public void ChangeAllTextureFilterMode()
    {
        var filter = PostProcessLite.CurrentFilterMode;
        BirdViewMesh.SetTextureFilter(filter);
        birdView?.Land?.Material.Texture(mainTex)?.Filter = filter;
        // The fog pictures keep their filter.
        foreach (var sky in skyboxSprites.Values)
            sky.skybox?.Filter = filter;
        airShip.SetTextureFilter(filter);
        foreach (var building in buildingEntityList)
            building.SetTextureFilter(filter);
        foreach (var puppet in puppetList)
            puppet.SetTextureFilter(filter);
    }

    static void SetBackground(Color color) => Eye.Background = CommonCamera.Instance!.ScreenEffectBirdViewRTCamera.Background = color;

    /// <summary>For the sky, the land and all that stands there.</summary>
    public void SetSkyboxMaterialParam(string name, float value)
    {
        Sky?[name] = value;
        birdView?.BirdViewMeshCmp?.Material[name] = value;
        birdView?.Land?.Material[name] = value;
        foreach (var building in buildingEntityList)
            (building as Entity.Field.IBuildingEntity)?.SetShaderParam(name, value);
    }

    /// <summary>The sky that is seen gives way to another one.</summary>
    public void FadeToSky(string name, float seconds)
    {
        // After an earlier fade the shown sky is in the second slot at ratio 1. It must move to
        // the first and the ratio drop to 0 before the second is overwritten, or the new sky would
        // appear at once.
        if (shownSky is { } now)
            SetSkyboxSprites(now, false);
        SetSkyboxMaterialParam("_BlendRatio", 0);
        SetSkyboxSprites(name, true);
        shownSky = name;
        StartSkyboxCrossFade(KeyFrame.CreateSimpleLinear(seconds, 0, 1));
    }

    /// <summary>
    /// Moves only the ratio; both slots must be filled before.
    /// </summary>
    public void StartSkyboxCrossFade(KeyFrame[] kf)
    {
        skyboxBlendAnimation = new(kf);
        skyboxBlendAnimation.Start();
    }

    void UpdateSkyboxBlendRatio()
    {
        if (skyboxBlendAnimation is not { } fade)
            return;
        float value = (float)fade.Get();
        SetBackground(Color.Lerp(mainBackgroundColor, secondaryBackgroundColor, Math.Clamp(value, 0, 1)));
        // The curve's raw value, while the colour above is clamped. The last value is written
        // before the fade is dropped, so the second slot stays in sight.
        SetSkyboxMaterialParam("_BlendRatio", value);
        if (fade.IsFinished())
            skyboxBlendAnimation = null;
    }

    /// <summary>It stays at the horizon when the view widens.</summary>
    void UpdateSkyboxScale()
    {
        if (birdView is not { SkyboxMeshRenderer.Node: var sky } view)
            return;
        // The distance at which 1080 units fill the view's height: about 935 at 60 degrees, 1713
        // at 35. CameraDistance must be up to date, which is why Fit calculates it first.
        float away = 540 / MathF.Tan(Angles.ToRadians(Eye.FieldOfView / 2));
        sky.Place = sky.Place with { Y = view.CameraDistance - away };
    }

    void UpdateSkyboxFogRatio(float normalized)
    {
        if (Sky is not { } sky)
            return;
        // Needs the part that InitSkybox has set. With an offset of .5 the haze goes from .15625
        // on the ground to .5 at full height.
        float end = sky.Part(mainTex).Y,
            start = end * lowestFog;
        sky.SetPart(fogTex, sky.Part(fogTex) with { Y = float.Lerp(start, end, Math.Clamp(normalized, 0, 1)) });
        sky[fogRatio] = normalized;
        birdView?.Land?.Material[fogRatio] = normalized;
    }

    /// <summary>The sky goes round as the map turns.</summary>
    void UpdateSkyboxRotateScroll()
    {
        // A width of 0 would divide by zero. With width 2, a Turn of 90 scrolls by .25 / 2 * 4 =
        // .5.
        if (Sky is { } sky && sky.Part(mainTex).Width is not 0 and var width)
            sky[uScroll] = Turn / 360 / width * 4;
    }
}
