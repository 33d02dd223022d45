/*
 * Parses a master table into typed rows when first asked and keeps the result, so changes made to
 * its rows afterwards don't show.
 */
using Vorn.Data.Master;

namespace ContentBuilder.Tables;

/// <summary>The tables as the game reads them.</summary>
sealed class ParsedTables(TableSet tables)
{
    readonly Dictionary<string, object> parsed = [];

    public MasterTable<T> All<T>()
        where T : MasterBase, IMasterRow<T>
    {
        if (!parsed.TryGetValue(T.Table.Name, out object? table))
            parsed[T.Table.Name] = table = MasterBase.Parse<T>(tables.Text(T.Table));
        return (MasterTable<T>)table;
    }
}
