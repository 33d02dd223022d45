/*
 * Tests of loading, releasing and looking up assets, on a temporary folder with a few small files.
 * Assets is static, so the constructor points it and the log at this test's own folder and list,
 * and Dispose releases what was loaded and puts folder and log back. The tests start a load, let
 * Loop.Step finish it and then look at the handle.
 */
namespace Engine.Tests;

public sealed class AssetTests : IDisposable
{
    /// <summary>
    /// Read by the initializer, before the constructor replaces the folder.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("assets").FullName,
        before = Assets.Folder;
    readonly List<string> log = [];
    readonly Action<string> sink = Log.Sink;

    sealed class Thing(string text) : Mortal
    {
        public string Text => text;
    }

    /// <summary>
    /// A reader is registered once for the whole process, so this stands in the static constructor
    /// and not in the one that runs for each test.
    /// </summary>
    static AssetTests() => Assets.AddReader(file => file.Text, (_, text) => new Thing(text), ".thing");

    public AssetTests()
    {
        (Assets.Folder, Assets.WaitsForLoads, Log.Sink) = (folder, true, log.Add);
        Directory.CreateDirectory(Path.Combine(folder, "a"));
        File.WriteAllText(Path.Combine(folder, "a/one.thing"), "one");
        // The file starts with a byte order mark, which must not turn up in the loaded text.
        File.WriteAllText(Path.Combine(folder, "text"), "\uFEFFwörd");
    }

    public void Dispose()
    {
        // Under the same address the next test would otherwise find what this one loaded.
        foreach (string address in new[] { "a/one.thing", "text", "a/none", "made" })
            Assets.Release(address);
        (Assets.Folder, Assets.WaitsForLoads, Log.Sink) = (before, false, sink);
        Directory.Delete(folder, true);
    }

    [Fact]
    public void A_load_is_polled_and_the_first_kind_wins()
    {
        // Both ask for one address before it is loaded. The file becomes a Thing, so the handle
        // for a TextAsset finishes too, but with null, while asking for object gives the same
        // Thing.
        var thing = Assets.Load<Thing>("a/one.thing");
        var text = Assets.Load<TextAsset>("a/one.thing");
        Assert.False(thing.IsDone);
        Loop.Step();
        Assert.True(thing.IsDone && text.IsDone);
        Assert.Equal("one", thing.Result!.Text);
        Assert.Null(text.Result);
        Assert.Same(thing.Result, Assets.Load<object>("a/one.thing").Result);
        // Get needs no step: it returns the asset itself, not a handle.
        Assert.Equal("wörd", Assets.Get<TextAsset>("text")!.Text);
    }

    [Fact]
    public void A_release_during_a_load_is_kept_until_its_end()
    {
        // The load still runs to its end, but its result is dropped and the address counts as not
        // loaded.
        var first = Assets.Load<Thing>("a/one.thing");
        Assets.Release("a/one.thing");
        Loop.Step();
        Assert.True(first.IsDone);
        Assert.Null(first.Result);
        Assert.False(Assets.IsDone("a/one.thing"));

        var second = Assets.Load<Thing>("a/one.thing");
        // Asking again before the load ends outweighs the release, so the handle from before it
        // gets its result as well.
        Assets.Release("a/one.thing");
        Assets.Load<Thing>("a/one.thing");
        Loop.Step();
        Assert.Equal("one", second.Result!.Text);
        Assets.Release("a/one.thing");
        Loop.Step();
        // A handle does not keep its asset: once that is released and a step has passed, it gives
        // null.
        Assert.Null(second.Result);
    }

    [Fact]
    public void A_missing_file_is_a_finished_load_with_one_line_in_the_log()
    {
        // The second argument only names who asks, for the log. The later Get finds the failure
        // already known and adds no second line.
        var none = Assets.Load<Thing>("a/none", "the test");
        Loop.Step();
        Assert.True(none.IsDone && Assets.IsDone("a/none"));
        Assert.Null(Assets.Get<Thing>("a/none"));
        Assert.Equal("No Thing 'a/none', asked for by the test: there is no such file", Assert.Single(log));
    }

    [Fact]
    public void Assets_made_at_run_time_stand_beside_the_files()
    {
        Assets.Put("made", new Thing("made"));
        Assert.Equal("made", Assets.Get<Thing>("made")!.Text);
    }

    [Fact]
    public void An_atlas_hands_out_copies_that_may_be_destroyed()
    {
        // Eight by four pixels with four bytes each.
        File.WriteAllBytes(Path.Combine(folder, "a/page.png"), PictureFile.Write(8, 4, new byte[8 * 4 * 4]));
        // On this page door, 4 wide and 2 high at 4, 0, gets the area .5, 0, .5, .5. The last four
        // numbers of wall become its border.
        File.WriteAllText(Path.Combine(folder, "a/town.atlas"), "page page.png\ndoor 4 0 4 2 .5 0\nwall 0 0 4 4 .5 .5 1 1 1 1");
        var atlas = Assets.Get<SpriteAtlas>("a/town.atlas")!;
        var door = atlas.Find("door")!;
        Assert.Equal(("door(Clone)", new Area(.5f, 0, .5f, .5f)), (door.Name, door.Uv));
        // Only the copy dies; the atlas still lists both sprites afterwards.
        door.DestroyNow();
        Assert.Equal(["door(Clone)", "wall(Clone)"], atlas.All.Select(s => s.Name));
        Assert.Null(atlas.Find("roof"));
        var wall = Assets.Get<Sprite>("a/town.atlas#wall")!; // the very one, for templates
        Assert.Equal(("wall", new Edges(1, 1, 1, 1)), (wall.Name, wall.Border));
        // The sprite was loaded under an address of its own and is released under it, beside the
        // atlas. The texture goes with the atlas.
        Assets.Release("a/town.atlas#wall");
        Assets.Release("a/town.atlas");
        Loop.Step();
        Assert.True(atlas.IsGone && atlas.Texture.IsGone);
    }

    [Fact]
    public void The_address_table_pairs_groups_keys_and_addresses()
    {
        // The values are themselves JSON, written as strings. A key without a value at its
        // position, like b or lost, is left out, but a key given twice is refused.
        var table = AddressTable.Read(
            """{"keys":["common","empty","lost"],"values":["{\"keys\":[\"Splash/splash\",\"b\"],\"values\":[\"x.png\"]}","{}"]}"""
        );
        Assert.Equal(["common", "empty"], table.Groups);
        Assert.Equal(["Splash/splash"], table.Keys("common"));
        Assert.Equal("x.png", table.Find("common/Splash/splash"));
        Assert.Null(table.Find("common", "b"));
        Assert.Empty(table.Keys("lost"));
        Assert.Throws<FormatException>(() => AddressTable.Read("""{"keys":["a","a"],"values":["{}","{}"]}"""));
    }
}
