using Engine;

namespace Vorn.Data.Master;

/// <summary>A row class that knows its table and how to read itself.</summary>
public interface IMasterRow<T>
    where T : MasterBase, IMasterRow<T>
{
    static abstract MasterTableInfo Table { get; }
    static abstract T Read(ref MasterValues values);
}

/// <summary>One row of a master table. The classes are made from <c>tables.txt</c>.</summary>
public abstract class MasterBase
{
    /// <summary>An empty line closes each table: one that was cut off lacks it, wherever that was.</summary>
    public const string End = "\r\n\r\n";

    public abstract int PrimaryKey();

    /// <summary>
    /// The rows of a table's text: a header that nobody reads, then a line a row, each ended by CR LF, values parted by commas.
    /// A bad line costs only itself and is named in the log.
    /// </summary>
    public static MasterTable<T> Parse<T>(string master)
        where T : MasterBase, IMasterRow<T>
    {
        var table = new MasterTable<T>();
        int number = 0;
        for (var rest = master.AsSpan(); rest.Length > 0; )
        {
            int end = rest.IndexOf("\r\n");
            var line = end < 0 ? rest : rest[..end];
            rest = end < 0 ? [] : rest[(end + 2)..];
            if (++number == 1 || line.IsEmpty)
                continue;
            var values = new MasterValues(line);
            try
            {
                int count = line.Count(',') + 1;
                if (count != T.Table.Columns.Length)
                    throw new FormatException($"MasterBase#LineParse >>> Not Equals Value Count. {count} [Master : {typeof(T).Name}]");
                var row = T.Read(ref values);
                if (!table.Set(row))
                    Log.Warn($"MasterBase#MasterParse >>> [{typeof(T).FullName}] Override push. PrimaryKey= {row.PrimaryKey()}");
            }
            catch (Exception e) when (e is FormatException or OverflowException)
            {
                table.Faults++;
                string column = values.Index == 0 ? "" : $", column {T.Table.Columns[values.Index - 1].Name}";
                Log.Error($"{T.Table.Name}, line {number}{column}: {e.Message}");
            }
        }
        return table;
    }
}

/// <summary>Hands out the values of a line one after the other.</summary>
public ref struct MasterValues(ReadOnlySpan<char> line)
{
    ReadOnlySpan<char> rest = line;

    /// <summary>How many values were handed out.</summary>
    public int Index { get; private set; }

    /// <summary>An empty value is 0.</summary>
    public int Int() => Next() is { IsEmpty: false } value ? int.Parse(value, System.Globalization.CultureInfo.InvariantCulture) : 0;

    public string Text() => Next().ToString();

    ReadOnlySpan<char> Next()
    {
        Index++;
        int end = rest.IndexOf(',');
        var value = end < 0 ? rest : rest[..end];
        rest = end < 0 ? [] : rest[(end + 1)..];
        return value;
    }
}
