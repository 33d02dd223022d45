/*
 * Keeps a grid of tile meshes the size of the view and gives it other cells when the camera enters
 * a new one. CreateInstance makes the holder, then Setup reads the map, builds the corners and
 * fills or reuses the meshes. UpdateMapScrollIfNeed follows the camera and calls UpdateMapScroll
 * only when the centre cell changes. The meshes lie in the list layer by layer, opaque before
 * transparent, and the loops that step by InsideViewCountUpNum rely on this order.
 */
using System.Numerics;
using Engine;
using Vorn.Entity;
using Vorn.Entity.Field;
using Vorn.Map.Custom;

namespace Vorn.Map.Renderer;

/// <summary>
/// Draws the tiles of the current map around the camera. The view stays where it is and the tiles slide under it: within a cell only their holder moves,
/// from cell to cell they show other parts of the map.
/// </summary>
public abstract partial class BaseMapRenderer : FieldEntity
{
    /// <summary>
    /// These end the node names that SwitchCustomMaterial looks up in layerNames, so both have to
    /// agree letter for letter.
    /// </summary>
    protected const string kLayerSuffixOpaque = "opaque",
        kLayerSuffixTransparent = "transparent";
    public static readonly Color DefaultFilterColor = Color.Clear;

    /// <summary>Numbers of the meshes for the custom shaders.</summary>
    static readonly string[] layerNames =
    [
        "BottomLayer_opaque",
        "BottomLayer_transparent",
        "GroundLayer_opaque",
        "GroundLayer_transparent",
        "UpperLayer_opaque",
        "UpperLayer_transparent",
        "CeilLayer_opaque",
        "CeilLayer_transparent",
    ];
    static readonly Prop filterColor = "_FilterColor",
        worldX = "_WorldX",
        worldY = "_WorldY";

    /// <summary>For each layer an opaque mesh and one for what shines through. They are reused from map to map.</summary>
    protected readonly LiveList<MapLayerMesh> mainBGLayerMeshList = new();
    protected MapTileGroupData? mapTileGroupData;
    protected Vector2 viewSize;
    /// <summary>
    /// Its map width is 0 until Setup, which UpdateMapScrollIfNeed takes as a sign that there is
    /// nothing to scroll.
    /// </summary>
    CellWindow window;
    Vector3[] vertexList = [];
    int[] triangleList = [],
        cellList = [];
    (int X, int Y)? centerCell;
    /// <summary>
    /// While this and centerCell are null, the next scroll does its whole work, even if the camera
    /// has not moved.
    /// </summary>
    Vector2? preCameraPosition;
    (int Width, int Height) prevCellLength;
    /// <summary>
    /// Null for a map that loops in neither direction.
    /// </summary>
    MapUtility.LoopedPositionCorrector? loopPosCorrector;
    Action<int, int>? onShiftTileUV;

    protected partial Node? mainBGLayer { get; set; }

    internal MapTileGroupData? Tiles => mapTileGroupData;
    /// <summary>
    /// How many slots of the mesh list each layer takes; the first is the opaque one.
    /// </summary>
    protected virtual int InsideViewCountUpNum => 2;
    /// <summary>
    /// A map smaller than the window counts with its own size: 10 cells under a window of 25 give
    /// 10.
    /// </summary>
    public int MapCellHorizontalLength => Math.Min(window.MapWidth, window.Width);
    public int MapCellVerticalLength => Math.Min(window.MapHeight, window.Height);

    public override int GetUpdateAttribute() =>
        EntityUpdateAttribute.Field | EntityUpdateAttribute.Message | EntityUpdateAttribute.FieldReady;

    /// <summary>
    /// Has to come before Setup, which fits the window to this size and hangs the meshes on this
    /// node.
    /// </summary>
    public virtual void CreateInstance(Vector2 viewSize)
    {
        this.viewSize = viewSize;
        mainBGLayer = new Node("MainView", Node);
    }

