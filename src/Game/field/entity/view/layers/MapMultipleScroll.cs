/*
 * Draws a layer of scenery as nine quads that share one picture and two ScrollAxis objects, one
 * across and one up. Init makes the quads, reads sizes and speeds into the axes, and only then
 * lays the quads out, because the layout reads the axes. UpdateScroll turns the camera's place
 * into a texture offset for the middle pieces and a shift of the whole node, and carries a running
 * fade on; UpateAutoScroll adds the drift. Derived classes can extend scrolling, layout and tint
 * to more pieces through the virtual methods.
 */
using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// <summary>
/// A wide picture behind or before the tiles, cut into a middle, edges and corners. It follows the camera at a speed of its own, drifts by itself, or
/// stands still on the screen.
/// </summary>
public partial class MapMultipleScroll : Component
{
    /// <summary>Middle, top, left, right, bottom, and the four corners.</summary>
    static readonly (int X, int Y)[] sides = [(0, 0), (0, 1), (-1, 0), (1, 0), (0, -1), (-1, 1), (1, 1), (-1, -1), (1, -1)];

    /// <summary>What another shader for the same piece has to know.</summary>
    static readonly Prop[] scrollValues =
    [
        "_HLoopSize",
        "_VLoopSize",
        "_LeftOffset",
        "_HBottomSize",
        "_BottomOffset",
        "_VBottomSize",
        "_OffsetX",
        "_OffsetY",
        "_AutoScrollOffsetX",
        "_AutoScrollOffsetY",
    ];
    static readonly Prop mainTex = "_MainTex",
        manualBilinear = "_USE_MANUAL_BILINEAR_ON",
        unuseFarClip = "_UnUseFarClip",
        farClip = "_CameraFarClip",
        useShade = "_UseShade",
        shadeDistance = "_ShadeDistance",
        shadeTimeScale = "_ShadeTimeScale";

    /// <summary>
    /// Filled in the order of sides, so the middle is at index 0; Centre and CustomPieces rely on
    /// that.
    /// </summary>
    [MayBeEmpty]
    protected readonly LiveList<MapMultipleScrollMeshView> pieces = new();
    /// <summary>
    /// The shader properties go in by position: offset, drift, manual, loop size, first size,
    /// start. They are of one type, so a swapped pair would still compile.
    /// </summary>
    readonly ScrollAxis across = new("_OffsetX", "_AutoScrollOffsetX", "_HManualScroll", "_HLoopSize", "_HBottomSize", "_LeftOffset");
    readonly ScrollAxis up = new("_OffsetY", "_AutoScrollOffsetY", "_VManualScroll", "_VLoopSize", "_VBottomSize", "_BottomOffset");
    MapSceneryProperty? sceneryProperty;
    Vector2 baseLocalPosition,
        pivot;
    /// <summary>
    /// A fadeSec of zero means that no fade is running.
    /// </summary>
    float fadeElapsedSec,
        fadeSec;
    bool fadesIn,
        syncNinePatchCustomShader;
    Action<Material, Vector2>? onScroll;

    protected partial Texture? backgroundTexture { get; private set; }
    partial FieldEffectParticleEntity? particleEntity { get; set; }

    public int Id { get; private set; }
    public MapConstants.SceneryId SceneryId { get; private set; }
    MapMultipleScrollMeshView Centre => pieces[0]!;

    /// <summary>Without a shader it draws with the usual one for scenery behind the tiles.</summary>
    public void Init(Texture picture, MapTileGroupLayerData layer, MapConstants.BlendStructure blend, Shader? shader = null)
    {
        (SceneryId, backgroundTexture, sceneryProperty) = (layer.SceneryId, picture, layer.SceneryProperty!);
        Id = sceneryProperty.id;
        CreatePieces(pieces, Node, blend, shader ?? Shader.Named("Vorn/MultipleScrollShader"), 0);
        if (SceneryId == MapConstants.SceneryId.DistantView)
            foreach (var piece in pieces)
                piece.Node.Layer = Layer.TileMap; // the screen effect bends it with the tiles
        Measure(picture, layer.TileMapLayerGroupData!);
        ChangeMeshSize(FrontRenderTarget.GetSize(FrontRenderTarget.Type.kField));
        if (!sceneryProperty.active)
            Hide(0);
    }

    protected static void CreatePieces(
        LiveList<MapMultipleScrollMeshView> into,
        Node parent,
        MapConstants.BlendStructure blend,
        Shader shader,
        float zeroClipThreshold
    )
    {
        foreach (var side in sides)
            into.Add(MapMultipleScrollMeshView.Create(parent, side, blend, shader, zeroClipThreshold));
    }

