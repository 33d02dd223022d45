/*
 * Fills the gaps of monster rows that name another monster under "like", and puts monsters with
 * "met" into a set. Add goes through the monster table once, in row order, and blames an unknown
 * name on the monster's line. Meet changes the set's row in place, so later monsters find the
 * places and rates that earlier ones left.
 */
using System.Globalization;

namespace ContentBuilder.Tables;

/// <summary>
/// One line is enough for a monster: "like=paper_wasp" takes over whatever the line leaves empty, with the other one's picture and mind
/// where it has none of its own,
/// and "met=wood" lets it turn up alone in that set of monster_set.
/// </summary>
static class Newcomers
{
    const int Places = 16,
        Share = 100;

    /// <summary>
    /// Resemble passes over both columns, so a monster doesn't inherit where the other one is met.
    /// </summary>
    public static readonly string[] Columns = ["like", "met"];

    /// <param name="drawn">Who has a picture.</param>
    public static void Add(TableSet tables, IReadOnlySet<string> drawn, Output output)
    {
        foreach (var monster in tables["monster"].ToArray())
        {
            // When the other monster's row comes later in the table, its own gaps are still
            // unfilled here and are copied as such.
            if (Find(monster, "like", "monster") is { } other)
                Resemble(tables, monster, other, drawn);
            if (Find(monster, "met", "monster_set") is { } set)
                Meet(tables, monster, set, output);
        }

        TableRow? Find(TableRow monster, string column, string table)
        {
            string name = monster.Values[column];
            if (name == "")
                return null;
            if (tables.Named(table, name) is { } id)
                return tables.Find(table, id);
            output.Blame(
                monster.Source!,
                monster.Line,
                $"{column} '{name}': '{table}' knows no such name{Near.Hint(name, tables.NamesOf(table))}"
            );
            return null;
        }
    }

    static void Resemble(TableSet tables, TableRow monster, TableRow other, IReadOnlySet<string> drawn)
    {
        foreach (
            string column in monster.Values.Keys.Where(c => monster.Values[c] == "" && !Columns.Contains(c) && c != "mes_id_name").ToArray()
        )
            monster.Values[column] = other.Values[column];
        // Still empty at this point means that the other row had no script_id either, so its name
        // is written instead.
        if (tables.Named("monster_ai_script", monster.Name) is null && monster.Values["script_id"] == "")
            monster.Values["script_id"] = other.Name;
        if (!drawn.Contains(monster.Name) && monster.Values["monster_asset_id"] == "")
            monster.Values["monster_asset_id"] = other.Name;
    }

    /// <summary>Fights go as they do with the first party of the set, and what is met most often makes room.</summary>
    static void Meet(TableSet tables, TableRow monster, TableRow set, Output output)
    {
        int Rate(int place) => int.TryParse(set.Values[$"monster_set{place}_rate"], CultureInfo.InvariantCulture, out int rate) ? rate : 0;
        int[] places = [.. Enumerable.Range(1, Places)];
        // Places count from 1, so 0 means that none is empty; among equal rates the earliest place
        // gives.
        int free = places.FirstOrDefault(p => set.Values[$"monster_set{p}"] == ""),
            most = places.MaxBy(Rate);
        // The giving party must keep at least 1: rates of 250 and 150 become 150, 150 and 100,
        // still 400 together.
        if (free == 0 || Rate(most) <= Share)
        {
            output.Blame(monster.Source!, monster.Line, $"the set '{set.Name}' has no room; give it a party in monster_set.csv");
            return;
        }
        string first = set.Values["monster_set1"];
        // The first place may hold a party's name or its number; if neither leads to a row, the
        // set stays unchanged.
        if (
            (tables.Named("monster_party", first) ?? (int.TryParse(first, CultureInfo.InvariantCulture, out int number) ? number : null))
                is not { } id
            || tables.Find("monster_party", id) is not { } usual
        )
            return;

        (string, string)[] cells =
        [
            .. usual
                .Values.Where(v =>
                    !v.Key.StartsWith("monster", StringComparison.Ordinal) || v.Key.StartsWith("monster1_", StringComparison.Ordinal)
                )
                .Select(v => (v.Key, v.Value)),
            ("monster1", monster.Name),
        ];
        string party = monster.Name + "_alone";
        // Id 0 asks for the next free one, which replaces the id copied with the cells; columns
        // left out of them stay empty.
        tables.Derive("monster_party", monster, 0, party, cells);
        set.Values[$"monster_set{most}_rate"] = (Rate(most) - Share).ToString(CultureInfo.InvariantCulture);
        (set.Values[$"monster_set{free}"], set.Values[$"monster_set{free}_rate"]) = (party, Share.ToString(CultureInfo.InvariantCulture));
    }
}