    /// <summary>Another map is to be drawn.</summary>
    public virtual void Setup(MapModel mapModel, FactoryMapBackground factory, MapCustomProperties? customProperties)
    {
        mapTileGroupData = mapModel.AssetData.TileInfo!.MapTileGroupData;
        var range = mapModel.AssetData.MapRange;
        (window.MapWidth, window.MapHeight) = (range.width, range.height);
        (window.LoopsAcross, window.LoopsDown) = mapModel.GetIsLoop();
        loopPosCorrector =
            window.LoopsAcross || window.LoopsDown
                ? new(new(range.width, range.height), default, window.LoopsAcross, window.LoopsDown)
                : null;
        // Corners are asked for after Fit, since they follow the number of cells that fit the
        // view.
        window.Fit(viewSize);
        (vertexList, triangleList) = window.Corners();
        // No window has 0 cells, so the next ChangeMapViewSize builds the corners anew even if the
        // size is the same.
        prevCellLength = default;
        // Filled before the meshes are made, because SwitchCustomMaterial sets up their materials
        // from it.
        customProperties?.SetBasicProperties(mapModel.GetMapGroupName(), range.width, range.height);
        customProperties?.SetWaterGroupProperty(mapTileGroupData.WaterGroupProperty);
        CreateMapMeshes(factory, customProperties);
    }

    protected virtual void CreateMapMeshes(FactoryMapBackground factory, MapCustomProperties? customProperties)
    {
        int slot = 0;
        // A layer whose name is not in LayerSortOrderList has index -1 and so comes first. Three
        // layers take slots 0 and 1, 2 and 3, 4 and 5, and leave slot at 6, the number of meshes
        // in use.
        foreach (var layer in GetLayers())
        {
            CreateMapMeshInsideView(factory, layer, slot);
            slot += InsideViewCountUpNum;
        }
        SwitchCustomMaterial(slot, customProperties);
    }

    /// <summary>What it draws, from back to front. Scenery keeps its place between the tiles.</summary>
    protected IEnumerable<MapTileGroupLayerData> GetLayers() =>
        ExtractUseLayerDataList(mapTileGroupData!.MapTileGroupLayerDatas)
            .OrderBy(l => Array.IndexOf(MapConstants.LayerSortOrderList, l.LayerName));

    /// <summary>
    /// Leaves out scenery and water. An override may choose other layers; slots are counted only
    /// after the choice.
    /// </summary>
    protected virtual IEnumerable<MapTileGroupLayerData> ExtractUseLayerDataList(IEnumerable<MapTileGroupLayerData> layers) =>
        layers.Where(l => IsTiles(l) && !IsWater(l));

    protected static bool IsTiles(MapTileGroupLayerData layer) => layer.SceneryId == MapConstants.SceneryId.InsideView;

    /// <summary>
    /// Goes by the name alone, and upper and lower case count.
    /// </summary>
    protected static bool IsWater(MapTileGroupLayerData layer) => layer.LayerName.Contains("Water");

    protected virtual void CreateMapMeshInsideView(FactoryMapBackground factory, MapTileGroupLayerData layer, int slot)
    {
        for (int i = 0; i < InsideViewCountUpNum; i++)
        {
            string suffix = i == 0 ? kLayerSuffixOpaque : kLayerSuffixTransparent;
            // Reads a slot past the end as null. Slots are filled in rising order, so a mesh added
            // at the end lands at slot + i, and the transparent one finds its opaque partner
            // already in the list.
            if (mainBGLayerMeshList[slot + i] is not { } mesh)
            {
                var node = factory.CreateInstance(mapTileGroupData!, layer, suffix, i == 0 ? null : mainBGLayerMeshList[slot])!;
                node.MoveTo(mainBGLayer);
                mainBGLayerMeshList.Add(mesh = node.Get<MapLayerMesh>()!);
            }
            // A reused mesh still has the layer, the name and perhaps the switched-off state of
            // the last map, so all of them are set again. The name matters, as the custom shaders
            // are chosen by it.
            mesh.SetupMesh(mapTileGroupData!, layer, vertexList, triangleList);
            mesh.Node.Name = $"{layer.LayerName}_{suffix}";
            mesh.Node.Active = true;
        }
    }