    /// <summary>
    /// Copies the layer's numbers into both axes, then lets screen_effect and the fit flags
    /// overwrite some of them. The lap limits come last because they are worked out from the final
    /// Size, Speed and Follows.
    /// </summary>
    void Measure(Texture picture, TileMapLayerGroupData group)
    {
        var p = sceneryProperty!;
        if (p.pivot_type is < 0 or > 8)
            throw new IndexOutOfRangeException(
                $"基点タイプが不正です。設定を確認してください。\npivot_type : {p.pivot_type} / A layer of the map is fixed at a point that does not exist"
            );
        // The nine types run row by row from the top left. Type 5 gives 5 % 3 / 2 = 1 across and 1
        // - 1 / 2 = 0.5 up: the middle of the right side.
        pivot = new(p.pivot_type % 3 / 2f, 1 - p.pivot_type / 3 / 2f);
        baseLocalPosition = p.screen_effect ? default : new(group.offsetx, group.offsety);
        var view = FrontRenderTarget.GetSize(FrontRenderTarget.Type.kField);
        var (loopsAcross, loopsUp) = MapUtility.GetIsLoop(p.LoopType);

        (across.Picture, across.Map, across.Size) = (picture.Width, group.width * MapConstants.DotPerCell, p.width);
        (across.First, across.Centre, across.Last) = (p.h_left_width, p.h_center_width, p.h_right_width);
        (across.Follows, across.Speed, across.DriftSpeed) = (p.h_manual_scroll, p.h_manual_speed_scale, p.auto_scroll ? p.h_speed : 0);
        (up.Picture, up.Map, up.Size) = (picture.Height, group.height * MapConstants.DotPerCell, p.height);
        (up.First, up.Centre, up.Last) = (p.v_bottom_height, p.v_center_height, p.v_top_height);
        (up.Follows, up.Speed, up.DriftSpeed) = (p.v_manual_scroll, p.v_manual_speed_scale, p.auto_scroll ? p.v_speed : 0);
        if (p.screen_effect)
        {
            Span(across, view.X, loopsAcross);
            Span(up, view.Y, loopsUp);
        }
        // The edges keep their width and the middle takes the rest: a view of 1000 with edges of
        // 40 and 60 leaves 900. Rounding up keeps a fraction from leaving a gap.
        if (p.fit_screen_width)
            across.Size = MathF.Ceiling(view.X - across.First - across.Last);
        if (p.fit_screen_height)
            up.Size = MathF.Ceiling(view.Y - up.First - up.Last);
        across.FindLapLimit(loopsAcross);
        up.FindLapLimit(loopsUp);
    }

    /// <summary>The whole picture is passed between one end of the map and the other.</summary>
    static void Span(ScrollAxis axis, float view, bool loops)
    {
        (axis.Size, axis.Follows) = (axis.Picture, view < axis.Map);
        // Without a loop, a picture of 1200, a view of 1000 and a map of 3000 give 200 / 2000 =
        // 0.1, so the last 200 pixels appear just as the camera reaches the far end. Follows is
        // true only if the view is smaller than the map, which keeps the divisor above zero.
        if (axis.Follows)
            axis.Speed = Math.Min((axis.Picture - view) / (loops ? axis.Map : axis.Map - view), 1);
    }

    /// <summary>
    /// The view's size limits the middle piece of an axis that follows the camera, so the quads are
    /// laid out anew with it.
    /// </summary>
    public virtual void ChangeMeshSize(Vector2 size)
    {
        (across.View, up.View) = (size.X, size.Y);
        Layout(pieces);
    }

    protected void Layout(LiveList<MapMultipleScrollMeshView> all)
    {
        var (p, middle) = (sceneryProperty!, new Vector2(across.PieceSize(0), up.PieceSize(0)));
        foreach (var piece in all)
        {
            var ((x, y), m) = (piece.Side, piece.Material);
            Vector2 size = new(across.PieceSize(x), up.PieceSize(y));
            // An edge of no width or height is switched off, and the rest of the loop is skipped
            // for it.
            piece.Node.Active = size is { X: > 0, Y: > 0 };
            if (!piece.Node.Active)
                continue;
            piece.SetPicture(backgroundTexture!, size);
            // Pieces are placed by their centres, half of each size apart: a middle of 600 and a
            // right edge of 40 put that edge at 320.
            piece.Node.Place = new(x * (size.X + middle.X) / 2, y * (size.Y + middle.Y) / 2, 0);
            // Setup also puts the middle's scroll offset back to 0; on an axis that follows the
            // camera, the next UpdateScroll writes it again.
            across.Setup(m, x);
            up.Setup(m, y);
            if (p.front)
                m.Queue = MapConstants.RenderQueue.FrontEffect;
            m[manualBilinear] = p.use_far_clip ? 1 : 0;
            m[unuseFarClip] = p.use_far_clip ? 0 : 1;
            m[farClip] = CommonCamera.Instance!.CameraFieldTileMap.Far;
            (m[useShade], m[shadeDistance], m[shadeTimeScale]) = (p.use_shade ? 1 : 0, p.shade_distance, p.shade_time_scale);
        }
    }

