using Vorn.Data.Master;

namespace ContentBuilder.Checks;

/// <summary>What holds for all tables alike.</summary>
static class TableChecks
{
    /// <summary>A number that points to a row, or to a group of rows, leads there. 0 points to nothing.</summary>
    public static IEnumerable<Problem> References(GameData data)
    {
        foreach (var info in MasterTableInfo.All)
        foreach (var column in info.Columns.Where(c => !c.IsText && c.Target != ""))
        foreach (var row in data.Tables[info.Name])
            if (data.Tables.Number(row, info.Name, column) is not 0 and var id && !Known(data, column.Target).Contains(id))
                yield return data.Wrong(
                    info.Name,
                    row.Id,
                    $"{column.Name} {id} leads nowhere, '{column.Target}' has {Nearest(Known(data, column.Target), id)}"
                );
    }

    /// <summary>The numbers of a table's rows, or those in another column ("condition_group.group_id").</summary>
    public static HashSet<int> Known(GameData data, string target)
    {
        if (data.Known.TryGetValue(target, out var ids))
            return ids;
        string[] parts = target.Split('.');
        var column = MasterTableInfo.All.First(t => t.Name == parts[0]).Columns.First(c => parts.Length == 1 || c.Name == parts[1]);
        return data.Known[target] = [.. data.Tables[parts[0]].Select(r => data.Tables.Number(r, parts[0], column))];
    }

    /// <summary>"7", or "no rows".</summary>
    public static string Nearest(IEnumerable<int> ids, int id) => ids.Any() ? $"{ids.MinBy(i => (Math.Abs((long)i - id), i))}" : "no rows";

    /// <summary>Texts that tables name are there. "None" stands for no text.</summary>
    public static IEnumerable<Problem> Messages(GameData data)
    {
        foreach (var info in MasterTableInfo.All)
        foreach (var column in info.Columns.Where(c => c.IsText && c.Target == "message"))
        foreach (var row in data.Tables[info.Name])
            if (row.Values[column.Name] is not ("" or MasterManager.NoneData) and var key && !data.Texts.Has(key))
                yield return data.Wrong(
                    info.Name,
                    row.Id,
                    $"{column.Name}: there is no text '{key}'{Near.Hint(key, data.Texts.All.Keys)}",
                    fails: false
                );
    }

    /// <summary>No value holds what parts values, else the game loses the whole line.</summary>
    public static IEnumerable<Problem> Commas(GameData data)
    {
        foreach (var info in MasterTableInfo.All)
        foreach (var row in data.Tables[info.Name])
        foreach (var column in info.Columns)
            if (row.Values[column.Name].AsSpan().ContainsAny(",\r\n"))
                yield return data.Wrong(info.Name, row.Id, $"{column.Name} holds a comma");
    }

    /// <summary>Rows that code finds by counting from 1 on leave out no number.</summary>
    public static IEnumerable<Problem> Gaps(GameData data)
    {
        return
        [
            .. Runs<GalleryList>(99),
            .. Runs<SoundPlayerList>(99),
            .. Runs<SoundPcList>(int.MaxValue),
            .. Runs<SoundNpcList>(int.MaxValue),
            .. Runs<HabitatPoint>(int.MaxValue),
            .. Points(data),
        ];
        IEnumerable<Problem> Runs<T>(int last)
            where T : MasterBase, IMasterRow<T>
        {
            int next = 1;
            foreach (int id in data.All<T>().Select(r => r.PrimaryKey()).Where(id => id <= last).Order())
            {
                if (id != next)
                    yield return data.Wrong(T.Table.Name, id, $"the ids run from 1 on without gaps, {next} is missing");
                next = id + 1;
            }
        }
    }

    /// <summary>A group of points is told by its first one and how many there are.</summary>
    static IEnumerable<Problem> Points(GameData data) =>
        [
            .. data.All<GpsPointGroup>().SelectMany(g => Run<GpsPointGroup, GpsPoint>(data, g, g.BaseId, g.PointMax)),
            .. data.All<HabitatPointGroup>().SelectMany(g => Run<HabitatPointGroup, HabitatPoint>(data, g, g.BaseId, g.PointMax)),
        ];

    static IEnumerable<Problem> Run<TGroup, TPoint>(GameData data, TGroup group, int first, int count)
        where TGroup : MasterBase, IMasterRow<TGroup>
        where TPoint : MasterBase, IMasterRow<TPoint>
    {
        for (int id = first; id < first + count; id++)
            if (data.All<TPoint>()[id] is null)
            {
                yield return data.Wrong(group, $"it has {count} points from {first} on, but '{TPoint.Table.Name}' has no row {id}");
                yield break;
            }
    }

    /// <summary>Code takes the id of these rows for another of their columns.</summary>
    public static IEnumerable<Problem> EqualIds(GameData data)
    {
        foreach (var f in data.All<Function>())
            if (f.Id != f.TypeId)
                yield return data.Wrong(f, $"type_id is {f.TypeId}, but has to equal the id", fails: false);
        foreach (var p in data.All<Parameter>())
            if (p.Id != p.ParameterTypeId)
                yield return data.Wrong(p, $"parameter_type_id is {p.ParameterTypeId}, but has to equal the id", fails: false);
        foreach (var g in data.All<PictureBookGroup>())
            if (g.Id != g.PictureBookId)
                yield return data.Wrong(g, $"picture_book_id is {g.PictureBookId}, but has to equal the id", fails: false);
    }
}
