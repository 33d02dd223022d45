/*
 * Guards the rule that a new run of the program finds nothing left by the one before. One test
 * searches the game for statics that can change, by reflection over its types and by patterns over
 * its sources, and reports those that are neither a Kept nor listed in "agreed". The others run
 * two hosts one after the other in this process and compare what the second does. The patterns
 * read plain text, so they depend on how declarations are written.
 */
using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Engine;
using Game.Tests.Battle;
using Vorn.Data.Master;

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
        ["SceneBoot.Overlay"] = "the same",
        ["DebugUIManager.FirstPage"] = "the same",
        ["SubSceneManagerPreview.Wanted"] = "the same",
        ["MasterManager.Version"] = "content: every run reads its tables anew",
        ["MasterTable`1.Loaded"] = "content",
        ["FontLoader.read"] = "content that takes long to read",
        ["CalcMaster.prog_list"] = "a constant table, read when it is first needed",
        ["EnumExtension.dic"] = "what the compiler wrote, looked up once",
        ["StoryData.keyMessageIds"] = "a constant table without entries",
        ["Key.AllKeyData"] = "the constants of its class",
        ["UserDataManager.reading"] = "there only while a thread reads a saved game",
        ["ObjectPool.pool"] = "empty lists to be used again",
        ["Session.all"] = "the session itself",
        ["WebRequestManager.client"] = "keeps its connections, and nothing of the game",
        ["MusicClock.Nothing"] = "only read: the plan of music that has none",
        ["ActSelectAuto.trial"] = "only read: how a blow is reckoned that nobody strikes",
        ["WaterLayer.usual"] = "only read: water that a map says nothing about",
        ["FieldRideOnEntity.riderAnimation"] = "only read: the pictures of a rider",
        ["Shaker.chance"] = "looks, which no rule of play asks for",
        ["ReactionProvider.Looks"] = "the same",
        ["FunctionProvider.effects"] = "only read once the class is there; what other titles call is added before",
        ["FunctionProvider.functions"] = "the same",
    };

    /// <summary>
    /// DeclaredOnly gives each field once, under the class that declares it; fields of base classes
    /// have to be asked for there.
    /// </summary>
    const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Whatever can be set, objects in which something can be set, collections that begin empty, for those are filled while the game runs, and others that their class changes.
    /// </summary>
    [Fact]
    public void Statics_that_change_belong_to_the_session()
    {
        // Fields that can be set count by themselves, readonly ones if the object in them has
        // state. Constants and types that the compiler made, whose names begin with '<', are left
        // out. The field behind a property is named after the property: "<Overlay>k__BackingField"
        // splits into "", "Overlay" and the rest, and gives "SceneBoot.Overlay".
        var settable = typeof(Session)
            .Assembly.GetTypes()
            .Where(t => !t.Name.StartsWith('<'))
            .SelectMany(t => t.GetFields(Own | BindingFlags.Static))
            .Where(f => !f.IsLiteral && (f.IsInitOnly ? HasState(TypeIn(f)) : !f.FieldType.IsAssignableTo(typeof(Mortal)))) // what is gone reads null
            .Select(f => $"{f.DeclaringType!.Name}.{(f.Name.Split('<', '>') is [_, var property, _] ? property : f.Name)}");
        var classes = Directory
            .EnumerateFiles(Sources(), "*.cs", SearchOption.AllDirectories)
            .GroupBy(file => Path.GetFileName(file).Split('.')[0], File.ReadAllText)
            .Select(files => (Name: files.Key, Text: string.Concat(files)));
        // Collections and arrays that begin empty are reported at once. One that may begin filled
        // is reported if the same class also changes it; otherwise it counts as a constant table.
        var collections = classes.SelectMany(c =>
            Names(c.Text, EmptyCollection(), EmptyArray())
                .Union(Names(c.Text, Filled()).Intersect(Names(c.Text, Change())))
                .Select(name => $"{c.Name}.{name}")
        );
        // The keys of "agreed" must be spelled as the names are built above, class and member with
        // a dot between; generic classes keep their mark, as in MasterTable`1.
        string[] found = [.. settable.Concat(collections).Where(f => !agreed.ContainsKey(f)).Order()];
        Assert.True(found.Length == 0, $"Make it a Kept, or agree on a reason: {string.Join(", ", found)}");
    }

    static IEnumerable<string> Names(string text, params Regex[] places) =>
        places.SelectMany(r => r.Matches(text)).Select(m => m.Groups[1].Value);

    /// <summary>What an interface hides is seen in the object behind it.</summary>
    static Type TypeIn(FieldInfo field) =>
        (field.FieldType.IsInterface || field.FieldType == typeof(object)) && !field.DeclaringType!.ContainsGenericParameters
            ? field.GetValue(null)?.GetType() ?? field.FieldType
            : field.FieldType;

    /// <summary>Collections are mostly constant tables: their sources tell which are not. A <see cref="MasterCache{T}"/> follows the tables by itself.</summary>
    static bool HasState(Type type) =>
        type.IsClass
        && !type.IsAssignableTo(typeof(IEnumerable))
        && !type.IsAssignableTo(typeof(Delegate))
        && !(type.IsGenericType && type.GetGenericTypeDefinition() is var kind && (kind == typeof(Kept<>) || kind == typeof(MasterCache<>)))
        && HasSettableField(type);

    /// <summary>
    /// Climbs to the base classes, because a private field there does not show among the fields of
    /// the derived type. The climb ends when there is no base left.
    /// </summary>
    static bool HasSettableField(Type? type) =>
        type is not null && (type.GetFields(Own | BindingFlags.Instance).Any(f => !f.IsInitOnly) || HasSettableField(type.BaseType));

    /// <summary>
    /// Finds, for example, "static readonly List&lt;int&gt; all = [];" and the same with "=
    /// new();". With an initializer in braces after the parentheses it does not match, and the
    /// collection is left to the pattern for filled ones.
    /// </summary>
    [GeneratedRegex(
        @"static (?:readonly )?\w*(?:List|Map|Dictionary|Set|Queue|Stack|Bag)<[^;=\n]*> (\w+)(?: \{ get; \})? = (?:\[\]|new[^;(\n]*\([^()\n]*\))[;,]"
    )]
    private static partial Regex EmptyCollection();

    /// <summary>It has a length, but nothing in it yet.</summary>
    [GeneratedRegex(@"static (?:readonly )?[^;=\n]+\[\] (\w+)(?: \{ get; \})? = new [^;{\n]+\[[^\]\n]+\][;,]")]
    private static partial Regex EmptyArray();

    /// <summary>A collection that may begin with something in it, and what puts more into one.</summary>
    [GeneratedRegex(@"static (?!(?:readonly )?\w+Client )(?:readonly )?[\w.<>\[\], ?()]+ (\w+)(?: \{ get; \})? =\s")]
    private static partial Regex Filled();

    /// <summary>
    /// Matches calls such as "all.Add(" and assignments such as "all[i] = " or "all[i] += ", but
    /// not the comparison "all[i] == ". A name that follows a dot is passed over, since it belongs
    /// to another object.
    /// </summary>
    [GeneratedRegex(
        @"(?<![\w.])(\w+)(?:\.(?:Add|AddRange|AddOnce|Remove|RemoveAll|RemoveAt|Clear|Insert|Push|Pop|Enqueue|Dequeue|TryAdd|Sort|Reverse)\(|\[[^\]\n]+\] (?:[-+*/|&]|\?\?)?= )"
    )]
    private static partial Regex Change();

    /// <summary>
    /// The compiler puts in the path of this file, and three folders up from there lies the root.
    /// The sources must still be where they were when the test was built.
    /// </summary>
    static string Sources([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "../../../src/Game");

    [Fact]
    public void Letters_that_a_run_chose_end_with_it()
    {
        // The first host is disposed at the end of this statement, before the second is made. The
        // letters come from unifont.otf among the system's fonts; without that file First throws
        // and the test fails.
        using (new Host(new() { Hidden = true }))
            Font.Default = new(
                "chosen",
                File.ReadAllBytes(Directory.EnumerateFiles("/usr/share/fonts", "unifont.otf", SearchOption.AllDirectories).First())
            );
        using var host = new Host(new() { Hidden = true });
        Assert.NotEqual("chosen", Font.Default.Name);
    }

    /// <summary>The same keys lead to the same fight, whatever happened in this process before.</summary>
    [Fact]
    public void A_second_host_plays_like_the_first()
    {
        // Plays one battle with fixed input and writes down the life of each unit after every
        // press, twelve lines in all. The battle is disposed before the text is returned, so the
        // next one starts on its own.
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
        // Chance or state carried over from the first battle would show as a different number in
        // some line.
        Assert.Equal(first, Play());
    }
}
