/*
 * Passes on what scripts want changed in the picture: colour filters, the backdrop, and shader
 * values of the far background and the tile layers. Create ties the filters to the renderers of
 * the view, and Setup chooses the default filter for each map. Values for tile layers go two ways,
 * to the renderers through view.Change and to the materials of entities on the same layers, so
 * that figures and ground change together.
 */
using System.FunctionCurves;
using Engine;
using Vorn.Management;
using Vorn.Map.Filter;

namespace Vorn.Map;

/// <summary>What scripts do to the picture of the map: colours over it, and values of the shaders that draw it.</summary>
public sealed class FieldLooks(FieldView view)
{
    public BackdropColorController Backdrop { get; } = new();
    public FilterManager Filters { get; } = new();

    /// <summary>Once, for all maps.</summary>
    public void Create(Node parent)
    {
        Filters.CreateFilterEntity(parent);
        // The renderers are looked up at each change of colour, not once here, so one that is made
        // or replaced later is reached too, and a missing one is passed over.
        Filters.SetOnChangeFilterColorListener(color =>
        {
            view.Renderer?.SetFilterColor(color);
            view.BirdRenderer?.SetFilterColor(color);
        });
    }

    public void Setup(MapModel map)
    {
        // A map without TileInfo hands over null for the property.
        var filter = Filters.UseFilterDefault(map.AssetData.MapRange, map.AssetData.TileInfo?.MapTileGroupData.Property);
        EntityManager.Instance.RegisterEntity(filter);
    }

    /// <summary>
    /// An unknown id throws here, so callers need no test for null.
    /// </summary>
    public FilterEntityBase GetFilterEntity(Category category, int id) =>
        Filters.GetFilterEntity(category, id) ?? throw new InvalidOperationException($"FilterEntity Not Found. [{category} , {id}]");

    public void StartShaderEffect(string shader, int? id, Dictionary<string, KeyFrame[]> keys) => view.StartShaderEffect(shader, keys, id);

    public void SetFarBgCustomShaderParams(string shader, Dictionary<string, Color> paramList)
    {
        // The far background takes one value per call, unlike the tile layers, which take the
        // whole list at once.
        foreach (var (name, value) in paramList)
            view.Change(r => r.SetFarBgShaderParam(shader, name, value));
    }

    public void SetFarBgCustomShaderParams(string shader, Dictionary<string, float> paramList)
    {
        foreach (var (name, value) in paramList)
            view.Change(r => r.SetFarBgShaderParam(shader, name, value));
    }

    public void SetTileLayerCustomShaderParams(string shader, Dictionary<string, float> paramList, List<Layer> layerList)
    {
        view.Change(r => r.SetTileLayerShaderParam(shader, paramList, Numbers(layerList)));
        ForEntities(shader, layerList, m =>
        {
            foreach (var (name, value) in paramList)
                m[name] = value;
        });
    }

    public void SetTileLayerCustomShaderParams(string shader, Dictionary<string, Color> paramList, List<Layer> layerList)
    {
        view.Change(r => r.SetTileLayerShaderParam(shader, paramList, Numbers(layerList)));
        ForEntities(shader, layerList, m =>
        {
            // Colours go in through Set, while numbers use the indexer.
            foreach (var (name, value) in paramList)
                m.Set(name, value);
        });
    }

    /// <summary>
    /// The two flags are independent: with both false nothing happens, with one only the ground or
    /// only the entities change.
    /// </summary>
    public void SetTileLayerCustomShaderKeyword(string shader, string keyword, bool value, bool map, bool entity, List<Layer> layers)
    {
        if (map)
            view.Change(r => r.SetTileLayerShaderKeyword(shader, keyword, value, Numbers(layers)));
        // Materials of entities hold the keyword as a number, 1 for on and 0 for off.
        if (entity)
            ForEntities(shader, layers, m => m[keyword] = value ? 1 : 0);
    }

    static int[] Numbers(List<Layer> layers) => [.. layers.Select(l => (int)l)];

    /// <summary>Those who stand on these floors and are drawn with this shader.</summary>
    static void ForEntities(string shader, List<Layer> layers, Action<Material> change) =>
        EntityManager.Instance.ManipulateEntityMaterials(
            (material, layer) =>
            {
                // Both must fit, and the shader's name exactly, capitals included. An empty list
                // of layers reaches no entity.
                if (layers.Contains((Layer)layer) && material.Shader.Name == shader)
                    change(material);
            }
        );

    public void Destroy()
    {
        Filters.Destroy();
        Backdrop.Destroy();
    }
}
