/*
 * Tests web requests against a small server in this process, and the search for the asset pack
 * that holds a bundle. Requests are started as coroutines on a WebRequestManager and go on while
 * the host steps; their answers come through ResponseCallback, which Question merely stores. The
 * packs are read from JSON and need no host.
 */
using System.Net;
using System.Networok;
using System.Text;
using Engine;
using Vorn.AssetDelivery;
using WebResponse = System.Networok.WebResponse;

namespace Vorn.Tests;

[Trait("Speed", "Slow")]
public sealed class OnlineTests
{
    sealed class Question : RequestBase
    {
        public WebResponse? Answer;

        public override void ResponseCallback(WebResponse? response) => Answer = response;
    }

    [Fact]
    public void Forms_are_sent_and_failures_are_told()
    {
        using var host = new Host(new() { Hidden = true });
        host.Step();
        var manager = new Node("web").Add<WebRequestManager>();
        int port = Random.Shared.Next(20000, 60000);
        using var server = new HttpListener { Prefixes = { $"http://localhost:{port}/" } };
        server.Start();
        // Answers a single request and sends back what it received: method, header and form. The
        // test can so compare the whole request by one string.
        _ = Task.Run(async () =>
        {
            var call = await server.GetContextAsync();
            string form = await new StreamReader(call.Request.InputStream).ReadToEndAsync();
            call.Response.StatusCode = 202;
            call.Response.Close(Encoding.UTF8.GetBytes($"{call.Request.HttpMethod} {call.Request.Headers["X-Shore"]} {form}"), true);
        });

        Question good =
                new()
                {
                    Url = $"http://localhost:{port}/",
                    Form = new Dictionary<string, string> { ["name"] = "Ilse" },
                    RequestHeader = { ["X-Shore"] = "5" },
                },
            bad = new() { Url = "http://localhost:1/" };
        // Both are under way at once, so a failure of one must not take the other with it.
        manager.Run(manager.Send(good));
        manager.Run(manager.Send(bad));
        Assert.True(manager.IsConnected);
        // IsConnected stays true until both have ended. The sleep gives the network real time
        // between the steps, about ten seconds at most.
        for (int i = 0; i < 1000 && manager.IsConnected; i++, Thread.Sleep(10))
            host.Step();
        // A connection that fails still calls back, with status 0 and an error text.
        Assert.Equal((new WebResponse(202, "POST 5 name=Ilse"), 0, false), (good.Answer, bad.Answer?.Status, manager.IsConnected));
        Assert.NotNull(bad.Answer?.Error);
    }

    [Fact]
    public void The_first_pack_with_an_asset_counts()
    {
        var packs = Json.Read<AssetPackConfig>(
            """{"packs":[{"packName":"a","bundlePacks":["x"]},{"packName":"b","bundlePacks":["x","y"]},{"packName":"c"}]}"""
        )!;
        // "x" lies in a and b, and the earlier pack wins. Pack c has no bundles and must not
        // disturb the search; names of packs are compared with their case.
        Assert.Equal(
            ("a", "b", null, true, false),
            (packs.GetPackName("x"), packs.GetPackName("y"), packs.GetPackName("z"), packs.IsPack("c"), packs.IsPack("C"))
        );
        Assert.Null(new AssetPackConfig().GetPackName("x"));
    }
}
