using System.Globalization;
using Vorn.Data.Master;

namespace ContentBuilder.Tables;

/// <summary>A row of a master table, with the place where it was written; the builder's own rows have none.</summary>
sealed record TableRow(Source? Source, int Line, int Id, Dictionary<string, string> Values, string Name = "");

/// <summary>The rows of all tables as they were written. A number may be written as the name of the row that it points to.</summary>
sealed class TableSet(Output output)
{
    /// <summary>The column in which a sheet may give its rows names; the game never sees it.</summary>
    const string NameColumn = "name";

    /// <summary>Groups that have a name in place of a number are numbered from here on.</summary>
    const int FirstNamedGroup = 10001;

    static readonly Dictionary<string, MasterTableInfo> infos = MasterTableInfo.All.ToDictionary(t => t.Name);

    /// <summary>"condition_group.group_id": columns by which rows of other tables find a whole group.</summary>
    static readonly HashSet<string> groups =
    [
        .. MasterTableInfo.All.SelectMany(t => t.Columns).Select(c => c.Target).Where(t => t.Contains('.')),
    ];

    /// <summary>Players' files know their rows by number.</summary>
    static readonly HashSet<string> kept =
    [
        "ability",
        "area",
        "bgm_asset",
        "character_status",
        "command",
        "condition",
        "content",
        "gps",
        "job",
        "map",
        "monster",
        "transportation",
    ];

    readonly Dictionary<string, List<TableRow>> rows = infos.Keys.ToDictionary(name => name, _ => new List<TableRow>());
    readonly Dictionary<string, Dictionary<int, TableRow>> byId = infos.Keys.ToDictionary(
        name => name,
        _ => new Dictionary<int, TableRow>()
    );
    readonly Dictionary<(string Table, string Name), int> names = [];

    public IReadOnlyList<TableRow> this[string table] => rows[table];

    public TableRow? Find(string table, int id) => byId[table].GetValueOrDefault(id);

    /// <summary>Rows without a number take none that another one has written, wherever that stands.</summary>
    public void Add(IEnumerable<Source> sources)
    {
        Source[] sheets = [.. sources];
        var written = sheets
            .ToLookup(TableOf)
            .Where(t => infos.ContainsKey(t.Key))
            .ToDictionary(t => t.Key, t => t.SelectMany(s => Written(s, infos[t.Key].Columns[0].Name)).ToHashSet());
        foreach (var sheet in sheets)
            Add(sheet, written.GetValueOrDefault(TableOf(sheet)) ?? []);
    }

    /// <summary>A sheet is called like its table; what follows a dot in its name is free: "ability.songs.csv".</summary>
    static string TableOf(Source sheet) => sheet.Name.Split('.')[0];

    static IEnumerable<int> Written(Source source, string column)
    {
        foreach (var row in new Sheet(source, ',', new("")).Rows.SelectMany(Spread))
            if (int.TryParse(row[column], CultureInfo.InvariantCulture, out int id))
                yield return id;
    }

    void Add(Source source, HashSet<int> written)
    {
        string table = TableOf(source);
        if (!infos.TryGetValue(table, out var info))
        {
            output.Blame(source, 0, $"there is no table '{table}'{Near.Hint(table, infos.Keys)}");
            return;
        }
        var sheet = new Sheet(source, ',', output);
        string[] columns = [.. info.Columns.Select(c => c.Name), .. BattleExtra.SideColumns(table), .. DerivedRows.SideColumns(table)];
        foreach (string column in sheet.Columns)
            if (column != NameColumn && !columns.Contains(column, StringComparer.OrdinalIgnoreCase))
                output.Blame(source, 1, $"'{table}' has no column '{column}'{Near.Hint(column, columns)}");

        int id = 0;
        foreach (var row in sheet.Rows.SelectMany(Spread))
        {
            string number = row[columns[0]];
            if (number == "")
            {
                id = NextId(table, id, written);
                if (kept.Contains(table))
                    output.Blame(source, row.Line, $"players' files will know this row by its number: write {id} under ID", fails: false);
            }
            else if (!int.TryParse(number, CultureInfo.InvariantCulture, out id))
                output.Blame(source, row.Line, $"'{number}' is no number");
            if (Find(table, id) is { } other)
            {
                output.Blame(source, row.Line, $"row {id} stands already in {other.Source}, line {other.Line}");
                continue;
            }
            var values = columns.ToDictionary(c => c, c => row[c]);
            Put(info, new(source, row.Line, id, values, row[NameColumn]));
            foreach (var column in info.Columns)
                if (groups.Contains($"{table}.{column.Name}") && IsName(values[column.Name]))
                    names.TryAdd(($"{table}.{column.Name}", values[column.Name]), FirstNamedGroup + names.Count);
            if (row[NameColumn] is { Length: > 0 } name && !names.TryAdd((table, name), id))
                output.Blame(source, row.Line, $"another row is called '{name}', too");
        }
    }

