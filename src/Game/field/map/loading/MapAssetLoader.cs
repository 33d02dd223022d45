/*
 * Loads the text files that a map names and turns them into one MapAssetData. Load asks for all
 * the files at once, waits for them, keeps them in texts and then runs Parse in the background.
 * Parse works in two parallel rounds: the first reads the raw layers, the second makes what also
 * needs the map's range. The file contents come to both rounds through texts, which is filled
 * before they start and only read afterwards. A file that is missing or cannot be read ends the
 * load with a MapLoadException.
 */
using System.Globalization;
using Engine;
using Vorn.Data.Master;
using Vorn.Management;
using static Vorn.Map.MapConstants;

namespace Vorn.Map;

/// <summary>Reads one map of a package: first all its files, then, on other threads, what the game makes of them.</summary>
sealed class MapAssetLoader(AssetMapPackage package, AssetMapPackageData map)
{
    /// <summary>
    /// Keyed by asset name, for inline elements too. Parse reads it from several threads without a
    /// lock, so nothing may be added once Parse has begun.
    /// </summary>
    readonly Dictionary<string, TextAsset> texts = [];

    /// <summary>What it depends on beside its files: the kind of map, and grounds that the story has changed.</summary>
    public LoopType LoopType { get; init; }
    public bool IsWorld { get; init; }
    /// <summary>
    /// From the old number of a ground to its new one; empty when no ground has changed.
    /// </summary>
    public IReadOnlyDictionary<int, int> ConversionFootId { get; init; } = new Dictionary<int, int>();

    /// <summary>
    /// The token ends the wait and is handed to the background task, but Parse does not take it, so
    /// a parse that has begun is not broken off from within.
    /// </summary>
    public async Task<MapAssetData> Load(CancellationToken cancelled = default)
    {
        // An empty name means that the map has no such file; both loops below leave those out.
        string[] files =
        [
            map.tilemap,
            map.collision,
            map.sub_collision,
            map.attribute,
            map.transportation,
            map.encount,
            map.hidden_passage,
            map.damage,
            map.stands,
            map.entity_default,
        ];
        // An element with inline text carries its content as Base64, so it is never requested,
        // only decoded further down.
        AssetPackageElement[] elements = [.. map.entity, .. map.script, .. map.encount_others, .. map.route_instruction];
        var loading = new AssetSet();
        foreach (string file in files.Concat(elements.Where(e => e.inline is null).Select(e => e.asset)).Where(f => f != ""))
            if (!loading.Request<TextAsset>(package.asset_group_name, file, optional: true))
                throw Missing(file);
        await Wait.Until(() => loading.IsLoaded).Unless(cancelled);
        foreach (string file in files.Where(f => f != ""))
            texts[file] = TextOf(file);
        foreach (var e in elements)
            texts[e.asset] = e.inline is null ? TextOf(e.asset) : new(e.asset, Convert.FromBase64String(e.inline));
        loading.Release();
        return await Tasks.InBackground(Parse, cancelled);
    }

    TextAsset TextOf(string file) => AssetSet.Get<TextAsset>(package.asset_group_name, file) ?? throw Missing(file);

    MapLoadException Missing(string file) => new(map.name, $"there is no asset {package.asset_group_name}/{file}");

    MapAssetData Parse()
    {
        var data = new MapAssetData(map.name);
        TileMapData? tiles = null;
        TileMapLayerGroupData? things = null,
            walls = null,
            vehicles = null;
        // Each action sets a variable of its own, so no lock is needed. ReadVehicles parses its
        // own copies of sub_collision and attribute, and what it changes in vehicles does not
        // reach the layers that ReadTheRest reads.
        InParallel(
            () => tiles = Read<TileMapData>(map.tilemap),
            () => things = Read<TileMapLayerGroupData>(map.entity_default),
            () => walls = Read<TileMapLayerGroupData>(map.collision),
            () => vehicles = ReadVehicles()
        );
        // Null here means that the map gives no name for the file, since a file that cannot be
        // read has already thrown. Only vehicles may be missing.
        if (tiles is null || things is null || walls is null)
            throw new MapLoadException(
                map.name,
                $"it needs a tilemap, a collision and an entity_default in {package.asset_group_name}/{AssetMapPackage.AssetPackageName}"
            );

        // The range has to be known before the second round, because nearly all of its actions
        // take it.
        var range = data.MapRange = MapUtility.ParseMapRange(things, new(0, 0, tiles.width, tiles.height));
        data.TransportationInfo = vehicles is null ? null : new(vehicles);
        var (loopH, loopV) = MapUtility.GetIsLoop(LoopType);
        // Each action fills different members of data. The walls go to two actions at once, so a
        // parser that began to change them would disturb the other.
        InParallel(
            () => data.TileInfo = Made(map.tilemap, () => new MapTileInfo(tiles, MapUtility.ParseMapTileGroupData(tiles, LoopType, range))),
            () =>
                data.CollsionInfo = Made(map.collision, () =>
                    new MapCollisionInfo(walls, IsWorld ? null : MapUtility.ParseMapCollisionGroupData(walls, LoopType, range))
                ),
            () =>
                data.CollisionMappingData = Made(map.collision, () => MapUtility.ParseMapCollisionMappingData(walls, range, loopH, loopV)),
            () =>
                data.DefaultEntityInfo = Made(map.entity_default, () =>
                    new MapEntityInfo(things, MapUtility.ParseMapObjectGroupData(things, range))
                ),
            () => ReadTheRest(data, range, loopH, loopV)
        );
        return data;
    }

