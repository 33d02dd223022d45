using System.Globalization;
using Vorn.Data.Master;
namespace ContentBuilder.Tables;

/// <summary>A row of a master table, with the place where it was written; the builder's own rows have none.</summary>
sealed record TableRow(Source? Source, int Line, int Id, Dictionary<string, string> Values);

/// <summary>The rows of all tables as they were written. A number may be written as the name of the row that it points to.</summary>
sealed class TableSet(Output output)
{
    /// <summary>The column in which a sheet may give its rows names; the game never sees it.</summary>
    const string NameColumn = "name";

    static readonly Dictionary<string, MasterTableInfo> infos = MasterTableInfo.All.ToDictionary(t => t.Name);

    readonly Dictionary<string, List<TableRow>> rows = infos.Keys.ToDictionary(name => name, _ => new List<TableRow>());
    readonly Dictionary<(string Table, string Name), int> names = [];

    public List<TableRow> this[string table] => rows[table];

    /// <summary>A sheet is called like its table; what follows a dot in its name is free: "ability.songs.csv".</summary>
    public void Add(Source source)
    {
        string table = source.Name.Split('.')[0];
        if (!infos.TryGetValue(table, out var info)) throw new ProblemException(source.Path, 0, $"there is no table '{table}'{Near.Hint(table, infos.Keys)}");
        var sheet = new Sheet(source, ',');
        string[] columns = [.. info.Columns.Select(c => c.Name)];
        foreach (string column in sheet.Columns)
            if (column != NameColumn && !columns.Contains(column)) output.Blame(source, 1, $"'{table}' has no column '{column}'{Near.Hint(column, columns)}");

        int id = 0;
        foreach (var row in sheet.Rows)
        {
            string written = row[columns[0]];
            if (written == "") id++;
            else if (!int.TryParse(written, CultureInfo.InvariantCulture, out id)) output.Blame(source, row.Line, $"'{written}' is no number");
            if (rows[table].Find(r => r.Id == id) is { } other) output.Blame(source, row.Line, $"row {id} stands already in {other.Source}, line {other.Line}");
            var values = columns.ToDictionary(c => c, c => row[c]);
            values[columns[0]] = id.ToString(CultureInfo.InvariantCulture);
            rows[table].Add(new(source, row.Line, id, values));
            if (row[NameColumn] is { Length: > 0 } name && !names.TryAdd((table, name), id)) output.Blame(source, row.Line, $"another row is called '{name}', too");
        }
    }

    /// <summary>Adds a row under the next free id, unless one has this value in this column.</summary>
    public void AddMissing(string table, string column, string value, params ReadOnlySpan<(string Column, string Value)> others)
    {
        var all = rows[table];
        if (all.Exists(r => r.Values[column] == value)) return;
        int id = all.Count == 0 ? 1 : all.Max(r => r.Id) + 1;
        var values = infos[table].Columns.ToDictionary(c => c.Name, _ => "");
        (values[infos[table].Columns[0].Name], values[column]) = (id.ToString(CultureInfo.InvariantCulture), value);
        foreach (var (name, text) in others) values[name] = text;
        all.Add(new(null, 0, id, values));
    }

    /// <summary>The value of a number column.</summary>
    public int Number(TableRow row, MasterColumn column)
    {
        string written = row.Values[column.Name];
        if (written == "") return 0;
        if (int.TryParse(written, CultureInfo.InvariantCulture, out int number)) return number;
        string table = column.Target.Split('.')[0];
        if (names.TryGetValue((table, written), out number)) return number;
        string what = table == "" ? "a number is needed here" : $"'{table}' has no row of this name{Near.Hint(written, names.Keys.Where(n => n.Table == table).Select(n => n.Name))}";
        output.Blame(row.Source!, row.Line, $"{column.Name} '{written}': {what}");
        return 0;
    }
}
