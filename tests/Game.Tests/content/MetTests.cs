/*
 * Checks that the game's content can be reached by players, by searching the asset files with
 * patterns and joining what they give with the master tables. The largest test counts the uses of
 * each kind of content, writes the counts down and compares whatever has none with the list of
 * excuses. The others follow the ways to the Diary's pages, to the backgrounds of a map's fights
 * and to the monsters. Each test calls `Title.Use` and loads all master tables before it asks
 * `MasterManager` for anything.
 */
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.RegularExpressions;
using ContentBuilder;
using ContentBuilder.Scripts;
using Engine;
using Game.Tests.Data;
using Serial;
using Vorn.Battle;
using Vorn.Battle.Function;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Map;

namespace Game.Tests;

/// <summary>
/// What the game can do and what players meet of it. "artifacts/met.txt" lists both; what nobody meets stands in tests/Game.Tests/content/unmet.txt
/// with its reason, and nothing else does.
/// </summary>
public sealed partial class MetTests
{
    /// <summary>
    /// To be called without an argument: the compiler then fills in the path of this source file,
    /// and three folders up from its own is the root of the repository. Moving the file to another
    /// depth breaks this.
    /// </summary>
    static string Root([CallerFilePath] string path = "") => Path.GetFullPath(Path.Combine(Path.GetDirectoryName(path)!, "../../.."));

    /// <summary>
    /// The blanks at both ends only keep the pattern's quotes apart from those of the raw string;
    /// the option makes the pattern ignore them. It expects JSON without spaces between its parts.
    /// Group 1 is the first text operand, by which the calls are counted.
    /// </summary>
    [GeneratedRegex(
        """  "SysCall","operands":\{"iValues":\[[^\]]*\],"rValues":\[[^\]]*\],"sValues":\["([^"]+)"  """,
        RegexOptions.IgnorePatternWhitespace
    )]
    private static partial Regex Call();

