using System.IO.Enumeration;
using ContentBuilder.Assets;
namespace ContentBuilder.Tables;

/// <summary>Tables may name assets that nobody has drawn yet, if "unmade.list" says so: groups, one a line, "*" for any letters. Those get stand-ins.</summary>
static class Unmade
{
    public const string File = "unmade.list";

    public static void Write(TableSet tables, IEnumerable<Source> lists, Output output)
    {
        string[] groups = [.. lists.SelectMany(l => l.Lines).Select(l => l.Split('#')[0].Trim()).Where(l => l != "")];
        if (groups.Length == 0) return;
        var written = new HashSet<(string, string)>();
        foreach (var named in NamedAssets.Of(new(tables)).Where(a => Array.Exists(groups, g => FileSystemName.MatchesSimpleExpression(g, a.Group))))
            foreach (string key in named.Table == "monster_asset" ? [.. named.Keys, named.Group.ToUpperInvariant() + "_Shadow"] : named.Keys)
                if (written.Add((named.Group, key))) StandIns.Write(output, new(named.Group, [key], named.Ending, null, null));
    }
}