    /// <summary>Follows the field's camera; called once a frame.</summary>
    public virtual void UpdateScroll(Vector2 mapPoint)
    {
        var (p, camera) = (sceneryProperty!, CommonCamera.Instance!.CameraFieldMain.Node.WorldPlace);
        var view = FrontRenderTarget.GetSize(FrontRenderTarget.Type.kField);
        float x,
            y;
        if (across.Follows)
        {
            // The map's centre is at world zero, so this is the distance from the map's left edge
            // to the view's. Travelled remembers the camera's last place to notice a jump round
            // the map, so it should see each frame's place once.
            float left = across.Map / 2 + across.Travelled(camera.X) - baseLocalPosition.X - across.View / 2;
            x = Scroll(across, left * across.Speed, true);
        }
        else
            x = baseLocalPosition.X + across.Fixed(pivot.X, view.X, p.h_pivot_center);
        if (up.Follows)
        {
            // Its upper edge is the map's.
            float above = up.Map / 2 - camera.Y - up.View / 2,
                below = up.Size - up.Map / 2 + baseLocalPosition.Y + up.Travelled(camera.Y) - up.View / 2;
            // Offsets count from the picture's bottom, but the distance at the layer's own speed
            // counts from the top. With a layer of 1000, a view of 600, speed 0.5 and the camera
            // 200 below the top, above and below are both 200, which gives 300: 100 less than the
            // 400 that shows the picture's upper end.
            y = Scroll(up, above * (1 - up.Speed) + below, false);
        }
        else
            y = up.Fixed(pivot.Y, view.Y, p.v_pivot_middle) - baseLocalPosition.Y;
        Node.Place = new(MathF.Round(x), MathF.Round(y), Node.Place.Z); // pixels stay pixels
        // The callback gets the place before rounding, with the camera's added because the node is
        // placed relative to it.
        onScroll?.Invoke(Centre.Material, new(x + camera.X, y + camera.Y));
        Fade();
    }

    /// <summary>
    /// Writes the offset into the middle pieces and returns how far the whole layer must move once
    /// the picture's edge is reached.
    /// </summary>
    private protected virtual float Scroll(ScrollAxis axis, float pixels, bool isAcross) => axis.Follow(pixels, pieces, isAcross);

    /// <summary>What moves by itself.</summary>
    public void UpateAutoScroll()
    {
        // The effect is updated even for a layer that does not drift.
        particleEntity?.UpdateEntity();
        if (sceneryProperty is not { auto_scroll: true })
            return;
        across.Drift(Clock.Delta);
        up.Drift(Clock.Delta);
        ShowDrift();
    }

    /// <summary>
    /// The layer is handed to the action as self, so the lambda captures nothing.
    /// </summary>
    void ShowDrift() =>
        ForEachPiece(
            (piece, self) =>
            {
                self.across.ShowDrift(piece.Material);
                self.up.ShowDrift(piece.Material);
            }
        );

    /// <summary>The same layer in another view has drifted so far.</summary>
    public void CopyParameter(MapMultipleScroll other)
    {
        // The drift is replaced and not added to, so copying twice does no harm.
        across.CopyDrift(other.across);
        up.CopyDrift(other.up);
        ShowDrift();
    }

    private protected virtual void ForEachPiece(Action<MapMultipleScrollMeshView, MapMultipleScroll> action)
    {
        foreach (var piece in pieces)
            action(piece, this);
    }

    public void Show(float fadeInSec)
    {
        Node.Active = true;
        PlayParticle(false);
        StartFade(true, fadeInSec);
    }

    public void Hide(float fadeOutSec)
    {
        // A timed fade ends in Fade, which calls Vanish itself. Fade ignores a length of zero, so
        // that case has to vanish here.
        StartFade(false, fadeOutSec);
        if (fadeOutSec <= 0)
            Vanish();
    }

