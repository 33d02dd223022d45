using ContentBuilder.Assets;
using ContentBuilder.Maps;
using ContentBuilder.Messages;
using ContentBuilder.Scripts;
using ContentBuilder.Tables;
using Vorn.Data.Master;

namespace ContentBuilder.Checks;

/// <summary>Everything that was built, as the checks see it: rows as the game reads them, and where each was written.</summary>
sealed class GameData(TableSet tables, Texts texts, AddressBook assets, MapFile[] maps, Legend[] legends, ScriptFile[] scripts)
{
    /// <summary>Rows as the game reads them.</summary>
    public ParsedTables Parsed { get; } = new(tables);

    /// <summary>The numbers that rows can point to, by table or column; filled as they are asked for.</summary>
    public Dictionary<string, HashSet<int>> Known { get; } = [];
    public Texts Texts => texts;
    public AddressBook Assets => assets;
    public TableSet Tables => tables;
    public IReadOnlyList<MapFile> Maps => maps;
    public IReadOnlyList<ScriptFile> Scripts => scripts;

    public Legend? Legend(MapFile map) => Array.Find(legends, l => l.Source.Name == map.Look);

    public MasterTable<T> All<T>()
        where T : MasterBase, IMasterRow<T> => Parsed.All<T>();

    /// <summary>Whether anybody filled this table; what a table needs counts from then on.</summary>
    public bool Uses<T>()
        where T : MasterBase, IMasterRow<T> => All<T>().Count > 0;

    public Problem Wrong<T>(T row, string text, bool fails = true)
        where T : MasterBase, IMasterRow<T> => Wrong(T.Table.Name, row.PrimaryKey(), text, fails);

    public Problem Wrong(string table, int id, string text, bool fails = true) =>
        tables.Find(table, id) is { Source: { } source } place
            ? new(source.Path, place.Line, $"{table} {id}: {text}", fails)
            : new(table, 0, $"row {id}: {text}", fails);

    public static Problem Missing<T>(string text, bool fails = true)
        where T : MasterBase, IMasterRow<T> => new($"content/master/{T.Table.Name}.csv", 0, text, fails);
}
