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
        do
        {
            known = later.Count;
            foreach (var (file, text) in scenes)
                if (text.Contains(InFront) || later.Contains(Path.GetFileNameWithoutExtension(file)))
                    later.UnionWith(LeadsTo().Matches(text).Select(m => m.Groups[1].Value));
        } while (later.Count > known);
        Assert.DoesNotContain(scenes, s =>
            s.Value.Split(Beside) is [var before, _, ..]
            && !before.Contains(InFront)
            && !later.Contains(Path.GetFileNameWithoutExtension(s.Key))
        );
    }
}
