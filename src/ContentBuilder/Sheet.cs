namespace ContentBuilder;

/// <summary>A table as people write it: the first line names the columns, "#" begins a remark. Values have no quotes, so none holds the separator.</summary>
public sealed class Sheet
{
    public sealed record Row(Sheet Sheet, int Line, string[] Values)
    {
        /// <summary>Empty when the sheet has no such column or the line ends before it.</summary>
        public string this[string column] =>
            Values.ElementAtOrDefault(Array.FindIndex(Sheet.Columns, c => c.Equals(column, StringComparison.OrdinalIgnoreCase))) ?? "";
    }

    public Source Source { get; }
    public string[] Columns { get; } = [];
    public List<Row> Rows { get; } = [];

    public Sheet(Source source, char separator, Output output)
    {
        Source = source;
        string[] lines = source.Lines;
        for (int i = 0; i < lines.Length; i++)
        {
            if (lines[i].Trim() is "" or ['#', ..])
                continue;
            string[] values = lines[i].Split(separator, StringSplitOptions.TrimEntries);
            if (Columns.Length == 0)
                Columns = values;
            else if (values.Length > Columns.Length)
                output.Blame(source, i + 1, $"{values.Length} values for {Columns.Length} columns");
            else
                Rows.Add(new(this, i + 1, values));
        }
    }
}
