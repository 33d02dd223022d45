/*
 * Draws the field from its layers: tile layers become meshes in numbered slots, scenery becomes
 * scrolling objects under a far and a near holder. CreateInstance makes the holders, then
 * CreateMapMeshes rebuilds both kinds from the map's data. From then on OnMoveTarget and changes
 * of the view's size pass the followed position to the scenery, and UpdateEntity drives its
 * automatic scrolling. Script calls find scenery by kind and number, and tile meshes by shader
 * name and slot. The view from the air reuses this with another choice of layers.
 */
using System.Numerics;
using Common;
using Engine;
using Vorn.Camera;
using Vorn.Entity.Field;
using Vorn.Map.Custom;
using static Vorn.Map.MapConstants;

namespace Vorn.Map.Renderer;

/// <summary>The field as one walks on it: tiles, scenery behind and before them, and what scripts do to both.</summary>
public partial class MainViewMapRenderer : BaseMapRenderer
{
    /// <summary>
    /// In the order of the map's layers; CopyRenderParameter pairs two renderers by this order.
    /// </summary>
    readonly LiveList<MapMultipleScroll> multipleScrollList = new();
    partial Node? farBGLayer { get; set; }
    partial Node? nearBGLayer { get; set; }

    public override void CreateInstance(Vector2 viewSize)
    {
        base.CreateInstance(viewSize);
        farBGLayer = new("DistantView", Node);
        nearBGLayer = new("CloseView", Node);
    }

    protected override IEnumerable<MapTileGroupLayerData> ExtractUseLayerDataList(IEnumerable<MapTileGroupLayerData> layers) =>
        layers.Where(l => !IsWater(l));

    protected override void CreateMapMeshes(FactoryMapBackground factory, MapCustomProperties? customProperties)
    {
        // The scenery of the previous map hangs under the holders, which stay, so it has to be
        // destroyed before the list forgets it.
        foreach (var scroll in multipleScrollList)
            scroll.Node.Destroy();
        multipleScrollList.Clear();
        customProperties?.Dress(mapTileGroupData!.TileTexture);
        int slot = 0;
        foreach (var layer in GetLayers())
        {
            if (IsTiles(layer))
            {
                CreateMapMeshInsideView(factory, layer, slot);
                // Only tile layers take slots, InsideViewCountUpNum for each, so scenery between
                // them leaves no gap in the numbering.
                slot += InsideViewCountUpNum;
            }
            else if (factory.CreateInstance(mapTileGroupData!, layer) is { } node)
            {
                bool isFar = layer.SceneryId == SceneryId.DistantView;
                var (holder, scroll) = (isFar ? farBGLayer! : nearBGLayer!, node.Get<MapMultipleScroll>()!);
                // Each new layer pushes its elder siblings back by one: after three layers of
                // equal depth the first lies 2 behind its own depth, the second 1 and the third 0.
                foreach (var older in holder.Children)
                    older.Place += Vector3.UnitZ; // later ones are nearer
                node.MoveTo(holder);
                multipleScrollList.Add(scroll);
                if (!isFar)
                    continue;
                // The layer's shader goes onto the shared material first, since the custom setup
                // below is handed that same material.
                factory.SetCachedShader(layer);
                if (customProperties != null)
                    MapCustomProperties.SetupFarBgLayerCustomShaderEnvironments(
                        customProperties,
                        scroll,
                        factory.BackgroundMaterial,
                        layer.SceneryProperty!
                    );
            }
        }
        // By now slot is the number of slots taken by all tile layers.
        SwitchCustomMaterial(slot, customProperties);
    }

    public override void UpdateEntity()
    {
        base.UpdateEntity();
        foreach (var scroll in multipleScrollList)
            scroll.UpateAutoScroll();
    }

    /// <summary>The followed figure has moved.</summary>
    public void OnMoveTarget(Vector3 position)
    {
        if (!IsRunning)
            return;
        foreach (var scroll in multipleScrollList)
            scroll.UpdateScroll(new(position.X, position.Y));
    }

