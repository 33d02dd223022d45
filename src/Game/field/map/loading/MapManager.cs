using Engine;
using Misc;
using Vorn.Data.Master;
using Vorn.Management;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>Makes the map that is played on, with all that stands there, and takes it down again. It belongs to the field, and ends with it.</summary>
public sealed partial class MapManager
{
    readonly Dictionary<string, AssetMapPackage> packages = [];
    AddressTable? packagesTable;

    /// <summary>Everything on the field stands below it.</summary>
    public partial Node? RootObject { get; private set; }
    public MapModel? CurrentMapModel { get; private set; }
    public FactoryMapBackground FactoryMapBackground { get; } = new();

    /// <summary>The field is there. Before, maps can be read, but not made.</summary>
    public void SetRootTransform(Node root)
    {
        RootObject = root;
        FieldEffectInstanceManager.Init(root);
        FactoryMapBackground.DelegateGetParticleEntity = FieldEffectInstanceManager.GetEffectParticleEntity;
        SetupSceneryTemplates();
    }

    /// <summary>From the request to the map with all that is on it. What is wrong with the map itself ends in a <see cref="MapLoadException"/>.</summary>
    internal async Task Load(LoadData request, CancellationToken cancelled)
    {
        string name = request.AssetName;
        if (name == "")
            throw new MapLoadException($"{request.MapId}", "the tables have no such map");
        var package = await LoadPackage(request, cancelled);
        var map = package.GetMap(name) ?? throw new MapLoadException(name, $"the package of {request.AssetGroupName} does not know it");
        var row = MasterManager.GetData<Data.Master.Map>(request.MapId)!;
        var data = await new MapAssetLoader(package, map.Now())
        {
            LoopType = (LoopType)row.LoopType,
            IsWorld = request.AreaType == AreaType.WorldMap,
            ConversionFootId = CreateMapFootInfo(request.MapId),
        }.Load(cancelled);

        var groups = PropertiesOf(data);
        RequestPictures(package.asset_group_name, data);
        foreach (var property in groups.Values.SelectMany(g => g))
            RequestLook(lookAssets, property);
        await Wait.Until(() => RootObject != null && mapAssets.IsLoaded && lookAssets.IsLoaded).Unless(cancelled);
        CurrentMapModel = Create(request, data, groups);
    }

    async Task<AssetMapPackage> LoadPackage(LoadData request, CancellationToken cancelled)
    {
        const string name = AssetMapPackage.AssetPackageName;
        string group = request.AssetGroupName;
        if (packagesTable != Assets.Table)
        {
            packages.Clear(); // the assets were built anew meanwhile
            packagesTable = Assets.Table;
        }
        if (packages.TryGetValue(group, out var known))
            return known;
        var loading = new AssetSet();
        if (!loading.Request<TextAsset>(group, name, optional: true))
            throw new MapLoadException(request.AssetName, $"there is no asset {group}/{name}");
        await Wait.Until(() => loading.IsLoaded).Unless(cancelled);
        try
        {
            return packages[group] = Json.Read<AssetMapPackage>(AssetSet.Get<TextAsset>(group, name)?.Text)
                ?? throw new FormatException("it is empty");
        }
        catch (FormatException e)
        {
            throw new MapLoadException(request.AssetName, $"{group}/{name}: {e.Message}", e);
        }
        finally
        {
            loading.Release();
        }
    }

    static OrderedMap<string, List<PropertyEntity>> PropertiesOf(MapAssetData data)
    {
        var groups = new OrderedMap<string, List<PropertyEntity>>
        {
            [MapModel.EntityDefaultKey] = PropertyFactory.CreateAll(data.MapName, data.DefaultEntityInfo!.MapObjectGroupDatas),
        };
        foreach (var (name, group) in data.EventEntityInfo)
            groups[name] = PropertyFactory.CreateAll(data.MapName, group.MapObjectGroupDatas);
        return groups;
    }

    /// <summary>The grounds that are others at this point of the story.</summary>
    static Dictionary<int, int> CreateMapFootInfo(int mapId)
    {
        var now = new Dictionary<int, int>();
        foreach (var ground in Array.Find(MiscAssetDescAccessor.Desc?.map_foot_attribute ?? [], m => m.map_id == mapId)?.data ?? [])
        foreach (var change in ground.data)
            if (MapUtility.EnableRangeFlag(change.start_flag, change.end_flag))
                now[ground.foot_id] = change.foot_id;
        return now;
    }

    MapModel Create(LoadData request, MapAssetData data, OrderedMap<string, List<PropertyEntity>> groups)
    {
        var model = new MapModel(request.MapId, data, RootObject!);
        SetPictures(model);
        foreach (var (name, properties) in groups)
            model.SetEntities(name, CreateEntities(model, properties), [.. properties.Where(IsNoThing)]);
        SetMinimapIconIconTargetLayer([.. groups.Values.SelectMany(g => g)]);
        model.TelepoPoints = CreateTelepoPointList(model, groups.Values);
        model.SetActive(true);
        return model;
    }

    /// <summary>A script by its name: one of the map, or one that all maps have.</summary>
    public string? GetScriptData(string name) => (CurrentMapModel?.GetScript(name) ?? FieldResourceLoader.Instance.GetScript(name))?.Text;

    public void SetMapColliderEnabled(bool enabled)
    {
        foreach (var floor in (ReadOnlySpan<Layer>)[Layer.BottomLayer, Layer.GroundLayer, Layer.UpperLayer])
            CurrentMapModel?.MapColliderCreator.GetBaseLayer(floor)?.Active = enabled;
    }

    /// <summary>The map goes, with everything that was loaded for it.</summary>
    public void ClearCurrentMap()
    {
        CurrentMapModel?.Destroy();
        CurrentMapModel = null;
        FactoryMapBackground.Reset();
        ClearLooks();
        mapAssets.Release(FieldResourceLoader.Instance.Resident);
    }

    /// <summary>The field goes.</summary>
    public void Destroy()
    {
        ClearCurrentMap();
        FactoryMapBackground.Destroy();
        FieldEffectInstanceManager.Destroy();
        RootObject = null;
    }
}
