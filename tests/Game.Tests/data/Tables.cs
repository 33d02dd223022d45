using Vorn.Data.Master;

namespace Game.Tests.Data;

/// <summary>Puts small master tables in place: one text a row, as in the files.</summary>
static class Tables
{
    public static void Use<T>(params string[] rows)
        where T : MasterBase, IMasterRow<T> => MasterManager.SetMaster(MasterBase.Parse<T>("\r\n" + string.Join("\r\n", rows)));

    /// <summary>Rows by column names ("id=1 type_id=4"); what is not named is 0 or empty.</summary>
    public static void Fill<T>(params string[] rows)
        where T : MasterBase, IMasterRow<T> => Use<T>([.. rows.Select(Line<T>)]);

    static string Line<T>(string row)
        where T : MasterBase, IMasterRow<T>
    {
        var columns = T.Table.Columns;
        var values = new string[columns.Length];
        foreach (string pair in row.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var (name, value) = pair.Split('=') is [var n, var v] ? (n, v) : throw new ArgumentException(pair);
            int at = Array.FindIndex(columns, c => c.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
            values[at >= 0 ? at : throw new ArgumentException($"{T.Table.Name} has no column {name}")] = value;
        }
        return string.Join(',', values);
    }
}
