using Vorn.Data.Master;

namespace ContentBuilder.Tables;

/// <summary>
/// The texts of a row are found by its name: the row "red_cordial" of "item" is called ITEM_RED_CORDIAL and described by
/// ITEM_RED_CORDIAL_ABOUT.
/// </summary>
static class RowTexts
{
    /// <summary>Columns in which a sheet itself may tell the English name and description of a row; a sheet of texts has the last word.</summary>
    public const string Called = "called",
        About = "about";

    public static bool HasName(string table) =>
        MasterTableInfo.All.Any(t => t.Name == table && t.Columns.Any(c => c.Name == "mes_id_name"));

    /// <summary>The texts that such columns tell.</summary>
    public static IEnumerable<(Sheet.Row Row, string Key, string Text)> Told(IEnumerable<Source> sheets)
    {
        var unheard = new Output("");
        foreach (var sheet in sheets)
        foreach (var row in new Sheet(sheet, ',', unheard).Rows.Where(r => r["name"] != ""))
        foreach (var (told, column) in new[] { (row[Called], "mes_id_name"), (row[About], "mes_id_description") })
            if (told != "")
                yield return (row, Key(sheet.Name.Split('.')[0], row["name"], column), told);
    }

    /// <summary>The key of the text that belongs into this column, or nothing if nobody wrote it.</summary>
    public static string Find(string table, string name, string column, ISet<string> texts) =>
        name == "" ? "" : Keys(table, name, column).FirstOrDefault(texts.Contains) ?? "";

    /// <summary>
    /// "lamp_3" of "command" may have a text of its own, share COMMAND_LAMP with its other levels, or be called like the ability "lamp_3".
    /// Abilities can share, too.
    /// </summary>
    public static IEnumerable<string> Keys(string table, string name, string column = "mes_id_name")
    {
        yield return Key(table, name, column);
        if (table is not ("command" or "ability"))
            yield break;
        if (name.LastIndexOf('_') is > 0 and var level && int.TryParse(name[(level + 1)..], out _))
            yield return Key(table, name[..level], column);
        if (table == "command")
            yield return Key("ability", name, column);
    }

    static string Key(string table, string name, string column) =>
        $"{table}_{name}".ToUpperInvariant()
        + column switch
        {
            "mes_id_description" => "_ABOUT",
            "mes_id_battle" => "_BATTLE",
            _ => "",
        };

    /// <summary>The pictures that names begin with, by the keys of these names: what the column "icon" of a sheet says.</summary>
    public static Dictionary<string, string> Icons(IEnumerable<Source> sheets, ISet<string> texts)
    {
        var unheard = new Output(""); // what is wrong with a sheet is told when the tables are made
        var rows = sheets.SelectMany(s => new Sheet(s, ',', unheard).Rows.Select(r => (Table: s.Name.Split('.')[0], Row: r))).ToArray();
        var tags = rows.Where(r => r.Table == "icon").ToLookup(r => r.Row["name"], r => r.Row["tag_name"]);
        var icons = new Dictionary<string, string>();
        foreach (var (table, row) in rows)
            if (
                row["icon"] is { Length: > 0 } icon
                && tags[icon].FirstOrDefault() is { Length: > 0 } tag
                && Find(table, row["name"], "mes_id_name", texts) is { Length: > 0 } key
            )
                icons.TryAdd(key, $"<{tag}>");
        return icons;
    }
}
