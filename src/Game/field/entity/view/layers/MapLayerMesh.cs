using System.Numerics;
using Engine;

namespace Vorn.Map;

/// <summary>
/// Draws one layer of tiles: the cells that are in view, and no others. Scrolling and animated tiles change only where the corners are in the tile set.
/// A second one, for what shines through, shares the mesh of the first.
/// </summary>
public sealed partial class MapLayerMesh : Component
{
    static readonly Prop mainTex = "_MainTex";

    /// <summary>Beyond the tile set: shaders draw nothing there.</summary>
    static readonly Vector2 nothing = -Vector2.One;

    bool duplicated;
    int[]? cellList;
    int[] shownTiles = [];
    float elapsedSecond;

    partial MeshView? view { get; set; }
    partial Mesh? mesh { get; set; }
    MapTileGroupData? mapTileGroupData;

    public MapTileGroupLayerData? LayerData { get; private set; }
    public Material Material => view!.Material;

    /// <summary>It draws the pixels that hide what is behind them; the one that shares its mesh draws the rest.</summary>
    public bool IsOpaque => !duplicated;

    public void CreatePolygonMesh(Material material, MapLayerMesh? duplication)
    {
        duplicated = duplication != null;
        mesh = duplication?.mesh ?? new Mesh(Node.Name);
        view = Node.Add<MeshView>();
        view.Mesh = mesh;
        view.Material = (Material)material.Clone();
        duplication?.soft = view;
    }

    public void SetupMesh(MapTileGroupData groupData, MapTileGroupLayerData layerData, Vector3[] vertices, int[] triangles)
    {
        (mapTileGroupData, LayerData) = (groupData, layerData);
        var tiles = layerData.MapTileProperty;
        if ((IsOpaque ? tiles?.OpaqueShader : tiles?.TransparentShader) is { } shader)
            Material.Use(shader);
        Material.Set(mainTex, groupData.TileTexture);
        Node.Layer = IsOpaque
            ? Layer.TileMap
            : layerData.Layer switch
            {
                Layer.UpperLayer => Layer.UpperTransparent,
                Layer.CeilLayer => Layer.CeilTransparent,
                _ => Layer.TileMap,
            };
        Node.Place = Node.Place with { Z = layerData.ZOrder };
        SetupLand();
        SetupMeshVertex(vertices, triangles);
    }

    /// <summary>Another size of the view.</summary>
    public void SetupMeshVertex(Vector3[] vertices, int[] triangles)
    {
        if (duplicated || mesh is null)
            return;
        if (LayerData!.TilesetCountList.Count == 0)
            (vertices, triangles) = ([], []); // the map has nothing here
        mesh.Resize(vertices.Length, triangles.Length / 3);
        vertices.CopyTo(mesh.Points);
        triangles.CopyTo(mesh.Triangles);
        mesh.Uv.Clear();
    }

    /// <summary>The cells of the map that are in view now, in the order of the corners.</summary>
    public void UpdateScroll(int[] cells)
    {
        cellList = cells;
        Fill(onlyAnimated: false);
        SortCells(cells);
    }

    public void UpdateChipAnimation()
    {
        if (LayerData is not { IsExistChipAnim: true })
            return;
        elapsedSecond += Clock.Delta;
        ReflectUvDatas();
    }

    /// <summary>Shows the present frame of all animated cells.</summary>
    public void ReflectUvDatas()
    {
        if (LayerData is { IsExistChipAnim: true })
            Fill(onlyAnimated: true);
    }

    void Fill(bool onlyAnimated)
    {
        if (cellList is not { Length: > 0 } || mesh is not { Count: > 0 } || LayerData?.MapTileUvDatas is not { } tiles)
            return;
        if (shownTiles.Length != cellList.Length)
            shownTiles = new int[cellList.Length];
        if (!onlyAnimated)
            Array.Fill(shownTiles, -1);
        Span<Vector2> uv = default;
        var (table, time) = (mapTileGroupData!.TexUVTable, elapsedSecond * 1000);
        for (int i = 0; i < cellList.Length; i++)
        {
            var tile = tiles[cellList[i]];
            if (onlyAnimated && !tile.IsExistAnimation)
                continue;
            int id = tile.GetCurrentTileId(time);
            if (id == shownTiles[i])
                continue;
            shownTiles[i] = id;
            if (uv.IsEmpty)
                uv = mesh.Uv; // to ask for them is to send them to the card
            if (id == 0)
            {
                uv.Slice(4 * i, 4).Fill(nothing);
                continue;
            }
            var place = table[id];
            for (int c = 0; c < 4; c++)
                uv[4 * i + c] = new(place[c].X, 1 - place[c].Y); // tiles are counted from the top
        }
    }

    public void Reset() => (cellList, elapsedSecond) = (null, 0);

    public void SetRendererEnable(bool enable)
    {
        view?.Enabled = enable;
        land?.Enabled = enable;
    }

    public bool GetRendererEnable() => view is { Enabled: true };

    protected override void OnTeardown()
    {
        if (!duplicated)
            mesh?.Destroy();
    }
}
