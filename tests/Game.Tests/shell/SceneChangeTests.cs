/*
 * Records the order in which scenes wake, are created, start and are destroyed when SceneManager
 * changes from one to the next. The constructor writes tiny scene files and an address table into
 * a temporary folder and starts a host on it. TracedScene and TracedPart, which those files name,
 * write a line into the static Trace at each turn of their lives, and the test takes the lines out
 * with Traced after every step. FieldMockTests, at the end, walks about in the real program's mock
 * field instead.
 */
using System.Text.Json;
using Engine;
using Vorn.Management;
using Vorn.Scene;

namespace Vorn.Tests;

/// <summary>In which order scenes wake, begin and go.</summary>
[Trait("Speed", "Slow")]
public sealed class SceneChangeTests : IDisposable
{
    /// <summary>
    /// Static, because the traced classes are made by the scene loader and know nothing of the
    /// test. The constructor empties it.
    /// </summary>
    internal static readonly List<string> Trace = [];
    /// <summary>
    /// Both are set before the constructor's body runs, so "before" holds the folder from the time
    /// before the new host changes it.
    /// </summary>
    readonly string assets = Directory.CreateTempSubdirectory("assets").FullName,
        before = Assets.Folder;
    readonly Host host;

    sealed class First : SubSceneManager
    {
        /// <summary>
        /// The names are those of the address table, a group and a scene: "test:PartA" leads to
        /// PartA.scene.
        /// </summary>
        public override IReadOnlyList<string>? GetSceneTable(int tableId) => ["test:PartA", "test:PartB"];

        public override string GetLoadAssetGroupName() => "test";

        public override string GetLoadEngineSceneName() => "First";
    }

    sealed class Second : SubSceneManager
    {
        public override IReadOnlyList<string>? GetSceneTable(int tableId) => null;

        public override string GetLoadAssetGroupName() => "test";

        public override string GetLoadEngineSceneName() => "Second";
    }

    public SceneChangeTests()
    {
        string[] scenes = ["First", "Second", "PartA", "PartB"];
        // A file holds two nodes. For First they are "First" with a TracedScene and "otherFirst"
        // with nothing on it, so that the test can also see whether nodes without a script go.
        // Whoever renames the traced classes must change the names here.
        foreach (string name in scenes)
            File.WriteAllText(
                Path.Combine(assets, name + ".scene"),
                $"{name} {(name.StartsWith("Part") ? "TracedPart" : "TracedScene")}\nother{name}\n"
            );
        static string Map(IEnumerable<string> keys, IEnumerable<string> values) => JsonSerializer.Serialize(new { keys, values });
        // One table lies within the other as text: the group "test" has as its value the JSON that
        // leads from "First" to "First.scene" and so on.
        File.WriteAllText(Path.Combine(assets, AddressTable.Address), Map(["test"], [Map(scenes, scenes.Select(s => s + ".scene"))]));
        host = new(new() { Hidden = true, AssetFolder = assets });
        host.Step();
        // Must outlive the changes of scene, because the next scene is loaded through it while the
        // former one goes.
        new Node("assets") { SurvivesScenes = true }.Add<ResourceManager>();
        // A new manager knows of no current scene, so the first change has nothing to destroy.
        SceneManager.Instance = new();
        Trace.Clear();
    }

    /// <summary>
    /// The host goes first, while its folder is still there; the folder is deleted last.
    /// </summary>
    public void Dispose()
    {
        host.Dispose();
        SceneManager.Instance = new();
        Assets.Folder = before;
        Directory.Delete(assets, true);
    }

    /// <summary>
    /// Empties the trace as well, so that each assertion sees just what has happened since the one
    /// before.
    /// </summary>
    static string Traced()
    {
        string all = string.Join(", ", Trace);
        Trace.Clear();
        return all;
    }

