/*
 * Checks how assets are found by group and name, how loads are polled, and when shared holds let
 * an asset go. A small address table and one text asset put in memory replace the real ones, and
 * log lines are collected in a list so that tests can check what was reported. The table, the
 * assets and the log sink are static, so the constructor sets them and Dispose puts them back or
 * clears them.
 */
using Engine;
using Vorn.Management;
using Vorn.Systems.Effect;

namespace Vorn.Tests;

/// Assets by group and key, and the holds that several have on one.
[Trait("Speed", "Slow")]
public sealed class ResourceTests : IDisposable
{
    readonly Host host = new(new() { Hidden = true });
    /// <summary>
    /// Field initialisers run before the constructor body, so this keeps the sink that was there
    /// before the test's own replaces it.
    /// </summary>
    readonly Action<string> sink = Log.Sink;
    readonly List<string> log = [];
    static ResourceManager resources => ResourceManager.Instance!;

    public ResourceTests()
    {
        // Two names in "town" share one address, and "gone" has an address with no asset put under
        // it.
        Assets.Table = AddressTable.Read(
            Map(
                ("town", Map(("text", "t/text"), ("same", "t/text"), ("gone", "t/gone"))),
                ("empty", Map()),
                ("effects", Map(("first", "EffectPrefab.tree"), ("second", "fire/EffectPrefab.tree"))),
                (EffectVertexColorDictionary.MeshGroupName, Map(("package", "t/package")))
            )
        );
        Put("t/text");
        new Node("resources").Add<ResourceManager>();
        // Set last, so that messages from the setup stay out of the list the tests count.
        Log.Sink = log.Add;
    }

    static void Put(string address) => Assets.Put(address, new TextAsset(address, "here"));

    static string Map(params (string, string)[] pairs) => Json.WriteMap(pairs.Select(p => KeyValuePair.Create(p.Item1, p.Item2)));

    public void Dispose()
    {
        Log.Sink = sink;
        foreach (string address in new[] { "t/text", "t/gone", "t/package", "" })
            Assets.Release(address);
        host.Dispose();
        Assets.Table = null;
    }

    /// <summary>
    /// An unknown name in a known group is refused before any request, but an unknown group is
    /// still requested and fails later. A failed request also calls DelegateCompleted once.
    /// </summary>
    [Theory]
    [InlineData("town", "text", true, true, null)]
    [InlineData("town", "same", true, true, null)] // two names, one file
    [InlineData("town", "gone", true, false, "'t/gone', asked for by ResourceTests")] // the file is missing
    [InlineData("town", "none", false, false, "アセットのパス取得に失敗しています（groupName = town, assetName = none)")]
    [InlineData("none", "text", true, false, "asked for by ResourceTests as none/text")]
    public void Whoever_polls_learns_how_a_load_ended(string group, string name, bool isRequested, bool isThere, string? told)
    {
        var loader = new AssetLoader();
        int calls = 0;
        loader.DelegateCompleted = (_, _) => calls++;
        loader.LoadAsset<TextAsset>(group, name);
        // Right after LoadAsset a refused load is already complete, while a requested one needs
        // frames.
        Assert.Equal(!isRequested, loader.IsCompleted());
        resources.SetAssetLoaderTask(loader);
        host.Step(3);
        Assert.True(loader.IsCompleted());
        Assert.Equal(isRequested ? 1 : 0, calls);
        if (isRequested)
            Assert.Equal(isThere, resources.GetAssetData<TextAsset>(group, name) is not null);
        if (told is null)
            Assert.Empty(log);
        else
            Assert.Contains(told, Assert.Single(log));
    }

    [Fact]
    public void Questions_about_names_that_nobody_knows()
    {
        // Unknown names are answered differently: an exception for a name in a known group, an
        // empty path for an unknown group, and "completed" for a group that is unknown or empty.
        Assert.Throws<FileNotFoundException>(() => resources.CheckLoadAssetCompleted("town", "none"));
        Assert.Equal("", ResourceManager.GetPath("none", "text"));
        Assert.True(resources.CheckGroupLoadAssetCompleted("none") && resources.CheckGroupLoadAssetCompleted("empty"));
        Assert.False(resources.RequestLoadAssetBundle<TextAsset>("town", "none", optional: true));
        // Single also proves that the questions before the optional request logged nothing.
        Assert.StartsWith("アセットのパス（groupName = town, assetName = none) は存在しなかった", Assert.Single(log));
    }