    /// <summary>Water, changing colours and the like for the first meshes; the others are not needed for this map.</summary>
    protected void SwitchCustomMaterial(int used, MapCustomProperties? customProperties)
    {
        for (int i = 0; i < mainBGLayerMeshList.Count; i++)
        {
            if (mainBGLayerMeshList[i] is not { } mesh)
                continue;
            // After a map with four layers, one with three uses 6 meshes; numbers 6 and 7 are
            // switched off but kept for later maps.
            if (i >= used)
            {
                mesh.Node.Active = false;
                continue;
            }
            // GroundLayer_transparent is number 3. A mesh with any other name gets -1 and no
            // custom shader.
            int number = Array.IndexOf(layerNames, mesh.Node.Name);
            if (customProperties is null || number < 0)
                continue;
            customProperties.SetTileProperty(number, mesh.LayerData!.MapTileProperty);
            MapCustomProperties.SetupTileLayerCustomShaderEnvironments(customProperties, this, mesh.Material, number);
        }
    }

    public override void UpdateEntity()
    {
        // Passes over the transparent meshes, each of which was given its opaque partner when it
        // was created.
        for (int i = 0; i < mainBGLayerMeshList.Count; i += InsideViewCountUpNum)
            if (mainBGLayerMeshList[i] is { IsRunning: true } mesh)
                mesh.UpdateChipAnimation();
    }

    /// <summary>Tiles were changed from outside.</summary>
    public void ReflectUvDatas()
    {
        for (int i = 0; i < mainBGLayerMeshList.Count; i += InsideViewCountUpNum)
            if (mainBGLayerMeshList[i] is { IsRunning: true } mesh)
                mesh.ReflectUvDatas();
    }

    /// <summary>The camera looks at an entity. A free view, as pictures take it, may go beyond the edge of the map.</summary>
    public void UpdateMapScrollIfNeed(Vector3 entityPosition, Vector3 cameraOffset, bool isScreenshot)
    {
        if (!IsRunning || window.MapWidth == 0)
            return;
        // The camera is held within the map only in directions that do not loop, where tiles would
        // end at the edge.
        var place = new Vector2(entityPosition.X, entityPosition.Y);
        if (!window.LoopsAcross && !isScreenshot)
            place.X = Hold(place.X, window.MapWidth, viewSize.X);
        if (!window.LoopsDown && !isScreenshot)
            place.Y = Hold(place.Y, window.MapHeight, viewSize.Y);
        // Added after the limits, so the offset can carry the view beyond the edge.
        place += new Vector2(cameraOffset.X, cameraOffset.Y);
        // The distance is squared: moves of less than 0.00001 count as standing still.
        if (preCameraPosition is { } before && Vector2.DistanceSquared(place, before) < 1e-10f)
            return;
        preCameraPosition = place;

        var (x, y, shift) = window.Centre(place);
        // The holder moves against the camera by what is left within the cell: with the cell at
        // 320 and the camera at 325 it stands at -5.
        mainBGLayer?.Place = new(window.ToWorld(x, y) - place, -shift);
        if (centerCell == (x, y))
            return;
        // The listener hears of the new cell before the tiles change.
        onShiftTileUV?.Invoke(x, y);
        // Has to be set before UpdateMapScroll, which reads it without a test for null.
        centerCell = (x, y);
        UpdateMapScroll();
        static float Hold(float place, int cells, float view)
        {
            // The map lies around 0, so the room is the same on both sides: 1000 units of map
            // under a view of 800 leave -100 to 100. If the view is larger than the map, the room
            // is 0 and the map stays in the middle.
            float room = Math.Max(cells * MapConstants.DotPerCell - view, 0) / 2;
            return Math.Clamp(place, -room, room);
        }
    }

    void UpdateMapScroll()
    {
        // The last array is handed in and replaced by what comes back; each mesh in the loop gets
        // the same one.
        cellList = window.Cells(centerCell!.Value.X, centerCell.Value.Y, cellList);
        for (int i = 0; i < mainBGLayerMeshList.Count; i += InsideViewCountUpNum)
            if (mainBGLayerMeshList[i] is { IsRunning: true } mesh)
                mesh.UpdateScroll(cellList);
    }

