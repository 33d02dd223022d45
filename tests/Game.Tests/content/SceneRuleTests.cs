/*
 * Reads all scripts under "content" as plain text and checks two rules about the order of their
 * lines. Scenes are known by their file name without extension, which is also how scripts refer to
 * each other. The first test follows these references to find what comes later in the story; the
 * second compares a scene with the one that is started for players who skip it.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Game.Tests;

/// <summary>What all scenes keep to.</summary>
public sealed partial class SceneRuleTests
{
    const string InFront = "SysCall ChangePlayableCharacterMember1",
        Beside = "StepOut";

    static string Content([CallerFilePath] string path = "") => Path.Combine(Path.GetDirectoryName(path)!, "../../../content");

    [GeneratedRegex(@"(?:next=|ChangeScript )(\w+)")]
    private static partial Regex LeadsTo();

    /// <summary>Else a member who is in front himself would have to play two people. What follows other scenes can count on them.</summary>
    [Fact]
    public void Ilse_is_in_front_before_others_step_out()
    {
        var scenes = Directory.GetFiles(Content(), "*.script", SearchOption.AllDirectories).ToDictionary(f => f, File.ReadAllText);
        var later = new HashSet<string>();
        int known;
        // Gathers all scenes reached from one that has `InFront`, directly or through others. One
        // pass is not enough, as files come in any order: if A leads to B and B to C, but B is
        // read before A, then C is only found in the second pass. It ends when a pass adds
        // nothing.
        do
        {
            known = later.Count;
            foreach (var (file, text) in scenes)
                if (text.Contains(InFront) || later.Contains(Path.GetFileNameWithoutExtension(file)))
                    later.UnionWith(LeadsTo().Matches(text).Select(m => m.Groups[1].Value));
        } while (later.Count > known);
        // The pattern needs at least two pieces, so scenes without `StepOut` pass. Only the text
        // before the first one counts: `InFront` further down comes too late.
        Assert.DoesNotContain(scenes, s =>
            s.Value.Split(Beside) is [var before, _, ..]
            && !before.Contains(InFront)
            && !later.Contains(Path.GetFileNameWithoutExtension(s.Key))
        );
    }

    [GeneratedRegex(@"SetEventSkipMode.* script=(\w+)")]
    private static partial Regex LeftFor();

    [GeneratedRegex(@"^GetItem (\w+)", RegexOptions.Multiline)]
    private static partial Regex Given();

    /// <summary>Whoever has it already and then leaves the scene would get it once more. Craft is only learnt once.</summary>
    [Fact]
    public void What_is_also_given_to_those_who_leave_comes_last()
    {
        // The first column of each row. Whatever `GetItem` gives that is not in these three
        // tables, such as craft, is not checked.
        var things = new[] { "item", "weapon", "armor" }
            .SelectMany(static t => Directory.GetFiles(Path.Combine(Content(), "master"), $"{t}.*"))
            .SelectMany(File.ReadLines)
            .Select(static row => row.Split(',')[0])
            .ToHashSet();
        // A name without a script gives no texts here, where a dictionary would throw.
        var scenes = Directory
            .GetFiles(Content(), "*.script", SearchOption.AllDirectories)
            .ToLookup(static f => Path.GetFileNameWithoutExtension(f), File.ReadAllText);
        // For each gift in the scene for those who leave, its first `GetItem` in the skipped scene
        // has to stand behind the last `FadeOut`. With the fade at 350, a gift at 400 passes and
        // one at 300 is reported.
        var twice =
            from scene in scenes
            from text in scene
            from way in LeftFor().Matches(text)
            from gift in scenes[way.Groups[1].Value].SelectMany(static s => Given().Matches(s)).Select(static g => g.Groups[1].Value)
            where things.Contains(gift)
            where text.IndexOf($"GetItem {gift}", StringComparison.Ordinal) < text.LastIndexOf("FadeOut", StringComparison.Ordinal)
            select $"{scene.Key} gives {gift}";
        Assert.Empty(twice);
    }
}