    void ReadTheRest(MapAssetData data, MapRange range, bool loopH, bool loopV)
    {
        if (Read<TileMapLayerGroupData>(map.sub_collision) is { } sub)
            data.SubCollisionInfo = new(sub);
        if (Read<TileMapLayerGroupData>(map.damage) is { } damage)
            data.DamageFloorInfo = new(damage);
        if (IsWorld && Read<TileMapLayerGroupData>(map.attribute) is { } grounds)
        {
            // Changes the first layer in place, before AttributeInfo is made from it. With 5
            // turned into 9, the cells 5, 3, 5 become 9, 3, 9; a ground without an entry stays as
            // it is.
            foreach (ref int cell in (grounds.layers.FirstOrDefault()?.data ?? []).AsSpan())
                cell = ConversionFootId.GetValueOrDefault(cell, cell);
            data.AttributeInfo = new(grounds);
        }
        if (Read<TileMapLayerGroupData>(map.hidden_passage) is { } hidden)
        {
            data.HiddenPassageLayerGroupData = hidden;
            data.HiddenPassageMappingData = Made(map.hidden_passage, () =>
                MapUtility.ParseHiddenPassageMappingData(hidden, range, loopH, loopV)
            );
        }
        data.Stands = Read<StandingThings>(map.stands);
        data.EncountGridData = Read<EncountGridData>(map.encount);
        foreach (var e in map.encount_others)
            if (Read<EncountGridData>(e.asset) is { } grid)
                data.EncountGridOthers[e.name] = grid;
        foreach (var e in map.entity)
            if (Read<TileMapLayerGroupData>(e.asset) is { } group)
                data.EventEntityInfo[e.name] = new(group, MapUtility.ParseMapObjectGroupData(group, range));
        foreach (var e in map.script)
            data.ScriptList[e.name] = texts[e.asset];
        // The id is what follows the last underscore: "route_12" gives 12, and a name without an
        // underscore must be a number as a whole. TryAdd also refuses an id already taken, so
        // "a_7" and "b_7" together stop the load.
        foreach (var e in map.route_instruction)
            if (
                !int.TryParse(e.name[(e.name.LastIndexOf('_') + 1)..], CultureInfo.InvariantCulture, out int id)
                || !data.RouteMoveInstructions.TryAdd(
                    id,
                    Made(e.asset, () =>
                        FactoryRouteMoveInstruction.CreateRouteMoveInstructionStructure(
                            Json.Read<RouteMoveInstructionDataList>(texts[e.asset].Text) ?? new()
                        )
                    )
                )
            )
                throw new MapLoadException(
                    map.name,
                    $"{package.asset_group_name}/{e.asset}: \"{e.name}\" has no number of its own at its end"
                );
    }

    /// <summary>What stops each vehicle: as the file says, but for walls that only feet meet, and for grounds that have changed.</summary>
    TileMapLayerGroupData? ReadVehicles()
    {
        if (Read<TileMapLayerGroupData>(map.transportation) is not { layers.Length: > 0 } vehicles)
            return null;
        // Walls that are not 0 overwrite the layer of those on foot: own 0, 1, 0 with walls 2, 0,
        // 0 becomes 2, 1, 0. The walls must have at least as many cells as that layer.
        if (
            Read<TileMapLayerGroupData>(map.sub_collision)?.layers.FirstOrDefault()?.data is { } walls
            && Array.Find(vehicles.layers, l => l.id == MapUtility.Feet?.TransportationGroupId)?.data is { } own
        )
            for (int i = 0; i < own.Length; i++)
                if (walls[i] != 0)
                    own[i] = walls[i];
        // Runs after the step above, so on a changed ground its result replaces a wall written
        // there. If 5 has become 9, each cell of ground 5 gets 0 where TypeAt(9) is 1, and 1
        // otherwise; cells of unchanged grounds keep their value.
        if (ConversionFootId.Count > 0 && Read<TileMapLayerGroupData>(map.attribute)?.layers.FirstOrDefault()?.data is { } grounds)
            foreach (var layer in vehicles.layers)
            {
                var passable = MasterManager.GetData<TransportationGroup>(layer.id)
                    ?? throw new MapLoadException(map.name, $"the tables have no vehicle group {layer.id}");
                for (int i = 0; i < grounds.Length; i++)
                    if (ConversionFootId.TryGetValue(grounds[i], out int now))
                        layer.data[i] = passable.TypeAt(now) == 1 ? 0 : 1;
            }
        return vehicles;
    }

    /// <summary>Null for a file that the map does not have.</summary>
    T? Read<T>(string file)
        where T : class, IJsonRecord, new() =>
        file == "" ? null : Made(file, () => Json.Read<T>(texts[file].Text) ?? throw new FormatException("it is empty"));

    /// <summary>Whatever goes wrong is told with the file that it comes from.</summary>
    T Made<T>(string file, Func<T> make)
    {
        // A MapLoadException already names the map and the problem, so it passes unwrapped; others
        // are wrapped and kept as the cause.
        try
        {
            return make();
        }
        catch (Exception e) when (e is not MapLoadException)
        {
            throw new MapLoadException(map.name, $"{package.asset_group_name}/{file}: {e.Message}", e);
        }
    }

    static void InParallel(params Action[] work)
    {
        try
        {
            Parallel.Invoke(work);
        }
        catch (AggregateException all)
        {
            // Parallel.Invoke gathers failures in an AggregateException. Throwing the first one
            // itself lets MapLoadProcessor recognise a MapLoadException and show its message;
            // further failures are dropped.
            throw all.InnerExceptions[0];
        }
    }
}
