/*
 * Checks how text becomes a MasterTable, how MasterIndex finds rows in it, and that the list of
 * tables is complete and consistent. The parsing tests go through Parse, which also returns what
 * was logged; the index test fills the shared tables instead.
 */
using Engine;
using Vorn.Data.Master;

namespace Game.Tests.Data;

public sealed class MasterTableTests
{
    /// <summary>
    /// The tuple is evaluated from left to right, so the log is joined only after parsing has
    /// written to it. The old sink comes back even if parsing throws.
    /// </summary>
    static (MasterTable<Content> Table, string Log) Parse(string text)
    {
        var log = new List<string>();
        var sink = Log.Sink;
        Log.Sink = log.Add;
        try
        {
            return (MasterBase.Parse<Content>(text), string.Join('\n', log));
        }
        finally
        {
            Log.Sink = sink;
        }
    }

    [Fact]
    public void A_line_becomes_a_row()
    {
        // The first line is skipped whatever it says. Text keeps its spaces, a number may have one
        // before it, an empty number is 0, and blank lines make no row.
        var (table, log) = Parse("any header\r\n1,a, b ,c, 10,,-7\r\n\r\n");
        var row = Assert.Single(table);
        Assert.Equal(
            (1, "a", " b ", "c", 10, 0, -7),
            (row.Id, row.MesIdName, row.MesIdBattle, row.MesIdDescription, row.IconId, row.TypeId, row.TypeValue)
        );
        Assert.Same(row, table[1]);
        Assert.Equal("", log);
    }

    /// <summary>
    /// Lines end with CR LF: in the second case a bare LF leaves everything in the header, so there
    /// are no rows and no fault. The third has a trailing comma, which makes 8 values for 7
    /// columns.
    /// </summary>
    [Theory]
    [InlineData("", 0, "")]
    [InlineData("header\n1,a,b,c,1,1,1\n", 0, "")]
    [InlineData(
        "h\r\n1,a,b,c,1,1,1,\r\n2,a,b,c,1,1,1",
        1,
        "content, line 2: MasterBase#LineParse >>> Not Equals Value Count. 8 [Master : Content]"
    )]
    [InlineData("h\r\n1,a,b,c,1,1,1\r\n2,a,b,c,1,1.5,1", 1, "content, line 3, column type_id")]
    [InlineData("h\r\n1,a,b,c,1,1,99999999999\r\n", 0, "content, line 2, column type_value")]
    public void A_bad_line_costs_only_itself(string text, int rows, string report)
    {
        var (table, log) = Parse(text);
        Assert.Equal(rows, table.Count);
        // Every text contains the empty one, so for the cases without a report the fault count
        // below does the checking.
        Assert.Contains(report, log);
        Assert.Equal(report == "" ? 0 : 1, table.Faults);
    }

    [Fact]
    public void A_later_row_takes_the_place_of_an_earlier_one_with_its_key()
    {
        var (table, log) = Parse("h\r\n5,a,,,,,\r\n2,b,,,,,\r\n5,c,,,,,");
        // The later row with key 5 takes over the first position instead of going to the end, so c
        // comes before b.
        Assert.Equal(["c", "b"], table.Select(r => r.MesIdName));
        Assert.Contains("MasterBase#MasterParse >>> [Vorn.Data.Master.Content] Override push. PrimaryKey= 5", log);
    }

    [Fact]
    public void An_index_answers_in_table_order_and_follows_a_new_table()
    {
        // Made before the table is filled and kept while it is replaced, so the index may not hold
        // on to old rows.
        var index = new MasterIndex<SubCommand, int>(r => r.CommandId);
        Tables.Fill<SubCommand>("id=3 command_id=7", "id=1 command_id=9", "id=2 command_id=7");
        Assert.Equal([3, 2], index[7].Select(r => r.Id));
        Assert.Equal(3, index.First(7)?.Id);
        Assert.Empty(index[8]);
        Tables.Fill<SubCommand>("id=4 command_id=8");
        Assert.Equal(4, index.First(8)?.Id);
    }

    [Fact]
    public void The_list_holds_every_table_and_column()
    {
        Assert.Equal(90, MasterTableInfo.All.Count);
        Assert.Equal(944 - 2 - 15 - 4 + 2, MasterTableInfo.All.Sum(t => t.Columns.Length));
        // A column's target must be a table, a column written as table.column, message, or empty.
        var places = MasterTableInfo
            .All.SelectMany(t => t.Columns.Select(c => $"{t.Name}.{c.Name}").Prepend(t.Name))
            .Append("message")
            .Append("")
            .ToHashSet();
        Assert.All(MasterTableInfo.All.SelectMany(t => t.Columns), c => Assert.Contains(c.Target, places));
        Assert.Equal("ID,group_id,weapon_id", WeaponGroup.Table.Header);
        Assert.Equal(("monster2", "monster9_group"), (MonsterParty.Table.Columns[19].Name, MonsterParty.Table.Columns[50].Name));
    }
}
