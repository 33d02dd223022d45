/*
 * Loads two small tables through MasterManager while the test turns Loop by hand, then looks at
 * the rows, the count of missing tables and the log. The address table and log sink are shared by
 * the whole process, so they are kept in fields and put back by Dispose, which also destroys the
 * node that carries the managers.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Management;

namespace Game.Tests.Data;

public sealed partial class MasterLoadTests : IDisposable
{
    partial Node node { get; set; }
    readonly AddressTable before = Assets.Table;
    readonly Action<string> sink = Log.Sink;

    public MasterLoadTests() => (node, Assets.WaitsForLoads) = (new("data"), true);

    public void Dispose()
    {
        node.DestroyNow();
        (Assets.Table, Log.Sink) = (before, sink);
    }

    [Fact]
    public void Tables_load_in_the_background_and_missing_ones_are_named()
    {
        // The value under master is itself a map written as JSON text, hence the two nested calls.
        Assets.Table = AddressTable.Read(
            Json.WriteMap(
                new Dictionary<string, string>
                {
                    ["master"] = Json.WriteMap(new Dictionary<string, string> { ["icon"] = "m/icon.csv", ["lang"] = "m/lang.csv" }),
                }
            )
        );
        Assets.Put("m/icon.csv", new TextAsset("icon", "ID,tag_name\r\n7,SWORD\r\n\r\n"));
        Assets.Put("m/lang.csv", new TextAsset("lang", "ID,lang_id\r\n1,x\r\n2,5\r\n"));
        node.Add<ResourceManager>();
        var manager = node.Add<MasterManager>();
        manager.Initialize();
        List<string> log = [];
        Log.Sink = log.Add;
        var task = manager.LoadAssetTask();
        // The limit of ten steps makes a load that never ends fail the next assertion instead of
        // hanging.
        for (int frame = 0; frame < 10 && !task.IsCompleted; frame++)
            Loop.Step();
        Assert.True(task.IsCompletedSuccessfully);
        Assert.Equal("SWORD", MasterManager.GetData<Icon>(7)?.TagName);
        // The row with x for a number is dropped and reported once; the row after it still loads.
        Assert.Equal([5], MasterManager.GetList<Lang>().Select(l => l.LangId));
        // 90 tables are listed and two have an address, which leaves 88.
        Assert.Equal(88, manager.MissingTables.Count);
        Assert.False(Assets.Exists("m/icon.csv"));
        Assert.Contains("'lang'", Assert.Single(log, static line => line.Contains("breaks off")));
    }
}