    [Fact]
    public void A_group_is_released_but_for_what_is_kept()
    {
        resources.RequestGroupLoadAssetBundle("town");
        host.Step();
        // The group counts as complete although the file of "gone" is missing, so a missing file
        // does not hold up those who wait.
        Assert.True(resources.CheckGroupLoadAssetCompleted("town"));
        // Asking for the wrong type gives null and a log line, not an exception.
        Assert.Null(resources.GetAssetData<Texture>("town", "text"));
        Assert.Contains("Type is different", log[^1]);
        resources.DestroyGroupAsset("town", ["text", "same"]);
        Assert.True(resources.CheckLoadAssetCompleted("town", "text"));
        Assert.False(resources.CheckLoadAssetCompleted("town", "gone"));
        // Both names lead to t/text, so destroying "same" unloads "text" as well, even though it
        // was kept a moment ago.
        resources.DestroyAsset("town", "same");
        Assert.False(resources.CheckLoadAssetCompleted("town", "text"));
        Assert.Null(resources.GetAssetData<TextAsset>("town", "text"));
        Assert.Contains("Loading is incomplete", log[^1]);
    }

    [Fact]
    public void The_last_hold_on_an_asset_unloads_it()
    {
        bool isLoaded() => resources.CheckLoadAssetCompleted("town", "text");
        var system = new SharedSystem();
        // Push registers the asset and gives the first hold; Pull adds a second under the same
        // group and name.
        var first = system.Push("town", "text", Assets.Get<TextAsset>("t/text")!);
        var second = system.Pull("town", "text")!;
        // Holds go by name, not by file: "same" has the same address but was not pushed.
        Assert.Null(system.Pull("town", "same"));
        Assert.NotNull(first.GetAssetOrDefault<TextAsset>());
        // A TextAsset is an object too, yet asking for the base type gives null.
        Assert.Null(first.GetAssetOrDefault<object>());

        first.Dispose();
        first.Dispose(); // gives up no hold of the other
        Assert.True(isLoaded() && first.Asset is null && second.Asset is not null && !second.IsDispose);
        second.Dispose();
        // Pulling after the last hold is gone still returns an entry, but one that is disposed.
        Assert.True(!isLoaded() && second.IsDispose && system.Pull("town", "text")!.IsDispose);
        system.Destroy();
        Assert.Empty(log);

        // The asset was unloaded above, so it is put back. With Inline set, disposing leaves it
        // loaded.
        Put("t/text");
        new SharedAsset(Assets.Get<TextAsset>("t/text")!, "town", "text") { Inline = true }.Dispose();
        Assert.True(isLoaded());
        // This hold is not disposed, so Destroy reports it by group and name.
        system.Push("town", "text", "held");
        system.Destroy();
        Assert.Equal("SharedSystem#Destroy >>> Not dispose assets! count=1\ntown:text\n", Assert.Single(log));
    }

    [Fact]
    public void Meshes_of_effects_get_their_colours_from_the_package()
    {
        var colors = EffectVertexColorDictionary.Instance;
        // The package has an address but no content yet, so Initialize throws; once it is put, the
        // same call succeeds.
        Assert.Throws<InvalidOperationException>(colors.Initialize);
        Assets.Release("t/package");
        Assets.Put(
            "t/package",
            new TextAsset("package", """{"datas":[{"name":"leaf","colors":[{"r":255,"g":0,"b":0,"a":255},{"r":1,"g":2,"b":3,"a":4}]}]}""")
        );
        colors.Initialize();
        // Red is the lowest byte and alpha the highest: 1, 2, 3, 4 becomes 0x04030201. A mesh the
        // package doesn't name gets all bits set.
        Assert.Equal([0xFF0000FFu, 0x04030201u], Colored("leaf"));
        Assert.Equal([uint.MaxValue, uint.MaxValue], Colored("stone"));

        uint[] Colored(string name)
        {
            var mesh = new Mesh(name);
            mesh.Resize(2, 0);
            colors.AttachmentVertexColor(mesh);
            return mesh.Tints.ToArray();
        }
    }
}
