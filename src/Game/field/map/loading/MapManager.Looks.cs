/*
 * Requests the pictures of people and things and builds the looks that entities draw with.
 * RequestLook and RequestFigure only ask for assets; once these are loaded, GetAssetStructure
 * builds a look through Look, or returns the one already kept in looks. ClearLooks destroys the
 * looks that belong to the map and keeps those of residents and of other tables.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Entity;
using Vorn.Management;

namespace Vorn.Map;

/// The looks of people and things. All who look alike share them; those of the party stay while others go with their map.
partial class MapManager
{
    public const string AnimationAsset = "anim_info";
    readonly AssetSet lookAssets = new();
    /// <summary>
    /// The table is part of the key because row 5 of one table is not row 5 of the other, and the
    /// name because callers may ask for one row under different names.
    /// </summary>
    readonly Dictionary<(string Table, int Row, string Name), FieldEntityAssetStructure> looks = [];

    static void RequestLook(AssetSet into, PropertyEntity property)
    {
        switch (property)
        {
            case PropertyNpc p:
                RequestFigure(into, p.AssetGroupName, p.AssetName);
                break;
            case PropertyDefaultAnimEntity p:
                RequestFigure(into, p.AssetGroupName!, p.AssetName);
                break;
            case PropertyTresureBox:
                break; // its template has all of them
            case PropertyDefaultEntity { AssetId: >= 1 } p:
                into.Request<Sprite>(p.AssetGroupName!, p.AssetName!);
                break;
            case PropertyEffectEntity p:
                into.Request<Template>(p.AssetGroupName, p.AssetName);
                break;
            case PropertyScreenEffect { TextureAssetName: not "" } p:
                into.Request<Sprite>(p.TextureAssetGroupName, p.TextureAssetName);
                break;
        }
    }

    internal static void RequestFigure(AssetSet into, string group, string atlas)
    {
        // A figure needs both: Look takes the atlas and ReadAnimations the text from the same
        // group.
        into.Request<SpriteAtlas>(group, atlas);
        into.Request<TextAsset>(group, AnimationAsset);
    }

    /// <summary>The look of a row: one sprite, or all of a figure with its animations.</summary>
    public FieldEntityAssetStructure GetAssetStructure(Mapobject row, string assetName) =>
        Look("mapobject", row.Id, row.AssetName, assetName, row.ShadowType, row.ShadowName);

    /// <summary>
    /// The atlas has the group's name in capitals: group "hero" holds the atlas "HERO".
    /// </summary>
    public FieldEntityAssetStructure GetAssetStructure(FieldCharacterAsset row) =>
        Look("field_character_asset", row.Id, row.AssetName, row.AssetName.ToUpperInvariant(), row.ShadowType, row.ShadowName);

    FieldEntityAssetStructure Look(string table, int id, string group, string name, int shadowType, string shadowName)
    {
        if (looks.TryGetValue((table, id, name), out var known))
            return known;
        // The default name stands for a single sprite, so the shadow gets no figure; any other
        // name is taken as an atlas with animations.
        if (name == PropertyDefaultEntity.AssetNameDefault)
            return looks[(table, id, name)] = new(id, new FieldShadowInfo(shadowType, shadowName, null), AssetSet.Get<Sprite>(group, name));
        var figure = new SpriteAnimStructure(AssetSet.Get<SpriteAtlas>(group, name), ReadAnimations(group));
        return looks[(table, id, name)] = new(id, new FieldShadowInfo(shadowType, shadowName, figure), figure);
    }

    static AnimAssetDatas? ReadAnimations(string group)
    {
        try
        {
            // Text that cannot be parsed is logged and gives null, so the figure is still built,
            // without animation data.
            return Json.Read<AnimAssetDatas>(AssetSet.Get<TextAsset>(group, AnimationAsset)?.Text);
        }
        catch (FormatException e)
        {
            Log.Error($"{group}/{AnimationAsset}: {e.Message}");
            return null;
        }
    }

    void ClearLooks()
    {
        var residents = MasterManager.GetList<ResidentMapobject>().Select(r => r.MapobjectId).ToHashSet();
        // Removing entries while going through a Dictionary is allowed in .NET; adding some here
        // would break the loop.
        foreach (var (key, look) in looks)
        {
            if (key.Table != "mapobject" || residents.Contains(key.Row))
                continue;
            look.Destroy();
            looks.Remove(key);
        }
        lookAssets.Release(FieldResourceLoader.Instance.Resident);
    }
}
