/*
 * Checks the life of two scenes that are loaded side by side: roots sleep until made active, and
 * releasing a scene's asset removes its nodes. Load writes a scene file and reads it through
 * Assets, while Tracer.Trace, shared by the whole program, records what the components go through.
 */
namespace Engine.Tests;

public sealed class SceneTests
{
    /// <summary>
    /// Assets.Folder must already point to the temporary folder, since the file is written below it
    /// and then found by its relative name.
    /// </summary>
    static Scene Load(string name, string text)
    {
        string folder = Path.Combine(Assets.Folder, "scene_tests");
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, name + ".scene"), text);
        return Assets.Get<Scene>($"scene_tests/{name}.scene")!;
    }

    [Fact]
    public void Scenes_stand_beside_each_other_until_they_are_released()
    {
        string before = Assets.Folder;
        Assets.Folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            Tracer.Trace.Clear();
            var town = Load("Town", "ground Tracer\nhouse\n  door Tracer");
            var menu = Load("Menu", "window Tracer");
            Loop.Step();
            Assert.Empty(Tracer.Trace); // all roots sleep
            Assert.Null(Scenes.Any<Tracer>());
            Assert.Equal(["ground", "house"], town.Roots.ToArray().Select(r => r.Name));

            Scenes.Active = town;
            foreach (var root in town.Roots)
                root.Active = true;
            // house has no Tracer and leaves no trace itself, but waking it also wakes its child
            // door.
            Assert.Equal(["ground wake", "ground shown", "door wake", "door shown"], Tracer.Trace);
            var made = new Node("made", null); // joins the active scene
            var lasting = new Node("lasting") { SurvivesScenes = true };
            Assert.Same(town, made.Scene);
            Assert.Same(town.Roots[1].Children[0], Scenes.Find("house/door"));

            Assets.Release("scene_tests/Town.scene");
            Assert.Null(Scenes.Active);
            // The nodes are looked at after a step; made goes with town, which it joined, while
            // lasting stays because of SurvivesScenes.
            Loop.Step();
            Assert.True(made.IsGone);
            Assert.False(lasting.IsGone);
            Assert.Null(Scenes.Find("house"));
            Assert.Same(menu, Scenes.Find("window")!.Scene);
            Assert.Equal(2, Tracer.Trace.Count(t => t.EndsWith("teardown")));
            Assets.Release("scene_tests/Menu.scene");
            Loop.Step();
            Assert.Equal(2, Tracer.Trace.Count(t => t.EndsWith("teardown"))); // what never woke gets none
        }
        finally
        {
            // Deleted first, as Assets.Folder is the only thing that still names the temporary
            // folder.
            Directory.Delete(Assets.Folder, true);
            Assets.Folder = before;
        }
    }
}