    /// <summary>Widens or narrows the view when the window has another shape than before.</summary>
    public void FitWindow(Vector3 entityPosition, bool isScreenshot)
    {
        // The first call has no earlier shape to compare with and only stores the ratio. Later the
        // height stays and the width follows: 900 wide at a ratio of 1.5 becomes 1200 at a ratio
        // of 2.
        float now = FrontRenderTarget.GetAspectRatio(),
            before = aspect;
        aspect = now;
        if (before != 0 && before != now && HasScreenShape)
            ChangeMapViewSize(viewSize with { X = viewSize.X * now / before }, entityPosition, isScreenshot);
    }

    protected virtual bool HasScreenShape => true;
    float aspect;

    public override void ChangeMapViewSize(Vector2 size, Vector3 position, bool isScreenshot)
    {
        base.ChangeMapViewSize(size, position, isScreenshot);
        Rescroll(size, new(position.X, position.Y));
    }

    /// <summary>
    /// The base is called with a position, which goes past this class's own override and so scrolls
    /// the scenery only once. The base gets the node's world place, the scenery the entity's own
    /// position.
    /// </summary>
    public override void ChangeMapViewSize(Vector2 size, FieldEntity entity, bool isScreenshot)
    {
        base.ChangeMapViewSize(size, entity.Node.WorldPlace, isScreenshot);
        Rescroll(size, entity.GetEntityPosition());
    }

    void Rescroll(Vector2 size, Vector2 position)
    {
        // Sizes come first, so that scrolling places the pieces by their new size.
        ChangeSceneryView(size);
        foreach (var scroll in multipleScrollList)
            scroll.UpdateScroll(position);
    }

    protected void ChangeSceneryView(Vector2 size)
    {
        foreach (var scroll in multipleScrollList)
            scroll.ChangeMeshSize(size);
    }

    public override void Reset()
    {
        // Animated tiles are set back before the base resets; a map that isn't loaded or a layer
        // without animations counts as empty.
        foreach (var layer in mapTileGroupData?.MapTileGroupLayerDatas ?? [])
        foreach (var tile in layer.MapTileUvDatasExistAnim ?? [])
            tile.Reset();
        base.Reset();
    }

    // Layers of scenery are chosen by their kind alone.
    public bool SetLayerEnable(int layer, bool enable, int targetType, SceneryId kind)
    {
        // For tiles the layer number counts. For scenery it is ignored, targetType 0 means the
        // opaque part and any other value the transparent one, and the result is true even if
        // nothing matched.
        if (kind == SceneryId.InsideView)
            return SetLayerEnable(layer, enable, targetType);
        foreach (var scroll in multipleScrollList)
            if (scroll.SceneryId == kind)
                scroll.SetLayerEnable(targetType == 0, enable);
        return true;
    }

    /// <summary>
    /// The first scenery of the kind answers for the rest; without any the result is false.
    /// </summary>
    public bool GetLayerEnable(int layer, int targetType, SceneryId kind) =>
        kind == SceneryId.InsideView
            ? GetLayerEnable(layer, targetType)
            : multipleScrollList.Find(s => s.SceneryId == kind)?.GetLayerEnable(targetType == 0) == true;

    public void ShowScenery(int id, SceneryId kind, float fadeInSec) => Scenery(id, kind).Show(fadeInSec);

    public void HideScenery(int id, SceneryId kind, float fadeOutSec) => Scenery(id, kind).Hide(fadeOutSec);

    /// <summary>
    /// An unknown number throws in Scenery, but close scenery without a mask is passed over
    /// silently.
    /// </summary>
    public void ScalingAlphaMask(int id, float scale, float seconds, Easing.Fuction? easing) =>
        (Scenery(id, SceneryId.CloseView) as ForegroundAlphaMask)?.ScalingAlphaMask(scale, seconds, easing);

    public void ScalingAlphaMask(int id, float startScale, float endScale, float seconds, Easing.Fuction? easing) =>
        (Scenery(id, SceneryId.CloseView) as ForegroundAlphaMask)?.ScalingAlphaMask(startScale, endScale, seconds, easing);