    void StartFade(bool fadesIn, float seconds)
    {
        (this.fadesIn, fadeSec, fadeElapsedSec) = (fadesIn, seconds, 0);
        // Fading in over some time starts unseen; fading out, or showing at once, starts opaque. A
        // fade already running is dropped and its clock starts again.
        SetIndexColor(Color.White.WithAlpha(fadesIn && seconds > 0 ? 0 : 1));
    }

    void Fade()
    {
        if (fadeSec <= 0)
            return;
        // After half a second of a two second fade, part is 0.25: alpha is 0.25 on the way in and
        // 0.75 on the way out.
        float part = Math.Min(1, (fadeElapsedSec += Clock.Delta) / fadeSec);
        SetIndexColor(Color.White.WithAlpha(fadesIn ? part : 1 - part));
        if (part < 1)
            return;
        // Marks the fade as finished, so later frames return early and leave the colour alone.
        fadeSec = 0;
        if (!fadesIn)
            Vanish();
    }

    void Vanish()
    {
        StopParticle();
        Node.Active = false;
    }

    /// <summary>
    /// A running fade writes white with its own alpha through here each frame, so a colour set
    /// meanwhile lasts only until its next step.
    /// </summary>
    public void SetIndexColor(Color color)
    {
        tint = color;
        ForEachPiece((piece, self) => piece.Renderer.Color = self.tint);
    }

    Color tint = Color.White;

    /// <summary>
    /// This layer has only an opaque part: a call for the other part changes nothing, and
    /// GetLayerEnable answers false for it.
    /// </summary>
    public virtual void SetLayerEnable(bool opaque, bool enable)
    {
        if (opaque)
            foreach (var piece in pieces)
                piece.Renderer.Enabled = enable;
    }

    public virtual bool GetLayerEnable(bool opaque) => opaque && Centre.Renderer.Enabled;

    /// <summary>The picture is that of an effect, which lives as long as somebody shows it.</summary>
    public void SetParticleEntity(FieldEffectParticleEntity? entity)
    {
        // One reference is held for as long as the entity is kept here; it is given back on
        // replacement, on null and at teardown.
        particleEntity?.Release();
        particleEntity = entity;
        entity?.AddReference();
    }

    public void PlayParticle(bool isFirst)
    {
        if (particleEntity is not { } effect)
            return;
        effect.PlayEffectIfNeed(isFirst);
        // The node is active only while the effect really plays, whatever was asked for.
        effect.Node.Active = effect.IsPlayingEffect();
    }

    public void StopParticle()
    {
        particleEntity?.StopEffect();
        particleEntity?.Node.Active = false;
    }

    public void SelectedTargetEntity() => particleEntity?.SelectedTargetEntity();

    public void RemovedTargetEntity() => particleEntity?.RemovedTargetEntity();

    public bool IsCustomShader(string shaderName) => Centre.Material.Shader.Name == "Vorn/" + shaderName;

    public void SetCustomShaderParam(string property, Color value)
    {
        foreach (var piece in CustomPieces)
            piece.Material.Set(property, value);
    }

    public void SetCustomShaderParam(string property, float value)
    {
        foreach (var piece in CustomPieces)
            piece.Material[property] = value;
    }

    /// <summary>
    /// Read anew at each use: the middle alone, until SetMaterial is called for all pieces.
    /// SetMaterial therefore sets the flag before it loops.
    /// </summary>
    IEnumerable<MapMultipleScrollMeshView> CustomPieces => syncNinePatchCustomShader ? pieces.Living() : pieces.Living().Take(1);

    /// <summary>Draws its middle, or all of it, with a copy of this material from now on. Gives that of the middle.</summary>
    public Material SetMaterial(Material material, bool allPieces = false)
    {
        syncNinePatchCustomShader = allPieces;
        foreach (var piece in CustomPieces)
        {
            var (old, own) = (piece.Material, (Material)material.Clone());
            // The loop and edge sizes are otherwise written only by Layout, so a bare copy would
            // lose this piece's cut until the next resize. A property that either shader lacks is
            // passed over.
            foreach (var name in scrollValues)
                if (own.Has(name) && old.Has(name))
                    own[name] = old[name];
            own.Set(mainTex, old.Texture(mainTex));
            piece.Renderer.Material = own;
        }
        return Centre.Material;
    }

    /// <summary>Told of the middle's material and where in the world it is, whenever it scrolls.</summary>
    public void SetScrollCallback(Action<Material, Vector2>? callback) => onScroll = callback;

    protected override void OnTeardown() => particleEntity?.Release();
}
