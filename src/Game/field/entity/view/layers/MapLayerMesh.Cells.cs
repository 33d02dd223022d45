using Engine;

namespace Vorn.Map;

/// What cannot be seen is not drawn: cells without a tile, water where there is land, and hard tiles where only what shines through is wanted.
partial class MapLayerMesh
{
    /// <summary>Their order in the mesh: each view draws neighbours.</summary>
    enum Kind
    {
        Water,
        SoftWater,
        SoftLand,
        Land,
        Nothing,
    }

    const string waterShader = "Vorn/MapWaterOpaqueTileShader",
        landShader = "Vorn/MapOpaqueTileShader";
    static readonly int[] triangleCorners = [0, 1, 2, 2, 1, 3];

    MapTileUVData[]? water;

    /// <summary>The cells beside the water; null for a layer without water.</summary>
    partial MeshView? land { get; set; }

    /// <summary>What shines through; it belongs to the layer that shares the mesh.</summary>
    partial MeshView? soft { get; set; }

    void SetupLand()
    {
        water =
            IsOpaque && Material.Shader.Name == waterShader
                ? mapTileGroupData!.GetLayerGroupByLayerName(LayerData!.LayerName.Replace("Layer", "Water"))?.MapTileUvDatas
                : null;
        land?.Node.Destroy();
        land = null;
    }

    void SortCells(int[] cells)
    {
        if (mesh is not { Count: > 0 } || LayerData is not { } layer)
            return;
        if (water != null && land is null)
        {
            land = new Node("land", Node) { Layer = Node.Layer }.Add<MeshView>();
            (land.Mesh, land.Material, land.Enabled) = (mesh, (Material)Material.Clone(), GetRendererEnable());
            land.Material.Use(Shader.Named(landShader));
        }
        Span<int> ends = stackalloc int[(int)Kind.Nothing + 1],
            next = stackalloc int[ends.Length];
        foreach (int cell in cells)
            ends[(int)KindOf(layer, cell)]++;
        for (int kind = 1; kind < ends.Length; kind++)
            ends[kind] += next[kind] = ends[kind - 1];

        var triangles = mesh.Triangles;
        for (int i = 0; i < cells.Length; i++)
        {
            int at = next[(int)KindOf(layer, cells[i])]++ * triangleCorners.Length;
            foreach (int corner in triangleCorners)
                triangles[at++] = i * 4 + corner;
        }
        view!.Part = Between(0, ends[(int)(land is null ? Kind.Land : Kind.SoftWater)]);
        land?.Part = Between(ends[(int)Kind.SoftWater], ends[(int)Kind.Land]);
        soft?.Part = Between(ends[(int)Kind.Water], ends[(int)Kind.SoftLand]);
        static (int, int) Between(int first, int end) => (first * 2, (end - first) * 2);
    }

    /// <summary>One picture of its movement is enough.</summary>
    bool IsSoft(MapTileUVData tile)
    {
        if (tile.TileAnimDatas is not { } frames)
            return mapTileGroupData!.IsSoft(tile.TileId);
        foreach (var frame in frames)
            if (mapTileGroupData!.IsSoft(frame.tileid))
                return true;
        return false;
    }

    Kind KindOf(MapTileGroupLayerData layer, int cell)
    {
        var tile = layer.MapTileUvDatas[cell];
        if (tile is { TileId: 0, IsExistAnimation: false })
            return Kind.Nothing;
        bool isSoft = IsSoft(tile);
        bool isWater = water is not null && water[cell].TileId != 0;
        if (isWater)
            return isSoft ? Kind.SoftWater : Kind.Water;
        return isSoft ? Kind.SoftLand : Kind.Land;
    }
}
