/*
 * Builds a small map in memory and shows it through the game's cameras, renderer and filters, so
 * that tests can compare snapshots with reference pictures. The constructor does the whole setup
 * in a fixed order: host and cameras, map data, factory, renderer, filters, entities, and last the
 * camera's follower. Layers can be changed only in the paint callback, which runs before the map's
 * file is put together. Afterwards a test moves Hero, calls Step and then Check. Cameras, entities
 * and the shaders' time are static, so one coast should be disposed before the next begins.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;
using Engine.Tests;
using Game.Tests.Data;
using Vorn.Camera;
using Vorn.Entity;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using Vorn.Map.Custom;
using Vorn.Map.Filter;
using Vorn.Map.Renderer;

namespace Game.Tests.Field;

/// <summary>A piece of coast under the game's own cameras, which follow somebody who cannot be seen.</summary>
sealed partial class Coast : IDisposable
{
    /// <summary>
    /// Counted in cells of 16 units, so the map is 480 by 288 units, larger than a view of 320 by
    /// 180, and leaves the camera room to move.
    /// </summary>
    public const int Width = 30,
        Height = 18;

    readonly Host host;
    public partial CameraFollowing Follower { get; private set; }

    public Coast((int, int) size, Action<Layers>? paint = null, MapConstants.LoopType loops = MapConstants.LoopType.None)
    {
        host = new Host(
            new()
            {
                Hidden = true,
                Size = size,
                Seed = 1,
            }
        );
        // A fixed time and the seed above make moving shaders draw the same picture on each run.
        Shader.Time = 1.3;
        // The roots of the boot scene other than the cameras are left as they are; Cameras is used
        // right after the step below.
        foreach (var root in Assets.Get<Engine.Scene>("scenes/scene_boot/Boot.scene")!.Roots)
            if (root.Name == "camerasObject")
                root.Active = true;
        host.Step();
        Cameras.ShowOnly(CommonCamera.CameraType.FieldMain, CommonCamera.CameraType.FieldTileMap);
        FrontRenderTarget.SetFieldTarget(false, true);

        var layers = new Layers();
        // Runs before layers.All is read; without a callback there is just the ground.
        paint?.Invoke(layers);
        var file = new TileMapData
        {
            width = Width,
            height = Height,
            tilewidth = 16,
            tileheight = 16,
            layers = layers.All,
            tilesets =
            [
                new()
                {
                    // Numbers of tiles start at 1, and a 0 in the data leaves its cell empty. The
                    // sheet of 160 by 192 holds ten by twelve tiles, so the last is 120.
                    firstgid = 1,
                    image = "coast.png",
                    imagewidth = 160,
                    imageheight = 192,
                    tilewidth = 16,
                    tileheight = 16,
                },
            ],
        };
        Range = new(0, 0, Width, Height);
        var group = MapUtility.ParseMapTileGroupData(file, loops, Range);
        foreach (var tiles in group.MapTileGroupLayerDatas.Select(l => l.MapTileProperty).OfType<MapTileProperty>())
            (tiles.OpaqueShader, tiles.TransparentShader) = (Shader.Named(tiles.opaque_shader), Shader.Named(tiles.transparent_shader));
        group.TileTexture = Tiles();
        // The id here has to agree with the 1 given to MapModel and SetCurrentMap below.
        Tables.Fill<Vorn.Data.Master.Map>($"id=1 map_name=coast asset_name=coast loop_type={(int)loops}");
        var map = new MapModel(1, new("coast") { MapRange = Range, TileInfo = new(file, group) }, new Node("maps"));

        var factory = new FactoryMapBackground();
        factory.SetCurrentMap(1);
        // A layer whose shader is an empty string is passed over and gets none from here.
        foreach (var layer in group.MapTileGroupLayerDatas)
            if (layer.SceneryProperty is { opaque_shader: not "" and var shader })
                factory.SetShader(layer.LayerName, Shader.Named("Vorn/" + shader));
        // The names end in ".png", as in the image field that Layers.Scenery writes, which is how
        // a layer and its picture share a key.
        foreach (var (name, picture) in layers.Pictures)
            factory.AddScenerySprite(name, Whole(picture));
        // A round light whose alpha falls in steps of a fifth: 28 dots from the middle, 1.2 - 28 /
        // 56 is 0.7, which is cut down to 0.6. Beyond 56 dots nothing is left.
        factory.AddMaskSprite(
            "lamp",
            Whole(
                Picture(128, 128, (x, y) =>
                    new(1, 1, 1, MathF.Floor(Math.Clamp(1.2f - Vector2.Distance(new(x, y), new(63.5f)) / 56, 0, 1) * 5) / 5)
                )
            )
        );
        // Both loops together give four shaders, such as ForegroundOpaqueShader and
        // ForegroundAlphaMaskTransparentShader.
        foreach (string name in (string[])["Foreground{0}Shader", "ForegroundAlphaMask{0}Shader"])
        foreach (string half in (string[])["Opaque", "Transparent"])
            factory.AddForegroundShader(string.Format(name, half), Shader.Named(string.Format(name, half)));

        Renderer = new Node("renderer").Add<MainViewMapRenderer>();
        // The size is that of the field's render target, so SetFieldTarget has to come first.
        Renderer.CreateInstance(FrontRenderTarget.GetSize(FrontRenderTarget.Type.kField));
        Renderer.Setup(map, factory, Custom);
        Renderer.Reset();
        Filters.CreateFilterEntity(new Node("map"));
        Filters.SetOnChangeFilterColorListener(Renderer.SetFilterColor);

        // The manager outlives a single coast, so it is emptied and set to the field's phase
        // before anyone is registered.
        EntityManager.Instance.UnregisterEntityAll();
        EntityManager.Instance.SwitchCurrentUpdateTargetEntities(EntityUpdateAttribute.Field, false);
        EntityManager.Instance.RegisterEntity([Renderer, .. Filters.UseFilterDefault(Range, null)]);
        Follower = Cameras.CameraFieldMain.Node.Get<CameraFollowing>()!;
        Follower.SetMapSize(file, Range);
        // All sets both directions, None neither.
        Follower.SetIsMapLoop(
            loops is MapConstants.LoopType.Horizontal or MapConstants.LoopType.All,
            loops is MapConstants.LoopType.Vertical or MapConstants.LoopType.All
        );
        Follower.Ground = Renderer;
        Follower.SetupMoveCallbackEntity(Hero = new Node("hero").Add<FieldScrollDummyEntity>());
    }

    public MapRange Range { get; }
    public partial FieldEntity Hero { get; private set; }
    public partial MainViewMapRenderer Renderer { get; private set; }
    public MapCustomProperties Custom { get; } = new();
    public FilterManager Filters { get; } = new();
    static CommonCamera Cameras => CommonCamera.Instance!;

    /// <summary>
    /// One turn updates the entities, then the camera that follows Hero, then the shader effects;
    /// the host steps last, so that the frame has these changes in it.
    /// </summary>
    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            EntityManager.Instance.UpdateEntities();
            Follower.UpdateController(default);
            Custom.UpdateShaderEffects();
            host.Step();
        }
    }

    /// <summary>
    /// The path of the calling test is handed on by name; left out, it would become the path of
    /// this class.
    /// </summary>
    public void Check(string name, [CallerFilePath] string here = "") => Reference.Check(host.Snapshot(), name, here: here);

    public void Dispose()
    {
        // The fixed time is static and would otherwise stay for whatever runs next.
        Shader.Time = null;
        host.Dispose();
    }

    public static Sprite Whole(Texture t) => new(t, new(0, 0, t.Width, t.Height), new(.5f));

    /// <summary>
    /// Asks paint for each dot and packs its colour into four bytes, row by row. In a picture 128
    /// wide, byte 520 belongs to dot 130, which is x = 2, y = 1.
    /// </summary>
    public static Texture Picture(int width, int height, Func<int, int, Color> paint)
    {
        var pixels = new byte[width * height * 4];
        for (int i = 0; i < pixels.Length; i += 4)
            BitConverter.TryWriteBytes(pixels.AsSpan(i), paint(i / 4 % width, i / 4 / width).Packed);
        return new("picture", width, height, pixels);
    }

    /// Art lies beside the tests of shaders.
    public static string Shaders([CallerFilePath] string here = "") =>
        Path.Combine(Path.GetDirectoryName(here)!, "../../shaders/Studio.cs");

    /// The shore above, and below it only its water.
    static Texture Tiles()
    {
        byte[] shore = Studio.Art("shore", Shaders()).Read(),
            water = [.. shore];
        // The copy keeps just what is clearly blue: with red 60 and blue 120 a dot stays, since
        // 120 is above both 96 and 100; with blue 90 it becomes transparent.
        for (int i = 0; i < water.Length; i += 4)
            water[i + 3] = (byte)(water[i + 2] > water[i] * 1.6 && water[i + 2] > 100 ? 255 : 0);
        // Rows run from the bottom up, so the water, though first in the bytes, lies below. Each
        // half has 60 tiles: the shore gets numbers 1 to 60, the water 61 to 120.
        return new("coast", 160, 192, [.. water, .. shore]);
    }

    /// <summary>What the map's file says.</summary>
    public sealed class Layers
    {
        readonly List<TileMapLayerGroupData> all = [];
        public List<(string Name, Texture Picture)> Pictures { get; } = [];
        /// <summary>
        /// A test may empty single cells by writing 0, or put in another array of Width * Height
        /// numbers.
        /// </summary>
        public int[] Ground { get; set; } = Shore(1);
        /// <summary>
        /// While this is null, the map has no water layer at all.
        /// </summary>
        public TileMapCustomPropertyData[]? Water { get; set; }

        /// <summary>
        /// Put together anew at each reading: ground, then water, then scenery in the order in
        /// which it was added.
        /// </summary>
        internal TileMapLayerGroupData[] All =>
            [
                Group("TileGroup", "GroundLayer", Ground),
                .. Water is null ? [] : new[] { Group("WaterGroup", "GroundWater", Shore(61), Water) },
                .. all,
            ];

        /// <summary>
        /// Repeats a block of ten by six tiles over the map. With first = 1, the cell x = 12, y = 7
        /// gets 1 + 2 + 10 = 13.
        /// </summary>
        static int[] Shore(int first) =>
            [.. from y in Enumerable.Range(0, Height) from x in Enumerable.Range(0, Width) select first + x % 10 + y % 6 * 10];

        static TileMapLayerGroupData Group(string name, string layer, int[] data, TileMapCustomPropertyData[]? properties = null) =>
            new()
            {
                name = name,
                properties = properties,
                layers =
                [
                    new()
                    {
                        name = layer,
                        width = Width,
                        height = Height,
                        data = data,
                    },
                ],
            };

        /// <summary>
        /// Enters the scenery twice, as an image layer of the file and as a picture for the
        /// factory, because the file holds no more than the name.
        /// </summary>
        public void Scenery(string name, Texture picture, params ReadOnlySpan<(string Name, string Type, string Value)> values)
        {
            all.Add(
                new()
                {
                    name = name,
                    type = "imagelayer",
                    image = name + ".png",
                    properties = Properties(values),
                }
            );
            Pictures.Add((name + ".png", picture));
        }

        /// <summary>
        /// Values stay text, with their type beside them, as the map's file has them. No values
        /// give an empty array, not null.
        /// </summary>
        public static TileMapCustomPropertyData[] Properties(params ReadOnlySpan<(string Name, string Type, string Value)> values)
        {
            var all = new TileMapCustomPropertyData[values.Length];
            for (int i = 0; i < all.Length; i++)
                all[i] = new()
                {
                    name = values[i].Name,
                    type = values[i].Type,
                    value = values[i].Value,
                };
            return all;
        }
    }
}