    public virtual void ChangeMapViewSize(Vector2 size, Vector3 position, bool isScreenshot)
    {
        (centerCell, preCameraPosition, viewSize) = (null, null, size);
        window.Fit(size);
        // With the same number of cells the corners still fit. The positions cleared above make
        // the next scroll move the tiles.
        if ((window.Width, window.Height) == prevCellLength)
            return;
        prevCellLength = (window.Width, window.Height);
        (vertexList, triangleList) = window.Corners();
        for (int i = 0; i < mainBGLayerMeshList.Count; i += InsideViewCountUpNum)
            if (mainBGLayerMeshList[i] is { Node.Active: true } mesh)
                mesh.SetupMeshVertex(vertexList, triangleList);
        // Nothing counts as unchanged after the clearing above, so a running renderer fills the
        // new corners with cells right here.
        UpdateMapScrollIfNeed(position, default, isScreenshot);
    }

    public virtual void ChangeMapViewSize(Vector2 size, FieldEntity entity, bool isScreenshot) =>
        ChangeMapViewSize(size, entity.Node.WorldPlace, isScreenshot);

    /// <summary>
    /// Bit 1 loops across and bit 2 down, so 3 loops both ways. A number with any higher bit loops
    /// in neither: 5 has bit 1, but is refused because of the 4.
    /// </summary>
    public void ChangeLoopType(int loopType) =>
        (window.LoopsAcross, window.LoopsDown) = ((loopType & ~3) == 0 && (loopType & 1) != 0, (loopType & ~3) == 0 && (loopType & 2) != 0);

    /// <summary>Layers are counted from 0, the bottom, to 3, the ceiling.</summary>
    public virtual void SetLayerEnable(int layer, bool enable)
    {
        SetLayerEnable(layer, enable, 0);
        SetLayerEnable(layer, enable, 1);
    }

    /// <summary>The opaque (0) or transparent (1) half of a layer; false when the map has none.</summary>
    public virtual bool SetLayerEnable(int layer, bool enable, int targetType)
    {
        // False says that no mesh was found, not that the layer is hidden.
        if (Find(layer, targetType) is not { } mesh)
            return false;
        mesh.SetRendererEnable(enable);
        return true;
    }

    /// <summary>
    /// A missing mesh gives null, which is not true, so it counts as not shown.
    /// </summary>
    public virtual bool GetLayerEnable(int layer, int targetType) => Find(layer, targetType)?.GetRendererEnable() == true;

    protected MapLayerMesh? Find(int layer, int targetType)
    {
        // Layer 0 to 3 is kept as engine layer 9 to 12. Meshes left over from a larger map are
        // inactive and must not be found, and the first match wins.
        foreach (var mesh in mainBGLayerMeshList)
            if (mesh.Node.Active && mesh.LayerData?.Layer == (Layer)(layer + 9) && mesh.IsOpaque == (targetType == 0))
                return mesh;
        return null;
    }

    /// <summary>Tints what shines through, as a filter over the field tints the rest.</summary>
    public void SetFilterColor(Color color)
    {
        // Reaches the meshes that are switched off as well, since they may be used again.
        foreach (var mesh in mainBGLayerMeshList)
            if (!mesh.IsOpaque)
                mesh.Material.Set(filterColor, color);
    }

    public void SetOnShiftTileUV(Action<int, int>? callback) => onShiftTileUV = callback;

    /// <summary>Tells the materials where on the map their middle is, so that water stands still while the view moves.</summary>
    public void SendCameraCentredCellAsCustomShaderWorldPosition(int x, int y)
    {
        var place = window.ToWorld(x, y);
        // On a looping map the place is first corrected by GetGlobalPos and then moved by half the
        // map: 5 cells on a map 10 cells wide.
        if (loopPosCorrector is { } corrector)
            place = corrector.GetGlobalPos(place) - new Vector2(window.MapWidth, window.MapHeight) * (MapConstants.DotPerCell / 2);
        foreach (var mesh in mainBGLayerMeshList)
            (mesh.Material[worldX], mesh.Material[worldY]) = (place.X, place.Y);
    }

    /// <summary>Takes over what another view of the same map has reached.</summary>
    public virtual void CopyRenderParameter(BaseMapRenderer other) { }

    public override void Reset()
    {
        // The meshes are reset but stay in the list, where the next Setup finds them again.
        // Clearing the positions makes the first scroll afterwards send cells to them, even from
        // the same place.
        foreach (var mesh in mainBGLayerMeshList)
            mesh.Reset();
        (centerCell, preCameraPosition) = (null, null);
        SetFilterColor(DefaultFilterColor);
        base.Reset();
    }
}
