using System.Globalization;
using System.Text;
using ContentBuilder.Messages;
using Vorn.Data.Master;
namespace ContentBuilder.Tables;

/// <summary>All master tables at once, since they name each other's rows. A table without a sheet gets its header alone.</summary>
sealed class TableConverter : IConverter
{
    public IEnumerable<Job> Plan(Sources sources)
    {
        Source[] sheets = [.. sources.Take(".csv")];
        yield return new("master tables", [.. sheets, sources.File("src/Game/data/master/tables.txt")], output =>
        {
            var tables = new TableSet(output);
            foreach (var source in sheets) tables.Add(source);
            foreach (string key in ScreenTexts.Keys) tables.AddMissing("message_conclusion", "key_name", key, ("message_id", key));
            foreach (var info in MasterTableInfo.All) output.Write($"master/{info.Name}.csv", Text(info, tables));
        });
    }

    /// <summary>The game expects a header, lines that end in CR LF, and every value in its place.</summary>
    static string Text(MasterTableInfo info, TableSet tables)
    {
        var text = new StringBuilder(info.Header).Append("\r\n");
        foreach (var row in tables[info.Name])
            text.AppendJoin(',', info.Columns.Select(c => c.IsText ? row.Values[c.Name] : tables.Number(row, c).ToString(CultureInfo.InvariantCulture))).Append("\r\n");
        return text.ToString();
    }
}
