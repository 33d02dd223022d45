using System.Globalization;

namespace ContentBuilder.Tables;

/// <summary>
/// Where each monster is seen: at the places of all sets in which it comes; or, if it is only met in scenes, where its column "habitat" says.
/// </summary>
sealed class Habitats
{
    public const string Column = "habitat";
    const string land = "1"; // the chart of the land outside

    readonly TableSet tables;
    readonly Output output;
    readonly Dictionary<int, HashSet<int>> places = [];

    public Habitats(TableSet tables, Output output)
    {
        (this.tables, this.output) = (tables, output);
        foreach (var place in tables["habitat_point"])
        foreach (var party in Numbered(Row("monster_set", place.Values["group_id"]), "monster_set", 16, "monster_party"))
        foreach (var monster in Numbered(party, "monster", 9, "monster"))
            Put(monster.Id, place.Id);
    }

    void Put(int monster, int place)
    {
        if (!places.TryGetValue(monster, out var known))
            places[monster] = known = [];
        known.Add(place);
    }

    /// <summary>Rows in columns that are counted from 1 on.</summary>
    IEnumerable<TableRow> Numbered(TableRow? row, string column, int count, string table) =>
        row is null ? [] : Enumerable.Range(1, count).Select(n => Row(table, row.Values[$"{column}{n}"])).OfType<TableRow>();

    TableRow? Row(string table, string written) =>
        (tables.Named(table, written) ?? (int.TryParse(written, CultureInfo.InvariantCulture, out int id) ? id : null)) is { } found
            ? tables.Find(table, found)
            : null;

    /// <summary>Makes the group of its places, and gives the group's number.</summary>
    public int Add(TableRow monster)
    {
        string named = monster.Values[Column];
        if (!places.ContainsKey(monster.Id) && named != "")
            if (tables.Named("habitat_point", named) is { } own)
                Put(monster.Id, own);
            else
                output.Blame(
                    monster.Source!,
                    monster.Line,
                    $"'habitat_point' knows no '{named}'{Near.Hint(named, tables.NamesOf("habitat_point"))}"
                );
        foreach (int place in places.GetValueOrDefault(monster.Id) ?? [])
            tables.Derive(
                "habitat_point_group",
                monster,
                0,
                "",
                ("group_id", Text(monster.Id)),
                ("point_max", "1"),
                ("base_id", Text(place)),
                ("asset_group_id", land)
            );
        return monster.Id;
    }

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
