/*
 * Searches the game's sources for screen names written out next to a GroupName member and checks
 * that each is known. Known names come from the tables for keys and for touch and from the battle
 * table, and both sides are brought to the same form by Plain.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Vorn.UI;

namespace Vorn.Tests;

/// <summary>What screens ask for by name is there: a name that nobody has would be an empty screen.</summary>
public sealed partial class ScreenNameTests
{
    /// <summary>
    /// For GroupName.Colosseum, "colosseum_base" the two groups are Colosseum and colosseum_base. A
    /// name held in a variable is not found.
    /// </summary>
    [GeneratedRegex(@"GroupName\.(\w+),\s*""(\w+)""")]
    private static partial Regex Asked();

    /// <summary>
    /// The compiler fills in this source file's own path, and three folders up from ui lies the
    /// root.
    /// </summary>
    static string Root([CallerFilePath] string here = "") => Path.GetFullPath(Path.Combine(Path.GetDirectoryName(here)!, "../../.."));

    [Fact]
    public void Every_name_that_code_asks_for_stands_in_the_list_of_one_kind_of_screens()
    {
        var known = new HashSet<(string, string)>();
        foreach (bool isKey in (bool[])[true, false])
        foreach (var (_, group, names) in UIResourceTable.Read(isKey))
        foreach (var (name, _) in names)
            known.Add((Plain(group), name));
        var ofTitle = new Dictionary<string, string>();
        new Serial.Qelt.UI.Common.ResourceTable().SetBattleTable(ofTitle);
        foreach (string name in ofTitle.Keys)
            known.Add(("battle", name));
        var asked = Directory
            .EnumerateFiles(Path.Combine(Root(), "src/Game"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => Asked().Matches(File.ReadAllText(file)))
            .Select(m => (Group: Plain(GroupOf(m.Groups[1].Value)), Name: m.Groups[2].Value))
            .ToHashSet();
        // A wrong path or pattern would find nothing, and the check below would then pass without
        // testing anything.
        Assert.True(asked.Count > 10);
        Assert.Empty(asked.Except(known));
    }

    /// <summary>
    /// The member may be a property or a field, so both are tried.
    /// </summary>
    static string GroupOf(string member) =>
        (string)(
            typeof(UIResourceLoader.GroupName).GetProperty(member)?.GetValue(null)
            ?? typeof(UIResourceLoader.GroupName).GetField(member)!.GetValue(null)!
        );

    /// <summary>
    /// Without the prefix, a name listed for either kind of screen is enough.
    /// </summary>
    static string Plain(string group) => group.Replace("key_", "").Replace("touch_", "");
}
