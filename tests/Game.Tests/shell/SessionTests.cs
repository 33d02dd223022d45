using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Engine;
using Game.Tests.Battle;

namespace Vorn.Tests;

/// <summary>Nothing of one run of the program lives on in the next.</summary>
[Trait("Speed", "Slow")]
public sealed partial class SessionTests
{
    /// <summary>Statics that may change and are not <see cref="Kept{T}"/>, each with its reason.</summary>
    static readonly Dictionary<string, string> agreed = new()
    {
        ["DataInitializeManager.Beginning"] = "asked for on the command line, before the program runs",
        ["MainGame.FirstFight"] = "the same",
        ["MasterManager.Version"] = "content: every run reads its tables anew",
        ["MasterTable`1.Loaded"] = "content",
        ["FontLoader.read"] = "content that takes long to read",
        ["CalcMaster.prog_list"] = "a constant table, read when it is first needed",
        ["EnumExtension.dic"] = "what the compiler wrote, looked up once",
        ["StoryData.keyMessageIds"] = "a constant table without entries",
        ["Key.AllKeyData"] = "the constants of its class",
        ["UserDataManager.reading"] = "there only while a thread reads a saved game",
        ["Session.all"] = "the session itself",
    };

    const BindingFlags Statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Whatever can be set, and collections that begin empty: those are filled while the game runs.</summary>
    [Fact]
    public void Statics_that_change_belong_to_the_session()
    {
        var settable = typeof(Session)
            .Assembly.GetTypes()
            .Where(t => !t.Name.StartsWith('<'))
            .SelectMany(t => t.GetFields(Statics))
            .Where(f => !f.IsLiteral && !f.IsInitOnly && !f.FieldType.IsAssignableTo(typeof(Mortal))) // what is gone reads null
            .Select(f => $"{f.DeclaringType!.Name}.{(f.Name.Split('<', '>') is [_, var property, _] ? property : f.Name)}");
        var empty = Directory
            .EnumerateFiles(Sources(), "*.cs", SearchOption.AllDirectories)
            .SelectMany(file =>
                EmptyCollection().Matches(File.ReadAllText(file)).Select(m => $"{Path.GetFileName(file).Split('.')[0]}.{m.Groups[1]}")
            );
        string[] found = [.. settable.Concat(empty).Where(f => !agreed.ContainsKey(f)).Order()];
        Assert.True(found.Length == 0, $"Make it a Kept, or agree on a reason: {string.Join(", ", found)}");
    }

    [GeneratedRegex(
        @"static (?:readonly )?(?:\w*(?:List|Map|Dictionary|Set|Queue|Stack|Bag))<[^;=\n]*> (\w+)(?: \{ get; \})? = (?:\[\]|new\(\))[;,]"
    )]
    private static partial Regex EmptyCollection();

    static string Sources([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "../../../src/Game");

    /// <summary>The same keys lead to the same fight, whatever happened in this process before.</summary>
    [Fact]
    public void A_second_host_plays_like_the_first()
    {
        static string Play()
        {
            using var battle = new PlayedBattle(2);
            var seen = new List<string>();
            for (int i = 0; i < 12; i++)
            {
                battle.Press(Key.Z);
                battle.Pass(.5f);
                seen.Add(string.Join(' ', PlayedBattle.Parts.GetUnits().Select(u => u.BattleUnitDataInfo.Parameter!.CurrentHP)));
            }
            return string.Join('\n', seen);
        }
        string first = Play();
        Assert.Equal(first, Play());
    }
}
