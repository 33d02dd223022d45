/*
 * Builds a large looping tile map in memory and measures the field camera as it follows a walking
 * hero across it. Begin wakes the cameras of the boot scene, parses the made-up map, hands it to
 * the renderer, and ties renderer and hero to the following camera. Walk then moves the hero, the
 * camera and the view in that order and gathers the picture without drawing it. WalkAndDraw adds
 * the drawing to the same steps.
 */
using BenchmarkDotNet.Attributes;
using Engine;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Map;
using Vorn.Map.Renderer;

namespace Benchmarks;

/// <summary>
/// A steady walk over a map of 256 x 256 cells with four floors and moving tiles: scrolling, animation, and the picture up to the driver.
/// Goal: at most 4 ms a frame, no byte allocated.
/// </summary>
[MemoryDiagnoser]
public partial class FieldBenchmarks
{
    const int Size = 256;
    Host? host;
    int frame;
    partial MainViewMapRenderer view { get; set; }
    partial CameraFollowing following { get; set; }
    partial FieldEntity hero { get; set; }
    partial Camera camera { get; set; }

    [GlobalSetup]
    public void Begin()
    {
        host = new(new() { Hidden = true, Size = (1280, 720) });
        // Of the boot scene only the cameras are switched on; the step after it lets them wake
        // before CommonCamera.Instance is used below.
        foreach (var root in Assets.Get<Engine.Scene>("scenes/scene_boot/Boot.scene")!.Roots)
            if (root.Name == "camerasObject")
                root.Active = true;
        host.Step();
        string[] floors = ["BottomLayer", "GroundLayer", "UpperLayer", "CeilLayer"];
        // The sheet has 32 x 32 = 1024 tiles, and the cells hold 1 to 1000, so no cell points
        // outside it. As firstgid is 1, the animated tile 5 is cell value 6, which stands in 66
        // cells of each floor.
        var file = new TileMapData
        {
            width = Size,
            height = Size,
            tilewidth = 16,
            tileheight = 16,
            tilesets =
            [
                new()
                {
                    firstgid = 1,
                    image = "tiles.png",
                    imagewidth = 512,
                    imageheight = 512,
                    tilewidth = 16,
                    tileheight = 16,
                    tiles = [new() { id = 5, animation = [new() { tileid = 5, duration = 200 }, new() { tileid = 6, duration = 200 }] }],
                },
            ],
            layers = [new() { name = "TileGroup", layers = Array.ConvertAll(floors, f => new TileMapLayerData
                    {
                        name = f,
                        width = Size,
                        height = Size,
                        data = [.. Enumerable.Range(0, Size * Size).Select(i => i % 1000 + 1)],
                    }) }],
        };
        var range = new MapRange(0, 0, Size, Size);
        var group = MapUtility.ParseMapTileGroupData(file, MapConstants.LoopType.All, range);
        group.TileTexture = new("tiles", 512, 512);
        // Three columns are given, and Length - 3 commas add the rest as empty ones, so the row
        // keeps its full width when the table gains columns. The text starts with a line break
        // because the first line is the place of the header.
        MasterManager.SetMaster(
            MasterBase.Parse<Vorn.Data.Master.Map>("\r\n1,big,big" + new string(',', Vorn.Data.Master.Map.Table.Columns.Length - 3))
        );
        view = new Node("view").Add<MainViewMapRenderer>();
        view.CreateInstance(FrontRenderTarget.GetSize(FrontRenderTarget.Type.kField));
        view.Setup(new(1, new("big") { MapRange = range, TileInfo = new(file, group) }, new Node("maps")), new(), null);
        view.Reset();
        camera = CommonCamera.Instance!.CameraFieldTileMap;
        CommonCamera.Instance.CameraFieldMain.Node.Active = true;
        following = CommonCamera.Instance.CameraFieldMain.Node.Get<CameraFollowing>()!;
        following.SetMapSize(file, range);
        following.SetIsMapLoop(true, true);
        following.Ground = view;
        following.SetupMoveCallbackEntity(hero = new Node("hero").Add<FieldScrollDummyEntity>());
    }

    [GlobalCleanup]
    public void End() => host!.Dispose();

    [Benchmark]
    public void Walk()
    {
        // The hero goes one unit right a frame and one up every third. frame has already grown
        // when y is worked out: the first call gives (-1000, 0), the third (-998, 1). After 2000
        // frames x jumps back to -1000.
        hero.Node.Place = new(frame++ % 2000 - 1000, frame / 3 % 1000, 0);
        following.UpdateController(default);
        view.UpdateEntity();
        camera.Gather();
        // Walk draws nothing, so what was gathered is dropped here and does not pile up over the
        // calls.
        Batch.Clear();
    }

    /// <summary>The same until the last pixel is there; on a machine without a graphics card the processor draws it.</summary>
    [Benchmark]
    public void WalkAndDraw()
    {
        Walk();
        camera.Draw();
        // Reading one pixel back makes the call last until the picture is done.
        FrontRenderTarget.GetRenderTex(FrontRenderTarget.Type.kField).Pixel(0, 0);
    }
}
