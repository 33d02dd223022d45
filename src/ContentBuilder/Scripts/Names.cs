using ContentBuilder.Tables;
using Vorn.Data.Master;

namespace ContentBuilder.Scripts;

/// <summary>Names that scripts and maps use in place of numbers.</summary>
sealed class Names
{
    public const int Player = -1001;

    /// <summary>Figures that are there on every map: the party stands in a scene as clones of its members.</summary>
    static readonly Dictionary<string, int> everywhere = new()
    {
        ["camera"] = 0,
        ["player"] = Player,
        ["party1"] = -1001,
        ["party2"] = -1002,
        ["party3"] = -1003,
        ["party4"] = -1004,
        ["party5"] = -1005,
        ["leader"] = -1010,
        ["companion"] = -1020,
    };
    static readonly string[] stores =
    [
        "ScenarioFlag1",
        "ScenarioFlag2",
        "ScenarioFlag3",
        "ScenarioFlag4",
        "TreasureFlag1",
        "TreasureFlag2",
        "TreasureFlag3",
        "TreasureFlag4",
        "ScenarioVariable",
        "AreaLocalVariable",
        "MapLocalVariable",
        "ScriptLocalVariable",
        "MessageSelection",
        "ItemSelection",
    ];

    readonly TableSet tables;
    readonly Dictionary<string, (string Store, int Index)> variables = new()
    {
        ["answer"] = ("MessageSelection", 0),
        ["chosen"] = ("ItemSelection", 0),
        ["paid"] = ("MapLocalVariable", 0),
        ["somebody"] = ("MapLocalVariable", 0),
        ["narrow"] = ("MapLocalVariable", 0),
    };

    /// <param name="flags">Sheets with the columns name, store and index; a store that is left out is ScenarioFlag1.</param>
    public Names(TableSet tables, Source[] flags, Output output)
    {
        this.tables = tables;
        var taken = new Dictionary<(string, int), string>();
        foreach (var row in flags.SelectMany(f => new Sheet(f, ',', output).Rows))
        {
            string store = row["store"] == "" ? stores[0] : row["store"];
            if (!stores.Contains(store))
                output.Blame(row.Sheet.Source, row.Line, $"there is no store '{store}'{Near.Hint(store, stores)}");
            if (!int.TryParse(row["index"], out int index))
                output.Blame(row.Sheet.Source, row.Line, $"index '{row["index"]}' is no number");
            if (!variables.TryAdd(row["name"], (store, index)))
                output.Blame(row.Sheet.Source, row.Line, $"'{row["name"]}' stands already above");
            if (!taken.TryAdd((store, index), row["name"]))
                output.Blame(row.Sheet.Source, row.Line, $"'{taken[(store, index)]}' has {store} {index} already");
        }
    }

    public (string Store, int Index)? Variable(string name) => variables.TryGetValue(name, out var found) ? found : null;

    public IEnumerable<string> Variables => variables.Keys;
    public static IEnumerable<string> Stores => stores;

    /// <summary>A member of the party by name is its own figure, or the clone that stands for it.</summary>
    public int? Figure(string name) =>
        everywhere.TryGetValue(name, out int id) ? id
        : tables.Named("character_status", name) is { } member ? -member
        : null;

    public IEnumerable<string> Figures => everywhere.Keys.Concat(tables.NamesOf("character_status"));

    /// <summary>The id of a row by its name.</summary>
    public int? Row(string table, string name) => tables.Named(table, name);

    /// <summary>What is wrong with a number that stands for a row; 0 and numbers below stand for none.</summary>
    public string? Wrong(string table, int id) =>
        id <= 0 || !IsTable(table) || tables[table].Count == 0 || tables.Find(table, id) != null
            ? null
            : $"'{table}' has no row {id}, the nearest is {tables[table].Select(r => r.Id).MinBy(i => (Math.Abs((long)i - id), i))}";

    public IEnumerable<string> Rows(string table) => tables.NamesOf(table);

    public static bool IsTable(string name) => MasterTableInfo.All.Any(t => t.Name == name);
}