    [Fact]
    public void The_former_scene_stays_until_the_next_is_there()
    {
        var scenes = SceneManager.Instance;
        Assert.True(scenes.CheckSceneLoadingCompleted());
        var arguments = new Arguments();
        arguments.SetInt("a", 1);
        scenes.RequestLoadScene<First>(arguments);
        host.Until(scenes.CheckSceneLoadingCompleted);
        // Loading alone wakes nothing; that waits for ChangeScene.
        Assert.Equal("", Traced());
        scenes.ChangeScene();
        Assert.Equal("First wakes, First is created", Traced());
        host.Step();
        Assert.Equal("First starts", Traced());

        var parts = scenes.GetCurrentSubSceneManager()!;
        parts.LoadSubScene(0);
        // Waits for the answer false, the other way round than with CheckSceneLoadingCompleted.
        host.Until(() => !parts.CheckResourceLoadCompleted());
        parts.AdditiveActiveScene();
        Assert.Equal("PartA wakes, PartB wakes, PartA is created, PartB is created", Traced());
        parts.ChangeSubScenes(["PartB"]);
        // A part that is not wanted now stays alive and is moved 10000 aside; the wanted one
        // stands at 0.
        Assert.Equal((10000f, 0f), (Scenes.Find("PartA")!.Place.X, Scenes.Find("PartB")!.Place.X));
        host.Step();
        // Thrown away, as this step is not what the next assertions are about.
        Traced();

        scenes.RequestLoadScene<Second>();
        // The request for the next scene empties the arguments of the former one, and an entry
        // that is missing reads 0.
        Assert.Equal(0, arguments.GetInt("a")); // whoever still holds them
        host.Until(scenes.CheckSceneLoadingCompleted);
        Assert.Equal("", Traced());
        scenes.ChangeScene();
        // The new scene wakes while the old one is still there. Then the parts go before the scene
        // they belong to, and the new scene is created last.
        Assert.Equal("Second wakes, PartA is destroyed, PartB is destroyed, First is destroyed, Second is created", Traced());
        host.Step();
        Assert.Equal((null, null, "Second"), (Scenes.Find("PartA"), Scenes.Find("otherFirst"), Scenes.Active?.Name));
    }
}

sealed partial class TracedScene : MainSceneBase
{
    protected override void OnWake() => SceneChangeTests.Trace.Add($"{Node.Name} wakes");

    /// <summary>
    /// Comes with the next step of the host, after CreateInstance has already run within
    /// ChangeScene.
    /// </summary>
    protected override void OnStart() => SceneChangeTests.Trace.Add($"{Node.Name} starts");

    public override void CreateInstance() => SceneChangeTests.Trace.Add($"{Node.Name} is created");

    public override void DestroyInstance() => SceneChangeTests.Trace.Add($"{Node.Name} is destroyed");
}

sealed partial class TracedPart : SubSceneBase
{
    protected override void OnWake() => SceneChangeTests.Trace.Add($"{Node.Name} wakes");

    public override void CreateInstance() => SceneChangeTests.Trace.Add($"{Node.Name} is created");

    public override void DestroyInstance() => SceneChangeTests.Trace.Add($"{Node.Name} is destroyed");
}

/// <summary>The developers' ground.</summary>
[Trait("Speed", "Slow")]
public sealed class FieldMockTests
{
    [Fact]
    public void Somebody_turns_and_walks_there()
    {
        using var host = new Host(UnwrittenShore.Options with { Hidden = true, Size = (320, 180) });
        host.Until(() => Scenes.Active?.Name == "Title", 10);
        Scenes.Any<SceneTitle>()!.Run(SceneManager.Instance.Goto<SubSceneManagerFieldMock>());
        host.Until(() => Scenes.Any<Scene.Mock.Player>() != null && System.Fade.FadeManager.Instance!.IsFadeFinish(), 5);
        // Holds right for longer than up: he must have got past 70 to the right, and less than 10
        // up or down.
        host.Hold(Key.RightArrow, 30);
        host.Hold(Key.UpArrow, 10);
        var place = Scenes.Any<Scene.Mock.Player>()!.Node.Place;
        Assert.True(place.X > 70 && Math.Abs(place.Y) < 10, $"{place}"); // to the right
    }
}
