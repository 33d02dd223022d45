using BenchmarkDotNet.Attributes;
using Engine;
using Game.Tests.Data;
using Vorn.Data.Master;
using Vorn.Map;
namespace Benchmarks;

/// <summary>
/// From black to a map that is ready: a town with 60 people, and the land outside with 256 x 256 cells and 12 vehicles. The frames on the way count, too:
/// five of them take 80 ms. Goal: at most 150 ms together.
/// </summary>
public class MapBenchmarks
{
    Host? host;

    [Params("town", "land")] public string Map { get; set; } = "town";

    [GlobalSetup]
    public void Begin()
    {
        host = new Host(new() { Hidden = true });
        host.Step();
        bool isLand = Map == "land";
        Tables.Fill<Map>($"ID=1 asset_name=bench map_name=bench area_id=1 loop_type={(isLand ? 3 : 0)}");
        Tables.Fill<Vorn.Data.Master.Area>($"ID=1 map_type={(isLand ? 0 : 1)}");
        Tables.Fill<Transportation>([.. Enumerable.Range(1, 12).Select(i => $"ID={i} transportation_group_id={i} type_id={i}")]);
        Tables.Fill<Mapobject>("ID=1 asset_name=sailor");
        Write(isLand ? 256 : 64, isLand ? 12 : 0, isLand ? 10 : 60);
        MapLoadProcessor.GetMapManager().SetRootTransform(new("field"));
    }
    [GlobalCleanup] public void End() => host?.Dispose();

    static void Write(int size, int vehicles, int people)
    {
        var chance = new Chance(1);
        string Layer(int id, string name, Func<int> cell) => $$"""{"id":{{id}},"name":"{{name}}","width":{{size}},"height":{{size}},"data":[{{string.Join(',', Enumerable.Range(0, size * size).Select(_ => cell()))}}]}""";
        string Group(IEnumerable<string> layers, string name = "group") => $$"""{"name":"{{name}}","layers":[{{string.Join(',', layers)}}]}""";
        string[] floors = ["Bottom", "Ground", "Upper", "Ceil"];
        string Person(int id) => $$"""{"id":{{id}},"name":"p{{id}}","x":{{id % 16 * 16}},"y":{{(id / 16 + 2) * 16}},"width":16,"height":16,"properties":[{"name":"object_type","type":"int","value":"6"},{"name":"asset_id","type":"int","value":"1"},{"name":"direction","type":"int","value":"4"}]}""";
        var files = new Dictionary<string, string>
        {
            ["tile"] = $$"""{"width":{{size}},"height":{{size}},"tilewidth":16,"tileheight":16,"layers":[{{Group(floors.Select((f, i) => Layer(i, f + "Layer", () => chance.Int(0, 900))), "TileGroup")}}],"tilesets":[{"firstgid":1,"image":"","imagewidth":512,"imageheight":512,"tilewidth":16,"tileheight":16}]}""",
            ["col"] = Group(floors[..3].Select((f, i) => Layer(i, f + "Collision", () => chance.Int(0, 8) == 0 ? 1 : 0))),
            ["move"] = Group(Enumerable.Range(1, vehicles).Select(v => Layer(v, "GroundCollision", () => chance.Int(0, 8) == 0 ? 1 : 0))),
            ["ent"] = $$"""{"name":"things","layers":[{"id":1,"name":"GroundObject","objects":[{{string.Join(',', Enumerable.Range(1, people).Select(Person))}}]}]}""",
            ["package"] = """{"asset_group_name":"bench","map":[{"name":"bench","tilemap":"tile","collision":"col","transportation":"move","entity_default":"ent"}]}""",
        };
        Assets.Table = AddressTable.Read(Json.WriteMap(new Dictionary<string, string> { ["bench"] = Json.WriteMap(files.Keys.ToDictionary(k => k, k => "bench/" + k)) }));
        foreach (var (name, text) in files) Assets.Put("bench/" + name, new TextAsset(name, text));
    }

    [Benchmark]
    public int Load()
    {
        MapLoadProcessor.GetMapManager().ClearCurrentMap();
        MapLoadProcessor.Instance.Reset();
        var request = new LoadData();
        request.NextMapData(1, 1, ViewType.Normal);
        MapLoadProcessor.Instance.Start(request);
        int frames = 0;
        for (; !MapLoadProcessor.Instance.IsFinished; frames++) host!.Step();
        if (MapLoadProcessor.Instance.Failure is { } why) throw new InvalidOperationException(why);
        return frames;
    }
}