    /// <summary>One more than the row above; where that belongs to another row, or players' files keep it, one that comes after all others.</summary>
    int NextId(string table, int above, HashSet<int> written)
    {
        int next = above + 1;
        bool isFree = !written.Contains(next) && !byId[table].ContainsKey(next);
        bool beginsTable = rows[table].Count == 0;
        if (isFree && !kept.Contains(table) && (above > 0 || beginsTable))
            return next;
        return written.Concat(byId[table].Keys).DefaultIfEmpty().Max() + 1;
    }

    /// <summary>"1..22" in a column stands for 22 rows that differ in it alone.</summary>
    static IEnumerable<Sheet.Row> Spread(Sheet.Row row)
    {
        for (int i = 0; i < row.Values.Length; i++)
            if (
                row.Values[i].Split("..") is [var first, var last]
                && int.TryParse(first, CultureInfo.InvariantCulture, out int from)
                && int.TryParse(last, CultureInfo.InvariantCulture, out int to)
            )
                return Enumerable
                    .Range(from, Math.Max(0, to - from + 1))
                    .SelectMany(n =>
                        Spread(
                            row with
                            {
                                Values = [.. row.Values[..i], n.ToString(CultureInfo.InvariantCulture), .. row.Values[(i + 1)..]],
                            }
                        )
                    );
        return [row];
    }

    /// <summary>The row, or group, with this name.</summary>
    public int? Named(string target, string name) => names.TryGetValue((target, name), out int id) ? id : null;

    /// <summary>Gives a row another name.</summary>
    public void Name(string target, string name, int id) => names.TryAdd((target, name), id);

    public IEnumerable<string> NamesOf(string target) => names.Keys.Where(n => n.Table == target).Select(n => n.Name);

    /// <summary>Adds a row under this id, or the next free one, unless one has this value in this column. The value is its name, too.</summary>
    public void AddMissing(string table, string column, string value, params ReadOnlySpan<(string Column, string Value)> others) =>
        AddMissing(table, column, value, 0, others);

    public void AddMissing(string table, string column, string value, int id, params ReadOnlySpan<(string Column, string Value)> others)
    {
        if (rows[table].Exists(r => r.Values[column] == value))
            return;
        names.TryAdd((table, value), Add(table, id, [(column, value), .. others]));
    }

    /// <summary>Adds a row that nobody wrote, under this id or the next free one, and gives its id.</summary>
    public int Add(string table, int id, params ReadOnlySpan<(string Column, string Value)> cells) => Derive(table, null, id, "", cells);

    /// <summary>Adds a row that follows from another one and is blamed on it.</summary>
    public int Derive(string table, TableRow? from, int id, string name, params ReadOnlySpan<(string Column, string Value)> cells)
    {
        var values = infos[table].Columns.ToDictionary(c => c.Name, _ => "");
        foreach (var (column, text) in cells)
            values[column] = text;
        if (id == 0 || byId[table].ContainsKey(id))
            id = byId[table].Count == 0 ? 1 : byId[table].Keys.Max() + 1;
        if (name != "")
            names.TryAdd((table, name), id);
        Put(infos[table], new(from?.Source, from?.Line ?? 0, id, values, name));
        return id;
    }

    void Put(MasterTableInfo info, TableRow row)
    {
        row.Values[info.Columns[0].Name] = row.Id.ToString(CultureInfo.InvariantCulture);
        rows[info.Name].Add(row);
        byId[info.Name][row.Id] = row;
    }

    static bool IsName(string written) => written != "" && !int.TryParse(written, CultureInfo.InvariantCulture, out _);

    /// <summary>The value of a number column.</summary>
    public int Number(TableRow row, string table, MasterColumn column)
    {
        string written = row.Values[column.Name];
        if (!IsName(written))
            return written == "" ? 0 : int.Parse(written, CultureInfo.InvariantCulture);
        string target = column.Target == "" ? $"{table}.{column.Name}" : column.Target;
        if (names.TryGetValue((target, written), out int number))
            return number;
        if (ColumnWords.Find(table, column.Name) is { } words)
        {
            if (Enum.TryParse(words, written, true, out object? word))
                return Convert.ToInt32(word, CultureInfo.InvariantCulture);
            output.Blame(row.Source!, row.Line, $"{column.Name} '{written}' is unknown{Near.Hint(written, Enum.GetNames(words))}");
            return 0;
        }
        string what =
            column.Target == "" ? "a number is needed here" : $"'{target}' knows no such name{Near.Hint(written, NamesOf(target))}";
        output.Blame(row.Source!, row.Line, $"{column.Name} '{written}': {what}");
        return 0;
    }

    /// <summary>The table as the game reads it: a header, every value in its place, lines that end in CR LF, and an empty one.</summary>
    public string Text(MasterTableInfo info)
    {
        var text = new System.Text.StringBuilder(info.Header).Append("\r\n");
        foreach (var row in rows[info.Name])
            text.AppendJoin(
                    ',',
                    info.Columns.Select(c =>
                        c.IsText ? row.Values[c.Name] : Number(row, info.Name, c).ToString(CultureInfo.InvariantCulture)
                    )
                )
                .Append("\r\n");
        return text.Append("\r\n").ToString();
    }
}
