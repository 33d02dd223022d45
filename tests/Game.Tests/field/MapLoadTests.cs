/*
 * Loads whole maps through MapLoadProcessor and checks what stands on them, what a failed load
 * reports and what is left after clearing. The constructor fills the tables and gives the map
 * manager its root node. Load then sends one request and steps the host until the processor is
 * finished. Processor and manager are reached through statics, so Dispose has to take the manager
 * down before the next test.
 */
using Engine;
using Game.Tests.Data;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Map;

namespace Game.Tests.Field;

/// <summary>Maps from the game's own files.</summary>
[Trait("Speed", "Slow")]
public sealed class MapLoadTests : IDisposable
{
    readonly Host host = new(new() { Hidden = true });

    public MapLoadTests()
    {
        // Map 1 loads. Map 2 names a map that town lacks, map 3 a package that fails, and id 9,
        // used below, has no row at all.
        Tables.Fill<Vorn.Data.Master.Map>(
            "ID=1 asset_name=town map_name=quay area_id=1",
            "ID=2 asset_name=town map_name=nowhere",
            "ID=3 asset_name=moon map_name=crater"
        );
        Tables.Fill<Vorn.Data.Master.Area>("ID=1 map_type=1");
        // Objects on the map look up their asset_id here, and an id without a row throws, so ids 1
        // to 40 all get the same sailor.
        Tables.Fill<Mapobject>([.. Enumerable.Range(1, 40).Select(id => $"ID={id} asset_name=sailor")]);
        Tables.Fill<Transportation>("ID=1 type_id=1 transportation_group_id=1");
        MapLoadProcessor.GetMapManager().SetRootTransform(new("field"));
    }

    public void Dispose()
    {
        MapLoadProcessor.DestroyMapManager();
        host.Dispose();
    }

    /// <summary>
    /// Returns null when loading fails; the reason is then in MapLoadProcessor.Instance.Failure.
    /// </summary>
    MapModel? Load(int map, int point = 1)
    {
        var request = new LoadData();
        request.NextMapData(map, point, ViewType.Normal);
        host.Step(); // a frame makes this the game's thread
        MapLoadProcessor.Instance.Start(request);
        host.Until(() => MapLoadProcessor.Instance.IsFinished);
        return MapLoadProcessor.GetMapManager().CurrentMapModel;
    }

    [Fact]
    public void The_quay_is_there_with_all_who_live_on_it()
    {
        var quay = Load(1)!;
        Assert.Null(MapLoadProcessor.Instance.Failure);
        Assert.True(quay.RootObject!.IsShown);
        Assert.IsType<FieldNonPlayer>(quay.GetEntitysDefault()!.Find(e => e.Node.Name == "bram"));
        var entry = MapManager.SearchPointInEntity(quay.GetEntitysDefault()!, 1)!;
        Assert.Equal((4, Layer.GroundLayer), (entry.Property!.Direction, MapManager.GetEntityLayer(entry)));
    }

    [Theory]
    [InlineData(2, "nowhere", "town")]
    [InlineData(3, "crater", "moon/package")]
    [InlineData(9, "9", "tables")]
    public void A_broken_map_says_what_is_wrong(int map, string name, string problem)
    {
        Assert.Null(Load(map));
        Assert.Contains($"\"{name}\"", MapLoadProcessor.Instance.Failure);
        Assert.Contains(problem, MapLoadProcessor.Instance.Failure);
    }

    /// <summary>
    /// A text cut off in the middle, one without layers and an empty one each end in a failure
    /// naming the file, not in an exception out of Load.
    /// </summary>
    [Theory]
    [InlineData("quay_col", "{\"layers\":[{")]
    [InlineData("quay_tile", "{\"width\":24,\"height\":9}")]
    [InlineData("quay_ent", "")]
    public void So_does_a_broken_file(string file, string text)
    {
        Assets.Put(Assets.Table.Find("town", file)!, new TextAsset(file, text));
        Assert.Null(Load(1));
        Assert.Contains($"town/{file}", MapLoadProcessor.Instance.Failure);
    }

    [Fact]
    public void One_map_follows_another()
    {
        var manager = MapLoadProcessor.GetMapManager();
        // Several rounds show that clearing and Reset leave the processor ready for another
        // request. The checks come one frame after the clearing.
        for (int i = 0; i < 3; i++)
        {
            var quay = Load(1)!;
            manager.ClearCurrentMap();
            MapLoadProcessor.Instance.Reset();
            host.Step();
            Assert.Null(quay.RootObject);
            Assert.Empty(quay.GetEntitysDefault()!.Living());
        }
        Assert.DoesNotContain(manager.RootObject!.Children.ToArray(), n => n.Name == "quay");
    }
}
