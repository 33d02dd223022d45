using ContentBuilder.Messages;
using Vorn.Data.Master;
namespace ContentBuilder.Tables;

/// <summary>All master tables at once, since they name each other's rows. A table without a sheet gets its header alone.</summary>
sealed class TableConverter : IConverter
{
    public IEnumerable<Work> Plan(Sources sources)
    {
        Source[] sheets = [.. sources.Take("master/*.csv")], battle = [.. sources.Take("battle_extra/*.csv")];
        yield return new("master tables", [.. sheets, .. battle, sources.File("src/Game/data/master/tables.txt")], output =>
        {
            var tables = Read(sheets, output);
            foreach (var info in MasterTableInfo.All) output.Write($"master/{info.Name}.csv", tables.Text(info));
            output.Write("battle_extra/desc.json", BattleExtra.Write(tables, battle, output));
        });
    }

    public static TableSet Read(IEnumerable<Source> sheets, Output output)
    {
        var tables = new TableSet(output);
        foreach (var sheet in sheets) tables.Add(sheet);
        foreach (string key in ScreenTexts.Keys) tables.AddMissing("message_conclusion", "key_name", key, ("message_id", key));
        return tables;
    }
}