    [GeneratedRegex("""  "object_type","type":"int","value":"(\d+)"  """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Thing();

    [GeneratedRegex("""  "action_id","type":"int","value":"(\d+)"  """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Deed();

    [GeneratedRegex("""  "mnemonic":"(\w+)"  """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Instruction();

    [GeneratedRegex("""  "Act","operands":\{"iValues":\[(\d+)  """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Act();

    /// <summary>
    /// The number of the party is in group 2 here, as group 1 holds the instruction, so `Count`,
    /// which reads group 1, can't be used with it.
    /// </summary>
    [GeneratedRegex("""  "(Encount|EncountBoss)","operands":\{"iValues":\[(\d+)  """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Fight();

    /// <summary>
    /// Keeps one entry for each match, so the size of a group is the number of uses. A key that
    /// never matched gives an empty group, and so a count of 0 instead of an exception.
    /// </summary>
    static ILookup<string, string> Count(IEnumerable<string> texts, Regex what) =>
        texts.SelectMany(t => what.Matches(t)).Select(m => m.Groups[1].Value).ToLookup(k => k);

    /// <summary>
    /// The ability group whose members are the pages of the Diary.
    /// </summary>
    const int diary = 9;

    [Fact]
    public void Whatever_exists_is_met_or_has_a_reason()
    {
        Title.Use();
        foreach (var table in MasterTableInfo.All)
            table.Load(File.ReadAllText(Path.Combine(Assets.Folder, MasterTableInfo.GroupName, table.Name + ".csv")));

        var wayfarer = new Wayfarer();
        string[] fights = [.. Directory.EnumerateFiles(Path.Combine(Assets.Folder, "battle/battle_script")).Select(File.ReadAllText)];
        // Calls count from battle scripts as well, but the instructions below only from the deeds
        // of the wayfarer.
        var calls = Count(wayfarer.Deeds.Concat(fights), Call());
        var instructions = Count(wayfarer.Deeds, Instruction());
        var things = Count(wayfarer.Things, Thing());
        var deeds = Count(wayfarer.Things, Deed());
        var menu = ProviderManager.Instance.SystemConfigData.GetCommandMenuData().Contents.ToLookup(c => c.Id);
        var conditions = MasterManager.GetList<Condition>().ToLookup(c => (ConditionType)c.ConditionType);
        // Function groups that some ability, item, weapon or armor refers to. What a group does
        // counts only if something owns it; as this is a set, a group shared by two items still
        // counts once.
        HashSet<int> owned =
        [
            .. MasterManager.GetList<Ability>().SelectMany(static a => new[] { a.MenuFunctionGroupId, a.BattleFunctionGroupId }),
            .. MasterManager.GetList<Item>().SelectMany(static i => new[] { i.MenuFunctionGroupId, i.BattleFunctionGroupId }),
            .. MasterManager.GetList<Weapon>().Select(static w => w.WearFunctionGroupId),
            .. MasterManager.GetList<Armor>().Select(static a => a.WearFunctionGroupId),
        ];
        // An owned group adds all three of its functions, so a function that stands in two such
        // groups is counted twice.
        var functions = MasterManager
            .GetList<FunctionGroup>()
            .Where(g => owned.Contains(g.Id))
            .SelectMany(g => new[] { g.Function1Id, g.Function2Id, g.Function3Id })
            .ToLookup(id => (FunctionType)id);

        // Names of calculations are found as quoted words of capitals, digits and underscores, at
        // least two characters long: "AB_1" is taken, "Ab" is not. The abilities add the ones they
        // name themselves.
        var keys = Regex
            .Matches(File.ReadAllText(Path.Combine(Assets.Folder, "battle_extra/desc.json")), "\"([A-Z][A-Z0-9_]+)\"")
            .Select(m => m.Groups[1].Value)
            .Concat(MasterManager.GetList<Ability>().Select(a => a.ProcessProg))
            .ToLookup(k => k);

        // A weapon's weak category is only of use if some monster has it too, so the monsters'
        // categories are gathered here and the weapons are counted against them below.
        var dreaded = Json.Read<BattleExtraDesc>(File.ReadAllText(Path.Combine(Assets.Folder, "battle_extra/desc.json")))!;
        int[] dread = [.. dreaded.monster_prog_list.SelectMany(static m => m.weak_category)];

        (string Kind, string Name, int Times)[] met =
        [
            .. wayfarer.AllMaps.Select(m => ("map", m, wayfarer.Maps.Contains(m) ? 1 : 0)),
            .. wayfarer.AllScenes.Select(s => ("scene", s, wayfarer.Scenes.Contains(s) ? 1 : 0)),
            .. MasterManager.GetList<Vorn.Data.Master.Action>().Select(a => ("deed", a.ActionName, deeds[$"{a.Id}"].Count())),
            .. SystemCalls.Names.Select(n => ("call", n, calls[SystemCalls.Key(n)!].Count())),
            .. Embedded
                .Lines("objects.txt")
                .Where(l => l.StartsWith("kind "))
                .Select(l => l.Split(' '))
                .Select(w => ("thing", w[1], things[w[2]].Count())),
            .. Enum.GetValues<MenuCommandId>().Where(c => c != MenuCommandId.Non).Select(c => ("menu", $"{c}", menu[c].Count())),
            .. BattleConditionFunctionProvider.Known.Select(c => ("condition", $"{c}", conditions[c].Count())),
            .. FunctionProvider.Known.Select(f => ("function", $"{f}", functions[f].Count())),
            ("gear", "trigger_ability_id", MasterManager.GetList<Weapon>().Count(static w => w.TriggerAbilityId > 0)),
            ("gear", "effective_species", MasterManager.GetList<Weapon>().Count(static w => w.EffectiveSpecies > 0)),
            ("gear", "weak_category", dreaded.weapon_prog_list.Count(w => dread.Contains(w.weak_category))),
            .. ContentBuilder.Tables.Calculations.Keys.Select(k => ("calculation", k, keys[k].Count())),
        ];
        // Vehicles come by scenes, not with a map.
        var vehicle = Array.FindIndex(met, static m => m is ("deed", EventActionDefine.TransportationAction, _));
        // Replaces the count taken from the things on maps and does not add to it. It has to
        // happen before `known` is built from these counts. Should no deed have that name, the
        // index is -1 and the test stops here with an exception.
        met[vehicle].Times = instructions["SetVehicle"].Count();

        // Entries read like "call PickThing" or "deed ChangeName", the form in which `ScreenWays`
        // asks for them. Instructions are added here only, so one that is never used is not
        // reported as unmet.
        var known = met.Where(m => m.Times > 0)
            .Select(m => $"{m.Kind} {m.Name}")
            .Concat(instructions.Select(i => $"instruction {i.Key}"))
            .ToHashSet();
        // Screens come last because whether they are met depends on everything counted before.
        var screens = new ScreenWays(Path.Combine(Root(), "content/screens"), known.Contains);
        (string Kind, string Name, int Times)[] all = [.. met, .. screens.All.Select(s => ("screen", s.Name, s.IsMet ? 1 : 0))];
        // Written before the assertion, so that the list is up to date even when the test fails.
        Write(all);

        // A line "map: a b" excuses two entries, (map, a) and (map, b). Empty lines and those that
        // start with # are skipped.
        var excused = File.ReadLines(Path.Combine(Root(), "tests/Game.Tests/content/unmet.txt"))
            .Where(l => l != "" && l[0] != '#')
            .SelectMany(l =>
                l.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var kind, .. var names]
                    ? names.Select(n => (kind.TrimEnd(':'), n))
                    : []
            )
            .ToHashSet();
        var unmet = all.Where(a => a.Times == 0).Select(a => (a.Kind, a.Name)).ToHashSet();
        // Compares both ways: something unmet without an excuse fails, and so does an excuse for
        // something that is met or no longer exists. Kind and name must both be equal, letter for
        // letter.
        Assert.Equal(
            [],
            unmet
                .Except(excused)
                .Select(u => $"{u.Item1} {u.Item2} is met by no player; use it, or tell in unmet.txt why not")
                .Concat(excused.Except(unmet).Select(u => $"{u.Item1} {u.Item2} is met by now, or is gone: take it out of unmet.txt"))
        );
    }

    /// <summary>By a monster that does it to somebody else than itself, or from a store.</summary>
    [Fact]
    public void Every_page_of_the_Diary_can_be_learnt()
    {
        Title.Use();
        foreach (var table in MasterTableInfo.All)
            table.Load(File.ReadAllText(Path.Combine(Assets.Folder, MasterTableInfo.GroupName, table.Name + ".csv")));
        // Takes the abilities that monsters use in their scripts, drops unknown ones, those that
        // are no blue magic and those aimed at the user itself, and turns the rest into the
        // abilities learnt from them. The pages are compared with these ids, not with those of the
        // monsters' own abilities.
        var shown = Directory
            .EnumerateFiles(Path.Combine(Assets.Folder, "battle/monster_ai"))
            .SelectMany(f => Act().Matches(File.ReadAllText(f)))
            .Select(m => MasterManager.GetData<Ability>(int.Parse(m.Groups[1].Value)))
            .Where(a => a is { TypeId: (int)AbilityType.BlueMagic } && a.RengeId != (int)AbilityRangeType.Self)
            .Select(a => ProviderManager.Instance.BlueMagicProvider.GetLearningAbilityId(a!.Id));
        // The value of a content is the id of an ability only if its type says so; other types are
        // left out, as their values could equal a page's id by chance.
        var sold = MasterManager
            .GetList<Product>()
            .Select(p => MasterManager.GetData<Content>(p.ContentId)!)
            .Where(c => c.TypeId == (int)ContentType.Ability)
            .Select(c => c.TypeValue);
        var pages = MasterManager.GetList<Ability>().Where(a => a.AbilityGroupId == diary).ToList();
        // Without any pages the next check would pass and prove nothing.
        Assert.NotEmpty(pages);
        Assert.Empty(pages.Select(a => a.Id).Except(shown).Except(sold));
    }

    /// <summary>Where a map names its monsters they bring the picture behind them: no meadow in a cellar.</summary>
    [Fact]
    public void All_fights_of_a_map_stand_on_the_same_ground()
    {
        Title.Use();
        foreach (var table in MasterTableInfo.All)
            table.Load(File.ReadAllText(Path.Combine(Assets.Folder, MasterTableInfo.GroupName, table.Name + ".csv")));
        // Maps without a monster set are left out. Of the 16 places in a set, those without a
        // party give no background and are dropped as well. Backgrounds 4, 4 and 7 fail as two
        // different ones, and a set without any background fails too, since exactly one has to
        // remain.
        foreach (
            var set in MasterManager.GetList<Map>().Select(m => MasterManager.GetData<MonsterSet>(m.MonsterSetId)).OfType<MonsterSet>()
        )
            Assert.Single(
                Enumerable
                    .Range(1, 16)
                    .Select(i => MasterManager.GetData<MonsterParty>(set.MonsterSetAt(i))?.BattleBackgroundAssetId)
                    .OfType<int>()
                    .Distinct()
            );
    }

    /// <summary>On a map, on some ground of the land, in a scene, or because another one turns into it.</summary>
    [Fact]
    public void Every_monster_can_be_met()
    {
        Title.Use();
        foreach (var table in MasterTableInfo.All)
            table.Load(File.ReadAllText(Path.Combine(Assets.Folder, MasterTableInfo.GroupName, table.Name + ".csv")));
        // The first two ways to a monster: the sets named by maps, and those in the tables made
        // from the encounter areas.
        var sets = MasterManager
            .GetList<Map>()
            .Select(m => m.MonsterSetId)
            .Concat(
                MasterManager
                    .GetList<EncountArea>()
                    .SelectMany(a => ProviderManager.Instance.FootAttribute.CreateEncountAreaTable(a))
                    .Select(g => g.MonsterSet)
            );
        // Sets are opened into their 16 places, and the fights started by the map files are added,
        // which name a party directly and not a set. Numbers without a party fall out in the next
        // step.
        var parties = sets.Distinct()
            .Select(MasterManager.GetData<MonsterSet>)
            .OfType<MonsterSet>()
            .SelectMany(s => Enumerable.Range(1, 16).Select(s.MonsterSetAt))
            .Concat(
                Directory
                    .EnumerateFiles(Path.Combine(Assets.Folder, "maps"), "*.json", SearchOption.AllDirectories)
                    .SelectMany(f => Fight().Matches(File.ReadAllText(f)))
                    .Select(m => int.Parse(m.Groups[2].Value))
            );
        // Each party has nine places. A monster that another one turns into stands in the first
        // value of a function group, and is looked for only where the transformation is the
        // group's first function.
        var met = parties
            .Distinct()
            .Select(MasterManager.GetData<MonsterParty>)
            .OfType<MonsterParty>()
            .SelectMany(p => Enumerable.Range(1, 9).Select(p.MonsterAt))
            .Concat(
                MasterManager
                    .GetList<FunctionGroup>()
                    .Where(g => (FunctionType)g.Function1Id is FunctionType.DeformationEnemy or FunctionType.DeformationEnemyMode)
                    .Select(g => g.Function1Value1)
            );
        // Monsters are compared by id but listed by name, so a failure shows who is missing.
        Assert.Equal([], MasterManager.GetList<Monster>().ExceptBy(met, static m => m.Id).Select(static m => m.MesIdName));
    }

    /// <summary>For designers: how often the story uses what.</summary>
    static void Write((string Kind, string Name, int Times)[] all)
    {
        var text = new StringBuilder();
        foreach (var kind in all.GroupBy(a => a.Kind))
        {
            text.Append($"{kind.Key}: {kind.Count(a => a.Times > 0)} of {kind.Count()} are met\n");
            // The most used come first; names with equal counts are ordered by their character
            // codes, so the list does not depend on the language of the machine. Counts are set to
            // the right in six columns.
            foreach (var (_, name, times) in kind.OrderByDescending(a => a.Times).ThenBy(a => a.Name, StringComparer.Ordinal))
                text.Append($"{times, 6}  {name}\n");
            text.Append('\n');
        }
        // Replaces the earlier list. The folder "artifacts" has to exist, as writing a file does
        // not create it.
        File.WriteAllText(Path.Combine(Root(), "artifacts/met.txt"), text.ToString());
    }
}
