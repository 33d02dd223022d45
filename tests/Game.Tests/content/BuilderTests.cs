/*
 * Writes small content projects into a temporary folder, builds them and checks the assets and the
 * problems told. Most tests call the builder directly through Run. The broken sample goes through
 * a separate process, since there the printed lines and the exit code matter. Each test has its
 * own folder, which Dispose deletes after putting the engine's shared asset settings back.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using ContentBuilder;
using Vorn.Interpreter.Instructions;

namespace Game.Tests;

/// <summary>Builds small projects in a folder of their own.</summary>
[Trait("Speed", "Slow")]
public sealed class BuilderTests : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("content").FullName;
    /// <summary>
    /// Remembered at the start so that Dispose can restore it. It is also where a sound bank is
    /// borrowed from.
    /// </summary>
    readonly string folder = Engine.Assets.Folder;
    string Assets => Path.Combine(root, "assets");

    public void Dispose()
    {
        Engine.Assets.Folder = folder;
        // Clears the shared address table, so that the next test does not look things up in this
        // one's.
        Engine.Assets.Table = null;
        Directory.Delete(root, true);
    }

    /// <summary>
    /// A new Build is made every time, so whatever a later run knows of an earlier one has to come
    /// from the disk.
    /// </summary>
    Build Run(out int made)
    {
        var build = new Build(root, Assets);
        made = build.Run(Converters.All);
        return build;
    }

    /// <summary>What the program prints.</summary>
    string[] RunByItself()
    {
        using var process = Process.Start(
            new ProcessStartInfo("dotnet", [typeof(Build).Assembly.Location, root]) { RedirectStandardOutput = true }
        )!;
        // The output is read to its end before waiting for the exit. The other way round, a full
        // pipe could leave both processes waiting for each other.
        string[] lines = process.StandardOutput.ReadToEnd().Split('\n');
        process.WaitForExit();
        // Only usable for projects with mistakes that fail the build, because any other exit code
        // fails the test here.
        Assert.Equal(1, process.ExitCode);
        return lines;
    }

    /// <summary>
    /// Creates missing folders and replaces a file that is already there, which is how tests change
    /// a source between two runs.
    /// </summary>
    void Write(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(root, path))!);
        File.WriteAllText(Path.Combine(root, path), text);
    }

    /// <summary>
    /// The compiler fills in the path of this source file, so the sample and the real content are
    /// found from the source tree and not from the output folder.
    /// </summary>
    static string Here([CallerFilePath] string path = "") => Path.GetDirectoryName(path)!;

    /// <summary>
    /// In the sample's files "# ! text" tells what is wrong with the line above it, or with the file when it stands first; "# ? text" is a
    /// mistake that does not fail the build.
    /// The builder never sees these lines.
    /// </summary>
    [Fact]
    public void Every_mistake_of_the_broken_sample_is_told_where_it_is()
    {
        var expected = new List<(string Place, string Text)>();
        string sample = Path.Combine(Here(), "broken");
        foreach (string file in Directory.GetFiles(sample, "*", SearchOption.AllDirectories))
        {
            string path = Path.GetRelativePath(sample, file).Replace('\\', '/');
            var lines = new List<string>();
            // Marks are taken out while reading, so the count of kept lines is the number the
            // builder will see. A mark after two kept lines expects "(2)", and so does a second
            // mark right below it.
            foreach (string line in File.ReadAllLines(file))
                if (line is ['#', ' ', '!' or '?', ' ', .. var text])
                    expected.Add(
                        ($"{path}{(lines.Count > 0 ? $"({lines.Count})" : "")}: {(line[2] == '!' ? "error" : "warning")} CONTENT: ", text)
                    );
                else
                    lines.Add(line);
            Write(path, string.Join('\n', lines));
        }
        // A real bank serves as the base, so the only thing wrong with the copy is its header.
        byte[] sound = File.ReadAllBytes(Path.Combine(folder, "sounds/cursor.bank"));
        // Everything before the first line break is replaced by a header with an impossible loop
        // end, and the rest is kept byte for byte. The folder must already exist through the
        // sample, as this call does not create it.
        File.WriteAllBytes(
            Path.Combine(root, "content/sounds/far.bank"),
            [.. """{"loop_end":99999999}"""u8, .. sound.AsSpan(sound.AsSpan().IndexOf((byte)'\n'))]
        );
        expected.Add(("content/sounds/far.bank: error CONTENT: ", "its loop ends at 99999999"));

        string[] told = RunByItself();
        // Place and text have to be found in the same printed line. Lines that nobody expected do
        // not fail the test.
        var untold = expected.Where(e => !told.Any(t => t.StartsWith(e.Place, StringComparison.Ordinal) && t.Contains(e.Text))).ToArray();
        Assert.True(untold.Length == 0, $"Not told:\n{string.Join('\n', untold)}\n\nTold:\n{string.Join('\n', told)}");
    }

    [Fact]
    public void Only_what_changed_is_made_anew_and_nothing_old_stays()
    {
        Write("content/screens/menu/row.tree", "row");
        Write("content/screens/menu/old.tree", "old");
        Write("content/message/a.tsv", "key\ten\nHELLO\tHello");
        Run(out int first);
        // Nothing was touched since the first run, so this one must make nothing.
        Run(out int second);
        Assert.True(first > 2);
        Assert.Equal(0, second);

        // Write times serve as the sign of change. A file that is not in this list gets the
        // default time when looked up, so new files count as changed too.
        var before = Directory.GetFiles(Assets, "*", SearchOption.AllDirectories).ToDictionary(f => f, File.GetLastWriteTimeUtc);
        File.Delete(Path.Combine(root, "content/screens/menu/old.tree"));
        Write("content/screens/menu/row.tree", "row 10x10");
        Run(out int third);
        // Only the changed source counts as made; the removal of the other one does not.
        Assert.Equal(1, third);
        var changed = Directory
            .GetFiles(Assets, "*", SearchOption.AllDirectories)
            .Where(f => before.GetValueOrDefault(f) != File.GetLastWriteTimeUtc(f));
        // The address table is written anew as well, since one of its entries has gone.
        Assert.Equal(
            ["AssetsPath", "screens/menu/row.tree"],
            changed.Select(f => Path.GetRelativePath(Assets, f).Replace('\\', '/')).Order(StringComparer.Ordinal)
        );
        // The comparison above lists only files that exist, so the removed one needs a check of
        // its own.
        Assert.False(File.Exists(Path.Combine(Assets, "screens/menu/old.tree")));
    }

    /// <summary>The bestiary of every player knows monsters by their numbers.</summary>
    [Theory]
    [InlineData("monster", "ting,1\nNEWtong,2", "tang,7")]
    [InlineData("item", "ting,1\nNEWtong,2", "tang,7")]
    [InlineData("item", "ting,1\ntong,2\nNEW", "tang,3")]
    public void A_new_row_moves_no_number(string table, string rows, string others)
    {
        // Writes both files of the table with the given text in place of NEW, builds, and returns
        // the first column of the result in file order. An empty text gives the table without the
        // new row.
        string[] Numbers(string added)
        {
            Write($"content/master/{table}.csv", $"name,ID,called\n{rows.Replace("NEW", added)}");
            Write($"content/master/{table}.b.csv", $"name,ID,called\n{others}");
            var build = Run(out _);
            Assert.DoesNotContain(build.Problems, static p => p.Text.Contains("stands already"));
            return
            [
                .. File.ReadLines(Path.Combine(Assets, $"master/{table}.csv")).Skip(1).Where(l => l != "").Select(l => l.Split(',')[0]),
            ];
        }
        // The new row has a name but an empty ID, so the builder has to choose the number.
        string[] before = Numbers(""),
            after = Numbers("new,\n");
        // Filtering the new list by the old numbers checks that they are all still there and in
        // the same order.
        Assert.Equal(before, after.Where(before.Contains));
        Assert.Equal(before.Length + 1, after.Distinct().Count());
        // The new number follows the highest one of both files: 1, 2 and 7 lead to 8, and in the
        // last case 1, 2 and 3 lead to 4.
        Assert.Equal(before.Max(int.Parse) + 1, after.Except(before).Select(int.Parse).Single());
    }

    /// <summary>A game that is running may still need it.</summary>
    [Fact]
    public void What_cannot_be_made_anew_stays_as_it_was()
    {
        const string mind = "battle/monster_ai/ting.script";
        Write($"content/{mind}", "SyncAI\nExecMsg");
        Run(out _);
        // Lists what the sound script became, so that these very files can be looked for after the
        // failed builds.
        string[] before = Directory.GetFiles(Path.Combine(Assets, "battle/monster_ai"), "ting*");
        Assert.NotEmpty(before);
        Write($"content/{mind}", "Nonsense");
        // Built twice, because the second run finds the state that a failed one has left. It must
        // tell the mistake again and still keep the files.
        for (int i = 0; i < 2; i++)
        {
            Assert.Contains(Run(out _).Problems, static p => p.Fails && p.File.EndsWith(mind));
            Assert.All(before, static f => Assert.True(File.Exists(f), f));
        }
    }

    [Fact]
    public void The_same_sources_become_the_same_bytes_anywhere()
    {
        string content = Path.Combine(Here(), "../../../content");
        var trees = new List<Dictionary<string, string>>();
        // The two projects lie in folders of different names, so a path that found its way into an
        // asset would show as a difference.
        foreach (string clone in new[] { "here", "elsewhere" })
        {
            string project = Path.Combine(root, clone),
                assets = Path.Combine(project, "assets");
            // A part may be a single file or a folder. Of a folder only the files directly in it
            // are copied, not those in its subfolders.
            foreach (
                string part in new[]
                {
                    "master",
                    "message",
                    "places",
                    "sounds/bell.score",
                    "sounds/wind.score",
                    "monsters/stray_weather.beast",
                    "maps/paper.legend",
                    "maps/drawing/index.map",
                    "battle/monster_ai",
                    "pictures/interface",
                }
            )
            foreach (
                string file in File.Exists(Path.Combine(content, part))
                    ? [Path.Combine(content, part)]
                    : Directory.GetFiles(Path.Combine(content, part))
            )
            {
                string copy = Path.Combine(project, "content", Path.GetRelativePath(content, file));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy);
            }
            // Calls the builder without the helper, which always builds the test's own root.
            new Build(project, assets).Run(Converters.All);
            // Hashes stand in for the contents, keyed by the path within the assets so that both
            // trees can be compared.
            trees.Add(
                Directory
                    .GetFiles(assets, "*", SearchOption.AllDirectories)
                    .ToDictionary(f => Path.GetRelativePath(assets, f), f => Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(f))))
            );
        }
        // Two nearly empty trees would be equal as well, so a fair number of files is demanded
        // first.
        Assert.True(trees[0].Count > 200);
        // Sorted by ordinal comparison, because the order in which files are listed may differ
        // between the folders.
        Assert.Equal(trees[0].OrderBy(f => f.Key, StringComparer.Ordinal), trees[1].OrderBy(f => f.Key, StringComparer.Ordinal));
    }

    [Fact]
    public void A_scene_turns_on_what_it_names()
    {
        Write("content/maps/town/ferry.script", "option RidingVehicle KeepBadStatusVisual\nWait 1");
        Run(out _);
        var flags = Format.Parse(File.ReadAllText(Path.Combine(Assets, "maps/town/ferry.json"))).SystemFlag;
        // The two options that are named become 1, and the two others have to stay 0.
        Assert.Equal((0, 0, 1, 1), (flags.SkipInitialize, flags.KeepPlayerPuppet, flags.KeepBadStatusVisual, flags.RidingVehicle));
    }

    /// <summary>While people only talk, a frog stays one. Scenes have the leader play himself.</summary>
    [Theory]
    [InlineData("Wait 1", 1)]
    [InlineData("@player Wait 1", 0)]
    [InlineData("SysCall ChangePlayableCharacterMember1", 0)]
    [InlineData("ChangeScript ferry", 0)]
    public void Who_only_listens_keeps_his_looks(string deed, int keeps)
    {
        // Each case is a scene of a single line, so the flag can depend on nothing but that deed.
        Write("content/maps/town/ferry.script", deed);
        Run(out _);
        var flags = Format.Parse(File.ReadAllText(Path.Combine(Assets, "maps/town/ferry.json"))).SystemFlag;
        Assert.Equal(keeps, flags.KeepBadStatusVisual);
    }

    [Fact]
    public void A_scene_brings_animations_of_its_own()
    {
        Write("content/maps/town/ferry.script", "animation nod .4 loop nod_1 nod_2\nWait 1");
        Run(out _);
        var nod = Assert.Single(Format.Parse(File.ReadAllText(Path.Combine(Assets, "maps/town/ferry.json"))).Animations);
        // "loop" becomes play mode 1 and .4 the speed.
        Assert.Equal(("nod", .4f, 1), (nod.name, nod.play_speed, nod.play_mode));
        Assert.Equal([("nod_1", 1f, 1f), ("nod_2", 1f, 1f)], nod.frames.Select(f => (f.sprite_name, f.alpha, f.rgb.a)));
    }

    [Theory]
    [InlineData("screens/key_title/title.tree", "key_title", "title")]
    [InlineData("master/note.json", "master", "note")]
    [InlineData("screens/key_menu/menu_base.tree", "key_menu", "Common/UI/Key/MainMenu/Common/Prefab/menu_base")]
    [InlineData("effects/fire/EffectPrefab.tree", "fire", "Prefabs/EffectPrefab")]
    [InlineData("battle/chara_battle/BattlePlayer.tree", "chara_battle", "playerBase")]
    [InlineData("maps/town/inn/room.json", "town", "inn/room")]
    public void Group_and_key_are_read_off_the_place(string place, string group, string key)
    {
        // The files are empty and the problems of the build are not looked at, since the address
        // depends on the place alone.
        Write("content/" + place, "");
        Run(out _);
        // Looks the other way round: group and key have to lead back to the path that was written.
        Assert.Equal(place, Engine.AddressTable.Read(File.ReadAllText(Path.Combine(Assets, "AssetsPath"))).Find(group, key));
    }

    /// <summary>
    /// The marks are zero-width spaces, shown here as "|" so that the cases can be read. Spaces and
    /// codes such as &lt;C2&gt; stay in the text, and English gets no marks.
    /// </summary>
    [Theory]
    [InlineData("th", "หนูวาดเมืองนั้นไว้ <C2>ชื่อ<C0>", "หนู|วาด|เมือง|นั้น|ไว้ <C2>ชื่อ<C0>")]
    [InlineData("zhc", "两百一十一栋房子，还有一张长椅。", "两百一十一栋房子，还有|一张|长椅。")]
    [InlineData("ja", "カモメのせいで誰も座らなかった。", "カモメの|せいで|誰も|座らなかった。")]
    [InlineData("ja", "ぬりたてに 気をつけて。(NAME)", "ぬりたてに |気をつけて。(NAME)")]
    [InlineData("ja", "そう言った人がいるでしょ。", "そう|言った|人が|いるでしょ。")]
    [InlineData("ja", "オディール", "オディール")] // a name is found by its letters
    [InlineData("en", "It says so on the board.", "It says so on the board.")]
    public void Words_are_marked_where_nobody_writes_spaces(string language, string text, string marked) =>
        Assert.Equal(marked, ContentBuilder.Messages.WordMarks.Add(text, language).Replace('\u200B', '|'));
}
