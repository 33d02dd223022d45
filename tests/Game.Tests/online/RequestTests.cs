/*
 * Sends forms through the WebRequestManager to a LocalServer and checks how successes and failures
 * come back, then checks how an AssetPackConfig finds the pack of an asset. Requests are started
 * on the manager and move on only while the host is stepped; each Question keeps the response its
 * callback was given.
 */
using System.Networok;
using Engine;
using Vorn.AssetDelivery;

namespace Vorn.Tests;

[Trait("Speed", "Slow")]
public sealed class RequestTests
{
    sealed class Question : RequestBase
    {
        /// <summary>
        /// Stays null until the callback has run, so an unanswered request differs from a failed
        /// one.
        /// </summary>
        public WebResponse? Answer;

        public override void ResponseCallback(WebResponse? response) => Answer = response;
    }

    [Fact]
    public void Forms_are_sent_and_failures_are_told()
    {
        using var host = new Host(new() { Hidden = true });
        host.Step();
        var manager = new Node("web").Add<WebRequestManager>();
        // The server repeats method, header and body, so one comparison proves all three arrived.
        using var server = new LocalServer(r => $"{r.HttpMethod} {r.Headers["X-Shore"]} {new StreamReader(r.InputStream).ReadToEnd()}");

        // The form makes the first a POST. The second goes to a port where no answer is expected;
        // the third is plain http to another machine, which is refused although localhost is
        // allowed.
        Question good =
                new()
                {
                    Url = server.Address,
                    Form = new Dictionary<string, string> { ["name"] = "Ilse" },
                    RequestHeader = { ["X-Shore"] = "5" },
                },
            bad = new() { Url = "http://localhost:1/" },
            unsafeOne = new() { Url = "http://example.com/" };
        manager.Run(manager.Send(good));
        manager.Run(manager.Send(bad));
        manager.Run(manager.Send(unsafeOne));
        Assert.True(manager.IsConnected);
        for (int i = 0; i < 1000 && manager.IsConnected; i++, Thread.Sleep(10))
            host.Step();
        // A failed connection is told as status 0 with an error text, not as an exception.
        Assert.Equal((new WebResponse(200, "POST 5 name=Ilse"), 0, false), (good.Answer, bad.Answer?.Status, manager.IsConnected));
        Assert.NotNull(bad.Answer?.Error);
        Assert.StartsWith("Not a safe address", unsafeOne.Answer?.Error);
    }

    [Fact]
    public void The_first_pack_with_an_asset_counts()
    {
        var packs = Json.Read<AssetPackConfig>(
            """{"packs":[{"packName":"a","bundlePacks":["x"]},{"packName":"b","bundlePacks":["x","y"]},{"packName":"c"}]}"""
        )!;
        // "x" is in packs a and b, and a comes first. Pack c has no bundles but still counts as a
        // pack, while "C" does not, since case matters.
        Assert.Equal(
            ("a", "b", null, true, false),
            (packs.GetPackName("x"), packs.GetPackName("y"), packs.GetPackName("z"), packs.IsPack("c"), packs.IsPack("C"))
        );
        Assert.Null(new AssetPackConfig().GetPackName("x"));
    }
}