    /// <summary>
    /// Kind and number are needed together, and the first match wins; a script that names missing
    /// scenery gets an exception.
    /// </summary>
    MapMultipleScroll Scenery(int id, SceneryId kind) =>
        multipleScrollList.Find(s => s.SceneryId == kind && s.Id == id)
        ?? throw new ArgumentOutOfRangeException(nameof(id), id, $"The map has no {kind} scenery of this number");

    public void SetFarBgShaderParam(string shaderName, string property, Color value)
    {
        foreach (var scroll in multipleScrollList)
            if (scroll.IsCustomShader(shaderName))
                scroll.SetCustomShaderParam(property, value);
    }

    public void SetFarBgShaderParam(string shaderName, string property, float value)
    {
        foreach (var scroll in multipleScrollList)
            if (scroll.IsCustomShader(shaderName))
                scroll.SetCustomShaderParam(property, value);
    }

    public void SetTileLayerShaderParam(string shaderName, IReadOnlyDictionary<string, Color> values, IReadOnlyCollection<int>? layers) =>
        ForTiles(shaderName, layers, m =>
        {
            foreach (var (name, value) in values)
                m.Set(name, value);
        });

    public void SetTileLayerShaderParam(string shaderName, IReadOnlyDictionary<string, float> values, IReadOnlyCollection<int>? layers) =>
        ForTiles(shaderName, layers, m =>
        {
            foreach (var (name, value) in values)
                m[name] = value;
        });

    /// <summary>
    /// The keyword is written like a number property, 1 for on and 0 for off.
    /// </summary>
    public void SetTileLayerShaderKeyword(string shaderName, string keyword, bool on, IReadOnlyCollection<int>? layers) =>
        ForTiles(shaderName, layers, m => m[keyword] = on ? 1 : 0);

    /// <summary>
    /// The index compared with layers is the mesh's slot, which differs from the layer's place in
    /// the map, as scenery takes no slot. Empty slots and meshes with another shader are skipped.
    /// </summary>
    void ForTiles(string shaderName, IReadOnlyCollection<int>? layers, Action<Material> change)
    {
        for (int i = 0; i < mainBGLayerMeshList.Count; i++)
            if (
                mainBGLayerMeshList[i]?.Material is { } m
                && m.Shader.Name == shaderName
                && MapCustomProperties.IsExistInLayerList(i, layers)
            )
                change(m);
    }

    public void SetupActivateEffect()
    {
        foreach (var scroll in multipleScrollList)
            scroll.PlayParticle(true);
    }

    public override void CopyRenderParameter(BaseMapRenderer other)
    {
        // Pairs scenery by index, so both renderers need the same layers in the same order;
        // another kind of renderer has no scenery to copy and is ignored.
        if (other is MainViewMapRenderer view)
            for (int i = 0; i < multipleScrollList.Count; i++)
                if (view.multipleScrollList[i] is { } scroll)
                    multipleScrollList[i]?.CopyParameter(scroll);
    }

    public override void SelectedTargetEntity()
    {
        base.SelectedTargetEntity();
        foreach (var scroll in multipleScrollList)
            scroll.SelectedTargetEntity();
    }

    public override void RemovedTargetEntity()
    {
        base.RemovedTargetEntity();
        foreach (var scroll in multipleScrollList)
            scroll.RemovedTargetEntity();
    }
}

/// <summary>The map as it is seen from the air.</summary>
public sealed partial class BirdViewMapRenderer : MainViewMapRenderer
{
    /// <summary>
    /// A new window shape is still remembered by FitWindow, but the width of this view stays.
    /// </summary>
    protected override bool HasScreenShape => false;

    /// <summary>What stands on the ground is not painted there.</summary>
    protected override IEnumerable<MapTileGroupLayerData> ExtractUseLayerDataList(IEnumerable<MapTileGroupLayerData> layers) =>
        base.ExtractUseLayerDataList(layers).Where(l => !IsTiles(l) || mapTileGroupData!.Above.Length == 0).Concat(mapTileGroupData!.Above);

    protected override void CreateMapMeshes(FactoryMapBackground factory, MapCustomProperties? customProperties)
    {
        base.CreateMapMeshes(factory, customProperties);
        // The scenery was only just made by the base, so it is given the current view size here
        // without waiting for a change of size.
        ChangeSceneryView(viewSize);
    }
}
